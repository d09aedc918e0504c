// Pages of the developers' gallery: pictures and text styles that the configuration can replace.
using Orvel.Ui;
using Orvel.Ui.Stating;
using Orvel.Ui.Widgets;
using static Orvel.Ui.GallerySheet;

namespace Orvel.Pages;

/// <summary>
/// Shows samples of pictures that are replaced by a key and of texts that are styled by a test
/// state. Page builds them on a sheet. SecondDesign builds nothing: it switches an item already in
/// the scene to state B, so it needs a scene that contains an AbTestItem.
/// </summary>
internal static class SwapPage
{
    [GalleryPage("swaps")]
    private static SceneObject Page() => Build(start: null,
        Section("A PICTURE BY ITS KEY, AND A KEY WITHOUT ONE", Landmark("Pages/harbour"), Landmark("nowhere")),
        Section("THE VARIANTS OF A TEXT", [.. Enum.GetValues<AbTestUiState>().Select(Variant)]));

    [GalleryPage("plinko-design-b")]
    private static void SecondDesign() => Scene.Find<AbTestItem>()!.States.State = AbTestUiState.B;

    private static SceneObject Landmark(string key)
    {
        SceneObject picture = Make.Icon("globe", 240);
        // The key "nowhere" tests the failing case: ResetToDefaultOnFail is set so that the globe
        // remains when no picture is found.
        picture.Add(new SwapImage(picture.Require<Image>(), SwapImageAssetType.Landmark) { ResetToDefaultOnFail = true }).Load(key);
        return picture;
    }

    private static SceneObject Variant(AbTestUiState state)
    {
        SceneObject text = Make.Text($"Win {state}", 56).Out(out Label label);
        // A config names just the properties it changes, such as the outline for C. The state goes
        // straight to UpdateItems, so that all variants can be seen at once instead of one chosen
        // for the whole game.
        text.Add(new AbTestTextMesh(BaseAbTestItem.TimeType.Manual, "", label)
        {
            States =
            {
                { AbTestUiState.B, new(Weight: 800, Color: Look.Bright) },
                { AbTestUiState.C, new(Outline: 6) },
                { AbTestUiState.D, new(Weight: 600, Color: Look.Quiet) },
            },
        }).States.UpdateItems(state, [label]);
        return Area(220, 100, text);
    }
}
