// The Blackjack table with its seats, characters, cards and bets.
using Orvel.Games.Common.Cards;
using Orvel.Ui;

namespace Orvel.Games.Cards.Blackjack;

/// <summary>
/// Shows what the machine does but decides nothing about the game. Build creates the seats, the
/// figures and the machine and connects their events. Turn changes, actions and the result then set
/// the status text, the light, and the figures' moods and gaze, until OnClearing returns the table
/// to its idle look. The player has a seat but no figure; the dealer's figure reacts to the
/// player's hands instead.
/// </summary>
public sealed class BlackjackBoard : OrvelBehaviour
{
    private const float Height = 1200;

    // Distances named Aside start at the table's centre line, all others at the board's top edge.
    private const float FarEdge = 378;
    private const float BotsAside = 305;
    /// <summary>
    /// Also the unit of a figure's gaze: something this far to the side turns the eyes fully to -1
    /// or 1.
    /// </summary>
    private const float BotPilesAside = 392;
    private const float SideBetsAside = 422;
    private const float BetsDown = 986;
    private const float HandsDown = 940;
    private const float DealerDown = 550;
    private const float StatusDown = 709;
    private const float IdleStatusDown = 800;

    /// <summary>From this hand value on, another card usually busts the hand.</summary>
    private const int RiskyCount = 17;

    /// <summary>
    /// The area for the player's hands. It is narrower while side bets lie on both sides of it.
    /// </summary>
    private static readonly Vector2 s_handsBesideSideBets = new(640, 452);
    private static readonly Vector2 s_handsWithoutSideBets = new(1020, 452);

    /// <summary>
    /// Holds the dealer and the two bots. The player's seat has no entry, so indexing with it
    /// throws.
    /// </summary>
    private readonly Dictionary<BlackjackSeat, TableFigure> _figures = [];
    private readonly SceneObject _rules = new("Rules");
    private readonly SceneObject _sweptCards = new("Swept");
    private SideBetResultDisplay[] _sideBetDisplays = [];
    private SceneObject _turnLight = null!;
    private SceneObject _tray = null!;
    private CardRibbon _ribbon = null!;
    private HoleCardShow _holeCard = null!;
    private Surface _plaque = null!;
    private Label _status = null!;
    /// <summary>
    /// The blackjack payout now printed on the felt, or null before the first ShowRules, which
    /// therefore always prints.
    /// </summary>
    private float? _printedPayout;

    public BlackjackMachine Machine { get; private set; } = null!;
    public BetSelectionGroup BetSelection { get; private set; } = null!;

    /// <summary>Invisible marker at the table's far edge, to which the background is aligned.</summary>
    public SceneObject Horizon { get; } = Place(new SceneObject("Horizon"), 0, FarEdge);

    private BlackjackTable Table => Machine.Table;
    private TableFigure DealerFigure => _figures[Table.DealerSeat];

