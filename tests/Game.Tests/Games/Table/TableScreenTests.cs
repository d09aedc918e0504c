// Shared by the screen tests of the table games.
namespace Orvel.Game.Tests.Games.Table;

public abstract class TableScreenTests(OrvelApp app) : RestartableGame(app)
{
    protected void Tap(params string[] names)
    {
        foreach (string name in names)
        {
            Run.Tap(name);
            Run.Step(0.1);
        }
    }
}
