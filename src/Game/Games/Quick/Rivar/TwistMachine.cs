// Spins the reel, and moves the planets on their rings.
using Orvel.Play;
using Orvel.Play.Chance;

namespace Orvel.Games.Quick.Rivar;

/// <summary>Raised when the reel and the rings have come to rest after a spin.</summary>
public readonly record struct TwistMachineCompletedEvent(TwistItem Result) : IEvent { public string EventName => EventNames.TwisterCompleted; }

public sealed class TwistMachine(Twister twister, IReadOnlyList<Ring> rings, Orrery orrery) : BaseMachine
{
    private readonly TwistHistoryManager _historyManager = new();
    private readonly TwistPayoutCalculator _payoutCalculator = new(rings);
    private CachedRandomDistribution _distribution = null!;

    public Twister Twister => twister;
    public IReadOnlyList<Ring> Rings => rings;
    public Orrery Orrery => orrery;

    public TwistRiskModel Risk { get; private set; } = null!;

    public bool IsReady => !twister.IsSpinning;
    public bool HasProgress => rings.Any(static ring => ring.HasProgress);

    /// <summary>The element that the reel last stopped on, or null before the first spin.</summary>
    public ElementType? LastElementType { get; private set; }

    /// <summary>True if there is a spin to undo; the newest entry is the current state and doesn't count.</summary>
    public bool CanRewind => _historyManager.Count > 1;

    public void Setup(TwistModel model, TwistSegmentModel segmentModel, int boardIndex, int riskIndex, bool keepProgress)
    {
        Risk = segmentModel.Boards[boardIndex].Risks[riskIndex];
        string bagKey = $"t_s{segmentModel.MinPlayCount}_b{boardIndex}_r{riskIndex}";
        _distribution = DistributorCreation.CreateCachedRandomDistribution(
            [.. Risk.WinPercentages], model.DistributionSampleCount, bagKey, saveThreshold: 1);
        ConfigureRings(keepProgress);
    }

    /// <summary>Decides the next spin's result and updates the rings' positions and payouts, but doesn't show anything yet.</summary>
    public TwistHistoryEntry Draw(int progressMultiplier)
    {
        var target = (ElementType)_distribution.GetValue();
        List<RingStep>[] visited =
        [
            .. rings.Select(ring => ring.SetStep(ring.CurrentStepIdx + TwistRules.GetMove(target, ring.ElementType, progressMultiplier))),
        ];
        _historyManager.Push(target, visited);
        return new TwistHistoryEntry(target, visited);
    }

    /// <param name="spinCompleteCallback">Called when the reel stops, before the rings move.</param>
    public async Task SpinAsync(TwistHistoryEntry spin, Action spinCompleteCallback, CancellationToken token)
    {
        IsReadyToUse = false;
        IsRunning = true;
        orrery.Watch();
        TwistItem result = await twister.SpinToAsync(spin.ElementType, token);
        LastElementType = spin.ElementType;
        result.AnimateResult();
        orrery.React(spin.ElementType);
        spinCompleteCallback();
        if (rings.FirstOrDefault(ring => ring.ElementType == spin.ElementType) is { } pushed)
            await orrery.SendAsync(pushed.Planet, spin.ElementType, token);
        await ShowRingsAsync(spin.VisitedSteps, token);
        IsRunning = HasProgress;
        IsReadyToUse = true;
        new TwistMachineCompletedEvent(result).Raise();
    }

    /// <summary>Returns the reel and the rings to an earlier state. The payouts change at once; the task only waits for the animation.</summary>
    /// <param name="step">Pass 2 to undo one spin, 3 for two, because the current state counts, too.</param>
    public Task Rewind(int step, CancellationToken token)
    {
        TwistHistoryEntry entry = _historyManager.PopMultiple(step);
        if (entry.IsEmpty)
            return Task.CompletedTask;
        List<RingStep>[] restored = [.. rings.Select((ring, i) => ring.SetStep(entry.VisitedSteps[i][^1].StepIndex))];
        _historyManager.Push(entry.ElementType, restored);
        orrery.Rewind();
        return Task.WhenAll(twister.SpinToAsync(entry.ElementType, token, isBackwards: true), ShowRingsAsync(restored, token));
    }

    /// <summary>Moves each planet back by the steps that were paid: all, or only the last one.</summary>
    public void StartOver(PayoutType payoutType)
    {
        // The player may collect during a rewind. Show its end, because the board is then frozen until they have their gems.
        twister.Stop();
        orrery.Rest();
        foreach (Ring ring in rings.Where(static ring => ring.HasProgress))
            orrery.Shower(ring);
        List<RingStep>[] visited = [.. rings.Select(ring => ring.SetStep(payoutType == PayoutType.All ? 0 : ring.CurrentStepIdx - 1))];
        foreach ((Ring ring, List<RingStep> steps) in rings.Zip(visited))
            ring.ShowAsync([steps[^1]], Lifetime).Forget("a ring that is collected");
        RestartHistory();
        IsRunning = HasProgress;
    }

    public void LightPrize(PayoutType? payout)
    {
        foreach (Ring ring in rings)
            ring.LightPrize(payout);
    }

    public (long Amount, float Multiplier) CalculatePayout(PayoutType payoutType, long bet) => _payoutCalculator.Calculate(payoutType, bet);

    public override void BreakOff()
    {
        StartOver(PayoutType.All);
        IsReadyToUse = true;
    }

    private void ConfigureRings(bool keepProgress)
    {
        foreach ((Ring ring, RingModel model) in rings.Zip(Risk.Rings))
            ring.Configure(model, keepProgress);
        RestartHistory();
        IsRunning = HasProgress;
        IsReadyToUse = true;
    }

    // Begins the history with the rings' current positions, so that even the first spin can be undone.
    private void RestartHistory()
    {
        _historyManager.Clear();
        _historyManager.Push(ElementType.Gray, [.. rings.Select(static ring => new List<RingStep> { ring.GetStep(0) })]);
    }

    private Task ShowRingsAsync(List<RingStep>[] visited, CancellationToken token) =>
        Task.WhenAll(rings.Select((ring, i) => ring.ShowAsync(visited[i], token)));
}
