// Starts all services in a fixed order.
using Orvel.App.Cities;
using Orvel.App.NativeTools;
using Orvel.Platform;
using Orvel.Play;
using Orvel.Services;
using Orvel.Services.Achievements;
using Orvel.Services.Ads;
using Orvel.Services.Analytics;
using Orvel.Services.Auth;
using Orvel.Services.Leaderboards;
using Orvel.Services.Notifications;
using Orvel.Services.Purchases;
using Orvel.Ui;
using Orvel.Ui.Shell;

namespace Orvel.App;

/// <summary>Starts the services. The game opens even if some fail, but not without the saved data.</summary>
public sealed partial class GameManager
{
    // Seconds.
    private const double CloudDelay = 1;
    private const double AdSettingsDelay = 5;

    public AuthenticationManager AuthManager { get; } = new();
    public LeaderboardManager LeaderboardManager { get; } = new();
    public ReVeduduHelper ReveduduHelper { get; } = new();

    /// <summary>True once the first sign-in attempt has ended, successful or not.</summary>
    public bool HasTriedToSignIn { get; private set; }

    // False on pages of the developers' gallery, which show single parts of the game without its menus.
    private static bool HasMenus => ServiceManager.TryGet<IMenuService>(out _);

    protected override void OnCreated()
    {
        base.OnCreated();
        TimerManager.Instance.IsPlayerAway = static () => OrvelBehaviour.IsPlayerAway;
        if (HasMenus)
            MenuManager.Service.InitializeAsync(Lifetime).Forget("opening the first menu");
    }

    protected override void OnStart() => StartAsync().Forget("starting the game");

    protected override void OnDestroyed()
    {
        ReveduduHelper.Dispose();
        LeaderboardManager.Dispose();
        Account.Dispose();
    }

    // Starts the services; if that fails, shows a notice with the folder of the saved game.
    private async Task StartAsync()
    {
        try
        {
            await InitializeAsync();
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Scene.Find<Boot>()?.ShowNotice(Text("BOOT.FAILED", Runtime.Current.Settings.DataFolder));
            throw;
        }
    }

    private async Task InitializeAsync()
    {
        await Frame.Next(Lifetime);
        StandIns.Follow();
        Guard.Run(static () => AnalyticFactory.Instance.Touch(), "starting analytics");
        NativeUtilsFactory.Instance.Touch();
        // Read the version before the first fetch, or a change during the start would be missed.
        DateTime version = RemoteConfigService.Current.Version;
        RemoteConfigManager.InitializeAsync().Forget("loading the remote configuration");
        Configs.Loaded += () => NativeUtilsFactory.UseNativeDialog = Configs.Rating.UseNativeDialog;
        Guard.Run(StartPurchases, "starting purchases");
        Guard.Run(StartAchievements, "starting achievements");
        if (HasMenus)
            Guard.Run(() => (MenuManager.Service.GetMenu(MenuType.Main) as BaseMainMenuWithoutType)?.LoadMachineData(), "loading the game's data");
        await Task.WhenAll(
            Account.InitializeAccountAsync(),
            Account.InitializeInventoryAsync(),
            LogFailure(Configs.Load(cleanCache: false), "loading the configuration"));
        IsDataLoaded = true;
        AccountReports.Start(Account);
        Guard.Run(StartCities, "starting the cities");
        FollowRemoteConfigAsync(version).Forget("following changes of the remote configuration");
        Account.TryClaimFirstSessionReward();
        Guard.Run(ReveduduHelper.Enable, "starting ads");
        Guard.Run(static () => new AnalyticHelper(), "starting analytics reports");
        Guard.Run(static () => PushNotificationHelper.Instance.Touch(), "starting push notifications");
        if (HasMenus)
            MenuManager.Navigate(MenuType.Main);
        ConnectAsync().Forget("connecting to the cloud");
    }

    // Connects the online services in the background, after the main menu has opened.
    private async Task ConnectAsync()
    {
        await Frame.Delay(CloudDelay, Lifetime);
        InitializeCloudServicesAsync().Forget("connecting to the cloud");
        await Frame.Delay(AdSettingsDelay, Lifetime);
        ReveduduHelper.LoadAdSettingsAsync().Forget("loading the ad settings");
    }

    private async Task InitializeCloudServicesAsync()
    {
        AuthenticationType type = Account.IsPlayGamesLinked ? AuthenticationType.Google : AuthenticationType.Guest;
        await LogFailure(AuthManager.LoginAsync(type), "signing in");
        HasTriedToSignIn = true;
        // Start only one service per frame, so that the player's first round doesn't drop frames.
        await Frame.Next();
        // Don't await the leaderboards: they wait for the remote configuration, which would delay the store.
        LeaderboardManager.InitializeAsync().Forget("loading the leaderboards");
        await Frame.Next();
        IAPManager.Instance.Load(useForce: false);
        if (!Account.IsPlayGamesLinked)
            AuthManager.LinkAccountAsync(AuthenticationType.Google, isSilent: true).Forget("linking the account to the games service");
    }

    private static async Task LogFailure(Task task, string name)
    {
        try
        {
            await task;
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Exception(error, name);
        }
    }

    private void StartPurchases()
    {
        IAPManager.Init();
        IAPManager.Instance.OnPurchaseCompleteEvent += Account.OnPurchaseComplete;
    }

    private static void StartAchievements()
    {
        AchievementService.Instance.RegisterAgentFactory(new AchievementAgentFactory());
        AchievementsPanel.Connect();
        Scene.Root.Add(new SceneObject("AchievementHelper") { Components = { new AchievementHelper() } });
    }

    private void StartCities()
    {
        _cityService = new CityService();
        _cityService.Initialize();
    }

    // Reloads the configuration now, and again each time its remote version changes.
    private async Task FollowRemoteConfigAsync(DateTime version)
    {
        bool hasChanged = true;
        while (true)
        {
            if (hasChanged)
                await LogFailure(Configs.ReloadFromRemote(), "loading the changed configuration");
            version = await RemoteConfigService.Current.WaitForChange(version, Lifetime);
            hasChanged = await RemoteConfigManager.ForceFetchAsync();
        }
    }
}
