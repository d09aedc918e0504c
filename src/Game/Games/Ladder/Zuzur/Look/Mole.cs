// The miner, a mole above the wall who reacts to each stone that the player opens.
using Orvel.Play.Popups;
using static Orvel.Engine.Animation.Posing;

namespace Orvel.Games.Ladder.Zuzur;

/// <summary>The animated mole, with the origin at its chin.</summary>
public sealed class Mole : Component
{
    /// <summary>
    /// The moods are the names of the animator's states, so SetMood takes one of these strings.
    /// </summary>
    public const string Idle = "idle";
    public const string Tense = "tense";
    public const string Glad = "glad";
    public const string Sooty = "sooty";

    private const float HelmetY = 165;

    /// <summary>
    /// Places for the right paw, relative to the chin, with y upwards. The left paw mirrors them.
    /// </summary>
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
    private readonly Picture _glad = ZuzurArt.Named("mole-glad");
    private readonly Picture _sooty = ZuzurArt.Named("mole-sooty");
    private PoseAnimator _animator = null!;
    /// <summary>
    /// The paws' current place is kept between frames, so a new mood continues from where they are.
    /// </summary>
    private Vector2 _pawPosition = s_pawAtRest;
    private float _pawRotation;

    public static SceneObject Build()
    {
        var mole = new Mole();
        mole._head.Pivot = new Vector2(0.5f, 0.05f);
        // Glad leads back to Idle by itself. Tense and Sooty name no next state, so leaving them
        // is up to SetMood.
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
        // The arms are painted past the bounds of their object. The furthest point is a raised paw
        // in a hop: 140 + 20 + 8 + 26 for half the line's thickness = 194, just within 200.
        mole._arms.Add(new Painter(mole.PaintArms) { MaxOverflow = 200 });
        return new SceneObject("Mole")
            .With(mole._arms, mole._head.With(mole._face, mole._helmet.Pin(0.5f, 0)), mole._leftPaw, mole._rightPaw)
            .With(mole)
            .With(mole._animator);
    }

    /// <summary>The mole in a heap of rubble, for the result popup.</summary>
    public static SceneObject BuildForResult()
    {
        SceneObject head = Build().Out(out Mole mole);
        return new SceneObject("Miner") { Size = new Vector2(440, 290), Scale = new Vector2(1.3f) }
            .With(ZuzurArt.Part("mole-body").Bottom(64), ZuzurArt.Part("rubble").Bottom(0), head.Pin(0.5f, 0, 0, 54))
            .With(new ResultMood(mole));
    }

    public void SetMood(string mood) => _animator.Play(mood);

    private void PoseIdle(float t)
    {
        // Each blink lasts 0.02 of the 6-second loop, which is 0.12 seconds.
        bool isBlinking = t is (> 0.3f and < 0.32f) or (> 0.84f and < 0.86f);
        // The lower half of the wave is cut off, so the paws only lift from their rest and never
        // sink below it.
        Vector2 paw = s_pawAtRest + new Vector2(0, Math.Max(0, 5 * Wave(t, 3)));
        Pose(isBlinking ? _blink : _calm, tilt: 4 * Wave(t, 1), stretch: 0.015f * Wave(t, 3), paw);
    }

    /// <summary>
    /// The head ducks to its full 10 percent within the first sixth of the state, then holds while
    /// it trembles.
    /// </summary>
    private void PoseTense(float t) =>
        Pose(_tense, tilt: 2 * Wave(t, 9), stretch: -0.1f * Math.Min(1, 6 * t), s_pawOnEye, pawRotation: -130, helmetLift: -6);

    private void PoseGlad(float t)
    {
        // The absolute value turns both halves of the wave into hops, and the factor makes later
        // ones lower.
        float hop = MathF.Abs(Wave(t, 1)) * (1 - 0.6f * t);
        bool isCheering = t < 0.8f;
        Vector2 paw = isCheering ? s_pawUp + new Vector2(0, 20 * hop) : s_pawAtRest;
        Pose(_glad, tilt: 7 * Wave(t, 1), stretch: 0.12f * hop, paw, pawRotation: isCheering ? 160 : 0, helmetLift: 20 * hop);
    }

    // After a mine has exploded: the mole's face is sooty, and its helmet flies up and lands askew.
    private void PoseSooty(float t)
    {
        // Reaches 1 at t = 0.38, when the helmet has landed. Its height 300 * f * (1 - f) peaks at
        // 75 halfway, and 4 and a tilt of -14 remain.
        float flight = Math.Min(1, 2.6f * t);
        bool areArmsUp = t < 0.3f;
        Pose(
            _sooty, tilt: 12 * Wave(t, 3) * (1 - t), stretch: 0.16f * (1 - flight) - 0.05f,
            areArmsUp ? s_pawUp : s_pawAtRest, pawRotation: areArmsUp ? 160 : 0,
            helmetLift: 300 * flight * (1 - flight) + 4, helmetRotation: -14 * flight);
    }

    // Sets the mole's pose, with a smooth movement of the paws.
    private void Pose(
        Picture face, float tilt, float stretch,
        Vector2 paw, float pawRotation = 0, float helmetLift = 0, float helmetRotation = 0)
    {
        // Only the paws are smoothed. The face, the head and the helmet take their values at once,
        // so the pose methods must supply smooth curves for them.
        float blend = SmoothingFactor(22);
        _pawPosition = Vector2.Lerp(_pawPosition, paw, blend);
        _pawRotation = float.Lerp(_pawRotation, pawRotation, blend);
        _face.Require<Image>().Picture = face;
        _head.Rotation = tilt;
        // Stretching narrows the head by half as much: 0.12 gives 1.12 in height and 0.94 in
        // width.
        _head.Scale = new Vector2(1 - 0.5f * stretch, 1 + stretch);
        _helmet.Position = new Vector2(0, HelmetY + helmetLift);
        _helmet.Rotation = helmetRotation;
        _rightPaw.Position = _pawPosition;
        _rightPaw.Rotation = _pawRotation;
        _leftPaw.Position = _pawPosition with { X = -_pawPosition.X };
        _leftPaw.Rotation = -_pawRotation;
        // The arms are drawn up to the paws' position and would lag behind without a redraw.
        _arms.Invalidate();
    }

    private void PaintArms(SKCanvas canvas, float width, float height)
    {
        // Both arms are drawn in the dark colour first and then thinner in red, which leaves an
        // outline of 5.5 on each side.
        foreach ((uint color, float thickness) in (ReadOnlySpan<(uint, float)>)[(0xFF4A0C10, 52), (0xFFE0483A, 41)])
        {
            // The y values are negated because objects count upwards and the canvas downwards.
            canvas.Line(s_shoulder.X, -s_shoulder.Y, _pawPosition.X, -_pawPosition.Y - 8, new(color), thickness);
            canvas.Line(-s_shoulder.X, -s_shoulder.Y, -_pawPosition.X, -_pawPosition.Y - 8, new(color), thickness);
        }
    }

    // Matches the mole's face to the result shown in the popup.
    private sealed class ResultMood(Mole mole) : Component
    {
        protected override void OnUpdate()
        {
            // Needs a ResultMenu above it in the scene, so the result figure can only live inside
            // that popup.
            string mood = Object.FindAbove<ResultMenu>()!.ResultState.State == ResultType.Win ? Glad : Sooty;
            // Comparing first keeps the animation from restarting in each frame. After a win, Glad
            // falls back to Idle, which differs again, so the mole cheers repeatedly.
            if (mole._animator.State != mood)
                mole.SetMood(mood);
        }
    }
}
