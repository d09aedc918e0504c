// Builds the top of every game's screen, with the balance, the level and the menu.
using Orvel.Ui.Selection;
using Orvel.Ui.Widgets;

namespace Orvel.Ui.Screens;

internal static class Header
{
    public const float Height = 150;

    /// <summary>Places in the header for buttons that don't fit beside the board.</summary>
    public static readonly Rect[] Slots = [Slot(490), Slot(608)];

    public static SceneObject Build(SceneObject level) => new SceneObject("Header") { Size = new Vector2(Units.CanvasWidth, Height) }.Top(0).With(
        GemDisplay.Build().Put(26, 34),
        level.Put(386, 30),
        OtherGames().Put(736, 34),
        HeaderMenu.Build([.. ScreenButtons.BuildEntries()]).Put(968, 34));

    private static Rect Slot(float left) => new(left - Units.CanvasWidth / 2, 4, SideButton.FullSize.X, SideButton.FullSize.Y);

    private static SceneObject OtherGames()
    {
        SceneObject button = Make.Button("", Look.Violet, width: 216, height: 84).Named("OtherGames")
            .Calls(static screen => screen.OnOtherGamesButtonClicked())
            .Out(out ButtonFace face);
        SceneObject text = Make.Text(Text("SCREEN.GAMES"), 34, weight: 800, outline: 3, outlineColor: Look.Violet.Outline)
            .Stretch(88, 0, 12, 0)
            .Out(out Label label);
        label.AutoShrink = true;
        face.Face.With(Make.Icon("Screens/games", 88).Left(2, 3), text);
        return button.With(new AnalyticButtonInfo("more_apps"));
    }
}
