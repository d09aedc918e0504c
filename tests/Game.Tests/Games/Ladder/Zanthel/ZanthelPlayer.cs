// Plays Zanthel: takes the left lane twice, then the win.
using Orvel.Games.Ladder.Zanthel;

namespace Orvel.Game.Tests.Games.Ladder.Zanthel;

public sealed class ZanthelPlayer : GamePlayer<ZanthelMenu>
{
    private long _worth;

    public override OrvelApp App => OrvelApp.Zanthel;

    public override int? BagSize => null;

    public override Move? Begin() => Tap("Play");

    public override Move? Continue()
    {
        // Between choices there is nothing to tap, so the player waits.
        if (!Menu.IsChoosing)
            return null;
        return Tap(Menu.Machine.StepIndex < 2 ? "Lane0" : "Take");
    }

    protected override void Watch() => Hear<ZanthelStepEvent>(step =>
    {
        long worth = step.IsPassed ? (long)Math.Round(Menu.RoundBet * (decimal)step.Target) : 0;
        if (step.StepIndex == 0)
            RecordRound(worth);
        else
            Book.Expected += worth - _worth;
        _worth = worth;
        // After a hit, the video is expected to give back a quarter of the bet, rounded down.
        Book.ExtraForVideo = step.IsPassed ? worth : Menu.RoundBet / 4;
    });
}
