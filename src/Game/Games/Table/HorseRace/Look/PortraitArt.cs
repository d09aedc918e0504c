// Paints horse and jockey facing the player, for the betting cards.
using static Orvel.Games.Table.HorseRace.Brush;

namespace Orvel.Games.Table.HorseRace;

/// <summary>
/// Draws a horse's head and a jockey's bust from vector paths, using the colours and number in
/// HorseData. The constructor makes a picture of each for every Mood, plus an idle horse with
/// closed eyes, and HorsePortrait picks among them. PaintHorse works from back to front with
/// helpers for ears, mouth, bridle and eyes, while PaintJockey puts a shirt below the face from
/// JockeyArt. The arrays are indexed by Mood, so they must keep the enum's order.
/// </summary>
internal sealed class PortraitArt
{
    /// <summary>
    /// HorsePortrait derives sizes and pivots from these areas. Throat and shirt end exactly on the
    /// bottom edges, 226 and 168, so moving an edge cuts the drawing or leaves a gap below it.
    /// </summary>
    public static readonly SKRect HorseArea = new(-132, -190, 124, 226), JockeyArea = new(-96, -76, 96, 168);

    private const string Skull =
        "M-60-92C-42-112 42-112 62-92C80-76 82-38 74-6C68 20 64 36 68 56C78 92 58 126 12 128C-36 128-56 94-48 58C-44 38-56 16-66-12C-78-44-78-76-60-92Z";
    private const string Throat = "M-58-10C-72 60-88 130-96 226L110 226C104 130 86 50 66-10Z";
    private const string Muzzle = "M-60 62C-30 36 50 36 80 60C86 100 62 134 12 136C-40 136-64 100-60 62Z";

    private readonly HorseData _data;

    public PortraitArt(HorseData data)
    {
        _data = data;
        Horse = [.. Enum.GetValues<Mood>().Select(mood => Picture("portrait-horse", HorseArea, brush => PaintHorse(brush, mood, isBlinking: false)))];
        Blinking = Picture("portrait-blinking", HorseArea, brush => PaintHorse(brush, Mood.Idle, isBlinking: true));
        Jockey = [.. Enum.GetValues<Mood>().Select(mood => Picture("portrait-jockey", JockeyArea, brush => PaintJockey(brush, mood)))];
    }

    /// <summary>Pictures of the horse's face, one for each <see cref="Mood"/>.</summary>
    public Picture[] Horse { get; }
    public Picture Blinking { get; }
    public Picture[] Jockey { get; }

    public void PaintHorse(Brush brush, Mood mood, bool isBlinking)
    {
        Color coat = _data.Coat, mane = _data.Mane, dark = OutlineColor(coat);
        // Order matters from here on: the mane lies behind the neck, the skull covers the roots of
        // the ears, and the forelock comes last, over the brow.
        brush.Shape("M-10-112C-70-126-112-70-100-22C-120-6-116 40-96 62C-116 84-112 130-96 150C-110 172-112 200-108 226L30 226L20-100Z", mane);
        brush.Line("M-62-84C-86-58-86-30-80-8M-92 30C-86 50-80 58-76 76M-92 120C-86 140-84 156-86 190", Lit(mane, 0.22f), 6);
        brush.Shape(Throat, coat);
        brush.Within(Throat, () =>
        {
            brush.Fill("M-80 20C-40 150 60 160 90 10L130 30L130 90C90 170-30 190-96 120Z", Shaded(coat, 0.3f));
            brush.Fill("M70 0L130 0L130 240L84 240C96 150 90 70 70 0Z", Shaded(coat, 0.22f));
            brush.Line("M-66 130C-72 170-74 200-76 230", Lit(coat, 0.25f), 12);
        });
        PaintEar(brush, -1, mood);
        PaintEar(brush, 1, mood);
        brush.Shape(Skull, coat);
        brush.Within(Skull, () =>
        {
            brush.Fill("M52-110C66-60 50-10 46 30C52 60 60 90 44 130L100 130L100-110Z", Shaded(coat, 0.17f));
            brush.Fill("M-70-20C-52 10-40 36-46 70L-80 70L-90-20Z", Shaded(coat, 0.12f));
            brush.Line("M-48-86C-62-70-62-48-58-30", Lit(coat, 0.38f), 9);
            // Odd numbers get a long blaze, 2 gets no marking and other even numbers get a
            // diamond, so 3 has a blaze and 4 a diamond. The muzzle is filled afterwards and
            // covers the blaze's lower end.
            if (_data.Number % 2 == 1)
                brush.Fill("M-8-100C-18-60-14-20-6 20C-4 46-6 70 8 84C24 76 30 46 28 20C32-20 36-66 22-100Z", new(0xFFFFFAF0));
            else if (_data.Number != 2)
                brush.Fill("M8-62L26-34L8 4L-8-34Z", new(0xFFFFFAF0));
            brush.Fill(Muzzle, coat.Mix(new(0xFFFFD3BE), 0.66f));
            brush.Fill("M-60 92C-40 124 50 130 84 86L90 140L-60 140Z", coat.Mix(new(0xFFE89C90), 0.62f));
        });
        foreach ((float x, float turn) in new[] { (-14f, 14f), (40, -14) })
            brush.At(x, 74, () =>
            {
                brush.Oval(0, 0, 8, 11, dark);
                brush.Oval(-2, 4, 3.5f, 4, coat.Mix(new(0xFFE89C90), 0.5f));
            }, turn);
        PaintMouth(brush, mood, dark);
        PaintBridle(brush);
        foreach ((float x, float size) in new[] { (-34f, 1f), (48, 0.94f) })
            brush.At(x, -28, () => PaintEye(brush, mood, isBlinking), 0, size);
        const string forelock = "M-34-112C-20-142 30-144 46-110C48-90 38-74 42-58C26-62 22-76 16-88"
            + "C14-68 8-52-6-44C-4-64-14-72-18-86C-24-74-32-68-44-64C-36-82-40-96-34-112Z";
        brush.Shape(forelock, mane, 4);
        brush.Line("M-16-112C-10-122 4-126 14-124M24-108C30-98 28-88 30-78", Lit(mane, 0.28f), 5);
    }

