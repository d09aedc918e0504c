// A bar of light across some pegs, which adds more chips for each chip passing through.
using Orvel.Engine.Physics;
using Orvel.Platform;

namespace Orvel.Games.Plinko;

/// <summary>
/// A gate is reused from a pool: Build makes it once, Setup opens it each time, and Hide or Close
/// ends it. Setup must therefore reset whatever an earlier opening may have left behind.
/// </summary>
public sealed class MultiplyGate : PhysicalChipSpawner
{
    private const float Height = 64, SecondsBetweenChips = 0.025f, FlashSeconds = 0.5f, FountainSpread = 24;

    private readonly Collider _trigger = new();
    private readonly Timer _countdown;
    private readonly SceneObject _badge, _shine;
    private readonly Label _multiplierText;
    private readonly Ring _ring;
    private readonly Burst _sparks = new() { Count = 8, Speed = (160, 520), Colors = [SKColors.White, BoosterArt.GateColor] };
    private Sequence? _flash;
    /// <summary>
    /// _passed counts the chips since the gate opened and only chooses the pitch of the ping.
    /// </summary>
    private int _multiplier, _passed;
    private float _chipRadius;

    private MultiplyGate()
    {
        _badge = BoosterArt.GateBadge("").Out(out _multiplierText).Out(out _ring);
        _shine = BoosterArt.GateShine();
        // The ring shows the time left, from 1 down to 0, and the end of the countdown calls Hide.
        _countdown = new Timer(0, 0, timer => _ring.Value = 1 - timer.Progress, _ => Hide(), TimeMode.GameTime)
        {
            ElapsedInterval = BoardBooster.TickMs,
        };
        _trigger.Entered += OnTouched;
    }

    /// <summary>
    /// Called by Close after the gate is inactive; the controller then drops it from its list of
    /// open gates.
    /// </summary>
    public required Action<MultiplyGate> OnGateClosed { get; init; }
    public IReadOnlyList<Peg> CoveredPegs { get; private set; } = [];

    public static SceneObject Build(BasePlinkoMachine machine, Action<MultiplyGate> closed)
    {
        var gate = new MultiplyGate { Machine = machine, ChipTemplate = BuildChip, OnGateClosed = closed };
        // The trigger sits 16 below the gate's centre and Setup makes it 16 high, so a chip counts
        // only when it reaches the lower half of the bar.
        return new SceneObject("Gate") { Components = { gate } }.With(
            BoosterArt.GateBar(),
            gate._shine,
            new SceneObject("Trigger") { Components = { gate._trigger } }.At(0, -Height / 4),
            new SceneObject("Sparks") { Components = { gate._sparks } },
            gate._badge);
    }

    /// <param name="multiplier">Chips added for each one that falls through: with 2, one chip becomes three.</param>
    public void Setup(long durationMs, int multiplier, IReadOnlyList<Peg> coveredPegs, float chipRadius, float pegRadius, float spacing)
    {
        CoveredPegs = coveredPegs;
        _multiplier = multiplier;
        _chipRadius = chipRadius;
        _passed = 0;
        _multiplierText.Text = $"{multiplier}x";
        _ring.Value = 1;
        // Stays off until the gate has opened, so a chip can't be multiplied by a bar that is
        // still growing.
        _trigger.Enabled = false;
        _countdown.Stop();
        // Completing the old flash, rather than just stopping it, leaves the text and the shine in
        // their resting state for this opening.
        _flash?.Kill(complete: true);
        // The bar begins as a narrow piece, 32 wide, and the inherited Setup opens it across the
        // pegs.
        Object.Size = new Vector2(Height / 2, Height);
        Object.Scale = Vector2.One;
        _badge.Scale = Vector2.Zero;
        Object.WorldPosition = PegGroupFinder.CalculateCenterPositionByEdges(coveredPegs);
        Sounds.Play(PlinkoSounds.GateOpens);
        _badge.ScaleTo(1, 0.3f).Ease(Ease.OutBack, 3);
        Setup(coveredPegs.Count, -pegRadius, spacing).Done(() =>
        {
            // Leaves out one peg radius at each end: a width of 200 with radius 10 gives 180. The
            // minimum of 1 keeps the box from getting an empty or negative width.
            _trigger.Box = new Vector2(Math.Max(1, Object.Width - 2 * pegRadius), Height / 4);
            _trigger.Enabled = true;
            _sparks.Play(new Vector2(-Object.Width / 2, 0));
            _sparks.Play(new Vector2(Object.Width / 2, 0));
            AnimateCollision();
            // The time starts only now, so the opening animation takes nothing from the gate's
            // duration.
            _countdown.Start(durationMs);
        });
    }

