// The frame of every game's main screen: the world behind all, the header, the board between it and the controls, and room for the banner.
using Orvel.Ui.Selection;
using Orvel.Ui.Widgets;

namespace Orvel.Ui;

public static class GameScreen
{
    private const float HeaderHeight = 150;

    /// <param name="world">Fills the whole window.</param>
    /// <param name="board">Made for its own size, shown as large as the room between header and controls allows.</param>
    /// <param name="controls">A <see cref="Controls.ControlPanel"/>; several designs lie in the same place.</param>
    /// <param name="level">The player's level, in the middle of the header.</param>
    /// <param name="more">What else stands on the screen, such as buttons of boosters at its sides.</param>
    public static SceneObject Build(BaseMenu menu, SceneObject world, SceneObject board, IReadOnlyList<SceneObject> controls, SceneObject level, params SceneObject[] more)
    {
        float below = controls.Max(static panel => panel.Size.Y) + 20;
        SceneObject area = new SceneObject("BoardArea") { Children = { board } }.Stretch(0, HeaderHeight, 0, below);
        area.Add(new ScalerByRectChange(board) { FitsAtOnce = true, LargestScale = 1.25f });
        SceneObject strip = BannerStrip();
        SceneObject content = new SceneObject("Content") { Components = { new AdBannerSafeAreaAdjuster(strip) }, Children = { area, Header(level), controls, more } };
        return MenuFrame.Screen(menu, new SceneObject("World") { Children = { world.Stretch(), strip } }, content.Stretch(0, 0, 0, AdBannerSafeAreaAdjuster.BannerSize));
    }

    // The level takes the room that the buttons leave.
    private static SceneObject Header(SceneObject level)
    {
        bool hasLeaderboard = MenuTemplates.Has(MenuType.Leaderboard);
        level.Size = new Vector2(hasLeaderboard ? 370 : 478, 96);
        return new SceneObject("Header") { Size = new Vector2(Units.CanvasWidth, HeaderHeight) }.Top(0).With(
            GemDisplay.Build().Put(28, 36),
            level.Put(432, 34),
            hasLeaderboard ? Make.IconButton("trophy", Look.Violet).Put(836, 38).Named("Leaderboard").Calls(static screen => screen.OnLeaderboardButtonClicked()) : null,
            Make.IconButton("gear", Look.Violet, static () => MenuManager.Navigate(MenuType.Settings)).Put(944, 38).Named("Settings"));
    }

    private static SceneObject BannerStrip()
    {
        SceneObject strip = Make.Box(SurfaceLook.Plain(new(0xFF0C0629)), 0, 0, "BannerStrip");
        strip.AnchorMax = new Vector2(1, 0);
        strip.AnchorMin = strip.Pivot = Vector2.Zero;
        strip.Size = new Vector2(0, AdBannerSafeAreaAdjuster.BannerSize - 20);
        return strip;
    }
}
