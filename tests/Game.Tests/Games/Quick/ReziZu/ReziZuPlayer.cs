// Plays Rezi Zu: calls heads and tails in turn, and takes the win after two right calls.
using Orvel.Games.Quick.ReziZu;

namespace Orvel.Game.Tests.Games.Quick.ReziZu;

/// <summary>
/// Tracks what the running round is worth through the toss events. A draw sets the worth to the
/// multiplier of the step reached, or to 0 on a loss, and a revival restores the step before the
/// loss. `Expect` keeps the value in `_worth` and books only the difference.
/// </summary>
public sealed class ReziZuPlayer : GamePlayer<ReziZuMainMenu>
{
    private long _worth;
    private bool _isRevived;

    public override OrvelApp App => OrvelApp.ReziZu;

    public override int? BagSize => null;

    public override Move? Begin() => Menu.IsGameRunning ? null : Tap("Play");

    public override Move? Continue()
    {
        if (Menu.ControlGroup.CurrentState != ReziZuGameControlGroup.GameState.PickingGuess)
            return null;
        if (Menu.Machine.CurrentStep >= 2)
            return Tap("Take");
        return Tap(Book.Rounds % 2 == 0 ? "Heads" : "Tails");
    }

    protected override void Watch()
    {
        Hear<TossDrawnEvent>(toss =>
        {
            // A repeated first toss after a revival belongs to the same round, so it must not be
            // recorded again.
            if (toss.Step == 0 && !_isRevived)
                RecordRound(_worth = 0);
            _isRevived = false;
            Expect(toss.IsDead ? 0 : WorthOf(toss.Step + 1));
            Book.ExtraForVideo = toss.IsDead ? WorthOf(toss.Step) / 10 : _worth;
        });
        Hear<TossRevivedEvent>(revived =>
        {
            _isRevived = true;
            Expect(revived.Step == 0 && Menu.IsPlayedWithRewardedAds ? 0 : WorthOf(revived.Step));
            Book.ExtraForVideo = _worth;
        });
        Hear<GameStateChangedEvent>(_ => _isRevived = false);
    }

    private long WorthOf(int steps)
    {
        if (steps == 0)
            return Menu.RoundBet;
        // Multipliers don't add up: only the last step won counts, and `steps` is one ahead of the
        // list index.
        return (long)(Menu.RoundBet * (decimal)Menu.CurrentChanceItems[steps - 1].LaneModels[Menu.SelectedRiskIndex].Multiplier);
    }

    private void Expect(long worth)
    {
        Book.Expected += worth - _worth;
        _worth = worth;
    }
}
