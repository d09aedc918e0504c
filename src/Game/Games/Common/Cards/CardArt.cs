// Pictures of the playing cards, all painted at 120 x 180.
namespace Orvel.Games.Common.Cards;

/// <summary>
/// Paints the playing-card pictures in one 120 x 180 coordinate system, which Card scales to the
/// size a picture is asked for. PaintFace builds a normal front from paper, a middle chosen by rank
/// and the corner signs, while PaintBackground and PaintShade make the two Hi-Lo layers that
/// LayeredCardView stacks. Suit and rank shapes come from CardSigns, court figures from
/// CourtFigure. Faces is indexed by card id and Features by suit number, so both lists must keep
/// that order. Painters work from back to front, since later strokes cover earlier ones.
/// </summary>
public static class CardArt
{
    private const float Width = 120, Height = 180, Corner = 11;

    /// <summary>
    /// Margin on each side of the shadow picture, making it 144 x 204. It is three times the blur's
    /// sigma of 4, so the soft edge fades out before the picture ends.
    /// </summary>
    internal static readonly Vector2 ShadowReach = new(12);

    private static readonly Color s_paper = new(0xFFFFFFFF), s_oldPaper = new(0xFFF3EBDD), s_gold = new(0xFFFFD66B);

    // Suit symbols' positions on the cards 2 to 10, each coordinate from -1 to 1.
    private static readonly (float X, float Y)[][] s_pips =
    [
        [(0, -0.8f), (0, 0.8f)],
        [(0, -1), (0, 0), (0, 1)],
        [.. Pairs(-0.8f, 0.8f)],
        [.. Pairs(-1, 1), (0, 0)],
        [.. Pairs(-1, 0, 1)],
        [.. Pairs(-1, 0, 1), (0, -0.5f)],
        [.. Pairs(-1, 0, 1), (0, -0.5f), (0, 0.5f)],
        [.. Pairs(-1, -0.36f, 0.36f, 1), (0, 0)],
        [.. Pairs(-1, -0.33f, 0.33f, 1), (0, -0.67f), (0, 0.67f)],
    ];

    /// <summary>Pictures of the normal card fronts, by card id.</summary>
    public static IReadOnlyList<Picture> Faces { get; } = [.. CardUtils.Ids.Select(static id => Card($"card-{id}", canvas => PaintFace(canvas, id)))];

    public static Picture Back { get; } = Card("card-back", PaintBack);

    /// <summary>
    /// Enum.GetValues returns the suits in ascending value, 0 to 3, which is why LayeredCardView
    /// can index this list with (int)suit.
    /// </summary>
    internal static IReadOnlyList<CardFeatures> Features { get; } = [.. Enum.GetValues<CardSuite>().Select(static suit =>
        new CardFeatures(Card($"card-color-{suit}", canvas => PaintBackground(canvas, suit)), Card($"card-shade-{suit}", canvas => PaintShade(canvas, suit))))];

