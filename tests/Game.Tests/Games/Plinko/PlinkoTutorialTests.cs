// Plinko's tutorials teach a new player each thing once.
using Orvel.App.Models;
using Orvel.Game.Tests.Tutorial;
using Orvel.Games.Plinko;
using Orvel.Services.Ads;
using Orvel.Tutorial;
using Orvel.Ui.Selection;

namespace Orvel.Game.Tests.Games.Plinko;

/// <summary>
/// Follows Plinko's tutorials as a new player would and notes in _taught which ones start, and in
/// what order. Begin starts the game and subscribes to the tutorial events; Follow obeys the
/// pointer of an open tutorial and checks its layout on the way; PlayCalmly plays whole rounds and
/// calls Follow after each. Two tests skip Begin and write a configuration without automatic
/// tutorials, so that they can start a chosen one themselves.
/// </summary>
public sealed class PlinkoTutorialTests : RestartableGame
{
    private readonly List<TutorialType> _taught = [];

    public PlinkoTutorialTests() : base(OrvelApp.Plinko) => Tutorials = true;

    private static PlinkoMainMenu Menu => Scene.Find<PlinkoMainMenu>()!;
    private static Slot ChargingSlot => Menu.Machine.SlotController.SpawnedSlots.First(static slot => slot.BonusActive);

    [Theory]
    [InlineData(360, 640)]
    [InlineData(360, 800)]
    [InlineData(1600, 900)]
    public void WhoFollowsTheHandLearnsEachThingOnceAndNeverAgain(int width, int height)
    {
        Begin(width, height);
        Follow();
        Assert.Equal((TutorialType.Play, 1), (_taught.Single(), Account.TotalPlayCount));
        // The board and risk tutorials turn up in the rounds after the play count has been raised;
        // a single play has brought just the first.
        CountAsExperienced();
        PlayCalmly(3);
        Assert.Equal((1, 1), (Menu.SelectedBoardIndex, Menu.SelectedRiskIndex));
        ChargingSlot.CurrentCharge = ChargingSlot.ChargeableSlot!.ChargeCount;
        PlayCalmly(2);
        Assert.True(ChargingSlot.BonusInProgress);
        Assert.Equal([TutorialType.Play, TutorialType.BoardSelection, TutorialType.RiskSelection, TutorialType.BasketWithAds], _taught);

        // Begin now starts from a copy of the saved data. The slot is charged again, which taught
        // something before, but the list must stay at four.
        Folder = Snapshot();
        Begin(width, height);
        ChargingSlot.CurrentCharge = ChargingSlot.ChargeableSlot!.ChargeCount;
        PlayCalmly(2);
        Assert.Equal(4, _taught.Count);
    }

    [Fact]
    public void WhoHasUnlockedRowsByHimselfIsTaughtOnlyTheRisk()
    {
        Begin(540, 960);
        Follow();
        // The player picks the second board unasked and watches its video, so the board tutorial
        // has nothing left to teach.
        Run.Tap(Scene.Find<BoardSelector>()!.Items[1].Object);
        Run.StepUntil(static () => ReVedudu.Instance.IsAnyFullScreenAdOn);
        Run.Step(4);
        Run.Tap("SampleAd/Continue");
        Run.Step(1);
        Assert.Equal(1, Menu.SelectedBoardIndex);
        CountAsExperienced();
        PlayCalmly(3);
        Assert.Equal([TutorialType.Play, TutorialType.RiskSelection], _taught);
    }

