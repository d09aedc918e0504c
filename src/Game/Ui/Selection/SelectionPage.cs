// The controls under every board, on the player's real account: what is unlocked here is unlocked in the game.
using Orvel.Ui.Controls;

namespace Orvel.Ui.Selection;

internal static class SelectionPage
{
    [GalleryPage("selection")]
    public static SceneObject Build()
    {
        GameConfigs.Instance.Game = new GameDefinition { App = OrvelApp.Plinko, Title = new("SELECTION"), Model = GameModel.Of<object>(""), Build = static () => { } };
        SceneObject column = new SceneObject("Column") { AnchorMin = new Vector2(0.5f, 0), AnchorMax = new Vector2(0.5f, 1), Size = new Vector2(1080, 0) };
        column.Add(new Opening(column));
        return new SceneObject("Selection").Stretch().With(Make.Backdrop(), column);
    }

    private static SceneObject Controls(out GameControlGroup group)
    {
        SceneObject bets = BetController.Build().Put(32, 78), risks = RiskSelector.Build().Put(32, 254), boards = BoardSelector.Build().Put(646, 254);
        group = new GameControlGroup
        {
            BetController = bets.Require<BetController>(),
            SelectionController = new SelectionController { RiskSelector = risks.Require<RiskSelector>(), BoardSelector = boards.Require<BoardSelector>() },
            PlayLoading = Make.Spinner(),
        };
        return Make.Panel(1032, 560, "Controls").Bottom(176).With(group).With(group.SelectionController).With(
            Make.Caption("BET").Put(36, 52), bets,
            Make.Caption("RISK").Put(36, 230), risks,
            Make.Caption("ROWS").Put(652, 230), boards,
            Make.Button("PLAY", Look.Green, null, 968, 136).Named("Play").Put(32, 382));
    }

    private sealed class Opening(SceneObject column) : OrvelBehaviour, IControlGroupOptions
    {
        public int RiskOptionCount => 3;
        public IReadOnlyList<string> RiskOptionDescriptions => ["Low", "Medium", "High"];
        public int BoardOptionCount => 4;
        public IReadOnlyList<string> BoardOptionDescriptions => ["8", "10", "12", "16"];

        protected override void OnCreated() => Open().Forget("the account");

        private async Task Open()
        {
            await Frame.Until(static () => GameManager.Instance.IsDataLoaded, Lifetime);
            column.With(
                GemDisplay.Build().Put(28, 36),
                RewardedPlayButton.Build().Put(720, 34),
                Controls(out GameControlGroup group));
            group.SelectionController.ConfigureSelectedIndices(-1, -1);
            group.UpdateBets([10, 20, 50, 100, 200, 500, 1000, 25_000], 3, 1);
            group.UpdateSelections(this);
        }
    }
}
