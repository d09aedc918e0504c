// Popups and tutorials that open automatically between rounds, at most one at a time.
using System.Collections;
using Orvel.App.Models;
using Orvel.App.NativeTools;
using Orvel.Services.Achievements;
using Orvel.Services.Ads;
using Orvel.Services.Notifications;
using Orvel.Ui;
using Orvel.Ui.Screens;

namespace Orvel.Play;

public abstract partial class BaseMainMenu<TMachineModel, TControlGroup, TMachine>
{
    // Tutorials that start in place of a menu, until the player has completed them.
    private static readonly Dictionary<MenuType, TutorialType> s_menuTutorials = new() { [MenuType.Leaderboard] = TutorialType.Leaderboard };

    /// <summary>
    /// Null until the first routine starts. It isn't cleared when the routine ends, so it may refer
    /// to one that has already finished.
    /// </summary>
    private Routine? _autoLBRoutine;
    /// <summary>
    /// Where the next search in `Configs.AutoLB` begins: one past the offer shown last, not that
    /// offer itself. After entry 4 of 5 entries (index 4) was shown, it's 0 again. It moves only
    /// when an offer has opened.
    /// </summary>
    private int _lastAutoLbIndex;

    /// <summary>Opens the next entry that is due in `auto_lb`, the configured list of automatic popups, after a short delay.</summary>
    protected void ShowAutoLB()
    {
        // Stop a waiting routine first: otherwise two calls in quick succession would leave two
        // routines running, and each could open an offer.
        StopAutoLBRoutine();
        if (IsActive)
            _autoLBRoutine = StartRoutine(ShowAutoLBRoutine());
    }

    protected void StopAutoLBRoutine() => _autoLBRoutine?.Stop();

    /// <summary>Opens one of the automatic popups, ads or tutorials; false if it can't open now.</summary>
    protected virtual bool TryToOffer(AutoLBReason reason) => reason switch
    {
        AutoLBReason.LevelUp => Account.PendingLevelUpCount >= 1 && TryToNavigate(MenuType.LevelUp, CreateLevelUpArgs()),
        AutoLBReason.Tutorial => TryShowTutorial().IsStarted,
        AutoLBReason.CharacterSelection => !Account.IsCharacterSelected
            && RemoteConfigManager.GetConfig(RemoteConfigKeys.CharacterSelection, false)
            && ShowCharacterSelection(),
        AutoLBReason.InterstitialAd => GameManager.Instance.ReveduduHelper.TryToShowInterstitial(nameof(AdPlaces.main_lobby_interstitial)),
        AutoLBReason.RateUs => string.IsNullOrEmpty(Account.LastRatedAppVersion)
            && Account.Level >= Configs.Rating.RequiredLevelForRating
            && StartTutorialOrNavigate(MenuType.Rating),
        AutoLBReason.RemoveAds => !Account.HasRemoveAds && StartTutorialOrNavigate(MenuType.RemoveAds),
        AutoLBReason.MoreApps => TryToNavigate(MenuType.MoreApps, closeCurrentMenu: true),
        AutoLBReason.DownloadVantor => !string.IsNullOrEmpty(Configs.DownloadAppUrl) && OfferLink(
            "DOWNLOAD.VANTOR_TITLE", "DOWNLOAD.VANTOR_DESCRIPTION", "DOWNLOAD.ACCEPT", "DOWNLOAD.REJECT",
            Configs.DownloadAppUrl),
        AutoLBReason.RecommendedVersion => TryToOfferUpdate(),
        AutoLBReason.NotificationPermission => TryToAskForNotifications(),
        AutoLBReason.AccountLinking => TryToOfferProfile(),
        AutoLBReason.Leaderboard => !IsSomethingAtStake && LeaderboardManager.Available && StartTutorialOrNavigate(MenuType.Leaderboard),
        AutoLBReason.FortuneWheel => Account.FortuneWheelRemainingTimeMs == 0 && StartTutorialOrNavigate(MenuType.FortuneWheel),
        AutoLBReason.LuckyChest => Configs.LuckyChest.HasRewards && StartTutorialOrNavigate(MenuType.LuckyChest),
        AutoLBReason.EndlessChain => EndlessChainModel.IsActive && !IsEndlessChainPausing && StartTutorialOrNavigate(MenuType.EndlessChain),
        AutoLBReason.DailyReward => Configs.DailyRewardModel.Enabled && Configs.DailyRewardModel.GetCurrentSegment().Segment is { Days.Count: > 0 }
            && TryShowTimedFeature(Configs.DailyRewardModel, CorrectDailyRewardTime(), MenuType.DailyReward),
        _ => TimedOffers.Find(reason) is { } booster && TryToOfferBooster(booster),
    };

