// Builds the panel below the board: the bet, then risk and board side by side, then the play button.
using Orvel.Ui.Selection;

namespace Orvel.Ui.Controls;

public static class ControlPanel
{
    private const float Width = 1032, Edge = 32, Room = Width - 2 * Edge, Gap = 24;

    /// <summary>
    /// Fills a game's control group and gives back its panel, which stands at the lower edge of the screen. A game with one
    /// risk or one board only leaves out the caption of that choice and gets a panel without it.
    /// </summary>
    public static SceneObject Build(GameControlGroup group, string? risks = "CONTROLS.RISK", string? boards = "CONTROLS.ROWS", SelectionRelationship relationship = default, ButtonLook? play = null)
    {
        float head = group.HeadHeight, choices = risks == null && boards == null ? 0 : 160;
        SceneObject bet = BetController.Build(Room).Put(Edge, head + 78).With(Caption("CONTROLS.BET"));
        SceneObject? risk = risks == null ? null : RiskSelector.Build(boards == null ? Room : 590).Put(Edge, head + 254).With(Caption(risks));
        SceneObject? board = boards == null ? null : BoardSelector.Build(risks == null ? Room : Room - 590 - Gap).Put(risks == null ? Edge : Edge + 590 + Gap, head + 254).With(Caption(boards));
        SceneObject loading = Make.Spinner(84).Right(28, 4).Named("PlayLoading");
        loading.Active = false;

        var selection = new SelectionController { RiskSelector = risk?.Require<RiskSelector>(), BoardSelector = board?.Require<BoardSelector>(), Relationship = relationship };
        group.BetController = bet.Require<BetController>();
        group.SelectionController = selection;
        group.PlayLoading = loading;
        group.BlockWhilePlaying = [.. new[] { bet, risk, board }.OfType<SceneObject>()];
        SceneObject playButton = Make.Button(LocalizationUtils.GetLocalizedString("CONTROLS.PLAY"), play ?? Look.Green, null, Room, 136).Named("Play")
            .Put(Edge, head + 222 + choices).With(loading).Calls(static screen => screen.OnPlayButtonClick(false));
        playButton.Require<ButtonFace>().Face.Add(new Shine(playButton.Require<Button>()));
        SceneObject panel = Make.Panel(Width, head + 400 + choices, "Controls").Bottom(6).With(group).With(selection).With(bet, risk, board, playButton);
        group.Dress(panel, playButton);
        return panel;
    }

    // A part of its control, so that it fades and hides with it.
    private static SceneObject Caption(string key) => Make.Caption(LocalizationUtils.GetLocalizedString(key)).Put(4, -26);
}
