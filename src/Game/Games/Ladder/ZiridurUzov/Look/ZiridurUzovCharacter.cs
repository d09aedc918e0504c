// The animal on the road: it waits and blinks, hops, holds its breath, and cheers or lies flat.
using static Orvel.Engine.Animation.Posing;
using static Orvel.Games.Ladder.ZiridurUzov.RoadArt;

namespace Orvel.Games.Ladder.ZiridurUzov;

/// <summary>Its object's origin is where its feet stand.</summary>
public sealed class ZiridurUzovCharacter(Animal animal) : BaseCharacter
{
    /// <summary>Seconds in the air.</summary>
    public const float HopSeconds = 0.24f;

    private const float LandingSeconds = 0.2f, Zoom = 0.95f;

    private static readonly Vector2 s_neck = new(121, 206);

    private readonly PoseAnimator _animator = new();
    private readonly Picture _open = Named("eyes"), _happy = Named("eyes-happy"), _wide = Named("eyes-wide"), _out = Named("eyes-out");
    private SceneObject _figure = null!, _head = null!, _shadow = null!, _stars = null!;
    private SceneObject[] _arms = [], _ears = [], _feet = [];
    private Image _eyes = null!;
    private Burst _feathers = null!;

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
                break;
        }
    }

    /// <summary>The vehicle has stopped.</summary>
    public void Relieve() => _animator.Play("Relief");

    /// <summary>For the way back to the start.</summary>
    public void Flutter() => _animator.Play("Return");

    public Tween MoveTo(float x, float duration, Ease ease)
    {
        Tween.Kill(Object);
        return Object.MoveXTo(x, duration).Ease(ease);
    }

    public void MakeSound() => Sounds.Play(Rng.Value < 0.5f ? ZiridurUzovSounds.Chirp : ZiridurUzovSounds.Chatter, animal.Voice);

    /// <summary>A vehicle has reached it.</summary>
    public void TriggerDeath() => new RunnerDiedEvent().Raise();

    private SceneObject Rig(string firstState)
    {
        _feathers = new Burst { Picture = Named("feather"), Colors = [], Count = 10, Speed = (800, 1500), Spread = 130, Gravity = -500, Drag = 4.5f, Life = (0.6f, 1.1f), Size = (44, 80), Spin = 200 };
        _head = new SceneObject("Head").At(0, Animals.Feet.Y - s_neck.Y).With(Pair("ear", new(100, 116), s_neck, out _ears)).With(
            Limb("head", s_neck, s_neck),
            Part("eyes").At(Animals.Eyes.X - s_neck.X, s_neck.Y - Animals.Eyes.Y).Out(out _eyes));
        _figure = new SceneObject("Figure").With(Pair("foot", new(104, 298), Animals.Feet, out _feet)).With(Pair("arm", new(68, 216), Animals.Feet, out _arms))
            .With(Limb("body", Animals.Feet, Animals.Feet), _head);
        _stars = new SceneObject("Stars") { Active = false }.With(Make.Icon("star", 44), Make.Icon("star", 44), Make.Icon("star", 44));
        SceneObject touch = new SceneObject("Touch") { Size = new Vector2(160, 220), Components = { new Button { Clicked = Tickle } } }.At(0, 110);

        PoseState[] states =
        [
            new("Idle", 5, Idle) { Loops = true },
            new("Jump", HopSeconds + LandingSeconds, Jump) { Next = static () => "Brace" },
            new("Brace", 0.6f, t => Pose(_wide, stretch: -0.08f, lean: 1.5f * Wave(t, 10), arms: 30, ears: 26)) { Next = static () => "Idle" },
            new("Relief", 0.55f, t => Pose(_happy, stretch: 0.07f * Wave(t, 1.5f) * (1 - t), arms: 95 * Arc(t), nod: 8 * Arc(t), ears: 14 * Wave(t, 2))) { Next = static () => "Idle" },
            new("Win", 2, Win) { Next = static () => "Idle" },
            new("Return", 1, t => Pose(_open, lift: 110 * MathF.Sqrt(Arc(t)), lean: 12 * Arc(t), arms: (80 + 40 * Wave(t, 7)) * Arc(t), ears: 20 * Arc(t), feet: 30 * Arc(t))) { Next = static () => "Idle" },
            new("Lose", 0.35f, t => Flat(1 - MathF.Exp(-14 * t) * MathF.Cos(16 * t), t / 3)) { Next = static () => "Flat" },
            new("Flat", 1.4f, t => Flat(1, t + 1 / 3f)) { Loops = true },
            new("Dizzy", 1.6f, Dizzy) { Loops = true },
        ];
        _animator.States.AddRange(states.OrderBy(state => state.Name != firstState));
        return new SceneObject("Character") { Scale = new Vector2(Zoom), Components = { this, _animator } }
            .With(_shadow = Part("shadow").At(0, 2), _figure, _stars, new SceneObject("Feathers") { Components = { _feathers } }.At(0, 70), touch);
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

    private void Idle(float t)
    {
        float breath = Wave(t, 2), glance = Arc(Math.Clamp((t - 0.55f) / 0.3f, 0, 1));
        Pose(_open, stretch: 0.018f * breath, lean: 1.5f * Wave(t, 1), arms: 4 + 4 * breath, nod: -9 * glance, ears: 4 * breath + 7 * glance * Wave(t, 14));
        if (t is > 0.3f and < 0.325f or > 0.9f and < 0.925f)
            _eyes.Object.Scale = new Vector2(1, 0.15f);
    }

    private void Jump(float t)
    {
        float seconds = t * (HopSeconds + LandingSeconds), air = Arc(Math.Min(1, seconds / HopSeconds)), landing = Math.Max(0, seconds - HopSeconds) / LandingSeconds;
        if (seconds < HopSeconds)
            Pose(_open, lift: 110 * air, stretch: 0.34f * MathF.Sqrt(air) - 0.18f, lean: -12 * air, arms: 100 * air, ears: 16 * air, feet: 35 * air);
        else
            Pose(_wide, stretch: -0.08f - 0.16f * (1 - landing) * MathF.Cos(5 * landing), arms: 30, ears: 26 * landing);
    }

    private void Win(float t)
    {
        float hop = MathF.Abs(Wave(t, 2)), joy = Math.Min(1, 8 * Arc(t));
        Pose(_happy, lift: 80 * hop, stretch: joy * (0.22f * hop - 0.12f), lean: 7 * Wave(t, 2), arms: joy * (105 + 22 * Wave(t, 8)), ears: 22 * joy * (1 - hop), feet: 30 * hop);
    }

    private void Flat(float share, float t)
    {
        Pose(_out, stretch: -0.55f * share, arms: 70, ears: 60, feet: -20);
        Circle(t, height: 140);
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

    // Angles in degrees, lengths in canvas units.
    private void Pose(Picture eyes, float lift = 0, float stretch = 0, float lean = 0, float arms = 0, float nod = 0, float ears = 0, float feet = 0)
    {
        (_figure.Position, _figure.Rotation, _figure.Scale) = (new Vector2(0, lift), lean, new Vector2(1 - 0.5f * stretch, 1 + stretch));
        _shadow.Scale = new Vector2(1 - lift / 300);
        _head.Rotation = nod;
        (_eyes.Picture, _eyes.Object.Scale) = (eyes, Vector2.One);
        for (int i = 0; i < 2; i++)
            (_arms[i].Rotation, _ears[i].Rotation, _feet[i].Rotation) = (-arms, ears, feet);
        _stars.Active = eyes == _out;
    }
}
