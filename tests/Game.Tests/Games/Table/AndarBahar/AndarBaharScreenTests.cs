// The dealt cards always match the payout, and a stopped deal returns all chips.
using Orvel.Games.Common.Cards;
using Orvel.Games.Table;
using Orvel.Games.Table.AndarBahar;

namespace Orvel.Game.Tests.Games.Table.AndarBahar;

/// <summary>
/// Plays whole deals on the screen and compares the cards, the highlighted bets and the gems with
/// the target that the machine has drawn. Most tests call BeginALongDeal, which leaves a deal
/// running with six side cards on the table, then stop or shuffle it by watching a video.
/// AssertTheDealEndsAsDrawn waits for the result and returns the number of side cards, so a test
/// can compare it with a target that it read earlier. The chips are 10 gems each, placed by tapping
/// a bet by name.
/// </summary>
public sealed class AndarBaharScreenTests() : TableScreenTests(OrvelApp.AndarBahar)
{
    private static AndarBaharMenu Menu => Scene.Find<AndarBaharMenu>()!;
    private static AndarBaharMachine Machine => Menu.Machine;
    private static IReadOnlyList<PlayingCard> Cards => Machine.Mat.Dealer.DealtCards;

    [Fact]
    public void TheDrawnCardIsTheFirstToMatchAndItsSideAndRangeLightUp()
    {
        Start(1);
        for (int round = 0; round < 8; round++)
        {
            Visitor.Play(Run, 0);
            Tap("Bahar", "Range1", "Play");
            AssertTheDealEndsAsDrawn();
        }
    }

    [Fact]
    public void TheGameComesToRestOnceBehindARound()
    {
        Start(1);
        List<bool> states = [];
        // Subscribing after the start keeps earlier changes out of the list, so it must hold just
        // one start and one end.
        Observer.Instance.Get<GameStateChangedEvent>().Subscribe(change => states.Add(change.IsRunning));
        Visitor.Play(Run);
        Run.Step(2);
        Assert.Equal([true, false], states);
    }

    [Fact]
    public void AStopGivesAllChipsBackAndTheSameDealGoesOnAtNewOdds()
    {
        long gems = BeginALongDeal();
        // Read before the stop, because the resumed deal must still end on this count.
        int target = Machine.TargetDealCount;
        WatchVideo("StopRebet");
        Run.Step(2);
        // Seven cards are the centre card and the six side cards.
        Assert.Equal((gems, 0, true, 7), (Gems, Account.OwedGems, Menu.CanMakeBet, Cards.Count));

        // Six cards are dealt, so the range up to five takes no more chips.
        Tap("Range0", "Andar", "Bahar");
        // Three bets were tapped but only Andar and Bahar took a chip, 10 each.
        Assert.Equal(20, Menu.TotalBet);
        // A match on cards 6 to 10 has become likelier, so it pays less.
        Assert.True(Menu.Bets[3].Multiplier < 4.3f);
        // Worked out before play, from the odds as they stand after the stop and the known target.
        long win = Menu.Bets.Sum(option => option.PaysAt(target));
        Tap("Play");
        Assert.Equal(target, AssertTheDealEndsAsDrawn());
        Run.StepUntil(static () => CurrentMenu == MenuType.Result, 3);
        Restart(1);
        // Compared after a restart, so the win must also have been kept in the saved balance.
        Assert.Equal(gems - 20 + win, Gems);
    }

    [Fact]
    public void AShuffleDealsAgainToTheSameTargetAndTheOddsRememberWhatWasSeen()
    {
        BeginALongDeal();
        int target = Machine.TargetDealCount;
        int centre = Machine.MiddleCardId;
        WatchVideo("Shuffle");
        // The chips on Andar and Range0 stay in play, which makes 20.
        Assert.Equal((target, centre, 20), (Machine.TargetDealCount, Cards[0].Id, Menu.TotalBet));
        Assert.InRange(Cards.Count, 1, 3);
        WatchVideo("StopRebet");
        // Few cards lie on the table after the shuffle, but six had been seen before it, so the
        // range up to five still pays nothing.
        Assert.Equal(0, Menu.Bets[2].Multiplier);
        Tap("Andar", "Play");
        Assert.Equal(target, AssertTheDealEndsAsDrawn());
    }

