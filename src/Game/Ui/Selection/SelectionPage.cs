// Every way to choose a bet, a risk and a board, on the player's real account: what is unlocked here is unlocked in the game.
namespace Orvel.Ui.Selection;

internal static class SelectionPage
{
    private static readonly long[] s_bets = [10, 20, 50, 100, 200, 500, 1000, 25_000];

    [GalleryPage("selection")]
    public static SceneObject Build()
    {
        SceneObject column = new SceneObject("Column") { AnchorMin = new Vector2(0.5f, 0), AnchorMax = new Vector2(0.5f, 1), Size = new Vector2(1080, 0) };
        column.Add(new Opening(column));
        return new SceneObject("Selection").Stretch().With(Make.Backdrop(), column);
    }

    private sealed class Opening(SceneObject column) : OrvelBehaviour
    {
        protected override void OnCreated() => Open().Forget("the account");

        private async Task Open()
        {
            await Frame.Until(static () => GameManager.Instance.IsDataLoaded, Lifetime);
            column.With(GemDisplay.Build().Put(28, 36), RewardedPlayButton.Build().Put(720, 34));
            SceneObject[] bets = [BetController.Build(), SnappingSliderBetController.Build(), CarouselBetController.Build()];
            float y = 220;
            foreach (SceneObject bet in bets)
            {
                column.Add(bet.Put(56, y));
                bet.Require<BetControllerBase>().Configure(s_bets, 3, 1);
                y += bet.Size.Y + 36;
            }
            Choose(y + 30, RiskSelector.Build(), BoardSelector.Build());
            Choose(y + 200, RiskPagingSelector.Build(460), SteppedBoardSelector.Build(484));
        }

        private void Choose(float y, SceneObject risks, SceneObject boards)
        {
            var choice = new SelectionController { RiskSelector = risks.Require<BaseSelector>(), BoardSelector = boards.Require<BaseSelector>() };
            column.With(risks.Put(56, y), boards.Put(1024 - boards.Size.X, y)).With(choice);
            choice.ConfigureSelectedIndices(-1, -1);
            choice.ConfigureBoards(4, ["8", "10", "12", "16"]).ConfigureRisks(3, ["Low", "Medium", "High"]);
        }
    }
}
