// Saves the player's gems and products, with a backup against damage.
using Newtonsoft.Json.Linq;
using Orvel.App.Models;

namespace Orvel.App.Account;

/// <summary>
/// Keeps the amounts as one JSON object with an entry for each product name. Loading checks each
/// product by itself, so a damaged entry falls back to the backup while the others keep their
/// newest amounts.
/// </summary>
public sealed class PrefsInventoryService : BaseInventoryService
{
    private const string Key = PrefsKeys.Inventory.OwnedProducts;

    /// <summary>Updates the preferences in memory. They're written to disk automatically, within a second.</summary>
    public override void Save() => PrefsUtils.Save(Key, OwnedProducts);

    protected override async Task<IReadOnlyDictionary<ProductType, long>> LoadAsync()
    {
        (JObject entries, JObject backup) = await StoredJson.Read(Key);
        var amounts = new Dictionary<ProductType, long>();
        // Entries that name no ProductType count as damaged too; they don't get into the amounts,
        // so the rewrite below drops them.
        List<string> damaged = [.. entries.Properties().Select(static entry => entry.Name).Except(Enum.GetNames<ProductType>())];
        foreach (ProductType type in Enum.GetValues<ProductType>())
        {
            string name = type.ToString();
            if (!entries.ContainsKey(name) && !backup.ContainsKey(name))
                continue;
            long? stored = ReadAmount(entries[name]);
            if (stored == null)
                damaged.Add(name);
            // If the entry is unreadable and the backup says 50000, the player gets 50000; if
            // neither can be read, 0.
            amounts[type] = stored ?? ReadAmount(backup[name]) ?? 0;
        }
        if (damaged.Count > 0)
        {
            PrefsUtils.Store.SetAside(Key, $"{string.Join(", ", damaged)} can't be read");
            PrefsUtils.Save(Key, ToProducts(amounts));
        }
        return amounts;
    }

    /// <summary>
    /// Gives null for a missing product, a negative number or a fraction such as 1.5.
    /// </summary>
    private static long? ReadAmount(JToken? product) =>
        product is JObject && product["value"] is JValue value && long.TryParse(value.ToString(), out long amount) && amount >= 0 ? amount : null;
}
