// Background of Crash: a launch site at dusk that gives way to space.
using Orvel.Play.Flight;
using static Orvel.Games.Nerve.Crash.Crew;

namespace Orvel.Games.Nerve.Crash;

/// <summary>
/// Draws the scenery behind a flight as stacked layers: space, dusk, stars, meteors, clouds and
/// ground. Show turns one flight height from 0 to 1 into the position and alpha of the ground,
/// clouds, dusk and space; Climb calls it during the flight, and OnFlightReset tweens it back to 0.
/// The stars scroll separately through a shared AxisShifter, which OnFlightStart sets going and
/// OnFlightEnd stops. The static Paint methods draw the large pictures for the layers.
/// </summary>
public sealed class CrashWorld : Component
{
    /// <summary>Height of the horizon, as a share of the window's height.</summary>
    private const float Horizon = 0.5f;

    /// <summary>How far the ground's picture reaches above the horizon, because it includes mountains and buildings.</summary>
    private const float Skyline = 420;

    /// <summary>How far the evening sky sinks during a flight.</summary>
    private const float DuskTravel = 520;

    private const float ReturnSeconds = 0.45f;

    private static readonly Picture s_space = Picture.From(Units.CanvasWidth, 1920, PaintSpace, "crash-space");
    private static readonly Picture s_dusk = Picture.From(Units.CanvasWidth, 1920, PaintDusk, "crash-dusk");
    private static readonly Picture s_field = Picture.From(Units.CanvasWidth, 1400, PaintField, "crash-field");

    private readonly SceneObject _space = Sheet("Space", s_space);
    /// <summary>
    /// Reaches 520 above the window, so the sheet can sink by that much without baring the window's
    /// top edge.
    /// </summary>
    private readonly SceneObject _dusk = Sheet("Dusk", s_dusk).Stretch(top: -DuskTravel);
    private readonly SceneObject _beams = new("Searchlights");
    private readonly SceneObject _ground, _clouds;
    private readonly AxisShifter _stars = new();
    private float _flightHeight;

    private CrashWorld()
    {
        SceneObject field = Sheet("Field", s_field);
        // Anchored to the lower half of the window and made 420 taller. The extra height is spread
        // around the centre, so moving up by half of it keeps the lower edge at the window's
        // bottom and lets the skyline rise above the horizon.
        field.AnchorMax = new Vector2(1, Horizon);
        field.Size = new Vector2(0, Skyline);
        field.Position = new Vector2(0, Skyline / 2);
        // The beams come before the field so that the mountains hide their feet.
        _ground = new SceneObject("Ground").Stretch().With(
            _beams.With(new Searchlights()).Pin(0.5f, Horizon),
            field,
            Part("dish").Swinging(new(0.5f, 0.12f), 24, 5).Pin(0.5f, Horizon, -940, 50));
        // Heights are measured from the horizon. The higher clouds start far above it and come
        // down through the window as GroundDrop grows: the one at 2050 crosses the horizon when
        // the drop is 2050.
        _clouds = new SceneObject("Clouds").Stretch().With(
            Cloud(170, 400, 0.5f).Drifting(7),
            Cloud(-1150, 440, 0.75f),
            Cloud(1400, 400, 0.8f),
            Cloud(360, 1360, 1.3f),
            Cloud(-400, 1640, 1.5f),
            Cloud(-1250, 1400, 1.2f),
            Cloud(1200, 1750, 1.4f),
            Cloud(300, 2050, 1.1f));
    }

    /// <summary>
    /// Build assigns this right after the private constructor, so it is set before a caller gets
    /// the scene.
    /// </summary>
    public MeteorController Meteors { get; private set; } = null!;

    /// <summary>
    /// Distance the ground has sunk since the start, updated by Show together with the layers.
    /// </summary>
    public float GroundDrop { get; private set; }

    public float GroundAlpha => _ground.Alpha;

    public static SceneObject Build()
    {
        var world = new CrashWorld();
        SceneObject meteors = MeteorController.Build();
        world.Meteors = meteors.Require<MeteorController>();
        world.Show(0);
        SceneObject stars = new SceneObject("Stars").With(world._stars).With(new Stars(world._stars)).Stretch();
        // The order is from back to front, and Show relies on it: the dusk has to cover space, and
        // the ground has to cover the dusk.
        return new SceneObject("Sky")
            .With(world)
            .With(world._space, world._dusk, stars, meteors, world._clouds, world._ground)
            .Stretch();
    }

