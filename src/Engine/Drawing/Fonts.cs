// The game's typeface in its three weights, and words shaped with it.
using HarfBuzzSharp;
using HarfFont = HarfBuzzSharp.Font;

namespace Orvel.Engine.Drawing;

/// <summary>A shaped piece of text for a size of 1; scaled to any other.</summary>
internal sealed class Glyphs
{
    public required ushort[] Ids { get; init; }
    public required Vector2[] Offsets { get; init; }

    /// <summary>The pen before each glyph.</summary>
    public required float[] Pens { get; init; }

    /// <summary>The index of the character that each glyph begins with.</summary>
    public required int[] Characters { get; init; }

    public required float Width { get; init; }
}

internal sealed class FontFace
{
    private const int Known = 4000;

    private static readonly FontFace?[] s_faces = new FontFace?[3];

    private readonly HarfFont _shaper;
    private readonly SKFont _font;
    private readonly int _unitsPerEm;
    private readonly Dictionary<string, Glyphs> _glyphs = [];

    private FontFace(string file)
    {
        using Stream stream = typeof(FontFace).Assembly.GetManifestResourceStream("Fonts/" + file)!;
        using SKData data = SKData.Create(stream);
        using Blob blob = new(data.Data, (int)data.Size, MemoryMode.Duplicate);
        using Face face = new(blob, 0);
        _unitsPerEm = face.UnitsPerEm;
        _shaper = new HarfFont(face);
        _shaper.SetScale(_unitsPerEm, _unitsPerEm);
        _shaper.SetFunctionsOpenType();
        _font = new SKFont(SKTypeface.FromData(data)) { Subpixel = true, Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None };
        CapHeight = Sized(1000).Metrics.CapHeight / 1000;
    }

    /// <summary>The height of capitals and digits, as a part of the size.</summary>
    public float CapHeight { get; }

    public static FontFace Of(int weight)
    {
        int at = weight >= 800 ? 2 : weight >= 700 ? 1 : 0;
        return s_faces[at] ??= new FontFace(at switch { 2 => "Baloo2_800ExtraBold.ttf", 1 => "Baloo2_700Bold.ttf", _ => "Baloo2_600SemiBold.ttf" });
    }

    /// <summary>The one font of this face; it keeps the size until the next call.</summary>
    public SKFont Sized(float size)
    {
        _font.Size = size;
        return _font;
    }

    public Glyphs Shape(string text)
    {
        if (_glyphs.TryGetValue(text, out Glyphs? known))
            return known;
        if (_glyphs.Count >= Known)
            _glyphs.Clear();
        using var buffer = new HarfBuzzSharp.Buffer();
        buffer.AddUtf16(text);
        buffer.GuessSegmentProperties();
        _shaper.Shape(buffer);
        ReadOnlySpan<GlyphInfo> infos = buffer.GetGlyphInfoSpan();
        ReadOnlySpan<GlyphPosition> positions = buffer.GetGlyphPositionSpan();
        var ids = new ushort[infos.Length];
        var offsets = new Vector2[infos.Length];
        var pens = new float[infos.Length];
        var characters = new int[infos.Length];
        float pen = 0;
        for (int i = 0; i < infos.Length; i++)
        {
            ids[i] = (ushort)infos[i].Codepoint;
            characters[i] = (int)infos[i].Cluster;
            offsets[i] = new Vector2(positions[i].XOffset, -positions[i].YOffset) / _unitsPerEm;
            pens[i] = pen;
            pen += (float)positions[i].XAdvance / _unitsPerEm;
        }
        return _glyphs[text] = new Glyphs { Ids = ids, Offsets = offsets, Pens = pens, Characters = characters, Width = pen };
    }
}
