// Decides which piece of the target each arrow hits, and shoots the arrow.
using Orvel.Play;
using Orvel.Play.Chance;
using Orvel.Ui.Pooling;

namespace Orvel.Games.Nerve.ArrowRush;

public sealed class ArrowMachine : BaseMachine
{
    public const int DistributionSampleCount = 1000, MaxArrowCount = 50;

    private const float HitVolume = 0.7f;

    private readonly SceneObject _arrowContainer;
    private readonly ObjectPool<Arrow> _arrowPool;
    private CachedRandomDistribution _hitAreaDistribution = null!;

    public ArrowMachine(SceneObject arrowContainer)
    {
        _arrowContainer = arrowContainer;
        _arrowPool = new ObjectPool<Arrow>(Arrow.Build, arrowContainer, 0, MaxArrowCount, reuseFromHead: false);
    }

    /// <summary>Raised when all shots are over: no arrow is in the air or stuck in the target any more.</summary>
    public event Action? OnCompleted;

    public required Board Board { get; init; }
    public required Archer Archer { get; init; }
    public required Owl Owl { get; init; }
    public required Burst Splinters { get; init; }

    /// <summary>Burst of autumn leaves for a hit with a high multiplier.</summary>
    public required Burst Leaves { get; init; }

    public Arrow? LastHit { get; private set; }

    /// <summary>Arrows in the air or stuck in the target.</summary>
    public int ActiveArrowCount { get; private set; }

    public int FreeArrowCount => MaxArrowCount - ActiveArrowCount;

    /// <summary>More than half of all arrows are in use, so hits show fewer effects.</summary>
    public bool IsCrowded => ActiveArrowCount > MaxArrowCount / 2;

    public void Setup(
        ArrowRushSegmentModel segment, int segmentIndex, int selectedRiskIndex, int selectedBoardIndex, float spinSpeed, IMultiplierModifier modifier)
    {
        IsReadyToUse = false;
        RiskModel risk = segment.Boards[selectedBoardIndex].Risks[selectedRiskIndex];
        Board.Setup(risk.Rings, spinSpeed, modifier);
        string bagKey = $"ar_s{segmentIndex}_r{selectedRiskIndex}_b{selectedBoardIndex}";
        _hitAreaDistribution = DistributorCreation.CreateCachedRandomDistribution(risk.Weights, DistributionSampleCount, bagKey, 1);
        IsReadyToUse = true;
    }

    public void SetModifier(IMultiplierModifier modifier) => Board.SetModifier(modifier);

    /// <summary>Returns which piece of the target will be hit; null if all arrows are in use.</summary>
    /// <param name="onHit">Called when the arrow hits, with its position in world space.</param>
    public int? Shoot(Action<RingHitArea, Vector2> onHit)
    {
        if (FreeArrowCount == 0)
            return null;
        Arrow arrow = _arrowPool.GetObject()!;
        IsRunning = true;
        ActiveArrowCount++;
        int drawn = _hitAreaDistribution.GetValue();
        Vector2 spot = Board.GetRandomLocalPoint(Board.HitAreas[drawn]);
        arrow.Shoot(Archer.Loose(Board.SpinRoot.ToWorld(spot)), Board.SpinRoot, spot, Strike, Complete);
        return drawn;

        void Strike()
        {
            LastHit = arrow;
            ShowStrike(drawn, arrow.Object.WorldPosition);
            onHit(Board.HitAreas[drawn], arrow.Object.WorldPosition);
        }
    }

    public override void BreakOff()
    {
        _arrowPool.ResetPool(arrow => arrow.Object.SetParent(_arrowContainer));
        ActiveArrowCount = 0;
        base.BreakOff();
    }

    private void ShowStrike(int area, Vector2 position)
    {
        float multiplier = Board.HitAreas[area].Multiplier;
        Sounds.Play(ArrowRushSounds.Hits[Rng.Range(0, ArrowRushSounds.Hits.Count)], volume: HitVolume);
        if (multiplier == 0)
            Sounds.Play(ArrowRushSounds.NoWin);
        Board.Strike(area);
        if (!IsCrowded)
            Splinters.Play(Splinters.Object.ToLocal(position));
        if (multiplier >= (IsCrowded ? 5 : 2))
            Leaves.Play(Leaves.Object.ToLocal(position));
        Archer.React(multiplier);
        Owl.React(position, multiplier);
    }

    private void Complete(Arrow arrow)
    {
        arrow.Object.Active = false;
        if (--ActiveArrowCount > 0)
            return;
        IsRunning = false;
        OnCompleted?.Invoke();
    }
}
