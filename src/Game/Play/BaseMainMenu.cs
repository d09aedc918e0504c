// Base of every game's main screen, which runs all rounds in the same way.
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using Orvel.Services.Analytics;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Screens;
using Orvel.Ui.Shell;
using Orvel.Ui.Widgets;

namespace Orvel.Play;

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

    /// <summary>All designs of the control panel, of which the configuration selects one.</summary>
    public required IReadOnlyList<TControlGroup> ControlGroups { get; init; }

    /// <summary>Objects that differ between the control panel's A/B-test designs, such as balls on the play button.</summary>
    public IReadOnlyList<Ui.Stating.AbTestItem> ControlGroupRelatedObjects { get; init; } = [];

    /// <summary>The game's selectable characters; null if it has none.</summary>
    public CharacterManager? CharacterManager { get; init; }

    /// <summary>Panels that are dimmed and disabled during a round, in addition to those of the control panel.</summary>
    public List<SceneObject> BlockedPanelsWhilePlaying { get; init; } = [];

    /// <summary>Panels that stay enabled during a round, even if <see cref="BlockedPanelsWhilePlaying"/> contains them.</summary>
    public List<SceneObject> BlockExceptionsWhilePlaying { get; init; } = [];

    public LevelBar? LevelBar => field ??= Object.Find<LevelBar>();

    /// <summary>Parent of the tooltip which tells the player that ads are already removed.</summary>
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

    /// <summary>Returns the selected board's item, or the last one if the index is too high.</summary>
    protected T OfBoard<T>(IReadOnlyList<T> boards) => boards[Math.Clamp(SelectedBoardIndex, 0, boards.Count - 1)];

    /// <summary>Returns the item for the selected risk, or the last one if the index is too high.</summary>
    protected T OfRisk<T>(IReadOnlyList<T> risks) => risks[Math.Clamp(SelectedRiskIndex, 0, risks.Count - 1)];

    /// <summary>Index of the bet selected when the game first opens.</summary>
    protected virtual int DefaultBetIndex => 0;

    /// <summary>Bets from this index on are locked, until rewarded videos unlock them one by one.</summary>
    protected virtual int RewardedBetStartIndex => ushort.MaxValue;

    protected virtual void ChangeBoardIndex() => UpdateBoard();

    protected virtual void ChangeRiskIndex() => UpdateBoard();

    /// <summary>Stake reported to analytics when a round starts; table games report the sum of all chips.</summary>
    protected virtual long GameStartBetAmount => RoundBet;

    /// <summary>The popup that pays a win, `RewardCollect` or `Result`; with any other value, wins are paid without a popup.</summary>
    protected virtual MenuType ClaimMenuType => MenuType.RewardCollect;

    /// <summary>Builds the character shown in the `Result` popup; by default, the one that the player has selected.</summary>
    protected virtual Func<SceneObject>? FinishTemplate => CurrentCharacterData?.FinishTemplate;

    /// <summary>True if the `Result` popup also opens after a loss.</summary>
    protected virtual bool CanShowResultAtLose => true;

    /// <summary>Factor by which a rewarded video multiplies the win; 0 if there is no such offer.</summary>
    protected virtual float RewardedClaimMultiplier => 0;

    /// <summary>Share that a rewarded video pays back after a loss: of the `reward` passed to `FinishAndGiveReward`, or of the bet if that was 0. 0 for no offer.</summary>
    protected virtual float ReclaimMultiplier => 0;

    /// <summary>True if a round is over once the board is ready again; false if it lasts until the game has finished it.</summary>
    protected virtual bool IsGameFinishedOnMachineReady => true;

    /// <summary>True if every round grants experience at its end; false if the game calls <see cref="ProgressExperience"/> itself.</summary>
    protected virtual bool IsAutoExperienceAtGameComplete => true;

    /// <summary>True for table games: the player pays for each chip before the round, and <see cref="Play"/> spends nothing.</summary>
    protected virtual bool IsMultiBetGame => false;

    /// <summary>True if each turn costs the bet again. A round then continues, turn after turn, until the game finishes it.</summary>
    protected virtual bool IsBetSpendPerTurn => false;

    /// <summary>True if the next round can begin before the previous one has finished.</summary>
    protected virtual bool AllowsParallelPlays => false;

    /// <summary>Probability, 0 to 1, that `FinishMenu` opens after a loss and offers a second chance.</summary>
    protected virtual float FinishMenuShowChance => 0;

    /// <summary>Override this to open `FinishMenu`, which offers a second chance; by default, a game has no such offer.</summary>
    protected virtual void ShowFinishMenu() { }

    /// <summary>Despite its name: true shows the control panel's look during a round, false between rounds.</summary>
    protected virtual bool IsControlGroupUpdated => IsGameRunning;

    /// <summary>True if downloaded settings change this screen. By default, only another design of the control panel does.</summary>
    protected virtual bool IsConfigChanged => _controlGroupIndex != Configs.ControlGroupDesign;

    /// <summary>The configuration in use; a newer one applies only after the running round.</summary>
    protected virtual TMachineModel? MachineModel => (TMachineModel?)(_appliedModel ?? Configs.MachineModel);

    /// <summary>Opens the character selection; false if the game has none.</summary>
    protected virtual bool ShowCharacterSelection() => false;

    protected virtual LevelUpArgs CreateLevelUpArgs() => new(null);

    /// <summary>Called when the `Result` popup closes, after a win or a loss.</summary>
    protected virtual void OnResultMenuClosed() { }

    /// <summary>For analytics: how many rounds players must have played to get these boards and odds; -1 if everyone has the same.</summary>
    protected virtual int ReportedSegment => -1;

    protected virtual void SendGameFinishEvent(long reward, float multiplier) =>
        AnalyticFactory.Instance.GameFinish(
            RoundBet, IsPlayedWithRewardedAds, reward,
            SelectedRiskIndex, SelectedBoardIndex, multiplier,
            ReportedSegment, place: null);

    /// <summary>True if boards and risks unlocked by videos are locked again after some time.</summary>
    protected virtual bool UseBoardFeatureResetting => false;

    /// <summary>True if leaving this screen now would end a round or an active booster.</summary>
    protected virtual bool IsSomethingAtStake => IsGameRunning;

    /// <summary>True if rebuilding the board now would end a round or an active booster.</summary>
    protected virtual bool IsBoardInUse => IsSomethingAtStake;

    /// <summary>Called some time after videos have unlocked boards or risks. Override it to lock them again.</summary>
    protected virtual void ProcessBoardFeatureResetting() { }

    /// <summary>Called after the player has watched a rewarded video of this ad place to the end.</summary>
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

    /// <summary>To subscribe to a game's own events, override this method and call <see cref="ListenWhileShown{T}"/> after the base method.</summary>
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
        ListenWhileShown<TutorialCompletedEvent>(OnTutorialCompleted);
        ListenWhileShown<NotificationPermissionResponseEvent>(_ => ShowAutoLB());
        // A hidden screen misses MachineReadyEvent, which normally ends the round, so end it when the screen is shown again.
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

    /// <summary>Subscribes to an event until the screen is hidden; call this in <see cref="OnAfterShow"/>.</summary>
    protected void ListenWhileShown<T>(Action<T> handler) where T : IEvent
    {
        Subscribe(handler);
        _whileShown.Add(() => Unsubscribe(handler));
    }

    #region Buttons of the screen

    /// <summary>Starts a round, or a free round instead if the player has earned one.</summary>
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

    /// <summary>Opens the leaderboard, but not during a round, because leaving the screen would end it.</summary>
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
        if (update.ContainsKeys(PlayerDataKeys.WaitingFreeRounds))
            RefreshShownBet();
        if (UseBoardFeatureResetting)
            _boardFeaturesTimer.OnPlayerDataUpdated(update);
    }

    // Pays gems still due to the player from the last session, before new rounds add theirs.
    private void PayOwedGems()
    {
        if (!_isOwedPaid)
            OwedGems.Pay();
        _isOwedPaid = true;
    }

    // Ignore a new selection during a round: it would replace the board that is being played.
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

    // Pays the gems that the player earned with a video, even while this screen is hidden.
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
