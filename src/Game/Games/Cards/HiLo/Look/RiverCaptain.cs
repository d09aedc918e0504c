// The boat's captain off duty, a pelican over his cards: he peeks at them and up again, laughs from his whole beak, and hangs it over a loss.
using Orvel.Games.Common.Guests;

namespace Orvel.Games.Cards.HiLo;

/// <summary>His object's origin lies on the floor, under his table.</summary>
internal sealed class RiverCaptain : Guest
{
    // All parts are drawn on one sheet.
    private static readonly Vector2 s_floor = new(230, 672), s_neck = new(226, 296), s_jaw = new(276, 150), s_cap = new(240, 92), s_shoulder = new(320, 352);

    private readonly SceneObject _body, _head, _jaw, _cap, _wing;

    private RiverCaptain(SceneObject eye) : base(eye, Drawing("eye-shut"), Drawing("eye-glad"))
    {
        (_jaw, _cap) = (Limb("jaw", new(262, 130), s_jaw, s_neck), Limb("cap", new(144, 8), s_cap, s_neck));
        _head = new SceneObject("Head").With(_jaw, Limb("head", new(150, 60), s_neck, s_neck), eye, _cap);
        _body = new SceneObject("Body").At(s_neck.X - s_floor.X, s_floor.Y - s_neck.Y).With(Limb("body", new(70, 276), s_neck, s_neck), _head);
        _wing = Limb("wing", new(280, 308), s_shoulder, s_floor);
    }

    protected override bool AreEyesShut => base.AreEyesShut || Mood == GuestMood.Sorry && Since is > 0.5f and < 2.4f;

    public static SceneObject Build()
    {
        var self = new RiverCaptain(Limb("eye", new(222, 86), s_neck, s_neck));
        return new SceneObject("Captain") { Components = { self } }.With(Limb("chair", new(90, 190), s_floor, s_floor), self._body, Limb("table", new(0, 400), s_floor, s_floor), self._wing);
    }

    protected override GuestPose Wanted()
    {
        float breath = MathF.Sin(1.8f * Age), laugh = MathF.Sin(16 * Since);
        bool isPeeking = Age % 7 < 2.8f;
        return Mood switch
        {
            GuestMood.Glad => Pose(nod: 8 + 3 * laugh, jaw: -17 + 6 * laugh, cap: 12 + 8 * laugh, rise: 5, wing: 12 + 4 * laugh),
            GuestMood.Sorry => Pose(nod: -15 + 3 * MathF.Sin(7 * Since) * Math.Max(0, 1.5f - Since), cap: -3, rise: -10, wing: -9),
            _ => Pose(nod: (isPeeking ? -8 : 3) + breath, jaw: -1.5f + 1.5f * breath, rise: 2 * breath, wing: isPeeking ? 7 : 0),
        };
    }

    protected override void Take(GuestPose pose)
    {
        (Vector4 joints, Vector4 others) = (pose.First, pose.Second);
        (_head.Rotation, _jaw.Rotation, _wing.Rotation) = (joints.X, joints.Y, joints.Z);
        _cap.Position = new Vector2(s_cap.X - s_neck.X, s_neck.Y - s_cap.Y + others.X);
        _body.Position = new Vector2(s_neck.X - s_floor.X, s_floor.Y - s_neck.Y + others.Y);
    }

    private static GuestPose Pose(float nod = 0, float jaw = 0, float wing = 0, float cap = 0, float rise = 0) => new(new Vector4(nod, jaw, wing, 0), new Vector4(cap, rise, 0, 0));

    private static Picture Drawing(string part) => HiloArt.Drawing("captain-" + part);

    private static SceneObject Limb(string part, Vector2 corner, Vector2 joint, Vector2 parent) => Make.Limb(Drawing(part), corner, joint, parent);
}
