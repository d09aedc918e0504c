// A shuffle that moves every item to another place, if possible.
namespace Orvel.Play.Chance;

public static class ListExtensions
{
    /// <summary>Shuffles so that no item keeps its place and no two items just swap.</summary>
    public static void ShuffleWithDerangement<T>(this IList<T> list)
    {
        int count = list.Count;
        if (count < 2)
            return;
        var result = new T[count];
        var owner = new int[count];
        Array.Fill(owner, -1);
        var free = new List<int>(count);
        for (int i = 0; i < count; i++)
        {
            free.Clear();
            for (int slot = 0; slot < count; slot++)
                if (owner[slot] < 0)
                    free.Add(slot);
            if (free.Count > 1)
                free.Remove(i);
            if (free.Count > 1)
                free.Remove(owner[i]);
            int place = free[Rng.Range(0, free.Count)];
            result[place] = list[i];
            owner[place] = i;
        }
        for (int i = 0; i < count; i++)
            list[i] = result[i];
    }
}
