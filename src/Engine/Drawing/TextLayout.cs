// Places the parts of a text in lines and keeps them ready to draw.
using System.Runtime.InteropServices;

namespace Orvel.Engine.Drawing;

internal sealed class TextLayout : IDisposable
{
    // Inline pictures are a little higher than the capitals, like the gem beside an amount.
    private const float PictureHeight = 1.1f, PictureGap = 0.16f;

    private static readonly SKTextBlobBuilder s_builder = new();

    private readonly List<TextPart> _parts = [];
    private readonly List<Item> _items = [];
    private readonly List<float> _lines = [];
    private readonly List<Run> _runs = [];
    private readonly List<ushort> _ids = [];
    private readonly List<SKPoint> _points = [];

    // The line that is being filled: its room, where the next item comes, where its letters end, its first item, and the one before which it may be broken.
    private float _room, _x, _ink;
    private int _lineStart, _breakAt;

    public IReadOnlyList<float> LineWidths => _lines;
    public List<Run> Runs => _runs;
    public float Width { get; private set; }
    public int Characters { get; private set; }

    public void Read(string text, bool isPlain) => TextParts.Read(text, _parts, isPlain);

    /// <summary>Sets the items into lines no wider than this; infinity for no wrapping.</summary>
    public void Place(FontFace face, float size, float spacing, float width)
    {
        _items.Clear();
        _lines.Clear();
        Characters = 0;
        _room = width;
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
                    // An amount that follows its gem without a blank would touch it.
                    bool isTextClose = index + 1 < _parts.Count && _parts[index + 1] is { Kind: TextPartKind.Text, Text: [not ' ', ..] };
                    AddPicture(part, scale, isTextClose ? PictureGap * scale : 0);
                    break;
                default:
                    AddText(face, part, scale, spacing);
                    break;
            }
        }
        EndLine();
        Width = 0;
        foreach (float line in _lines)
            Width = Math.Max(Width, line);
    }

    /// <summary>Makes what is drawn: glyphs of one line and style in one run.</summary>
    public void Build(FontFace face, float spacing, int visible)
    {
        ClearRuns();
        for (int i = 0; i < _items.Count; i++)
        {
            Item item = _items[i];
            if (item.First >= visible)
                break;
            if (item.Picture != null)
            {
                _runs.Add(new Run { Picture = item.Picture, Line = item.Line, X = item.X, Size = item.Size, Width = item.Ink });
                continue;
            }
            Collect(item, spacing, visible);
            bool goesOn = i + 1 < _items.Count && _items[i + 1] is var next && next.Picture == null && next.Line == item.Line
                && next.Size == item.Size && next.Color == item.Color && next.First < visible;
            if (goesOn || _ids.Count == 0)
                continue;
            s_builder.AddPositionedRun(CollectionsMarshal.AsSpan(_ids), face.Sized(item.Size), CollectionsMarshal.AsSpan(_points));
            _runs.Add(new Run { Text = s_builder.Build(), Line = item.Line, Color = item.Color });
            _ids.Clear();
            _points.Clear();
        }
    }

    public void Dispose() => ClearRuns();

    private void AddPicture(in TextPart part, float scale, float gap)
    {
        Picture picture = Picture.Named(part.Text);
        float height = PictureHeight * scale, across = height * picture.Size.X / Math.Max(1, picture.Size.Y);
        Add(new Item { Picture = picture, Size = scale, Width = across + gap, Ink = across, Count = 1, Color = part.Color });
    }

    // Word by word, each with the blanks behind it, where lines may be broken.
    private void AddText(FontFace face, in TextPart part, float scale, float spacing)
    {
        if (float.IsPositiveInfinity(_room))
        {
            Add(Word(face, part.Text, scale, spacing, part.Color));
            return;
        }
        for (int from = 0; from < part.Text.Length;)
        {
            int to = from;
            while (to < part.Text.Length && part.Text[to] != ' ')
                to++;
            while (to < part.Text.Length && part.Text[to] == ' ')
                to++;
            Add(Word(face, part.Text[from..to], scale, spacing, part.Color));
            if (part.Text[to - 1] == ' ')
                _breakAt = _items.Count;
            from = to;
        }
    }

    private static Item Word(FontFace face, string text, float scale, float spacing, Color? color)
    {
        Glyphs glyphs = face.Shape(text);
        string trimmed = text.TrimEnd(' ');
        float full = glyphs.Width * scale + spacing * text.Length;
        float seen = trimmed.Length == text.Length ? full - spacing : face.Shape(trimmed).Width * scale + spacing * Math.Max(0, trimmed.Length - 1);
        return new Item { Glyphs = glyphs, Size = scale, Width = full, Ink = seen, Count = text.Length, Color = color };
    }

    private void Add(Item item)
    {
        if (_x + item.Ink > _room + 0.5f && _breakAt > _lineStart && _breakAt <= _items.Count)
            BreakLine();
        item.X = _x;
        item.Line = _lines.Count;
        item.First = Characters;
        Characters += item.Count;
        _items.Add(item);
        _ink = _x + item.Ink;
        _x += item.Width;
    }

    // What stands behind the last space goes on in the next line.
    private void BreakLine()
    {
        int moved = _breakAt;
        float shift = moved < _items.Count ? _items[moved].X : _x;
        Item last = _items[moved - 1];
        _lines.Add(last.X + last.Ink);
        foreach (ref Item one in CollectionsMarshal.AsSpan(_items)[moved..])
        {
            one.X -= shift;
            one.Line = _lines.Count;
        }
        _x -= shift;
        _lineStart = moved;
        _breakAt = -1;
    }

    private void EndLine()
    {
        _lines.Add(_x == 0 ? 0 : _ink);
        BeginLine();
    }

    private void BeginLine()
    {
        _x = _ink = 0;
        _lineStart = _items.Count;
        _breakAt = -1;
    }

    private void Collect(in Item item, float spacing, int visible)
    {
        foreach (Glyph glyph in item.Glyphs.All)
        {
            if (item.First + glyph.Character >= visible)
                continue;
            _ids.Add(glyph.Id);
            _points.Add(new SKPoint(item.X + glyph.Place.X * item.Size + spacing * glyph.Character, glyph.Place.Y * item.Size));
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

    /// <summary>Glyphs of one style, or a picture, in one line.</summary>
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
        public float Size, X, Width, Ink;
        public int Line, First, Count;
        public Color? Color;
    }
}
