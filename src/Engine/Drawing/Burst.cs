// A short burst of particles, such as sparks, coins or dust, from the object's pivot.
namespace Orvel.Engine.Drawing;

public sealed class Burst : Graphic
{
    private static readonly SKPaint s_paint = new() { IsAntialias = true }, s_fading = new();

    private Particle[] _particles = [];
    private SKRect[] _sources = [];
    private SKRotationScaleMatrix[] _transforms = [];
    private Color[] _colors = [];
    private int _next;
    private bool _isAlive;
    private RasterSlot _slot;

    /// <summary>Picture of a particle; a soft round spark by default.</summary>
    public Picture? Picture { get; set; }

    public int Count { get; set; } = 16;

    /// <summary>Maximum number of particles alive at once; always enough for three bursts.</summary>
    public int Capacity { get => Math.Max(field, 3 * Count); set; }

    /// <summary>Range of the initial speed, in canvas units per second.</summary>
    public (float Min, float Max) Speed { get; set; } = (200, 500);

    /// <summary>Average flight direction, in degrees counter-clockwise from the right.</summary>
    public float Direction { get; set; } = 90;

    /// <summary>The furthest a particle deviates from <see cref="Direction"/> to either side, in degrees.</summary>
    public float Spread { get; set; } = 180;

    /// <summary>Vertical acceleration in canvas units per second squared; negative pulls down.</summary>
    public float Gravity { get; set; } = -900;

    /// <summary>Slows the particles: at 1, they lose 63 % of their speed per second.</summary>
    public float Drag { get; set; } = 1;

    /// <summary>Range of a particle's lifetime, in seconds.</summary>
    public (float Min, float Max) Life { get; set; } = (0.4f, 0.8f);

    /// <summary>Range of a particle's initial width, in canvas units.</summary>
    public (float Min, float Max) Size { get; set; } = (10, 24);

    /// <summary>Rotation speed of each particle, in degrees per second.</summary>
    public float Spin { get; set; }

    /// <summary>Each particle gets a random one of these colours.</summary>
    public Color[] Colors { get; set; } = [new(0xFFFFE680), new(0xFFFFC52E), SKColors.White];

    /// <summary>Half the width and height of the area in which particles start; zero for a single point.</summary>
    public Vector2 Area { get; set; }

    /// <summary>If true, a burst starts whenever the object becomes active.</summary>
    public bool PlaysWhenShown { get; set; }

    public override float Overflow => 600;

    public void Play() => Play(Vector2.Zero);

    /// <summary>Starts a burst at a point in the object's local space.</summary>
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
                TimeLeft = life,
                Size = Rng.Range(Size.Min, Size.Max),
                Rotation = Spin == 0 ? 0 : Rng.Range(0, MathF.Tau),
                Color = Colors.Length == 0 ? SKColors.White : Colors[Rng.Range(0, Colors.Length)],
            };
            _next = (_next + 1) % _particles.Length;
        }
        _isAlive = true;
        Invalidate();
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
        foreach (ref Particle particle in _particles.AsSpan())
        {
            if (particle.TimeLeft <= 0)
                continue;
            particle.TimeLeft -= seconds;
            particle.Velocity *= MathF.Max(0, 1 - Drag * seconds);
            particle.Velocity.Y += Gravity * seconds;
            particle.Position += particle.Velocity * seconds;
            particle.Rotation += Spin * MathF.PI / 180 * seconds;
            _isAlive |= particle.TimeLeft > 0;
        }
        Invalidate();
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
        Picture picture = Picture ?? Runtime.Get<DefaultParticle>().Picture;
        float imageWidth = Size.Max, imageHeight = imageWidth * picture.Size.Y / picture.Size.X;
        if (_slot.Fetch(canvas, picture, default, imageWidth, imageHeight, out _, out _) is not { } image)
            return;
        // Without a graphics card, drawing the particles one by one is much faster.
        if (canvas.Surface is { Context: null })
        {
            PaintOneByOne(canvas, image, width, height);
            return;
        }
        if (_transforms.Length != _particles.Length)
        {
            _sources = new SKRect[_particles.Length];
            _transforms = new SKRotationScaleMatrix[_particles.Length];
            _colors = new Color[_particles.Length];
        }
        Vector2 pivot = Object.Pivot;
        for (int i = 0; i < _particles.Length; i++)
        {
            Particle particle = _particles[i];
            _sources[i] = new SKRect(0, 0, image.Width, image.Height);
            _colors[i] = particle.Color.Fade(particle.Strength * Opacity * Color.Alpha / 255f);
            if (particle.TimeLeft <= 0)
            {
                // Don't scale to 0: if the first sprite is empty, Skia draws none of the others.
                _transforms[i] = new SKRotationScaleMatrix(0.0001f, 0, pivot.X * width, (1 - pivot.Y) * height);
                continue;
            }
            float x = pivot.X * width + particle.Position.X;
            float y = (1 - pivot.Y) * height - particle.Position.Y;
            _transforms[i] = SKRotationScaleMatrix.Create(
                particle.Width / image.Width, particle.Rotation, x, y, image.Width / 2f, image.Height / 2f);
        }
        canvas.DrawAtlas(image, _sources, _transforms, _colors, SKBlendMode.Modulate, new SKSamplingOptions(SKFilterMode.Linear), s_paint);
    }

    private void PaintOneByOne(SKCanvas canvas, SKImage image, float width, float height)
    {
        SKRect area = SKRect.Create(-image.Width / 2f, -image.Height / 2f, image.Width, image.Height);
        foreach (Particle particle in _particles)
        {
            if (particle.TimeLeft <= 0)
                continue;
            canvas.Save();
            canvas.Translate(Object.Pivot.X * width + particle.Position.X, (1 - Object.Pivot.Y) * height - particle.Position.Y);
            canvas.RotateRadians(particle.Rotation);
            canvas.Scale(particle.Width / image.Width);
            s_fading.Color = SKColors.White.Fade(particle.Strength * Opacity * particle.Color.Alpha / 255f * Color.Alpha / 255f);
            Resampler.Draw(canvas, image, area, new SKSamplingOptions(SKFilterMode.Linear), s_fading, particle.Color);
            canvas.Restore();
        }
    }

    private struct Particle
    {
        public Vector2 Position, Velocity;
        public float Life, TimeLeft, Size, Rotation;
        public Color Color;

        /// <summary>Scales the particle's size and opacity: 1 at first, then falling to 0.</summary>
        public readonly float Strength => Math.Clamp(2 * TimeLeft / Life, 0, 1);

        public readonly float Width => Size * (0.4f + 0.6f * Strength);
    }

    /// <summary>Holds the particle picture that all bursts share unless they set their own.</summary>
    private sealed class DefaultParticle
    {
        public Picture Picture { get; } = Picture.From(24, 24, static (canvas, width, height) =>
        {
            using SKShader light = SKShader.CreateRadialGradient(
                new SKPoint(width / 2, height / 2), width / 2,
                [SKColors.White, SKColors.White, SKColors.White.WithAlpha(0)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { IsAntialias = true, Shader = light };
            canvas.DrawRect(0, 0, width, height, paint);
        }, "spark");
    }
}
