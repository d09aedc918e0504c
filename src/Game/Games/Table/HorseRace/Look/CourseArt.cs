// Pictures of the scenery along the course, mostly strips that repeat without a seam.
using static Orvel.Games.Table.HorseRace.Brush;

namespace Orvel.Games.Table.HorseRace;

/// <summary>
/// Draws the scenery of the racecourse and a few props, such as the gate, the winning post and the
/// winner's garland. Pictures that repeat along the track go through Strip, which paints the same
/// drawing three times, one period apart, so that shapes crossing an edge continue on the other
/// side. That works only if a drawing comes out the same on each run, so the random ones create
/// their generator from a fixed seed inside the drawing. PeriodOf tells the course how far apart to
/// put the copies. The remaining pictures have an area of their own and do not wrap.
/// </summary>
internal static class CourseArt
{
    /// <summary>
    /// A strip is 1080 + 2 * 4 = 1088 wide, and PeriodOf(1088) gives back 1080. Changing Period
    /// means checking the counts in the strips, as many of them multiply out to exactly 1080.
    /// </summary>
    private const float Period = 1080, Overlap = 4, StandWidth = 760;

    private static readonly Color s_white = new(0xFFFFFDF4), s_red = new(0xFFF0484E), s_leaf = new(0xFF2E9444);
    /// <summary>
    /// The crowd picks from these with Next(7), so the count there must follow the length of this
    /// array. Static initialisers run from top to bottom, so the colours have to stay above the
    /// pictures that use them.
    /// </summary>
    private static readonly Color[] s_festive =
    [
        new(0xFFFFC61F), new(0xFFF0484E), new(0xFF38A4FF), new(0xFFFF8FC4), new(0xFF2CC880), new(0xFFB070F5), new(0xFFFFFDF4),
    ];

    public static Picture Hills { get; } = Strip("hills", 250, static brush =>
    {
        // Each ridge starts and ends at the same height, here 90 and below 130, so that it meets
        // its next copy without a step. The fills reach 1 unit past both ends to leave no gap.
        brush.Fill("M0 90C120 90 170 20 310 20S500 110 640 100S800 44 900 50S1000 90 1080 90L1081 250L-1 250Z", new(0xFF9AD8C0));
        brush.Fill("M0 130C140 130 200 170 380 150S640 90 800 110S960 130 1080 130L1081 250L-1 250Z", new(0xFF7CCB7A));
        for (int i = 0; i < 9; i++)
        {
            // The remainder scatters the trees without a random generator: i = 1 gives 50 + 120 +
            // 37 = 207, and i = 2 gives 50 + 240 + 74 % 40 = 324.
            float x = 50 + 120 * i + i * 37 % 40;
            Landscape.Tree(brush.Canvas, x, 190 + i * 23 % 30, 0.24f + i % 3 * 0.04f, new(0xFF6A8A60), new(0xFF54B068), new(0xFF6EC474));
        }
    });

    public static Picture Stands { get; } = Strip("stands", 290, static brush =>
    {
        Landscape.Tree(brush.Canvas, 840, 280, 0.86f, new(0xFF7A4A2A), s_leaf, new(0xFF52B850));
        Landscape.Tree(brush.Canvas, 1010, 280, 0.7f, new(0xFF7A4A2A), s_leaf, new(0xFF6CC84E));
        brush.At(925, 280, () => PaintTent(brush));
        brush.Box(20, 90, StandWidth - 40, 200, new(0xFF34568C), 0, 4);
        for (int row = 0; row < 3; row++)
            brush.Box(20, 150 + 40 * row, StandWidth - 40, 26, new Color(0xFF4F7AB8).Mix(s_white, 0.1f * row));
        for (int post = 0; post < 4; post++)
        {
            float x = 24 + post * (StandWidth - 48) / 3;
            brush.Box(x - 6, 90, 12, 200, s_white, 0, 3);
            // Moves the flagpole 14% towards the middle of the stand, because the roof is narrower
            // at the top. The first post at 24 gets its flag at about 74, inside the roof's top
            // edge, which runs from 60 to 700.
            brush.At(float.Lerp(x, StandWidth / 2, 0.14f), 46, () =>
            {
                brush.Tube("M0 0L0-40", s_white, 3, 2);
                brush.Shape("M3-41C16-44 24-34 42-33C26-24 16-26 3-21Z", s_festive[post], 2);
            });
        }
        // Comes last, so that the roof covers the tops of the posts and the feet of the flagpoles.
        PaintAwning(brush);
    });

