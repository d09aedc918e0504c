// Background of Penalty Shoot: a floodlit stadium at dusk, with stands, advertising boards and the pitch.
using static Orvel.Games.Quick.PenaltyShoot.PenaltyArt;

namespace Orvel.Games.Quick.PenaltyShoot;

/// <summary>
/// Scene heights count upwards from the goal line, while the painters' y runs down from the top
/// edge of their picture. Build places the pictures, the crowd and the lamps under "Ground", whose
/// own y is the goal line, so moving that one object moves the whole stadium.
/// </summary>
internal static class Stadium
{
    /// <summary>Heights above the goal line: the lower and upper edge of the advertising boards, and the roof.</summary>
    public const float BoardsFoot = 62, BoardsTop = 138, Roof = 620;

    /// <summary>
    /// With these heights, the stands reach from 62 to 1462 above the goal line and the pitch from
    /// 138 down to -1562. They overlap by 76 units, the height of the advertising boards.
    /// </summary>
    private const float SkyHeight = 1400, PitchHeight = 1700;

    /// <summary>
    /// Painted at the canvas width; Build turns KeepAspect off, so the image fills its object even
    /// where the widths differ.
    /// </summary>
    private static readonly Picture s_stands = Picture.From(Units.CanvasWidth, SkyHeight, PaintStands, "penalty-stands");
    private static readonly Picture s_pitch = Picture.From(Units.CanvasWidth, PitchHeight, PaintPitch, "penalty-pitch");

    /// <param name="goalLine">Foot of the goal; the stadium moves up and down with it.</param>
    public static SceneObject Build(SceneObject goalLine) => new SceneObject("Stadium").With(
        Across("Ground", 0, 0).With(new Follower(goalLine)).With(
            Across("Stands", BoardsFoot, SkyHeight).With(new Image(s_stands) { KeepAspect = false }),
            Crowd.Build(Across("Crowd", BoardsTop, 0)),
            Lamp(-478), Lamp(478),
            Across("Pitch", BoardsTop - PitchHeight, PitchHeight).With(new Image(s_pitch) { KeepAspect = false })));

    /// <summary>Paints the sky, the floodlights and the roofed stands without their crowd, down to the advertising boards' bottom edge.</summary>
    public static void PaintStands(SKCanvas canvas, float width, float height)
    {
        // The bottom edge of this picture lies at BoardsFoot, not at the goal line, so BoardsFoot
        // is added back. At a height of 1400 the roof comes to y = 842, which is 558 above the
        // bottom edge and so 620 above the goal line.
        float roof = height - Roof + BoardsFoot, middle = width / 2;
        // The stop at the roof appears twice, so the colour jumps there from the glowing horizon
        // to the dark stands instead of blending. Math.Max keeps the second stop from going below
        // 0 when the roof is less than 330 from the top.
        Landscape.Sky(
            canvas, width, height,
            [0, Math.Max(0, roof - 330) / height, roof / height, roof / height, 1],
            new(0xFF040B26), new(0xFF0A2358), new(0xFF1E6AA0), new(0xFF0A1436), new(0xFF1A2F66));
        Landscape.Stars(canvas, width, Math.Max(1, roof - 120), (int)(width / 14), 5);
        // Places masts in pairs at 900, 1660 and so on from the middle. The loop runs 300 past the
        // edge, because the glow of a mast outside the picture still reaches into it.
        for (float x = 900; x < middle + 300; x += 760)
        {
            foreach (float mast in (float[])[middle - x, middle + x])
            {
                // The wide glow goes behind the mast and the small bright one over it, so this
                // order matters.
                Landscape.Glow(canvas, mast, roof - 110, 380, new(0x8CBFE6FF));
                canvas.DrawStanding(Named("floodlight"), mast, roof + 170, 0.8f);
                Landscape.Glow(canvas, mast, roof - 112, 130, new(0x99FFFBE0));
            }
        }
        canvas.Box(0, roof, width, 130, new(0xFF0A1436));
        // The start is chosen so that a gable's peak falls on the middle and the first gable
        // begins left of the edge. With middle = 1000 it is 100 - 270 = -170, which puts the peaks
        // at -80, 100, 280 and on to 1000.
        for (float x = middle % 180 - 270; x < width; x += 180)
        {
            canvas.Polygon(new(0xFF8FB0DE), (x, roof + 4), (x + 90, roof - 34), (x + 180, roof + 4));
            // Darkens the right half of the gable just drawn, so it must follow the full triangle.
            canvas.Polygon(new(0xFF5478B4), (x + 90, roof + 4), (x + 90, roof - 34), (x + 180, roof + 4));
        }
        // Drawn last to cover the feet of the gables, which reach 4 units below the roof's edge.
        canvas.Box(0, roof, width, 14, new(0xFF2A4A8C));
    }

