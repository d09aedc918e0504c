// The fair at night behind the board: a wheel that turns, tents, and clouds that pass.
namespace Orvel.Games.Plinko;

internal static class PlinkoWorld
{
    /// <summary>Where the ground begins, from the top of the canvas: the control panel covers what lies below.</summary>
    private const float Horizon = 1150;

    private static readonly Color s_far = new(0xFF4B2AA0), s_steel = new(0xFF9468E0), s_bulb = new(0xFFFFD98A);

    private static readonly Picture s_ground = Picture.From(Units.CanvasWidth, Units.CanvasHeight, PaintGround, "plinko-world");
    private static readonly Picture s_rims = Picture.From(520, 520, static (canvas, width, height) =>
    {
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 9, Color = s_steel };
        canvas.DrawCircle(260, 260, 205, paint);
        paint.StrokeWidth = 5;
        canvas.DrawCircle(260, 260, 168, paint);
        canvas.DrawCircle(260, 260, 22, paint);
    }, "plinko-wheel");
    private static readonly Picture s_cloud = Landscape.Cloud(new(0x666F4BD8));

    public static SceneObject Build() => new SceneObject("Fair")
    {
        Children =
        {
            new SceneObject("Sky") { Components = { new Image(s_ground) { KeepAspect = false } } }.Stretch(),
            Cloud(-300, 300, 1, 9), Cloud(420, 470, 0.7f, 6), Cloud(-700, 620, 0.85f, -5),
            new SceneObject("Wheel") { Size = new Vector2(520), Components = { new Image(s_rims), new BigWheel() } }.Top(Horizon - 560, 470),
            new SceneObject("Glints") { Size = new Vector2(1700, 640), Components = { new Sparkles { Count = 7, Size = 26, Color = new(0xB0FFFFFF) } } }.Top(150),
        },
    }.Stretch();

    private static SceneObject Cloud(float x, float y, float scale, float speed) =>
        new SceneObject("Cloud") { Size = scale * s_cloud.Size, Components = { new Image(s_cloud) } }.Top(y, x).Drifting(speed);

    private static void PaintGround(SKCanvas canvas, float width, float height)
    {
        float horizon = Horizon / Units.CanvasHeight;
        Landscape.Sky(canvas, width, height, [0, 0.3f, 0.5f, horizon, horizon + 0.01f, 1], new(0xFF1C0F63), new(0xFF341A8C), new(0xFF5427A8), new(0xFF8A3DB4), new(0xFF241063), new(0xFF120A3D));
        Landscape.Stars(canvas, width, 0.5f * height, (int)(width / 9), 7);
        Landscape.Glow(canvas, width / 2, 620, 640, new(0x669A5CFF));
        Landscape.Hills(canvas, width, Horizon - 150, height, 46, 900, new(0xFF5A2FAE), 0.3f);
        Landscape.Hills(canvas, width, Horizon - 70, height, 30, 640, new(0xFF40209A), 0.1f);
        canvas.Save();
        canvas.Translate(width / 2, 0);
        Landscape.Moon(canvas, -1080, 300, 92, new(0x55FFD9F0));
        PaintCoaster(canvas);
        (float X, float Y) last = (550, 810);
        foreach ((float x, float top, float size) in new[] { (860f, 900f, 200f), (1090, 830, 290), (1370, 920, 190), (1600, 850, 270), (1880, 900, 210), (2120, 840, 280) })
        {
            Tent(canvas, x, top, size, Horizon - top);
            Tent(canvas, -x - 60, top + 20, size, Horizon - top - 20);
            Landscape.Bulbs(canvas, last, (x, top), s_bulb);
            Landscape.Bulbs(canvas, (-last.X - 60, last.Y + 20), (-x - 60, top + 20), s_bulb);
            last = (x, top);
        }
        // What a narrow window shows beside the booth: a tent and the stand of the wheel.
        Tent(canvas, -610, 830, 320, 320);
        using var steel = new SKPaint { IsAntialias = true, Color = s_steel };
        canvas.DrawPolygon(steel, (470, 850), (370, 1200), (396, 1200), (470, 900), (544, 1200), (570, 1200));
        canvas.Restore();
        Landscape.Hills(canvas, width, Horizon + 24, height, 12, 800, new(0xFF1F0E59));
        canvas.Save();
        canvas.Translate(width / 2, 0);
        PaintSquare(canvas, width / 2);
        canvas.Restore();
    }

    // A track on its posts, far behind the tents at both sides of a wide window.
    private static void PaintCoaster(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = s_far.Mix(new(0xFF8A3DB4), 0.25f), StrokeWidth = 5 };
        foreach (int side in new[] { -1, 1 })
        {
            float last = Track(700);
            for (float x = 720; x < 2300; x += 20)
            {
                float y = Track(x);
                paint.StrokeWidth = 9;
                canvas.DrawLine(side * (x - 20), last, side * x, y, paint);
                paint.StrokeWidth = 4;
                if (x % 60 == 0)
                    canvas.DrawLine(side * x, y, side * x, Horizon, paint);
                last = y;
            }
        }

        static float Track(float x) => 860 - 130 * MathF.Sin(x / 150) - 60 * MathF.Sin(x / 67 + 1);
    }

    // The square before the tents, which only wide windows show: lamps, people and trees, the larger the nearer.
    private static void PaintSquare(SKCanvas canvas, float half)
    {
        if (half < 620)
            return;
        var random = new Random(5);
        using var paint = new SKPaint { IsAntialias = true };
        for (float y = Horizon + 40; y < Units.CanvasHeight + 260; y += 9)
        {
            float near = (y - Horizon) / (Units.CanvasHeight - Horizon), size = 0.35f + 1.1f * near;
            float x = (620 + random.NextSingle() * (half - 540)) * (random.Next(2) == 0 ? -1 : 1);
            int kind = random.Next(12);
            if (kind == 0)
                Landscape.Lamp(canvas, x, y, size, new(0xFF140840), s_bulb);
            else if (kind == 1)
                Landscape.Tree(canvas, x, y, size, new(0xFF150943), new(0xFF241064), new(0xFF33197C));
            else if (kind < 9)
                Person(canvas, paint, x, y, size, random);
        }
    }

    private static void Person(SKCanvas canvas, SKPaint paint, float x, float y, float size, Random random)
    {
        Color[] coats = [new(0xFF3B2190), new(0xFF4C2AA6), new(0xFF6A2F8E), new(0xFF2C1678)];
        float height = size * (74 + 22 * random.NextSingle());
        paint.Color = new(0x50080320);
        canvas.DrawOval(x, y, 24 * size, 7 * size, paint);
        paint.Color = coats[random.Next(coats.Length)];
        canvas.DrawRoundRect(x - 16 * size, y - 0.72f * height, 32 * size, 0.72f * height, 15 * size, 15 * size, paint);
        paint.Color = new(0xFFB07AA8);
        canvas.DrawCircle(x, y - 0.86f * height, 12 * size, paint);
        if (random.Next(5) != 0)
            return;
        // A balloon.
        paint.Color = new(0x80D8C8FF);
        canvas.DrawRect(x + 20 * size, y - height - 60 * size, 1.5f * size, 70 * size, paint);
        paint.Color = random.Next(2) == 0 ? new(0xFFD0527E) : new(0xFFE0A040);
        canvas.DrawOval(x + 20 * size, y - height - 78 * size, 17 * size, 21 * size, paint);
    }

    private static void Tent(SKCanvas canvas, float x, float top, float width, float height)
    {
        using var paint = new SKPaint { IsAntialias = true };
        float eave = top + 0.45f * height, half = width / 2, bottom = top + height + 60;
        const int stripes = 6;
        for (int i = 0; i < stripes; i++)
        {
            float left = x - half + i * width / stripes, right = left + width / stripes;
            paint.Color = i % 2 == 0 ? new(0xFFC4407F) : new(0xFFB99AE0);
            canvas.DrawPolygon(paint, (x, top), (left, eave), (right, eave));
            paint.Color = i % 2 == 0 ? new(0xFF7E2A70) : new(0xFF6E56AE);
            canvas.DrawRect(0.92f * (left - x) + x, eave, 0.92f * width / stripes + 0.5f, bottom - eave, paint);
            paint.Color = i % 2 == 0 ? new(0xFFD8558E) : new(0xFFCDB2EC);
            canvas.DrawCircle((left + right) / 2, eave, width / stripes / 2, paint);
        }
        Landscape.Glow(canvas, x, top + height - 20, 0.45f * width, new(0x80FFB04A));
        paint.Color = new(0xFFFFCF7A);
        canvas.DrawPolygon(paint, (x, eave + 30), (x - 0.12f * width, bottom), (x + 0.12f * width, bottom));
        paint.Color = new(0xFFFFC52E);
        canvas.DrawPolygon(paint, (x, top - 44), (x + 34, top - 32), (x, top - 20));
        canvas.DrawRect(x - 2, top - 46, 4, 50, paint);
    }

    // Drawn as lines and dots: turning an image would cost several times as much.
    private sealed class BigWheel : Graphic
    {
        private const int Cabins = 10;

        private static readonly SKPaint s_paint = new() { IsAntialias = true };
        private float _turn;

        protected override void OnUpdate()
        {
            _turn = (_turn + 0.07f * Time.RealDelta) % MathF.Tau;
            Changed();
        }

        protected override void Paint(SKCanvas canvas, float width, float height)
        {
            s_paint.StrokeWidth = 5;
            for (int i = 0; i < Cabins; i++)
            {
                (float sin, float cos) = MathF.SinCos(_turn + i * MathF.Tau / Cabins);
                s_paint.Color = s_steel;
                canvas.DrawLine(260, 260, 260 + 205 * cos, 260 + 205 * sin, s_paint);
                s_paint.Color = i % 2 == 0 ? new(0xFFD8558E) : new(0xFF4F8FE8);
                canvas.DrawRoundRect(238 + 205 * cos, 258 + 205 * sin, 44, 46, 14, 14, s_paint);
                s_paint.Color = s_bulb;
                canvas.DrawRect(246 + 205 * cos, 268 + 205 * sin, 28, 13, s_paint);
                (sin, cos) = MathF.SinCos(_turn + (i + 0.5f) * MathF.Tau / Cabins);
                canvas.DrawCircle(260 + 205 * cos, 260 + 205 * sin, 5, s_paint);
            }
        }
    }
}
