// Places on a circle. Angles are degrees, clockwise from straight up.
namespace Orvel.Ui.Layout;

public readonly record struct CircularLayoutLocation(Vector2 AnchoredPosition, float Angle);

public static class CircularLayoutUtils
{
    /// <param name="offsetCoefficient">Turns all places by this share of the way from one to the next.</param>
    public static CircularLayoutLocation GetLocation(int index, int totalCount, float radius, float offsetCoefficient, float startAngle)
    {
        float step = 360f / totalCount, angle = step * offsetCoefficient + step * index + startAngle;
        return new CircularLayoutLocation(GetAnchoredPosition(angle, radius), angle);
    }

    public static Vector2 GetAnchoredPosition(float angle, float radius)
    {
        (float sin, float cos) = MathF.SinCos(angle * MathF.PI / 180);
        return new Vector2(sin, cos) * radius;
    }

    /// <summary>Turns a text along the circle without ever standing on its head.</summary>
    public static float GetReadableRotation(float angle) => angle is > 90 and < 270 ? 180 - angle : -angle;

    public static void ApplyTo(this SceneObject target, CircularLayoutLocation location) => target.ApplyTo(location, -location.Angle);

    public static void ApplyTo(this SceneObject target, CircularLayoutLocation location, float rotation) =>
        (target.Position, target.Rotation) = (location.AnchoredPosition, rotation);
}
