// Places cards on arcs, lists combinations, and finds the value closest to a target.
namespace Orvel.Foundation;

public static class MathUtils
{
    /// <summary>All combinations of k elements, each in the original order.</summary>
    public static IEnumerable<IEnumerable<T>> Combinations<T>(this IEnumerable<T> elements, int k) => k == 0
        ? [[]]
        : elements.SelectMany((element, index) => elements.Skip(index + 1).Combinations(k - 1).Select(rest => rest.Prepend(element)));

    /// <summary>The point on an ellipse at this angle.</summary>
    public static Vector2 DegreeToVector2(double degrees, float radiusX, float radiusY, Vector2 origin)
    {
        (double sin, double cos) = Math.SinCos(degrees * Math.PI / 180);
        return new Vector2((float)(origin.X + cos * radiusX), (float)(origin.Y + sin * radiusY));
    }

    /// <summary>The angle of the direction from one point to another, from 0 to below 360 degrees.</summary>
    public static float Vector2ToDegree(Vector2 from, Vector2 to) =>
        (MathF.Atan2(to.Y - from.Y, to.X - from.X) * 180 / MathF.PI + 360) % 360;

    /// <summary>Calculates the first card's angle and the angle between cards, to centre them on an arc.</summary>
    public static void CalculateDegree(out float interval, out float start, int cardCount, float leftDegree, float rightDegree, float maxInterval)
    {
        interval = Math.Min((leftDegree - rightDegree) / cardCount, maxInterval);
        start = StartDegree(cardCount, interval);
    }

    /// <summary>Calculates positions and rotations for cards fanned out on an ellipse.</summary>
    public static void CalculateEllipse1(
        int cardCount, float degreeInterval, float radiusX, float radiusY, float cardZOffset, float zRotMultiplier, Vector2 startPos, float xPositionMultiplier,
        out Vector3[] positions, out Vector3[] rotations)
    {
        positions = new Vector3[cardCount];
        rotations = new Vector3[cardCount];
        float first = StartDegree(cardCount, degreeInterval);
        for (int i = 0; i < cardCount; i++)
        {
            Vector2 point = DegreeToVector2(first - i * degreeInterval, radiusX, radiusY, Vector2.Zero);
            positions[i] = new Vector3((startPos.X + point.X) * xPositionMultiplier, startPos.Y + point.Y - radiusY, i * cardZOffset);
            rotations[i] = new Vector3(0, 0, point.X * zRotMultiplier);
        }
    }

    /// <summary>Despite its name, arranges cards in rows along circular arcs; the first row may be shorter.</summary>
    public static void CalculateEllipse(
        int cardCount, float distance, float cardZOffset, int maxCardCountInRow, float centerOffsetY, float radiusMultiplier,
        Vector3 startPos, Vector2 sortRect,
        out Vector3[] positions, out Vector3[] rotations)
    {
        positions = new Vector3[cardCount];
        rotations = new Vector3[cardCount];
        if (cardCount == 0)
            return;
        float radius = sortRect.X * radiusMultiplier;
        var center = new Vector2(startPos.X, startPos.Y - radius);
        float span = Vector2ToDegree(center, new Vector2(-sortRect.X / 2, sortRect.Y / 2)) - Vector2ToDegree(center, sortRect / 2);
        Vector2 top = DegreeToVector2(90, radius, radius, center);
        float maxStep = Math.Abs(Vector2ToDegree(center, top) - Vector2ToDegree(center, top - new Vector2(distance, 0)));

        int fullRow = Math.Min(cardCount, maxCardCountInRow);
        int rowsLeft = (cardCount - 1) / maxCardCountInRow;
        int inRow = cardCount - fullRow * rowsLeft;
        int placed = 0;
        for (float z = startPos.Z; rowsLeft >= 0; rowsLeft--, z -= cardZOffset, inRow = fullRow)
        {
            float step = Math.Min(span / inRow, maxStep);
            float degree = StartDegree(inRow, step);
            for (int i = 0; i < inRow; i++, placed++, degree -= step)
            {
                Vector2 point = DegreeToVector2(degree, radius, radius, center);
                positions[placed] = new Vector3(point.X, point.Y + rowsLeft * centerOffsetY, z);
                rotations[placed] = new Vector3(0, 0, degree - 90);
            }
        }
    }

    /// <summary>Index of the value closest to the target, or -1 for an empty list.</summary>
    public static int GetClosestValueIndex(IReadOnlyList<float> values, float target)
    {
        int closest = -1;
        for (int i = 0; i < values.Count; i++)
            if (closest < 0 || Math.Abs(values[i] - target) < Math.Abs(values[closest] - target))
                closest = i;
        return closest;
    }

    public static float GetClosestValue(IReadOnlyList<float> values, float target) => values[GetClosestValueIndex(values, target)];

    public static float CaclulateHypotenuse(float a, float b) => float.Hypot(a, b);

    private static float StartDegree(int cardCount, float interval) => interval * (cardCount / 2) + 90 - (cardCount % 2 == 0 ? interval / 2 : 0);
}
