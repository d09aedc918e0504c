// Positions of the reward chain's cards and of the arrows between them.
namespace Orvel.Meta.EndlessChain;

public enum PathFormation { Straight = 0, ZFormation = 1, SFormation = 2 }

public static class ChainPath
{
    /// <summary>Positions of the reward cards in rows, upwards; Z and S formations reverse every second row.</summary>
    public static List<Vector2> CalculateItemPositions(int count, float width, Vector2 card, Vector2 spacing, PathFormation formation)
    {
        Vector2 step = card + spacing;
        int columns = Math.Max(1, (int)((width + spacing.X) / step.X)), rows = (count + columns - 1) / columns;
        List<Vector2> positions = [];
        for (int row = 0; row < rows; row++)
        {
            int cards = Math.Min(columns, count - columns * row);
            int direction = formation != PathFormation.Straight && row % 2 == 1 ? -1 : 1;
            for (int i = 0; i < cards; i++)
                positions.Add(step * new Vector2(direction * (i - (cards - 1) / 2f), row - (rows - 1) / 2f));
        }
        return positions;
    }

    /// <summary>Midpoints between neighbouring cards, each with the direction towards the next card.</summary>
    public static List<(Vector2 Position, float Angle)> CalculateArrowPositions(List<Vector2> cards) =>
        [.. cards.Zip(cards.Skip(1), static (from, to) => (GetMidPoint(from, to), GetAngleBetweenPoints(from, to)))];

    public static Vector2 GetMidPoint(Vector2 a, Vector2 b) => (a + b) / 2;

    /// <summary>In degrees, counter-clockwise; 0 points right.</summary>
    public static float GetAngleBetweenPoints(Vector2 from, Vector2 to) => float.RadiansToDegrees(MathF.Atan2(to.Y - from.Y, to.X - from.X));
}
