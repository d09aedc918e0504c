// Configuration models: how they are read from JSON, their defaults, and what they calculate.
using Newtonsoft.Json;
using Orvel.App.Models;
using Orvel.Games.Nerve.ArrowRush;
using Orvel.Games.Plinko;
using Orvel.Games.Quick.PenaltyShoot;

namespace Orvel.Game.Tests.App;

/// <summary>
/// Parses short JSON texts into configuration models and player records, then compares their fields
/// and calculations with expected values. `Read` does the parsing; where a test needs no JSON it
/// builds the objects directly, and stored records are also serialized to pin their key names.
/// xUnit creates a new instance of the class per test, so a test gets a runtime of its own, started
/// before its body and ended by Dispose. The popup test moves that runtime's clock, which is why
/// the start time is fixed.
/// </summary>
public sealed class ModelTests : IDisposable
{
    private readonly Runtime _runtime = Runtime.Start(new RuntimeSettings { Seed = 1, UtcStart = new DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc) });

    public void Dispose() => _runtime.Dispose();

    private static T Read<T>(string json) => JsonConvert.DeserializeObject<T>(json)!;

    [Fact]
    public void KeysAreReadByTheirStoredNamesAndMissingOnesKeepTheirDefaults()
    {
        // The stored name of MinRating is "ys". The later "min_rating":5 doesn't overwrite the 3,
        // so renaming the key to match the property would break this.
        Assert.Equal(3, Read<RatingDataModel>("""{"ys":3,"min_rating":5}""").MinRating);
        Assert.Equal(60_000, Read<FreezeModel>("""{"duration_ms":60000}""").DurationMs);
        Assert.Equal(2, Read<TwinArrowModel>("{}").ArrowCount);

        var daily = Read<DailyRewardModel>("""{"segments":[{"min_balance":5,"days":[{"rewards":[{"product_type":2,"value":1}]}]}],"rewarded_multiplier":2}""");
        // The JSON gives neither Enabled nor ReclaimMultiplier, so true and -1 come from the model
        // itself.
        Assert.Equal((true, 2f, -1f), (daily.Enabled, daily.RewardedMultiplier, daily.ReclaimMultiplier));
        // 24 × 60 × 60 × 1000 ms is one day. No key in the JSON sets it.
        Assert.Equal(86_400_000, ((ITimedFeatureModel)daily).IntervalMs);
        Assert.Equal(ProductType.SpecialWheel, Assert.Single(daily.Segments).Days[0].Rewards[0].ProductType);

        var tutorial = Read<TutorialData>("""{"tutorial_type":2,"enabled":true,"properties":{"total_play_count":4}}""");
        Assert.Equal((TutorialType.RiskSelection, true, true), (tutorial.TutorialType, tutorial.CanShowCloseButton, tutorial.AutoShow));

        // Values below 1 are raised to 1. In the `$$` string the double braces insert the count,
        // while single ones stay literal JSON.
        Assert.All([0, 1, -5], count => Assert.Equal(1, Read<StreakBarModel>($$"""{"completion_reset_count":{{count}}}""").CompletionResetCount));
        // Seen through the interface, the given true and 9 have no effect and come out as false
        // and 0; the interval of 7 does get through.
        var freeBalls = (ITimedFeatureModel)Read<FreeBallsModel>("""{"show_button_always":true,"duration_ms":9,"interval_ms":7}""");
        Assert.Equal((false, 0, 7), (freeBalls.ShowButtonAlways, freeBalls.DurationMs, freeBalls.IntervalMs));
    }

    [Fact]
    public void StoredRecordsReadBackAsWritten()
    {
        // CopyWith has to tell an explicit 0 from an argument left out: the 4 becomes 0 while 1, 2
        // and 3 are carried over.
        var usage = new BonusUsage(1, 2, 3, 4).CopyWith(collectedCount: 0);
        Assert.Equal("""{"spawn_model_index":1,"bar_model_index":2,"spawned_count":3,"collected_count":0}""", JsonConvert.SerializeObject(usage));
        Assert.Equal("""{"completedTutorials":[0,20]}""", JsonConvert.SerializeObject(new TutorialProgression([TutorialType.Play, TutorialType.SideBet])));
        var popup = new AutoPopupUserData
        {
            Reason = AutoLBReason.LuckyChest,
            Type = AutoLBReadyType.PlayCount,
            Interval = 3,
            InitialDelay = 2,
            LastShown = 5,
        };
        // The key names are compared exactly, including the camel case of "lastShownTime", because
        // a renamed key would no longer match records already saved.
        Assert.Equal("""{"reason":9,"type":1,"interval":3,"initial_delay":2,"lastShownTime":5}""", JsonConvert.SerializeObject(popup));
        Assert.Equal(1500, Read<ProductItem>("""{"product_type":"Gem","value":1500}""").Value);
    }

    [Fact]
    public void SlotFallsBackToTheFirstRiskAndThenToNoWin()
    {
        var item = Read<ChanceItem>("""{"slot_by_risk":[{"multiplier":5.6,"effect_type":3},{"multiplier":2}]}""");
        // There are slots for risks 0 and 1. Risks 2 and -1 lie outside the list and get the first
        // slot's 5.6.
        Assert.Equal([5.6f, 2f, 5.6f, 5.6f], new[] { 0, 1, 2, -1 }.Select(risk => item.GetSlotByRisk(risk).Multiplier));
        // A default struct has had no slots assigned, yet the call must return a multiplier of 0
        // instead of throwing.
        Assert.Equal(0, default(ChanceItem).GetSlotByRisk(0).Multiplier);
    }

    [Fact]
    public void PopupsComeAfterTheirDelayAndThenAtTheirInterval()
    {
        // Before the first showing the play count is compared with InitialDelay, so 4 is too early
        // and 5 is enough. After Showed(5) the interval counts from there: 5 + 10 = 15.
        var byPlays = new AutoPopupUserData { Type = AutoLBReadyType.PlayCount, InitialDelay = 5, Interval = 10 };
        Assert.Equal([false, true], new long[] { 4, 5 }.Select(byPlays.IsReady));
        byPlays.Showed(5);
        Assert.Equal([false, true], new long[] { 14, 15 }.Select(byPlays.IsReady));

        // The play count stays 0 throughout, so the clock alone decides. Delays are in
        // milliseconds: a step of 0.04 s passes the 30, and two minutes pass the 60,000.
        var byTime = new AutoPopupUserData { Type = AutoLBReadyType.Time, InitialDelay = 30, Interval = 60_000 };
        Assert.False(byTime.IsReady(0));
        _runtime.Step(0.04);
        Assert.True(byTime.IsReady(0));
        byTime.Showed(0);
        Assert.False(byTime.IsReady(0));
        _runtime.Clock.SkipUtc(TimeSpan.FromMinutes(2));
        Assert.True(byTime.IsReady(0));

        // Overriding must not take over LastShown from the new data, or a changed schedule would
        // replace the player's own record of the last showing.
        byTime.OverrideData(new AutoPopupUserData { Type = AutoLBReadyType.PlayCount, LastShown = 3 });
        Assert.NotEqual(3, byTime.LastShown);
    }

    [Fact]
    public void WheelPicksByWeightAndNeverASliceWithoutOne()
    {
        var wheel = Read<WheelModel>("""
            {
                "items": [{"chance":3,"reward":{"value":10},"color":{"r":1,"g":0.5,"b":0,"a":1}}, {"chance":0}, {"chance":1}],
                "most_valued_color": "#fa0"
            }
            """);
        // Spins are counted by the Index of the returned slice, so the indexes are set before the
        // first Run.
        wheel.UpdateIndex();
        var counts = new int[3];
        for (int i = 0; i < 4000; i++)
            counts[wheel.Run().Index]++;
        Assert.Equal(0, counts[1]);
        // A weight of 3 out of 4 makes 3000 of 4000 spins likely. The margin of 150 is more than
        // five standard deviations of about 27.
        Assert.InRange(counts[0], 2850, 3150);
        // Channels from 0 to 1 are scaled to 255, so 0.5 gives 127.5 and rounds to 128. In "#fa0"
        // each digit is doubled, so a becomes aa, which is 170.
        Assert.Equal((new Color(255, 128, 0), new Color(255, 170, 0)), (wheel.Items[0].Color, wheel.MostValuedSliceColor));

        Assert.Equal("FortuneWheel has no items.", Assert.Throws<InvalidOperationException>(() => new WheelModel().Run()).Message);
        wheel.Items = [new FortuneWheelItemModel { Chance = -2 }];
        Assert.Equal("Total chance must be greater than zero.", Assert.Throws<InvalidOperationException>(() => wheel.Run()).Message);
    }

    [Fact]
    public void CitiesOpenInTheOrderOfTheirLevels()
    {
        var cities = Read<CityListModel>("""
            {"cities": [
                {"remote_asset_key":"C","unlock_level":10},
                null,
                {"remote_asset_key":"A","unlock_level":2},
                {"remote_asset_key":"B","unlock_level":5},
                {"remote_asset_key":"B2","unlock_level":5}
            ]}
            """);
        ModelCheck.Run(cities);
        // The null entry is gone, and B stays ahead of B2 as in the JSON although both have level
        // 5.
        Assert.Equal(["A", "B", "B2", "C"], cities.Cities.Select(city => city.RemoteAssetKey));
        // The sorted levels are 2, 5, 5, 10. Level 5 reaches the later of the two equal cities,
        // index 2, and level 1, below them all, still gives 0.
        Assert.Equal([0, 0, 2, 3], new[] { 1, 4, 5, 10 }.Select(cities.GetHighestUnlockableIndex));
        Assert.Equal((3, -1), (cities.IndexOf("C"), cities.IndexOf("c")));
        // An empty list also answers 0 here though it has no city there, so a caller must expect
        // null from Get.
        Assert.Equal((0, -1, null), (new CityListModel().GetHighestUnlockableIndex(9), new CityListModel().LastIndex, new CityListModel().Get(0)));
    }
}
