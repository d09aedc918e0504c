// Plays Tower Block: takes the win after two floors.
using Orvel.Games.Ladder.TowerBlock;

namespace Orvel.Game.Tests.Games.Ladder.TowerBlock;

public sealed class TowerBlockPlayer : GamePlayer<TowerBlockMainMenu>
{
    private const int FloorsWanted = 2;

    /// <summary>
    /// What the tower is worth in the book so far, so that Expect can add only the difference.
    /// </summary>
    private long _worth;
    private bool _isSaved;

    public override OrvelApp App => OrvelApp.TowerBlock;

    public override int? BagSize => null;

    private int Height => Menu.Machine.TowerHeight;

    public override Move? Begin() => Menu.IsGameRunning ? null : Tap("Play");

    public override Move? Continue()
    {
        if (Menu.Machine.CurrentState != TowerBlockMachine.GameState.Idle)
            return null;
        return Tap(Height < FloorsWanted ? "Play" : "Take");
    }

    protected override void Watch()
    {
        Hear<FloorDecidedEvent>(floor =>
        {
            // A floor on an empty tower starts a new round, unless a save has just left the tower
            // empty: then the old round goes on.
            if (Height == 0 && !_isSaved)
                RecordRound(_worth = 0);
            _isSaved = false;
            // The height doesn't include the decided floor yet, hence the + 1.
            Expect(floor.IsSuccess ? Height + 1 : 0);
        });
        Hear<TowerSavedEvent>(_ =>
        {
            _isSaved = true;
            Expect(Height);
        });
        Hear<GameStateChangedEvent>(_ => _isSaved = false);
    }

    private void Expect(int floors)
    {
        long worth = 0;
        if (floors > 0)
        {
            float multiplier = Menu.CurrentModel.ChanceItems[floors - 1].LaneModels[Menu.SelectedRiskIndex].Multiplier;
            worth = (long)decimal.Round(Menu.RoundBet * (decimal)multiplier);
        }
        // With a bet of 20, floors at x1.5 and x2 book 30 and then 10 more. A fall after that
        // books -40.
        Book.Expected += worth - _worth;
        Book.ExtraForVideo = worth;
        _worth = worth;
    }
}
