// Tells what every board and risk pays back. Ends with code 1 when a share is out of range or play disagrees with it.
using Orvel;
using Orvel.App;
using Orvel.Players;

bool plays = args.Contains("--play");
OrvelApp[] apps = args.Except(["--play"]).ToArray() switch
{
    [] => [.. GameStart.Apps],
    [var name] => [.. GameStart.Apps.Where(app => name.Equals(app.ToString(), StringComparison.OrdinalIgnoreCase))],
    _ => [],
};
if (apps.Length == 0)
{
    Console.Error.WriteLine($"""
        dotnet run -c Release --project tools/Odds -- [GAME] [--play]
          --play    also plays a whole deck on each board and risk
        Games: {string.Join(" ", GameStart.Apps)}
        """);
    return 1;
}

int faults = 0;
foreach (OrvelApp app in apps)
{
    Console.WriteLine(app);
    foreach (IGrouping<(int Board, int Risk), GameReturn> choice in Returns.Of(app))
    {
        foreach (GameReturn one in choice)
            Tell(one.Name, one.Share, Returns.IsInRange(one), "OUT OF RANGE");
        if (plays && Returns.Play(app, choice.Key.Board, choice.Key.Risk) is var played)
            Tell($"  {played.Rounds} rounds played", played.Share, played.Agrees(choice), "DISAGREES");
    }
}
return faults == 0 ? 0 : 1;

void Tell(string name, double share, bool isRight, string fault)
{
    faults += isRight ? 0 : 1;
    Console.WriteLine($"  {name,-44} {share,8:P2}  {(isRight ? "" : fault)}".TrimEnd());
}
