// The goalkeeper, an animal that dives for the ball in a shirt coloured by risk.
using static Orvel.Games.Quick.PenaltyShoot.PenaltyArt;

namespace Orvel.Games.Quick.PenaltyShoot;

/// <summary>
/// Builds the goalkeeper's figure and computes its poses from a small set of stances. Build
/// assembles the parts, dresses them and registers the states; from then on Play chooses a state by
/// name and the state's function returns a Stance for the moment. The catch states read Aim, so it
/// must be set before a dive is played. Mood links the parts: it selects the mouth picture, the
/// eyes and brows, and the way the goalkeeper gets up. Play resets Mood, so a happy or sad mood has
/// to be set after the dive has begun.
/// </summary>
public enum KeeperMood { Calm, Focused, Happy, Sad }

/// <summary>The object's origin is on the ground, between the goalkeeper's feet.</summary>
public sealed class Goalkeeper : Footballer
{
    public const string Idle = "Idle";
    public const string Ready = "Ready";
    public const string Freeze = "Freeze";
    public const string LeftCatch = "LeftCatch";
    public const string RightCatch = "RightCatch";
    public const string MiddleCatch = "MiddleCatch";
    public const string BelowCatch = "BelowCatch";
    /// <summary>
    /// Length of each catch state. PoseInDive ends the rise at this moment, and the thud's time is
    /// a share of it.
    /// </summary>
    public const float DiveSeconds = 1.4f;

    // Seconds from the start of a dive until the ball arrives, and until the goalkeeper lands.
    private const float Contact = PenaltyBallFlight.Duration - PenaltyGoalkeeperAnimator.ReactionDelay, Landing = 0.82f;

    // Distance from the hip to the outstretched gloves.
    private const float Reach = 312;

    /// <summary>
    /// The index is the skin number. The name completes the picture name "head-…", and the fur
    /// colours the limbs.
    /// </summary>
    private static readonly (string Name, Color Fur)[] s_skins =
        [("gorilla", new(0xFF5C5F88)), ("tiger", new(0xFFFF9A2C)), ("rhino", new(0xFFA2B1CE)), ("hippo", new(0xFFB282DC))];

    /// <summary>
    /// Indexed by risk, as are the jersey pictures, so a new shirt also needs a picture "jersey-3".
    /// </summary>
    private static readonly Color[] s_shirts = [new(0xFFFFD026), new(0xFFFF7A24), new(0xFFF0388C)];
    /// <summary>
    /// In the order of KeeperMood, whose number is the index.
    /// </summary>
    private static readonly string[] s_mouths = ["mouth-calm", "mouth-focused", "mouth-happy", "mouth-sad"];

    /// <summary>
    /// Feet are in the object's coordinates, but hands are relative to the hip and turn with the
    /// lean. DiveAside relies on this when it places the hip from the gloves.
    /// </summary>
    private static readonly Stance
        s_standing = new(new(0, 104), 0, new(-196, 128), new(196, 128), new(-78, 34), new(78, 34)),
        s_crouching = new(new(0, 80), 0, new(-214, 160), new(214, 160), new(-96, 34), new(96, 34), Stretch: -0.06f),
        s_reaching = new(new(0, 118), 0, new(-46, Reach), new(46, Reach), new(-60, 34), new(60, 34));

    /// <summary>
    /// Filled by Build while it creates the head; Mood and Dress need them.
    /// </summary>
    private Image _face = null!, _mouth = null!;
    private string _firstState = Idle;

    public static int SkinCount => s_skins.Length;

    /// <summary>The point that the gloves reach in the next dive, in this object's coordinates.</summary>
    public Vector2 Aim { get; set; }

    public KeeperMood Mood
    {
        get;
        set
        {
            field = value;
            _mouth.Picture = Named(s_mouths[(int)value]);
        }
    }

    protected override Vector2 Shoulder => new(82, 122);
    protected override float LeftFacing => -1;
    protected override float ArmBend => 1;

    /// <summary>
    /// The head comes first because Dress changes the picture in _face. The gorilla head and
    /// jersey-0 are just starting pictures that Dress replaces, while mouth-calm already matches
    /// the default Mood.
    /// </summary>
    public static SceneObject Build(int skin, int risk, string state = Idle)
    {
        var keeper = new Goalkeeper { _firstState = state };
        SceneObject head = new SceneObject("Head").At(0, 176).With(
            Part("head-gorilla").At(0, 10).Out(out keeper._face),
            Part("mouth-calm").At(0, -50).Out(out keeper._mouth),
            new SceneObject("Eyes") { Components = { new Painter(keeper.PaintEyes) { MaxOverflow = 70 } } });
        SceneObject figure = keeper.Assemble("Keeper", Part("jersey-0").At(0, 67), head, "glove", "boot", 330);
        figure.Scale = new Vector2(0.9f);
        keeper.Dress(skin, risk);
        keeper.AddStates();
        return figure;
    }

