// What is played on: a red and chrome cabinet with a neon sign, and on its screen the pay table and the hands.
using Orvel.Games.Common.Cards;
using Orvel.Ui.Layout;
using Orvel.Ui.Widgets;
using static Orvel.Games.Cards.VideoPoker.DinerArt;

namespace Orvel.Games.Cards.VideoPoker;

public sealed class Cabinet
{
    private const float Side = 1080, PackHeight = 136;

    private static readonly Vector2 s_screen = new(968, 836);

    private static readonly ArcLayoutSettings s_row = new() { ItemSize = VideoPokerCard.FullSize, Spacing = 190, MaxWidth = 0 };

    // A single hand overlaps, so that its cards can be larger than five abreast.
    private static readonly ArcLayoutSettings s_fan = s_row with { ItemScale = 1.3f, Spacing = 133, Curvature = 1 / 6500f };

    // By the number of hands: the more there are, the more the pay table makes room.
    private static readonly Layout[] s_layouts =
    [
        new(TableColumns: 3, TileSize: new(302, 78), TableAt: new(0, 272), s_fan, HandScale: 1, FirstHand: new(0, -110), HandPitch: 0, FlipDuration: 0.2f),
        new(TableColumns: 3, TileSize: new(302, 52), TableAt: new(0, 314), s_row, HandScale: 0.81f, FirstHand: new(0, 76), HandPitch: 306, FlipDuration: 0.14f),
        new(TableColumns: 1, TileSize: new(222, 80), TableAt: new(-355, 0), s_row, HandScale: 0.73f, FirstHand: new(116, 285), HandPitch: 266, FlipDuration: 0.1f),
    ];

    private Label _sign = null!;
    private Milkshake _mascot = null!;
    private Bulbs _bulbs = null!;
    private bool _hasWon;

    public PayTable PayTable { get; private set; } = null!;

    /// <summary>All that it has, shown or not.</summary>
    public IReadOnlyList<VideoPokerHand> Hands { get; private set; } = [];

    public static SceneObject Build()
    {
        var cabinet = new Cabinet();
        SceneObject[] hands = [.. s_layouts.Select(static _ => VideoPokerHand.Build())];
        cabinet.Hands = [.. hands.Select(static hand => hand.Require<VideoPokerHand>())];

        // The hands come forward while a round runs.
        SceneObject[] states = [new("Idle") { Scale = new Vector2(0.97f) }, new("InGame")];
        SceneObject table = new SceneObject("Hands").With(hands).With(new RectStater { States = states });
        SceneObject pack = CardArt.Pack(PackHeight, layers: 3).At(418, 436);
        pack.Rotation = -8;
        var start = new SceneObject("Start") { Size = VideoPokerCard.FullSize, Scale = new Vector2(PackHeight / VideoPokerCard.FullSize.Y), Position = pack.Position, Rotation = -25, TurnY = 180 };
        SceneObject machine = new SceneObject("Machine") { Size = new Vector2(Side) }.With(
            pack,
            Part("cabinet").Top(0),
            new SceneObject("Bulbs") { Size = new Vector2(Side) }.With(cabinet._bulbs = new Bulbs()),
            Make.Text("", 76, Cream, 800, outline: 5, outlineColor: new(0xFFFF2E63)).Named("Sign").At(0, 420).Out(out cabinet._sign),
            Milkshake.Build().At(-418, 352).Out(out cabinet._mascot),
            new SceneObject("Screen") { Size = s_screen }.At(0, -92).With(PayTable.Build().Out(out PayTable payTable), table).With(states),
            start);
        (cabinet.PayTable, cabinet._sign.AutoShrink, cabinet._sign.Object.Size) = (payTable, true, new Vector2(520, 100));
        var dealer = new Dealer(VideoPokerCard.Build, machine, start);
        machine.With(dealer).With(new VideoPokerMachine(dealer, cabinet));

        // The pedestal reaches behind the controls, so it is no part of what a lesson lights.
        return new SceneObject("Board") { Size = machine.Size }.With(Part("pedestal").Top(Side), machine);
    }

