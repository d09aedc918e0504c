// What the tutorials of risks and boards share: the machine is lit, and a picture over it shows what the choice changes.
using Orvel.Play;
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

    protected ITutorialAction WaitForMachine() => new WaitForConditionAction(() => Machine.IsReadyToUse);

    protected void Introduce(SceneObject control)
    {
        ApplyHighlight([Machine.Object, .. DisabledHighlights], clickable: false);
        ApplyHighlight(AdditionalHighlights);
        Spotlight(control);
        if (Anim != null)
            ShowPreview(Anim(), Machine.Object);
        SetDescriptionWithPosition(Text(Description), ScreenAnchorPreset.LowerCenter, new Vector2(0, 250));
    }

    /// <summary>
    /// Points at the option that a video unlocks, or else at the last one that isn't chosen already, and waits for another choice.
    /// Without such an option there is nothing to learn.
    /// </summary>
    protected IEnumerable<ITutorialAction> Choose<T>(BasePoolSelector<T> selector, PointerArgs pointer) where T : BaseButtonRewardedSelectionItem
    {
        int chosen = selector.SelectedIndex;
        if ((selector.Items.LastOrDefault(static item => item.CurrentState == BaseButtonRewardedSelectionItem.ButtonType.Rewarded) ?? selector.Items.LastOrDefault(item => item.Index != chosen)) is not { } option)
            yield break;
        Introduce(selector.Root);
        ShowPointer(option.Object, pointer);
        yield return new WaitForConditionAction(() => selector.SelectedIndex != chosen);
    }
}
