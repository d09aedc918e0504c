// Every popup of a round in each of its looks, opened in a running game.
using Orvel.App.Account;
using Orvel.Ui;

namespace Orvel.Play.Popups;

internal static class PopupPages
{
    [GalleryPage("reward")]
    public static SceneObject Reward() => Gallery.Menu(MenuType.RewardCollect, static () => Gems(1975, 3950));

    [GalleryPage("reward-plain")]
    public static SceneObject PlainReward() => Gallery.Menu(MenuType.RewardCollect, static () => Gems(250_000, 0));

    [GalleryPage("result-win")]
    public static SceneObject Win() => Gallery.Menu(MenuType.Result, static () => new ResultMenuArgs(Gems(1975, 3950), 7.9f, null, true, null, null));

    [GalleryPage("result-lose")]
    public static SceneObject Loss() => Gallery.Menu(MenuType.Result, static () => new ResultMenuArgs(Gems(250, 125), 0, null, false, null, null));

    [GalleryPage("level-up")]
    public static SceneObject Level() => Gallery.Menu(MenuType.LevelUp, static () =>
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.Level, 4).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.PendingLevelUpCount, 2).Raise();
        return new LevelUpArgs(null);
    });

    private static RewardArgs Gems(long plain, long video) => new([new(ProductType.Gem, plain)], video > 0 ? [new(ProductType.Gem, video)] : null, EconomyPlace.Play);
}
