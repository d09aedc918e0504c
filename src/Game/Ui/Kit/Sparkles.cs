// Small stars of light that flare up one after another, each time at another place.
namespace Orvel.Ui.Kit;

/// <summary>
/// Keeps an array of Count stars, each with its own place, size, life and age. OnActivated fills
/// the array, OnUpdate ages the stars and replaces those that have run out, and Paint derives
/// brightness and size from the age alone. All stars are drawn with one shared path.
/// </summary>
public sealed class Sparkles : Graphic
{
    private static readonly SKPath s_star = Star();

    private Glint[] _glints = [];

    public int Count { get; init; } = 8;

    /// <summary>Size of the largest star, in canvas units.</summary>
    public float Size { get; init; } = 56;

    protected override void OnActivated()
    {
        _glints = new Glint[Count];
        // Random starting ages keep the stars from all flaring up together at first.
        for (int i = 0; i < Count; i++)
            _glints[i] = New(Rng.Range(0f, 1f));
    }

    protected override void OnUpdate()
    {
        // Glint is a struct, so the loop needs a reference to change the array's element instead
        // of a copy.
        foreach (ref Glint glint in _glints.AsSpan())
        {
            // Age is the share of the life that has passed: with a Life of 2, a delta of 0.1 adds
            // 0.05.
            glint.Age += Time.RealDelta / glint.Life;
            if (glint.Age >= 1)
                glint = New(0);
        }
        Invalidate();
    }

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        foreach (Glint glint in _glints)
        {
            // Half a sine wave gives 0 at age 0, 1 at 0.5 and 0 again at 1, so a star has faded
            // out when it is replaced elsewhere.
            float light = MathF.Sin(MathF.PI * Math.Clamp(glint.Age, 0, 1));
            float size = Size * glint.Size * light;
            if (size < 1)
                continue;
            canvas.Save();
            canvas.Translate(glint.Place.X * width, glint.Place.Y * height);
            canvas.RotateDegrees(30 * glint.Age);
            // The path reaches 1 unit from its centre, so half the size makes the star exactly
            // that wide.
            canvas.Scale(size / 2);
            canvas.Fill(s_star, Color.Fade(light));
            canvas.Restore();
        }
    }

    private static Glint New(float age) => new()
    {
        Place = new Vector2(Rng.Value, Rng.Value),
        Size = Rng.Range(0.35f, 1f),
        Life = Rng.Range(0.9f, 2.2f),
        Age = age,
    };

    private static SKPath Star()
    {
        using var path = new SKPathBuilder();
        path.MoveTo(0, -1);
        path.QuadTo(0.1f, -0.1f, 1, 0);
        path.QuadTo(0.1f, 0.1f, 0, 1);
        path.QuadTo(-0.1f, 0.1f, -1, 0);
        path.QuadTo(-0.1f, -0.1f, 0, -1);
        path.Close();
        return path.Detach();
    }

    private struct Glint
    {
        public Vector2 Place;
        public float Size, Life, Age;
    }
}
