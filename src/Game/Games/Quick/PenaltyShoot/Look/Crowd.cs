// The fans in the stands, who do the wave and jump up at a goal.
using static Orvel.Games.Quick.PenaltyShoot.PenaltyArt;

namespace Orvel.Games.Quick.PenaltyShoot;

/// <summary>
/// Seats keep no state of their own. Each frame the sprites are emptied and refilled, and a hash of
/// row and seat gives a fan the same looks and rhythm every time.
/// </summary>
internal sealed class Crowd : OrvelBehaviour
{
    public const int Rows = 9;

    private const int Kinds = 5;
    private const float FanWidth = 100, FanHeight = 140, CheerSeconds = 2.2f, SighSeconds = 1.4f;

    private static readonly Color[] s_furs =
    [
        new(0xFFE89A4A), new(0xFFF3E6D4), new(0xFF9A6A48), new(0xFFA2B1CE), new(0xFFF5A9B8), new(0xFFFFCF5C), new(0xFF7A7FA6),
    ];

    private static readonly Color[] s_shirts =
    [
        new(0xFF2F8CF5), new(0xFFF0445A), new(0xFF2F8CF5), new(0xFFFFD026), new(0xFFEAF4FF), new(0xFF35C9A0),
    ];

    // Sprites of the fans, indexed by row, by kind of fan, and by arms down (0) or up (1).
    private readonly Sprites[,,] _fans = new Sprites[Rows, Kinds, 2];
    private readonly Sprites _flashes = new(Picture.Named("sparkle"));
    /// <summary>
    /// Both timers start at their full length, so the crowd neither cheers nor sighs before the
    /// first shot.
    /// </summary>
    private float _time, _sinceGoal = CheerSeconds, _sinceSave = SighSeconds;

    /// <summary>Fills a stand with fans, across its whole width and upwards from its origin.</summary>
    public static SceneObject Build(SceneObject stand)
    {
        var crowd = new Crowd();
        // Goes from the back row to the front, so that nearer fans cover those behind them.
        for (int row = Rows - 1; row >= 0; row--)
        {
            for (int i = 0; i < 2 * Kinds; i++)
            {
                // `i` holds both kind and pose: 7 means kind 3 with arms up.
                var fans = new Sprites(Fan(row, i / 2, isUp: i % 2 == 1)) { SharpSize = SizeOf(row), SnapsToPixels = true, MaxOverflow = 500 };
                crowd._fans[row, i / 2, i % 2] = fans;
                stand.Add(new SceneObject("Fans").Stretch()).Add(fans);
            }
            if (row == 2)
                stand.With([.. ((float[])[-1900, -1330, -800, -535, 478, 900, 1480, 2000]).Select(Flag)]);
        }
        crowd._flashes.MaxOverflow = 500;
        return stand.With(new SceneObject("Flashes").Stretch().With(crowd._flashes)).With(crowd);
    }

    /// <summary>Paints the whole crowd cheering, for the game's picture in the list of games.</summary>
    public static void PaintCheering(SKCanvas canvas, float width)
    {
        for (int row = Rows - 1; row >= 0; row--)
        {
            for (int seat = -SeatsAside(row, width); seat <= SeatsAside(row, width); seat++)
            {
                // Two of three fans have their arms up. Negative seats work too, as only the
                // comparison with 0 matters.
                Picture fan = Fan(row, Hash(row, seat) % Kinds, isUp: seat % 3 != 0);
                Vector2 place = PlaceOf(row, seat);
                canvas.DrawStanding(fan, place.X, 0.7f * SizeOf(row) - place.Y, SizeOf(row) / FanWidth);
            }
        }
    }

    protected override void OnActivated()
    {
        ListenWhileActive<PenaltyShootGoalEvent>(_ =>
        {
            _sinceGoal = 0;
            Sounds.Play(PenaltySounds.Cheer);
        });
        ListenWhileActive<PenaltyShootSavedEvent>(_ =>
        {
            _sinceSave = 0;
            Sounds.Play(PenaltySounds.Sigh);
        });
    }

    protected override void OnUpdate()
    {
        // Wraps after an hour, which keeps the value small enough for smooth float steps.
        _time = (_time + Time.Delta) % 3600;
        _sinceGoal += Time.Delta;
        _sinceSave += Time.Delta;
        for (int row = 0; row < Rows; row++)
        {
            for (int i = 0; i < 2 * Kinds; i++)
                _fans[row, i / 2, i % 2].Clear();
            for (int last = SeatsAside(row, Object.Width), seat = -last; seat <= last; seat++)
                AddFan(row, seat);
        }
        FlashCameras();
    }

    /// <summary>
    /// From 104 in the front row down to 64 in the last.
    /// </summary>
    private static float SizeOf(int row) => 104 - 5 * row;

    /// <summary>
    /// Seats on either side of the middle one. A width of 2000 gives 14 in the front row, plus one
    /// so that the edge is filled.
    /// </summary>
    private static int SeatsAside(int row, float width) => (int)(width / 2 / (0.66f * SizeOf(row))) + 1;

    /// <summary>
    /// Odd rows shift by half a seat, so fans look through the gaps. The rows also move closer
    /// together towards the back: row 1 lies 58.55 above row 0, but row 8 only 38.25 above row 7.
    /// </summary>
    private static Vector2 PlaceOf(int row, int seat) => new(0.66f * SizeOf(row) * (seat + 0.5f * (row % 2)), 18 + row * (60 - 1.45f * row));

