// The shield booster: for a while, the slots with the lowest multipliers pay more.
using Orvel.App.Models;

namespace Orvel.Games.Plinko;

/// <summary>
/// Puts shields on the low-paying slots and drives them until they protect. Begin raises a shield
/// on each slot at or below the threshold, lets new ones fly out from the emblem, and has the
/// _reveal sequence call Protect when it is done. From then on a shield counts down and drops by
/// its own timer, so IsRunning asks the slots' shields instead of keeping a flag. End may come at
/// any moment, even during the flight.
/// </summary>
public sealed class ShieldController : BoardBooster
{
    private const float FanRadius = 120, FanStep = 30, FanScale = 1.1f, FloatHeight = 20, RevealDelay = 0.5f;

    private readonly SceneObject _center = BoosterArt.Emblem("SHIELD.TITLE", BoosterArt.ShieldColor, -215);
    private Sequence? _reveal;

    public override bool IsRunning
    {
        get
        {
            for (int i = 0; i < Slots.Count; i++)
                if (Slots[i].Shield is { IsUp: true })
                    return true;
            return false;
        }
    }

    protected override ITimedFeatureModel Config => Configs.ShieldModel;
    protected override long LastUsageTime => Account.LastShieldUsageTime;

    public static SceneObject Build()
    {
        var controller = new ShieldController();
        return new SceneObject("Shields") { Components = { controller }, Children = { controller._center.At(0, 20) } };
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        ListenWhileActive<ShieldEarnedEvent>(_ => OnEarned());
        // Resumes the flight that OnDeactivated paused, so that its Protect step still comes.
        if (_reveal is { IsOver: false })
            _reveal.Play();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        // While another screen hides the slots, they wouldn't notice that their shields have arrived.
        _reveal?.Pause();
    }

    protected override void Begin(long durationMs, bool isNew)
    {
        // The limit is inclusive: with a threshold of 5, slots that pay 5 or less get a shield,
        // and the shield later shows 5.
        Slot[] chosen = [.. Slots.Where(static slot => slot.Multiplier <= Configs.ShieldModel.Threshold)];
        if (chosen.Length == 0)
            return;
        // Kill the earlier reveal first, or its Protect could start countdowns on shields that
        // Raise resets below.
        _reveal?.Kill();
        _reveal = new Sequence();
        for (int i = 0; i < chosen.Length; i++)
        {
            Shield shield = Shield.Raise(chosen[i]);
            // Spreads the fan evenly around straight up: three shields get 120, 90 and 60 degrees,
            // a single one gets 90.
            float angle = (90 + FanStep * (chosen.Length - 1) / 2 - FanStep * i) * MathF.PI / 180;
            if (isNew)
                _reveal.Insert(RevealDelay + 0.05f * i, Reveal(shield.Object, FanRadius * new Vector2(MathF.Cos(angle), MathF.Sin(angle))));
        }
        // If the shields aren't new, the sequence contains no flight, and they wait on their
        // slots, where Raise put them, for Protect.
        _reveal.Done(() => Protect(chosen, durationMs)).For(this);
        if (!isNew)
            return;
        Sounds.Play(PlinkoSounds.ShieldsCome);
        BoosterArt.Flare(_center, 2.1f);
    }

    protected override void End()
    {
        // Kill the sequence before removing the shields, so that it doesn't go on moving them or
        // call Protect.
        _reveal?.Kill();
        foreach (Slot slot in Slots)
            slot.Shield?.Remove();
    }

    private static void Protect(Slot[] slots, long durationMs)
    {
        Sounds.Play(PlinkoSounds.ShieldSnap);
        // Skip shields that the jackpot booster removed while they were flying to their slots.
        for (int i = 0; i < slots.Length; i++)
            if (slots[i].Shield is { IsUp: true } shield)
                shield.StartCountdown(slots[i].Index, durationMs).AnimateMultiplier(0.1f * i);
    }

    private Sequence Reveal(SceneObject shield, Vector2 offsetInFan)
    {
        // The shields fly out from the emblem in the middle of the board.
        Vector2 center = shield.Parent!.ToLocal(_center.WorldPosition);
        Vector2 fan = center + offsetInFan;
        shield.Position = center;
        shield.Scale = Vector2.Zero;
        // A flight lasts 2.31 seconds: 0.18 growing, 0.6 to the fan, four floats of 0.25 that end
        // back at the fan's height, 0.33 to the slot, 0.1 of rest and 0.1 shrinking to normal
        // size.
        return new Sequence()
            .Append(shield.ScaleTo(0.9f, 0.18f).Ease(Ease.OutQuad))
            .Append(shield.MoveTo(fan, 0.6f).Ease(Ease.OutBack))
            .Join(shield.ScaleTo(FanScale, 0.3f).Ease(Ease.OutSine))
            .Join(shield.RotateTo(-0.18f * offsetInFan.X, 0.3f))
            .Append(shield.MoveYTo(fan.Y + FloatHeight, 0.25f).Ease(Ease.InOutSine).Loops(4, LoopMode.Yoyo))
            .Append(shield.MoveTo(Vector2.Zero, 0.33f).Ease(Ease.InOutBack))
            .Join(shield.RotateTo(0, 0.33f))
            .Interval(0.1f)
            .Append(shield.ScaleTo(1, 0.1f).Ease(Ease.InSine));
    }
}
