// The fish, whose fight on the line never reveals when the line will snap.
using static Orvel.Engine.Animation.Posing;
using static Orvel.Games.Nerve.IceFishing.FishingSpot;

namespace Orvel.Games.Nerve.IceFishing;

/// <summary>
/// Play hands the state's name to the animator, so a new state here also needs a pose of the same
/// name in the constructor.
/// </summary>
public enum FishState { Roaming, Lured, Fighting, Beaten, Landed, Fleeing }

/// <summary>A kind of fish. Middle, Mouth and Eye are relative to its belly.</summary>
/// <param name="MaxMouthY">Highest Y of the mouth in the fight; any higher, the back would leave the water.</param>
public sealed record Species(string Name, string NameKey, Vector2 Middle, Vector2 Mouth, Vector2 Eye, float TailX, float MaxMouthY)
{
    /// <summary>All kinds of fish, one for each risk.</summary>
    public static IReadOnlyList<Species> All { get; } =
    [
        new("perch", "ICE_FISHING.PERCH", new(18, 5), new(118, -16), new(76, 14), -86, -136),
        new("salmon", "ICE_FISHING.SALMON", new(20, 5), new(146, -16), new(100, 16), -116, -136),
        new("angler", "ICE_FISHING.ANGLER", new(35, 15), new(158, -14), new(92, 44), -134, -196),
    ];
}

public sealed class Fish : Component
{
    /// <summary>
    /// Place that the mouth darts to, 310 below water level and straight under the hole. The line's
    /// hook sinks to just above it.
    /// </summary>
    public static readonly Vector2 Bait = new(IceHole.X, -310);

    private const float LandingSeconds = 1.65f;

    private static readonly Vector2 s_landing = new(280, 100);
    private static readonly Picture s_halo = Art.Light("ice-halo", [0, 0.4f, 1], new(0xF0FFF2A0), new(0x90FFE066), new(0x00FFE066));

    /// <summary>
    /// The fish reads the fisher's ReelProgress and writes his Tug, which in turn moves the fisher
    /// and the line.
    /// </summary>
    private readonly FisherCharacter _fisher;
    private readonly PoseAnimator _animator;
    private readonly SceneObject _figure, _tailJoint;
    private readonly Image _body, _tail, _eye;
    /// <summary>
    /// Kept in fields because OnLateUpdate compares the eye's picture with `_dizzy` to decide about
    /// the halo.
    /// </summary>
    private readonly Picture _calm = Drawn("eye-calm"), _wild = Drawn("eye-wild"), _dizzy = Drawn("eye-dizzy");
    private readonly Burst _bubbles = new()
    {
        Picture = Drawn("bubble"),
        Colors = [SKColors.White],
        Count = 5, Size = (14, 34), Life = (0.35f, 0.6f),
        Speed = (60, 260), Gravity = 260, Drag = 3,
    };

    private readonly Burst _glitter = new() { Count = 26, Speed = (300, 760), Gravity = -300, Drag = 3, Size = (14, 30), Area = new Vector2(70, 30) };
    private readonly SceneObject _halo = Make.Drawing(s_halo, 5.4f, "Halo");
    /// <summary>
    /// Where the fish was when its current state began; Land and Flee start their paths from it.
    /// </summary>
    private Vector2 _startPosition;
    /// <summary>
    /// `_facing` glides between -1 and 1, `_tailPhase` is in radians, and `_nextBubbles` is a
    /// moment in game time.
    /// </summary>
    private float _facing = 1, _tailPhase, _nextBubbles;

    private Fish(FisherCharacter fisher)
    {
        _fisher = fisher;
        _tailJoint = new SceneObject("Tail").With(Part("perch-tail").Out(out _tail));
        _figure = new SceneObject("Figure").With(_tailJoint, Part("perch").Out(out _body), Part("eye-calm").Out(out _eye));
        // The poses get their time as a share of the state's duration, from 0 to 1. The glitter at
        // 0.36 of Landed, about 0.6 seconds in, coincides with the end of Land's flight.
        _animator = new PoseAnimator
        {
            States =
            [
                new(nameof(FishState.Roaming), 11, Roam) { Loops = true },
                new(nameof(FishState.Lured), 0.95f, Approach),
                new(nameof(FishState.Fighting), 3.4f, Fight) { Loops = true },
                new(nameof(FishState.Beaten), 1.8f, Hang) { Loops = true },
                new(nameof(FishState.Landed), LandingSeconds, Land) { Events = [(0.36f, Glitter)] },
                new(nameof(FishState.Fleeing), 1.5f, Flee),
            ],
        };
        _halo.Alpha = 0;
        // The property's initializer fills the backing field without running the setter, so the
        // first species has to be applied here.
        ApplySpecies(Species);
    }

    public Species Species
    {
        get;
        set
        {
            // Setting an equal species leaves the fish and its state alone; call SwimIn to get a
            // new fish of the same kind.
            if (field == value)
                return;
            ApplySpecies(field = value);
            SwimIn();
        }
    } = Species.All[0];

