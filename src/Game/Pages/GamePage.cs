// Page of the developers' gallery: the controls of a typical game screen.
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Pages;

/// <summary>
/// Imitates a game in which a ball drops through rows of pegs, to show the usual controls around a
/// board. Build swaps the running game's own screen for BuildScreen, and OnAfterShow fills in the
/// bets and selections before it draws the pegs. A round starts in OnPlayButtonClick and ends when
/// the fall's sequence is done. The ball's Active flag is the only record that a round is running.
/// </summary>
internal sealed class GamePage : BaseMenu, IGameScreen, IControlGroupOptions
{
    /// <summary>
    /// PegArea / Rows is the distance between pegs, not the width of the triangle. The last row has
    /// Rows + 1 gaps, so 8 rows span 9 * 95 = 855, which still fits the board's 900.
    /// </summary>
    private const float BoardSize = 900, PegArea = 760;

    private static readonly int[] s_rows = [8, 10, 12, 16];

    private readonly GameControlGroup _group = new();
    private readonly SceneObject _pegs = new("Pegs"), _ball = Make.Icon("ball", 48);

    public override MenuType MenuType => MenuType.Main;

    public int RiskOptionCount => SelectionPage.Risks.Length;
    public IReadOnlyList<string> RiskOptionDescriptions => SelectionPage.Risks;
    public int BoardOptionCount => s_rows.Length;
    public IReadOnlyList<string> BoardOptionDescriptions => [.. s_rows.Select(static rows => $"{rows}")];
    public bool IsGameRunning => _ball.Active;

    /// <summary>
    /// Valid only while the selected index lies within s_rows, so nothing may read it before the
    /// selections are set up.
    /// </summary>
    private int Rows => s_rows[_group.SelectionController.SelectedBoardIndex];

    /// <summary>
    /// Gallery.Show sets the current game before it calls this. The returned object is empty, but
    /// the gallery needs one to attach its page turner to.
    /// </summary>
    [GalleryPage("game", KeepsAccount = true)]
    public static SceneObject Build()
    {
        GameDefinition game = GameConfigs.Instance.Game!;
        GameStart.Build(game.App, game with
        {
            Build = static () => MenuTemplates.Add(MenuType.Main, static () => BuildScreen(GallerySheet.Area(BoardSize, BoardSize))),
        });
        return new SceneObject("Page");
    }

    public static SceneObject BuildScreen(SceneObject board, IReadOnlyList<SceneObject>? buttons = null)
    {
        var menu = new GamePage { IsRoot = true };
        menu._ball.Active = false;
        return GameScreen.Build(menu, Make.Backdrop(), board.With(menu._pegs, menu._ball), [ControlPanel.Build(menu._group)], buttons);
    }

    public void OnPlayButtonClick(bool isRewarded)
    {
        // A second click or a free round that arrives during the fall is ignored, so two sequences
        // never move the ball at once.
        if (_ball.Active)
            return;
        SetRunning(true);
        // Row -1 with peg 0.5 gives x = 0.5 - 0.5 = 0, which is one row above the middle peg of
        // row 0.
        _ball.Position = PegPosition(-1, 0.5f);
        var fall = new Sequence();
        // Keeping the same peg number moves the ball half a gap to the left, and adding 1 moves it
        // half a gap to the right, because each row is centred and has one peg more.
        for (int row = 0, peg = 1; row < Rows; row++, peg += Rng.Range(0, 2))
            fall.Append(_ball.MoveTo(PegPosition(row, peg) + new Vector2(0, 32), 0.14f).Ease(Ease.InQuad));
        fall.For(_ball).Done(() => SetRunning(false));
    }

    public void OnOtherGamesButtonClicked() => RedirectToMoreApps();

    public void OnSettingsBtnClicked() => MenuManager.Navigate(MenuType.Settings);

    public void OnLeaderboardButtonClicked() { }

    public void OnRemoveAdsBtnClicked() => MenuManager.Navigate(MenuType.RemoveAds);

    protected override void OnActivated() => ListenWhileActive<RewardedPlayEarnedEvent>(OnFreeRound);

    protected override void OnAfterShow(object? param)
    {
        _group.SelectionController.ConfigureSelectedIndices(-1, -1);
        _group.UpdateBets(SelectionPage.Bets, 3, 1);
        _group.UpdateSelections(this);
        // Another board option changes Rows, and with it the number and the spacing of the pegs.
        _group.SelectionController.BoardSelector!.OnIndexChanged += _ => ShowPegs();
        ShowPegs();
    }

    private void OnFreeRound(RewardedPlayEarnedEvent round) => OnPlayButtonClick(isRewarded: true);

    private void SetRunning(bool isRunning)
    {
        _ball.Active = _group.PlayLoading.Active = isRunning;
        foreach (SceneObject control in _group.BlockWhilePlaying)
        {
            control.Interactable = !isRunning;
            control.FadeTo(isRunning ? 0.4f : 1, 0.3f);
        }
    }

    /// <summary>
    /// Centres a row of row + 3 pegs around x = 0. With 8 rows the gap is 95, so row 0 has its pegs
    /// at -95, 0 and 95, at a height of 3.5 * 95 = 332.5.
    /// </summary>
    private Vector2 PegPosition(int row, float peg) => new Vector2(peg - (row + 2) / 2f, (Rows - 1) / 2f - row) * PegArea / Rows;

    private void ShowPegs()
    {
        // Walks over a copy, because destroying a peg can change the list of children.
        foreach (SceneObject peg in _pegs.Children.ToArray())
            peg.Destroy();
        for (int row = 0; row < Rows; row++)
            for (int peg = 0; peg < row + 3; peg++)
                _pegs.Add(Make.Box(Look.Knob with { Depth = 2 }, 20, 20, "Peg")).Position = PegPosition(row, peg);
    }
}
