// Builds the playing area: the launch site, the craft and the multiplier.
using Orvel.Play.Flight;
using Orvel.Ui;
using static Orvel.Games.Nerve.Crash.Crew;

namespace Orvel.Games.Nerve.Crash;

internal static class CrashBoard
{
    public const float NumberY = 390;

    public static SceneObject Build(CrashWorld world)
    {
        SceneObject flyingObject = new("FlyingObject");
        SceneObject number = ClimbingNumber.Build(Ink, "CRASH.CRASHED").At(0, NumberY).Out(out MultiplierController multiplier);
        var trail = new FlightPathLineController();
        // The children's order is the paint order: trail and wake lie behind the craft, launch
        // clouds and explosion in front. The explosion shakes this parent, so the number and the
        // signs, added outside it, stay still.
        SceneObject shaken = new SceneObject("Flight").With(
            LaunchSite.Build(world).Out(out LaunchSite site),
            new SceneObject("Trail").With(trail),
            site.Wake,
            flyingObject,
            site.Clouds,
            Explosion.Build().Out(out Explosion explosion));
        return new SceneObject("Board") { Size = new Vector2(1080, 1060), Components = { new FreeCorners { Size = new Vector2(190, 420) } } }
            .With(shaken, number, CrashSigns.Build())
            .With(new FlightMachine
            {
                World = world,
                MultiplierController = multiplier,
                PlanePhaseController = number.Require<PlanePhaseController>(),
                FlyingObject = flyingObject,
                Trail = trail,
                Site = site,
                Explosion = explosion,
            });
    }
}

/// <summary>The launch pad or runway, which sinks out of view during a flight.</summary>
public sealed class LaunchSite(CrashWorld world) : Component
{
    private readonly SceneObject _pad = new SceneObject("Pad").With(
        Part("tanks", 0.9f).At(370, -250),
        Part("gantry").At(-268, -110),
        Part("pad").At(0, -440),
        Marshal().At(385, -425),
        Part("cone", 0.9f).At(-420, -450));

    private readonly SceneObject _runway = new SceneObject("Runway").With(
        Part("hangar", 0.62f).At(150, -240),
        Part("control", 0.8f).At(430, -100),
        Part("runway").At(0, -440),
        Part("mast").At(-500, -180),
        Part("windsock", 0.7f).Swinging(new(0, 0.5f), 7, 0.9f).At(-496, -62),
        Marshal().At(380, -410));

    private readonly Burst _smoke = Puffs(5, (110, 200), (180, 850));
    private readonly Burst _steam = Puffs(2, (40, 80), (90, 170));

    private readonly Burst _wake = new()
    {
        Picture = Crew.Art("puff"), Colors = [SKColors.White, new(0xFFFFF0D8)], Count = 4, Size = (36, 96),
        Speed = (420, 760), Spread = 15, Gravity = 0, Drag = 0.4f, Spin = 120, Life = (0.3f, 0.5f),
    };

    private float _nextSteam;
    private float _nextWake;

    /// <summary>The smoke trail of the flying craft, painted before the craft and so covered by it.</summary>
    public SceneObject Wake { get; } = new("Wake");

    /// <summary>Smoke and steam of the launch, painted over the craft.</summary>
    public SceneObject Clouds { get; } = new("Smoke");

    /// <summary>
    /// Adds only the pad and the runway to the site's object. The caller has to place Wake and
    /// Clouds itself, as CrashBoard does, to get them behind and in front of the craft.
    /// </summary>
    public static SceneObject Build(CrashWorld world)
    {
        var site = new LaunchSite(world);
        site.Clouds.With(site._smoke).With(site._steam);
        site.Wake.Add(site._wake);
        return new SceneObject("Site").With(site).With(site._pad, site._runway);
    }

    public void Setup(bool isForRocket)
    {
        // The pad's active state also tells Smoke and OnLateUpdate which kind of craft is
        // starting.
        _pad.Active = isForRocket;
        _runway.Active = !isForRocket;
    }

    public void Smoke()
    {
        // Set the direction before the Play it belongs to. The pad blows smoke to both sides, at
        // 174 and 6 degrees; the runway only backwards, behind the plane.
        _smoke.Direction = 174;
        _smoke.Play(_pad.Active ? new Vector2(-40, -420) : new Vector2(-440, -360));
        if (!_pad.Active)
            return;
        _smoke.Direction = 6;
        _smoke.Play(new Vector2(40, -420));
    }

