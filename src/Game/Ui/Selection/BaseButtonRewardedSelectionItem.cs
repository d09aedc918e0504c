// An option that may be locked. The next one to unlock asks for a video when it is tapped.
using Orvel.Ui.Animations;
using Orvel.Ui.Controls;
using Orvel.Ui.Stating;

namespace Orvel.Ui.Selection;

public class BaseButtonRewardedSelectionItem : ButtonSelectionItem
{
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

    /// <summary>The items of a selector share one, so that only one video is asked for at a time.</summary>
    public required BaseRewardedVideoBtn RewardedButton { get; init; }

    public float TextSize { get; init; } = 40;

    public StateBy<ButtonType> StateTransforms { get; set; } = [];

    /// <summary>Holds the pictures that tell why the item can't be chosen yet.</summary>
    public SceneObject? Mark { get; set; }

    /// <summary>The player tapped it, but another one has to be unlocked first.</summary>
    public Action? Refused { get; set; }

    public ButtonType CurrentState { get; private set; }

    public override void Select()
    {
        if (CurrentState == ButtonType.NotSelected)
            UpdateSelection(SelectionType.Selected);
        else if (CurrentState == ButtonType.Rewarded || (!IsSelected && Configs.IsRewardedLockClickable))
            RewardedButton.OnWatchRewardClicked();
        else if (!IsSelected)
            Refused?.Invoke();
    }

    /// <summary>Takes a state without telling anyone.</summary>
    public void SetupState(ButtonType state)
    {
        StateTransforms.State = CurrentState = state;
        SetSelection((SelectionType)state);
    }

    /// <summary>Takes a state as if the player had brought it about.</summary>
    public void UpdateState(ButtonType state)
    {
        UpdateSelection((SelectionType)state);
        SetupState(state);
    }

    /// <summary>Follows the selector's choice; what is locked stays so.</summary>
    public void OnSelectionIndexChanged(int selectedIndex) =>
        SetupState(CurrentState > ButtonType.Selected ? CurrentState : selectedIndex == Index ? ButtonType.Selected : ButtonType.NotSelected);

    /// <summary>Shakes the mark, to lead the eye there.</summary>
    public void NodMark()
    {
        if (Mark == null)
            return;
        Tween.Kill(Mark, complete: true);
        Mark.PunchRotation(18, 0.3f).Real();
    }

    /// <summary>The item of a row or a list: its name, and its mark on the corner or at the right end.</summary>
    public virtual SceneObject Build(bool isVertical = false)
    {
        var button = new Button();
        SceneObject text = Make.Text("", TextSize, UnselectedColor).Named("Text").Stretch(8, 0, 8, 0).Out(out Label label);
        label.AutoShrink = true;
        SceneObject video = Make.Icon("video-badge", 50), first = Make.Icon("lock", 44), later = Make.Icon("lock", 44);
        later.Alpha = 0.55f;
        DescriptionTexts = [label];
        StateTransforms = new() { { ButtonType.Rewarded, video }, { ButtonType.FirstLocked, first }, { ButtonType.Locked, later } };
        StateTransforms.State = CurrentState;
        // In a row it rises over the edge, so that it is seen at a glance.
        Mark = new SceneObject("Mark").With(video, first, later).Pin(1, isVertical ? 0.5f : 1, isVertical ? -50 : -24, isVertical ? 0 : -4);
        return new SceneObject("Option") { Pivot = new Vector2(0.5f, 1), Components = { button, new SimpleButtonAnimation(button, text), this }, Children = { text, Mark } };
    }
}

/// <summary>Announces its board; it looks chosen once the choice comes back through the selector.</summary>
public sealed class BoardSelectionItem : BaseButtonRewardedSelectionItem
{
    public override void UpdateSelection(SelectionType value)
    {
        if (value == SelectionType.Selected)
            new BoardIndexChangedEvent(Index).Raise();
    }
}

/// <summary>Announces its risk; it looks chosen once the choice comes back through the selector.</summary>
public class RiskFactorSelectionItem : BaseButtonRewardedSelectionItem
{
    public override void UpdateSelection(SelectionType value)
    {
        if (value == SelectionType.Selected)
            new RiskFactorChangedEvent(Index).Raise();
    }
}

/// <summary>A risk that says below its name what it can win.</summary>
public sealed class LabeledRiskFactorSelectionItem : RiskFactorSelectionItem
{
    private Label _multiplierText = null!;

    public void SetMultiplierText(string text) => _multiplierText.Text = text;

    public override SceneObject Build(bool isVertical = false)
    {
        SceneObject item = base.Build(isVertical), name = DescriptionTexts[0].Object;
        DescriptionTexts[0].Size = 34;
        name.Stretch(8, 0, 8, 34).Add(Make.Text("", 35, UnselectedColor, weight: 800).Named("Multiplier").At(0, -31).Out(out _multiplierText));
        return item;
    }

    protected override void OnSelectionUpdated(SelectionType value) => Tint(_multiplierText, value);
}
