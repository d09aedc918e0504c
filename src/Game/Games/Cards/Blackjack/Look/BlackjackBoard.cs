// The table with all that is on it and all who sit at it. It follows the round and says what is going on.
using Orvel.Games.Common.Cards;
using Orvel.Ui;

namespace Orvel.Games.Cards.Blackjack;

public sealed class BlackjackBoard : OrvelBehaviour
{
    private const float Height = 1200;
    private const float FarEdge = 378;
    private const float BotsAside = 305;
    private const float BotPilesAside = 392;
    private const float SideBetsAside = 422;
    private const float BetsDown = 986;
    private const float HandsDown = 940;
    private const float DealerDown = 550;
    private const float StatusDown = 709;
    private const float IdleStatusDown = 800;

    /// <summary>From here on another card is likely to be one too many.</summary>
    private const int RiskyCount = 17;

    private static readonly Vector2 s_betweenSideBets = new(640, 452), s_overSideBets = new(1020, 452);

    private readonly Dictionary<BlackjackSeat, TableFigure> _figures = [];
    private readonly SceneObject _rules = new("Rules"), _swept = new("Swept");
    private SideBetResultDisplay[] _sideBetDisplays = [];
    private SceneObject _turnLight = null!, _tray = null!;
    private CardRibbon _ribbon = null!;
    private HoleCardShow _holeCard = null!;
    private Surface _plaque = null!;
    private Label _status = null!;
    private float? _printedPayout;

    public BlackjackMachine Machine { get; private set; } = null!;
    public BetSelectionGroup BetSelection { get; private set; } = null!;

    /// <summary>On the table's far edge: the world lies by it.</summary>
    public SceneObject Horizon { get; } = Place(new SceneObject("Horizon"), 0, FarEdge);

    private BlackjackTable Table => Machine.Table;
    private TableFigure DealerFigure => _figures[Table.DealerSeat];

    public static SceneObject Build()
    {
        var board = new BlackjackBoard();
        var root = new SceneObject("Board") { Size = new Vector2(1080, Height), Components = { board, new FreeCorners { Size = new Vector2(390, 700) } } };
        SceneObject dealer = Place(BlackjackSeat.Build("DealerSeat", 1, new Vector2(440, 290), 1.3f, labelsAt: new Vector2(0, 0.4f)), 0, DealerDown);
        SceneObject left = Place(BlackjackSeat.Build("LeftSeat", 1, new Vector2(290, 240), 1.02f, labels: 0.8f, labelsAt: new Vector2(0.5f, -0.14f)), -BotPilesAside, 574);
        SceneObject right = Place(BlackjackSeat.Build("RightSeat", 1, new Vector2(290, 240), 1.02f, labels: 0.8f, labelsAt: new Vector2(0.5f, -0.14f)), BotPilesAside, 574);
        SceneObject local = Place(BlackjackSeat.Build("LocalSeat", BlackjackTable.MostHands, s_betweenSideBets, 2.2f), 0, HandsDown);
        var table = new BlackjackTable(dealer.Require<BlackjackSeat>(), [.. new[] { local, left, right }.Select(static seat => seat.Require<BlackjackSeat>())]);

        HoleCardShow holeCard = board._holeCard = root.Add(new HoleCardShow());
        dealer.Require<BlackjackSeat>().GetPile(0).Revealing += board.OnRevealing;
        root.Add(holeCard.Dusk);
        board.Seat(root, left, FigureLook.Dog, -BotsAside);
        board.Seat(root, right, FigureLook.Frog, BotsAside);
        board.Seat(root, dealer, FigureLook.Cat, 0);
        board._turnLight = Make.Drawing(Art.Light("blackjack-turn", [0, 0.55f, 1], 0x70FFF6B0, 0x38E8FF90, 0x00E8FF90), 5.6f, "TurnLight");
        root.With(board.Horizon, BlackjackArt.Part("table").Top(FarEdge - 14), holeCard.FeltDusk.Top(FarEdge - 14), board._turnLight, board._rules);
        root.With(Place(BlackjackArt.Part("banker"), -484, FarEdge - 78), Place(BlackjackArt.Part("banker"), 484, FarEdge - 78));
        root.With(board._tray = Place(BlackjackArt.Part("rack"), -196, 446), Place(BlackjackArt.Part("shoe"), 208, 444), Place(CardRibbon.Build(), 0, 592).Out(out board._ribbon));
        SceneObject paws = board._figures[dealer.Require<BlackjackSeat>()].Arms;
        root.Children.Add(board._figures.Values.Select(static figure => figure.Arms).Where(arms => arms != paws));
        board.AddBets(root);
        SceneObject plaque = Place(BlackjackArt.Pill(BlackjackArt.Dark, 300, 62, 40, out board._status), 0, StatusDown).Named("Status").Out(out board._plaque);
        // The dealer's paws hold the card that he shows.
        root.With(board._swept, left, right, Place(holeCard.Light, 0, DealerDown), local, plaque, dealer, paws, Place(holeCard.Sparks, 0, DealerDown));

        SceneObject air = root.Add(new SceneObject("Air"));
        SceneObject start = air.Add(Place(new SceneObject("Start") { Size = PlayingCard.Size, Scale = new Vector2(0.42f), Rotation = -20, TurnY = 180 }, 186, 490));
        board.Machine = root.Add(new BlackjackMachine(air.Add(new Dealer(static () => PlayingCard.Build(), air, start)), table));
        board.Machine.CardDrawn += _ => board.DealerFigure.Reach();
        board.Machine.Acting += board.OnActing;
        board.Table.LocalSeat.Busted += () => board.DealerFigure.Feel(FigureMood.Wincing);
        board.Machine.Clearing += board.OnClearing;
        return root;
    }