    /// <summary>Adds smoke to the craft's trail. Call it in every frame: it decides when the next puff is due.</summary>
    public void Exhaust(Vector2 nozzle, float degrees)
    {
        // No puffs until the ground has sunk by 200. Because || stops there, the timer doesn't run
        // before that either; afterwards a puff comes about every 0.15 s.
        if (world.GroundDrop < 200 || (_nextWake -= Time.Delta) > 0)
            return;
        (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        _nextWake = 0.15f;
        _wake.Direction = degrees;
        _wake.Play(nozzle + 70 * new Vector2(cos, sin));
    }

    protected override void OnLateUpdate()
    {
        // World height of one board unit. GroundDrop is divided by it, so at a scale of 0.5 a drop
        // of 100 moves the site by 200 of its own units and keeps pace with the world.
        float boardScale = Object.ToWorld(Vector2.UnitY).Y - Object.WorldPosition.Y;
        // Clouds is a separate object and has to be moved along; Wake stays where it is.
        Clouds.Position = Object.Position = new Vector2(0, -world.GroundDrop / boardScale);
        Object.Alpha = world.GroundAlpha;
        // Steam belongs to a waiting rocket: the timer runs only with the ground in place and the
        // pad shown.
        if (world.GroundDrop > 0 || !_pad.Active || (_nextSteam -= Time.Delta) > 0)
            return;
        _nextSteam = Rng.Range(0.3f, 0.9f);
        // Alternates sides: 10 degrees blows right from x 60, 170 blows left from x -60.
        _steam.Direction = _steam.Direction == 10 ? 170 : 10;
        _steam.Play(new Vector2(_steam.Direction == 10 ? 60 : -60, -400));
    }

    // A robot that waves two light wands at the craft.
    private static SceneObject Marshal() => new SceneObject("Marshal").With(Arm(-1), Arm(1), Part("robot"));

    private static SceneObject Arm(int side) => new SceneObject("Arm") { Rotation = -38 * side }
        .At(34 * side, -24)
        .With(Part("wand").Swinging(new(0.5f, 0.06f), 22, 0.6f));

    private static Burst Puffs(int count, (float, float) size, (float, float) speed) => new()
    {
        Picture = Crew.Art("puff"), Colors = [], Count = count, Size = size,
        Speed = speed, Spread = 12, Gravity = 90, Drag = 1.6f, Spin = 30, Life = (0.7f, 1.1f),
    };
}

/// <summary>The explosion of the craft, which also shakes the launch site.</summary>
public sealed class Explosion : Component
{
    private readonly SceneObject _fire = Part("boom", 1.3f);

    private readonly Burst _sparks = new()
    {
        Count = 30, Size = (14, 34), Speed = (500, 1500), Drag = 2.2f, Gravity = -500, Life = (0.4f, 0.9f),
    };

    private readonly Burst _pieces = new()
    {
        Picture = Crew.Art("shard"), Count = 16, Size = (34, 76), Speed = (500, 1200), Gravity = -1500, Spin = 500, Life = (0.9f, 1.4f),
    };

    private readonly Burst _smoke = new()
    {
        Picture = Crew.Art("puff"), Colors = [new(0xFF6A6488), new(0xFF8C84A8), new(0xFFFF9A5A)], Count = 9, Size = (120, 200),
        Speed = (450, 850), Drag = 3, Gravity = 60, Spin = 50, Life = (0.7f, 1.2f),
    };

    public static SceneObject Build()
    {
        var explosion = new Explosion();
        explosion._fire.Alpha = 0;
        return new SceneObject("Explosion")
            .With(explosion)
            .With(explosion._smoke)
            .With(explosion._fire, new SceneObject("Pieces").With(explosion._pieces).With(explosion._sparks));
    }

    public void Play(Vector2 position, Color paint)
    {
        Object.Position = position;
        _pieces.Colors = [paint, paint, SKColors.White];
        // Undo the end of an earlier explosion, which leaves the fire transparent and small.
        _fire.Alpha = 1;
        _fire.Scale = new Vector2(0.55f);
        // Grows for 0.16 s, holds for 0.1 s, then shrinks and fades together for 0.22 s: 0.48 s in
        // all.
        new Sequence()
            .Append(_fire.ScaleTo(1, 0.16f).Ease(Ease.OutBack, 3))
            .Interval(0.1f)
            .Append(_fire.ScaleTo(0.5f, 0.22f).Ease(Ease.InQuad))
            .Join(_fire.FadeTo(0, 0.22f).Ease(Ease.InQuad))
            .For(_fire);
        _smoke.Play();
        _pieces.Play();
        _sparks.Play();
        // Finish a shake that is still running before starting another, or the new one could take
        // a displaced position as its rest.
        Tween.Kill(Object.Parent!, complete: true);
        Object.Parent!.ShakePosition(26, 0.45f, 22);
    }
}

/// <summary>Draws the plane's trail with the glow below it, or the rocket's exhaust plume.</summary>
public sealed class FlightPathLineController : Graphic
{
    /// <summary>
    /// Here and in the trail's points y goes up; the paint methods negate it for the canvas.
    /// </summary>
    private const float GroundY = -520;
    private const float FadeHeight = 360;
    private const float Spread = 420;
    private const float Thickness = 12;

    /// <summary>
    /// Shared by all trails, so each paint step sets the colour it needs, and Paint removes its
    /// shader at the end.
    /// </summary>
    private static readonly SKPaint s_paint = new() { IsAntialias = true };

    private readonly List<Vector2> _points = [];
    private readonly SKPathBuilder _path = new();
    private SKPoint[] _corners = [];
    private SKColor[] _colors = [];
    private SKShader? _gradient;
    private Color _gradientColor;
    private bool _isMirrored;

    public override float Overflow => 700;
    protected override bool AppliesOpacity => true;