    /// <summary>Paints the advertising boards and the grass in front, from the boards' top edge downwards.</summary>
    public static void PaintPitch(SKCanvas canvas, float width, float height)
    {
        // A height h above the goal line lies at y = BoardsTop - h here: the boards' foot at 76
        // and the goal line itself at 138.
        const float Grass = BoardsTop - BoardsFoot;
        float halfWidth = width / 2;
        Landscape.Sky(canvas, width, height, [0, 0.2f, 0.45f, 1], new(0xFF1C8438), new(0xFF43B843), new(0xFF2A963A), new(0xFF0E5028));
        canvas.Save();
        // Puts x = 0 in the middle, so that the markings and props keep their distance from the
        // goal at any width.
        canvas.Translate(halfWidth, 0);
        using var paint = new SKPaint { IsAntialias = true, Color = new(0x1F04381C) };
        // Stripes and gaps grow towards the viewer for perspective. The step uses the old stripe
        // height before it grows: y = 98 with height 30, then y = 164 with height 42.6.
        for (float y = Grass + 22, stripe = 30; y < height; y += 2.2f * stripe, stripe *= 1.42f)
            canvas.DrawRect(-halfWidth, y, width, stripe, paint);
        PaintTufts(canvas, halfWidth, height);
        PaintLight(canvas, halfWidth);
        // The lines come after the light, which would otherwise tint and darken them.
        paint.Color = new(0xD9F2FFF0);
        paint.StrokeWidth = 9;
        canvas.DrawLine(-halfWidth, BoardsTop, halfWidth, BoardsTop, paint);
        // Without the stroke style, DrawPath would fill the penalty area instead of outlining it.
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = 14;
        // Two separate strokes: the area's sides and front, left open at the goal line, and the
        // arc. The arc's control point is at 1200, so the curve itself reaches down only to (808 +
        // 1200) / 2 = 1004.
        using (SKPath box = SKPath.ParseSvgPathData($"M-1120 {BoardsTop + 5}L-1640 800H1640L1120 {BoardsTop + 5}M-760 808Q0 1200 760 808"))
            canvas.DrawPath(box, paint);
        PaintBoards(canvas, halfWidth, Grass);
        foreach (float side in (float[])[-1, 1])
        {
            canvas.DrawStanding(Named("camera"), 860 * side, BoardsTop - 14, 0.62f * side);
            canvas.DrawStanding(Named("corner-flag"), 1560 * side, BoardsTop + 10, 0.52f * side);
        }
        canvas.DrawStanding(Named("cones"), -1060, 1060, 1.5f);
        canvas.DrawStanding(Named("cones"), 1900, 560, -1);
        canvas.DrawStanding(Named("kit"), 1130, 1110, 1.35f);
        canvas.DrawStanding(Named("kit"), -1900, 520, -0.85f);
        canvas.Restore();
    }

    // Lamps on the roof, for narrow game windows that cut off the floodlight masts.
    private static SceneObject Lamp(float x) => Part("lamps").At(x, Roof - 70);

