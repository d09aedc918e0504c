// The amount that a slot pays, rising from it: the larger the win, the more there is to see.
using Orvel.App.Models;

namespace Orvel.Ui.Effects;

public sealed class SlotVFX : VFX
{
    private const float HalfWidth = 170, TextSize = 84, TextSizeOfBigWin = 140;

    private readonly SceneObject _text;
    private readonly SceneObject[] _banners;
    private EffectType _effectType;
    private Color _color;
    private Vector2 _start;

    private SlotVFX(SceneObject text, SceneObject[] banners) => (_text, _banners) = (text, banners);

    public static SceneObject Build()
    {
        SceneObject text = Make.Text("", TextSize, Look.Bright, 800, outline: 6).Named("Amount");
        SceneObject[] banners =
        [
            Make.Icon("sparkle", 90),
            Make.Text(LocalizationUtils.GetLocalizedString("SLOT_WIN.MEDIUM"), 92, SKColors.White, 800, outline: 7),
            new SceneObject("BigWin").With(Make.Rays(300).At(0, 0), Make.Ribbon(LocalizationUtils.GetLocalizedString("SLOT_WIN.BIG"), 620)),
        ];
        return new SceneObject("SlotEffect") { Components = { new SlotVFX(text, banners) } }.With(banners).With(text);
    }

    public SlotVFX Setup(EffectType effectType, string text, Color color, Vector2 worldPosition)
    {
        Finish();
        _effectType = effectType;
        _color = color;
        _text.Require<Label>().Text = text;
        float room = Math.Max(0, Scene.Root.Width / 2 - HalfWidth);
        // A big win takes the middle of the screen, wherever it fell.
        _start = effectType == EffectType.SlotBigWin ? new Vector2(0, worldPosition.Y + 130) : worldPosition with { X = Math.Clamp(worldPosition.X, -room, room) };
        return this;
    }

    protected override Sequence CreateSequence()
    {
        int kind = _effectType - EffectType.SlotSmallWin;
        for (int i = 0; i < _banners.Length; i++)
            _banners[i].Active = i == kind;
        Object.WorldPosition = _start;
        Object.Scale = _text.Scale = Vector2.One;
        _text.Position = Vector2.Zero;
        _text.Alpha = 1;
        Label label = _text.Require<Label>();
        label.Color = _effectType == EffectType.SlotBigWin ? Look.Bright : _color;
        label.Size = _effectType == EffectType.SlotBigWin ? TextSizeOfBigWin : TextSize;
        if (kind < 0 || kind >= _banners.Length)
            return WinAnimations.Popup(Object, 0.7f, 150, -40, 0);
        SceneObject banner = _banners[kind];
        banner.Position = new Vector2(0, _effectType == EffectType.SlotBigWin ? 170 : 110);
        (banner.Scale, banner.Rotation, banner.Alpha) = (Vector2.One, 0, 1);
        return _effectType switch
        {
            EffectType.SlotSmallWin => WinAnimations.SmallSlot(Object, banner, _text),
            EffectType.SlotMediumWin => WinAnimations.MediumSlot(Object, banner, _text),
            _ => WinAnimations.BigSlot(Object, banner, _text),
        };
    }
}
