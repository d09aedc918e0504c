/*
 * Supplies FlightPlayer with the menu, machine and app of Balloon Crash.
 */
using Orvel.Games.Nerve.BalloonCrash;

namespace Orvel.Game.Tests.Games.Nerve.BalloonCrash;

public sealed class BalloonCrashPlayer : FlightPlayer<BalloonCrashMainMenu, BalloonCrashMachine>
{
    public override OrvelApp App => OrvelApp.BalloonCrash;
}
