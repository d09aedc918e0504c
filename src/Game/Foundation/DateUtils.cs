// Formats durations for the player.
namespace Orvel.Foundation;

public static partial class DateUtils
{
    /// <summary>Formats hours, minutes and seconds, despite the name. Days count as hours: "49:05:09".</summary>
    public static string ToStringHHDDMM(TimeSpan duration) => $"{Math.Floor(duration.TotalHours):00}:{duration.Minutes:00}:{duration.Seconds:00}";

    public static string ToStringHHDDMM(double milliseconds) => ToStringHHDDMM(FromMilliseconds(milliseconds));

    /// <summary>Formats a duration as "hh:mm:ss", or "mm:ss" below one hour.</summary>
    public static string ToCountdown(double milliseconds)
    {
        TimeSpan duration = FromMilliseconds(milliseconds);
        return ToStringHHDDMM(duration)[(duration.TotalHours < 1 ? 3 : 0)..];
    }

    /// <summary>Rounds to whole milliseconds, unlike TimeSpan.FromMilliseconds.</summary>
    public static TimeSpan FromMilliseconds(double milliseconds) =>
        TimeSpan.FromTicks((long)Math.Round(milliseconds, MidpointRounding.AwayFromZero) * TimeSpan.TicksPerMillisecond);
}
