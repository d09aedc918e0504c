// A small burst of particles from the middle of the object: sparks, coins, dust.
namespace Orvel.Engine.Drawing;

public sealed class Burst : Graphic
{
    private static readonly SKPaint s_paint = new() { IsAntialias = true }, s_fading = new();

    private Particle[] _particles = [];
    private SKRect[] _sources = [];
    private SKRotationScaleMatrix[] _places = [];
    private Color[] _colors = [];
    private int _next;
    private bool _isAlive;
    private RasterSlot _slot;

    /// <summary>The picture of one particle; a soft round spark when there is none.</summary>
    public Picture? Picture { get; set; }

    public int Count { get; set; } = 16;

    /// <summary>So many can be in the air at a time: three throws, unless it says more.</summary>
    public int Capacity { get => Math.Max(field, 3 * Count); set; }

    /// <summary>Canvas units a second at the start, from and to.</summary>
    public (float Min, float Max) Speed { get; set; } = (200, 500);

    /// <summary>Where they fly to: degrees, counter-clockwise from the right, and how far to both sides.</summary>
    public float Direction { get; set; } = 90;

    public float Spread { get; set; } = 180;

    /// <summary>Added to the vertical speed each second; negative falls.</summary>
    public float Gravity { get; set; } = -900;

    /// <summary>The part of the speed lost each second.</summary>
    public float Drag { get; set; } = 1;

    public (float Min, float Max) Life { get; set; } = (0.4f, 0.8f);

    /// <summary>The size of a particle in canvas units.</summary>
    public (float Min, float Max) Size { get; set; } = (10, 24);

    /// <summary>Degrees a second.</summary>
    public float Spin { get; set; }

    /// <summary>Each particle takes one of them.</summary>
    public Color[] Colors { get; set; } = [new(0xFFFFE680), new(0xFFFFC52E), SKColors.White];

    /// <summary>Starts at points of a ring or line of this half width and height instead of one point.</summary>
    public Vector2 Area { get; set; }

    /// <summary>Throws whenever its object is shown.</summary>
    public bool PlaysWhenShown { get; set; }

    public override float Overflow => 600;

    public void Play() => Play(Vector2.Zero);

    /// <summary>Throws the particles from a point of the object's own space.</summary>
    public void Play(Vector2 from)
    {
        if (_particles.Length < Capacity)
            Array.Resize(ref _particles, Capacity);
        for (int i = 0; i < Count; i++)
        {
            float angle = (Direction + Rng.Range(-Spread, Spread)) * MathF.PI / 180;
            float speed = Rng.Range(Speed.Min, Speed.Max);
            float life = Rng.Range(Life.Min, Life.Max);
            _particles[_next] = new Particle
            {
                Position = from + new Vector2(Rng.Range(-Area.X, Area.X), Rng.Range(-Area.Y, Area.Y)),
                Velocity = speed * new Vector2(MathF.Cos(angle), MathF.Sin(angle)),
                Life = life,
                Left = life,
                Size = Rng.Range(Size.Min, Size.Max),
                Turn = Spin == 0 ? 0 : Rng.Range(0, MathF.Tau),
                Color = Colors.Length == 0 ? SKColors.White : Colors[Rng.Range(0, Colors.Length)],
            };
            _next = (_next + 1) % _particles.Length;
        }
        _isAlive = true;
        Changed();
    }

    protected internal override void OnActivated()
    {
        if (PlaysWhenShown)
            Play();
    }

    protected internal override void OnUpdate()
    {
        if (!_isAlive)
            return;
        float seconds = Time.Delta;
        _isAlive = false;
        foreach (ref Particle one in _particles.AsSpan())
        {
            if (one.Left <= 0)
                continue;
            one.Left -= seconds;
            one.Velocity *= MathF.Max(0, 1 - Drag * seconds);
            one.Velocity.Y += Gravity * seconds;
            one.Position += one.Velocity * seconds;
            one.Turn += Spin * MathF.PI / 180 * seconds;
            _isAlive |= one.Left > 0;
        }
        Changed();
    }

    protected internal override void OnDeactivated()
    {
        Array.Clear(_particles);
        _isAlive = false;
    }

    protected internal override void Paint(SKCanvas canvas, float width, float height)
    {
        if (!_isAlive)
            return;
        Picture picture = Picture ?? Runtime.Get<Spark>().Picture;
        float wide = Size.Max, high = wide * picture.Size.Y / picture.Size.X;
        if (_slot.Fetch(canvas, picture, default, wide, high, out _, out _) is not { } image)
            return;
        // Without a graphics card.
        if (canvas.Surface is { Context: null })
        {
            PaintOneByOne(canvas, image, width, height);
            return;
        }
        if (_places.Length != _particles.Length)
        {
            _sources = new SKRect[_particles.Length];
            _places = new SKRotationScaleMatrix[_particles.Length];
            _colors = new Color[_particles.Length];
        }
        Vector2 pivot = Object.Pivot;
        for (int i = 0; i < _particles.Length; i++)
        {
            Particle one = _particles[i];
            _sources[i] = new SKRect(0, 0, image.Width, image.Height);
            _colors[i] = one.Color.Fade(one.Strength * Opacity * Color.Alpha / 255f);
            // Not quite nothing: with an empty one in front the whole atlas would be left out.
            _places[i] = one.Left <= 0
                ? new SKRotationScaleMatrix(0.0001f, 0, pivot.X * width, (1 - pivot.Y) * height)
                : SKRotationScaleMatrix.Create(one.Width / image.Width, one.Turn, pivot.X * width + one.Position.X, (1 - pivot.Y) * height - one.Position.Y, image.Width / 2f, image.Height / 2f);
        }
        canvas.DrawAtlas(image, _sources, _places, _colors, SKBlendMode.Modulate, new SKSamplingOptions(SKFilterMode.Linear), s_paint);
    }

    // The atlas takes it up to ten times as long.
    private void PaintOneByOne(SKCanvas canvas, SKImage image, float width, float height)
    {
        SKRect area = SKRect.Create(-image.Width / 2f, -image.Height / 2f, image.Width, image.Height);
        foreach (Particle one in _particles)
        {
            if (one.Left <= 0)
                continue;
            canvas.Save();
            canvas.Translate(Object.Pivot.X * width + one.Position.X, (1 - Object.Pivot.Y) * height - one.Position.Y);
            canvas.RotateRadians(one.Turn);
            canvas.Scale(one.Width / image.Width);
            s_fading.Color = SKColors.White.Fade(one.Strength * Opacity * one.Color.Alpha / 255f * Color.Alpha / 255f);
            Resampler.Draw(canvas, image, area, new SKSamplingOptions(SKFilterMode.Linear), s_fading, one.Color);
            canvas.Restore();
        }
    }

    private struct Particle
    {
        public Vector2 Position, Velocity;
        public float Life, Left, Size, Turn;
        public Color Color;

        /// <summary>They shrink and fade in the last half of their life.</summary>
        public readonly float Strength => Math.Clamp(2 * Left / Life, 0, 1);

        public readonly float Width => Size * (0.4f + 0.6f * Strength);
    }

    /// <summary>The soft round spark that all bursts share.</summary>
    private sealed class Spark
    {
        public Picture Picture { get; } = Picture.From(24, 24, static (canvas, width, height) =>
        {
            using SKShader light = SKShader.CreateRadialGradient(new SKPoint(width / 2, height / 2), width / 2, [SKColors.White, SKColors.White, SKColors.White.WithAlpha(0)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { IsAntialias = true, Shader = light };
            canvas.DrawRect(0, 0, width, height, paint);
        }, "spark");
    }
}