    /// <summary>
    /// Children added later are drawn over earlier ones, so the order of the Add and With calls is
    /// the order of layers: the figures come first so that the table hides their lower parts, then
    /// come the bets, the cards and finally the air in which cards fly. Moving a line can put an
    /// object behind another.
    /// </summary>
    public static SceneObject Build()
    {
        var board = new BlackjackBoard();
        var root = new SceneObject("Board")
        {
            Size = new Vector2(1080, Height),
            Components = { board, new FreeCorners { Size = new Vector2(390, 700) } },
        };
        SceneObject dealer = BlackjackSeat.Build("DealerSeat", 1, new Vector2(440, 290), 1.3f, labelAnchor: new Vector2(0, 0.4f));
        Place(dealer, 0, DealerDown);
        SceneObject left = BuildBotSeat("LeftSeat", -BotPilesAside);
        SceneObject right = BuildBotSeat("RightSeat", BotPilesAside);
        SceneObject local = Place(BlackjackSeat.Build("LocalSeat", BlackjackTable.MaxHands, s_handsBesideSideBets, 2.2f), 0, HandsDown);
        // The player comes before the bots, the same order as in a round model's profiles.
        BlackjackSeat[] playerSeats = [.. new[] { local, left, right }.Select(static seat => seat.Require<BlackjackSeat>())];
        var table = new BlackjackTable(dealer.Require<BlackjackSeat>(), playerSeats);

        // The show's parts lie in different layers: Dusk behind the figures, FeltDusk on the
        // table, Light below the dealer's cards and Sparks above them.
        HoleCardShow holeCard = board._holeCard = root.Add(new HoleCardShow());
        dealer.Require<BlackjackSeat>().GetPile(0).Revealing += board.OnRevealing;
        root.Add(holeCard.Dusk);
        board.AddFigure(root, left, FigureLook.Dog, -BotsAside);
        board.AddFigure(root, right, FigureLook.Frog, BotsAside);
        board.AddFigure(root, dealer, FigureLook.Cat, 0);
        Picture turnLight = Art.Light("blackjack-turn", [0, 0.55f, 1], 0x70FFF6B0, 0x38E8FF90, 0x00E8FF90);
        board._turnLight = Make.Drawing(turnLight, 5.6f, "TurnLight");
        root.With(board.Horizon, BlackjackArt.Part("table").Top(FarEdge - 14), holeCard.FeltDusk.Top(FarEdge - 14), board._turnLight, board._rules);
        root.With(Place(BlackjackArt.Part("banker"), -484, FarEdge - 78), Place(BlackjackArt.Part("banker"), 484, FarEdge - 78));
        board._tray = Place(BlackjackArt.Part("rack"), -196, 446);
        root.With(board._tray, Place(BlackjackArt.Part("shoe"), 208, 444), Place(CardRibbon.Build(), 0, 592).Out(out board._ribbon));
        SceneObject paws = board._figures[dealer.Require<BlackjackSeat>()].Arms;
        // The bots' arms rest on the table but under the cards. The dealer's are left out here and
        // added after the dealer's cards.
        root.Children.Add(board._figures.Values.Select(static figure => figure.Arms).Where(arms => arms != paws));
        board.AddBets(root);
        SceneObject plaque = Place(BlackjackArt.Pill(BlackjackArt.Dark, 300, 62, 40, out board._status), 0, StatusDown).Named("Status").Out(out board._plaque);
        // The dealer's paws are drawn over the cards, so they seem to hold the hole card.
        root.With(board._sweptCards, left, right, Place(holeCard.Light, 0, DealerDown), local, plaque, dealer, paws, Place(holeCard.Sparks, 0, DealerDown));

        SceneObject air = root.Add(new SceneObject("Air"));
        // Dealt cards set out from this spot beside the shoe, small, tilted and turned over.
        SceneObject start = air.Add(Place(
            new SceneObject("Start") { Size = PlayingCard.Size, Scale = new Vector2(0.42f), Rotation = -20, TurnY = 180 }, 186, 490));
        // The Table property reads Machine.Table, so it and everything that uses it work only from
        // here on.
        board.Machine = root.Add(new BlackjackMachine(air.Add(new Dealer(static () => PlayingCard.Build(), air, start)), table));
        board.Machine.CardDrawn += _ => board.DealerFigure.Reach();
        board.Machine.Acting += board.OnActing;
        // The player has no figure to wince, so the dealer does it. AddFigure connects the other
        // seats to their own figures.
        board.Table.LocalSeat.Busted += () => board.DealerFigure.SetMood(FigureMood.Wincing);
        board.Machine.Clearing += board.OnClearing;
        return root;
    }

    /// <summary>Prints the blackjack payout and the dealer's rule on the table.</summary>
    public void ShowRules(BlackjackRiskModel risk)
    {
        if (_printedPayout == risk.BlackjackPayout)
            return;
        _printedPayout = risk.BlackjackPayout;
        // Loops over a copy, because destroying a child changes the list of children.
        foreach (SceneObject old in _rules.Children.ToArray())
            old.Destroy();
        PrintOnArc(Text("BLACKJACK.PAYS", NumberUtils.ToMultiplier(risk.BlackjackPayout)), 62, BlackjackArt.Print, 704);
        PrintOnArc(Text("BLACKJACK.DEALER_RULE"), 34, new(0xFFC8F5D8), 753);
    }