    public void OnFlightStart(FlightConfig flight)
    {
        // A new flight can start while the view is still returning. The old tween would keep
        // calling Show and pull the view down against Climb.
        Tween.Kill(this);
        _stars.Shift(flight.TotalFlyDuration, flight.EaseCurve, flight.BackgroundSpeed);
        Meteors.OnFlightStart();
    }

    /// <summary>
    /// Reaches space after 4.2 seconds and stays there: 2.1 seconds give height 0.5, and 10 seconds
    /// give 1.
    /// </summary>
    public void Climb(float seconds) => Show(Math.Min(1, seconds / 4.2f));

    public void OnFlightEnd()
    {
        // Only the stars and meteors are halted here. The layers stay at the height reached until
        // OnFlightReset.
        _stars.StopAxis();
        Meteors.StopBackground();
    }

    /// <summary>Scrolls the view back to the ground.</summary>
    public void OnFlightReset()
    {
        _stars.StopAxis().ResetAxis();
        Meteors.ResetBackground();
        Tween.Kill(this);
        // Starts from the last height shown, so a flight that ended early returns from where it
        // stopped, without a jump to the top.
        Tween.Value(_flightHeight, 0, ReturnSeconds, Show).Ease(Ease.OutQuad).For(this);
    }

    internal static void PaintSpace(SKCanvas canvas, float width, float height)
    {
        float middle = width / 2;
        // The earth is a circle whose top touches the rim at 56.5 % of the height, at 1084.8 for a
        // height of 1920. Its centre lies one radius below that, and the radius is at least 1500.
        float rim = 0.565f * height;
        float radius = 1.5f * Math.Max(width, 1000);
        Landscape.Sky(canvas, width, height, [0, 0.6f], new(0xFF050722), new(0xFF111C5E));
        foreach ((float x, float y, float size, uint color) in new[]
        {
            (-420f, 0.2f, 620f, 0x557A3AE0u),
            (460, 0.38f, 560, 0x442A8CF0u),
            (1300, 0.16f, 760, 0x44D03AA8u),
            (-1450, 0.4f, 700, 0x3A22C0C8u),
        })
        {
            Landscape.Glow(canvas, middle + x, y * height, size, new(color));
        }

        Landscape.Stars(canvas, width, 0.8f * height, (int)(width / 5), 8);
        using SKShader air = SKShader.CreateRadialGradient(new SKPoint(middle, rim + radius), radius + 150,
            [new(0xFF0A1C5C), new(0xFF0A1C5C), new(0xFF1560C0), new(0xFF58C8FF), new(0xFFD8F8FF), new(0x883C9CFF), new(0x002A5CF0)],
            [.. new[] { -radius, -800, -200, -24, 0, 14, 150 }.Select(beyond => (radius + beyond) / (radius + 150))], SKShaderTileMode.Clamp);
        // The shader's stops are distances from the rim, turned into shares of the gradient's
        // radius: with radius 1500 the rim itself is at 1500 / 1650 = 0.91. The outermost colour
        // is fully transparent, so the rectangle leaves the sky and stars beyond the air visible.
        using var paint = new SKPaint { IsAntialias = true, Shader = air };
        canvas.DrawRect(0, 0, width, height, paint);
        paint.Shader = null;
        PaintLands(canvas, middle, rim + radius, radius);
    }

    private static SceneObject Sheet(string name, Picture picture) =>
        new SceneObject(name).With(new Image(picture) { KeepAspect = false, RendersInBackground = true }).Stretch();

    private static SceneObject Cloud(float x, float y, float scale) => Part("cloud", scale).Pin(0.5f, Horizon, x, y);

