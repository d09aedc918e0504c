// The game's settings: those from the remote configuration, and those fixed in this build.
using System.Collections.Concurrent;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Orvel.App.Models;

namespace Orvel.App;

public enum StoreType { AmazonStore = 1, AppleStore = 8, GooglePlay = 11, FacebookStore = 17, WindowsStore = 20, AppGallery = 21 }

[ScriptablePath("", "GameConfigs")]
[JsonObject(MemberSerialization.OptIn)]
public sealed class GameConfigs : ScriptableSingletonRuntime<GameConfigs>
{
    // Seconds.
    private const double LongestWaitForRemote = 3;

    private readonly ConcurrentDictionary<Type, object> _moreModels = [];
    [JsonProperty("remote_asset_url")] private string? _remoteAssetUrl;
    private string? _lastMachineJson;

    public event Action? Loaded;

    public static string Version { get; } = typeof(GameConfigs).Assembly.GetName().Version?.ToString(3) ?? "";

    /// <summary>Base address of pictures that aren't shipped with the game, without a trailing slash.</summary>
    public static string RemoteAssetUrl
    {
        get => Instance._remoteAssetUrl?.TrimEnd('/') ?? "";
        set => Instance._remoteAssetUrl = string.IsNullOrEmpty(value) ? Instance._remoteAssetUrl : value;
    }

    /// <summary>The mini-game that is running; the settings file names the one that opens by default.</summary>
    [JsonProperty("orvel_app")] public OrvelApp OrvelApp { get; set; }

    [JsonProperty("store")] public StoreType Store { get; private set; } = StoreType.GooglePlay;

    [JsonProperty("adjust")] public AdjustBuildConfigs Adjust { get; private set; } = new();

    public GameDefinition? Game { get; set; }

    /// <summary>The running game's own configuration model, of the type that its GameDefinition names.</summary>
    public object? MachineModel { get; private set; }

    public List<AutoPopupUserData>? AutoLB { get; private set; }
    public int BallDropExperience { get; set; }
    public long BoardFeaturesResetIntervalMs { get; set; } = long.MaxValue;
    public string DownloadAppUrl { get; set; } = "";
    public int MainMenuRewardedVideoReward { get; set; }
    public RatingDataModel Rating { get; set; } = new();
    public InsufficientBalanceConfigModel InsufficientBalance { get; set; } = new();
    public MoreAppsModel MoreAppsModel { get; set; } = new();
    public LuckyChestModel LuckyChest { get; set; } = new();
    public WheelModel FortuneWheel { get; set; } = new();
    public WheelModel? SpecialWheel { get; set; }
    public List<UserLevelModel> Levels { get; set; } = [];
    public InAppProductList ProductList { get; set; } = new();
    public EndlessChainModel EndlessChainModel { get; set; } = new();
    public DailyRewardModel DailyRewardModel { get; set; } = new();
    public TutorialsConfig TutorialsConfig { get; set; } = new();
    public int Character { get; set; }
    public bool IsRewardedLockClickable { get; set; }
    public int ControlGroupDesign { get; set; }
    public AutoPopupPlayCountFeatureModel RemoveCupModel { get; set; } = new();
    public AutoPopupPlayCountFeatureModel MultiSelectModel { get; set; } = new();
    public StreakBarModel StreakBarModel { get; set; } = new();
    public SkinProgressionModel SkinProgression { get; set; } = new();
    public CityListModel CityList { get; set; } = new();
    public RoundFeatureModel SwapCardModel { get; set; } = new();

    public List<ProductItem> MainMenuRewardedVideoRewardAsProduct => [new ProductItem(ProductType.Gem, MainMenuRewardedVideoReward)];

    /// <summary>Returns a configuration model listed in the running game's <see cref="GameDefinition.MoreModels"/>.</summary>
    public T Get<T>() where T : class, new() => _moreModels.GetValueOrDefault(typeof(T)) as T ?? new T();

    /// <summary>Returns the class and key of <see cref="MachineModel"/>, the running game's own configuration.</summary>
    public GameModel GetMachine() =>
        Game?.Model ?? throw new InvalidOperationException($"Unknown app type for initialize data model: {OrvelApp}");

    /// <summary>Reloads all configuration models; any that can't be read keep their current values.</summary>
    /// <param name="cleanCache">Forgets the loaded values afterwards, so that the next load always raises MachineConfigChangedEvent.</param>
    public async Task Load(bool cleanCache)
    {
        using (var ended = new CancellationTokenSource())
        {
            await Task.WhenAny(RemoteConfigManager.Activated, Frame.Delay(LongestWaitForRemote, ended.Token));
            ended.Cancel();
        }
        // Save when each automatic popup was last shown, to restore it after reloading the configuration.
        Save();
        string? storedPopups = PrefsUtils.GetValue(PrefsKeys.AutoLBUser, "");
        Task<bool> gameModels = Frame.Run(ReadGameModels);
        await Task.WhenAll(Frame.Run(() => ReadModels(storedPopups)), gameModels);
        Guard.Run(FortuneWheel.UpdateIndex, "loading the fortune wheel");
        Guard.Run(() => SpecialWheel?.UpdateIndex(), "loading the special wheel");
        Loaded.FireEventInTryCatch();
        if (gameModels.Result)
            new MachineConfigChangedEvent().Raise();
        if (cleanCache)
            _lastMachineJson = null;
    }

    /// <summary>Reloads all models after the remote configuration has been fetched.</summary>
    public async Task ReloadFromRemote()
    {
        await RemoteConfigManager.IsSynced;
        // Wait until no ad is showing, so the offered reward can't change while the player watches.
        await Frame.Until(static () => !Time.Frozen);
        await Load(cleanCache: true);
        new RemoteConfigSyncedEvent().Raise();
    }

