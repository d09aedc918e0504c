// Plays games in the real window with the real mouse: between two frames, a simulated player looks at the scene and decides where to
// click. Plays with the user's own data, so ".ci/play" gives it a virtual screen and a temporary data folder.
// At the end, prints how many gems must be stored for each game.
using Orvel;
using Orvel.WindowPlay;

if (args is ["--games"])
{
    Console.WriteLine(string.Join('\n', GameStart.Apps));
    return 0;
}
bool areGames = args.Length > 0 && !args.Except(GameStart.Apps.Select(static app => app.ToString())).Any();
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
    foreach ((OrvelApp app, long gems) in visit.Finish())
        Console.WriteLine($"gems {app} {gems}");
    return code;
}
catch (InvalidOperationException fault)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}