    // Paints islands and cloud banks on the earth, flatter towards its edge.
    private static void PaintLands(SKCanvas canvas, float x, float y, float radius)
    {
        // The fixed seed gives the same lands on each run. Adding or removing a NextSingle call
        // changes all shapes drawn after it.
        var random = new Random(5);
        foreach ((uint color, int count, float flat) in new[] { (0x702CB890u, 60, 1f), (0x38FFFFFFu, 90, 0.45f) })
        {
            // The ovals are painted opaque into a layer, and the layer is then blended with the
            // colour's alpha. Painting them translucent directly would show darker patches where
            // they overlap.
            using var layer = new SKPaint { Color = new(color) };
            canvas.SaveLayer(layer);
            Color land = new Color(color).WithAlpha(255);
            for (int i = 0; i < count; i++)
            {
                // Distance below the rim, from 40 to 800. The power crowds the shapes near the
                // rim: a random 0.5 gives about 274, not 420.
                float distance = 40 + 760 * MathF.Pow(random.NextSingle(), 1.7f);
                float size = 26 + distance / 14;
                canvas.Save();
                // Turns around the earth's centre by -26 to 24 degrees, so the shapes follow its
                // curve.
                canvas.RotateDegrees(50 * random.NextSingle() - 26, x, y);
                for (int oval = 0; oval < 5; oval++)
                {
                    float ovalX = x + 2.6f * size * random.NextSingle();
                    float ovalY = y - radius + distance + distance / 10 * random.NextSingle();
                    canvas.Oval(ovalX, ovalY, size * (0.5f + random.NextSingle()), flat * (4 + distance / 26), land);
                }
                canvas.Restore();
            }
            canvas.Restore();
        }
    }

    private static void PaintDusk(SKCanvas canvas, float width, float height)
    {
        // The lower part of the picture, without the 520 reserved for sinking, is what the window
        // shows at rest. For height 1920 the horizon is at 1920 - 0.5 * 1400 = 1220, the middle of
        // that part, where the ground's horizon lies too.
        float horizon = height - Horizon * (height - DuskTravel);
        float share = horizon / height;
        // The stops must keep rising. For height 1920 they are about 0.27, 0.36, 0.49, 0.57, 0.63,
        // 0.84 and 1, with the warm colours just above the horizon.
        Landscape.Sky(
            canvas, width, height,
            [DuskTravel / height, share - 520 / height, share - 270 / height, share - 130 / height, share - 20 / height, share + 0.2f, 1],
            new(0xFF070B34), new(0xFF182878), new(0xFF4A3CA4), new(0xFFB85A9C), new(0xFFFFA070), new(0xFFB070B0), new(0xFF3C44A0));
        Landscape.Stars(canvas, width, horizon - 200, (int)(width / 5), 3);
        Landscape.Glow(canvas, width / 2 + 1050, DuskTravel + 270, 380, new(0x449FB8FF));
        canvas.DrawStanding(Crew.Art("moon"), width / 2 + 1050, DuskTravel + 365);
        canvas.DrawStanding(Crew.Art("saturn"), width / 2 - 1250, DuskTravel + 300, 0.6f);
    }

    private static void PaintField(SKCanvas canvas, float width, float height)
    {
        float halfWidth = width / 2;
        float depth = height - Skyline;
        // From here on y 0 is the horizon, and negative values rise into the skyline.
        canvas.Translate(0, Skyline);
        // The farther ridge comes first, and the ground painted afterwards covers the feet of
        // both, which reach 2 below the horizon.
        PaintRidge(canvas, width, 190, 260, new(0xFF5A48A4), 2);
        PaintRidge(canvas, width, 100, 190, new(0xFF343486), 7);
        Landscape.Sky(canvas, width, depth + 2, [0, 0.12f, 0.5f, 1], new(0xFF24306E), new(0xFF35468C), new(0xFF222C6A), new(0xFF121842));
        // Moves x 0 to the middle, which PaintApron, the objects and the shade below all expect.
        canvas.Translate(halfWidth, 0);
        PaintApron(canvas, halfWidth, depth);
        foreach ((string name, float x, float y, float scale) in (ReadOnlySpan<(string, float, float, float)>)
        [
            ("far-rocket", -440, 6, 0.6f), ("far-rocket", -1230, 6, 0.8f), ("far-rocket", 1750, 6, -0.7f),
            ("floodlight", -650, 60, 0.7f), ("floodlight", 660, 90, 0.9f), ("dish-foot", -940, 130, 1), ("hangar", 1400, 150, 1.05f),
            ("gantry", 900, 110, 0.7f), ("hangar", -1560, 130, 0.9f), ("control", 1900, 170, 1), ("floodlight", -2020, 220, 1.1f),
            ("truck", -960, 470, 1.15f), ("crates", 860, 520, 1.1f), ("cone", 1100, 560, 1.1f), ("cone", 1230, 610, 1.2f),
            ("cone", -700, 720, 1.3f), ("tanks", -1480, 700, 1.5f), ("truck", 1560, 800, -1.4f), ("crates", -1020, 880, 1.4f),
            ("crates", -2000, 600, 1.2f),
        ])
        {
            // Skips objects well outside a narrow picture: with a half width of 1000, the hangar
            // at 1400 is left out because the limit is 1350.
            if (MathF.Abs(x) < halfWidth + 350)
                canvas.DrawStanding(Crew.Art(name), x, y, scale);
        }
        // Darkens objects in the foreground, so that the launch pad is the brightest place.
        using SKShader shade = SKShader.CreateLinearGradient(new(0, 120), new(0, 620), [new(0x00141C58), new(0x66141C58)], SKShaderTileMode.Clamp);
        using var night = new SKPaint { Shader = shade };
        canvas.DrawRect(-halfWidth, 120, width, depth, night);
    }

