// Video Poker's control panel, where DRAW replaces PLAY during a round.
using Orvel.Ui.Controls;
using Orvel.Ui.Stating;

namespace Orvel.Games.Cards.VideoPoker;

public sealed class VideoPokerControlGroup : GameControlGroup
{
    private const float InfoWidth = 144, Height = 136, Gap = 24;

    private StateBy<GameState> _gameState = [];

    public enum GameState { ReadyToPlay = 0, InGame = 1, DrawCards = 2 }

    public Button DrawButton { get; private set; } = null!;
    public GameState CurrentState => _gameState.State;

    public SceneObject BuildButtons(float width, Action onDraw, Action onShowPayouts)
    {
        float wideWidth = width - InfoWidth - Gap;
        SceneObject play = ControlPanel.PlayButton(Look.Green, wideWidth).Right(0);
        SceneObject drawButton = Make.Button(Text("VIDEO_POKER.DRAW"), Look.Green, onDraw, wideWidth, Height).Named("Draw").Right(0);
        DrawButton = drawButton.Require<Button>();
        _gameState = new() { { GameState.ReadyToPlay, play }, { GameState.InGame, drawButton }, { GameState.DrawCards, drawButton } };
        SetState(GameState.ReadyToPlay);
        return new SceneObject("Buttons") { Size = new Vector2(width, Height) }.With(
            play, drawButton, Make.IconButton("info", Look.Violet, onShowPayouts, InfoWidth, Height).Named("PayoutInfo").Left(0));
    }

    public void SetState(GameState state)
    {
        _gameState.State = state;
        DrawButton.Interactable = state == GameState.DrawCards;
    }
}
