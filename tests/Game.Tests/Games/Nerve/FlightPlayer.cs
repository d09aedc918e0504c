// How any flight is played: start it, take it early or late by turns, and book the number that was on the screen.
using System.Globalization;
using Orvel.Games.Nerve;
using Orvel.Play.Flight;

namespace Orvel.Game.Tests.Games.Nerve;

public abstract class FlightPlayer<TMenu, TMachine> : GamePlayer<TMenu> where TMenu : FlightMenu<TMachine> where TMachine : BaseFlightMachine
{
    private static readonly float[] s_stops = [1.4f, 1.1f, 2];

    // What the flight is booked with: the number shown.
    private long _booked;

    public override int? DeckSize => null;
    public override bool IsAtRest => !Menu.IsGameRunning;

    private MultiplierController Number => Menu.Machine.MultiplierController;

    public override Move? Begin() => Menu.IsGameRunning ? null : Tap("Play");

    // The lesson on taking stops the number until he does.
    public override Move? Continue() => Menu.Machine.CanCashOut && (Visitor.IsTaught || Number.Value >= s_stops[Book.Rounds % s_stops.Length]) ? Tap("Play") : null;

    // What is owed follows the number four times a second.
    public override bool MayLagBy(long gems) => Menu.Machine.CanCashOut && gems > 0 && gems <= 1 + _booked / 5;

    protected override void Watch() => Hear<FlightChangedEvent>(change =>
    {
        if (change.End is not { } end)
        {
            Number.OnMultiplierUpdated -= Climb;
            Number.OnMultiplierUpdated += Climb;
            Drawn(_booked = Worth(Number.Value));
            return;
        }
        FlightData range = Menu.CurrentModel.FlightData[LastCard(Menu.DeckKey)];
        float shown = float.Parse(Number.Text.Text.TrimEnd('x'), CultureInfo.InvariantCulture);
        if (shown > range.MaxMultiplier + Menu.Model.Insurance.InsuranceMultiplier + 0.001f || (!end.IsWin && shown < range.MinMultiplier - 0.011f))
            throw new InvalidOperationException($"The flight ended at {shown}, but its card says {range.MinMultiplier} to {range.MaxMultiplier}.");
        Rebook(end.IsWin ? Worth(shown) : 0);
        Book.VideoBrings = end.IsWin
            ? (long)(_booked * (decimal)Menu.Model.RewardedMultiplier) - _booked
            : (long)(Worth(Menu.Machine.Config.TargetMultiplier) * (decimal)Menu.Model.ReclaimMultiplier);
    });

    private void Climb(float multiplier)
    {
        if (Menu.Machine.CanCashOut)
            Rebook(Worth(multiplier));
    }

    private long Worth(float multiplier) => (long)(Menu.RoundBet * (decimal)multiplier);

    private void Rebook(long worth)
    {
        Book.Expected += worth - _booked;
        _booked = worth;
    }
}
