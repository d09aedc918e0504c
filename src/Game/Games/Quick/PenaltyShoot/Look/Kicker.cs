// The kicker, a kangaroo that hops up to the ball and kicks it.
using static Orvel.Games.Quick.PenaltyShoot.PenaltyArt;

namespace Orvel.Games.Quick.PenaltyShoot;

/// <summary>The object's origin is the centre of the ball, and the kicker hops up to it from the left.</summary>
public sealed class Kicker : Footballer
{
    public const string Idle = "Idle";
    public const string Walk = "Walk";
    public const string Shoot = "Shoot";
    public const string Cheer = "Cheer";
    public const string Sulk = "Sulk";

    /// <summary>
    /// Kick reaches s_striking exactly at SecondsToContact, so a change moves the moment when the
    /// foot meets the ball.
    /// </summary>
    public const float WalkSeconds = 1, SecondsToContact = 0.4f;

    /// <summary>
    /// Measured from the ball's centre, so the ground is below zero. The walk leads from StartX to
    /// EndX; the way back starts at EndX + 30, where Kick ends.
    /// </summary>
    private const float Ground = -104, StartX = -350, EndX = -180, ReturnSeconds = 1.3f;

    /// <summary>
    /// Stands around X = 0 and must be shifted by Moved or Hop. The three stances of the kick
    /// already contain EndX.
    /// </summary>
    private static readonly Stance s_standing = new(
        new(0, Ground + 128), -4, new(-74, 22), new(78, 30),
        new(-46, Ground + 32), new(42, Ground + 40), Ground: Ground);

    private static readonly Stance s_swinging = new(
        new(EndX + 30, Ground + 130), -20, new(-110, 130), new(124, 110),
        new(EndX + 46, Ground + 38), new(EndX - 84, Ground + 112), Nod: 12, Ground: Ground);

    private static readonly Stance s_striking = new(
        new(EndX + 24, Ground + 126), 10, new(-128, 90), new(90, 40),
        new(EndX + 20, Ground + 38), new(-104, -24), Nod: -10, Ground: Ground);

    private static readonly Stance s_following = new(
        new(EndX + 50, Ground + 150), 22, new(-130, 130), new(110, 150),
        new(EndX + 36, Ground + 50), new(-24, 76), Nod: -4, Stretch: 0.05f, Ground: Ground);

    private SceneObject _tail = null!;

    protected override Vector2 Shoulder => new(50, 112);
    protected override float LeftFacing => 1;
    protected override float ArmBend => -1;

    public static SceneObject Build()
    {
        Color fur = new(0xFFEDA456);
        Color blue = new(0xFF2F8CF5);
        var kicker = new Kicker { Arm = new Limb(104, 30, blue, fur), Leg = new Limb(112, 40, fur, SKColors.White), _tail = Part("tail", 0.85f) };
        SceneObject head = new SceneObject("Head") { Scale = new Vector2(0.86f) }.At(4, 164).With(
            Part("head-kicker").At(10, 35),
            new SceneObject("Eye") { Components = { new Painter(kicker.PaintEye) { MaxOverflow = 40 } } }.At(36, 8));
        SceneObject figure = kicker.Assemble("Kicker", Part("jersey-kicker").At(0, 55), head, "paw", "boot-red", 260);
        figure.Scale = new Vector2(0.84f);
        // The pivot is near the picture's right edge, where the tail joins the trunk, so the free
        // end swings.
        kicker._tail.Pivot = new Vector2(0.86f, 0.53f);
        kicker.Trunk.Add(kicker._tail.At(-26, -4));
        kicker.AddStates();
        return figure;
    }

    /// <summary>
    /// The tail hangs on the trunk and turns with it. Taking back 0.7 of that turn keeps it
    /// steadier: at a lean of 20° it follows by just 6°, plus the sway of up to 5°.
    /// </summary>
    protected override void OnUpdate() => _tail.Rotation = 5 * (float)Math.Sin(2.4 * Time.Game) - 0.7f * Trunk.Rotation;

