// Builds the panel below the board: the bet, then risk and board side by side, then the play button.
using Orvel.Ui.Selection;

namespace Orvel.Ui.Controls;

public static class ControlPanel
{
    private const float Width = 1032, Edge = 32, Room = Width - 2 * Edge, Gap = 24, RiskWidth = 590;

    /// <summary>
    /// Fills a game's control group and gives back its panel, which stands at the lower edge of the screen. A game with one
    /// risk or one board only leaves out the caption of that choice and gets a panel without it. Another way to choose
    /// is given as its builder, which gets the width: <c>buildBets: CarouselBetController.Build</c>.
    /// </summary>
    public static SceneObject Build(
        GameControlGroup group, string? risks = "CONTROLS.RISK", string? boards = "CONTROLS.ROWS", SelectionRelationship relationship = default, ButtonLook? play = null,
        Func<float, SceneObject>? buildBets = null, Func<float, SceneObject>? buildRisks = null, Func<float, SceneObject>? buildBoards = null)
    {
        SceneObject bet = (buildBets ?? BetController.Build)(Room).Put(Edge, group.HeadHeight + 78).With(Caption("CONTROLS.BET"));
        float below = group.HeadHeight + 78 + bet.Size.Y, boardLeft = risks == null ? 0 : RiskWidth + Gap;
        SceneObject? risk = risks == null ? null : (buildRisks ?? RiskSelector.Build)(boards == null ? Room : RiskWidth).Put(Edge, below + 64).With(Caption(risks));
        SceneObject? board = boards == null ? null : (buildBoards ?? BoardSelector.Build)(Room - boardLeft).Put(Edge + boardLeft, below + 64).With(Caption(boards));
        if (risk != null || board != null)
            below += 64 + Math.Max(risk?.Size.Y ?? 0, board?.Size.Y ?? 0);
        SceneObject loading = Make.Spinner(84).Right(28, 4).Named("PlayLoading");
        loading.Active = false;

        var selection = new SelectionController { RiskSelector = risk?.Require<BaseSelector>(), BoardSelector = board?.Require<BaseSelector>(), Relationship = relationship };
        group.BetController = bet.Require<BetControllerBase>();
        group.SelectionController = selection;
        group.PlayLoading = loading;
        group.BlockWhilePlaying = [.. new[] { bet, risk, board }.OfType<SceneObject>()];
        SceneObject playButton = Make.Button(LocalizationUtils.GetLocalizedString("CONTROLS.PLAY"), play ?? Look.Green, null, Room, 136).Named("Play")
            .Put(Edge, below + 32).With(loading).Calls(static screen => screen.OnPlayButtonClick(false));
        playButton.Require<ButtonFace>().Face.Add(new Shine(playButton.Require<Button>()));
        SceneObject panel = Make.Panel(Width, below + 210, "Controls").Bottom(6).With(group).With(selection).With(bet, risk, board, playButton);
        group.Dress(panel, playButton);
        return panel;
    }

    // A part of its control, so that it fades and hides with it.
    private static SceneObject Caption(string key) => Make.Caption(LocalizationUtils.GetLocalizedString(key)).Put(4, -26);
}
