// A picture, usually a gem, that flies to a counter or pops up with the amount won.
using Orvel.App.Models;

namespace Orvel.Ui.Effects;

public enum GemAttractMode
{
    /// <summary>Moves up a little first, then quickly to the target.</summary>
    Reactive = 0,

    Arc = 1,
    Direct = 2,
}

public sealed class GemVFX : VFX
{
    private readonly Image _icon;
    private readonly Label _text;
    private EffectType _effectType;
    private AnimationParams? _params;

    private GemVFX(Image icon, Label text)
    {
        _icon = icon;
        _text = text;
    }

    public static SceneObject Build()
    {
        SceneObject icon = Make.Icon("gem", 72).Out(out Image image);
        SceneObject text = Make.Text("", 56, Look.Bright, weight: 800, outline: 5).At(0, -60).Out(out Label label);
        return new SceneObject("GemEffect") { Components = { new GemVFX(image, label) }, Children = { icon, text } };
    }

    /// <param name="startScale">The picture's scale at the start. Default: 1 with <see cref="GemAttractMode.Direct"/>, otherwise 0.</param>
    /// <param name="onComplete">Called when the picture arrives, or its flight is cut short. See <see cref="Arrival"/>.</param>
    public GemVFX SetupAttract(
        Picture picture, SceneObject attractor, Vector2 worldPosition, float? startScale = null,
        GemAttractMode mode = GemAttractMode.Reactive, Action? onComplete = null)
    {
        EffectType flight = mode switch
        {
            GemAttractMode.Arc => EffectType.AttractedArcMove,
            GemAttractMode.Direct => EffectType.DirectAttractMove,
            _ => EffectType.ReactiveAttractMove,
        };
        float scale = startScale ?? (mode == GemAttractMode.Direct ? 1 : 0);
        return Setup(picture, "", flight, new AttractedAnimationParams(Object, attractor, worldPosition, scale) { OnAnimationCompleted = onComplete });
    }

    /// <param name="upMove">Distance that the picture rises first, in canvas units.</param>
    public GemVFX SetupRewardPopup(
        Picture picture, string text, Color color, Vector2 worldPosition,
        float startScale = 0, float scale = 1, float upMove = 150, float downMove = -40, float finalScale = 0)
    {
        _text.Color = color;
        var parameters = new AnimationParams(Object, worldPosition, startScale)
        {
            Scale = scale,
            UpMove = upMove,
            DownMove = downMove,
            FinalScale = finalScale,
        };
        return Setup(picture, text, EffectType.Default, parameters);
    }

    protected override Sequence? CreateSequence() => _params == null ? null : Animate(_effectType, _params);

    protected override void Complete()
    {
        _params?.OnAnimationCompleted?.Invoke();
        base.Complete();
    }

    private GemVFX Setup(Picture picture, string text, EffectType effectType, AnimationParams parameters)
    {
        HideAndComplete();
        _icon.Picture = picture;
        _text.Text = text;
        _effectType = effectType;
        _params = parameters;
        return this;
    }
}
