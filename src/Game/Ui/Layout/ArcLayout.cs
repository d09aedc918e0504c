// Arranges items of one size, such as cards, in curved rows.
namespace Orvel.Ui.Layout;

/// <summary>
/// Computes places for equally large items in straight or curved rows, without touching scene
/// objects. ArcLayout.Calculate gets each item's slot from Place, measures the bounds of all turned
/// and scaled items, and then shifts the slots so that the middle of these bounds is the origin.
/// ArcLayoutSettings holds the measurements and, with AdaptToCount, blends spacing and scale
/// according to the number of items.
/// </summary>
public readonly record struct ArcSlot(Vector2 Position, float RotationZ, float Scale);

public sealed record ArcLayoutSettings
{
    public Vector2 ItemSize { get; init; } = new(120, 180);

    /// <summary>1 / radius of the circle; 0 for straight rows.</summary>
    public float Curvature { get; init; }

    /// <summary>Largest distance between the centres of a row's first and last item; 0 for no limit.</summary>
    public float MaxWidth { get; init; } = 600;

    public float VerticalOffset { get; init; }

    /// <summary>0 puts all items in one row.</summary>
    public int MaxItemsPerRow { get; init; }

    public float RowSpacing { get; init; } = 60;
    public float Spacing { get; init; } = 90;
    public float ItemScale { get; init; } = 1;
    public bool AdaptToCount { get; init; }
    public int AdaptMinCount { get; init; } = 2;
    public int AdaptMaxCount { get; init; } = 5;
    public float SpacingAtMaxCount { get; init; } = 60;
    public float ItemScaleAtMaxCount { get; init; } = 0.85f;

    /// <summary>
    /// Runs from 0 at AdaptMinCount to 1 at AdaptMaxCount. With the defaults, 3 items give (3 - 2)
    /// / (5 - 2) = 1/3, which blends a spacing of 90 and 60 to 80.
    /// </summary>
    public float CountT(int count)
    {
        if (AdaptMinCount < AdaptMaxCount)
            return Math.Clamp((float)(count - AdaptMinCount) / (AdaptMaxCount - AdaptMinCount), 0, 1);
        // Equal limits would divide by zero, so the value jumps from 0 to 1 at AdaptMaxCount.
        return count < AdaptMaxCount ? 0 : 1;
    }

    public float EvaluateScale(int count) => AdaptToCount ? float.Lerp(ItemScale, ItemScaleAtMaxCount, CountT(count)) : ItemScale;

    public float EvaluateSpacing(int count) => AdaptToCount ? float.Lerp(Spacing, SpacingAtMaxCount, CountT(count)) : Spacing;
}

public static class ArcLayout
{
    public const float CurvatureEpsilon = 1e-5f;

    public static ArcSlot[] Calculate(int count, ArcLayoutSettings settings) => Calculate(count, settings, out _);

    /// <summary>Returns each item's place, relative to the middle of all items.</summary>
    public static ArcSlot[] Calculate(int count, ArcLayoutSettings settings, out Vector2 occupiedSize)
    {
        occupiedSize = Vector2.Zero;
        if (count <= 0)
            return [];
        var slots = new ArcSlot[count];
        // Starting from the opposite extremes lets the first item set both bounds.
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        for (int i = 0; i < count; i++)
        {
            ArcSlot slot = slots[i] = Place(i, count, settings);
            (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(slot.RotationZ));
            Vector2 halfSize = settings.ItemSize * slot.Scale / 2;
            // Half the size of the upright box around the turned item; at 90 degrees its width and
            // height swap.
            Vector2 reach = Math.Abs(cos) * halfSize + Math.Abs(sin) * new Vector2(halfSize.Y, halfSize.X);
            min = Vector2.Min(min, slot.Position - reach);
            max = Vector2.Max(max, slot.Position + reach);
        }
        for (int i = 0; i < count; i++)
            slots[i] = slots[i] with { Position = slots[i].Position - (min + max) / 2 };
        occupiedSize = max - min;
        return slots;
    }

    /// <summary>
    /// A row of n items has n - 1 gaps: 9 items with a limit of 600 get at most 75 each. Fewer than
    /// two items have no gap to limit.
    /// </summary>
    public static float ResolveSpacing(int count, float spacing, float maxWidth) =>
        count >= 2 && maxWidth > 0 ? Math.Min(spacing, maxWidth / (count - 1)) : spacing;

    private static ArcSlot Place(int index, int count, ArcLayoutSettings settings)
    {
        int perRow = settings.MaxItemsPerRow > 0 ? settings.MaxItemsPerRow : count;
        int row = index / perRow;
        // The last row may be shorter and is centred by its own length: 7 items at 5 per row leave
        // 2, at half a step left and right of the middle.
        int inRow = Math.Min(perRow, count - row * perRow);
        float scale = settings.EvaluateScale(count);
        float step = ResolveSpacing(inRow, scale * settings.EvaluateSpacing(count), settings.MaxWidth);
        float x = step * (index % perRow - (inRow - 1) / 2f);
        float y = settings.VerticalOffset - settings.RowSpacing * row;
        // An almost flat curve would need a huge or infinite radius, so it counts as straight.
        if (Math.Abs(settings.Curvature) < CurvatureEpsilon)
            return new(new Vector2(x, y), 0, scale);
        float radius = 1 / settings.Curvature;
        // Treats x as a length along the arc. With a radius of 1000, x = 100 gives 0.1 radians:
        // the item sits about 5 units lower and turns by about -5.7 degrees. A negative curvature
        // raises the outer items instead.
        float angle = x / radius;
        return new(new Vector2(radius * MathF.Sin(angle), radius * (MathF.Cos(angle) - 1) + y), -float.RadiansToDegrees(angle), scale);
    }
}
