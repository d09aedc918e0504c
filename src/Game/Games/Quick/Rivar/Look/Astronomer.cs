// The astronomer, an old tortoise in a starry hat: he follows the reel through his spyglass, and a black hole sends him into his shell.
using static Orvel.Engine.Animation.Posing;
using static Orvel.Games.Quick.Rivar.RivarArt;

namespace Orvel.Games.Quick.Rivar;

/// <summary>His object's origin is where his feet stand.</summary>
public sealed class Astronomer : Component
{
    public const string Idle = "idle";
    public const string Watching = "watching";
    public const string Pleased = "pleased";
    public const string Puzzled = "puzzled";
    public const string Hiding = "hiding";
    public const string Cheering = "cheering";

    private static readonly Vector2 s_neck = new(10, 158), s_blown = new(120, 190);

    private readonly SceneObject _figure = new("Figure");
    private readonly SceneObject _head = Part("tortoise-head");
    private readonly SceneObject _hat = Part("tortoise-hat");
    private readonly SceneObject _face = Part("face-calm");
    private readonly SceneObject _arm = Part("tortoise-arm");
    private readonly SceneObject _farArm = Part("tortoise-wave");
    private readonly Picture _calm = Face("calm"), _blink = Face("blink"), _glad = Face("glad"), _scared = Face("scared");
    private readonly PoseAnimator _animator;
    private Stance _stance, _wanted;

    private Astronomer() => _animator = new PoseAnimator
    {
        States =
        [
            // Now and then he looks for a star.
            new(Idle, 8, t => Pose(t is > 0.3f and < 0.32f or > 0.92f and < 0.94f ? _blink : _calm, t is > 0.5f and < 0.85f
                ? new(Lean: -4, Nod: 16 + 3 * Wave(t, 6), Glass: 58 + 8 * Wave(t, 3))
                : new(Nod: 4 * Wave(2 * t), Stretch: 0.015f * Wave(4 * t), Glass: 4 * Wave(2 * t)))) { Loops = true },
            new(Watching, 1.6f, t => Pose(_calm, new(Lean: 4, Nod: 10 + 2 * Wave(4 * t), Duck: -0.12f, Glass: 62 + 3 * Wave(4 * t)))) { Next = static () => Idle },
            new(Pleased, 0.9f, t => Pose(_glad, new(Nod: 8, Hop: 16 * MathF.Abs(Wave(t)), Stretch: 0.05f * MathF.Abs(Wave(t)), Glass: 20, Wave: 70))) { Next = static () => Idle },
            new(Puzzled, 1, t => Pose(t is > 0.5f and < 0.62f ? _blink : _calm, new(Lean: -3, Nod: 22 - 34 * t, Glass: -12, Wave: 30))) { Next = static () => Idle },
            new(Hiding, 1.9f, t => Pose(t < 0.8f ? _scared : _blink, new(Lean: t < 0.55f ? 9 + 4 * Wave(9 * t) : 0, Duck: t < 0.12f ? -0.25f : t < 0.6f ? 1 : 0.4f, Stretch: t < 0.12f ? 0.1f : -0.07f, Glass: -24, Blown: t is > 0.1f and < 0.6f ? 1 : 0))) { Next = static () => Idle },
            new(Cheering, 1.4f, t => Pose(_glad, new(Nod: 10, Hop: 24 * MathF.Abs(Wave(1.5f * t)), Stretch: 0.14f * MathF.Abs(Wave(1.5f * t)) - 0.07f, Glass: 50, Wave: 110 + 20 * Wave(4 * t)))) { Next = static () => Idle },
        ],
    };

    public static SceneObject Build()
    {
        var self = new Astronomer();
        self._head.Pivot = new(0.45f, 0.2f);
        self._hat.Pivot = new(0.55f, 0.15f);
        self._arm.Pivot = new(0.1f, 0.5f);
        self._farArm.Pivot = new(0.72f, 0.85f);
        return new SceneObject("Astronomer") { Scale = new Vector2(1.12f) }.With(self).With(self._animator).With(Part("shadow").At(0, 6), self._figure.With(
            Part("tortoise-shell", 1.08f).At(-18, 108),
            self._head.With(self._face),
            Part("tortoise-body").At(4, 86),
            self._farArm.At(-42, 128),
            self._hat,
            self._arm.At(50, 126)));
    }

    public void Feel(string mood) => _animator.Play(mood);

    // He eases into each stance, so that no change of mood makes him jump.
    protected override void OnUpdate()
    {
        _stance = _stance.Towards(_wanted, SmoothingFactor(20));
        _figure.Position = new Vector2(0, _stance.Hop);
        _figure.Rotation = -_stance.Lean;
        _figure.Scale = new Vector2(1 - 0.6f * _stance.Stretch, 1 + _stance.Stretch);
        _head.Position = s_neck - new Vector2(0, 66 * _stance.Duck);
        _head.Rotation = _stance.Nod;
        _head.Scale = new Vector2(1 - 0.25f * Math.Max(0, _stance.Duck));
        (_hat.Position, _hat.Rotation) = (s_neck + new Vector2(-1.6f * _stance.Nod, 102 - 96 * _stance.Duck + 0.3f * _stance.Hop), _stance.Nod + 8 * (1 - _stance.Duck));
        // The black hole tears at his hat.
        _hat.Position += _stance.Blown * (s_blown + new Vector2(16 * Wave((float)(Time.Game * 2.3 % 1)), 14 * Wave((float)(Time.Game * 3.1 % 1))));
        _hat.Rotation -= 75 * _stance.Blown;
        (_arm.Rotation, _farArm.Rotation) = (_stance.Glass - 24, -_stance.Wave);
    }

    private static Picture Face(string mood) => Picture.Named("Rivar/face-" + mood);

    private void Pose(Picture face, Stance stance) => (_face.Require<Image>().Picture, _wanted) = (face, stance);

    /// <summary>Angles in degrees, the hop in canvas units; ducked by 1 his head is in the shell, blown by 1 his hat is in the air.</summary>
    private readonly record struct Stance(float Lean = 0, float Nod = 0, float Hop = 0, float Stretch = 0, float Duck = 0, float Glass = 0, float Wave = 0, float Blown = 0)
    {
        public Stance Towards(Stance to, float part) => new(
            Lean + (to.Lean - Lean) * part, Nod + (to.Nod - Nod) * part, Hop + (to.Hop - Hop) * part, Stretch + (to.Stretch - Stretch) * part,
            Duck + (to.Duck - Duck) * part, Glass + (to.Glass - Glass) * part, Wave + (to.Wave - Wave) * part, Blown + (to.Blown - Blown) * 0.5f * part);
    }
}