    /// <summary>Prints on the felt what this table pays.</summary>
    public void ShowRules(BlackjackRiskModel risk)
    {
        if (_printedPayout == risk.BlackjackPayout)
            return;
        _printedPayout = risk.BlackjackPayout;
        foreach (SceneObject old in _rules.Children.ToArray())
            old.Destroy();
        PrintOnArc(Text("BLACKJACK.PAYS", NumberUtils.ToMultiplier(risk.BlackjackPayout)), 62, BlackjackArt.Print, 704);
        PrintOnArc(Text("BLACKJACK.DEALER_RULE"), 34, new(0xFFC8F5D8), 753);
    }

    public void ShowSideBets(Dictionary<BetSlot, long> stakes)
    {
        foreach (SideBetResultDisplay display in _sideBetDisplays)
        {
            if (stakes.TryGetValue(display.Slot, out long stake))
                display.ShowPlaced(stake);
            else
                display.Hide();
        }
        Table.LocalSeat.Object.Size = stakes.Count > 0 ? s_betweenSideBets : s_overSideBets;
    }

    public void ShowSideBetResult(SideBetOutcome outcome) => _sideBetDisplays.First(display => display.Slot == outcome.Type).ShowResult(outcome);

    protected override void OnActivated()
    {
        ListenWhileActive<BlackjackTurnChangedEvent>(OnTurnChanged);
        ListenWhileActive<BlackjackRoundResolvedEvent>(OnResolved);
    }

    protected override void OnUpdate()
    {
        if (_ribbon.Sight is not { } sight)
            return;
        foreach ((BlackjackSeat seat, TableFigure figure) in _figures)
            figure.Gaze = Math.Clamp(sight - seat.Object.Position.X / BotPilesAside, -1, 1);
    }

    // As in a drawing: so far right of the middle, and so far below the upper edge.
    private static SceneObject Place(SceneObject one, float x, float down) => one.At(x, Height / 2 - down);

    private void Seat(SceneObject root, SceneObject seat, FigureLook look, float x)
    {
        TableFigure figure = _figures[seat.Require<BlackjackSeat>()] = root.Add(Place(TableFigure.Build(look), x, FarEdge)).Require<TableFigure>();
        Place(figure.Arms, x, FarEdge);
        seat.Require<BlackjackSeat>().Busted += () => figure.Feel(FigureMood.Wincing);
    }

