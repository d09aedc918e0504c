// A single fault in a JSON document: a field that is missing, null, empty, of the wrong type, negative or huge.
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Orvel.App.Models;

namespace Orvel.Game.Tests.Games;

/// <summary>Which entries of each list on the field's path are damaged.</summary>
public enum Entries { All, First, Last }

/// <param name="Field">The path of property names, with <see cref="Damage.Entry"/> for a list entry. It can lead into texts that hold JSON.</param>
/// <param name="Sound">The field's value before the damage.</param>
/// <param name="Value">The value that replaces it; null removes the field.</param>
public sealed record Damage(string[] Field, Entries Where, JToken Sound, JToken? Value)
{
    public const string Entry = "[]";

    public string Key => Field[0];

    /// <summary>The damaged value is a plausible number too, so the game can't notice.</summary>
    public bool LooksSound => Sound.Type == JTokenType.Integer && Value is JValue { Value: long and >= 0 };

    /// <summary>Every kind of damage to every field of the document.</summary>
    public static IEnumerable<Damage> AllOf(JToken document, Entries where) =>
        Fields(document, []).DistinctBy(static found => string.Join('.', found.Field)).SelectMany(found => Of(found.Field, found.Sound, where));

    public static IEnumerable<Damage> Of(string[] field, JToken sound, Entries where = Entries.All) =>
        Replacements(sound).Where(value => !JToken.DeepEquals(value, sound)).Select(value => new Damage(field, where, sound, value));

    /// <summary>Returns a copy of the document with all the damages.</summary>
    public static JObject Apply(JObject document, IEnumerable<Damage> damages) =>
        (JObject)damages.Aggregate(document.DeepClone(), static (copy, damage) => damage.Apply(copy, 0));

    /// <summary>Groups the damages into few game starts: each joins the first start that it fits.</summary>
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

    private static IEnumerable<JToken?> Replacements(JToken sound) => sound.Type switch
    {
        JTokenType.Integer or JTokenType.Float => [null, JValue.CreateNull(), 0L, "x", -7L, 1_000_000L, (long)int.MaxValue, ModelCheck.LargestNumber, 1e30],
        JTokenType.String when Unfold(sound) != null =>
            [null, JValue.CreateNull(), "", "null", new JArray(), -7L, FirstHalf((string)sound!), """{"x":"d"}"""],
        JTokenType.String => [null, JValue.CreateNull(), "", new JObject { ["x"] = "d" }, -7L, new string('x', 2000)],
        JTokenType.Array => [null, JValue.CreateNull(), new JArray(), new JObject(), "", -7L],
        JTokenType.Object => [null, JValue.CreateNull(), new JObject(), new JArray(), "", "null", -7L],
        _ => [null, JValue.CreateNull(), "", new JArray(), -7L],
    };

    static string FirstHalf(string text) => text[..(text.Length / 2)];

    private static IEnumerable<(string[] Field, JToken Sound)> Fields(JToken owner, string[] field)
    {
        owner = Unfold(owner) ?? owner;
        IEnumerable<(string[] Field, JToken Sound)> members = ListOf(owner)?.Select(entry => ((string[])[.. field, Entry], entry))
            ?? owner.Children<JProperty>().Select(member => ((string[])[.. field, member.Name], member.Value));
        return members.SelectMany(static member => Fields(member.Sound, member.Field).Prepend(member));
    }

    // A large object of records, e.g. the ad places by name, counts as a list too.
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

    // If whole entries are damaged, damages only one: the sound ones show whether a single bad entry harms the rest.
    private List<JToken> Reach(JToken owner, string name, bool isField)
    {
        if (name == Entry)
        {
            if (ListOf(owner) is not [_, ..] list)
                return [];
            if (Where == Entries.Last)
                return [list[^1]];
            return Where == Entries.First || isField ? [list[0]] : list;
        }
        if (owner is not JObject record)
            return [];
        if (isField && !record.ContainsKey(name))
            record[name] = Sound;
        return record[name] is { } member ? [member] : [];
    }
}
