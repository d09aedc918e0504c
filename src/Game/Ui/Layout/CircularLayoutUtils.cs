// Positions on a circle, by angle in degrees, clockwise from the top.
namespace Orvel.Ui.Layout;

public readonly record struct CircularLayoutLocation(Vector2 AnchoredPosition, float Angle);

public static class CircularLayoutUtils
{
    /// <param name="offsetCoefficient">Shifts all positions along the circle. 1 is the distance between two neighbours.</param>
    public static CircularLayoutLocation GetLocation(int index, int totalCount, float radius, float offsetCoefficient, float startAngle)
    {
        float step = 360f / totalCount;
        float angle = step * offsetCoefficient + step * index + startAngle;
        return new CircularLayoutLocation(GetAnchoredPosition(angle, radius), angle);
    }

    public static Vector2 GetAnchoredPosition(float angle, float radius)
    {
        (float sin, float cos) = MathF.SinCos(angle * MathF.PI / 180);
        return new Vector2(sin, cos) * radius;
    }

    /// <summary>Rotation for a text that follows the circle but never appears upside down.</summary>
    public static float GetReadableRotation(float angle) => angle is > 90 and < 270 ? 180 - angle : -angle;

    public static void ApplyTo(this SceneObject target, CircularLayoutLocation location) => target.ApplyTo(location, -location.Angle);

    public static void ApplyTo(this SceneObject target, CircularLayoutLocation location, float rotation)
    {
        target.Position = location.AnchoredPosition;
        target.Rotation = rotation;
    }
}
