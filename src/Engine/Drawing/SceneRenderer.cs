// Draws the scene tree onto a canvas.
namespace Orvel.Engine.Drawing;

public sealed class SceneRenderer
{
    private readonly SKPaint _layerPaint = new();
    private readonly SKRoundRect _clip = new();
    private RasterStore _rasters = null!;

    /// <summary>The graphics context that draws the window, or null without a graphics card.</summary>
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

    /// <summary>Shows a snapshot instead of the live object until SceneObject.Unfreeze.</summary>
    internal void Freeze(SceneObject node)
    {
        SceneState scene = Runtime.Current.Scene;
        Vector2 size = scene.Root.Size * scene.Scale;
        SKImageInfo info = NewImageInfo((int)MathF.Round(size.X), (int)MathF.Round(size.Y));
        if (node.Frozen?.Info != info)
        {
            node.Frozen?.Dispose();
            node.Frozen = new FrozenPicture(info, NewSurface(info));
        }
        SKCanvas canvas = node.Frozen.Surface.Canvas;
        canvas.Clear();
        // Set up the image cache, because Freeze may be called before the first frame does that.
        if (_rasters == null)
            BeginFrame(info.Width, info.Height, scene.Scale);
        var view = new View(canvas, scene.Scale, info.Width / 2f, info.Height / 2f) { IsFrozen = true };
        DrawContent(node, view);
        view.SetTransform(node);
        node.Frozen.Begin(node.Rect.Size, canvas.TotalMatrix, view.ToPixels(VisibleRect(node, withLifted: true)));
    }

    private void BeginFrame(int width, int height, float scale)
    {
        _rasters = Runtime.Get<RasterStore>();
        _rasters.BeginFrame(Gpu, width, height, scale);
    }

    private void DrawObject(SceneObject node, in View view, float fade, bool lifted = false)
    {
        // Skip lifted objects, which are drawn later, on top. A snapshot includes them: they may return while it's shown.
        if (!node.Active || (node.Lift != null && !lifted && !view.IsFrozen))
            return;
        float alpha = fade * Math.Clamp(node.Alpha, 0, 1);
        if (alpha <= 0.002f)
            return;
        // A world grows with the window: its old snapshot would be a narrow picture in the middle.
        if (node.Frozen is { Image: not null } frozen && frozen.Size == node.Rect.Size)
            DrawFrozen(node, frozen, view, alpha);
        else
            DrawLive(node, view, alpha);
    }

    private void DrawFrozen(SceneObject node, FrozenPicture frozen, in View view, float alpha)
    {
        view.SetTransform(node);
        SKMatrix transform = view.Canvas.TotalMatrix;
        SKMatrix movement = transform == frozen.Transform ? SKMatrix.Identity : transform.PreConcat(frozen.Transform.Invert());
        view.Canvas.Save();
        view.Canvas.SetMatrix(movement);
        // Draw the live object beneath a fading picture, or around the picture if the window has grown beyond it.
        if (!frozen.IsFadingOut)
            view.Canvas.ClipRect(frozen.Info.Rect, SKClipOperation.Difference);
        if (frozen.IsFadingOut || !view.Canvas.IsClipEmpty)
            DrawLive(node, view, alpha);
        view.Canvas.Restore();

        view.Canvas.Save();
        view.Canvas.SetMatrix(movement);
        view.Canvas.ClipRect(frozen.VisibleArea);
        _layerPaint.Color = SKColors.White.WithAlpha((byte)(alpha * frozen.Opacity * 255));
        SKFilterMode filter = movement.IsIdentity ? SKFilterMode.Nearest : SKFilterMode.Linear;
        view.Canvas.DrawImage(frozen.Image, 0, 0, new SKSamplingOptions(filter), _layerPaint);
        view.Canvas.Restore();
        if (frozen.IsFadingOut)
            node.Invalidate();
        if (frozen.Opacity <= 0)
            frozen.End();
    }

    private void DrawLive(SceneObject node, in View view, float alpha)
    {
        if (node.Cached)
        {
            DrawCached(node, view, alpha);
            return;
        }
        if (alpha >= 0.998f)
        {
            DrawContent(node, view);
            return;
        }
        if (node.Children.Count == 0 && FadesItself(node))
        {
            SetOpacity(node, alpha);
            DrawContent(node, view);
            SetOpacity(node, 1);
            return;
        }
        _layerPaint.Color = SKColors.White.WithAlpha((byte)(alpha * 255));
        view.Canvas.ResetMatrix();
        SKRect bounds = view.ToPixels(VisibleRect(node));
        view.Canvas.SaveLayer(bounds, _layerPaint);
        DrawContent(node, view);
        view.Canvas.Restore();
    }

