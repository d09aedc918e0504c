// The animal that crosses the road: waits, hops, braces itself for traffic, cheers, and gets run over.
using static Orvel.Engine.Animation.Posing;
using static Orvel.Games.Ladder.ZiridurUzov.RoadArt;

namespace Orvel.Games.Ladder.ZiridurUzov;

/// <summary>The object's origin is between the animal's feet.</summary>
public sealed class ZiridurUzovCharacter(Animal animal) : BaseCharacter
{
    /// <summary>
    /// The airborne part of the "Jump" state, which goes on for `LandingSeconds` after it: 0.44
    /// seconds in all.
    /// </summary>
    public const float HopSeconds = 0.24f;

    private const float LandingSeconds = 0.2f;
    private const float Zoom = 1.3f;

    // After an accident: the seconds in the air, and how far to the side the animal lands.
    private const float FlightSeconds = 0.85f, LandingX = -70;

    /// <summary>
    /// In the coordinates of the part sheet, where Y grows downwards. The head and the ears turn
    /// about this point.
    /// </summary>
    private static readonly Vector2 s_neck = new(121, 206);

    private readonly PoseAnimator _animator = new();
    private readonly Picture _open = Named("eyes");
    private readonly Picture _happy = Named("eyes-happy");
    private readonly Picture _wide = Named("eyes-wide");
    private readonly Picture _out = Named("eyes-out");
    private readonly (Picture Head, Picture Body) _front = (Named(animal.Name + "-head"), Named(animal.Name + "-body"));
    private readonly (Picture Head, Picture Body) _back = (Named(animal.Name + "-head-back"), Named(animal.Name + "-body-back"));
    /// <summary>
    /// `Rig` fills this field and the ones below, so it has to run before a state is set or a pose
    /// is shown.
    /// </summary>
    private SceneObject _figure = null!;
    private SceneObject _head = null!;
    private SceneObject _shadow = null!;
    private SceneObject _stars = null!;
    private SceneObject[] _arms = [];
    private SceneObject[] _ears = [];
    private SceneObject[] _feet = [];
    private Image _eyes = null!;
    private Image _face = null!;
    private Image _belly = null!;
    private Burst _feathers = null!;
    private SceneObject _impact = null!;

    public enum CharacterState { Happy = 0, Lose = 1, Jump = 2 }

    public Animal Animal => animal;

    public static SceneObject Build(Animal animal) => new ZiridurUzovCharacter(animal).Rig("Idle");

    /// <summary>Builds the picture for the second-chance offer: the animal, dizzy after the accident.</summary>
    public static SceneObject BuildDizzy(Animal animal) => new SceneObject("Dizzy") { Scale = new Vector2(1.3f) }
        .With(new ZiridurUzovCharacter(animal).Rig("Dizzy").At(0, -140));

    public void SetState(CharacterState state)
    {
        // States are found by name, so these strings have to match the ones in `Rig`.
        switch (state)
        {
            case CharacterState.Jump:
                Sounds.Play(ZiridurUzovSounds.Jump, animal.Voice);
                _animator.Play("Jump");
                break;
            case CharacterState.Happy:
                _animator.SetTrigger("Win");
                Sounds.Play(ZiridurUzovSounds.Cheer, animal.Voice);
                break;
            case CharacterState.Lose:
                _animator.SetTrigger("Lose");
                Sounds.Play(ZiridurUzovSounds.Squeak, animal.Voice);
                _feathers.Play();
                // The impact picture pops up at once, starts to fade after 0.12 seconds and is
                // gone after 0.32.
                _impact.Alpha = 1;
                _impact.PopFrom(0.3f, 0.14f);
                _impact.FadeTo(0, 0.2f).Delay(0.12f);
                break;
        }
    }

    public void ShowRelief() => _animator.Play("Relief");

    /// <summary>Shows the animal flapping back to the start of the road.</summary>
    public void FlapBack() => _animator.Play("Return");

    public void MakeSound() => Sounds.Play(Rng.Value < 0.5f ? ZiridurUzovSounds.Chirp : ZiridurUzovSounds.Chatter, animal.Voice);

    /// <summary>Reports that a vehicle has hit the animal, so the round is lost unless a second chance saves it.</summary>
    public void TriggerDeath() => new RunnerDiedEvent().Raise();