    /// <param name="share">Progress of the take-off, 0 to 1.</param>
    public void Draw(FlightPathController paths, Vector2 end, float share, bool isMirrored)
    {
        Vector2 start = paths.TakeoffSetting.Start + (isMirrored ? new Vector2(0, -230) : new Vector2(-210, -20));
        // The tail sinks as the craft climbs, like the ground: at half the take-off it is 85 lower
        // and, for the plane, 40 further back.
        start -= new Vector2(isMirrored ? 0 : 80 * share, 170 * share);
        FlightPathSettings path = paths.TakeoffSetting with { Start = start, End = end, EasingTypeY = EasingType.EaseInQuad };
        FlightPathController.GetTrail(_points, path, isMirrored ? Spread * share : null);
        _isMirrored = isMirrored;
        // Fades in over the first third of the take-off; a share of 0.2 gives 0.6.
        Object.Alpha = Math.Min(1, 3 * share);
        Invalidate();
    }

    public void Fade() => Object.FadeTo(0, 0.3f);

    public void Clear()
    {
        // A fade still running would go on dimming the next flight's trail.
        Tween.Kill(Object);
        _points.Clear();
        Invalidate();
    }

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        // An empty trail paints nothing. Otherwise it needs at least two points, since Strength
        // divides by Count - 1.
        if (_points.Count == 0)
            return;
        PaintLight(canvas);
        _path.MoveTo(_points[0].X, -_points[0].Y);
        // Go along one edge and back along the other, which outlines a ribbon whose width follows
        // Strength.
        for (int i = 0; i < _points.Count; i++)
            LineToEdge(i, Thickness / 2);
        for (int i = _points.Count - 1; i >= 0; i--)
            LineToEdge(i, -Thickness / 2);
        using SKPath line = _path.Detach();
        s_paint.Shader = CreateGradient();
        s_paint.Color = SKColors.White.Fade(Opacity);
        canvas.DrawPath(line, s_paint);
        s_paint.Shader = null;
    }

    protected override void OnDestroyed()
    {
        _path.Dispose();
        _gradient?.Dispose();
    }

    // Width and brightness of the trail at one of its points, 0 to 1.
    private float Strength(int i)
    {
        float share = (float)i / (_points.Count - 1);
        // The plane's trail grows from 0 at its tail to 1 at the craft; the plume is strongest in
        // the middle and 0 at both ends. A share of 0.25 gives 0.25 for the plane and 0.5 for the
        // rocket.
        return _isMirrored ? 1 - Math.Abs(2 * share - 1) : share;
    }

    // Paints a glow from the trail down to the ground, weaker near the plane to avoid a hard edge.
    private void PaintLight(SKCanvas canvas)
    {
        if (_corners.Length != 2 * _points.Count)
        {
            _corners = new SKPoint[2 * _points.Count];
            _colors = new SKColor[2 * _points.Count];
        }
        for (int i = 0; i < _points.Count; i++)
        {
            float strength = Strength(i);
            // From a strength of 0.75 on, the plane's light falls, to 0 at the craft: 0.9 gives
            // 0.9 * 0.4 = 0.36.
            float light = _isMirrored ? strength : strength * Math.Min(1, 4 * (1 - strength));
            _corners[2 * i] = new SKPoint(_points[i].X, -_points[i].Y);
            _corners[2 * i + 1] = new SKPoint(_points[i].X, -GroundY);
            _colors[2 * i] = Color.Fade(0.5f * light * Opacity);
            _colors[2 * i + 1] = Color.WithAlpha(0);
        }
        using SKVertices strip = SKVertices.CreateCopy(SKVertexMode.TriangleStrip, _corners, _colors);
        s_paint.Color = SKColors.White;
        // Dst takes the corners' colours and ignores the paint's white.
        canvas.DrawVertices(strip, SKBlendMode.Dst, s_paint);
    }

    private void LineToEdge(int i, float offset)
    {
        // Direction from the previous point to the next, or to the point itself at the ends.
        // Turned by 90 degrees it gives the offset; Max prevents a division by zero where points
        // coincide.
        Vector2 along = _points[Math.Min(i + 1, _points.Count - 1)] - _points[Math.Max(i - 1, 0)];
        Vector2 edge = _points[i] + offset * Strength(i) / Math.Max(1, along.Length()) * new Vector2(-along.Y, along.X);
        _path.LineTo(edge.X, -edge.Y);
    }

    // Gradient that fades the trail out towards the ground. Rounding the colour lets several frames share a shader.
    private SKShader CreateGradient()
    {
        // Sets the low three bits of each channel, so 0x58 to 0x5F all become 0x5F and reuse one
        // shader.
        Color color = (uint)Color | 0xFF070707;
        if (_gradient != null && color == _gradientColor)
            return _gradient;
        _gradient?.Dispose();
        _gradientColor = color;
        // Transparent at the ground, y -520, and solid from 360 above it, y -160; Clamp continues
        // both ends.
        _gradient = SKShader.CreateLinearGradient(
            new(0, -GroundY), new(0, -GroundY - FadeHeight), [color.WithAlpha(0), color], SKShaderTileMode.Clamp);
        return _gradient;
    }
}
