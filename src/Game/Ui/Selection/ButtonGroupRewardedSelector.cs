// Options side by side, of which the first ones are unlocked and the next one is for a video.
using Orvel.Services.Ads;
using Orvel.Ui.Controls;
using Orvel.Ui.Layout;

namespace Orvel.Ui.Selection;

public enum ButtonType
{
    NotSelected = 0,
    Selected = 1,

    /// <summary>The next one to unlock.</summary>
    Rewarded = 2,

    Locked = 3,

    /// <summary>Behind the next one to unlock.</summary>
    FirstLocked = 4,
}

public abstract class ButtonGroupRewardedSelector : RewardedSelector
{
    private const float LockedAlpha = 0.55f;

    public required Choice Choice { get; init; }

    /// <summary>The option's own object, for whoever points at it.</summary>
    public SceneObject GetItem(int index) => Choice.OptionButton(index).Object;

    public ButtonType GetState(int index) => (index - LastUnlockedIndex) switch
    {
        1 => ButtonType.Rewarded,
        2 => ButtonType.FirstLocked,
        > 2 => ButtonType.Locked,
        _ => index == SelectedIndex ? ButtonType.Selected : ButtonType.NotSelected,
    };

    public override void Setup(int itemCount, IReadOnlyList<string> descriptions, int selectedIndex, int lastUnlockedIndex)
    {
        base.Setup(itemCount, descriptions, selectedIndex, lastUnlockedIndex);
        Choice.Options = [.. Enumerable.Range(0, itemCount).Select(index => index < descriptions.Count ? descriptions[index] : "")];
        for (int i = 0; i < itemCount; i++)
        {
            ButtonType state = GetState(i);
            Choice.SetMark(i, state < ButtonType.Rewarded ? null : state == ButtonType.Rewarded ? "video-badge" : "lock", state == ButtonType.Locked ? LockedAlpha : 1);
        }
        Choice.Choose(selectedIndex);
    }

    protected static SceneObject Build(float width, string name, AdPlaces place, Func<Choice, BaseRewardedVideoBtn, ButtonGroupRewardedSelector> make)
    {
        SceneObject loading = Make.Spinner(68);
        SceneObject row = Make.Choice([], -1, null, width).Named(name).Out(out Choice choice);
        return row.With(VideoButton(place, loading, out BaseRewardedVideoBtn video), loading).With(make(choice, video));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Choice.Changed = Announce;
        Choice.LockedTapped = OnLockedTapped;
    }

    /// <summary>Tells the game what the player chose.</summary>
    protected abstract void Announce(int index);

    private void OnLockedTapped(int index)
    {
        if (GetState(index) == ButtonType.Rewarded || GameConfigs.Instance.IsRewardedLockClickable)
            RequestVideo();
        else
            Choice.NodMark(LastUnlockedIndex + 1);
    }

    /// <summary>Asks for the video that unlocks the next option.</summary>
    protected void RequestVideo()
    {
        RewardedButton.LoadingObj!.LocalPosition = GetItem(LastUnlockedIndex + 1).GetLocalCenter();
        RewardedButton.OnWatchRewardClicked();
    }
}

public sealed class RiskSelector : ButtonGroupRewardedSelector
{
    protected override string PlayerDataKey => IsDependent ? PlayerDataKeys.LastUnlockedRiskIndexByBoard : PlayerDataKeys.LastUnlockedRiskIndex;

    public static SceneObject Build(float width = 590) => Build(width, "Risks", AdPlaces.risk_factor_selection_rewarded,
        static (choice, video) => new RiskSelector { Choice = choice, RewardedButton = video });

    /// <summary>Writes below a risk what it can win.</summary>
    public void SetMultiplierText(int index, string text) => Choice.SetNote(index, text);

    protected override void Announce(int index) => new RiskFactorChangedEvent(index).Raise();
}

public class BoardSelector : ButtonGroupRewardedSelector
{
    protected override string PlayerDataKey => IsDependent ? PlayerDataKeys.LastUnlockedBoardIndexByRisk : PlayerDataKeys.LastUnlockedBoardIndex;

    public static SceneObject Build(float width = 354) => Build(width, "Boards", AdPlaces.board_selection_rewarded,
        static (choice, video) => new BoardSelector { Choice = choice, RewardedButton = video });

    protected override void Announce(int index) => new BoardIndexChangedEvent(index).Raise();
}
