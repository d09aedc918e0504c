// A glint that occasionally runs over a button, to draw attention to it.
using System.Collections;

namespace Orvel.Ui.Kit;

/// <summary>
/// Keeps a slanted band of light hidden inside a clipping child that covers the object, and sends
/// it across from left to right at intervals. OnCreated builds both objects, and OnActivated starts
/// the endless Glint routine. Each round waits first and then calls Run, which skips that glint if
/// the control is disabled or pressed.
/// </summary>
public sealed class Shine(Control control) : Component
{
    private const float BandWidth = 220, BandHeight = 200, RunSeconds = 0.75f;

    public static readonly Picture Band = Picture.From(BandWidth, BandHeight, static (canvas, width, height) =>
    {
        // The skew moves the bottom edge 0.35 * 200 = 70 units to the left. Shifting right by 70
        // first, and drawing only 220 - 70 = 150 units wide, keeps the slanted band inside its
        // picture.
        const float Slant = 0.35f;
        using var paint = new SKPaint { IsAntialias = true };
        using SKShader light = SKShader.CreateLinearGradient(
            default, new SKPoint(width - Slant * height, 0), [new(0x00FFFFFF), new(0x73FFFFFF), new(0x00FFFFFF)], SKShaderTileMode.Clamp);
        paint.Shader = light;
        canvas.Translate(Slant * height, 0);
        canvas.Skew(-Slant, 0);
        canvas.DrawRect(0, 0, width - Slant * height, height, paint);
    }, "shine");

    private SceneObject _band = null!;

    public float SecondsBetweenGlints { get; init; } = 5;

    protected override void OnCreated()
    {
        _band = new SceneObject("Band")
        {
            Active = false,
            Size = new Vector2(BandWidth, Object.Height),
            Components = { new Image(Band) { KeepAspect = false } },
        };
        Object.Add(new SceneObject("Shine")
        {
            Clip = true,
            ClipRadius = Math.Min(46, Object.Height / 2),
            BlocksInput = false,
            Children = { _band },
        }.Stretch());
    }

    protected override void OnActivated() => StartRoutine(Glint());

    protected override void OnDeactivated() => _band.Active = false;

    private IEnumerator Glint()
    {
        while (true)
        {
            yield return Wait.Seconds(SecondsBetweenGlints);
            Run();
        }
    }

    private void Run()
    {
        if (!control.Interactable || control.IsPressed)
            return;
        // Half of both widths puts the band just past the edge, and 40 more keeps it clear: an
        // object 300 wide gives 260 + 40 = 300.
        float distance = (Object.Width + BandWidth) / 2 + 40;
        _band.Active = true;
        _band.Position = new Vector2(-distance, 0);
        _band.MoveTo(new Vector2(distance, 0), RunSeconds).Ease(Ease.InOutSine).Done(() => _band.Active = false);
    }
}