    /// <summary>Opens the popup of a timed feature, unless its cooldown is still running.</summary>
    protected bool TryShowTimedFeature(TimedFeatureModel config, MenuType menu) => TryShowTimedFeature(config, Account.GetUsage(config).LastUsageTime, menu);

    /// <summary>
    /// Both overloads and the boosters end here. `lastUsageTime` is in UTC milliseconds; 0 means
    /// never used, so there is no cooldown.
    /// </summary>
    protected bool TryShowTimedFeature(ITimedFeatureModel config, long lastUsageTime, MenuType menu)
    {
        // `ShowButtonAlways` lifts only the play count threshold; `Enabled` and the cooldown still
        // apply.
        bool isKnown = config.ShowButtonAlways || Account.TotalPlayCount >= config.PlayCountThreshold;
        // The last millisecond still belongs to the cooldown: with a use at 5,000 and an interval
        // of 1,000, the feature is blocked at 6,000 and free at 6,001.
        bool isCoolingDown = lastUsageTime > 0 && lastUsageTime + config.IntervalMs >= Time.UtcMilliseconds;
        // Navigation must stay last in this chain, because it opens the menu as a side effect.
        return config.Enabled && isKnown && !isCoolingDown && TryToNavigate(menu);
    }

    /// <summary>Opens a menu, or starts the menu's tutorial if the player hasn't completed it yet.</summary>
    protected bool StartTutorialOrNavigate(MenuType menu) => MenuTemplates.Has(menu)
        && (s_menuTutorials.TryGetValue(menu, out TutorialType tutorial) && TryShowTutorial(tutorial).IsStarted || TryToNavigate(menu));

    /// <summary>Opens a menu; false if the running game doesn't have it.</summary>
    protected static bool TryToNavigate(MenuType menu, object? argument = null, bool closeCurrentMenu = false)
    {
        if (!MenuTemplates.Has(menu))
            return false;
        MenuManager.Navigate(menu, argument, closeCurrentMenu);
        return true;
    }

    /// <summary>
    /// A booster that brings its own `LastUsageTime` reader can have any timed config. Without one,
    /// the usage is looked up in the account by config, which needs a `TimedFeatureModel`; another
    /// type makes the cast throw.
    /// </summary>
    private bool TryToOfferBooster(TimedOffers.Offer booster) => booster.LastUsageTime is { } lastUsageTime
        ? TryShowTimedFeature(booster.Config(), lastUsageTime(Account), booster.Menu)
        : TryShowTimedFeature((TimedFeatureModel)booster.Config(), booster.Menu);

    private static bool IsEndlessChainPausing => Configs.EndlessChainModel.PhaseOf(Account.EndlessChainUsage).Phase == ChainPhase.Interval;

    /// <summary>
    /// Returns the claim time that the cooldown of the daily reward counts from. For example, with
    /// an interval of 24 hours and a claim dated 3 hours ahead of the clock, the player would wait
    /// 27 hours; dating it to now makes that 24.
    /// </summary>
    private static long CorrectDailyRewardTime()
    {
        // If the clock was set back, restart the cooldown, or it would last too long.
        if (Account.LastDailyRewardClaimedAt > Time.UtcMilliseconds)
        {
            // The day index is carried over, so that only the time changes and the player keeps
            // their place in the series of rewards.
            var usage = new DailyRewardUsage(Account.DailyRewardUsage.LastClaimedDayIndex, Time.UtcMilliseconds);
            new PlayerDataUpdateRequestEvent(PlayerDataKeys.DailyRewardUsage, usage).Raise();
        }
        return Account.LastDailyRewardClaimedAt;
    }

    private static bool TryToOfferUpdate()
    {
        string recommended = RemoteConfigManager.GetConfig(
            RemoteConfigKeys.RecommendedVersion, "0.0.0.0", static version => StringUtils.ToVersionCode(version));
        // The popup's link is the address stored under `RateUs`, so changing that setting also
        // changes where this offer leads.
        return StringUtils.NeedsUpdate(GameConfigs.Version, recommended) && OfferLink(
            "UPDATE_AVAILABLE.TITLE", "UPDATE_AVAILABLE.DESCRIPTION", "UPDATE_AVAILABLE.ACCEPT", "UPDATE_AVAILABLE.REJECT",
            RemoteConfigManager.GetConfig(RemoteConfigKeys.RateUs, ""));
    }

    /// <summary>
    /// Returns true in every case, so that it can end a chain of conditions in an offer. Check
    /// whether the offer is due before calling it, since nothing is checked here.
    /// </summary>
    private static bool OfferLink(string titleKey, string descriptionKey, string acceptKey, string rejectKey, string address)
    {
        ShowInfoBox(titleKey, descriptionKey, acceptKey, rejectKey, () => OpenLink(address));
        return true;
    }

