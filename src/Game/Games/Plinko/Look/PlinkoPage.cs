/*
 * Builds gallery pages that run a Plinko board under test buttons, one page per theme. The private
 * Build makes the board, takes the machine that comes with it and gives it to the buttons and to a
 * page behaviour. Once created, the behaviour waits for the game data, starts loading the recorded
 * falls and shows the 12-row board; after that the buttons drop chips or switch boards through
 * Show.
 */
using Orvel.Ui;

namespace Orvel.Games.Plinko;

internal sealed class PlinkoPage(BasePlinkoMachine machine) : OrvelBehaviour
{
    [GalleryPage("plinko-board", App = OrvelApp.Plinko)]
    public static SceneObject Build() => Build(PlinkoTheme.Standard);

    [GalleryPage("plinko-glavon", App = OrvelApp.Plinko)]
    public static SceneObject BuildGlavon() => Build(PlinkoTheme.Glavon);

    [GalleryPage("plinko-wendrix", App = OrvelApp.Plinko)]
    public static SceneObject BuildWendrix() => Build(PlinkoTheme.Wendrix);

    private static SceneObject Build(PlinkoTheme theme)
    {
        SceneObject board = PlinkoBoard.Build(theme, out BasePlinkoMachine machine).At(0, 260);
        var page = new PlinkoPage(machine);
        SceneObject controls = new SceneObject("Controls") { Size = new Vector2(1000, 300) }.Bottom(200).With(
            Make.Button("1", Look.Green, () => machine.Drop(1), 300).At(-330, 60).Named("One"),
            Make.Button("10", Look.Green, () => machine.Drop(10), 300).At(0, 60).Named("Ten"),
            Make.Button("50", Look.Green, () => machine.Drop(50), 300).At(330, 60).Named("Fifty"),
            Make.Button("8 rows", Look.Violet, () => page.Show(0), 300).At(-330, -80),
            Make.Button("12 rows", Look.Violet, () => page.Show(1), 300).At(0, -80),
            Make.Button("16 rows", Look.Violet, () => page.Show(2), 300).At(330, -80));
        return new SceneObject("Page") { Components = { new FeedbackManager(), page } }.Stretch().With(Make.Backdrop(), board, controls);
    }

    protected override void OnCreated() => OpenAsync().Forget("the account");

    private async Task OpenAsync()
    {
        await Frame.Until(static () => GameManager.Instance.IsDataLoaded, Lifetime);
        // Not awaited, so the board appears without waiting for the recorded falls.
        machine.LoadAsync().Forget("the recorded falls");
        Show(1);
    }

    /// <summary>
    /// The index picks the board model: 0, 1 and 2 belong to the buttons for 8, 12 and 16 rows.
    /// </summary>
    private void Show(int board)
    {
        var model = (PlinkoModel)Configs.MachineModel!;
        machine.Setup(model, model.BoardModels[board], board, 1);
    }
}
