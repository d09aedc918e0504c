// Pages of the developers' gallery: the games' control panels in all their states.
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;

namespace Orvel.Pages;

/// <summary>
/// Fills gallery sheets with control panels and drives them into states that otherwise appear
/// during play. A page creates its control groups first, one for each panel, because
/// ControlPanel.Build takes the group that the panel belongs to. It then calls Show, which puts the
/// panels on the sheet and gives the groups their bets. After that it sets risks, boards, hits or
/// button states on the same group objects.
/// </summary>
internal static class PanelPages
{
    [GalleryPage("panels")]
    public static SceneObject Choices() => GallerySheet.WithAccount(static page =>
    {
        GameControlGroup[] groups = [new(), new(), new()];
        Show(page, groups,
            ControlPanel.Build(groups[0], risks: null, boards: null, buildBets: CarouselBetController.Build),
            ControlPanel.Build(groups[1], "CONTROLS.RISK", boards: null, buildBets: SnappingSliderBetController.Build, buildRisks: RiskPagingSelector.Build),
            ControlPanel.Build(groups[2], risks: null, buildBoards: SteppedBoardSelector.Build));
        foreach (GameControlGroup group in groups)
        {
            group.SelectionController.ConfigureSelectedIndices(-1, -1);
            group.SelectionController.ConfigureBoards(6, ["1", "2", "3", "4", "5", "6"]).ConfigureRisks(3, SelectionPage.Risks);
        }
    });

    [GalleryPage("panels-cells")]
    public static SceneObject Cells() => GallerySheet.WithAccount(static page =>
    {
        MineGameControlGroup[] groups = [new(), new(), new()];
        Show(page, groups, [.. groups.Select(static group => ControlPanel.Build(group, risks: null, boards: null))]);
        foreach (MineGameControlGroup group in groups)
            group.HitController!.CreateItems(new([1.09f, 1.25f, 1.43f, 1.66f, 1.94f, 2.29f, 2.73f, 3.28f, 4]));
        groups[1].UpdatePayoutButton(gameInProgress: true, canPayout: false, 1);
        // Counts the calls of Hit. Hit runs twice while the page is built, once through
        // PayoutClicked and once directly, so the third panel opens after tries 0 and 1, and its
        // payout button goes on from 2.
        int hits = 0;
        (groups[2].PayoutClicked = Hit)();
        Hit();

        void Hit()
        {
            // Nine multipliers were created above, so 8 is the last index; further clicks repeat
            // it.
            groups[2].HitController!.TryNext(Math.Min(hits++, 8), default);
            groups[2].UpdatePayoutButton(gameInProgress: true, canPayout: true, groups[2].HitController!.LastAchievedItem?.Multiplier);
        }
    });

    [GalleryPage("panels-crash")]
    public static SceneObject Crash() => GallerySheet.WithAccount(static page =>
    {
        KestivaGameControlGroup[] groups = [new(), new(), new(), new()];
        Show(page, groups, [.. groups.Select(static group => ControlPanel.Build(group, risks: null, boards: null))]);
        // The value of a state is the index of its group, so the values must lie between 0 and 3.
        // A state with the value 4 needs a fifth group, or the indexing throws.
        foreach (KestivaButtonState state in Enum.GetValues<KestivaButtonState>())
            groups[(int)state].UpdatePlayButton(state);
    });

    private static void Show(SceneObject page, IEnumerable<GameControlGroup> groups, params SceneObject[] panels)
    {
        page.Add(GallerySheet.Build(start: null, panels));
        foreach (GameControlGroup group in groups)
            group.UpdateBets(SelectionPage.Bets, SelectionPage.Bets.Length, 3);
    }
}
