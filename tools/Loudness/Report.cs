// What a recording says: a row for the table of all games, and a line for each clip that was played.
using System.Text;
using Orvel.Engine.Sound;

namespace Orvel.Loudness;

internal sealed class Report(OrvelApp app, Recording recording, Meter meter)
{
    public const string Head = "| game | mix | win | loss | came back | button | loudest besides | missing |\n| --- | --- | --- | --- | --- | --- | --- | --- |";

    public const string ClipHead = "  clip                      times   gain   peak  <200 Hz  >4 kHz   alone   heard";

    // A result can be heard so long before its round ends, and so long behind it the player goes on.
    private const int Before = 11 * Meter.BlocksPerSecond / 5, After = 6 * Meter.BlocksPerSecond / 5;

    private readonly Dictionary<Clip, Meter> _alone = recording.Ear.Plays.Select(static play => play.Clip).Distinct().ToDictionary(static clip => clip, static clip => new Meter(clip.Render(), clip.Rate));

    /// <summary>What can be told of a clip without recording it.</summary>
    public static string Describe(Clip clip, IEnumerable<Play> plays)
    {
        short[] samples = clip.Render();
        var meter = new Meter(samples, clip.Rate);
        float gain = plays.Select(static play => play.Volume).DefaultIfEmpty(1).Max();
        float peak = samples.Max(static one => Math.Abs((int)one)) / 32768f;
        return $"  {clip,-26}{plays.Count(),5}{gain,7:0.00}{peak * gain,7:0.00}{Meter.ShareBelow(200, samples, clip.Rate),9:P0}{1 - Meter.ShareBelow(4000, samples, clip.Rate),8:P0}"
            + $"{meter.At(meter.FindLoudest(0, meter.Length)) + ToDecibels(gain),8:0.0}";
    }

    public override string ToString()
    {
        ILookup<Clip, double> heard = recording.Ear.Plays.Where(play => play.Start > recording.MusicEnd + Before)
            .Select(play => (play.Clip, At: meter.FindLoudest(play.Start, play.Start + Math.Max(Meter.Moment / 2, _alone[play.Clip].Length - Meter.Moment))))
            .Where(one => FindLoudest(one.At) == one.Clip).ToLookup(static one => one.Clip, one => meter.At(one.At));
        (double Level, Clip? Clip) win = Result(static one => one.IsWin, static one => one.IsLoss);
        (double Level, Clip? Clip) loss = Result(static one => one.IsLoss, static one => one.IsWin);
        (double Level, Clip? Clip) back = Result(static one => one.IsBack, static one => !one.IsBack);
        string besides = string.Join(", ", heard.Where(one => one.Key != win.Clip && one.Key != loss.Clip).OrderByDescending(Middle).Take(3).Select(one => $"{one.Key} {Middle(one):0.0}"));
        double button = meter.At(meter.FindLoudest(recording.Press, meter.Length));
        string missing = string.Join(", ", recording.Ear.Plays.Where(static play => play.IsMissing).Select(static play => play.Clip).Distinct());

        var text = new StringBuilder($"| {app} | {meter.Between(recording.Start, recording.MusicEnd):0.0} | {Tell(win, -21, -15)} | {Tell(loss, -24, Math.Min(-17, win.Level))} | {Tell(back, -99, back.Clip == win.Clip ? -99 : 0)} | {button:0.0} | {besides} | {missing} |\n");
        text.AppendLine(ClipHead);
        foreach (IGrouping<Clip, Play> plays in recording.Ear.Plays.GroupBy(static play => play.Clip).OrderByDescending(plays => heard.Contains(plays.Key) ? Middle(heard[plays.Key]) : -99))
            text.AppendLine(Describe(plays.Key, plays) + (heard.Contains(plays.Key) ? $"{Middle(heard[plays.Key]),8:0.0}" : ""));
        return text.ToString();
    }

    private static double ToDecibels(double gain) => 20 * Math.Log10(gain);

    private static double Middle(IEnumerable<double> levels) => levels.Order().ElementAt((levels.Count() - 1) / 2);

    private static string Tell((double Level, Clip? Clip) result, double least, double most) =>
        result.Clip == null ? "" : $"{result.Level:0.0}{(result.Level < least || result.Level > most ? "!" : "")} {result.Clip}";

    // It begins with the first sound that the other results don't have. A win of little more than the stake may go by like none, so
    // larger ones count where there are any, and of these the one in the middle: another popup may fall into one.
    private (double Level, Clip? Clip) Result(Func<Finish, bool> isMeant, Func<Finish, bool> isOther)
    {
        HashSet<Clip> common = [.. recording.Finishes.Where(isOther).SelectMany(PlaysAt).Select(static play => play.Clip)];
        Finish[] meant = [.. recording.Finishes.Where(isMeant)];
        int[] all = [.. meant.Where(one => one.Share > 1.3 || !meant.Any(static other => other.Share > 1.3)).Select(finish =>
        {
            int start = PlaysAt(finish).Where(play => !common.Contains(play.Clip)).Select(static play => play.Start).Append(finish.Block).Min();
            return meter.FindLoudest(start, finish.Block + After - Meter.Moment);
        }).OrderBy(meter.At)];
        if (all.Length == 0)
            return (double.NaN, null);
        int middle = all[(all.Length - 1) / 2];
        return (meter.At(middle), FindLoudest(middle));
    }

    private IEnumerable<Play> PlaysAt(Finish finish) => recording.Ear.Plays.Where(play => play.Start > finish.Block - Before && play.Start < finish.Block + Meter.Moment / 2);

    // The clip that brings most to these 400 ms.
    private Clip? FindLoudest(int at) => recording.Ear.Plays.Where(play => play.Start < at + Meter.Moment && play.End > at)
        .MaxBy(play => _alone[play.Clip].At(play.Loops ? (at - play.Start) % _alone[play.Clip].Length : at - play.Start) + ToDecibels(play.Volume))?.Clip;
}
