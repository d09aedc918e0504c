/*
 * Supplies FlightPlayer with the menu, machine and app of Crash.
 */
using Orvel.Games.Nerve.Crash;

namespace Orvel.Game.Tests.Games.Nerve.Crash;

public sealed class CrashPlayer : FlightPlayer<CrashMainMenu, FlightMachine>
{
    public override OrvelApp App => OrvelApp.Crash;
}