    public Vector2 Mouth => _figure.Position + ToMouth;

    /// <summary>
    /// Offset from belly to mouth as currently drawn. Scaling comes before turning, so that a
    /// mirrored fish has its mouth on the other side: facing left without rotation, the perch's
    /// (118, -16) becomes (-118, -16). Poses subtract this from a target to place the mouth there
    /// instead of the belly.
    /// </summary>
    private Vector2 ToMouth => (Species.Mouth * _figure.Scale).Turned(_figure.Rotation);

    public static SceneObject Build(FisherCharacter fisher)
    {
        var fish = new Fish(fisher);
        return new SceneObject("Fish").With(fish).With(fish._animator).With(
            fish._halo,
            fish._figure,
            new SceneObject("Bubbles").With(fish._bubbles),
            new SceneObject("Glitter").With(fish._glitter));
    }

    public void Play(FishState state)
    {
        // Must be stored before the animator starts the pose, since Land and Flee interpolate from
        // it.
        _startPosition = _figure.Position;
        _animator.Play(state.ToString());
        if (state == FishState.Beaten)
            Glitter();
    }

    /// <summary>Replaces the fish by a new one, which swims in from the left.</summary>
    public void SwimIn()
    {
        // Starts invisible beyond the left turn of Roam. Swim then pulls it into the path and
        // raises its alpha by 3 per second, so it appears within a third of a second.
        _figure.Position = new Vector2(-420, -340);
        _figure.Rotation = 0;
        _figure.Alpha = 0;
        _facing = 1;
        Play(FishState.Roaming);
    }

    protected override void OnLateUpdate()
    {
        // Dizzy eyes mean that the fish is caught: fade in its halo.
        float fadeSpeed = _eye.Picture == _dizzy ? 5 : -5;
        // The limit ties the halo to the fish: when Land has shrunk the figure to 0.15, the halo's
        // alpha is at most 0.15, and it vanishes with the figure. The halo is the figure's
        // sibling, so its position is copied too.
        _halo.Alpha = Math.Clamp(_halo.Alpha + fadeSpeed * Time.Delta, 0, _figure.Alpha * _figure.Scale.Y);
        _halo.Position = _figure.Position;
    }

    private void ApplySpecies(Species species)
    {
        _body.Picture = Drawn(species.Name);
        _tail.Picture = Drawn(species.Name + "-tail");
        _body.SetNativeSize();
        _tail.SetNativeSize();
        _body.Object.Position = species.Middle;
        _eye.Object.Position = species.Eye;
        _tailJoint.Position = new Vector2(species.TailX, 0);
        // Relies on the width that SetNativeSize has just set. For a tail 120 wide, x is 20 - 60 =
        // -40 from the joint.
        _tail.Object.Position = new Vector2(20 - _tail.Object.Width / 2, 0);
    }

    private void Glitter() => _glitter.Play(_figure.Position);

    /// <param name="facing">1 is right, -1 is left.</param>
    /// <param name="pitch">Degrees that the head points up.</param>
    /// <param name="beats">Tail beats per second.</param>
    private void Turn(Picture eye, float facing, float pitch, float beats, float size = 1)
    {
        // The phase is accumulated instead of computed from the time, so a change of `beats`
        // alters the speed without making the tail jump.
        _tailPhase = (_tailPhase + MathF.Tau * beats * Time.Delta) % MathF.Tau;
        _facing = float.Lerp(_facing, facing, SmoothingFactor(6 + 2 * beats));
        _eye.Picture = eye;
        _tailJoint.Rotation = (12 + 2.5f * beats) * MathF.Sin(_tailPhase);
        // While turning round, the width passes from 1 to -1. Below 0.2 it is held at 0.2 with its
        // sign, so a facing of 0.1 gives 0.2 and -0.1 gives -0.2, and the fish never gets thin as
        // a line.
        _figure.Scale = size * new Vector2(MathF.CopySign(Math.Max(0.2f, Math.Abs(_facing)), _facing), 1);
        // Multiplying by `_facing` keeps a positive pitch pointing the head up when the fish is
        // mirrored. The sine rocks the body against the tail.
        _figure.Rotation = float.Lerp(_figure.Rotation, _facing * pitch - 1.4f * beats * MathF.Sin(_tailPhase), SmoothingFactor(16));
    }

    private void Swim(Vector2 to, float rate)
    {
        // Chases the target instead of jumping to it, so a change of state doesn't make the fish
        // leap. Land sets the position itself because its path must be exact.
        _figure.Position = Vector2.Lerp(_figure.Position, to, SmoothingFactor(rate));
        _figure.Alpha = Math.Min(1, _figure.Alpha + 3 * Time.Delta);
    }

    private void Bubble(Vector2 position, float pause)
    {
        // The pause is shared by the poses, so a pause set by one can still hold back the next
        // one's first bubbles.
        if (Time.Game < _nextBubbles)
            return;
        _nextBubbles = (float)Time.Game + pause;
        _bubbles.Play(position);
    }