    private void AddBets(SceneObject root)
    {
        BetSlot[] slots = [BetSlot.PerfectPairs, BetSlot.TwentyOnePlusThree];
        SceneObject main = Place(MainBetSelectionItem.Create(), 0, BetsDown);
        SceneObject[] sides = [.. slots.Select(static slot => PlaceAside(SideBetSelectionItem.Create(slot), slot))];
        BetSelection = new BetSelectionGroup(main.Require<MainBetSelectionItem>(), [.. sides.Select(static side => side.Require<SideBetSelectionItem>())]);
        root.Add(new SceneObject("BetSelection") { Components = { BetSelection } }.With(main).With(sides));
        _sideBetDisplays = [.. slots.Select(slot => root.Add(PlaceAside(SideBetResultDisplay.Build(slot), slot)).Require<SideBetResultDisplay>())];

        static SceneObject PlaceAside(SceneObject one, BetSlot slot) => Place(one, slot == BetSlot.PerfectPairs ? -SideBetsAside : SideBetsAside, BetsDown);
    }

    /// <param name="down">Of its lowest letters, on the board.</param>
    private void PrintOnArc(string text, float size, Color color, float down)
    {
        const float MiddleDown = -800;
        float radius = down - MiddleDown;
        Label[] letters = [.. text.Select(letter => Make.Text($"{letter}", size, color, weight: 800).Require<Label>())];
        float[] widths = [.. letters.Select(letter => Math.Max(0.25f * size, letter.PreferredSize.X) + 0.05f * size)];
        float along = -widths.Sum() / 2;
        foreach ((Label letter, float width) in letters.Zip(widths))
        {
            float angle = (along + width / 2) / radius;
            letter.Object.Rotation = float.RadiansToDegrees(angle);
            _rules.Add(Place(letter.Object, radius * MathF.Sin(angle), MiddleDown + radius * MathF.Cos(angle)));
            along += width;
        }
    }

    private string NameOf(BlackjackSeat seat) => Text($"BLACKJACK.NAME.{_figures[seat].Object.Name.ToUpperInvariant()}");

    private void Say(string text, bool isForThePlayer = false)
    {
        if (text == _status.Text)
            return;
        _plaque.Show(_status, text, isForThePlayer ? Look.Gold : BlackjackArt.Dark, 260);
        _plaque.Object.Pop(0.85f);
    }

    private void OnTurnChanged(BlackjackTurnChangedEvent turn)
    {
        if (turn.State == BlackjackRoundState.Idle)
            return;
        LookAt(turn.ActiveSeat);
        if (turn.State == BlackjackRoundState.Dealing)
        {
            Say(Text("BLACKJACK.STATUS.DEALING"));
            ShowDeck(false);
            Sounds.Play(BlackjackSounds.Chips);
        }
        else if (turn.ActiveSeat == Table.LocalSeat)
        {
            int hands = Table.LocalSeat.Hands.Count;
            Say(hands > 1 ? Text("BLACKJACK.STATUS.YOUR_HAND", turn.ActiveHandIndex + 1, hands) : Text("BLACKJACK.STATUS.YOUR_TURN"), isForThePlayer: true);
            Sounds.Play(BlackjackSounds.YourTurn);
            if (Table.LocalSeat.GetHand(turn.ActiveHandIndex).BestValue >= RiskyCount)
                DealerFigure.Feel(FigureMood.Leaning);
        }
        else if (turn.ActiveSeat is { } seat)
        {
            Say(Text("BLACKJACK.STATUS.TURN", NameOf(seat)));
            _figures[seat].Feel(seat.IsDealer ? FigureMood.Calm : FigureMood.Thinking);
        }
    }

    private void OnActing(BlackjackSeat seat, BlackjackAction action)
    {
        if (action is BlackjackAction.DoubleDown or BlackjackAction.Split)
            Sounds.Play(BlackjackSounds.Chips);
        if (action == BlackjackAction.Split && seat.Hands.Count > 1)
            MakeRoomForMoreHands();
        if (!_figures.TryGetValue(seat, out TableFigure? bot))
            return;
        bot.Feel(FigureMood.Calm);
        if (action != BlackjackAction.Hit)
            return;
        bot.Reach();
        Sounds.Play(BlackjackSounds.Knock);
        Say(Text("BLACKJACK.STATUS.HITS", NameOf(seat)));
    }

    // Three hands and more need the place of the side bets, which are paid by now.
    private void MakeRoomForMoreHands() => ShowSideBets([]);

