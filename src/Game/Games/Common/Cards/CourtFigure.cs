// Paints the jacks, queens and kings.
namespace Orvel.Games.Common.Cards;

/// <summary>
/// Paints one court card's figure from SVG path text around an origin near the face, which the
/// caller has already moved and clipped into the card. Paint draws the arch behind, lets King,
/// Queen or Jack paint the person, then adds the suit's medallion on top. Those three build the
/// figure from back to front with shared helpers such as Robe, Head, Crown and Hand, so the order
/// of their calls decides what hides what. All drawing goes through one canvas and one paint, whose
/// settings change with each shape.
/// </summary>
internal sealed class CourtFigure
{
    private static readonly Color s_line = new(0xFF35203A), s_gold = new(0xFFFFC93A), s_white = new(0xFFFFFDF6);
    /// <summary>
    /// The last two are translucent, so one tone can shade or lighten whatever colour lies below.
    /// </summary>
    private static readonly Color s_lips = new(0xFFC81E45), s_shade = new(0x3030104A), s_light = new(0x66FFFFFF);

    // Colours by suit.
    private static readonly Dress[] s_dresses =
    [
        new(Robe: new(0xFFE8284A), Trim: new(0xFF2F6BDB), Skin: new(0xFFFFD3B0), Hair: new(0xFFF2A93B), Beard: new(0xFFF4EFE8), Ground: new(0xFFFFD9D6)),
        new(Robe: new(0xFFF5622A), Trim: new(0xFFA81B52), Skin: new(0xFFD99A68), Hair: new(0xFF6B3420), Beard: new(0xFF8A4524), Ground: new(0xFFFFE7B8)),
        new(Robe: new(0xFF139A76), Trim: new(0xFF2B2A5E), Skin: new(0xFFFFD9BC), Hair: new(0xFFD9562B), Beard: new(0xFFE07430), Ground: new(0xFFCFEEDD)),
        new(Robe: new(0xFF3A4FC9), Trim: new(0xFF7A35B8), Skin: new(0xFFB57A52), Hair: new(0xFF3F3358), Beard: new(0xFFC9CCE0), Ground: new(0xFFD6DDFB)),
    ];

    private readonly SKCanvas _canvas;
    /// <summary>
    /// Belongs to the static Paint method, which disposes it on return, so a figure can't be used
    /// after that call. Draw and Dot set the style and colour anew each time, because the previous
    /// shape's values are still there.
    /// </summary>
    private readonly SKPaint _paint;
    private readonly Dress _dress;

    private CourtFigure(SKCanvas canvas, SKPaint paint, Dress dress) => (_canvas, _paint, _dress) = (canvas, paint, dress);

