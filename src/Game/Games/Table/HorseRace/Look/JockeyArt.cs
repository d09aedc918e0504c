// Paints a jockey: riding, and as a face in three moods.
using static Orvel.Games.Table.HorseRace.Brush;

namespace Orvel.Games.Table.HorseRace;

/// <summary>
/// Draws one horse's jockey in colours taken from HorseData. The constructor makes riding poses
/// through PaintRiding and a face for each Mood through PaintFace, which leaves eyes and mouth to
/// PaintMood. PaintRiding reuses PaintFace at a smaller size, and PortraitArt calls it for the
/// betting card. Mood values serve as array indexes, so they must run from 0 without gaps.
/// </summary>
public enum Mood { Idle, Win, Lose }

internal sealed class JockeyArt
{
    public const int Pushes = 4;

    public static readonly SKRect RidingArea = new(-64, -254, 96, -104);

    private readonly HorseData _data;
    private readonly Picture[] _faces;

    public JockeyArt(HorseData data)
    {
        _data = data;
        // The pushes become 0, 1/3, 2/3 and 1. Without the cast, integer division would give 0, 0,
        // 0, 1. Pushes must be at least 2, as 1 would lead to 0 / 0.
        Riding =
        [
            .. Enumerable.Range(0, Pushes).Select(push => Picture("jockey", RidingArea, brush => PaintRiding(brush, (float)push / (Pushes - 1)))),
        ];
        _faces = [.. Enum.GetValues<Mood>().Select(mood => Picture("face", new SKRect(-64, -66, 64, 62), brush => PaintFace(brush, mood)))];
    }

    /// <summary>Pictures of the jockey urging the horse on, from bent to stretched arms.</summary>
    public Picture[] Riding { get; }

    public Picture Face(Mood mood) => _faces[(int)mood];

    /// <param name="push">How far the arms are stretched, 0 to 1.</param>
    public void PaintRiding(Brush brush, float push = 0)
    {
        // The shoulder stays at (8, -188) while the elbow rises and the hand moves out and down.
        // At push 1 the elbow has gone from (27, -170) to (37.8, -176) and the hand from (48,
        // -171) to (66, -165), which makes the arm almost straight.
        float reach = 18 * push, drop = 6 * push;
        const string shirt = "M-34-176C-32-198-8-204 12-202C28-198 28-178 14-174C0-170-12-168-20-162Z";
        brush.Tube("M-26-168L14-151", new(0xFFFFFDF6), 22, 3.5f);
        brush.Line("M-26-161L8-146", new(0xFFD9D2E2), 6);
        brush.Shape("M6-148L24-146L17-124L27-119Q29-113 22-113L5-115Z", new(0xFF3A3040), 3);
        brush.Line("M8-145L22-143", new(0xFFC8803C), 6);
        brush.Shape(shirt, _data.Silk, 3.5f);
        brush.Within(shirt, () => brush.Line("M-24-204L-10-160", _data.Trim, 9));
        brush.At(reach, drop, () =>
        {
            brush.Line("M52-170Q66-162 78-166", new(0xFF4A2A18), 3.5f);
            brush.Tube("M50-172L14-160L-18-148", new(0xFF3A3040), 4, 2);
        });
        // Both segments of the arm are painted in the outline colour first and then 3 narrower in
        // silk, so that no outline cuts across the elbow.
        brush.Limb(new(8, -188), 9.5f, new(27 + 0.6f * reach, -170 - drop), 9, OutlineColor(_data.Silk));
        brush.Limb(new(27 + 0.6f * reach, -170 - drop), 9, new(48 + reach, -171 + drop), 9, OutlineColor(_data.Silk));
        brush.Limb(new(8, -188), 6.5f, new(27 + 0.6f * reach, -170 - drop), 6, Lit(_data.Silk, 0.18f));
        brush.Limb(new(27 + 0.6f * reach, -170 - drop), 6, new(48 + reach, -171 + drop), 6, Lit(_data.Silk, 0.18f));
        brush.Oval(51 + reach, -171 + drop, 7, 7, SKColors.White, 3);
        brush.At(24, -214, () => PaintFace(brush, Mood.Idle), 4, 0.6f);
    }

