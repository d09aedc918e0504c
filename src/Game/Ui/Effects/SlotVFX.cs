// Shows a won amount that rises from where it was won.
using Orvel.App.Models;
using Orvel.Ui.Screens;

namespace Orvel.Ui.Effects;

public sealed class SlotVFX : VFX
{
    /// <summary>Space needed above a big win's start position: the amount rises, with a banner above it.</summary>
    private const float BigWinHeight = 190 + 0.8f * Units.World + 100;

    private readonly SceneObject _text, _banner;
    private EffectType _effectType;
    private Color _color;
    private Vector2 _start;
    private float _startScale;

    private SlotVFX(SceneObject text, SceneObject banner)
    {
        _text = text;
        _banner = banner;
    }

    public static SceneObject Build()
    {
        SceneObject text = Make.Text("", 84, Look.Bright, weight: 800, outline: 6).Named("Amount");
        SceneObject banner = new SceneObject("Banner").With(
            Make.Icon("sparkle", 90),
            Make.Text(Text("SLOT_WIN.MEDIUM"), 120, SKColors.White, weight: 800, outline: 8),
            Make.Ribbon(Text("SLOT_WIN.BIG"), 680));
        return new SceneObject("SlotEffect") { Components = { new SlotVFX(text, banner) } }.With(new SceneObject("Zoom").With(banner, text));
    }

    /// <param name="zoom">Scale of the whole effect. Ignored for a big win, which already fills the screen.</param>
    public SlotVFX Setup(EffectType effectType, string text, Color color, Vector2 worldPosition, float startScale = 0, float zoom = 1)
    {
        HideAndComplete();
        bool isBig = effectType == EffectType.SlotBigWin;
        _effectType = effectType;
        _color = isBig ? Look.Bright : color;
        _startScale = startScale;
        _text.Require<Label>().Text = text;
        _text.Parent!.Scale = new Vector2(isBig ? 1 : zoom);
        float halfWidth = effectType switch
        {
            EffectType.Default => 15 * text.Length,
            EffectType.SlotSmallWin => 21 * text.Length,
            _ => 28 * Math.Max(5, text.Length),
        };
        float maxX = Math.Max(0, Scene.Root.Width / 2 - 16 - halfWidth * zoom);
        // Big wins appear mid-screen; smaller ones rise above their slot, which stays visible.
        _start = isBig
            ? new Vector2(0, Math.Min(worldPosition.Y + 200, Scene.Root.Height / 2 - Header.Height - BigWinHeight))
            : new Vector2(Math.Clamp(worldPosition.X, -maxX, maxX), worldPosition.Y + 40);
        return this;
    }

    protected override Sequence? CreateSequence()
    {
        if (_effectType is < EffectType.Default or > EffectType.SlotBigWin)
            return null;
        bool isBig = _effectType == EffectType.SlotBigWin;
        for (int i = 0; i < _banner.Children.Count; i++)
            _banner.Children[i].Active = i == _effectType - EffectType.SlotSmallWin;
        _banner.Position = new Vector2(0, isBig ? 190 : 110);
        _banner.Scale = Vector2.One;
        _banner.Rotation = 0;
        _banner.Alpha = 1;
        _text.Position = Vector2.Zero;
        _text.Scale = Vector2.One;
        _text.Alpha = 1;
        Label label = _text.Require<Label>();
        label.Color = _color;
        label.Size = _effectType switch
        {
            EffectType.Default => 52,
            EffectType.SlotSmallWin => 92,
            EffectType.SlotMediumWin => 120,
            _ => 170,
        };
        // Shrink very long amounts, so that they aren't cut off and don't cover the side buttons.
        label.Size *= Math.Min(1, (Units.CanvasWidth - 32) / (label.PreferredSize.X * _text.Parent!.Scale.X));
        Sequence? sequence = Animate(_effectType, new SlotTextAnimationParams(Object, _banner, _text, _start, _startScale));
        if (!isBig)
            return sequence;
        Object.MoveToFront();
        // A big win slows down game time: animate its amount in real time.
        return sequence?.Real();
    }
}
