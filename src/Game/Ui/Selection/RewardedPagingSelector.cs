// Selects an option with a minus and a plus button; rewarded videos unlock further options.
using Orvel.Services.Ads;
using Orvel.Ui.Controls;

namespace Orvel.Ui.Selection;

/// <summary>
/// Lets the player step through options, and starts a rewarded video where the next option is still
/// locked. A click on the stepper reaches OnChangeButtonClicked, which either moves the
/// PagingController, whose event then calls Select, or triggers the RewardedButton. After a
/// successful video, the RewardedSelector raises the event that unlocks the option. Build must run
/// before UpdateSelection, which needs the stepper and the video mark created there.
/// </summary>
public abstract class RewardedPagingSelector : BaseSelector
{
    private RewardedSelector? _rewardedSelector;
    private SceneObject _videoMark = null!;

    public PagingController PagingController { get; } = new();
    public Stepper Stepper { get; private set; } = null!;
    public BaseRewardedVideoBtn RewardedButton { get; private set; } = null!;

    /// <summary>Key in the player's saved data for the last unlocked option.</summary>
    protected abstract string PlayerDataKey { get; }

    protected abstract AdPlaces AdPlace { get; }

    /// <summary>
    /// With 3 options and a last unlocked index of 1, this is true only for index 1. Once index 2
    /// is unlocked, it's false for all, as nothing is left to unlock.
    /// </summary>
    public bool IsNextRewarded(int index) => index == LastUnlockedIndex && index < ItemCount - 1;

    public override void Setup(int itemCount, IReadOnlyList<string> descriptions, int selectedIndex, int lastUnlockedIndex)
    {
        base.Setup(itemCount, descriptions, selectedIndex, lastUnlockedIndex);
        PagingController.Setup(itemCount, PagingController.TransitionType.Limited, selectedIndex, notify: false);
        // Disconnect the old helper before replacing it, or both would answer the next video and
        // each raise an unlock.
        _rewardedSelector?.Disable();
        _rewardedSelector = new RewardedSelector(PlayerDataKey, AdPlace, lastUnlockedIndex, itemCount, onRewardedVideoCompleted: null);
        // OnActivated enables only the helper that exists at that moment, so a selector that is
        // already active must enable the new one here.
        if (IsActive)
            _rewardedSelector.Enable();
    }

    public void OnChangeButtonClicked(int direction)
    {
        // Ignore clicks while a video loads: it unlocks the next option, and then selects it.
        if (RewardedButton.AdRequestInProgress)
            return;
        if (direction < 0)
            PagingController.Previous();
        else if (direction > 0 && IsNextRewarded(SelectedIndex))
            RewardedButton.OnWatchRewardClicked();
        else if (direction > 0 && SelectedIndex < LastUnlockedIndex)
            PagingController.Next();
    }

    protected SceneObject Build(float width, string name)
    {
        SceneObject row = Make.Stepper("", width, 96).Named(name).Out(out Stepper stepper);
        SceneObject video = RewardedSelector.BuildButton(this, AdPlace, out BaseRewardedVideoBtn button);
        Stepper = stepper;
        RewardedButton = button;
        // Holding the plus button must not request a rewarded video by accident.
        stepper.Stepped = OnChangeButtonClicked;
        stepper.RepeatsWhileHeld = false;
        PagingController.OnPageChanged += Select;
        _videoMark = Make.Icon("video-badge", 50).Pin(1, 1, -8, -2).Named("Mark");
        stepper.More.Object.With(_videoMark, video.Pin(1, 1, -8, -2));
        return row.With(PagingController).With(this);
    }

    protected override void OnActivated() => _rewardedSelector?.Enable();

    protected override void OnDeactivated() => _rewardedSelector?.Disable();

    protected override void UpdateSelection(int index)
    {
        base.UpdateSelection(index);
        // The upper limit is the option count, not the last unlocked index, because stepping up
        // from the last unlocked option is what requests the video.
        Stepper.Show(DescriptionOf(index), index > 0, index < ItemCount - 1);
        _videoMark.Active = IsNextRewarded(index);
    }
}

public sealed class RiskPagingSelector : RewardedPagingSelector
{
    private RiskPagingSelector() => OnIndexChanged += static index => new RiskFactorChangedEvent(index).Raise();

    /// <summary>
    /// This is read when Setup creates the RewardedSelector, so IsDependent must have its final
    /// value before Setup runs.
    /// </summary>
    protected override string PlayerDataKey => IsDependent ? PlayerDataKeys.LastUnlockedRiskIndexByBoard : PlayerDataKeys.LastUnlockedRiskIndex;

    protected override AdPlaces AdPlace => AdPlaces.risk_factor_selection_rewarded;

    public static SceneObject Build(float width = 590) => new RiskPagingSelector().Build(width, "Risks");
}
