// What a newcomer learns in Video Poker: to play, to hold and draw, and later to take more hands and more risk.
using Orvel.App.Models;
using Orvel.Games.Common.Cards;
using Orvel.Tutorial;
using Orvel.Ui.Selection;

namespace Orvel.Games.Cards.VideoPoker;

internal static class VideoPokerTutorials
{
    public static void Add(VideoPokerControlGroup group, VideoPokerMachine machine) => group.Object
        .With(new ClickTutorial { ButtonToClick = group.Object.Child("Play"), HighlightObjects = [machine.Object], Description = "VIDEO_POKER.TUTORIAL.PLAY" })
        .With(new VideoPokerFirstStepTutorial(machine, group.DrawButton.Object) { TutorialType = TutorialType.FirstStepTutorial })
        .With(new ClassicBoardSelectionTutorial { Selector = (BoardSelector)group.SelectionController.BoardSelector!, Machine = machine, Description = "VIDEO_POKER.TUTORIAL.HANDS" })
        .With(new BaseRiskSelectionTutorial { Selector = (RiskSelector)group.SelectionController.RiskSelector!, Machine = machine, Description = "VIDEO_POKER.TUTORIAL.RISK" });
}

internal sealed class VideoPokerFirstStepTutorial(VideoPokerMachine machine, SceneObject drawButton) : BaseStepTutorial
{
    private static readonly Vector2 s_offset = new(0, 400);

    protected override IEnumerable<TutorialStepArgs> BuildSteps()
    {
        VideoPokerHand hand = machine.GetHand(0);
        ApplyHighlight(machine.Object, clickable: false, TutorialOrder.Highlight - 1);
        yield return new TutorialStepArgs("VIDEO_POKER.TUTORIAL.HOLD", BestCard(hand).Object)
        {
            Highlights = [hand.Object],
            Pointer = PointerArgs.Hand with { RadiusOffset = -170 },
            DescriptionOffset = s_offset,
            AdvanceCondition = () => hand.HeldCardIds.Count > 0,
        };
        yield return new TutorialStepArgs("VIDEO_POKER.TUTORIAL.DRAW", drawButton) { Highlights = [drawButton], Pointer = PointerArgs.Hand, DescriptionOffset = s_offset };
    }

    // One of the combination, or else the highest; the ace counts high.
    private static VideoPokerCard BestCard(VideoPokerHand hand) =>
        hand.Cards.MaxBy(card => (VideoPokerHandEvaluator.IsPartOfCombo(hand.CardIds, card.Id), (CardUtils.CalculateRank(card.Id) + 11) % CardUtils.SuitCardCount))!;
}