    /// <summary>
    /// Spans the parent's full width, with its bottom edge y above the parent's middle. "Ground"
    /// has no height, so for its children that middle is the goal line.
    /// </summary>
    private static SceneObject Across(string name, float y, float height) => new(name)
    {
        AnchorMin = new(0, 0.5f), AnchorMax = new(1, 0.5f), Pivot = new(0.5f, 0),
        Size = new Vector2(0, height), Position = new Vector2(0, y),
    };

    // Brightens the grass around the penalty spot and darkens the rest.
    private static void PaintLight(SKCanvas canvas, float halfWidth)
    {
        // Undoes the shift and the scale on return, as the caller goes on drawing in unscaled
        // coordinates.
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.Translate(0, 330);
        // Flattens the circle of radius 2400 into an ellipse 1080 high. Both colours at stop 0.36
        // are fully transparent, so the change from light to shade doesn't show.
        canvas.Scale(1, 0.45f);
        using SKShader light = SKShader.CreateRadialGradient(
            default, 2400,
            [new(0x40F0FF9A), new(0x00F0FF9A), new(0x00042238), new(0xA6042238)],
            [0, 0.36f, 0.36f, 1],
            SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = light };
        // Dividing by 0.45 cancels the scale: the rectangle starts at y = 0 of the picture and is
        // PitchHeight high.
        canvas.DrawRect(-halfWidth, -330 / 0.45f, 2 * halfWidth, PitchHeight / 0.45f, paint);
    }

    private static void PaintTufts(SKCanvas canvas, float halfWidth, float height)
    {
        // The fixed seed gives the same tufts at each painting; changing the order of the random
        // calls below would move them.
        var random = new Random(7);
        for (int i = 0; i < halfWidth / 4; i++)
        {
            float x = halfWidth * (2 * random.NextSingle() - 1);
            // The product of two random numbers averages 1/4, which crowds the tufts towards the
            // far end of the pitch, where they are also smaller.
            float y = 160 + (height - 160) * random.NextSingle() * random.NextSingle();
            float size = 6 + y / 50;
            Color grass = i % 2 == 0 ? new(0x59B4F57A) : new(0x40064A1E);
            for (int blade = -1; blade <= 1; blade++)
                canvas.Line(x + 0.35f * size * blade, y, x + 0.7f * size * blade, y - size, grass, size / 4);
        }
    }

    private static void PaintBoards(SKCanvas canvas, float halfWidth, float height)
    {
        const float Length = 300;
        (Color Color, string Sign)[] boards = [(new(0xFF1F6FE0), "gem"), (new(0xFFE0344E), "star"), (new(0xFF6A45EA), "crown")];
        canvas.Box(-halfWidth, height, 2 * halfWidth, 12, new(0x5903200E));
        canvas.Box(-halfWidth, 0, 2 * halfWidth, height, Navy);
        // Board i is centred on i * Length, so board 0 stands in the middle. For halfWidth = 1000,
        // i runs from -4 to 3; the outermost boards may lie partly or wholly outside the picture.
        for (int i = -(int)(halfWidth / Length) - 1; i * Length - Length / 2 < halfWidth; i++)
        {
            (Color color, string sign) = boards[Math.Abs(i) % boards.Length];
            canvas.Box((i - 0.5f) * Length + 4, 6, Length - 8, height - 12, color, 8);
            canvas.Box((i - 0.5f) * Length + 10, 10, Length - 20, 22, new(0x33FFFFFF), 6);
            // Dividing 48 by the picture's height below draws each sign 48 units high, whatever
            // its own size.
            Picture picture = Picture.Named(sign);
            for (int copy = -1; copy <= 1; copy++)
                canvas.DrawStanding(picture, i * Length + 84 * copy, height - 14, 48 / picture.Size.Y);
        }
    }

    private sealed class Follower(SceneObject goalLine) : Component
    {
        /// <summary>
        /// Takes over only the height of the goal line, converted to the parent's coordinates, and
        /// keeps x at 0. The late update lets the goal line move first within the frame.
        /// </summary>
        protected override void OnLateUpdate() => Object.Position = new Vector2(0, Object.Parent!.ToLocal(goalLine.WorldPosition).Y);
    }
}