    /// <summary>
    /// Expects the placed side bets by slot. A slot without an entry is hidden, and an empty
    /// dictionary hides both and widens the player's hands from 640 to 1020.
    /// </summary>
    public void ShowSideBets(Dictionary<BetSlot, long> stakes)
    {
        foreach (SideBetResultDisplay display in _sideBetDisplays)
        {
            if (stakes.TryGetValue(display.Slot, out long stake))
                display.ShowPlaced(stake);
            else
                display.Hide();
        }
        Table.LocalSeat.Object.Size = stakes.Count > 0 ? s_handsBesideSideBets : s_handsWithoutSideBets;
    }

    /// <summary>
    /// The outcome's type must be one of the two slots from AddBets; for any other, First throws.
    /// </summary>
    public void ShowSideBetResult(SideBetOutcome outcome) => _sideBetDisplays.First(display => display.Slot == outcome.Type).ShowResult(outcome);

    protected override void OnActivated()
    {
        ListenWhileActive<BlackjackTurnChangedEvent>(OnTurnChanged);
        ListenWhileActive<BlackjackRoundResolvedEvent>(OnResolved);
    }

    protected override void OnUpdate()
    {
        // Without a sight the eyes stay where LookAt last turned them.
        if (_ribbon.Sight is not { } sight)
            return;
        // Sight is measured in units of BotPilesAside. At sight 0 the left bot, at -392, gets 0 +
        // 1 = 1 and looks right, the right bot gets -1, and the dealer gets 0 and looks straight
        // ahead.
        foreach ((BlackjackSeat seat, TableFigure figure) in _figures)
            figure.Gaze = Math.Clamp(sight - seat.Object.Position.X / BotPilesAside, -1, 1);
    }

    // Places an object by its distance from the board's centre line and top edge.
    private static SceneObject Place(SceneObject node, float x, float down) => node.At(x, Height / 2 - down);

    private static SceneObject BuildBotSeat(string name, float x)
    {
        var area = new Vector2(290, 240);
        return Place(BlackjackSeat.Build(name, 1, area, 1.02f, labelScale: 0.8f, labelAnchor: new Vector2(0.5f, -0.14f)), x, 574);
    }

    /// <summary>
    /// The payout includes the stake. For a bet of 100, a payout of 200 cheers, 100 is a push and
    /// stays calm, and 0 sulks.
    /// </summary>
    private static FigureMood MoodAfter(BlackjackHandOutcome outcome)
    {
        if (outcome.Payout > outcome.Bet)
            return FigureMood.Cheering;
        return outcome.Payout == 0 ? FigureMood.Sulking : FigureMood.Calm;
    }

    private static FigureMood MoodDuringRound(BlackjackSeat seat)
    {
        if (!seat.Object.Active)
            return FigureMood.Dozing;
        // The pattern matches exactly one hand, and only if it is bust; a seat with no cards yet
        // is calm.
        return seat.Hands is [{ IsBust: true }] ? FigureMood.Sulking : FigureMood.Calm;
    }

    private void AddFigure(SceneObject root, SceneObject seat, FigureLook look, float x)
    {
        TableFigure figure = root.Add(Place(TableFigure.Build(look), x, FarEdge)).Require<TableFigure>();
        _figures[seat.Require<BlackjackSeat>()] = figure;
        // The arms are only placed here. Build adds them to the board later, so that they can lie
        // in front of the table while the body stays behind it.
        Place(figure.Arms, x, FarEdge);
        seat.Require<BlackjackSeat>().Busted += () => figure.SetMood(FigureMood.Wincing);
    }

