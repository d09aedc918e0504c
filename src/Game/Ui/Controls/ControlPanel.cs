// The panel below the board: the bet, then risk and board side by side, then the play button. It is as high as what it shows.
using Orvel.Ui.Selection;
using Orvel.Ui.Widgets;

namespace Orvel.Ui.Controls;

public sealed class ControlPanel : Component
{
    private const float Width = 1032, Edge = 32, Room = Width - 2 * Edge, Gap = 24, RiskWidth = 590;
    private const float OverBet = 78, OverChoices = 64, OverPlay = 32, UnderPlay = 42, UnderPanel = 6;

    private readonly GameControlGroup _group;
    private readonly SceneObject _bet, _best = BestScorePanel.Build(), _play;
    private readonly SceneObject? _risk, _board;
    private readonly float? _betWidth;
    private readonly float _riskWidth;

    private ControlPanel(GameControlGroup group, SceneObject bet, SceneObject? risk, SceneObject? board, SceneObject play, float? betWidth, float riskWidth) =>
        (_group, _bet, _risk, _board, _play, _betWidth, _riskWidth) = (group, bet, risk, board, play, betWidth, riskWidth);

    /// <summary>
    /// Fills a game's control group and gives back its panel, which stands at the lower edge of the screen. A game with one
    /// risk or one board only leaves out the caption of that choice and gets a panel without it. Another way to choose
    /// is given as its builder, which gets the width: <c>buildBets: CarouselBetController.Build</c>.
    /// </summary>
    /// <param name="buildPlay">What stands in the place of the play button, as high as it likes.</param>
    /// <param name="betWidth">The bet is so wide and shares its row with the game's only other choice.</param>
    /// <param name="riskWidth">What the risks take of the row that they share with the boards.</param>
    /// <param name="areChoicesSwapped">For a game whose boards are what a player calls the risk: they stand on the left, where he looks for it.</param>
    public static SceneObject Build(
        GameControlGroup group, string? risks = "CONTROLS.RISK", string? boards = "CONTROLS.ROWS", SelectionRelationship relationship = default, ButtonLook? play = null,
        Func<float, SceneObject>? buildBets = null, Func<float, SceneObject>? buildRisks = null, Func<float, SceneObject>? buildBoards = null,
        Func<float, SceneObject>? buildPlay = null, float? betWidth = null, bool areChoicesSwapped = false, float riskWidth = RiskWidth)
    {
        if (betWidth != null && (risks == null) == (boards == null))
            throw new ArgumentException("The bet shares its row with exactly one choice.", nameof(betWidth));
        (float left, float right) = ChoiceWidths(risks != null && boards != null, betWidth, riskWidth);
        if (areChoicesSwapped)
            (left, right) = (right, left);
        SceneObject bet = (buildBets ?? BetController.Build)(betWidth ?? Room).With(Caption("CONTROLS.BET"));
        SceneObject? risk = risks == null ? null : (buildRisks ?? RiskSelector.Build)(left).With(Caption(risks));
        SceneObject? board = boards == null ? null : (buildBoards ?? BoardSelector.Build)(right).With(Caption(boards));
        if (betWidth != null && (risk ?? board) is { } beside)
            beside.Size = beside.Size with { Y = Math.Max(beside.Size.Y, bet.Size.Y) };
        SceneObject loading = Make.Spinner(84).Right(28, 4).Named("PlayLoading");
        loading.Active = false;
        SceneObject playButton = (buildPlay?.Invoke(Room) ?? PlayButton(play ?? Look.Green)).Bottom(UnderPlay).With(loading);

        var layout = new ControlPanel(group, bet, areChoicesSwapped ? board : risk, areChoicesSwapped ? risk : board, playButton, betWidth, riskWidth);
        var selection = new SelectionController
        {
            RiskSelector = risk?.Require<BaseSelector>(),
            BoardSelector = board?.Require<BaseSelector>(),
            Relationship = relationship,
            VisibilitiesChanged = layout.Arrange,
        };
        group.BetController = bet.Require<BetControllerBase>();
        group.SelectionController = selection;
        group.PlayRow = playButton;
        group.PlayLoading = loading;
        group.ClickAssistProvider ??= new MainMenuClickAssistProvider(playButton.Find<Button>()?.Object ?? playButton);
        group.BlockWhilePlaying = [.. new[] { bet, risk, board }.OfType<SceneObject>()];
        SceneObject panel = Make.Panel(Width, 0, "Controls").With(group).With(selection).With(layout).With(bet, layout._best, risk, board, playButton);
        panel.Pivot = new Vector2(0.5f, 0);
        layout.Arrange();
        group.Dress(panel.Bottom(UnderPanel), playButton);
        return panel;
    }

