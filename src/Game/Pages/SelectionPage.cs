// Every way to choose a bet, a risk and a board, on a real account and with the sample videos.
using Orvel.Ui;
using Orvel.Ui.Selection;
using Orvel.Ui.Widgets;

namespace Orvel.Pages;

internal static class SelectionPage
{
    internal static readonly long[] Bets = [10, 20, 50, 100, 200, 500, 1000, 25_000];
    internal static readonly string[] Risks = ["Low", "Medium", "High"];

    [GalleryPage("bets")]
    public static SceneObject BetControllers() => Sheet.WithAccount(static page =>
    {
        SceneObject waiting = SideButton.Build("ticket", Look.Violet).Out(out SideButton side), plain = SideButton.Build("wheel").Out(out SideButton wheel);
        (side.Amount, side.Caption.Text, wheel.Caption.Text) = ($"{LocalizationUtils.Gem} 50", "00:09:59", "SPIN");
        side.SetWaiting(true);
        page.Add(Sheet.Build(null,
            Sheet.Part("THE BALANCE AND THE LEVEL", GemDisplay.Build(), LevelBar.Build()),
            Sheet.Part("THE LEVEL WITH THE NEXT ONE", LevelBar.Build(isRangeLevelBar: true)),
            Sheet.Part("SIDE BUTTONS: FREE ROUND, WAITING, GIFT, PLAIN", Side(RewardedPlayButton.Build()), Side(waiting), Side(FreeGemsButton.Build()), Side(plain)),
            Sheet.Part("A SLIDER WITH A STOP FOR EACH BET", SnappingSliderBetController.Build()),
            Sheet.Part("CHIPS", CarouselBetController.Build()),
            Sheet.Part("A STEPPER: THE FOURTH BET IS FOR A VIDEO", BetController.Build())));
        foreach (BetControllerBase bets in page.FindAll<BetControllerBase>().ToList())
            bets.Configure(Bets, 3, 0);
    });

    [GalleryPage("selection")]
    public static SceneObject Selectors() => Sheet.WithAccount(static page =>
    {
        SceneObject labeled = RiskSelector.BuildLabeled().Out(out RiskSelector risks), states = BoardSelector.Build(Sheet.Width).Out(out BoardSelector all), blocked = RiskSelector.Build();
        (blocked.Interactable, blocked.Alpha, states.Interactable) = (false, 0.4f, false);
        page.Add(Sheet.Build(null,
            Sheet.Part("EVERY STATE OF AN OPTION", states),
            Choice("ROWS OF RISKS AND BOARDS", RiskSelector.Build(), BoardSelector.Build()),
            Choice("A PAGER, AND BOARDS TO DRAG", RiskPagingSelector.Build(460), SteppedBoardSelector.Build(484)),
            Choice("WHAT A RISK WINS, AND A LIST OF BOARDS", labeled, SlidingBoardSelector.Build()),
            Sheet.Part("BLOCKED DURING A ROUND", blocked),
            Sheet.Part("PICTURES BY THE PLACE IN THE ROW", Plates())));
        foreach (SelectionController choice in page.FindAll<SelectionController>().ToList())
        {
            int boards = choice.BoardSelector is SlidingBoardSelector ? 12 : 4;
            choice.ConfigureSelectedIndices(-1, -1);
            choice.ConfigureBoards(boards, [.. Enumerable.Range(0, boards).Select(static board => $"{8 + 2 * board}")]).ConfigureRisks(Risks.Length, Risks);
        }
        all.Setup(5, ["Chosen", "Open", "Video", "Next", "Locked"], 0, 1);
        all.Enabled = false;
        blocked.Require<RiskSelector>().Setup(Risks.Length, Risks, 1, 2);
        foreach (LabeledRiskFactorSelectionItem risk in risks.Items)
            risk.SetMultiplierText($"up to {5 * (risk.Index + 1)}x");
    });

    private static SceneObject Side(SceneObject button) => Sheet.Room(SideButton.Room.X, SideButton.Room.Y, button.At(0, SideButton.Rise));

    private static SceneObject Choice(string caption, SceneObject risks, SceneObject boards) => Sheet.Part(caption, risks, boards)
        .With(new SelectionController { RiskSelector = risks.Require<BaseSelector>(), BoardSelector = boards.Require<BaseSelector>() });

    // The ends are round, the last one is the first one in a mirror.
    private static SceneObject Plates()
    {
        Picture end = Plate("plate end", 48), middle = Plate("plate", 0);
        SceneObject row = Sheet.Room(4 * 153 - 6, 96);
        for (int i = 0; i < 4; i++)
        {
            SceneObject plate = Make.Icon("gem", 147, 96).At(0, 0).Out(out Image image);
            var pictures = new BoardSelectionItemTextureVariantList(image, new(BoardPositionType.Corner, end), new(BoardPositionType.Middle, middle));
            row.Add(Sheet.Room(147, 96, plate, Make.Text($"{i + 1}", 44, null, 800)).Left(153 * i).With(new BoardSelectionItemTextureChanger(pictures)));
        }
        return row;
    }

    private static Picture Plate(string name, float corner) => Picture.From(147, 96, (canvas, width, height) =>
    {
        canvas.Scale(width / 147, height / 96);
        using SKShader shades = SKShader.CreateLinearGradient(default, new SKPoint(0, 96), [Look.Violet.Surface.Top, Look.Violet.Surface.Bottom], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = shades };
        canvas.ClipRect(new SKRect(0, 0, 147, 96));
        canvas.DrawRoundRect(0, 0, 147 + corner, 96, corner, corner, paint);
    }, name);
}
