// The picture of Horse Race among the other games: three horses at full stretch before the stands.
namespace Orvel.Games.Table.HorseRace;

internal static class RacePoster
{
    private static readonly SKRect s_area = new(0, 0, 800, 1000);

    public static Picture Picture { get; } = Brush.Picture("poster", s_area, static brush =>
    {
        SKCanvas canvas = brush.Canvas;
        canvas.ClipRect(s_area);
        Landscape.Sky(canvas, 800, 400, [0, 1], new(0xFF2E9BF0), new(0xFFD8F6FF));
        foreach ((Picture strip, float bottom) in new[] { (CourseArt.Hills, 350f), (CourseArt.Stands, 370), (CourseArt.Crowd[0], 346), (CourseArt.Crowd[1], 346), (CourseArt.Hedge, 414) })
            canvas.Stand(strip, 500, bottom);
        for (int stripe = 0; stripe < 4; stripe++)
            brush.Box(200 * stripe - 1, 410, 202, 590, new(stripe % 2 == 0 ? 0xFF7ED04E : 0xFF72C646));
        canvas.Stand(CourseArt.Rail, 500, 424);
        canvas.Stand(CourseArt.WinningPost, 720, 420);
        brush.At(200, 570, () => RunnerArt.Paint(brush, HorseData.All[1], 0.85f), 0, 1.1f);
        brush.At(560, 640, () => RunnerArt.Paint(brush, HorseData.All[0], 0.2f), 0, 1.2f);
        brush.At(370, 900, () => RunnerArt.Paint(brush, HorseData.All[4], 0.42f), -4, 1.9f);
    });
}
