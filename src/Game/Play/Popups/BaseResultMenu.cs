// Base for popups that show a round's result and pay its reward.
using Orvel.Ui;
using Orvel.Ui.Effects;
using Orvel.Ui.Stating;

namespace Orvel.Play.Popups;

/// <summary>A round's result. After a loss, `rewardArgs` contains the lost bet or the missed win: it's shown, but not paid.</summary>
public class ResultMenuArgs(
    RewardArgs rewardArgs, float multiplier, Action? onRejected, bool isWin,
    Action? onMenuShowCompleted, Func<SceneObject>? finishTemplate)
    : BaseRewardedFeatureMenu.Args(onRejected, onMenuShowCompleted)
{
    public RewardArgs RewardArgs { get; } = ForOutcome(rewardArgs, isWin);
    public float Multiplier => multiplier;
    public bool IsWin { get; } = isWin;

    /// <summary>Called whenever the popup closes, even if the player hasn't watched the offered video.</summary>
    public Action? OnMenuShowCompleted => OnRewardCompleted;

    /// <summary>Builds the character shown at the round's finish, beside the amount; null for none.</summary>
    public Func<SceneObject>? FinishTemplate => finishTemplate;

    private static RewardArgs ForOutcome(RewardArgs rewardArgs, bool isWin)
    {
        ArgumentNullException.ThrowIfNull(rewardArgs);
        rewardArgs.PaysPlainReward = isWin;
        return rewardArgs;
    }
}

/// <summary>Pays a win exactly once, whether the player taps a button or just closes the popup.</summary>
public abstract class BaseResultMenu<TArgs, TState> : BaseRewardedFeatureMenu
    where TArgs : ResultMenuArgs
    where TState : struct, Enum
{
    /// <summary>Labels that show the won or lost gems, without a video's bonus; usually only one.</summary>
    public required IReadOnlyList<Label> RewardTexts { get; init; }

    public required StateBy<TState> ResultState { get; init; }
    public required IReadOnlyList<Button> CollectButtons { get; init; }

    public override MenuType MenuType => MenuType.Result;

    public bool IsRewardedActive => CurrentArgs.RewardArgs.AdAmount > 0;

    protected TArgs CurrentArgs { get; private set; } = null!;

    protected override string DescriptionKey
    {
        get
        {
            if (!IsRewardedActive)
                return "";
            return CurrentArgs.IsWin ? "RESULT.REWARDED_DESCRIPTION" : "RESULT.RECLAIM_DESCRIPTION";
        }
    }

    protected override object[] DescriptionArgs => [StringUtils.ToDotNumber(CurrentArgs.RewardArgs.AdAmount)];

    /// <summary>Key of the text shown after a loss.</summary>
    protected virtual string LostKey => CurrentArgs.RewardArgs.Stake > 0 ? "RESULT.LOST" : "RESULT.LOST_FREE";

    public void OnCollectButtonClick(bool isRewarded)
    {
        if (MenuManager.Service.IsNavigating)
            return;
        CollectRewards(isRewarded);
        UpdateButtonInteractable(false);
        RoundPopup.Leave(this);
    }

    protected override void OnAfterShow(object? param)
    {
        CurrentArgs = param as TArgs ?? throw new ArgumentException($"Argument must be of type {typeof(TArgs).Name}", nameof(param));
        CurrentArgs.RewardArgs.Hold();
        UpdateButtonInteractable(true);
        base.OnAfterShow(param);
        SetTexts();
        UpdateState();
        RewardedVideoButton.Object.Active = IsRewardedActive;
    }

    protected override void OnBeforeHide()
    {
        CollectRewards(false);
        base.OnBeforeHide();
        CurrentArgs?.OnMenuShowCompleted?.Invoke();
    }

    protected override void OnQuitting() => CurrentArgs?.RewardArgs.Collect(false);

    protected override void OnRewardedCompleted(RewardedVideoShowCompleteArgs result)
    {
        CollectRewards(true);
        base.OnRewardedCompleted(result);
    }

    protected abstract void UpdateState();

    protected virtual void SetTexts()
    {
        string text = RoundPopup.Short(CurrentArgs.RewardArgs.Amount);
        foreach (Label label in RewardTexts)
            label.Text = text;
        RewardedVideoButton.Object.Require<ButtonFace>().Text = RoundPopup.Short(CurrentArgs.RewardArgs.AdAmount);
    }

    // Pays the win, or the video's reward; nothing if the popup never opened (`CurrentArgs` is null).
    private void CollectRewards(bool isRewarded)
    {
        if (CurrentArgs?.RewardArgs.Collect(isRewarded) == true && (isRewarded || CurrentArgs.IsWin))
            WinShow.FlyGems(isRewarded ? RewardedVideoButton.Object : RewardTexts[0].Object);
    }

    private void UpdateButtonInteractable(bool isEnabled)
    {
        foreach (Button button in CollectButtons)
            button.Interactable = isEnabled;
    }
}
