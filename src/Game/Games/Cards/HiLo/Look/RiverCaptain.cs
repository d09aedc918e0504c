// A pelican captain who sits beside the board when the game's window is wide enough.
using Orvel.Games.Common.Guests;

namespace Orvel.Games.Cards.HiLo;

/// <summary>The object's origin is on the floor, below the captain's table.</summary>
internal sealed class RiverCaptain : Guest
{
    // Joints around which the captain's parts turn, in pixels of the drawing they were cut from.
    private static readonly Vector2 s_floor = new(230, 672);
    private static readonly Vector2 s_neck = new(226, 296);
    private static readonly Vector2 s_jaw = new(276, 150);
    private static readonly Vector2 s_cap = new(240, 92);
    private static readonly Vector2 s_shoulder = new(320, 352);

    private readonly SceneObject _body, _head, _jaw, _cap, _wing;
    private Pose _pose;

    private RiverCaptain(SceneObject eye) : base(eye, Drawing("eye-shut"), Drawing("eye-glad"))
    {
        _jaw = Limb("jaw", new(262, 130), s_jaw, s_neck);
        _cap = Limb("cap", new(144, 8), s_cap, s_neck);
        _head = new SceneObject("Head").With(_jaw, Limb("head", new(150, 60), s_neck, s_neck), eye, _cap);
        // Y grows downwards in the drawing but upwards in the scene, so the two subtractions run
        // in opposite directions: the neck lands at (226 - 230, 672 - 296) = (-4, 376) from the
        // floor.
        _body = new SceneObject("Body").At(s_neck.X - s_floor.X, s_floor.Y - s_neck.Y).With(Limb("body", new(70, 276), s_neck, s_neck), _head);
        // The wing hangs from the floor point instead of the neck, so it does not rise and sink
        // with the body.
        _wing = Limb("wing", new(280, 308), s_shoulder, s_floor);
    }

    protected override bool AreEyesShut => base.AreEyesShut || Mood == GuestMood.Sorry && SecondsInMood is > 0.5f and < 2.4f;

    public static SceneObject Build()
    {
        // The eye has to exist before the captain, because the base constructor takes it; the
        // constructor then puts it into the head.
        var self = new RiverCaptain(Limb("eye", new(222, 86), s_neck, s_neck));
        return new SceneObject("Captain") { Components = { self } }.With(
            Limb("chair", new(90, 190), s_floor, s_floor), self._body, Limb("table", new(0, 400), s_floor, s_floor), self._wing);
    }

    protected override void Move(float amount)
    {
        _pose = _pose.Towards(TargetPose(), amount);
        _head.Rotation = _pose.Nod;
        _jaw.Rotation = _pose.Jaw;
        _wing.Rotation = _pose.Wing;
        // Setting a position replaces the joint's offset, so the offset from the neck, (14, 204),
        // is added again here. The body below needs the same.
        _cap.Position = new Vector2(s_cap.X - s_neck.X, s_neck.Y - s_cap.Y + _pose.Cap);
        _body.Position = new Vector2(s_neck.X - s_floor.X, s_floor.Y - s_neck.Y + _pose.Rise);
    }

    private Pose TargetPose()
    {
        float breath = MathF.Sin(1.8f * Age);
        float laugh = MathF.Sin(16 * SecondsInMood);
        // Peeks during the first 2.8 of every 7 seconds.
        bool isPeeking = Age % 7 < 2.8f;
        // The shake of a sorry head fades out: its factor falls from 1.5 to 0 within 1.5 seconds,
        // after which the head rests at -15. Parts that a mood leaves out go back to 0.
        return Mood switch
        {
            GuestMood.Glad => new(Nod: 8 + 3 * laugh, Jaw: -17 + 6 * laugh, Cap: 12 + 8 * laugh, Rise: 5, Wing: 12 + 4 * laugh),
            GuestMood.Sorry => new(Nod: -15 + 3 * MathF.Sin(7 * SecondsInMood) * Math.Max(0, 1.5f - SecondsInMood), Cap: -3, Rise: -10, Wing: -9),
            _ => new(Nod: (isPeeking ? -8 : 3) + breath, Jaw: -1.5f + 1.5f * breath, Rise: 2 * breath, Wing: isPeeking ? 7 : 0),
        };
    }

    private static Picture Drawing(string part) => HiloArt.Drawing("captain-" + part);

    private static SceneObject Limb(string part, Vector2 corner, Vector2 joint, Vector2 parent) => Make.Limb(Drawing(part), corner, joint, parent);

    private readonly record struct Pose(float Nod = 0, float Jaw = 0, float Wing = 0, float Cap = 0, float Rise = 0) : IPose;
}
