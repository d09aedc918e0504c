// Tutorials of the crash games: starting a flight, cashing out, and choosing a board and a risk.
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Tutorial;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;

namespace Orvel.Games.Nerve;

public static class FlightTutorials
{
    /// <param name="takeKey">Localization key of the cash-out tutorial's text; {0} is the current win.</param>
    /// <param name="inFlight">Objects to highlight during the cash-out tutorial.</param>
    public static void Add<TMachine>(FlightMenu<TMachine> menu, string playKey, string takeKey, params IReadOnlyList<SceneObject> inFlight)
        where TMachine : Play.Flight.BaseFlightMachine
    {
        GameControlGroup group = menu.ControlGroup;
        SceneObject? play = group.Object.Child("Play");
        group.Object
            .With(new ClickTutorial { ButtonToClick = play, HighlightObjects = [menu.Machine.Object], Description = playKey })
            .With(new TakeTutorial
            {
                TutorialType = TutorialType.Collect,
                ShowsCurrentWin = true,
                ButtonToClick = play,
                HighlightObjects = inFlight,
                Description = takeKey,
            });
        AddChoices(group, menu.Machine, "FLIGHT.BOARD", "FLIGHT.TUTORIAL.BOARD", "FLIGHT.TUTORIAL.RISK");
    }

    /// <summary>Adds tutorials for choosing a board and a risk, without those for play and cash-out.</summary>
    /// <param name="captionKey">Localization key of the caption above a board's highest multiplier, in the board tutorial.</param>
    public static void AddChoices(GameControlGroup group, BaseMachine machine, string captionKey, string boardKey, string riskKey, float cardX = 0)
    {
        var boards = (BoardSelector)group.SelectionController.BoardSelector!;
        group.Object
            .With(new ClassicBoardSelectionTutorial
            {
                Selector = boards,
                Machine = machine,
                Description = boardKey,
                Anim = () => Preview(boards, captionKey).At(cardX, 60),
            })
            .With(new BaseRiskSelectionTutorial
            {
                Selector = (RiskSelector)group.SelectionController.RiskSelector!,
                Machine = machine,
                Description = riskKey,
            });
    }

    private static SceneObject Preview(BoardSelector boards, string captionKey)
    {
        SceneObject current = Card(boards.SelectedIndex, 110, SKColors.White);
        SceneObject suggested = Card(BaseSelectionTutorial.OptionToTry(boards)!.Index, 150, Look.Bright);
        return CrossFade.Build(current, suggested, followsTap: true);

        SceneObject Card(int board, float size, Color color) => new SceneObject("Top") { Size = new Vector2(400, 220) }.With(
            Make.Text(Text(captionKey), 40, Look.Quiet, weight: 800).At(0, 82),
            Make.Text(boards.DescriptionOf(board), size, color, weight: 800, outline: 7).At(0, -24));
    }

    /// <summary>The cash-out tutorial, which pauses the flight while the player reads.</summary>
    private sealed class TakeTutorial : ClickTutorial
    {
        private bool _pausesTime;

        public override void StopTutorial()
        {
            _pausesTime = false;
            Time.Scale = 1;
            base.StopTutorial();
        }

        protected override IEnumerable<ITutorialAction> Build()
        {
            _pausesTime = true;
            Time.Scale = 0;
            return base.Build();
        }

        // This tutorial pauses time, but a popup over it needs time to run for its animations.
        protected override void OnUpdate()
        {
            if (_pausesTime)
                Time.Scale = IsCovered || Ui.MenuManager.Service.IsNavigating ? 1 : 0;
        }
    }
}
