// Writes every "chance_model" of a cell game's configuration: fair chances in whole cards, and each step priced by its cards.
using System.Text.RegularExpressions;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

// Low enough for the smallest bets, whose wins may be rounded up.
const decimal Share = 0.95m;

if (args.Length != 1 || !File.Exists(args[0]))
{
    Console.Error.WriteLine("""
        dotnet run --project tools/CellOdds -- CONFIG
          Each "chance_model": {} in the file has, beside it or further out, "distribution_sample_count" and either
          "cell_count" and "mine_count", or "row_count", "column_count" and "mine_count_by_row".
        """);
    return 1;
}

string config = File.ReadAllText(args[0]);
var models = new Queue<JToken>(JObject.Parse(config).SelectTokens("$..chance_model"));
File.WriteAllText(args[0], Regex.Replace(config, """(?<="chance_model": *)\{[^{}]*\}""", _ => Write(models.Dequeue())));
return 0;

static string Write(JToken model)
{
    int deck = Find(model, "distribution_sample_count")!.Value;
    int[] reaching = CountCardsThatReach(StepChances(model), deck);
    IEnumerable<double> multipliers = reaching[1..^1].Select(cards => (double)(Math.Floor(100 * Share * deck / cards) / 100));
    IEnumerable<double> weights = reaching[..^1].Select((cards, step) => (double)(cards - reaching[step + 1]) / deck);
    return $"{{ \"multipliers\": {List(multipliers)}, \"win_probabilities\": {List(weights)} }}";
}

// The chance of each pick for one who has got so far.
static double[] StepChances(JToken model)
{
    if (Find(model, "mine_count_by_row") is { } inRow)
        return [.. Enumerable.Repeat(1 - (double)inRow / Find(model, "column_count")!.Value, Find(model, "row_count")!.Value)];
    (int cells, int mines) = (Find(model, "cell_count")!.Value, Find(model, "mine_count")!.Value);
    return [.. Enumerable.Range(0, cells - mines).Select(found => 1 - (double)mines / (cells - found))];
}

// From no step to one behind the last. Each has a card more than the next at least, or it would show a prize that nobody gets.
static int[] CountCardsThatReach(double[] chances, int deck)
{
    var cards = new int[chances.Length + 2];
    for (int step = chances.Length; step >= 0; step--)
        cards[step] = Math.Max(cards[step + 1] + 1, (int)Math.Round(deck * chances.Take(step).Aggregate(1.0, static (all, one) => all * one)));
    return cards;
}

static int? Find(JToken model, string name) => (int?)model.Ancestors().OfType<JObject>().Select(around => around[name]).FirstOrDefault(static value => value != null);

static string List(IEnumerable<double> numbers) => $"[{string.Join(", ", numbers.Select(JsonConvert.ToString))}]";
