// A small knight: he ducks behind his shield at every knock, cheers a gem, and is singed by a dragon.
using Orvel.Play.Popups;
using static Orvel.Engine.Animation.Posing;
using static Orvel.Games.Ladder.ClassicTower.KeepArt;

namespace Orvel.Games.Ladder.ClassicTower;

/// <summary>His object's origin lies between his feet.</summary>
internal sealed class Knight : Component
{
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

    // How far he ducks and how far his sword is raised: both glide, so that one mood flows into the next.
    private Vector2 _stance;

    private Knight() => _animator = new PoseAnimator
    {
        States =
        [
            new(Idle, 5, t => Pose(t is > 0.6f and < 0.63f ? _blink : _calm, duck: 0.04f * Wave(2 * t), raise: 0.05f * Wave(t), tilt: 3 * Wave(t))) { Loops = true },
            new(Braced, 0.6f, t => Pose(_tense, duck: 1, raise: 0, tilt: 6 + 2 * Wave(8 * t))),
            new(Cheering, 0.9f, t => Pose(_glad, duck: -0.3f, raise: 1, tilt: 6 * Wave(t), hop: 34 * MathF.Abs(Wave(t)) * (1 - 0.5f * t))) { Next = static () => Idle },
            new(Singed, 1.4f, t => Pose(t < 0.15f ? _tense : _sooty, duck: 0.25f, raise: -0.7f, tilt: 14 * Wave(3 * t) * (1 - t) + 5)),
        ],
    };

    public static SceneObject Build()
    {
        var knight = new Knight();
        knight._head.Pivot = new Vector2(0.5f, 0.1f);
        knight._plume.Pivot = new Vector2(0.75f, 0.05f);
        knight._sword.Pivot = new Vector2(0.5f, 0.18f);
        return new SceneObject("Knight").With(knight).With(knight._animator).With(knight._figure.With(
            Part("knight-body").At(0, 59), knight._head.With(knight._plume.Pin(0.5f, 1, 0, -8), knight._face), knight._sword, knight._shield));
    }

    /// <summary>In the popup of the result he stands on a cloud.</summary>
    public static SceneObject BuildForResult() =>
        new SceneObject("Hero") { Size = new Vector2(440, 290), Scale = new Vector2(1.25f) }.With(Part("cloud").Bottom(-60), Build().Pin(0.5f, 0, 0, 10));

    public void Feel(string mood) => _animator.Play(mood);

    protected override void OnStart() => _result = Object.FindAbove<ResultMenu>();

    protected override void OnUpdate()
    {
        if (_result != null && (_result.ResultState.State == ResultType.Win ? Cheering : Singed) is var mood && mood != _animator.State)
            Feel(mood);
    }

    private void Pose(Picture face, float duck, float raise, float tilt, float hop = 0)
    {
        _stance = Vector2.Lerp(_stance, new Vector2(duck, raise), Math.Min(1, 18 * Time.Delta));
        _face.Require<Image>().Picture = face;
        (_figure.Position, _figure.Scale) = (new Vector2(0, hop), new Vector2(1 + 0.05f * _stance.X, 1 - 0.1f * _stance.X));
        (_head.Position, _head.Rotation) = (new Vector2(0, 112 - 14 * _stance.X), tilt);
        (_plume.Rotation, _plume.Scale) = (3 * tilt, new Vector2(face == _sooty ? 0.45f : 1));
        (_sword.Position, _sword.Rotation) = (new Vector2(-60 - 8 * _stance.Y, 84 + 60 * _stance.Y), 10 - 6 * _stance.Y + tilt);
        (_shield.Position, _shield.Rotation) = (new Vector2(50 - 14 * _stance.X, 82 + 22 * _stance.X), -8 - tilt);
    }
}
