// Lists how loud a recorded game is, overall and for each clip.
using System.Text;
using Orvel.Engine.Sound;

namespace Orvel.Loudness;

/// <summary>
/// Turns a finished recording into a table row and a list of clips. The meter knows only the mix,
/// so each clip is also rendered and measured alone, which lets FindLoudestClip tell which clip
/// dominates a moment of the mix. FindResult uses this to find the typical sound of a win, a loss
/// or a partial payout. The recording must be complete before the constructor runs. Times are in
/// blocks of 10 ms.
/// </summary>
internal sealed class Report(OrvelApp app, Recording recording, Meter meter)
{
    public const string Head = "| game | mix | win | loss | came back | button | loudest besides | missing |\n"
        + "| --- | --- | --- | --- | --- | --- | --- | --- |";

    public const string ClipHead = "  clip                      times   gain   peak  <200 Hz  >4 kHz   alone   heard";

    // Sounds of a win or loss may play this long before and after `FinishEvent`.
    private const int Before = 11 * Meter.BlocksPerSecond / 5;
    /// <summary>
    /// 120 blocks, or 1.2 s, while Before is 220 blocks, or 2.2 s.
    /// </summary>
    private const int After = 6 * Meter.BlocksPerSecond / 5;

    private readonly Dictionary<Clip, Meter> _alone = recording.Ear.Plays
        .Select(static play => play.Clip)
        .Distinct()
        .ToDictionary(static clip => clip, static clip => new Meter(clip.Render(), clip.Rate));

    /// <summary>A clip's row for the table, without the column "heard".</summary>
    public static string Describe(Clip clip, IEnumerable<Play> plays)
    {
        short[] samples = clip.Render();
        var meter = new Meter(samples, clip.Rate);
        float gain = plays.Select(static play => play.Volume).DefaultIfEmpty(1).Max();
        // Widened to int first, because Math.Abs throws for the lowest short, -32768.
        float peak = samples.Max(static sample => Math.Abs((int)sample)) / 32768f;
        double below200 = Meter.ShareBelow(200, samples, clip.Rate);
        double above4000 = 1 - Meter.ShareBelow(4000, samples, clip.Rate);
        return $"  {clip,-26}{plays.Count(),5}{gain,7:0.00}{peak * gain,7:0.00}{below200,9:P0}{above4000,8:P0}"
            + $"{meter.At(meter.FindLoudest(0, meter.Length)) + ToDecibels(gain),8:0.0}";
    }

    public override string ToString()
    {
        // Collects the level of each play at its loudest moment in the mix, but drops moments
        // where another clip is louder. Plays from the part with music don't count.
        ILookup<Clip, double> heard = recording.Ear.Plays
            .Where(play => play.Start > recording.MusicEnd + Before)
            .Select(play =>
            {
                // Keeps the measured 400 ms within the clip, but searches at least 20 blocks if it
                // is short: a length of 101 gives 61, and 31 gives 20.
                int length = Math.Max(Meter.Moment / 2, _alone[play.Clip].Length - Meter.Moment);
                return (play.Clip, Block: meter.FindLoudest(play.Start, play.Start + length));
            })
            .Where(moment => FindLoudestClip(moment.Block) == moment.Clip)
            .ToLookup(static moment => moment.Clip, moment => meter.At(moment.Block));
        (double Level, Clip? Clip) win = FindResult(static finish => finish.IsWin, static finish => finish.IsLoss);
        (double Level, Clip? Clip) loss = FindResult(static finish => finish.IsLoss, static finish => finish.IsWin);
        (double Level, Clip? Clip) back = FindResult(static finish => finish.IsBack, static finish => !finish.IsBack);
        IEnumerable<string> besides = heard
            .Where(levels => levels.Key != win.Clip && levels.Key != loss.Clip)
            .OrderByDescending(Median)
            .Take(3)
            .Select(levels => $"{levels.Key} {Median(levels):0.0}");
        IEnumerable<Clip> missing = recording.Ear.Plays.Where(static play => play.IsMissing).Select(static play => play.Clip).Distinct();

        // A loss is also marked if it is louder than the win. Without any win that level is NaN,
        // which leaves no upper limit. A partial payout that sounds like a win gets the limit -99,
        // so that it is marked at any audible level.
        string[] row =
        [
            $"{app}",
            $"{meter.Between(recording.Start, recording.MusicEnd):0.0}",
            Describe(win, -21, -15),
            Describe(loss, -24, Math.Min(-17, win.Level)),
            Describe(back, -99, back.Clip == win.Clip ? -99 : 0),
            $"{meter.At(meter.FindLoudest(recording.ButtonStart, meter.Length)):0.0}",
            string.Join(", ", besides),
            string.Join(", ", missing),
        ];
        // The row must stay the first line, as the calling process takes just that for its table.
        var text = new StringBuilder($"| {string.Join(" | ", row)} |\n");
        text.AppendLine(ClipHead);
        foreach (IGrouping<Clip, Play> plays in recording.Ear.Plays.GroupBy(static play => play.Clip).OrderByDescending(plays => Level(plays.Key) ?? -99))
            text.AppendLine(Describe(plays.Key, plays) + (Level(plays.Key) is { } level ? $"{level,8:0.0}" : ""));
        return text.ToString();

        // Null if the clip was never the loudest after the music ended; its column then stays
        // empty.
        double? Level(Clip clip) => heard.Contains(clip) ? Median(heard[clip]) : null;
    }