    internal static Picture Shadow { get; } = Picture.From(Width + 2 * ShadowReach.X, Height + 2 * ShadowReach.Y, static (canvas, width, height) =>
    {
        canvas.Scale(width / (Width + 2 * ShadowReach.X), height / (Height + 2 * ShadowReach.Y));
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4);
        using var paint = new SKPaint { IsAntialias = true, Color = new(0x80080418), MaskFilter = blur };
        canvas.DrawRoundRect(ShadowReach.X, ShadowReach.Y, Width, Height, Corner, Corner, paint);
    }, "card-shadow");

    /// <summary>Builds a face-down deck, whose lower cards reach beyond the object's rect.</summary>
    public static SceneObject Pack(float height = Height, int layers = 5)
    {
        // With height 300 the scale is 300 / 180 and each layer moves by 300 * 0.016 = 4.8, so
        // five cards lie at 0 to -19.2 and the shadow at -24. The pack's own size covers just the
        // top card.
        var pack = new SceneObject("Pack") { Size = PlayingCard.Size * height / Height };
        pack.Add(Make.Drawing(Shadow, height / Height, "Shadow").At(0, -height * 0.016f * layers));
        // Counts down so that the card at offset 0 is added last and lies over the others.
        for (int i = layers - 1; i >= 0; i--)
            pack.Add(Make.Drawing(Back, height / Height, "Back").At(0, -height * 0.016f * i));
        return pack;
    }

    internal static SceneObject Layer(string name, Picture? picture) =>
        new SceneObject(name) { Components = { new Image(picture) { KeepAspect = false } } }.Stretch();

    private static Picture Card(string name, Action<SKCanvas> paint) => Picture.From(Width, Height, (canvas, width, height) =>
    {
        canvas.Scale(width / Width, height / Height);
        paint(canvas);
    }, name);

    /// <summary>
    /// Gives a left and a right point for each row, so Pairs(-1, 0, 1) makes the six symbols of a
    /// 6.
    /// </summary>
    private static IEnumerable<(float, float)> Pairs(params float[] rows) => rows.SelectMany(static y => new[] { (-1f, y), (1f, y) });

    private static void PaintPaper(SKCanvas canvas)
    {
        // The darker plate stays visible as the card's edge. Squeezing the sheet to 0.992 of its
        // height ends it at (180 - 0.9) * 0.992 = 177.7, which leaves a rim of about 2.3 at the
        // bottom against 0.9 at the top, like the thickness of the card.
        Plate(canvas, 0, new(0xFFB9AE9F), new(0xFF8D8072));
        canvas.Save();
        canvas.Scale(1, 0.992f);
        Plate(canvas, 0.9f, s_paper, s_oldPaper);
        canvas.Restore();
    }

    /// <summary>
    /// The gradient runs between fixed points on the card whatever the inset, so stacked plates are
    /// lit from the same direction.
    /// </summary>
    private static void Plate(SKCanvas canvas, float inset, Color from, Color to)
    {
        using SKShader shader = SKShader.CreateLinearGradient(new(20, 0), new(100, Height), [from, to], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shader };
        canvas.DrawRoundRect(Inside(inset), paint);
    }

    /// <summary>
    /// Corners get tighter further in, but not below 4: inset 5 gives 11 - 3.5 = 7.5, while inset
    /// 11 would give 3.3 and is raised to 4.
    /// </summary>
    private static SKRoundRect Inside(float inset) => new(new SKRect(inset, inset, Width - inset, Height - inset), Math.Max(4, Corner - inset * 0.7f));

    private static void PaintFace(SKCanvas canvas, int id)
    {
        int rank = CardUtils.CalculateRank(id);
        CardSuite suit = CardUtils.CalculateSuitType(id);
        Color ink = suit is CardSuite.Hearts or CardSuite.Diamonds ? new(0xFFE3122F) : new(0xFF211C3D);
        PaintPaper(canvas);
        // Rank 1 and ranks 11 to 13 must branch off here, because PaintPips has positions for 2 to
        // 10 only. Id 23, for example, is rank 11 of diamonds and goes to PaintCourt.
        if (rank == Cards.AceRank)
            PaintAce(canvas, suit, ink);
        else if (rank > Cards.TenRank)
            PaintCourt(canvas, rank, suit, ink);
        else
            PaintPips(canvas, rank, suit, ink);
        CardSigns.PaintRank(canvas, rank, 23, 27, 30, ink);
        CardSigns.PaintSuit(canvas, suit, 23, 61, 25, ink);
    }

    private static void PaintPips(SKCanvas canvas, int rank, CardSuite suit, Color ink)
    {
        // More symbols need smaller ones. The size is also taken off the spread below, so a symbol
        // at -1 or 1 stays inside the tinted box, whose centre is (78.5, 89.5). On a 10 the
        // columns lie 31.5 - 12.5 = 19 from the centre, at x 59.5 and 97.5, and the outer rows
        // 60.5 away, at y 29 and 150.
        float size = rank switch
        {
            <= 3 => 42,
            <= 6 => 30,
            _ => 25,
        };
        canvas.Box(44, 8, 69, 163, ink.WithAlpha(0x12), 7);
        foreach ((float x, float y) in s_pips[rank - 2])
            CardSigns.PaintGlossySuit(canvas, suit, 78.5f + x * (31.5f - size / 2), 89.5f + y * (73 - size / 2), size, ink);
    }

    private static void PaintAce(SKCanvas canvas, CardSuite suit, Color ink)
    {
        Rosette(canvas, 66, 117, 47, new(0xFFE0B04A));
        CardSigns.PaintGlossySuit(canvas, suit, 66, 117, 62, ink);
    }

    private static void PaintCourt(SKCanvas canvas, int rank, CardSuite suit, Color ink)
    {
        // CourtFigure draws around its own origin and its robes run past the card's edge, so it is
        // clipped to the paper. The clip is set before the move because Inside uses card
        // coordinates; Restore gives those back for the corner signs.
        canvas.Save();
        canvas.ClipRoundRect(Inside(5), antialias: true);
        canvas.Translate(76, 78);
        CourtFigure.Paint(canvas, rank, suit, ink);
        canvas.Restore();
    }

    // Paints overlapping ellipses around a point, like the fine pattern on a banknote.
    private static void Rosette(SKCanvas canvas, float x, float y, float radius, Color color)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = color, Style = SKPaintStyle.Stroke, StrokeWidth = 0.8f };
        canvas.Save();
        canvas.Translate(x, y);
        // Ten steps of 18 degrees make a half turn, after which an ellipse would repeat itself.
        for (int i = 0; i < 10; i++)
        {
            canvas.DrawOval(0, 0, radius, radius * 0.68f, paint);
            canvas.RotateDegrees(18);
        }
        canvas.Restore();
    }

    private static void PaintBack(SKCanvas canvas)
    {
        PaintPaper(canvas);
        Plate(canvas, 6, new(0xFF6A3FE0), new(0xFF2A1583));
        using var paint = new SKPaint { IsAntialias = true };
        // Even rows have six diamonds from x 22.5 to 97.5 and odd rows five from 30 to 90, half a
        // step inwards, so every row is centred on 60. The 15 rows run from y 23.5 to 156.5,
        // centred on 90.
        for (int row = 0; row < 15; row++)
            for (int column = 0; column < 6 - row % 2; column++)
            {
                float x = 22.5f + 15 * column + 7.5f * (row % 2);
                float y = 23.5f + 9.5f * row;
                canvas.Polygon(new(row % 2 == 0 ? 0x38C9BCFFu : 0x40120A3Du), (x, y - 8), (x + 6, y), (x, y + 8), (x - 6, y));
            }
        // Covers the middle of the lattice, so that rosette and gem stand on a plain ground.
        canvas.Disc(60, 90, 37, new(0xFF23116E));
        Rosette(canvas, 60, 90, 36, s_gold);
        paint.Color = s_gold;
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = 2;
        canvas.DrawRoundRect(Inside(11), paint);
        canvas.DrawCircle(60, 90, 37, paint);
        foreach (CardSuite suit in Enum.GetValues<CardSuite>())
        {
            bool isLeft = suit is CardSuite.Hearts or CardSuite.Clubs;
            bool isTop = suit is CardSuite.Hearts or CardSuite.Spades;
            CardSigns.PaintSuit(canvas, suit, isLeft ? 26 : 94, isTop ? 27 : 153, 17, s_gold);
        }
        // Centres the gem, 38 wide, on x = 60, with its height following its own proportions. The
        // move isn't undone here, so anything painted after it would be shifted too.
        canvas.Translate(41, 72);
        Picture gem = Picture.Named("gem");
        gem.Paint(canvas, 38, 38 * gem.Size.Y / gem.Size.X);
    }

    // Paints a Hi-Lo card's ivory paper and coloured frame; suit and rank are painted on top.
    private static void PaintBackground(SKCanvas canvas, CardSuite suit)
    {
        PaintPaper(canvas);
        Plate(canvas, 2.5f, new(0xFFFFFBEC), new(0xFFEFDDB4));
        Rosette(canvas, 60, 90, 47, new(0x47C8963A));
        using SKPath frame = SKPath.ParseSvgPathData("M11 90V19Q19 19 19 11H101Q101 19 109 19V90");
        using SKPath scroll = SKPath.ParseSvgPathData("M60 17l3 5l-3 5l-3-5ZM55 23c-4 6-13 6-13 0c0-4 6-4 6 0M65 23c4 6 13 6 13 0c0-4-6-4-6 0");
        using var paint = new SKPaint
        {
            IsAntialias = true,
            Style = SKPaintStyle.Stroke,
            StrokeCap = SKStrokeCap.Round,
            StrokeWidth = 2,
            Color = DeepColor(suit),
        };
        canvas.DrawRoundRect(Inside(7), paint);
        paint.Color = new(0xFFC08A2E);
        paint.StrokeWidth = 1.2f;
        // Both paths describe the top half only. The first half turn about the card's centre puts
        // the copy at the bottom, where the frame's ends meet at y = 90, and the second brings the
        // canvas back to its start.
        for (int end = 0; end < 2; end++)
        {
            canvas.DrawPath(frame, paint);
            canvas.DrawPath(scroll, paint);
            canvas.RotateDegrees(180, 60, 90);
        }
    }

    private static void PaintShade(SKCanvas canvas, CardSuite suit)
    {
        // The large symbol is painted once, before the loop. The small one at (25, 31) appears
        // again upside down at (95, 149). No paper is painted, so the background layer shows
        // through.
        CardSigns.PaintGlossySuit(canvas, suit, 60, 126, 40, DeepColor(suit));
        for (int end = 0; end < 2; end++)
        {
            CardSigns.PaintSuit(canvas, suit, 25, 31, 17, DeepColor(suit));
            canvas.RotateDegrees(180, 60, 90);
        }
    }

    private static Color DeepColor(CardSuite suit) => suit.ToColor().Mix(new(0xFF2A1008), 0.18f);
}
