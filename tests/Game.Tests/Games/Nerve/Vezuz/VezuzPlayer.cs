// How Vezuz is played, and what its ball has reached.
using Orvel.Games.Nerve.Vezuz;

namespace Orvel.Game.Tests.Games.Nerve.Vezuz;

public sealed class VezuzPlayer : GamePlayer<VezuzMenu>
{
    public override OrvelApp App => OrvelApp.Vezuz;

    // A card is a range, and where the ball stops in it is luck.
    public override int? DeckSize => null;

    public override bool IsAtRest => Menu.Machine.IsReadyToUse;

    public override Move? Begin() => IsAtRest ? Tap("Play") : null;

    protected override void Watch() => Hear<VezuzSpunEvent>(spun =>
    {
        decimal target = (decimal)Menu.ControlGroup.SelectedTarget;
        Drawn((decimal)spun.Result >= target ? (long)Math.Round(Menu.RoundBet * target) : 0);
    });
}