    public static void Paint(SKCanvas canvas, int rank, CardSuite suit, Color ink)
    {
        using var paint = new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };
        var figure = new CourtFigure(canvas, paint, s_dresses[(int)suit]);
        // The arch spans x -33 to 37, off centre to leave room for the corner signs: with
        // PaintCourt's move of 76 it covers 43 to 113. The line after it omits the closing Z, so
        // the foot gets no stroke.
        figure.Fill("M-33 100V-36C-33-58-16-70 2-70S37-58 37-36V100Z", figure._dress.Ground);
        figure.Line("M-33 100V-36C-33-58-16-70 2-70S37-58 37-36V100", 1.2f, new(0xFFE0B04A));
        Action paintFigure = rank switch
        {
            Cards.KingRank => figure.King,
            Cards.QueenRank => figure.Queen,
            _ => figure.Jack,
        };
        paintFigure();
        // Comes after the person so that it covers the robe. The white disc of 12 on the gold ball
        // leaves a narrow gold ring.
        figure.Ball(0, 76, 15, s_gold);
        figure.Dot(0, 76, 12, s_white);
        CardSigns.PaintGlossySuit(canvas, suit, 0, 76, 17, ink);
    }

    private void King()
    {
        Part("M-23-16C-34-6-35 18-27 28H27C35 18 34-6 23-16Z", _dress.Beard);
        Robe("M-64 102C-64 58-50 34-20 27H20C50 34 64 58 64 102Z");
        Part("M-16 34H16L20 102H-20Z", _dress.Trim);
        Both(() =>
        {
            Part("M-18 24C-40 26-53 38-57 54C-46 63-33 63-25 58L-28 102H-16L-8 40Z", s_white);
            Line("M-44 44v4M-32 37v4M-33 51v4M-20 66v4M-22 86v4", 2.4f);
        });
        // The staff stands on one side only, so it stays outside Both. The hand follows it, to
        // close over the shaft.
        Part("M-52 102V22h6V102Z", s_gold);
        Part("M-56 24h14v5h-14Z", s_gold);
        Ball(-49, 16, 8, _dress.Trim);
        Hand(-49, 70);
        Head("M-21-18H21V4C21 18 11 26 0 26S-21 18-21 4Z");
        // The beard has to follow Head, which would otherwise paint the chin over it. The mouth
        // goes on top of the beard, and the moustache then overlaps the mouth's upper edge.
        Part("M-22 3C-28 18-22 30-17 34C-16 43-8 45 0 53C8 45 16 43 17 34C22 30 28 18 22 3C18 13 10 12 0 11C-10 12-18 13-22 3Z", _dress.Beard);
        Fill("M22 8C26 20 21 30 17 34C16 43 8 45 0 53C8 40 18 28 22 8Z", s_shade);
        Line("M-9 31q1 6 4 9M1 33v10M10 30q0 5-3 9", 1.2f, s_line.Fade(0.35f));
        Part("M-6 19Q0 28 6 19Z", s_lips);
        Both(() =>
        {
            Part("M0 11C-6 6-13 12-20 11C-17 21-5 21 0 15Z", _dress.Beard);
            Part("M-4-9C-8-14-15-14-19-8C-13-10-9-8-4-9Z", _dress.Beard);
        });
        Ball(0, 7, 4.4f, _dress.Skin.Mix(s_lips, 0.15f));
        // The cloth cap is painted before the crown, so it shows between the points; the white
        // band then covers the lower edge of both.
        Part("M-21-26C-24-56 24-56 21-26Z", _dress.Robe);
        Crown("M-23-20L-29-49L-14-34L0-57L14-34L29-49L23-20Z", (-29, -50), (0, -59), (29, -50));
        Part("M-25-25Q0-29 25-25V-15Q0-19-25-15Z", s_white);
        Line("M-16-23v3M0-24v3M16-23v3", 2.2f);
        Part("M0-44l5 7-5 7-5-7Z", _dress.Trim);
    }

    private void Queen()
    {
        // The long hair goes first, behind everything. The front locks are painted separately
        // after Head, to frame the face, and the crown then covers their top.
        Part("M0-33C-24-33-31-14-29 2C-38 14-29 22-35 32C-40 46-26 54-16 48H16C26 54 40 46 35 32C29 22 38 14 29 2C31-14 24-33 0-33Z", _dress.Hair);
        Fill("M-22 0H22L26 44H-26Z", s_shade);
        Robe("M-56 102C-60 84-56 76-52 72C-62 52-44 34-24 38H24C44 34 62 52 52 72C56 76 60 84 56 102Z");
        Part("M-20 52H20L13 102H-13Z", _dress.Trim);
        Part("M-7 18H7V30Q10 36 25 38Q18 56 0 58Q-18 56-25 38Q-10 36-7 30Z", _dress.Skin);
        Fill("M-7 20H7V31Q0 32-7 27Z", s_shade);
        Both(() =>
        {
            Part("M-25 36Q-18 55 0 57V63Q-24 62-32 38Z", s_white);
            Line("M-52 72Q-40 78-29 70M-41 46Q-47 58-43 72", 2, s_gold);
            Ball(-21.5f, 14, 3, s_gold);
        });
        // The necklace hangs in a parabola: the middle pearl is at y = 43, its neighbours at 41.4
        // and the outer ones at 36.6, 5 units apart in x.
        for (int i = -2; i <= 2; i++)
            Ball(5 * i, 43 - 1.6f * i * i, 2.7f, s_white);
        Head("M-20-16Q0-32 20-16V0C20 15 9 25 0 25S-20 15-20 0Z");
        Both(() => Line("M-14.5-2l-3-2.4M-13-4.6l-2-2.6", 1.3f));
        Line("M-1.5 8q1.5 1.6 3 0", 1.3f);
        Fill("M-6.5 14Q-3 11.6 0 13.2Q3 11.6 6.5 14Q0 22-6.5 14Z", s_lips);
        Line("M-3.4 15q3.4 1.6 6.8 0", 1, s_white);
        Part("M2-22C-4-12-14-9-22 1C-28-18-16-32 0-32S28-18 22 1C16-8 7-12 2-22Z", _dress.Hair);
        Line("M-20-14q4-9 12-11M-30 30q-3 8 2 13", 2, s_light);
        Crown("M-18-25L-25-44L-13-37L-11-49L-5-41L0-57L5-41L11-49L13-37L25-44L18-25Q0-31-18-25Z", (-25, -45), (0, -58), (25, -45));
        Ball(0, -35, 3.6f, _dress.Trim);
        // Stem, leaf and bloom are painted before the hand, which then appears to hold the stem.
        Line("M-44 86Q-50 60-51 30", 2.6f, new(0xFF1B7A45));
        Part("M-50 46Q-64 46-66 34Q-53 33-50 46Z", new(0xFF4CC46A));
        Ball(-51, 21, 10.5f, new(0xFFFF5C86));
        Line("M-51 21q4-1 2-4q-7-2-7 4q1 7 8 5q4-2 4-6", 1.4f, s_lips);
        Hand(-46, 76);
    }

    private void Jack()
    {
        Part("M-22-18C-32-4-31 14-25 21Q-20 24-14 19H14Q20 24 25 21C31 14 32-4 22-18Z", _dress.Hair);
        Robe("M-58 102C-60 62-50 38-18 32H18C50 38 60 62 58 102Z");
        // Recolours the right half for a two-coloured coat. It is a plain fill ending at x = 57,
        // just inside the robe's 58, so the outer outline stays visible.
        Fill("M0 33H18C50 38 59 62 57 102H0Z", _dress.Trim);
        Both(() =>
        {
            Part("M-26 35C-46 32-60 48-57 66Q-42 72-29 62Z", s_gold);
            Line("M-35 39Q-41 52-38 65M-45 42Q-52 54-48 66", 3.2f, _dress.Robe);
        });
        Part("M-7 18H7V34L0 42L-7 34Z", _dress.Skin);
        Both(() => Part("M-8 27L0 42L-13 53L-25 33Z", s_white));
        Ball(0, 52, 2.4f, s_gold);
        // The sword points upwards: blade, shade on its right half, grip, guard and pommel, with
        // the hand last so that it closes around the grip.
        Part("M-55 62V16L-50 5L-45 16V62Z", new(0xFFE6EEF8));
        Fill("M-50 7L-45.6 16V62H-50Z", s_shade);
        Part("M-53 66h6V90h-6Z", _dress.Hair);
        Part("M-63 60Q-50 64-37 60V66Q-50 70-63 66Z", s_gold);
        Ball(-50, 90, 4, s_gold);
        Hand(-50, 77);
        Head("M-20-18H20V2C20 16 10 25 0 25S-20 16-20 2Z");
        Line("M-1 3q4 4-1 6M-14-8q4-3 8-1M6-10q5-3 9 0", 1.5f);
        Part("M-7 14Q1 16 9 12Q6 21 0 20Q-5 19-7 14Z", s_white);
        Part("M-22-2C-25-12-24-22-20-24H22C25-16 24-8 21-3Q18-10 16-17Q8-12 2-13L4-18Q-6-11-16-13Z", _dress.Hair);
        // The feather precedes the cap, which hides its lower end.
        Part("M4-34C2-52 14-66 33-65C31-60 34-56 28-52C30-46 22-42 20-42C19-36 12-33 4-34Z", s_white);
        Line("M7-36Q14-54 28-61", 1.2f, s_line.Fade(0.45f));
        Part("M-24-20C-40-28-28-46-4-45C16-46 34-36 24-22Z", _dress.Robe);
        Line("M-26-32q6-8 18-9", 2.6f, s_light);
        Part("M-24-24Q0-32 24-27V-19Q0-24-23-16Z", _dress.Trim);
        Ball(13, -27, 5, s_gold);
    }

    private void Robe(string shape)
    {
        Part(shape, _dress.Robe);
        Fill("M24 60Q34 80 30 102H60V60ZM-24 60Q-34 80-30 102H-22Z", s_shade);
    }

    /// <summary>
    /// Paints the face that all three figures share. Beard, fringe and headgear must come after it.
    /// </summary>
    private void Head(string shape)
    {
        Part(shape, _dress.Skin);
        Fill("M19-16V2C19 14 11 23 2 24C12 16 16 4 14-16Z", s_shade.Fade(0.6f));
        Both(() => Dot(-13, 8, 4.4f, new(0x55FF5070)));
        // A loop instead of Both, because the pupils and glints are shifted to the left in both
        // eyes. Mirroring would make the figure squint and put the glints on opposite sides.
        foreach (float x in (ReadOnlySpan<float>)[-9.5f, 9.5f])
        {
            Dot(x, -1, 4.9f, s_white);
            Dot(x - 0.6f, -0.8f, 3.4f, s_line);
            Dot(x - 1.7f, -2.1f, 1.2f, s_white);
        }
        Both(() => Line("M-14.6-1.6Q-9.5-8.4-4.8-2.4", 1.5f));
    }

    private void Crown(string shape, params ReadOnlySpan<(float X, float Y)> pearls)
    {
        Part(shape, s_gold);
        using SKPath path = SKPath.ParseSvgPathData(shape);
        _canvas.Save();
        // Keeps the shade and the gleam inside the crown's outline. The clip is lifted before the
        // pearls, since they sit on the tips and stick out.
        _canvas.ClipPath(path, antialias: true);
        Fill("M0-60H40V0H12Z", new(0x59C86400));
        Line("M-22-40l4 12", 2.4f, s_light);
        _canvas.Restore();
        foreach ((float x, float y) in pearls)
            Ball(x, y, 3.6f, s_white);
    }

    private void Hand(float x, float y)
    {
        // SVG needs a point as decimal separator, so the text must not follow the user's culture.
        // The fist reaches from x - 7 to x + 8 and from y - 8 to y + 8; two short lines divide it
        // into fingers.
        Part(FormattableString.Invariant($"M{x - 7} {y - 3}q0-5 5-5h5q5 0 5 5v6q0 5-5 5h-5q-5 0-5-5Z"), _dress.Skin);
        Line(FormattableString.Invariant($"M{x - 7} {y - 2.5f}h7M{x - 7} {y + 2.5f}h7"), 1);
    }

    // Paints a symmetrical shape: runs paint for the left half, then again mirrored for the right half.
    private void Both(Action paint)
    {
        // Mirrors about x = 0, so shapes must be drawn relative to that axis. The second flip
        // cancels the first and leaves the canvas as it was.
        paint();
        _canvas.Scale(-1, 1);
        paint();
        _canvas.Scale(-1, 1);
    }

    private void Part(string shape, Color color)
    {
        // Fill first, as it would otherwise cover the inner half of the outline.
        Fill(shape, color);
        Line(shape, 1.5f);
    }

    private void Ball(float x, float y, float radius, Color color)
    {
        // A dark disc under a smaller coloured one leaves an outline 1.3 wide: radius 10.5 gives
        // discs of 11.2 and 9.9. The highlight sits to the upper left and grows with the radius.
        Dot(x, y, radius + 0.7f, s_line);
        Dot(x, y, radius - 0.6f, color);
        Dot(x - 0.35f * radius, y - 0.35f * radius, 0.28f * radius, s_light);
    }

    private void Dot(float x, float y, float radius, Color color)
    {
        (_paint.Style, _paint.Color) = (SKPaintStyle.Fill, color);
        _canvas.DrawCircle(x, y, radius, _paint);
    }

    private void Fill(string shape, Color color) => Draw(shape, SKPaintStyle.Fill, 0, color);

    /// <summary>
    /// Without a colour it uses the dark outline tone.
    /// </summary>
    private void Line(string shape, float width, Color? color = null) => Draw(shape, SKPaintStyle.Stroke, width, color ?? s_line);

    private void Draw(string shape, SKPaintStyle style, float width, Color color)
    {
        using SKPath path = SKPath.ParseSvgPathData(shape);
        _paint.Style = style;
        _paint.StrokeWidth = width;
        _paint.Color = color;
        _canvas.DrawPath(path, _paint);
    }

    /// <summary>
    /// One suit's colours. Ground fills the arch behind the figure, and Beard is used by King
    /// alone.
    /// </summary>
    private sealed record Dress(Color Robe, Color Trim, Color Skin, Color Hair, Color Beard, Color Ground);
}
