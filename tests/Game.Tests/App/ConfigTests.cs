// The shipped configuration is valid, and a broken file in the player's folder changes nothing.
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Orvel.App.Models;
using Orvel.App.RemoteConfig;
using Orvel.Engine.Hosting;
using Orvel.Engine.Storage;
using Orvel.Platform;
using Orvel.Services.Purchases;

namespace Orvel.Game.Tests.App;

/// <summary>
/// Reads the shipped values of each app into their model classes and then runs the configuration
/// with files that a player may have changed or broken. Load starts the synchronisation and the
/// game's configuration, and Run steps the headless host until a task has ended, so waiting costs
/// host time and not real time.
/// </summary>
public sealed class ConfigTests : IDisposable
{
    /// <summary>
    /// Models that don't depend on the app; ModelsOf adds the rest. The ads configuration is left
    /// as plain JSON, so strict reading can't object to any member of it.
    /// </summary>
    private static readonly Dictionary<string, Type> s_models = new()
    {
        [RemoteConfigKeys.AdsConfig] = typeof(JObject),
        [RemoteConfigKeys.LeaderboardModel] = typeof(Orvel.Services.Leaderboards.LeaderboardModel),
        [RemoteConfigKeys.SkinProgressionModel] = typeof(SkinProgressionModel),
        [RemoteConfigKeys.AutoLB] = typeof(List<AutoPopupUserData>),
        [RemoteConfigKeys.CityListModel] = typeof(CityListModel),
        [RemoteConfigKeys.DailyRewardModel] = typeof(DailyRewardModel),
        [RemoteConfigKeys.EndlessChainModel] = typeof(EndlessChainModel),
        [RemoteConfigKeys.FortuneWheel] = typeof(WheelModel),
        [RemoteConfigKeys.IapProducts] = typeof(InAppProductList),
        [RemoteConfigKeys.InsufficientBalance] = typeof(InsufficientBalanceConfigModel),
        [RemoteConfigKeys.LevelModels] = typeof(List<UserLevelModel>),
        [RemoteConfigKeys.LuckyChestModel] = typeof(LuckyChestModel),
        [RemoteConfigKeys.MoreAppsModel] = typeof(MoreAppsModel),
        [RemoteConfigKeys.Rating] = typeof(RatingDataModel),
        [RemoteConfigKeys.RewardedPlayModel] = typeof(RewardedPlayModel),
        [RemoteConfigKeys.SpecialWheel] = typeof(WheelModel),
        [RemoteConfigKeys.StreakBarModel] = typeof(StreakBarModel),
        [RemoteConfigKeys.Tutorials] = typeof(TutorialsConfig),
    };

    private readonly HeadlessHost _host = new();

    public ConfigTests()
    {
        IAPManager.Init();
        // A minimal game with empty parts, whose own model is simply the rating.
        GameConfigs.Instance.Game = new GameDefinition
        {
            App = OrvelApp.Plinko,
            Title = new("GAME"),
            Emblem = "gem",
            Poster = static () => Picture.Named("gem"),
            Returns = static _ => [],
            Model = GameModel.Of<RatingDataModel>(RemoteConfigKeys.Rating),
            Build = () => { },
        };
    }

    /// <summary>
    /// Computed on each use, so it follows the data folder of the host that is running.
    /// </summary>
    private static string RemoteFile => Path.Combine(DataFolder.Path, "remote-config.json");

