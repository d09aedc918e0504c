// Card ids, the deck, and dealing, flipping and swiping cards.
using Orvel.Games.Common.Cards;
using Orvel.Ui.Kit;
using Card = Orvel.Games.Common.Cards.Cards;

namespace Orvel.Game.Tests.Games.Common.Cards;

/// <summary>
/// Each test builds its own cards, deck or scene objects. The tests that call Start drive time with
/// Run.Step, so an animation moves on only as far as a test steps it.
/// </summary>
public sealed class CardTests() : RestartableGame(OrvelApp.Dice)
{
    [Fact]
    public void AnIdNamesRankAndSuitWithTheAceLow()
    {
        // An id is the suit's place times 13 plus the rank less one, with hearts at 0, diamonds at
        // 1 and spades at 3: the jack of diamonds is 13 + 10 = 23.
        Assert.Equal((39, 12, 23), (Card.Of(1, CardSuite.Spades), Card.King(CardSuite.Hearts), Card.Jack(CardSuite.Diamonds)));
        Assert.Equal((13, CardSuite.Spades), (CardUtils.CalculateRank(51), CardUtils.CalculateSuitType(51)));
        Assert.True(CardUtils.IsLowerRank(0, 12) && CardUtils.IsSameRank(0, 13) && !CardUtils.IsSameSuit(12, 13));
        // Two packs still use the ids 0 to 51, so 60 is refused by an exception instead of being
        // wrapped round to a valid card.
        Assert.Equal("60 is an invalid id", Assert.Throws<ArithmeticException>(static () => CardUtils.IsSameRank(5, 60)).Message);
    }

    [Fact]
    public void ADeckGivesTheWantedCardWhileItHasOneAndNeverMoreThanItHolds()
    {
        Start();
        var deck = new Deck(2);
        // Nothing has been drawn yet, so there is no card 5 to take back.
        Assert.False(deck.Collect(5));
        // Two packs hold card 5 twice. The third wish can't be met, so another card is drawn
        // instead.
        Assert.Equal([true, true, false], Enumerable.Range(0, 3).Select(_ => deck.DrawCard(5) == 5).ToArray());
        Assert.True(deck.Collect(5));
        Assert.Equal(5, deck.Cards[^1]);
        // Emptying the deck must leave both packs in UsedCards, 104 cards in all. They are sorted
        // because the order of drawing doesn't matter here.
        while (deck.Cards.Count > 0)
            deck.DrawCard(Deck.AnyCard);
        Assert.Equal(CardUtils.Ids.Concat(CardUtils.Ids).Order(), deck.UsedCards.Order());
        Assert.Throws<InvalidOperationException>(() => deck.DrawCard(0));
        Assert.Equal(52, new Deck(-3).Cards.Count);
    }

    [Fact]
    public void ACardArrivesFaceDownShowsItsFaceFromTheEdgeOnAndGoesBackIntoTheDeck()
    {
        Start(1);
        SceneObject table = Scene.Root.Add(new SceneObject("Table"));
        SceneObject place = table.Add(new SceneObject("Place") { Size = new(200, 300), Position = new(-300, 40), TurnY = 180 });
        var dealer = new Dealer(static () => PlayingCard.Build(), table, table.Add(new SceneObject("Start") { Size = PlayingCard.Size, TurnY = 180 }));
        table.Add(dealer);
        List<Vector2> arrivals = [];
        // Notes the position at the moment of the event, so raising it before the card has
        // arrived, or twice, fails the test.
        dealer.OnCardDealt += dealt => arrivals.Add(dealt.Object.Position);
        dealer.Deal(place, 7).Forget("a deal");
        Run.Step(0.4);
        Assert.Equal([place.Position], arrivals);

        PlayingCard card = Assert.Single(dealer.DealtCards);
        card.FaceSwapper.Flip(1, Ease.Linear).Forget("a flip");
        // The flip is linear and lasts 1, so the steps look at 0.4, before the edge at 0.5, and at
        // 0.8, after it.
        foreach (string side in (string[])["Back", "Front"])
        {
            Run.Step(0.4);
            Assert.Equal(side, card.Body.Children.Single(static face => face.Active).Name);
        }
        dealer.ReturnDealtCardAsync(0).Forget("a return");
        Run.Step(0.4);
        Assert.Equal((7, false), (dealer.Deck.Cards[^1], card.Object.Active));
    }

    [Theory]
    [InlineData(300, 0, null)]
    [InlineData(-420, -1200, false)]
    public void APanelSpringsBackOrLeavesByHowFarItWasDragged(float dragged, float endsAt, bool? toRight)
    {
        Start(1);
        var swipe = new SwipeCard();
        bool? swipedRight = null;
        swipe.OnSwiped += (_, isRight) => swipedRight = isRight;
        Scene.Root.Add(new SceneObject("Table") { Size = new Vector2(1000), Lift = new Lift(Layer.Popover, 0) })
            .Add(new SceneObject("Ticket") { Size = new Vector2(300), CatchesInput = true }.With(swipe));
        // On a table 1000 wide, 300 is too short to count as a swipe, while 420 to the left sends
        // the panel out to -1200 and switches it off.
        Run.Drag("Ticket", new Vector2(dragged, 0));
        Run.Step(0.4);
        Assert.Equal((endsAt, toRight, toRight == null), (swipe.Object.Position.X, swipedRight, swipe.Object.Active));
    }
}
