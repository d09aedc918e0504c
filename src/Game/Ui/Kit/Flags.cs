// Countries' flags, each drawn from a few simple shapes.
using System.Globalization;

namespace Orvel.Ui.Kit;

/// <summary>
/// Flags are stored as strings of drawing commands, and `s_pictures` wraps each one in a `Picture`
/// whose callback paints it. The outer `Paint` prepares scale and clipping, and the inner one reads
/// the commands and draws them in order, later layers over earlier ones. `Of` only looks pictures
/// up and falls back to the globe.
/// </summary>
public static class Flags
{
    /// <summary>Code of the globe, which replaces any flag that isn't drawn here.</summary>
    public const string Default = "default";

    /// <summary>
    /// Commands use a grid of 30 x 20, whatever the size of the picture. `Unit` only sets the
    /// picture's own size, 120 x 80.
    /// </summary>
    private const float Width = 30, Height = 20, Unit = 4;

    /// <summary>
    /// The letters that commands may use as colours. A letter missing here makes the lookup throw
    /// when the flag is painted, not when the class is loaded.
    /// </summary>
    private static readonly Dictionary<char, Color> s_colors = new()
    {
        ['W'] = new(0xFFFFFFFF),
        ['K'] = new(0xFF1E1B26),
        ['R'] = new(0xFFDC2433),
        ['M'] = new(0xFF8E1B3A),
        ['O'] = new(0xFFFF8A24),
        ['Y'] = new(0xFFFFCE1F),
        ['G'] = new(0xFF129A4B),
        ['D'] = new(0xFF0A6640),
        ['L'] = new(0xFF5DB4EA),
        ['B'] = new(0xFF1459C4),
        ['N'] = new(0xFF15297A),
    };