    private void AddBets(SceneObject root)
    {
        BetSlot[] slots = [BetSlot.PerfectPairs, BetSlot.TwentyOnePlusThree];
        SceneObject main = Place(MainBetSelectionItem.Create(), 0, BetsDown);
        SceneObject[] sides = [.. slots.Select(static slot => PlaceAside(SideBetSelectionItem.Create(slot), slot))];
        BetSelection = new BetSelectionGroup(main.Require<MainBetSelectionItem>(), [.. sides.Select(static side => side.Require<SideBetSelectionItem>())]);
        root.Add(new SceneObject("BetSelection") { Components = { BetSelection } }.With(main).With(sides));
        // Each side bet has two objects at the same place: the item with which the player selects
        // it, and this display for its stake and result.
        _sideBetDisplays = [.. slots.Select(slot => root.Add(PlaceAside(SideBetResultDisplay.Build(slot), slot)).Require<SideBetResultDisplay>())];

        static SceneObject PlaceAside(SceneObject node, BetSlot slot) =>
            Place(node, slot == BetSlot.PerfectPairs ? -SideBetsAside : SideBetsAside, BetsDown);
    }

    /// <param name="down">Distance from the board's top edge down to the lowest letters.</param>
    private void PrintOnArc(string text, float size, Color color, float down)
    {
        // The centre of the circle lies 800 above the board's top edge, so the text curves like a
        // smile. Lowest letters at 704 give a radius of 1504.
        const float CenterDown = -800;
        float radius = down - CenterDown;
        Label[] letters = [.. text.Select(letter => Make.Text($"{letter}", size, color, weight: 800).Require<Label>())];
        // A space may measure almost nothing, so each letter gets at least a quarter of the text
        // size, plus 5 percent as a gap: at size 62, at least 15.5 + 3.1 = 18.6.
        float[] widths = [.. letters.Select(letter => Math.Max(0.25f * size, letter.PreferredSize.X) + 0.05f * size)];
        // Starting half the total length to the left centres the text.
        float arcPosition = -widths.Sum() / 2;
        foreach ((Label letter, float width) in letters.Zip(widths))
        {
            // Arc length divided by radius gives the angle in radians, taken at the letter's
            // middle. With radius 1504, a letter 150.4 along the arc gets 0.1, about 5.7 degrees,
            // and sits at x 150 and 696.5 down, 7.5 higher than the lowest point.
            float angle = (arcPosition + width / 2) / radius;
            letter.Object.Rotation = float.RadiansToDegrees(angle);
            _rules.Add(Place(letter.Object, radius * MathF.Sin(angle), CenterDown + radius * MathF.Cos(angle)));
            arcPosition += width;
        }
    }

    /// <summary>
    /// Works only for seats with a figure, so callers must rule out the player's seat first.
    /// </summary>
    private string NameOf(BlackjackSeat seat) => Text($"BLACKJACK.NAME.{_figures[seat].Object.Name.ToUpperInvariant()}");

    private void Say(string text, bool isForThePlayer = false)
    {
        // A repeated text changes nothing, so the plaque doesn't pop again.
        if (text == _status.Text)
            return;
        _plaque.Show(_status, text, isForThePlayer ? Look.Gold : BlackjackArt.Dark, 260);
        _plaque.Object.Pop(0.85f);
    }

