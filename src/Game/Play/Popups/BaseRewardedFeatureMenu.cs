// The popups that offer something for a rewarded video and can be refused.
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Play.Popups;

public abstract class BaseRewardedFeatureMenu : BaseMenu
{
    public Label? DescriptionText { get; set; }
    public BaseRewardedVideoBtn RewardedVideoButton { get; set; } = null!;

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
            DescriptionText.Text = Text(DescriptionKey, DescriptionArgs);
    }

    protected override void OnBeforeHide()
    {
        base.OnBeforeHide();
        RewardedVideoButton.VideoCompleted -= OnRewardedCompleted;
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

/// <summary>
/// Tells its opener the player's answer, once for each showing. When the round in which it opened is broken off, or the main
/// screen is left, the offer is withdrawn: it closes, and no answer comes that would fall into another round.
/// </summary>
public abstract class BaseRewardedFeatureMenu<TArgs> : BaseRewardedFeatureMenu where TArgs : BaseRewardedFeatureMenu.Args
{
    private bool _isAnswered = true;
    private CancellationTokenRegistration _withdrawal;

    protected TArgs LatestArgs { get; private set; } = null!;

    /// <summary>Escape, and a menu that takes its place, count as a no. Not so where a no spends gems or leads elsewhere.</summary>
    protected virtual bool IsClosingARefusal => true;

    public override void OnRejectButtonClick()
    {
        base.OnRejectButtonClick();
        Answer(LatestArgs.OnRejected);
    }

    public override void OnBackPressed()
    {
        if (IsClosingARefusal)
            OnRejectButtonClick();
        else
            ReturnPreviousMenu();
    }

    protected override void OnAfterShow(object? param)
    {
        LatestArgs = param as TArgs ?? throw new ArgumentException($"param must be {typeof(TArgs).Name}");
        _isAnswered = false;
        base.OnAfterShow(param);
        if (MenuManager.Service.GetMenu(ParentMenu) is not BaseMainMenuWithoutType game)
            return;
        if (game.IsShowing)
            _withdrawal = game.UntilBreakOff.Register(Withdraw);
        else
            Withdraw();
    }

    // Not before: a popup is hidden ahead of the screen on which it stands, and only now it is known whether that stays.
    protected override void OnAfterHide()
    {
        base.OnAfterHide();
        Answer(IsClosingARefusal ? LatestArgs?.OnRejected : null);
    }

    protected override void OnRewardedCompleted(RewardedVideoShowCompleteArgs result)
    {
        base.OnRewardedCompleted(result);
        Answer(LatestArgs.OnRewardCompleted);
    }

    private void Withdraw()
    {
        Answer(null);
        // One that is leaving already takes no input.
        if (Object.Interactable)
            RoundPopup.Leave(this);
    }

    private void Answer(Action? callback)
    {
        if (_isAnswered)
            return;
        _isAnswered = true;
        _withdrawal.Unregister();
        callback?.Invoke();
    }
}
