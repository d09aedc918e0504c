// Plays Forge: strikes twice, then sells the sword.
using Orvel.Games.Ladder.Forge;

namespace Orvel.Game.Tests.Games.Ladder.Forge;

/// <summary>
/// Chooses each tap from the machine's step, while Watch follows the strikes and books what the
/// sword is worth. The worth after the last strike is kept, so that a later one adds just the
/// difference.
/// </summary>
public sealed class ForgePlayer : GamePlayer<ForgeMenu>
{
    private long _worth;

    public override OrvelApp App => OrvelApp.Forge;

    public override int? BagSize => null;

    public override Move? Begin() => Tap("Play");

    public override Move? Continue()
    {
        if (Menu.Machine.State != ForgeGameState.Playing)
            return null;
        return Tap(Menu.Machine.StepIndex < 2 ? "Play" : "Take");
    }

    protected override void Watch() => Hear<ForgeStrikeEvent>(strike =>
    {
        float multiplier = Menu.Roads[Menu.SelectedBoardIndex].ChanceItems[strike.StepIndex].LaneModels[Menu.SelectedRiskIndex].Multiplier;
        long worth = strike.IsSuccess ? (long)Math.Round(Menu.RoundBet * (decimal)multiplier) : 0;
        // If the worth goes from 30 to 50, Expected grows by 20; a failed strike then takes the 50
        // off again.
        if (strike.StepIndex == 0)
            RecordRound(worth);
        else
            Book.Expected += worth - _worth;
        _worth = worth;
        Book.ExtraForVideo = strike.IsSuccess ? worth : Menu.RoundBet / 4;
    });
}