    // Mountains with one side lit by the sunset.
    private static void PaintRidge(SKCanvas canvas, float width, float rise, float step, Color color, int seed)
    {
        // Starts and ends about two steps outside the picture, because a peak is shifted by up to
        // 0.3 steps and its slopes reach one step to each side. Width 2000 and step 260 give i
        // from -5 to 5.
        for (int i = -(int)(width / 2 / step) - 2; i * step < width / 2 + 2 * step; i++)
        {
            float x = width / 2 + (i + 0.3f * MathF.Sin(i * 5.1f + seed)) * step;
            // Peaks vary between 44 % and 100 % of the rise.
            float top = -rise * (0.72f + 0.28f * MathF.Sin(i * 2.4f + seed));
            canvas.Polygon(color, (x - step, 2), (x - 0.4f * step, 0.55f * top), (x, top), (x + 0.3f * step, 0.66f * top), (x + step, 2));
            Color litColor = color.Mix(new(0xFFFF9A9A), 0.22f);
            canvas.Polygon(
                litColor, (x - step, 2), (x - 0.4f * step, 0.55f * top), (x, top),
                (x - 0.06f * step, 0.6f * top), (x - 0.3f * step, 0.35f * top), (x - 0.36f * step, 2));
        }
    }

    // Paints concrete slabs up to the horizon, a fence and the lights of a taxiway.
    private static void PaintApron(SKCanvas canvas, float halfWidth, float depth)
    {
        using var paint = new SKPaint { IsAntialias = true, StrokeWidth = 4, Color = new(0x500C1040) };
        // Starts at a multiple of 130 so that one joint runs through x 0. The lines spread as if
        // from a point 260 above the horizon: with depth 980, the one at 130 ends at 620.
        for (float x = -130 * MathF.Ceiling(halfWidth / 130); x < halfWidth; x += 130)
            canvas.DrawLine(x, 0, x * (1 + depth / 260), depth, paint);
        // Each gap is 1.55 times the previous one, for perspective. The start must be above 0, or
        // y would never grow.
        for (float y = 24; y < depth; y *= 1.55f)
            canvas.DrawLine(-halfWidth, y, halfWidth, y, paint);
        paint.Color = new(0xFF1B2058);
        for (float x = -halfWidth; x < halfWidth; x += 36)
            canvas.DrawLine(x, -26, x, 2, paint);
        canvas.DrawLine(-halfWidth, -18, halfWidth, -18, paint);
        canvas.DrawLine(-halfWidth, 0, halfWidth, 0, paint);
        paint.Color = new(0x99FFC52E);
        paint.StrokeWidth = 9;
        canvas.DrawLine(-halfWidth, 310, halfWidth, 310, paint);
        for (float x = -240 * MathF.Ceiling(halfWidth / 240); x < halfWidth; x += 240)
        {
            canvas.DrawLine(x + 50, 400, x + 190, 400, paint);
            Landscape.Glow(canvas, x, 290, 40, new(0xCC6FF0FF));
        }
        canvas.Save();
        // Squeezes the glows around y 180 into flat pools of light: a radius of 860 stays 860
        // across but becomes about 206 in height.
        canvas.Scale(1, 0.24f, 0, 180);
        foreach (float x in (float[])[0, 1400, -1560])
            Landscape.Glow(canvas, x, 180, x == 0 ? 860 : 520, new(x == 0 ? 0x88A8D0FFu : 0x77FFB060u));
        canvas.Restore();
    }

