// Rays of light behind what is celebrated.
namespace Orvel.Ui.Kit;

/// <summary>Rays of light that turn slowly and end softly.</summary>
public sealed class Rays : Graphic
{
    // Rays that end in sight do it in steps: a true gradient costs the CPU eight times as much.
    private static readonly float[] s_softly = [1, 0.84f, 0.68f], s_endless = [1];

    private static readonly SKPaint s_paint = new() { IsAntialias = true };

    private SKPath? _path;
    private float _turn;

    public int Count { get; init; } = 16;
    public float DegreesPerSecond { get; set; } = 6;

    public override float Overflow => 0;

    protected override void OnUpdate()
    {
        if (DegreesPerSecond == 0)
            return;
        _turn = (_turn + DegreesPerSecond * Time.RealDelta) % 360;
        Changed();
    }

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        _path ??= Scenery.RayPath(Count, 1, 180f / Count);
        float[] steps = width > 3 * Units.CanvasWidth ? s_endless : s_softly;
        s_paint.Color = Color.Fade(1f / steps.Length);
        canvas.Translate(width / 2, height / 2);
        canvas.RotateDegrees(_turn);
        float radius = 1;
        foreach (float step in steps)
        {
            canvas.Scale(step * width / 2 / radius);
            radius = step * width / 2;
            canvas.DrawPath(_path, s_paint);
        }
    }

    protected override void OnDestroyed() => _path?.Dispose();
}
