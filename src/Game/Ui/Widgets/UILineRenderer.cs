// Draws a smooth line through points, for charts and trails.
namespace Orvel.Ui.Widgets;

/// <summary>Points are in the object's local space: y up, from the pivot.</summary>
public sealed class UILineRenderer : Graphic
{
    // A long line is split into pieces, so that only the visible ones are built and drawn.
    private const int SegmentsInPiece = 40;

    private static readonly SKPaint s_line = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round };
    private static readonly SKPaint s_area = new();

    private readonly List<Piece> _pieces = [];
    private List<Vector2> _smoothPoints = [];

    public float LineThickness { get; init; } = 2;

    /// <summary>Number of curve samples between two points.</summary>
    public int LineSmoothness { get; init; } = 10;

    /// <summary>Width of a faint glow along the line, 0 for none.</summary>
    public float GlowThickness { get; init; }

    public bool FillArea { get; init; }

    /// <summary>Base line of the filled area, which reaches from here to the line. Set it before <see cref="SetPoints"/>.</summary>
    public float FillBaseY { get; set; }

    /// <summary>Colour of the filled area along the line, from which it blends into <see cref="BottomFillColor"/>.</summary>
    public Color FillColor { get; set { field = value; Rebuild(); } } = SKColors.Gray;

    /// <summary>Colour of the filled area at its bottom.</summary>
    public Color BottomFillColor { get; set { field = value; Rebuild(); } } = SKColors.Gray;

    // Points can be far outside the rect, where the default margin would cut them off.
    public override float Overflow => 4096;

    /// <summary>Returns points of a smooth curve; <paramref name="smoothness"/> is the number of samples between two given points.</summary>
    public static List<Vector2> InterpolatePoints(IReadOnlyList<Vector2> points, int smoothness)
    {
        if (points.Count == 0)
            return [];
        var smooth = new List<Vector2>((points.Count - 1) * Math.Max(0, smoothness) + 1);
        for (int i = 0; i < points.Count - 1; i++)
        {
            Vector2 p0 = points[Math.Max(i - 1, 0)];
            Vector2 p1 = points[i];
            Vector2 p2 = points[i + 1];
            Vector2 p3 = points[Math.Min(i + 2, points.Count - 1)];
            for (int sample = 0; sample < smoothness; sample++)
            {
                float t = (float)sample / smoothness;
                smooth.Add(0.5f * (2 * p1 + (p2 - p0) * t + (2 * p0 - 5 * p1 + 4 * p2 - p3) * (t * t) + (3 * p1 - p0 - 3 * p2 + p3) * (t * t * t)));
            }
        }
        smooth.Add(points[^1]);
        return smooth;
    }

    /// <summary>Draws a line through at least two points.</summary>
    public void SetPoints(IReadOnlyList<Vector2> points)
    {
        _smoothPoints = InterpolatePoints(points, LineSmoothness);
        Rebuild();
    }

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        canvas.Translate(Object.Pivot.X * width, (1 - Object.Pivot.Y) * height);
        canvas.Scale(1, -1);
        SKRect sight = SKRect.Inflate(canvas.LocalClipBounds, LineThickness + GlowThickness, 0);
        foreach (Piece piece in _pieces)
        {
            if (FillArea && piece.IsIn(sight))
                canvas.DrawVertices(piece.Area ??= BuildArea(piece), SKBlendMode.Dst, s_area);
        }
        if (GlowThickness > 0)
            Stroke(canvas, sight, GlowThickness, Color.Fade(0.2f), SKStrokeCap.Butt);
        Stroke(canvas, sight, LineThickness, Color, SKStrokeCap.Round);
    }

    protected override void OnDestroyed() => SetPoints([]);

    private void Stroke(SKCanvas canvas, SKRect sight, float thickness, Color color, SKStrokeCap cap)
    {
        s_line.StrokeWidth = thickness;
        s_line.Color = color;
        s_line.StrokeCap = cap;
        foreach (Piece piece in _pieces)
        {
            if (piece.IsIn(sight))
                canvas.DrawPath(piece.Line ??= BuildLine(piece), s_line);
        }
    }

    private void Rebuild()
    {
        foreach (Piece piece in _pieces)
        {
            piece.Line?.Dispose();
            piece.Area?.Dispose();
        }
        _pieces.Clear();
        for (int first = 0; first < _smoothPoints.Count - 1; first += SegmentsInPiece)
        {
            var piece = new Piece(first, Math.Min(first + SegmentsInPiece, _smoothPoints.Count - 1), FillBaseY);
            for (int i = first; i <= piece.Last; i++)
            {
                piece.Left = Math.Min(piece.Left, _smoothPoints[i].X);
                piece.Right = Math.Max(piece.Right, _smoothPoints[i].X);
            }
            _pieces.Add(piece);
        }
        Invalidate();
    }

    private SKPath BuildLine(Piece piece)
    {
        using var path = new SKPathBuilder();
        path.MoveTo(_smoothPoints[piece.First].X, _smoothPoints[piece.First].Y);
        for (int i = piece.First + 1; i <= piece.Last; i++)
            path.LineTo(_smoothPoints[i].X, _smoothPoints[i].Y);
        return path.Detach();
    }

    // Builds the filled area as a triangle strip, split where the line crosses the base line.
    private SKVertices BuildArea(Piece piece)
    {
        List<SKPoint> corners = new(2 * SegmentsInPiece + 16);
        for (int i = piece.First; i <= piece.Last; i++)
        {
            Vector2 from = _smoothPoints[Math.Max(piece.First, i - 1)];
            Vector2 to = _smoothPoints[i];
            if (from.Y >= piece.BaseY != to.Y >= piece.BaseY)
                AddColumn(float.Lerp(from.X, to.X, (piece.BaseY - from.Y) / (to.Y - from.Y)), piece.BaseY);
            AddColumn(to.X, to.Y);
        }
        SKColor[] colors = [.. corners.Select((_, i) => i % 2 == 0 ? FillColor : BottomFillColor)];
        return SKVertices.CreateCopy(SKVertexMode.TriangleStrip, [.. corners], colors);

        void AddColumn(float x, float y) => corners.AddRange(new SKPoint(x, y), new SKPoint(x, piece.BaseY));
    }

    private sealed record Piece(int First, int Last, float BaseY)
    {
        public float Left = float.MaxValue, Right = float.MinValue;
        public SKPath? Line;
        public SKVertices? Area;

        public bool IsIn(SKRect sight) => Right >= sight.Left && Left <= sight.Right;
    }
}