    /// <summary>The crowd, drawn as two halves that jump alternately.</summary>
    public static Picture[] Crowd { get; } = [.. Enumerable.Range(0, 2).Select(static half => Strip("crowd", 150, brush => PaintCrowd(brush, half)))];

    public static Picture Hedge { get; } = Strip("hedge", 100, static brush =>
    {
        // 18 bushes of 60 fill the period of 1080. Their heights repeat after 3 bushes, which
        // divides 18, so the pattern carries on over the seam. The box below then hides the lower
        // outlines.
        for (int i = 0; i < 18; i++)
            brush.Oval(60 * i + 30, 40 + i % 3 * 4, 40, 30, new(0xFF237A3A), 3);
        brush.Box(-1, 46, Period + 2, 54, new(0xFF237A3A));
        for (int i = 0; i < 18; i++)
        {
            brush.Oval(60 * i + 25, 31 + i % 3 * 4, 26, 15, new(0xFF389C46));
            PaintFlower(brush, 60 * i + 14 + i * 17 % 30, 26 + i * 7 % 16, s_festive[i % 2 * 3], 0.55f);
        }
    });

    public static Picture Rail { get; } = Strip("rail", 84, static brush =>
    {
        // 6 posts of 180 and, further down, 30 pennants of 36 both make 1080. The pennants'
        // colours repeat after 6, which divides 30, and so stay in order across the seam. Index 6,
        // the white, is never reached.
        for (int i = 0; i < 6; i++)
        {
            brush.Oval(180 * i + 98, 76, 20, 5, new(0x40123A10));
            brush.Box(180 * i + 83, 12, 14, 64, s_white, 3, 3);
            brush.Box(180 * i + 92, 20, 5, 56, new(0xFFCFD6E4));
        }
        for (int i = 0; i < 30; i++)
            brush.At(36 * i + 18, 19, () => brush.Shape("M-13 0L13 0L0 27Z", s_festive[i % 6], 2));
        // The bar's outline is a taller box behind it, showing 3 units above and below. Both boxes
        // run past the picture's edges, so no end of the bar shows where two copies meet.
        brush.Box(-8, 3, Period + 16, 20, OutlineColor(s_white));
        brush.Box(-12, 6, Period + 24, 14, s_white);
        brush.Box(-12, 16, Period + 24, 4, new(0xFFCFD6E4));
    });

    public static Picture Flowers { get; } = Strip("flowers", 230, static brush =>
    {
        // Must be created here with a fixed seed: Strip runs this drawing three times, and other
        // numbers in each run would cut flowers in half at the seam.
        var random = new Random(5);
        for (int i = 0; i < 22; i++)
        {
            float x = 49 * i + random.Next(30), y = 36 + random.Next(180);
            brush.At(x, y, () => brush.Line("M-9 8L-15-6M0 8L0-12M9 8L16-5", new(0xFF2A8438), 5));
            // Leaves each third plant without a bloom. The index expression runs through 0, 3, 6
            // and 2 as i % 4 goes from 0 to 3.
            if (i % 3 > 0)
                PaintFlower(brush, x, y - 16, s_festive[i % 4 * 3 % 7], 1);
        }
    });

    /// <summary>Tufts of grass and old hoof prints.</summary>
    public static Picture Tufts { get; } = Strip("tufts", 44, static brush =>
    {
        foreach ((float x, float y) in new[] { (90f, 30f), (330, 18), (470, 34), (760, 24), (980, 36) })
            brush.At(x, y, () => brush.Line("M-14 4Q-16-6-22-10M-4 5Q-4-8-8-16M6 5Q8-8 10-14M15 4Q18-4 26-8", new(0xFF3C9A38), 5));
        foreach ((float x, float y) in new[] { (200f, 24f), (236, 34), (610, 16), (650, 28), (880, 14) })
        {
            brush.Oval(x, y, 17, 6, new(0xFF8A6A34));
            brush.Oval(x + 2, y + 1.5f, 13, 3.5f, new(0xFF6E4C26));
        }
    });

