// Time stamps are milliseconds since 1970 in UTC; durations are shown as hours, minutes and seconds.
namespace Orvel.Foundation;

public static class DateUtils
{
    public static long CurrentUTCTimeToMillisecond() => Time.UtcMilliseconds;

    public static long CurrentUTCTimeToSecond() => Time.UtcMilliseconds / 1000;

    /// <summary>Whole hours, however many, minutes and seconds.</summary>
    public static string ToStringHHDDMM(TimeSpan duration) => $"{Math.Floor(duration.TotalHours):00}:{duration.Minutes:00}:{duration.Seconds:00}";

    /// <summary>Rounded to whole milliseconds.</summary>
    public static TimeSpan FromMilliseconds(double milliseconds) =>
        TimeSpan.FromTicks((long)Math.Round(milliseconds, MidpointRounding.AwayFromZero) * TimeSpan.TicksPerMillisecond);
}
