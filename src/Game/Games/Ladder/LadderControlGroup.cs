// Control panel for games in which the win grows step by step.
using Orvel.Ui.Controls;

namespace Orvel.Games.Ladder;

/// <summary>The take button never replaces the play button, because a double tap would then press both.</summary>
public class LadderControlGroup : GameControlGroup
{
    private const float Height = 136, Gap = 24;

    private ButtonFace _goFace = null!;
    private string _goKey = "";
    private bool _isGameRunning;

    public TakeButton Take { get; private set; } = null!;

    /// <summary>The play button: starts a round, then each of its steps. Tutorials find its object by the name "Play".</summary>
    public Button Go { get; private set; } = null!;

    /// <summary>Builds the take and play buttons.</summary>
    /// <param name="goKey">Localization key of the play button's text during a round.</param>
    public SceneObject BuildButtons(float width, string goKey, Action go, Action take)
    {
        float buttonWidth = (width - Gap) / 2;
        SceneObject row = new SceneObject("Buttons") { Size = new Vector2(width, Height) }.With(
            Make.Button(Text("CONTROLS.PLAY"), Look.Green, width: buttonWidth, height: Height).Right(0).Named("Play")
                .Out(out Button green).Out(out _goFace),
            TakeButton.Build(buttonWidth, Height).Left(0).Out(out TakeButton gold));
        Go = green;
        Take = gold;
        _goKey = goKey;
        gold.Clicked = take;
        green.Clicked = () =>
        {
            if (_isGameRunning)
                go();
            else
                green.Object.FindAbove<Ui.IGameScreen>()?.OnPlayButtonClick(isRewarded: false);
        };
        _goFace.KeepsColorWhenDisabled = true;
        _goFace.Face.Add(new Shine(green));
        return row;
    }

    /// <summary>A round's start disables play and take until `SetButtons` enables them; its end enables play.</summary>
    public override void SetControlState(bool isGameRunning)
    {
        base.SetControlState(isGameRunning);
        if (isGameRunning && _isGameRunning)
            return;
        _isGameRunning = isGameRunning;
        _goFace.Text = Text(isGameRunning ? _goKey : "CONTROLS.PLAY");
        Take.Amount = 0;
        SetButtons(canGo: !isGameRunning, canTake: false);
    }

    public void SetButtons(bool canGo, bool canTake)
    {
        Go.Interactable = canGo;
        Go.Object.DimUnlessUsable(canGo);
        Take.IsInteractable = canTake;
    }
}
