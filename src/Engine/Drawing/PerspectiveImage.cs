// A picture that looks tilted, like a card or a cloth seen at an angle: its four corners can be pulled anywhere.
namespace Orvel.Engine.Drawing;

/// <summary>
/// Corners are fractions of the object's rect, from (0, 0), lower left, to (1, 1); they may lie outside. Taps hit what is seen.
/// What keeps its corners costs least in an object that is <see cref="SceneObject.Cached"/>.
/// </summary>
public sealed partial class PerspectiveImage(Picture? picture = null) : Image(picture), IHitShape
{
    public enum Corner { BottomLeft, TopLeft, TopRight, BottomRight }

    private const int MaxSubdivisions = 24;
    private const float MaxDetail = 3;

    /// <summary>How far beside the edge, in widths and heights of the picture, a tap still counts.</summary>
    private const float HitTolerance = 0.0001f;

    private static readonly Vector2[] s_square = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];
    private static readonly SKPaint s_paint = new();

    private readonly Vector2[] _corners = [.. s_square];
    private readonly List<Vector2> _source = [], _triangles = [];
    private SKPoint[] _places = [], _texels = [];
    private int _subdivisions = 6;
    private RasterSlot _slot;
    private Tint _tint;
    private SKVertices? _mesh;
    private Shape _meshOf;
    private SKShader? _texture;
    private SKImage? _textureOf;

    public Vector2 BottomLeft { get => GetCorner(Corner.BottomLeft); set => SetCorner(Corner.BottomLeft, value); }
    public Vector2 TopLeft { get => GetCorner(Corner.TopLeft); set => SetCorner(Corner.TopLeft, value); }
    public Vector2 TopRight { get => GetCorner(Corner.TopRight); set => SetCorner(Corner.TopRight, value); }
    public Vector2 BottomRight { get => GetCorner(Corner.BottomRight); set => SetCorner(Corner.BottomRight, value); }

    /// <summary>Into how many pieces each edge of the picture's triangles is cut, 1 to 24: more bend a strong tilt less.</summary>
    public int Subdivisions { get => _subdivisions; set => Set(ref _subdivisions, Math.Clamp(value, 1, MaxSubdivisions)); }

    /// <summary>False: taps hit the upright rect.</summary>
    public bool CorrectRaycast { get; set; } = true;

    public override float Overflow
    {
        get
        {
            Vector2 beyond = Vector2.Zero, size = Object.Rect.Size;
            foreach (Vector2 corner in _corners)
                beyond = Vector2.Max(beyond, Vector2.Max(-corner, corner - Vector2.One) * size);
            return base.Overflow + Math.Max(beyond.X, beyond.Y);
        }
    }

    public Vector2 GetCorner(Corner corner) => _corners[IndexOf(corner)];

    public void SetCorner(Corner corner, Vector2 position)
    {
        ref Vector2 stored = ref _corners[IndexOf(corner)];
        if (Vector2.DistanceSquared(stored, position) < 1e-10f)
            return;
        stored = position;
        Changed();
    }

    public void ResetPerspective()
    {
        s_square.CopyTo(_corners, 0);
        Changed();
    }

    /// <summary>Where a corner lies in the object's own space.</summary>
    public Vector2 GetLocalCorner(Corner corner) => NormalizedToLocal(GetCorner(corner), Object.Rect);

    public static Vector2 NormalizedToLocal(Vector2 position, Rect rect) => rect.Min + position * rect.Size;

    /// <summary>(0, 0) in a rect without width or height.</summary>
    public Vector2 LocalToNormalized(Vector2 position) => IsFlat(Object.Rect) ? Vector2.Zero : (position - Object.Rect.Min) / Object.Rect.Size;

    /// <summary>For corners that no tilted square can have: both edges of a column are passed at one pace.</summary>
    public static Vector2 BilinearMap(Vector2 point, Vector2 bottomLeft, Vector2 bottomRight, Vector2 topRight, Vector2 topLeft) =>
        Vector2.Lerp(Vector2.Lerp(bottomLeft, bottomRight, point.X), Vector2.Lerp(topLeft, topRight, point.X), point.Y);

    // What the untilted picture would answer at the matching point counts.
    bool IHitShape.IsHitAt(Vector2 local)
    {
        if (!CorrectRaycast)
            return Object.IsHitWithin(local);
        if (!TryGetTilt(out ProjectiveTransform tilt) || !tilt.TryInverse(out ProjectiveTransform back) || !back.TryMultiplyPoint(local, out Vector2 point))
            return false;
        Vector2 within = Vector2.Clamp(point, Vector2.Zero, Vector2.One), outside = Vector2.Abs(point - within);
        return Math.Max(outside.X, outside.Y) <= HitTolerance && Object.IsHitWithin(NormalizedToLocal(within, Object.Rect));
    }

    protected internal override void Paint(SKCanvas canvas, float width, float height)
    {
        if (_corners.AsSpan().SequenceEqual(s_square) || IsFlat(Object.Rect))
        {
            base.Paint(canvas, width, height);
            return;
        }
        if (Shown is not { } shown || Fill != ImageFill.None && FillAmount <= 0)
            return;
        bool repeats = Tiled || TextureOffset != Vector2.Zero;
        Vector2 size = new(width, height), piece = Tiled ? shown.Size : size;
        if (KeepAspect && !repeats)
            piece = shown.Size * Math.Min(width / shown.Size.X, height / shown.Size.Y);
        // What comes near is drawn larger than the rect, and wants as much detail.
        Vector2 detail = piece * GetStretch(size), unit = piece / detail;
        _slot.RendersInBackground = RendersInBackground;
        if (_slot.Fetch(canvas, repeats ? shown.AsTile : shown, default, detail.X, detail.Y, out SKRect area, out _) is not { } image)
            return;
        Vector2 from = repeats ? new Vector2(-TextureOffset.X, TextureOffset.Y) * piece : (size - piece) / 2 + new Vector2(area.Left, area.Top) * unit;
        SKRect texture = SKRect.Create(from.X, from.Y, area.Width * unit.X, area.Height * unit.Y);
        UpdateMesh(new Shape(size, repeats ? SKRect.Create(width, height) : texture, texture, new Vector2(image.Width, image.Height),
            (BottomLeft, TopLeft, TopRight, BottomRight), Subdivisions, (Fill, FillAmount, FillReversed)));
        UpdateTexture(image, repeats ? SKShaderTileMode.Repeat : SKShaderTileMode.Decal);
        _tint.Apply(s_paint, Color, Opacity);
        s_paint.Shader = _texture;
        canvas.DrawVertices(_mesh, SKBlendMode.Dst, s_paint);
        s_paint.Shader = null;
    }

    protected internal override void OnDestroyed()
    {
        base.OnDestroyed();
        _mesh?.Dispose();
        _texture?.Dispose();
        _tint.Dispose();
    }

    private static int IndexOf(Corner corner) => Enum.IsDefined(corner) ? (int)corner : throw new ArgumentOutOfRangeException(nameof(corner), corner, "There are four corners.");

    private static bool IsFlat(Rect rect) => Math.Abs(rect.Width) < 1e-6f || Math.Abs(rect.Height) < 1e-6f;

    private bool TryGetTilt(out ProjectiveTransform tilt) => ProjectiveTransform.TryCreateUnitSquareToQuad(
        GetLocalCorner(Corner.BottomLeft), GetLocalCorner(Corner.BottomRight), GetLocalCorner(Corner.TopRight), GetLocalCorner(Corner.TopLeft), out tilt);

    // How much larger than untilted the largest place is seen, across and upwards. In half steps: a moving corner wants no new image each frame.
    private Vector2 GetStretch(Vector2 size)
    {
        if (!TryGetTilt(out ProjectiveTransform t))
            return Vector2.One;
        Vector2 most = Vector2.One;
        for (int i = 0; i < s_square.Length; i++)
        {
            Vector2 at = GetLocalCorner((Corner)i);
            float depth = Math.Max(ProjectiveTransform.Epsilon, Math.Abs(t.m20 * s_square[i].X + t.m21 * s_square[i].Y + t.m22));
            var across = new Vector2(t.m00 - at.X * t.m20, t.m10 - at.Y * t.m20);
            var up = new Vector2(t.m01 - at.X * t.m21, t.m11 - at.Y * t.m21);
            most = Vector2.Max(most, new Vector2(across.Length(), up.Length()) / depth / size);
        }
        return new Vector2(Math.Min(MathF.Ceiling(2 * most.X) / 2, MaxDetail), Math.Min(MathF.Ceiling(2 * most.Y) / 2, MaxDetail));
    }

    private void UpdateTexture(SKImage image, SKShaderTileMode mode)
    {
        if (_textureOf == image)
            return;
        _texture?.Dispose();
        _texture = image.ToShader(mode, mode, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        _textureOf = image;
    }

    private void UpdateMesh(in Shape shape)
    {
        if (_mesh != null && _meshOf == shape)
            return;
        _meshOf = shape;
        _source.Clear();
        _triangles.Clear();
        AddShown(shape.Shown, shape.Size);
        for (int i = 0; i + 2 < _source.Count; i += 3)
            Subdivide(_source[i], _source[i + 1], _source[i + 2]);
        if (_places.Length != _triangles.Count)
            (_places, _texels) = (new SKPoint[_triangles.Count], new SKPoint[_triangles.Count]);
        bool isTilted = TryGetTilt(out ProjectiveTransform tilt);
        Rect rect = Object.Rect;
        for (int i = 0; i < _places.Length; i++)
        {
            Vector2 at = _triangles[i];
            Vector2 texel = (at - new Vector2(shape.Texture.Left, shape.Texture.Top)) / new Vector2(shape.Texture.Width, shape.Texture.Height) * shape.Pixels;
            var point = new Vector2(at.X / shape.Size.X, 1 - at.Y / shape.Size.Y);
            if (!isTilted || !tilt.TryMultiplyPoint(point, out Vector2 local))
                local = BilinearMap(point, GetLocalCorner(Corner.BottomLeft), GetLocalCorner(Corner.BottomRight), GetLocalCorner(Corner.TopRight), GetLocalCorner(Corner.TopLeft));
            _places[i] = new SKPoint(local.X - rect.X, rect.Top - local.Y);
            _texels[i] = new SKPoint(texel.X, texel.Y);
        }
        _mesh?.Dispose();
        _mesh = SKVertices.CreateCopy(SKVertexMode.Triangles, _places, _texels, null);
    }

    // The part of the picture that its fill leaves, as triangles.
    private void AddShown(SKRect area, Vector2 size)
    {
        switch (FillAmount < 1 ? Fill : ImageFill.None)
        {
            case ImageFill.Horizontal when FillReversed:
                area.Left = Math.Clamp(size.X * (1 - FillAmount), area.Left, area.Right);
                break;
            case ImageFill.Horizontal:
                area.Right = Math.Clamp(size.X * FillAmount, area.Left, area.Right);
                break;
            case ImageFill.Vertical when FillReversed:
                area.Bottom = Math.Clamp(size.Y * FillAmount, area.Top, area.Bottom);
                break;
            case ImageFill.Vertical:
                area.Top = Math.Clamp(size.Y * (1 - FillAmount), area.Top, area.Bottom);
                break;
            case ImageFill.Radial:
                AddWedge(new Vector2(area.MidX, area.MidY), new Vector2(area.Width, area.Height) / 2);
                return;
        }
        Vector2 leftTop = new(area.Left, area.Top), rightBottom = new(area.Right, area.Bottom);
        _source.AddRange([leftTop, new(area.Right, area.Top), rightBottom, rightBottom, new(area.Left, area.Bottom), leftTop]);
    }

    private void AddWedge(Vector2 middle, Vector2 half)
    {
        float corner = MathF.Atan2(half.X, half.Y), end = MathF.Tau * FillAmount, from = 0;
        foreach (float turn in (ReadOnlySpan<float>)[corner, MathF.PI - corner, MathF.PI + corner, MathF.Tau - corner, MathF.Tau])
        {
            float to = Math.Min(turn, end);
            if (to > from)
                _source.AddRange([middle, Edge(from), Edge(to)]);
            from = to;
        }

        Vector2 Edge(float angle)
        {
            var way = new Vector2(FillReversed ? -MathF.Sin(angle) : MathF.Sin(angle), -MathF.Cos(angle));
            return middle + way * Math.Min(half.X / Math.Max(Math.Abs(way.X), 1e-6f), half.Y / Math.Max(Math.Abs(way.Y), 1e-6f));
        }
    }

    private void Subdivide(Vector2 a, Vector2 b, Vector2 c)
    {
        int n = Subdivisions;
        for (int i = 0; i < n; i++)
        {
            for (int k = 0; k < n - i; k++)
            {
                _triangles.AddRange([At(i, k), At(i + 1, k), At(i, k + 1)]);
                if (i + k < n - 1)
                    _triangles.AddRange([At(i + 1, k), At(i + 1, k + 1), At(i, k + 1)]);
            }
        }

        Vector2 At(int i, int k) => a + (b - a) * i / n + (c - a) * k / n;
    }

    // What the mesh is made from, in the rect's own units with y down; Pixels are those of the texture.
    private readonly record struct Shape(Vector2 Size, SKRect Shown, SKRect Texture, Vector2 Pixels, (Vector2, Vector2, Vector2, Vector2) Corners, int Subdivisions, (ImageFill, float, bool) Fill);
}
