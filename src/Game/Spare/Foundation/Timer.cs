// Formats the timer's value without its hours.
namespace Orvel.Foundation;

public partial class Timer
{
    /// <summary>Despite its name, returns minutes and seconds, such as "05:09"; hours are left out.</summary>
    public string ToStringDDMM() => $"{ToTimeSpan().Minutes:00}:{ToTimeSpan().Seconds:00}";
}
