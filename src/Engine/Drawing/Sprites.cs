// Many copies of one picture, drawn in one go: much faster than as many objects. Filled anew for each frame.
namespace Orvel.Engine.Drawing;

public sealed class Sprites(Picture picture) : Graphic
{
    private static readonly SKPaint s_paint = new() { IsAntialias = true };

    private Sprite[] _sprites = [];
    private SKRect[] _sources = [];
    private SKRotationScaleMatrix[] _places = [];
    private Color[] _colors = [];
    private int _count;
    private RasterSlot _slot;

    /// <summary>The size at which the picture is drawn sharp, in canvas units.</summary>
    public float SharpSize { get; set; } = 64;

    /// <summary>How far copies may lie beyond the rect.</summary>
    public float Beyond { get; set; } = 100;

    public override float Overflow => Beyond;

    public void Clear()
    {
        if (_count > 0)
            Changed();
        _count = 0;
    }

    /// <summary>One more copy; its place is that of its middle in the object's own space.</summary>
    /// <param name="size">Its width in canvas units.</param>
    /// <param name="turn">Degrees, counter-clockwise.</param>
    public void Add(Vector2 place, float size, float alpha = 1, float turn = 0)
    {
        if (_count == _sprites.Length)
            Array.Resize(ref _sprites, Math.Max(16, 2 * _count));
        _sprites[_count++] = new Sprite(place, size, alpha, turn);
        Changed();
    }

    protected internal override void Paint(SKCanvas canvas, float width, float height)
    {
        if (_count == 0 || _slot.Fetch(canvas, picture, default, SharpSize, SharpSize * picture.Size.Y / picture.Size.X, out SKRect area, out _) is not { } image)
            return;
        if (_places.Length != _sprites.Length)
        {
            _sources = new SKRect[_sprites.Length];
            _places = new SKRotationScaleMatrix[_sprites.Length];
            _colors = new Color[_sprites.Length];
        }
        // The image has a soft edge beyond the picture.
        float unit = area.Width / SharpSize / image.Width;
        Vector2 pivot = Object.Pivot;
        for (int i = 0; i < _sprites.Length; i++)
        {
            if (i >= _count)
            {
                _places[i] = default;
                continue;
            }
            Sprite one = _sprites[i];
            _sources[i] = new SKRect(0, 0, image.Width, image.Height);
            _colors[i] = Color.Fade(one.Alpha * Opacity);
            _places[i] = SKRotationScaleMatrix.Create(one.Size * unit, -one.Turn * MathF.PI / 180, pivot.X * width + one.Place.X, (1 - pivot.Y) * height - one.Place.Y, image.Width / 2f, image.Height / 2f);
        }
        canvas.DrawAtlas(image, _sources, _places, _colors, SKBlendMode.Modulate, new SKSamplingOptions(SKFilterMode.Linear), s_paint);
    }

    private readonly record struct Sprite(Vector2 Place, float Size, float Alpha, float Turn);
}
