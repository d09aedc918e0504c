// The tutorials' host character, an animated fox who points and talks.
namespace Orvel.Tutorial;

/// <summary>
/// Assembles the talking fox from separate pictures and animates him by code. Build nests the parts
/// and stores a callback, which OnUpdate polls to learn whether he is talking. OnUpdate derives
/// breathing, swaying, blinking and mouth movement from one clock that restarts on each activation,
/// while the arm eases towards Aim, which callers can change at any time.
/// </summary>
public sealed class TutorialHost : Component
{
    /// <summary>Poses of the host character in a dialogue.</summary>
    public const int PointingRight = 0;
    public const int PointingDown = 1;

    public static readonly Vector2 Size = new(420, 560);

    private const float BlinkEvery = 3.1f;
    private const float BlinkSeconds = 0.13f;

    // Seconds for which the mouth keeps moving after the last letter.
    private const float TalksOnFor = 0.5f;

    private readonly SceneObject _tail = Part("tail", 0, 286, 170, 456);
    private readonly SceneObject _arm = Part("arm", 232, 286, 258, 336);
    private readonly SceneObject _body = Part("body", 84, 280, 210, 550);
    private readonly SceneObject _leftEar = Part("ear", 64, 16, 146, 140);
    private readonly SceneObject _rightEar = Part("ear", 64, 16, 146, 140);
    private readonly SceneObject _eyes = Part("eyes", 124, 150);
    private readonly SceneObject _pupils = Part("pupils", 124, 150, 210, 189);
    private readonly SceneObject _shutEyes = Part("eyes-shut", 124, 150);
    private readonly SceneObject _smile = Part("smile", 164, 238);
    private readonly SceneObject _mouth = Part("mouth", 164, 238, 210, 246);
    /// <summary>
    /// The head turns about a point 296 pixels below the drawing's top; pivots count from the
    /// bottom, hence 1 - 296 / 560, about 0.47.
    /// </summary>
    private readonly SceneObject _head = new("Head") { Size = Size, Pivot = new Vector2(0.5f, 1 - 296 / Size.Y) };
    private Func<bool> _isTalking = null!;
    private float _time;
    private float _talksUntil;
    private float _aim;

    /// <summary>The direction of the pointing arm, in degrees counter-clockwise from the right.</summary>
    public float Aim { get; set; }

    /// <summary>
    /// Keep these names in step with those passed to Part, which loads pictures by the same path.
    /// </summary>
    internal static IEnumerable<string> Pictures => "ground tail arm body ear head eyes pupils lids eyes-shut smile mouth"
        .Split(' ')
        .Select(static name => $"Tutorial/host-{name}");

    internal static SceneObject Build(SpeechBubble bubble) => Build(() => bubble.IsTyping);

    internal static SceneObject Build(Func<bool> isTalking)
    {
        var host = new TutorialHost { _isTalking = isTalking };
        host._rightEar.Position += new Vector2(128, 0);
        // Mirrors the shared ear picture about its joint, now at 146 + 128 = 274, as far from the
        // middle (210) as the left one.
        host._rightEar.Scale = new Vector2(-1, 1);
        host._eyes.With(host._pupils, Part("lids", 124, 150, 210, 189).At(0, 0));
        host._head.Put(0, 0).With(host._leftEar, host._rightEar, Part("head", 36, 0), host._eyes, host._shutEyes, host._smile, host._mouth);
        return new SceneObject("Host")
        {
            Size = Size,
            Components = { host },
            Children = { Part("ground", 30, 506), host._tail, host._arm, host._body, host._head },
        };
    }

    protected override void OnActivated()
    {
        _time = 0;
        _talksUntil = 0;
        _aim = -60;
        // Pose the parts at once, so that none keeps its pose from before the last deactivation.
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        _time += Time.RealDelta;
        if (_isTalking())
            _talksUntil = _time + TalksOnFor;
        float breath = MathF.Sin(2.6f * _time);
        // Falls from 1 to 0 after talking ends, so that the mouth settles gradually: 0.25 seconds
        // later, it is 0.5.
        float talk = Math.Clamp((_talksUntil - _time) / TalksOnFor, 0, 1);
        float open = talk * MathF.Abs(MathF.Sin(13 * _time));
        // Covers a share of the remaining angle, 15% at 60 frames per second; the cap prevents
        // overshooting after a frame longer than 1/9 second.
        _aim += (Aim - _aim) * Math.Min(1, 9 * Time.RealDelta);

        _body.Scale = new Vector2(1 - 0.008f * breath, 1 + 0.012f * breath);
        _head.Put(0, -4 * breath - 4 * open);
        _head.Rotation = 3 * MathF.Sin(1.3f * _time) + 0.06f * _aim;
        _tail.Rotation = 7 * MathF.Sin(3.4f * _time) - 3;
        _arm.Rotation = _aim + 6 * MathF.Sin(5.2f * _time);
        // The ears' cycles differ in length, 4.3 and 5.9 seconds, so that they don't twitch in
        // lockstep.
        _leftEar.Rotation = 12 * Twitch(_time % 4.3f - 1.6f);
        _rightEar.Rotation = -12 * Twitch(_time % 5.9f - 3.5f);

        // The fox looks at the player, and every few seconds at the object he points at.
        float glance = Math.Clamp(4 * MathF.Sin(1.5f * _time - 2), 0, 1);
        _pupils.At(5 * glance, 0.12f * _aim * glance);
        // The offset delays the first blink to 3.1 - 1.4 = 1.7 seconds after activation.
        _shutEyes.Active = (_time + 1.4f) % BlinkEvery < BlinkSeconds;
        _eyes.Active = !_shutEyes.Active;
        _mouth.Active = open > 0.25f;
        _smile.Active = !_mouth.Active;
        _mouth.Scale = new Vector2(1, 0.7f + 0.3f * open);
    }

    // An ear's movement: two quick flicks within a third of a second.
    private static float Twitch(float seconds) => seconds is > 0 and < 1 / 3f ? MathF.Abs(float.SinPi(6 * seconds)) : 0;

    // Builds a part of the fox; coordinates are pixels in the drawing of the whole fox.
    private static SceneObject Part(string name, float x, float y, float jointX = 0, float jointY = 0)
    {
        Picture picture = Picture.Named($"Tutorial/host-{name}");
        // Converts the joint from drawing pixels, counted downwards, to fractions of the picture,
        // counted upwards. Without a joint, the pivot lies at the drawing's upper left corner, so
        // give one to any part that turns or scales.
        var pivot = new Vector2((jointX - x) / picture.Size.X, 1 - (jointY - y) / picture.Size.Y);
        return new SceneObject(name) { Size = picture.Size, Pivot = pivot, Components = { new Image(picture) } }.Put(x, y);
    }
}
