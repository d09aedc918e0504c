// The header's folding menu: a tray of entries under its button. A choice folds it in.
using Orvel.Ui.Widgets;

namespace Orvel.Ui.Screens;

public sealed class HeaderMenu : HeaderTray
{
    private const float EntryWidth = 420, EntryHeight = 96, Pitch = 120, Edge = 24, Below = 112;

    private readonly ExpandableMenuButton _menu;
    private readonly ButtonFace _face;

    private HeaderMenu(ExpandableMenuButton menu, ButtonFace face) => (_menu, _face) = (menu, face);

    public override bool IsOpen => _menu.IsOpen;

    public static SceneObject Build(IReadOnlyList<SceneObject> entries)
    {
        SceneObject toggle = Make.IconButton("menu", Look.Violet).Named("Menu").Out(out Button button).Out(out ButtonFace face);
        var menu = new ExpandableMenuButton { ToggleButton = button, MenuItems = entries, Stagger = 0.03f, Overshoot = 1.1f };
        var header = new HeaderMenu(menu, face);
        (header.Ground.Size, header.Ground.Pivot) = (new Vector2(EntryWidth + 2 * Edge, entries.Count * Pitch + Edge + 8), Vector2.One);
        float left = toggle.Size.X - header.Ground.Size.X;
        menu.Toggled = header.OnToggled;
        foreach ((int index, SceneObject entry) in entries.Index())
            entry.Put(left + Edge, Below + Edge + index * Pitch).Find<Button>()!.Clicked += header.Close;
        return new SceneObject("HeaderMenu") { Size = toggle.Size, Components = { menu, header }, Children = { header.Ground.Put(left, Below), entries, toggle } };
    }

    internal static SceneObject Entry(string icon, string textKey, ButtonLook look)
    {
        SceneObject entry = Make.Button("", look, width: EntryWidth, height: EntryHeight, icon: icon).Out(out ButtonFace face);
        entry.Child("Icon")!.Left(22);
        SceneObject text = Make.Text(Text(textKey), 42, look.Text, weight: 800, Align.Left, look.Outline == default ? 0 : 3, look.Outline).Stretch(112, 0, 20, 0).Out(out Label label);
        label.AutoShrink = true;
        face.Face.Add(text);
        return entry;
    }

    protected override void FoldIn() => _menu.SetOpen(false);

    private void OnToggled(bool isOpen)
    {
        _face.SetContent("", isOpen ? "close" : "menu");
        ShowGround(isOpen);
    }
}
