// Saves pictures side by side in one PNG file, each with a caption.
namespace Orvel.Shots;

/// <summary>
/// Gathers captioned pictures until Save writes them as one PNG. A single picture keeps its full
/// size and has its caption only in the console, while several are scaled by Compose into a grid of
/// equal cells, shaped like the first picture. Save needs at least one picture.
/// </summary>
internal sealed class Sheet
{
    private const int MostWidth = 2200, Gap = 8, CaptionHeight = 30;

    private readonly List<(SKBitmap Picture, string Caption)> _cells = [];

    public void Add(SKBitmap picture, string caption) => _cells.Add((picture, caption));

    public void Save(string path)
    {
        using SKBitmap sheet = _cells.Count == 1 ? _cells[0].Picture : Compose();
        // GetFullPath gives a bare name such as "out.png" a directory to create.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using FileStream file = File.Create(path);
        sheet.Encode(file, SKEncodedImageFormat.Png, 100);
        Console.WriteLine($"{path}: {sheet.Width} x {sheet.Height}, {string.Join("; ", _cells.Select(static cell => cell.Caption))}");
    }

    // Arranges the pictures in equally full rows, so that the sheet is about as wide as a screen.
    private SKBitmap Compose()
    {
        SKBitmap first = _cells[0].Picture;
        double shape = first.Height / (double)first.Width;
        // For 8 pictures of 1080 x 1920, the root of 1.6 * 1.78 * 8 is 4.8, so 5 would fit across,
        // which takes 2 rows.
        int rows = (int)Math.Ceiling(_cells.Count / Math.Ceiling(Math.Sqrt(1.6 * shape * _cells.Count)));
        // Spreads the pictures over those rows again: 8 in 2 rows gives 4 and 4 instead of 5 and
        // 3.
        int columns = (_cells.Count + rows - 1) / rows;
        // Shrinks but never enlarges: 4 columns give 2200 / 4 - 8 = 542 pixels each.
        int width = Math.Min(first.Width, MostWidth / columns - Gap);
        int height = (int)(width * shape);
        var sheet = new SKBitmap(columns * (width + Gap) + Gap, rows * (height + CaptionHeight) + Gap);
        using var canvas = new SKCanvas(sheet);
        using SKFont font = CaptionFont();
        using var white = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.Clear(new Color(0xFF202024));
        foreach ((int i, (SKBitmap picture, string caption)) in _cells.Index())
        {
            // Each cell leaves CaptionHeight free above it, where its caption is drawn.
            var cell = SKRect.Create(Gap + i % columns * (width + Gap), CaptionHeight + i / columns * (height + CaptionHeight), width, height);
            using SKImage image = SKImage.FromBitmap(picture);
            canvas.DrawImage(image, cell, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            canvas.DrawText(caption, cell.Left, cell.Top - 7, SKTextAlign.Left, font, white);
        }
        return sheet;
    }

    // Uses the engine's own font, as the computer may have none.
    private static SKFont CaptionFont()
    {
        System.Reflection.Assembly engine = typeof(Runtime).Assembly;
        string font = engine.GetManifestResourceNames().First(static name => name.EndsWith(".ttf"));
        return new SKFont(SKTypeface.FromStream(engine.GetManifestResourceStream(font)), 20);
    }
}
