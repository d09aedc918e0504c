// The main screen of every game: one way to run a round. A game's own screen derives from it and supplies what differs.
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
/// <typeparam name="TControlGroup">The panel with bet, risk, board and the play button.</typeparam>
/// <typeparam name="TMachine">What holds the board and plays a round on it.</typeparam>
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

    /// <summary>The designs of the control panel; the configuration says which one is shown.</summary>
    public required IReadOnlyList<TControlGroup> ControlGroups { get; init; }

    /// <summary>What changes its look together with the panel's design, and so never during a round.</summary>
    public IReadOnlyList<Ui.Stating.AbTestItem> ControlGroupRelatedObjects { get; init; } = [];

    /// <summary>The game's characters, if it has any to choose from.</summary>
    public CharacterManager? CharacterManager { get; init; }

    /// <summary>What fades and takes no input while a round runs, besides the control panel's own parts.</summary>
    public List<SceneObject> BlockedPanelsWhilePlaying { get; init; } = [];

    /// <summary>What is left alone of them.</summary>
    public List<SceneObject> BlockExceptionsWhilePlaying { get; init; } = [];

    /// <summary>The bar and the texts of the player's level.</summary>
    public LevelBar? LevelBar => field ??= Object.Find<LevelBar>();

    /// <summary>Where the note stands that ads are removed already.</summary>
    public SceneObject? RemoveAdsTooltipParent => Object.Find<HeaderMenu>()?.Object;

    #endregion

    #region What a game supplies

    public abstract TMachine Machine { get; }

    /// <summary>The bets to choose from.</summary>
    protected abstract List<long> LoadBets();

    #endregion

    #region What a game may say differently

    public override MenuType MenuType => MenuType.Main;

    public override void LoadMachineData() { }

    public override long CurrentReward => Gems.Win(RoundBet, LastMultiplier);

    public virtual int RiskOptionCount => 1;
    public virtual int BoardOptionCount => 1;
    public virtual IReadOnlyList<string> RiskOptionDescriptions => [.. s_riskTexts.Select(static key => Text(key))];
    public virtual IReadOnlyList<string> BoardOptionDescriptions => [];

    /// <summary>Empty for a risk beyond those that have a name.</summary>
    public string NameOfRisk(int risk) => RiskOptionDescriptions.ElementAtOrDefault(risk) ?? "";

    public virtual TControlGroup ControlGroup => _controlGroupIndex < ControlGroups.Count ? ControlGroups[Math.Max(0, _controlGroupIndex)] : ControlGroups[0];
    protected virtual int CharacterIndex => Account.IsCharacterSelected ? Account.SelectedCharacterIndex : Configs.Character;

    public virtual long CurrentBet => ControlGroup.CurrentBet;
    public virtual int SelectedBoardIndex => ControlGroup.SelectionController.SelectedBoardIndex;
    public virtual int SelectedRiskIndex => ControlGroup.SelectionController.SelectedRiskIndex;

    /// <summary>The entry of the chosen board; the last one while the choice still lies beyond the list, as behind a change of risk.</summary>
    protected T OfBoard<T>(IReadOnlyList<T> boards) => boards[Math.Clamp(SelectedBoardIndex, 0, boards.Count - 1)];

    /// <summary>The same for the chosen risk.</summary>
    protected T OfRisk<T>(IReadOnlyList<T> risks) => risks[Math.Clamp(SelectedRiskIndex, 0, risks.Count - 1)];

    /// <summary>The bet that is chosen on the first showing; from then on the player's own stays.</summary>
    protected virtual int DefaultBetIndex => 0;

    /// <summary>From this bet on a rewarded video opens the next; none of them by default.</summary>
    protected virtual int RewardedBetStartIndex => ushort.MaxValue;

    /// <summary>Another board was chosen in the control panel: applies it to the machine.</summary>
    protected virtual void ChangeBoardIndex() => UpdateBoard();

    /// <summary>Another risk was chosen.</summary>
    protected virtual void ChangeRiskIndex() => UpdateBoard();

    /// <summary>The stake that is reported when a round starts.</summary>
    protected virtual long GameStartBetAmount => RoundBet;

    /// <summary>How a win is paid: by the popups RewardCollect or Result, or at once with any other value.</summary>
    protected virtual MenuType ClaimMenuType => MenuType.RewardCollect;

    /// <summary>Builds what stands over the popup Result: the character, unless the game has something better.</summary>
    protected virtual Func<SceneObject>? FinishTemplate => CurrentCharacterData?.FinishTemplate;

    /// <summary>The popup Result also shows a loss.</summary>
    protected virtual bool CanShowResultAtLose => true;

    /// <summary>What a rewarded video makes of a win; 0 offers none.</summary>
    protected virtual float RewardedClaimMultiplier => 0;

    /// <summary>The share that a rewarded video brings of a loss: of the reward that its finish named, or of the bet if that was 0. 0 offers none.</summary>
    protected virtual float ReclaimMultiplier => 0;

    /// <summary>The round is over when the machine gets ready again.</summary>
    protected virtual bool IsGameFinishedOnMachineReady => true;

    /// <summary>The end of each round brings experience; a game that grants it on its own occasions says no.</summary>
    protected virtual bool IsAutoExperienceAtGameComplete => true;

    /// <summary>The stakes are spent chip by chip before the round, not by <see cref="Play"/>.</summary>
    protected virtual bool IsMultiBetGame => false;

    /// <summary>The game goes on from turn to turn and each turn spends a bet. A turn that isn't finished is continued by the next.</summary>
    protected virtual bool IsBetSpendPerTurn => false;

    /// <summary>A play may begin before the last one has finished; each is a <see cref="Wager"/> of its own.</summary>
    protected virtual bool AllowsParallelPlays => false;

    /// <summary>How often the offer of a second chance comes, from 0 to 1.</summary>
    protected virtual float FinishMenuShowChance => 0;

    /// <summary>Opens the offer of a second chance.</summary>
    protected virtual void ShowFinishMenu() { }

    /// <summary>The control panel shows its look for a running game.</summary>
    protected virtual bool IsControlGroupUpdated => IsGameRunning;

    /// <summary>The configuration differs from what is shown.</summary>
    protected virtual bool IsConfigChanged => _controlGroupIndex != Configs.ControlGroupDesign;

    /// <summary>What the screen was set up with. A new configuration may arrive at any time, but takes its place only between rounds.</summary>
    protected virtual TMachineModel? MachineModel => (TMachineModel?)(_appliedModel ?? Configs.MachineModel);

    /// <summary>Opens the choice of characters; false when the game has none.</summary>
    protected virtual bool ShowCharacterSelection() => false;

    protected virtual LevelUpArgs CreateLevelUpArgs() => new(null);

    /// <summary>The popup Result is closing, behind a win or a loss. The other popup tells nothing.</summary>
    protected virtual void OnResultMenuClosed() { }

    /// <summary>The segment that a finished round is reported with; -1 for none.</summary>
    protected virtual int ReportedSegment => -1;

    /// <summary>Reports the finished round to analytics.</summary>
    protected virtual void SendGameFinishEvent(long reward, float multiplier) =>
        AnalyticFactory.Instance.GameFinish(RoundBet, IsPlayedWithRewardedAds, reward, SelectedRiskIndex, SelectedBoardIndex, multiplier, ReportedSegment, place: null);

    /// <summary>Boards and risks unlocked by videos are locked again after a time.</summary>
    protected virtual bool UseBoardFeatureResetting => false;

    /// <summary>Another screen in the place of this one would end a round or a booster.</summary>
    protected virtual bool IsSomethingAtStake => IsGameRunning;

    /// <summary>A board that is set up anew would end a round or a booster.</summary>
    protected virtual bool IsBoardInUse => IsSomethingAtStake;

    /// <summary>Takes back what videos unlocked.</summary>
    protected virtual void ProcessBoardFeatureResetting() { }

    /// <summary>A rewarded video of this place was watched to its end.</summary>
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

    /// <summary>A game hears its own events here, each with <see cref="ListenWhileShown{T}"/>, after the call of the base.</summary>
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
        // A hidden screen didn't hear its machine get ready behind the last round.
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

    /// <summary>Hears an event until the screen is hidden. Its place is <see cref="OnAfterShow"/>.</summary>
    protected void ListenWhileShown<T>(Action<T> handler) where T : IEvent
    {
        Subscribe(handler);
        _whileShown.Add(() => Unsubscribe(handler));
    }

    #region Buttons of the screen

    /// <summary>A free round that waits, as for the player's picks, is played before a paid one.</summary>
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

    /// <summary>The boards cover the whole screen, so they wait for the end of the round, and say so.</summary>
    public void OnLeaderboardButtonClicked()
    {
        if (!IsSomethingAtStake)
            MenuManager.Navigate(MenuType.Leaderboard);
        else if (Object.Find<ExpandableMenuButton>() is { } menu)
            TooltipManager.Instance.ShowTooltip(new Tooltip.Args(Text("LEADERBOARD.TOOLTIP.IN_ROUND"), menu.ToggleButton.Object, Tooltip.Placement.Bottom, 3));
    }

    #endregion

    protected static void ShowInfoBox(string titleKey, string descriptionKey, string acceptKey, string rejectKey, Action? onAccepted = null, Action? onRejected = null) =>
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

    // What the program still owed when it last ended, on the first showing of this run.
    private void PayOwedGems()
    {
        if (!_isOwedPaid)
            OwedGems.Pay();
        _isOwedPaid = true;
    }

    // The player's choice counts between rounds only; the game reads it from its control panel.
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
        if (video.Args.IsSuccess && Enum.TryParse(video.Args.Place, true, out AdPlaces place))
            OnRewardedVideoCompletedInternal(place);
    }

    // Also when another screen has covered this one while the video ran.
    private void PayVideoGems(RewardedVideoCompleteEvent video)
    {
        if (!video.Args.IsSuccess || !Enum.TryParse(video.Args.Place, true, out AdPlaces place))
            return;
        if (place == AdPlaces.main_lobby_rewarded_video)
            new GemPurchasedEvent(Configs.MainMenuRewardedVideoRewardAsProduct, EconomyPlace.Rewarded).Raise();
        else if (place == AdPlaces.insufficient_balance)
            new GemPurchasedEvent(Configs.InsufficientBalance.RewardAsProduct, EconomyPlace.InsufficientBalance).Raise();
    }
}
