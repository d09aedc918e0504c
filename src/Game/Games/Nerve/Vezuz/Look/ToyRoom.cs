// Background of Vezuz: a nursery with striped wallpaper, a window and moving toys.
using static Orvel.Games.Nerve.Vezuz.VezuzArt;

namespace Orvel.Games.Nerve.Vezuz;

/// <summary>
/// Builds the room in two layers: a still picture of wall, floor and distant toys, and moving toys
/// pinned in front of it. PaintRoom takes its size and floor line as arguments, so the poster can
/// paint the same room in another shape.
/// </summary>
internal static class ToyRoom
{
    /// <summary>The line between wall and floor, as a share of the screen's height from the bottom.</summary>
    private const float Floor = 0.48f;

    private const float Wainscot = 170, Stripe = 90;

    /// <summary>
    /// Floor counts from the bottom but PaintRoom wants the distance from the top, hence 1 - Floor.
    /// PinToFloor uses the same constant, so the pinned toys keep their place relative to the
    /// painted floor.
    /// </summary>
    private static readonly Picture s_room = Picture.From(Units.CanvasWidth, Units.CanvasHeight,
        static (canvas, width, height) => PaintRoom(canvas, width, height, height * (1 - Floor)), "vezuz-room");

    public static SceneObject Build() => new SceneObject("ToyRoom").With(
        Make.Backdrop(s_room),
        Part("mobile").Swinging(pivot: new(0.5f, 1), degrees: 3, seconds: 2.6f).Pin(0.5f, 1, -900, 6),
        PinToFloor(Part("train"), -700, -30).Drifting(46),
        // These toys are added after the train, so that the train passes behind them.
        PinToFloor(Part("teddy", 1.15f), -900, -100),
        PinToFloor(Part("rings", 1.1f), -1380, -90),
        PinToFloor(Part("tent"), 1390, 220),
        PinToFloor(Part("horse").Swinging(pivot: new(0.5f, 0.02f), degrees: 5, seconds: 1.3f), 900, -400)).Stretch();

    /// <summary>
    /// Here floor is the distance from the top edge in canvas units, not a share like the constant
    /// Floor.
    /// </summary>
    public static void PaintRoom(SKCanvas canvas, float width, float height, float floor, bool hasWindow = true)
    {
        float floorShare = floor / height;
        float halfWidth = width / 2;
        // The same share appears twice, so the wall's colours end and the floor's begin at a hard
        // edge instead of blending.
        Landscape.Sky(canvas, width, height, [0, floorShare, floorShare, 1], new(0xFFF9A8CF), new(0xFFFFDDE6), new(0xFFE2A672), new(0xFFF8D29E));
        canvas.Save();
        // From here on the origin is the middle of the line between wall and floor: negative y is
        // on the wall, positive y on the floor.
        canvas.Translate(halfWidth, floor);
        PaintWall(canvas, halfWidth, floor);
        PaintFloor(canvas, halfWidth, height - floor);
        if (hasWindow)
            PaintWindow(canvas);
        // These toys stand up to 2020 units from the middle, so they are left out unless the
        // picture is clearly wider than the canvas.
        if (width > Units.CanvasWidth + 100)
            PaintToys(canvas);
        canvas.Restore();
    }

    private static SceneObject PinToFloor(SceneObject toy, float x, float y) => toy.Pin(0.5f, Floor, x, y);

