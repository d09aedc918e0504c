// The control panel of Vezuz, where the player also chooses how high the ball must fly.
using Orvel.Ui.Controls;

namespace Orvel.Games.Nerve.Vezuz;

/// <summary>
/// Adds a target selector to the usual controls and places it beside the play button.
/// BuildTargetAndPlay must run before the other members here are used, because it creates both
/// controls.
/// </summary>
public sealed class VezuzGameControlGroup : GameControlGroup
{
    private const float TargetWidth = 590, Height = 136, Gap = 24;

    public VezuzTargetSelectionController TargetSelection { get; private set; } = null!;
    public SceneObject PlayButton { get; private set; } = null!;
    public float SelectedTarget => TargetSelection.CurrentTarget;

    public SceneObject BuildTargetAndPlay(float width)
    {
        SceneObject target = VezuzTargetSelectionController.Build(TargetWidth, Height - 8).Left(0, -6);
        TargetSelection = target.Require<VezuzTargetSelectionController>();
        // The button takes what the selector and the gap leave: a width of 1000 gives 386.
        PlayButton = ControlPanel.PlayButton(Look.Green, width - TargetWidth - Gap).Right(0);
        ClickAssistProvider = new MainMenuClickAssistProvider(PlayButton);
        return new SceneObject("TargetAndPlay") { Size = new Vector2(width, Height) }.With(target, PlayButton);
    }

    public void ConfigureTargetSelection(float maxTarget, IEnumerable<VezuzRangeStepModel> rangeSteps) =>
        TargetSelection.Configure(maxTarget, rangeSteps);

    /// <summary>
    /// The play button is switched here, while the target selector is blocked through
    /// BlockWhilePlaying.
    /// </summary>
    public override void SetControlState(bool isGameRunning)
    {
        base.SetControlState(isGameRunning);
        PlayButton.Require<Button>().Interactable = !isGameRunning;
    }

    /// <summary>
    /// Adds the selector to the controls that the base class already lists, instead of replacing
    /// them.
    /// </summary>
    protected internal override void Customize(SceneObject panel, SceneObject playButton) =>
        BlockWhilePlaying = [.. BlockWhilePlaying, TargetSelection.Object];
}
