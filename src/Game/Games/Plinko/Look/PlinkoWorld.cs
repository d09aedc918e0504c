// The fair at night behind the board: a Ferris wheel, tents and fireworks.
using Orvel.App.Models;

namespace Orvel.Games.Plinko;

/// <summary>
/// The still parts are painted into one picture by PaintGround; clouds, fireworks, the wheel and
/// the glints are separate objects in Build, so that they can move without repainting the ground.
/// Most x positions count from the middle of the canvas, and y grows downwards.
/// </summary>
internal static class PlinkoWorld
{
    /// <summary>Y position of the horizon, from the top of the canvas.</summary>
    private const float Horizon = 1150;

    /// <summary>
    /// Centre of the wheel. Build places the turning wheel here and PaintGround starts the posts
    /// here, so both move together when these numbers change.
    /// </summary>
    private const float WheelX = 452, WheelY = 690;

    private static readonly Color s_far = new(0xFF4B2AA0), s_steel = new(0xFF9468E0), s_bulb = new(0xFFFFD98A);

    // Attractions on the fairground; positions are relative to the middle of the canvas's top edge.
    private static readonly (string Name, float X, float Y, float Scale)[] s_attractions =
        [
            ("balloon", 1020, 640, 0.75f), ("striker", -1900, 1560, 1), ("carousel", -1260, 1640, 1.05f),
            ("stall", 1280, 1620, 1), ("cart", -770, 1870, 0.95f), ("bear", 800, 1870, 0.95f),
        ];

    /// <summary>
    /// Static fields are set from top to bottom, so the colours and attractions that PaintGround
    /// reads must stay above this line.
    /// </summary>
    private static readonly Picture s_ground = Picture.From(Units.CanvasWidth, Units.CanvasHeight, PaintGround, "plinko-world");
    private static readonly Picture s_cloud = Landscape.Cloud(new(0x666F4BD8));

    public static SceneObject Build() => new SceneObject("Fair")
    {
        Children =
        {
            new SceneObject("Sky") { Components = { new Image(s_ground) { KeepAspect = false } } }.Stretch(),
            Cloud(-300, 300, 1, 9), Cloud(420, 470, 0.7f, 6), Cloud(-700, 620, 0.85f, -5),
            Firework(-1350, 330, 0xFFFF7FB0, 0), Firework(1240, 300, 0xFFFFD84D, 1.1f), Firework(1540, 500, 0xFF6FE0FF, 2.3f),
            Firework(-1950, 420, 0xFFFFD84D, 1.7f), Firework(2000, 330, 0xFFFF7FB0, 0.5f),
            BigWheel.Build().Top(WheelY - BigWheel.Size / 2, WheelX),
            BuildSalute(),
            new SceneObject("Glints")
            {
                Size = new Vector2(1700, 640),
                Components = { new Sparkles { Count = 7, Size = 26, Color = new(0xB0FFFFFF) } },
            }.Top(150),
        },
    }.Stretch();

    private static SceneObject Cloud(float x, float y, float scale, float speed) =>
        new SceneObject("Cloud") { Size = scale * s_cloud.Size, Components = { new Image(s_cloud) } }.Top(y, x).Drifting(speed);

    /// <summary>
    /// The delay staggers the fireworks. Each endless one repeats after the same time, so the
    /// differences between them last.
    /// </summary>
    private static SceneObject Firework(float x, float y, Color color, float delay) => Firework(x, y, new Sparks(delay) { Color = color });

    /// <summary>
    /// The y given is the centre of the burst: the square is 420 high, so its top edge lies 210
    /// higher.
    /// </summary>
    private static SceneObject Firework(float x, float y, Sparks sparks) =>
        new SceneObject("Firework") { Size = new Vector2(420), Components = { sparks } }.Top(y - 210, x);

    /// <summary>
    /// Each of the three fireworks is used twice: as the graphic of its own object, and in the list
    /// that Salute launches. Their delays of 0, 0.25 and 0.5 seconds make them burst one after
    /// another from a single launch.
    /// </summary>
    private static SceneObject BuildSalute()
    {
        Sparks left = new(0, isEndless: false) { Color = new(0xFFFFD84D) };
        Sparks right = new(0.25f, isEndless: false) { Color = new(0xFFFF7FB0) };
        Sparks last = new(0.5f, isEndless: false) { Color = new(0xFF6FE0FF) };
        return new SceneObject("Salute") { Components = { new Salute(left, right, last) } }.Stretch()
            .With(Firework(-410, 420, left), Firework(410, 330, right), Firework(-330, 270, last));
    }