    public void PaintFace(Brush brush, Mood mood)
    {
        const string cap = "M-46-8C-50-42-26-58 0-58C26-58 48-42 44-12C20-20-20-18-46-8Z";
        Color skin = _data.Skin, silk = _data.Silk;
        if (_data.ColorName is HorseColor.Red or HorseColor.Purple)
            brush.Shape("M-38-8C-60-4-62 24-54 42C-44 36-36 24-34 10Z", _data.Hair, 4);
        brush.Oval(0, 8, 43, 43, skin, 5);
        brush.Fill("M-42 14C-36 44-10 54 14 49C-14 46-30 34-34 8Z", Shaded(skin, 0.15f));
        brush.Fill("M-43-12L-20-16C-22-2-28 6-34 14L-43 10Z", _data.Hair);
        brush.Oval(-40, 16, 8, 10, skin, 3.5f);
        brush.Oval(-16, 26, 8, 5.5f, new(0x59FF5A5A));
        brush.Oval(34, 24, 6, 5, new(0x59FF5A5A));
        PaintMood(brush, mood);
        // Comes after the mood, so that the moustache covers the upper edge of the open mouth.
        if (_data.ColorName == HorseColor.Black)
            brush.Shape("M12 23C4 18-4 26-12 24C-8 34 6 32 12 27C18 32 30 33 34 23C27 25 20 18 12 23Z", _data.Hair, 2);
        brush.Oval(13, 19, 6, 5, Shaded(skin, 0.2f));
        brush.Shape(cap, silk, 5);
        brush.Within(cap, () =>
        {
            brush.Line("M-47-16C-20-30 20-32 46-24", new(0xFF3A2A30), 9);
            brush.Line("M-34-36C-28-46-18-51-8-52", Lit(silk, 0.55f), 6);
        });
        brush.Shape("M-8-15C14-23 44-23 58-10C42-5 14-9-8-15Z", Shaded(silk, 0.25f), 4);
        foreach (float x in (float[])[2, 27])
        {
            brush.Oval(x, -34, 12, 10, new(0xFFFFE9A8), 2.5f);
            brush.Oval(x, -34, 8, 6.5f, new(0xFF7FD8FF));
            brush.Oval(x - 3, -36, 3, 2, SKColors.White);
        }
    }

    private static void PaintMood(Brush brush, Mood mood)
    {
        if (mood == Mood.Win)
        {
            brush.Line("M-12 10Q-4-2 4 10M19 9Q26-2 33 9", Ink, 5);
            brush.Shape("M-4 28L27 27C26 48 0 50-4 28Z", new(0xFF9A2038), 2.5f);
            brush.Line("M1 31L22 30", SKColors.White, 4);
            return;
        }
        foreach (float x in (float[])[-4, 26])
        {
            brush.Oval(x, 7, 8.5f, 10, SKColors.White);
            // A losing jockey looks down, with pupils at 10 instead of 7. The highlight at y 5
            // still lies on them, as their top edge is at 10 - 7 = 3.
            brush.Oval(x + 2, mood == Mood.Lose ? 10 : 7, 5.5f, 7, Ink);
            brush.Oval(x, 5, 2, 2, SKColors.White);
        }
        // Here y grows downwards, so a control point at 32 above ends near 40 gives a frown, and
        // one at 43 below ends near 33 a smile.
        brush.Line(mood == Mood.Lose ? "M2 40Q11 32 21 39M-15 3L2-4M20-4L35 3" : "M0 33Q11 43 23 32", Ink, 4);
        if (mood == Mood.Lose)
            brush.Shape("M-12 19C-20 30-16 36-11 36C-6 36-4 29-12 19Z", new(0xFF8FE0FF), 1.5f);
    }
}