    /// <summary>
    /// Builds the body from joints outwards: limbs are placed relative to the neck or the feet, and
    /// `Pose` later just turns and moves them. `firstState` is the name of the state the animator
    /// begins with.
    /// </summary>
    private SceneObject Rig(string firstState)
    {
        _feathers = new Burst
        {
            Picture = Named("feather"),
            Colors = [],
            Count = 18,
            Direction = 120,
            Spread = 100,
            Speed = (700, 2000),
            Gravity = -420,
            Drag = 4,
            Life = (0.7f, 1.4f),
            Size = (44, 84),
            Spin = 200,
        };
        // The ears come first, so the head covers their roots, and the eyes come last, on top of
        // the face.
        _head = new SceneObject("Head").At(0, Animals.Feet.Y - s_neck.Y).With(Pair("ear", new(100, 116), s_neck, out _ears)).With(
            Limb("head", s_neck, s_neck).Out(out _face),
            Part("eyes").At(Animals.Eyes.X - s_neck.X, s_neck.Y - Animals.Eyes.Y).Out(out _eyes));
        // Drawn from back to front: feet, arms, body, head.
        _figure = new SceneObject("Figure")
            .With(Pair("foot", new(104, 298), Animals.Feet, out _feet))
            .With(Pair("arm", new(68, 216), Animals.Feet, out _arms))
            .With(Limb("body", Animals.Feet, Animals.Feet).Out(out _belly), _head);
        _stars = new SceneObject("Stars") { Active = false }.With(Make.Icon("star", 44), Make.Icon("star", 44), Make.Icon("star", 44));
        SceneObject touch = new SceneObject("Touch") { Size = new Vector2(160, 220), Components = { new Button { Clicked = Tickle } } }
            .At(0, 110);

        // The methods receive the share of the state that has passed, from 0 to 1, and the numbers
        // here are its seconds. A hop leads through "Brace" back to "Idle" after 0.44 + 0.7
        // seconds, while "Lose" ends in "Flat", which loops until another state is started.
        PoseState[] states =
        [
            new("Idle", 5, Idle) { Loops = true },
            new("Jump", HopSeconds + LandingSeconds, Jump) { Next = static () => "Brace" },
            new("Brace", 0.7f, Brace) { Next = static () => "Idle" },
            new("Relief", 0.8f, Relief) { Next = static () => "Idle" },
            new("Win", 2, Win) { Next = static () => "Idle" },
            new("Return", 1, Return) { Next = static () => "Idle" },
            new("Lose", FlightSeconds, Fly) { Next = static () => "Flat" },
            new("Flat", 1.4f, Flat) { Loops = true },
            new("Dizzy", 1.6f, Dizzy) { Loops = true },
        ];
        // False sorts before true and `OrderBy` is stable, so the first state moves to the front
        // and the others keep their order.
        _animator.States.AddRange(states.OrderBy(state => state.Name != firstState));
        SceneObject character = new SceneObject("Character") { Scale = new Vector2(Zoom), Components = { this, _animator } }
            .With(_shadow = Part("shadow", 1.1f).At(0, 2), _impact = Part("impact").At(40, 130), _figure, _stars)
            .With(new SceneObject("Feathers") { Components = { _feathers } }.At(0, 120), touch);
        _impact.Alpha = 0;
        return character;
    }

    /// <summary>
    /// Reacts just while the animal idles, so a touch can't interrupt a hop, an accident or a
    /// celebration.
    /// </summary>
    private void Tickle()
    {
        if (_animator.State != "Idle")
            return;
        MakeSound();
        ShowRelief();
    }

    // Builds a part that rotates about its joint, placed relative to its parent's joint.
    private SceneObject Limb(string name, Vector2 joint, Vector2 parentJoint)
    {
        // The corner is the part's upper left in the sheet, and the pivot is a share of its size
        // with Y upwards. A part of 120 by 200 with its corner at (61, 106) gets the pivot (0.5,
        // 0.5) for the neck at (121, 206).
        Vector2 corner = Array.Find(Animals.Sheet, part => part.Name == name).Corner;
        SceneObject limb = Part($"{animal.Name}-{name}");
        limb.Pivot = new Vector2((joint.X - corner.X) / limb.Size.X, 1 - (joint.Y - corner.Y) / limb.Size.Y);
        return limb.At(joint.X - parentJoint.X, parentJoint.Y - joint.Y);
    }

    /// <summary>
    /// Both limbs get identical placement, and the parent with scale -1 mirrors the second. One
    /// angle therefore moves the pair symmetrically, which `Pose` relies on.
    /// </summary>
    private SceneObject[] Pair(string name, Vector2 joint, Vector2 parentJoint, out SceneObject[] limbs)
    {
        limbs = [Limb(name, joint, parentJoint), Limb(name, joint, parentJoint)];
        return [limbs[0], new SceneObject("Mirror") { Scale = new Vector2(-1, 1) }.With(limbs[1])];
    }

