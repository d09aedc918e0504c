// Frames of a busy board in the window: their time, what they leave to the garbage collector, and what the engine adds to the drawing.
using Orvel.Engine.Hosting;
using Orvel.Ui;

namespace Orvel.Benchmarks;

internal static class FrameBench
{
    private const int Rounds = 3, Warmup = 120, Measured = 300;

    private static readonly List<double> s_engine = [], s_direct = [];
    private static SKPicture? s_picture;
    private static int s_round, s_frame;
    private static long s_before, s_made;

    // The board and its bare picture take turns, so that what else the machine does touches both.
    private static bool IsDirect => s_round % 2 == 1;

    public static int Run()
    {
        WindowHost.Run(Board, new RuntimeSettings { Seed = 1 }, new WindowSettings { Paced = false, FrameDone = Note });
        s_engine.Sort();
        s_direct.Sort();
        Console.WriteLine($"frame_p95_ms: {1000 * s_engine[s_engine.Count * 95 / 100]:0.00}");
        Console.WriteLine($"frame_overhead_x: {s_engine[s_engine.Count / 2] / s_direct[s_direct.Count / 2]:0.00}");
        Console.WriteLine($"frame_alloc_bytes: {s_made / Measured}");
        return 0;
    }

    private static void Board()
    {
        Gallery.Show("round");
        SceneObject chips = Scene.Root.Add(new SceneObject("Chips").Stretch());
        var chip = Picture.From(80, 80, static (canvas, width, height) =>
        {
            using var paint = new SKPaint { IsAntialias = true, Color = SKColors.Orange };
            canvas.DrawCircle(width / 2, height / 2, 21, paint);
        });
        for (int i = 0; i < 50; i++)
        {
            SceneObject one = chips.Add(new SceneObject("Chip") { Size = new(80, 80), Position = new(Rng.Range(-400f, 400f), 800), Components = { new Image(chip) } });
            one.MoveYTo(-300, Rng.Range(1f, 3f)).Ease(Ease.InQuad).Loops(-1);
        }
    }

    private static void BarePicture() => Scene.Root.Add(new SceneObject("Picture")
    {
        Components = { new Painter(static (canvas, _, _) => { canvas.ResetMatrix(); canvas.DrawPicture(s_picture); }) },
    }.Stretch());

    private static void Note(double seconds)
    {
        s_frame++;
        if (s_frame == Warmup)
            s_before = GC.GetAllocatedBytesForCurrentThread();
        else if (s_frame > Warmup)
            (IsDirect ? s_direct : s_engine).Add(seconds);
        if (s_frame < Warmup + Measured)
            return;
        if (!IsDirect)
        {
            s_made = GC.GetAllocatedBytesForCurrentThread() - s_before;
            s_picture = Record();
        }
        s_frame = 0;
        if (++s_round == 2 * Rounds)
            Host.Exit();
        else
            Host.StartOther(IsDirect ? BarePicture : Board, new RuntimeSettings { Seed = 1 });
    }

    // Just the drawing calls of the last frame, with no engine behind them.
    private static SKPicture Record()
    {
        using var recorder = new SKPictureRecorder();
        SKCanvas canvas = recorder.BeginRecording(SKRect.Create(540, 960));
        new SceneRenderer { Gpu = Runtime.Get<RasterStore>().Gpu }.Draw(canvas, 540, 960);
        return recorder.EndRecording();
    }
}
