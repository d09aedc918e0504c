// Control panel of Radivavi, with two booster buttons during a round.
using Orvel.Play;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;
using Orvel.Ui.Stating;

namespace Orvel.Games.Quick.Radivavi;

/// <summary>
/// Builds the panel part that takes the play button's place during a round: a row with a prompt
/// between two rewarded booster buttons. Customize has to run first, because the prompt and both
/// button properties are null until it fills them. After that, ThimbleMenu switches GameStater
/// between betting and playing, writes the prompt through Say and locks or unlocks the boosters.
/// </summary>
public sealed class ThimbleGameControlGroup : MineGameControlGroup
{
    private Label _prompt = null!;

    public RiskPagingSelector Pager => (RiskPagingSelector)SelectionController.RiskSelector!;
    public StateBy<ControlGroupState> GameStater { get; } = [];
    public RewardedFeatureButton RemoveCupButton { get; private set; } = null!;
    public RewardedFeatureButton MultiSelectButton { get; private set; } = null!;

    /// <summary>Does nothing: the first ball ends the round, so there is never a win to take early.</summary>
    public override void UpdatePayoutButton(bool gameInProgress, bool canPayout, float? multiplier = null) { }

    public void Say(string text)
    {
        _prompt.Text = text;
        // Finish a punch that is still running, so that the new one starts from the label's
        // resting scale and quick prompts don't leave it distorted.
        Tween.Kill(_prompt.Object, complete: true);
        _prompt.Object.PunchScale(0.12f, 0.3f, vibrato: 4);
    }

    /// <summary>
    /// Sets only whether the buttons react; ThimbleMenu decides separately, with SetButtonActive,
    /// whether each is offered.
    /// </summary>
    public void AllowBoosters(bool areAllowed) =>
        RemoveCupButton.Object.Require<Button>().Interactable = MultiSelectButton.Object.Require<Button>().Interactable = areAllowed;

    protected internal override void Customize(SceneObject panel, SceneObject playButton)
    {
        // The label has two lines, the number of balls and the multiplier, so set them close together.
        Label balls = Pager.Stepper.Value;
        balls.Size = 46;
        balls.LineHeight = 0.88f;
        balls.AutoShrink = false;
        RemoveCupButton = Booster(RewardedFeatureType.RemoveCup, "Radivavi/remove-cup", "RADIVAVI.REMOVE_CUP")
            .Left(0).Require<RewardedFeatureButton>();
        MultiSelectButton = Booster(RewardedFeatureType.MultiSelect, "Radivavi/multi-select", "RADIVAVI.MULTI_SELECT")
            .Right(0).Require<RewardedFeatureButton>();
        SceneObject row = Make.Well(playButton.Width, playButton.Height, name: "InGame").With(
            Make.Text("", 56, Look.Bright, weight: 800).Named("Prompt").Out(out _prompt),
            RemoveCupButton.Object,
            MultiSelectButton.Object);
        // Take over the play button's anchor and position, as its size above, so that the row
        // appears exactly where the button was.
        row.Anchor = playButton.AnchorMin;
        row.Position = playButton.Position;
        panel.Add(row);
        GameStater.Add(ControlGroupState.Betting, playButton);
        GameStater.Add(ControlGroupState.InGame, row);
        // Set the state only after both entries are added, so that it applies to the button and
        // the row alike.
        GameStater.State = ControlGroupState.Betting;
    }

    private static SceneObject Booster(RewardedFeatureType feature, string icon, string key) =>
        RewardedFeatureButton.Build(feature, icon, Text(key));
}
