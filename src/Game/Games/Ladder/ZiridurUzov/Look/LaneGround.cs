// The ground of a lane: a grass verge, and a road, canal or farm track.
using static Orvel.Games.Ladder.ZiridurUzov.RoadArt;

namespace Orvel.Games.Ladder.ZiridurUzov;

/// <param name="Way">Colour of the surface that vehicles move on: asphalt, water or earth.</param>
/// <param name="Marks">Colour of the lines along that surface, such as lane markings or ripples.</param>
/// <param name="Ruts">Tyre marks, if any.</param>
public sealed record GroundLook(Color Way, Color Marks, Color Kerb, Color Ruts = default)
{
    public static readonly GroundLook
        Road = new(new(0xFF69748F), new(0x80FFFFFF), new(0xFFFFF0CC), Ruts: new(0x14101838)),
        Canal = new(new(0xFF3FB0E8), new(0x48FFFFFF), new(0xFFF0DCA8)),
        Track = new(new(0xFFE6C08A), new(0x40885020), new(0xFFD8A868));
}

/// <summary>Paints only plain bands of colour, because it redraws in every frame while the view scrolls.</summary>
internal sealed class LaneGround(GroundLook look) : Graphic
{
    // Wide enough that even the farthest, smallest lane reaches past the edges of the widest window.
    private const float Width = 16000;

    private const float DashLength = 96;
    private const float DashStep = 230;

    private static readonly SKPaint s_paint = new();
    private static readonly Color s_shade = new(0x30101830);
    private static readonly Color s_light = new(0x38FFFFFF);
    private static readonly Color s_haze = new(0xFFDDF0EE);

    public static SceneObject Build(GroundLook look) =>
        new("Ground") { Size = new Vector2(Width, LaneDepth), Pivot = new Vector2(0.5f, 0), Components = { new LaneGround(look) } };

    /// <param name="haze">From 0 (clear) to 1 (only haze).</param>
    public static void Paint(SKCanvas canvas, float left, float right, float middle, float bottom, GroundLook look, float haze)
    {
        float verge = bottom - Verge;
        float top = bottom - LaneDepth;
        Band(top, verge, look.Way);
        Band(top, top + 12, s_shade);
        Band(verge, bottom, Grass);
        Band(verge, verge + 14, look.Kerb);
        Band(verge + 14, verge + 22, s_shade);
        Band(verge + 22, verge + 34, s_light);
        Band(bottom - 10, bottom, s_shade);
        if (look.Ruts.Alpha == 0)
        {
            Band(top + 62, top + 82, look.Marks);
            Band(verge - 66, verge - 42, look.Marks);
            return;
        }
        Band(top + 52, top + 84, look.Ruts);
        Band(verge - 84, verge - 44, look.Ruts);
        Band(top + 22, top + 27, look.Marks);
        Band(verge - 14, verge - 8, look.Marks);
        s_paint.Color = look.Marks;
        for (float x = middle + DashStep * MathF.Floor((left - middle) / DashStep) + 60; x < right; x += DashStep)
            canvas.DrawRect(x, (top + verge) / 2 - 4, DashLength, 9, s_paint);

        void Band(float from, float to, Color color)
        {
            s_paint.Color = color.Mix(s_haze.WithAlpha(color.Alpha), haze);
            canvas.DrawRect(left, from, right - left, to - from, s_paint);
        }
    }

    /// <summary>Distant lanes, which are drawn smaller, get more haze.</summary>
    public static float HazeAt(float scale) => 0.4f * Math.Clamp(1 - scale, 0, 1);

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        SKRect seen = canvas.LocalClipBounds;
        Paint(canvas, Math.Max(0, seen.Left), Math.Min(width, seen.Right), width / 2, height, look, HazeAt(Object.Parent!.Scale.X));
    }
}
