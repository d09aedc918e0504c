// The nine anchor points of the screen, at which a tutorial can place its texts.
namespace Orvel.Tutorial;

public enum ScreenAnchorPreset { TopLeft, TopCenter, TopRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft, LowerCenter, LowerRight }

public static class ScreenAnchorPresetExtensions
{
    /// <summary>Returns relative coordinates, from (0, 0) at the lower left to (1, 1) at the upper right.</summary>
    public static Vector2 ToAnchor(this ScreenAnchorPreset preset) => preset is >= ScreenAnchorPreset.TopLeft and <= ScreenAnchorPreset.LowerRight
        ? new((int)preset % 3 / 2f, 1 - (int)preset / 3 / 2f)
        : new(0.5f);

    /// <summary>Centre of a box aligned to this anchor; positive offsets move it inwards.</summary>
    internal static Vector2 CenterIn(this ScreenAnchorPreset preset, Rect area, Vector2 size, Vector2 offset)
    {
        Vector2 anchor = preset.ToAnchor();
        return area.Min + size / 2 + anchor * (area.Size - size) + offset * new Vector2(anchor.X > 0.5f ? -1 : 1, anchor.Y > 0.5f ? -1 : 1);
    }
}
