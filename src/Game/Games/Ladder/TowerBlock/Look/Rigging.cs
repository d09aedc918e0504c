// Paints the parts of the crane whose length changes: mast, cable and ropes.
using static Orvel.Games.Ladder.TowerBlock.BuildingSite;

namespace Orvel.Games.Ladder.TowerBlock;

/// <summary>
/// Draws the crane's mast, the sign's hangers and the ropes anew in each frame, since their ends
/// move with the ground and the arm. OnLateUpdate first moves the trolley over the arm, eases the
/// width of the slings and asks for a repaint. Paint then works in coordinates with y upwards, and
/// draws each outline before the thinner colour on top of it.
/// </summary>
internal sealed class Rigging(
    SceneObject ground, SceneObject arm, SceneObject trolley, SceneObject slings, CraneController crane, Vector2 signTop) : Graphic
{
    private const float HalfMast = 36, Section = 84, OutOfSight = 1700;

    private static readonly SKPaint s_paint = new() { IsAntialias = true };
    private static readonly Color s_yellow = new(0xFFFFC42E), s_shade = new(0xFFE89410), s_outline = new(0xFF7A4200);

    public override float Overflow => OutOfSight;

    protected override void OnLateUpdate()
    {
        trolley.Position = trolley.Position with { X = arm.Position.X };
        // The slings hang close together while the hook carries no block.
        float slingsWidth = crane.AttachedBlock == null ? 0.2f : 1;
        // Closes 24 * Delta of the gap per frame, 0.4 at 60 frames a second, and never more than
        // all of it.
        slings.Scale = new Vector2(float.Lerp(slings.Scale.X, slingsWidth, Math.Min(1, 24 * Time.Delta)), 1);
        Invalidate();
    }

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        canvas.Translate(width / 2, height / 2);
        canvas.Scale(1, -1);
        float foot = PierTop + ground.Position.Y;
        // Skips whole sections that lie out of sight, so the braces keep their rhythm. A foot at
        // -2000 skips 3 sections and starts at -1748, just below -1700.
        float lowest = foot + Section * Math.Max(0, MathF.Floor((-OutOfSight - foot) / Section));
        PaintBraces(canvas, lowest, s_outline, 13);
        PaintBraces(canvas, lowest, s_shade, 6);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            Upright(canvas, MastX + side * HalfMast, lowest, JibY, 20, s_outline);
            Upright(canvas, MastX + side * HalfMast, lowest, JibY, 11, s_yellow);
            Upright(canvas, signTop.X + side * 90, signTop.Y, JibY, 5, TowerArt.Steel);
            // The arm's height is relative to its parent, so both heights are added to get the
            // rope's lower end.
            Upright(canvas, arm.Position.X + side * 14, arm.Parent!.Position.Y + arm.Position.Y, JibY - 30, 6, TowerArt.Steel);
        }
        Upright(canvas, MastX, foot - 2, foot + 26, 124, s_outline);
        Upright(canvas, MastX, foot + 2, foot + 21, 114, s_yellow);
    }

    private static void PaintBraces(SKCanvas canvas, float lowest, Color color, float thickness)
    {
        s_paint.Color = color;
        s_paint.StrokeWidth = thickness;
        for (float y = lowest; y < JibY - Section / 2; y += Section)
        {
            canvas.DrawLine(MastX - HalfMast, y, MastX + HalfMast, y + Section / 2, s_paint);
            // The way back ends a full section above y, so it is left out where it would stick out
            // above the jib.
            if (y < JibY - Section)
                canvas.DrawLine(MastX + HalfMast, y + Section / 2, MastX - HalfMast, y + Section, s_paint);
        }
    }

    private static void Upright(SKCanvas canvas, float x, float from, float to, float thickness, Color color) =>
        canvas.Box(x - thickness / 2, from, thickness, to - from, color);
}
