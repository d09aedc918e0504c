// Video Poker's tutorials, from the first round to more hands and higher risk.
using Orvel.App.Models;
using Orvel.Games.Common.Cards;
using Orvel.Tutorial;
using Orvel.Ui.Selection;

namespace Orvel.Games.Cards.VideoPoker;

/// <summary>
/// Add attaches the tutorials to the control group's object. The animations are passed as
/// functions, so they look up the boards, risks and selected board when they are built, not when
/// Add runs.
/// </summary>
internal static class VideoPokerTutorials
{
    /// <summary>
    /// Card ids within one suit, in the order shown: the ace has id 0 but ends the straight.
    /// </summary>
    private static readonly int[] s_royalFlush = [9, 10, 11, 12, 0];

    /// <summary>
    /// Needs a group whose selection controller already has its board and risk selectors, of
    /// exactly the kinds cast to here, and which has a child named "Play".
    /// </summary>
    public static void Add(VideoPokerControlGroup group, VideoPokerMainMenu menu)
    {
        var boards = (BoardSelector)group.SelectionController.BoardSelector!;
        var risks = (RiskSelector)group.SelectionController.RiskSelector!;
        group.Object
            .With(new ClickTutorial
            {
                ButtonToClick = group.Object.Child("Play"),
                HighlightObjects = [menu.Machine.Object],
                Description = "VIDEO_POKER.TUTORIAL.PLAY",
            })
            .With(new VideoPokerFirstStepTutorial(menu.Machine, group.DrawButton.Object) { TutorialType = TutorialType.FirstStepTutorial })
            .With(new ClassicBoardSelectionTutorial
            {
                Selector = boards,
                Machine = menu.Machine,
                Description = "VIDEO_POKER.TUTORIAL.HANDS",
                Anim = () => CrossFade.Compare(boards, index => Hands(menu.Boards[index].HandCount)).At(0, -90),
            })
            .With(new BaseRiskSelectionTutorial
            {
                Selector = risks,
                Machine = menu.Machine,
                Description = "VIDEO_POKER.TUTORIAL.RISK",
                Anim = () => CrossFade.Compare(risks, index => TopPrize(menu.Boards[menu.SelectedBoardIndex].Risks[index])).At(0, -90),
            });
    }

    /// <summary>
    /// Centres the rows about the middle, 194 apart: three hands lie at 194, 0 and -194, with the
    /// first on top.
    /// </summary>
    private static SceneObject Hands(int count) =>
        new SceneObject("Hands") { Size = new Vector2(660, 580) }.With(
            [.. Enumerable.Range(0, count).Select(i => Row(static _ => CardArt.Back).At(0, 194 * ((count - 1) / 2f - i)))]);

    /// <summary>
    /// Compares risks by what the rarest hand pays, so the multiplier under the cards is the only
    /// part that differs between them.
    /// </summary>
    private static SceneObject TopPrize(VideoPokerRiskModel risk) => new SceneObject("TopPrize") { Size = new Vector2(660, 360) }.With(
        Row(static i => CardArt.Faces[s_royalFlush[i]]).At(0, 80),
        Make.Text(NumberUtils.ToMultiplier(risk.GetMultiplier(VideoPokerCombo.RoyalFlush)), 130, Look.Bright, weight: 800, outline: 6).At(0, -105));

    /// <summary>
    /// Takes a function from position to picture, so that the same layout serves card backs and
    /// faces. The five cards lie from -260 to 260.
    /// </summary>
    private static SceneObject Row(Func<int, Picture> card) =>
        new SceneObject("Row").With([.. Enumerable.Range(0, ComboGeneratorBase.HandSize).Select(i => Make.Drawing(card(i)).At(130 * (i - 2), 0))]);
}

/// <summary>
/// Leads through a round in two steps: hold a card, then draw. The pointer suggests the best card,
/// but the choice stays with the player.
/// </summary>
internal sealed class VideoPokerFirstStepTutorial(VideoPokerMachine machine, SceneObject drawButton) : BaseStepTutorial
{
    private static readonly Vector2 s_offset = new(0, 400);

    protected override IEnumerable<TutorialStepArgs> BuildSteps()
    {
        // As an iterator, this runs when the steps are enumerated rather than when the tutorial is
        // created. The hand must have its cards by then, because BestCard has nothing to return
        // for an empty one.
        VideoPokerHand hand = machine.GetHand(0);
        // Shown one order below the normal highlights and not clickable, so the machine is visible
        // as a backdrop without taking taps.
        ApplyHighlight(machine.Object, clickable: false, TutorialOrder.Highlight - 1);
        // Any held card completes the step, not just the one pointed at. The condition reads the
        // hand anew whenever it is called.
        yield return new TutorialStepArgs("VIDEO_POKER.TUTORIAL.HOLD", BestCard(hand).Object)
        {
            Highlights = [hand.Object],
            Pointer = PointerArgs.Hand,
            DescriptionOffset = s_offset,
            AdvanceCondition = () => hand.HeldCardIds.Count > 0,
        };
        // BestCard isn't needed here: the draw button is both the target and the highlight.
        yield return new TutorialStepArgs("VIDEO_POKER.TUTORIAL.DRAW", drawButton)
        {
            Highlights = [drawButton],
            Pointer = PointerArgs.Hand,
            DescriptionOffset = s_offset,
        };
    }

    // The highest card of the hand's combination or, without a combination, the hand's highest card.
    private static VideoPokerCard BestCard(VideoPokerHand hand) => hand.Cards.MaxBy(card => (
        VideoPokerHandEvaluator.IsPartOfCombo(hand.CardIds, card.Id),
        // Aces count high.
        (CardUtils.CalculateRank(card.Id) + 11) % CardUtils.SuitCardCount))!;
}
