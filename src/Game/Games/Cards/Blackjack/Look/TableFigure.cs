// The dealer and the bots at the table, whose pose and face follow the round.
using static Orvel.Engine.Animation.Posing;

namespace Orvel.Games.Cards.Blackjack;

public enum FigureMood { Calm, Thinking, Cheering, Sulking, Dozing, Leaning, Showing, Wincing }

/// <param name="Name">Prefix of the character's pictures, as in cat-head.</param>
/// <param name="Eye">Distance of each eye from the neck: X to the side, Y upwards.</param>
/// <param name="Mouth">X is half the mouth's width, Y its height above the neck.</param>
/// <param name="Phase">Seconds by which the character's movements are ahead, so that not all characters move in step.</param>
public sealed record FigureLook(string Name, float Scale, Vector2 Eye, Vector2 Mouth, Color Lid, Color Iris, Color Line, float Phase)
{
    public static readonly FigureLook Cat = new("cat", 1, new(43, 96), new(26, 42), new(0xFF6F7BA8), new(0xFF9BE04A), new(0xFF1D1B38), 0);
    public static readonly FigureLook Dog = new("dog", 0.84f, new(44, 112), new(30, 40), new(0xFFD9964E), new(0xFF7A4418), new(0xFF4A230C), 1.3f);
    public static readonly FigureLook Frog = new("frog", 0.84f, new(56, 148), new(52, 58), new(0xFFB57BE8), new(0xFFE8A21C), new(0xFF17501E), 2.4f);
}

/// <summary>A character at the table, with the origin on the table's far edge.</summary>
public sealed class TableFigure(FigureLook look) : Component
{
    private const float NeckHeight = 128, ShoulderHeight = 92, ShoulderWidth = 84;
    private const float ReachSeconds = 0.4f;

    private SceneObject _body = null!, _head = null!, _face = null!, _leftArm = null!, _rightArm = null!, _sleep = null!;
    private Pose _pose;
    private float _age = look.Phase;
    private float _secondsInMood;
    private float _secondsSinceReach = ReachSeconds;

    /// <summary>The arms lie on the table, so add them to the scene separately, in front of it.</summary>
    public SceneObject Arms { get; } = new("Arms") { Scale = new Vector2(look.Scale) };
    public FigureMood Mood { get; private set; }

    /// <summary>Direction of the eyes, from -1 (left of the screen) to 1.</summary>
    public float Gaze { get; set; }

    public static SceneObject Build(FigureLook look)
    {
        var figure = new TableFigure(look);
        figure._face = new SceneObject("Face") { Components = { new Painter(figure.PaintFace) { MaxOverflow = 190 } } };
        figure._head = new SceneObject("Head").At(0, NeckHeight).With(figure.Limb("head", 0.06f), figure._face);
        figure._sleep = Make.Text("z Z", 54, SKColors.White, weight: 800, outline: 5).Named("Sleep");
        figure._body = new SceneObject("Body").With(figure.Limb("body", 0.25f), figure._head, figure._sleep);
        figure._leftArm = figure.Limb("arm", 0.82f);
        figure._rightArm = figure.Limb("arm", 0.82f);
        figure.Arms.With(new SceneObject("Mirror") { Scale = new Vector2(-1, 1) }.With(figure._leftArm), figure._rightArm);
        return new SceneObject(look.Name) { Scale = new Vector2(look.Scale), Components = { figure } }.With(figure._body);
    }

    /// <param name="paintTable">Paints the table, between the character's body and arms.</param>
    public static void PaintPortrait(SKCanvas canvas, FigureLook look, Action paintTable)
    {
        canvas.DrawStanding($"{look.Name}-body", 0, 50);
        canvas.DrawStanding($"{look.Name}-head", 0, 17 - NeckHeight);
        canvas.Translate(0, -NeckHeight);
        new TableFigure(look) { _pose = new(Smile: 1, Jaw: 0.6f) }.PaintFace(canvas, 0, 0);
        canvas.Translate(0, NeckHeight);
        paintTable();
        foreach (int side in (int[])[-1, 1])
            canvas.DrawStanding($"{look.Name}-arm", side * ShoulderWidth, 148 - ShoulderHeight, side);
    }

    public void SetMood(FigureMood mood)
    {
        if (mood == Mood)
            return;
        Mood = mood;
        _secondsInMood = 0;
    }

    /// <summary>Moves an arm: the dealer reaches for the shoe, a bot asks for a card.</summary>
    public void Reach() => _secondsSinceReach = 0;

    protected override void OnUpdate()
    {
        _age += Time.Delta;
        _secondsInMood += Time.Delta;
        _secondsSinceReach += Time.Delta;
        _pose = _pose.Towards(TargetPose(), SmoothingFactor(14));
        float reach = MathF.Sin(MathF.PI * Math.Min(1, _secondsSinceReach / ReachSeconds));

        _body.Position = new Vector2(0, _pose.Rise);
        _head.Rotation = _pose.Tilt - 4 * reach;
        _head.Position = new Vector2(6 * _pose.Gaze, NeckHeight + 0.8f * _pose.Rise - 26 * _pose.Lean);
        _head.Scale = new Vector2(1 + 0.1f * _pose.Lean);
        _leftArm.Position = _rightArm.Position = new Vector2(ShoulderWidth, ShoulderHeight + _pose.Rise);
        _leftArm.Rotation = _pose.LeftArm;
        _rightArm.Rotation = _pose.RightArm + 44 * reach;
        float snore = _age % 2.4f / 2.4f;
        _sleep.Alpha = Mood == FigureMood.Dozing ? MathF.Sin(MathF.PI * snore) : 0;
        _sleep.Position = new Vector2(70 + 20 * snore, 350 + 50 * snore);
        _face.Invalidate();
    }

