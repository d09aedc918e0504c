// Tweens for scene objects and graphics, which end when the object is destroyed.
namespace Orvel.Engine.Animation;

/// <summary>
/// Builds the tweens that move, turn, scale, fade and recolour scene objects and graphics. A
/// ValueTween, mostly made by Make, heads for an end value; a SwingTween, made by Swing, swings
/// around a rest value along a curve from Swings. Both get one function that reads the property and
/// one that writes it. Creating a tween registers it with the TweenRunner, so it plays without a
/// further call, and options such as Ease can be chained on the result.
/// </summary>
public static class SceneTweens
{
    /// <summary>
    /// Shared instead of written inline, because a starting SwingTween finds older swings of the
    /// same property by comparing write delegates. A ShakePosition takes over from a running
    /// PunchPosition since both hold s_setPosition; two separate lambdas need not be equal.
    /// </summary>
    private static readonly Func<SceneObject, TweenValue> s_position = static node => node.Position;
    private static readonly Action<SceneObject, TweenValue> s_setPosition = static (node, to) => node.Position = to.Point;
    private static readonly Func<SceneObject, TweenValue> s_scale = static node => node.Scale;
    private static readonly Action<SceneObject, TweenValue> s_setScale = static (node, to) => node.Scale = to.Point;
    private static readonly Func<SceneObject, TweenValue> s_rotation = static node => node.Rotation;
    private static readonly Action<SceneObject, TweenValue> s_setRotation = static (node, to) => node.Rotation = to.Number;

    /// <summary>Animates <see cref="SceneObject.Position"/>, the offset from the anchors.</summary>
    public static Tween MoveTo(this SceneObject node, Vector2 to, float seconds) => Make(node, to, seconds, s_position, s_setPosition);

    /// <summary>
    /// Replaces only X and keeps the Y of the moment, so it can run beside a MoveYTo on the same
    /// object without either undoing the other.
    /// </summary>
    public static Tween MoveXTo(this SceneObject node, float to, float seconds) =>
        Make(node, to, seconds, static node => node.Position.X, static (node, to) => node.Position = node.Position with { X = to.Number });

    public static Tween MoveYTo(this SceneObject node, float to, float seconds) =>
        Make(node, to, seconds, static node => node.Position.Y, static (node, to) => node.Position = node.Position with { Y = to.Number });

    /// <summary>Moves the object to a position in its parent's space, whatever its anchors are.</summary>
    public static Tween LocalMoveTo(this SceneObject node, Vector2 to, float seconds) =>
        Make(node, to, seconds, static node => node.LocalPosition, static (node, to) => node.LocalPosition = to.Point);

    public static Tween WorldMoveTo(this SceneObject node, Vector2 to, float seconds) =>
        Make(node, to, seconds, static node => node.WorldPosition, static (node, to) => node.WorldPosition = to.Point);

    public static Tween SizeTo(this SceneObject node, Vector2 to, float seconds) =>
        Make(node, to, seconds, static node => node.Size, static (node, to) => node.Size = to.Point);

    public static Tween ScaleTo(this SceneObject node, float to, float seconds) => Make(node, to, seconds, s_scale, s_setScale);

    public static Tween ScaleTo(this SceneObject node, Vector2 to, float seconds) => Make(node, to, seconds, s_scale, s_setScale);

    /// <summary>Rotates to exactly this angle, not the shortest way: from 0 to 720 is two full turns.</summary>
    public static Tween RotateTo(this SceneObject node, float degrees, float seconds) => Make(node, degrees, seconds, s_rotation, s_setRotation);

    public static Tween FadeTo(this SceneObject node, float alpha, float seconds) =>
        Make(node, alpha, seconds, static node => node.Alpha, static (node, to) => node.Alpha = to.Number);

    public static Tween ColorTo(this Graphic graphic, Color to, float seconds) =>
        new ValueTween<Graphic>(graphic, seconds, static graphic => graphic.Color, static (graphic, to) => graphic.Color = to.Color, to);

    public static Tween FillTo(this Image image, float amount, float seconds) =>
        new ValueTween<Image>(image, seconds, static image => image.FillAmount, static (image, to) => image.FillAmount = to.Number, amount);

