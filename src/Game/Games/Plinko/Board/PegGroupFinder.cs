// Finds neighbouring pegs that can carry a multiply gate, the booster that adds chips.
namespace Orvel.Games.Plinko;

public static class PegGroupFinder
{
    /// <param name="StartIndex">Index of the group's first peg in its row.</param>
    public sealed record PegGroup(int RowIndex, int StartIndex, IReadOnlyList<Peg> Pegs);

    public static List<PegGroup> FindAvailableGroups(
        BasePlinkoMachine machine, MultiplyGateModel model, int selectedBoardIndex, IEnumerable<Peg>? occupiedPegs = null)
    {
        HashSet<Peg> occupied = [.. occupiedPegs ?? []];
        // A board without an entry in the model's rows gets an empty list, and so no groups.
        int[] rows = model.AvailableRows?.ElementAtOrDefault(selectedBoardIndex) ?? [];
        var groups = new List<PegGroup>();
        foreach (int row in rows)
        {
            IReadOnlyList<Peg> pegs = machine.GetPegsInRow(row);
            // An empty row must be skipped: its group size would be 0, and FindGroupsInRow would
            // add a group without pegs. In a row shorter than the covered count, the cap makes the
            // whole row one group.
            if (pegs.Count > 0)
                groups.AddRange(FindGroupsInRow(row, pegs, Math.Min(model.CoveredPegCount, pegs.Count), occupied));
        }
        return groups;
    }

    public static List<PegGroup> FindGroupsInRow(int rowIndex, IReadOnlyList<Peg> pegsInRow, int groupSize, IReadOnlySet<Peg>? occupiedPegs = null)
    {
        var groups = new List<PegGroup>();
        // Groups overlap, as each start is tried: 5 pegs and a size of 3 give starts 0, 1 and 2.
        // If the peg at index 1 is occupied, only start 2 remains.
        for (int start = 0; start + groupSize <= pegsInRow.Count; start++)
        {
            Peg[] pegs = [.. pegsInRow.Skip(start).Take(groupSize)];
            if (occupiedPegs == null || !pegs.Any(occupiedPegs.Contains))
                groups.Add(new PegGroup(rowIndex, start, pegs));
        }
        return groups;
    }

    public static PegGroup? FindRandomAvailableGroup(
        BasePlinkoMachine machine, MultiplyGateModel model, int selectedBoardIndex, IEnumerable<Peg>? occupiedPegs = null)
    {
        List<PegGroup> groups = FindAvailableGroups(machine, model, selectedBoardIndex, occupiedPegs);
        // Picks among groups, not rows, so a row with more free groups is chosen more often.
        // Callers must handle null, which means that no group is free.
        return groups.Count == 0 ? null : groups[Rng.Range(0, groups.Count)];
    }

    /// <summary>World position halfway between the first and the last peg.</summary>
    public static Vector2 CalculateCenterPositionByEdges(IReadOnlyList<Peg> pegs) =>
        pegs.Count == 0 ? Vector2.Zero : (pegs[0].Object.WorldPosition + pegs[^1].Object.WorldPosition) / 2;
}
