// The top of every game's screen: the balance, the level, the way to the other games, and the folding menu.
using Orvel.Ui.Selection;
using Orvel.Ui.Widgets;

namespace Orvel.Ui.Screens;

internal static class Header
{
    public const float Height = 150, LevelWidth = 300;

    public static SceneObject Build(SceneObject level) => new SceneObject("Header") { Size = new Vector2(Units.CanvasWidth, Height) }.Top(0).With(
        GemDisplay.Build().Put(26, 34),
        level.Put(416, 32),
        OtherGames().Put(736, 34),
        HeaderMenu.Build([.. ScreenButtons.BuildEntries()]).Put(968, 34));

    private static SceneObject OtherGames()
    {
        SceneObject button = Make.Button("", Look.Violet, null, 216, 84).Named("OtherGames").Calls(static screen => screen.OnOtherGamesButtonClicked()).Out(out ButtonFace face);
        SceneObject text = Make.Text(Text("SCREEN.GAMES"), 34, null, 800, outline: 3, outlineColor: Look.Violet.Outline).Stretch(88, 0, 12, 0).Out(out Label label);
        label.AutoShrink = true;
        face.Face.With(Make.Icon("Screens/games", 88).Left(2, 3), text);
        return button.With(new AnalyticButtonInfo("more_apps"));
    }
}
