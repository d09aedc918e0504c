// Builds and animates Video Poker's board: the machine, its pay table and the waitress.
using Orvel.Games.Common.Cards;
using Orvel.Ui.Layout;
using Orvel.Ui.Widgets;
using static Orvel.Games.Cards.VideoPoker.DinerArt;

namespace Orvel.Games.Cards.VideoPoker;

public sealed class Cabinet
{
    /// <summary>Hands from this combination up count as great wins: the diner goes dark to celebrate.</summary>
    public const VideoPokerCombo Great = VideoPokerCombo.FullHouse;

    /// <summary>Seconds for which the diner goes dark to celebrate a very good hand.</summary>
    public const float NightSeconds = 0.9f;

    private const float DealtScale = 0.4f;

    private static readonly Vector2 s_size = new(1080, 1040);

    private static readonly ArcLayoutSettings s_row = new() { ItemSize = VideoPokerCard.FullSize, Spacing = 185, MaxWidth = 0 };

    // The machine's layouts by number of hands, starting with one.
    private static readonly Layout[] s_layouts =
    [
        new(
            MachineTop: 90, new(214, 1.04f, 0), TileSize: new(440, 39), TableAt: new(-295, 308), s_row with { ItemScale = 1.07f, Spacing = 183 },
            HandScale: 1, FirstHand: new(0, -186), HandPitch: 0, PlateDrop: 97, FlipDuration: 0.2f),
        new(
            MachineTop: 308, new(70, 0.77f, 118), TileSize: new(222, 67), TableAt: new(-374, -124), s_row,
            HandScale: 0.79f, FirstHand: new(124, 60), HandPitch: 330, PlateDrop: 50, FlipDuration: 0.14f),
        new(
            MachineTop: 308, new(70, 0.77f, 118), TileSize: new(222, 67), TableAt: new(-374, -124), s_row,
            HandScale: 0.77f, FirstHand: new(124, 92), HandPitch: 222, PlateDrop: -34, FlipDuration: 0.1f),
    ];

    private readonly Bulbs _bulbs = new();
    private Label _sign = null!;
    private Waitress _waitress = null!;
    private SceneObject _case = null!, _start = null!, _night = null!;
    private Layout? _layout;
    private bool _hasWon;
    private int _heldCount;

    public PayTable PayTable { get; private set; } = null!;

    /// <summary>All hands that the machine can show, including those that are hidden because the player chose fewer.</summary>
    public IReadOnlyList<VideoPokerHand> Hands { get; private set; } = [];

    public static SceneObject Build()
    {
        var cabinet = new Cabinet();
        SceneObject[] hands = [.. s_layouts.Select(static _ => VideoPokerHand.Build())];
        cabinet.Hands = [.. hands.Select(static hand => hand.Require<VideoPokerHand>())];

        // The cards grow slightly while a round runs.
        SceneObject[] states = [new("Idle") { Scale = new Vector2(0.98f) }, new("InGame")];
        SceneObject table = new SceneObject("Hands").With(hands).With(new RectStater { States = states });
        SceneObject start = new("Start") { Size = VideoPokerCard.FullSize, Scale = new Vector2(DealtScale), Rotation = -20, TurnY = 180 };
        cabinet._start = start;
        cabinet._case = new SceneObject("Case") { Size = s_size }.With(
            Part("machine").Top(0),
            new SceneObject("Bulbs") { Size = s_size }.With(cabinet._bulbs),
            Make.Text("", 56, Cream, weight: 800, outline: 5, outlineColor: new(0xFFFF2E63)).Named("Sign").At(0, s_size.Y / 2 - 45).Out(out cabinet._sign));
        cabinet._sign.AutoShrink = true;
        cabinet._sign.Object.Size = new Vector2(540, 80);
        cabinet._night = Make.Box(SurfaceLook.Plain(new(0xD0080214)), 6000, 4000, "Night");
        SceneObject waitress = Waitress.Build(out SceneObject waitressHands).Out(out cabinet._waitress);
        SceneObject machine = new SceneObject("Machine") { Size = s_size }.With(
            Part("kitchen").Top(0),
            waitress,
            new SceneObject("Inside") { Size = s_size, Clip = true }.With(cabinet._case),
            Part("ledge").Bottom(0),
            waitressHands,
            cabinet._night.With(Make.Rays(900, new(0x80FFC83C), count: 14, degreesPerSecond: 20).At(0, s_layouts[0].FirstHand.Y)),
            PayTable.Build().Out(out PayTable payTable),
            table).With(states).With(start);
        cabinet.PayTable = payTable;
        cabinet._night.Alpha = 0;
        cabinet._night.BlocksInput = false;
        var dealer = new Dealer(VideoPokerCard.Build, machine, start);
        machine.With(dealer).With(new VideoPokerMachine(dealer, cabinet));

        // Tutorials draw `machine` on top of everything: keep out the pedestal, which would hide buttons.
        return new SceneObject("Board") { Size = machine.Size }.With(Part("pedestal").Top(s_size.Y - 8), machine);
    }

    /// <summary>Lays out the machine and returns the hands in use, from top to bottom.</summary>
    public IReadOnlyList<VideoPokerHand> Arrange(int handCount)
    {
        Layout layout = s_layouts[handCount - 1];
        if (_layout != layout)
            ApplyLayout(_layout = layout);
        foreach ((int i, VideoPokerHand hand) in Hands.Index())
        {
            hand.Object.Active = i < handCount;
            hand.FlipDuration = layout.FlipDuration;
            hand.Object.Position = layout.FirstHand - new Vector2(0, i * layout.HandPitch);
            hand.Object.Scale = new Vector2(layout.HandScale);
            hand.Arrange(layout.Cards, layout.PlateDrop, hasLamps: handCount == 1);
        }
        return [.. Hands.Take(handCount)];
    }