    public static Picture Picnic { get; } = Picture("picnic", new SKRect(-250, -330, 250, 80), static brush =>
    {
        const string blanket = "M-160-60L170-60L236 66L-230 66Z";
        brush.Shape(blanket, s_white, 4);
        // The stripes are thick and some run beyond the cloth, so they are clipped to its outline.
        brush.Within(blanket, () =>
        {
            brush.Line("M-130-60L-186 66M-44-60L-62 66M46-60L64 66M136-60L190 66", s_red.Fade(0.55f), 48);
            brush.Line("M-240-46H240M-240 2H240M-240 54H240", s_red.Fade(0.55f), 24);
        });
        brush.Tube("M-70-30L-30-300", s_white, 9, 3.5f);
        // Tilted by 8 degrees to match the pole, which leans 40 units over a height of 270.
        // Painted after the pole to cover its top.
        brush.At(-38, -240, () =>
        {
            brush.Shape("M-170 20C-140-90 140-90 170 20Q130-2 96 26Q60 0 32 30Q0 4-32 30Q-60 0-96 26Q-130-2-170 20Z", s_festive[2], 4);
            brush.Fill("M0-62C40-56 84-20 96 26Q60 0 32 30C30-10 18-44 0-62ZM0-62C-40-56-84-20-96 26Q-60 0-32 30C-30-10-18-44 0-62Z", s_white);
            brush.Oval(0, -68, 9, 9, Look.Bright, 3);
        }, 8);
        // Handle and fruit come before the basket, whose front edge at -46 hides their lower
        // parts.
        brush.Tube("M56-44C56-116 144-116 144-44", new(0xFFC8863C), 9, 3);
        brush.Oval(84, -54, 19, 19, s_red, 3);
        brush.Oval(116, -52, 18, 18, new(0xFF9CE068), 3);
        brush.Shape("M40-46L160-46L148 20L52 20Z", new(0xFFE0A452), 4);
        brush.Line("M48-24H152M52-2H148M76-44V18M100-44V18M124-44V18", new(0xFFA8682A), 4);
        brush.Oval(-100, 26, 52, 18, s_white, 3);
        brush.Box(-134, -12, 68, 38, new(0xFFFFB4CE), 10, 3);
        brush.Box(-134, -12, 68, 13, s_white, 6);
        brush.Oval(-100, -20, 8, 8, s_red, 2.5f);
    });

    public static Picture Pond { get; } = Picture("pond", new SKRect(-290, -130, 290, 110), static brush =>
    {
        const string water = "M-270 10C-270-60-140-80-20-70C110-90 270-50 270 20C270 90 120 100 10 88C-120 104-270 80-270 10Z";
        // Both strokes are centred on the shoreline, so the narrower sand leaves a rim of (30 -
        // 20) / 2 = 5 units of grass outside it. The water then covers their inner halves.
        brush.Line(water, new(0xFF2A7A34), 30);
        brush.Line(water, new(0xFFE8D8A0), 20);
        brush.Fill(water, new(0xFF2E9BE0));
        // The same shape 20 units lower, clipped to the pond, leaves a darker band of water along
        // the far bank.
        brush.Within(water, () => brush.At(0, 20, () => brush.Fill(water, new(0xFF5CC4F8))));
        brush.Line("M-210 20h50M-180 44h70M130 50h60M150-14h56M-20 62h44", new(0xFFC8F0FF), 6);
        (float X, float Y, float Size, Color Feathers)[] ducks =
            [(50, 16, 1, s_white), (-40, 26, 0.55f, Look.Bright), (-100, 14, 0.55f, Look.Bright)];
        foreach ((float x, float y, float size, Color feathers) in ducks)
        {
            brush.At(x, y, () =>
            {
                brush.Oval(0, 6, 60, 11, new(0xFFC8F0FF));
                // The beak goes before the body, which covers its base.
                brush.Shape("M44-66L70-58L44-50Z", new(0xFFFF8A1E), 3);
                brush.Shape("M-52-38C-30-26-10-32 12-38C-6-84 56-92 48-52C46-42 40-40 40-34C56-8 30 6 0 6C-34 6-50-10-52-38Z", feathers, 4);
                brush.Line("M-24-18Q-4 0 16-18", Shaded(feathers), 4);
                brush.Oval(33, -63, 4, 5, Ink);
            }, 0, size);
        }
        brush.Tube("M-232-30L-244-100M-214-40L-212-112M-198-42L-182-94", s_leaf, 5, 2);
        brush.Tube("M-242-88L-246-110M-212-96L-212-118", new(0xFF9A5530), 12, 2);
    });

    /// <summary>Padded side wall of a stall in the starting gate, with its door post.</summary>
    public static Picture Stall { get; } = Picture("stall", new SKRect(-214, -258, 214, 18), static brush =>
    {
        brush.Oval(0, 4, 200, 10, new(0x33123A10));
        brush.Tube("M-192 0L-192-150", s_white, 13, 3.5f);
        foreach (float y in (float[])[-64, -116])
        {
            brush.Tube($"M-192 {y}L186 {y}", new(0xFF17805A), 24, 3.5f);
            brush.Line($"M-188 {y - 5}L182 {y - 5}", new(0xFF4CC08A), 5);
        }
        // The door post comes after the rails to cover their ends at 186; the post at the other
        // end comes before them and is crossed by them.
        brush.Box(180, -220, 22, 222, s_white, 5, 3.5f);
        brush.Box(193, -214, 9, 214, new(0xFFCFD6E4));
        brush.Oval(191, -230, 17, 17, Look.Bright, 3.5f);
        brush.Oval(186, -236, 5, 4, SKColors.White);
    });