    /// <summary>
    /// Rises from 0 to 1 at the middle and falls back to 0. In single precision the sine of pi is
    /// slightly negative, and without `Max` the square roots in `Jump` and `Return` would yield
    /// NaN.
    /// </summary>
    private static float Arc(float t) => Math.Max(0, MathF.Sin(MathF.PI * t));

    // Looks right and left, as if about to cross a road.
    private void Idle(float t)
    {
        float breath = Wave(t, 2);
        // The two glances last 0.26 of the loop each, from 0.12 to 0.38 and from 0.42 to 0.68, so
        // they are over before the impatient jumps begin at 0.7.
        float glance = Glance(0.12f) - Glance(0.42f);
        // Once per loop of the animation, the animal jumps up and down with impatience.
        float eager = t is > 0.7f and < 0.86f ? MathF.Abs(Wave(t - 0.7f, 6.25f)) : 0;
        Pose(
            _open, lift: 30 * eager, stretch: 0.018f * breath + 0.06f * eager, lean: 1.5f * Wave(t, 1),
            arms: 4 + 4 * breath + 50 * eager, nod: -5 * glance, ears: 4 * breath + 5 * MathF.Abs(glance), look: 10 * glance);
        bool isBlinking = t is (> 0.37f and < 0.395f) or (> 0.9f and < 0.925f);
        // Has to follow `Pose`, which resets the scale of the eyes. A blink lasts 0.025 of 5
        // seconds, or 0.125 seconds.
        if (isBlinking)
            _eyes.Object.Scale = new Vector2(1, 0.15f);

        // The factor 2.5 with the clamp flattens the top of the arc, so the gaze holds at 1 from
        // about 13% to 87% of the glance.
        float Glance(float from) => Math.Clamp(2.5f * Arc(Math.Clamp((t - from) / 0.26f, 0, 1)), 0, 1);
    }

    // The animal hops onto the next lane, then turns round because it hears an engine.
    private void Jump(float t)
    {
        // Converts back to seconds, because the hop and the landing have their own lengths: the
        // hop ends at t = 0.24 / 0.44, about 0.55.
        float seconds = t * (HopSeconds + LandingSeconds);
        float air = Arc(Math.Min(1, seconds / HopSeconds));
        float landing = Math.Max(0, seconds - HopSeconds) / LandingSeconds;
        if (seconds < HopSeconds)
        {
            // The stretch goes from -0.18 at take-off to 0.16 at the top and back, so the body is
            // squashed near the ground and long in the air.
            Pose(
                eyes: null, lift: 130 * air, stretch: 0.34f * MathF.Sqrt(air) - 0.18f, lean: -8 * air,
                arms: 100 * air, ears: 16 * air, feet: 35 * air);
        }
        else
        {
            // The squash eases from -0.26 to -0.1. At a landing of 1 all values equal those at the
            // start of `Brace`, so the next state begins without a jerk.
            Pose(
                _wide, stretch: -0.1f - 0.16f * (1 - landing) * MathF.Cos(5 * landing), lean: 5 * landing,
                arms: 34, nod: -4 * landing, ears: 26 * landing, look: 9 * landing);
        }
    }

    private void Brace(float t) =>
        Pose(_wide, stretch: -0.1f, lean: 5 + 1.5f * Wave(t, 12), arms: 34, nod: -4, ears: 26, look: 9);

    // The animal jumps in fright at the stopping vehicle, then beams with relief.
    private void Relief(float t)
    {
        float start = Arc(Math.Min(1, t / 0.4f));
        // Begins at 0.35, before the fright ends at 0.4, so the two movements blend. The eyes turn
        // happy at 0.3, on the way down.
        float joy = Arc(Math.Clamp((t - 0.35f) / 0.65f, 0, 1));
        Pose(
            t < 0.3f ? _wide : _happy,
            lift: 70 * start + 26 * joy, stretch: 0.16f * start + 0.07f * Wave(t, 2) * (1 - t), lean: 8 * start,
            arms: 110 * Math.Max(start, joy), nod: 7 * joy, ears: 20 * start + 12 * joy, feet: 30 * start);
    }

    private void Win(float t)
    {
        float hop = MathF.Abs(Wave(t, 2));
        // Rises to 1 within about 4% of the state and drops again in the last 4%, so the arms and
        // the squash fade in and out.
        float joy = Math.Min(1, 8 * Arc(t));
        Pose(
            _happy, lift: 80 * hop, stretch: joy * (0.22f * hop - 0.12f), lean: 7 * Wave(t, 2),
            arms: joy * (105 + 22 * Wave(t, 8)), ears: 22 * joy * (1 - hop), feet: 30 * hop);
    }

