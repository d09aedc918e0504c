// Rays of light behind what is celebrated.
namespace Orvel.Ui.Kit;

/// <summary>Rays of light that turn slowly. Those that end in sight fade away.</summary>
public sealed class Rays : Turning
{
    // Rays that end in sight are six in each other: a true gradient costs the CPU more.
    private static readonly float[] s_softly = [1, 0.91f, 0.82f, 0.73f, 0.64f, 0.55f], s_endless = [1];

    private SKPath? _path;

    public int Count { get; init; } = 16;

    public override float Overflow => 0;

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        bool isEndless = width > 3 * Units.CanvasWidth;
        _path ??= isEndless ? Scenery.RayPath(Count, 1, 180f / Count) : RoundedPath(Count);
        float[] steps = isEndless ? s_endless : s_softly;
        Color light = Color.Fade(1f / steps.Length);
        canvas.Translate(width / 2, height / 2);
        canvas.RotateDegrees(Turn);
        float radius = 1;
        foreach (float step in steps)
        {
            canvas.Scale(step * width / 2 / radius);
            radius = step * width / 2;
            canvas.Fill(_path, light);
        }
    }

    protected override void OnDestroyed() => _path?.Dispose();

    private static SKPath RoundedPath(int count)
    {
        const float Shoulder = 0.9f;
        using var path = new SKPathBuilder();
        float half = MathF.PI / count / 2;
        for (int i = 0; i < count; i++)
        {
            float middle = i * MathF.Tau / count;
            path.MoveTo(0, 0);
            path.LineTo(At(Shoulder, middle - half));
            path.QuadTo(At(0.98f, middle - half), At(1, middle));
            path.QuadTo(At(0.98f, middle + half), At(Shoulder, middle + half));
            path.Close();
        }
        return path.Detach();

        static SKPoint At(float radius, float angle) => new(radius * MathF.Cos(angle), radius * MathF.Sin(angle));
    }
}