    private void OnResolved(BlackjackRoundResolvedEvent round)
    {
        foreach (BlackjackHandOutcome outcome in round.Outcomes.Where(outcome => outcome.Seat != Table.LocalSeat))
            _figures[outcome.Seat].Feel(outcome.Payout > outcome.Bet ? FigureMood.Cheering : outcome.Payout == 0 ? FigureMood.Sulking : FigureMood.Calm);
        bool hasWon = round.Result is BlackjackHandResult.Win or BlackjackHandResult.Blackjack;
        DealerFigure.Feel(Table.DealerSeat.GetHand(0).IsBust ? FigureMood.Sulking
            : Table.LocalSeat.Hands.All(static hand => hand.IsBust) ? FigureMood.Wincing
            : round.Result == BlackjackHandResult.Blackjack ? FigureMood.Cheering : FigureMood.Calm);
        Say(Explain(round.Result), hasWon);
    }

    // Why the round ended as it did.
    private string Explain(BlackjackHandResult result)
    {
        BlackjackHand dealer = Table.DealerSeat.GetHand(0);
        IReadOnlyList<BlackjackHand> hands = Table.LocalSeat.Hands;
        string key = dealer.IsBlackjack ? "BLACKJACK.STATUS.DEALER_BLACKJACK"
            : hands.All(static hand => hand.IsBust) ? "BLACKJACK.STATUS.BUST"
            : result == BlackjackHandResult.Blackjack ? "BLACKJACK.STATUS.BLACKJACK"
            : dealer.IsBust ? "BLACKJACK.STATUS.DEALER_BUST"
            : hands.Count > 1 ? "BLACKJACK.STATUS.DEALER_HAS"
            : $"BLACKJACK.STATUS.{result.ToString().ToUpperInvariant()}";
        return Text(key, hands[0].BestValue, dealer.BestValue);
    }

    // Pictures of the cards slide off the table, while the cards themselves are back in the shoe already.
    private void OnClearing()
    {
        PlayingCard[] cards = [.. Machine.CardDealer.DealtCards.Where(static card => card.Object.ActiveInTree)];
        foreach (PlayingCard card in cards)
        {
            SceneObject picture = _swept.Add(Make.Drawing(CardFlipAnimator.IsFaceUp(card) ? CardArt.Faces[card.Id] : CardArt.Back));
            Placement.Of(card.Object, _swept).ApplyTo(picture);
            picture.Require<Image>().Color = CardPile.FaceOf(card).Color;
            new Sequence().Join(picture.MoveTo(_tray.Position, 0.3f).Ease(Ease.InCubic)).Join(picture.ScaleTo(0.3f, 0.3f)).Insert(0.2, picture.FadeTo(0, 0.1f)).For(picture).Done(picture.Destroy);
        }
        if (cards.Length > 0)
            Sounds.Play(BlackjackSounds.Sweep);
        LookAt(null);
        foreach (TableFigure figure in _figures.Values)
            figure.Feel(FigureMood.Calm);
        _holeCard.Stop();
        ShowDeck(true);
        Say(Text("BLACKJACK.STATUS.PLACE_BET"));
    }

    // Between the rounds the deck is spread out over what the table pays.
    private void ShowDeck(bool isOut)
    {
        _ribbon.Show(isOut);
        Tween.Kill(_rules);
        _rules.FadeTo(isOut ? 1 : 0, 0.3f);
        Tween.Kill(_plaque.Object);
        Place(_plaque.Object, 0, isOut ? IdleStatusDown : StatusDown);
    }

    private void OnRevealing(RevealStep step)
    {
        _holeCard.Play(step);
        DealerFigure.Feel(step == RevealStep.Laid ? FigureMood.Calm : FigureMood.Showing);
    }

    // The light and all eyes are on whoever's turn it is.
    private void LookAt(BlackjackSeat? active)
    {
        Tween.Kill(_turnLight);
        _turnLight.Alpha = 0;
        if (active != null)
            _turnLight.At(active.Object.Position.X, active.Object.Position.Y).FadeTo(1, 0.2f);
        foreach ((BlackjackSeat seat, TableFigure figure) in _figures)
        {
            figure.Gaze = Math.Clamp(((active?.Object.Position.X ?? 0) - seat.Object.Position.X) / BotPilesAside, -1, 1);
            figure.Feel(!seat.Object.Active ? FigureMood.Dozing : seat.Hands is [{ IsBust: true }] ? FigureMood.Sulking : FigureMood.Calm);
        }
    }
}
