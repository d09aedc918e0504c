// The panel below every game's board: bet, risk, board and play.
using Orvel.Ui.Selection;
using Orvel.Ui.Stating;

namespace Orvel.Ui.Controls;

public enum ControlGroupState { Betting = 0, InGame = 1 }

/// <summary>Looks of what is either usable or not.</summary>
public enum UIActivity { Disable = 0, Enable = 1 }

/// <summary>Looks of a button that collects what was won.</summary>
public enum CollectButtonState { Active = 0, Inactive = 1 }

/// <summary>What a game offers to choose besides the bet.</summary>
public interface IControlGroupOptions
{
    int RiskOptionCount { get; }
    IReadOnlyList<string> RiskOptionDescriptions { get; }
    int BoardOptionCount { get; }
    IReadOnlyList<string> BoardOptionDescriptions { get; }
}

/// <summary>Filled by <see cref="ControlPanel"/>.</summary>
public class GameControlGroup : OrvelBehaviour
{
    public BetControllerBase BetController { get; set; } = null!;
    public SelectionController SelectionController { get; set; } = null!;

    /// <summary>Parts of the panel that the game blocks while a round runs.</summary>
    public IReadOnlyList<SceneObject> BlockWhilePlaying { get; set; } = [];

    /// <summary>The play button, or what holds it and those beside it.</summary>
    public SceneObject PlayRow { get; set; } = null!;

    /// <summary>The waiting mark on the play button.</summary>
    public SceneObject PlayLoading { get; set; } = null!;

    /// <summary>Tells the hint for an idle player where to point: at the first button of the play row, unless the game says otherwise.</summary>
    public BaseClickAssist? ClickAssistProvider { get; set; }

    /// <summary>What is seen while betting and what is seen in the game.</summary>
    public StateBy<ControlGroupState> ControlStates { get; init; } = [];

    /// <summary>
    /// The room of a stretched board with both selectors, with the boards only, with the risks only and with neither. The
    /// screen gives the board the right one by itself.
    /// </summary>
    public IReadOnlyList<SceneObject> MachineRectReferences { get; } = [new("Regular"), new("OnlyBoardSelection"), new("OnlyRiskSelection"), new("Enlarged")];

    public long CurrentBet => BetController.CurrentBet;

    /// <summary>What the running round is played for: a free one has a bet of its own. Between rounds and turns, set to 0, it is the chosen bet.</summary>
    public long RoundBet
    {
        get => field > 0 ? field : CurrentBet;
        set
        {
            field = value;
            BetController.ShowBet(RoundBet);
        }
    }

    public int SelectedBetIndex => BetController.SelectedBetIndex;
    public PagingController BetSelector => BetController.PagingController;

    public void UpdateBets(IReadOnlyList<long> bets, int rewardedBetStartingIndex, int selectedIndex) =>
        BetController.Configure(bets, rewardedBetStartingIndex, selectedIndex);

    /// <summary>The choice that the other one depends on comes first.</summary>
    public void UpdateSelections(IControlGroupOptions options)
    {
        if (SelectionController.Relationship == SelectionRelationship.RiskDependentBoard)
        {
            SelectionController
                .ConfigureRisks(options.RiskOptionCount, options.RiskOptionDescriptions)
                .ConfigureBoards(options.BoardOptionCount, options.BoardOptionDescriptions);
        }
        else
        {
            SelectionController
                .ConfigureBoards(options.BoardOptionCount, options.BoardOptionDescriptions)
                .ConfigureRisks(options.RiskOptionCount, options.RiskOptionDescriptions);
        }
    }

    /// <summary>Room over the bet for what the panel of this game has beyond the common one.</summary>
    protected internal virtual float HeadHeight => 0;

    /// <summary>Adds what the panel of this game has beyond the common one.</summary>
    protected internal virtual void Dress(SceneObject panel, SceneObject playButton) { }

    public virtual void SetControlState(bool isGameRunning) =>
        ControlStates.State = isGameRunning ? ControlGroupState.InGame : ControlGroupState.Betting;
}
