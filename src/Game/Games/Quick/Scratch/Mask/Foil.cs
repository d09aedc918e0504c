// Draws the foil on a scratch card, and erases it along the player's strokes.
namespace Orvel.Games.Quick.Scratch;

public sealed class Foil : Graphic
{
    private const float GrooveSpacing = 13;

    private static readonly SKPaint s_brush = new() { IsAntialias = true, StrokeCap = SKStrokeCap.Round };
    private static readonly SKPaint s_sheetPaint = new();

    // The player's strokes since the last frame, along which foil still has to be removed.
    private readonly List<(Vector2 From, Vector2 To, float Radius)> _strokes = [];
    private Picture _cover = null!;
    private SKSurface? _sheet;
    private SKImage? _image;
    private float _sinceGroove;
    private int _grooves;
    private bool _isWhole;

    protected override bool AppliesOpacity => true;

    public void Restore(Picture cover)
    {
        _image?.Dispose();
        _cover = cover;
        _image = null;
        _isWhole = true;
        _strokes.Clear();
        Invalidate();
    }

    /// <summary>Erases the foil between two points, given in the object's own coordinates.</summary>
    public void Erase(Vector2 from, Vector2 to, float radius)
    {
        _strokes.Add((OnSheet(from), OnSheet(to), radius));
        Invalidate();
    }

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        // Match the foil's image to the screen's pixels, because drawing it unscaled is much cheaper.
        SKMatrix shown = canvas.TotalMatrix;
        float scale = Math.Clamp(shown.ScaleX / Object.Parent!.Scale.X, 0.1f, 1);
        var size = new SKSizeI((int)MathF.Round(width * scale), (int)MathF.Round(height * scale));
        if (_image == null || _strokes.Count > 0 || Math.Abs(_image.Width - size.Width) > 1)
            UpdateSheet(size, width, height);
        s_sheetPaint.Color = Color.Fade(Opacity);
        if (MathF.Abs(shown.ScaleX * width - _image!.Width) > 1)
        {
            canvas.DrawImage(_image, SKRect.Create(width, height), new SKSamplingOptions(SKFilterMode.Linear), s_sheetPaint);
            return;
        }
        canvas.ResetMatrix();
        canvas.DrawImage(_image, MathF.Round(shown.TransX), MathF.Round(shown.TransY), new SKSamplingOptions(SKFilterMode.Nearest), s_sheetPaint);
    }

    protected override void OnDestroyed()
    {
        _image?.Dispose();
        _sheet?.Dispose();
    }

    private static void Line(SKCanvas canvas, Vector2 from, Vector2 to, float radius, SKBlendMode mode, Color color)
    {
        s_brush.StrokeWidth = 2 * radius;
        s_brush.BlendMode = mode;
        s_brush.Color = color;
        canvas.DrawLine(from.X, from.Y, to.X + 0.01f, to.Y, s_brush);
    }

    private Vector2 OnSheet(Vector2 point) => new(point.X - Object.Rect.X, Object.Rect.Top - point.Y);

    private void UpdateSheet(SKSizeI size, float width, float height)
    {
        if (_image == null || Math.Abs(_image.Width - size.Width) > 1)
            MakeSheet(size, width, height);
        // Dispose the previous snapshot before drawing, because otherwise Skia would first copy the whole surface.
        _image?.Dispose();
        foreach ((Vector2 from, Vector2 to, float radius) in _strokes)
            Tear(_sheet!.Canvas, from, to, radius);
        _image = _sheet!.Snapshot();
        _isWhole = _isWhole && _strokes.Count == 0;
        _strokes.Clear();
    }

    // Creates the foil's surface in a new size, and keeps what was scratched off.
    private void MakeSheet(SKSizeI size, float width, float height)
    {
        _sheet?.Dispose();
        _sheet = SKSurface.Create(new SKImageInfo(size.Width, size.Height));
        _sheet.Canvas.Scale(size.Width / width, size.Height / height);
        if (_isWhole)
            _cover.Paint(_sheet.Canvas, width, height);
        else
            _sheet.Canvas.DrawImage(_image, SKRect.Create(width, height), new SKSamplingOptions(SKFilterMode.Linear));
    }

    private void Tear(SKCanvas canvas, Vector2 from, Vector2 to, float radius)
    {
        Vector2 shade = new(-1, -3);
        Line(canvas, from + shade, to + shade, radius + 5, SKBlendMode.SrcATop, new(0xFF6E7390));
        Line(canvas, from - shade, to - shade, radius + 3, SKBlendMode.SrcATop, SKColors.White);
        Line(canvas, from, to, radius, SKBlendMode.DstOut, SKColors.White);

        // Add uneven grooves beside the stroke, as if left by a coin's milled edge.
        float length = Vector2.Distance(from, to);
        for (_sinceGroove += length; _sinceGroove >= GrooveSpacing && length > 0; _sinceGroove -= GrooveSpacing)
        {
            _grooves = (_grooves + 1) % 1000;
            Vector2 along = (to - from) / length;
            Vector2 across = new Vector2(-along.Y, along.X) * (_grooves % 2 * 2 - 1);
            Vector2 start = to - along * (_sinceGroove - GrooveSpacing) + across * (radius - 2 + 11 * (_grooves * 0.7548777f % 1));
            Vector2 end = start - along * (8 + 30 * (_grooves * 0.618034f % 1)) - 5 * across;
            Line(canvas, start, end, 1 + 3 * (_grooves * 0.5698403f % 1), SKBlendMode.DstOut, SKColors.White);
        }
    }
}
