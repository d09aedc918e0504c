// Draws the piece that each arrow will hit, and flies it there. Many may be under way at once.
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

    public ArrowMachine(SceneObject arrowContainer) =>
        (_arrowContainer, _arrowPool) = (arrowContainer, new ObjectPool<Arrow>(Arrow.Build, arrowContainer, 0, MaxArrowCount, reuseFromHead: false));

    /// <summary>The last arrow has fallen.</summary>
    public event Action? OnCompleted;

    public required Board Board { get; init; }
    public required Archer Archer { get; init; }
    public required Owl Owl { get; init; }
    public required Burst Splinters { get; init; }

    /// <summary>Whirl up around a hit that pays well.</summary>
    public required Burst Leaves { get; init; }

    /// <summary>The arrow that struck last.</summary>
    public Arrow? LastHit { get; private set; }

    /// <summary>Shot, and not yet fallen.</summary>
    public int ActiveArrowCount { get; private set; }

    public int FreeArrowCount => MaxArrowCount - ActiveArrowCount;

    /// <summary>More arrows than the eye can follow: each hit is shown with less.</summary>
    public bool IsCrowded => ActiveArrowCount > MaxArrowCount / 2;

    public void Setup(ArrowRushSegmentModel segment, int segmentIndex, int selectedRiskIndex, int selectedBoardIndex, float spinSpeed, IMultiplierModifier modifier)
    {
        IsReadyToUse = false;
        RiskModel risk = segment.Boards[selectedBoardIndex].Risks[selectedRiskIndex];
        Board.Setup(risk.Rings, spinSpeed, modifier);
        _hitAreaDistribution = DistributorCreation.CreateCachedRandomDistribution(risk.Weights, DistributionSampleCount, $"ar_s{segmentIndex}_r{selectedRiskIndex}_b{selectedBoardIndex}", 1);
        IsReadyToUse = true;
    }

    public void SetModifier(IMultiplierModifier modifier) => Board.SetModifier(modifier);

    /// <summary>Returns the index of the hit area that was drawn; null, and nothing happens, when no arrow is free.</summary>
    /// <param name="onHit">Gets that area as it is at the strike, and the place in the world.</param>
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

    private void ShowStrike(int area, Vector2 place)
    {
        float multiplier = Board.HitAreas[area].Multiplier;
        Sounds.Play(ArrowRushSounds.Hits[Rng.Range(0, ArrowRushSounds.Hits.Count)], volume: HitVolume);
        if (multiplier == 0)
            Sounds.Play(ArrowRushSounds.Nothing);
        Board.Strike(area);
        if (!IsCrowded)
            Splinters.Play(Splinters.Object.ToLocal(place));
        if (multiplier >= (IsCrowded ? 5 : 2))
            Leaves.Play(Leaves.Object.ToLocal(place));
        Archer.React(multiplier);
        Owl.React(place, multiplier);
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