    public static Picture WinningPost { get; } = Picture("winning-post", new SKRect(-70, -250, 70, 8), static brush =>
    {
        brush.Box(-9, -130, 18, 130, s_white, 3, 4);
        // Red bands start at -108, -68 and -28 and are 20 high, which leaves white bands of the
        // same height between them.
        for (int i = 0; i < 3; i++)
            brush.Box(-9, -108 + 40 * i, 18, 20, s_red);
        brush.Oval(0, -180, 60, 60, s_red, 5);
        brush.Oval(0, -180, 47, 47, s_white);
        brush.Tube("M-17-206C-38-180-26-152 0-152S38-180 17-206", Look.Bright, 13, 3);
        brush.Line("M-23-188l0 .1M-18-165l0 .1M18-165l0 .1M23-188l0 .1", Look.Brown, 4);
    });

    /// <summary>Shown on the small badge of the horse in the lead.</summary>
    public static Picture Rosette { get; } = Picture("rosette", new SKRect(-40, -40, 40, 64), static brush =>
    {
        brush.Shape("M-18 10L-28 54L-14 48L-5 58L2 16ZM18 10L28 54L14 48L5 58L-2 16Z", s_red, 3);
        // Twelve petals 30 degrees apart reach out to 26 + 9 = 35. The disc of radius 29 painted
        // next hides their inner outlines.
        for (int i = 0; i < 12; i++)
            brush.At(0, 0, () => brush.Oval(0, 26, 9, 9, new(0xFFF79A0C), 2.5f), 30 * i);
        brush.Oval(0, 0, 29, 29, new(0xFFF79A0C));
        brush.Oval(0, 0, 23, 23, new(0xFFFFE680));
        brush.Fill("M-15 11L-17-10L-8-2L0-15L8-2L17-10L15 11Z", new(0xFF9A4A00));
    });

    /// <summary>Paints a garland round the lower part of a horse's portrait.</summary>
    public static void PaintGarland(Brush brush)
    {
        // Leaves are placed clockwise from the top, from 4 * 15 = 60 to 20 * 15 = 300 degrees, so
        // the upper 120 degrees stay open for the horse's head.
        for (int i = 4; i < 21; i++)
        {
            Color leaf = i % 2 == 0 ? s_leaf : new(0xFF6CC84E);
            brush.At(0, 0, () => brush.Shape("M-16-116C-8-102 14-102 26-108C22-116 26-124 30-132C14-140-8-136-16-116Z", leaf, 3), 15 * i);
        }
        // Flowers sit on the leaves from 90 to 270 degrees, red at 90, 180 and 270 and white
        // between them.
        for (int i = 2; i < 7; i++)
            brush.At(0, 0, () => PaintFlower(brush, 0, -121, i % 2 == 0 ? s_red : s_white, 1.4f), 45 * i);
    }

    /// <summary>
    /// Unlike the properties, this makes a new picture on each call, so callers should keep the
    /// result.
    /// </summary>
    public static Picture GateDoor(Color color) => Picture("gate-door", new SKRect(-6, -40, 96, 40), brush =>
    {
        brush.Tube("M70-18L94-18M70 18L94 18", Look.Bright, 7, 2.5f);
        brush.Box(2, -33, 80, 64, s_white, 14, 3.5f);
        brush.Box(9, -26, 66, 50, Shaded(color), 9);
        brush.Box(9, -26, 66, 44, color, 9);
        brush.Line("M16-10Q16-19 26-19", Lit(color, 0.6f), 4);
    });

    /// <summary>Distance between two copies of a repeated picture, which overlap a little.</summary>
    public static float PeriodOf(float width) => width - 2 * Overlap;

    /// <summary>
    /// A hedge bush centred at 1050 with a radius of 40 ends at 1090, past the period. The copy at
    /// -1080 paints its remainder from -70 to 10 at the left edge. A drawing must not stick out by
    /// more than one period, and must not change between runs.
    /// </summary>
    private static Picture Strip(string name, float height, Action<Brush> draw) => Picture(name, new SKRect(-Overlap, 0, Period + Overlap, height), brush =>
    {
        for (int copy = -1; copy <= 1; copy++)
            brush.At(copy * Period, 0, () => draw(brush));
    });