    /// <summary>
    /// The unsigned product wraps, and the shift leaves 20 bits. The result is therefore never
    /// negative, so its remainders can serve as array indices.
    /// </summary>
    private static int Hash(int row, int seat) => (int)((uint)((seat + 500) * (seat + 731 + 97 * row)) * 2654435761u >> 12);

    private static SceneObject Flag(float x, int index) =>
        Part(index % 2 == 0 ? "flag-blue" : "flag-red", 0.8f).Swinging(new Vector2(0.07f, 0), 13, 1.1f + 0.13f * index).At(x, 110 + 30 * (index % 3));

    // Paints one fan, darker in the rows further back, which the roof shades.
    private static Picture Fan(int row, int kind, bool isUp) => Picture.From(FanWidth, FanHeight, (canvas, width, height) =>
    {
        // Row 2 and kind 3 give 13, hence fur 6 and shirt (13 + 4) % 6 = 5. The same kind thus
        // looks different from row to row.
        int number = row * Kinds + kind;
        Color fur = Shaded(s_furs[number % s_furs.Length]);
        Color shirt = Shaded(s_shirts[(number + 2 * row) % s_shirts.Length]);
        Color ink = new(0xFF0C1434);
        canvas.Scale(width / FanWidth, height / FanHeight);
        // Puts the origin at the middle of the head. Arms and ears are painted before the head,
        // which covers their inner ends.
        canvas.Translate(FanWidth / 2, 52);
        Blob(0, 54, 29, 32, shirt);
        for (int side = -1; side <= 1; side += 2)
        {
            if (isUp)
            {
                canvas.Line(22 * side, 36, 38 * side, -16, ink, 17);
                canvas.Line(22 * side, 36, 38 * side, -16, shirt, 11);
                Blob(39 * side, -22, 7.5f, 7.5f, fur);
            }
            (float earX, float earY, float earWidth, float earHeight) = (kind % 3) switch
            {
                0 => (18, -18, 9, 9),
                1 => (11, -29, 6, 17),
                _ => (24, -2, 7, 14),
            };
            Blob(earX * side, earY, earWidth, earHeight, fur.Mix(ink, 0.15f));
        }
        Blob(0, 0, 24, 23, fur);
        Blob(0, 9, 13, 10, fur.Mix(Shaded(SKColors.White), 0.6f), outline: 0);
        Blob(-9, -5, 3, 3.8f, ink, outline: 0);
        Blob(9, -5, 3, 3.8f, ink, outline: 0);
        Blob(0, 3, 4, 2.6f, ink, outline: 0);
        Blob(0, 12, isUp ? 6.5f : 4, isUp ? 6 : 1.2f, isUp ? Shaded(new(0xFF8F1630)) : ink, outline: 0);
        canvas.Line(-17, 27, 17, 27, Shaded(kind % 2 == 0 ? SKColors.White : Look.Bright), 8);

        // Mixes in 12% of dark blue in the front row and 60% in the last.
        Color Shaded(Color color) => color.Mix(new(0xFF12245C), 0.12f + 0.06f * row);

        void Blob(float x, float y, float wide, float high, Color color, float outline = 3)
        {
            if (outline > 0)
                canvas.Oval(x, y, wide + outline, high + outline, ink);
            canvas.Oval(x, y, wide, high, color);
        }

    }, $"penalty-fan-{row}-{kind}-{isUp}");

    private void AddFan(int row, int seat)
    {
        int hash = Hash(row, seat);
        Vector2 place = PlaceOf(row, seat);
        float variation = hash % 97 / 97f;
        // The crest moves right at 700 units a second, starts at -2600 and returns every 11
        // seconds: after 3 seconds it is at -500. The value is 1 at the crest, 0 at 190 units away
        // and negative beyond.
        float wave = 1 - MathF.Abs(place.X + 2600 - _time % 11 * 700) / 190;
        // Rises within an eighth of a second and falls as fast. The variation staggers the fans:
        // at 0.5, one starts after 0.075 seconds and is done after 1.9.
        float joy = Math.Clamp(8 * Math.Min(_sinceGoal - 0.15f * variation, CheerSeconds - 0.6f * variation - _sinceGoal), 0, 1);
        float grief = Math.Clamp(4 * Math.Min(_sinceSave, SighSeconds - _sinceSave), 0, 1);
        // Grief stills the wave but not the joy. As joy is at least 0, it also cuts off the wave's
        // negative values.
        float up = Math.Max(joy, wave * (1 - grief));
        place.Y += 2.5f * MathF.Sin((2 + 2 * variation) * _time + hash % 7)
            + 22 * up
            + 16 * joy * MathF.Abs(MathF.Sin(7 * _time + 6 * variation))
            - 14 * grief;
        _fans[row, hash % Kinds, up > 0.35f ? 1 : 0].Add(place, SizeOf(row));
    }

    // Camera flashes in the crowd: a few at any time, many after a goal.
    private void FlashCameras()
    {
        _flashes.Clear();
        // A width of 2000 gets 40 flashes during a cheer and 4 otherwise.
        for (int i = 0; i < Object.Width / (_sinceGoal < CheerSeconds ? 50 : 500); i++)
        {
            // The fraction is the flash's phase, which 0.618 spreads across the flashes. The whole
            // part feeds the hash, so each beat flashes at a new place.
            float beat = 1.3f * _time + 0.618f * i;
            // Fades from 1 to 0 in the first quarter of a beat, about 0.19 seconds, and stays dark
            // for the rest.
            float light = 1 - 4 * (beat % 1);
            int hash = Hash(i, (int)beat);
            if (light > 0)
                _flashes.Add(new Vector2(Object.Width * (hash % 101 / 101f - 0.5f), 40 + hash % 400), 70 * light);
        }
    }
}
