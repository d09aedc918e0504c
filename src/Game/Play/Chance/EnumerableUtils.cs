// Random orders and picks.
namespace Orvel.Play.Chance;

public static partial class EnumerableUtils
{
    /// <summary>Shuffles a list in place, with a generator of its own for each call.</summary>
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

    /// <summary>The elements in random order; each enumeration has another one and leaves the source alone.</summary>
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
