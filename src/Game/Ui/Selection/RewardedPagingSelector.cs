// One option at a time between less and more. Behind the last unlocked one, "more" asks for a video.
using Orvel.Services.Ads;

namespace Orvel.Ui.Selection;

public abstract class RewardedPagingSelector : RewardedSelector
{
    public required Stepper Stepper { get; init; }

    /// <summary>Seen on the button while it asks for a video.</summary>
    public required SceneObject VideoMark { get; init; }

    public bool IsNextRewarded(int index) => index == LastUnlockedIndex && index < ItemCount - 1;

    /// <summary>Tells the game what the player chose.</summary>
    protected abstract void Announce(int index);

    protected override void OnCreated()
    {
        base.OnCreated();
        Stepper.Stepped = OnChangeButtonClicked;
    }

    protected override void UpdateSelection(int index)
    {
        base.UpdateSelection(index);
        Stepper.Show(index >= 0 && index < Descriptions.Count ? Descriptions[index] : "", index > 0, index < ItemCount - 1);
        VideoMark.Active = IsNextRewarded(index);
    }

    private void OnChangeButtonClicked(int direction)
    {
        if (direction > 0 && IsNextRewarded(SelectedIndex))
            RewardedButton.OnWatchRewardClicked();
        else if (SelectedIndex + direction >= 0 && SelectedIndex + direction < ItemCount)
            Announce(SelectedIndex + direction);
    }
}

public sealed class RiskPagingSelector : RewardedPagingSelector
{
    protected override string PlayerDataKey => IsDependent ? PlayerDataKeys.LastUnlockedRiskIndexByBoard : PlayerDataKeys.LastUnlockedRiskIndex;

    public static SceneObject Build(float width = 590)
    {
        SceneObject row = Make.Stepper("", width, 112).Named("Risks").Out(out Stepper stepper), loading = Make.Spinner(68).Right(36);
        SceneObject mark = Make.Icon("video-badge", 56).Pin(1, 1, -8, -8).Named("Mark");
        stepper.More.Object.Add(mark);
        return row.With(VideoButton(AdPlaces.risk_factor_selection_rewarded, loading, out var video), loading)
            .With(new RiskPagingSelector { Stepper = stepper, VideoMark = mark, RewardedButton = video });
    }

    protected override void Announce(int index) => new RiskFactorChangedEvent(index).Raise();
}
