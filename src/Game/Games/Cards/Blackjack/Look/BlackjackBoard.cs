// The table with all that is on it and all who sit at it. It follows the round and says what is going on.
using Orvel.Games.Common.Cards;
using Orvel.Ui;

namespace Orvel.Games.Cards.Blackjack;

public sealed class BlackjackBoard : OrvelBehaviour
{
    private const float Height = 1200, FarEdge = 392, BotsAside = 305, BotPilesAside = 378, SideBetsAside = 422, BetsDown = 985;

    private static readonly Vector2 s_betweenSideBets = new(680, 380), s_overSideBets = new(1010, 380);

    private readonly Dictionary<BlackjackSeat, TableFigure> _figures = [];
    private readonly SceneObject _rules = new("Rules"), _swept = new("Swept");
    private SideBetResultDisplay[] _sideBetDisplays = [];
    private SceneObject _turnLight = null!, _tray = null!;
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
        SceneObject dealer = Place(BlackjackSeat.Build("DealerSeat", 1, new Vector2(430, 300), 1.15f), 0, 604);
        SceneObject left = Place(BlackjackSeat.Build("LeftSeat", 1, new Vector2(305, 260), 0.98f), -BotPilesAside, 640);
        SceneObject right = Place(BlackjackSeat.Build("RightSeat", 1, new Vector2(305, 260), 0.98f), BotPilesAside, 640);
        SceneObject local = Place(BlackjackSeat.Build("LocalSeat", BlackjackTable.MostHands, s_betweenSideBets, 1.34f), 0, 1012);
        var table = new BlackjackTable(dealer.Require<BlackjackSeat>(), [.. new[] { local, left, right }.Select(static seat => seat.Require<BlackjackSeat>())]);

        board.Seat(root, left, FigureLook.Dog, -BotsAside);
        board.Seat(root, right, FigureLook.Frog, BotsAside);
        board.Seat(root, dealer, FigureLook.Cat, 0);
        board._turnLight = Make.Drawing(Art.Light("blackjack-turn", [0, 0.55f, 1], 0x70FFF6B0, 0x38E8FF90, 0x00E8FF90), 5.6f, "TurnLight");
        root.With(board.Horizon, BlackjackArt.Part("table").Top(FarEdge - 14), board._turnLight, Place(board._rules, 0, 600));
        root.With(board._tray = Place(BlackjackArt.Part("rack"), -178, 462), Place(BlackjackArt.Part("shoe"), 196, 458));
        root.Children.Add(board._figures.Values.Select(static figure => figure.Arms));
        board.AddBets(root);
        root.With(Place(BlackjackArt.Pill(BlackjackArt.Dark, 300, 68, 42, out board._status), 0, 772).Named("Status").Out(out board._plaque), board._swept, left, right, dealer, local);

        SceneObject air = root.Add(new SceneObject("Air"));
        SceneObject start = air.Add(Place(new SceneObject("Start") { Size = PlayingCard.Size, Scale = new Vector2(0.42f), Rotation = -20, TurnY = 180 }, 186, 490));
        board.Machine = root.Add(new BlackjackMachine(air.Add(new Dealer(static () => PlayingCard.Build(), air, start)), table));
        board.Machine.CardDrawn += _ => board.DealerFigure.Reach();
        board.Machine.Acting += board.OnActing;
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
        _rules.With(BlackjackArt.Part("band").At(0, -6));
        PrintOnArc(Text("BLACKJACK.PAYS", NumberUtils.ToMultiplier(risk.BlackjackPayout)), 62, BlackjackArt.Print, 900);
        PrintOnArc(Text("BLACKJACK.DEALER_RULE"), 34, new(0xFFC8F5D8), 984);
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
    }

    public void ShowSideBetResult(SideBetOutcome outcome) => _sideBetDisplays.First(display => display.Slot == outcome.Type).ShowResult(outcome);

    protected override void OnActivated()
    {
        ListenWhileActive<BlackjackTurnChangedEvent>(OnTurnChanged);
        ListenWhileActive<BlackjackRoundResolvedEvent>(OnResolved);
    }

    // As in a drawing: so far right of the middle, and so far below the upper edge.
    private static SceneObject Place(SceneObject one, float x, float down) => one.At(x, Height / 2 - down);

    private static string Text(string key, params object[] arguments) => LocalizationUtils.GetLocalizedString(key, arguments);

    private void Seat(SceneObject root, SceneObject seat, FigureLook look, float x)
    {
        TableFigure figure = _figures[seat.Require<BlackjackSeat>()] = root.Add(Place(TableFigure.Build(look), x, FarEdge)).Require<TableFigure>();
        Place(figure.Arms, x, FarEdge);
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

    private void PrintOnArc(string text, float size, Color color, float radius)
    {
        const float MiddleHeight = 880;
        Label[] letters = [.. text.Select(letter => Make.Text($"{letter}", size, color, 800).Require<Label>())];
        float[] widths = [.. letters.Select(letter => Math.Max(0.25f * size, letter.PreferredSize.X) + 0.05f * size)];
        float along = -widths.Sum() / 2;
        foreach ((Label letter, float width) in letters.Zip(widths))
        {
            float angle = (along + width / 2) / radius;
            letter.Object.Rotation = float.RadiansToDegrees(angle);
            _rules.Add(letter.Object.At(radius * MathF.Sin(angle), MiddleHeight - radius * MathF.Cos(angle)));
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
            FadeRules(0);
            Sounds.Play(BlackjackSounds.Chips);
        }
        else if (turn.ActiveSeat == Table.LocalSeat)
        {
            int hands = Table.LocalSeat.Hands.Count;
            Say(hands > 1 ? Text("BLACKJACK.STATUS.YOUR_HAND", turn.ActiveHandIndex + 1, hands) : Text("BLACKJACK.STATUS.YOUR_TURN"), isForThePlayer: true);
            Sounds.Play(BlackjackSounds.YourTurn);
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
    private void MakeRoomForMoreHands()
    {
        ShowSideBets([]);
        Table.LocalSeat.Object.Size = s_overSideBets;
    }

    private void OnResolved(BlackjackRoundResolvedEvent round)
    {
        foreach (BlackjackHandOutcome outcome in round.Outcomes.Where(outcome => outcome.Seat != Table.LocalSeat))
            _figures[outcome.Seat].Feel(outcome.Payout > outcome.Bet ? FigureMood.Cheering : outcome.Payout == 0 ? FigureMood.Sulking : FigureMood.Calm);
        bool hasWon = round.Result is BlackjackHandResult.Win or BlackjackHandResult.Blackjack;
        DealerFigure.Feel(Table.DealerSeat.GetHand(0).IsBust ? FigureMood.Sulking : round.Result == BlackjackHandResult.Blackjack ? FigureMood.Cheering : FigureMood.Calm);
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
        Table.LocalSeat.Object.Size = s_betweenSideBets;
        LookAt(null);
        foreach (TableFigure figure in _figures.Values)
            figure.Feel(FigureMood.Calm);
        FadeRules(1);
        Say(Text("BLACKJACK.STATUS.PLACE_BET"));
    }

    private void FadeRules(float alpha)
    {
        Tween.Kill(_rules);
        _rules.FadeTo(alpha, 0.3f);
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
