// Effect when the reel stops on the black hole: light and dust swirl into it. A rewind plays it backwards.
namespace Orvel.Games.Quick.Rivar;

/// <summary>
/// Play starts a run, OnUpdate advances the time from 0 to 1, and Paint derives the whole picture
/// from that time, so nothing is stored for single waves, arms or motes. A time of 1 means idle,
/// which is also the initial state.
/// </summary>
public sealed class Vortex : Graphic
{
    private const int Arms = 7, Joints = 16, Motes = 36, Waves = 4;
    private const float Seconds = 0.95f, Reach = Dial.Radius - 30;

    /// <summary>
    /// Shared by all the painting methods, so each must set the style, width and colour it relies
    /// on.
    /// </summary>
    private static readonly SKPaint s_paint = new() { IsAntialias = true, StrokeCap = SKStrokeCap.Round };

    private float _time = 1;
    private bool _isInwards;

    public static SceneObject Build() => new("Vortex") { Size = new Vector2(2 * Reach), Components = { new Vortex() } };

    public void Play(bool isInwards)
    {
        _time = 0;
        _isInwards = isInwards;
    }

    public void Stop()
    {
        // Paint draws nothing at time 1, so this repaint clears what is left of the effect.
        _time = 1;
        Invalidate();
    }

    protected override void OnUpdate()
    {
        if (_time >= 1)
            return;
        // Capped at exactly 1, and still followed by a repaint, so that the last frame is wiped
        // before updates stop.
        _time = Math.Min(1, _time + Time.Delta / Seconds);
        Invalidate();
    }

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        if (_time >= 1)
            return;
        canvas.Translate(width / 2, height / 2);
        // Running t from 1 to 0 reverses all motion without separate code for the rewind.
        float t = _isInwards ? _time : 1 - _time;
        // Rises to full strength by about t = 0.15 and falls again from 0.85, so the effect has
        // soft ends in both directions.
        float strength = Math.Min(1, 2.2f * MathF.Sin(MathF.PI * t));
        Color light = _isInwards ? RivarArt.ColorOf(ElementType.Black) : RivarArt.Drive;
        if (_isInwards)
        {
            s_paint.Style = SKPaintStyle.Stroke;
            // A stroke this wide on the middle radius darkens exactly the band between the lens
            // and the outer reach.
            s_paint.StrokeWidth = Reach - Dial.LensRadius;
            s_paint.Color = new Color(0xFF12021F).Fade(0.45f * strength);
            canvas.DrawCircle(0, 0, (Reach + Dial.LensRadius) / 2, s_paint);
        }
        PaintWaves(canvas, t, strength, light);
        // PaintWaves leaves the style at stroke, which would turn the motes into outlines. The
        // arms are lines, which are stroked in either style.
        s_paint.Style = SKPaintStyle.Fill;
        for (int arm = 0; arm < Arms; arm++)
        {
            Color color = arm % 2 == 0 ? light : light.Mix(SKColors.White, 0.55f);
            PaintArm(canvas, MathF.Tau * arm / Arms - 3 * t, 1.7f * t * (0.4f + 0.6f * t), strength, color);
        }
        for (int mote = 0; mote < Motes; mote++)
        {
            // The factor 0.618 scatters the motes along the spiral. Their size is 0 at both ends
            // of the way, so the wrap isn't seen.
            float way = (mote * 0.618f + 1.3f * t) % 1;
            s_paint.Color = RivarArt.ColorOf(TwistRules.Planets[mote % 3]).Mix(SKColors.White, 0.4f).Fade(strength);
            canvas.DrawCircle(PointOnSpiral(2.4f * mote, way * way), 11 * MathF.Sin(MathF.PI * way), s_paint);
        }
    }

    // Paints circles of light that close in on the reel, ever faster and brighter.
    private static void PaintWaves(SKCanvas canvas, float t, float strength, Color light)
    {
        s_paint.Style = SKPaintStyle.Stroke;
        for (int wave = 0; wave < Waves; wave++)
        {
            // The waves start a quarter of the way apart. At t = 0.25, wave 1 is at 0.65, which
            // squaring turns into 0.42: slow at the rim, faster near the reel. A wave at 0 is
            // fully transparent, so it enters unseen.
            float way = (t * 1.6f + (float)wave / Waves) % 1;
            way *= way;
            s_paint.StrokeWidth = 3 + 15 * way;
            s_paint.Color = light.Mix(SKColors.White, way).Fade(0.7f * way * strength);
            canvas.DrawCircle(0, 0, float.Lerp(Reach, Dial.LensRadius + 34, way), s_paint);
        }
    }

    // A point on a spiral from the outermost ring to the reel.
    private static SKPoint PointOnSpiral(float startAngle, float progress)
    {
        (float sin, float cos) = MathF.SinCos(startAngle - 2.6f * progress);
        // Ends inside the edge of the lens, at three quarters of its radius.
        float radius = float.Lerp(Reach, 0.75f * Dial.LensRadius, progress);
        return new SKPoint(cos * radius, sin * radius);
    }

    // Paints one streak of light that spirals towards the reel.
    private static void PaintArm(SKCanvas canvas, float startAngle, float slid, float strength, Color color)
    {
        // The streak covers up to a whole spiral and is clipped to it. At t = 0.5, slid is about
        // 0.6 and the streak runs from 0 to 0.85; at t = 1, slid is 1.7 and only 0.95 to 1 is
        // left.
        float from = Math.Max(0, slid - 0.75f);
        float to = Math.Min(1, slid + 0.25f);
        s_paint.Color = color;
        for (int joint = 0; joint < Joints; joint++)
        {
            // Thickest in the middle of the streak and thin at its ends. Strength acts on the
            // width here, not on the opacity.
            s_paint.StrokeWidth = 1 + 22 * strength * MathF.Sin(MathF.PI * (joint + 0.5f) / Joints);
            SKPoint begin = PointOnSpiral(startAngle, float.Lerp(from, to, (float)joint / Joints));
            SKPoint end = PointOnSpiral(startAngle, float.Lerp(from, to, (joint + 1f) / Joints));
            canvas.DrawLine(begin, end, s_paint);
        }
    }
}
