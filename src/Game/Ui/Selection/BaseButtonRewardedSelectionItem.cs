// A selector option that can be locked, and unlocked by a rewarded video.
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

        /// <summary>Locked, but a tap plays the video that unlocks it.</summary>
        Rewarded = 2,

        Locked = 3,

        /// <summary>Can only be unlocked after the <see cref="Rewarded"/> option; its padlock is brighter than later ones.</summary>
        FirstLocked = 4,
    }

    /// <summary>Shared by all items of a selector, so that only one video is requested.</summary>
    public required BaseRewardedVideoBtn RewardedButton { get; init; }

    public float TextSize { get; init; } = 40;

    public StateBy<ButtonType> StateTransforms { get; set; } = [];

    /// <summary>Badge on a locked option: a video icon or a padlock.</summary>
    public SceneObject? Mark { get; set; }

    public ButtonType CurrentState { get; private set; }

    public override void Select()
    {
        if (CurrentState == ButtonType.NotSelected)
            UpdateSelection(SelectionType.Selected);
        else if (CurrentState == ButtonType.Rewarded || (!IsSelected && Configs.IsRewardedLockClickable))
            RewardedButton.OnWatchRewardClicked();
    }

    /// <summary>Sets the state without raising a selection event.</summary>
    public void SetupState(ButtonType state)
    {
        StateTransforms.State = CurrentState = state;
        SetSelection((SelectionType)state);
    }

    /// <summary>Sets the state, and raises the selection event if the option becomes selected.</summary>
    public void UpdateState(ButtonType state)
    {
        UpdateSelection((SelectionType)state);
        SetupState(state);
    }

    /// <summary>Shows whether this option is the selected one. A locked option stays locked.</summary>
    public void OnSelectionIndexChanged(int selectedIndex)
    {
        ButtonType unlockedState = selectedIndex == Index ? ButtonType.Selected : ButtonType.NotSelected;
        SetupState(CurrentState > ButtonType.Selected ? CurrentState : unlockedState);
    }

    /// <summary>Builds one option of a selector, with a badge (video or padlock) while it's locked.</summary>
    /// <param name="isVertical">Puts the badge at the option's right end, for options listed one below another.</param>
    public virtual SceneObject Build(bool isVertical = false)
    {
        var button = new Button();
        SceneObject text = Make.Text("", TextSize, UnselectedColor).Named("Text").Stretch(8, 0, 8, 0).Out(out Label label);
        label.AutoShrink = true;
        SceneObject videoBadge = Make.Icon("video-badge", 50);
        SceneObject padlock = Make.Icon("lock", 44);
        SceneObject dimPadlock = Make.Icon("lock", 44);
        dimPadlock.Alpha = 0.55f;
        DescriptionTexts = [label];
        StateTransforms = new() { { ButtonType.Rewarded, videoBadge }, { ButtonType.FirstLocked, padlock }, { ButtonType.Locked, dimPadlock } };
        StateTransforms.State = CurrentState;
        // In a horizontal selector, the badge overlaps the option's upper edge, where it's easy to notice.
        Mark = new SceneObject("Mark").With(videoBadge, padlock, dimPadlock)
            .Pin(1, isVertical ? 0.5f : 1, isVertical ? -50 : -24, isVertical ? 0 : -4);
        return new SceneObject("Option")
        {
            Pivot = new Vector2(0.5f, 1),
            Components = { button, new SimpleButtonAnimation(button, text), this },
            Children = { text, Mark },
        };
    }
}

public sealed class BoardSelectionItem : BaseButtonRewardedSelectionItem
{
    public override void UpdateSelection(SelectionType value)
    {
        if (value == SelectionType.Selected)
            new BoardIndexChangedEvent(Index).Raise();
    }
}

public class RiskFactorSelectionItem : BaseButtonRewardedSelectionItem
{
    public override void UpdateSelection(SelectionType value)
    {
        if (value == SelectionType.Selected)
            new RiskFactorChangedEvent(Index).Raise();
    }
}

/// <summary>An option of a risk selector that also shows its multiplier below its name.</summary>
public sealed class LabeledRiskFactorSelectionItem : RiskFactorSelectionItem
{
    private Label _multiplierText = null!;

    public void SetMultiplierText(string text) => _multiplierText.Text = text;

    public override SceneObject Build(bool isVertical = false)
    {
        SceneObject item = base.Build(isVertical);
        SceneObject name = DescriptionTexts[0].Object;
        DescriptionTexts[0].Size = 34;
        SceneObject multiplier = Make.Text("", 35, UnselectedColor, weight: 800).Named("Multiplier").At(0, -31).Out(out _multiplierText);
        name.Stretch(8, 0, 8, 34).Add(multiplier);
        return item;
    }

    protected override void OnSelectionUpdated(SelectionType value) => Tint(_multiplierText, value);
}