    private SceneObject Limb(string part, float jointHeight)
    {
        SceneObject limb = BlackjackArt.Part($"{look.Name}-{part}");
        limb.Pivot = new Vector2(0.5f, jointHeight);
        return limb;
    }

    private Pose TargetPose()
    {
        float breath = MathF.Sin(2 * _age);
        float hop = MathF.Abs(MathF.Sin(7 * _secondsInMood));
        float wave = 14 * MathF.Sin(14 * _secondsInMood);
        return Mood switch
        {
            FigureMood.Thinking => new(Rise: 4, Tilt: 8, RightArm: -150, LeftArm: -14, Lid: 0.35f, Down: 1, Smile: -0.1f),
            FigureMood.Cheering => new(Rise: 20 * hop, Tilt: 0.3f * wave, RightArm: 142 + wave, LeftArm: 142 - wave, Smile: 1, Jaw: 1),
            FigureMood.Sulking => new(Rise: -14, Tilt: Shake(7, 9), RightArm: -30, LeftArm: -30, Lid: 0.5f, Down: 1, Smile: -1),
            FigureMood.Leaning => new(
                Rise: -4 + breath, Tilt: 3 * MathF.Sin(1.4f * _age), Lean: 1, RightArm: -20, LeftArm: -20,
                Lid: 0.3f, Gaze: 0.3f * MathF.Sin(2.2f * _age), Down: 1, Smile: 0.5f),
            FigureMood.Showing => new(Rise: 8, Tilt: Shake(2, 30), RightArm: 19, LeftArm: 19, Down: 1, Smile: 0.3f),
            FigureMood.Wincing => new(Rise: 10, Tilt: -9 + Shake(3, 24), Lean: -0.7f, RightArm: -164, LeftArm: -164, Lid: 0.2f, Smile: -0.6f),
            FigureMood.Dozing => new(Rise: -18 + 3 * breath, Tilt: -11, RightArm: -42, LeftArm: -42, Lid: 1, Smile: 0.1f),
            _ => new(
                Rise: 2 * breath, Tilt: 2 * MathF.Sin(0.8f * _age) - 3 * Gaze, RightArm: -12, LeftArm: -12,
                Lid: 0.14f, Gaze: Gaze, Down: 0.4f, Smile: 0.8f),
        };

        // Angle of the head while it shakes, during the first second after the mood has changed.
        float Shake(float degrees, float speed) => degrees * MathF.Sin(speed * _secondsInMood) * Math.Max(0, 1 - _secondsInMood);
    }

    private void PaintFace(SKCanvas canvas, float width, float height)
    {
        PaintEye(canvas, -look.Eye.X, -look.Eye.Y);
        PaintEye(canvas, look.Eye.X, -look.Eye.Y);
        float halfWidth = look.Mouth.X;
        float y = -look.Mouth.Y;
        if (_pose.Jaw > 0.3f)
        {
            float open = 30 * _pose.Jaw;
            canvas.Arc(new SKRect(-halfWidth, y - open, halfWidth, y + open), 0, 180, look.Line);
            canvas.Oval(0, y + 0.66f * open, 0.5f * halfWidth, 0.26f * open, new(0xFFFF7A8E));
            return;
        }
        bool isSad = _pose.Smile < 0;
        float bend = 2 + 13 * MathF.Abs(_pose.Smile);
        float middle = isSad ? y + bend : y;
        canvas.Arc(new SKRect(-halfWidth, middle - bend, halfWidth, middle + bend), isSad ? 200 : 20, 140, look.Line, 7);
    }

    private void PaintEye(SKCanvas canvas, float x, float y)
    {
        float lid = _age % 3.7f > 3.58f ? 1 : _pose.Lid;
        bool isGlad = Mood == FigureMood.Cheering;
        if (Mood == FigureMood.Wincing)
        {
            // An eye squeezed shut: two lines that meet near the nose.
            float side = MathF.Sign(x), nose = x - 18 * side, far = x + 20 * side;
            canvas.Line(far, y - 14, nose, y + 2, look.Line, 8);
            canvas.Line(nose, y + 2, far, y + 16, look.Line, 8);
            return;
        }
        if (isGlad || lid > 0.9f)
        {
            canvas.Arc(new SKRect(x - 21, y - (isGlad ? 12 : 14), x + 21, y + (isGlad ? 26 : 14)), isGlad ? 200 : 20, 140, look.Line, 7);
            return;
        }
        float pupilX = x + 7 * _pose.Gaze, pupilY = y + 6 * _pose.Down;
        canvas.Oval(x, y, 27, 30, look.Line);
        canvas.Oval(x, y, 23, 26, SKColors.White);
        canvas.Oval(pupilX, pupilY, 16, 18, look.Iris);
        canvas.Oval(pupilX, pupilY, 10, 13, new(0xFF15102A));
        canvas.Oval(pupilX - 5, pupilY - 6, 5, 5, SKColors.White);
        canvas.Save();
        canvas.ClipRect(new SKRect(x - 30, y - 32, x + 30, y - 26 + 52 * lid), antialias: true);
        canvas.Oval(x, y, 24, 27, look.Lid);
        canvas.Restore();
    }

    /// <summary>Tilt and arm angles are in degrees; positive angles turn the arms outwards.</summary>
    private readonly record struct Pose(
        float Rise = 0, float Tilt = 0, float RightArm = 0, float LeftArm = 0, float Lid = 0,
        float Gaze = 0, float Down = 0, float Smile = 0, float Jaw = 0, float Lean = 0) : IPose;
}