    // Drawing commands for `Paint`: "h RWR" draws red, white and red horizontal stripes.
    private static readonly SortedDictionary<string, string> s_layers = new(StringComparer.Ordinal)
    {
        [Default] = "h B; disc L 15 10 7.5; line W .9 M7.5 10a7.5 7.5 0 1 0 15 0a7.5 7.5 0 1 0-15 0h15M15 2.5q-7.5 7.5 0 15q7.5-7.5 0-15M9 6h12M9 14h12",
        ["ae"] = "h GWK; fill R M0 0h8v20H0z",
        ["am"] = "h RBO",
        ["ar"] = "h LWL; disc Y 15 10 2.4",
        ["at"] = "h RWR",
        ["au"] = "h N; union N .5; star W 7.5 15 3; star W 22.5 3.6 1.5; star W 18.5 9 1.5; star W 26 7.6 1.5; star W 22.5 16.4 1.5",
        ["az"] = "h LRG; disc W 14 10 3; disc R 14.8 10 2.5; star W 17.6 10 1.6",
        ["ba"] = "h N; fill Y M9 0h16v20z; star W 8 3 1.4; star W 11.4 7.3 1.4; star W 14.8 11.6 1.4; star W 18.2 15.9 1.4",
        ["bd"] = "h D; disc R 13.5 10 6",
        ["be"] = "v KYR",
        ["bg"] = "h WGR",
        ["bh"] = "h R; fill W M0 0h7l4 2-4 2 4 2-4 2 4 2-4 2 4 2-4 2 4 2-4 2H0z",
        ["bo"] = "h RYG",
        ["br"] = "h G; fill Y M15 2l12.5 8L15 18 2.5 10z; disc N 15 10 4.8; line W .9 M10.7 8.6q5-.8 8.7 2.6",
        ["bw"] = "h LLLWKKKWLLL",
        ["ca"] = "v RWWR; fill R M15 3l1.4 2.8 1.4-.7-.7 4 1.7-1.5.4 1.2 1.8-.4-.6 2.4.8.6-3.2 2.6.3 1.2-2.9-.4v3h-.8v-3l-2.9.4.3-1.2-3.2-2.6.8-.6-.6-2.4 1.8.4.4-1.2 1.7 1.5-.7-4 1.4.7z",
        ["ch"] = "h R; line W 3.8 M15 4v12M9 10h12",
        ["ci"] = "v OWG",
        ["cl"] = "h WR; fill N M0 0h10v10H0z; star W 5 5.2 3",
        ["cm"] = "v DRY; star Y 15 10 3",
        ["cn"] = "h R; star Y 5 5.5 3.2; star Y 10 2.2 1.1; star Y 12 4.4 1.1; star Y 12 7.2 1.1; star Y 10 9.4 1.1",
        ["co"] = "h YYNR",
        ["cr"] = "h NWRRWN",
        ["cu"] = "h NWNWN; fill R M0 0l14 10L0 20z; star W 5 10 3",
        ["cz"] = "h WR; fill N M0 0l15 10L0 20z",
        ["de"] = "h KRY",
        ["dk"] = "h R; cross W 3",
        ["do"] = "v NR; fill R M0 10h15v10H0z; fill N M15 10h15v10H15z; line W 4 M15 0v20M0 10h30",
        ["dz"] = "v DW; line R 1.2 M18.6 7a4.6 4.6 0 1 0 0 6; star R 17 10 2.2",
        ["ee"] = "h BKW",
        ["eg"] = "h RWK; fill Y M15 7.4l2 1.2v4h-4v-4z",
        ["es"] = "h RYYR; fill R M7 7.5h4v3.5a2 2 0 0 1-4 0z",
        ["fi"] = "h W; cross B 5",
        ["fr"] = "v NWR",
        ["gb"] = "union N 1",
        ["ge"] = "h W; line R 4 M15 0v20M0 10h30; line R 1 M6.5 2v4m-2-2h4M23.5 2v4m-2-2h4M6.5 14v4m-2-2h4M23.5 14v4m-2-2h4",
        ["gh"] = "h RYD; star K 15 10.3 3.6",
        ["gr"] = "h BWBWBWBWB; fill B M0 0h11.1v11.1H0z; line W 2.2 M5.55 0v11.1M0 5.55h11.1",
        ["gt"] = "v LWL; line G .8 M13 7.6a3 3 0 1 0 4 0",
        ["hn"] = "h LWL; star L 15 10 1.1; star L 11 8.5 1.1; star L 11 11.7 1.1; star L 19 8.5 1.1; star L 19 11.7 1.1",
        ["hr"] = "h RWN; fill R M12 5.5h6v6a3 3 0 0 1-6 0z; fill W M14 5.5h2v2h-2zM12 7.5h2v2h-2zM16 7.5h2v2h-2zM14 9.5h2v2h-2zM12.3 11.5h1.7v2h-1.7zM16 11.5h1.7v2H16z",
        ["hu"] = "h RWG",
        ["id"] = "h RW",
        ["ie"] = "v GWO",
        ["il"] = "h W; line B 3 M0 3.4h30M0 16.6h30; line B .7 M15 6.2l3.3 5.7h-6.6zM15 13.8l3.3-5.7h-6.6z",
        ["in"] = "h OWG; disc N 15 10 2.8; disc W 15 10 2.3; line N .35 M12.5 10h5M15 7.5v5M13.2 8.2l3.6 3.6m0-3.6l-3.6 3.6",
        ["is"] = "h N; cross W 4.6; cross R 2.3",
        ["it"] = "v GWR",
        ["jm"] = "h G; fill K M0 0l30 20V0L0 20z; line Y 3.2 M0 0l30 20M30 0L0 20",
        ["jo"] = "h KWD; fill R M0 0l15 10L0 20z; star W 5 10 1.7",
        ["jp"] = "h W; disc R 15 10 6",
        ["kr"] = "h W; disc B 15 10 5; fill R M10 10a5 5 0 0 1 10 0a2.5 2.5 0 0 0-5 0a2.5 2.5 0 0 1-5 0z; line K .8 M4 5.5l2.5-3.5m-1.4 4.3l2.5-3.5m-1.4 4.3l2.5-3.5M26 5.5l-2.5-3.5m1.4 4.3l-2.5-3.5m1.4 4.3l-2.5-3.5M4 14.5l2.5 3.5m-1.4-4.3l2.5 3.5m-1.4-4.3l2.5 3.5M26 14.5l-2.5 3.5m1.4-4.3l-2.5 3.5m1.4-4.3l-2.5 3.5",
        ["kw"] = "h GWR; fill K M0 0l7.5 6.67v6.66L0 20z",
        ["la"] = "h RNNR; disc W 15 10 4",
        ["lt"] = "h YDR",
        ["lu"] = "h RWL",
        ["lv"] = "h MMWMM",
        ["ma"] = "h R; line D .9 M15 5l3 9-7.7-5.6h9.4L12 14z",
        ["mg"] = "h RG; fill W M0 0h10v20H0z",
        ["ml"] = "v GYR",
        ["mm"] = "h YGR; star W 15 10.6 7",
        ["mu"] = "h RNYG",
        ["mx"] = "v DWR; disc M 15 9.4 1.9; line G .8 M12 10a3 3 0 0 0 6 0",
        ["my"] = "h RWRWRWRWRWRWRW; fill N M0 0h15v11.43H0z; disc Y 6 5.7 4; disc N 7.2 5.7 3.5; star Y 10.4 5.9 2.9",
        ["ne"] = "h OWG; disc O 15 10 2.6",
        ["ng"] = "v GWG",
        ["nl"] = "h RWB",
        ["no"] = "h R; cross W 5; cross N 2.5",
        ["nz"] = "h N; union N .5; star W 22.5 4 2; star R 22.5 4 1.2; star W 18.6 9 2; star R 18.6 9 1.2; star W 26 8 2; star R 26 8 1.2; star W 22.5 16 2.2; star R 22.5 16 1.4",
        ["pa"] = "h W; fill R M15 0h15v10H15z; fill N M0 10h15v10H0z; star N 7.5 5.2 2.8; star R 22.5 15.2 2.8",
        ["pe"] = "v RWR",
        ["ph"] = "h BR; fill W M0 0l15 10L0 20z; disc Y 5.2 10 2.5; star Y 1.8 3.4 1.2; star Y 1.8 16.6 1.2; star Y 11.5 10 1.2",
        ["pk"] = "v WDDD; disc W 18.5 10 6; disc D 20.2 8.5 5.4; star W 21.6 7.4 2.2",
        ["pl"] = "h WR",
        ["pr"] = "h RWRWR; fill B M0 0l14 10L0 20z; star W 5 10 3",
        ["pt"] = "v DDRRR; disc Y 12 10 4.4; fill R M9.6 7h4.8v4a2.4 2.4 0 0 1-4.8 0z; fill W M10.8 8.2h2.4v2.7a1.2 1.2 0 0 1-2.4 0z",
        ["qa"] = "h M; fill W M0 0h8l3 1.11-3 1.11 3 1.11-3 1.11 3 1.11-3 1.11 3 1.11-3 1.11 3 1.12-3 1.11 3 1.11-3 1.11 3 1.11-3 1.11 3 1.11-3 1.11 3 1.11-3 1.12H0z",
        ["ro"] = "v NYR",
        ["ru"] = "h WBR",
        ["se"] = "h B; cross Y 4",
        ["sg"] = "h RW; disc W 6 5 3.6; disc R 7.6 5 3.5; star W 8.4 2.8 .9; star W 6.5 4.3 .9; star W 10.3 4.3 .9; star W 7.2 6.6 .9; star W 9.6 6.6 .9",
        ["si"] = "h WBR; fill R M5.4 3h5.2v4.4q0 2-2.6 3q-2.6-1-2.6-3z; fill B M5.8 3h4.4v4.4q0 1.7-2.2 2.5q-2.2-.8-2.2-2.5z; fill W M6 7.8l1-1.4.400.5L8 5.4l.6 1.5.4-.5 1 1.4L8 9z",
        ["sk"] = "h WBR; fill W M5 4.6h8v6q0 3.4-4 5q-4-1.6-4-5z; fill R M5.5 5.1h7v5.5q0 3-3.5 4.4q-3.5-1.4-3.5-4.4z; line W .9 M9 6v7M7.4 7.8h3.2M6.8 9.8h4.4; fill B M6.2 12.8q2.8-2 5.6 0L9 15z",
        ["sn"] = "v GYR; star G 15 10.3 3.4",
        ["so"] = "h L; star W 15 10.4 5.4",
        ["th"] = "h RWNNWR",
        ["tn"] = "h R; disc W 15 10 5; disc R 15 10 3.8; disc W 16 10 3; star R 16 10 2.2",
        ["tr"] = "h R; disc W 11 10 5; disc R 12.3 10 4; star W 17 10 2.5",
        ["tt"] = "h R; line W 8 M0-3l30 26; line K 5.6 M0-3l30 26",
        ["tz"] = "h G; fill L M30 0v20H0z; line Y 8 M0 20L30 0; line K 5.4 M0 20L30 0",
        ["ua"] = "h BY",
        ["us"] = "h RWRWRWRWRWRWR; fill N M0 0h13v10.77H0z; star W 2.3 2 1; star W 6.5 2 1; star W 10.7 2 1; star W 4.4 3.8 1; star W 8.6 3.8 1; star W 2.3 5.5 1; star W 6.5 5.5 1; star W 10.7 5.5 1; star W 4.4 7.2 1; star W 8.6 7.2 1; star W 2.3 9 1; star W 6.5 9 1; star W 10.7 9 1",
        ["uy"] = "h WBWBWBWBW; fill W M0 0h11.1v11.1H0z; disc Y 5.5 5.5 3.4",
        ["ve"] = "h YNR; star W 10 11.8 .9; star W 11.6 9.8 .9; star W 13.8 8.6 .9; star W 16.2 8.6 .9; star W 18.4 9.8 .9; star W 20 11.8 .9",
        ["vn"] = "h R; star Y 15 10.4 6",
        ["za"] = "h RN; line W 6.6 M0 0l15 10h15M0 20l15-10; line D 4 M0 0l15 10h15M0 20l15-10; fill Y M0 2.4L11.4 10 0 17.6z; fill K M0 4l9 6-9 6z",
    };

