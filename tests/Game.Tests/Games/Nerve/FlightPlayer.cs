// Plays games with a rising multiplier, and expects the payout shown on the screen.
using System.Globalization;
using Orvel.Games.Nerve;
using Orvel.Play.Flight;

namespace Orvel.Game.Tests.Games.Nerve;

/// <summary>
/// Book.Expected follows the payout while the number climbs. Expect adds only the change since the
/// last call, so _worth must always hold what the book already counts for this round.
/// </summary>
public abstract class FlightPlayer<TMenu, TMachine> : GamePlayer<TMenu> where TMenu : FlightMenu<TMachine> where TMachine : BaseFlightMachine
{
    /// <summary>
    /// Taken in turn by the number of rounds: Book.Rounds 3 gives 1.4 again.
    /// </summary>
    private static readonly float[] s_stops = [1.4f, 1.1f, 2];

    // The payout if the player stopped now.
    private long _worth;

    public override int? BagSize => null;
    public override bool IsAtRest => !Menu.IsGameRunning;

    private MultiplierController Number => Menu.Machine.MultiplierController;

    public override Move? Begin() => Menu.IsGameRunning ? null : Tap("Play");

    public override Move? Continue()
    {
        if (!Menu.Machine.CanCashOut)
            return null;
        // The tutorial stops the multiplier until the player takes the win.
        bool shouldTake = Visitor.IsInTutorial || Number.Value >= s_stops[Book.Rounds % s_stops.Length];
        return shouldTake ? Tap("Play") : null;
    }

    // The saved payout follows the multiplier only four times a second.
    public override bool MayLagBy(long gems) => Menu.Machine.CanCashOut && gems > 0 && gems <= 1 + _worth / 5;

    protected override void Watch() => Hear<FlightChangedEvent>(change =>
    {
        if (change.End is not { } end)
        {
            // Removed before it is added, so Climb runs once per update however many rounds the
            // same controller has seen.
            Number.OnMultiplierUpdated -= Climb;
            Number.OnMultiplierUpdated += Climb;
            RecordRound(_worth = Worth(Number.Value));
            return;
        }
        FlightData range = Menu.CurrentModel.FlightData[LastResult(Menu.BagKey)];
        // Read from the screen and not from Value, because the payout must match what the player
        // saw.
        float shown = float.Parse(Number.Text.Text.TrimEnd('x'), CultureInfo.InvariantCulture);
        // Insurance may lift the end above the range. Only a loss is held to the minimum, since a
        // player may take a win before the range begins.
        if (shown > range.MaxMultiplier + Menu.Model.Insurance.InsuranceMultiplier + 0.001f
            || (!end.IsWin && shown < range.MinMultiplier - 0.011f))
            throw new InvalidOperationException($"The flight ended at {shown}, but its result says {range.MinMultiplier} to {range.MaxMultiplier}.");
        Expect(end.IsWin ? Worth(shown) : 0);
        // Comes after Expect, which has set _worth to the final payout. A win of 28 with a
        // RewardedMultiplier of 2 leaves 28 extra.
        Book.ExtraForVideo = end.IsWin
            ? (long)(_worth * (decimal)Menu.Model.RewardedMultiplier) - _worth
            : (long)(Worth(Menu.Machine.Config.TargetMultiplier) * (decimal)Menu.Model.ReclaimMultiplier);
    });

    private void Climb(float multiplier)
    {
        if (Menu.Machine.CanCashOut)
            Expect(Worth(multiplier));
    }

    /// <summary>
    /// Decimal keeps 20 x 1.55 at 31. The float 1.55 is slightly too small, and cutting the
    /// fraction would leave 30.
    /// </summary>
    private long Worth(float multiplier) => (long)(Menu.RoundBet * (decimal)multiplier);

    private void Expect(long worth)
    {
        Book.Expected += worth - _worth;
        _worth = worth;
    }
}
