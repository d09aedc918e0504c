/*
 * Plays Ice Fishing with the stops and payout checks of FlightPlayer.
 */
using Orvel.Games.Nerve.IceFishing;

namespace Orvel.Game.Tests.Games.Nerve.IceFishing;

public sealed class IceFishingPlayer : FlightPlayer<FishingMainMenu, FishingMachine>
{
    public override OrvelApp App => OrvelApp.IceFishing;
}
