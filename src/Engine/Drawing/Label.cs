// Text in the game's typeface, with optional effects and inline pictures.
namespace Orvel.Engine.Drawing;

/// <summary>
/// The order matters: BlockTop divides the value by 3 to get the row and LineStart takes the
/// remainder as the column. Right is 5, which gives row 1 (middle) and column 2 (right).
/// </summary>
public enum Align { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }

/// <summary>
/// Works lazily in three stages: Parse reads the text, Place chooses the font size and breaks the
/// lines, and Build makes the runs that Paint draws. Each stage has a flag, and a setter clears the
/// flag of the earliest stage it affects; running a stage clears the flag of the next. Members that
/// read sizes from _layout must call Place or Parse first.
/// </summary>
public sealed class Label : Graphic, IPreferredSize
{
    /// <summary>
    /// Shared by all labels, so Paint sets the style, width and colour for each pass and removes
    /// the shader at the end. Round joins keep thick outlines from growing spikes at sharp corners.
    /// </summary>
    private static readonly SKPaint s_paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
    private static readonly SKPaint s_picturePaint = new() { IsAntialias = true };

    private readonly TextLayout _layout = new();
    private string _text;
    private float _size = 40, _outline, _shadow, _lineHeight = 1.15f, _spacing, _smallestSize = 20;
    private int _weight = 700, _visible = int.MaxValue;
    private Align _align = Align.Center;
    private Color _outlineColor = new(0xFF2A1370), _shadowColor = new(0x66000000);
    private (Color Top, Color Bottom)? _gradient;
    private bool _wrap, _autoShrink;

    private bool _isParsed, _isPlaced, _isBuilt;
    /// <summary>
    /// The rect size that the layout was last placed for, and the font size that resulted after
    /// shrinking. Everything that is drawn uses _placedSize, not _size.
    /// </summary>
    private float _placedWidth, _placedHeight, _placedSize;
    /// <summary>
    /// The preferred size and the line width limit it was measured for, so that a resized wrapping
    /// label is measured again.
    /// </summary>
    private (float Width, Vector2 Size)? _preferred;
    private SKShader? _gradientShader;
    private float _gradientTop, _gradientBottom;
    private bool _isPlain;

    public Label(string text = "") => _text = text;

    public string Text
    {
        get => _text;
        set
        {
            // Paint and Parse read _text without a null check, so null is stored as empty text.
            value ??= "";
            if (_text == value)
                return;
            _text = value;
            _isParsed = false;
            Invalidate();
        }
    }

    /// <summary>Shows tags as plain characters, for text that a player has typed.</summary>
    public bool IsPlain
    {
        get => _isPlain;
        set
        {
            _isPlain = value;
            // Whether tags count is decided while parsing, so the text has to be parsed again.
            _isParsed = false;
            Invalidate();
        }
    }

    /// <summary>Font size in canvas units.</summary>
    public float Size { get => _size; set => SetPlaced(ref _size, value); }

    /// <summary>Font weight: 600 for sentences, 700 for labels, 800 for numbers and buttons.</summary>
    public int Weight { get => _weight; set => SetPlaced(ref _weight, value); }

    public Align Align { get => _align; set => Set(ref _align, value); }

    /// <summary>Width of the outline in canvas units; 0 for none.</summary>
    public float Outline { get => _outline; set => Set(ref _outline, value); }

    public Color OutlineColor { get => _outlineColor; set => Set(ref _outlineColor, value); }

    /// <summary>Distance of the shadow below the text, in canvas units; 0 for none.</summary>
    public float Shadow { get => _shadow; set => Set(ref _shadow, value); }

    public Color ShadowColor { get => _shadowColor; set => Set(ref _shadowColor, value); }

    /// <summary>Colours the letters from top to bottom, instead of <see cref="Graphic.Color"/>.</summary>
    public (Color Top, Color Bottom)? Gradient
    {
        get => _gradient;
        set
        {
            // CreateGradient compares only the positions, not the colours, so the old shader must
            // go here or the old colours would stay.
            _gradientShader?.Dispose();
            _gradientShader = null;
            Set(ref _gradient, value);
        }
    }

    /// <summary>Breaks lines that are wider than the rect.</summary>
    public bool Wrap { get => _wrap; set => SetPlaced(ref _wrap, value); }

    /// <summary>Reduces the font size, down to <see cref="SmallestSize"/>, if the text doesn't fit the rect.</summary>
    public bool AutoShrink { get => _autoShrink; set => SetPlaced(ref _autoShrink, value); }

    public float SmallestSize { get => _smallestSize; set => SetPlaced(ref _smallestSize, value); }

