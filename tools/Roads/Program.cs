// Calculates the prizes of a ladder game's steps, and writes them into its configuration.
using System.Globalization;
using System.Text.RegularExpressions;

const decimal TargetReturn = 0.96m;
const decimal HighestReturn = 0.97m;

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
// Matches the whole "roads" list, including the lists inside it.
var roads = new Regex("""(?<=^(?<indent> *)"roads": *)\[(?:[^\[\]]|(?<open>\[)|(?<-open>\]))*(?(open)(?!))\]""", RegexOptions.Multiline);
string config = args.Length is 3 or 4 && File.Exists(args[0]) ? File.ReadAllText(args[0]) : "";
if (!roads.IsMatch(config) || Regex.Match(config, """ "bets": *\[([^\]]+)\]""") is not { Success: true } betList)
{
    Console.Error.WriteLine("""
        dotnet run --project tools/Roads -- CONFIG STEPS CHANCES [HAY]
          CONFIG   a file with "bets" and a line that begins with "roads": []
          STEPS    the length of each road: 8,12,16
          CHANCES  for each risk, the chance to pass a step, or that of the first and of the last step: 0.88,0.78-0.7
          HAY      the chance that a step offers its protection: 0.15
        """);
    return 1;
}

decimal[] bets = Numbers(betList.Groups[1].Value, ',');
decimal[][] risks = [.. args[2].Split(',').Select(static risk => Numbers(risk, '-'))];
string hay = args.Length == 4 ? $", \"golden_hay_probability\": {decimal.Parse(args[3])}" : "";
File.WriteAllText(args[0], roads.Replace(config, found =>
{
    string indent = found.Groups["indent"].Value;
    return List(Numbers(args[1], ',').Select(steps => $"{{ \"chance_items\": {List(Steps((int)steps), indent + "  ")} }}"), indent);
}));
return 0;

IEnumerable<string> Steps(int count)
{
    decimal[] reached = [.. risks.Select(static _ => 1m)];
    for (int step = 0; step < count; step++)
    {
        List<string> lanes = [];
        foreach ((int risk, decimal[] ends) in risks.Index())
        {
            // Rounded to thousandths, as the shuffle bag holds 1000 results.
            decimal chance = Math.Round(ends[0] + (ends[^1] - ends[0]) * step / Math.Max(1, count - 1), 3);
            reached[risk] *= chance;
            lanes.Add($"{{ \"multiplier\": {Prize(reached[risk]):0.##}, \"probability\": {chance:0.###}{hay} }}");
        }
        yield return $"{{ \"lane_by_risk\": [{string.Join(", ", lanes)}] }}";
    }
}

decimal Prize(decimal chance)
{
    decimal fair = TargetReturn / chance;
    // Round down to three significant digits: rounding up would raise the return.
    decimal unit = 0.01m;
    while (fair >= 1000 * unit)
        unit *= 10;
    decimal prize = Math.Floor(fair / unit) * unit;
    // Wins are rounded to whole gems, which could raise the return of small bets.
    while (bets.Any(bet => chance * Math.Round(bet * prize) / bet > HighestReturn))
        prize -= unit;
    return prize;
}

static decimal[] Numbers(string text, char between) => [.. text.Split(between).Select(decimal.Parse)];

static string List(IEnumerable<string> lines, string indent) => $"[\n{indent}  {string.Join($",\n{indent}  ", lines)}\n{indent}]";
