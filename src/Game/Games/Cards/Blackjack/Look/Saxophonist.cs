// A saxophonist on the roof terrace who reacts to the player's wins and losses.
using Orvel.Games.Common.Guests;

namespace Orvel.Games.Cards.Blackjack;

/// <summary>The object's origin is on the floor, between the saxophonist's feet.</summary>
internal sealed class Saxophonist : Guest
{
    private const float NoteSeconds = 2.6f;
    /// <summary>
    /// Of every 8 calm seconds, the first 2.6 are a pause and the remaining 5.4 are music.
    /// </summary>
    private const float PhraseSeconds = 8, BreathSeconds = 2.6f;

    // Joints of the figure, in pixels of the drawing from which its parts were cut.
    private static readonly Vector2 s_feet = new(230, 640);
    private static readonly Vector2 s_hips = new(230, 456);
    private static readonly Vector2 s_neck = new(230, 258);
    private static readonly Vector2 s_strap = new(230, 300);
    private static readonly Vector2 s_bell = new(336, 340);

    /// <summary>
    /// Head and sax hang from the body and follow its lean; tail and shoe are placed from the feet
    /// and stay put when it leans.
    /// </summary>
    private readonly SceneObject _body, _head, _sax, _tail, _shoe;
    private readonly SceneObject[] _notes = [.. Enumerable.Range(0, 4).Select(static _ => BlackjackArt.Part("note"))];
    private Pose _pose;
    private float _loudness;

    /// <summary>
    /// The eyes come in from Build because the base class and the head joint need the same object.
    /// </summary>
    private Saxophonist(SceneObject eyes) : base(eyes, Drawing("eyes-shut"), Drawing("eyes-glad"))
    {
        _head = Joint("Head", s_neck, s_hips).With(Limb("head", new(104, 32), s_neck, s_neck), eyes);
        _sax = Limb("sax", new(120, 216), s_strap, s_hips);
        _tail = Limb("tail", new(60, 380), new(200, 452), s_feet);
        _body = Joint("Body", s_hips, s_feet).With(Limb("body", new(130, 240), s_hips, s_hips), _head, _sax);
        _shoe = Limb("shoe", new(232, 594), new(250, 642), s_feet);
    }

    /// <summary>
    /// Besides the base class's own cases, the eyes close for the last 1.6 of every 5 seconds while
    /// he plays, and for the first 1.2 seconds of being sorry.
    /// </summary>
    protected override bool AreEyesShut => base.AreEyesShut
        || IsPlaying && Age % 5 > 3.4f
        || Mood == GuestMood.Sorry && SecondsInMood < 1.2f;

    /// <summary>
    /// Calm at Age 2 is a pause, at Age 3 music. Glad plays without pauses, Sorry not at all.
    /// </summary>
    private bool IsPlaying => Mood == GuestMood.Glad || Mood == GuestMood.Calm && Age % PhraseSeconds > BreathSeconds;

    public static SceneObject Build()
    {
        var saxophonist = new Saxophonist(Limb("eyes", new(160, 140), s_neck, s_neck));
        // The legs need no field because Move leaves them still.
        return new SceneObject("Saxophonist") { Scale = new Vector2(1.15f), Components = { saxophonist } }
            .With(saxophonist._tail, Limb("legs", new(110, 430), s_feet, s_feet), saxophonist._shoe, saxophonist._body)
            .With(saxophonist._notes);
    }

