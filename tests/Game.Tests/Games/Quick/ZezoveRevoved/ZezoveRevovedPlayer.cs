// Plays Zezove Revoved, and expects the multiplier shown on each popped bubble.
using System.Globalization;
using Orvel.Games.Quick.ZezoveRevoved;

namespace Orvel.Game.Tests.Games.Quick.ZezoveRevoved;

public sealed class ZezoveRevovedPlayer : GamePlayer<ZezoveRevovedMenu>
{
    public override OrvelApp App => OrvelApp.ZezoveRevoved;

    // Each kind of bubble has its own bag, and this player taps any kind.
    public override int? BagSize => null;

    public override Move? Begin() => TapAny(BubbleType.Normal);

    // The round runs until no growing bubble is left.
    public override Move? Continue() => TapAny(BubbleType.Growing);

    protected override void Watch() => Hear<BubbleDecidedEvent>(tap =>
    {
        decimal shown = decimal.Parse(tap.Bubble.Object.Find<Label>()!.Text[1..], CultureInfo.InvariantCulture);
        RecordRound(tap.Bubble.State == BubbleState.Popped ? (long)(Menu.RoundBet * shown) : 0);
    });

    private Move? TapAny(BubbleType type)
    {
        IReadOnlyList<Bubble> bubbles = Menu.Machine.Bubbles;
        for (int i = 0; i < bubbles.Count; i++)
        {
            Bubble bubble = bubbles[(i + Book.Rounds) % bubbles.Count];
            if (bubble.Type == type && Input.HitTest(bubble.Object.WorldPosition) == bubble.Object)
                return Move.Tap(bubble.Object);
        }
        return null;
    }
}
