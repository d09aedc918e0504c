// Base for popups that offer something for a rewarded video.
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Play.Popups;

public abstract class BaseRewardedFeatureMenu : BaseMenu
{
    public Label? DescriptionText { get; set; }
    public BaseRewardedVideoBtn RewardedVideoButton { get; set; } = null!;

    /// <summary>Text key of the offer's description; if empty, the label keeps its text.</summary>
    protected abstract string DescriptionKey { get; }

    protected virtual object[] DescriptionArgs => [];

    /// <summary>Adds up all amounts, even of different products, to show a single number for a reward; 0 for null.</summary>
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

    protected virtual void OnRewardedCompleted(RewardedVideoShowCompleteArgs result) => RoundPopup.Leave(this);

    /// <summary>Callbacks for declining the offer, and for accepting it by watching the video.</summary>
    public class Args(Action? onRejected, Action? onRewardCompleted)
    {
        public Action? OnRejected => onRejected;
        public Action? OnRewardCompleted => onRewardCompleted;
    }
}

/// <summary>Popup with an offer. It calls at most one of its callbacks, and none after the round was interrupted, or it would change the next round.</summary>
public abstract class BaseRewardedFeatureMenu<TArgs> : BaseRewardedFeatureMenu where TArgs : BaseRewardedFeatureMenu.Args
{
    private bool _isAnswered = true;
    private CancellationTokenRegistration _withdrawal;

    protected TArgs LatestArgs { get; private set; } = null!;

    /// <summary>False if closing the popup mustn't act like its reject button, which may start a round.</summary>
    protected virtual bool ClosingCountsAsRejection => true;

    public override void OnRejectButtonClick()
    {
        base.OnRejectButtonClick();
        Answer(LatestArgs.OnRejected);
    }

    public override void OnBackPressed()
    {
        if (ClosingCountsAsRejection)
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

    protected override void OnAfterHide()
    {
        base.OnAfterHide();
        // Call `OnRejected` only now: if the player has left the game's screen, the offer is withdrawn by this time.
        Answer(ClosingCountsAsRejection ? LatestArgs?.OnRejected : null);
    }

    protected override void OnRewardedCompleted(RewardedVideoShowCompleteArgs result)
    {
        base.OnRewardedCompleted(result);
        Answer(LatestArgs.OnRewardCompleted);
    }

    private void Withdraw()
    {
        Answer(null);
        // A popup that is already closing is disabled, and mustn't be closed a second time.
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
