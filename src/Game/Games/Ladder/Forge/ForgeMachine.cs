// Shows strikes that have been drawn: the hammer falls, and the sword gains a stage or breaks.
using Orvel.Games.Common.Roads;
using Orvel.Play;

namespace Orvel.Games.Ladder.Forge;

public enum ForgeGameState { Ready = 0, Playing = 1, Forging = 2 }

public sealed class ForgeMachine : BaseMachine
{
    private const float FireVolume = 0.1f, Volume = 0.3f;

    private List<LaneModel> _lanes = [];
    private int _riskIndex;
    private bool _hasHit;

    public required MultiplierDisplay MultiplierDisplay { get; init; }
    public required Smith Smith { get; init; }
    public required Sword Sword { get; init; }
    public required Anvil Anvil { get; init; }

    public Action<ForgeGameState>? OnStateChanged { get; set; }

    /// <summary>The hammer has landed, and <see cref="CurrentMultiplier"/> tells what came of it.</summary>
    public Action? OnImpact { get; set; }

    public ForgeGameState State { get; private set; }

    /// <summary>How many strikes the sword has stood.</summary>
    public int StepIndex { get; private set; }

    /// <summary>What the sword is worth: 0 before its first strike and when it is broken.</summary>
    public float CurrentMultiplier { get; private set; }

    public LaneModel NextLane => _lanes[StepIndex];

    public void Setup(ForgeModel model, int riskIndex, int boardIndex)
    {
        (_riskIndex, _lanes) = (riskIndex, model.Roads[boardIndex].GetLanes(riskIndex));
        Reset();
    }

    public void Reset()
    {
        Clear();
        SetState(ForgeGameState.Ready);
    }

    /// <summary>A round has been paid, and its first strike is on its way.</summary>
    public void Begin()
    {
        if (StepIndex > 0 || Sword.IsBroken)
            Clear();
        SetState(ForgeGameState.Forging);
    }

    /// <summary>Ends as Playing when there is another strike to make; otherwise the round is to be finished.</summary>
    public async Task ForgeAsync(bool isSuccess, CancellationToken token)
    {
        SetState(ForgeGameState.Forging);
        _hasHit = false;
        Smith.Hit(isSuccess);
        Sounds.Play(ForgeSounds.Hit, volume: Volume);
        await Frame.Until(() => _hasHit, token);
        ShowImpact(isSuccess);
        await Frame.Until(() => !Smith.IsHitting, token);
        Sounds.Play(isSuccess ? ForgeSounds.Success : ForgeSounds.Fail, volume: Volume);
        await Frame.Until(() => Smith.IsAtRest, token);
        if (isSuccess && StepIndex < _lanes.Count)
            SetState(ForgeGameState.Playing);
        else if (isSuccess)
            await CollectAsync(token);
    }

    /// <summary>The smith holds the sword up for all to see.</summary>
    public async Task CollectAsync(CancellationToken token)
    {
        SetState(ForgeGameState.Forging);
        Smith.Present();
        Sword.Gleam();
        Sounds.Play(ForgeSounds.Sell);
        await Frame.Until(() => Smith.IsAtRest, token);
    }

    /// <summary>The sword or its pieces stay in sight until the next <see cref="Reset"/>.</summary>
    public void Finish() => SetState(ForgeGameState.Ready);

    public void OnHitImpact() => _hasHit = true;

    public override void BreakOff() => Reset();

    protected override void OnCreated()
    {
        base.OnCreated();
        Smith.Impact = OnHitImpact;
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        Sounds.Loop(ForgeSounds.FireLoop, volume: FireVolume);
    }

    protected override void OnDeactivated()
    {
        Sounds.Stop(ForgeSounds.FireLoop);
        base.OnDeactivated();
    }

    private void ShowImpact(bool isSuccess)
    {
        // The anvil rings a note higher with each strike.
        Sounds.Play(isSuccess ? ForgeSounds.Clang : ForgeSounds.Shatter, isSuccess ? Sounds.Step(Math.Min(StepIndex, 7)) : 1);
        CurrentMultiplier = isSuccess ? NextLane.Multiplier : 0;
        if (isSuccess)
        {
            StepIndex++;
            MultiplierDisplay.Progress();
            Sword.Show(_riskIndex, StepIndex);
        }
        else
        {
            Sword.Break();
        }
        Anvil.Strike(CurrentMultiplier);
        OnImpact?.Invoke();
    }

    private void Clear()
    {
        (StepIndex, CurrentMultiplier) = (0, 0);
        MultiplierDisplay.Setup(_lanes.ConvertAll(static lane => lane.Multiplier));
        Sword.Show(_riskIndex, 0);
        Anvil.Clear();
        Smith.Rest();
    }

    private void SetState(ForgeGameState state)
    {
        (State, IsRunning) = (state, state != ForgeGameState.Ready);
        OnStateChanged?.Invoke(state);
        // Last, since a round that has waited for it begins here.
        IsReadyToUse = state == ForgeGameState.Ready;
    }
}