    /// <summary>
    /// The path has its root near the origin and its tip at y -84, so a turn swings the tip. The
    /// side gives the angle its sign: -11 and 11 degrees, or -56 and 56 after a loss, which makes
    /// the ears droop outwards.
    /// </summary>
    private void PaintEar(Brush brush, int side, Mood mood) => brush.At(side < 0 ? -44 : 48, -88, () =>
    {
        Color coat = side < 0 ? _data.Coat : Shaded(_data.Coat, 0.12f);
        brush.Shape("M-22 8C-34-20-26-58-2-84C22-62 32-24 20 10Z", coat);
        brush.Fill("M-10 4C-18-20-14-44-3-64C10-46 14-20 8 4Z", coat.Mix(new(0xFFF08C96), 0.6f));
        brush.Fill("M-10 4C-16-16-14-32-10-44C-6-26-4-10 0 4Z", coat.Mix(new(0xFFB04860), 0.5f));
    }, side * (mood == Mood.Lose ? 56 : 11));

    private void PaintEye(Brush brush, Mood mood, bool isBlinking)
    {
        Color dark = OutlineColor(_data.Coat);
        // A closed eye is a single stroke without an eyeball, hence the early return. A blink sags
        // from 2 towards 14, while a happy eye arches from 8 towards -18.
        if (isBlinking || mood == Mood.Win)
        {
            brush.Line(isBlinking ? "M-17 2Q0 14 17 2" : "M-17 8Q0-18 17 8", dark, 7);
            return;
        }
        brush.Oval(0, 0, 19, 24, SKColors.White, 4.5f);
        brush.Oval(3, 3, 13.5f, 18, new(0xFF6E3A1C));
        brush.Oval(4, 4, 9.5f, 13.5f, new(0xFF1E0E12));
        brush.Oval(-1, -5, 5.5f, 6.5f, SKColors.White);
        brush.Oval(8, 12, 3, 3.5f, new(0xCCFFE9C8));
        // The lid goes over the finished eyeball, whose top is at -24. In the middle its edge
        // reaches y -17.5 when idle and -10 after a loss, so the loser's eye looks heavier.
        brush.Fill(mood == Mood.Lose ? "M-25-28L25-28L24-4Q0-16-24-4Z" : "M-24-28L24-28L21-11Q0-24-21-11Z", Shaded(_data.Coat, 0.1f));
        brush.Line(mood == Mood.Lose ? "M-23-3Q0-15 23-3" : "M-21-10Q0-25 21-10", dark, 5.5f);
    }

    private static void PaintMouth(Brush brush, Mood mood, Color dark)
    {
        if (mood == Mood.Win)
        {
            const string grin = "M-26 94Q12 108 52 92C50 122 34 132 12 132C-10 132-24 122-26 94Z";
            brush.Shape(grin, new(0xFF8A1F34), 3.5f);
            brush.Within(grin, () =>
            {
                brush.Fill("M-30 90Q12 106 56 88L54 106Q12 118-26 106Z", SKColors.White);
                brush.Line("M0 96L0 114M13 98L13 116M26 96L26 114", new(0xFFC8BCC8), 2.5f);
            });
            return;
        }
        brush.Line(mood == Mood.Lose ? "M-8 114Q14 100 36 113" : "M-18 100Q14 120 46 98", dark, 5);
    }

    private void PaintBridle(Brush brush)
    {
        brush.Tube("M-46 40L-68-22M68 40L78-24", _data.Silk, 9, 3.5f);
        brush.Tube("M-47 42Q12 62 69 42", _data.Silk, 13, 3.5f);
        brush.Line("M-38 43Q8 57 40 50", Lit(_data.Silk, 0.5f), 3.5f);
        // Painted last, so that the rings hide the ends of the cheek straps and the noseband,
        // which meet near (-48, 42) and (69, 42).
        foreach (float x in (float[])[-48, 69])
        {
            brush.Oval(x, 42, 9, 9, Look.Bright, 3.5f);
            brush.Oval(x - 2, 39, 3, 3, SKColors.White);
        }
    }

    private void PaintJockey(Brush brush, Mood mood)
    {
        const string shirt = "M-78 168C-80 96-56 62-20 56L26 56C62 64 84 96 84 168Z";
        brush.Shape(shirt, _data.Silk);
        brush.Within(shirt, () =>
        {
            brush.Line("M-60 168C-60 120-48 90-30 50M62 168C62 120 46 84 32 50", _data.Trim, 17);
            brush.Fill("M-90 90C-66 120-66 150-62 180L-100 180Z", Shaded(_data.Silk, 0.2f));
        });
        brush.Shape("M-24 50L3 82L30 50L34 64L4 98L-30 66Z", SKColors.White, 3.5f);
        // Drawn at full size about the same origin, so the chin at y 8 + 43 = 51 meets the collar,
        // which starts at 50. HorseData.Jockey has to be set by the time this painter runs.
        _data.Jockey.PaintFace(brush, mood);
    }
}