    /// <summary>Distance between lines, relative to the font size.</summary>
    public float LineHeight { get => _lineHeight; set => SetPlaced(ref _lineHeight, value); }

    /// <summary>Extra space between letters, in canvas units.</summary>
    public float Spacing { get => _spacing; set => SetPlaced(ref _spacing, value); }

    /// <summary>Number of characters to show, for a typewriter effect; hidden ones keep their space.</summary>
    public int VisibleCharacters
    {
        get => _visible;
        set
        {
            if (_visible == value)
                return;
            _visible = value;
            // Hidden characters keep their space, so the line breaks still hold and only the runs
            // must be built again.
            _isBuilt = false;
            Invalidate();
        }
    }

    /// <summary>Number of characters without tags, counting an inline picture as one.</summary>
    public int CharacterCount { get { Place(); return _layout.Characters; } }

    /// <summary>Size of the text before it is shrunk to fit.</summary>
    public Vector2 PreferredSize
    {
        get
        {
            Parse();
            // Without wrapping, or before the object has a width, the text is measured with no
            // line limit.
            float width = _wrap && Object is { Width: > 0 } ? Object.Width : float.PositiveInfinity;
            if (_preferred?.Width != width)
            {
                // Measuring uses the same _layout that Paint draws from, and overwrites it at the
                // full font size. Clearing the flag makes the next Place restore the shrunk or
                // balanced layout.
                _isPlaced = false;
                _layout.Place(FontFace.Of(_weight), _size, _spacing, width);
                // Two lines at size 40 with a line height of 1.15 are 2 * 1.15 * 40 = 92 high.
                _preferred = (width, new Vector2(_layout.Width, _layout.LineWidths.Count * _lineHeight * _size));
            }
            return _preferred.Value.Size;
        }
    }

    public override float Overflow
    {
        get
        {
            // Reserve space for text larger than its rect, or it would be cut off.
            Place();
            // Counts the whole excess, not half of it, because text aligned to one side spills out
            // entirely on the other. Text 300 wide in a rect 200 wide adds 100.
            float excess = Math.Max(_layout.Width - Object.Width, BlockHeight - Object.Height);
            return 12 + _outline + _shadow + 0.2f * _size + Math.Max(0, excess);
        }
    }

    /// <summary>Bounds of the visible letters in the object's local space.</summary>
    public Rect TextBounds
    {
        get
        {
            Place();
            // The part of a line's height that capitals don't fill. Half of it lies above the
            // first line's capitals and half below the last baseline, as in Paint, so the bounds
            // leave out both halves.
            float lineGap = (_lineHeight - FontFace.Of(_weight).CapHeight) * _placedSize;
            float height = BlockHeight - lineGap;
            float left = Object.Rect.X + LineStart(Object.Width, _layout.Width);
            // BlockTop counts downwards from the top edge, while local space has y pointing up,
            // hence the subtraction.
            float bottom = Object.Rect.Top - BlockTop(Object.Height) - lineGap / 2 - height;
            return new Rect(left, bottom, _layout.Width, height);
        }
    }

    /// <summary>Creates a picture, which is faster to draw than the label while it rotates. Don't change the label afterwards.</summary>
    public Picture ToPicture()
    {
        // Trims some of the empty space in the line height, then adds room for the shadow above
        // and below, to keep the text centred, and for the outline plus one unit on each side.
        Vector2 size = new Vector2(PreferredSize.X, PreferredSize.Y - 0.15f * _size + 2 * _shadow) + new Vector2(2 * _outline + 2);
        return Picture.From(size.X, size.Y, (canvas, width, height) =>
        {
            // The picture may be rendered at another size than the label's, so the canvas is
            // scaled to let Paint work in canvas units. Paint reads this label's fields when the
            // function is called.
            canvas.Scale(width / size.X, height / size.Y);
            Paint(canvas, size.X, size.Y);
        }, _text);
    }

    /// <summary>Outlines of a word, centred on the origin, for drawing it in perspective. Thread-safe; the caller disposes the path.</summary>
    public static SKPath ToPath(string text, float size, int weight = 800)
    {
        FontFace face = FontFace.Of(weight);
        using var font = new SKFont(face.Typeface, size);
        // Text is placed by its baseline, so moving it down by half the height of a capital
        // centres the capitals on the origin. It uses a font of its own and no label's layout.
        return font.GetTextPath(text, new SKPoint(-font.MeasureText(text) / 2, face.CapHeight * size / 2));
    }

