// Writes a crash game's odds: every cash-out multiplier has the same expected payout.
using System.Globalization;
using System.Text.RegularExpressions;

const double TargetReturn = 0.955;
// Highest crash multiplier of a range, divided by its lowest. In the middle of a range, the return is higher: by about 1 % at this width.
const double RangeWidth = 1.21;
const int EaseSteps = 40;

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
// Matches the whole "models_by_risk" list, including the lists inside it.
var risks = new Regex("""(?<=^(?<indent> *)"models_by_risk": *)\[(?:[^\[\]]|(?<open>\[)|(?<-open>\]))*(?(open)(?!))\]""", RegexOptions.Multiline);
string config = args.Length > 1 && File.Exists(args[0]) ? File.ReadAllText(args[0]) : "";
if (!risks.IsMatch(config) || Regex.Match(config, """ "distribution_sample_count": *(\d+)""") is not { Success: true } sampleCount)
{
    Console.Error.WriteLine("""
        dotnet run --project tools/Flights -- CONFIG RISK...
          CONFIG   a file with "distribution_sample_count" (2000 serves up to 100x) and a line that begins with "models_by_risk": []
          RISK     seconds in which the multiplier doubles, and the highest multiplier of each board: 4.5:10,25,50
        """);
    return 1;
}

int bagSize = int.Parse(sampleCount.Groups[1].Value);
File.WriteAllText(args[0], risks.Replace(config, found =>
{
    string indent = found.Groups["indent"].Value;
    return List(args[1..].Select(risk =>
    {
        string[] parts = risk.Split(':');
        IEnumerable<string> boards = parts[1].Split(',').Select(top => Board(double.Parse(top), double.Parse(parts[0]), indent + "    "));
        return $"{{ \"boards\": {List(boards, indent + "  ")} }}";
    }), indent);
}));
return 0;

string Board(double top, double doubling, string indent)
{
    IEnumerable<string> ease = Enumerable.Range(1, EaseSteps)
        .Select(step => $"{(Math.Pow(top, (double)step / EaseSteps) - 1) / (top - 1):0.#####}");
    return $"{{ \"max_multiplier\": {top}, \"max_time_ms\": {1000 * doubling * Math.Log2(top):0}, \"speed\": {4 * Math.Sqrt(top):0},\n"
        + $"{indent}  \"ease_array\": [{string.Join(", ", ease)}],\n{indent}  \"flight_data\": {List(Ranges(top), indent + "  ")} }}";
}

// Splits the crash multipliers into ranges. Each ends where a whole number of results is left, so that the shuffle bag has exactly these chances.
IEnumerable<string> Ranges(double top)
{
    int left = (int)Math.Round(TargetReturn * bagSize);
    int last = (int)(left / top);
    int count = (int)Math.Ceiling(Math.Log(top, RangeWidth));
    yield return Range(1, 1, bagSize - left);
    double from = 1;
    for (int i = 1; i <= count; i++)
    {
        int next = i == count ? last : (int)Math.Round(TargetReturn * bagSize / Math.Pow(top, (double)i / count));
        double to = i == count ? top : Math.Round(TargetReturn * bagSize / next, 3);
        yield return Range(from, to, left - next);
        from = to;
        left = next;
    }
    yield return Range(top, top, last);
}

string Range(double from, double to, int count) =>
    $"{{ \"min_multiplier\": {from}, \"max_multiplier\": {to}, \"win_probability\": {(double)count / bagSize:0.######} }}";

static string List(IEnumerable<string> lines, string indent) => $"[\n{indent}  {string.Join($",\n{indent}  ", lines)}\n{indent}]";
