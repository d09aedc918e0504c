// Picture of Horse Race for the list of games: four horses gallop past the stands.
namespace Orvel.Games.Table.HorseRace;

/// <summary>
/// Paints the poster into a static picture, layer by layer from the sky to the nearest horse,
/// reusing the scenery of CourseArt and the horses of RunnerArt.
/// </summary>
internal static class RacePoster
{
    /// <summary>
    /// Must stay above Picture: static initializers run in the order of the text, so a later s_area
    /// would still be empty when Picture reads it.
    /// </summary>
    private static readonly SKRect s_area = new(0, 0, 800, 1000);

    public static Picture Picture { get; } = Brush.Picture("poster", s_area, static brush =>
    {
        SKCanvas canvas = brush.Canvas;
        canvas.ClipRect(s_area);
        Landscape.Sky(canvas, 800, 400, [0, 1], new(0xFF2E9BF0), new(0xFFD8F6FF));
        canvas.DrawStanding(CourseArt.Hills, 500, 250);
        foreach (Picture strip in (Picture[])[CourseArt.Stands, .. CourseArt.Crowd])
            canvas.DrawStanding(strip, 560, 336, 1.2f);
        canvas.DrawStanding(CourseArt.Hedge, 500, 360);
        canvas.Save();
        canvas.Translate(0, 350);
        Landscape.Sky(canvas, 800, 650, [0, 0.45f, 1], new(0xFFA6DE5E), new(0xFF6CC644), new(0xFF3FA83E));
        canvas.Restore();
        // The stripes fan out towards the viewer: 160 apart and 80 wide at y 350, 480 apart and
        // 240 wide at y 1000. The outer ones leave the area and are clipped.
        for (int stripe = -3; stripe < 4; stripe++)
            brush.Fill($"M{400 + 160 * stripe} 350L{480 + 160 * stripe} 350L{520 + 480 * stripe} 1000L{280 + 480 * stripe} 1000Z", new(0x2B0A5A1E));
        canvas.DrawStanding(CourseArt.Rail, 500, 372, 0.8f);
        (int Horse, float X, float Ground, float Size, float Phase)[] runners =
        [
            (1, 470, 490, 0.95f, 0.85f),
            (2, 250, 590, 1.2f, 0.55f),
            (0, 560, 725, 1.55f, 0.2f),
            (4, 350, 950, 2.1f, 0.42f),
        ];
        foreach ((int horse, float x, float ground, float size, float phase) in runners)
            brush.At(x, ground, () => RunnerArt.Paint(brush, HorseData.All[horse], phase), -3, size);
    });
}
