// Draws the scene tree onto a canvas: children over parents, lifted objects over all.
namespace Orvel.Engine.Drawing;

public sealed class SceneRenderer
{
    private readonly SKPaint _layerPaint = new();
    private readonly SKRoundRect _clip = new();
    private RasterStore _rasters = null!;

    /// <summary>The graphics context when a GPU (or a software one) draws; cached images then stay on its side.</summary>
    public GRContext? Gpu { get; set; }

    public void Draw(SKCanvas canvas, int width, int height)
    {
        SceneState scene = Runtime.Current.Scene;
        scene.Fit(width, height);
        BeginFrame(width, height, scene.Scale);
        var view = new View(canvas, scene.Scale, width / 2f, height / 2f);
        canvas.Save();
        DrawObject(scene.Root, view, 1);
        for (int i = 0; i < scene.Lifted.Count; i++)
        {
            SceneObject lifted = scene.Lifted[i];
            float alpha = 1;
            for (SceneObject? above = lifted.Parent; above != null; above = above.Parent)
                alpha *= above.Alpha;
            DrawObject(lifted, view, alpha, lifted: true);
        }
        canvas.Restore();
    }

    /// <summary>Draws an object as it would be drawn now, and shows that in its place until the picture has gone.</summary>
    internal void Take(SceneObject at)
    {
        SceneState scene = Runtime.Current.Scene;
        Vector2 size = scene.Root.Size * scene.Scale;
        var info = new SKImageInfo((int)MathF.Round(size.X), (int)MathF.Round(size.Y), Gpu == null ? SKImageInfo.PlatformColorType : SKColorType.Rgba8888, SKAlphaType.Premul);
        if (at.Held?.Info != info)
        {
            at.Held?.Dispose();
            at.Held = new HeldPicture(info, NewSurface(info));
        }
        SKCanvas canvas = at.Held.Surface.Canvas;
        canvas.Clear();
        // In a run that nobody watches, nothing has been drawn before.
        if (_rasters == null)
            BeginFrame(info.Width, info.Height, scene.Scale);
        var view = new View(canvas, scene.Scale, info.Width / 2f, info.Height / 2f) { IsHeld = true };
        DrawContent(at, view);
        at.Held.Begin(view.PivotOf(at), view.ToPixels(VisibleRect(at, withLifted: true)));
    }

    private void BeginFrame(int width, int height, float scale)
    {
        _rasters = Runtime.Get<RasterStore>();
        _rasters.BeginFrame(Gpu, width, height, scale);
    }

    private void DrawObject(SceneObject at, in View view, float fade, bool lifted = false)
    {
        // What is lifted out of a held object returns to its place while the picture is seen, as at the end of a lesson.
        if (!at.Active || (at.Lift != null && !lifted && !view.IsHeld))
            return;
        float alpha = fade * Math.Clamp(at.Alpha, 0, 1);
        if (alpha <= 0.002f)
            return;
        if (at.Held is { Image: not null } held)
            DrawHeld(at, held, view, alpha);
        else
            DrawLive(at, view, alpha);
    }

    private void DrawHeld(SceneObject at, HeldPicture held, in View view, float alpha)
    {
        SKMatrix pivot = view.PivotOf(at);
        SKMatrix way = pivot == held.Transform ? SKMatrix.Identity : pivot.PreConcat(held.Transform.Invert());
        view.Canvas.Save();
        view.Canvas.SetMatrix(way);
        // What it has become shows beneath its fading picture, and beside it in a window that has grown meanwhile.
        if (!held.IsLeaving)
            view.Canvas.ClipRect(held.Info.Rect, SKClipOperation.Difference);
        if (held.IsLeaving || !view.Canvas.IsClipEmpty)
            DrawLive(at, view, alpha);
        view.Canvas.Restore();

        view.Canvas.Save();
        view.Canvas.SetMatrix(way);
        view.Canvas.ClipRect(held.Seen);
        _layerPaint.Color = SKColors.White.WithAlpha((byte)(alpha * held.Strength * 255));
        view.Canvas.DrawImage(held.Image, 0, 0, new SKSamplingOptions(way.IsIdentity ? SKFilterMode.Nearest : SKFilterMode.Linear), _layerPaint);
        view.Canvas.Restore();
        if (held.IsLeaving)
            at.Invalidate();
        if (held.Strength <= 0)
            held.End();
    }

    private void DrawLive(SceneObject at, in View view, float alpha)
    {
        if (at.Cached)
        {
            DrawCached(at, view, alpha);
            return;
        }
        if (alpha >= 0.998f)
        {
            DrawContent(at, view);
            return;
        }
        if (at.Children.Count == 0 && FadesItself(at))
        {
            SetOpacity(at, alpha);
            DrawContent(at, view);
            SetOpacity(at, 1);
            return;
        }
        _layerPaint.Color = SKColors.White.WithAlpha((byte)(alpha * 255));
        view.Canvas.ResetMatrix();
        SKRect bounds = view.ToPixels(VisibleRect(at));
        view.Canvas.SaveLayer(bounds, _layerPaint);
        DrawContent(at, view);
        view.Canvas.Restore();
    }

