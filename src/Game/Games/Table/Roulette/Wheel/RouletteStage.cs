/*
 * Shows the wheel as two bowl pictures, one for each camera pose, under a rotor and ball that are
 * repainted as they move. Build joins the wheel, this stage and the layers in one scene object,
 * and activation snaps the camera to the idle pose. Camera changes go through MoveCamera, which
 * stores the camera in _camera and places, scales and swaps the bowls to match. Paint and
 * Celebrate read the same _camera, so rotor, ball and sparks line up with the bowl.
 */
namespace Orvel.Games.Table.Roulette;

/// <summary>Shows the roulette wheel through a camera that moves closer while the ball rolls.</summary>
public sealed class RouletteStage(RouletteWheelView wheel, RouletteBallView ball) : Component
{
    private const float InDuration = 0.8f, OutDuration = 0.7f;

    private static readonly WheelCamera s_idlePose = new(new(385, 360), 35, 7.85f);
    private static readonly WheelCamera s_inGamePose = new(new(540, 628), 52, 5.25f);

    private readonly WheelArt _art = new();
    private readonly SceneObject _idleBowl = BuildBowl(s_idlePose), _inGameBowl = BuildBowl(s_inGamePose);
    private readonly Burst _sparks = new()
    {
        Picture = Picture.Named("sparkle"),
        Count = 14,
        Speed = (220, 620),
        Gravity = -500,
        Drag = 2.5f,
        Size = (24, 52),
        Life = (0.45f, 0.8f),
    };
    /// <summary>
    /// Has a distance of 0 until the first MoveCamera, so a pose must be set before anything is
    /// projected.
    /// </summary>
    private WheelCamera _camera;
    private Tween? _move;

    public static SceneObject Build(RouletteWheelView wheel, RouletteBallView ball)
    {
        var stage = new RouletteStage(wheel, ball);
        // Cover the whole board, because the wheel's position is measured from the board's top left corner.
        return new SceneObject("Wheel") { Components = { wheel, stage } }.Stretch().With(
            stage._idleBowl,
            stage._inGameBowl,
            new SceneObject("Rotor").Stretch().With(new Painter(stage.Paint)),
            new SceneObject("Sparks").Pin(0, 1).With(stage._sparks));
    }

    public Tween ShowInGame() => MoveTo(s_inGamePose, InDuration);

    public Tween ShowIdle() => MoveTo(s_idlePose, OutDuration);

    public void SnapToIdle()
    {
        _move?.Kill();
        MoveCamera(s_idlePose);
    }

    /// <summary>Makes sparks fly from the ball after it has landed.</summary>
    public void Celebrate()
    {
        // ball.Position turns with the rotor, so it needs ToTable before the projection. Y changes
        // sign because the sparks are placed from the top left corner with Y pointing upwards.
        SKPoint position = _camera.Project(wheel.ToTable(ball.Position));
        _sparks.Object.Position = new Vector2(position.X, -position.Y);
        _sparks.Play();
    }

    protected override void OnActivated() => SnapToIdle();

    protected override void OnUpdate() => Object.Invalidate();

    // Paints the bowl as the camera sees it, with the rotor's centre as the pivot.
    private static SceneObject BuildBowl(WheelCamera camera)
    {
        SKRect bounds = camera.Bounds;
        SKRect seam = WheelArt.Seam(camera);
        SceneObject bowl = Make.Drawing(Picture.From(bounds.Width, bounds.Height, (canvas, width, height) =>
        {
            canvas.Scale(width / bounds.Width, height / bounds.Height);
            canvas.Translate(-bounds.Left, -bounds.Top);
            WheelArt.PaintBowl(canvas, camera);
        }, "roulette-bowl"), name: "Bowl");
        // Board positions count downwards but the pivot counts upwards from the bottom edge, hence
        // Bottom minus MidY. MoveCamera relies on this pivot to place the picture by the seam's
        // centre.
        bowl.Pivot = new Vector2((seam.MidX - bounds.Left) / bounds.Width, (bounds.Bottom - seam.MidY) / bounds.Height);
        return bowl;
    }

    /// <summary>
    /// Starts from the current camera, so that a move which interrupts another doesn't jump. The
    /// last step uses the target itself, free of rounding errors from Lerp.
    /// </summary>
    private Tween MoveTo(WheelCamera target, float duration)
    {
        _move?.Kill();
        WheelCamera from = _camera;
        return _move = Tween.Value(0f, 1, duration, progress => MoveCamera(progress < 1 ? WheelCamera.Lerp(from, target, progress) : target))
            .Ease(Ease.InOutCubic)
            .For(this);
    }

    // Zooms by stretching the bowl's distant or close-up picture, because repainting would be slow.
    private void MoveCamera(WheelCamera camera)
    {
        // The pictures change places halfway between the poses, at a distance of (7.85 + 5.25) / 2
        // = 6.55. At either pose the scale is 1, because the seam then equals the painted one.
        bool isClose = camera.Distance < (s_idlePose.Distance + s_inGamePose.Distance) / 2;
        SKRect seam = WheelArt.Seam(camera);
        SKRect paintedSeam = WheelArt.Seam(isClose ? s_inGamePose : s_idlePose);
        _camera = camera;
        _idleBowl.Active = !isClose;
        _inGameBowl.Active = isClose;
        SceneObject bowl = isClose ? _inGameBowl : _idleBowl;
        bowl.Pin(0, 1, seam.MidX, -seam.MidY).Scale = new Vector2(seam.Width / paintedSeam.Width, seam.Height / paintedSeam.Height);
    }

    private void Paint(SKCanvas canvas, float width, float height)
    {
        float pulse = 0.5f + 0.5f * (float)Math.Sin(14 * Time.Game);
        _art.PaintRotor(canvas, _camera, wheel.Angle, ball.Landed is { } number ? (number, pulse) : null);
        _art.PaintBall(canvas, _camera, wheel.ToTable(ball.Position), wheel.ToTable(ball.TrailEnd));
    }
}