    /// <summary>
    /// Paints from back to front, so the order of the calls decides what covers what. Sky and hills
    /// span the canvas from its left edge, while the other shapes are placed from the middle; that
    /// is why the canvas is moved by half the width and restored several times.
    /// </summary>
    private static void PaintGround(SKCanvas canvas, float width, float height)
    {
        // The horizon as a fraction of the height, for the gradient. The next stop follows only
        // 0.01 later, which turns the change from bright sky to dark ground into a nearly sharp
        // edge.
        float horizon = Horizon / Units.CanvasHeight;
        Landscape.Sky(
            canvas, width, height, [0, 0.3f, 0.5f, horizon, horizon + 0.01f, 1],
            new(0xFF1C0F63), new(0xFF341A8C), new(0xFF5427A8), new(0xFF8A3DB4), new(0xFF241063), new(0xFF120A3D));
        Landscape.Stars(canvas, width, 0.5f * height, (int)(width / 9), 7);
        Landscape.Glow(canvas, width / 2, 620, 640, new(0x669A5CFF));
        Landscape.Hills(canvas, width, Horizon - 150, height, 46, 900, new(0xFF5A2FAE), 0.3f);
        Landscape.Hills(canvas, width, Horizon - 70, height, 30, 640, new(0xFF40209A), 0.1f);
        canvas.Save();
        canvas.Translate(width / 2, 0);
        Landscape.Moon(canvas, -1010, 400, 92, new(0x55FFD9F0));
        PaintCoaster(canvas);
        (float X, float Y) last = (550, 810);
        (float X, float Top, float Size)[] tents =
        [
            (860, 900, 200), (1090, 830, 290), (1370, 920, 190),
            (1600, 850, 270), (1880, 900, 210), (2120, 840, 280),
        ];
        // Each step paints a tent on the right and its partner on the left, shifted by 60 and
        // lowered by 20 so that the sides are not exact mirrors: (860, 900) becomes (-920, 920).
        // The left height is 20 less, so both reach the same ground line. A chain of bulbs joins
        // each tent top to the previous one, beginning at the first value of `last`.
        foreach ((float x, float top, float size) in tents)
        {
            Tent(canvas, x, top, size, Horizon - top);
            Tent(canvas, -x - 60, top + 20, size, Horizon - top - 20);
            Landscape.Bulbs(canvas, last, (x, top), s_bulb);
            Landscape.Bulbs(canvas, (-last.X - 60, last.Y + 20), (-x - 60, top + 20), s_bulb);
            last = (x, top);
        }
        canvas.Restore();
        // Haze in front of the distant tents.
        Landscape.Sky(canvas, width, Horizon + 60, [0.55f, 0.75f, 1], new(0x004B2AA0), new(0x604B2AA0), new(0x704B2AA0));
        canvas.Save();
        canvas.Translate(width / 2, 0);
        // A large tent and the Ferris wheel's posts, visible even in a narrow window.
        Landscape.Glow(canvas, -470, 980, 520, new(0x70FF9A5C));
        canvas.DrawStanding(Picture.Named("Plinko/big-top"), -478, Horizon + 60, 0.98f);
        // An upside-down V with its tip at the wheel's centre. Its feet end at 1200, below the
        // horizon, and the front hills are painted over them afterwards.
        canvas.Polygon(
            s_steel, (WheelX, WheelY), (WheelX - 150, 1200), (WheelX - 116, 1200),
            (WheelX, WheelY + 70), (WheelX + 116, 1200), (WheelX + 150, 1200));
        canvas.Restore();
        Landscape.Hills(canvas, width, Horizon + 24, height, 12, 800, new(0xFF1F0E59));
        canvas.Save();
        canvas.Translate(width / 2, 0);
        PaintSquare(canvas, width / 2);
        canvas.Restore();
    }

    // Distant roller coaster at both sides of the background, visible only in a wide game window.
    private static void PaintCoaster(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = s_far.Mix(new(0xFF8A3DB4), 0.25f), StrokeWidth = 5 };
        foreach (int side in new[] { -1, 1 })
        {
            float last = Track(700);
            // Draws the track in straight pieces of 20 units, with a thin support down to the
            // horizon at every third one. The steps are whole numbers, so the remainder test is
            // exact for these floats.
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

        // Two waves of different length keep the track from looking regular. Together they move it
        // at most 190 from 860, so y stays between 670 and 1050, above the horizon at 1150, and
        // the supports always have some length.
        static float Track(float x) => 860 - 130 * MathF.Sin(x / 150) - 60 * MathF.Sin(x / 67 + 1);
    }

