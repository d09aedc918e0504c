// Choosing bets, boards and risks, and watching videos to unlock more of them.
using Orvel.App.Models;
using Orvel.Engine.Hosting;
using Orvel.Platform;
using Orvel.Services.Ads;
using Orvel.Services.Feedbacks;
using Orvel.Ui.Controls;
using Orvel.Ui.Kit;
using Orvel.Ui.Selection;
using Orvel.Ui.Widgets;
using static Orvel.Ui.Selection.BaseButtonRewardedSelectionItem;

namespace Orvel.Game.Tests.Ui;

/// <summary>
/// xUnit creates a new instance of this class for each test case and disposes of it afterwards, so
/// every case has a host, a scene and player data of its own, and the shared fields carry nothing
/// from one test to the next.
/// </summary>
public sealed class SelectionTests : IDisposable
{
    /// <summary>
    /// Four options, enough to show the states Selected, Rewarded, FirstLocked and Locked side by
    /// side. The names are also the last part of the paths that tests tap, as in "Boards/c" for
    /// index 2.
    /// </summary>
    private static readonly string[] s_names = ["a", "b", "c", "d"];

    private static readonly GameDefinition s_game = new()
    {
        App = OrvelApp.Plinko,
        Title = new("GAME"),
        Emblem = "gem",
        Poster = static () => Picture.Named("gem"),
        Returns = static _ => [],
        Model = GameModel.Of<object>(""),
        Build = static () => { },
    };

    /// <summary>
    /// The callback sets the game's definition while the host starts. Being a field initializer,
    /// this runs before the body of the constructor, which already steps the host.
    /// </summary>
    private readonly HeadlessHost _host = new(static () => GameConfigs.Instance.Game = s_game) { FailOnErrors = true };
    private readonly RiskSelector _risks;
    private readonly BoardSelector _boards;

    /// <summary>
    /// The account must be loaded before the selectors are built. They go into the scene without a
    /// controller, so a test has to call Choose, or add a SelectionController itself, before a tap
    /// can change a selection.
    /// </summary>
    public SelectionTests()
    {
        _host.StepUntil(static () => GameManager.Instance.IsDataLoaded);
        Scene.Root.Add(new FeedbackManager());
        SceneObject risks = Scene.Root.Add(RiskSelector.Build().At(0, 200));
        SceneObject boards = Scene.Root.Add(BoardSelector.Build(590).At(0, 0));
        _risks = risks.Require<RiskSelector>();
        _boards = boards.Require<BoardSelector>();
    }

    /// <summary>
    /// Read from the current GameManager at each use rather than kept, so it also gives the right
    /// account in the test that starts and restarts a game of its own.
    /// </summary>
    private static AccountViewModel Account => GameManager.Instance.Account;

    public void Dispose() => _host.Dispose();

    /// <summary>
    /// Board 0 is open at first, and each watched video opens one more: index 1, then 2, then 3.
    /// The state Rewarded moves along with it to the next locked board, and the risks stay at 0
    /// because the relationship is Independent.
    /// </summary>
    [Fact]
    public void LockedOptionsOpenOneAfterTheOtherAndTheNewOneIsChosen()
    {
        SelectionController choice = Choose(SelectionRelationship.Independent);
        Assert.Equal([ButtonType.Selected, ButtonType.Rewarded, ButtonType.FirstLocked, ButtonType.Locked], States(_boards));
        // Board c is the FirstLocked one, behind the Rewarded b, so tapping it must not ask for a
        // video.
        _host.Tap("Boards/c");
        Assert.False(_boards.RewardedButton.AdRequestInProgress);
        Watch(_boards);
        Assert.Equal((1, 1, 0), (Account.UnlockedBoardIndex, choice.SelectedBoardIndex, choice.SelectedRiskIndex));
        Assert.Equal([ButtonType.NotSelected, ButtonType.Selected, ButtonType.Rewarded, ButtonType.FirstLocked], States(_boards));
        // A video closed before its end leaves the index at 1, so b stays the last open board and
        // c can still be asked for by the two calls that follow.
        Watch(_boards, toItsEnd: false);
        Assert.Equal(1, Account.UnlockedBoardIndex);
        Watch(_boards);
        Watch(_boards);
        Assert.Equal((3, 0), (Account.UnlockedBoardIndex, Account.UnlockedRiskIndex));

        // Subscribing after the videos keeps their changes out of the list. Board 3 is chosen by
        // now, so the first tap on b is a change to 1 and the second, on the board already chosen,
        // raises nothing.
        var heard = new List<int>();
        Observer.Instance.Get<BoardIndexChangedEvent>().Subscribe(change => heard.Add(change.Index));
        _host.Tap("Boards/b");
        _host.Tap("Boards/b");
        Assert.Equal([1], heard);
    }

