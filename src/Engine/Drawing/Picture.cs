// A drawing that images show: an SVG of the assets or one made by code.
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

    /// <summary>Its own size in canvas units.</summary>
    public Vector2 Size { get; }

    float IRasterSource.Overflow => 0;
    bool IRasterSource.Stretches => true;

    internal IRasterSource AsTile => field ??= new Tile(this);

    /// <summary>The picture of a name: "gem" is what an assembly of the game embeds as "Pictures/gem.svg".</summary>
    public static Picture Named(string name) => Runtime.Get<PictureStore>().Get(name);

    public static bool Exists(string name) => Runtime.Get<PictureStore>().Find(name) != null;

    /// <summary>Reads the pictures of these names on another thread, so that no frame has to.</summary>
    public static Task ReadAhead(Func<string, bool> isWanted) => Frame.Run(() =>
    {
        foreach (string name in SvgFiles.Names.Where(isWanted))
            SvgFiles.Find(name);
    });

    /// <summary>The same for large ones, one after the other and only while the moment is quiet: reading makes much garbage, whose collection would be seen.</summary>
    public static async Task ReadAhead(Func<string, bool> isWanted, Func<bool> isQuiet, CancellationToken token)
    {
        foreach (string name in await Frame.Run(() => SvgFiles.Names.Where(isWanted).ToArray()))
        {
            await Frame.Until(isQuiet, token);
            await Frame.Run(() => SvgFiles.Find(name));
        }
    }

    /// <summary>Lets the drawings of these names go. They are read again when they are needed.</summary>
    public static void Forget(Func<string, bool> isOver) => SvgFiles.Forget(isOver);

    /// <summary>A picture drawn by code into any size: origin top left, y down. Keep it and show it often, it is drawn once.</summary>
    public static Picture From(float width, float height, Action<SKCanvas, float, float> paint, string name = "") =>
        new(name, new Vector2(width, height), paint);

    /// <summary>Draws the vectors themselves, for code that makes a picture of pictures. The canvas is left as it was.</summary>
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

    // A large picture that is painted of others asks for them on a worker.
    public Picture? Find(string name)
    {
        lock (_pictures)
            return FindOrLoad(name);
    }

    private Picture? FindOrLoad(string name)
    {
        if (_pictures.TryGetValue(name, out Picture? known))
            return known;
        return _pictures[name] = SvgFiles.Find(name) is { } drawing ? Of(name, drawing) : null;
    }

    private static Picture Of(string name, SKPicture drawing)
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
