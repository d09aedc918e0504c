// Shuffling for an animation in which every item should move to another place.
namespace Orvel.Play.Chance;

public static class ListExtensions
{
    /// <summary>Moves each item to a random new place. Where possible, no item stays, and no two just swap places.</summary>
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