    protected override void Move(float amount)
    {
        // Approaches the target by a fraction per call, so a change of mood bends the figure over
        // gradually.
        _pose = _pose.Towards(TargetPose(), amount);
        _body.Rotation = _pose.Lean;
        // Assigning the position replaces the joint's offset, so the hips' 640 - 456 = 184 above
        // the feet is added again. The sax below does the same with 156.
        _body.Position = new Vector2(0, s_feet.Y - s_hips.Y + _pose.Rise);
        _head.Rotation = _pose.Nod;
        _sax.Rotation = _pose.Sax;
        _sax.Position = new Vector2(0, s_hips.Y - s_strap.Y - _pose.Drop);
        _tail.Rotation = _pose.Tail;
        // Negative beats are cut to 0, so the shoe rests flat for half of the beat instead of
        // turning the other way.
        _shoe.Rotation = Math.Max(0, _pose.Toe);
        // Eases between 0 and 1, so notes already in the air fade when the music pauses.
        _loudness += ((IsPlaying ? 1 : 0) - _loudness) * Posing.SmoothingFactor(5);
        for (int i = 0; i < _notes.Length; i++)
        {
            // Spaces the four notes a quarter cycle apart: at Age 0 they stand at 0, 0.25, 0.5 and
            // 0.75 of their climb.
            float progress = (Age / NoteSeconds + i / (float)_notes.Length) % 1;
            float x = s_bell.X - s_feet.X + 60 * progress + 26 * MathF.Sin(7 * progress + 2 * i);
            float y = s_feet.Y - s_bell.Y + 260 * progress;
            _notes[i].Position = new Vector2(x, y);
            _notes[i].Rotation = 12 * MathF.Sin(6 * progress + i);
            // The sine is 0 at both ends of the climb, which hides the jump from the top back to
            // the bell.
            _notes[i].Alpha = _loudness * MathF.Sin(MathF.PI * progress);
        }
    }

    private Pose TargetPose()
    {
        // Sway runs at half the speed of the beat, so two beats fit into one swing of the body.
        float beat = MathF.Sin(4.6f * Age), sway = MathF.Sin(2.3f * Age);
        float hop = MathF.Abs(MathF.Sin(7 * SecondsInMood));
        // The swing shrinks steadily to nothing in 1.4 seconds: 0.7 seconds in, it reaches at most
        // 4.9 degrees.
        float headShake = 7 * MathF.Sin(8 * SecondsInMood) * Math.Max(0, 1.4f - SecondsInMood);
        // Order matters: Glad also counts as playing, so it is matched first. The last case is the
        // calm pause, with the sax lowered.
        return Mood switch
        {
            GuestMood.Glad => new(Lean: 5 + 3 * beat, Rise: 12 * hop, Nod: 4, Sax: 10 + 3 * beat, Tail: 16 * beat, Toe: 16 * beat),
            GuestMood.Sorry => new(Lean: -1, Rise: -8, Nod: headShake, Sax: -7, Drop: 30, Tail: -16),
            _ when IsPlaying => new(Lean: 2.4f * sway, Rise: 4 * MathF.Abs(beat), Nod: 2 * sway, Sax: 3 + 4 * sway, Tail: 7 * sway, Toe: 15 * beat),
            _ => new(Lean: 0.6f * sway, Rise: 2 * sway, Nod: 4 * MathF.Sin(1.1f * Age), Sax: -4, Drop: 24, Tail: 9 * beat),
        };
    }

    private static Picture Drawing(string part) => Picture.Named("Blackjack/badger-" + part);

    /// <summary>
    /// Drawing coordinates grow downwards and scene coordinates upwards, so Y is subtracted the
    /// other way round: the neck lies 456 - 258 = 198 above the hips.
    /// </summary>
    private static SceneObject Joint(string name, Vector2 joint, Vector2 parent) => new SceneObject(name).At(joint.X - parent.X, parent.Y - joint.Y);

    private static SceneObject Limb(string part, Vector2 corner, Vector2 joint, Vector2 parent) => Make.Limb(Drawing(part), corner, joint, parent);

    /// <summary>
    /// Values a mood leaves out are 0 and are blended towards like the others, so the sax rises
    /// again once Drop is no longer given.
    /// </summary>
    private readonly record struct Pose(float Lean = 0, float Rise = 0, float Nod = 0, float Sax = 0, float Drop = 0, float Tail = 0, float Toe = 0) : IPose;
}
