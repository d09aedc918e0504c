// Lays out the controls below the board: bet, risk and board selectors, and play button.
using Orvel.Ui.Selection;
using Orvel.Ui.Widgets;

namespace Orvel.Ui.Controls;

public sealed class ControlPanel : Component
{
    private const float Width = 1032, Padding = 32, InnerWidth = Width - 2 * Padding, Gap = 24, RiskWidth = 590;
    private const float SpaceAboveBet = 78, SpaceAboveSelectors = 64, SpaceAbovePlay = 32, SpaceBelowPlay = 42, SpaceBelowPanel = 6;

    private readonly GameControlGroup _group;
    private readonly SceneObject _bet, _best = BestScorePanel.Build(), _play;
    private readonly SceneObject? _risk, _board;
    private readonly float? _betWidth;
    private readonly float _riskWidth;

    private ControlPanel(
        GameControlGroup group, SceneObject bet, SceneObject? risk, SceneObject? board, SceneObject play, float? betWidth, float riskWidth)
    {
        _group = group;
        _bet = bet;
        _risk = risk;
        _board = board;
        _play = play;
        _betWidth = betWidth;
        _riskWidth = riskWidth;
    }

    /// <summary>Builds a game's controls, and assigns them to <paramref name="group"/>.</summary>
    /// <param name="risks">Localization key of the risk selector's caption; null leaves out the selector.</param>
    /// <param name="boards">Localization key of the board selector's caption; null leaves out the selector.</param>
    /// <param name="buildBets">Builds a replacement for the bet selector, of the given width.</param>
    /// <param name="buildPlay">Builds a replacement for the play button, of the given width.</param>
    /// <param name="betWidth">The bet selector's width if it shares a row with the risk or board selector; null otherwise.</param>
    /// <param name="riskWidth">Width of the risk selector if a board selector stands beside it.</param>
    /// <param name="areChoicesSwapped">Puts the board selector to the left of the risk selector.</param>
    public static SceneObject Build(
        GameControlGroup group,
        string? risks = "CONTROLS.RISK", string? boards = "CONTROLS.ROWS",
        SelectionRelationship relationship = default, ButtonLook? play = null,
        Func<float, SceneObject>? buildBets = null, Func<float, SceneObject>? buildRisks = null,
        Func<float, SceneObject>? buildBoards = null, Func<float, SceneObject>? buildPlay = null,
        float? betWidth = null, bool areChoicesSwapped = false, float riskWidth = RiskWidth)
    {
        if (betWidth != null && (risks == null) == (boards == null))
            throw new ArgumentException("The bet shares its row with exactly one choice.", nameof(betWidth));
        (float left, float right) = SelectorWidths(risks != null && boards != null, betWidth, riskWidth);
        if (areChoicesSwapped)
            (left, right) = (right, left);
        SceneObject bet = (buildBets ?? BetController.Build)(betWidth ?? InnerWidth).With(Caption("CONTROLS.BET"));
        SceneObject? risk = risks == null ? null : (buildRisks ?? RiskSelector.Build)(left).With(Caption(risks));
        SceneObject? board = boards == null ? null : (buildBoards ?? BoardSelector.Build)(right).With(Caption(boards));
        if (betWidth != null && (risk ?? board) is { } selector)
            selector.Size = selector.Size with { Y = Math.Max(selector.Size.Y, bet.Size.Y) };
        SceneObject loading = Make.Spinner(84).Right(28, 4).Named("PlayLoading");
        loading.Active = false;
        SceneObject playButton = (buildPlay?.Invoke(InnerWidth) ?? PlayButton(play ?? Look.Green)).Bottom(SpaceBelowPlay).With(loading);

        var layout = new ControlPanel(
            group, bet, areChoicesSwapped ? board : risk, areChoicesSwapped ? risk : board, playButton, betWidth, riskWidth);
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
        SceneObject panel = Make.Panel(Width, 0, "Controls")
            .With(group).With(selection).With(layout)
            .With(bet, layout._best, risk, board, playButton);
        panel.Pivot = new Vector2(0.5f, 0);
        layout.Arrange();
        group.Customize(panel.Bottom(SpaceBelowPanel), playButton);
        return panel;
    }

    /// <summary>World rects that the panel and its play button have once fully slid in.</summary>
    public (Rect Panel, Rect Play) RestingRects
    {
        get
        {
            Rect room = Object.Parent!.WorldRect;
            var panel = new Rect(room.Center.X - Width / 2, room.Y + SpaceBelowPanel, Width, Object.Size.Y);
            return (panel, new Rect(panel.Center.X - _play.Size.X / 2, panel.Y + SpaceBelowPlay, _play.Size.X, _play.Size.Y));
        }
    }

    /// <summary>Standard play button; a smaller width leaves room for another button.</summary>
    public static SceneObject PlayButton(ButtonLook look, float width = InnerWidth)
    {
        SceneObject button = Make.Button(Text("CONTROLS.PLAY"), look, width: width, height: 136).Named("Play")
            .Calls(static screen => screen.OnPlayButtonClick(false));
        button.Require<ButtonFace>().Face.Add(new Shine(button.Require<Button>()));
        return button;
    }

    // Builds the caption above a control. Add it as the control's child, so that both fade and hide together.
    private static SceneObject Caption(string key) => Make.Caption(Text(key)).Put(4, -26);

    private static (float Risk, float Board) SelectorWidths(bool areBothShown, float? betWidth, float riskWidth)
    {
        float alone = InnerWidth - (betWidth + Gap ?? 0);
        return areBothShown ? (riskWidth, InnerWidth - riskWidth - Gap) : (alone, alone);
    }

    private static void SetRect(SceneObject? control, float left, float top, float width)
    {
        if (control == null)
            return;
        control.Size = control.Size with { X = width };
        control.Put(left, top);
    }

    // Lays out the visible controls; a single selector fills the row.
    private void Arrange()
    {
        bool hasRisk = _risk is { Active: true };
        bool hasBoard = _board is { Active: true };
        float top = _group.HeadHeight + SpaceAboveBet;
        float height = HeightWith(hasRisk, hasBoard);
        float selectorsTop = _betWidth == null ? top + _bet.Size.Y + SpaceAboveSelectors : top;
        (float riskWidth, float boardWidth) = SelectorWidths(hasRisk && hasBoard, _betWidth, _riskWidth);
        SetRect(_bet, Padding, top, hasRisk || hasBoard ? _betWidth ?? InnerWidth : InnerWidth);
        _best.Put(Padding + _bet.Size.X - 4, top - 26);
        SetRect(_risk, Padding + (_betWidth + Gap ?? 0), selectorsTop, riskWidth);
        SetRect(_board, Padding + InnerWidth - boardWidth, selectorsTop, boardWidth);
        Object.Size = new Vector2(Width, height);
        foreach ((int index, SceneObject boardRect) in _group.MachineRectReferences.Index())
            boardRect.Stretch(bottom: HeightWith(hasRisk: index is 0 or 2, hasBoard: index is 0 or 1) - height);
    }

    private float HeightWith(bool hasRisk, bool hasBoard)
    {
        float selectors = Math.Max(hasRisk ? _risk?.Size.Y ?? 0 : 0, hasBoard ? _board?.Size.Y ?? 0 : 0);
        float rows = _bet.Size.Y;
        if (_betWidth != null)
            rows = Math.Max(rows, selectors);
        else if (selectors > 0)
            rows += SpaceAboveSelectors + selectors;
        return _group.HeadHeight + SpaceAboveBet + rows + SpaceAbovePlay + _play.Size.Y + SpaceBelowPlay;
    }
}