    [Fact]
    public void AShuffleWhileBettingBringsAnotherCentreCardAndEndsAStoppedDeal()
    {
        long gems = BeginALongDeal();
        WatchVideo("StopRebet");
        Tap("Range1");
        int centre = Machine.MiddleCardId;
        WatchVideo("Shuffle");
        Run.Step(1);
        // Assert.Single also checks that the centre card is the only one left.
        Assert.False(CardUtils.IsSameRank(centre, Assert.Single(Cards).Id));
        // All the gems are back, including the chip on Range1. A target of 0 means no deal is
        // waiting, and the range is back at its full odds.
        Assert.Equal((gems, 0, 3.5f), (Gems, Machine.TargetDealCount, Menu.Bets[2].Multiplier));

        // No deal is stopped this time, so the shuffle leaves the chip on the table.
        Tap("Range0");
        WatchVideo("Shuffle");
        Tap("Play");
        AssertTheDealEndsAsDrawn();
        Assert.Equal(10, Menu.RoundBet);
    }

    [Fact]
    public void ADealCannotBeStoppedOnceItsMatchHasLeftThePack()
    {
        BeginALongDeal();
        Run.StepUntil(static () => Machine.DealtCardCount == Machine.TargetDealCount, 30);
        Run.Step(0.02);
        Assert.False(Menu.ControlGroup.StopReBetRewardedVideoBtn.RewardedVideoButton.Interactable);
        // Calls the handler directly, as if a video ended too late. The deal must still finish as
        // drawn.
        Menu.ControlGroup.StopReBetRewardedVideoBtn.VideoCompleted!(default!);
        AssertTheDealEndsAsDrawn();
    }

    [Theory]
    [InlineData("StopRebet")]
    [InlineData("Shuffle")]
    public void AVideoThatTakesTooLongIsNotForTheNextDeal(string video)
    {
        // A load of 600 seconds far outlasts the deal, so the wait can only end because the deal
        // does.
        BeginALongDeal(secondsOfLoad: 600);
        Tap(video);
        Assert.True(Menu.ControlGroup.IsVideoAwaited);
        AssertTheDealEndsAsDrawn();
        Assert.False(Menu.ControlGroup.IsVideoAwaited);
    }

    [Fact]
    public void AVideoOpensOneRangeForGood()
    {
        Start(1);
        WatchVideo("Range4");
        Restart(1);
        Assert.Equal(1 << 4, Account.IndividualBetOptionUnlockMask);
        // The ranges start at bet index 2, so Range4 is bet 6, and bets 5 and 7 on either side of
        // it stay locked.
        Assert.Equal([5, 7], Menu.BetButtons.Where(static bet => bet.IsLocked).Select(static bet => bet.BetOptionIndex));
        Tap("Range4");
        Assert.Equal(10, Menu.Bets[6].TotalBet);
    }

    // Starts a long deal and waits for six cards. Returns the gems before betting.
    private long BeginALongDeal(double secondsOfLoad = 0.5)
    {
        Start(1);
        Platform.AdNetwork.Current.LoadTime = secondsOfLoad;
        while (true)
        {
            Visitor.Play(Run, 0);
            // Read again on each pass, since a short deal that was played out may have changed the
            // balance.
            long gems = Gems;
            Tap("Andar", "Range0", "Play");
            // A target of 3 ends the wait at three cards. The lower limit of 1 stops a target of 0
            // from ending it before a card is dealt.
            Run.StepUntil(static () => Machine.DealtCardCount == Math.Clamp(Machine.TargetDealCount, 1, 6), 10);
            // A target of at least 9 leaves three or more cards to come after the sixth, so there
            // is time to act.
            if (Machine.TargetDealCount > 8)
                return gems;
        }
    }

    private int AssertTheDealEndsAsDrawn()
    {
        Run.StepUntil(static () => Menu.CurrentState == MultiBetMenuStates.Result, 30);
        int count = Cards.Count - 1;
        Assert.Equal((Machine.TargetDealCount, $"{count}"), (count, Menu.Object.Child("Counter")!.Find<Label>()!.Text));
        // Only the centre card and the last card share a rank; an earlier match should have ended
        // the deal.
        Assert.Equal([0, count], Enumerable.Range(0, count + 1).Where(static i => CardUtils.IsSameRank(Cards[i].Id, Cards[0].Id)));
        Assert.All(Cards.Index().Skip(1), static card => Assert.Equal(card.Index % 2 == 1, card.Item.Object.Position.X < 0));
        // For a count of 12 this gives bet 1, as the count is even, and bet 4, as 12 is above 5
        // and 10 but not 15.
        Assert.Equal(
            [1 - count % 2, 2 + ((int[])[5, 10, 15, 25, 35]).Count(most => count > most)],
            Menu.BetButtons.Where(static bet => bet.IsHighlighted).Select(static bet => bet.BetOptionIndex));
        return count;
    }
}
