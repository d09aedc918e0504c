// A glossy progress bar in a dark inset.
namespace Orvel.Ui.Kit;

/// <summary>
/// Shows a value as a rounded filling within its object. The component must be on an object before
/// Build attaches the filling; after that, a new value or rectangle places it again.
/// </summary>
public sealed class ProgressBar : Component
{
    private const float Padding = 6;

    private readonly SceneObject _filling;
    private float _value;

    internal ProgressBar(float value, ButtonLook look)
    {
        _value = value;
        _filling = Make.Box(look.Surface.Face() with { Radius = 100, Gloss = Gloss.Strip, GlossAlpha = 0.45f, Rim = default }, 0, 0, "Filling");
    }

    /// <summary>0 to 1.</summary>
    public float Value
    {
        get => _value;
        set
        {
            _value = Math.Clamp(value, 0, 1);
            Place();
        }
    }

    public Tween MoveTo(float value, float seconds = 0.4f) => Tween.Value(_value, value, seconds, step => Value = step).For(this);

    internal void Build()
    {
        Object.Add(_filling);
        Place();
    }

    protected override void OnRectChanged() => Place();

    // The filling is never narrower than its round ends, and hidden at 0.
    private void Place()
    {
        // The value or rectangle can change before Build, when there is nothing to place yet.
        if (_filling.Parent == null)
            return;
        float height = Object.Height - 2 * Padding;
        float room = Object.Width - 2 * Padding;
        _filling.Active = _value > 0.001f;
        // In a bar of 310 by 48, height is 36 and room 298, so 0.5 gives 36 + 131 = 167. Left
        // reads the size, so it comes after.
        _filling.Size = new Vector2(height + _value * (room - height), height);
        _filling.Left(Padding);
    }
}
