// Asks for the rewarded video of one ad place and tells the button's owner how it ended. The owner gives the reward.
using Orvel.Services.Ads;
using Orvel.Services.Notifications;

namespace Orvel.Ui.Controls;

/// <summary>
/// Sits beside the <see cref="Button"/> that it serves. A video that loads for a while is given up only when its <see cref="Offer"/>
/// has changed or its popup leaves.
/// </summary>
public class BaseRewardedVideoBtn : OrvelBehaviour
{
    private bool _isUserRequestedAd;

    public required AdPlaces AdPlace { get; init; }

    /// <summary>Seen while the player waits for the video.</summary>
    public SceneObject? LoadingObj { get; init; }

    /// <summary>What the video brings, where that can change while the button stays: an amount, or what it unlocks.</summary>
    public Func<object?> Offer { get; set; } = static () => null;

    /// <summary>What the button offered when it was tapped, and so what its video pays.</summary>
    public object? Promised { get; private set; }

    /// <summary>The video was watched to its end.</summary>
    public Action<RewardedVideoShowCompleteArgs>? VideoCompleted { get; set; }

    /// <summary>The video couldn't be shown or was closed too early, or what it was for isn't offered any more.</summary>
    public Action<RewardedVideoShowCompleteArgs>? VideoFailed { get; set; }

    public Action<RewardedVideoLoadCompleteArgs>? VideoLoadCompleted { get; set; }

    public Button RewardedVideoButton => field ??= Object.Require<Button>();

    public bool Interactable { set => RewardedVideoButton.Interactable = value; }

    /// <summary>The player asked for a video that hasn't ended yet.</summary>
    public bool AdRequestInProgress
    {
        get => _isUserRequestedAd;
        set
        {
            if (value && !_isUserRequestedAd)
                Promised = Offer();
            _isUserRequestedAd = value;
            IsShowing &= value;
            Interactable = !value;
            if (LoadingObj != null)
                LoadingObj.Active = value;
        }
    }

    /// <summary>Its video is on screen.</summary>
    public bool IsShowing { get; private set; }

    protected static ReVedudu ReveduduInstance => ReVedudu.Instance;

    private string Place => AdPlace.ToString();

    // A leaving menu takes no input any more.
    private bool IsStillOffered => Equals(Offer(), Promised) && Object.FindAbove<BaseMenu>() is not { Object.Interactable: false };

    /// <summary>The player wants the video.</summary>
    public virtual void OnWatchRewardClicked()
    {
        if (AdRequestInProgress)
            return;
        AdRequestInProgress = true;
        new RewardedVideoRequestedEvent(AdPlace).Raise();
        Continue();
    }

    protected override void OnCreated() => RewardedVideoButton.Clicked += OnWatchRewardClicked;

    protected override void OnActivated()
    {
        AdRequestInProgress = AdRequestInProgress && ReveduduInstance.IsLoadInProgress(Place);
        ListenWhileActive<RewardedVideoCompleteEvent>(OnRewardedVideoShowComplete);
        ReveduduInstance.OnRewardedVideoLoadCompleteEvent += OnRewardedVideoLoadComplete;
        ReveduduInstance.OnInit += Continue;
        Continue();
    }

    protected override void OnDeactivated()
    {
        AdRequestInProgress = false;
        ReveduduInstance.OnRewardedVideoLoadCompleteEvent -= OnRewardedVideoLoadComplete;
        ReveduduInstance.OnInit -= Continue;
    }

    protected override void OnUpdate() => WithdrawOldRequest();

    protected virtual void OnRewardedVideoShowComplete(RewardedVideoCompleteEvent message)
    {
        if (!AdRequestInProgress || message.Args.Place != Place)
            return;
        // Another button of the same place waited for the same load: that one was refused, this video goes on.
        if (IsShowing && message.Args.Status == StatusCode.FullScreenAdAlreadyOnScreen)
            return;
        AdRequestInProgress = false;
        if (message.Args.IsSuccess)
        {
            VideoCompleted?.Invoke(message.Args);
        }
        else
        {
            TellUnavailable(message.Args.Status);
            VideoFailed?.Invoke(message.Args);
        }
        Continue();
    }

    // A video for what isn't offered any more would come for nothing.
    private void WithdrawOldRequest()
    {
        if (!AdRequestInProgress || IsShowing || IsStillOffered)
            return;
        AdRequestInProgress = false;
        VideoFailed?.Invoke(new RewardedVideoShowCompleteArgs(StatusCode.AdNotLoadedYetForShowing, Place));
    }

    private void TellUnavailable(StatusCode status)
    {
        long rest = (ReveduduInstance.GetRemainingCooldown(Place) + 999) / 1000;
        (string key, object detail) = status switch
        {
            StatusCode.UserSkipped => ("SHOW_AD.SKIPPED", (int)status),
            StatusCode.AdPlaceCooldownNotReady => ("SHOW_AD.RESTING", (object)$"{rest / 60}:{rest % 60:00}"),
            _ => ("SHOW_AD.UNAVAILABLE", (int)status),
        };
        InGameNotification.AddWithLocalizationUnique(key, NotificationIconType.Regular, detail);
    }

    // Shows or loads what the player waits for; an idle button loads its next video ahead.
    private void Continue()
    {
        WithdrawOldRequest();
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

    // A load names no place. One that ends while the video runs is another button's, and must not cost the player the reward.
    private void OnRewardedVideoLoadComplete(object? sender, RewardedVideoLoadCompleteArgs result)
    {
        WithdrawOldRequest();
        if (!AdRequestInProgress || IsShowing)
            return;
        VideoLoadCompleted?.Invoke(result);
        if (result.IsSuccess)
        {
            Continue();
            return;
        }
        TellUnavailable(result.Status);
        AdRequestInProgress = false;
    }
}
