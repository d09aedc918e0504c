// Pages of the developers' gallery: all controls that select a bet, a risk or a board.
using Orvel.Ui;
using Orvel.Ui.Selection;
using Orvel.Ui.Widgets;

namespace Orvel.Pages;

/// <summary>
/// Shows the controls for choosing bets, risks and boards side by side, filled with sample values.
/// Both pages build the controls, add them to the page and then find them there by type to
/// configure them, so another bet control or Choice gets its values without further code. Controls
/// that need a special state are kept in variables and set up after that loop.
/// </summary>
internal static class SelectionPage
{
    /// <summary>
    /// Sample values that the pages of panels and screens use too. The readonly modifier guards the
    /// reference but not the elements, so a write to an element would change those pages as well.
    /// </summary>
    internal static readonly long[] Bets = [10, 20, 50, 100, 200, 500, 1000, 25_000];
    internal static readonly string[] Risks = ["Low", "Medium", "High"];

    [GalleryPage("bets")]
    public static SceneObject BetControllers() => GallerySheet.WithAccount(static page =>
    {
        SceneObject waiting = SideButton.Build("ticket", Look.Violet).Out(out SideButton side);
        SceneObject plain = SideButton.Build("wheel").Out(out SideButton wheel);
        side.Amount = $"{LocalizationUtils.Gem} 50";
        side.Caption.Text = "00:09:59";
        wheel.Caption.Text = "SPIN";
        side.SetWaiting(true);
        page.Add(GallerySheet.Build(start: null,
            GallerySheet.Section("THE BALANCE AND THE LEVEL", GemDisplay.Build(), LevelBar.Build()),
            GallerySheet.Section("THE LEVEL WITH THE NEXT ONE", LevelBar.Build(isRangeLevelBar: true)),
            GallerySheet.Section("SIDE BUTTONS: FREE ROUND, WAITING, GIFT, PLAIN",
                Side(RewardedPlayButton.Build()),
                Side(waiting),
                Side(FreeGemsButton.Build()),
                Side(plain)),
            GallerySheet.Section("A SLIDER WITH A STOP FOR EACH BET", SnappingSliderBetController.Build()),
            GallerySheet.Section("CHIPS", CarouselBetController.Build()),
            GallerySheet.Section("A STEPPER: THE FOURTH BET IS FOR A VIDEO", BetController.Build())));
        // ToList finishes the search first, so that Configure may change the scene without
        // disturbing the loop.
        foreach (BetControllerBase bets in page.FindAll<BetControllerBase>().ToList())
            bets.Configure(Bets, 3, 0);
    });

    [GalleryPage("selection")]
    public static SceneObject Selectors() => GallerySheet.WithAccount(static page =>
    {
        SceneObject labeled = RiskSelector.BuildLabeled().Out(out RiskSelector risks);
        // This selector is not part of a Choice, so it gets its five options directly from Setup
        // below, one for each state.
        SceneObject states = BoardSelector.Build(GallerySheet.Width).Out(out BoardSelector all);
        SceneObject blocked = RiskSelector.Build();
        blocked.Interactable = false;
        blocked.Alpha = 0.4f;
        states.Interactable = false;
        page.Add(GallerySheet.Build(start: null,
            GallerySheet.Section("EVERY STATE OF AN OPTION", states),
            Choice("ROWS OF RISKS AND BOARDS", RiskSelector.Build(), BoardSelector.Build()),
            Choice("A PAGER, AND BOARDS TO DRAG", RiskPagingSelector.Build(460), SteppedBoardSelector.Build(484)),
            Choice("WHAT A RISK WINS", labeled, BoardSelector.Build(354)),
            GallerySheet.Section("BLOCKED DURING A ROUND", blocked)));
        foreach (SelectionController choice in page.FindAll<SelectionController>().ToList())
        {
            choice.ConfigureSelectedIndices(-1, -1);
            choice.ConfigureBoards(4, ["8", "10", "12", "14"]).ConfigureRisks(Risks.Length, Risks);
        }
        all.Setup(5, ["Chosen", "Open", "Video", "Next", "Locked"], 0, 1);
        all.Enabled = false;
        blocked.Require<RiskSelector>().Setup(Risks.Length, Risks, 1, 2);
        // Runs after the loop above, which gives this selector its three risks. Index counts from
        // 0, so the texts say 5x, 10x and 15x.
        foreach (LabeledRiskFactorSelectionItem risk in risks.Items)
            risk.SetMultiplierText($"up to {5 * (risk.Index + 1)}x");
    });

    private static SceneObject Side(SceneObject button) => GallerySheet.Area(SideButton.FullSize.X, SideButton.FullSize.Y, button.At(0, SideButton.OffsetY));

    /// <summary>
    /// Joins a risk selector and a board selector under one SelectionController, which the loop in
    /// Selectors then finds. Both objects must carry a BaseSelector themselves, since Require asks
    /// them for it.
    /// </summary>
    private static SceneObject Choice(string caption, SceneObject risks, SceneObject boards) => GallerySheet.Section(caption, risks, boards)
        .With(new SelectionController { RiskSelector = risks.Require<BaseSelector>(), BoardSelector = boards.Require<BaseSelector>() });
}
