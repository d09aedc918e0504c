// Horse and jockey painted as one picture, for example for the list of games.
namespace Orvel.Games.Table.HorseRace;

internal sealed class RunnerArt(HorseData data)
{
    public static readonly SKRect Area = new(-200, -276, 206, 22);

    public Picture Standing { get; } = Brush.Picture("runner", Area, brush => Paint(brush, data, phase: null));
    public Picture[] Gallop { get; } =
    [
        .. Enumerable.Range(0, HorseArt.Poses)
            .Select(pose => Brush.Picture("runner-gallop", Area, brush => Paint(brush, data, (float)pose / HorseArt.Poses))),
    ];

    /// <param name="phase">Phase of the stride, 0 to 1. Null for a standing horse.</param>
    public static void Paint(Brush brush, HorseData data, float? phase)
    {
        brush.Oval(0, 2, 130, 14, new(0x40123A10));
        PaintRotated(-86, -134, phase == null ? 8 : 55, () => data.Horse.PaintTail(brush));
        if (phase is { } stride)
            data.Horse.PaintStride(brush, stride);
        else
            data.Horse.PaintStanding(brush);
        PaintRotated(56, -126, phase == null ? 0 : 8, () => data.Horse.PaintHead(brush, isBlinking: false, phase));
        data.Jockey.PaintRiding(brush, phase == null ? 0 : 0.7f);

        void PaintRotated(float x, float y, float degrees, Action paint) => brush.At(x, y, () => brush.At(-x, -y, paint), degrees);
    }
}
