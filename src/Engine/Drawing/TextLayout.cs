// Arranges the words and inline pictures of a label in lines, and prepares them for drawing.
using System.Runtime.InteropServices;

namespace Orvel.Engine.Drawing;

/// <summary>
/// Turns label text into runs that can be drawn, in three steps that must come in this order: Parse
/// fills _parts, Place measures them into _items with a line and an x position, and Build makes
/// _runs from the items. Build can be repeated alone with another number of visible characters, but
/// needs the face and spacing given to Place, since the items keep that face's glyphs. The layout
/// owns the text blobs in its runs; the next Build or Dispose frees them.
/// </summary>
internal sealed class TextLayout : IDisposable
{
    // Height of an inline picture and the gap after it, relative to the font size.
    private const float PictureHeight = 1.1f, PictureGap = 0.16f;

    /// <summary>
    /// Shared by all layouts, so calls of Build on different threads mustn't overlap.
    /// </summary>
    private static readonly SKTextBlobBuilder s_builder = new();

    private readonly List<TextPart> _parts = [];
    private readonly List<Item> _items = [];
    /// <summary>
    /// Widths of the finished lines; the count is therefore the index of the line being filled.
    /// </summary>
    private readonly List<float> _lines = [];
    private readonly List<Run> _runs = [];
    private readonly List<ushort> _ids = [];
    private readonly List<SKPoint> _points = [];

    // The line being filled; its visible width leaves out trailing spaces.
    private float _maxWidth, _nextX, _visibleWidth;

    // Indexes in _items; the line can break before _breakIndex.
    private int _lineStart, _breakIndex;

    public IReadOnlyList<float> LineWidths => _lines;
    public List<Run> Runs => _runs;
    public float Width { get; private set; }
    /// <summary>
    /// Counts spaces, and a picture as one, but not line breaks; passing this number to Build shows
    /// the whole text.
    /// </summary>
    public int Characters { get; private set; }

    public void Parse(string text, bool isPlain) => TextParts.Parse(text, _parts, isPlain);

    /// <summary>Arranges the text in lines.</summary>
    /// <param name="maxWidth">In canvas units; infinity for no wrapping.</param>
    public void Place(FontFace face, float size, float spacing, float maxWidth)
    {
        _items.Clear();
        _lines.Clear();
        Characters = 0;
        _maxWidth = maxWidth;
        BeginLine();
        for (int index = 0; index < _parts.Count; index++)
        {
            TextPart part = _parts[index];
            float scale = size * part.Scale;
            switch (part.Kind)
            {
                case TextPartKind.Break:
                    EndLine();
                    break;
                case TextPartKind.Picture:
                    // Text that directly follows a picture, without a space, would touch it: add a gap.
                    bool isTextClose = index + 1 < _parts.Count && _parts[index + 1] is { Kind: TextPartKind.Text, Text: [not ' ', ..] };
                    AddPicture(part, scale, gap: isTextClose ? PictureGap * scale : 0);
                    break;
                default:
                    AddText(face, part, scale, spacing);
                    break;
            }
        }
        // The last line has no break part to end it. An empty text thus still gets one line, of
        // width 0.
        EndLine();
        Width = 0;
        foreach (float line in _lines)
            Width = Math.Max(Width, line);
    }

    /// <summary>Prepares the visible characters for drawing, grouped by line and style.</summary>
    public void Build(FontFace face, float spacing, int visibleCharacters)
    {
        ClearRuns();
        for (int i = 0; i < _items.Count; i++)
        {
            Item item = _items[i];
            if (item.First >= visibleCharacters)
                break;
            if (item.Picture != null)
            {
                _runs.Add(new Run { Picture = item.Picture, Line = item.Line, X = item.X, Size = item.Size, Width = item.VisibleWidth });
                continue;
            }
            AddGlyphs(item, spacing, visibleCharacters);
            // Neighbouring words of one style are collected in _ids and _points and become one
            // blob. The run must end here if the next item is hidden, because the loop then stops
            // and the collected glyphs would be lost.
            bool isContinued = i + 1 < _items.Count && _items[i + 1].First < visibleCharacters && CanShareRun(item, _items[i + 1]);
            if (isContinued || _ids.Count == 0)
                continue;
            s_builder.AddPositionedRun(CollectionsMarshal.AsSpan(_ids), face.Sized(item.Size), CollectionsMarshal.AsSpan(_points));
            _runs.Add(new Run { Text = s_builder.Build(), Line = item.Line, Color = item.Color });
            _ids.Clear();
            _points.Clear();
        }
    }

    public void Dispose() => ClearRuns();

    private static bool CanShareRun(in Item item, in Item next) =>
        next.Picture == null && next.Line == item.Line && next.Size == item.Size && next.Color == item.Color;

    private void AddPicture(in TextPart part, float scale, float gap)
    {
        Picture picture = Picture.Named(part.Text);
        float height = PictureHeight * scale;
        // At a scale of 40, a 64 x 32 picture becomes 44 high and 88 wide. Max avoids a division
        // by zero.
        float width = height * picture.Size.X / Math.Max(1, picture.Size.Y);
        Add(new Item { Picture = picture, Size = scale, Width = width + gap, VisibleWidth = width, Count = 1, Color = part.Color });
    }