    /// <summary>
    /// Puts the figures on the same spot, in skin order and in the lowest risk's shirt.
    /// </summary>
    public static SceneObject[] BuildEachSkin(string state, Vector2 place) =>
        [.. Enumerable.Range(0, SkinCount).Select(skin => Build(skin, 0, state).At(place.X, place.Y))];

    public void Dress(int skin, int risk)
    {
        (string name, Color fur) = s_skins[skin];
        // Risks beyond the last shirt share it: risk 5 becomes 2. There is no lower limit, so risk
        // must not be negative.
        risk = Math.Min(risk, s_shirts.Length - 1);
        _face.Picture = Named("head-" + name);
        Jersey.Require<Image>().Picture = Named($"jersey-{risk}");
        Arm = new Limb(176, 58, s_shirts[risk], fur);
        Leg = new Limb(92, 44, fur, s_shirts[risk]);
    }

    public override void Play(string state)
    {
        // Repeating Idle or Freeze changes nothing, not even a Mood set meanwhile. Other states
        // start again, so two equal dives can follow each other.
        if (state == State && state is Idle or Freeze)
            return;
        Mood = state == Idle ? KeeperMood.Calm : KeeperMood.Focused;
        // Leaving Freeze for any other state brings back the white, which clears the icy tint.
        _face.Color = state == Freeze ? new(0xFFB8E4FF) : SKColors.White;
        base.Play(state);
    }

    protected override void OnStart()
    {
        // Goes through Play, so that the mood and the face's tint fit the first state too.
        if (_firstState != Idle)
            Play(_firstState);
    }

    /// <summary>
    /// Follows the game clock, not the state's own time. One sway takes 2π / speed: about 2.9 s for
    /// Idle and 0.8 s for Ready. The squared sine lowers the hip at both ends of the sway, and the
    /// feet stay planted.
    /// </summary>
    private static Stance Sway(in Stance stance, float speed, float width)
    {
        (float sin, float cos) = MathF.SinCos((float)(speed * Time.Game % Math.Tau));
        return stance with
        {
            Hip = stance.Hip + new Vector2(width * sin, -9 * sin * sin),
            Lean = -2.5f * sin,
            Nod = 4 * sin,
            LeftHand = stance.LeftHand + new Vector2(0, 14 * cos),
            RightHand = stance.RightHand - new Vector2(0, 14 * cos),
        };
    }

    // Idle, Ready and Freeze last until another state is played, so their duration is practically endless.
    private void AddStates()
    {
        const float Lasting = 100_000;
        (float, Action) thud = (Landing / DiveSeconds, static () => Sounds.Play(PenaltySounds.Thud));
        AddState(Idle, Lasting, 0.3f, static _ => Sway(s_standing, 2.2f, 16));
        AddState(Ready, Lasting, 0.2f, static _ => Sway(s_crouching, 8, 20));
        AddState(Freeze, Lasting, 0.15f, static _ => s_reaching with { LeftHand = new(-56, Reach), RightHand = new(56, Reach) });
        // The thud comes at 0.82 / 1.4 = 0.59 of the dive, just when the fall in PoseInDive is
        // complete.
        AddState(LeftCatch, DiveSeconds, 0.1f, DiveAside, thud);
        AddState(RightCatch, DiveSeconds, 0.1f, DiveAside, thud);
        AddState(MiddleCatch, DiveSeconds, 0.1f, Leap, thud);
        // Has no thud, because Smother is already on the ground when the ball arrives.
        AddState(BelowCatch, DiveSeconds, 0.1f, Smother);
    }

    /// <summary>
    /// Serves both sides: the direction comes from the sign of Aim.X, not from the state's name, so
    /// Aim.X must not be zero.
    /// </summary>
    private Stance DiveAside(float time)
    {
        float side = MathF.Sign(Aim.X);
        // Angle from the vertical, seen from a point 90 above the ground and at least 0.75 radians
        // (43°). Aim (300, 290) gives atan2(300, 200), about 56°.
        float angle = Math.Max(0.75f, MathF.Atan2(MathF.Abs(Aim.X), Aim.Y - 90));
        var along = new Vector2(side * MathF.Sin(angle), MathF.Cos(angle));
        var across = new Vector2(along.Y, -along.X);
        // Steps back from Aim by the arms' reach, so that the point between the gloves meets it.
        // For Aim (300, 290) the hip is near (40, 117).
        Vector2 hip = Aim - Reach * along;
        Stance flying = s_reaching with
        {
            Hip = hip,
            Lean = -side * float.RadiansToDegrees(angle),
            LeftFoot = hip - 92 * along - 52 * across,
            RightFoot = hip - 92 * along + 52 * across,
            Nod = 14 * side,
        };
        // Lands 30 further out than the hip in flight, but between 50 and 150 from the middle: 40
        // becomes 70.
        float x = side * Math.Clamp(MathF.Abs(hip.X) + 30, 50, 150);
        var lying = new Stance(
            Hip: new(x, 62),
            Lean: -side * 78,
            LeftHand: new(-84, 284),
            RightHand: new(84, 284),
            LeftFoot: new(x - side * 96, 62 + side * 30),
            RightFoot: new(x - side * 96, 62 - side * 30),
            Nod: 34 * side,
            Stretch: -0.04f);
        return PoseInDive(time, flying, lying);
    }

