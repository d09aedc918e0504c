// How Tower Block is played, and what its floors were drawn to be worth.
using Orvel.Games.Ladder.TowerBlock;

namespace Orvel.Game.Tests.Games.Ladder.TowerBlock;

public sealed class TowerBlockPlayer : GamePlayer<TowerBlockMainMenu>
{
    private const int FloorsWanted = 2;

    private long _worth;
    private bool _isSaved;

    public override OrvelApp App => OrvelApp.TowerBlock;

    public override int? DeckSize => null;

    private int Height => Menu.Machine.TowerHeight;

    public override Move? Begin() => Menu.IsGameRunning ? null : Tap("Play");

    public override Move? Continue() => Menu.Machine.CurrentState == TowerBlockMachine.GameState.Idle ? Tap(Height < FloorsWanted ? "Play" : "Take") : null;

    protected override void Watch()
    {
        Hear<FloorDrawnEvent>(floor =>
        {
            if (Height == 0 && !_isSaved)
                Drawn(_worth = 0);
            _isSaved = false;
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
        long worth = floors == 0 ? 0 : (long)decimal.Round(Menu.RoundBet * (decimal)Menu.CurrentModel.ChanceItems[floors - 1].LaneModels[Menu.SelectedRiskIndex].Multiplier);
        Book.Expected += worth - _worth;
        Book.VideoBrings = _worth = worth;
    }
}
