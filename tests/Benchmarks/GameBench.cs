// Measures how long one game's frames take, in a new player's first rounds and later.
using System.Diagnostics;
using Orvel.Engine.Hosting;
using Orvel.Ui;

namespace Orvel.Benchmarks;

/// <summary>
/// Times a game's frames without a window and compares them with Plinko's when its board is full.
/// Run first times a new player's opening rounds and popups, then plays on with the same visitor
/// for two 95th percentiles, one narrow and one wide, and lastly measures the full board in a
/// second host. Until drives all of this by calling Frame again and again; Frame asks _nextMove for
/// the player's next action, so replacing that delegate changes who plays. Results that Frame and
/// P95 don't return pass through _bytes and _medianBytes, which the next call overwrites.
/// </summary>
internal sealed class GameBench : IDisposable
{
    /// <summary>
    /// MostFrames limits a single call of Until, not the whole run.
    /// </summary>
    private const int FirstRounds = 5, MostFrames = 20_000;
    private const int Warmup = 90, Measured = 400;

    private static readonly MenuType[] s_popups =
        [
            MenuType.Settings, MenuType.Store, MenuType.MoreApps, MenuType.FortuneWheel, MenuType.EndlessChain,
            MenuType.DailyReward, MenuType.Leaderboard, MenuType.Rating, MenuType.RemoveAds,
        ];

    private readonly HeadlessHost _host;
    private readonly SceneRenderer _renderer = new();
    private SKSurface _surface = null!;
    private double _bytes, _medianBytes;
    /// <summary>
    /// Plays nothing by default. The full board keeps this default, because Refill makes its own
    /// moves between the timed frames.
    /// </summary>
    private Func<Move?> _nextMove = static () => null;

    private GameBench(Action build)
    {
        _host = new HeadlessHost(build) { FailOnErrors = true };
        Resize(540, 960);
    }

    public static void Run(OrvelApp app)
    {
        (double Ms, string When) longest;
        double narrow, wide, plinko, bytes;
        using (var game = new GameBench(() => GameStart.Build(app)))
        {
            var visitor = new Visitor(app);
            // Tuples compare by their first item, so Max finds the longest time and brings along
            // the text that says when it happened.
            longest = game.FirstFrames(visitor).Max();
            Visitor.SkipTutorials();
            Visitor.GetRich();
            game._nextMove = () => visitor.NextMove(int.MaxValue);
            narrow = game.P95(IsPlayed);
            // Must be read before the next P95 call, which replaces it with the median of the wide
            // frames.
            bytes = game._medianBytes;
            game.Resize(1920, 1080);
            wide = game.P95(IsPlayed);
        }
        // Measures Plinko's frame time with 50 falling chips, to compare this game's with it.
        using (var game = new GameBench(FullBoard.Build))
            plinko = game.P95(new FullBoard().Refill);

        // Named "worst" because `MeasureWorst` prints only the highest value of all games.
        Console.WriteLine($"worst_game_frame_x: {narrow / plinko:0.00}");
        Console.WriteLine($"worst_game_wide_p95_ms: {wide:0.00}");
        Console.WriteLine($"longest_frame_ms: {longest.Ms:0.0}");
        Console.Error.WriteLine($"{app}: {narrow:0.00} ms a frame, {narrow / plinko:0.00} of Plinko's with 50 chips; {wide:0.00} ms wide; "
            + $"{bytes:0} bytes in the median frame; the longest took {longest.Ms:0.0} ms, {longest.When}.");

        // Frames in menus or between rounds are still run, but not counted.
        static bool IsPlayed() => Visitor.SeesTheGame && Visitor.IsInRound;
    }

    public void Dispose()
    {
        _host.Dispose();
        _surface.Dispose();
    }

    // Times each frame of a new player's first rounds and popups.
    private List<(double, string)> FirstFrames(Visitor visitor)
    {
        List<(double, string)> frames = [];
        visitor.Pause = 1;
        // Not timed: the boot screen still covers these frames.
        Until(static () => Visitor.SeesTheGame);
        // Runs one more frame untimed, still without a move, before the visitor starts to play.
        Frame();
        _nextMove = () => visitor.NextMove(FirstRounds);
        Until(() => visitor.Rounds >= FirstRounds && visitor.IsAtRest, Note);
        foreach (MenuType popup in s_popups)
        {
            double start = Time.Real;
            // Holds the visitor back for 1.5 s, so that the popup's opening is timed before the
            // visitor reacts to it.
            _nextMove = () => Time.Real < start + 1.5 ? null : visitor.NextMove(0);
            Note(Frame(() => MenuManager.Navigate(popup)));
            // Waits out the same 1.5 s, since the visitor may count as at rest before it has made
            // any move.
            Until(() => Time.Real > start + 1.5 && visitor.IsAtRest, Note);
        }
        visitor.Pause = 0.3;
        return frames;

        void Note(double ms)
        {
            string when = $"{Time.Real:0.00} s into the game, in {MenuManager.Service.CurrentMenu} after {visitor.Rounds} rounds";
            frames.Add((ms, when));
        }
    }

    // The 95th percentile of frame times, measured only while counts() is true.
    private double P95(Func<bool> counts)
    {
        // The callback runs after every frame, even one that doesn't count, so Refill gets to drop
        // chips until its board is full. Warmup frames are counted ones too: 490 must pass
        // counts(), and the first 90 are then cut off.
        List<double> times = [], bytes = [];
        Until(() => times.Count == Warmup + Measured, ms =>
        {
            if (!counts())
                return;
            times.Add(ms);
            bytes.Add(_bytes);
        });
        _medianBytes = bytes[Warmup..].Percentile(0.5);
        // With 400 sorted times, the index is (int)(0.95 * 399) = 379, so 20 frames are at least
        // as long as the result.
        return times[Warmup..].Percentile(0.95);
    }

    private void Until(Func<bool> isDone, Action<double>? note = null)
    {
        // Checks isDone before each frame, so no frame runs if it is already true.
        for (int frames = 0; !isDone(); frames++)
        {
            if (frames == MostFrames)
                throw new TimeoutException($"The game is stuck in {MenuManager.Service.CurrentMenu}.");
            double ms = Frame();
            note?.Invoke(ms);
        }
    }

    // Returns the milliseconds that a frame takes, including the player's click or key.
    private double Frame(Action? first = null)
    {
        // Chosen before the clock and the byte count start, so only making the move is measured,
        // not the visitor's search for it.
        Move? move = _nextMove();
        long allocatedBefore = GC.GetAllocatedBytesForCurrentThread();
        long start = Stopwatch.GetTimestamp();
        first?.Invoke();
        move?.Make();
        // Unlike the host's own `Step`, doesn't wait for work on other threads.
        Runtime.Current.Step(HeadlessHost.FrameSeconds);
        _surface.Canvas.Clear(SKColors.Black);
        _renderer.Draw(_surface.Canvas, _host.Width, _host.Height);
        double ms = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        _bytes = GC.GetAllocatedBytesForCurrentThread() - allocatedBefore;
        return _host.Errors is [var error, ..] ? throw new InvalidOperationException(error) : ms;
    }

    private void Resize(int width, int height)
    {
        _host.Resize(width, height);
        // The surface is still null when the constructor calls this. Later, it must be replaced
        // along with the host's size, as Frame draws at that size.
        _surface?.Dispose();
        _surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
    }
}