    private void Return(float t)
    {
        float air = Arc(t);
        // Only lifts and tilts the figure in place. The square root makes it rise fast and stay
        // high for most of the flight.
        Pose(
            _open, lift: 110 * MathF.Sqrt(air), lean: 12 * air,
            arms: (80 + 40 * Wave(t, 7)) * air, ears: 20 * air, feet: 30 * air);
    }

    // A vehicle throws the animal over the traffic, and it lands on its belly.
    private void Fly(float t)
    {
        float air = Math.Min(1, t / 0.8f);
        float landing = Math.Max(0, t - 0.8f) / 0.2f;
        float height = Arc(air);
        // Offset the animal while it spins, so it rotates about its belly instead of its feet.
        (float sin, float cos) = MathF.SinCos(4 * MathF.PI * air);
        if (air < 1)
        {
            // Two full turns, as 4 pi is 720 degrees. The belly is about 150 above the feet: at
            // half a turn the feet are lifted by an extra 300, which keeps the belly where it was.
            Pose(
                _out, offsetX: LandingX * air + 150 * sin, lift: 360 * height + 150 * (1 - cos), stretch: 0.12f, lean: 720 * air,
                arms: 110 + 30 * Wave(t, 6), ears: 40, feet: 40, scale: 1 + 0.2f * height);
        }
        else
        {
            // A damped swing from 0 to 1: it overshoots to about 1.15 near a landing of 0.3 and
            // settles by the end, where the stretch of -0.5 matches `Flat`.
            float squash = 1 - MathF.Exp(-6 * landing) * MathF.Cos(9 * landing);
            Pose(_out, offsetX: LandingX, stretch: -0.5f * squash, arms: 70, ears: 60, feet: -20);
        }
    }

    private void Flat(float t)
    {
        Pose(_out, offsetX: LandingX, stretch: -0.5f, arms: 70, ears: 60, feet: -20);
        CircleStars(t, height: 150);
        // Set after `Pose`, which puts the stars back to zero. They aren't part of the figure, so
        // they need its offset separately.
        _stars.Position = new Vector2(LandingX, 0);
    }

    private void Dizzy(float t)
    {
        // The nod trails the sway of the body by 0.15 of the loop, or 0.24 seconds, which makes
        // the head look loose.
        Pose(_out, lean: 6 * Wave(t, 1), nod: 9 * Wave(t - 0.15f, 1), arms: 25, ears: 34 + 10 * Wave(t, 2));
        CircleStars(t, height: 236);
    }

    private void CircleStars(float t, float height)
    {
        // The stars are a third of a loop apart, which spaces the three made in `Rig` evenly. The
        // quarter wave between X and Y turns the swing into a flat ellipse, 168 wide and 36 high.
        for (int i = 0; i < _stars.Children.Count; i++)
            _stars.Children[i].Position = new Vector2(84 * Wave(t + i / 3f, 1), height + 18 * Wave(t + i / 3f + 0.25f, 1));
    }

    // Sets the animal's pose. It's shown from behind if `eyes` is null.
    private void Pose(
        Picture? eyes, float offsetX = 0, float lift = 0, float stretch = 0, float lean = 0,
        float arms = 0, float nod = 0, float ears = 0, float feet = 0, float look = 0, float scale = 1)
    {
        // Writes every property that a pose can change, so nothing is left over from the state
        // before. Callers that adjust the eyes or the stars have to do so afterwards.
        _figure.Position = new Vector2(offsetX, lift);
        _figure.Rotation = lean;
        // Narrows the body as it lengthens: a stretch of 0.16 gives 0.92 by 1.16, and -0.5 gives
        // 1.25 by 0.5.
        _figure.Scale = scale * new Vector2(1 - 0.5f * stretch, 1 + stretch);
        _shadow.Position = new Vector2(offsetX, 2);
        // The shadow shrinks as the animal rises: to 0.675 at a lift of 130, and no further than
        // 0.3, reached at 280.
        _shadow.Scale = new Vector2(Math.Max(0.3f, 1 - lift / 400));
        _head.Rotation = nod;
        (_face.Picture, _belly.Picture) = eyes == null ? _back : _front;
        _eyes.Picture = eyes ?? _open;
        _eyes.Object.Scale = Vector2.One;
        _eyes.Object.Active = eyes != null;
        _eyes.Object.Position = new Vector2(Animals.Eyes.X - s_neck.X + look, s_neck.Y - Animals.Eyes.Y);
        for (int i = 0; i < 2; i++)
        {
            _arms[i].Rotation = -arms;
            _ears[i].Rotation = ears;
            _feet[i].Rotation = feet;
        }
        _stars.Active = _animator.State is "Flat" or "Dizzy";
        _stars.Position = Vector2.Zero;
    }
}
