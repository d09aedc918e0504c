// The garland that the ball must reach to win. It tears when the ball flies through it.
namespace Orvel.Games.Nerve.Vezuz;

/// <summary>
/// Shows a garland in two halves, which hang from their outer ends and meet between them. Tear
/// drops the halves with confetti and a sound, and Mend swings them back; IsTorn records which came
/// last. Both tie their animation to this object, so that each can stop the other's.
/// </summary>
internal sealed class Garland : Component
{
    /// <summary>
    /// Fall shrinks a longer half to HangingLength: a width of 500 gets a scale of 0.66.
    /// </summary>
    private const float StartX = Giraffe.NeckX + 66, EndX = 496, HangingLength = 330;

    private readonly SceneObject _left = BuildHalf("garland-left", pivotX: 0);
    private readonly SceneObject _right = BuildHalf("garland-right", pivotX: 1);
    private readonly Burst _confetti = new()
    {
        Count = 46,
        Area = new Vector2(160, 10),
        Speed = (250, 750),
        Spread = 75,
        Life = (0.7f, 1.3f),
        Size = (14, 26),
        Spin = 500,
        Drag = 2,
        Colors = VezuzArt.Sweets,
    };

    public bool IsTorn { get; private set; }

    public static SceneObject Build()
    {
        var garland = new Garland();
        return new SceneObject("Garland").With(garland).With(
            garland._left.At(StartX, 0),
            garland._right.At(EndX, 0),
            VezuzArt.Part("pin").At(EndX, 2),
            new SceneObject("Confetti").At(VezuzMachine.BallX, 0).With(garland._confetti));
    }

    /// <summary>
    /// Each half first flicks upwards, by 10 degrees if it is 500 wide, and then drops to 84
    /// degrees.
    /// </summary>
    public void Tear()
    {
        IsTorn = true;
        _confetti.Play();
        Sounds.Play(VezuzSounds.Pop);
        // Completes a mending still in progress, so the fall starts from its final pose.
        Tween.Kill(this, complete: true);
        new Sequence().Join(Fall(_left, -1)).Join(Fall(_right, 1)).For(this);
    }

    public void Mend()
    {
        if (!IsTorn)
            return;
        IsTorn = false;
        // Stops the fall where it is, so the halves return from their current pose without a jump.
        Tween.Kill(this);
        new Sequence().Join(Hang(_left)).Join(Hang(_right)).For(this);
    }

    private static SceneObject BuildHalf(string picture, float pivotX)
    {
        SceneObject half = VezuzArt.Part(picture);
        half.Pivot = new Vector2(pivotX, 0.88f);
        return half;
    }

    // Animates one half of the torn garland.
    private static Sequence Fall(SceneObject half, int side) => new Sequence()
        .Append(half.RotateTo(-side * 5000 / half.Size.X, 0.1f).Ease(Ease.OutQuad))
        .Append(half.RotateTo(side * 84, 0.7f).Ease(Ease.OutBack))
        .Join(half.ScaleTo(Math.Min(1, HangingLength / half.Size.X), 0.4f).Ease(Ease.OutCubic));

    private static Sequence Hang(SceneObject half) => new Sequence()
        .Join(half.RotateTo(0, 0.2f).Ease(Ease.OutCubic))
        .Join(half.ScaleTo(1, 0.24f).Ease(Ease.OutCubic));
}
