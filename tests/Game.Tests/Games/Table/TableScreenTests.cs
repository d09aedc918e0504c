// Lets the tests of table games tap several buttons in a row.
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