    [Fact]
    public void AVideoThatIsLeftEarlyKeepsTheTutorialOpenAndWithAllUnlockedTheHandPointsAtAChange()
    {
        WriteFile("remote-config.json", """
            {
              "tutorials": {
                "tutorials_data": [
                  { "tutorial_type": 1, "enabled": true, "auto_show": false },
                  { "tutorial_type": 2, "enabled": true, "auto_show": false }
                ]
              }
            }
            """);
        Start(8);
        TutorialUtils.TryShowTutorial(TutorialGame.Service, TutorialType.RiskSelection);
        Run.Tap(Scene.Find<BaseTutorialPointer>()!.Target!);
        Run.StepUntil(static () => ReVedudu.Instance.IsAnyFullScreenAdOn);
        // Leaves the video before its reward. The tutorial must survive that, and the next Escape
        // is for the tutorial itself.
        Run.PressKey("Escape");
        Run.Step(1);
        Assert.True(TutorialGame.Service.IsTutorialActive);
        Run.PressKey("Escape");

        // Index 2 is the last of the three boards, so no option needs a video any more and
        // Follow's tap changes the board directly.
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastUnlockedBoardIndex, 2).Raise();
        Run.Step(2);
        TutorialUtils.TryShowTutorial(TutorialGame.Service, TutorialType.BoardSelection);
        Run.Step(1);
        Follow();
        Assert.Equal(1, Menu.SelectedBoardIndex);
    }

    [Fact]
    public void TheOfferOfALockedBetIsNeverOpenDuringATutorial()
    {
        WriteFile("remote-config.json", """{ "tutorials": { "tutorials_data": [{ "tutorial_type": 14, "enabled": true, "auto_show": false }] } }""");
        Start(8);
        BetController bets = Scene.Find<BetController>()!;
        RewardedBetPopover offer = bets.RewardedBetPopover!;
        bets.Configure(bets.Bets, 1, 0);
        // The next bet is locked, so paging to it brings up the offer while the first bet stays
        // the open one.
        bets.PagingController.Next();
        Assert.True(offer.IsOnScreen);
        long open = bets.Bets[0];

        // A tutorial made for this test: it highlights the bet control, which lifts it to the
        // tutorial layer, and waits for a tap on Play.
        Menu.Object.Add(new GenericStepTutorial
        {
            TutorialType = TutorialType.HeadOrTail,
            Steps = [new TutorialClickStep { HighlightTargets = [bets.Object], ClickTargets = [Run.Find("Play")] }],
        });
        Assert.True(TutorialUtils.TryShowTutorial(TutorialGame.Service, TutorialType.HeadOrTail));
        Run.Step(1);
        Assert.Equal((false, open, Layer.Tutorial), (offer.IsOnScreen, bets.CurrentBet, bets.Object.Lift?.Layer));
        // Paging while the tutorial runs must neither bring the offer back nor move the bet.
        bets.PagingController.Next();
        Run.Step(1);
        Assert.Equal((false, open, Layer.Tutorial), (offer.IsOnScreen, bets.CurrentBet, bets.Object.Lift?.Layer));
        Run.PressKey("Escape");
        Run.Step(1);
        Assert.Null(bets.Object.Lift);
    }

    private void Begin(int width, int height)
    {
        WriteFile("remote-config.json", """{ "auto_lb": [{ "reason": 13, "type": 1 }] }""");
        Start();
        Run.Resize(width, height);
        // Subscribed after Start, as the game must be running, but before the wait in which the
        // first tutorial opens; otherwise _taught would miss it.
        Observer.Instance.Get<TutorialStartedEvent>().Subscribe(started => _taught.Add(started.Tutorial.TutorialType));
        Run.Step(1.5);
    }

    private static void CountAsExperienced() => new PlayerDataUpdateRequestEvent(PlayerDataKeys.TotalPlayCount, 400L).Raise();

    private void PlayCalmly(int rounds)
    {
        for (int i = 0; i < rounds; i++)
        {
            // Asked again until a round runs: NextMove may have no move yet, and the && then skips
            // Made, so a move is made only when there is one.
            Run.StepUntil(() => Visitor.NextMove(Visitor.Rounds + 1) is { } move && Made(move) && Visitor.IsInRound);
            Run.StepUntil(static () => !Visitor.IsInRound);
            Run.Step(1.5);
            Follow();
        }

        static bool Made(Move move)
        {
            // Making a move returns nothing, so this wraps it to fit into the condition above.
            move.Make();
            return true;
        }
    }

    private void Follow()
    {
        // Lets callers use Follow after any round, whether or not a tutorial came up.
        if (!TutorialGame.Service.IsTutorialActive)
            return;
        SceneObject target = Scene.Find<BaseTutorialPointer>()!.Target!;
        Rect window = Scene.Root.WorldRect;
        foreach (SceneObject text in Run.Find("Overlay/Description").Children)
        {
            // The union with the window keeps the window's size only if the text lies wholly
            // inside it.
            Assert.Equal(window.Union(text.WorldRect).Size, window.Size);
            Assert.False(text.WorldRect.Overlaps(target.WorldRect), $"{text} covers {target}.");
            Assert.DoesNotContain(Menu.Machine.SlotController.SpawnedSlots, slot => text.WorldRect.Overlaps(slot.Object.WorldRect));
        }
        // Read before the tap, since the text may be gone once the tutorial moves on.
        string words = Run.Find("Description/Words").Require<Label>().Text;
        if (target.Get<BaseSelectionItem>() is { } option)
        {
            // When the hand points at an option, the newest preview must describe that same
            // option.
            string description = target.FindAbove<BaseSelector>()!.DescriptionOf(option.Index);
            Assert.Contains(Run.Find("Preview").Children[^1].FindAll<Label>(), label => label.Text.StartsWith(description, StringComparison.Ordinal));
        }
        Run.Tap(target);
        Run.Step(2);
        // A tap on a locked option starts a video, which the tutorial's words must have announced;
        // other targets skip this.
        if (ReVedudu.Instance.IsAnyFullScreenAdOn)
        {
            Assert.Contains("video", words);
            Run.Step(4);
            Run.Tap("SampleAd/Continue");
            Run.Step(1);
        }
        TutorialGame.AssertNothingIsLeft();
        // The tap may have started a round, and the caller expects the table to be at rest.
        Run.StepUntil(static () => !Visitor.IsInRound);
    }
}
