// Prints the average return to player, for every board and risk of each game. Exits with code 1 if one is wrong.
using Orvel;
using Orvel.App;
using Orvel.Players;

// Picks the games named by the arguments, or all of them, and sends each calculated share through
// Print, which writes a row and adds to `faults` if its check failed. With --play, each choice of
// board and risk is also played and compared with the calculated shares. The exit code follows
// from that count.
bool plays = args.Contains("--play");
int rounds = args.Select(static arg => int.TryParse(arg, out int number) ? number : 0).DefaultIfEmpty().Max();
// What is left after taking out the flag and the number must be a name. The number is matched as
// text: "500" is removed, but "0500" parses to 500, stays in the list and is taken for a name.
OrvelApp[] apps = args.Except(["--play", $"{rounds}"]).ToArray() switch
{
    [] => [.. GameStart.Apps],
    [var name] => [.. GameStart.Apps.Where(app => name.Equals(app.ToString(), StringComparison.OrdinalIgnoreCase))],
    _ => [],
};
if (apps.Length == 0)
{
    Console.Error.WriteLine($"""
        dotnet run -c Release --project tools/Odds -- [GAME] [--play [ROUNDS]]
          --play    also plays each board and risk with the lowest bet: one shuffle bag, or about as many rounds as given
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
        foreach (GameReturn way in choice)
            Print(way.Name, way.Share, Returns.IsInRange(way), "OUT OF RANGE");
        if (!plays)
            continue;
        PlayedReturn played = Returns.Play(app, choice.Key.Board, choice.Key.Risk, rounds);
        Print($"  {played.Rounds} rounds played", played.Share, played.Agrees(choice), "DISAGREES");
        if (played.Gifts > 0)
            Print("  with the gifts of the game", played.Share + played.Gifts, played.CostsGems(choice), "PAYS FOR EVER");
    }
}
return faults == 0 ? 0 : 1;

void Print(string name, double share, bool isRight, string fault)
{
    faults += isRight ? 0 : 1;
    Console.WriteLine($"  {name,-44} {share,8:P2}  {(isRight ? "" : fault)}".TrimEnd());
}