    /// <summary>
    /// Must stay below `s_layers`, because static fields are initialised in the order they are
    /// written. The entry for `Default` has to exist, since `Of` indexes it directly for a null or
    /// unknown code.
    /// </summary>
    private static readonly Dictionary<string, Picture> s_pictures = s_layers.ToDictionary(
        static flag => flag.Key,
        static flag => Picture.From(Width * Unit, Height * Unit, (canvas, width, height) => Paint(canvas, width, height, flag.Value), $"flag-{flag.Key}"));

    /// <summary>The sorted codes of all flags: countries in lower case, and <see cref="Default"/> for a globe.</summary>
    public static IReadOnlyCollection<string> Codes => s_layers.Keys;

    /// <summary>A country's flag, 120 x 80; the code may be in either case.</summary>
    public static Picture Of(string? countryCode) => s_pictures.GetValueOrDefault(countryCode?.ToLowerInvariant() ?? Default) ?? s_pictures[Default];

    private static void Paint(SKCanvas canvas, float width, float height, string layers)
    {
        // Given in grid units, so it fits only after the canvas has been scaled; at 120 x 80 the
        // scale is 4 both ways.
        using var cloth = new SKRoundRect(new SKRect(0, 0, Width, Height), 2.5f);
        canvas.Scale(width / Width, height / Height);
        // Layers may run past the edge, as some diagonal lines start at a height of -3. The clip
        // cuts them off and rounds the corners as well.
        canvas.ClipRoundRect(cloth, antialias: true);
        Paint(canvas, layers);
        // Drawn last to lie over all layers. The clip still applies and removes the outer half of
        // the stroke, so 0.6 of the 1.2 remains, which is 2.4 in a picture of 120 x 80.
        using var hem = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 1.2f, Color = Look.Night.WithAlpha(0x50) };
        canvas.DrawRoundRect(cloth, hem);
    }

    private static void Paint(SKCanvas canvas, string layers)
    {
        foreach (string[] layer in layers.Split("; ").Select(static layer => layer.Split(' ')))
        {
            // The colour is looked up for every command, even for stripes and "union", which don't
            // use this paint. Their second word must therefore start with a known letter too, as
            // the N in "union N .5" does.
            using var paint = new SKPaint { IsAntialias = true, Color = s_colors[layer[1][0]], IsStroke = layer[0] is "line" or "cross" };
            // Only "line" and "cross" have a width as their third word. For "fill" that word is
            // already path data, which would fail to parse as a number.
            paint.StrokeWidth = paint.IsStroke ? Number(2) : 0;
            switch (layer[0])
            {
                // Stripes get the whole word, one letter for each stripe, instead of the paint
                // with its single colour.
                case "h" or "v": PaintStripes(canvas, layer[1], isUpright: layer[0] == "v"); break;
                case "disc": canvas.DrawCircle(Number(2), Number(3), Number(4), paint); break;
                case "star": PaintStar(canvas, paint, Number(2), Number(3), Number(4)); break;
                // The upright bar is at 11 rather than 15, left of the centre. Two crosses on top
                // of each other make an edged one: widths 5 and 2.5 leave 1.25 of the lower colour
                // on each side.
                case "cross": PaintPath(canvas, paint, ["M11 0v20M0 10h30"]); break;
                case "union": PaintUnion(canvas, Number(2)); break;
                // Handles "fill" and "line". The path data starts at the third word for a fill and
                // at the fourth for a line, after its width.
                default: PaintPath(canvas, paint, layer[(paint.IsStroke ? 3 : 2)..]); break;
            }

            // The invariant culture makes ".9" parse the same on devices whose language uses a
            // decimal comma.
            float Number(int index) => float.Parse(layer[index], CultureInfo.InvariantCulture);
        }
    }

    // Paints each stripe up to the flag's far edge, underneath the next stripes, so that no gaps show.
    private static void PaintStripes(SKCanvas canvas, string colors, bool isUpright)
    {
        // The stripes share the flag equally, so a repeated letter makes a wider one: "RYYR" has
        // stripes of 5, which gives a yellow band from 5 to 15. A single letter fills the whole
        // flag.
        for (int i = 0; i < colors.Length; i++)
            canvas.Box(new SKRect(isUpright ? Width * i / colors.Length : 0, isUpright ? 0 : Height * i / colors.Length, Width, Height), s_colors[colors[i]]);
    }

    /// <summary>
    /// Places ten corners 36 degrees apart, alternating between the full radius and 0.4 of it,
    /// which makes five points. Corner 0 is straight above the centre, because y grows downwards
    /// and the cosine is subtracted. For "star Y 15 10 3", corner 0 is at (15, 7) and corner 1,
    /// with a reach of 1.2, at about (15.7, 9.0).
    /// </summary>
    private static void PaintStar(SKCanvas canvas, SKPaint paint, float x, float y, float radius)
    {
        canvas.DrawPolygon(paint, [.. Enumerable.Range(0, 10).Select(corner =>
        {
            (float sin, float cos) = MathF.SinCos(corner * MathF.PI / 5);
            float reach = corner % 2 == 0 ? radius : 0.4f * radius;
            return (x + reach * sin, y - reach * cos);
        })]);
    }

    /// <summary>
    /// Path data may contain spaces and was split along with the other words, so it is joined again
    /// before parsing. Whether the path is filled or stroked depends on the paint.
    /// </summary>
    private static void PaintPath(SKCanvas canvas, SKPaint paint, string[] words)
    {
        using SKPath path = SKPath.ParseSvgPathData(string.Join(' ', words));
        canvas.DrawPath(path, paint);
    }

    /// <summary>
    /// Paints the crosses from the top left corner at the given scale: 1 covers the flag, .5 only
    /// its upper left quarter of 15 x 10.
    /// </summary>
    private static void PaintUnion(SKCanvas canvas, float scale)
    {
        // Scale and clip must be undone afterwards, or the stars that follow in the same flag
        // would shrink and be cut off.
        canvas.Save();
        canvas.Scale(scale);
        // Set after scaling, so it limits the drawing to the reduced area; the thick diagonals
        // would otherwise stick out at its corners.
        canvas.ClipRect(new SKRect(0, 0, Width, Height), antialias: true);
        // Runs through the same command reader, and ends there because the string has no "union"
        // of its own. The order matters: the white upright cross has to cover the diagonals, and
        // the red one, 4 wide on 6.6, leaves a white edge of 1.3 on each side.
        Paint(canvas, "h N; line W 4 M0 0l30 20M30 0L0 20; line R 1.4 M0 0l30 20M30 0L0 20; line W 6.6 M15 0v20M0 10h30; line R 4 M15 0v20M0 10h30");
        canvas.Restore();
    }
}