    private void OnTurnChanged(BlackjackTurnChangedEvent turn)
    {
        // The idle look is set by OnClearing instead.
        if (turn.State == BlackjackRoundState.Idle)
            return;
        // Must come first: LookAt resets every figure's mood and would undo the moods set below.
        LookAt(turn.ActiveSeat);
        if (turn.State == BlackjackRoundState.Dealing)
        {
            Say(Text("BLACKJACK.STATUS.DEALING"));
            ShowDeck(isSpread: false);
            Sounds.Play(BlackjackSounds.Chips);
        }
        else if (turn.ActiveSeat == Table.LocalSeat)
        {
            int hands = Table.LocalSeat.Hands.Count;
            // The hand index starts at 0, so index 1 of three hands reads as hand 2 of 3.
            Say(
                hands > 1 ? Text("BLACKJACK.STATUS.YOUR_HAND", turn.ActiveHandIndex + 1, hands) : Text("BLACKJACK.STATUS.YOUR_TURN"),
                isForThePlayer: true);
            Sounds.Play(BlackjackSounds.YourTurn);
            if (Table.LocalSeat.GetHand(turn.ActiveHandIndex).BestValue >= RiskyCount)
                DealerFigure.SetMood(FigureMood.Leaning);
        }
        else if (turn.ActiveSeat is { } seat)
        {
            Say(Text("BLACKJACK.STATUS.TURN", NameOf(seat)));
            _figures[seat].SetMood(seat.IsDealer ? FigureMood.Calm : FigureMood.Thinking);
        }
    }

    private void OnActing(BlackjackSeat seat, BlackjackAction action)
    {
        if (action is BlackjackAction.DoubleDown or BlackjackAction.Split)
            Sounds.Play(BlackjackSounds.Chips);
        // The seat still has its hands from before the split, so more than one means that at least
        // three will follow.
        if (action == BlackjackAction.Split && seat.Hands.Count > 1)
            MakeRoomForMoreHands();
        // Ends here for the player, who has no figure.
        if (!_figures.TryGetValue(seat, out TableFigure? bot))
            return;
        bot.SetMood(FigureMood.Calm);
        if (action != BlackjackAction.Hit)
            return;
        bot.Reach();
        Sounds.Play(BlackjackSounds.Knock);
        Say(Text("BLACKJACK.STATUS.HITS", NameOf(seat)));
    }

    // Hides the side bets, which are already paid, because three or more hands need the space.
    private void MakeRoomForMoreHands() => ShowSideBets([]);

    private void OnResolved(BlackjackRoundResolvedEvent round)
    {
        // Leaves out the player's hands, whose seat has no figure to look up.
        foreach (BlackjackHandOutcome outcome in round.Outcomes.Where(outcome => outcome.Seat != Table.LocalSeat))
            _figures[outcome.Seat].SetMood(MoodAfter(outcome));
        DealerFigure.SetMood(DealerMoodAfter(round.Result));
        bool hasWon = round.Result is BlackjackHandResult.Win or BlackjackHandResult.Blackjack;
        Say(Explain(round.Result), hasWon);
    }

    /// <summary>
    /// The order matters: the dealer's own bust comes before anything the player did. The dealer
    /// then winces if all of the player's hands are bust, and cheers along with a player's
    /// blackjack.
    /// </summary>
    private FigureMood DealerMoodAfter(BlackjackHandResult result)
    {
        if (Table.DealerSeat.GetHand(0).IsBust)
            return FigureMood.Sulking;
        if (Table.LocalSeat.Hands.All(static hand => hand.IsBust))
            return FigureMood.Wincing;
        return result == BlackjackHandResult.Blackjack ? FigureMood.Cheering : FigureMood.Calm;
    }

    /// <summary>
    /// Gives the reason for the result, and the first check that holds wins: a dealer's blackjack
    /// is named even if the player has one too. Only the first hand's value is passed to the text,
    /// so several hands share DEALER_HAS instead of a text for one result. Both seats must still
    /// hold their cards.
    /// </summary>
    private string Explain(BlackjackHandResult result)
    {
        BlackjackHand dealer = Table.DealerSeat.GetHand(0);
        IReadOnlyList<BlackjackHand> hands = Table.LocalSeat.Hands;
        return Text(ReasonKey(), hands[0].BestValue, dealer.BestValue);

        string ReasonKey()
        {
            if (dealer.IsBlackjack)
                return "BLACKJACK.STATUS.DEALER_BLACKJACK";
            if (hands.All(static hand => hand.IsBust))
                return "BLACKJACK.STATUS.BUST";
            if (result == BlackjackHandResult.Blackjack)
                return "BLACKJACK.STATUS.BLACKJACK";
            if (dealer.IsBust)
                return "BLACKJACK.STATUS.DEALER_BUST";
            return hands.Count > 1 ? "BLACKJACK.STATUS.DEALER_HAS" : $"BLACKJACK.STATUS.{result.ToString().ToUpperInvariant()}";
        }
    }

