// Gives a game access to its bet, risk and board selectors, and its play button.
using Orvel.Ui.Selection;
using Orvel.Ui.Stating;

namespace Orvel.Ui.Controls;

public enum ControlGroupState { Betting = 0, InGame = 1 }

public enum UIActivity { Disable = 0, Enable = 1 }

public enum CollectButtonState { Active = 0, Inactive = 1 }

/// <summary>The risk and board options that a game offers.</summary>
public interface IControlGroupOptions
{
    int RiskOptionCount { get; }
    IReadOnlyList<string> RiskOptionDescriptions { get; }
    int BoardOptionCount { get; }
    IReadOnlyList<string> BoardOptionDescriptions { get; }
}

/// <summary><see cref="ControlPanel.Build"/> creates the controls and assigns them to the properties here.</summary>
public class GameControlGroup : OrvelBehaviour
{
    private long _shownBet;

    public BetControllerBase BetController { get; set; } = null!;
    public SelectionController SelectionController { get; set; } = null!;

    public IReadOnlyList<SceneObject> BlockWhilePlaying { get; set; } = [];

    /// <summary>The play button, or the row that contains it.</summary>
    public SceneObject PlayRow { get; set; } = null!;

    /// <summary>Spinner on the play button, shown if the player taps it before the board is ready for the next round.</summary>
    public SceneObject PlayLoading { get; set; } = null!;

    /// <summary>Chooses the button that the tutorial hand points at when the player is idle.</summary>
    public BaseClickAssist? ClickAssistProvider { get; set; }

    /// <summary>The objects shown while betting, and those shown during a round.</summary>
    public StateBy<ControlGroupState> ControlStates { get; init; } = [];

    /// <summary>Room for the game's board, depending on which selectors are visible.</summary>
    public IReadOnlyList<SceneObject> MachineRectReferences { get; } =
        [new("Regular"), new("OnlyBoardSelection"), new("OnlyRiskSelection"), new("Enlarged")];

    public long CurrentBet => BetController.CurrentBet;

    /// <summary>The bet on display: of the running round, of a free round that comes next, or the selected one.</summary>
    public long ShownBet => _shownBet > 0 ? _shownBet : CurrentBet;

    public int SelectedBetIndex => BetController.SelectedBetIndex;
    public PagingController BetSelector => BetController.PagingController;

    public void UpdateBets(IReadOnlyList<long> bets, int rewardedBetStartingIndex, int selectedIndex) =>
        BetController.Configure(bets, rewardedBetStartingIndex, selectedIndex);

    /// <summary>Displays a bet in place of the selected one; 0 returns to the selected bet.</summary>
    public void ShowBet(long bet, bool isFree = false)
    {
        _shownBet = bet;
        BetController.ShowBet(ShownBet, isFree);
    }

    /// <summary>Sets the options of the risk and board selectors.</summary>
    public void UpdateSelections(IControlGroupOptions options)
    {
        if (SelectionController.Relationship == SelectionRelationship.RiskDependentBoard)
        {
            // Set the risks first, because the selected risk decides which boards are unlocked.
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

    /// <summary>Extra height of the control panel above the bet selector, for a game's own controls.</summary>
    protected internal virtual float HeadHeight => 0;

    /// <summary>Override to add a game's own controls to the panel.</summary>
    protected internal virtual void Customize(SceneObject panel, SceneObject playButton) { }

    public virtual void SetControlState(bool isGameRunning) =>
        ControlStates.State = isGameRunning ? ControlGroupState.InGame : ControlGroupState.Betting;
}
