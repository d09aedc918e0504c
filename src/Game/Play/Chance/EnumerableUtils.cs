// Shuffles lists and picks random elements.
namespace Orvel.Play.Chance;

public static partial class EnumerableUtils
{
    public static void Shuffle<T>(IList<T> list)
    {
        Random random = Rng.New();
        int count = list.Count;
        for (int i = 0; i < count; i++)
        {
            int j = i + (int)(random.NextDouble() * (count - i));
            (list[i], list[j]) = (list[j], list[i]);
        }
    }

    /// <summary>Returns the elements in random order, and shuffles again at each enumeration.</summary>
    public static IEnumerable<T> Shuffle<T>(IEnumerable<T> source)
    {
        T[] copy = [.. source];
        Shuffle((IList<T>)copy);
        foreach (T item in copy)
            yield return item;
    }

    public static IEnumerable<T> PickRandom<T>(IEnumerable<T> source, int count) => Shuffle(source).Take(count);

    public static T PickRandom<T>(IEnumerable<T> source) => PickRandom(source, 1).Single();
}
