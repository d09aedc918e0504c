// The cabinet around the pegs: a dark wall in a frame of running bulbs.
using Orvel.App.Models;
using Orvel.Ui;

namespace Orvel.Games.Plinko;

/// <summary>
/// Draws the wall and frame behind the pegs and animates the bulbs on the frame. Two Shape objects,
/// one per board type, hold a picture and the bulb positions computed from the same outline, so
/// bulbs and frame match. OnUpdate picks the shape, advances the running light and refills the
/// _lights batch. A good landing reaches it only through _flash, which OnCollected sets and
/// OnUpdate counts down.
/// </summary>
internal sealed class Cabinet : OrvelBehaviour
{
    private const float FrameWidth = 26, BulbDistance = 58, FlashSeconds = 1.2f;
    /// <summary>
    /// Corners of the outline, measured from the centre with Y up. Side is half the width from the
    /// knee downwards.
    /// </summary>
    private const float Top = 478, Knee = -352, Bottom = -512, Side = 510;

    private static readonly Vector2 s_size = new(1080, 1120), s_corners = new(357, 887);
    /// <summary>
    /// Stays below s_size, which the Shape constructor reads: static fields are initialized in the
    /// order of their declaration. A shoulder as wide as Side makes the sides vertical.
    /// </summary>
    private static readonly Shape s_triangle = new(176), s_square = new(Side);

    private readonly BasePlinkoMachine _machine;
    private readonly FreeCorners _corners;
    private readonly Image _wall = new(s_triangle.Picture);
    private readonly Sprites _lights = new(PlinkoArt.PegLight) { SnapsToPixels = true, SharpSize = 50 };
    /// <summary>
    /// The phase runs from 0 up to 4, one unit per bulb. The flash holds its remaining seconds, and
    /// 0 means none.
    /// </summary>
    private float _phase, _flash;

    private Cabinet(BasePlinkoMachine machine, FreeCorners corners) => (_machine, _corners) = (machine, corners);

    public static SceneObject Build(BasePlinkoMachine machine, FreeCorners corners)
    {
        var cabinet = new Cabinet(machine, corners);
        return new SceneObject("Cabinet")
        {
            Size = s_size,
            Components = { cabinet, cabinet._wall },
            Children = { new SceneObject("Bulbs") { Size = s_size, Components = { cabinet._lights } } },
        };
    }

    protected override void OnActivated() => ListenWhileActive<SlotCollectedChipEvent>(OnCollected);

    protected override void OnUpdate()
    {
        Shape shape = _machine.IsSquareBoard ? s_square : s_triangle;
        _wall.Picture = shape.Picture;
        // The square cabinet reaches into the upper corners, so it leaves no free space there.
        _corners.Size = _machine.IsSquareBoard ? default : s_corners;
        // The light moves 7 bulbs per second while chips are on their way, otherwise 2.
        _phase = (_phase + Time.RealDelta * (_machine.IsRunning ? 7 : 2)) % 4;
        _flash = Math.Max(0, _flash - Time.RealDelta);
        _lights.Clear();
        for (int i = 0; i < shape.Bulbs.Length; i++)
        {
            // One in four bulbs is lit, and the light moves on as the phase grows.
            float offset = (_phase - i % 4 + 4) % 4;
            // Rises to 1 and falls back to 0 over two units, then goes negative, which means dark.
            // At phase 1.5, bulbs 0 and 1 both get 0.5 while bulbs 2 and 3 get -1.5 and -0.5, so
            // the light fades from one bulb to the next.
            float running = offset < 1 ? offset : 2 - offset;
            // The flash lights all bulbs together. It fades linearly while the cosine makes it
            // pulse between half and full: with 0.6 seconds left, the strength is 0.5 * 0.52 =
            // 0.26. Taking the maximum keeps the running light visible as the flash dies away.
            float strength = Math.Max(running, _flash / FlashSeconds * (0.75f + 0.25f * MathF.Cos(15 * _flash)));
            if (strength <= 0.02f)
                continue;
            _lights.Add(shape.Bulbs[i], _lights.SharpSize, strength);
            // The mirrored bulb gets the same strength, so the light runs down both sides in step.
            _lights.Add(shape.Bulbs[i] with { X = -shape.Bulbs[i].X }, _lights.SharpSize, strength);
        }
    }

    /// <summary>
    /// Another good landing during a flash starts it again at full length instead of adding to it.
    /// </summary>
    private void OnCollected(SlotCollectedChipEvent landing)
    {
        if (landing.Slot.EffectType >= EffectType.SlotSmallWin)
            _flash = FlashSeconds;
    }

    private sealed class Shape
    {
        private readonly float _shoulder;