    // The kangaroo's pose during a hop: squashed on the ground, stretched in the air.
    private static Stance Hop(in Stance stance, float from, float to, float progress, int hops, float height)
    {
        // The absolute sine makes one arc per hop. With 3 hops it is zero at progress 0, 1/3, 2/3
        // and 1, and highest at 1/6, 1/2 and 5/6.
        float up = MathF.Abs(MathF.Sin(MathF.PI * hops * progress));
        Stance moved = stance.Moved(float.Lerp(from, to, progress), height * up);
        // On top of the height, the hip moves from 22 below its usual place on the ground to 8
        // above it in the air, which bends and straightens the legs.
        return moved with { Hip = moved.Hip + new Vector2(0, 30 * up - 22), Stretch = 0.1f * up - 0.06f };
    }

    /// <summary>
    /// Uses the game clock instead of the state's time, so a breath takes about 2.1 s. Hip replaces
    /// the one from Moved, so it has to repeat StartX.
    /// </summary>
    private static Stance Breathe(float time)
    {
        float breath = (float)Math.Sin(3 * Time.Game);
        return s_standing.Moved(StartX, 0) with { Hip = new(StartX, s_standing.Hip.Y + 4 * breath), Nod = 8 + 2 * breath };
    }

    private static Stance Kick(float time)
    {
        // The leg waits in s_swinging until 0.28 s and then speeds up: at 0.34 s, half way, it has
        // covered a quarter of the path.
        float strike = Math.Clamp((time - 0.28f) / (SecondsToContact - 0.28f), 0, 1);
        float follow = Math.Clamp((time - SecondsToContact) / 0.18f, 0, 1);
        // The phases follow one another: strike until 0.4 s, follow-through until 0.58 s, and
        // standing again from 0.62 to 0.95 s, inside the state's one second.
        return s_swinging
            .Towards(s_striking, strike * strike)
            .Towards(s_following, follow * (2 - follow))
            .Towards(s_standing.Moved(EndX + 30, 0) with { Nod = 16 }, time, 0.62f, 0.95f);
    }

    private void AddStates()
    {
        Action thud = static () => Sounds.Play(PenaltySounds.Thud, 1.5f);
        Stance running = s_standing with { Lean = -14, LeftHand = new(-96, 60), RightHand = new(100, 84), Nod = 12 };
        Stance cheering = s_standing with { Lean = 3, LeftHand = new(-104, 200), RightHand = new(112, 196), Nod = 22 };
        Stance sulking = s_standing with { Lean = -12, LeftHand = new(-52, 8), RightHand = new(74, 12), Nod = -26 };
        AddState(Idle, seconds: 100_000, 0.3f, Breathe);
        // The thuds match the landings of the three hops, at about a third, two thirds and the
        // end.
        AddState(
            Walk, WalkSeconds, 0.12f,
            time => Hop(running, StartX, EndX, time / WalkSeconds, hops: 3, height: 44),
            (0.33f, thud), (0.66f, thud), (0.97f, thud));
        AddState(Shoot, 1, 0.24f, Kick);
        // Cheer and Sulk both travel from where Kick ends to StartX, where Idle stands, so the
        // figure doesn't jump between states.
        AddState(Cheer, ReturnSeconds, 0.15f, time => Hop(cheering, EndX + 30, StartX, time / ReturnSeconds, hops: 3, height: 70));
        AddState(Sulk, ReturnSeconds, 0.3f, time => Hop(sulking, EndX + 30, StartX, time / ReturnSeconds, hops: 4, height: 8));
    }

    private void PaintEye(SKCanvas canvas, float width, float height)
    {
        Color ink = new(0xFF3A1A0C);
        // The eye stays closed throughout Cheer and Sulk; in Idle it blinks for 0.12 s every 4.1
        // s.
        if (State is Cheer or Sulk || State == Idle && Time.Game % 4.1 < 0.12)
        {
            // Y grows downwards, so -10 bends the lid up into a smile, and 4 lets it sag.
            float arch = State == Cheer ? -10 : 4;
            canvas.Line(-12, 2, 0, 2 + arch, ink, 6);
            canvas.Line(12, 2, 0, 2 + arch, ink, 6);
            return;
        }
        canvas.Oval(0, 0, 15, 18, ink);
        canvas.Oval(0, 0, 12, 15, SKColors.White);
        canvas.Disc(4, -3, 8, new(0xFF1A1030));
        canvas.Disc(2, -6, 2.6f, SKColors.White);
    }
}
