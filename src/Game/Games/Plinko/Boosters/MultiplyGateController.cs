// The booster that opens a multiply gate, which adds more chips for each chip passing through.
using System.Globalization;
using Orvel.App.Models;
using Orvel.Play.Chance;
using Orvel.Ui.Pooling;

namespace Orvel.Games.Plinko;

public sealed class MultiplyGateController : BoardBooster
{
    private const int MaxGates = 10, Samples = 1000;

    // Preference key for the gate's multiplier, saved so that players can't get a better one by restarting the game.
    private const string LatestMultiplierKey = "p_mg_latest";

    private readonly List<MultiplyGate> _open = [];
    private ObjectPool<MultiplyGate>? _pool;
    /// <summary>
    /// Built from the weights at the first draw and dropped when the settings may have changed, so
    /// the next draw uses the new weights.
    /// </summary>
    private CachedRandomDistribution? _distribution;

    public override bool IsRunning => _open.Count > 0;

    protected override ITimedFeatureModel Config => Model;
    protected override long LastUsageTime => Account.LastMultiplyGateUsageTime;

    private static MultiplyGateModel Model => Configs.MultiplyGateModel;

    protected override void OnActivated()
    {
        base.OnActivated();
        ListenWhileActive<MultiplyGateEarnedEvent>(_ => OnEarned());
        ListenWhileActive<MachineConfigChangedEvent>(_ => _distribution = null);
        ListenWhileActive<RemoteConfigSyncedEvent>(_ => _distribution = null);
    }

    protected override void Begin(long durationMs, bool isNew)
    {
        // Pegs under open gates are passed as occupied, so that a new gate doesn't overlap them.
        IEnumerable<Peg> occupiedPegs = _open.SelectMany(static gate => gate.CoveredPegs);
        if (PegGroupFinder.FindRandomAvailableGroup(Machine, Model, Machine.BoardIndex, occupiedPegs) is not { } group)
        {
            Log.Warning("No available position for MultiplyGate.");
            // Signals the end only if no other gate is open; otherwise the signal comes when the
            // last of them closes.
            ReportIfAllClosed();
            return;
        }
        // A new gate gets 0, which forces a draw below, while a resumed one takes the saved
        // multiplier.
        int multiplier = isNew ? 0 : PrefsUtils.GetValue(LatestMultiplierKey, 0);
        // Also catches a missing value, and one that no longer fits the settings: a saved 5 is
        // drawn again if only three weights remain.
        if (multiplier < 1 || multiplier > Model.MultipliersByChance.Count)
            multiplier = DrawMultiplier();
        _pool ??= new ObjectPool<MultiplyGate>(() => MultiplyGate.Build(Machine, OnGateClosed), Object, 1, MaxGates);
        MultiplyGate gate = _pool.GetObject()!;
        // A gate that the pool hands out while it is still listed must not be added twice, because
        // closing it removes just one entry.
        if (!_open.Contains(gate))
            _open.Add(gate);
        PlinkoBoardModel board = Machine.BoardModel!;
        gate.Setup(durationMs, multiplier, group.Pegs, board.ChipRadius, board.PegRadius, Machine.CalculateSpacing().Horizontal);
    }

    protected override void End()
    {
        // Close leads to OnGateClosed, which removes the gate, so the list shrinks until the loop
        // ends. A foreach would fail because the list changes under it.
        while (_open.Count > 0)
            _open[0].Close();
    }

    private int DrawMultiplier()
    {
        string key = "p_mg_" + string.Concat(Model.MultipliersByChance.Select(static weight => weight.ToString(CultureInfo.InvariantCulture)));
        _distribution ??= DistributorCreation.CreateCachedRandomDistribution([.. Model.MultipliersByChance], Samples, key, 1);
        // The drawn index starts at 0 and a gate adds at least one chip, hence the + 1.
        int multiplier = _distribution.GetValue() + 1;
        // Saved at the draw, before the gate opens, so a restart at any later moment finds this
        // result.
        PrefsUtils.SetValue(LatestMultiplierKey, multiplier);
        return multiplier;
    }

    private void OnGateClosed(MultiplyGate gate)
    {
        // Removed before the report, because IsRunning counts the open gates and would otherwise
        // stay true for the last one.
        _open.Remove(gate);
        ReportIfAllClosed();
    }

    private void ReportIfAllClosed()
    {
        if (!IsRunning)
            new MultiplyGatesClosedEvent().Raise();
    }
}
