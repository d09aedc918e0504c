// The controls of Hi-Lo: take and play in the panel, and on the table the two guesses and the skip.
using Orvel.Services.Ads;
using Orvel.Ui.Controls;

namespace Orvel.Games.Cards.HiLo;

public sealed class HiloGameControlGroup : GameControlGroup
{
    private const float Gap = 24;

    private SceneObject _skipPanel = null!;

    public HiloHistoryController HistoryController { get; private set; } = null!;
    public GuessButton Low { get; private set; } = null!;
    public GuessButton High { get; private set; } = null!;
    public BaseRewardedVideoBtn SkipButton { get; private set; } = null!;
    public TakeButton Take { get; private set; } = null!;
    public Button Play { get; private set; } = null!;

    public bool IsCollectEnabled { get; private set; }

    /// <summary>It is the player's turn.</summary>
    public bool IsInGameEnabled { get; private set; }

    public SceneObject BuildButtons(float width, Action take)
    {
        SceneObject row = new SceneObject("Buttons") { Size = new Vector2(width, 136) }.With(
            ControlPanel.PlayButton(Look.Green, (width - Gap) / 2).Right(0).Out(out Button play),
            TakeButton.Build((width - Gap) / 2).Left(0).Out(out TakeButton gold));
        Play = play;
        Take = gold;
        gold.Clicked = take;
        return row;
    }

    /// <summary>What stands on the board, at both sides of the card and above the dealer.</summary>
    public SceneObject[] BuildOnBoard(Action<HiloMachine.BetType> guess)
    {
        SceneObject waiting = Make.Spinner(64).Left(28, 4);
        SkipButton = new BaseRewardedVideoBtn { AdPlace = AdPlaces.skip_card_rewarded, LoadingObj = waiting, Offer = () => IsInGameEnabled };
        _skipPanel = new SceneObject("SkipPanel").At(HiloBoard.Side, HiloBoard.FootRow).With(
            Make.Button(Text("HILO.SKIP"), Look.Gold, width: 236, height: 84, icon: "video").Named("Skip").With(SkipButton).With(waiting));
        SceneObject[] parts =
        [
            HiloHistoryController.Build().Top(2).Out(out HiloHistoryController history),
            GuessButton.Build("Lower", guess).At(-HiloBoard.Side, HiloBoard.GuessRow).Out(out GuessButton low),
            GuessButton.Build("Higher", guess).At(HiloBoard.Side, HiloBoard.GuessRow).Out(out GuessButton high),
            _skipPanel,
            history.Plaque.At(0, HiloBoard.MultiplierRow),
        ];
        HistoryController = history;
        Low = low;
        High = high;
        return parts;
    }

    public override void SetControlState(bool isGameRunning)
    {
        base.SetControlState(isGameRunning);
        Play.Interactable = !isGameRunning;
        Play.Object.FadeAsUsable(!isGameRunning);
    }

    public void SetInGameControls(bool claimEnabled, bool inGameEnabled, long collectAmount)
    {
        (IsCollectEnabled, IsInGameEnabled) = (claimEnabled && inGameEnabled, inGameEnabled);
        (Take.Amount, Take.IsInteractable) = (collectAmount, IsCollectEnabled);
        Low.IsOpen = High.IsOpen = _skipPanel.Interactable = inGameEnabled;
        _skipPanel.FadeAsUsable(inGameEnabled);
    }

    public void SetBets(HiloBetModel bets)
    {
        Low.Offer(bets.Low, bets);
        High.Offer(bets.High, bets);
    }

    public GuessButton ButtonOf(HiloMachine.BetType betType) => betType == Low.BetType ? Low : High;

    public void ResetGuesses()
    {
        Low.Release();
        High.Release();
    }
}
