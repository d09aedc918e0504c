// The values printed on a scratch card always match the prize that was drawn for it.
using Orvel.Games.Quick.Scratch;

namespace Orvel.Game.Tests.Games.Quick.Scratch;

/// <summary>
/// Prints many tickets for hand-made card models and counts what is on them, without a menu or
/// pointer. One test covers models that can be printed, the other models that Check must refuse.
/// The constructor launches the game first, once per row, because xUnit builds a new instance for
/// each case.
/// </summary>
public sealed class ScratchRulesTests : RestartableGame
{
    public ScratchRulesTests() => Launch();

    [Theory]
    [InlineData(9, 3, new float[] { 0, 1, 2, 5, 10 }, 19.666668f)]
    [InlineData(3, 3, new float[] { 0, 1, 2 }, 2f)]
    [InlineData(6, 3, new float[] { 0, 4 }, 6f)]
    [InlineData(9, 3, new float[] { 0, 1.95f, 2 }, 5f)]
    [InlineData(5, 2, new float[] { -1, 2, 2, 3, 4, 5, 6 }, 6f)]
    public void OnlyTheDrawnPrizeIsPrintedOftenEnoughToWin(int count, int needed, float[] multipliers, float highest)
    {
        var kind = new ScratchCardModel
        {
            ItemCount = count,
            WinningItemCount = needed,
            Items = [.. multipliers.Select(static multiplier => new ScratchCardItemModel { Multiplier = multiplier })],
        };
        // Printing involves chance, so each prize is printed 40 times; the first row with its five
        // prizes gives 200 tickets.
        ScratchTicket[] tickets = [.. kind.Items.SelectMany(item => Enumerable.Range(0, 40).Select(_ => ScratchRules.Print(kind, item)))];
        Assert.All(tickets, ticket =>
        {
            Assert.Equal((count, null), (ticket.Values.Count, ticket.SkinKey));
            Assert.All(ticket.Values, static value => Assert.True(value > 0));
            // Values are grouped by the win they give at a bet of 10, not by the raw multiplier,
            // because equal wins are what count as a match.
            IEnumerable<KeyValuePair<long, int>> winners = ticket.Values.CountBy(Printed).Where(group => group.Value >= needed);
            Assert.Equal(ticket.Item.IsWinning ? [KeyValuePair.Create(Printed(ticket.Item.Multiplier), needed)] : [], winners);
        });
        Assert.Equal(highest, tickets.Max(static ticket => ticket.Values.Max()));

        static long Printed(float value) => ScratchRules.GetWin(10, value);
    }

    /// <summary>
    /// Each row spoils one value of a card with 6 fields, 3 needed and a multiplier of 2. In the
    /// last row no prize can win.
    /// </summary>
    [Theory]
    [InlineData(6, 1, 2)]
    [InlineData(2, 3, 2)]
    [InlineData(51, 3, 2)]
    [InlineData(6, 3, 0)]
    public void ACardThatCannotBeFilledIsRefused(int count, int needed, float multiplier) => Assert.ThrowsAny<Exception>(
        new ScratchCardModel { ItemCount = count, WinningItemCount = needed, Items = [new() { Multiplier = multiplier, Probability = 1 }] }.Check);
}
