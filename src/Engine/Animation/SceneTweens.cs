// The tweens of scene objects and graphics. They end with their object, and Tween.Kill(object) finds them.
namespace Orvel.Engine.Animation;

public static class SceneTweens
{
    private static readonly Func<SceneObject, TweenValue> s_position = static one => one.Position;
    private static readonly Action<SceneObject, TweenValue> s_setPosition = static (one, to) => one.Position = to.Point;
    private static readonly Func<SceneObject, TweenValue> s_scale = static one => one.Scale;
    private static readonly Action<SceneObject, TweenValue> s_setScale = static (one, to) => one.Scale = to.Point;
    private static readonly Func<SceneObject, TweenValue> s_rotation = static one => one.Rotation;
    private static readonly Action<SceneObject, TweenValue> s_setRotation = static (one, to) => one.Rotation = to.Number;

    /// <summary>Moves the position seen from the anchors.</summary>
    public static Tween MoveTo(this SceneObject one, Vector2 to, float seconds) => Make(one, to, seconds, s_position, s_setPosition);

    public static Tween MoveXTo(this SceneObject one, float to, float seconds) =>
        Make(one, to, seconds, static one => one.Position.X, static (one, to) => one.Position = one.Position with { X = to.Number });

    public static Tween MoveYTo(this SceneObject one, float to, float seconds) =>
        Make(one, to, seconds, static one => one.Position.Y, static (one, to) => one.Position = one.Position with { Y = to.Number });

    /// <summary>Moves in the parent's space.</summary>
    public static Tween LocalMoveTo(this SceneObject one, Vector2 to, float seconds) =>
        Make(one, to, seconds, static one => one.LocalPosition, static (one, to) => one.LocalPosition = to.Point);

    public static Tween WorldMoveTo(this SceneObject one, Vector2 to, float seconds) =>
        Make(one, to, seconds, static one => one.WorldPosition, static (one, to) => one.WorldPosition = to.Point);

    public static Tween SizeTo(this SceneObject one, Vector2 to, float seconds) =>
        Make(one, to, seconds, static one => one.Size, static (one, to) => one.Size = to.Point);

    public static Tween ScaleTo(this SceneObject one, float to, float seconds) => Make(one, to, seconds, s_scale, s_setScale);

    public static Tween ScaleTo(this SceneObject one, Vector2 to, float seconds) => Make(one, to, seconds, s_scale, s_setScale);

    /// <summary>Turns to these very degrees: 720 from 0 are two full turns.</summary>
    public static Tween RotateTo(this SceneObject one, float degrees, float seconds) => Make(one, degrees, seconds, s_rotation, s_setRotation);

    public static Tween FadeTo(this SceneObject one, float alpha, float seconds) =>
        Make(one, alpha, seconds, static one => one.Alpha, static (one, to) => one.Alpha = to.Number);

    public static Tween ColorTo(this Graphic one, Color to, float seconds) =>
        new ValueTween<Graphic>(one, seconds, static one => one.Color, static (one, to) => one.Color = to.Color, to);

    public static Tween FillTo(this Image one, float amount, float seconds) =>
        new ValueTween<Image>(one, seconds, static one => one.FillAmount, static (one, to) => one.FillAmount = to.Number, amount);

    /// <summary>Swings the size by this share and back. Vibrato is the number of swings a second, half ones counted.</summary>
    public static Tween PunchScale(this SceneObject one, float amount, float seconds, int vibrato = 10, float elasticity = 1) =>
        one.PunchScale(new Vector2(amount), seconds, vibrato, elasticity);

    public static Tween PunchScale(this SceneObject one, Vector2 amount, float seconds, int vibrato = 10, float elasticity = 1) =>
        Swing(one, seconds, s_scale, s_setScale, Swings.Punch(amount, seconds, vibrato, elasticity));

    /// <summary>Ends its other tweens, takes so many times its size, and springs back.</summary>
    public static Tween PopFrom(this SceneObject one, float scale, float seconds, float overshoot = Eases.Overshoot)
    {
        Tween.Kill(one);
        one.Scale = new Vector2(scale);
        return one.ScaleTo(1, seconds).Ease(Ease.OutBack, overshoot);
    }

    public static Tween PunchRotation(this SceneObject one, float degrees, float seconds, int vibrato = 10, float elasticity = 1) =>
        Swing(one, seconds, s_rotation, s_setRotation, Swings.Punch(degrees, seconds, vibrato, elasticity));

    public static Tween PunchPosition(this SceneObject one, Vector2 amount, float seconds, int vibrato = 10, float elasticity = 1) =>
        Swing(one, seconds, s_position, s_setPosition, Swings.Punch(amount, seconds, vibrato, elasticity));

    public static Tween ShakePosition(this SceneObject one, Vector2 strength, float seconds, int vibrato = 10, float randomness = 90, bool fade = true) =>
        Swing(one, seconds, s_position, s_setPosition, Swings.Shake(strength, seconds, vibrato, randomness, fade));

    public static Tween ShakePosition(this SceneObject one, float strength, float seconds, int vibrato = 10, float randomness = 90, bool fade = true) =>
        one.ShakePosition(new Vector2(strength), seconds, vibrato, randomness, fade);

    public static Tween ShakeRotation(this SceneObject one, float degrees, float seconds, int vibrato = 10, float randomness = 90, bool fade = true) =>
        Swing(one, seconds, s_rotation, s_setRotation, Swings.Shake(new Vector2(degrees, 0), seconds, vibrato, randomness, fade));

    private static ValueTween<SceneObject> Make(SceneObject one, TweenValue to, float seconds, Func<SceneObject, TweenValue> read, Action<SceneObject, TweenValue> write) =>
        new(one, seconds, read, write, to);

    private static SwingTween<SceneObject> Swing(
        SceneObject one, float seconds, Func<SceneObject, TweenValue> read, Action<SceneObject, TweenValue> write, Func<float, TweenValue> swing) =>
        new(one, seconds, read, write, swing);
}
