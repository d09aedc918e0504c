// How Penalty Shoot is played, and what a drawn shot is worth.
using Orvel.Games.Quick.PenaltyShoot;

namespace Orvel.Game.Tests.Games.Quick.PenaltyShoot;

public sealed class PenaltyShootPlayer : GamePlayer<PenaltyShootMenu>
{
    public override OrvelApp App => OrvelApp.PenaltyShoot;

    // He keeps to one target, and so to one bag.
    public override int? DeckSize => 100;

    public override Move? Begin() => Menu.Machine.IsReadyToUse ? Tap("Target8") ?? Tap("Play") : null;

    protected override void Watch() => Hear<PenaltyShotDrawnEvent>(drawn =>
    {
        ShootPointModel target = Menu.Machine.CurrentRiskModel.ShootPoints.Single(point => point.Id == drawn.Shot.Point.Id);
        bool isGoal = Menu.Machine.IsFreezeActive ? target.Id != 5 : drawn.Shot.IsGoal;
        long win = (long)(Menu.RoundBet * (decimal)(Menu.Machine.IsGoldenGoalActive ? target.GoldenGoalMultiplier : target.Multiplier));
        Drawn(!isGoal ? 0 : win > 0 ? win : Menu.RoundBet);
    });
}
