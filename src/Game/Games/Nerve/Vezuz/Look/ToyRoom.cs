// A nursery on a bright morning: striped wallpaper, a window, and toys that never quite keep still.
using static Orvel.Games.Nerve.Vezuz.VezuzArt;

namespace Orvel.Games.Nerve.Vezuz;

internal static class ToyRoom
{
    /// <summary>Where the wall meets the floor, as a share of the window's height. All heights count from it.</summary>
    private const float Floor = 0.48f;

    private const float Wainscot = 170, Stripe = 90;

    private static readonly Picture s_room = Picture.From(Units.CanvasWidth, Units.CanvasHeight, static (canvas, width, height) => PaintRoom(canvas, width, height, height * (1 - Floor)), "vezuz-room");

    public static SceneObject Build() => new SceneObject("ToyRoom").With(
        Make.Backdrop(s_room),
        Part("mobile").Swinging(pivot: new(0.5f, 1), degrees: 3, seconds: 2.6f).Pin(0.5f, 1, -900, 6),
        Over(Part("train"), -700, -30).Drifting(46),
        // These stand in front of the train's way.
        Over(Part("teddy", 1.15f), -900, -100), Over(Part("rings", 1.1f), -1380, -90), Over(Part("tent"), 1390, 220),
        Over(Part("horse").Swinging(pivot: new(0.5f, 0.02f), degrees: 5, seconds: 1.3f), 900, -400)).Stretch();

    public static void PaintRoom(SKCanvas canvas, float width, float height, float floor, bool hasWindow = true)
    {
        float at = floor / height, reach = width / 2;
        Landscape.Sky(canvas, width, height, [0, at, at, 1], new(0xFFF9A8CF), new(0xFFFFDDE6), new(0xFFE2A672), new(0xFFF8D29E));
        canvas.Save();
        canvas.Translate(reach, floor);
        PaintWall(canvas, reach, floor);
        PaintFloor(canvas, reach, height - floor);
        if (hasWindow)
            PaintWindow(canvas);
        if (width > Units.CanvasWidth + 100)
            PaintToys(canvas);
        canvas.Restore();
    }

    private static SceneObject Over(SceneObject one, float x, float y) => one.Pin(0.5f, Floor, x, y);

    private static void PaintWall(SKCanvas canvas, float reach, float height)
    {
        float first = -MathF.Ceiling(reach / (2 * Stripe)) * 2 * Stripe;
        for (float x = first; x < reach; x += 2 * Stripe)
        {
            canvas.Box(x, -height, Stripe, height, new(0x38FFFFFF));
            for (float y = Wainscot + 60; y < height; y += 110)
                canvas.Disc(x + 1.5f * Stripe, -y, 9, new(0x70FFFFFF));
        }
        Band(-Wainscot, Wainscot, 0xFF9FE3D4);
        Band(-Wainscot, 26, 0xFF7CCFC0);
        for (float x = first; x < reach; x += Stripe / 1.5f)
            canvas.Box(x, -Wainscot, 5, Wainscot, new(0xFF7CCFC0));
        Band(-Wainscot - 14, 26, 0xFFFFFFFF);
        Band(-38, 38, 0xFFFFF6F2);
        Band(-38, 7, 0xFFFFFFFF);
        Band(0, 16, 0x38803A1E);

        void Band(float top, float thickness, uint color) => canvas.Box(-reach, top, 2 * reach, thickness, new(color));
    }

    // The light blurs it, so that garland and number stand out before it.
    private static void PaintWindow(SKCanvas canvas)
    {
        canvas.Stand(Of("window"), 290, -330);
        Landscape.Glow(canvas, 270, -480, 420, new(0xC8FFF4F0));
    }

    // The boards get wider towards the player, and the sun lies on them.
    private static void PaintFloor(SKCanvas canvas, float reach, float depth)
    {
        using var paint = new SKPaint { IsAntialias = true, StrokeWidth = 4 };
        int row = 0;
        for (float y = 0, step = 44; y < depth; y += step, step *= 1.17f, row++)
        {
            float length = 9 * step;
            for (int plank = (int)(-reach / length) - 2; plank * length < reach; plank++)
            {
                float x = (plank + row * 0.37f % 1) * length;
                paint.Color = new Color(0xFFB8733C).WithAlpha((byte)(Math.Abs(plank * 7 + row * 5) % 4 * 9));
                canvas.DrawRect(x, y, length, step, paint);
                paint.Color = new Color(0x70B8733C);
                canvas.DrawLine(x, y, x, y + step, paint);
            }
            canvas.DrawLine(-reach, y, reach, y, paint);
        }
        canvas.Save();
        canvas.Scale(1, 0.35f);
        Landscape.Glow(canvas, 700, 800, 760, new(0x80FFFBE0));
        canvas.Restore();
    }

    private static void PaintToys(SKCanvas canvas)
    {
        Landscape.Glow(canvas, -1000, -500, 600, new(0x50FFFFFF));
        canvas.Stand(Of("shelf"), 1000, -420);
        canvas.Stand(Of("picture"), -1440, -440);
        canvas.Stand(Of("blocks"), -1180, 720, 1.5f);
        canvas.Stand(Of("drum"), 1300, 760, 1.3f);
        canvas.Stand(Of("window"), -2000, -330);
        canvas.Stand(Of("picture"), 2020, -440);
        canvas.Stand(Of("teddy"), 2020, 480, -0.9f);
        canvas.Stand(Of("drum"), -1950, 420);
    }
}
