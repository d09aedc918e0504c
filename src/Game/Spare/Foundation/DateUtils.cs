// Time stamps, which are milliseconds since 1970 in UTC, as dates, and durations in shorter forms.
using System.Globalization;

namespace Orvel.Foundation;

public static partial class DateUtils
{
    private static DateTime Now => Time.UtcNow.ToLocalTime();

    public static long CurrentUTCTimeToMillisecond() => Time.UtcMilliseconds;

    public static long CurrentUTCTimeToSecond() => Time.UtcMilliseconds / 1000;

    public static DateTime MillisecondToUtcTime(double milliseconds) => DateTime.UnixEpoch + FromMilliseconds(milliseconds);

    public static DateTime MillisecondToLocalTime(double milliseconds) => MillisecondToUtcTime(milliseconds).ToLocalTime();

    /// <summary>Takes the date as it stands, whatever its kind.</summary>
    public static long UtcDateTimeToMillisecond(DateTime date) => (long)(date - DateTime.UnixEpoch).TotalMilliseconds;

    /// <summary>The local time zone, in whole minutes.</summary>
    public static TimeSpan UTCTimeOffset => TimeSpan.FromMinutes(Math.Ceiling((Now - Time.UtcNow).TotalMinutes));

    public static float MiliSecondsToSeconds(float milliseconds) => milliseconds / 1000;

    /// <summary>True strictly between two full hours of the local day.</summary>
    public static bool IsTimeInRange(int minHour, int maxHour) => Now.TimeOfDay > TimeSpan.FromHours(minHour) && Now.TimeOfDay < TimeSpan.FromHours(maxHour);

    public static bool IsToday(DateTime date) => IsSameDay(date, Now);

    public static bool IsSameDay(DateTime a, DateTime b) => a.Date == b.Date;

    public static bool IsSameYear(DateTime a, DateTime b) => a.Year == b.Year;

    /// <summary>Minutes, however many, and seconds.</summary>
    public static string MilisToMMSS(double milliseconds)
    {
        TimeSpan duration = FromMilliseconds(milliseconds);
        return $"{(int)duration.TotalMinutes:00}:{duration.Seconds:00}";
    }

    public static string ToStringHHMM(double milliseconds)
    {
        TimeSpan duration = FromMilliseconds(milliseconds);
        return $"{Math.Floor(duration.TotalHours):00}:{duration.Minutes:00}";
    }

    public static int ToDay(double milliseconds) => (int)FromMilliseconds(milliseconds).TotalDays;

    /// <summary>The time of a moment today, the date and the time of any other.</summary>
    public static string ToStringDateOrHHMM(long timeStamp)
    {
        DateTime date = MillisecondToLocalTime(timeStamp);
        return date.ToString(IsToday(date) ? "HH:mm" : "dd MMMM HH:mm", CultureInfo.CurrentUICulture);
    }
}
