// The miner, a mole who leans over the beam: he can't look when a stone sinks, cheers a gem, and gets the soot of a mine.
using Orvel.Play.Popups;
using static Orvel.Engine.Animation.Posing;

namespace Orvel.Games.Ladder.Zuzur;

/// <summary>His object's origin is his chin.</summary>
public sealed class Mole : Component
{
    public const string Idle = "idle", Tense = "tense", Glad = "glad", Sooty = "sooty";

    private const float HelmetY = 165;

    private static readonly Vector2 s_pawAtRest = new(118, 14);
    private static readonly Vector2 s_pawOnEye = new(42, 84);
    private static readonly Vector2 s_pawUp = new(146, 140);
    private static readonly Vector2 s_shoulder = new(100, 70);

    private readonly SceneObject _head = ZuzurArt.Part("mole-head");
    private readonly SceneObject _face = ZuzurArt.Part("mole-calm");
    private readonly SceneObject _helmet = ZuzurArt.Part("mole-helmet");
    private readonly SceneObject _leftPaw = ZuzurArt.Part("mole-paw", 0.9f);
    private readonly SceneObject _rightPaw = ZuzurArt.Part("mole-paw", 0.9f);
    private readonly SceneObject _arms = new("Arms");
    private readonly Picture _calm = ZuzurArt.Named("mole-calm");
    private readonly Picture _blink = ZuzurArt.Named("mole-blink");
    private readonly Picture _tense = ZuzurArt.Named("mole-tense");
    private readonly Picture _glad = ZuzurArt.Named("mole-glad"), _sooty = ZuzurArt.Named("mole-sooty");
    private PoseAnimator _animator = null!;
    private Vector2 _paw = s_pawAtRest;
    private float _pawTurn;

    public static SceneObject Build()
    {
        var mole = new Mole();
        mole._head.Pivot = new Vector2(0.5f, 0.05f);
        mole._animator = new PoseAnimator
        {
            States =
            [
                new(Idle, 6, mole.PoseIdle) { Loops = true },
                new(Tense, 0.7f, mole.PoseTense),
                new(Glad, 0.9f, mole.PoseGlad) { Next = static () => Idle },
                new(Sooty, 1.4f, mole.PoseSooty) { Events = [(0.5f, static () => Sounds.Play(ZuzurSounds.Cough))] },
            ],
        };
        mole._arms.Add(new Painter(mole.PaintArms) { MaxOverflow = 200 });
        return new SceneObject("Mole").With(mole._arms, mole._head.With(mole._face, mole._helmet.Pin(0.5f, 0)), mole._leftPaw, mole._rightPaw).With(mole).With(mole._animator);
    }

    /// <summary>In the popup of the result he looks out of a heap of rubble.</summary>
    public static SceneObject BuildForResult() => new SceneObject("Miner") { Size = new Vector2(440, 290), Scale = new Vector2(1.3f) }
        .With(ZuzurArt.Part("mole-body").Bottom(64), ZuzurArt.Part("rubble").Bottom(0), Build().Pin(0.5f, 0, 0, 54).Out(out Mole mole)).With(new ResultMood(mole));

    public void Feel(string mood) => _animator.Play(mood);

    private void PoseIdle(float t) =>
        Pose(t is > 0.3f and < 0.32f or > 0.84f and < 0.86f ? _blink : _calm, tilt: 4 * Wave(t, 1), stretch: 0.015f * Wave(t, 3), s_pawAtRest + new Vector2(0, Math.Max(0, 5 * Wave(t, 3))));

    private void PoseTense(float t) => Pose(_tense, tilt: 2 * Wave(t, 9), stretch: -0.1f * Math.Min(1, 6 * t), s_pawOnEye, pawTurn: -130, helmet: -6);

    private void PoseGlad(float t)
    {
        float hop = MathF.Abs(Wave(t, 1)) * (1 - 0.6f * t);
        Pose(_glad, tilt: 7 * Wave(t, 1), stretch: 0.12f * hop, t < 0.8f ? s_pawUp + new Vector2(0, 20 * hop) : s_pawAtRest, pawTurn: t < 0.8f ? 160 : 0, helmet: 20 * hop);
    }

    // The helmet flies, and comes down askew.
    private void PoseSooty(float t)
    {
        float flight = Math.Min(1, 2.6f * t);
        Pose(_sooty, tilt: 12 * Wave(t, 3) * (1 - t), stretch: 0.16f * (1 - flight) - 0.05f, t < 0.3f ? s_pawUp : s_pawAtRest, t < 0.3f ? 160 : 0, 300 * flight * (1 - flight) + 4, -14 * flight);
    }

    // The paws follow their aim, so that they never jump from one mood into the next.
    private void Pose(Picture face, float tilt, float stretch, Vector2 paw, float pawTurn = 0, float helmet = 0, float helmetTurn = 0)
    {
        float follow = SmoothingFactor(22);
        (_paw, _pawTurn) = (Vector2.Lerp(_paw, paw, follow), float.Lerp(_pawTurn, pawTurn, follow));
        _face.Require<Image>().Picture = face;
        (_head.Rotation, _head.Scale) = (tilt, new Vector2(1 - 0.5f * stretch, 1 + stretch));
        (_helmet.Position, _helmet.Rotation) = (new Vector2(0, HelmetY + helmet), helmetTurn);
        (_rightPaw.Position, _rightPaw.Rotation) = (_paw, _pawTurn);
        (_leftPaw.Position, _leftPaw.Rotation) = (_paw with { X = -_paw.X }, -_pawTurn);
        _arms.Invalidate();
    }

    private void PaintArms(SKCanvas canvas, float width, float height)
    {
        foreach ((uint color, float thickness) in (ReadOnlySpan<(uint, float)>)[(0xFF4A0C10, 52), (0xFFE0483A, 41)])
        {
            canvas.Line(s_shoulder.X, -s_shoulder.Y, _paw.X, -_paw.Y - 8, new(color), thickness);
            canvas.Line(-s_shoulder.X, -s_shoulder.Y, -_paw.X, -_paw.Y - 8, new(color), thickness);
        }
    }

    // He goes on cheering for as long as a win is shown, and keeps his soot through a loss.
    private sealed class ResultMood(Mole mole) : Component
    {
        protected override void OnUpdate()
        {
            string mood = Object.FindAbove<ResultMenu>()!.ResultState.State == ResultType.Win ? Glad : Sooty;
            if (mole._animator.State != mood)
                mole.Feel(mood);
        }
    }
}