    private void DrawContent(SceneObject node, in View view)
    {
        bool isClipped = node.Clip;
        if (isClipped)
        {
            view.Canvas.Save();
            view.SetTransform(node);
            var rect = new SKRect(0, 0, node.Width, node.Height);
            _clip.SetRect(rect, node.ClipRadius, node.ClipRadius);
            view.Canvas.ClipRoundRect(_clip, antialias: node.ClipRadius > 0);
        }
        foreach (Component component in node.Components)
        {
            // Leave particles out of a snapshot, so that they don't hang in the air while it is shown.
            if (component is not Graphic { Enabled: true } graphic || view.IsFrozen && graphic is Burst)
                continue;
            view.SetTransform(node);
            PaintGuarded(graphic, view.Canvas, node.Width, node.Height);
        }
        foreach (SceneObject child in node.Children)
            DrawObject(child, view, 1);
        if (isClipped)
            view.Canvas.Restore();
    }

    private static void PaintGuarded(Graphic graphic, SKCanvas canvas, float width, float height)
    {
        // Restore the canvas even if Paint doesn't: a leftover clip would cut off everything drawn later.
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

    // Draws the subtree from its cached image, which is updated only after a change.
    private void DrawCached(SceneObject node, in View view, float alpha)
    {
        Matrix3x2 world = node.WorldMatrix;
        float scale = view.Scale * MathF.Sqrt(world.M11 * world.M11 + world.M12 * world.M12);
        CachedLayer layer = node.Layer ??= new CachedLayer();
        float ratio = scale / layer.Scale;
        bool fits = MathF.Abs(ratio - 1) < 0.001f;
        bool wasJustShown = Time.Frame - layer.ShownFrame <= 1;
        bool canStretch = wasJustShown && (_rasters.IsResizing || scale != layer.ShownScale && ratio < 1.5f);
        layer.ShownFrame = Time.Frame;
        layer.ShownScale = scale;
        view.SetTransform(node);
        SKMatrix m = view.Canvas.TotalMatrix;
        if (layer.IsStale || layer.Image == null || !fits && !canStretch)
        {
            // Align to whole pixels like uncached drawing, so that the object doesn't shift when it becomes cached.
            Redraw(node, layer, scale, new SKPoint(m.TransX - MathF.Floor(m.TransX), m.TransY - MathF.Floor(m.TransY)));
            fits = true;
        }
        if (!fits)
            _rasters.StretchedCount++;
        if (layer.Image == null)
            return;
        _layerPaint.Color = SKColors.White.WithAlpha((byte)(alpha * 255));
        bool isUnscaled = fits && m is { SkewX: 0, SkewY: 0, ScaleX: > 0 } && m.ScaleX == m.ScaleY;
        if (isUnscaled && layer.ShownPosition == (m.TransX, m.TransY))
        {
            // The object isn't moving: copy the pixels as they are, which is sharper and faster than smoothing.
            SKPoint corner = m.MapPoint(layer.Area.Location);
            view.Canvas.ResetMatrix();
            float left = RasterSlot.Snap(corner.X), top = RasterSlot.Snap(corner.Y);
            view.Canvas.DrawImage(layer.Image, left, top, new SKSamplingOptions(SKFilterMode.Nearest), _layerPaint);
            return;
        }
        layer.ShownPosition = (m.TransX, m.TransY);
        view.Canvas.DrawImage(layer.Image, layer.Area, new SKSamplingOptions(SKFilterMode.Linear), _layerPaint);
    }

    private void Redraw(SceneObject node, CachedLayer layer, float scale, SKPoint shift)
    {
        layer.Image?.Dispose();
        layer.Image = null;
        Rect visible = VisibleRect(node);
        if (!Matrix3x2.Invert(node.WorldMatrix, out Matrix3x2 inverse) || visible.Width <= 0 || scale <= 0)
            return;
        // Find the area to draw, in pixels from the object's top left corner.
        Vector2 a = Vector2.Transform(visible.Min, inverse), b = Vector2.Transform(visible.Max, inverse);
        Rect rect = node.Rect;
        float left = MathF.Floor((Math.Min(a.X, b.X) - rect.X) * scale + shift.X) - shift.X;
        float top = MathF.Floor((rect.Top - Math.Max(a.Y, b.Y)) * scale + shift.Y) - shift.Y;
        int width = (int)MathF.Ceiling(MathF.Abs(b.X - a.X) * scale) + 2;
        int height = (int)MathF.Ceiling(MathF.Abs(b.Y - a.Y) * scale) + 2;
        SKImageInfo info = NewImageInfo(Math.Min(width, 8192), Math.Min(height, 8192));
        using SKSurface surface = NewSurface(info);
        surface.Canvas.Clear();
        // Cache the object upright: drawing the image will rotate and place it.
        var view = new View(surface.Canvas, scale, 0, 0) { CachedObject = node, CachedOffset = new SKPoint(-left, -top) };
        layer.IsStale = false;
        layer.Scale = scale;
        long stretchedCount = _rasters.StretchedCount;
        bool wasAtRest = _rasters.AssumesRest;
        _rasters.AssumesRest = layer.RedrawnFrame < Time.Frame - 1;
        layer.RedrawnFrame = Time.Frame;
        DrawContent(node, view);
        _rasters.AssumesRest = wasAtRest;
        // If the sharp image of a picture wasn't ready, redraw the object in the next frame.
        layer.IsStale |= _rasters.StretchedCount != stretchedCount;
        layer.Image = surface.Snapshot();
        layer.Area = SKRect.Create(left / scale, top / scale, info.Width / scale, info.Height / scale);
    }

    private SKImageInfo NewImageInfo(int width, int height) =>
        new(width, height, Gpu == null ? SKImageInfo.PlatformColorType : SKColorType.Rgba8888, SKAlphaType.Premul);

    private SKSurface NewSurface(SKImageInfo info) =>
        (Gpu == null ? null : SKSurface.Create(Gpu, budgeted: true, info)) ?? SKSurface.Create(info);

    private static bool FadesItself(SceneObject node)
    {
        int graphics = 0;
        foreach (Component component in node.Components)
            if (component is Graphic { Enabled: true } graphic && (++graphics > 1 || !graphic.AppliesOpacity))
                return false;
        return true;
    }

    private static void SetOpacity(SceneObject node, float opacity)
    {
        foreach (Component component in node.Components)
            if (component is Graphic graphic)
                graphic.Opacity = opacity;
    }

    private static Rect VisibleRect(SceneObject node, bool withLifted = false)
    {
        Rect area = default;
        bool any = false;
        Collect(node, withLifted, ref area, ref any);
        return area;
    }

    private static void Collect(SceneObject node, bool withLifted, ref Rect area, ref bool any)
    {
        float overflow = -1;
        foreach (Component component in node.Components)
            if (component is Graphic { Enabled: true } graphic)
                overflow = Math.Max(overflow, graphic.Overflow);
        if (overflow >= 0 || node.Clip)
        {
            float margin = node.Clip ? 0 : overflow * Math.Max(1, Math.Abs(node.WorldScale.Y));
            Rect own = node.WorldRect.Inflate(margin);
            area = any ? area.Union(own) : own;
            any = true;
        }
        if (node.Clip)
            return;
        foreach (SceneObject child in node.Children)
            if (child.Active && (child.Lift == null || withLifted))
                Collect(child, withLifted, ref area, ref any);
    }

    /// <summary>Maps the scene to the pixels of the window, a snapshot or a cached image.</summary>
    private readonly record struct View(SKCanvas Canvas, float Scale, float X, float Y)
    {
        /// <summary>True while taking a snapshot for <see cref="SceneObject.Freeze"/>, false for a live frame.</summary>
        public bool IsFrozen { get; init; }

        /// <summary>The object whose cached image is being redrawn, if any.</summary>
        public SceneObject? CachedObject { get; init; }

        /// <summary>Pixels left of and above the object in its cached image, for shadows.</summary>
        public SKPoint CachedOffset { get; init; }

        public SKRect ToPixels(Rect world)
        {
            if (CachedObject == null)
                return new SKRect(X + world.X * Scale, Y - world.Top * Scale, X + world.Right * Scale, Y - world.Y * Scale);
            return Canvas.DeviceClipBounds;
        }

        /// <summary>Sets up the canvas for Graphic.Paint: origin at the object's top left corner, y down.</summary>
        public void SetTransform(SceneObject node)
        {
            Matrix3x2 world = node.WorldMatrix;
            if (CachedObject == null)
            {
                Canvas.SetMatrix(ToCanvas(node, world, Scale, X, Y));
                return;
            }
            if (!Matrix3x2.Invert(CachedObject.WorldMatrix, out Matrix3x2 inverse))
                return;
            Rect rect = CachedObject.Rect;
            float x = CachedOffset.X - rect.X * Scale, y = CachedOffset.Y + rect.Top * Scale;
            Canvas.SetMatrix(ToCanvas(node, world * inverse, Scale, x, y));
        }

        private static SKMatrix ToCanvas(SceneObject node, Matrix3x2 m, float s, float x, float y)
        {
            Rect rect = node.Rect;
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
