// The spring that launches the ball.
namespace Orvel.Games.Nerve.Vezuz;

internal sealed class Spring : Component
{
    private const float Length = 80;

    private readonly SceneObject _plate = VezuzArt.Part("plate"), _coil = VezuzArt.Part("coil"), _box = VezuzArt.Part("box");

    /// <summary>Height of the plate above its resting position; negative while pressed down.</summary>
    public float Stretch
    {
        get;
        set
        {
            field = value;
            _plate.Position = new Vector2(0, value - 12);
            _coil.Scale = new Vector2(1, (Length - 20 + value) / _coil.Size.Y);
        }
    }

    public static SceneObject Build()
    {
        var spring = new Spring { Stretch = 0 };
        spring._coil.Pivot = spring._box.Pivot = new Vector2(0.5f, 0);
        return new SceneObject("Spring").With(spring).With(spring._box.At(0, -Length - 130), spring._coil.At(0, -Length), spring._plate);
    }

    /// <summary>Shoots up the plate with the ball on it, then lets the plate bounce until it rests.</summary>
    public void Kick(float height, float seconds) => new Sequence()
        .Append(Tween.Value(Stretch, height, seconds, Set).Ease(Ease.OutSine))
        .Join(_box.ScaleTo(new Vector2(1.08f, 0.9f), seconds))
        .Append(Tween.Value(height, 0, 0.9f, Set).Ease(Ease.OutElastic, 1.6f, 0.2f))
        .Join(_box.ScaleTo(1, 0.24f).Ease(Ease.OutBack))
        .For(this);

    public void Stop()
    {
        Tween.Kill(this, complete: true);
        Stretch = 0;
    }

    private void Set(float stretch) => Stretch = stretch;
}