        /// <param name="shoulder">Half the cabinet's width at the top.</param>
        public Shape(float shoulder)
        {
            // Must be set before Outline is called, which reads it.
            _shoulder = shoulder;
            // Paint reads Bulbs, which is filled only further down, so it has to run after that.
            Picture = Picture.From(s_size.X, s_size.Y, Paint, "plinko-cabinet");
            using SKPath outline = Outline();
            using var measure = new SKPathMeasure(outline);
            // The outline starts at the top centre and goes down the right side first, so half its
            // length covers that side. For the square that is about 1961 units, which gives 33
            // places. The first lies 29 units from the centre line, so it and its mirror image are
            // also one bulb distance apart. Those along the bottom edge are dropped.
            int count = (int)(measure.Length / 2 / BulbDistance);
            Bulbs =
            [
                .. Enumerable.Range(0, count)
                    .Select(i => measure.GetPosition((i + 0.5f) * BulbDistance))
                    .Select(static point => new Vector2(point.X, point.Y))
                    .Where(static bulb => bulb.Y > Bottom + 30),
            ];
        }

        public Picture Picture { get; }

        /// <summary>Positions of the bulbs on the right side, which the left side mirrors.</summary>
        public Vector2[] Bulbs { get; }

        // The cabinet's outline, relative to the board's centre, with Y up.
        private SKPath Outline()
        {
            SKPoint[] corners =
            [
                new(_shoulder, Top), new(Side, Knee), new(Side, Bottom),
                new(-Side, Bottom), new(-Side, Knee), new(-_shoulder, Top), new(0, Top),
            ];
            using var path = new SKPathBuilder();
            path.MoveTo(0, Top);
            // Rounds each corner towards the next one. The last entry serves only as the target of
            // the final arc, hence the shorter loop.
            for (int i = 0; i + 1 < corners.Length; i++)
                path.ArcTo(corners[i], corners[i + 1], GetCornerRadius(corners[i]));
            path.Close();
            return path.Detach();
        }

        /// <summary>
        /// Comparing floats exactly works here, because the corners are built from these same
        /// constants.
        /// </summary>
        private static float GetCornerRadius(SKPoint corner) => corner.Y switch
        {
            Knee => 160,
            Top => 70,
            _ => 44,
        };

        private void Paint(SKCanvas canvas, float width, float height)
        {
            canvas.Translate(width / 2, height / 2);
            // The negative scale turns Y up, so the painting below can use the outline's
            // coordinates.
            canvas.Scale(width / s_size.X, -height / s_size.Y);
            using SKPath outline = Outline();
            PaintWall(canvas, outline);
            // The strokes go from wide to narrow, 36, 26 and 18 units, so that each leaves the
            // edges of the one before visible.
            Stroke(canvas, outline, FrameWidth + 10, new(0xFF3A0B4E), new(0xFF2A0840));
            Stroke(canvas, outline, FrameWidth, new(0xFFFFE680), new(0xFFE08A10));
            Stroke(canvas, outline, FrameWidth - 8, new(0xFFE8407A), new(0xFFA81C64));
            foreach (Vector2 bulb in Bulbs.Concat(Bulbs.Select(static bulb => bulb with { X = -bulb.X })))
            {
                canvas.Disc(bulb.X, bulb.Y - 1, 8, new(0xFF7A1248));
                canvas.Disc(bulb.X, bulb.Y, 6, new(0xFFFFC77A));
            }
        }

        private static void PaintWall(SKCanvas canvas, SKPath outline)
        {
            using SKShader night = SKShader.CreateLinearGradient(
                new SKPoint(0, Top), new SKPoint(0, Bottom), [new(0xFF2B1682), new(0xFF150A48)], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { IsAntialias = true, Shader = night };
            canvas.DrawPath(outline, paint);
            // A shader would override the colours that are set below.
            paint.Shader = null;
            canvas.Save();
            canvas.ClipPath(outline, antialias: true);
            Landscape.Glow(canvas, 0, 60, 620, new(0x908A4BFF));
            // Paint stripes that meet above the cabinet, as on a tent.
            canvas.Save();
            canvas.Translate(0, 860);
            paint.Color = new(0x2C8F6BFF);
            using (SKPath stripes = Scenery.RayPath(36, 1600, 5))
                canvas.DrawPath(stripes, paint);
            // Undoes only the shift for the stripes. The clip to the outline stays for the shadow.
            canvas.Restore();
            using SKMaskFilter blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 16);
            paint.Color = new(0xB0080320);
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = 60;
            paint.MaskFilter = blur;
            // The clip cuts off the outer half of this blurred stroke, which leaves a shadow along
            // the inside of the frame.
            canvas.DrawPath(outline, paint);
            canvas.Restore();
        }

        private static void Stroke(SKCanvas canvas, SKPath outline, float width, Color top, Color bottom)
        {
            using SKShader shades = SKShader.CreateLinearGradient(
                new SKPoint(-Side / 2, Top), new SKPoint(Side / 2, Bottom), [top, bottom], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, Shader = shades };
            canvas.DrawPath(outline, paint);
        }
    }
}
