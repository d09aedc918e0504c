// The knight beside the tower, who reacts to gems and dragons.
using Orvel.Play.Popups;
using static Orvel.Engine.Animation.Posing;
using static Orvel.Games.Ladder.ClassicTower.KeepArt;

namespace Orvel.Games.Ladder.ClassicTower;

/// <summary>The object's origin is between the knight's feet.</summary>
internal sealed class Knight : Component
{
    /// <summary>
    /// The animator's states carry these same names, so SetMood can hand a mood straight to Play,
    /// and OnUpdate can compare it with State.
    /// </summary>
    public const string Idle = "idle", Braced = "braced", Cheering = "cheering", Singed = "singed";

    private readonly SceneObject _figure = new("Figure");
    private readonly SceneObject _head = Part("knight-head");
    private readonly SceneObject _face = Part("knight-calm");
    private readonly SceneObject _plume = Part("knight-plume");
    private readonly SceneObject _sword = Part("knight-sword"), _shield = Part("knight-shield");
    private readonly Picture _calm = Named("knight-calm");
    private readonly Picture _blink = Named("knight-blink");
    private readonly Picture _tense = Named("knight-tense");
    private readonly Picture _glad = Named("knight-glad");
    private readonly Picture _sooty = Named("knight-sooty");
    private readonly PoseAnimator _animator;
    private ResultMenu? _result;

    // Current pose: X is how far the knight ducks, Y how high he raises the sword.
    private Vector2 _stance;

    /// <summary>
    /// Each state calls Pose with its own face and targets as t advances. Cheering hands over to
    /// Idle when it ends; in the result popup, OnUpdate then finds a state other than Cheering and
    /// plays it again, so the cheer repeats.
    /// </summary>
    private Knight() => _animator = new PoseAnimator
    {
        States =
        [
            new(Idle, 5, t => Pose(t is > 0.6f and < 0.63f ? _blink : _calm, duck: 0.04f * Wave(2 * t), raise: 0.05f * Wave(t), tilt: 3 * Wave(t)))
            {
                Loops = true,
            },
            new(Braced, 0.6f, t => Pose(_tense, duck: 1, raise: 0, tilt: 6 + 2 * Wave(8 * t))),
            new(Cheering, 0.9f, t => Pose(_glad, duck: -0.3f, raise: 1, tilt: 6 * Wave(t), hop: 34 * MathF.Abs(Wave(t)) * (1 - 0.5f * t)))
            {
                Next = static () => Idle,
            },
            new(Singed, 1.4f, t => Pose(t < 0.15f ? _tense : _sooty, duck: 0.25f, raise: -0.7f, tilt: 14 * Wave(3 * t) * (1 - t) + 5)),
        ],
    };

    public static SceneObject Build()
    {
        var knight = new Knight();
        knight._head.Pivot = new Vector2(0.5f, 0.1f);
        knight._plume.Pivot = new Vector2(0.75f, 0.05f);
        knight._sword.Pivot = new Vector2(0.5f, 0.18f);
        // The plume and the face hang from the head, so they turn with it. Pose adds 3 * tilt to
        // the plume: at tilt 3 it leans 9 further than the head.
        knight._head.With(knight._plume.Pin(0.5f, 1, 0, -8), knight._face);
        knight._figure.With(Part("knight-body").At(0, 59), knight._head, knight._sword, knight._shield);
        // Hops and squashes change only the inner figure, so the outer object's position stays
        // free for layout, as in BuildForResult.
        return new SceneObject("Knight").With(knight).With(knight._animator).With(knight._figure);
    }

    /// <summary>The knight on a cloud, for the result popup.</summary>
    public static SceneObject BuildForResult() =>
        new SceneObject("Hero") { Size = new Vector2(440, 290), Scale = new Vector2(1.25f) }.With(Part("cloud").Bottom(-60), Build().Pin(0.5f, 0, 0, 10));

    public void SetMood(string mood) => _animator.Play(mood);

    protected override void OnStart() => _result = Object.FindAbove<ResultMenu>();

    protected override void OnUpdate()
    {
        // Without a result popup above the knight, his mood changes only through SetMood and the
        // states' own Next.
        if (_result == null)
            return;
        string mood = _result.ResultState.State == ResultType.Win ? Cheering : Singed;
        if (mood != _animator.State)
            SetMood(mood);
    }

    private void Pose(Picture face, float duck, float raise, float tilt, float hop = 0)
    {
        // Duck and raise glide to their targets when the mood changes: at 60 frames a second, each
        // frame covers 18 / 60 = 30% of the gap. The cap of 1 keeps a frame longer than 1/18
        // second from overshooting.
        _stance = Vector2.Lerp(_stance, new Vector2(duck, raise), Math.Min(1, 18 * Time.Delta));
        _face.Require<Image>().Picture = face;
        _figure.Position = new Vector2(0, hop);
        // A full duck of 1, as in Braced, makes the figure 1.05 wide and 0.9 high, lowers the head
        // from 112 to 98 and lifts the shield from 82 to 104. A negative duck stretches him
        // instead.
        _figure.Scale = new Vector2(1 + 0.05f * _stance.X, 1 - 0.1f * _stance.X);
        _head.Position = new Vector2(0, 112 - 14 * _stance.X);
        _head.Rotation = tilt;
        _plume.Rotation = 3 * tilt;
        _plume.Scale = new Vector2(face == _sooty ? 0.45f : 1);
        _sword.Position = new Vector2(-60 - 8 * _stance.Y, 84 + 60 * _stance.Y);
        _sword.Rotation = 10 - 6 * _stance.Y + tilt;
        _shield.Position = new Vector2(50 - 14 * _stance.X, 82 + 22 * _stance.X);
        _shield.Rotation = -8 - tilt;
    }
}
