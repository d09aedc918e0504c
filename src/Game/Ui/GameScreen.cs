// Builds the main screen of every game from its board, controls and buttons.
using Orvel.Services.Ads;
using Orvel.Ui.Controls;
using Orvel.Ui.Effects;
using Orvel.Ui.Screens;
using Orvel.Ui.Widgets;

namespace Orvel.Ui;

public static class GameScreen
{
    private static readonly Offer[] s_leftOffers = [Offer.FreeGems, Offer.FortuneWheel];
    private static readonly Offer[] s_rightOffers = [Offer.FreePlay, Offer.EndlessChain];

    /// <param name="world">The background.</param>
    /// <param name="board">Where the game is played; scaled to fit if it has a size, otherwise stretched.</param>
    /// <param name="controls">All versions of the control panel, of which the configuration selects one.</param>
    /// <param name="buttons">The game's own side buttons.</param>
    /// <param name="left">A panel above the left buttons.</param>
    /// <param name="right">A panel above the right buttons.</param>
    /// <param name="without">Offers that other games show, but this one doesn't.</param>
    /// <param name="isRangeLevelBar">True shows both the player's level and the next one in the header.</param>
    public static SceneObject Build(
        BaseMenu menu, SceneObject world, SceneObject board, IReadOnlyList<SceneObject> controls,
        IReadOnlyList<SceneObject>? buttons = null, SceneObject? left = null, SceneObject? right = null,
        IReadOnlyList<Offer>? without = null, bool isRangeLevelBar = false)
    {
        without ??= [];
        if (menu is IGameScreen { HasFreeRounds: false })
            without = [.. without, Offer.FreePlay];
        SceneObject[] leftOffers = [.. ScreenButtons.BuildOffers(s_leftOffers.Except(without))];
        SceneObject[] rightOffers = [.. ScreenButtons.BuildOffers(s_rightOffers.Except(without))];
        buttons ??= [];
        // Both columns also contain offers: divide the game's own buttons so that the columns end up equally long.
        int ownLeftCount = (buttons.Count + rightOffers.Length - leftOffers.Length + 1) / 2;
        var layout = new ScreenLayout(board, controls,
            leftOffers.Concat(buttons.Take(ownLeftCount)).Prepend(left).OfType<SceneObject>(),
            rightOffers.Concat(buttons.Skip(ownLeftCount)).Prepend(right).OfType<SceneObject>());
        foreach (SceneObject panel in controls)
            layout.BoardArea.Children.Add(panel.Get<GameControlGroup>()?.MachineRectReferences ?? []);

        SceneObject header = Header.Build(LevelBar.Build(isRangeLevelBar));
        SceneObject behindBoard = new("BehindBoard");
        SceneObject bannerStrip = BuildBannerStrip();
        SceneObject content = new SceneObject("Content")
        {
            Components = { new AdBannerSafeAreaAdjuster(bannerStrip) },
            Children =
            {
                new SceneObject("Stage")
                {
                    Components = { layout },
                    Children = { behindBoard, layout.BoardArea, layout.Around, layout.Gifts },
                }.Stretch(0, Header.Height),
                controls,
                header,
                WinShow.Build(header.Child("Gem")!, board.Child(WinShow.LightPlace) ?? behindBoard),
            },
        };
        SceneObject backdrop = new("World") { Children = { world.Stretch() } };
        // Add the banner last, so that it's drawn over a board that extends below the controls.
        return MenuFrame.Screen(menu, backdrop, content.Stretch(0, 0, 0, AdBannerSafeAreaAdjuster.BannerSize), bannerStrip);
    }

    // Shows the game's name in the banner's place until an ad covers it.
    private static SceneObject BuildBannerStrip()
    {
        string title = GameConfigs.Instance.Game?.Title.ToString().ToUpperInvariant() ?? "";
        SceneObject name = Make.Text(title, 56, Look.Bright, weight: 800, outline: 5).Out(out Label label);
        label.Spacing = 6;
        float gemX = label.PreferredSize.X / 2 + 64;
        var strip = new SceneObject("BannerStrip")
        {
            AnchorMin = Vector2.Zero,
            AnchorMax = new Vector2(1, 0),
            Pivot = Vector2.Zero,
            Size = new Vector2(0, SampleAdScreen.BannerHeight),
        };
        return strip.With(name.At(0, 6), Make.Icon("gem", 56).At(-gemX, 6), Make.Icon("gem", 56).At(gemX, 6));
    }
}
