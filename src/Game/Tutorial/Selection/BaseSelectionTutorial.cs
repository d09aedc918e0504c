// Base class of the tutorials that teach the player to choose a risk or a board.
using System.Text.RegularExpressions;
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;

namespace Orvel.Tutorial;

public abstract class BaseSelectionTutorial : BaseTutorial
{
    public required BaseMachine Machine { get; init; }

    /// <summary>Localization key of the text that the host character says.</summary>
    public string Description { get; init; } = "";

    /// <summary>Builds the animated card that compares the selected option with the suggested one. Its position is relative to the machine's centre.</summary>
    public Func<SceneObject>? Anim { get; init; }

    /// <summary>Additional objects to highlight, which stay clickable.</summary>
    public IReadOnlyList<SceneObject> AdditionalHighlights { get; init; } = [];

    /// <summary>Additional objects to highlight, which aren't clickable.</summary>
    public IReadOnlyList<SceneObject> DisabledHighlights { get; init; } = [];

    /// <summary>Returns the option to point at, preferably one that a rewarded video unlocks.</summary>
    public static T? OptionToTry<T>(BasePoolSelector<T> selector) where T : BaseButtonRewardedSelectionItem =>
        selector.Items.LastOrDefault(NeedsVideo) ?? selector.Items.LastOrDefault(item => item.Index != selector.SelectedIndex);

    /// <summary>The play buttons: the player may start a round instead of choosing.</summary>
    protected override IReadOnlyList<SceneObject> AlwaysHighlighted =>
        Object.FindAbove<GameControlGroup>() is { PlayRow: var row } && row.Find<Button>() != null ? [row] : [];

    protected override void OnActivated()
    {
        base.OnActivated();
        ListenWhileActive<GameStateChangedEvent>(OnGameStateChanged);
        ListenWhileActive<RewardedSelectorUnlockedEvent>(OnUnlocked);
    }

    protected ITutorialAction WaitForMachine() => new WaitForConditionAction(() => Machine.IsReadyToUse);

    protected void Introduce(SceneObject control, string? hint = null)
    {
        ApplyHighlight([Machine.Object, .. DisabledHighlights], clickable: false);
        ApplyHighlight(AdditionalHighlights);
        Spotlight(control);
        if (Anim != null)
            ShowPreview(Anim(), Machine.Object);
        string text = hint == null ? Text(Description) : TextUtils.WithHint(Text(Description), hint);
        SetDescriptionWithPosition(text, ScreenAnchorPreset.LowerCenter, new Vector2(0, 250));
    }

    /// <summary>Suggests an option that isn't selected yet, and waits until the player selects it or any other new one.</summary>
    protected IEnumerable<ITutorialAction> Choose<T>(BasePoolSelector<T> selector, PointerArgs pointer) where T : BaseButtonRewardedSelectionItem
    {
        if (OptionToTry(selector) is not { } option)
            yield break;
        // Remove the formatting from the option's name: it suits the button, but not the speech bubble.
        string name = Regex.Replace(selector.DescriptionOf(option.Index), "<.*?>", "");
        // The text differs if the option must first be unlocked with a rewarded video.
        Introduce(selector.Root, Text(NeedsVideo(option) ? "TUTORIAL.UNLOCK_OPTION" : "TUTORIAL.TRY_OPTION", name));
        ShowPointer(option.Object, pointer);
        yield return WaitForChoice(selector);
    }

    protected static ITutorialAction WaitForChoice(BaseSelector selector)
    {
        int chosen = selector.SelectedIndex;
        return new WaitForConditionAction(() => selector.SelectedIndex != chosen);
    }

    private void OnGameStateChanged(GameStateChangedEvent state)
    {
        if (state.IsRunning && IsRunning)
            Service.OnCloseButtonClicked();
    }

    // A player who has unlocked an option knows how to choose one: mark the tutorial as completed.
    private void OnUnlocked(RewardedSelectorUnlockedEvent unlock)
    {
        if (TutorialType == (SelectionController.IsBoardKey(unlock.PlayerDataKey) ? TutorialType.BoardSelection : TutorialType.RiskSelection))
            TutorialUtils.SetCompleted(TutorialType);
    }

    protected static bool NeedsVideo(BaseButtonRewardedSelectionItem item) => item.CurrentState == BaseButtonRewardedSelectionItem.ButtonType.Rewarded;
}