    // Paints the paved ground with stalls, trees and lamps beside the board, which only a wide game window shows.
    private static void PaintSquare(SKCanvas canvas, float halfWidth)
    {
        if (halfWidth < 620)
            return;
        PaintCobbles(canvas, halfWidth);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            canvas.Save();
            // Squeezes the glow to 36 % of its height so that it lies flat on the ground. The
            // pivot at y 1600 is also the glow's centre, which therefore stays in place.
            canvas.Scale(1, 0.36f, 0, 1600);
            Landscape.Glow(canvas, side * 1230, 1600, 820, new(0x80FF9A5C));
            canvas.Restore();
            Landscape.Tree(canvas, side * 1740, 1270, 1.25f, new(0xFF1A0B4A), new(0xFF2E1878), new(0xFF4428A0));
            Landscape.Lamp(canvas, side * 690, 1340, 1.3f, new(0xFF140840), s_bulb);
            Landscape.Lamp(canvas, side * 2150, 1780, 2.2f, new(0xFF140840), s_bulb);
            // The two ropes meet at 1500, because a rope has the same height at both of its ends
            // whatever its sag.
            PaintPennants(canvas, side * 600, side * 1500, 80);
            PaintPennants(canvas, side * 1500, side * 2400, 120);
        }
        // Darken the attractions, so that the board stays the brightest part of the scene.
        using SKColorFilter dusk = SKColorFilter.CreateBlendMode(new(0x2E2A1484), SKBlendMode.SrcATop);
        using var layer = new SKPaint { ColorFilter = dusk };
        // The filter acts when the layer is restored, on the attractions as a whole. SrcATop keeps
        // the layer's own transparency, so the ground between them is not tinted.
        canvas.SaveLayer(layer);
        foreach ((string name, float x, float y, float scale) in s_attractions)
            canvas.DrawStanding(Picture.Named("Plinko/" + name), x, y, scale);
        canvas.Restore();
    }

    private static void PaintCobbles(SKCanvas canvas, float halfWidth)
    {
        // A fixed seed, so that repainting gives the same stones.
        var random = new Random(5);
        using var paint = new SKPaint { IsAntialias = true };
        // Rows grow by a tenth towards the viewer. The step uses the height of the row just
        // painted, before it grows: the first row is at 1194 with height 12, the second at 1207.92
        // with height 13.2.
        for (float y = Horizon + 44, height = 12; y < Units.CanvasHeight; y += 1.16f * height, height *= 1.1f)
        {
            float width = 3 * height;
            // Starts up to one stone beyond the left edge, by a random amount, so that the joints
            // of neighbouring rows do not line up and no gap opens at the edge.
            for (float x = -halfWidth - width * random.NextSingle(); x < halfWidth; x += width + 0.2f * height)
            {
                // Fade the stones out towards the middle, where the controls are.
                float visibility = Math.Clamp((MathF.Abs(x + width / 2) - 300) / 500, 0, 1);
                // A stone whose middle is 550 from the centre has visibility (550 - 300) / 500 =
                // 0.5; up to 300 it is 0, and from 800 on it is 1. The random part varies the
                // stones' strength between 0.1 and 0.23 before that.
                paint.Color = new Color(0xFF9A6AE8).Fade((0.1f + 0.13f * random.NextSingle()) * visibility);
                canvas.DrawRoundRect(x, y, width, height, 0.45f * height, 0.4f * height, paint);
            }
        }
    }

    private static void PaintPennants(SKCanvas canvas, float fromX, float toX, float sag)
    {
        const int count = 11;
        Color[] colors = [new(0xFFD8558E), new(0xFFE8B04A), new(0xFF4FA8E0), new(0xFFB99AE0)];
        using var paint = new SKPaint { IsAntialias = true, StrokeWidth = 6 };
        for (int i = 0; i < count; i++)
        {
            SKPoint from = At(i), to = At(i + 1), tip = At(i + 0.5f) + new SKPoint(0, 84);
            canvas.Polygon(colors[i % colors.Length], (from.X, from.Y), (to.X, to.Y), (tip.X, tip.Y));
            // Shades the right half of the pennant, from the rope above the tip, as if it were
            // folded.
            canvas.Polygon(s_far.Fade(0.3f), (tip.X, tip.Y - 84), (to.X, to.Y), (tip.X, tip.Y));
            paint.Color = new(0xFF140840);
            canvas.DrawLine(from, to, paint);
        }

        // The rope is a parabola through both ends at y -20, just above the canvas. With a sag of
        // 80 the middle, i = 5.5, lies at 4 * 80 * 0.5 * 0.5 - 20 = 60. The parameter is a float,
        // so the divisions keep their fractions and half steps give the pennants' tips.
        SKPoint At(float i) => new(fromX + (toX - fromX) * i / count, 4 * sag * i / count * (1 - i / count) - 20);
    }

    private static void Tent(SKCanvas canvas, float x, float top, float width, float height)
    {
        // The roof takes 45 % of the height. The walls go 60 below the given height, so that the
        // ground painted later hides their lower edge.
        float eave = top + 0.45f * height, half = width / 2, bottom = top + height + 60;
        const int stripes = 6;
        for (int i = 0; i < stripes; i++)
        {
            float left = x - half + i * width / stripes, right = left + width / stripes;
            canvas.Polygon(i % 2 == 0 ? new(0xFFC4407F) : new(0xFFB99AE0), (x, top), (left, eave), (right, eave));
            // Walls are drawn in to 92 % of the roof's width around the tent's middle, so the roof
            // juts out. The extra half unit overlaps the next stripe and closes the seam.
            canvas.Box(0.92f * (left - x) + x, eave, 0.92f * width / stripes + 0.5f, bottom - eave, i % 2 == 0 ? new(0xFF7E2A70) : new(0xFF6E56AE));
            canvas.Disc((left + right) / 2, eave, width / stripes / 2, i % 2 == 0 ? new(0xFFD8558E) : new(0xFFCDB2EC));
        }
        Landscape.Glow(canvas, x, top + height - 20, 0.45f * width, new(0x80FFB04A));
        canvas.Polygon(new(0xFFFFCF7A), (x, eave + 30), (x - 0.12f * width, bottom), (x + 0.12f * width, bottom));
        Color gold = new(0xFFFFC52E);
        canvas.Polygon(gold, (x, top - 44), (x + 34, top - 32), (x, top - 20));
        canvas.Box(x - 2, top - 46, 4, 50, gold);
    }

    // Launches the fireworks beside the board when a chip lands in a good slot.
    private sealed class Salute(params Sparks[] fireworks) : OrvelBehaviour
    {
        protected override void OnActivated() => ListenWhileActive<SlotCollectedChipEvent>(OnCollected);

        private void OnCollected(SlotCollectedChipEvent landing)
        {
            // Compares by the order of the enum, so SlotMediumWin and the values above it start
            // the salute. Reordering EffectType would change which slots do.
            if (landing.Slot.EffectType < EffectType.SlotMediumWin)
                return;
            foreach (Sparks firework in fireworks)
                firework.Launch();
        }
    }

    // A firework that repeats every few seconds, or starts only when `Launch` is called.
    private sealed class Sparks(float delay, bool isEndless = true) : Graphic
    {
        private const float Seconds = 1.8f, Pause = 1.9f;
        private const int Streaks = 32;

        /// <summary>
        /// Seconds since the burst began. Below zero the firework waits, up to Seconds it burns,
        /// and beyond that it is over. Starting at -delay means that a firework without repetition
        /// also burns once after its creation.
        /// </summary>
        private float _age = -delay;

        /// <summary>
        /// Has an effect only when the last burst is over; a chip that lands during a salute does
        /// not restart it.
        /// </summary>
        public void Launch() => _age = _age > Seconds ? -delay : _age;

        /// <summary>
        /// An endless firework goes back to -Pause after its burst, so it repeats about every 1.9 +
        /// 1.8 = 3.7 seconds.
        /// </summary>
        protected override void OnUpdate()
        {
            if (_age <= Seconds)
                _age += Time.RealDelta;
            else if (isEndless)
                _age = -Pause;
            else
                return;
            // Also reached in the frame in which the age passes Seconds. That last repaint draws
            // nothing and so clears the final streaks; afterwards a firework without repetition
            // returns early and costs no painting.
            Invalidate();
        }

        protected override void Paint(SKCanvas canvas, float width, float height)
        {
            float progress = _age / Seconds;
            // Shoots out fast and slows down: halfway through the time, 1 - 0.5^4 = 94 % of the
            // full reach is already covered.
            float reach = 0.46f * width * (1 - MathF.Pow(1 - progress, 4));
            if (progress is <= 0 or >= 1)
                return;
            for (int i = 0; i < Streaks; i++)
            {
                (float sin, float cos) = MathF.SinCos(i * MathF.Tau / Streaks);
                float tip = i % 2 == 0 ? reach : 0.6f * reach;
                // The tail moves from 55 % to 98 % of the tip's distance, so the streaks shorten
                // while they fly out. Every second streak reaches only 60 % as far and is paler,
                // which gives an inner ring.
                float tail = tip * (0.55f + 0.43f * progress);
                float y = height / 2 + 36 * progress * progress;
                Color spark = (i % 2 == 0 ? Color : Color.Mix(SKColors.White, 0.6f)).Fade(1 - progress * progress);
                canvas.Line(width / 2 + tail * cos, y + tail * sin, width / 2 + tip * cos, y + tip * sin, spark, 9 - 4 * progress);
            }
        }
    }
}
