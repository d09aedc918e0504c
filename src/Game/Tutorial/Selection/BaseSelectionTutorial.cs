// What the tutorials of risks and boards share: the machine is lit, and a picture over it shows what the choice changes.
using System.Text.RegularExpressions;
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;

namespace Orvel.Tutorial;

public abstract class BaseSelectionTutorial : BaseTutorial
{
    public required BaseMachine Machine { get; init; }

    /// <summary>The key of what the host says.</summary>
    public string Description { get; init; } = "";

    /// <summary>Builds the picture, such as a <see cref="CrossFade"/>. Its position is the way from the machine's middle.</summary>
    public Func<SceneObject>? Anim { get; init; }

    /// <summary>Lit too, and to be pressed.</summary>
    public IReadOnlyList<SceneObject> AdditionalHighlights { get; init; } = [];

    /// <summary>Lit too, but only seen.</summary>
    public IReadOnlyList<SceneObject> DisabledHighlights { get; init; } = [];

    /// <summary>What the hand points at: the option that a video unlocks, or else the last one that isn't chosen already.</summary>
    public static T? OptionToTry<T>(BasePoolSelector<T> selector) where T : BaseButtonRewardedSelectionItem =>
        selector.Items.LastOrDefault(NeedsVideo) ?? selector.Items.LastOrDefault(item => item.Index != selector.SelectedIndex);

    /// <summary>Nobody has to choose: the play buttons stay lit, and the round that they begin ends the lesson as its cross does.</summary>
    protected override IReadOnlyList<SceneObject> AlwaysOpen => Object.FindAbove<GameControlGroup>() is { PlayRow: var row } && row.Find<Button>() != null ? [row] : [];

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
        SetDescriptionWithPosition(hint == null ? Text(Description) : TextUtils.WithHint(Text(Description), hint), ScreenAnchorPreset.LowerCenter, new Vector2(0, 250));
    }

    /// <summary>Points at the option to try and waits for another choice. Without such an option there is nothing to learn.</summary>
    protected IEnumerable<ITutorialAction> Choose<T>(BasePoolSelector<T> selector, PointerArgs pointer) where T : BaseButtonRewardedSelectionItem
    {
        if (OptionToTry(selector) is not { } option)
            yield break;
        // A name that was made small for its button is as large as the words around it.
        string name = Regex.Replace(selector.DescriptionOf(option.Index), "<.*?>", "");
        // Nobody is led into a video without being told.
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

    // Who has found the way to another option by himself needs no lesson about it.
    private void OnUnlocked(RewardedSelectorUnlockedEvent unlock)
    {
        if (TutorialType == (SelectionController.IsBoardKey(unlock.PlayerDataKey) ? TutorialType.BoardSelection : TutorialType.RiskSelection))
            TutorialUtils.SetCompleted(TutorialType);
    }

    protected static bool NeedsVideo(BaseButtonRewardedSelectionItem item) => item.CurrentState == BaseButtonRewardedSelectionItem.ButtonType.Rewarded;
}
