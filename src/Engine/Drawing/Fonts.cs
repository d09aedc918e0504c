// Turns text into positioned glyphs of the game's typeface.
using HarfBuzzSharp;
using HarfFont = HarfBuzzSharp.Font;

namespace Orvel.Engine.Drawing;

/// <summary>The glyphs of a text at font size 1: multiply positions and width by the actual size.</summary>
internal readonly record struct Glyphs(Glyph[] All, float Width);

/// <param name="Character">Index of the glyph's first character in the text.</param>
internal readonly record struct Glyph(ushort Id, Vector2 Position, int Character);

/// <summary>
/// Loads each face on first request and keeps it in a static slot. Shaping reuses one buffer and
/// one font per face, so calls on a face must not overlap.
/// </summary>
internal sealed class FontFace
{
    private const int MaxCachedTexts = 4000;

    private static readonly FontFace?[] s_faces = new FontFace?[3];

    private readonly HarfFont _shaper;
    private readonly HarfBuzzSharp.Buffer _buffer = new();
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
        // Makes HarfBuzz report positions in the font's own units, which Shape divides by
        // _unitsPerEm to get size 1.
        _shaper.SetScale(_unitsPerEm, _unitsPerEm);
        _shaper.SetFunctionsOpenType();
        _font = new SKFont(SKTypeface.FromData(data)) { Subpixel = true, Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None };
        // Measures at size 1000 and scales down to a ratio. This leaves the font at 1000, so set a
        // size through Sized before drawing.
        CapHeight = Sized(1000).Metrics.CapHeight / 1000;
    }

    /// <summary>Height of capitals and digits, relative to the font size.</summary>
    public float CapHeight { get; }

    public SKTypeface Typeface => _font.Typeface;

    public static FontFace Of(int weight)
    {
        // A weight between two faces takes the lighter one: 750 gives index 1, and anything below
        // 700 gives 0.
        int index = weight switch
        {
            >= 800 => 2,
            >= 700 => 1,
            _ => 0,
        };
        string file = index switch
        {
            2 => "Baloo2_800ExtraBold.ttf",
            1 => "Baloo2_700Bold.ttf",
            _ => "Baloo2_600SemiBold.ttf",
        };
        return s_faces[index] ??= new FontFace(file);
    }

    /// <summary>Returns a shared font, so use it before the next call changes its size.</summary>
    public SKFont Sized(float size)
    {
        _font.Size = size;
        return _font;
    }

    public Glyphs Shape(string text)
    {
        // Equal texts get the same glyph array, so callers must not write to it.
        if (_glyphs.TryGetValue(text, out Glyphs known))
            return known;
        // A full cache is emptied as a whole. Results handed out earlier stay valid because they
        // hold their own arrays.
        if (_glyphs.Count >= MaxCachedTexts)
            _glyphs.Clear();
        _buffer.ClearContents();
        _buffer.AddUtf16(text);
        // Sets direction, script and language from the text, which shaping needs and ClearContents
        // has reset.
        _buffer.GuessSegmentProperties();
        _shaper.Shape(_buffer);
        ReadOnlySpan<GlyphInfo> infos = _buffer.GetGlyphInfoSpan();
        ReadOnlySpan<GlyphPosition> positions = _buffer.GetGlyphPositionSpan();
        var glyphs = new Glyph[infos.Length];
        float pen = 0;
        for (int i = 0; i < infos.Length; i++)
        {
            // Offsets move a single glyph without moving the pen. Y is negated because HarfBuzz
            // counts upwards and Skia downwards.
            var position = new Vector2(pen + positions[i].XOffset, -positions[i].YOffset);
            // After shaping, Codepoint holds a glyph index, not a character. Cluster is a UTF-16
            // index, and a ligature has one glyph for several characters.
            glyphs[i] = new Glyph((ushort)infos[i].Codepoint, position / _unitsPerEm, (int)infos[i].Cluster);
            pen += positions[i].XAdvance;
        }
        // With 1000 units per em and advances of 500 and 300, the second glyph starts at 0.5 and
        // the width is 0.8.
        return _glyphs[text] = new Glyphs(glyphs, pen / _unitsPerEm);
    }
}
