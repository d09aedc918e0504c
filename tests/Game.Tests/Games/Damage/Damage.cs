// One bad value in a JSON document, e.g. a missing, negative or huge number.
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Orvel.App.Models;

namespace Orvel.Game.Tests.Games;

/// <summary>For a field inside a list: which of the entries get the bad value.</summary>
public enum Entries { All, First, Last }

/// <param name="Field">Property names from the root; <see cref="Damage.Entry"/> stands for a list entry.</param>
/// <param name="Value">The new value; null removes the field.</param>
public sealed record Damage(string[] Field, Entries Where, JToken Original, JToken? Value)
{
    public const string Entry = "[]";

    public string Key => Field[0];

    /// <summary>The damaged value is a plausible number too, so the game can't notice.</summary>
    public bool IsPlausible => Original.Type == JTokenType.Integer && Value is JValue { Value: long and >= 0 };

    /// <summary>Every kind of damage to every field of the document.</summary>
    public static IEnumerable<Damage> AllOf(JToken document, Entries where) =>
        Fields(document, []).DistinctBy(static found => string.Join('.', found.Field)).SelectMany(found => Of(found.Field, found.Original, where));

    public static IEnumerable<Damage> Of(string[] field, JToken original, Entries where = Entries.All) =>
        Replacements(original).Where(value => !JToken.DeepEquals(value, original)).Select(value => new Damage(field, where, original, value));

    /// <summary>Returns a damaged copy; the document itself stays as it is.</summary>
    public static JObject Apply(JObject document, IEnumerable<Damage> damages) =>
        (JObject)damages.Aggregate(document.DeepClone(), static (copy, damage) => damage.Apply(copy, 0));

    /// <summary>Starting a game is slow, so compatible damages share one start.</summary>
    public static List<List<Damage>> Pack(IEnumerable<Damage> damages, Func<List<Damage>, Damage, bool> fits)
    {
        List<List<Damage>> starts = [];
        foreach (Damage damage in damages)
        {
            if (starts.Find(start => !start.Exists(other => other.Touches(damage.Field)) && fits(start, damage)) is { } found)
                found.Add(damage);
            else
                starts.Add([damage]);
        }
        return starts;
    }

    /// <summary>Whether the damaged field is this one, contains it or lies within it.</summary>
    public bool Touches(params string[] field) => Field.Zip(field).All(static names => names.First == names.Second);

    public override string ToString() =>
        $"{string.Join('.', Field).Replace("." + Entry, $"[{Where}]")} = {StringUtils.TruncateLongString(Value?.ToString(Formatting.None) ?? "missing", 30)}";

    private static IEnumerable<JToken?> Replacements(JToken original) => original.Type switch
    {
        JTokenType.Integer or JTokenType.Float => [null, JValue.CreateNull(), 0L, "x", -7L, 1_000_000L, (long)int.MaxValue, ModelCheck.LargestNumber, 1e30],
        JTokenType.String when Unfold(original) != null =>
            [null, JValue.CreateNull(), "", "null", new JArray(), -7L, FirstHalf((string)original!), """{"x":"d"}"""],
        JTokenType.String => [null, JValue.CreateNull(), "", new JObject { ["x"] = "d" }, -7L, new string('x', 2000)],
        JTokenType.Array => [null, JValue.CreateNull(), new JArray(), new JObject(), "", -7L, new JArray(original.Reverse())],
        JTokenType.Object => [null, JValue.CreateNull(), new JObject(), new JArray(), "", "null", -7L],
        _ => [null, JValue.CreateNull(), "", new JArray(), -7L],
    };

    private static string FirstHalf(string text) => text[..(text.Length / 2)];

    private static IEnumerable<(string[] Field, JToken Original)> Fields(JToken owner, string[] field)
    {
        owner = Unfold(owner) ?? owner;
        IEnumerable<(string[] Field, JToken Original)> members = ListOf(owner)?.Select(entry => ((string[])[.. field, Entry], entry))
            ?? owner.Children<JProperty>().Select(member => ((string[])[.. field, member.Name], member.Value));
        return members.SelectMany(static member => Fields(member.Original, member.Field).Prepend(member));
    }

    // Treat large tables, e.g. of ad places, as lists: their entries are all alike.
    private static List<JToken>? ListOf(JToken token) => token switch
    {
        JArray list => [.. list],
        JObject { Count: > 20 } table when table.PropertyValues().All(static entry => entry is JObject) => [.. table.PropertyValues()],
        _ => null,
    };

    // Some texts hold JSON themselves, whose fields are damaged too.
    private static JToken? Unfold(JToken token) => token is JValue { Value: string and ['{' or '[', ..] text } ? ObjectUtils.FromJson<JToken>(text) : null;

    private JToken Apply(JToken owner, int depth)
    {
        if (Unfold(owner) is { } inner)
            return Apply(inner, depth).ToString(Formatting.None);
        bool isField = depth == Field.Length - 1;
        foreach (JToken member in FindTargets(owner, Field[depth], isField))
        {
            if (isField && Value == null)
            {
                (member.Parent as JProperty ?? member).Remove();
                continue;
            }
            JToken damaged = isField ? Value!.DeepClone() : Apply(member, depth + 1);
            if (damaged != member)
                member.Replace(damaged);
        }
        return owner;
    }

    private List<JToken> FindTargets(JToken owner, string name, bool isField)
    {
        if (name == Entry)
        {
            if (ListOf(owner) is not [_, ..] list)
                return [];
            if (Where == Entries.Last)
                return [list[^1]];
            // To replace an entire list entry, replace only the first: the others must survive.
            return Where == Entries.First || isField ? [list[0]] : list;
        }
        if (owner is not JObject record)
            return [];
        if (isField && !record.ContainsKey(name))
            record[name] = Original;
        return record[name] is { } member ? [member] : [];
    }
}