    /// <summary>Lays the screen out for so many hands, and gives them from the top.</summary>
    public IReadOnlyList<VideoPokerHand> Arrange(int handCount)
    {
        Layout layout = s_layouts[handCount - 1];
        PayTable.Arrange(layout.TableColumns, layout.TileSize, layout.TableAt);
        foreach ((int i, VideoPokerHand hand) in Hands.Index())
        {
            (hand.Object.Active, hand.FlipDuration) = (i < handCount, layout.FlipDuration);
            (hand.Object.Position, hand.Object.Scale) = (layout.FirstHand - new Vector2(0, i * layout.HandPitch), new Vector2(layout.HandScale));
            hand.Arrange(layout.Cards);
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
                Say("VIDEO_POKER.SIGN.TITLE", Milkshake.Mood.Calm, bulbSpeed: 2);
                break;
            case VideoPokerMachineState.Flipping:
                Hands[0].Plate.Hide();
                Say("VIDEO_POKER.SIGN.LUCK", Milkshake.Mood.Eager, bulbSpeed: 9);
                break;
            case VideoPokerMachineState.Selecting:
                Say("VIDEO_POKER.SIGN.HOLD", Milkshake.Mood.Calm, bulbSpeed: 2);
                break;
            case VideoPokerMachineState.Swapping:
                PayTable.Clear();
                Say("VIDEO_POKER.SIGN.LUCK", Milkshake.Mood.Eager, bulbSpeed: 9);
                break;
        }
    }

    /// <summary>One hand has come to its end.</summary>
    public void ShowResult(VideoPokerCombo combo, bool isLast)
    {
        PayTable.Light(combo, isPaid: true);
        _hasWon |= combo != VideoPokerCombo.None;
        if (combo != VideoPokerCombo.None)
            Say("VIDEO_POKER.SIGN.WON", Milkshake.Mood.Glad, bulbSpeed: 16);
        else if (isLast && !_hasWon)
            Say("VIDEO_POKER.SIGN.LOST", Milkshake.Mood.Sad, bulbSpeed: 0);
    }

    private void Say(string key, Milkshake.Mood mood, float bulbSpeed)
    {
        _sign.Text = LocalizationUtils.GetLocalizedString(key);
        _bulbs.Speed = bulbSpeed;
        _mascot.Feel(mood);

        // Neon stutters before it burns.
        Tween.Kill(_sign.Object);
        Tween.Value(0f, 1f, 0.24f, time => _sign.Object.Alpha = time is < 0.2f or (> 0.45f and < 0.65f) ? 0.4f : 1).Ease(Ease.Linear).For(_sign.Object);
    }

    private sealed record Layout(int TableColumns, Vector2 TileSize, Vector2 TableAt, ArcLayoutSettings Cards, float HandScale, Vector2 FirstHand, float HandPitch, float FlipDuration);

    /// <summary>Lights that chase each other up both sides and round the sign.</summary>
    private sealed class Bulbs : Graphic
    {
        private static readonly SKPaint s_paint = new() { IsAntialias = true };

        // Those of the left half, from below.
        private static readonly Vector2[] s_places =
        [
            .. Enumerable.Range(0, 14).Select(static i => new Vector2(-511, 1010 - 56 * i)),
            new(-286, 160), new(-296, 118), new(-282, 76), new(-240, 55), new(-188, 47), new(-135, 41), new(-81, 37), new(-27, 35),
        ];

        private float _phase;
        private int _step;

        /// <summary>Steps a second; with none they are out.</summary>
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
                    (float x, float y, bool isOn) = (width / 2 + side * s_places[i].X, s_places[i].Y, Speed > 0 && i % 3 == _step);
                    Disc(x, y, isOn ? 16 : 11, isOn ? 0x80FFD84D : 0xFF70101F);
                    Disc(x, y, isOn ? 10 : 8, isOn ? 0xFFFFFBE0 : 0xFFF2B04A);
                }

            void Disc(float x, float y, float radius, uint color)
            {
                s_paint.Color = new(color);
                canvas.DrawCircle(x, y, radius, s_paint);
            }
        }
    }
}