    /// <summary>
    /// Progress is kept per board. Board 0 gets risk 1 and board 1 gets risks 1 and 2, which gives
    /// the list [1, 2]. Board 1 starts at risk 0 when it opens, and going back to board 0 brings
    /// back its risk 1 and offers its risk 2.
    /// </summary>
    [Fact]
    public void EveryBoardHasItsOwnRisksOrEveryRiskItsOwnBoards()
    {
        SelectionController choice = Choose(SelectionRelationship.BoardDependentRisk);
        Watch(_risks);
        Watch(_boards);
        Assert.Equal((1, 0), (choice.SelectedBoardIndex, choice.SelectedRiskIndex));
        Watch(_risks);
        Watch(_risks);
        Assert.Equal([1, 2], Account.UnlockedRiskFactorByBoard);
        _host.Tap("Boards/a");
        Assert.Equal((0, 1), (choice.SelectedBoardIndex, choice.SelectedRiskIndex));
        Assert.Equal(ButtonType.Rewarded, _risks.Items[2].CurrentState);
        // The first controller has to go before the next one is made, as both would drive the same
        // two selectors.
        choice.Object.Destroy();

        choice = Choose(SelectionRelationship.RiskDependentBoard);
        Watch(_boards);
        Watch(_boards);
        Watch(_risks);
        Assert.Equal((1, 0), (choice.SelectedRiskIndex, choice.SelectedBoardIndex));
        // Risk 1 is open and chosen, yet the list has one entry, for risk 0: no board has been
        // unlocked under risk 1 so far.
        Assert.Equal([2], Account.UnlockedBoardIndexByRisk);
    }

