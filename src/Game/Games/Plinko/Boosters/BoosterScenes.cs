// Pictures for the booster offers, which show each booster's effect on a small board.
using Orvel.Meta.Boosters;

namespace Orvel.Games.Plinko;

/// <summary>
/// Each method returns new objects for one popup, which PlinkoBoosters hands to BoosterPopup.Build.
/// The numbers are only for show and don't come from the settings.
/// </summary>
internal static class BoosterScenes
{
    /// <summary>
    /// Slot positions count in steps of SlotSpacing. A slot is 124 wide, so neighbours one step
    /// apart leave a gap of 16.
    /// </summary>
    private const float SlotsY = -160, SlotSpacing = 140;

    public static SceneObject[] Shield() =>
    [
        .. Pegs(165, 50, -65),
        Slot(-2.1f, "5", 3), Slot(2.1f, "5", 3),
        Ball(-215, 85, 76), Ball(225, 110, 76),
        Make.Icon("Plinko/shield", 160).At(-170, -132), Make.Icon("Plinko/shield", 160).At(170, -132),
        BoosterPopup.Floating(Make.Icon("Plinko/shield", 350).At(0, 0)),
    ];

    public static SceneObject[] Gate()
    {
        // Scaling instead of enlarging Size makes the bar and its badge grow together: 310 by 64
        // appears as about 527 by 109.
        SceneObject gate = new SceneObject("Gate") { Size = new Vector2(310, 64), Scale = new Vector2(1.7f) }
            .At(0, 22).With(BoosterArt.GateBar(), BoosterArt.GateBadge("3x"));
        // The picture has to agree with the "3x" badge: one ball is above the gate, and below it
        // are three added balls plus the one that fell through. Changing the badge means changing
        // the number of added balls.
        return
        [
            .. Pegs(170, -105),
            gate,
            Ball(-150, 160, 92),
            Ball(-230, -115, 92, isAdded: true), Ball(-95, -165, 92, isAdded: true), Ball(105, -160, 92, isAdded: true),
            Ball(235, -110, 92),
        ];
    }

    public static SceneObject[] Jackpot()
    {
        // Without KeepAspect = false the beam's picture would keep its own proportions instead of
        // filling 520 by 420.
        var beamImage = new Image(BoosterArt.JackpotBeam) { KeepAspect = false };
        SceneObject beam = new SceneObject("Beam") { Size = new Vector2(520, 420), Components = { beamImage } }.At(0, 120);
        // The second At lifts the slot from the row's height of -160 to -128, to set the winning
        // slot apart.
        SceneObject best = Slot(0, "12", 4).At(0, -128).With(Make.Box(BoosterArt.JackpotRim, 0, 0).Stretch());
        // At this scale the slot is about 180 wide and reaches 90 to each side. The neighbours at
        // 1.2 steps, or 168, begin at 106, which keeps the usual gap of 16.
        best.Scale = new Vector2(1.45f);
        return
        [
            .. Pegs(165, 50, -65),
            beam,
            Slot(-2.15f, "1", 1), Slot(-1.2f, "0.4", 0), Slot(1.2f, "0.4", 0), Slot(2.15f, "1", 1),
            best,
            Ball(-215, 85, 76), Ball(225, 110, 76),
            BoosterPopup.Floating(Make.Icon("crown", 260).At(0, 62)),
        ];
    }

    /// <summary>
    /// The heights in the list are stretched by 1.2 when the balls are placed, so (0, 105) ends up
    /// at 126; edit the list with that in mind.
    /// </summary>
    public static SceneObject[] FreeBalls() =>
    [
        .. Pegs(170, 0, -170),
        .. new (float X, float Y, float Size)[]
        {
            (-300, -60, 70), (300, -70, 70), (-250, 90, 84), (255, 80, 84),
            (-165, -15, 100), (170, -25, 100), (-120, 125, 90), (125, 122, 90), (0, 105, 120),
        }.Select(static ball => Ball(ball.X, 1.2f * ball.Y, ball.Size)),
        Make.Icon("gift", 290).At(0, -85),
    ];

    private static IEnumerable<SceneObject> Pegs(params float[] rows) => rows.SelectMany(static (y, row) =>
    {
        // Rows alternate between 6 and 5 pegs, starting with 6. Centred with a step of 132, the
        // first row runs from -330 to 330 and the second from -264 to 264, so each peg sits above
        // a gap, as on a real board.
        int count = 6 - row % 2;
        return Enumerable.Range(0, count).Select(column => Peg((column - (count - 1) / 2f) * 132, y));
    });

    private static SceneObject Peg(float x, float y) =>
        new SceneObject("Peg") { Size = new Vector2(30), Alpha = 0.7f, Components = { new Image(PlinkoArt.Peg) } }.At(x, y);

    /// <summary>
    /// The band is an index into Look.Tiles, which gives both the surface and the text colour, so
    /// the two always match.
    /// </summary>
    private static SceneObject Slot(float place, string text, int band) =>
        Make.Box(Look.Tiles[band].Surface, 124, 96, "Slot").At(place * SlotSpacing, SlotsY)
            .With(Make.Text(text, 56, Look.Tiles[band].Text, weight: 800));

    private static SceneObject Ball(float x, float y, float size, bool isAdded = false)
    {
        Picture picture = isAdded ? PlinkoArt.AddedBall : PlinkoArt.Ball;
        // The outer object has the position and the floating motion, so the ball and its light,
        // twice as wide, move as one.
        return BoosterPopup.Floating(new SceneObject("Ball") { Size = new Vector2(size) }.At(x, y).With(
            new SceneObject("Light") { Size = new Vector2(2 * size), Components = { new Image(PlinkoArt.ChipLight) } },
            new SceneObject("Ball") { Components = { new Image(picture) } }.Stretch()));
    }
}