    // Slides copies of the cards off the table, because the real cards return to the shoe without an animation.
    private void OnClearing()
    {
        PlayingCard[] cards = [.. Machine.CardDealer.DealtCards.Where(static card => card.Object.ActiveInTree)];
        foreach (PlayingCard card in cards)
        {
            Picture face = CardFlipAnimator.IsFaceUp(card) ? CardArt.Faces[card.Id] : CardArt.Back;
            SceneObject picture = _sweptCards.Add(Make.Drawing(face));
            // Takes the card's place relative to the copies' parent, so the copy starts exactly
            // over the card although the two have different parents.
            Placement.Of(card.Object, _sweptCards).ApplyTo(picture);
            picture.Require<Image>().Color = CardPile.FaceOf(card).Color;
            // The fade starts at 0.2 and lasts 0.1 seconds, so the copy vanishes just as it
            // reaches the tray after 0.3, and is then destroyed.
            new Sequence()
                .Join(picture.MoveTo(_tray.Position, 0.3f).Ease(Ease.InCubic))
                .Join(picture.ScaleTo(0.3f, 0.3f))
                .Insert(0.2, picture.FadeTo(0, 0.1f))
                .For(picture)
                .Done(picture.Destroy);
        }
        // An already empty table is cleared silently.
        if (cards.Length > 0)
            Sounds.Play(BlackjackSounds.Sweep);
        // LookAt may leave figures sulking or dozing, so the loop that calms them all has to
        // follow it.
        LookAt(null);
        foreach (TableFigure figure in _figures.Values)
            figure.SetMood(FigureMood.Calm);
        _holeCard.Stop();
        ShowDeck(isSpread: true);
        Say(Text("BLACKJACK.STATUS.PLACE_BET"));
    }

    // Shows the spread-out deck and printed rules between rounds; hides both while cards need the space.
    private void ShowDeck(bool isSpread)
    {
        _ribbon.Show(isSpread);
        // Stops an earlier fade, which would otherwise pull the rules towards the opposite alpha.
        Tween.Kill(_rules);
        _rules.FadeTo(isSpread ? 1 : 0, 0.3f);
        Tween.Kill(_plaque.Object);
        Place(_plaque.Object, 0, isSpread ? IdleStatusDown : StatusDown);
    }

    /// <summary>
    /// The dealer's figure holds the showing pose through each step of the reveal until the card is
    /// laid down.
    /// </summary>
    private void OnRevealing(RevealStep step)
    {
        _holeCard.Play(step);
        DealerFigure.SetMood(step == RevealStep.Laid ? FigureMood.Calm : FigureMood.Showing);
    }

    // Moves the light and everyone's eyes to the active seat.
    private void LookAt(BlackjackSeat? active)
    {
        Tween.Kill(_turnLight);
        // Starts dark at the new place, so the light fades in there and doesn't slide across the
        // table. With no active seat it stays dark.
        _turnLight.Alpha = 0;
        if (active != null)
            _turnLight.At(active.Object.Position.X, active.Object.Position.Y).FadeTo(1, 0.2f);
        foreach ((BlackjackSeat seat, TableFigure figure) in _figures)
        {
            // With no active seat, everyone looks at the centre line. If the right bot at 392 is
            // active, the left bot gets (392 + 392) / 392 = 2, clamped to 1, the dealer gets 1,
            // and the right bot itself gets 0.
            float activeX = active?.Object.Position.X ?? 0;
            figure.Gaze = Math.Clamp((activeX - seat.Object.Position.X) / BotPilesAside, -1, 1);
            figure.SetMood(MoodDuringRound(seat));
        }
    }
}