    private void DrawContent(SceneObject at, in View view)
    {
        bool clip = at.Clip;
        if (clip)
        {
            view.Canvas.Save();
            view.Place(at);
            var rect = new SKRect(0, 0, at.Width, at.Height);
            _clip.SetRect(rect, at.ClipRadius, at.ClipRadius);
            view.Canvas.ClipRoundRect(_clip, antialias: at.ClipRadius > 0);
        }
        foreach (Component component in at.Components)
        {
            // Sparks that stand still in the air would only cover what is to be seen.
            if (component is not Graphic { Enabled: true } graphic || view.IsHeld && graphic is Burst)
                continue;
            view.Place(at);
            PaintGuarded(graphic, view.Canvas, at.Width, at.Height);
        }
        foreach (SceneObject child in at.Children)
            DrawObject(child, view, 1);
        if (clip)
            view.Canvas.Restore();
    }

    private static void PaintGuarded(Graphic graphic, SKCanvas canvas, float width, float height)
    {
        // A clip that it leaves behind would cut all that is drawn after it.
        int depth = canvas.Save();
        try
        {
            graphic.Paint(canvas, width, height);
        }
        catch (Exception error)
        {
            Log.Exception(error, "the painting of " + graphic);
            graphic.Enabled = false;
        }
        canvas.RestoreToCount(depth);
    }

    // The subtree as one image at the size it is shown, drawn anew only after a change.
    private void DrawCached(SceneObject at, in View view, float alpha)
    {
        Matrix3x2 world = at.WorldMatrix;
        float scale = view.Scale * MathF.Sqrt(world.M11 * world.M11 + world.M12 * world.M12);
        CachedLayer layer = at.Layer ??= new CachedLayer();
        float ratio = scale / layer.Scale;
        bool fits = MathF.Abs(ratio - 1) < 0.001f;
        bool onItsWay = Time.Frame - layer.ShownIn <= 1 && (_rasters.IsResizing || scale != layer.ShownScale && ratio < 1.5f);
        (layer.ShownIn, layer.ShownScale) = (Time.Frame, scale);
        view.Place(at);
        SKMatrix m = view.Canvas.TotalMatrix;
        if (layer.IsStale || layer.Image == null || !fits && !onItsWay)
        {
            // On the same pixels as without an image: nothing jumps when it is switched on or off.
            Redraw(at, layer, scale, new SKPoint(m.TransX - MathF.Floor(m.TransX), m.TransY - MathF.Floor(m.TransY)));
            fits = true;
        }
        if (!fits)
            _rasters.Stretched++;
        if (layer.Image == null)
            return;
        _layerPaint.Color = SKColors.White.WithAlpha((byte)(alpha * 255));
        if (fits && m is { SkewX: 0, SkewY: 0, ScaleX: > 0 } && m.ScaleX == m.ScaleY && layer.ShownAt == (m.TransX, m.TransY))
        {
            // At rest at its own size: pixel on pixel.
            SKPoint corner = m.MapPoint(layer.Area.Location);
            view.Canvas.ResetMatrix();
            view.Canvas.DrawImage(layer.Image, RasterSlot.Snap(corner.X), RasterSlot.Snap(corner.Y), new SKSamplingOptions(SKFilterMode.Nearest), _layerPaint);
            return;
        }
        layer.ShownAt = (m.TransX, m.TransY);
        view.Canvas.DrawImage(layer.Image, layer.Area, new SKSamplingOptions(SKFilterMode.Linear), _layerPaint);
    }

