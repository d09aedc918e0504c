// Calculates the odds of a game with hidden mines, and writes them into its configuration.
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

// Not higher, because rounding to whole gems can raise the payout of small bets.
const decimal TargetReturn = 0.95m;

if (args.Length != 1 || !File.Exists(args[0]))
{
    Console.Error.WriteLine("""
        dotnet run --project tools/CellOdds -- CONFIG
          Fills in each "chance_model": {} of the file. Beside it or further out, the file needs "distribution_sample_count",
          and either "cell_count" and "mine_count", or "row_count", "column_count" and "mine_count_by_row".
        """);
    return 1;
}

string config = File.ReadAllText(args[0]);
var models = new Queue<JToken>(JObject.Parse(config).SelectTokens("$..chance_model"));
File.WriteAllText(args[0], Regex.Replace(config, """(?<="chance_model": *)\{[^{}]*\}""", _ => Write(models.Dequeue())));
return 0;

static string Write(JToken model)
{
    int bagSize = Find(model, "distribution_sample_count")!.Value;
    int[] reaching = CountResultsThatReach(StepChances(model), bagSize);
    IEnumerable<double> multipliers = reaching[1..^1].Select(count => (double)(Math.Floor(100 * TargetReturn * bagSize / count) / 100));
    IEnumerable<double> weights = reaching[..^1].Select((count, step) => (double)(count - reaching[step + 1]) / bagSize);
    return $"{{ \"multipliers\": {List(multipliers)}, \"win_probabilities\": {List(weights)} }}";
}

// For each pick, the chance to succeed if all earlier ones did.
static double[] StepChances(JToken model)
{
    if (Find(model, "mine_count_by_row") is { } inRow)
    {
        double chance = 1 - (double)inRow / Find(model, "column_count")!.Value;
        return [.. Enumerable.Repeat(chance, Find(model, "row_count")!.Value)];
    }
    int cells = Find(model, "cell_count")!.Value;
    int mines = Find(model, "mine_count")!.Value;
    return [.. Enumerable.Range(0, cells - mines).Select(found => 1 - (double)mines / (cells - found))];
}

// Of all possible results, counts those that reach each step.
static int[] CountResultsThatReach(double[] chances, int bagSize)
{
    // The extra last entry stays 0: no result gets past the last step.
    var counts = new int[chances.Length + 2];
    for (int step = chances.Length; step >= 0; step--)
    {
        double chance = chances.Take(step).Aggregate(1.0, static (product, next) => product * next);
        // Let at least one result end at each step, or its prize couldn't be won.
        counts[step] = Math.Max(counts[step + 1] + 1, (int)Math.Round(bagSize * chance));
    }
    return counts;
}

// Reads a setting from the closest enclosing JSON object that contains it.
static int? Find(JToken model, string name) =>
    (int?)model.Ancestors().OfType<JObject>().Select(outer => outer[name]).FirstOrDefault(static value => value != null);

static string List(IEnumerable<double> numbers) => $"[{string.Join(", ", numbers.Select(JsonConvert.ToString))}]";
