// Zuzur's picture in the list of games: a mole above stones, gems and mines.
using static Orvel.Games.Ladder.Zuzur.ZuzurArt;

namespace Orvel.Games.Ladder.Zuzur;

internal static class ZuzurPoster
{
    /// <summary>
    /// Coordinates below are in these units, not in pixels, so the poster keeps its layout at other
    /// sizes.
    /// </summary>
    private const float Width = 800, Height = 1000, Step = 258;

    // One character per cell: g for gem, m for mine; digits choose a closed stone's drawing.
    private const string Wall = "g1g0gm210";

    public static Picture Picture { get; } = Picture.From(Width, Height, static (canvas, width, height) =>
    {
        // The factor 0.7 shrinks everything, so the visible area becomes 800 / 0.7, about 1143
        // units, by about 1429. The cave is painted at that size, and the origin moves to half the
        // width, 800 / 1.4, so x = 0 is the middle.
        canvas.Scale(width / Width * 0.7f, height / Height * 0.7f);
        Cave.Paint(canvas, Width / 0.7f, Height / 0.7f);
        canvas.Translate(Width / 1.4f, 440);
        canvas.DrawStanding(Named("crystals-pink"), -370, 20, 0.75f);
        canvas.DrawStanding(Named("crystals-amber"), 380, 20, -0.62f);
        canvas.DrawStanding(Named("frame"), 0, 910);
        // The nine characters fill three rows from the left. Index 5, a mine, gets x = 258 * (2 -
        // 1) = 258 and bottom = 339 + 258 * 1 = 597.
        foreach ((int index, char cell) in Wall.Index())
            PaintCell(canvas, cell, Step * (index % 3 - 1), 339 + Step * (index / 3));
        // Drawn after the stones, because later drawings cover earlier ones; the face, helmet and
        // paws go over the head for the same reason.
        canvas.DrawStanding(Named("mole-head"), 0, 90, 1.9f);
        canvas.DrawStanding(Named("mole-glad"), 0, 90, 1.9f);
        canvas.DrawStanding(Named("mole-helmet"), 0, -119, 1.9f);
        canvas.DrawStanding(Named("mole-paw"), -220, 100, 1.6f);
        canvas.DrawStanding(Named("mole-paw"), 220, 100, 1.6f);
    }, "zuzur-poster");

    private static void PaintCell(SKCanvas canvas, char cell, float x, float bottom)
    {
        string ground = cell switch { 'g' => "socket-gem", 'm' => "socket-mine", _ => "stone-base" };
        canvas.DrawStanding(Named(ground), x, bottom, 1.24f);
        (Picture top, float up, float scale) = cell switch
        {
            'g' => (Picture.Named("gem"), 44, 1),
            'm' => (Named("mine"), 20, 1.04f),
            _ => (Named($"stone-{cell}"), 12, 1.24f),
        };
        canvas.DrawStanding(top, x, bottom - up, scale);
    }
}
