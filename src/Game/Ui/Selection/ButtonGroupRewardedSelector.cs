// A row or column of options, unlocked one by one by rewarded videos.
using Orvel.Services.Ads;
using Orvel.Ui.Controls;
using static Orvel.Ui.Selection.BaseButtonRewardedSelectionItem;

namespace Orvel.Ui.Selection;

public abstract class ButtonGroupRewardedSelector<T>(AdPlaces adPlace) : ButtonGroupSelector<T> where T : BaseButtonRewardedSelectionItem
{
    protected const float RowHeight = 96;

    private RewardedSelector? _rewardedSelector;

    public BaseRewardedVideoBtn RewardedButton { get; private set; } = null!;

    /// <summary>Key in the player's saved data for the last unlocked option.</summary>
    protected abstract string PlayerDataKey { get; }

    public override void Setup(int itemCount, IReadOnlyList<string> descriptions, int selectedIndex, int lastUnlockedIndex)
    {
        base.Setup(itemCount, descriptions, selectedIndex, lastUnlockedIndex);
        _rewardedSelector?.Disable();
        _rewardedSelector = new RewardedSelector(PlayerDataKey, adPlace, lastUnlockedIndex, itemCount, OnRewardedVideoShowComplete);
        if (IsActive)
            _rewardedSelector.Enable();
    }

    /// <summary>Adds the options, and a hidden video button, triggered by tapping a locked option.</summary>
    protected SceneObject Fill(SceneObject background, Func<BaseRewardedVideoBtn, T> item, bool isVertical = false)
    {
        SceneObject video = RewardedSelector.BuildButton(this, adPlace, out BaseRewardedVideoBtn button);
        RewardedButton = button;
        // `RewardedSelector` doesn't hear of a failed load or a cancelled request: without these calls, the selector would stay disabled.
        button.VideoFailed = _ => OnRewardedVideoShowComplete(false);
        button.VideoLoadCompleted = load =>
        {
            if (!load.IsSuccess)
                OnRewardedVideoShowComplete(false);
        };
        return Fill(background, () => item(button).Build(isVertical), isVertical).With(video);
    }

    protected override void OnActivated() => _rewardedSelector?.Enable();

    protected override void OnDeactivated() => _rewardedSelector?.Disable();

    protected override T SetItem(T item, int index, int selectedIndex)
    {
        base.SetItem(item, index, selectedIndex).SetupState((index - LastUnlockedIndex) switch
        {
            1 => ButtonType.Rewarded,
            2 => ButtonType.FirstLocked,
            > 2 => ButtonType.Locked,
            _ => index == selectedIndex ? ButtonType.Selected : ButtonType.NotSelected,
        });
        if (item is { CurrentState: ButtonType.Rewarded, Mark: { } mark })
            RewardedButton.LoadingObj!.SetParent(mark);
        return item;
    }

    protected override void UpdateSelection(int index)
    {
        base.UpdateSelection(index);
        foreach (T item in Items)
            item.OnSelectionIndexChanged(index);
    }

    /// <summary>Called when the rewarded video has ended or couldn't be shown.</summary>
    protected virtual void OnRewardedVideoShowComplete(bool isSuccess) { }
}

public sealed class RiskSelector() : ButtonGroupRewardedSelector<RiskFactorSelectionItem>(AdPlaces.risk_factor_selection_rewarded)
{
    protected override string PlayerDataKey => IsDependent ? PlayerDataKeys.LastUnlockedRiskIndexByBoard : PlayerDataKeys.LastUnlockedRiskIndex;

    public static SceneObject Build(float width = 590) => Build(width, static video => new RiskFactorSelectionItem { RewardedButton = video });

    /// <summary>Builds a selector of risk levels that also shows the highest multiplier of each.</summary>
    public static SceneObject BuildLabeled(float width = 590) =>
        Build(width, static video => new LabeledRiskFactorSelectionItem { RewardedButton = video });

    private static SceneObject Build(float width, Func<BaseRewardedVideoBtn, RiskFactorSelectionItem> item)
    {
        var selector = new RiskSelector();
        return selector.Fill(Make.Well(width, RowHeight, 32, "Risks"), item).With(selector);
    }
}

public class BoardSelector() : ButtonGroupRewardedSelector<BoardSelectionItem>(AdPlaces.board_selection_rewarded)
{
    protected override string PlayerDataKey => IsDependent ? PlayerDataKeys.LastUnlockedBoardIndexByRisk : PlayerDataKeys.LastUnlockedBoardIndex;

    public static SceneObject Build(float width = 354) => new BoardSelector().BuildRow(width, NewItem);

    /// <summary>Uses a larger font, because this selector's option names contain a tag that shrinks them.</summary>
    public static SceneObject BuildLarge(float width) =>
        new BoardSelector().BuildRow(width, static video => new() { RewardedButton = video, TextSize = 62 });

    protected static BoardSelectionItem NewItem(BaseRewardedVideoBtn video) => new() { RewardedButton = video };

    protected SceneObject BuildRow(float width, Func<BaseRewardedVideoBtn, BoardSelectionItem> item) =>
        Fill(Make.Well(width, RowHeight, 32, "Boards"), item).With(this);
}