    /// <summary>
    /// Shadow, outline and letters overlap. If each were faded by itself, the outline would show
    /// through the letters, so the renderer then fades the finished object and Opacity is 1.
    /// </summary>
    protected internal override bool AppliesOpacity => _outline == 0 && _shadow == 0;

    /// <summary>
    /// Paints from back to front: shadow, outline, letters, inline pictures. Place must come before
    /// Build, because it clears _isBuilt when the layout has changed.
    /// </summary>
    protected internal override void Paint(SKCanvas canvas, float width, float height)
    {
        if (_text.Length == 0 || _visible <= 0)
            return;
        Place();
        FontFace face = FontFace.Of(_weight);
        if (!_isBuilt)
        {
            _layout.Build(face, _spacing, _visible);
            _isBuilt = true;
        }
        float line = _lineHeight * _placedSize;
        // Centres the capitals in the line. With a line of 46 and capitals 28 high, the baseline
        // is 37 below the line's top, which leaves 9 above and 9 below.
        float baseline = BlockTop(height) + (line + face.CapHeight * _placedSize) / 2;
        byte alpha = (byte)MathF.Round(Color.Alpha * Opacity);

        if (_shadow > 0)
        {
            // The shadow gets the outline's stroke too, so that it has the shape of the outlined
            // text.
            SetStroke(_outline);
            DrawText(canvas, width, baseline + _shadow, line, _shadowColor.Fade(alpha / 255f), ownColors: false);
        }
        if (_outline > 0)
        {
            SetStroke(_outline);
            DrawText(canvas, width, baseline, line, _outlineColor.Fade(alpha / 255f), ownColors: false);
        }
        SetStroke(0);
        // One gradient spans the whole block, from the top of the first line's capitals to the
        // last baseline. With a shader set, only the alpha of the paint's colour counts, so fading
        // still works.
        if (_gradient is { } colors)
            s_paint.Shader = CreateGradient(colors, baseline - face.CapHeight * _placedSize, baseline + line * (_layout.LineWidths.Count - 1));
        DrawText(canvas, width, baseline, line, Color.WithAlpha(alpha), ownColors: true);
        s_paint.Shader = null;
        DrawPictures(canvas, width, baseline - face.CapHeight * _placedSize / 2, line, alpha);
    }

    protected internal override void OnDestroyed()
    {
        _layout.Dispose();
        // Makes a later Paint build the runs again instead of drawing disposed ones.
        _isBuilt = false;
        _gradientShader?.Dispose();
        _gradientShader = null;
    }

    private static void SetStroke(float outline)
    {
        // The stroke is centred on the edge of the letters, so it's twice as wide as the outline:
        // 3 units of outline need a stroke of 6, of which 3 lie outside.
        s_paint.Style = outline > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        s_paint.StrokeWidth = 2 * outline;
    }

    /// <summary>
    /// Draws the text runs in one pass. With ownColors false, words coloured by tags still get the
    /// common shadow or outline colour; otherwise their own colour is used, faded by the alpha of
    /// the given one.
    /// </summary>
    private void DrawText(SKCanvas canvas, float width, float baseline, float line, Color color, bool ownColors)
    {
        foreach (TextLayout.Run run in _layout.Runs)
        {
            if (run.Text == null)
                continue;
            s_paint.Color = ownColors && run.Color is { } own ? own.Fade(color.Alpha / 255f) : color;
            canvas.DrawText(run.Text, LineStart(run.Line, width), baseline + run.Line * line, s_paint);
        }
    }

    private void DrawPictures(SKCanvas canvas, float width, float middle, float line, byte alpha)
    {
        foreach (TextLayout.Run run in _layout.Runs)
        {
            if (run.Picture == null)
                continue;
            // Keeps the picture's proportions: at a run width of 40, a picture of 200 x 100 is 20
            // high. Max avoids a division by zero for a picture without width.
            float height = run.Width * run.Picture.Size.Y / Math.Max(1, run.Picture.Size.X);
            var corner = new SKPoint(LineStart(run.Line, width) + run.X, middle + run.Line * line - height / 2);
            // White leaves the picture's colours as they are, so the label's colour affects only
            // its opacity.
            s_picturePaint.Color = SKColors.White.WithAlpha(alpha);
            if (run.Slot.Fetch(canvas, run.Picture, corner, run.Width, height, out SKRect area, out SKSamplingOptions sampling) is { } image)
                canvas.DrawImage(image, area, sampling, s_picturePaint);
        }
    }

    /// <summary>
    /// Depends on the last Place, through both the line count and _placedSize.
    /// </summary>
    private float BlockHeight => _layout.LineWidths.Count * _lineHeight * _placedSize;

