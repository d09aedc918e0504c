// A shield that makes a slot pay a higher multiplier for a while. Its rim shows the remaining time.
using System.Globalization;

namespace Orvel.Games.Plinko;

public sealed class Shield : OrvelBehaviour
{
    // Updates the countdown on the shield's rim rarely, because redrawing it is slow.
    private const double TickMs = 400;

    private readonly Label _multiplierText = new() { Weight = 800, Align = Align.Center, Outline = 4, OutlineColor = new(0xFF0B3F86) };
    private readonly Image _fillImage = new(Picture.Named("Plinko/shield-rim")) { KeepAspect = false, Fill = ImageFill.Radial };
    private readonly Burst _sparks = new() { Count = 10, Spread = 70, Colors = [SKColors.White, BoosterArt.ShieldColor] };
    private readonly Timer _timer;
    private int _id;
    private bool _isProtecting;

    private Shield()
    {
        _timer = new Timer(0, 0, timer => _fillImage.FillAmount = 1 - timer.Progress, _ => Drop(), TimeMode.GameTime) { ElapsedInterval = TickMs };
    }

    /// <summary>True while the shield flies to its slot or protects it.</summary>
    public bool IsUp { get; private set; }

    /// <summary>Puts a shield on the slot, or restarts the one it has.</summary>
    public static Shield Raise(Slot slot)
    {
        Shield shield = slot.Shield ??= slot.ShieldRect.Add(Build()).Require<Shield>();
        shield.ResetState();
        shield.Object.Size = new Vector2(Math.Max(58, slot.Object.Width + 8), slot.Object.Height + 0.4f * slot.Object.Width + 4);
        shield._multiplierText.Size = Math.Clamp(0.5f * slot.Object.Width, 28, 44);
        shield.IsUp = true;
        shield.Object.Active = true;
        return shield;
    }

    public Shield StartCountdown(int id, long durationMs)
    {
        _id = id;
        _isProtecting = true;
        _multiplierText.Text = Configs.ShieldModel.Threshold.ToString(CultureInfo.InvariantCulture);
        _sparks.Play();
        new ShieldStateChangedEvent(id, true).Raise();
        _timer.Stop();
        _timer.Start(durationMs);
        return this;
    }

    /// <summary>Stamps the multiplier onto the shield: the number appears large and shrinks into place.</summary>
    public void AnimateMultiplier(float delay)
    {
        SceneObject text = _multiplierText.Object;
        text.Scale = new Vector2(6);
        text.Alpha = 0;
        text.FadeTo(1, 0.25f).Delay(delay);
        text.ScaleTo(1, 0.33f).Ease(Ease.OutBack, 0.5f).Delay(delay);
    }

    /// <summary>Removes the shield immediately, so that the slot pays its own multiplier again.</summary>
    public void Remove()
    {
        StopProtecting();
        _timer.Stop();
        Object.Active = false;
    }

    protected override void OnDestroyed() => _timer.Dispose();

    private static SceneObject Build()
    {
        var shield = new Shield();
        return new SceneObject("Shield")
        {
            Components = { shield, new Image(Picture.Named("Plinko/shield-plate")) { KeepAspect = false } },
            Children =
            {
                new SceneObject("Rim") { Components = { shield._fillImage } }.Stretch(),
                new SceneObject("Text") { Components = { shield._multiplierText } }.At(0, 4),
                new SceneObject("Sparks") { Components = { shield._sparks } },
            },
        };
    }

    private void Drop()
    {
        StopProtecting();
        Sounds.Play(PlinkoSounds.BoosterEnds, volume: 0.6f);
        Object.MoveYTo(-100, 0.25f).Ease(Ease.InSine);
        Object.ScaleTo(new Vector2(0, 1), 0.25f).Ease(Ease.InSine).Done(Remove);
    }

    private void StopProtecting()
    {
        bool wasProtecting = _isProtecting;
        IsUp = _isProtecting = false;
        if (wasProtecting)
            new ShieldStateChangedEvent(_id, false).Raise();
    }

    private void ResetState()
    {
        _timer.Stop();
        Tween.Kill(Object);
        Object.Position = Vector2.Zero;
        Object.Scale = Vector2.One;
        Object.Rotation = 0;
        _fillImage.FillAmount = 1;
        _multiplierText.Text = "";
    }
}
