// A badger who plays the saxophone on the roof: he sways and taps his foot, takes a breath now and then, and blows high for a win.
using Orvel.Games.Common.Guests;

namespace Orvel.Games.Cards.Blackjack;

/// <summary>His object's origin lies between his feet.</summary>
internal sealed class Saxophonist : Guest
{
    private const float NoteSeconds = 2.6f, Phrase = 8, Breath = 2.6f;

    // All parts are drawn on one sheet.
    private static readonly Vector2 s_feet = new(230, 640), s_hips = new(230, 456), s_neck = new(230, 258), s_strap = new(230, 300), s_bell = new(336, 340);

    private readonly SceneObject _body, _head, _sax, _tail, _shoe;
    private readonly SceneObject[] _notes = [.. Enumerable.Range(0, 4).Select(static _ => BlackjackArt.Part("note"))];
    private float _loudness;

    private Saxophonist(SceneObject eyes) : base(eyes, Drawing("eyes-shut"), Drawing("eyes-glad"))
    {
        _head = Joint("Head", s_neck, s_hips).With(Limb("head", new(104, 32), s_neck, s_neck), eyes);
        _sax = Limb("sax", new(120, 216), s_strap, s_hips);
        _tail = Limb("tail", new(60, 380), new(200, 452), s_feet);
        _body = Joint("Body", s_hips, s_feet).With(Limb("body", new(130, 240), s_hips, s_hips), _head, _sax);
        _shoe = Limb("shoe", new(232, 594), new(250, 642), s_feet);
    }

    protected override bool AreEyesShut => base.AreEyesShut || IsPlaying && Age % 5 > 3.4f || Mood == GuestMood.Sorry && Since < 1.2f;

    private bool IsPlaying => Mood == GuestMood.Glad || Mood == GuestMood.Calm && Age % Phrase > Breath;

    public static SceneObject Build()
    {
        var self = new Saxophonist(Limb("eyes", new(160, 140), s_neck, s_neck));
        return new SceneObject("Saxophonist") { Scale = new Vector2(1.15f), Components = { self } }.With(self._tail, Limb("legs", new(110, 430), s_feet, s_feet), self._shoe, self._body).With(self._notes);
    }

    protected override GuestPose Wanted()
    {
        float beat = MathF.Sin(4.6f * Age), sway = MathF.Sin(2.3f * Age);
        return Mood switch
        {
            GuestMood.Glad => Pose(lean: 5 + 3 * beat, rise: 12 * MathF.Abs(MathF.Sin(7 * Since)), nod: 4, sax: 10 + 3 * beat, tail: 16 * beat, toe: 16 * beat),
            GuestMood.Sorry => Pose(lean: -1, rise: -8, nod: 7 * MathF.Sin(8 * Since) * Math.Max(0, 1.4f - Since), sax: -7, drop: 30, tail: -16),
            _ when IsPlaying => Pose(lean: 2.4f * sway, rise: 4 * MathF.Abs(beat), nod: 2 * sway, sax: 3 + 4 * sway, tail: 7 * sway, toe: 15 * beat),
            _ => Pose(lean: 0.6f * sway, rise: 2 * sway, nod: 4 * MathF.Sin(1.1f * Age), sax: -4, drop: 24, tail: 9 * beat),
        };
    }

    protected override void Take(GuestPose pose)
    {
        (Vector4 joints, Vector4 others) = (pose.First, pose.Second);
        (_body.Rotation, _head.Rotation) = (joints.X, joints.Y);
        (_sax.Rotation, _sax.Position) = (joints.Z, new Vector2(0, s_hips.Y - s_strap.Y - others.Y));
        _body.Position = new Vector2(0, s_feet.Y - s_hips.Y + others.X);
        (_tail.Rotation, _shoe.Rotation) = (joints.W, Math.Max(0, others.Z));
        _loudness += ((IsPlaying ? 1 : 0) - _loudness) * Posing.CatchUp(5);
        for (int i = 0; i < _notes.Length; i++)
        {
            float way = (Age / NoteSeconds + i / (float)_notes.Length) % 1;
            (_notes[i].Alpha, _notes[i].Rotation) = (_loudness * MathF.Sin(MathF.PI * way), 12 * MathF.Sin(6 * way + i));
            _notes[i].Position = new Vector2(s_bell.X - s_feet.X + 60 * way + 26 * MathF.Sin(7 * way + 2 * i), s_feet.Y - s_bell.Y + 260 * way);
        }
    }

    private static GuestPose Pose(float lean = 0, float rise = 0, float nod = 0, float sax = 0, float drop = 0, float tail = 0, float toe = 0) =>
        new(new Vector4(lean, nod, sax, tail), new Vector4(rise, drop, toe, 0));

    private static Picture Drawing(string part) => Picture.Named("Blackjack/badger-" + part);

    private static SceneObject Joint(string name, Vector2 joint, Vector2 parent) => new SceneObject(name).At(joint.X - parent.X, parent.Y - joint.Y);

    private static SceneObject Limb(string part, Vector2 corner, Vector2 joint, Vector2 parent) => Make.Limb(Drawing(part), corner, joint, parent);
}
