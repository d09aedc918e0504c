// The popups that offer something for a rewarded video and can be refused.
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Play.Popups;

public abstract class BaseRewardedFeatureMenu : BaseMenu
{
    public Label? DescriptionText { get; init; }
    public required BaseRewardedVideoBtn RewardedVideoButton { get; init; }

    /// <summary>The text that explains the offer; an empty key leaves the label as it is.</summary>
    protected abstract string DescriptionKey { get; }

    protected virtual object[] DescriptionArgs => [];

    /// <summary>The sum of the values, whatever the products; 0 for none.</summary>
    public static long GetRewardValue(IEnumerable<ProductItem>? rewards) => rewards?.Sum(static reward => reward.Value) ?? 0;

    public virtual void OnRejectButtonClick() => RoundPopup.Leave(this);

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        RewardedVideoButton.VideoCompleted += OnRewardedCompleted;
        if (DescriptionText != null && DescriptionKey.Length > 0)
            DescriptionText.Text = LocalizationUtils.GetLocalizedString(DescriptionKey, DescriptionArgs);
    }

    protected override void OnBeforeHide()
    {
        base.OnBeforeHide();
        RewardedVideoButton.VideoCompleted -= OnRewardedCompleted;
        // A video that is still loading would come for nothing.
        RewardedVideoButton.AdRequestInProgress = false;
    }

    /// <summary>The video was watched to its end.</summary>
    protected virtual void OnRewardedCompleted(RewardedVideoShowCompleteArgs result) => RoundPopup.Leave(this);

    /// <summary>What the opener does about the player's answer.</summary>
    public class Args(Action? onRejected, Action? onRewardCompleted)
    {
        public Action? OnRejected => onRejected;
        public Action? OnRewardCompleted => onRewardCompleted;
    }
}

/// <summary>Tells its opener the player's answer, one for each showing. Escape is a no.</summary>
public abstract class BaseRewardedFeatureMenu<TArgs> : BaseRewardedFeatureMenu where TArgs : BaseRewardedFeatureMenu.Args
{
    private bool _isAnswered;

    protected TArgs LatestArgs { get; private set; } = null!;

    public override void OnRejectButtonClick()
    {
        base.OnRejectButtonClick();
        Answer(LatestArgs.OnRejected);
    }

    public override void OnBackPressed() => OnRejectButtonClick();

    protected override void OnAfterShow(object? param)
    {
        LatestArgs = param as TArgs ?? throw new ArgumentException($"param must be {typeof(TArgs)}");
        _isAnswered = false;
        base.OnAfterShow(param);
    }

    protected override void OnRewardedCompleted(RewardedVideoShowCompleteArgs result)
    {
        base.OnRewardedCompleted(result);
        Answer(LatestArgs.OnRewardCompleted);
    }

    private void Answer(Action? callback)
    {
        if (_isAnswered)
            return;
        _isAnswered = true;
        callback?.Invoke();
    }
}