    public void Show(VideoPokerMachineState state)
    {
        switch (state)
        {
            case VideoPokerMachineState.ReadyToPlay:
                _hasWon = false;
                PayTable.Clear();
                Hands[0].Plate.Invite();
                ShowSign("VIDEO_POKER.SIGN.TITLE", Mood.Calm, bulbSpeed: 2);
                break;
            case VideoPokerMachineState.Flipping:
                Hands[0].Plate.Hide();
                ShowSign("VIDEO_POKER.SIGN.LUCK", Mood.Eager, bulbSpeed: 9);
                break;
            case VideoPokerMachineState.Selecting:
                ShowSign("VIDEO_POKER.SIGN.HOLD", Mood.Watching, bulbSpeed: 2);
                break;
            case VideoPokerMachineState.Swapping:
                PayTable.Clear();
                ShowSign("VIDEO_POKER.SIGN.LUCK", Mood.Eager, bulbSpeed: 9);
                break;
        }
    }

    public void ShowHeldCount(int count)
    {
        if (count > _heldCount)
            _waitress.Wink();
        _heldCount = count;
    }

    /// <summary>Shows one hand's result on the pay table and the sign.</summary>
    /// <param name="isGain">Whether the hands shown so far have won more than the bet.</param>
    public void ShowResult(VideoPokerCombo combo, bool isGain, bool isLast)
    {
        float? rowHeight = PayTable.Light(combo, isPaid: true);
        _hasWon |= combo != VideoPokerCombo.None;
        bool canReachRow = _layout == s_layouts[0];
        _waitress.PointAt = canReachRow && rowHeight != null ? (rowHeight.Value - _layout!.MachineTop) / _layout.Waitress.Scale : null;
        if (combo != VideoPokerCombo.None)
            ShowSign(isGain ? "VIDEO_POKER.SIGN.WON" : "VIDEO_POKER.SIGN.TITLE", Mood.Glad, bulbSpeed: 16);
        else if (isLast && !_hasWon)
            ShowSign("VIDEO_POKER.SIGN.LOST", Mood.Sad, bulbSpeed: 0);
        if (combo >= Great)
            DarkenDiner();
    }

    // Leaves only the cards and the pay table bright.
    private void DarkenDiner()
    {
        Tween.Kill(_night);
        new Sequence().Append(_night.FadeTo(1, 0.08f)).Interval(NightSeconds).Append(_night.FadeTo(0, 0.3f)).For(_night);
    }

    private void ApplyLayout(Layout layout)
    {
        Tween.Kill(_case);
        _case.MoveYTo(layout.MachineTop - s_size.Y / 2, 0.3f).Ease(Ease.OutCubic);
        _waitress.Place(new Vector2(layout.Waitress.X, layout.MachineTop), layout.Waitress.Scale, layout.Waitress.Sink);
        _start.Position = new Vector2(layout.Waitress.X - 170 * layout.Waitress.Scale, layout.MachineTop + 40);
        PayTable.Arrange(layout.TileSize, layout.TableAt);
    }

    private void ShowSign(string key, Mood mood, float bulbSpeed)
    {
        _sign.Text = Text(key);
        _bulbs.Speed = bulbSpeed;
        _waitress.SetMood(mood);

        // Let the sign flicker, as if it had just been switched on.
        Tween.Kill(_sign.Object);
        Tween.Value(0f, 1f, 0.24f, time => _sign.Object.Alpha = time is < 0.2f or (> 0.45f and < 0.65f) ? 0.4f : 1)
            .Ease(Ease.Linear)
            .For(_sign.Object);
    }

    /// <param name="Sink">Length of the waitress's body hidden by the machine, before scaling.</param>
    private readonly record struct Stand(float X, float Scale, float Sink);

    /// <param name="MachineTop">Distance of the machine's top edge above the board's centre.</param>
    private sealed record Layout(
        float MachineTop, Stand Waitress, Vector2 TileSize, Vector2 TableAt, ArcLayoutSettings Cards,
        float HandScale, Vector2 FirstHand, float HandPitch, float PlateDrop, float FlipDuration);

    /// <summary>The bulbs around the machine, with lights that run up both sides and along the top.</summary>
    private sealed class Bulbs : Graphic
    {
        // Positions of the bulbs on the machine's left half; the right half mirrors them.
        private static readonly Vector2[] s_places =
        [
            .. Enumerable.Range(0, 15).Select(static i => new Vector2(-517, 900 - 56 * i)), new(-500, 62), new(-470, 40),
        ];

        private float _phase;
        private int _step;

        /// <summary>Speed of the running lights, in bulbs per second; 0 turns them off.</summary>
        public float Speed { get; set => Set(ref field, value); }

        protected override void OnUpdate()
        {
            _phase = (_phase + Speed * Time.Delta) % 3;
            Set(ref _step, (int)_phase);
        }

        protected override void Paint(SKCanvas canvas, float width, float height)
        {
            for (int i = 0; i < s_places.Length; i++)
                for (int side = -1; side <= 1; side += 2)
                {
                    float x = width / 2 + side * s_places[i].X;
                    float y = s_places[i].Y;
                    bool isOn = Speed > 0 && i % 3 == _step;
                    canvas.Disc(x, y, isOn ? 15 : 10, isOn ? new(0x80FFD84D) : new(0xFF70101F));
                    canvas.Disc(x, y, isOn ? 9 : 7, isOn ? new(0xFFFFFBE0) : new(0xFFF2B04A));
                }
        }
    }
}
