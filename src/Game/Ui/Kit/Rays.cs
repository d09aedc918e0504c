// Slowly rotating rays of light, for example around a prize.
namespace Orvel.Ui.Kit;

/// <summary>
/// Draws a wheel of rays around the object's centre, turned by Angle. The path is built at the
/// first paint with a radius of 1, kept until the object is destroyed, and scaled to half the width
/// at each paint. Very wide objects get a single layer at full strength, others six shrinking
/// layers whose overlap makes the light fade outwards.
/// </summary>
public sealed class Rays : RotatingGraphic
{
    // Fading rays are layers of different lengths, because a real gradient costs the CPU more.
    private static readonly float[] s_fadingSteps = [1, 0.91f, 0.82f, 0.73f, 0.64f, 0.55f];
    private static readonly float[] s_endlessSteps = [1];

    private SKPath? _path;

    public int Count { get; init; } = 16;

    public override float Overflow => 0;

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        bool isEndless = width > 3 * Units.CanvasWidth;
        _path ??= isEndless ? Scenery.RayPath(Count, 1, 180f / Count) : RoundedPath(Count);
        float[] steps = isEndless ? s_endlessSteps : s_fadingSteps;
        Color light = Color.Fade(1f / steps.Length);
        canvas.Translate(width / 2, height / 2);
        canvas.RotateDegrees(Angle);
        float radius = 1;
        foreach (float step in steps)
        {
            // Scales multiply, so each is relative to the previous radius: at a width of 1000 the
            // first is 500, the second 455 / 500 = 0.91.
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
        // Rays and gaps are equally wide: 16 rays stand 22.5 degrees apart and take up 11.25 each.
        float halfAngle = MathF.PI / count / 2;
        for (int i = 0; i < count; i++)
        {
            float middle = i * MathF.Tau / count;
            path.MoveTo(0, 0);
            path.LineTo(At(Shoulder, middle - halfAngle));
            path.QuadTo(At(0.98f, middle - halfAngle), At(1, middle));
            path.QuadTo(At(0.98f, middle + halfAngle), At(Shoulder, middle + halfAngle));
            path.Close();
        }
        // Detach hands the path to the caller, so disposing the builder doesn't end it.
        return path.Detach();

        static SKPoint At(float radius, float angle) => new(radius * MathF.Cos(angle), radius * MathF.Sin(angle));
    }
}
