// The animal on the road: it waits and blinks, hops, holds its breath, and cheers or lies flat.
using static Orvel.Engine.Animation.Posing;
using static Orvel.Games.Ladder.ZiridurUzov.RoadArt;

namespace Orvel.Games.Ladder.ZiridurUzov;

/// <summary>Its object's origin is where its feet stand.</summary>
public sealed class ZiridurUzovCharacter(Animal animal) : BaseCharacter
{
    /// <summary>Seconds in the air.</summary>
    public const float HopSeconds = 0.24f;

    private const float LandingSeconds = 0.2f, Zoom = 1.3f, FlightSeconds = 0.85f, LandsAside = -70;

    private static readonly Vector2 s_neck = new(121, 206);

    private readonly PoseAnimator _animator = new();
    private readonly Picture _open = Named("eyes"), _happy = Named("eyes-happy"), _wide = Named("eyes-wide"), _out = Named("eyes-out");
    private readonly (Picture Head, Picture Body) _front = (Named(animal.Name + "-head"), Named(animal.Name + "-body"));
    private readonly (Picture Head, Picture Body) _back = (Named(animal.Name + "-head-back"), Named(animal.Name + "-body-back"));
    private SceneObject _figure = null!, _head = null!, _shadow = null!, _stars = null!;
    private SceneObject[] _arms = [], _ears = [], _feet = [];
    private Image _eyes = null!, _face = null!, _belly = null!;
    private Burst _feathers = null!;
    private SceneObject _impact = null!;

    public enum CharacterState { Happy = 0, Lose = 1, Jump = 2 }

    public Animal Animal => animal;

    /// <summary>The name of what it is doing.</summary>
    public string Doing => _animator.State;

    public static SceneObject Build(Animal animal) => new ZiridurUzovCharacter(animal).Rig("Idle");

    /// <summary>As the offer of a second chance shows it.</summary>
    public static SceneObject BuildDizzy(Animal animal) => new SceneObject("Dizzy") { Scale = new Vector2(1.3f) }.With(new ZiridurUzovCharacter(animal).Rig("Dizzy").At(0, -140));

