// How the root of the game starts everything in a fixed order, and the services that it owns: the one part of it that knows every layer.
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

/// <summary>
/// Only the account and the main menu are needed to play. Whatever else fails at the start is logged and left out, and what
/// may take long is started without waiting for it.
/// </summary>
public sealed partial class GameManager
{
    private const double CloudDelay = 1, AdSettingsDelay = 5;

    public AuthenticationManager AuthManager { get; } = new();
    public LeaderboardManager LeaderboardManager { get; } = new();
    public ReVeduduHelper ReveduduHelper { get; } = new();

    /// <summary>The sign-in of the start has ended, well or not.</summary>
    public bool HasTriedToSignIn { get; private set; }

    // A page of the gallery shows a single part of the game, on the same account.
    private static bool HasMenus => ServiceManager.TryGet<IMenuService>(out _);

    protected override void OnCreated()
    {
        base.OnCreated();
        TimerManager.Instance.IsPlayerAway = static () => OrvelBehaviour.IsPlayerAway;
        if (HasMenus)
            MenuManager.Service.InitializeAsync(Lifetime).Forget("the first menu");
    }

    protected override void OnStart() => StartAsync().Forget("the start");

    protected override void OnDestroyed()
    {
        ReveduduHelper.Dispose();
        LeaderboardManager.Dispose();
        Account.Dispose();
    }

    // Nothing is saved over what couldn't be opened, so the player can put it right and start again.
    private async Task StartAsync()
    {
        try
        {
            await InitializeAsync();
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Scene.Find<Boot>()?.Tell(Text("BOOT.FAILED", Runtime.Current.Settings.DataFolder));
            throw;
        }
    }

    private async Task InitializeAsync()
    {
        await Frame.Next(Lifetime);
        StandIns.Follow();
        Guard.Run(static () => AnalyticFactory.Instance.Touch(), "analytics");
        NativeUtilsFactory.Instance.Touch();
        DateTime version = RemoteConfigService.Current.Version;
        RemoteConfigManager.InitializeAsync().Forget("the remote configuration");
        Configs.Loaded += () => NativeUtilsFactory.UseNativeDialog = Configs.Rating.UseNativeDialog;
        Guard.Run(StartPurchases, "the purchases");
        Guard.Run(StartAchievements, "the achievements");
        if (HasMenus)
            Guard.Run(() => (MenuManager.Service.GetMenu(MenuType.Main) as BaseMainMenuWithoutType)?.LoadMachineData(), "the machine's data");
        await Task.WhenAll(Account.InitializeAccountAsync(), Account.InitializeInventoryAsync(), LogFailure(Configs.Load(false), "loading the configuration"));
        IsDataLoaded = true;
        AccountReports.Follow(Account);
        Guard.Run(StartCities, "the cities");
        FollowRemoteConfigAsync(version).Forget("the changes of the configuration");
        Account.TryClaimFirstSessionReward();
        Guard.Run(ReveduduHelper.Enable, "the ads");
        Guard.Run(static () => new AnalyticHelper(), "the reports");
        Guard.Run(static () => PushNotificationHelper.Instance.Touch(), "push messages");
        if (HasMenus)
            MenuManager.Navigate(MenuType.Main);
        ConnectAsync().Forget("the way to the cloud");
    }

    // The menu comes first: nobody waits for the cloud, and the ads come last.
    private async Task ConnectAsync()
    {
        await Frame.Delay(CloudDelay, Lifetime);
        InitializeCloudServicesAsync().Forget("the way to the cloud");
        await Frame.Delay(AdSettingsDelay, Lifetime);
        ReveduduHelper.LoadAdSettingsAsync().Forget("the settings of the ads");
    }

    private async Task InitializeCloudServicesAsync()
    {
        await LogFailure(AuthManager.LoginAsync(Account.IsPlayGamesLinked ? AuthenticationType.Google : AuthenticationType.Guest), "the sign-in");
        HasTriedToSignIn = true;
        // Each has enough to do for a frame: the player has begun his first round by now.
        await Frame.Next();
        // The store doesn't wait for the boards, which wait for the remote configuration.
        LeaderboardManager.InitializeAsync().Forget("the leaderboards");
        await Frame.Next();
        IAPManager.Instance.Load(false);
        if (!Account.IsPlayGamesLinked)
            AuthManager.LinkAccountAsync(AuthenticationType.Google, true).Forget("the link to the games service");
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

    // From the version on that was there before the first fetch: what changes meanwhile is only loaded once more.
    private async Task FollowRemoteConfigAsync(DateTime version)
    {
        bool hasChanged = true;
        while (true)
        {
            if (hasChanged)
                await LogFailure(Configs.ReloadFromRemote(), "loading the changed configuration");
            version = await RemoteConfigService.Current.WaitForOther(version, Lifetime);
            hasChanged = await RemoteConfigManager.ForceFetchAsync();
        }
    }
}
