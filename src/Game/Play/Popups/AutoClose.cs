// Closes the popup of a round that needs no answer, once the player has had a look at it. Its buttons drain meanwhile.
using Orvel.Ui;

namespace Orvel.Play.Popups;

internal sealed class AutoClose : OrvelBehaviour
{
    private readonly BaseMenu _popup;
    private readonly Action _close;
    private readonly SKPaint _paint = new() { Color = new(0x48101040) };
    private readonly SKRoundRect _face = new();
    private readonly List<Painter> _passed = [];
    private Tween? _time;
    private float _rest = 1;

    /// <param name="buttons">What can be pressed until then.</param>
    public AutoClose(BaseMenu popup, Action close, params ReadOnlySpan<SceneObject> buttons)
    {
        (_popup, _close) = (popup, close);
        foreach (SceneObject button in buttons)
        {
            SceneObject face = button.Require<ButtonFace>().Face;
            _passed.Add(new Painter((canvas, width, height) => PaintPassed(canvas, width, height, face.Require<Surface>().Look.Radius)) { Beyond = 0 });
            // Over the face, under its text.
            face.Add(new SceneObject("Passed") { Components = { _passed[^1] } }.Stretch()).SiblingIndex = 0;
        }
    }

    public void Start(float seconds)
    {
        Stop();
        _time = Tween.Value(1, 0, seconds, Show).Ease(Ease.Linear).Real().For(this).Done(_close);
    }

    /// <summary>From now on the popup waits for the player.</summary>
    public void Stop()
    {
        _time?.Kill();
        _time = null;
        Show(1);
    }

    protected override void OnUpdate() => WaitForPlayer(_time, _popup.MenuInReach);

    protected override void OnDeactivated() => Stop();

    protected override void OnDestroyed()
    {
        _paint.Dispose();
        _face.Dispose();
    }

    private void Show(float rest)
    {
        _rest = rest;
        foreach (Painter passed in _passed)
            passed.Changed();
    }

    private void PaintPassed(SKCanvas canvas, float width, float height, float radius)
    {
        if (_rest >= 1)
            return;
        _face.SetRect(new SKRect(0, 0, width, height), radius, radius);
        canvas.Save();
        canvas.ClipRoundRect(_face, antialias: true);
        canvas.DrawRect(_rest * width, 0, width, height, _paint);
        canvas.Restore();
    }
}
