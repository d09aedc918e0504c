// Control panel of Rezi Zu, where the player calls heads or tails, or takes the win.
using Orvel.Ui.Controls;
using Orvel.Ui.Stating;

namespace Orvel.Games.Quick.ReziZu;

public sealed class ReziZuGameControlGroup : GameControlGroup
{
    public enum GameState { ReadyToPlay = 0, InGame = 1, PickingGuess = 2 }

    private const float Padding = 32, RowWidth = 968, SideWidth = 472, RowHeight = 136, RowBottom = 42;

    private readonly StateBy<GameState> _gameState = [];
    private readonly List<Label> _prizes = [];
    private SceneObject _calls = null!;
    private SceneObject _hint = null!;
    private Label _message = null!;

    /// <summary>Called when the player picks a side: true for heads, false for tails.</summary>
    public Action<bool>? Called { get; set; }

    public SceneObject Play { get; private set; } = null!;
    public SceneObject Heads { get; private set; } = null!;
    public SceneObject Tails { get; private set; } = null!;
    public TakeButton Take { get; private set; } = null!;
    public GameState CurrentState => _gameState.State;

    public void SetState(GameState state)
    {
        if (CurrentState == GameState.ReadyToPlay && state != CurrentState)
            _calls.FadeTo(1, 0.15f).From(0);
        _gameState.State = state;
        Heads.Require<Button>().Interactable = Tails.Require<Button>().Interactable = state == GameState.PickingGuess;
        Take.IsInteractable = state == GameState.PickingGuess && Take.Amount > 0;
    }

    public override void SetControlState(bool isGameRunning)
    {
        base.SetControlState(isGameRunning);
        if (!isGameRunning || CurrentState == GameState.ReadyToPlay)
            SetState(isGameRunning ? GameState.InGame : GameState.ReadyToPlay);
    }

    /// <summary>Lets the player call heads or tails, or take the current win if there is one.</summary>
    public void OpenPicking(long prize, long currentWin)
    {
        foreach (Label label in _prizes)
            label.Text = Text("REZI_ZU.WIN", LocalizationUtils.Gem + NumberUtils.ToAbbreviatedValue(prize, 100_000));
        Heads.Alpha = Tails.Alpha = 1;
        ShowWin(currentWin, Text("REZI_ZU.CALL"));
        SetState(GameState.PickingGuess);
    }

    /// <summary>Shows which side was called while the coins spin, by dimming the other button.</summary>
    public void ShowCall(bool isHead)
    {
        (isHead ? Tails : Heads).Alpha = 0.25f;
        ShowWin(Take.Amount, Text("REZI_ZU.LUCK"));
        SetState(GameState.InGame);
    }

    /// <summary>Shows the TAKE button with the win, or the message if there is nothing to take.</summary>
    public void ShowWin(long win, string message)
    {
        _message.Text = message;
        Take.Object.Active = win > 0;
        _hint.Active = win == 0;
        Take.Amount = win;
    }

    protected internal override void Customize(SceneObject panel, SceneObject playButton)
    {
        Play = playButton;
        Heads = Side(isHead: true);
        Tails = Side(isHead: false);
        _hint = Make.Well(RowWidth, RowHeight, 44).Bottom(RowBottom).With(Make.Text("", 60, Look.Quiet, weight: 800).Out(out _message));
        _calls = Make.Box(Look.Panel with { Shadow = 0 }, 0, 0, "Calls").Stretch().With(
            Heads,
            Tails,
            _hint,
            TakeButton.Build(RowWidth).Bottom(RowBottom).Out(out TakeButton take));
        Take = take;
        _calls.CatchesInput = true;
        _calls.Active = false;
        panel.Add(_calls);
        _gameState.Add(GameState.ReadyToPlay, playButton);
        _gameState.Add(GameState.InGame, _calls);
        _gameState.Add(GameState.PickingGuess, _calls);
    }

    private SceneObject Side(bool isHead)
    {
        SceneObject side = Make.Button("", Look.Green, () => Called?.Invoke(isHead), SideWidth, RowHeight)
            .Named(isHead ? "Heads" : "Tails")
            .Out(out ButtonFace face);
        face.KeepsColorWhenDisabled = true;
        face.Face.With(
            new SceneObject("Coin").With(new Image(CoinView.Face(isHead))).Stretch(18, 24, SideWidth - 228, 4),
            Make.Text(CoinView.NameOf(isHead), 68, weight: 800, outline: 6, outlineColor: Look.Green.Outline).At(114, 20),
            Make.Text("", 38, weight: 800, outline: 5, outlineColor: Look.Green.Outline).At(114, -48).Out(out Label prize));
        prize.Object.Size = new Vector2(216, 50);
        prize.AutoShrink = true;
        _prizes.Add(prize);
        float farEdge = Padding + RowWidth - SideWidth;
        // Stay clear of the play button, so that a double click on PLAY doesn't also choose a side.
        return side.Stretch(isHead ? Padding : farEdge, Padding, isHead ? farEdge : Padding, RowBottom + RowHeight + 48);
    }
}