    private static bool TryToOfferProfile()
    {
        // Offer signing in by hand only after the automatic sign-in has failed.
        if (AchievementService.IsAuthenticated || !GameManager.Instance.HasTriedToSignIn)
            return false;
        AchievementButton.ShowAccountLinkingPopup();
        return true;
    }

    /// <summary>
    /// Asks directly while that is still possible, and leads to the settings after a denial. If
    /// permission is already granted, the false result lets the search go on to the next offer.
    /// </summary>
    private static bool TryToAskForNotifications()
    {
        NOTIFICATION_PERMISSION_STATUS status = NativeUtilsFactory.NotificationPermissionStatus;
        // The request isn't awaited: the offer counts as made as soon as the request starts,
        // whatever the player answers.
        if (status == NOTIFICATION_PERMISSION_STATUS.CanAsk)
            PushNotificationHelper.Instance.RequestNotificationPermission().Forget("the request for notification permission");
        else if (status == NOTIFICATION_PERMISSION_STATUS.Denied)
            ShowInfoBox(
                "NOTIFICATION_TITLE", "NOTIFICATION_DESCRIPTION", "NOTIFICATION_ACCEPT", "NOTIFICATION_REJECT",
                NativeUtilsFactory.OpenNotificationSettings);
        return status != NOTIFICATION_PERMISSION_STATUS.Granted;
    }

    /// <summary>
    /// The state can change during each wait, so it's checked again afterwards. A failed check ends
    /// the routine without a retry; the next attempt needs another call of `ShowAutoLB`.
    /// </summary>
    private IEnumerator ShowAutoLBRoutine()
    {
        if (IsTutorialActive)
            yield break;
        yield return Wait.Seconds(0.2);
        if (ControlGroup.PlayLoading.Active)
            yield break;
        // Navigation or an open system panel only postpones the offer, while the checks before and
        // after this line drop it.
        yield return Wait.Until(static () => !MenuManager.Service.IsNavigating && !SystemPanel.IsOpen);
        if (IsGameRunning || IsTutorialActive || MenuManager.Service.CurrentMenu != MenuType.Main)
            yield break;
        // If a free round has failed to start, don't retry it: show the next offer instead.
        if (_startingFreeBet != null || !TryToPlayFreeRound())
            MakeNextOffer();
    }

    /// <summary>
    /// Tries each entry at most once, in a circle, and stops at the first that opens. With 4
    /// entries and a start at 3, the order is 3, 0, 1, 2; if 0 opens, the next search starts at 1.
    /// Entries that are refused are passed over, so one that is never due can't hold up the rest.
    /// </summary>
    private void MakeNextOffer()
    {
        if (HeaderTray.IsAnyOpen)
            return;
        List<AutoPopupUserData> offers = Configs.AutoLB ?? [];
        long plays = Account.TotalPlayCount;
        for (int i = 0; i < offers.Count; i++)
        {
            // The remainder also keeps the index valid if a newer configuration has a shorter
            // list.
            int index = (i + _lastAutoLbIndex) % offers.Count;
            if (!TryToMake(offers[index], plays))
                continue;
            // Recorded only after the offer has opened, with the same play count that `IsReady`
            // was asked about.
            offers[index].Showed(plays);
            _lastAutoLbIndex = (index + 1) % offers.Count;
            return;
        }
    }

    // Makes an offer if it's due; an error mustn't block the next offers.
    private bool TryToMake(AutoPopupUserData offer, long plays)
    {
        try
        {
            // `IsReady` has to come first, because `TryToOffer` already opens the popup.
            return offer.IsReady(plays) && TryToOffer(offer.Reason);
        }
        catch (Exception error)
        {
            Log.Exception(error, $"the offer {offer.Reason} of \"{RemoteConfigKeys.AutoLB}\"");
            return false;
        }
    }

    /// <summary>
    /// `disableAutoLb` matters only if `isActive` is false. If both are false, a waiting routine
    /// continues, and its own checks decide whether an offer still opens.
    /// </summary>
    private void HandleAutoLbAndClickAssist(bool isActive, bool disableAutoLb)
    {
        // While a popup is open, leave it the animated hand that shows where to tap.
        if (ControlGroup.ClickAssistProvider is { } provider
            && MenuManager.Service.CurrentMenu == MenuType.Main
            && ServiceManager.TryGet(out ITutorialService? tutorials))
        {
            if (isActive)
                tutorials.EnableClickAssist(provider);
            else
                tutorials.DisableClickAssist();
        }
        // Kept apart from the condition above, so that offers are also scheduled or stopped when
        // there is no click assist or another menu is open.
        if (isActive)
            ShowAutoLB();
        else if (disableAutoLb)
            StopAutoLBRoutine();
    }
}
