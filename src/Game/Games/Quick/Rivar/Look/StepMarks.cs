// What stands on a ring: the multiplier of each step and the bar behind it, both in another colour once the step is reached.
using System.Globalization;

namespace Orvel.Games.Quick.Rivar;

public abstract class ColorStateItem(Color activeColor, Color inactiveColor) : OrvelBehaviour
{
    private bool _isAchieved;
    private Tween? _change;

    protected abstract Graphic Graphic { get; }

    public void SetAchieved(bool achieved, float duration)
    {
        if (duration > 0 && achieved == _isAchieved)
            return;
        _isAchieved = achieved;
        _change?.Kill();
        Color color = achieved ? activeColor : inactiveColor;
        if (duration > 0)
            _change = Graphic.ColorTo(color, duration);
        else
            Graphic.Color = color;
    }
}

public sealed class TwistLabel(Label label, SceneObject plate) : ColorStateItem(Look.Bright, SKColors.White)
{
    private const float Height = 72, LargestWidth = 170;

    protected override Graphic Graphic => label;

    public static SceneObject Build()
    {
        SceneObject plate = Make.Box(Look.Pill with { Top = new(0xFFFFD24A), Bottom = new(0xFFD07A08), Rim = RivarArt.PaleBrass, RimWidth = 5, Radius = 28 }, 0, 0, "Plate").Stretch(-8, 3, -8, 3);
        SceneObject text = Make.Text("", 64, weight: 800, outline: 5, outlineColor: RivarArt.Deep).Named("Value").Out(out Label label);
        (label.AutoShrink, label.LineHeight) = (true, 0.7f);
        return new SceneObject("Step").With(plate, text.Stretch()).With(new TwistLabel(label, plate));
    }

    /// <summary>It stands upright, and on gold if it pays at once. At a ring's sides it has only the ring's width, and the number takes a line to itself.</summary>
    /// <param name="length">What the planets leave free of the step.</param>
    public void Show(RingStep step, Vector2 place, float length)
    {
        float sideways = Math.Abs(place.X) / place.Length();
        bool isNarrow = sideways > 0.9f && !step.IsInstant;
        label.Text = string.Create(CultureInfo.InvariantCulture, $"{(step.IsInstant ? "+" : "")}{step.Value}{(isNarrow ? "\n" : "")}<size=60%>X</size>");
        plate.Active = step.IsInstant;
        float width = Math.Min((Ring.Thickness - 4) / sideways, Math.Clamp(length, Ring.Thickness, LargestWidth));
        (Object.Position, Object.Size) = (place, new Vector2(width, isNarrow ? 2 * Height : Height));
    }
}

public sealed class TwistDivider(Image symbol) : ColorStateItem(SKColors.White, new Color(0xFFB8A48C))
{
    protected override Graphic Graphic => symbol;

    public static SceneObject Build() => RivarArt.Part("divider").Out(out Image symbol).With(new TwistDivider(symbol));
}