    private void Roam(float t)
    {
        float angle = MathF.Tau * t;
        // The target moves right while cos(angle) is positive. The fish trails its target, so the
        // turn is delayed by 0.25 radians, about 0.44 of the 11 seconds.
        Turn(_calm, MathF.Cos(angle - 0.25f) < 0 ? -1 : 1, 6 * MathF.Cos(3 * angle), 1.3f);
        Swim(new Vector2(250 * MathF.Sin(angle), -276 + 22 * MathF.Sin(3 * angle)), 2.4f);
        Bubble(Mouth, 2.3f);
    }

    // The fish hesitates in front of the bait, then darts at it.
    private void Approach(float t)
    {
        Turn(_calm, 1, t < 0.75f ? 12 : 0, t < 0.75f ? 2 : 6);
        // Holds the mouth 170 left of the bait until 0.78, then removes the gap and raises the
        // rate from 4 to 20. Turn levels the head slightly earlier, at 0.75.
        Swim(Bait - ToMouth - new Vector2(t < 0.78f ? 170 : 0, 0), t < 0.78f ? 4 : 20);
    }

    private void Fight(float t)
    {
        // Rises quickly at first and slowly near the surface: half the reel progress already gives
        // 1 - 0.5^2.2, about 0.78.
        float risen = 1 - MathF.Pow(1 - _fisher.ReelProgress, 2.2f);
        float side = -MathF.Sin(MathF.Tau * t);
        // The square makes four pulls per loop, each going from 0 to 1 and back. The fisher and
        // the line read it through Tug.
        float tug = MathF.Pow(MathF.Sin(4 * MathF.PI * t), 2);
        _fisher.Tug = tug;
        Turn(_wild, side > 0.05f ? -1 : 1, 8 + 26 * risen - 12 * tug, 4.5f + 2 * risen);
        float mouthX = IceHole.X - 50 + (120 - 40 * risen) * side;
        // Goes from just above the bait up to the species' limit. The tug is subtracted, so it
        // pulls the mouth down and can't lift the target above MaxMouthY.
        float mouthY = float.Lerp(Bait.Y + 24, Species.MaxMouthY, risen) - 30 * tug;
        Swim(new Vector2(mouthX, mouthY) - ToMouth, 14);
        Bubble(_figure.Position - ToMouth, 0.22f);
    }

    private void Hang(float t)
    {
        // Fight no longer updates Tug here, so its last value would go on bending the rod and
        // shaking the line.
        _fisher.Tug = 0;
        Turn(_dizzy, 1, 42 + 6 * MathF.Sin(MathF.Tau * t), 0.8f);
        Swim(new Vector2(IceHole.X + 14 * MathF.Cos(MathF.Tau * t), Species.MaxMouthY + 20) - ToMouth, 4);
    }

    // The fish flies up through the hole, flops about on the ice, and jumps into the tub.
    private void Land(float t)
    {
        if (t < 0.36f)
        {
            float share = t / 0.36f;
            Turn(_dizzy, 1, float.Lerp(110, -20, share), 5);
            // X reaches the hole after a sixth of the flight, before much of the way to the
            // landing is blended in: at share 1/6 it is 100 + 180/36 = 105. That takes the fish up
            // through the hole rather than through the ice.
            float x = float.Lerp(_startPosition.X, IceHole.X, Math.Min(1, 6 * share));
            float y = float.Lerp(_startPosition.Y, s_landing.Y, share) + 1150 * share * (1 - share);
            _figure.Position = new Vector2(float.Lerp(x, s_landing.X, share * share), y);
        }
        else if (t < 0.8f)
        {
            // Three half waves give three hops. Their height factor shrinks from about 65 to 12,
            // and the changing sign tips the fish alternately to both sides.
            float flop = MathF.Sin((t - 0.36f) / 0.44f * 3 * MathF.PI);
            Turn(_dizzy, 1, 14 * flop, 3);
            _figure.Position = s_landing + new Vector2(0, 120 * (0.9f - t) * Math.Abs(flop));
        }
        else
        {
            float share = (t - 0.8f) / 0.2f;
            Turn(_dizzy, 1, float.Lerp(40, -120, share), 3, 1 - 0.85f * share);
            _figure.Position = Vector2.Lerp(s_landing, Tub, share) + new Vector2(0, 720 * share * (1 - share));
            // The fish shrinks to 0.15 on its arc into the tub and is hidden on arrival.
            _figure.Alpha = share < 1 ? 1 : 0;
        }
    }

    private void Flee(float t)
    {
        _fisher.Tug = 0;
        Turn(_calm, -1, t < 0.3f ? -16 : -6, 7);
        Swim(new Vector2(_startPosition.X - 300 * t - 1500 * t * t, -300 - 60 * t), 9);
        // Must follow Swim, which raises alpha. The fish stays opaque until 0.6 and is gone at
        // 0.8, when its target is 1200 left of the start.
        _figure.Alpha = Math.Clamp(5 * (0.8f - t), 0, 1);
        if (t < 0.8f)
            Bubble(_figure.Position - ToMouth, 0.08f);
    }
}
