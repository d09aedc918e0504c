// Simulates an ad network with sample ads, delays and errors.
using Newtonsoft.Json;

namespace Orvel.Platform;

public enum AdKind { Banner, Interstitial, Rewarded }

/// <summary>Viewer of full-screen ads: the real player, or a simulated one who finishes or skips them instantly.</summary>
public enum AdViewer { Player, Watches, Skips }

public sealed record SampleAd(AdKind Kind, string? UnitId, string Placement = "")
{
    public string Format => Kind.ToString().ToUpperInvariant();
    public string NetworkName => "Sample";
    public string CreativeId => "sample-" + Kind.ToString().ToLowerInvariant();

    /// <summary>In US dollars.</summary>
    public double Revenue => Kind == AdKind.Rewarded ? 0.01 : 0.002;

    public string RevenuePrecision => "estimated";
}

public interface IAdScreen
{
    /// <summary>Shows a full-screen ad.</summary>
    /// <param name="rewarded">Call once if the player earns the reward.</param>
    /// <param name="closed">Call once at the end.</param>
    void ShowFullScreen(SampleAd ad, Action rewarded, Action closed);

    void ShowBanner(SampleAd ad, Action clicked);

    void HideBanner();
}

[JsonObject(MemberSerialization.OptIn)]
public sealed class AdNetwork
{
    private const int NoNetwork = -1009;

    private readonly HashSet<SampleAd> _ready = [];
    private SampleAd? _banner;

    public static AdNetwork Current => Runtime.Get<AdNetwork>();

    public event Action<bool>? Started;
    public event Action<SampleAd>? Loaded, Displayed, Rewarded, Hidden, Paid, Clicked;
    public event Action<SampleAd, int>? LoadFailed, DisplayFailed;

    public IAdScreen? Screen { get; set; }

    /// <summary>True if the player agreed to personalised ads.</summary>
    public bool HasUserConsent { get; set; }

    /// <summary>How long the simulated network takes to start, in seconds.</summary>
    [JsonProperty] public double StartTime { get; set; } = 0.2;

    /// <summary>How long the simulated network takes to load an ad, in seconds.</summary>
    [JsonProperty] public double LoadTime { get; set; } = 0.5;

    /// <summary>Seconds before the banner loads its next ad, or tries again after a failure.</summary>
    [JsonProperty] public double BannerRefreshTime { get; set; } = 30;

    /// <summary>How many attempts to start the simulated network fail before one succeeds.</summary>
    [JsonProperty] public int FailingStarts { get; set; }

    /// <summary>Simulates an error: if not 0, loading an ad fails with this code.</summary>
    [JsonProperty] public int LoadError { get; set; }

    /// <summary>Simulates an error: if not 0, showing an ad fails with this code.</summary>
    [JsonProperty] public int ShowError { get; set; }

    [JsonProperty] public AdViewer Viewer { get; set; }

    /// <summary>False if the player must answer a consent form before ads may be loaded.</summary>
    [JsonProperty] public bool CanRequestAds { get; set; } = true;

    /// <summary>Simulates an error: asking for the player's consent fails with this message.</summary>
    [JsonProperty] public string? ConsentError { get; set; }

    public bool IsStarted { get; private set; }

    public void Start(string?[] unitIds) => StartAsync().Forget("the start of the ad network");

    public void ShowDebugger() => Log.Info($"Ad network: {(IsStarted ? "started" : "not started")}, ready: {string.Join(", ", _ready)}");

    /// <summary>Simulates a consent check, and returns an error message or null for success.</summary>
    public async Task<string?> UpdateConsentAsync()
    {
        await Frame.Next();
        return ConsentError;
    }

    /// <summary>Shows no form: sample ads use no personal data, so there is nothing to agree to.</summary>
    public void ShowConsentForm() => CanRequestAds = true;

    #region Full-screen ads

    /// <summary>Keeps an ad ready from now on: loads the next one as soon as one is shown.</summary>
    public void Preload(SampleAd ad) => KeepReadyAsync(ad).Forget("the preload of an ad");

    public void Load(AdKind kind, string? unitId) => LoadAsync(new SampleAd(kind, unitId)).Forget("the load of an ad");

    public bool IsReady(AdKind kind, string? unitId) => _ready.Contains(new SampleAd(kind, unitId));

    public void Show(AdKind kind, string? unitId, string placement)
    {
        var ad = new SampleAd(kind, unitId, placement);
        _ready.Remove(new SampleAd(kind, unitId));
        if (ShowError != 0 || Screen == null)
        {
            DisplayFailed?.Invoke(ad, ShowError != 0 ? ShowError : -1);
            return;
        }
        if (Viewer == AdViewer.Player)
            Screen.ShowFullScreen(ad, () => Rewarded?.Invoke(ad), () => Hidden?.Invoke(ad));
        else
            Frame.Post(() => EndUnseen(ad));
        Displayed?.Invoke(ad);
        Paid?.Invoke(ad);
    }

    #endregion

    #region The banner

    public void CreateBanner(string? unitId)
    {
        _banner = new SampleAd(AdKind.Banner, unitId);
        RefreshBannerAsync(_banner).Forget("the load of a banner");
    }

    public void ShowBanner()
    {
        if (_banner is not { } banner)
            return;
        Screen?.ShowBanner(banner, () => Clicked?.Invoke(banner));
        Paid?.Invoke(banner);
    }

    public void DestroyBanner()
    {
        Screen?.HideBanner();
        _banner = null;
    }

    #endregion

    private void EndUnseen(SampleAd ad)
    {
        if (ad.Kind == AdKind.Rewarded && Viewer == AdViewer.Watches)
            Rewarded?.Invoke(ad);
        Hidden?.Invoke(ad);
    }

    private async Task StartAsync()
    {
        await Frame.DelayReal(StartTime);
        IsStarted = FailingStarts-- <= 0;
        Started?.Invoke(IsStarted);
    }

    private async Task LoadAsync(SampleAd ad)
    {
        await Frame.DelayReal(LoadTime);
        int error = Connectivity.IsReachable ? LoadError : NoNetwork;
        if (error != 0)
        {
            LoadFailed?.Invoke(ad, error);
            return;
        }
        _ready.Add(ad);
        Loaded?.Invoke(ad);
    }

    private async Task KeepReadyAsync(SampleAd ad)
    {
        while (true)
        {
            await LoadAsync(ad);
            await Frame.Next();
            await Frame.Until(() => !_ready.Contains(ad));
        }
    }

    private async Task RefreshBannerAsync(SampleAd banner)
    {
        while (ReferenceEquals(_banner, banner))
        {
            await LoadAsync(banner);
            await Frame.DelayReal(BannerRefreshTime);
        }
    }
}
