// Pages of the developers' gallery: the popups during and after a round.
using Orvel.App.Cities;
using Orvel.Play;
using Orvel.Play.Popups;
using Orvel.Services.Notifications;
using Orvel.Ui;
using Orvel.Ui.Shell;

namespace Orvel.Pages;

/// <summary>
/// Opens popups with made-up data, so that they can be checked without playing a round. Most pages
/// call MenuManager.Navigate with the arguments of one menu and leave its callbacks null; the
/// message pages add a notification instead. The result pages go through ShowResult, with Gems
/// building the reward, and the level pages go through Levels, which writes player data before the
/// menu opens.
/// </summary>
internal static class PopupPages
{
    [GalleryPage("reward")]
    public static void Reward() => MenuManager.Navigate(MenuType.RewardCollect, Gems(1975, 3950));

    [GalleryPage("reward-plain")]
    public static void PlainReward() => MenuManager.Navigate(MenuType.RewardCollect, Gems(250_000, 0));

    [GalleryPage("reward-cells")]
    public static void RewardOfCells()
    {
        // Must run before Navigate, so that the reward menu is built by MineRewardCollect and gets
        // arguments of the type made for it.
        MenuTemplates.Add(MenuType.RewardCollect, MineRewardCollect.Build);
        MenuManager.Navigate(MenuType.RewardCollect, new MineRewardCollect.Args(2.5f, [new(ProductType.Gem, 1250)], adRewards: null, EconomyPlace.Play));
    }

    [GalleryPage("result-win")]
    public static void Win() => ShowResult(Gems(1975, 3950), 7.9f);

    /// <summary>
    /// Shows a round that returned less than its stake: 40 of 100 gems is 0.4x. It is still passed
    /// as a win, since isWin is true by default in ShowResult.
    /// </summary>
    [GalleryPage("result-back")]
    public static void Back() => ShowResult(Gems(40, 0, stake: 100), 0.4f);

    [GalleryPage("result-lose")]
    public static void Loss() => Lose(video: 125);

    [GalleryPage("result-lose-plain")]
    public static void LossWithoutVideo() => Lose(video: 0);

    /// <summary>
    /// The amount is far above the range of int (about 2.1 billion), so it must stay a long on its
    /// way to the menu.
    /// </summary>
    [GalleryPage("result-big")]
    public static void BigWin() => ShowResult(Gems(12_500_000_000, 0), 250, figure: static () => Make.Icon("crown", 380));

    [GalleryPage("second-chance")]
    public static void SecondChance() =>
        MenuManager.Navigate(MenuType.Finish, new FinishMenu.Args(iconTemplate: null, onRejected: null, onRewardCompleted: null));

    [GalleryPage("second-chance-figure")]
    public static void SecondChanceOfAFigure() => MenuManager.Navigate(MenuType.Finish,
        new FinishMenu.Args(static () => Make.Icon("chest-open", 380), onRejected: null, onRewardCompleted: null));

    [GalleryPage("insurance")]
    public static void Insurance() => MenuManager.Navigate(MenuType.KestivaInsurance,
        new CrashFlightInsuranceMenu.Args(0.5f, onRejected: null, onRewardCompleted: null));

    [GalleryPage("free-flight")]
    public static void FreeFlight() => MenuManager.Navigate(MenuType.KestivaFreePlay, new CrashFreePlayMenu.Args(500, onRejected: null));

    [GalleryPage("characters")]
    public static void Characters()
    {
        string[] icons = ["crown", "bomb", "bell"];
        // The index that Select supplies becomes the id of the character: crown 0, bomb 1, bell 2.
        IEnumerable<BaseCharacterData> characters = icons.Select(static (icon, id) => new BaseCharacterData(id) { ButtonIcon = Picture.Named(icon) });
        MenuManager.Navigate(MenuType.CharacterSelection, new CharacterSelectionMenu.Args([.. characters]));
    }

    [GalleryPage("level-up")]
    public static void Level() => Levels(4, 2, static () => null);

    [GalleryPage("level-up-none")]
    public static void NoLevel() => Levels(100, 0, static () => null);

    [GalleryPage("level-up-city")]
    public static void City() => Levels(3, 1, static () => new CityLevelUpProgression(ServiceManager.Get<ICityService>(), GameManager.Instance.Account));

    /// <summary>
    /// The three entries start with 0, 1 and 2, the same numbers that Enumerable.Range gives the
    /// characters below as ids, so change both together.
    /// </summary>
    [GalleryPage("level-up-skin")]
    public static void Skin() => Levels(12, 3, static () => new SkinLevelUpProgression(
        new(true, [new(0, 0), new(1, 5), new(2, 12)]),
        GameManager.Instance.Account,
        new CharacterManager([.. Enumerable.Range(0, 3).Select(static id => new BaseCharacterData(id) { SkinProgressIcon = Picture.Named("crown") })])));

    [GalleryPage("question")]
    public static void Question() => MenuManager.Navigate(MenuType.InfoBox, new InfoBox.Args(
        OnAccepted: null,
        OnRejected: null,
        "NOTIFICATION_TITLE",
        "NOTIFICATION_DESCRIPTION",
        "NOTIFICATION_ACCEPT",
        "NOTIFICATION_REJECT",
        BodyImage: Picture.Named("bell")));

    [GalleryPage("out-of-gems")]
    public static void OutOfGems() => MenuManager.Navigate(MenuType.InsufficientBalance,
        new BaseRewardedFeatureMenu.Args(onRejected: null, onRewardCompleted: null));

    [GalleryPage("message")]
    public static void Message() => InGameNotification.AddWithLocalizationUnique("NOTIFICATION.NOT_AVAILABLE");

    [GalleryPage("message-button")]
    public static void MessageWithButton() =>
        InGameNotification.AddActionableWithLocalizationUnique("GOOGLE_PLAY_CONNECTION_ERROR", new SnackBarCallToActionArgs("RETRY", static () => { }));

    /// <summary>
    /// Raises both events before it navigates, so that the new level and count are announced when
    /// the menu opens. The progression comes as a function because it is called last: an object
    /// such as CityLevelUpProgression, which takes the account, is then created after the events
    /// and not before them.
    /// </summary>
    private static void Levels(int level, int gained, Func<ILevelUpProgression?> progression)
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.Level, level).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.PendingLevelUpCount, gained).Raise();
        MenuManager.Navigate(MenuType.LevelUp, new LevelUpArgs(progression()));
    }

    /// <summary>
    /// Both pages of a lost round use a stake of 250 and the multiplier 0; they differ in the video
    /// reward, 125 or none.
    /// </summary>
    private static void Lose(long video) => ShowResult(Gems(250, video, stake: 250), 0, isWin: false);

    private static void ShowResult(RewardArgs reward, float multiplier, bool isWin = true, Func<SceneObject>? figure = null) =>
        MenuManager.Navigate(MenuType.Result, new ResultMenuArgs(reward, multiplier, onRejected: null, isWin, onMenuShowCompleted: null, figure));

    /// <summary>
    /// Builds a reward with a list of plain gems and, when video is above 0, a second list for the
    /// video. Gems(1975, 3950) gives both lists, while Gems(250_000, 0) passes null as the second,
    /// not a list with a prize of 0.
    /// </summary>
    private static RewardArgs Gems(long plain, long video, long stake = 0) =>
        new([new(ProductType.Gem, plain)], video > 0 ? [new(ProductType.Gem, video)] : null, EconomyPlace.Play) { Stake = stake };
}
