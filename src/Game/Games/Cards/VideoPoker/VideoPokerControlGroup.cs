// The panel of Video Poker: while a round runs, the play button gives way to the one that draws.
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

    public SceneObject BuildButtons(float width, Action draw, Action showPayouts)
    {
        float wide = width - InfoWidth - Gap;
        SceneObject play = ControlPanel.PlayButton(Look.Green, wide).Right(0);
        SceneObject drawButton = Make.Button(Text("VIDEO_POKER.DRAW"), Look.Green, draw, wide, Height).Named("Draw").Right(0);
        DrawButton = drawButton.Require<Button>();
        _gameState = new() { { GameState.ReadyToPlay, play }, { GameState.InGame, drawButton }, { GameState.DrawCards, drawButton } };
        SetState(GameState.ReadyToPlay);
        return new SceneObject("Buttons") { Size = new Vector2(width, Height) }.With(
            play, drawButton, Make.IconButton("info", Look.Violet, showPayouts, InfoWidth, Height).Named("PayoutInfo").Left(0));
    }

    public void SetState(GameState state)
    {
        _gameState.State = state;
        DrawButton.Interactable = state == GameState.DrawCards;
    }
}
