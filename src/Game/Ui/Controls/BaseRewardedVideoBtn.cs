// Loads and shows a rewarded video on tap; the button's owner grants the reward.
using Orvel.Services.Ads;
using Orvel.Services.Notifications;

namespace Orvel.Ui.Controls;

public class BaseRewardedVideoBtn : OrvelBehaviour
{
    private bool _isUserRequestedAd;

    public required AdPlaces AdPlace { get; init; }

    /// <summary>Shown while the player waits for the video.</summary>
    public SceneObject? LoadingObj { get; init; }

    /// <summary>Returns the reward on offer; if it changes while the video loads, the request is cancelled.</summary>
    public Func<object?> Offer { get; set; } = static () => null;

    /// <summary>What <see cref="Offer"/> returned when the player tapped; the offer can change while the video loads.</summary>
    public object? OfferWhenTapped { get; private set; }

    /// <summary>Raised when the video has been watched to the end.</summary>
    public Action<RewardedVideoShowCompleteArgs>? VideoCompleted { get; set; }

    /// <summary>Raised when the video can't be shown, is closed early, or is no longer offered, but not when loading fails.</summary>
    public Action<RewardedVideoShowCompleteArgs>? VideoFailed { get; set; }

    /// <summary>Raised when a requested video has loaded, or couldn't be loaded.</summary>
    public Action<RewardedVideoLoadCompleteArgs>? VideoLoadCompleted { get; set; }

    public Button RewardedVideoButton => field ??= Object.Require<Button>();

    public bool Interactable { set => RewardedVideoButton.Interactable = value; }

    /// <summary>True from the player's tap until the video has ended or failed.</summary>
    public bool AdRequestInProgress
    {
        get => _isUserRequestedAd;
        set
        {
            if (value && !_isUserRequestedAd)
                OfferWhenTapped = Offer();
            _isUserRequestedAd = value;
            IsShowing &= value;
            Interactable = !value;
            if (LoadingObj != null)
                LoadingObj.Active = value;
        }
    }

    /// <summary>True while the video is on screen, not while it loads.</summary>
    public bool IsShowing { get; private set; }

    protected static ReVedudu ReveduduInstance => ReVedudu.Instance;

    private string Place => AdPlace.ToString();

    // False if the offer has changed since the tap, or its menu is closing.
    private bool IsStillOffered => Equals(Offer(), OfferWhenTapped) && Object.FindAbove<BaseMenu>() is not { Object.Interactable: false };

    public virtual void OnWatchRewardClicked()
    {
        if (AdRequestInProgress)
            return;
        AdRequestInProgress = true;
        new RewardedVideoRequestedEvent(AdPlace).Raise();
        LoadOrShow();
    }

    protected override void OnCreated() => RewardedVideoButton.Clicked += OnWatchRewardClicked;

    protected override void OnActivated()
    {
        AdRequestInProgress = AdRequestInProgress && ReveduduInstance.IsLoadInProgress(Place);
        ListenWhileActive<RewardedVideoCompleteEvent>(OnRewardedVideoShowComplete);
        ReveduduInstance.OnRewardedVideoLoadCompleteEvent += OnRewardedVideoLoadComplete;
        ReveduduInstance.OnInit += LoadOrShow;
        LoadOrShow();
    }

    protected override void OnDeactivated()
    {
        AdRequestInProgress = false;
        ReveduduInstance.OnRewardedVideoLoadCompleteEvent -= OnRewardedVideoLoadComplete;
        ReveduduInstance.OnInit -= LoadOrShow;
    }

    protected override void OnUpdate() => CancelOutdatedRequest();

    protected virtual void OnRewardedVideoShowComplete(RewardedVideoCompleteEvent message)
    {
        if (!AdRequestInProgress || message.Args.Place != Place)
            return;
        // Another button's video couldn't start because ours is on screen: keep waiting for ours.
        if (IsShowing && message.Args.Status == StatusCode.FullScreenAdAlreadyOnScreen)
            return;
        AdRequestInProgress = false;
        if (message.Args.IsSuccess)
        {
            VideoCompleted?.Invoke(message.Args);
        }
        else
        {
            NotifyUnavailable(message.Args.Status);
            VideoFailed?.Invoke(message.Args);
        }
        LoadOrShow();
    }

    // Cancels the request if its offer is no longer valid, so that the player doesn't watch for nothing.
    private void CancelOutdatedRequest()
    {
        if (!AdRequestInProgress || IsShowing || IsStillOffered)
            return;
        AdRequestInProgress = false;
        VideoFailed?.Invoke(new RewardedVideoShowCompleteArgs(StatusCode.AdNotLoadedYetForShowing, Place));
    }

    private void NotifyUnavailable(StatusCode status)
    {
        long secondsLeft = (ReveduduInstance.GetRemainingCooldown(Place) + 999) / 1000;
        (string key, object detail) = status switch
        {
            StatusCode.UserSkipped => ("SHOW_AD.SKIPPED", (int)status),
            StatusCode.AdPlaceCooldownNotReady => ("SHOW_AD.RESTING", (object)$"{secondsLeft / 60}:{secondsLeft % 60:00}"),
            _ => ("SHOW_AD.UNAVAILABLE", (int)status),
        };
        InGameNotification.AddWithLocalizationUnique(key, NotificationIconType.Regular, detail);
    }

    // Shows or loads the requested video; without a request, preloads the next one.
    private void LoadOrShow()
    {
        CancelOutdatedRequest();
        if (!ReveduduInstance.IsInit)
        {
            if (AdRequestInProgress)
                GameManager.Instance.ReveduduHelper.Init();
            return;
        }
        if (!ReveduduInstance.IsLoaded(Place))
        {
            if (AdRequestInProgress || ReveduduInstance is { IsConsentReady: true, IsAutoLoadEnable: true })
                ReveduduInstance.LoadRewardedVideo(Place);
        }
        else if (AdRequestInProgress)
        {
            IsShowing = !ReveduduInstance.IsAnyFullScreenAdOn;
            ReveduduInstance.ShowRewardedVideo(Place);
        }
    }

    private void OnRewardedVideoLoadComplete(object? sender, RewardedVideoLoadCompleteArgs result)
    {
        CancelOutdatedRequest();
        // Another video may fail to load while ours is playing: keep our request.
        if (!AdRequestInProgress || IsShowing)
            return;
        VideoLoadCompleted?.Invoke(result);
        if (result.IsSuccess)
        {
            LoadOrShow();
            return;
        }
        NotifyUnavailable(result.Status);
        AdRequestInProgress = false;
    }
}