    /// <summary>
    /// The stored list holds one last risk per board, and the stored last board is 1, so the second
    /// number must win. In the first row a mix-up with board 0 would give risk 2 instead of 0, in
    /// the second row 0 instead of 2.
    /// </summary>
    [Theory]
    [InlineData(2, 0)]
    [InlineData(0, 2)]
    public void ANewStartChoosesTheLastBoardWithItsOwnLastRisk(int onFirstBoard, int onLastBoard)
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedRiskIndexByBoard, new List<int> { onFirstBoard, onLastBoard }).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedBoardIndex, 1).Raise();
        SelectionController choice = Choose(SelectionRelationship.BoardDependentRisk);
        Assert.Equal((1, onLastBoard), (choice.SelectedBoardIndex, choice.SelectedRiskIndex));
    }

    /// <summary>
    /// Two of the five bets are open, and the asked index 9 comes down to the last open one, index
    /// 1 with a bet of 20. One step further, 50 is shown along with the offer. Until the video is
    /// watched that bet is on trial, and closing the offer goes back to 20.
    /// </summary>
    [Fact]
    public void TheFirstLockedBetIsOfferedForAVideoAndNoneBeyond()
    {
        var bets = Scene.Root.Add(BetController.Build().At(0, -400)).Require<BetController>();
        var heard = new List<int>();
        Observer.Instance.Get<BetIndexChangedEvent>().Subscribe(change => heard.Add(change.Index));
        bets.Configure([10, 20, 50, 100, 200], 2, 9);
        _host.Step();
        Assert.Equal((20, false), (bets.CurrentBet, IsOffered()));

        _host.Tap("More");
        // With the offer open, a second tap must not move on to 100, which is why 2 appears once
        // in the list for these two taps.
        _host.Tap("More");
        Assert.Equal((50, true), (bets.CurrentBet, IsOffered()));
        _host.PressKey("Escape");
        _host.Step(0.05);
        Assert.Equal((20, false), (bets.CurrentBet, IsOffered()));

        _host.Tap("More");
        // Switching the controller off and on while the offer is open takes the bet back just as
        // Escape does.
        bets.Object.Active = false;
        bets.Object.Active = true;
        Assert.Equal((20, false), (bets.CurrentBet, IsOffered()));

        _host.Tap("More");
        _host.Step(0.3);
        _host.Tap("Watch");
        EndVideo(true);
        Assert.Equal((50, 1, false), (bets.CurrentBet, Account.UnlockedBetIndex, IsOffered()));
        _host.Tap("More");
        // Configure raises the first 1. The pairs 2, 1 are the two offers that were given up, the
        // next 2 is the offer that was accepted, and 3 is the last tap. The unlock itself raises
        // nothing, as index 2 was already selected.
        Assert.Equal([1, 2, 1, 2, 1, 2, 3], heard);

        bool IsOffered() => bets.RewardedBetPopover!.IsOnScreen;
    }

    /// <summary>
    /// The press is sent without a release, so the button counts as held. It steps once at once,
    /// from 1 to 2, and stays there for the first 0.35 seconds. The following second brings 8 to 12
    /// more steps, hence the range from 10 to 14. Forty bets leave enough room for that.
    /// </summary>
    [Fact]
    public void AHeldStepperGoesOnAndAClickIsOneStep()
    {
        var bets = Scene.Root.Add(BetController.Build().At(0, -400)).Require<BetController>();
        bets.Configure([.. Enumerable.Range(1, 40).Select(static bet => 10L * bet)], 40, 0);
        _host.Step();
        _host.Tap("More");
        Assert.Equal(1, bets.SelectedBetIndex);
        var more = (IPressHandler)bets.Stepper.More;
        more.OnPressed(Input.Pointer);
        Assert.Equal(2, bets.SelectedBetIndex);
        _host.Step(0.35);
        Assert.Equal(2, bets.SelectedBetIndex);
        _host.Step(1);
        Assert.InRange(bets.SelectedBetIndex, 10, 14);
    }

    [Fact]
    public void ASliderSticksAtItsStopsAndSettlesOnTheNearest()
    {
        var bets = Scene.Root.Add(SnappingSliderBetController.Build().At(0, -400)).Require<SnappingSliderBetController>();
        bets.Configure([10, 20, 50, 100, 200], 1, 1);
        // The expected values fit a stop that holds for 0.22 on both sides, with the 0.56 in
        // between stretched over the whole step: 2.3 gives 2 + 0.08 / 0.56 = 2.142857, and 2.5
        // stays in the middle. At 2.85 the next stop has already caught the handle, and 9 ends at
        // the last stop, 4.
        SnappingSlider slider = bets.SnappingSlider;
        (float Dragged, float Shown)[] detents = [(2.1f, 2f), (2.3f, 2.142857f), (2.5f, 2.5f), (2.85f, 3f), (9f, 4f)];
        Assert.All(detents, detent => Assert.Equal(detent.Shown, slider.ApplyDetent(detent.Dragged), 0.0001f));
        // Between two stops the bet is linear: 1.5 lies halfway from 20 to 50, which is 35.
        // Positions past either end give the first or the last bet.
        Assert.Equal((35, 200, 10), (bets.InterpolateBet(1.5f), bets.InterpolateBet(7), bets.InterpolateBet(-1)));

        // During the drag the text already shows the bet in between, 75, while the stop is still
        // 1. The release is what selects a stop. A tie goes to the even one: 2.5 settles at 2 and
        // 3.5 at 4.
        slider.SimulateDrag(2.5f);
        Assert.Equal((1, "75"), (slider.StopIndex, bets.ValueText.Text));
        slider.Slider.Released!();
        Assert.Equal((2, 50), (slider.StopIndex, bets.CurrentBet));
        slider.SimulateDrag(3.5f);
        slider.Slider.Released!();
        _host.Step(0.3);
        Assert.Equal((4, 200, 4f, "200"), (slider.StopIndex, bets.CurrentBet, slider.Value, bets.ValueText.Text));
    }

    /// <summary>
    /// An amount is made up from the largest chip down: 37 is 25 + 5 + 5 + 1 + 1. Zero needs no
    /// chips and gives an empty list. Tapping the chip that is already chosen raises no second
    /// event.
    /// </summary>
    [Fact]
    public void ChipsAreChosenByATapAndMakeUpAnyAmount()
    {
        var bets = Scene.Root.Add(CarouselBetController.Build().At(0, -400)).Require<CarouselBetController>();
        bets.Configure([1, 5, 25], 3, 7);
        _host.Step();
        Assert.Equal([25, 5, 5, 1, 1], bets.GetChipValues(37));
        Assert.Empty(bets.GetChipSprites(0));
        var heard = new List<int>();
        Observer.Instance.Get<BetIndexChangedEvent>().Subscribe(change => heard.Add(change.Index));
        _host.Tap("BetChip");
        _host.Tap("BetChip");
        Assert.Equal([0], heard);
        Assert.Same(bets.Items[0], bets.SelectedChip!.Object);
    }

    /// <summary>
    /// State gives the slider's position, the controller's board and whether the slider can be
    /// moved. A drag of three cells stops at 1, the next locked board, while the controller stays
    /// at 0 and the slider is blocked until the video has been watched, closed or failed to load.
    /// </summary>
    [Fact]
    public void ABoardDraggedTooFarAsksForTheNextOneAndComesBackWithoutTheVideo()
    {
        _boards.Object.Destroy();
        var boards = Scene.Root.Add(SteppedBoardSelector.Build().At(0, 0)).Require<SteppedBoardSelector>();
        var controller = new SelectionController { RiskSelector = _risks, BoardSelector = boards };
        Scene.Root.Add(controller);
        controller.ConfigureBoards(s_names.Length, s_names).ConfigureRisks(s_names.Length, s_names);
        _host.Step();
        Drag(3);
        Assert.Equal((1, 0, false), State());
        _host.StepUntil(static () => ReVedudu.Instance.IsAnyFullScreenAdOn);
        // Set while the first video is on screen, so it does not disturb that one, but makes the
        // load for the next drag fail. That drag has to come back to 0 without any video being
        // shown.
        AdNetwork.Current.LoadError = (int)StatusCode.NoFill;
        EndVideo(false);
        Assert.Equal((0, 0, true), State());

        _host.Step(1);
        Drag(3);
        Assert.Equal((1, 0, false), State());
        _host.Step(1);
        Assert.Equal((0, 0, true), State());

        AdNetwork.Current.LoadError = 0;
        Drag(3);
        // Switching the selector off and on gives up the request in progress, and the slider
        // returns to the board in use.
        boards.Object.Active = false;
        boards.Object.Active = true;
        Assert.Equal((0, 0, true), State());

        Drag(3);
        EndVideo(true);
        Assert.Equal((1, 1, true), State());
        Drag(-1);
        Assert.Equal((0, 0, true), State());

        // Setting up the selector with a locked board must not ask for a video.
        boards.Setup(s_names.Length, s_names, 3, 1);
        Assert.False(boards.RewardedButton.AdRequestInProgress);

        (float, int, bool) State() => (boards.Slider.Value, controller.SelectedBoardIndex, boards.Slider.Interactable);

        // One cell is 145 units wide. The drag starts at the handle's present position, so the
        // count of cells is relative: -1 goes from board 1 to board 0.
        void Drag(int cells) => _host.Drag(boards.Slider.Handle!.WorldPosition, boards.Slider.Handle.WorldPosition + new Vector2(145 * cells, 0), 0.05);
    }

    /// <summary>
    /// The first request is made to fail, to show that the pager can ask again afterwards. The
    /// video of the second opens risk 1 and chooses it. Held down from risk 0, the button moves to
    /// 1 and stops there, without asking for the video of risk 2.
    /// </summary>
    [Fact]
    public void APagerAsksForAVideoAtItsLastOpenRiskButNeverByBeingHeld()
    {
        _risks.Object.Destroy();
        var risks = Scene.Root.Add(RiskPagingSelector.Build().At(0, 200)).Require<RiskPagingSelector>();
        SelectionController choice = Scene.Root.Add(new SelectionController { RiskSelector = risks });
        choice.ConfigureRisks(3, s_names);
        AdNetwork.Current.LoadError = (int)StatusCode.NoFill;
        _host.Tap("More");
        _host.StepUntil(() => !risks.RewardedButton.AdRequestInProgress);
        AdNetwork.Current.LoadError = 0;
        _host.Tap("More");
        EndVideo(true);
        Assert.Equal((1, 1, "b"), (Account.UnlockedRiskIndex, choice.SelectedRiskIndex, risks.Stepper.Value.Text));

        _host.Tap("Less");
        Assert.Equal(0, choice.SelectedRiskIndex);
        ((IPressHandler)risks.Stepper.More).OnPressed(Input.Pointer);
        _host.Step(1);
        Assert.Equal((1, false), (choice.SelectedRiskIndex, risks.RewardedButton.AdRequestInProgress));
    }

    /// <summary>
    /// Making the selector unusable stands for a round that begins while the video is still
    /// loading. The reward must count, so b becomes NotSelected and c Rewarded, but the board in
    /// play stays a.
    /// </summary>
    [Fact]
    public void AVideoThatEndsDuringARoundUnlocksWithoutChangingTheBoard()
    {
        SelectionController choice = Choose(SelectionRelationship.Independent);
        _host.Tap("Boards/b");
        _boards.UpdateInteractable(false);
        EndVideo(true);
        Assert.Equal((1, 0, false), (Account.UnlockedBoardIndex, choice.SelectedBoardIndex, _boards.IsUsable));
        Assert.Equal([ButtonType.Selected, ButtonType.NotSelected, ButtonType.Rewarded, ButtonType.FirstLocked], States(_boards));
    }

    /// <summary>
    /// The risk is asked for on board a. Tapping b before the video appears drops the request, so
    /// no video comes up. Tapping a, which is already chosen, changes nothing, and the reward goes
    /// to board 0.
    /// </summary>
    [Theory]
    [InlineData("Boards/b", false)]
    [InlineData("Boards/a", true)]
    public void ARiskIsUnlockedForTheBoardOnWhichItWasAskedForOrNotAtAll(string board, bool isShown)
    {
        // Opens board b beforehand. Otherwise tapping it would ask for a video of its own instead
        // of choosing it.
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedBoardIndex, 1).Raise();
        SelectionController choice = Choose(SelectionRelationship.BoardDependentRisk);
        _host.Tap("Boards/a");
        _host.Tap("Risks/b");
        _host.Tap(board);
        _host.Step(2);
        Assert.Equal((isShown, isShown), (ReVedudu.Instance.IsAnyFullScreenAdOn, _risks.RewardedButton.AdRequestInProgress));
        if (!isShown)
            return;
        EndVideo(true);
        Assert.Equal([1], Account.UnlockedRiskFactorByBoard);
        Assert.Equal((0, 1), (choice.SelectedBoardIndex, choice.SelectedRiskIndex));
    }

    /// <summary>
    /// Stored indices can be higher than the number of options. Board 9 and risk 9 both come down
    /// to 3, the last of four, whether the number was there at the start or arrives later through
    /// an update.
    /// </summary>
    [Fact]
    public void NothingIsChosenBeyondTheOptionsThatTheGameHas()
    {
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedRiskIndexByBoard, new List<int> { 0, 9 }).Raise();
        SelectionController choice = Choose(SelectionRelationship.BoardDependentRisk);
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedBoardIndex, 9).Raise();
        Assert.Equal(3, choice.SelectedBoardIndex);
        _host.Tap("Boards/b");
        Assert.Equal(3, choice.SelectedRiskIndex);

        SceneObject first = _boards.Items[0].Object;
        // Two boards with a single name: the second gets an empty text instead of failing. The
        // first item keeps its scene object, so a new configuration reuses the items that exist.
        choice.ConfigureBoards(2, ["x"]);
        Assert.Equal(["x", ""], _boards.Items.Select(static item => item.DescriptionTexts[0].Text));
        Assert.Same(first, _boards.Items[0].Object);
    }

    /// <summary>
    /// Both selectors ask before a video is on screen, and just one video can be shown, as later
    /// loads fail. Which of the two gets the reward is left open, so the test adds both indices and
    /// expects 1. Afterwards neither may still have a request in progress.
    /// </summary>
    [Fact]
    public void TwoSelectorsThatWaitAtOnceLoseNoRewardAndNeitherStaysWaiting()
    {
        Choose(SelectionRelationship.Independent);
        _host.Tap("Boards/b");
        _host.Tap("Risks/b");
        _host.StepUntil(static () => ReVedudu.Instance.IsAnyFullScreenAdOn);
        AdNetwork.Current.LoadError = (int)StatusCode.NoFill;
        EndVideo(true);
        _host.Step(2);
        Assert.Equal(1, Account.UnlockedBoardIndex + Account.UnlockedRiskIndex);
        Assert.False(_boards.RewardedButton.AdRequestInProgress || _risks.RewardedButton.AdRequestInProgress);
    }

    /// <summary>
    /// The load of an unknown place fails while the bet's own video is playing. That failure must
    /// not be taken for the end of the pending request, so the finished video still opens 20.
    /// </summary>
    [Fact]
    public void ALoadThatFailsDuringAVideoCostsNoReward()
    {
        var bets = Scene.Root.Add(BetController.Build().At(0, -400)).Require<BetController>();
        bets.Configure([10, 20, 50], 0, 0);
        Assert.False(bets.RewardedBetPopover!.IsOnScreen);
        _host.Tap("More");
        _host.Step(0.3);
        _host.Tap("Watch");
        _host.StepUntil(static () => ReVedudu.Instance.IsAnyFullScreenAdOn);
        ReVedudu.Instance.LoadRewardedVideo("a place that isn't there");
        EndVideo(true);
        Assert.Equal((1, 20), (Account.UnlockedBetIndex, bets.CurrentBet));
    }

    /// <summary>
    /// The second Configure closes the offer and returns to bet 10, but the video goes on. If it is
    /// watched, the unlock is stored without moving the selection; if it is closed, nothing is
    /// unlocked.
    /// </summary>
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void NewBetsDuringAVideoCostNoUnlock(bool isWatched, int unlocked)
    {
        var bets = Scene.Root.Add(BetController.Build().At(0, -400)).Require<BetController>();
        bets.Configure([10, 20, 50], 0, 0);
        _host.Tap("More");
        _host.Step(0.3);
        _host.Tap("Watch");
        _host.StepUntil(static () => ReVedudu.Instance.IsAnyFullScreenAdOn);
        bets.Configure([10, 20, 50], 0, 0);
        EndVideo(isWatched);
        Assert.Equal((unlocked, 10, false), (Account.UnlockedBetIndex, bets.CurrentBet, bets.RewardedBetPopover!.IsOnScreen));
    }

    /// <summary>
    /// While the offer is open, the controller's own lift is replaced by one on the Popover layer.
    /// Both reasons must take the bet back from 20 to 10 and restore the earlier lift. Nothing sets
    /// Interactable back to true, so that reason has to come last.
    /// </summary>
    [Fact]
    public void AnOfferGivesWayToAMenuAndToARoundAndPutsBackWhatItLifted()
    {
        var bets = Scene.Root.Add(BetController.Build().At(0, -400)).Require<BetController>();
        var lift = new Lift(Layer.Tutorial, 2);
        bets.Object.Lift = lift;
        bets.Configure([10, 20, 50], 1, 0);
        foreach (Action reason in new Action[] { static () => new MenuChangedEvent { To = MenuType.Settings }.Raise(), () => bets.Object.Interactable = false })
        {
            _host.Tap("More");
            Assert.Equal((20, Layer.Popover), (bets.CurrentBet, bets.Object.Lift!.Layer));
            reason();
            _host.Step(0.3);
            Assert.Equal((10, false, lift), (bets.CurrentBet, bets.RewardedBetPopover!.Object.Active, bets.Object.Lift));
        }
    }

    [Fact]
    public void FreeRoundsFollowTheBalanceAndComeBackAfterAWait()
    {
        var earned = new List<long>();
        Observer.Instance.Get<RewardedPlayEarnedEvent>().Subscribe(play => earned.Add(play.BetAmount));
        SceneObject button = Scene.Root.Add(RewardedPlayButton.Build().At(0, -400));
        BaseRewardedVideoBtn video = button.Require<BaseRewardedVideoBtn>();
        // Stands in for a watched video: it marks the request as in progress and then raises the
        // completion for the button's own place.
        void Play()
        {
            video.AdRequestInProgress = true;
            new RewardedVideoCompleteEvent(new RewardedVideoShowCompleteArgs(StatusCode.Success, nameof(AdPlaces.main_lobby_free_play))).Raise();
        }

        Assert.Equal(("200", true), Shown());
        Play();
        Assert.Equal(("300", true), Shown());
        Play();
        Assert.Equal(("200", false), Shown());
        // The higher balance would bring the offer of 500, but the wait that has begun must go on
        // unchanged.
        new GemPurchasedEvent(11_000, EconomyPlace.Play).Raise();
        Assert.Equal(("200", false), Shown());

        // Free rounds return after ten minutes, even if the clock was set back.
        button.Active = false;
        Runtime.Current.Clock.SkipUtc(TimeSpan.FromDays(-2));
        button.Active = true;
        button.Active = false;
        // The clock went back two days while the button was off. Nine minutes leave it waiting,
        // and the 61 seconds below take it just past ten, counted from the new time. Without that
        // restart it would wait two days more.
        Runtime.Current.Clock.SkipUtc(TimeSpan.FromMinutes(9));
        button.Active = true;
        Assert.Equal(("200", false), Shown());
        _host.Step(61);
        Assert.Equal(("500", true), Shown());
        new GemSpentEvent(11_000, EconomyPlace.Play).Raise();
        Assert.Equal(("200", true), Shown());
        Assert.Equal([200, 300], earned);

        (string, bool) Shown() => (button.Require<SideButton>().Amount.Split(' ')[^1], button.Require<Button>().Interactable);
    }

    /// <summary>
    /// The stored usage puts the button into its wait. Clearing the fees of the segment in use
    /// makes it fall back to the other one, which is ready with 200. With both cleared there is
    /// nothing to offer, and the layout leaves the button out. The test edits the configuration
    /// object in place and raises the sync event to have it read again.
    /// </summary>
    [Fact]
    public void FreeRoundsThatAreTakenAwayDuringTheirWaitMakePlaceForOthers()
    {
        new GemPurchasedEvent(11_000, EconomyPlace.Play).Raise();
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.RewardedPlayRemainingUsage, new RewardedPlayUsage(1, 0, Time.UtcMilliseconds)).Raise();
        SceneObject button = Scene.Root.Add(RewardedPlayButton.Build());
        Assert.False(button.Require<Button>().Interactable);
        List<RewardedPlayBalanceSegment> segments = RemoteConfigManager.GetConfig(RemoteConfigKeys.RewardedPlayModel, new RewardedPlayModel()).Segments;
        segments[1].EntranceFees.Clear();
        new RemoteConfigSyncedEvent().Raise();
        Assert.Equal(("200", true), (button.Require<SideButton>().Amount.Split(' ')[^1], button.Require<Button>().Interactable));
        segments[0].EntranceFees.Clear();
        new RemoteConfigSyncedEvent().Raise();
        Assert.True(button.Require<LayoutItem>().Ignore);
    }

    [Fact]
    public void ABoardUnlockedByTheSampleVideoSurvivesAPowerFailure()
    {
        using var game = new RestartableGame(OrvelApp.Plinko);
        game.Start(4);
        game.Run.Tap("Boards/12");
        game.Run.StepUntil(static () => Scene.Root.Child("SampleAd") != null);
        game.Run.Step(3.5);
        game.Run.Tap("SampleAd/Continue");
        game.Run.StepUntil(static () => Account.UnlockedBoardIndex == 1, 1);
        game.Run.Step();
        // The crash follows one step after the unlock, so the new board must have been stored by
        // then. After the restart board 1 is selected and board 2 is the one on offer.
        game.CrashAndRestart(1);
        var boards = Scene.Find<BoardSelector>()!;
        Assert.Equal((1, ButtonType.Selected, ButtonType.Rewarded), (boards.SelectedIndex, boards.Items[1].CurrentState, boards.Items[2].CurrentState));
    }

    private static IEnumerable<ButtonType> States(BoardSelector selector) => selector.Items.Select(static item => item.CurrentState);

    /// <summary>
    /// Single throws unless exactly one item is Rewarded, so this can't be called once every option
    /// is open.
    /// </summary>
    private void Watch<T>(ButtonGroupRewardedSelector<T> selector, bool toItsEnd = true) where T : BaseButtonRewardedSelectionItem
    {
        _host.Tap(selector.Items.Single(static item => item.CurrentState == ButtonType.Rewarded).Object);
        EndVideo(toItsEnd);
    }

    /// <summary>
    /// Expects that a video has been asked for, and waits until it shows. 3.5 seconds are enough
    /// for the button Continue, while after 2 the video is closed early. Waiting until the ad has
    /// left the scene lets the next tap reach the game again.
    /// </summary>
    private void EndVideo(bool isWatched)
    {
        _host.StepUntil(static () => ReVedudu.Instance.IsAnyFullScreenAdOn);
        _host.Step(isWatched ? 3.5 : 2);
        _host.Tap(isWatched ? "SampleAd/Continue" : "SampleAd/CloseAd");
        _host.StepUntil(static () => Scene.Root.Child("SampleAd") == null);
    }

    /// <summary>
    /// The indices of -1 choose nothing themselves, so the stored progress decides what is
    /// selected. They are set before the options are configured, and the last step lets the scene
    /// take up the new items before a test taps them.
    /// </summary>
    private SelectionController Choose(SelectionRelationship relationship)
    {
        var controller = new SelectionController { RiskSelector = _risks, BoardSelector = _boards, Relationship = relationship };
        Scene.Root.Add(new SceneObject("Choice") { Components = { controller } });
        controller.ConfigureSelectedIndices(-1, -1);
        controller.ConfigureBoards(s_names.Length, s_names).ConfigureRisks(s_names.Length, s_names);
        _host.Step();
        return controller;
    }
}
