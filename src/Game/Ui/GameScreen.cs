// The frame of every game's main screen: the world behind all, the header, the board with the buttons around it, the controls, and room for the banner.
using Orvel.Services.Ads;
using Orvel.Ui.Controls;
using Orvel.Ui.Effects;
using Orvel.Ui.Screens;
using Orvel.Ui.Widgets;

namespace Orvel.Ui;

public static class GameScreen
{
    private static readonly Offer[] s_leftOffers = [Offer.FreeGems, Offer.FortuneWheel], s_rightOffers = [Offer.FreePlay, Offer.EndlessChain];

    /// <param name="world">Fills the whole window.</param>
    /// <param name="board">One with a size is shown as large as its room allows; a stretched one fills that room.</param>
    /// <param name="controls">A <see cref="ControlPanel"/>; several designs lie in the same place.</param>
    /// <param name="buttons">The game's own, each a <see cref="SideButton"/> or an object that holds one.</param>
    /// <param name="left">A panel that stands first at the left, such as a bonus bar.</param>
    /// <param name="right">The same at the right.</param>
    /// <param name="without">Common offers that this game doesn't make.</param>
    /// <param name="isRangeLevelBar">The next level is shown too.</param>
    public static SceneObject Build(
        BaseMenu menu, SceneObject world, SceneObject board, IReadOnlyList<SceneObject> controls,
        IReadOnlyList<SceneObject>? buttons = null, SceneObject? left = null, SceneObject? right = null, IReadOnlyList<Offer>? without = null, bool isRangeLevelBar = false)
    {
        without ??= [];
        if (menu is IGameScreen { HasFreeRounds: false })
            without = [.. without, Offer.FreePlay];
        // A common offer has the same side in every game, whichever of the others are out. The game's own buttons even the sides out.
        SceneObject[] atLeft = [.. ScreenButtons.BuildOffers(s_leftOffers.Except(without))];
        SceneObject[] atRight = [.. ScreenButtons.BuildOffers(s_rightOffers.Except(without))];
        buttons ??= [];
        int ownAtLeft = (buttons.Count + atRight.Length - atLeft.Length + 1) / 2;
        var layout = new ScreenLayout(board, controls,
            atLeft.Concat(buttons.Take(ownAtLeft)).Prepend(left).OfType<SceneObject>(), atRight.Concat(buttons.Skip(ownAtLeft)).Prepend(right).OfType<SceneObject>());
        foreach (SceneObject panel in controls)
            layout.BoardArea.Children.Add(panel.Get<GameControlGroup>()?.MachineRectReferences ?? []);

        SceneObject header = Header.Build(LevelBar.Build(isRangeLevelBar));
        SceneObject behindBoard = new("BehindBoard");
        SceneObject strip = BannerStrip();
        SceneObject content = new SceneObject("Content")
        {
            Components = { new AdBannerSafeAreaAdjuster(strip) },
            Children =
            {
                new SceneObject("Stage") { Components = { layout }, Children = { behindBoard, layout.BoardArea, layout.Around, layout.Gifts } }.Stretch(0, Header.Height),
                controls,
                header,
                WinShow.Build(header.Child("Gem")!, board.Child(WinShow.LightPlace) ?? behindBoard),
            },
        };
        // The name comes last: a board may reach down behind the controls and beyond them.
        return MenuFrame.Screen(menu, new SceneObject("World") { Children = { world.Stretch() } }, content.Stretch(0, 0, 0, AdBannerSafeAreaAdjuster.BannerSize), strip);
    }

    // Until the banner covers it, the world goes on here behind the game's name.
    private static SceneObject BannerStrip()
    {
        SceneObject name = Make.Text(GameConfigs.Instance.Game?.Title.ToString().ToUpperInvariant() ?? "", 56, Look.Bright, weight: 800, outline: 5).Out(out Label label);
        label.Spacing = 6;
        float beside = label.PreferredSize.X / 2 + 64;
        var strip = new SceneObject("BannerStrip") { AnchorMin = Vector2.Zero, AnchorMax = new Vector2(1, 0), Pivot = Vector2.Zero, Size = new Vector2(0, SampleAdScreen.BannerHeight) };
        return strip.With(name.At(0, 6), Make.Icon("gem", 56).At(-beside, 6), Make.Icon("gem", 56).At(beside, 6));
    }
}
