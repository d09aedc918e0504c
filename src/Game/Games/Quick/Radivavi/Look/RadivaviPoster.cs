// Radivavi's picture in the list of games: the camel at its table with three cups.
using static Orvel.Games.Quick.Radivavi.RadivaviArt;

namespace Orvel.Games.Quick.Radivavi;

internal static class RadivaviPoster
{
    /// <summary>
    /// The table and its carpet must use the same TableScale, or the carpet would no longer fit the
    /// table top.
    /// </summary>
    private const float Width = 900, Height = 1125, TableScale = 1.06f;

    public static Picture Picture { get; } = Art.Poster("radivavi-poster", Width, Height, static canvas =>
    {
        // Bazaar.Paint restores the canvas, so the next line moves the origin from the top left
        // corner to the middle, at 700.
        Bazaar.Paint(canvas, Width, Height, 690);
        canvas.Translate(Width / 2, 700);
        canvas.DrawStanding(Named("awning"), 0, -540);
        canvas.DrawStanding(Named("camel-body"), 0, 40);
        // The head's pictures share one position, and later ones cover earlier ones.
        foreach (string part in (string[])["camel-head", "camel-jaw", "camel-muzzle", "eyes-sly"])
            canvas.DrawStanding(Named(part), 0, -192);
        canvas.DrawStanding(Named("fez"), 14, -468);
        canvas.DrawStanding(Named("table"), 0, 440, TableScale);
        LayCarpet(canvas);
        canvas.DrawStanding(Named("ball"), 0, 200, 1.2f);
        Cup.Paint(canvas, 0, "laugh", -290, 200, 1.05f);
        Cup.Paint(canvas, 0, "calm", 290, 200, 1.05f);
        // The middle cup is 125 higher than its neighbours and the ball, so it appears lifted.
        Cup.Paint(canvas, 0, "happy", 0, 75, 1.05f);
    });

    // Covers the table with a carpet, in perspective.
    private static void LayCarpet(SKCanvas canvas)
    {
        canvas.Save();
        canvas.Translate(0, 440);
        canvas.Scale(TableScale);
        // Maps the unit square to a trapezoid, 848 wide at the back, 964 at the front and 248
        // high, the same shape as the carpet in Stall. The picture is therefore painted with a
        // size of 1 by 1.
        bool isPossible = PerspectiveImage.ProjectiveTransform.TryCreateUnitSquareToQuad(
            new(-424, -421), new(424, -421), new(482, -173), new(-482, -173), out PerspectiveImage.ProjectiveTransform perspective);
        if (isPossible)
            canvas.Concat(perspective.ToMatrix());
        Named("carpet").Paint(canvas, 1, 1);
        canvas.Restore();
    }
}
