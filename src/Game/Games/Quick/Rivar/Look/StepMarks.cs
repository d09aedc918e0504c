// What stands on a ring: the multiplier of each step and the bar behind it, both in another colour once the step is reached.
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

public sealed class TwistLabel(Label label, SceneObject plate, Color inactiveColor) : ColorStateItem(SKColors.White, inactiveColor)
{
    private const float Height = 62, LargestWidth = 180;

    protected override Graphic Graphic => label;

    public static SceneObject Build(ElementType planet)
    {
        SceneObject plate = Make.Box(Look.Pill with { Top = new(0xFFFFD24A), Bottom = new(0xFFD07A08), Rim = RivarArt.PaleBrass, RimWidth = 5, Radius = 24 }, 0, 0, "Plate").Stretch();
        SceneObject text = Make.Text("", 48, weight: 800, outline: 5, outlineColor: RivarArt.Deep).Named("Value").Out(out Label label);
        label.AutoShrink = true;
        return new SceneObject("Step").With(plate, text).With(new TwistLabel(label, plate, RivarArt.ColorOf(planet).Mix(SKColors.White, 0.62f)));
    }

    /// <param name="isInstant">It pays at once, and stands on gold.</param>
    public void SetText(string text, bool isInstant, float room)
    {
        (label.Text, plate.Active) = (text, isInstant);
        label.Object.Stretch(isInstant ? 12 : 0, 0, isInstant ? 12 : 0, 0);
        Object.Size = new Vector2(Math.Clamp(room, 60, LargestWidth), Height);
    }
}

public sealed class TwistDivider(Image symbol) : ColorStateItem(SKColors.White, new Color(0xFFB8A48C))
{
    protected override Graphic Graphic => symbol;

    public static SceneObject Build() => RivarArt.Part("divider").Out(out Image symbol).With(new TwistDivider(symbol));
}