    /// <summary>Where the panel and its play button stand in the world, also while the panel has slid away.</summary>
    public (Rect Panel, Rect Play) AtRest
    {
        get
        {
            Rect room = Object.Parent!.WorldRect;
            var panel = new Rect(room.Center.X - Width / 2, room.Y + UnderPanel, Width, Object.Size.Y);
            return (panel, new Rect(panel.Center.X - _play.Size.X / 2, panel.Y + UnderPlay, _play.Size.X, _play.Size.Y));
        }
    }

    /// <summary>The plain play button, for a row that has something beside it.</summary>
    public static SceneObject PlayButton(ButtonLook look, float width = Room)
    {
        SceneObject button = Make.Button(Text("CONTROLS.PLAY"), look, width: width, height: 136).Named("Play").Calls(static screen => screen.OnPlayButtonClick(false));
        button.Require<ButtonFace>().Face.Add(new Shine(button.Require<Button>()));
        return button;
    }

    // A part of its control, so that it fades and hides with it.
    private static SceneObject Caption(string key) => Make.Caption(Text(key)).Put(4, -26);

    private static (float Risk, float Board) ChoiceWidths(bool areBothShown, float? betWidth, float riskWidth)
    {
        float alone = Room - (betWidth + Gap ?? 0);
        return areBothShown ? (riskWidth, Room - riskWidth - Gap) : (alone, alone);
    }

    private static void Place(SceneObject? part, float left, float top, float width)
    {
        if (part == null)
            return;
        part.Size = part.Size with { X = width };
        part.Put(left, top);
    }

    // A choice that is left alone takes the whole row, and a row without any is gone.
    private void Arrange()
    {
        bool hasRisk = _risk is { Active: true }, hasBoard = _board is { Active: true };
        float top = _group.HeadHeight + OverBet, height = HeightWith(hasRisk, hasBoard);
        float choicesTop = _betWidth == null ? top + _bet.Size.Y + OverChoices : top;
        (float riskWidth, float boardWidth) = ChoiceWidths(hasRisk && hasBoard, _betWidth, _riskWidth);
        Place(_bet, Edge, top, hasRisk || hasBoard ? _betWidth ?? Room : Room);
        _best.Put(Edge + _bet.Size.X - 4, top - 26);
        Place(_risk, Edge + (_betWidth + Gap ?? 0), choicesTop, riskWidth);
        Place(_board, Edge + Room - boardWidth, choicesTop, boardWidth);
        Object.Size = new Vector2(Width, height);
        foreach ((int index, SceneObject rect) in _group.MachineRectReferences.Index())
            rect.Stretch(bottom: HeightWith(hasRisk: index is 0 or 2, hasBoard: index is 0 or 1) - height);
    }

    private float HeightWith(bool hasRisk, bool hasBoard)
    {
        float choices = Math.Max(hasRisk ? _risk?.Size.Y ?? 0 : 0, hasBoard ? _board?.Size.Y ?? 0 : 0);
        float rows = _betWidth != null ? Math.Max(_bet.Size.Y, choices) : _bet.Size.Y + (choices > 0 ? OverChoices + choices : 0);
        return _group.HeadHeight + OverBet + rows + OverPlay + _play.Size.Y + UnderPlay;
    }
}
