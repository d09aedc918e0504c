// Base of every game's main screen. It runs the rounds the same way for all; each game adds its own board and rules.
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using Orvel.Services.Analytics;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Screens;
using Orvel.Ui.Shell;
using Orvel.Ui.Widgets;

namespace Orvel.Play;

/// <typeparam name="TMachineModel">The game's configuration.</typeparam>
/// <typeparam name="TControlGroup">The control panel: bet, risk, board and play button.</typeparam>
/// <typeparam name="TMachine">Holds the game's board and plays rounds on it.</typeparam>
public abstract partial class BaseMainMenu<TMachineModel, TControlGroup, TMachine> : BaseMainMenuWithoutType, IControlGroupOptions, IGameScreen
    where TMachineModel : class
    where TControlGroup : GameControlGroup
    where TMachine : BaseMachine
{
    private static readonly string[] s_riskTexts = ["RISK_FACTOR.LOW", "RISK_FACTOR.MEDIUM", "RISK_FACTOR.HIGH"];

    private readonly List<Action> _whileShown = [];
    private readonly ScoreSender _scoreSender = new();
    private BoardFeaturesTimer _boardFeaturesTimer = null!;
    private bool _isOwedPaid;

    protected BaseMainMenu() => IsRoot = true;

    #region What the scene sets

    /// <summary>All designs of the control panel; the configuration selects one.</summary>
    public required IReadOnlyList<TControlGroup> ControlGroups { get; init; }

    /// <summary>Objects whose look changes with the control panel's design, and so only between rounds.</summary>
    public IReadOnlyList<Ui.Stating.AbTestItem> ControlGroupRelatedObjects { get; init; } = [];

    /// <summary>The game's selectable characters; null if it has none.</summary>
    public CharacterManager? CharacterManager { get; init; }

    /// <summary>Panels that fade and ignore input during a round, in addition to the control panel's own.</summary>
    public List<SceneObject> BlockedPanelsWhilePlaying { get; init; } = [];

    /// <summary>Panels that stay usable during a round, even if they are among the blocked ones.</summary>
    public List<SceneObject> BlockExceptionsWhilePlaying { get; init; } = [];

    public LevelBar? LevelBar => field ??= Object.Find<LevelBar>();

    /// <summary>Anchor of the tooltip that says ads are already removed.</summary>
    public SceneObject? RemoveAdsTooltipParent => Object.Find<HeaderMenu>()?.Object;

    #endregion

    #region What a game supplies

    public abstract TMachine Machine { get; }

    protected abstract List<long> LoadBets();

    #endregion

    #region What a game can override

    public override MenuType MenuType => MenuType.Main;

    public override void LoadMachineData() { }

    public override long CurrentReward => Gems.Win(RoundBet, LastMultiplier);

    public virtual int RiskOptionCount => 1;
    public virtual int BoardOptionCount => 1;
    public virtual IReadOnlyList<string> RiskOptionDescriptions => [.. s_riskTexts.Select(static key => Text(key))];
    public virtual IReadOnlyList<string> BoardOptionDescriptions => [];

    /// <summary>The risk's display name; empty if it has none.</summary>
    public string NameOfRisk(int risk) => RiskOptionDescriptions.ElementAtOrDefault(risk) ?? "";

    public virtual TControlGroup ControlGroup =>
        _controlGroupIndex < ControlGroups.Count ? ControlGroups[Math.Max(0, _controlGroupIndex)] : ControlGroups[0];

    protected virtual int CharacterIndex => Account.IsCharacterSelected ? Account.SelectedCharacterIndex : Configs.Character;

    public virtual long CurrentBet => ControlGroup.CurrentBet;
    public virtual int SelectedBoardIndex => ControlGroup.SelectionController.SelectedBoardIndex;
    public virtual int SelectedRiskIndex => ControlGroup.SelectionController.SelectedRiskIndex;

    /// <summary>The selected board's entry. Falls back to the last one, as the index can exceed the list right after a change of risk.</summary>
    protected T OfBoard<T>(IReadOnlyList<T> boards) => boards[Math.Clamp(SelectedBoardIndex, 0, boards.Count - 1)];

    /// <summary>The selected risk's entry. Falls back to the last one if the index exceeds the list.</summary>
    protected T OfRisk<T>(IReadOnlyList<T> risks) => risks[Math.Clamp(SelectedRiskIndex, 0, risks.Count - 1)];

    /// <summary>Index of the bet selected when the game first opens. After that, the player's own choice is kept.</summary>
    protected virtual int DefaultBetIndex => 0;

    /// <summary>Bets from this index on are locked, and each rewarded video unlocks the next. By default, none are.</summary>
    protected virtual int RewardedBetStartIndex => ushort.MaxValue;

    /// <summary>Applies the board selected in the control panel to the machine.</summary>
    protected virtual void ChangeBoardIndex() => UpdateBoard();

    /// <summary>Applies the risk selected in the control panel to the machine.</summary>
    protected virtual void ChangeRiskIndex() => UpdateBoard();

    /// <summary>The stake reported to analytics when a round starts.</summary>
    protected virtual long GameStartBetAmount => RoundBet;

    /// <summary>How a win is paid: by the popup RewardCollect or Result, or at once with any other value.</summary>
    protected virtual MenuType ClaimMenuType => MenuType.RewardCollect;

    /// <summary>Builds the figure above the Result popup: by default, the selected character.</summary>
    protected virtual Func<SceneObject>? FinishTemplate => CurrentCharacterData?.FinishTemplate;

    /// <summary>Shows the Result popup after a loss, too.</summary>
    protected virtual bool CanShowResultAtLose => true;

    /// <summary>Multiplier for a win if the player watches a rewarded video; 0 for no such offer.</summary>
    protected virtual float RewardedClaimMultiplier => 0;

    /// <summary>
    /// Share of a loss that a rewarded video pays back; 0 for no such offer. The loss is the reward passed to the finish, or the bet if
    /// that was 0.
    /// </summary>
    protected virtual float ReclaimMultiplier => 0;

    /// <summary>Ends the round when the machine becomes ready again.</summary>
    protected virtual bool IsGameFinishedOnMachineReady => true;

    /// <summary>Grants experience after every round. False for games that choose other moments for it.</summary>
    protected virtual bool IsAutoExperienceAtGameComplete => true;

    /// <summary>Bets are spent chip by chip before the round, not by <see cref="Play"/>.</summary>
    protected virtual bool IsMultiBetGame => false;

    /// <summary>Every turn spends a bet, and the round stays open over several turns until the game finishes it.</summary>
    protected virtual bool IsBetSpendPerTurn => false;

    /// <summary>A play may begin before the last one has finished. Each has its own <see cref="Wager"/>.</summary>
    protected virtual bool AllowsParallelPlays => false;

    /// <summary>Probability of offering a second chance after a loss, 0 to 1.</summary>
    protected virtual float FinishMenuShowChance => 0;

    /// <summary>Opens the second-chance offer.</summary>
    protected virtual void ShowFinishMenu() { }

    /// <summary>Shows the control panel in its in-round state.</summary>
    protected virtual bool IsControlGroupUpdated => IsGameRunning;

    /// <summary>The latest configuration differs from what the screen shows.</summary>
    protected virtual bool IsConfigChanged => _controlGroupIndex != Configs.ControlGroupDesign;

    /// <summary>The configuration the screen was set up with. A newer one may arrive at any time, but is applied only between rounds.</summary>
    protected virtual TMachineModel? MachineModel => (TMachineModel?)(_appliedModel ?? Configs.MachineModel);

    /// <summary>Opens the character selection; false if the game has none.</summary>
    protected virtual bool ShowCharacterSelection() => false;

    protected virtual LevelUpArgs CreateLevelUpArgs() => new(null);

    /// <summary>Called when the Result popup closes, after a win or a loss. The RewardCollect popup never calls it.</summary>
    protected virtual void OnResultMenuClosed() { }

    /// <summary>The configuration segment that a finished round is reported with; -1 for none.</summary>
    protected virtual int ReportedSegment => -1;

    /// <summary>Reports the finished round to analytics.</summary>
    protected virtual void SendGameFinishEvent(long reward, float multiplier) =>
        AnalyticFactory.Instance.GameFinish(
            RoundBet, IsPlayedWithRewardedAds, reward,
            SelectedRiskIndex, SelectedBoardIndex, multiplier,
            ReportedSegment, place: null);

    /// <summary>Boards and risks unlocked by videos lock again after a time.</summary>
    protected virtual bool UseBoardFeatureResetting => false;

    /// <summary>Leaving this screen now would end a round or an active booster.</summary>
    protected virtual bool IsSomethingAtStake => IsGameRunning;

    /// <summary>Rebuilding the board now would end a round or an active booster.</summary>
    protected virtual bool IsBoardInUse => IsSomethingAtStake;

    /// <summary>Locks the boards and risks that videos unlocked.</summary>
    protected virtual void ProcessBoardFeatureResetting() { }

    /// <summary>Called after the player watched this ad place's rewarded video to the end.</summary>
    protected virtual void OnRewardedVideoCompletedInternal(AdPlaces place) { }

    #endregion

    public bool HasFreeRounds => !IsMultiBetGame;

    public BaseCharacterData? CurrentCharacterData => CharacterManager?.ActiveCharacterData;

    protected override void OnCreated()
    {
        base.OnCreated();
        _boardFeaturesTimer = new BoardFeaturesTimer(() => !IsBoardInUse && IsActive, ProcessBoardFeatureResetting, Lifetime);
        Subscribe<RewardedVideoCompleteEvent>(PayVideoGems);
    }

    /// <summary>Override to subscribe to the game's own events: call the base first, then <see cref="ListenWhileShown{T}"/> for each.</summary>
    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        PayOwedGems();
        if (UseBoardFeatureResetting)
            _boardFeaturesTimer.Resume();
        ApplyConfig();
        UpdateExperienceUI();

        ListenWhileShown<BoardIndexChangedEvent>(OnBoardIndexChanged);
        ListenWhileShown<RiskFactorChangedEvent>(OnRiskIndexChanged);
        ListenWhileShown<PlayerDataUpdateRequestEvent>(OnPlayerDataUpdated);
        ListenWhileShown<InventoryUpdateEvent>(OnInventoryUpdate);
        ListenWhileShown<MenuChangedEvent>(OnMenuChanged);
        ListenWhileShown<RewardedVideoCompleteEvent>(OnRewardedVideoCompleted);
        ListenWhileShown<RewardedPlayEarnedEvent>(OnRewardedPlayEarned);
        ListenWhileShown<MachineConfigChangedEvent>(_ => TryToUpdateConfig(true));
        ListenWhileShown<MachineReadyEvent>(OnMachineReady);
        ListenWhileShown<RemoteConfigSyncedEvent>(OnRemoteConfigSynced);
        ListenWhileShown<TutorialCompletedEvent>(_ => TryToUpdateConfig(false));
        ListenWhileShown<NotificationPermissionResponseEvent>(_ => ShowAutoLB());
        // The machine may have become ready while this screen was hidden, and its event was missed.
        if (IsGameRunning && OpenWagers.Count == 0 && Machine is { IsReadyToUse: true, IsRunning: false })
            UpdateGameState(false);
        FeedbackManager.Provider.FeedBackgroundMusic();
    }

    protected override void OnBeforeHide()
    {
        LeaveRound();
        base.OnBeforeHide();
        foreach (Action stop in _whileShown)
            stop();
        _whileShown.Clear();
    }

    protected override void OnQuitting()
    {
        QuitRound();
        base.OnQuitting();
    }

    protected override void OnDestroyed()
    {
        _boardFeaturesTimer.Dispose();
        Unsubscribe<RewardedVideoCompleteEvent>(PayVideoGems);
        base.OnDestroyed();
    }

    /// <summary>Subscribes to an event until the screen is hidden. Call it in <see cref="OnAfterShow"/>.</summary>
    protected void ListenWhileShown<T>(Action<T> handler) where T : IEvent
    {
        Subscribe(handler);
        _whileShown.Add(() => Unsubscribe(handler));
    }

    #region Buttons of the screen

    /// <summary>Starts a round. A free one that is still waiting, e.g. for the player's picks, goes before a paid one.</summary>
    public void OnPlayButtonClick(bool isRewarded)
    {
        if (isRewarded || !TryToPlayFreeRound())
            TryToPlay(isRewarded);
    }

    public void OnStoreBtnClicked() => MenuManager.Navigate(MenuType.Store);

    public void OnSettingsBtnClicked() => MenuManager.Navigate(MenuType.Settings);

    public void OnRemoveAdsBtnClicked()
    {
        if (!Account.HasRemoveAds)
            MenuManager.Navigate(MenuType.RemoveAds);
        else if (RemoveAdsTooltipParent != null)
            TooltipManager.Instance.ShowTooltip(new Tooltip.Args(Text("REMOVED_ADS_TOOLTIP"), RemoveAdsTooltipParent, Tooltip.Placement.Top, 5, 0));
    }

    public void OnFortuneWheelBtnClicked() => MenuManager.Navigate(MenuType.FortuneWheel);

    public void OnOtherGamesButtonClicked() => RedirectToMoreApps();

    /// <summary>Opens the leaderboard, or says in a tooltip that it has to wait: as a full screen it would end the running round.</summary>
    public void OnLeaderboardButtonClicked()
    {
        if (!IsSomethingAtStake)
            MenuManager.Navigate(MenuType.Leaderboard);
        else if (Object.Find<ExpandableMenuButton>() is { } menu)
            TooltipManager.Instance.ShowTooltip(
                new Tooltip.Args(Text("LEADERBOARD.TOOLTIP.IN_ROUND"), menu.ToggleButton.Object, Tooltip.Placement.Bottom, 3));
    }

    #endregion

    protected static void ShowInfoBox(
        string titleKey, string descriptionKey, string acceptKey, string rejectKey,
        Action? onAccepted = null, Action? onRejected = null) =>
        MenuManager.Navigate(MenuType.InfoBox, new InfoBox.Args(onAccepted, onRejected, titleKey, descriptionKey, acceptKey, rejectKey));

    protected virtual void OnMenuChanged(MenuChangedEvent change)
    {
        if (change.To == MenuType.Main && !ReVedudu.Instance.IsAnyFullScreenAdOn)
            HandleAutoLbAndClickAssist(!IsGameRunning, true);
    }

    protected virtual void OnPlayerDataUpdated(PlayerDataUpdateRequestEvent update)
    {
        if (CharacterManager != null && update.ContainsKeys(PlayerDataKeys.SelectedCharacterIndex))
            TryToUpdateConfig(true);
        if (UseBoardFeatureResetting)
            _boardFeaturesTimer.OnPlayerDataUpdated(update);
    }

    // Pays what was still owed when the program last ended. Only on the first showing: later debts belong to rounds of this run.
    private void PayOwedGems()
    {
        if (!_isOwedPaid)
            OwedGems.Pay();
        _isOwedPaid = true;
    }

    // The board and its risk change only between rounds.
    private void OnBoardIndexChanged(BoardIndexChangedEvent change)
    {
        if (!IsGameRunning)
            ChangeBoardIndex();
    }

    private void OnRiskIndexChanged(RiskFactorChangedEvent change)
    {
        if (!IsGameRunning)
            ChangeRiskIndex();
    }

    private void OnInventoryUpdate(InventoryUpdateEvent update)
    {
        if (update.ContainsProduct(ProductType.Gem))
            _scoreSender.SendScoreToLeaderboard();
    }

    private void OnRewardedVideoCompleted(RewardedVideoCompleteEvent video)
    {
        if (video.Args.IsSuccess && Enum.TryParse(video.Args.Place, ignoreCase: true, out AdPlaces place))
            OnRewardedVideoCompletedInternal(place);
    }

    // Subscribed even while the screen is hidden: another one may cover it during the video.
    private void PayVideoGems(RewardedVideoCompleteEvent video)
    {
        if (!video.Args.IsSuccess || !Enum.TryParse(video.Args.Place, ignoreCase: true, out AdPlaces place))
            return;
        if (place == AdPlaces.main_lobby_rewarded_video)
            new GemPurchasedEvent(Configs.MainMenuRewardedVideoRewardAsProduct, EconomyPlace.Rewarded).Raise();
        else if (place == AdPlaces.insufficient_balance)
            new GemPurchasedEvent(Configs.InsufficientBalance.RewardAsProduct, EconomyPlace.InsufficientBalance).Raise();
    }
}
