// Every way to choose a bet, a risk and a board, on the player's real account: what is unlocked here is unlocked in the game.
namespace Orvel.Ui.Selection;

/// <summary>
/// Builds a gallery page with the gem display, the free round button, three bet controls and three
/// pairs of risk and board selectors. Build returns the empty column at once; its Opening component
/// fills it after the account data has loaded. Open places the controls from top to bottom, and
/// Choose gives each pair of selectors its own SelectionController.
/// </summary>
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
            // Wait before building anything, because the controls read the account's balance and
            // unlocks.
            await Frame.Until(static () => GameManager.Instance.IsDataLoaded, Lifetime);
            column.With(GemDisplay.Build().Put(28, 36), RewardedPlayButton.Build().Put(720, 34));
            SceneObject[] bets = [BetController.Build(), SnappingSliderBetController.Build(), CarouselBetController.Build()];
            float y = 220;
            foreach (SceneObject bet in bets)
            {
                column.Add(bet.Put(56, y));
                bet.Require<BetControllerBase>().Configure(s_bets, 3, 1);
                // Each control starts 36 below the end of the one before, whatever its height. The
                // rows further down are placed relative to the final value.
                y += bet.Size.Y + 36;
            }
            Choose(y + 30, RiskSelector.Build(), BoardSelector.Build());
            Choose(y + 200, RiskPagingSelector.Build(460), SteppedBoardSelector.Build(484));
            SceneObject risks = RiskSelector.Build().Out(out RiskSelector labelled);
            Choose(y + 370, risks, SlidingBoardSelector.Build(), 12);
            // Labels the three risks "up to 5x", "up to 10x" and "up to 15x".
            for (int i = 0; i < 3; i++)
                labelled.SetMultiplierText(i, $"up to {5 * (i + 1)}x");
            column.Add(Plates().Put(56, y + 530));
        }

        // The ends are round, the last one is the first one in a mirror.
        private static SceneObject Plates()
        {
            Picture end = Plate("plate end", 60), middle = Plate("plate", 0);
            var row = new SceneObject("Plates") { Size = new Vector2(590, 96) };
            for (int i = 0; i < 4; i++)
            {
                // The step equals the plate's width, so the plates touch: they start at 0, 147,
                // 294 and 441.
                SceneObject plate = Make.Icon("gem", 147, 96).Left(147 * i).Out(out Image image);
                row.Add(plate.With(new BoardSelectionItemTextureChanger(new BoardSelectionItemTextureVariantList(image, new(BoardPositionType.Corner, end), new(BoardPositionType.Middle, middle)))));
            }
            return row;
        }

        private static Picture Plate(string name, float corner) => Picture.From(147, 96, (canvas, width, height) =>
        {
            using SKShader shades = SKShader.CreateLinearGradient(default, new SKPoint(0, height), [Look.Violet.Surface.Top, Look.Violet.Surface.Bottom], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { IsAntialias = true, Shader = shades };
            // The shape is wider than the picture by one corner, which leaves only its left side
            // round. At a width of 147 and a corner of 60 it ends at 207, so its right curves
            // begin just at the picture's edge. A corner of 0 gives a plain rectangle.
            canvas.DrawRoundRect(0, 0, width + corner, height, corner, corner, paint);
        }, name);

        private void Choose(float y, SceneObject risks, SceneObject boards, int boardCount = 4)
        {
            var choice = new SelectionController { RiskSelector = risks.Require<BaseSelector>(), BoardSelector = boards.Require<BaseSelector>() };
            // Aligns the boards' right edge to 1024, which leaves the same margin of 56 in the
            // 1080 wide column as on the left.
            column.With(risks.Put(56, y), boards.Put(1024 - boards.Size.X, y)).With(choice);
            choice.ConfigureSelectedIndices(-1, -1);
            // Boards are named by even numbers from 8: four boards give 8, 10, 12 and 14.
            choice.ConfigureBoards(boardCount, [.. Enumerable.Range(0, boardCount).Select(static board => $"{8 + 2 * board}")]).ConfigureRisks(3, ["Low", "Medium", "High"]);
        }
    }
}
