// The frame of a game's screen on the player's real account: what is unlocked here is unlocked in the game.
using Orvel.Ui.Selection;
using Orvel.Ui.Widgets;

namespace Orvel.Ui.Controls;

/// <summary>
/// Puts a game's screen together around one control group and serves as that group's source of risk
/// and board options. Build returns a page holding only an Opening, which waits for the account
/// data, builds the screen and shows it. Building the control panel fills the group's properties,
/// so this has to happen before OnAfterShow, which configures the selectors and bets through them.
/// </summary>
internal sealed class GamePage : BaseMenu, IGameScreen, IControlGroupOptions
{
    private readonly GameControlGroup _group = new();

    public override MenuType MenuType => MenuType.Main;

    public int RiskOptionCount => 3;
    public IReadOnlyList<string> RiskOptionDescriptions => ["Low", "Medium", "High"];
    public int BoardOptionCount => 4;
    public IReadOnlyList<string> BoardOptionDescriptions => ["8", "10", "12", "16"];

    [GalleryPage("game")]
    public static SceneObject Build()
    {
        var page = new SceneObject("Page").Stretch();
        page.Add(new Opening());
        return page;
    }

    public void OnPlayButtonClick(bool isRewarded)
    {
        // Each click flips the spinner, and its new state decides the rest: on blocks and dims the
        // parts to 0.4, off restores them.
        bool isRunning = _group.PlayLoading.Active = !_group.PlayLoading.Active;
        foreach (SceneObject part in _group.BlockWhilePlaying)
        {
            part.Interactable = !isRunning;
            part.FadeTo(isRunning ? 0.4f : 1, 0.3f);
        }
    }

    public void OnLeaderboardButtonClicked() { }

    protected override void OnAfterShow(object? param)
    {
        _group.SelectionController.ConfigureSelectedIndices(-1, -1);
        // Selected index 1 is the bet of 20; index 3, where the rewarded bets start, is 100.
        _group.UpdateBets([10, 20, 50, 100, 200, 500, 1000, 25_000], 3, 1);
        _group.UpdateSelections(this);
    }

    private static SceneObject BuildScreen()
    {
        var menu = new GamePage { IsRoot = true };
        SceneObject board = Make.Well(900, 900, 60, "Board");
        SceneObject help = Make.IconButton("question", Look.Violet).At(0, 0).Named("Help");
        help.Require<Button>().Clicked = () => TooltipManager.Instance.ShowTooltip(new Tooltip.Args("A game's board stands here, as large as it fits", help, Tooltip.Placement.Top, 3));
        return GameScreen.Build(menu, Make.Backdrop(), board.With(help), [ControlPanel.Build(menu._group)], LevelBar.Build(), RewardedPlayButton.Build().Put(28, 170));
    }

    private sealed class Opening : OrvelBehaviour
    {
        protected override void OnCreated() => Open().Forget("the account");

        private async Task Open()
        {
            await Frame.Until(static () => GameManager.Instance.IsDataLoaded, Lifetime);
            SceneObject screen = BuildScreen();
            // Added while inactive, so that the screen isn't active in the page before Show runs.
            screen.Active = false;
            Object.Add(screen);
            await screen.Require<GamePage>().Show();
        }
    }
}