    private static void PaintAwning(Brush brush)
    {
        const int stripes = 16;
        const float low = StandWidth / stripes, high = (StandWidth - 120) / stripes;
        // Outlined scallops first, then the outlined roof; the loop below paints both again
        // without outlines, so that only the outer contour remains.
        for (int i = 0; i < stripes; i++)
            brush.Oval(low * (i + 0.5f), 96, low / 2, 19, s_red, 3.5f);
        brush.Shape("M60 46L700 46L760 96L0 96Z", s_red, 3.5f);
        using var cloth = new SKPaint { IsAntialias = true };
        // Stripes widen downwards from 640 / 16 = 40 to 760 / 16 = 47.5, so stripe 1 spans 100 to
        // 140 at the top and 47.5 to 95 at the bottom.
        for (int i = 0; i < stripes; i++)
        {
            cloth.Color = i % 2 == 0 ? s_red : s_white;
            brush.Oval(low * (i + 0.5f), 96, low / 2, 19, Shaded(cloth.Color, 0.12f));
            brush.Canvas.DrawPolygon(cloth, (60 + high * i, 46), (60 + high * (i + 1), 46), (low * (i + 1), 96), (low * i, 96));
        }
    }

    private static void PaintTent(Brush brush)
    {
        brush.Box(-66, -86, 132, 86, s_white, 0, 3);
        brush.Fill("M0-84L30 0L-30 0Z", new(0xFF34568C));
        brush.Tube("M0-150L0-184", s_white, 3, 2);
        brush.Shape("M3-184L34-175L3-165Z", s_red, 2);
        brush.Shape("M0-154C16-122 50-100 80-88Q60-68 40-86Q20-66 0-86Q-20-66-40-86Q-60-68-80-88C-50-100-16-122 0-154Z", s_festive[0], 3);
        brush.Fill("M0-154C8-126 24-102 40-86Q20-66 0-86Z", s_white);
        brush.Fill("M0-154C-16-122-50-100-80-88Q-60-68-40-86C-24-102-8-126 0-154Z", s_white);
    }

    private static void PaintCrowd(Brush brush, int half)
    {
        // Each half has its own seed, so the two halves differ, while the three runs within Strip
        // agree.
        var random = new Random(3 + half);
        for (int row = 0; row < 3; row++)
        {
            // Seats alternate like a chequerboard: in row 0, half 0 takes 0, 2, 4 and so on, and
            // half 1 takes 1, 3, 5. Together the halves fill each seat once. Later rows are
            // painted over earlier ones.
            for (int seat = (row + half) % 2; seat < 15; seat += 2)
            {
                Color shirt = s_festive[random.Next(7)];
                Color hat = s_festive[random.Next(7)];
                HorseData colors = HorseData.All[random.Next(6)];
                // Kinds 0 and 1 wear a hat and the others show hair; only 0 has a brim. Odd kinds
                // raise their arms and open their mouths. Adding or reordering calls to random
                // changes the whole crowd.
                int kind = random.Next(4);
                brush.At(58 + 46 * seat + random.Next(-5, 6), 30 + 38 * row, () =>
                {
                    if (kind % 2 == 1)
                        brush.Tube("M-12 20L-22-4M12 20L22-4", colors.Skin, 6, 1.5f);
                    brush.Box(-15, 11, 30, 26, shirt, 10, 2);
                    brush.Oval(0, 0, 13, 13, colors.Skin, 2);
                    string headwear = kind == 0 ? "M-20-5L-10-9C-10-22 10-22 10-9L20-5Z" : "M-13-3C-14-18 14-18 13-3C6-9-6-9-13-3Z";
                    brush.Shape(headwear, kind < 2 ? hat : colors.Hair, 1.5f);
                    brush.Line("M-5 0l0 1M5 0l0 1", Ink, 3.2f);
                    brush.Oval(0, 7, 3.5f, kind % 2 == 1 ? 3.5f : 1.5f, new(0xFF9A2038));
                });
            }
        }
    }

    private static void PaintFlower(Brush brush, float x, float y, Color color, float scale) => brush.At(x, y, () =>
    {
        // Five petals, each a stroke only 0.1 long, so that their size comes from the stroke's
        // width of 11.
        brush.Line("M0-8l0 .1M8-2l0 .1M5 7l0 .1M-5 7l0 .1M-8-2l0 .1", color, 11);
        brush.Oval(0, 0, 4.5f, 4.5f, new(0xFFF79A0C));
    }, 0, scale);
}