    private Stance Leap(float time)
    {
        // Aim.X is ignored. The gloves end 44 above Aim.Y: for 400 the hip is at 132 and the
        // gloves at 444.
        var hip = new Vector2(0, Aim.Y - Reach + 44);
        // Spread the legs, so that a low shot can pass between them.
        Stance leaping = s_reaching with { Hip = hip, LeftFoot = hip + new Vector2(-128, -26), RightFoot = hip + new Vector2(128, -26) };
        return PoseInDive(time, leaping, s_crouching);
    }

    private Stance Smother(float time)
    {
        // The hands count from the hip at 46, so before the stretch the gloves are at Aim.Y + 6.
        Stance kneeling = new(new(0, 46), 0, new(-44, Aim.Y - 40), new(44, Aim.Y - 40), new(-126, 34), new(126, 34), Stretch: -0.1f);
        return PoseInDive(time, kneeling, kneeling with { Nod = 8 });
    }

    // Poses of a dive: the goalkeeper crouches, leaps, falls and gets up.
    private Stance PoseInDive(float time, in Stance atBall, in Stance down)
    {
        // Mood is read on every call, so the result can still decide this pose while the
        // goalkeeper is flying or lying.
        Stance risen = Mood == KeeperMood.Happy
            ? s_standing with { LeftHand = new(-160, 250), RightHand = new(160, 250), Stretch = 0.04f }
            : s_standing with { Hip = new(0, 92), LeftHand = new(-92, 216), RightHand = new(92, 216), Nod = -9, Stretch = -0.05f };
        // Runs from 0.08 s to Contact, which must therefore be later than 0.08 s.
        float leap = Math.Clamp((time - 0.08f) / (Contact - 0.08f), 0, 1);
        float fall = Math.Clamp((time - Contact - 0.06f) / (Landing - Contact - 0.06f), 0, 1);
        // Each step blends from the result of the one before, so the order matters. The leap slows
        // down towards the ball (half way in time is 0.75 of the path), and the fall speeds up
        // (half way is 0.25).
        return (s_crouching with { Hip = new(0, 62) })
            .Towards(atBall, leap * (2 - leap))
            .Towards(down, fall * fall)
            .Towards(risen, time, 1.05f, DiveSeconds);
    }

    private void PaintEyes(SKCanvas canvas, float width, float height)
    {
        bool isCalm = Mood == KeeperMood.Calm;
        bool isBlinking = isCalm && Time.Game % 3.4 < 0.12;
        PaintEyes(canvas, Mood, isBlinking, gaze: isCalm ? 4 * (float)Math.Sin(0.8 * Time.Game) : 0);
    }

    /// <summary>The canvas must be centred on the head.</summary>
    internal static void PaintEyes(SKCanvas canvas, KeeperMood mood, bool blinks, float gaze)
    {
        (float innerBrow, float outerBrow) = mood switch
        {
            KeeperMood.Focused => (-29, -42),
            KeeperMood.Sad => (-46, -35),
            KeeperMood.Happy => (-43, -44),
            _ => (-35, -41),
        };
        float pupil = mood == KeeperMood.Sad ? 5 : 8;
        Color ink = new(0xFF15122B);
        for (int side = -1; side <= 1; side += 2)
        {
            float x = 25 * side;
            // This oval is the eye's outline, 3 wider than the white. In a blink it is flattened
            // and serves as the closed lid.
            canvas.Oval(x, -18, 17, blinks ? 3 : 18, ink);
            if (!blinks)
            {
                canvas.Oval(x, -18, 14, 15, SKColors.White);
                canvas.Oval(x - 2 * side + gaze, -15, pupil, pupil, ink);
                canvas.Oval(x - 2 * side + gaze - 3, -18, 2.6f, 2.6f, SKColors.White);
            }
            // Y grows downwards here, so Focused lowers the brows towards the nose (-29 against
            // -42) and Sad raises them there (-46 against -35).
            canvas.Line(9 * side, innerBrow, 42 * side, outerBrow, ink, 9);
        }
    }
}
