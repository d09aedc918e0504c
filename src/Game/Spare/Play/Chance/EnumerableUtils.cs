// Extension methods for lists and sequences, and a coroutine that makes a displayed number count up.
using System.Collections;
using System.Text;

namespace Orvel.Play.Chance;

public static partial class EnumerableUtils
{
    /// <summary>Removes and returns the first element.</summary>
    public static T Pop<T>(this IList<T> list)
    {
        T first = list[0];
        list.RemoveAt(0);
        return first;
    }

    public static void Swap<T>(this T[] array, int index1, int index2) => (array[index1], array[index2]) = (array[index2], array[index1]);

    public static bool ContainsAll<T>(this IEnumerable<T> controlledList, IEnumerable<T> containsList) => !containsList.Except(controlledList).Any();

    public static bool ListsAreEqual<T>(IReadOnlyCollection<T>? list1, IReadOnlyCollection<T>? list2) =>
        list1 != null && list2 != null && list1.Count == list2.Count && list1.SequenceEqual(list2);

    public static void ForEach<T>(this IEnumerable<T> source, Action<T> action)
    {
        foreach (T item in source)
            action(item);
    }

    /// <summary>Joins the elements. The splitter must be a single character, which is trimmed from the end.</summary>
    public static string ToString<T>(IEnumerable<T>? collection, string splitter = ",")
    {
        char end = char.Parse(splitter);
        if (collection == null)
            return "";
        var text = new StringBuilder();
        foreach (T item in collection)
            text.Append(item).Append(splitter);
        return text.ToString().TrimEnd(end);
    }

    public static T ElementAtOrNew<T>(this IList<T>? list, int index) where T : new()
    {
        if (list == null)
            throw new ArgumentNullException(nameof(list), "The list cannot be null.");
        return index >= 0 && index < list.Count ? list[index] : new T();
    }

    /// <summary>Splits a sequence into lists of the given size, the last of which may be shorter.</summary>
    public static IEnumerable<List<T>> Chunk<T>(IEnumerable<T>? source, int size)
    {
        if (source == null)
            throw new ArgumentNullException(nameof(source), "The source cannot be null.");
        if (size < 1)
            throw new ArgumentOutOfRangeException(nameof(size), "Size must be greater than zero.");
        var chunk = new List<T>(size);
        foreach (T item in source)
        {
            chunk.Add(item);
            if (chunk.Count < size)
                continue;
            yield return chunk;
            chunk = new List<T>(size);
        }
        if (chunk.Count > 0)
            yield return chunk;
    }

    /// <summary>Counts from `current` to `current + changeAmount`. In each frame, reports the number reached and the amount left.</summary>
    public static IEnumerator CountTo(long current, long changeAmount, Action<long, long> onValueUpdate, float targetTime)
    {
        float elapsed = 0;
        while (changeAmount != 0 && elapsed < targetTime)
        {
            long step = (long)((double)elapsed / targetTime * changeAmount);
            onValueUpdate(current + step, changeAmount - step);
            yield return null;
            elapsed += Time.Delta;
        }
        onValueUpdate(current + changeAmount, 0);
    }
}