    /// <summary>Makes the scale swing around its current value and settle.</summary>
    /// <param name="vibrato">Swings per second, counting each direction separately.</param>
    /// <param name="elasticity">Size of the backward swings, relative to the forward ones.</param>
    public static Tween PunchScale(this SceneObject node, float amount, float seconds, int vibrato = 10, float elasticity = 1) =>
        node.PunchScale(new Vector2(amount), seconds, vibrato, elasticity);

    /// <summary>
    /// With the default vibrato, half a second gives 10 * 0.5 = 5 half swings. The first reaches
    /// the full amount at a tenth of the time; the second, at three tenths, reaches 0.7 / 0.9 = 78
    /// % of it the other way.
    /// </summary>
    public static Tween PunchScale(this SceneObject node, Vector2 amount, float seconds, int vibrato = 10, float elasticity = 1) =>
        Swing(node, seconds, s_scale, s_setScale, Swings.Punch(amount, seconds, vibrato, elasticity));

    /// <summary>Kills the object's other tweens, jumps to this scale and springs back to 1.</summary>
    public static Tween PopFrom(this SceneObject node, float scale, float seconds, float overshoot = Eases.Overshoot)
    {
        // Must come before ScaleTo, or it would kill the new tween too. It also stops the node's
        // moves and fades, without calling their Done.
        Tween.Kill(node);
        node.Scale = new Vector2(scale);
        // OutBack passes the end by a share of the distance: from 0.5, the default overshoot peaks
        // near 1.05 before settling at 1.
        return node.ScaleTo(1, seconds).Ease(Ease.OutBack, overshoot);
    }

    public static Tween PunchRotation(this SceneObject node, float degrees, float seconds, int vibrato = 10, float elasticity = 1) =>
        Swing(node, seconds, s_rotation, s_setRotation, Swings.Punch(degrees, seconds, vibrato, elasticity));

    public static Tween PunchPosition(this SceneObject node, Vector2 amount, float seconds, int vibrato = 10, float elasticity = 1) =>
        Swing(node, seconds, s_position, s_setPosition, Swings.Punch(amount, seconds, vibrato, elasticity));

    /// <summary>
    /// Half a second at the default vibrato makes 6 points: the first and last are zero, so the
    /// shake starts and ends at rest, and the 4 between are random. Fading scales them from 0.83
    /// down to 0.33. A strength of (10, 0) shakes sideways only.
    /// </summary>
    public static Tween ShakePosition(this SceneObject node, Vector2 strength, float seconds, int vibrato = 10, float randomness = 90, bool fade = true) =>
        Swing(node, seconds, s_position, s_setPosition, Swings.Shake(strength, seconds, vibrato, randomness, fade));

    public static Tween ShakePosition(this SceneObject node, float strength, float seconds, int vibrato = 10, float randomness = 90, bool fade = true) =>
        node.ShakePosition(new Vector2(strength), seconds, vibrato, randomness, fade);

    /// <summary>
    /// Shake makes 2D points, so the angle goes in X and Y stays 0. Each point's X is multiplied by
    /// the cosine of a random direction, which makes degrees the upper limit of a turn.
    /// </summary>
    public static Tween ShakeRotation(this SceneObject node, float degrees, float seconds, int vibrato = 10, float randomness = 90, bool fade = true) =>
        Swing(node, seconds, s_rotation, s_setRotation, Swings.Shake(new Vector2(degrees, 0), seconds, vibrato, randomness, fade));

    private static ValueTween<SceneObject> Make(
        SceneObject node, TweenValue to, float seconds, Func<SceneObject, TweenValue> read, Action<SceneObject, TweenValue> write) =>
        new(node, seconds, read, write, to);

    /// <summary>
    /// The ease is Linear unless the caller changes it, so swing gets the plain fraction of time.
    /// The rest value is read when the tween begins, not here.
    /// </summary>
    private static SwingTween<SceneObject> Swing(
        SceneObject node, float seconds, Func<SceneObject, TweenValue> read, Action<SceneObject, TweenValue> write, Func<float, TweenValue> swing) =>
        new(node, seconds, read, write, swing);
}
