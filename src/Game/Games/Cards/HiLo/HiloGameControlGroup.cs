// Hi-Lo's controls: PLAY and TAKE in the panel, the two guess buttons and SKIP on the board.
using Orvel.Services.Ads;
using Orvel.Ui.Controls;

namespace Orvel.Games.Cards.HiLo;

/// <summary>
/// Builds the buttons of a round in two places, the panel and the board, and opens or closes them
/// together as the menu directs. BuildButtons and BuildBoardControls must both run first, because
/// the other methods use the controls they store without a null check. IsCollectEnabled and
/// CanGuess keep the last state set, and the menu reads them to decide whether a collect or a
/// tutorial may go ahead.
/// </summary>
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

    public bool CanGuess { get; private set; }

    public SceneObject BuildButtons(float width, Action onTake)
    {
        // Two equal buttons share the width left after the gap: a width of 524 gives (524 - 24) /
        // 2 = 250 each.
        float buttonWidth = (width - Gap) / 2;
        SceneObject row = new SceneObject("Buttons") { Size = new Vector2(width, 136) }.With(
            ControlPanel.PlayButton(Look.Green, buttonWidth).Right(0).Out(out Button play),
            TakeButton.Build(buttonWidth).Left(0).Out(out TakeButton take));
        Play = play;
        Take = take;
        take.Clicked = onTake;
        return row;
    }

    public SceneObject[] BuildBoardControls(Action<HiloMachine.BetType> onGuess)
    {
        SceneObject spinner = Make.Spinner(64).Left(28, 4);
        // Offer is a function, so each call reads CanGuess as it is then, not as it was when the
        // button was built.
        SkipButton = new BaseRewardedVideoBtn { AdPlace = AdPlaces.skip_card_rewarded, LoadingObj = spinner, Offer = () => CanGuess };
        _skipPanel = new SceneObject("SkipPanel").At(HiloBoard.Side, HiloBoard.FootRow).With(
            Make.Button(Text("HILO.SKIP"), Look.Gold, width: 236, height: 84, icon: "video").Named("Skip").With(SkipButton).With(spinner));
        SceneObject[] controls =
        [
            HiloHistoryController.Build().Top(2).Out(out HiloHistoryController history),
            GuessButton.Build("Lower", onGuess).At(-HiloBoard.Side, HiloBoard.GuessRow).Out(out GuessButton low),
            GuessButton.Build("Higher", onGuess).At(HiloBoard.Side, HiloBoard.GuessRow).Out(out GuessButton high),
            _skipPanel,
            history.Plaque.At(0, HiloBoard.MultiplierRow),
        ];
        HistoryController = history;
        Low = low;
        High = high;
        return controls;
    }

    public override void SetControlState(bool isGameRunning)
    {
        base.SetControlState(isGameRunning);
        Play.Interactable = !isGameRunning;
        Play.Object.DimUnlessUsable(!isGameRunning);
    }

    public void SetInGameControls(bool claimEnabled, bool inGameEnabled, long collectAmount)
    {
        // Collecting needs both flags, so closing the guesses also closes TAKE, whatever
        // claimEnabled says.
        IsCollectEnabled = claimEnabled && inGameEnabled;
        CanGuess = inGameEnabled;
        Take.Amount = collectAmount;
        Take.IsInteractable = IsCollectEnabled;
        Low.IsOpen = High.IsOpen = _skipPanel.Interactable = inGameEnabled;
        _skipPanel.DimUnlessUsable(inGameEnabled);
    }

    public void SetBets(HiloBetModel bets)
    {
        Low.Offer(bets.Low, bets);
        High.Offer(bets.High, bets);
    }

    /// <summary>
    /// Any type other than Low's gives High, even one on neither button, so the caller must first
    /// check that the type is offered, as HiloMainMenu.MoveNext does.
    /// </summary>
    public GuessButton ButtonOf(HiloMachine.BetType betType) => betType == Low.BetType ? Low : High;

    public void ResetGuesses()
    {
        Low.Release();
        High.Release();
    }
}
