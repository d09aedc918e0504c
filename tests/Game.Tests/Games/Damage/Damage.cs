// One thing that is wrong with a JSON document: a field is missing, null, empty, of the wrong type, negative or huge.
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Orvel.App.Models;

namespace Orvel.Game.Tests.Games;

/// <summary>The entries of each list on the way to a field in which it is damaged.</summary>
public enum Entries { All, First, Last }

/// <param name="Field">The names that lead to it, through lists (<see cref="Damage.Entry"/>) and through texts that hold JSON.</param>
/// <param name="Sound">What stands there now.</param>
/// <param name="Value">What stands there afterwards; null for nothing at all.</param>
public sealed record Damage(string[] Field, Entries Where, JToken Sound, JToken? Value)
{
    public const string Entry = "[]";

    public string Key => Field[0];

    /// <summary>A number in the place of a number: nobody can know that it is wrong.</summary>
    public bool LooksSound => Sound.Type == JTokenType.Integer && Value is JValue { Value: long and >= 0 };

    /// <summary>Every damage to every field within a document.</summary>
    public static IEnumerable<Damage> AllOf(JToken document, Entries where) =>
        Fields(document, []).DistinctBy(static one => string.Join('.', one.Field)).SelectMany(one => Of(one.Field, one.Sound, where));

    public static IEnumerable<Damage> Of(string[] field, JToken sound, Entries where = Entries.All) =>
        Replacements(sound).Where(value => !JToken.DeepEquals(value, sound)).Select(value => new Damage(field, where, sound, value));

    /// <summary>A damaged copy.</summary>
    public static JObject Apply(JObject document, IEnumerable<Damage> damages) =>
        (JObject)damages.Aggregate(document.DeepClone(), static (copy, damage) => damage.Apply(copy, 0));

    /// <summary>Shares the damages out among as few starts as it can; each start takes the first that fit beside what it has.</summary>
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

    /// <summary>It is the field, holds it or lies within it.</summary>
    public bool Touches(params string[] field) => Field.Zip(field).All(static names => names.First == names.Second);

    public override string ToString() =>
        $"{string.Join('.', Field).Replace("." + Entry, $"[{Where}]")} = {StringUtils.TruncateLongString(Value?.ToString(Formatting.None) ?? "missing", 30)}";

    private static IEnumerable<JToken?> Replacements(JToken sound) => sound.Type switch
    {
        JTokenType.Integer or JTokenType.Float => [null, JValue.CreateNull(), 0L, "x", -7L, 1_000_000L, (long)int.MaxValue, ModelCheck.LargestNumber, 1e30],
        JTokenType.String when Unfold(sound) != null => [null, JValue.CreateNull(), "", "null", new JArray(), -7L, ((string)sound!)[..(((string)sound!).Length / 2)], """{"x":"d"}"""],
        JTokenType.String => [null, JValue.CreateNull(), "", new JObject { ["x"] = "d" }, -7L, new string('x', 2000)],
        JTokenType.Array => [null, JValue.CreateNull(), new JArray(), new JObject(), "", -7L],
        JTokenType.Object => [null, JValue.CreateNull(), new JObject(), new JArray(), "", "null", -7L],
        _ => [null, JValue.CreateNull(), "", new JArray(), -7L],
    };

    private static IEnumerable<(string[] Field, JToken Sound)> Fields(JToken owner, string[] field)
    {
        owner = Unfold(owner) ?? owner;
        IEnumerable<(string[] Field, JToken Sound)> members = ListOf(owner)?.Select(entry => ((string[])[.. field, Entry], entry))
            ?? owner.Children<JProperty>().Select(member => ((string[])[.. field, member.Name], member.Value));
        return members.SelectMany(static member => Fields(member.Sound, member.Field).Prepend(member));
    }

    // A long table of records by name, as that of the ad places, is a list too.
    private static List<JToken>? ListOf(JToken token) => token switch
    {
        JArray list => [.. list],
        JObject { Count: > 20 } table when table.PropertyValues().All(static entry => entry is JObject) => [.. table.PropertyValues()],
        _ => null,
    };

    private static JToken? Unfold(JToken token) => token is JValue { Value: string and ['{' or '[', ..] text } ? ObjectUtils.FromJson<JToken>(text) : null;

    private JToken Apply(JToken owner, int depth)
    {
        if (Unfold(owner) is { } inner)
            return Apply(inner, depth).ToString(Formatting.None);
        bool isField = depth == Field.Length - 1;
        foreach (JToken member in Reach(owner, Field[depth], isField))
        {
            if (isField && Value == null)
                (member.Parent as JProperty ?? member).Remove();
            else if ((isField ? Value!.DeepClone() : Apply(member, depth + 1)) is var damaged && damaged != member)
                member.Replace(damaged);
        }
        return owner;
    }

    // Where the entry itself is the field, it is a single one: a list of nothing but damage would hide what one gap does.
    private List<JToken> Reach(JToken owner, string name, bool isField)
    {
        if (name == Entry)
            return ListOf(owner) is not [_, ..] list ? [] : Where == Entries.Last ? [list[^1]] : Where == Entries.First || isField ? [list[0]] : list;
        if (owner is not JObject record)
            return [];
        if (isField && !record.ContainsKey(name))
            record[name] = Sound;
        return record[name] is { } member ? [member] : [];
    }
}
