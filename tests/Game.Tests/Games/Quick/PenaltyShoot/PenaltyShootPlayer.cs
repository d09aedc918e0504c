// Plays Penalty Shoot, and works out what each shot pays.
using Orvel.Games.Quick.PenaltyShoot;

namespace Orvel.Game.Tests.Games.Quick.PenaltyShoot;

public sealed class PenaltyShootPlayer : GamePlayer<PenaltyShootMenu>
{
    public override OrvelApp App => OrvelApp.PenaltyShoot;

    // Always shoots at the same target, so all rounds draw from one shuffle bag.
    public override int? BagSize => 100;

    public override Move? Begin() => Menu.Machine.IsReadyToUse ? Tap("Target8") ?? Tap("Play") : null;

    protected override void Watch() => Hear<PenaltyShotDrawnEvent>(drawn =>
    {
        ShootPointModel target = Menu.Machine.CurrentRiskModel.ShootPoints.Single(point => point.Id == drawn.Shot.Point.Id);
        bool isGoal = Menu.Machine.IsFreezeActive ? target.Id != 5 : drawn.Shot.IsGoal;
        float multiplier = Menu.Machine.IsGoldenGoalActive ? target.GoldenGoalMultiplier : target.Multiplier;
        long win = (long)(Menu.RoundBet * (decimal)multiplier);
        long goalWin = win > 0 ? win : Menu.RoundBet;
        RecordRound(isGoal ? goalWin : 0);
    });
}