    /// <summary>
    /// Distance from the rect's top to the first line, by the row of the alignment. It's negative
    /// if the text is too high: a block of 100 centred in 40 starts at -30.
    /// </summary>
    private float BlockTop(float height) => ((int)_align / 3) switch
    {
        0 => 0,
        1 => (height - BlockHeight) / 2,
        _ => height - BlockHeight,
    };

    private float LineStart(int line, float width) => LineStart(width, _layout.LineWidths[line]);

    /// <summary>
    /// The column 0, 1 or 2 becomes a factor of 0, 0.5 or 1 for the free space. A line of 120 in a
    /// width of 200 starts at 0, 40 or 80.
    /// </summary>
    private float LineStart(float width, float lineWidth) => ((int)_align % 3) / 2f * (width - lineWidth);

    private SKShader CreateGradient((Color Top, Color Bottom) colors, float top, float bottom)
    {
        if (_gradientShader == null || _gradientTop != top || _gradientBottom != bottom)
        {
            _gradientShader?.Dispose();
            _gradientShader = SKShader.CreateLinearGradient(
                new SKPoint(0, top), new SKPoint(0, bottom), [colors.Top, colors.Bottom], SKShaderTileMode.Clamp);
            _gradientTop = top;
            _gradientBottom = bottom;
        }
        return _gradientShader;
    }

    private void Parse()
    {
        if (_isParsed)
            return;
        _layout.Parse(_text, _isPlain);
        _isParsed = true;
        _isPlaced = false;
        _preferred = null;
    }

    // Updates the text layout if it's outdated.
    private void Place()
    {
        Parse();
        bool dependsOnRect = _wrap || _autoShrink;
        // Without wrapping or shrinking the rect doesn't matter, so fixed values stand in for its
        // size and a resize doesn't cause a new layout.
        float width = dependsOnRect && Object != null ? Object.Width : float.PositiveInfinity;
        float height = _autoShrink && Object != null ? Object.Height : 0;
        if (_isPlaced && _placedWidth == width && _placedHeight == height)
            return;
        _placedWidth = width;
        _placedHeight = height;
        FontFace face = FontFace.Of(_weight);
        float size = _size;
        _layout.Place(face, size, _spacing, _wrap ? width : float.PositiveInfinity);
        // Ends when the text fits or the size reaches _smallestSize. A rect without width is
        // skipped, since nothing could fit it.
        while (_autoShrink && width > 0 && size > _smallestSize && IsTooLarge())
        {
            // A single line shrinks in proportion: 250 wide in a rect of 200, size 40 becomes 32.
            // The limit of 0.99 ensures progress if rounding leaves it slightly too wide. Wrapped
            // text breaks differently at each size, so it goes down in steps of 6%.
            size = Math.Max(_smallestSize, _wrap ? size * 0.94f : size * Math.Min(0.99f, width / _layout.Width));
            _layout.Place(face, size, _spacing, _wrap ? width : float.PositiveInfinity);
        }
        if (_wrap && _layout.LineWidths.Count > 1 && (int)_align % 3 == 1)
            Balance(face, size, width);
        _placedSize = size;
        _isPlaced = true;
        _isBuilt = false;

        // Half a unit of tolerance absorbs rounding. Height counts only when wrapping; otherwise
        // the width alone decides.
        bool IsTooLarge() =>
            _layout.Width > width + 0.5f || (_wrap && _layout.LineWidths.Count * _lineHeight * size > height + 0.5f);
    }

    // Makes centred lines about equally long, so that the last line isn't a single word.
    private void Balance(FontFace face, float size, float width)
    {
        // Searches by halving for the narrowest limit that needs no more lines than now. A limit
        // also fails if a line sticks out of it, as a long word can. high is always a limit that
        // worked, and seven halvings bring low within 1/128 of the first distance.
        int lines = _layout.LineWidths.Count;
        float low = _layout.Width / 2, high = width;
        for (int i = 0; i < 7; i++)
        {
            float middle = (low + high) / 2;
            _layout.Place(face, size, _spacing, middle);
            if (_layout.LineWidths.Count > lines || _layout.Width > middle + 0.5f)
                low = middle;
            else
                high = middle;
        }
        // The last attempt may have been one that failed, so the lines are placed once more with
        // the limit that worked.
        _layout.Place(face, size, _spacing, high);
    }

    /// <summary>
    /// Like Set, but for values that change the size or breaks of the text, so the layout and the
    /// preferred size are dropped too.
    /// </summary>
    private void SetPlaced<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        _isPlaced = false;
        _preferred = null;
        Invalidate();
    }
}
