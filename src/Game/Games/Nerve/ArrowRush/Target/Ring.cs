// Geometry of the target, with angles in degrees, clockwise from the top.
using Orvel.App.Models;
using Orvel.Ui.Layout;

namespace Orvel.Games.Nerve.ArrowRush;

/// <summary>The part of a target's piece that arrows can hit: all but its edges.</summary>
public readonly record struct RingHitArea(BaseChanceItem Model, float StartAngle, float EndAngle, float InnerRadius, float OuterRadius, float Multiplier)
{
    public float BaseMultiplier => Model.Multiplier;

    public RingHitArea WithModifier(IMultiplierModifier modifier) => this with { Multiplier = modifier.Apply(BaseMultiplier) };
}

/// <summary>A ring of the target, cut into equal pieces.</summary>
public readonly record struct Ring(float InnerRadius, float OuterRadius, int PieceCount, float StartAngle)
{
    /// <summary>Outer radius of the outermost ring.</summary>
    public const float Radius = 400;

    // Keeps arrows away from the lines between pieces, so that it's always clear which piece was hit.
    private const float HitPadding = 20;

    public float Step => 360f / PieceCount;
    public float LabelRadius => (InnerRadius + OuterRadius) / 2;

    /// <summary>The largest text size at which four characters fit on a piece.</summary>
    public float LabelSize => MathF.Floor(Math.Min(Math.Min(76, 0.56f * (OuterRadius - InnerRadius)), 0.36f * float.DegreesToRadians(Step) * LabelRadius));

    /// <summary>Outer radius of a ring, or of the hub if the index equals <paramref name="ringCount"/>.</summary>
    public static float GetBoundary(int index, int ringCount) => float.Lerp(Radius, ringCount > 2 ? 52 : 76, (float)index / ringCount);

    /// <summary>Creates the ring at an index. Every second ring is turned by half a piece, like rows of bricks.</summary>
    public static Ring Of(int index, int ringCount, int pieceCount) =>
        new(GetBoundary(index + 1, ringCount), GetBoundary(index, ringCount), pieceCount, index % 2 * 180f / pieceCount);

    public float GetAngle(int piece) => StartAngle + Step * piece;

    public RingHitArea CreateHitArea(BaseChanceItem model, int piece, IMultiplierModifier modifier)
    {
        float padding = Math.Min(Step / 3, float.RadiansToDegrees(HitPadding / (InnerRadius + HitPadding)));
        return new RingHitArea(
            model,
            GetAngle(piece) + padding, GetAngle(piece + 1) - padding,
            InnerRadius + HitPadding, OuterRadius - HitPadding,
            modifier.Apply(model.Multiplier));
    }

    public CircularLayoutLocation GetLabelLocation(int piece) => CircularLayoutUtils.GetLocation(piece, PieceCount, LabelRadius, 0.5f, StartAngle);
}
