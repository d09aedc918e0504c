// Marks on a planet's ring: the steps' multipliers, and the studs between them.
using System.Globalization;

namespace Orvel.Games.Quick.Rivar;

/// <summary>
/// Base of the marks, which remembers the colour last asked for and the tween towards it, so that a
/// mark can be updated repeatedly while it is still changing.
/// </summary>
public abstract class ColorStateItem(Color activeColor, Color inactiveColor) : OrvelBehaviour
{
    private Color? _shown;
    private Tween? _change;

    protected abstract Graphic Graphic { get; }

    public void SetAchieved(bool achieved, float duration) => TurnTo(achieved ? activeColor : inactiveColor, duration);

    protected void TurnTo(Color color, float duration)
    {
        // A repeated animated request leaves the running tween alone instead of restarting it. A
        // request without duration still goes through, to end a tween that is under way.
        if (duration > 0 && color == _shown)
            return;
        _shown = color;
        _change?.Kill();
        if (duration > 0)
            _change = Graphic.ColorTo(color, duration);
        else
            Graphic.Color = color;
    }
}

/// <summary>
/// The text is always rendered at the large size and only scaled down, to 0.58 or 0.74 at rest.
/// Call SetText before SetPlace, which depends on the resting scale and the width of the text.
/// </summary>
public sealed class TwistLabel(Label label) : ColorStateItem(Look.Bright, new Color(0xFFFFE3AE))
{
    private const float LargeSize = 62, RestingScale = 0.58f, GoldenScale = 0.74f;

    private float _restingScale;

    protected override Graphic Graphic => label;

    public static SceneObject Build() =>
        Make.Text("", LargeSize, weight: 800, outline: 6, outlineColor: RivarArt.NearBlack).Named("Step").Out(out Label label).With(new TwistLabel(label));

    public void SetText(RingStep step)
    {
        _restingScale = step.IsInstant ? GoldenScale : RestingScale;
        // The invariant culture keeps the decimal point the same in every language.
        label.Text = string.Create(CultureInfo.InvariantCulture, $"{(step.IsInstant ? "+" : "")}{step.Value}<size=60%>X</size>");
    }

    /// <summary>
    /// Moves, scales and colours the label for its place relative to the planet; a duration of 0
    /// applies it all at once.
    /// </summary>
    public void SetPlace(StepPlace place, Vector2 position, float maxWidth, float duration)
    {
        if (place == StepPlace.Next)
            TurnTo(SKColors.White, duration);
        else
            SetAchieved(place != StepPlace.Ahead, duration);
        bool isBesidePlanet = place is StepPlace.Next or StepPlace.Reached;
        // Labels beside the planet grow to full size if they fit. With a text 125 wide and room
        // for 100, the limit is 0.8: it shrinks a label beside the planet, but not one resting at
        // 0.58.
        float scale = Math.Min(isBesidePlanet ? 1 : _restingScale, maxWidth / label.PreferredSize.X);
        // Ends earlier movement, which would otherwise compete with the new position and scale.
        Tween.Kill(Object);
        if (duration > 0)
        {
            Object.MoveTo(position, duration);
            Object.ScaleTo(scale, duration);
        }
        else
        {
            Object.Position = position;
            Object.Scale = new Vector2(scale);
        }
    }
}

/// <summary>Place of a step on the ring, seen from the planet that shows the player's progress.</summary>
public enum StepPlace { Passed, Reached, Next, Ahead }

public sealed class TwistDivider(Image symbol) : ColorStateItem(SKColors.White, new Color(0xFFA88C64))
{
    protected override Graphic Graphic => symbol;

    public static SceneObject Build() => RivarArt.Part("divider").Out(out Image symbol).With(new TwistDivider(symbol));
}
