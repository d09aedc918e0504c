// Animates coin tosses whose results are already decided.
using Orvel.Play;
using Orvel.Ui.Pooling;
using Orvel.Ui.Widgets;
using static Orvel.Ui.Widgets.ProgressBarItem;

namespace Orvel.Games.Quick.ReziZu;

public readonly record struct CoinLayoutSettings(float ScaleMultiplier, float Spacing);

/// <summary>
/// Shows tosses on the coins, the fountain and the progress bar, and keeps count of the steps won.
/// Setup chooses the multipliers and the coins, StartIdle turns the coins while the player thinks,
/// and SpinAsync plays one toss from a finished SpinGame. A won toss advances CurrentStep and a
/// lost one leaves it alone. ResetProgress must follow at the end of a round to make the machine
/// ready again.
/// </summary>
public sealed class ReziZuMachine : BaseMachine
{
    /// <summary>One unit of <see cref="CoinLayoutSettings.Spacing"/>, in canvas units.</summary>
    private const float SpacingUnit = 108;

    private const float SpawnAnimDuration = 0.4f;
    private const float Volume = 0.5f;

    /// <summary>
    /// Indexed by the number of coins minus one, so there must be an entry for each count up to
    /// ReziZuModel.MaxCoins.
    /// </summary>
    private static readonly CoinLayoutSettings[] s_layoutSettings = [new(1, 3), new(0.75f, 3), new(0.6f, 3)];

    private readonly List<CoinView> _activeCoins = [];
    private ObjectPool<CoinView> _pool = null!;
    private Sequence? _spawnSequence;
    private List<float> _multipliers = [];
    private float _idleSpeed;

    public required SceneObject CoinParent { get; init; }
    public required SteppedDynamicProgressBar ProgressBar { get; init; }
    public required Fountain Fountain { get; init; }

    public IReadOnlyList<CoinView> Coins => _activeCoins;
    /// <summary>
    /// Index of the next toss. After the last won toss it equals the number of multipliers and is
    /// no longer a valid index, until ResetProgress.
    /// </summary>
    public int CurrentStep { get; private set; }
    public bool IsAllStepsPassed => CurrentStep >= _multipliers.Count;

    public void Setup(ReziZuModel model, int riskIndex, int boardIndex)
    {
        _idleSpeed = model.IdleDegreesPerSecond;
        _multipliers = [.. model.Roads[boardIndex].GetLanes(riskIndex).Select(static lane => lane.Multiplier)];
        // Risk 0 means one coin, risk 1 two coins, and so on up to the maximum. This must run
        // before ShowRule, which reads the number of active coins.
        SetCoinCount(Math.Min(riskIndex + 1, ReziZuModel.MaxCoins));
        // A single toss has no progress to show, so the whole parent of the bar is hidden.
        ProgressBar.Object.Parent!.Active = _multipliers.Count > 1;
        Fountain.ShowRule(_activeCoins.Count, _multipliers[0]);
        ResetProgress();
    }

    public void ResetProgress()
    {
        CurrentStep = 0;
        ProgressBar.Setup(_multipliers);
        ProgressBar.UpdateStep(0, ProgressState.Current);
        IsReadyToUse = true;
    }

    /// <summary>Marks the next toss on the progress bar, and lets the coins turn again.</summary>
    public void UpdateCurrentProgressBarStep()
    {
        ProgressBar.UpdateStep(CurrentStep, ProgressState.Current);
        StartIdle();
    }

    public void StartIdle()
    {
        foreach (CoinView coin in _activeCoins)
            coin.StartIdle(_idleSpeed);
        // Needs a step that is still to be played. After the last won toss, call ResetProgress
        // first, or the index is out of range.
        Fountain.ShowRule(_activeCoins.Count, _multipliers[CurrentStep]);
        Sounds.Loop(ReziZuSounds.Idle, volume: Volume);
    }

