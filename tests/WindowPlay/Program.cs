// Plays games with the real mouse, then prints the gems that `.ci/play` should find saved.
using Orvel;
using Orvel.WindowPlay;

if (args is ["--games"])
{
    Console.WriteLine(string.Join('\n', GameStart.Apps));
    return 0;
}
bool areGames = args.Length > 0 && !args.Except(GameStart.Apps.Select(static app => app.ToString())).Any();
// Requires a data folder, or it would play with the user's own gems.
if (!areGames || Environment.GetEnvironmentVariable("XDG_DATA_HOME") == null)
{
    Console.Error.WriteLine("Use \".ci/play games\", or \".ci/play visit GAME [GAME ...]\" to go from one game to the next.");
    return 1;
}

OrvelApp[] apps = Array.ConvertAll(args, Enum.Parse<OrvelApp>);
var visit = new Visit(apps);
try
{
    int code = GameStart.Run(apps[0], _ => visit.Step());
    foreach ((OrvelApp app, long gems) in visit.GetExpectedGems())
        Console.WriteLine($"gems {app} {gems}");
    return code;
}
catch (InvalidOperationException fault)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}
