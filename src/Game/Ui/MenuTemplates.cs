// The functions that build the menus, by menu type.
namespace Orvel.Ui;

public static class MenuTemplates
{
    private static Dictionary<MenuType, Func<SceneObject>> Builders => Runtime.Get<Table>().Builders;

    /// <summary>Registers the function that builds a menu's object, including the menu's component.</summary>
    public static void Add(MenuType type, Func<SceneObject> build) => Builders[type] = build;

    public static bool Has(MenuType type) => Builders.ContainsKey(type);

    public static BaseMenu Build(MenuType type) => Builders.TryGetValue(type, out Func<SceneObject>? build)
        ? build().Require<BaseMenu>()
        : throw new FileNotFoundException($"Menu template not found under path: {MenuManager.ResourcesMenuPath}/{type}");

    private sealed class Table
    {
        public Dictionary<MenuType, Func<SceneObject>> Builders { get; } = [];
    }
}