    /// <summary>Removes the gate immediately, but not the chips that it added.</summary>
    public void Close()
    {
        _countdown.Stop();
        // Stops an opening or shrinking that is still under way, because its Done step would act
        // on a gate that is already closed.
        Tween.Kill(Object);
        // Deactivated and not destroyed, because the pool hands the same gate out again.
        Object.Active = false;
        OnGateClosed(this);
    }

    protected override void OnDestroyed() => _countdown.Dispose();

    private static SceneObject BuildChip() => new("Chip") { Tag = PlinkoChip.TagName, Components = { new Collider(), new PhysicalPlinkoChip() } };

    private void OnTouched(Contact contact)
    {
        // Anything but a Plinko chip is ignored. Add returns false for an Id already in the set,
        // so a chip that bounces back into the bar isn't multiplied twice.
        if (contact.Other.Object.Get<PlinkoChip>() is not { } chip || !chip.PassedGateIds.Add(Id))
            return;
        // Create all chips now, although they drop one by one: creating a chip saves its win.
        for (int i = 0; i < _multiplier; i++)
        {
            // Throw the new chips up like a fountain, each in its own direction.
            Vector2 place = GenerateSpawnPosition(chip.Object.WorldPosition, 1.5f * chip.Object.Width);
            // Sideways speeds are spread evenly around zero: with a multiplier of 3 they are -8, 0
            // and 8 chip radii, and with 1 the chip goes straight up. The upward part is random,
            // from 12 to 16 radii.
            Vector2 speed = _chipRadius * new Vector2(FountainSpread * ((i + 0.5f) / _multiplier - 0.5f), Rng.Range(12f, 16f));
            // The delays grow by 0.025 seconds, so three chips drop at 0, 0.025 and 0.05.
            PlinkoChip added = Spawn(new PlinkoChipArgs(i * SecondsBetweenChips, _chipRadius, place) { StartSpeed = speed });
            // The new chip inherits the set, which by now includes this gate. Without this, it
            // would fall through the same gate and add chips without end.
            added.PassedGateIds.UnionWith(chip.PassedGateIds);
            new ChipAddedEvent(added, chip).Raise();
            FeedbackManager.Provider.Feed(HapticPreset.SoftImpact);
        }
        // The pitch climbs through five steps and starts over with the sixth chip.
        Sounds.Play(PlinkoSounds.GatePing, Sounds.Step(_passed++ % 5));
        _sparks.Play(Object.ToLocal(chip.Object.WorldPosition) with { Y = 0 });
        AnimateCollision();
    }

    private void AnimateCollision()
    {
        // Chips may arrive faster than a flash lasts. Finishing the old one first keeps the
        // punches from adding up and leaving the text displaced.
        _flash?.Kill(complete: true);
        // The shine rises for 0.125 seconds and fades for as long, while the text moves for the
        // whole 0.5.
        _flash = new Sequence()
            .Join(_multiplierText.Object.PunchScale(1, FlashSeconds, 1, 0).Ease(Ease.InOutCirc))
            .Join(_multiplierText.Object.PunchPosition(new Vector2(0, -10), FlashSeconds, 1))
            .Insert(0, _shine.FadeTo(1, FlashSeconds / 4))
            .Insert(FlashSeconds / 4, _shine.FadeTo(0, FlashSeconds / 4));
        _flash.For(this);
    }

    private void Hide()
    {
        // Turned off first, so a chip that touches the shrinking bar adds nothing.
        _trigger.Enabled = false;
        Sounds.Play(PlinkoSounds.BoosterEnds);
        Object.ScaleTo(0, 0.2f).Ease(Ease.InBack).Done(Close);
    }
}
