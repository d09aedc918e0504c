// Finds the part of a configuration that holds for a balance.
using Orvel.App.Models;

namespace Orvel.Play.Chance;

public static class SegmentExtensions
{
    /// <summary>The segment with the highest minimum that the balance reaches; an error when it reaches none.</summary>
    public static T GetSegmentForBalance<T>(this IEnumerable<T> segments, long balance) where T : SegmentByBalance =>
        segments.OrderByDescending(static segment => segment.MinBalance).First(segment => segment.MinBalance <= balance);
}