    /// <summary>The model class of every shipped value that isn't a plain text, number or flag.</summary>
    public static Dictionary<string, Type> ModelsOf(OrvelApp app)
    {
        // Works on a copy, because the entries of one app must not leak into the shared table and
        // so into the next app. Each booster property needs a key constant of the same name;
        // without it the lookup gives null and this throws.
        Dictionary<string, Type> models = new(s_models);
        // Boosters are found by their base class, so new ones needn't be listed here.
        foreach (PropertyInfo booster in typeof(GameConfigs).GetProperties().Where(static property =>
            property.PropertyType.IsAssignableTo(typeof(PlayCountFeatureModel)) || property.PropertyType.IsAssignableTo(typeof(TimedFeatureModel))))
            models[(string)typeof(RemoteConfigKeys).GetField(booster.Name)!.GetValue(null)!] = booster.PropertyType;
        // An app without a game start adds nothing. For the others the game's own model comes last
        // and wins if a key occurs twice.
        foreach (GameModel model in GameStart.Find(app) is { } game ? game.MoreModels.Append(game.Model) : [])
            models[model.Key] = model.Type;
        return models;
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void EveryShippedValueHasItsKeyAndFillsItsModel()
    {
        // Collects the key constants by reflection, so a new constant counts without being listed
        // here. The cast requires that each public static field holds a text.
        HashSet<string> keys = [.. typeof(RemoteConfigKeys).GetFields(BindingFlags.Public | BindingFlags.Static).Select(key => (string)key.GetValue(null)!)];
        // A member in the JSON that the class doesn't have now throws, which brings a misspelt
        // name to light instead of silently leaving a default.
        JsonSerializer strict = JsonSerializer.Create(new JsonSerializerSettings { MissingMemberHandling = MissingMemberHandling.Error });
        foreach (OrvelApp app in Enum.GetValues<OrvelApp>())
        {
            Dictionary<string, Type> models = ModelsOf(app);
            foreach ((string key, JToken value) in RemoteConfigSettings.ReadDefaults(app))
            {
                Assert.True(keys.Contains(key) || models.ContainsKey(key), $"Nobody reads \"{key}\" of {app}.");
                // A plain text, number or flag has no class to fill, so its key is all there is to
                // check.
                if (value is not JContainer)
                    continue;
                Assert.True(models.TryGetValue(key, out Type? model), $"\"{key}\" has no model.");
                ModelCheck.Run(value.ToObject(model!, strict));
            }
        }
    }

    [Theory]
    [InlineData(OrvelApp.VideoPoker, RemoteConfigKeys.GameMachineModel, "segments[0].boards[0].risks[0].combos[1]", "probability", -1)]
    [InlineData(OrvelApp.Plinko, RemoteConfigKeys.EndlessChainModel, "$", "duration_ms", null)]
    public void AModelThatWouldPlayForEverIsRefused(OrvelApp app, string key, string place, string field, int? value)
    {
        JToken model = RemoteConfigSettings.ReadDefaults(app)[key];
        // The place is a JSON path, and $ is the model itself. One field of an otherwise shipped
        // model is spoiled, so the refusal can only come from that field.
        model.SelectToken(place)![field] = value;
        string refusal = Assert.Throws<InvalidDataException>(() => ModelCheck.Run(model.ToObject(ModelsOf(app)[key]))).Message;
        // The message must name the place, or whoever edits a large model couldn't find the bad
        // value.
        Assert.Contains(place, refusal);
    }

    [Theory]
    [InlineData(OrvelApp.VideoPoker, RemoteConfigKeys.GameMachineModel, "$", """{ "decision_type": 2, "deck_count": -1, "bets": [50, 10, 20] }""")]
    [InlineData(OrvelApp.SicBo, RemoteConfigKeys.GameMachineModel, "segments[0]", """{ "free_bet_count": -1 }""")]
    [InlineData(OrvelApp.HiLo, RemoteConfigKeys.HiloModel, "segments[0].boards[0].risks[0]", """{ "multiplier_factor": 0.5 }""")]
    [InlineData(OrvelApp.Zanthel, RemoteConfigKeys.GameMachineModel, "$", """{ "max_probability": 0 }""")]
    [InlineData(
        OrvelApp.Zanthel, RemoteConfigKeys.GameMachineModel,
        "segments[0].boards[0].models_by_risk[0].chance_items[0].lane_options[0]", """{ "multiplier": 0.5 }""")]
    [InlineData(OrvelApp.Rivar, RemoteConfigKeys.TwistModel, "segments[0].boards[0].risks[0].rings[0].steps[0]", """{ "value": 0 }""")]
    [InlineData(OrvelApp.Plinko, RemoteConfigKeys.Tutorials, "tutorials_data[0]", """{ "properties": { "play_count": -1, "other": null } }""")]
    [InlineData(OrvelApp.Plinko, RemoteConfigKeys.LevelModels, "[0]", """{ "ad_multiplier": -1 }""")]
    public void AnUnusualModelThatCanBePlayedIsAccepted(OrvelApp app, string key, string place, string changes)
    {
        JToken model = RemoteConfigSettings.ReadDefaults(app)[key];
        // Only the named members are replaced or added; the rest stays as shipped. In the first
        // row the bets may thus be out of order and the deck count negative without a refusal.
        foreach (JProperty change in JObject.Parse(changes).Properties())
            model.SelectToken(place)![change.Name] = change.Value;
        ModelCheck.Run(model.ToObject(ModelsOf(app)[key]));
    }

    /// <summary>
    /// The daily reward gets -2 because -1 is its regular value before any day is claimed.
    /// </summary>
    [Fact]
    public void ASavedCountIsNeverNegative() => Assert.All(
        new JsonModel[] { new BonusUsage(0, 0, -1, 0), new RewardedPlayUsage(0, -1, 0), new EndlessChainUsage(-2, 0, 0), new DailyRewardUsage(-2, 0) },
        static saved => Assert.Throws<InvalidDataException>(() => ModelCheck.Run(saved)));

    [Fact]
    public void TheFileOfThePlayerChangesTheRunningConfigurationAndABrokenOneDoesNot()
    {
        int changes = 0;
        Load();
        // The fallback given is 0, so 1000 shows that the shipped value was found.
        Assert.Equal(1000, RemoteConfigManager.GetConfig(RemoteConfigKeys.StartingGem, 0));
        Assert.True(RemoteConfigManager.IsSynced.IsCompletedSuccessfully);
        // Subscribed after the first load, so only the fetch below is counted.
        RemoteConfigManager.OnConfigChanged += (_, _) => changes++;

        // Four cases in one text: a plain number, a model written as JSON inside a text, a text
        // that is no model, and an empty text.
        File.WriteAllText(RemoteFile, """{"starting_chip":5,"rating":"{\"ys\":2}","fortune_wheel":"no wheel","auto_lb":""}""");
        Run(RemoteConfigManager.ForceFetchAsync());
        Run(GameConfigs.Instance.Load(true));
        // One fetch gives one change event, however many values it brings.
        Assert.Equal((1, 5, 2), (changes, RemoteConfigManager.GetConfig(RemoteConfigKeys.StartingGem, 0), GameConfigs.Instance.Rating.MinRating));
        // The wheel that can't be read leaves the eight shipped items in force, whereas the empty
        // text for the popups really empties their list.
        Assert.Equal(8, GameConfigs.Instance.FortuneWheel.Items.Count);
        Assert.Empty(GameConfigs.Instance.AutoLB!);

        File.WriteAllText(RemoteFile, "{");
        // A file that can't be parsed makes the fetch report false, and the 5 from the last good
        // one stays in use.
        Assert.False(Run(RemoteConfigManager.ForceFetchAsync()));
        Assert.Equal(5, RemoteConfigManager.GetConfig(RemoteConfigKeys.StartingGem, 0));
    }

    [Fact]
    public void WhoWaitsForTheSynchronisationBeforeItHasBegunGetsTheValueAndNotHisDefault()
    {
        // Asked before anything was started. The task has to wait for the synchronisation and then
        // give the shipped 250; ending early would give -1.
        Task<int> asked = RemoteConfigManager.GetConfigAsync(RemoteConfigKeys.MainMenuRewardedVideoReward, defaultVal: -1);
        Load();
        Assert.Equal(250, Run(asked));
    }

    [Fact]
    public void APopupOfAnUnknownKindIsLeftOutAndOneThatWasLastShownInTheFutureIsDue()
    {
        // The first entry has an unknown type and the second an unknown reason, so two of the four
        // remain.
        File.WriteAllText(RemoteFile, """{"auto_lb":[{"reason":1,"type":7},{"reason":99},{"reason":6,"type":1,"interval":5},{"reason":2,"type":0}]}""");
        // The first stored entry is unreadable and must not spoil those after it. The others were
        // last shown at 400 and at the largest long, both later than the time asked about below.
        PrefsUtils.SetValue(
            PrefsKeys.AutoLBUser,
            """[{"reason":"x"},{"reason":6,"type":1,"lastShownTime":400},{"reason":2,"type":0,"lastShownTime":9223372036854775807}]""");
        Load();
        List<AutoPopupUserData> popups = GameConfigs.Instance.AutoLB!;
        // At time 3 both were shown in the future, as after a clock was set back. Waiting for that
        // time could last for ever, so they count as due.
        Assert.Equal([(AutoLBReason.LevelUp, true), (AutoLBReason.RemoveAds, true)], popups.Select(popup => (popup.Reason, popup.IsReady(3))));
        // At 401 the time is plausible again: only 1 of the interval of 5 has passed since 400, so
        // it isn't due.
        Assert.False(popups[0].IsReady(401));
    }

    [Fact]
    public void PopupsKeepWhenTheyWereLastShownAsLongAsTheirScheduleIsOfTheSameKind()
    {
        // Saving before a load has no popups to store and must not leave an entry behind.
        GameConfigs.Instance.Save();
        Assert.False(PrefsUtils.HasKey(PrefsKeys.AutoLBUser));
        // Reason 12 occurs twice, and the first entry with 7 counts. Reason 13 is stored with
        // another type than its schedule has now, so its time of 8 is dropped and it starts from
        // 0.
        PrefsUtils.SetValue(
            PrefsKeys.AutoLBUser,
            """[{"reason":12,"type":1,"lastShownTime":7},{"reason":12,"type":1,"lastShownTime":9},{"reason":13,"type":0,"lastShownTime":8}]""");
        Load();
        Assert.Equal(7, GameConfigs.Instance.AutoLB!.Single(popup => popup.Reason == AutoLBReason.CharacterSelection).LastShown);
        Assert.Equal(0, GameConfigs.Instance.AutoLB!.Single(popup => popup.Reason == AutoLBReason.Tutorial).LastShown);
    }

    [Theory]
    [InlineData("[{", null)]
    [InlineData("[null]", """{"auto_lb":"[{"}""")]
    public void PopupsComeWhateverIsBrokenAndANewConfigurationDoesNotBringThoseOfThisRunBack(string stored, string? remote)
    {
        // One row has stored text that breaks off, the other a list with a null in it and a broken
        // popup list in the player's file as well.
        PrefsUtils.SetValue(PrefsKeys.AutoLBUser, stored);
        if (remote != null)
            File.WriteAllText(RemoteFile, remote);
        Load();
        GameConfigs.Instance.AutoLB!.Single(popup => popup.Reason == AutoLBReason.Tutorial).Showed(42);
        // The time 42 is known only to the running game. A reload that took its popups from the
        // stored text again would lose it and show the popup a second time.
        Run(GameConfigs.Instance.ReloadFromRemote());
        Assert.Equal(42, GameConfigs.Instance.AutoLB!.Single(popup => popup.Reason == AutoLBReason.Tutorial).LastShown);
    }

    [Theory]
    [InlineData(1, 5)]
    [InlineData(2, 1000)]
    public void OnABrokenFileTheLastGoodValuesHoldUnlessTheyAreOfAnotherVersionAndThreeTriesEndTheWait(int version, int gems)
    {
        File.WriteAllText(RemoteFile, """{"starting_chip":5}""");
        // A separate service fetches the good file, so its values are stored while the manager
        // itself is still untouched.
        Run(new RemoteConfigService().FetchAsync(TimeSpan.Zero));
        PrefsUtils.Store.SetInt(RemoteConfigFirebase.FirebaseRemoteConfigVersionKey, 1);
        // The stored values are marked as version 1 just above. Only the row where this is 1 may
        // use them and gets 5; the row with 2 falls back on the shipped 1000.
        RemoteConfigSettings.Instance.Version = version;
        File.WriteAllText(RemoteFile, "{");
        List<string> logged = [];
        Log.Written += entry => logged.Add(entry.Text);
        Load();
        // The game's configuration is ready almost at once and doesn't wait for the repeated
        // tries.
        Assert.InRange(Time.Real, 0, 0.2);
        Run(RemoteConfigManager.IsSynced);
        // Only here do the tries run out. The wait ends even though no fetch succeeded, so nobody
        // who awaits it hangs.
        Assert.InRange(Time.Real, 17.5, 18);
        // One entry in the log for all the tries together, and it names the file to look at.
        Assert.Contains(RemoteFile, Assert.Single(logged));
        Assert.Equal(gems, RemoteConfigManager.GetConfig(RemoteConfigKeys.StartingGem, 0));

        // A missing file isn't an error: the fetch succeeds, the shipped value is back, and the
        // stored version becomes the current one.
        File.Delete(RemoteFile);
        Assert.True(Run(RemoteConfigManager.ForceFetchAsync()));
        Assert.Equal(1000, RemoteConfigManager.GetConfig(RemoteConfigKeys.StartingGem, 0));
        Assert.Equal(version, PrefsUtils.Store.GetInt(RemoteConfigFirebase.FirebaseRemoteConfigVersionKey));
    }

    /// <summary>
    /// The synchronisation is started but not awaited, since with a broken file it takes many
    /// seconds. Only the game's configuration is waited for.
    /// </summary>
    private void Load()
    {
        RemoteConfigManager.InitializeAsync().Forget();
        Run(GameConfigs.Instance.Load(false));
    }

    private void Run(Task task)
    {
        _host.StepUntil(() => task.IsCompleted);
        // Throws the task's own exception if it failed, not wrapped in an AggregateException.
        task.GetAwaiter().GetResult();
    }

    private T Run<T>(Task<T> task)
    {
        // The cast picks the overload above; without it this method would call itself without end.
        // Afterwards the task has ended, so reading Result doesn't block.
        Run((Task)task);
        return task.Result;
    }
}
