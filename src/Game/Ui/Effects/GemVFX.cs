// A picture that flies to a counter, or pops up with what was won.
namespace Orvel.Ui.Effects;

public enum GemAttractMode
{
    /// <summary>Rises a little, then darts to its aim.</summary>
    Reactive = 0,

    Arc = 1,
    Direct = 2,
}

public sealed class GemVFX : VFX
{
    private readonly Image _icon;
    private readonly Label _text;
    private Vector2 _start;
    private Func<Sequence> _animate = static () => new Sequence();

    private GemVFX(Image icon, Label text) => (_icon, _text) = (icon, text);

    public static SceneObject Build()
    {
        SceneObject icon = Make.Icon("gem", 72).Out(out Image image), text = Make.Text("", 56, Look.Bright, 800, outline: 5).At(0, -60).Out(out Label label);
        return new SceneObject("GemEffect") { Components = { new GemVFX(image, label) }, Children = { icon, text } };
    }

    public GemVFX SetupAttract(Picture picture, SceneObject attractor, Vector2 worldPosition, GemAttractMode mode = GemAttractMode.Reactive, Action? onComplete = null)
    {
        Setup(picture, "", worldPosition);
        WhenCompleted(() =>
        {
            Nod(attractor);
            onComplete?.Invoke();
        });
        _animate = () => WinAnimations.Attract(Object, attractor, mode);
        return this;
    }

    /// <param name="upMove">How far it rises before it goes, in canvas units; downMove is what it then sinks.</param>
    public GemVFX SetupRewardPopup(Picture picture, string text, Color color, Vector2 worldPosition, float scale = 1, float upMove = 150, float downMove = -40, float finalScale = 0)
    {
        Setup(picture, text, worldPosition);
        _text.Color = color;
        _animate = () => WinAnimations.Popup(Object, scale, upMove, downMove, finalScale);
        return this;
    }

    protected override Sequence CreateSequence()
    {
        Object.WorldPosition = _start;
        Object.Scale = Vector2.Zero;
        return _animate();
    }

    private static void Nod(SceneObject attractor)
    {
        if (!attractor.IsAlive)
            return;
        Runtime.Get<Landings>().Sound.Play();
        Tween.Kill(attractor, complete: true);
        attractor.PunchScale(0.12f, 0.16f, 6);
    }

    private void Setup(Picture picture, string text, Vector2 worldPosition)
    {
        Finish();
        _icon.Picture = picture;
        _text.Text = text;
        _start = worldPosition;
    }

    // Gems that arrive one after the other climb a scale.
    private sealed class Landings
    {
        public Climb Sound { get; } = new(Sounds.GemLand);
    }
}
