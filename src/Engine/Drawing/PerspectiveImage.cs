// A picture seen at an angle, like a card on a table.
namespace Orvel.Engine.Drawing;

/// <summary>Slow to draw, so set <see cref="SceneObject.Cached"/> if the corners rarely move.</summary>
public sealed partial class PerspectiveImage(Picture? picture = null) : Image(picture), IHitShape
{
    /// <summary>
    /// The values are indices into _corners and s_square, so all three must keep the same order. It
    /// runs clockwise, unlike the parameters of TryCreateUnitSquareToQuad.
    /// </summary>
    public enum Corner { BottomLeft, TopLeft, TopRight, BottomRight }

    private const int MaxSubdivisions = 24;
    /// <summary>
    /// Limits how much larger than on the canvas the picture is rendered; 3 in both directions
    /// already means nine times the pixels.
    /// </summary>
    private const float MaxDetail = 3;

    /// <summary>Allows for rounding errors when a tap hits the very edge of the picture.</summary>
    private const float HitTolerance = 0.0001f;

    /// <summary>
    /// The corners of an undistorted picture, with y pointing up. Paint compares with them, and
    /// GetMagnification uses them as the points to examine.
    /// </summary>
    private static readonly Vector2[] s_square = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];
    private static readonly SKPaint s_paint = new();

    private readonly Vector2[] _corners = [.. s_square];
    /// <summary>
    /// Three points for each triangle, in canvas units from the rect's top left with y down, before
    /// the distortion. The coarse ones outline the visible part; Subdivide splits them into the
    /// others.
    /// </summary>
    private readonly List<Vector2> _coarseTriangles = [], _triangles = [];
    private SKPoint[] _vertices = [], _texturePoints = [];
    private int _subdivisions = 6;
    /// <summary>
    /// Separate from the slot of the base class, which serves the undistorted picture.
    /// </summary>
    private RasterSlot _slot;
    private Tint _tint;
    private SKVertices? _mesh;
    private MeshKey _meshKey;
    private SKShader? _textureShader;
    private SKImage? _textureImage;

    // Corners as fractions of the rect, from (0, 0) at its bottom left to (1, 1).
    public Vector2 BottomLeft { get => GetCorner(Corner.BottomLeft); set => SetCorner(Corner.BottomLeft, value); }
    public Vector2 TopLeft { get => GetCorner(Corner.TopLeft); set => SetCorner(Corner.TopLeft, value); }
    public Vector2 TopRight { get => GetCorner(Corner.TopRight); set => SetCorner(Corner.TopRight, value); }
    public Vector2 BottomRight { get => GetCorner(Corner.BottomRight); set => SetCorner(Corner.BottomRight, value); }

    /// <summary>Segments per edge of the mesh, 1 to 24: more keep lines straight at strong tilts.</summary>
    public int Subdivisions { get => _subdivisions; set => Set(ref _subdivisions, Math.Clamp(value, 1, MaxSubdivisions)); }

    /// <summary>If true, only taps on the distorted picture count; if false, taps on the object's undistorted rect.</summary>
    public bool CorrectRaycast { get; set; } = true;

    public override float Overflow
    {
        get
        {
            Vector2 overflow = Vector2.Zero, size = Object.Rect.Size;
            // A corner reaches out by -corner at the left and bottom, and by corner - 1 at the
            // right and top. With TopRight at (1.2, 1) in a rect 100 wide, that is 20 units.
            foreach (Vector2 corner in _corners)
                overflow = Vector2.Max(overflow, Vector2.Max(-corner, corner - Vector2.One) * size);
            return base.Overflow + Math.Max(overflow.X, overflow.Y);
        }
    }

    public Vector2 GetCorner(Corner corner) => _corners[IndexOf(corner)];

    public void SetCorner(Corner corner, Vector2 position)
    {
        ref Vector2 stored = ref _corners[IndexOf(corner)];
        // Ignores moves shorter than 0.00001 of the rect, which would rebuild the mesh for
        // nothing. The distance is measured from the stored corner, so slow drifting still takes
        // effect once it adds up.
        if (Vector2.DistanceSquared(stored, position) < 1e-10f)
            return;
        stored = position;
        Invalidate();
    }

    public void ResetPerspective()
    {
        s_square.CopyTo(_corners, 0);
        Invalidate();
    }

    public Vector2 GetLocalCorner(Corner corner) => NormalizedToLocal(GetCorner(corner), Object.Rect);

    public static Vector2 NormalizedToLocal(Vector2 position, Rect rect) => rect.Min + position * rect.Size;

    /// <summary>Converts a local position to a fraction of the rect.</summary>
    public Vector2 LocalToNormalized(Vector2 position) =>
        IsFlat(Object.Rect) ? Vector2.Zero : (position - Object.Rect.Min) / Object.Rect.Size;

    /// <summary>Interpolates between four corners, for points that the perspective transform can't map.</summary>
    public static Vector2 BilinearMap(Vector2 point, Vector2 bottomLeft, Vector2 bottomRight, Vector2 topRight, Vector2 topLeft) =>
        Vector2.Lerp(Vector2.Lerp(bottomLeft, bottomRight, point.X), Vector2.Lerp(topLeft, topRight, point.X), point.Y);

    // Converts the tapped point to the undistorted picture, then tests it there.
    bool IHitShape.IsHitAt(Vector2 local)
    {
        if (!CorrectRaycast)
            return Object.IsHitWithin(local);
        if (!TryGetTilt(out ProjectiveTransform tilt) || !tilt.TryInverse(out ProjectiveTransform inverse))
            return false;
        if (!inverse.TryMultiplyPoint(local, out Vector2 point))
            return false;
        // The point is now a fraction of the undistorted rect. One at (1.00005, 0.5) is moved to
        // the edge and counts; one at (1.01, 0.5) is too far out and misses.
        Vector2 inside = Vector2.Clamp(point, Vector2.Zero, Vector2.One), distance = Vector2.Abs(point - inside);
        return Math.Max(distance.X, distance.Y) <= HitTolerance && Object.IsHitWithin(NormalizedToLocal(inside, Object.Rect));
    }

    protected internal override void Paint(SKCanvas canvas, float width, float height)
    {
        // An undistorted picture needs no mesh, and a flat rect can't have one, as UpdateMesh
        // divides by its size.
        if (_corners.AsSpan().SequenceEqual(s_square) || IsFlat(Object.Rect))
        {
            base.Paint(canvas, width, height);
            return;
        }
        if (CurrentPicture is not { } picture || Fill != ImageFill.None && FillAmount <= 0)
            return;
        // A scrolled picture wraps around, so it's drawn with a repeating shader like a tiled one,
        // but with a tile as large as the rect.
        bool repeats = Tiled || TextureOffset != Vector2.Zero;
        Vector2 size = new(width, height), tile = Tiled ? picture.Size : size;
        if (KeepAspect && !repeats)
            tile = picture.Size * Math.Min(width / picture.Size.X, height / picture.Size.Y);
        // Parts near the viewer are drawn enlarged, so the image needs more pixels.
        Vector2 imageSize = tile * GetMagnification(size), unit = tile / imageSize;
        // RendersInBackground is stored in the base class's slot, so it's passed on before each
        // Fetch.
        _slot.RendersInBackground = RendersInBackground;
        IRasterSource source = repeats ? picture.AsTile : picture;
        if (_slot.Fetch(canvas, source, default, imageSize.X, imageSize.Y, out SKRect area, out _) is not { } image)
            return;
        // The place of the picture's top left corner before the distortion. Scrolling by 0.25
        // moves a tile 100 wide to -25; y has the other sign because the canvas points down. A
        // picture that doesn't repeat is centred, and unit converts the area from enlarged to
        // canvas units.
        Vector2 corner = repeats
            ? new Vector2(-TextureOffset.X, TextureOffset.Y) * tile
            : (size - tile) / 2 + new Vector2(area.Left, area.Top) * unit;
        SKRect texture = SKRect.Create(corner.X, corner.Y, area.Width * unit.X, area.Height * unit.Y);
        // A repeating picture fills the whole rect, while any other needs triangles only where it
        // lies.
        SKRect visible = repeats ? SKRect.Create(width, height) : texture;
        UpdateMesh(new MeshKey(size, visible, texture, new Vector2(image.Width, image.Height),
            (BottomLeft, TopLeft, TopRight, BottomRight), Subdivisions, (Fill, FillAmount, FillReversed)));
        // Decal leaves everything outside the image transparent, so that its edge pixels aren't
        // smeared outwards.
        UpdateTexture(image, repeats ? SKShaderTileMode.Repeat : SKShaderTileMode.Decal);
        _tint.Apply(s_paint, Color, Opacity);
        s_paint.Shader = _textureShader;
        canvas.DrawVertices(_mesh, SKBlendMode.Dst, s_paint);
        // The paint is shared by all perspective images, so it mustn't keep this one's shader.
        s_paint.Shader = null;
    }

    protected internal override void OnDestroyed()
    {
        base.OnDestroyed();
        _mesh?.Dispose();
        _textureShader?.Dispose();
        _tint.Dispose();
    }

    /// <summary>
    /// Rejects a number cast to Corner that isn't one of the four, such as 4, with a clear message
    /// instead of an index error.
    /// </summary>
    private static int IndexOf(Corner corner) => Enum.IsDefined(corner)
        ? (int)corner
        : throw new ArgumentOutOfRangeException(nameof(corner), corner, "There are four corners.");

    private static bool IsFlat(Rect rect) => Math.Abs(rect.Width) < 1e-6f || Math.Abs(rect.Height) < 1e-6f;

    /// <summary>
    /// Maps fractions of the rect to the object's local space, with y up in both. The corners go in
    /// the order that the method expects, not that of the enum.
    /// </summary>
    private bool TryGetTilt(out ProjectiveTransform tilt) => ProjectiveTransform.TryCreateUnitSquareToQuad(
        GetLocalCorner(Corner.BottomLeft), GetLocalCorner(Corner.BottomRight),
        GetLocalCorner(Corner.TopRight), GetLocalCorner(Corner.TopLeft), out tilt);

    // Returns how much larger to render the picture, so that its nearest corner stays sharp.
    private Vector2 GetMagnification(Vector2 size)
    {
        if (!TryGetTilt(out ProjectiveTransform t))
            return Vector2.One;
        Vector2 largest = Vector2.One;
        for (int i = 0; i < s_square.Length; i++)
        {
            Vector2 corner = GetLocalCorner((Corner)i);
            // The divisor of the perspective at this corner: the smaller it is, the more the
            // picture is enlarged there. The lower limit avoids a division by zero at the horizon.
            float depth = Math.Max(ProjectiveTransform.Epsilon, Math.Abs(t.m20 * s_square[i].X + t.m21 * s_square[i].Y + t.m22));
            // The derivative of the mapped point by x, still to be divided by depth; up is the
            // same for y. Their lengths relative to the rect's size give the enlargement: an edge
            // 200 long that comes from 100 gives 2.
            var across = new Vector2(t.m00 - corner.X * t.m20, t.m10 - corner.Y * t.m20);
            var up = new Vector2(t.m01 - corner.X * t.m21, t.m11 - corner.Y * t.m21);
            largest = Vector2.Max(largest, new Vector2(across.Length(), up.Length()) / depth / size);
        }
        // Round up, so that small movements need no new image.
        return new Vector2(RoundUp(largest.X), RoundUp(largest.Y));

        // Rounds up to the next half, so 1.2 becomes 1.5, and 3.7 is limited to 3.
        static float RoundUp(float magnification) => Math.Min(MathF.Ceiling(2 * magnification) / 2, MaxDetail);
    }

    private void UpdateTexture(SKImage image, SKShaderTileMode mode)
    {
        // Compares the image objects, so a newly rendered image gets a new shader even if it has
        // the same size.
        if (_textureImage == image)
            return;
        _textureShader?.Dispose();
        _textureShader = image.ToShader(mode, mode, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        _textureImage = image;
    }

    /// <summary>
    /// Builds the triangles undistorted, then moves each point to its place in perspective. The
    /// texture is stretched evenly within a triangle, so only many small ones come close to true
    /// perspective. With 6 subdivisions, a full picture has 2 * 36 = 72 triangles.
    /// </summary>
    private void UpdateMesh(in MeshKey key)
    {
        if (_mesh != null && _meshKey == key)
            return;
        _meshKey = key;
        _coarseTriangles.Clear();
        _triangles.Clear();
        AddVisiblePart(key.VisibleArea, key.Size);
        for (int i = 0; i + 2 < _coarseTriangles.Count; i += 3)
            Subdivide(_coarseTriangles[i], _coarseTriangles[i + 1], _coarseTriangles[i + 2]);
        // The arrays are reused while the number of points stays the same, as it does when only
        // the corners move. CreateCopy takes its own copy of them.
        if (_vertices.Length != _triangles.Count)
        {
            _vertices = new SKPoint[_triangles.Count];
            _texturePoints = new SKPoint[_triangles.Count];
        }
        bool isTilted = TryGetTilt(out ProjectiveTransform tilt);
        Rect rect = Object.Rect;
        var textureCorner = new Vector2(key.Texture.Left, key.Texture.Top);
        var textureSize = new Vector2(key.Texture.Width, key.Texture.Height);
        for (int i = 0; i < _vertices.Length; i++)
        {
            Vector2 vertex = _triangles[i];
            // The matching position in pixels of the image. It can lie outside the image if the
            // picture repeats; the shader's tile mode handles that.
            Vector2 texturePoint = (vertex - textureCorner) / textureSize * key.ImageSize;
            // From canvas units with y down to fractions with y up, as the transform expects.
            var point = new Vector2(vertex.X / key.Size.X, 1 - vertex.Y / key.Size.Y);
            if (!isTilted || !tilt.TryMultiplyPoint(point, out Vector2 local))
            {
                local = BilinearMap(
                    point, GetLocalCorner(Corner.BottomLeft), GetLocalCorner(Corner.BottomRight),
                    GetLocalCorner(Corner.TopRight), GetLocalCorner(Corner.TopLeft));
            }
            // Back from local space to the canvas, whose origin is the rect's top left corner.
            _vertices[i] = new SKPoint(local.X - rect.X, rect.Top - local.Y);
            _texturePoints[i] = new SKPoint(texturePoint.X, texturePoint.Y);
        }
        _mesh?.Dispose();
        _mesh = SKVertices.CreateCopy(SKVertexMode.Triangles, _vertices, _texturePoints, colors: null);
    }

    // Adds the visible part of the picture to the mesh, as triangles.
    private void AddVisiblePart(SKRect area, Vector2 size)
    {
        // The fill is measured on the whole rect, as in the base class, then clamped to the
        // picture. In a rect 200 wide with the picture from 50 to 150, a fill of 0.2 ends at 40
        // and shows nothing. The reversed cases must come first, as the plain ones match both
        // directions.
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
        _coarseTriangles.AddRange([leftTop, new(area.Right, area.Top), rightBottom, rightBottom, new(area.Left, area.Bottom), leftTop]);
    }

    /// <summary>
    /// Adds a fan of triangles clockwise from the top. It's split at the corners of the area, so
    /// that the outer edge follows the rectangle instead of cutting across. In a square, a fill of
    /// 0.25 gives two triangles, from 0 to 45 and from 45 to 90 degrees.
    /// </summary>
    private void AddWedge(Vector2 middle, Vector2 halfSize)
    {
        float corner = MathF.Atan2(halfSize.X, halfSize.Y), end = MathF.Tau * FillAmount, from = 0;
        foreach (float angle in (ReadOnlySpan<float>)[corner, MathF.PI - corner, MathF.PI + corner, MathF.Tau - corner, MathF.Tau])
        {
            float to = Math.Min(angle, end);
            // Past the end of the fill, to equals from and nothing more is added.
            if (to > from)
                _coarseTriangles.AddRange([middle, PointOnEdge(from), PointOnEdge(to)]);
            from = to;
        }

        Vector2 PointOnEdge(float angle)
        {
            // Angle 0 points up, where y is negative. Reversing mirrors x, which makes the fan run
            // counter-clockwise.
            var direction = new Vector2(FillReversed ? -MathF.Sin(angle) : MathF.Sin(angle), -MathF.Cos(angle));
            float toSide = halfSize.X / Math.Max(Math.Abs(direction.X), 1e-6f);
            float toTop = halfSize.Y / Math.Max(Math.Abs(direction.Y), 1e-6f);
            // The ray leaves the rectangle at whichever side it meets first. The lower limits
            // above avoid a division by zero when it runs parallel to a side.
            return middle + direction * Math.Min(toSide, toTop);
        }
    }

    /// <summary>
    /// Splits a triangle into n * n equal ones, in rows parallel to the edge from a to c.
    /// </summary>
    private void Subdivide(Vector2 a, Vector2 b, Vector2 c)
    {
        int n = Subdivisions;
        for (int i = 0; i < n; i++)
        {
            for (int k = 0; k < n - i; k++)
            {
                _triangles.AddRange([PointAt(i, k), PointAt(i + 1, k), PointAt(i, k + 1)]);
                // Fills the gap between neighbouring triangles with an inverted one, except at the
                // edge from b to c, where it would stick out. For n = 2, that makes three upright
                // and one inverted.
                if (i + k < n - 1)
                    _triangles.AddRange([PointAt(i + 1, k), PointAt(i + 1, k + 1), PointAt(i, k + 1)]);
            }
        }

        Vector2 PointAt(int i, int k) => a + (b - a) * i / n + (c - a) * k / n;
    }

    // The mesh is rebuilt only when one of these values changes.
    private readonly record struct MeshKey(
        Vector2 Size, SKRect VisibleArea, SKRect Texture, Vector2 ImageSize,
        (Vector2, Vector2, Vector2, Vector2) Corners, int Subdivisions, (ImageFill, float, bool) Fill);
}
