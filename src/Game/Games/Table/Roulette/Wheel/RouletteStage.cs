// Films the wheel: from the side of the table while bets are placed, close and from above while the ball rolls.
namespace Orvel.Games.Table.Roulette;

/// <summary>Its object is as large as the wheel is seen, so that no more than that is drawn anew in each frame.</summary>
public sealed class RouletteStage : Component
{
    private const float InDuration = 0.8f, OutDuration = 0.7f;

    private static readonly WheelCamera s_idlePose = new(new(385, 360), 35, 7.85f), s_inGamePose = new(new(540, 628), 52, 5.25f);
    private static readonly Picture s_idleBowl = BowlSeenBy(s_idlePose), s_inGameBowl = BowlSeenBy(s_inGamePose);

    private readonly WheelArt _art = new();
    private readonly Image _bowl = new();
    private readonly Burst _sparks = new() { Picture = Picture.Named("sparkle"), Count = 14, Speed = (220, 620), Gravity = -500, Drag = 2.5f, Size = (24, 52), Life = (0.45f, 0.8f) };
    private readonly RouletteWheelView _wheel;
    private readonly RouletteBallView _ball;
    private Tween? _move;

    private RouletteStage(RouletteWheelView wheel, RouletteBallView ball) => (_wheel, _ball) = (wheel, ball);

    public WheelCamera Camera { get; private set; }

    /// <summary>Where the ball is seen on the board.</summary>
    public SKPoint BallPoint => Camera.Project(_wheel.Turned(_ball.Position));

    public static SceneObject Build(RouletteWheelView wheel, RouletteBallView ball)
    {
        var stage = new RouletteStage(wheel, ball);
        return new SceneObject("Wheel") { Components = { wheel, stage._bowl, new Painter(stage.Paint), stage } }.With(new SceneObject("Sparks").With(stage._sparks));
    }

    public Tween ShowInGame() => MoveTo(s_inGamePose, InDuration);

    public Tween ShowIdle() => MoveTo(s_idlePose, OutDuration);

    public void SnapToIdle()
    {
        _move?.Kill();
        Film(s_idlePose);
    }

    /// <summary>Sparks fly from the ball.</summary>
    public void Celebrate() => _sparks.Play(new Vector2(BallPoint.X - Camera.Bounds.MidX, Camera.Bounds.MidY - BallPoint.Y));

    protected override void OnActivated() => SnapToIdle();

    protected override void OnUpdate() => Object.Invalidate();

    private static Picture BowlSeenBy(WheelCamera camera) => Picture.From(camera.Bounds.Width, camera.Bounds.Height, (canvas, width, height) =>
    {
        SKRect bounds = camera.Bounds;
        canvas.Scale(width / bounds.Width, height / bounds.Height);
        canvas.Translate(-bounds.Left, -bounds.Top);
        WheelArt.PaintBowl(canvas, camera);
    }, "roulette-bowl");

    private Tween MoveTo(WheelCamera pose, float duration)
    {
        _move?.Kill();
        WheelCamera from = Camera;
        return _move = Tween.Value(0f, 1, duration, part => Film(part < 1 ? WheelCamera.Lerp(from, pose, part) : pose)).Ease(Ease.InOutCubic).For(this);
    }

    // While the camera rests, the bowl is a picture.
    private void Film(WheelCamera camera)
    {
        SKRect bounds = (Camera = camera).Bounds;
        _bowl.Picture = camera == s_idlePose ? s_idleBowl : camera == s_inGamePose ? s_inGameBowl : null;
        Object.Size = new Vector2(bounds.Width, bounds.Height);
        Object.Put(bounds.Left, bounds.Top);
    }

    private void Paint(SKCanvas canvas, float width, float height)
    {
        SKRect bounds = Camera.Bounds;
        canvas.Translate(-bounds.Left, -bounds.Top);
        if (_bowl.Picture == null)
            WheelArt.PaintBowl(canvas, Camera);
        _art.PaintRotor(canvas, Camera, _wheel.Angle, _ball.Landed is { } number ? (number, 0.5f + 0.5f * (float)Math.Sin(14 * Time.Game)) : null);
        _art.PaintBall(canvas, Camera, _wheel.Turned(_ball.Position), _wheel.Turned(_ball.Behind));
    }
}
