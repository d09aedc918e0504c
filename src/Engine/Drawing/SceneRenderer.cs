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
        BeginFrame(scene);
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

    /// <summary>What an object shows now, within the window, and on the same pixels.</summary>
    internal HeldPicture Take(SceneObject at)
    {
        SceneState scene = Runtime.Current.Scene;
        // Nothing has been drawn yet in a run that nobody watches.
        if (_rasters == null)
            BeginFrame(scene);
        Rect window = scene.Root.WorldRect;
        SKMatrix m = View.ToCanvas(at, at.WorldMatrix, scene.Scale, window.Right * scene.Scale, window.Top * scene.Scale);
        var picture = new HeldPicture { ShownAt = (m.TransX, m.TransY), Window = window, Rect = at.Rect, Covered = SeenFrom(at, window) };
        Redraw(at, picture, ScaleOf(at, scene.Scale), m, VisibleRect(at).Intersect(window));
        return picture;
    }

    private void BeginFrame(SceneState scene)
    {
        Vector2 pixels = scene.Root.Size * scene.Scale;
        _rasters = Runtime.Get<RasterStore>();
        _rasters.BeginFrame(Gpu, (int)MathF.Round(pixels.X), (int)MathF.Round(pixels.Y), scene.Scale);
    }

    private void DrawObject(SceneObject at, in View view, float fade, bool lifted = false)
    {
        if (!at.Active || (at.Lift != null && !lifted))
            return;
        float alpha = fade * Math.Clamp(at.Alpha, 0, 1);
        if (alpha <= 0.002f)
            return;
        if (at.Held is { } held)
            DrawHeld(at, held, view, alpha);
        else
            DrawLive(at, view, alpha);
    }

    private void DrawHeld(SceneObject at, HeldPicture held, in View view, float alpha)
    {
        bool fits = MathF.Abs(ScaleOf(at, view.Scale) / held.Scale - 1) < 0.001f;
        if (!held.IsLeaving)
        {
            if (held.Window != Runtime.Current.Scene.Root.WorldRect)
                DrawAround(held, at, view, alpha);
            PlaceHeld(held, at, view);
            DrawLayer(held, view.Canvas, fits, alpha);
            return;
        }
        // Each gets its share of every pixel: what both show alike doesn't flicker.
        _layerPaint.Color = SKColors.White.WithAlpha((byte)(alpha * 255));
        view.Canvas.SaveLayer(_layerPaint);
        DrawLive(at, view, 1);
        view.Canvas.DrawColor(SKColors.White.WithAlpha((byte)(255 - (byte)(held.Strength * 255))), SKBlendMode.DstIn);
        _layerPaint.BlendMode = SKBlendMode.Plus;
        PlaceHeld(held, at, view);
        DrawLayer(held, view.Canvas, fits, held.Strength);
        _layerPaint.BlendMode = SKBlendMode.SrcOver;
        view.Canvas.Restore();
        at.Invalidate();
        if (held.Strength <= 0)
            at.Drop();
    }

    // A window that has grown shows more than the picture has.
    private void DrawAround(HeldPicture held, SceneObject at, in View view, float alpha)
    {
        view.Canvas.Save();
        PlaceHeld(held, at, view);
        view.Canvas.ClipRect(held.Covered, SKClipOperation.Difference);
        DrawLive(at, view, alpha);
        view.Canvas.Restore();
    }

    // Its middle stays where it was also when the object has grown with the window.
    private static void PlaceHeld(HeldPicture held, SceneObject at, in View view)
    {
        view.Place(at);
        Rect rect = at.Rect;
        if (held.Rect != rect)
            view.Canvas.Translate(held.Rect.X - rect.X, rect.Top - held.Rect.Top);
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
            if (component is not Graphic { Enabled: true } graphic)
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
        float scale = ScaleOf(at, view.Scale);
        CachedLayer layer = at.Layer ??= new CachedLayer();
        float ratio = scale / layer.Scale;
        bool fits = MathF.Abs(ratio - 1) < 0.001f;
        bool onItsWay = Time.Frame - layer.ShownIn <= 1 && (_rasters.IsResizing || scale != layer.ShownScale && ratio < 1.5f);
        (layer.ShownIn, layer.ShownScale) = (Time.Frame, scale);
        view.Place(at);
        if (layer.IsStale || layer.Image == null || !fits && !onItsWay)
        {
            Redraw(at, layer, scale, view.Canvas.TotalMatrix, VisibleRect(at));
            fits = true;
        }
        if (!fits)
            _rasters.Stretched++;
        DrawLayer(layer, view.Canvas, fits, alpha);
    }

    private void DrawLayer(CachedLayer layer, SKCanvas canvas, bool fits, float alpha)
    {
        if (layer.Image == null)
            return;
        SKMatrix m = canvas.TotalMatrix;
        _layerPaint.Color = SKColors.White.WithAlpha((byte)(alpha * 255));
        if (fits && m is { SkewX: 0, SkewY: 0, ScaleX: > 0 } && m.ScaleX == m.ScaleY && layer.ShownAt == (m.TransX, m.TransY))
        {
            // At rest at its own size: pixel on pixel.
            SKPoint corner = m.MapPoint(layer.Area.Location);
            canvas.ResetMatrix();
            canvas.DrawImage(layer.Image, RasterSlot.Snap(corner.X), RasterSlot.Snap(corner.Y), new SKSamplingOptions(SKFilterMode.Nearest), _layerPaint);
            return;
        }
        layer.ShownAt = (m.TransX, m.TransY);
        canvas.DrawImage(layer.Image, layer.Area, new SKSamplingOptions(SKFilterMode.Linear), _layerPaint);
    }

    private void Redraw(SceneObject at, CachedLayer layer, float scale, SKMatrix place, Rect visible)
    {
        layer.Image?.Dispose();
        layer.Image = null;
        if (!Matrix3x2.Invert(at.WorldMatrix, out _) || visible.Width <= 0 || scale <= 0)
            return;
        // On the same pixels as without an image: nothing jumps when it is switched on or off.
        var shift = new SKPoint(place.TransX - MathF.Floor(place.TransX), place.TransY - MathF.Floor(place.TransY));
        SKRect area = SeenFrom(at, visible);
        float left = MathF.Floor(area.Left * scale + shift.X) - shift.X, top = MathF.Floor(area.Top * scale + shift.Y) - shift.Y;
        int width = (int)MathF.Ceiling(area.Width * scale) + 2, height = (int)MathF.Ceiling(area.Height * scale) + 2;
        var info = new SKImageInfo(Math.Min(width, 8192), Math.Min(height, 8192), Gpu == null ? SKImageInfo.PlatformColorType : SKColorType.Rgba8888, SKAlphaType.Premul);
        using SKSurface surface = (Gpu == null ? null : SKSurface.Create(Gpu, true, info)) ?? SKSurface.Create(info);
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

    // A part of the world in an object's own space, with the origin at its top left corner.
    private static SKRect SeenFrom(SceneObject at, Rect world)
    {
        Vector2 a = at.ToLocal(world.Min), b = at.ToLocal(world.Max);
        Rect rect = at.Rect;
        return new SKRect(Math.Min(a.X, b.X) - rect.X, rect.Top - Math.Max(a.Y, b.Y), Math.Max(a.X, b.X) - rect.X, rect.Top - Math.Min(a.Y, b.Y));
    }

    private static float ScaleOf(SceneObject at, float canvasScale)
    {
        Matrix3x2 world = at.WorldMatrix;
        return canvasScale * MathF.Sqrt(world.M11 * world.M11 + world.M12 * world.M12);
    }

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

    private static Rect VisibleRect(SceneObject at)
    {
        Rect area = default;
        bool any = false;
        Collect(at, ref area, ref any);
        return area;
    }

    private static void Collect(SceneObject at, ref Rect area, ref bool any)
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
            if (child.Active && child.Lift == null)
                Collect(child, ref area, ref any);
    }

    /// <summary>From the scene to the pixels of one canvas.</summary>
    private readonly record struct View(SKCanvas Canvas, float Scale, float X, float Y)
    {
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

        public static SKMatrix ToCanvas(SceneObject at, Matrix3x2 m, float s, float x, float y)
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
