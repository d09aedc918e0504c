// Higher levels unlock more cities, and only unlocked ones can be selected.
using Orvel.App.Cities;
using Orvel.App.Models;

namespace Orvel.Game.Tests.App;

/// <summary>
/// Sets up a city list and a player level, and checks what CityService opens and selects.
/// </summary>
public sealed class CityTests : IDisposable
{
    /// <summary>
    /// Field initialisers run in the order written, so the runtime has started before the city
    /// service is made.
    /// </summary>
    private readonly Runtime _runtime = Runtime.Start();
    private readonly CityService _cities = new();
    private readonly List<int> _selected = [];

    public CityTests()
    {
        _ = new PrefsAccountService().InitializeAsync();
        Scene.Root.Add(new SceneObject("Menus") { Components = { new Orvel.Ui.MenuManager() } });
        GameManager.Instance.Account.InitializeAccountAsync();
        // Records each announced selection, so the tests can also see one announced too often.
        Observer.Instance.Get<SelectedCityChangedEvent>().Subscribe(change => _selected.Add(change.Index));
    }

    public void Dispose() => _runtime.Dispose();

    [Theory]
    [InlineData(1, 0, 0f, -1)]
    [InlineData(4, 0, 0.75f, -1)]
    [InlineData(5, 1, 1f, 1)]
    [InlineData(12, 3, 1f, 1)]
    public void ALevelOpensCities(int level, int unlocked, float wayToSecond, int pending)
    {
        Configure(("a", 9), ("b", 5), ("c", 10), ("d", 10));
        GameConfigs.Instance.CityList.RawCities[0].UnlockLevel = 1;
        _cities.Initialize();
        SetLevel(level);
        // The numbers follow from unlock levels of 1, 5, 10 and 10. At level 4 the way to the
        // second city is (4 - 1) / (5 - 1) = 0.75. Level 12 opens all four, and the first still to
        // be shown is index 1, as the starting city is not pending.
        Assert.Equal((unlocked, wayToSecond, pending), (_cities.UnlockedIndex, _cities.GetRevealProgress(1), _cities.FirstPendingUnlockIndex));
        Assert.Equal([CityState.Unlocked, unlocked > 0 ? CityState.Unlocked : CityState.NextToUnlock], [_cities.GetState(0), _cities.GetState(1)]);
        Assert.Equal(unlocked == 3, _cities.IsFinalCityUnlocked);
        _cities.MarkUnlocksShown();
        Assert.False(_cities.HasPendingUnlock);
    }

    [Fact]
    public void OnlyOpenCitiesCanBeChosenAndARemovedOneFallsBackToTheLastOpenOne()
    {
        Configure(("a", 1), ("b", 5), ("c", 10));
        SetLevel(5);
        _cities.Initialize();
        // Index 0 is only a default here; no key is stored until the player chooses.
        Assert.Equal((0, ""), (_cities.SelectedIndex, GameManager.Instance.Account.SelectedCityKey));
        Assert.False(_cities.SelectCity(2));
        Assert.True(_cities.SelectCity(1));
        Assert.Equal([1], _selected);

        // The chosen b is gone from the new list. Level 5 opens a, x and y, so the choice falls to
        // index 2, which is y.
        Configure(("a", 1), ("x", 2), ("y", 3), ("c", 10));
        new RemoteConfigSyncedEvent().Raise();
        // The second sync finds y already selected and must not announce it again.
        new RemoteConfigSyncedEvent().Raise();
        Assert.Equal([1, 2], _selected);
        Assert.Equal("y", GameManager.Instance.Account.SelectedCityKey);
    }

    [Fact]
    public void WithoutCitiesNothingIsOpenButTheFirstPlace()
    {
        _cities.Initialize();
        // Without a list there is no index to give, so all three are -1, yet the state of place 0
        // still counts as unlocked.
        Assert.Equal((-1, -1, -1, false), (_cities.UnlockedIndex, _cities.SelectedIndex, _cities.FirstPendingUnlockIndex, _cities.SelectCity(0)));
        Assert.Equal([CityState.Unlocked, CityState.Locked], [_cities.GetState(0), _cities.GetState(1)]);
    }

    private static void Configure(params (string Key, int Level)[] cities) => GameConfigs.Instance.CityList = new CityListModel
    {
        RawCities = [.. cities.Select(static city => new CityModel { RemoteAssetKey = city.Key, UnlockLevel = city.Level })],
    };

    private static void SetLevel(int level) => new PlayerDataUpdateRequestEvent(PlayerDataKeys.Level, level).Raise();
}