    /// <summary>Animates a coin toss. No new round can start until <see cref="ResetProgress"/> is called.</summary>
    public async Task SpinAsync(SpinGame game, CancellationToken token)
    {
        // Coins that are still springing into place jump to their end positions before they spin.
        _spawnSequence?.Complete();
        IsReadyToUse = false;
        Sounds.Stop(ReziZuSounds.Idle);
        Sounds.Play(ReziZuSounds.Spin, volume: Volume);
        Fountain.ShowToss(game.UserPickedHead);
        // All coins spin at once, and the verdict waits for the slowest. Coin i takes result i, so
        // the game needs at least as many results as there are active coins.
        await Task.WhenAll([.. _activeCoins.Select((coin, i) => coin.Spin(game.Coins[i]).Wait(token))]);

        foreach (CoinView coin in _activeCoins)
            coin.ShowVerdict(isWon: !game.IsDead, isWrong: coin.ShowsHeads != game.UserPickedHead);
        Fountain.ShowResult(game, _multipliers[CurrentStep]);
        Sounds.Play(game.IsDead ? ReziZuSounds.Miss : ReziZuSounds.Hit, game.IsDead ? 1 : Sounds.Step(CurrentStep), Volume);
        ProgressBar.UpdateStep(
            CurrentStep,
            game.IsDead ? ProgressState.Current : ProgressState.Passed,
            game.UserPickedHead ? CoinResultState.Head : CoinResultState.Tail);
        // CurrentStep stays as it is, so a revived player repeats this step, and IsReadyToUse
        // stays false until the round is closed.
        if (game.IsDead)
            return;
        await ProgressBar.SetProgressAsync((CurrentStep + 1f) / _multipliers.Count);
        // The progress animation takes no token, so the round may have been cancelled meanwhile.
        // Stopping here keeps an old toss from advancing a step that BreakOff has already reset.
        token.ThrowIfCancellationRequested();
        ProgressBar.UpdateStep(++CurrentStep, ProgressState.Current);
    }

    /// <summary>Lets the coins come to rest once the player has taken the win of a series.</summary>
    public void ShowTaken(long win)
    {
        Sounds.Stop(ReziZuSounds.Idle);
        foreach (CoinView coin in _activeCoins)
            coin.Rest();
        Fountain.ShowTaken(win);
    }

    public override void BreakOff()
    {
        base.BreakOff();
        // The reset comes first, because StartIdle looks up the multiplier of CurrentStep, which
        // may be past the end.
        ResetProgress();
        StartIdle();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _pool = new ObjectPool<CoinView>(CoinView.Build, CoinParent, 1, ReziZuModel.MaxCoins);
    }

    protected override void OnDeactivated()
    {
        Sounds.Stop(ReziZuSounds.Idle);
        base.OnDeactivated();
    }

    private void SetCoinCount(int count)
    {
        // The old sequence moves coins that are about to go back to the pool, and must not pull at
        // them in their new places.
        _spawnSequence?.Kill();
        _pool.ResetPool(static coin => coin.ResetRotation());
        _activeCoins.Clear();
        Sounds.Stop(ReziZuSounds.Idle);
        CoinLayoutSettings layout = s_layoutSettings[count - 1];
        _spawnSequence = new Sequence();
        for (int i = 0; i < count; i++)
        {
            CoinView coin = _pool.GetObject()!;
            // Centers the row on 0: two coins stand at -162 and 162, three at -324, 0 and 324.
            var target = new Vector2(SpacingUnit * layout.Spacing * (i - (count - 1) / 2f), 0);
            coin.Object.Position = target with { Y = 2 * SpacingUnit };
            coin.Object.Scale = Vector2.Zero;
            _spawnSequence
                .Insert(0.1f * i, coin.Object.MoveTo(target, SpawnAnimDuration).Ease(Ease.OutBack))
                .Insert(0.1f * i, coin.Object.ScaleTo(layout.ScaleMultiplier, SpawnAnimDuration).Ease(Ease.OutBack));
            _activeCoins.Add(coin);
        }
        // The coins start 0.1 seconds apart and take 0.4 each, so three coins begin to turn after
        // 0.6 seconds.
        _spawnSequence.For(this).Done(StartIdle);
    }
}
