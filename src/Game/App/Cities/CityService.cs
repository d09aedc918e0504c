// Works out which cities the player's level has unlocked, and saves the selected one.
using Orvel.App.Models;

namespace Orvel.App.Cities;

/// <summary>Reads the configuration and the account on every call, so a change of either applies at once.</summary>
public sealed class CityService : ICityService, IDisposable
{
    /// <summary>
    /// Key of the city last announced as selected. A key is compared rather than an index, because
    /// a new configuration can move the same city to another position.
    /// </summary>
    private string? _announcedKey;

    public IReadOnlyList<CityModel> Cities => List.Cities;
    public int UnlockedIndex => HasCities ? List.GetHighestUnlockableIndex(Account.Level) : -1;
    public int SelectedIndex => HasCities ? ResolveSelectedIndex() : -1;
    public CityModel? SelectedCity => Get(SelectedIndex);
    public bool IsFinalCityUnlocked => HasCities && UnlockedIndex >= List.LastIndex;
    public bool HasPendingUnlock => FirstPendingUnlockIndex >= 0;
    public int FirstPendingUnlockIndex => HasCities ? FindFirstPendingIndex() : -1;

    private static AccountViewModel Account => GameManager.Instance.Account;
    private static CityListModel List => GameConfigs.Instance.CityList;
    private static bool HasCities => List.Count > 0;

    public void Initialize()
    {
        // At the first start, cities already unlocked count as seen, so they aren't announced as new.
        if (Account.CityUnlockShownLevel < 0)
            Request(PlayerDataKeys.CityUnlockShownLevel, Account.Level);
        // Set before the call below, so that starting up raises no change event; the call then
        // only corrects a saved key whose city is gone or locked.
        _announcedKey = SelectedCity?.RemoteAssetKey;
        NotifyIfSelectionChanged();
        Observer.Instance.Get<RemoteConfigSyncedEvent>().Subscribe(OnConfigSynced);
        ServiceManager.Register<ICityService>(this);
    }

    public void Dispose()
    {
        Observer.Instance.Get<RemoteConfigSyncedEvent>().Unsubscribe(OnConfigSynced);
        ServiceManager.Unregister<ICityService>(this);
    }

    public CityModel? Get(int index) => List.Get(index);

    public CityState GetState(int index)
    {
        // Without this case, UnlockedIndex would be -1 and index 0 would come out as NextToUnlock.
        if (!HasCities)
            return index == 0 ? CityState.Unlocked : CityState.Locked;
        if (index <= UnlockedIndex)
            return CityState.Unlocked;
        return index == UnlockedIndex + 1 ? CityState.NextToUnlock : CityState.Locked;
    }

    public float GetRevealProgress(int index)
    {
        CityState state = GetState(index);
        if (state != CityState.NextToUnlock || Get(index) is not { } next)
            return state == CityState.Unlocked ? 1 : 0;
        int from = List.Cities[index - 1].UnlockLevel;
        int levels = next.UnlockLevel - from;
        // If the previous city unlocks at level 10 and this one at 20, level 13 gives 0.3. Two
        // cities with the same unlock level give 0 instead of a division by zero.
        return levels < 1 ? 0 : Math.Clamp((Account.Level - from) / (float)levels, 0, 1);
    }

    public bool SelectCity(int index)
    {
        // Without cities, UnlockedIndex is -1, so this refuses every index.
        if (index < 0 || index > UnlockedIndex || Get(index) is not { } city)
            return false;
        if (city.RemoteAssetKey != Account.SelectedCityKey)
            Request(PlayerDataKeys.SelectedCityKey, city.RemoteAssetKey);
        NotifyIfSelectionChanged();
        return true;
    }

    public void MarkUnlocksShown()
    {
        if (HasCities)
            Request(PlayerDataKeys.CityUnlockShownLevel, Account.Level);
    }

    // If the selected city is gone or locked, use the highest-level unlocked one.
    private int ResolveSelectedIndex()
    {
        // Until the player chooses a city, the first one stays selected, however many are
        // unlocked.
        if (Account.SelectedCityKey.Length == 0)
            return 0;
        int chosen = List.IndexOf(Account.SelectedCityKey);
        return chosen < 0 ? UnlockedIndex : Math.Min(chosen, UnlockedIndex);
    }

    private int FindFirstPendingIndex()
    {
        int shown = Account.CityUnlockShownLevel;
        // Starts at 1, so the first city is never announced. With unlock levels 1, 10, 15 and 20,
        // a shown level of 10 and all unlocked, the result is 2.
        for (int index = 1; shown >= 0 && index <= UnlockedIndex; index++)
        {
            if (List.Cities[index].UnlockLevel > shown)
                return index;
        }
        return -1;
    }

    private void OnConfigSynced(RemoteConfigSyncedEvent synced) => NotifyIfSelectionChanged();

    private void NotifyIfSelectionChanged()
    {
        string? key = SelectedCity?.RemoteAssetKey;
        // Saves the replacement for a city that is gone or locked, so the old choice doesn't
        // return with a later configuration. An empty key is left empty.
        if (key != null && Account.SelectedCityKey.Length > 0 && Account.SelectedCityKey != key)
            Request(PlayerDataKeys.SelectedCityKey, key);
        if (key == _announcedKey)
            return;
        // Remember the key before raising the event, so that a handler that selects the same city
        // again doesn't raise it a second time.
        _announcedKey = key;
        new SelectedCityChangedEvent(SelectedIndex).Raise();
    }

    /// <summary>
    /// The account must apply the request before Raise returns: SelectCity reads the selection back
    /// right afterwards to decide whether it changed.
    /// </summary>
    private static void Request(string key, object value) => new PlayerDataUpdateRequestEvent(key, value).Raise();
}
