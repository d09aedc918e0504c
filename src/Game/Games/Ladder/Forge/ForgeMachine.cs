// Animates the strikes of the hammer, which improve or break the sword.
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

    /// <summary>Called when the hammer lands, after <see cref="CurrentMultiplier"/> has changed.</summary>
    public Action? OnImpact { get; set; }

    public ForgeGameState State { get; private set; }

    /// <summary>Number of strikes that the sword has survived.</summary>
    public int StepIndex { get; private set; }

    /// <summary>The sword's multiplier: 0 before the first strike and after the sword has broken.</summary>
    public float CurrentMultiplier { get; private set; }

    public LaneModel NextLane => _lanes[StepIndex];

    public void Setup(ForgeModel model, int riskIndex, int boardIndex)
    {
        _riskIndex = riskIndex;
        _lanes = model.Roads[boardIndex].GetLanes(riskIndex);
        Reset();
    }

    public void Reset()
    {
        Clear();
        SetState(ForgeGameState.Ready);
    }

    /// <summary>Starts a round with a new sword. The hammer strikes it only in <see cref="ForgeAsync"/>.</summary>
    public void Begin()
    {
        if (StepIndex > 0 || Sword.IsBroken)
            Clear();
        SetState(ForgeGameState.Forging);
    }

    /// <summary>Animates one strike of the hammer and its result.</summary>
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

    /// <summary>Animation only: the smith holds up the finished sword.</summary>
    public async Task CollectAsync(CancellationToken token)
    {
        SetState(ForgeGameState.Forging);
        Smith.Present();
        Sword.Gleam();
        Sounds.Play(ForgeSounds.Sell);
        await Frame.Until(() => Smith.IsAtRest, token);
    }

    /// <summary>Ends the round, but leaves the sword or its pieces in view.</summary>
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
        if (isSuccess)
            Sounds.Play(ForgeSounds.Clang, Sounds.Step(Math.Min(StepIndex, 7)));
        else
            Sounds.Play(ForgeSounds.Shatter);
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
        StepIndex = 0;
        CurrentMultiplier = 0;
        MultiplierDisplay.Setup(_lanes.ConvertAll(static lane => lane.Multiplier));
        Sword.Show(_riskIndex, 0);
        Anvil.Clear();
        Smith.Rest();
    }

    private void SetState(ForgeGameState state)
    {
        State = state;
        IsRunning = state != ForgeGameState.Ready;
        OnStateChanged?.Invoke(state);
        // Set this last: if the player has already pressed play, the next round starts at once.
        IsReadyToUse = state == ForgeGameState.Ready;
    }
}