    private static double ToDecibels(double gain) => 20 * Math.Log10(gain);

    /// <summary>
    /// Takes the lower middle value of an even count: the second of four. Needs at least one level.
    /// </summary>
    private static double Median(IEnumerable<double> levels) => levels.Order().ElementAt((levels.Count() - 1) / 2);

    // Marks a result that is too quiet or too loud.
    private static string Describe((double Level, Clip? Clip) result, double least, double most)
    {
        if (result.Clip == null)
            return "";
        string mark = result.Level < least || result.Level > most ? "!" : "";
        return $"{result.Level:0.0}{mark} {result.Clip}";
    }

    // Finds the loudest clip at a kind of result, such as a win, and its level.
    private (double Level, Clip? Clip) FindResult(Func<Finish, bool> isMeant, Func<Finish, bool> isOther)
    {
        // Clips that also play around other results, such as those of ordinary moves, can't show
        // where this result's sound begins.
        HashSet<Clip> common = [.. recording.Finishes.Where(isOther).SelectMany(PlaysAt).Select(static play => play.Clip)];
        Finish[] meant = [.. recording.Finishes.Where(isMeant)];
        // If possible, measure only larger wins: small ones may be celebrated more quietly.
        Finish[] clear = [.. meant.Where(static finish => finish.Share > 1.3)];
        int[] moments = [.. (clear.Length > 0 ? clear : meant).Select(finish =>
        {
            // Searches from the first clip that plays only at this kind of result.
            int start = PlaysAt(finish).Where(play => !common.Contains(play.Clip)).Select(static play => play.Start).Append(finish.Block).Min();
            // The search starts at the finish or up to 219 blocks earlier, and its last 400 ms end
            // within After.
            return meter.FindLoudest(start, finish.Block + After - Meter.Moment);
        }).OrderBy(meter.At)];
        // Describe turns the null clip into an empty cell.
        if (moments.Length == 0)
            return (double.NaN, null);
        // The median, because a popup may interfere in some rounds.
        int median = moments[(moments.Length - 1) / 2];
        return (meter.At(median), FindLoudestClip(median));
    }

    private IEnumerable<Play> PlaysAt(Finish finish) => recording.Ear.Plays
        .Where(play => play.Start > finish.Block - Before && play.Start < finish.Block + Meter.Moment / 2);

    private Clip? FindLoudestClip(int block)
    {
        // Takes each play that overlaps the 400 ms and compares the levels that the clips have
        // alone, at that position and volume.
        return recording.Ear.Plays.Where(play => play.Start < block + Meter.Moment && play.End > block).MaxBy(LevelOf)?.Clip;

        double LevelOf(Play play)
        {
            Meter alone = _alone[play.Clip];
            // A loop wraps around: 250 blocks after the start, a clip of length 101 is at 48. For
            // a play that starts up to 39 blocks later than this block, the position is negative,
            // and the meter counts the time before the clip as silence.
            int position = play.Loops ? (block - play.Start) % alone.Length : block - play.Start;
            return alone.At(position) + ToDecibels(play.Volume);
        }
    }
}