    /// <summary>Saves the time when each automatic popup was last shown. All other values come from the configuration.</summary>
    public void Save()
    {
        if (AutoLB != null)
            PrefsUtils.SetValue(PrefsKeys.AutoLBUser, ObjectUtils.ToJson(AutoLB));
    }

    /// <summary>Loads the automatic popups ("auto_lb"), with the saved time when each was last shown.</summary>
    public void RefreshAutoLB(string? jsonResult)
    {
        // Clone the list, because its entries are modified below and the original is cached.
        List<AutoPopupUserData> popups = SerializationUtils.DeepClone(RemoteConfigManager.GetConfig<List<AutoPopupUserData>>(RemoteConfigKeys.AutoLB, []));
        // Remove unknown popups: the remote configuration may be for a newer version.
        if (popups.RemoveAll(static popup => !Enum.IsDefined(popup.Reason) || !Enum.IsDefined(popup.Type)) > 0)
            Log.Warning($"Ignored entries of \"{RemoteConfigKeys.AutoLB}\" with an unknown reason or type.");
        Guard.Run(() => TakeLastShown(popups, jsonResult), "reading the saved popup schedule");
        AutoLB = popups;
    }

    private static void TakeLastShown(List<AutoPopupUserData> popups, string? storedJson)
    {
        List<AutoPopupUserData> stored = [];
        foreach (JObject entry in ObjectUtils.FromJson<JArray>(storedJson ?? "", []).OfType<JObject>())
            Guard.Run(() => stored.Add(entry.ToObject<AutoPopupUserData>()!), "reading the saved popup schedule");
        foreach (AutoPopupUserData popup in popups)
        {
            if (stored.Find(entry => entry.Reason == popup.Reason) is { } last)
                popup.OverrideData(last);
        }
    }

    private static void Read<T>(string key, T missing, Action<T> set) =>
        Guard.Run(() => set(RemoteConfigManager.GetConfig(key, missing)), $"reading the configuration \"{key}\"");

    private void ReadModels(string? storedPopups)
    {
        Guard.Run(() => RefreshAutoLB(storedPopups), "loading the popup schedule");
        Read(RemoteConfigKeys.BallDropExperience, 0, value => BallDropExperience = value);
        Read(RemoteConfigKeys.BoardFeaturesResetInterval, long.MaxValue, value => BoardFeaturesResetIntervalMs = value);
        Read(RemoteConfigKeys.DownloadAppUrl, "", value => DownloadAppUrl = value);
        Read(RemoteConfigKeys.MainMenuRewardedVideoReward, 0, value => MainMenuRewardedVideoReward = value);
        Read(RemoteConfigKeys.Rating, new RatingDataModel(), value => Rating = value);
        Read(RemoteConfigKeys.InsufficientBalance, new InsufficientBalanceConfigModel(), value => InsufficientBalance = value);
        Read(RemoteConfigKeys.MoreAppsModel, new MoreAppsModel(), value => MoreAppsModel = value);
        Read(RemoteConfigKeys.LuckyChestModel, new LuckyChestModel(), value => LuckyChest = value);
        Read(RemoteConfigKeys.FortuneWheel, new WheelModel(), value => FortuneWheel = value);
        Read<WheelModel?>(RemoteConfigKeys.SpecialWheel, missing: null, value => SpecialWheel = value);
        Read(RemoteConfigKeys.LevelModels, new List<UserLevelModel>(), value => Levels = value);
        Read(RemoteConfigKeys.IapProducts, new InAppProductList(), value => ProductList = value);
        Read(RemoteConfigKeys.EndlessChainModel, new EndlessChainModel(), value => EndlessChainModel = value);
        Read(RemoteConfigKeys.DailyRewardModel, new DailyRewardModel(), value => DailyRewardModel = value);
        Read(RemoteConfigKeys.Tutorials, new TutorialsConfig(), value => TutorialsConfig = value);
        Read(RemoteConfigKeys.Character, 0, value => Character = value);
        Read(RemoteConfigKeys.RewardedLockClickable, missing: false, value => IsRewardedLockClickable = value);
        Read(RemoteConfigKeys.ControlGroupDesign, 0, value => ControlGroupDesign = value);
        Read(RemoteConfigKeys.RemoveCupModel, new AutoPopupPlayCountFeatureModel(), value => RemoveCupModel = value);
        Read(RemoteConfigKeys.MultiSelectModel, new AutoPopupPlayCountFeatureModel(), value => MultiSelectModel = value);
        Read(RemoteConfigKeys.StreakBarModel, new StreakBarModel(), value => StreakBarModel = value);
        Read(RemoteConfigKeys.SkinProgressionModel, new SkinProgressionModel(), value => SkinProgression = value);
        Read(RemoteConfigKeys.CityListModel, new CityListModel(), value => CityList = value);
        Read(RemoteConfigKeys.SwapCardModel, new RoundFeatureModel(), value => SwapCardModel = value);
    }

    // Reads the running game's configuration models, and returns whether the main one, MachineModel, has changed.
    private bool ReadGameModels()
    {
        foreach (GameModel more in Game?.MoreModels ?? [])
            Guard.Run(() => _moreModels[more.Type] = more.Read(), $"reading the configuration \"{more.Key}\"");
        object model = GetMachine().Read();
        string json = ObjectUtils.ToJson(model);
        if (json == _lastMachineJson)
            return false;
        _lastMachineJson = json;
        MachineModel = model;
        return true;
    }
}