    // Adds the text word by word, so that a line can break between words.
    private void AddText(FontFace face, in TextPart part, float scale, float spacing)
    {
        if (float.IsPositiveInfinity(_maxWidth))
        {
            Add(CreateWord(face, part.Text, scale, spacing, part.Color));
            return;
        }
        for (int start = 0; start < part.Text.Length;)
        {
            // A word takes its trailing spaces along: "Hello big world" becomes "Hello ", "big "
            // and "world". Spaces at the start of a part form a word of their own.
            int end = start;
            while (end < part.Text.Length && part.Text[end] != ' ')
                end++;
            while (end < part.Text.Length && part.Text[end] == ' ')
                end++;
            Add(CreateWord(face, part.Text[start..end], scale, spacing, part.Color));
            // Only a space allows a break, before the item that comes next. A word split by a
            // colour tag, or a picture right after a letter, thus stays in one piece.
            if (part.Text[end - 1] == ' ')
                _breakIndex = _items.Count;
            start = end;
        }
    }

    private static Item CreateWord(FontFace face, string text, float scale, float spacing, Color? color)
    {
        Glyphs glyphs = face.Shape(text);
        string trimmed = text.TrimEnd(' ');
        // Spacing follows each character, but the visible width leaves out the one after the last:
        // with a spacing of 2, "big " gets 8 in its width and 4 in its visible width.
        float width = glyphs.Width * scale + spacing * text.Length;
        float visibleWidth = trimmed.Length == text.Length
            ? width - spacing
            : face.Shape(trimmed).Width * scale + spacing * Math.Max(0, trimmed.Length - 1);
        return new Item { Glyphs = glyphs, Size = scale, Width = width, VisibleWidth = visibleWidth, Count = text.Length, Color = color };
    }

    private void Add(Item item)
    {
        // Half a unit of tolerance absorbs rounding: with a limit of 300, a line may reach 300.5.
        // Without an earlier space to break after, a long word stays and sticks out.
        if (_nextX + item.VisibleWidth > _maxWidth + 0.5f && _breakIndex > _lineStart && _breakIndex <= _items.Count)
            BreakLine();
        item.X = _nextX;
        item.Line = _lines.Count;
        item.First = Characters;
        Characters += item.Count;
        _items.Add(item);
        _visibleWidth = _nextX + item.VisibleWidth;
        _nextX += item.Width;
    }

    // Moves everything after the last space to a new line.
    private void BreakLine()
    {
        int first = _breakIndex;
        // Say "big " is 80 wide, "won" is 50 and "der" doesn't fit: "won" moves from 80 to 0, and
        // _nextX falls from 130 to 50. With nothing to move, the shift is _nextX itself, so the
        // new line starts at 0.
        float shift = first < _items.Count ? _items[first].X : _nextX;
        Item last = _items[first - 1];
        _lines.Add(last.X + last.VisibleWidth);
        foreach (ref Item moved in CollectionsMarshal.AsSpan(_items)[first..])
        {
            moved.X -= shift;
            moved.Line = _lines.Count;
        }
        _nextX -= shift;
        _lineStart = first;
        _breakIndex = -1;
    }

    private void EndLine()
    {
        // Text without characters has a visible width of minus the spacing; a line with nothing
        // else counts as 0.
        _lines.Add(_nextX == 0 ? 0 : _visibleWidth);
        BeginLine();
    }

    private void BeginLine()
    {
        _nextX = _visibleWidth = 0;
        _lineStart = _items.Count;
        _breakIndex = -1;
    }

    private void AddGlyphs(in Item item, float spacing, int visibleCharacters)
    {
        foreach (Glyph glyph in item.Glyphs.All)
        {
            // Skips rather than stops, so the glyphs needn't be in the order of their characters.
            if (item.First + glyph.Character >= visibleCharacters)
                continue;
            _ids.Add(glyph.Id);
            // Spacing goes by character, not by glyph, to match the widths from CreateWord even
            // where one glyph stands for several characters.
            float x = item.X + glyph.Position.X * item.Size + spacing * glyph.Character;
            _points.Add(new SKPoint(x, glyph.Position.Y * item.Size));
        }
    }

    private void ClearRuns()
    {
        foreach (Run run in _runs)
            run.Text?.Dispose();
        _runs.Clear();
        _ids.Clear();
        _points.Clear();
    }

    /// <summary>An inline picture, or text of one style within one line.</summary>
    public sealed class Run
    {
        public SKTextBlob? Text { get; init; }
        public Picture? Picture { get; init; }
        public int Line { get; init; }
        public Color? Color { get; init; }
        public float X { get; init; }
        public float Size { get; init; }
        public float Width { get; init; }
        public RasterSlot Slot;
    }

    private struct Item
    {
        public Glyphs Glyphs;
        public Picture? Picture;
        public float Size, X, Width, VisibleWidth;
        public int Line, First, Count;
        public Color? Color;
    }
}
