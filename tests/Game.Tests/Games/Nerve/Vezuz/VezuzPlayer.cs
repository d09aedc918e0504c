// Plays Vezuz, and expects a win if the ball has reached the target.
using Orvel.Games.Nerve.Vezuz;

namespace Orvel.Game.Tests.Games.Nerve.Vezuz;

public sealed class VezuzPlayer : GamePlayer<VezuzMenu>
{
    public override OrvelApp App => OrvelApp.Vezuz;

    // Null: the shuffle bag decides only a range, from which chance picks the multiplier.
    public override int? BagSize => null;

    public override bool IsAtRest => Menu.Machine.IsReadyToUse;

    public override Move? Begin() => IsAtRest ? Tap("Play") : null;

    protected override void Watch() => Hear<VezuzSpunEvent>(spun =>
    {
        decimal target = (decimal)Menu.ControlGroup.SelectedTarget;
        RecordRound((decimal)spun.Result >= target ? (long)Math.Round(Menu.RoundBet * target) : 0);
    });
}
