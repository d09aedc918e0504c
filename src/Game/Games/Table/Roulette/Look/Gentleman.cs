/*
 * Builds a seated seal from jointed drawings and moves it to suit the guest's mood. Build makes
 * the eyes first, because the base constructor takes them together with their shut and glad
 * pictures, and then joins the body with the chair. Move asks TargetPose for a pose, eases the
 * stored one towards it and applies the result to the joints. The mood and its timers come from
 * the Guest base class.
 */
using Orvel.Games.Common.Guests;
using static Orvel.Games.Table.Roulette.RouletteArt;

namespace Orvel.Games.Table.Roulette;

/// <summary>A guest: a seal in a chair. The object's origin is on the floor.</summary>
internal sealed class Gentleman : Guest
{
    // The seal's joints, as positions in a drawing with all its body parts together.
    private static readonly Vector2 s_floor = new(310, 606), s_neck = new(310, 300), s_shoulder = new(446, 350), s_pocket = new(404, 366);

    private readonly SceneObject _body, _head, _arm, _eyeglass;
    private Pose _pose;

    private Gentleman(SceneObject eyes) : base(eyes, Drawing("seal-eyes-shut"), Drawing("seal-eyes-glad"))
    {
        _head = new SceneObject("Head").With(Limb("head", new(172, 84), s_neck), eyes);
        _arm = Limb("arm", new(410, 170), s_shoulder, s_neck);
        _eyeglass = Limb("monocle", new(316, 124), s_pocket, s_neck);
        _body = new SceneObject("Body").At(0, s_floor.Y - s_neck.Y).With(Limb("body", new(70, 260), s_neck), _arm, _head, _eyeglass);
    }

    /// <summary>
    /// The base class can shut the eyes in any mood. A sorry seal also shuts them after 1.4
    /// seconds, just before its head stops shaking at 1.5.
    /// </summary>
    protected override bool AreEyesShut => base.AreEyesShut || Mood == GuestMood.Sorry && SecondsInMood > 1.4f;

    public static SceneObject Build()
    {
        var gentleman = new Gentleman(Limb("eyes", new(230, 136), s_neck));
        SceneObject chair = Make.Limb(Drawing("seal-chair"), new(50, 20), s_floor, s_floor);
        return new SceneObject("Gentleman") { Components = { gentleman } }.With(chair, gentleman._body);
    }

    protected override void Move(float amount)
    {
        _pose = _pose.Towards(TargetPose(), amount);
        _head.Rotation = _pose.Tilt;
        _head.Position = new Vector2(_pose.Turn, _pose.Rise);
        _arm.Rotation = _pose.Arm;
        _eyeglass.Rotation = _pose.Glass;
        // The eyeglass hangs from the body and not from the head, so the head's offset is added
        // here to its resting place at (404 - 310, 300 - 366) = (94, -66).
        _eyeglass.Position = new Vector2(s_pocket.X - s_neck.X + _pose.Turn, s_neck.Y - s_pocket.Y + _pose.Rise);
        // The head is a child of the body, so it rises by this half as well as its own offset: a
        // Rise of 9 lifts it 13.5 above its resting height.
        _body.Position = new Vector2(0, s_floor.Y - s_neck.Y + 0.5f * _pose.Rise);
    }

    private Pose TargetPose()
    {
        float breath = MathF.Sin(1.7f * Age), glance = MathF.Sin(0.55f * Age);
        // The Math.Max factors let the sorry movements die out: the head's swing shrinks from 9 to
        // 0 in 1.5 seconds, and the eyeglass settles at -162 after 2. In other moods the arm lifts
        // by 9 for the first 1.6 seconds of every 11.
        return Mood switch
        {
            GuestMood.Glad => new(
                Tilt: 3 * MathF.Sin(9 * SecondsInMood),
                Rise: 9 * MathF.Abs(MathF.Sin(8 * SecondsInMood)),
                Arm: 17 + 3 * MathF.Sin(9 * SecondsInMood),
                Glass: 2),
            GuestMood.Sorry => new(
                Tilt: 6 * MathF.Sin(8 * SecondsInMood) * Math.Max(0, 1.5f - SecondsInMood),
                Rise: -5,
                Arm: -13,
                Glass: -162 + 16 * MathF.Sin(7 * SecondsInMood) * Math.Max(0, 2 - SecondsInMood)),
            _ => new(Tilt: 2.2f * glance, Turn: 7 * glance, Rise: 2 * breath, Arm: 3 * MathF.Sin(2.6f * Age) + (Age % 11 < 1.6f ? 9 : 0)),
        };
    }

    private static SceneObject Limb(string part, Vector2 corner, Vector2 joint, Vector2 parent) => Make.Limb(Drawing("seal-" + part), corner, joint, parent);

    private static SceneObject Limb(string part, Vector2 corner, Vector2 joint) => Limb(part, corner, joint, s_neck);

    private readonly record struct Pose(float Tilt = 0, float Turn = 0, float Rise = 0, float Arm = 0, float Glass = 0) : IPose;
}
