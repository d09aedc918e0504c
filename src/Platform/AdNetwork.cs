// Stands in for an ad network: serves sample ads, with the delays and failures that a test or a developer sets.
namespace Orvel.Platform;

public enum AdKind { Banner, Interstitial, Rewarded }

/// <summary>One ad, as the network describes it.</summary>
public sealed record SampleAd(AdKind Kind, string UnitId, string Placement = "")
{
    public string NetworkName => "Sample";
    public string CreativeId => "sample-" + Kind.ToString().ToLowerInvariant();

    /// <summary>In US dollars.</summary>
    public double Revenue => Kind == AdKind.Rewarded ? 0.01 : 0.002;
}

/// <summary>Shows sample ads to the player.</summary>
public interface IAdScreen
{
    /// <summary>Calls back once when the reward is earned, and once at the end, however the ad ends.</summary>
    void ShowFullScreen(SampleAd ad, Action rewarded, Action closed);

    void ShowBanner(SampleAd ad, Action clicked);

    void HideBanner();
}

public sealed class AdNetwork
{
    private readonly HashSet<AdKind> _ready = [];

    public static AdNetwork Current => Runtime.Get<AdNetwork>();

    public event Action<bool>? Started;
    public event Action<SampleAd>? Loaded, Displayed, Rewarded, Hidden, Paid, Clicked;
    public event Action<SampleAd, int>? LoadFailed, DisplayFailed;

    public IAdScreen? Screen { get; set; }

    /// <summary>Seconds of real time.</summary>
    public double StartTime { get; set; } = 0.2;

    public double LoadTime { get; set; } = 0.5;

    /// <summary>So many starts fail before one succeeds.</summary>
    public int FailingStarts { get; set; }

    /// <summary>Other than 0: loads or shows fail with this code.</summary>
    public int LoadError { get; set; }

    public int ShowError { get; set; }

    public bool IsStarted { get; private set; }

    public void Start() => StartAsync().Forget("the start of the ad network");

    public void Load(AdKind kind, string unitId) => LoadAsync(new SampleAd(kind, unitId)).Forget("the load of an ad");

    public bool IsReady(AdKind kind) => _ready.Contains(kind);

    public void Show(AdKind kind, string unitId, string placement)
    {
        var ad = new SampleAd(kind, unitId, placement);
        if (kind == AdKind.Banner)
        {
            Screen?.ShowBanner(ad, () => Clicked?.Invoke(ad));
            Paid?.Invoke(ad);
            return;
        }
        _ready.Remove(kind);
        if (ShowError != 0 || Screen == null)
        {
            DisplayFailed?.Invoke(ad, ShowError);
            return;
        }
        Screen.ShowFullScreen(ad, () => Rewarded?.Invoke(ad), () => Hidden?.Invoke(ad));
        Displayed?.Invoke(ad);
        Paid?.Invoke(ad);
    }

    public void HideBanner()
    {
        _ready.Remove(AdKind.Banner);
        Screen?.HideBanner();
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
        if (LoadError != 0)
        {
            LoadFailed?.Invoke(ad, LoadError);
            return;
        }
        _ready.Add(ad.Kind);
        Loaded?.Invoke(ad);
    }
}