    private void Redraw(SceneObject at, CachedLayer layer, float scale, SKPoint shift)
    {
        layer.Image?.Dispose();
        layer.Image = null;
        Rect visible = VisibleRect(at);
        if (!Matrix3x2.Invert(at.WorldMatrix, out Matrix3x2 inverse) || visible.Width <= 0 || scale <= 0)
            return;
        // Back into the object's own space, with the origin at its top left corner.
        Vector2 a = Vector2.Transform(visible.Min, inverse), b = Vector2.Transform(visible.Max, inverse);
        Rect rect = at.Rect;
        float left = MathF.Floor((Math.Min(a.X, b.X) - rect.X) * scale + shift.X) - shift.X;
        float top = MathF.Floor((rect.Top - Math.Max(a.Y, b.Y)) * scale + shift.Y) - shift.Y;
        int width = (int)MathF.Ceiling(MathF.Abs(b.X - a.X) * scale) + 2;
        int height = (int)MathF.Ceiling(MathF.Abs(b.Y - a.Y) * scale) + 2;
        var info = new SKImageInfo(Math.Min(width, 8192), Math.Min(height, 8192), Gpu == null ? SKImageInfo.PlatformColorType : SKColorType.Rgba8888, SKAlphaType.Premul);
        using SKSurface surface = NewSurface(info);
        surface.Canvas.Clear();
        // A view in which this object's top left corner lies where the image expects it, unturned.
        var view = new View(surface.Canvas, scale, 0, 0) { Own = at, OwnOffset = new SKPoint(-left, -top) };
        layer.IsStale = false;
        layer.Scale = scale;
        long stretched = _rasters.Stretched;
        bool wasStill = _rasters.IsStill;
        _rasters.IsStill = layer.DrawnIn < Time.Frame - 1;
        layer.DrawnIn = Time.Frame;
        DrawContent(at, view);
        _rasters.IsStill = wasStill;
        // What was drawn from a stretched image gets its sharp one only by being drawn again.
        layer.IsStale |= _rasters.Stretched != stretched;
        layer.Image = surface.Snapshot();
        layer.Area = SKRect.Create(left / scale, top / scale, info.Width / scale, info.Height / scale);
    }

    private SKSurface NewSurface(SKImageInfo info) => (Gpu == null ? null : SKSurface.Create(Gpu, true, info)) ?? SKSurface.Create(info);

    private static bool FadesItself(SceneObject at)
    {
        int graphics = 0;
        foreach (Component component in at.Components)
            if (component is Graphic { Enabled: true } graphic && (++graphics > 1 || !graphic.FadesItself))
                return false;
        return true;
    }

    private static void SetOpacity(SceneObject at, float opacity)
    {
        foreach (Component component in at.Components)
            if (component is Graphic graphic)
                graphic.Opacity = opacity;
    }

    private static Rect VisibleRect(SceneObject at, bool withLifted = false)
    {
        Rect area = default;
        bool any = false;
        Collect(at, withLifted, ref area, ref any);
        return area;
    }

    private static void Collect(SceneObject at, bool withLifted, ref Rect area, ref bool any)
    {
        float overflow = -1;
        foreach (Component component in at.Components)
            if (component is Graphic { Enabled: true } graphic)
                overflow = Math.Max(overflow, graphic.Overflow);
        if (overflow >= 0 || at.Clip)
        {
            Rect own = at.WorldRect.Inflate(at.Clip ? 0 : overflow * Math.Max(1, Math.Abs(at.WorldScale.Y)));
            area = any ? area.Union(own) : own;
            any = true;
        }
        if (at.Clip)
            return;
        foreach (SceneObject child in at.Children)
            if (child.Active && (child.Lift == null || withLifted))
                Collect(child, withLifted, ref area, ref any);
    }

    /// <summary>From the scene to the pixels of one canvas.</summary>
    private readonly record struct View(SKCanvas Canvas, float Scale, float X, float Y)
    {
        /// <summary>What is drawn stays as it is for a while.</summary>
        public bool IsHeld { get; init; }

        public SceneObject? Own { get; init; }
        public SKPoint OwnOffset { get; init; }

        public SKRect ToPixels(Rect world)
        {
            if (Own == null)
                return new SKRect(X + world.X * Scale, Y - world.Top * Scale, X + world.Right * Scale, Y - world.Y * Scale);
            return Canvas.DeviceClipBounds;
        }

        /// <summary>Makes the canvas paint in an object's rect from its top left corner, y down.</summary>
        public void Place(SceneObject at)
        {
            Matrix3x2 world = at.WorldMatrix;
            if (Own == null)
            {
                Canvas.SetMatrix(ToCanvas(at, world, Scale, X, Y));
                return;
            }
            if (!Matrix3x2.Invert(Own.WorldMatrix, out Matrix3x2 inverse))
                return;
            Rect rect = Own.Rect;
            Canvas.SetMatrix(ToCanvas(at, world * inverse, Scale, OwnOffset.X - rect.X * Scale, OwnOffset.Y + rect.Top * Scale));
        }

        /// <summary>The object's own space around its pivot, which stays in its place also when the object grows with the window.</summary>
        public SKMatrix PivotOf(SceneObject at)
        {
            Place(at);
            Canvas.Translate(-at.Rect.X, at.Rect.Top);
            return Canvas.TotalMatrix;
        }

        private static SKMatrix ToCanvas(SceneObject at, Matrix3x2 m, float s, float x, float y)
        {
            Rect rect = at.Rect;
            float left = rect.X, top = rect.Top;
            return new SKMatrix
            {
                ScaleX = s * m.M11,
                SkewX = -s * m.M21,
                TransX = x + s * (left * m.M11 + top * m.M21 + m.M31),
                SkewY = -s * m.M12,
                ScaleY = s * m.M22,
                TransY = y - s * (left * m.M12 + top * m.M22 + m.M32),
                Persp2 = 1,
            };
        }
    }
}