    public void SetState(CharacterState state)
    {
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
                _impact.Alpha = 1;
                _impact.PopFrom(0.3f, 0.14f);
                _impact.FadeTo(0, 0.2f).Delay(0.12f);
                break;
        }
    }

    /// <summary>The vehicle has stopped.</summary>
    public void Relieve() => _animator.Play("Relief");

    /// <summary>For the way back to the start.</summary>
    public void Flutter() => _animator.Play("Return");

    public void MakeSound() => Sounds.Play(Rng.Value < 0.5f ? ZiridurUzovSounds.Chirp : ZiridurUzovSounds.Chatter, animal.Voice);

    /// <summary>A vehicle has reached it.</summary>
    public void TriggerDeath() => new RunnerDiedEvent().Raise();

    private SceneObject Rig(string firstState)
    {
        _feathers = new Burst { Picture = Named("feather"), Colors = [], Count = 18, Speed = (700, 2000), Direction = 120, Spread = 100, Gravity = -420, Drag = 4, Life = (0.7f, 1.4f), Size = (44, 84), Spin = 200 };
        _head = new SceneObject("Head").At(0, Animals.Feet.Y - s_neck.Y).With(Pair("ear", new(100, 116), s_neck, out _ears)).With(
            Limb("head", s_neck, s_neck).Out(out _face),
            Part("eyes").At(Animals.Eyes.X - s_neck.X, s_neck.Y - Animals.Eyes.Y).Out(out _eyes));
        _figure = new SceneObject("Figure").With(Pair("foot", new(104, 298), Animals.Feet, out _feet)).With(Pair("arm", new(68, 216), Animals.Feet, out _arms))
            .With(Limb("body", Animals.Feet, Animals.Feet).Out(out _belly), _head);
        _stars = new SceneObject("Stars") { Active = false }.With(Make.Icon("star", 44), Make.Icon("star", 44), Make.Icon("star", 44));
        SceneObject touch = new SceneObject("Touch") { Size = new Vector2(160, 220), Components = { new Button { Clicked = Tickle } } }.At(0, 110);

        PoseState[] states =
        [
            new("Idle", 5, Idle) { Loops = true },
            new("Jump", HopSeconds + LandingSeconds, Jump) { Next = static () => "Brace" },
            new("Brace", 0.7f, t => Pose(_wide, stretch: -0.1f, lean: 5 + 1.5f * Wave(t, 12), arms: 34, nod: -4, ears: 26, look: 9)) { Next = static () => "Idle" },
            new("Relief", 0.8f, Relief) { Next = static () => "Idle" },
            new("Win", 2, Win) { Next = static () => "Idle" },
            new("Return", 1, t => Pose(_open, lift: 110 * MathF.Sqrt(Arc(t)), lean: 12 * Arc(t), arms: (80 + 40 * Wave(t, 7)) * Arc(t), ears: 20 * Arc(t), feet: 30 * Arc(t))) { Next = static () => "Idle" },
            new("Lose", FlightSeconds, Fly) { Next = static () => "Flat" },
            new("Flat", 1.4f, Flat) { Loops = true },
            new("Dizzy", 1.6f, Dizzy) { Loops = true },
        ];
        _animator.States.AddRange(states.OrderBy(state => state.Name != firstState));
        SceneObject character = new SceneObject("Character") { Scale = new Vector2(Zoom), Components = { this, _animator } }
            .With(_shadow = Part("shadow", 1.1f).At(0, 2), _impact = Part("impact").At(40, 130), _figure, _stars, new SceneObject("Feathers") { Components = { _feathers } }.At(0, 120), touch);
        _impact.Alpha = 0;
        return character;
    }

    private void Tickle()
    {
        if (Doing != "Idle")
            return;
        MakeSound();
        Relieve();
    }

    // A part turns about its joint, and hangs on that of its parent.
    private SceneObject Limb(string name, Vector2 joint, Vector2 parentJoint)
    {
        Vector2 corner = Array.Find(Animals.Sheet, part => part.Name == name).Corner;
        SceneObject limb = Part($"{animal.Name}-{name}");
        limb.Pivot = new Vector2((joint.X - corner.X) / limb.Size.X, 1 - (joint.Y - corner.Y) / limb.Size.Y);
        return limb.At(joint.X - parentJoint.X, parentJoint.Y - joint.Y);
    }

    private SceneObject[] Pair(string name, Vector2 joint, Vector2 parentJoint, out SceneObject[] limbs)
    {
        limbs = [Limb(name, joint, parentJoint), Limb(name, joint, parentJoint)];
        return [limbs[0], new SceneObject("Mirror") { Scale = new Vector2(-1, 1) }.With(limbs[1])];
    }

    private static float Arc(float t) => Math.Max(0, MathF.Sin(MathF.PI * t));

    // It looks to the right and to the left, as one does at a road.
    private void Idle(float t)
    {
        float breath = Wave(t, 2), glance = Glance(0.12f) - Glance(0.42f);
        // Now and then it can hardly wait.
        float eager = t is > 0.7f and < 0.86f ? MathF.Abs(Wave(t - 0.7f, 6.25f)) : 0;
        Pose(_open, lift: 30 * eager, stretch: 0.018f * breath + 0.06f * eager, lean: 1.5f * Wave(t, 1), arms: 4 + 4 * breath + 50 * eager, nod: -5 * glance, ears: 4 * breath + 5 * MathF.Abs(glance), look: 10 * glance);
        if (t is > 0.37f and < 0.395f or > 0.9f and < 0.925f)
            _eyes.Object.Scale = new Vector2(1, 0.15f);

        float Glance(float from) => Math.Clamp(2.5f * Arc(Math.Clamp((t - from) / 0.26f, 0, 1)), 0, 1);
    }

    // It hops away from us, and turns round as it hears the engine.
    private void Jump(float t)
    {
        float seconds = t * (HopSeconds + LandingSeconds);
        float air = Arc(Math.Min(1, seconds / HopSeconds));
        float landing = Math.Max(0, seconds - HopSeconds) / LandingSeconds;
        if (seconds < HopSeconds)
            Pose(eyes: null, lift: 130 * air, stretch: 0.34f * MathF.Sqrt(air) - 0.18f, lean: -8 * air, arms: 100 * air, ears: 16 * air, feet: 35 * air);
        else
            Pose(_wide, stretch: -0.1f - 0.16f * (1 - landing) * MathF.Cos(5 * landing), lean: 5 * landing, arms: 34, nod: -4 * landing, ears: 26 * landing, look: 9 * landing);
    }

    // The slam makes it jump, and then it beams.
    private void Relief(float t)
    {
        float start = Arc(Math.Min(1, t / 0.4f)), joy = Arc(Math.Clamp((t - 0.35f) / 0.65f, 0, 1));
        Pose(t < 0.3f ? _wide : _happy, lift: 70 * start + 26 * joy, stretch: 0.16f * start + 0.07f * Wave(t, 2) * (1 - t), lean: 8 * start, arms: 110 * Math.Max(start, joy), nod: 7 * joy, ears: 20 * start + 12 * joy, feet: 30 * start);
    }

    private void Win(float t)
    {
        float hop = MathF.Abs(Wave(t, 2)), joy = Math.Min(1, 8 * Arc(t));
        Pose(_happy, lift: 80 * hop, stretch: joy * (0.22f * hop - 0.12f), lean: 7 * Wave(t, 2), arms: joy * (105 + 22 * Wave(t, 8)), ears: 22 * joy * (1 - hop), feet: 30 * hop);
    }

    // Up over the traffic, head over heels, and down on its belly.
    private void Fly(float t)
    {
        float air = Math.Min(1, t / 0.8f), landing = Math.Max(0, t - 0.8f) / 0.2f, high = Arc(air);
        // It turns about its belly, not about its feet.
        (float sin, float cos) = MathF.SinCos(4 * MathF.PI * air);
        if (air < 1)
            Pose(_out, aside: LandsAside * air + 150 * sin, lift: 360 * high + 150 * (1 - cos), stretch: 0.12f, lean: 720 * air, arms: 110 + 30 * Wave(t, 6), ears: 40, feet: 40, near: 1 + 0.2f * high);
        else
            Pose(_out, aside: LandsAside, stretch: -0.5f * (1 - MathF.Exp(-6 * landing) * MathF.Cos(9 * landing)), arms: 70, ears: 60, feet: -20);
    }

    private void Flat(float t)
    {
        Pose(_out, aside: LandsAside, stretch: -0.5f, arms: 70, ears: 60, feet: -20);
        Circle(t, height: 150);
        _stars.Position = new Vector2(LandsAside, 0);
    }

    private void Dizzy(float t)
    {
        Pose(_out, lean: 6 * Wave(t, 1), nod: 9 * Wave(t - 0.15f, 1), arms: 25, ears: 34 + 10 * Wave(t, 2));
        Circle(t, height: 236);
    }

    private void Circle(float t, float height)
    {
        _stars.Active = true;
        for (int i = 0; i < _stars.Children.Count; i++)
            _stars.Children[i].Position = new Vector2(84 * Wave(t + i / 3f, 1), height + 18 * Wave(t + i / 3f + 0.25f, 1));
    }

    // Angles in degrees, lengths in canvas units. Without eyes it turns its back on us.
    private void Pose(Picture? eyes, float aside = 0, float lift = 0, float stretch = 0, float lean = 0, float arms = 0, float nod = 0, float ears = 0, float feet = 0, float look = 0, float near = 1)
    {
        _figure.Position = new Vector2(aside, lift);
        _figure.Rotation = lean;
        _figure.Scale = near * new Vector2(1 - 0.5f * stretch, 1 + stretch);
        (_shadow.Position, _shadow.Scale) = (new Vector2(aside, 2), new Vector2(Math.Max(0.3f, 1 - lift / 400)));
        _head.Rotation = nod;
        (_face.Picture, _belly.Picture) = eyes == null ? _back : _front;
        _eyes.Picture = eyes ?? _open;
        _eyes.Object.Scale = Vector2.One;
        _eyes.Object.Active = eyes != null;
        _eyes.Object.Position = new Vector2(Animals.Eyes.X - s_neck.X + look, s_neck.Y - Animals.Eyes.Y);
        for (int i = 0; i < 2; i++)
            (_arms[i].Rotation, _ears[i].Rotation, _feet[i].Rotation) = (-arms, ears, feet);
        (_stars.Active, _stars.Position) = (eyes == _out && lift == 0, Vector2.Zero);
    }
}
