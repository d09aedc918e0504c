// The nine points of the screen at which words can stand.
namespace Orvel.Tutorial;

public enum ScreenAnchorPreset { TopLeft, TopCenter, TopRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight }

public static class ScreenAnchorPresetExtensions
{
    /// <summary>From (0, 0), the lower left corner, to (1, 1).</summary>
    public static Vector2 ToAnchor(this ScreenAnchorPreset preset) => preset is >= ScreenAnchorPreset.TopLeft and <= ScreenAnchorPreset.LowerRight
        ? new((int)preset % 3 / 2f, 1 - (int)preset / 3 / 2f)
        : new(0.5f);

    /// <summary>The middle of something that is pinned to this point of an area; the offset leads inwards.</summary>
    internal static Vector2 CenterIn(this ScreenAnchorPreset preset, Rect area, Vector2 size, Vector2 offset)
    {
        Vector2 anchor = preset.ToAnchor();
        return area.Min + size / 2 + anchor * (area.Size - size) + offset * new Vector2(anchor.X > 0.5f ? -1 : 1, anchor.Y > 0.5f ? -1 : 1);
    }
}
