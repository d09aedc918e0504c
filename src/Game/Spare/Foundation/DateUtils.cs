// Converts timestamps (milliseconds since 1970, UTC) to dates and back, and formats durations.
using System.Globalization;

namespace Orvel.Foundation;

public static partial class DateUtils
{
    private static DateTime Now => Time.UtcNow.ToLocalTime();

    public static long CurrentUTCTimeToMillisecond() => Time.UtcMilliseconds;

    public static long CurrentUTCTimeToSecond() => Time.UtcMilliseconds / 1000;

    public static DateTime MillisecondToUtcTime(double milliseconds) => DateTime.UnixEpoch + FromMilliseconds(milliseconds);

    public static DateTime MillisecondToLocalTime(double milliseconds) => MillisecondToUtcTime(milliseconds).ToLocalTime();

    /// <summary>Treats the date as UTC, even if its Kind is different.</summary>
    public static long UtcDateTimeToMillisecond(DateTime date) => (long)(date - DateTime.UnixEpoch).TotalMilliseconds;

    /// <summary>Difference between local time and UTC, in whole minutes.</summary>
    public static TimeSpan UTCTimeOffset => TimeSpan.FromMinutes(Math.Ceiling((Now - Time.UtcNow).TotalMinutes));

    public static float MiliSecondsToSeconds(float milliseconds) => milliseconds / 1000;

    /// <summary>True if the local time is between these two hours, excluding both.</summary>
    public static bool IsTimeInRange(int minHour, int maxHour) => Now.TimeOfDay > TimeSpan.FromHours(minHour) && Now.TimeOfDay < TimeSpan.FromHours(maxHour);

    public static bool IsToday(DateTime date) => IsSameDay(date, Now);

    public static bool IsSameDay(DateTime a, DateTime b) => a.Date == b.Date;

    public static bool IsSameYear(DateTime a, DateTime b) => a.Year == b.Year;

    /// <summary>Formats a duration as minutes and seconds: "90:00" for an hour and a half.</summary>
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

    /// <summary>Formats a time today as time only, any other as date and time.</summary>
    public static string ToStringDateOrHHMM(long timeStamp)
    {
        DateTime date = MillisecondToLocalTime(timeStamp);
        return date.ToString(IsToday(date) ? "HH:mm" : "dd MMMM HH:mm", CultureInfo.CurrentUICulture);
    }
}
