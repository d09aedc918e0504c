// The panel of the ladder games: take at the left, and at the right the green button that starts a round and then goes on with it.
using Orvel.Ui.Controls;

namespace Orvel.Games.Ladder;

/// <summary>Both keep their place all the time, so that take never comes up under the finger that has pressed play.</summary>
public class LadderControlGroup : GameControlGroup
{
    private const float Height = 136, Gap = 24;

    private ButtonFace _goFace = null!;
    private string _goKey = "";
    private bool _isGameRunning;

    public TakeButton Take { get; private set; } = null!;

    /// <summary>The green button. It is named "Play" whatever it says.</summary>
    public Button Go { get; private set; } = null!;

    /// <summary>The row for the <c>buildPlay</c> of <see cref="ControlPanel.Build"/>.</summary>
    /// <param name="goKey">What the green button says in a round.</param>
    public SceneObject BuildButtons(float width, string goKey, Action go, Action take)
    {
        float half = (width - Gap) / 2;
        SceneObject row = new SceneObject("Buttons") { Size = new Vector2(width, Height) }.With(
            Make.Button(Text("CONTROLS.PLAY"), Look.Green, width: half, height: Height).Right(0).Named("Play").Out(out Button green).Out(out _goFace),
            TakeButton.Build(half, Height).Left(0).Out(out TakeButton gold));
        Go = green;
        Take = gold;
        _goKey = goKey;
        gold.Clicked = take;
        green.Clicked = () =>
        {
            if (_isGameRunning)
                go();
            else
                green.Object.FindAbove<Ui.IGameScreen>()?.OnPlayButtonClick(false);
        };
        _goFace.KeepsColorDisabled = true;
        _goFace.Face.Add(new Shine(green));
        return row;
    }

    /// <summary>The frame calls it. A round begins with both buttons off; between rounds only play is on, and the amount is gone.</summary>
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
        Go.Object.FadeAsUsable(canGo);
        Take.IsInteractable = canTake;
    }
}
