// The panel of Rezi Zu. In a round the two sides lie over bet and choices, so neither they nor take come up under the finger that has pressed play.
using Orvel.Ui.Controls;
using Orvel.Ui.Stating;

namespace Orvel.Games.Quick.ReziZu;

public sealed class ReziZuGameControlGroup : GameControlGroup
{
    public enum GameState { ReadyToPlay = 0, InGame = 1, PickingGuess = 2 }

    private const float Edge = 32, Room = 968, SideWidth = 472, RowHeight = 136, UnderRow = 42;

    private readonly StateBy<GameState> _gameState = [];
    private readonly List<Label> _prizes = [];
    private SceneObject _calls = null!, _hint = null!;
    private Label _words = null!;

    /// <summary>True is heads.</summary>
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

    /// <param name="prize">What a right call brings.</param>
    /// <param name="worth">What can be taken instead, or 0.</param>
    public void OpenPicking(long prize, long worth)
    {
        foreach (Label label in _prizes)
            label.Text = Text("REZI_ZU.WIN", LocalizationUtils.Gem + NumberUtils.ToAbbreviatedValue(prize, 100_000));
        Heads.Alpha = Tails.Alpha = 1;
        ShowWorth(worth, Text("REZI_ZU.CALL"));
        SetState(GameState.PickingGuess);
    }

    /// <summary>The called side stays lit while the coins spin.</summary>
    public void ShowCall(bool isHead)
    {
        (isHead ? Tails : Heads).Alpha = 0.25f;
        ShowWorth(Take.Amount, Text("REZI_ZU.LUCK"));
        SetState(GameState.InGame);
    }

    /// <summary>Words stand in the place of the take button while there is nothing to take.</summary>
    public void ShowWorth(long worth, string words)
    {
        _words.Text = words;
        (Take.Object.Active, _hint.Active) = (worth > 0, worth == 0);
        Take.Amount = worth;
    }

    protected internal override void Dress(SceneObject panel, SceneObject playButton)
    {
        Play = playButton;
        Heads = Side(isHead: true);
        Tails = Side(isHead: false);
        _hint = Make.Well(Room, RowHeight, 44).Bottom(UnderRow).With(Make.Text("", 60, Look.Quiet, weight: 800).Out(out _words));
        _calls = Make.Box(Look.Panel with { Shadow = 0 }, 0, 0, "Calls").Stretch().With(Heads, Tails, _hint, TakeButton.Build(Room).Bottom(UnderRow).Out(out TakeButton take));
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
        SceneObject side = Make.Button("", Look.Green, () => Called?.Invoke(isHead), SideWidth, RowHeight).Named(isHead ? "Heads" : "Tails").Out(out ButtonFace face);
        face.KeepsColorDisabled = true;
        face.Face.With(
            new SceneObject("Coin").With(new Image(CoinView.Face(isHead))).Stretch(18, 24, SideWidth - 228, 4),
            Make.Text(CoinView.NameOf(isHead), 68, weight: 800, outline: 6, outlineColor: Look.Green.Outline).At(114, 20),
            Make.Text("", 38, weight: 800, outline: 5, outlineColor: Look.Green.Outline).At(114, -48).Out(out Label prize));
        (prize.Object.Size, prize.AutoShrink) = (new Vector2(216, 50), true);
        _prizes.Add(prize);
        float far = Edge + Room - SideWidth;
        return side.Stretch(isHead ? Edge : far, Edge, isHead ? far : Edge, UnderRow + RowHeight + 48);
    }
}