    /// <param name="height">Height of the flight: 0 on the ground, 1 in space.</param>
    private void Show(float height)
    {
        _flightHeight = height;
        // The power makes the lift-off slow: height 0.5 has a drop of only about 911 out of 3400.
        GroundDrop = 3400 * MathF.Pow(height, 1.9f);
        _ground.Position = new Vector2(0, -GroundDrop);
        _clouds.Position = new Vector2(0, -GroundDrop);
        // Switches without a fade. By a drop of 2200, the field's top edge has left the bottom of
        // any window less than 3560 high.
        _ground.Alpha = GroundDrop < 2200 ? 1 : 0;
        _beams.Alpha = Math.Max(0, 1 - GroundDrop / 600);
        _clouds.Alpha = height < 1 ? 1 : 0;
        // Sinks from 260 towards -260, quickly at first: a drop of 900 already gives about -69.
        _dusk.Position = new Vector2(0, DuskTravel / 2 - DuskTravel * (1 - MathF.Exp(-GroundDrop / 900)));
        // Fully opaque up to height 0.45, half at 0.675 and gone from 0.9.
        _dusk.Alpha = Math.Clamp((0.9f - height) / 0.45f, 0, 1);
        // Space appears at 0.3, while the dusk in front is still opaque, so the switch can't be
        // seen. Keep this limit below 0.45.
        _space.Alpha = height > 0.3f ? 1 : 0;
    }

    /// <summary>Stars in the foreground, which stretch into streaks as the craft gets faster.</summary>
    private sealed class Stars(AxisShifter shifter) : Graphic
    {
        private float _lastOffset;
        private float _speed;

        protected override void OnUpdate()
        {
            // Smooths the speed, moving a fifth of the way to the measured value each frame. A
            // delta of 0 would divide by zero, and the maximum ignores the backward jump when the
            // axis is reset.
            if (Time.Delta > 0)
                _speed = float.Lerp(_speed, Math.Max(0, shifter.Offset.Y - _lastOffset) / Time.Delta, 0.2f);
            _lastOffset = shifter.Offset.Y;
            Invalidate();
        }

        // Calculates each star's position from its index, so that it's the same in every frame.
        protected override void Paint(SKCanvas canvas, float width, float height)
        {
            float sky = 0.6f * height;
            for (int i = 0; i < width / 36; i++)
            {
                // Ranges from 0.4 to below 1.4. Stars with a higher value are larger, move faster
                // and draw longer streaks.
                float near = 0.4f + i * 0.381966f % 1;
                // The remainder brings a star that leaves at the bottom back in at the top.
                float y = (i * i * 0.7548777f + near * shifter.Offset.Y) % 1;
                float size = 4.5f * near;
                float streak = Math.Min(260, 70 * _speed * near);
                // The time is reduced before the cast so that a float stays precise after long
                // uptimes. The factor 2 has to be a whole number, or the twinkle would jump at
                // each wrap.
                float twinkle = 0.65f + 0.35f * MathF.Sin(2 * (float)(Time.Real % Math.Tau) + 2.4f * i);
                // Full light down to y 0.5, half at 0.7 and none at 0.9, so stars fade out before
                // they wrap.
                Color light = new Color(0xFFDCEBFF).Fade(Math.Min(1, 2.5f * (0.9f - y)) * twinkle);
                // The box grows upwards by the streak, which trails behind the falling star.
                canvas.Box(i * 0.5698403f % 1 * width, y * sky - streak, size, size + streak, light, size / 2);
            }
        }
    }

    /// <summary>Two searchlights that sweep the sky from behind the mountains.</summary>
    private sealed class Searchlights : Graphic
    {
        private static readonly SKPath s_beam = Ui.Kit.Art.Polygon((-8, 0), (-110, -1700), (110, -1700), (8, 0));

        /// <summary>
        /// Equals the length of s_beam, which reaches far beyond this object's own area.
        /// </summary>
        public override float Overflow => 1700;
        protected override bool AppliesOpacity => true;

        protected override void OnUpdate() => Invalidate();

        protected override void Paint(SKCanvas canvas, float width, float height)
        {
            Color light = new Color(0x16CFE4FF).Fade(Opacity);
            for (int side = -1; side <= 1; side += 2)
            {
                canvas.Save();
                canvas.Translate(430 * side, 0);
                // The right beam swings between -10 and 22 degrees and the left one between -22
                // and 10. Adding side to the phase keeps them out of step.
                canvas.RotateDegrees(6 * side + 16 * (float)Math.Sin(0.4 * Time.Real + side));
                canvas.Fill(s_beam, light);
                canvas.Restore();
            }
        }
    }
}
