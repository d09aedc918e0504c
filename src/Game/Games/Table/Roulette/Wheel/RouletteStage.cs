// Films the wheel: from the side of the table while bets are placed, close and from above while the ball rolls.
namespace Orvel.Games.Table.Roulette;

/// <summary>Its object covers the board.</summary>
public sealed class RouletteStage(RouletteWheelView wheel, RouletteBallView ball) : Component
{
    private const float InDuration = 0.8f, OutDuration = 0.7f;

    private static readonly WheelCamera s_idlePose = new(new(385, 360), 35, 7.85f), s_inGamePose = new(new(540, 628), 52, 5.25f);

    private readonly WheelArt _art = new();
    private readonly SceneObject _idleBowl = BowlSeenBy(s_idlePose), _inGameBowl = BowlSeenBy(s_inGamePose);
    private readonly Burst _sparks = new() { Picture = Picture.Named("sparkle"), Count = 14, Speed = (220, 620), Gravity = -500, Drag = 2.5f, Size = (24, 52), Life = (0.45f, 0.8f) };
    private WheelCamera _camera;
    private Tween? _move;

    public static SceneObject Build(RouletteWheelView wheel, RouletteBallView ball)
    {
        var stage = new RouletteStage(wheel, ball);
        return new SceneObject("Wheel") { Components = { wheel, stage } }.Stretch()
            .With(stage._idleBowl, stage._inGameBowl, new SceneObject("Rotor").Stretch().With(new Painter(stage.Paint)), new SceneObject("Sparks").Pin(0, 1).With(stage._sparks));
    }

    public Tween ShowInGame() => MoveTo(s_inGamePose, InDuration);

    public Tween ShowIdle() => MoveTo(s_idlePose, OutDuration);

    public void SnapToIdle()
    {
        _move?.Kill();
        Film(s_idlePose);
    }

    /// <summary>Sparks fly from the ball.</summary>
    public void Celebrate()
    {
        SKPoint at = _camera.Project(wheel.Turned(ball.Position));
        _sparks.Object.Position = new Vector2(at.X, -at.Y);
        _sparks.Play();
    }

    protected override void OnActivated() => SnapToIdle();

    protected override void OnUpdate() => Object.Invalidate();

    // Its pivot is the middle of its seam.
    private static SceneObject BowlSeenBy(WheelCamera camera)
    {
        (SKRect bounds, SKRect seam) = (camera.Bounds, WheelArt.Seam(camera));
        SceneObject bowl = Make.Drawing(Picture.From(bounds.Width, bounds.Height, (canvas, width, height) =>
        {
            canvas.Scale(width / bounds.Width, height / bounds.Height);
            canvas.Translate(-bounds.Left, -bounds.Top);
            WheelArt.PaintBowl(canvas, camera);
        }, "roulette-bowl"), name: "Bowl");
        bowl.Pivot = new Vector2((seam.MidX - bounds.Left) / bounds.Width, (bounds.Bottom - seam.MidY) / bounds.Height);
        return bowl;
    }

    private Tween MoveTo(WheelCamera pose, float duration)
    {
        _move?.Kill();
        WheelCamera from = _camera;
        return _move = Tween.Value(0f, 1, duration, part => Film(part < 1 ? WheelCamera.Lerp(from, pose, part) : pose)).Ease(Ease.InOutCubic).For(this);
    }

    // To paint the bowl takes most of a frame. On the way, that of the nearer pose is stretched to fit the rotor; they change at full speed.
    private void Film(WheelCamera camera)
    {
        bool isClose = camera.Distance < (s_idlePose.Distance + s_inGamePose.Distance) / 2;
        (SKRect seam, SKRect painted) = (WheelArt.Seam(camera), WheelArt.Seam(isClose ? s_inGamePose : s_idlePose));
        _camera = camera;
        _idleBowl.Active = !isClose;
        _inGameBowl.Active = isClose;
        (isClose ? _inGameBowl : _idleBowl).Pin(0, 1, seam.MidX, -seam.MidY).Scale = new Vector2(seam.Width / painted.Width, seam.Height / painted.Height);
    }

    private void Paint(SKCanvas canvas, float width, float height)
    {
        _art.PaintRotor(canvas, _camera, wheel.Angle, ball.Landed is { } number ? (number, 0.5f + 0.5f * (float)Math.Sin(14 * Time.Game)) : null);
        _art.PaintBall(canvas, _camera, wheel.Turned(ball.Position), wheel.Turned(ball.Behind));
    }
}
