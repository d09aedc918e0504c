// The string of pennants at the target's height. The ball tears it as a runner does the tape.
namespace Orvel.Games.Nerve.Vezuz;

internal sealed class Garland : Component
{
    private const float Start = Giraffe.NeckX + 66, End = 496, HangingLength = 330;

    private readonly SceneObject _left = Half("garland-left", 0), _right = Half("garland-right", 1);
    private readonly Burst _confetti = new() { Count = 46, Area = new Vector2(160, 10), Speed = (250, 750), Spread = 75, Life = (0.7f, 1.3f), Size = (14, 26), Spin = 500, Drag = 2, Colors = VezuzArt.Sweets };

    public bool IsTorn { get; private set; }

    public static SceneObject Build()
    {
        var garland = new Garland();
        return new SceneObject("Garland").With(garland).With(
            garland._left.At(Start, 0), garland._right.At(End, 0), VezuzArt.Part("pin").At(End, 2), new SceneObject("Confetti").At(VezuzMachine.BallX, 0).With(garland._confetti));
    }

    public void Tear()
    {
        IsTorn = true;
        _confetti.Play();
        Sounds.Play(VezuzSounds.Pop);
        Tween.Kill(this, complete: true);
        new Sequence().Join(Fall(_left, -1)).Join(Fall(_right, 1)).For(this);
    }

    public void Mend()
    {
        if (!IsTorn)
            return;
        IsTorn = false;
        Tween.Kill(this);
        new Sequence().Join(Hang(_left)).Join(Hang(_right)).For(this);
    }

    private static SceneObject Half(string picture, float pivot)
    {
        SceneObject half = VezuzArt.Part(picture);
        half.Pivot = new Vector2(pivot, 0.88f);
        return half;
    }

    // It whips up with the ball, and snaps back to where it is tied.
    private static Sequence Fall(SceneObject half, int side) => new Sequence()
        .Append(half.RotateTo(-side * 5000 / half.Size.X, 0.1f).Ease(Ease.OutQuad))
        .Append(half.RotateTo(side * 84, 0.7f).Ease(Ease.OutBack))
        .Join(half.ScaleTo(Math.Min(1, HangingLength / half.Size.X), 0.4f).Ease(Ease.OutCubic));

    private static Sequence Hang(SceneObject half) => new Sequence().Join(half.RotateTo(0, 0.2f).Ease(Ease.OutCubic)).Join(half.ScaleTo(1, 0.24f).Ease(Ease.OutCubic));
}