    private static void PaintWall(SKCanvas canvas, float halfWidth, float height)
    {
        // Starts at a multiple of 180 at or beyond the left edge, so the stripes keep their place
        // around the middle at any width. A half width of 400 gives -540.
        float first = -MathF.Ceiling(halfWidth / (2 * Stripe)) * 2 * Stripe;
        for (float x = first; x < halfWidth; x += 2 * Stripe)
        {
            canvas.Box(x, -height, Stripe, height, new(0x38FFFFFF));
            // The dots run up the middle of the gap between two stripes: the stripe covers 0 to
            // 90, the gap 90 to 180, and the dot is at 135.
            for (float y = Wainscot + 60; y < height; y += 110)
                canvas.Disc(x + 1.5f * Stripe, -y, 9, new(0x70FFFFFF));
        }
        // The order matters from here: the rails and the skirting board cover the ends of the
        // wainscot's grooves.
        Band(-Wainscot, Wainscot, 0xFF9FE3D4);
        Band(-Wainscot, 26, 0xFF7CCFC0);
        for (float x = first; x < halfWidth; x += Stripe / 1.5f)
            canvas.Box(x, -Wainscot, 5, Wainscot, new(0xFF7CCFC0));
        Band(-Wainscot - 14, 26, 0xFFFFFFFF);
        Band(-38, 38, 0xFFFFF6F2);
        Band(-38, 7, 0xFFFFFFFF);
        // A translucent shadow below the wall line. It stays visible because the floorboards
        // painted later are nearly transparent.
        Band(0, 16, 0x38803A1E);

        void Band(float top, float thickness, uint color) => canvas.Box(-halfWidth, top, 2 * halfWidth, thickness, new(color));
    }

    private static void PaintWindow(SKCanvas canvas)
    {
        canvas.DrawStanding(Of("window"), 290, -330);
        // Soften the window, so that the multiplier stands out in front of it.
        Landscape.Glow(canvas, 270, -480, 420, new(0xC8FFF4F0));
    }

    // Paints floorboards that get wider towards the viewer, with a patch of sunlight on them.
    private static void PaintFloor(SKCanvas canvas, float halfWidth, float depth)
    {
        using var paint = new SKPaint { IsAntialias = true, StrokeWidth = 4 };
        int row = 0;
        // The rows are 44, 51.5, 60.2 and so on deep, each 17% deeper than the one before.
        for (float y = 0, step = 44; y < depth; y += step, step *= 1.17f, row++)
        {
            float length = 9 * step;
            // Starts two planks early: one makes up for the cast, which rounds towards zero, and
            // one for the row's shift to the right.
            for (int plank = (int)(-halfWidth / length) - 2; plank * length < halfWidth; plank++)
            {
                // Shifts each row by a part of a plank, so that the joints don't line up. Row 3
                // gives 1.11 % 1, a shift of 0.11 plank.
                float x = (plank + row * 0.37f % 1) * length;
                // The alpha is 0, 9, 18 or 27, worked out from plank and row so that it is the
                // same at each painting. Neighbours in a row differ: in row 0, plank 0 gets 0 and
                // plank 1 gets 27.
                paint.Color = new Color(0xFFB8733C).WithAlpha((byte)(Math.Abs(plank * 7 + row * 5) % 4 * 9));
                canvas.DrawRect(x, y, length, step, paint);
                paint.Color = new Color(0x70B8733C);
                canvas.DrawLine(x, y, x, y + step, paint);
            }
            canvas.DrawLine(-halfWidth, y, halfWidth, y, paint);
        }
        canvas.Save();
        // Flattens the round glow into an ellipse lying on the floor, and brings its centre from y
        // 800 to 280.
        canvas.Scale(1, 0.35f);
        Landscape.Glow(canvas, 700, 800, 760, new(0x80FFFBE0));
        canvas.Restore();
    }

    private static void PaintToys(SKCanvas canvas)
    {
        Landscape.Glow(canvas, -1000, -500, 600, new(0x50FFFFFF));
        canvas.DrawStanding(Of("shelf"), 1000, -420);
        canvas.DrawStanding(Of("picture"), -1440, -440);
        canvas.DrawStanding(Of("blocks"), -1180, 720, 1.5f);
        canvas.DrawStanding(Of("drum"), 1300, 760, 1.3f);
        canvas.DrawStanding(Of("window"), -2000, -330);
        canvas.DrawStanding(Of("picture"), 2020, -440);
        canvas.DrawStanding(Of("teddy"), 2020, 480, -0.9f);
        canvas.DrawStanding(Of("drum"), -1950, 420);
    }
}
