// Picture of Arrow Rush for the list of games: the archer and the target.
namespace Orvel.Games.Nerve.ArrowRush;

/// <summary>
/// Paints one still picture in units of 800 by 1000: the glade, the stand with the target, pumpkins
/// and the archer, from back to front. PaintTarget fills a TargetFace from s_rings, with the
/// colours that TargetArt gives for the multipliers, then lays glaze and three stuck arrows over
/// it.
/// </summary>
internal static class ArrowRushPoster
{
    private const float Width = 800, Height = 1000;

    // Multipliers on the target, ring by ring from the outside in.
    private static readonly float[][] s_rings =
    [
        [1, 0.5f, 2, 0.5f, 1, 0.5f, 2, 0.5f, 1, 0.5f],
        [5, 0.5f, 5, 0.5f, 5, 0.5f, 5, 0.5f],
        [20, 10, 20, 10],
    ];

    public static Picture Picture { get; } = Picture.From(Width, Height, static (canvas, width, height) =>
    {
        // Glade.Paint works at 3/4 size on an area enlarged to 1067 by 1333, so its edge at 720
        // ends up at 540. Half that width, 533, is not above the 600 that Glade needs to paint its
        // camp.
        canvas.Scale(0.75f * width / Width, 0.75f * height / Height);
        Glade.Paint(canvas, Width / 0.75f, Height / 0.75f, 720);
        canvas.Scale(1 / 0.75f);
        canvas.DrawStanding("stand", 450, 750, 0.68f);
        using (new SKAutoCanvasRestore(canvas))
        {
            canvas.Translate(450, 358);
            canvas.Scale(0.66f);
            PaintTarget(canvas);
        }
        canvas.DrawStanding("pumpkins", 670, 790, 0.7f);
        canvas.DrawStanding(Archer.Portrait, 256, 790, 1.08f);
    }, "arrow-poster");

    private static void PaintTarget(SKCanvas canvas)
    {
        var face = new TargetFace();
        foreach ((int index, float[] pieces) in s_rings.Index())
        {
            foreach ((int piece, float multiplier) in pieces.Index())
                face.Add(Ring.Of(index, s_rings.Length, pieces.Length), piece, () => TargetArt.GetPieceColor(multiplier));
        }
        face.PaintAtOrigin(canvas);
        face.Clear();
        canvas.DrawStanding(TargetArt.GetGlaze(s_rings.Length), 0, TargetArt.Size / 2);
        ArrowArt.PaintArrow(canvas, 60, -80, -128, 1.7f, 2, isStuck: true);
        ArrowArt.PaintArrow(canvas, -170, -140, 62, 1.7f, 1, isStuck: true);
        ArrowArt.PaintArrow(canvas, 150, 150, -24, 1.7f, 0, isStuck: true);
    }
}
