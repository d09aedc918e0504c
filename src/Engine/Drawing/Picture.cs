// A picture from an embedded SVG file or a drawing function, sharp at any size.
namespace Orvel.Engine.Drawing;

public sealed class Picture : IRasterSource
{
    private readonly Action<SKCanvas, float, float> _paint;

    private Picture(string name, Vector2 size, Action<SKCanvas, float, float> paint)
    {
        Name = name;
        Size = size;
        _paint = paint;
    }

    public string Name { get; }

    /// <summary>Natural size in canvas units.</summary>
    public Vector2 Size { get; }

    float IRasterSource.Overflow => 0;
    bool IRasterSource.CanStretch => true;

    internal IRasterSource AsTile => field ??= new Tile(this);

    /// <summary>Finds an embedded SVG file: "gem" is Pictures/gem.svg.</summary>
    public static Picture Named(string name) => Runtime.Get<PictureStore>().Get(name);

    public static bool Exists(string name) => Runtime.Get<PictureStore>().Find(name) != null;

    /// <summary>Loads SVG files on a worker thread, so that no frame has to wait for them.</summary>
    public static Task Preload(Func<string, bool> isWanted) => Frame.Run(() =>
    {
        foreach (string name in SvgFiles.Names.Where(isWanted))
            SvgFiles.Find(name);
    });

    /// <summary>Loads SVG files one by one, each only while <paramref name="isQuiet"/> returns true: loading a large file makes animations stutter.</summary>
    public static async Task Preload(Func<string, bool> isWanted, Func<bool> isQuiet, CancellationToken token)
    {
        foreach (string name in await Frame.Run(() => SvgFiles.Names.Where(isWanted).ToArray()))
        {
            await Frame.Until(isQuiet, token);
            await Frame.Run(() => SvgFiles.Find(name));
        }
    }

    /// <summary>Frees the SVG drawings whose names <paramref name="isUnused"/> accepts. They're loaded again when needed.</summary>
    public static void Unload(Func<string, bool> isUnused) => SvgFiles.Unload(isUnused);

    /// <summary>Creates a picture from a function; reuse the result, so that its image stays cached.</summary>
    public static Picture From(float width, float height, Action<SKCanvas, float, float> paint, string name = "") =>
        new(name, new Vector2(width, height), paint);

    /// <summary>Draws the picture without caching it, for use inside a larger picture that is cached.</summary>
    public void Paint(SKCanvas canvas, float width, float height)
    {
        int depth = canvas.Save();
        _paint(canvas, width, height);
        canvas.RestoreToCount(depth);
    }

    public override string ToString() => Name;

    void IRasterSource.PaintOnce(SKCanvas canvas, float width, float height) => _paint(canvas, width, height);

    private sealed class Tile(Picture picture) : IRasterSource
    {
        public float Overflow => 0;
        public bool IsTile => true;

        public void PaintOnce(SKCanvas canvas, float width, float height) => picture._paint(canvas, width, height);
    }
}

internal sealed class PictureStore
{
    private readonly Dictionary<string, Picture?> _pictures = [];

    public Picture Get(string name)
    {
        if (Find(name) is { } picture)
            return picture;
        Log.Error($"There is no picture \"{name}\".");
        Picture missing = Picture.From(96, 96, PaintMissing, name);
        lock (_pictures)
            _pictures[name] = missing;
        return missing;
    }

    // Locked, so that code on worker threads can look up pictures, too.
    public Picture? Find(string name)
    {
        lock (_pictures)
            return FindOrLoad(name);
    }

    private Picture? FindOrLoad(string name)
    {
        if (_pictures.TryGetValue(name, out Picture? known))
            return known;
        return _pictures[name] = SvgFiles.Find(name) is { } drawing ? Create(name, drawing) : null;
    }

    private static Picture Create(string name, SKPicture drawing)
    {
        SKRect area = drawing.CullRect;
        return Picture.From(area.Width, area.Height, Paint, name);

        void Paint(SKCanvas canvas, float width, float height)
        {
            canvas.Save();
            canvas.Scale(width / area.Width, height / area.Height);
            canvas.Translate(-area.Left, -area.Top);
            canvas.DrawPicture(drawing);
            canvas.Restore();
        }
    }

    private static void PaintMissing(SKCanvas canvas, float width, float height)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = new Color(0xFFFF5D6C) };
        canvas.DrawRoundRect(0, 0, width, height, width / 5, height / 5, paint);
    }
}
