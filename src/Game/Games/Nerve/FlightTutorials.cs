// What a newcomer learns in every flight: to start it, to take its win, and later to choose a higher board and more risk.
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Tutorial;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;

namespace Orvel.Games.Nerve;

public static class FlightTutorials
{
    /// <param name="playKey">What the host says before the first round.</param>
    /// <param name="takeKey">What he says in it; {0} is the win.</param>
    /// <param name="inFlight">What stays lit meanwhile: the number and what flies.</param>
    public static void Add<TMachine>(FlightMenu<TMachine> menu, string playKey, string takeKey, params IReadOnlyList<SceneObject> inFlight)
        where TMachine : Play.Flight.BaseFlightMachine
    {
        GameControlGroup group = menu.ControlGroup;
        SceneObject? play = group.Object.Child("Play");
        group.Object
            .With(new ClickTutorial { ButtonToClick = play, HighlightObjects = [menu.Machine.Object], Description = playKey })
            .With(new TakeTutorial { TutorialType = TutorialType.Collect, TellsReward = true, ButtonToClick = play, HighlightObjects = inFlight, Description = takeKey });
        AddChoices(group, menu.Machine, "FLIGHT.BOARD", "FLIGHT.TUTORIAL.BOARD", "FLIGHT.TUTORIAL.RISK");
    }

    /// <summary>The lessons of board and risk alone, for a game whose boards are its highest multipliers.</summary>
    /// <param name="captionKey">What stands over the boards.</param>
    /// <param name="cardX">Where the card that compares two boards stands, from the machine's middle.</param>
    public static void AddChoices(GameControlGroup group, BaseMachine machine, string captionKey, string boardKey, string riskKey, float cardX = 0)
    {
        var boards = (BoardSelector)group.SelectionController.BoardSelector!;
        group.Object
            .With(new ClassicBoardSelectionTutorial { Selector = boards, Machine = machine, Description = boardKey, Anim = () => Preview(boards, captionKey).At(cardX, 60) })
            .With(new BaseRiskSelectionTutorial { Selector = (RiskSelector)group.SelectionController.RiskSelector!, Machine = machine, Description = riskKey });
    }

    private static SceneObject Preview(BoardSelector boards, string captionKey)
    {
        return CrossFade.Build(Card(boards.SelectedIndex, 110, SKColors.White), Card(BaseSelectionTutorial.OptionToTry(boards)!.Index, 150, Look.Bright), followsTap: true);

        SceneObject Card(int board, float size, Color color) => new SceneObject("Top") { Size = new Vector2(400, 220) }.With(
            Make.Text(Text(captionKey), 40, Look.Quiet, weight: 800).At(0, 82),
            Make.Text(boards.DescriptionOf(board), size, color, weight: 800, outline: 7).At(0, -24));
    }

    /// <summary>Time stands still while he reads.</summary>
    private sealed class TakeTutorial : ClickTutorial
    {
        private bool _holdsTime;

        public override void StopTutorial()
        {
            (_holdsTime, Time.Scale) = (false, 1);
            base.StopTutorial();
        }

        protected override IEnumerable<ITutorialAction> Build()
        {
            (_holdsTime, Time.Scale) = (true, 0);
            return base.Build();
        }

        // A popup needs time to come and go, and behind it the number waits anyway.
        protected override void OnUpdate()
        {
            if (_holdsTime)
                Time.Scale = IsCovered || Ui.MenuManager.Service.IsNavigating ? 1 : 0;
        }
    }
}
