// Every popup of a round in each of its looks, opened in a running game.
using Orvel.App.Account;
using Orvel.Services.Notifications;
using Orvel.Ui;
using Orvel.Ui.Shell;

namespace Orvel.Play.Popups;

/// <summary>
/// Gallery pages that open popups with fixed sample arguments. Each argument lambda runs when its
/// page opens, and Gems builds the rewards with or without a video offer. The place is always
/// EconomyPlace.Play, so RewardCollect uses its layout over the game's controls, not the gift
/// window.
/// </summary>
internal static class PopupPages
{
    [GalleryPage("reward")]
    public static SceneObject Reward() => Gallery.Menu(MenuType.RewardCollect, static () => Gems(1975, 3950));

    /// <summary>
    /// The zero leaves out the video offer, and 250,000 exceeds the limit of 100,000 from which the
    /// COLLECT button abbreviates amounts.
    /// </summary>
    [GalleryPage("reward-plain")]
    public static SceneObject PlainReward() => Gallery.Menu(MenuType.RewardCollect, static () => Gems(250_000, 0));

    /// <summary>
    /// A multiplier of 7.9 stays below 10, so the title is the normal win and no effect covers the
    /// board.
    /// </summary>
    [GalleryPage("result-win")]
    public static SceneObject Win() => Gallery.Menu(MenuType.Result, static () => new ResultMenuArgs(Gems(1975, 3950), 7.9f, null, true, null, null));

    /// <summary>
    /// The multiplier 0 makes ResultMenu show the lost bet, not a missed win.
    /// </summary>
    [GalleryPage("result-lose")]
    public static SceneObject Loss() => Gallery.Menu(MenuType.Result, static () => new ResultMenuArgs(Gems(250, 125), 0, null, false, null, null));

    [GalleryPage("level-up")]
    public static SceneObject Level() => Gallery.Menu(MenuType.LevelUp, static () =>
    {
        // Both events are raised before the arguments are returned, so the player data is
        // requested before the popup gets them.
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.Level, 4).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.PendingLevelUpCount, 2).Raise();
        return new LevelUpArgs(null);
    });

    [GalleryPage("question")]
    public static SceneObject Question() => Gallery.Menu(MenuType.InfoBox, static () =>
        new InfoBox.Args(null, null, "NOTIFICATION_TITLE", "NOTIFICATION_DESCRIPTION", "NOTIFICATION_ACCEPT", "NOTIFICATION_REJECT", BodyImage: Picture.Named("bell")));

    [GalleryPage("out-of-gems")]
    public static SceneObject OutOfGems() => Gallery.Menu(MenuType.InsufficientBalance, static () => new BaseRewardedFeatureMenu.Args(null, null));

    [GalleryPage("message")]
    public static SceneObject Message() => Gallery.Game(static () => InGameNotification.AddWithLocalizationUnique("NOTIFICATION.NOT_AVAILABLE"));

    [GalleryPage("message-button")]
    public static SceneObject MessageWithButton() => Gallery.Game(static () =>
        InGameNotification.AddActionableWithLocalizationUnique("GOOGLE_PLAY_CONNECTION_ERROR", new SnackBarCallToActionArgs("RETRY", static () => { })));

    /// <summary>
    /// A video amount of 0 becomes null, which RewardArgs takes as no video offered.
    /// </summary>
    private static RewardArgs Gems(long plain, long video) => new([new(ProductType.Gem, plain)], video > 0 ? [new(ProductType.Gem, video)] : null, EconomyPlace.Play);
}
