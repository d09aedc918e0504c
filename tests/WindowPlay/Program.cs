// Opens a game in the real window as the program does, and plays it with the real mouse: between two frames a visitor looks at the
// scene and says where to click. It plays on the user's data folder, so ".ci/play" gives it a screen and a folder of its own.
// At the end it prints each game that was played with the gems that must be stored for it.
using Orvel;
using Orvel.WindowPlay;

if (args is ["--games"])
{
    Console.WriteLine(string.Join('\n', GameStart.Apps));
    return 0;
}
if (args.Length == 0 || args.Except(GameStart.Apps.Select(static app => app.ToString())).Any() || Environment.GetEnvironmentVariable("XDG_DATA_HOME") == null)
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
