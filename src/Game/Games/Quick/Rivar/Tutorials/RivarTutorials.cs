// What a newcomer learns in Rivar: to spin, what each element does when it first comes, both ways to take, the rewind, boards and risks.
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui.Selection;

namespace Orvel.Games.Quick.Rivar;

internal static class RivarTutorials
{
    public static void Add(TwistGameControlGroup group, TwistMenu menu, SceneObject rewindButton)
    {
        TwistMachine machine = menu.Machine;
        SceneObject screen = group.Object;
        foreach (TutorialType type in TwistElementTutorial.Elements.Keys)
            screen.Add(new TwistElementTutorial(machine) { TutorialType = type });
        screen.With(new InstantRewardTutorial(machine) { TutorialType = TutorialType.InstantRewardAndMoveBack })
            .With(Click(TutorialType.Play, screen.Child("Play")!, "TWIST.TUTORIAL.PLAY"))
            .With(Click(TutorialType.PartialCollect, group.Partial.Object.Child("TakePart")!, "TWIST.TUTORIAL.PARTIAL_COLLECT"))
            .With(new TakeTutorial(group)
            {
                TutorialType = TutorialType.Collect,
                ButtonsToClick = [group.All.Object.Child("TakeAll")!, screen.Child("Play")!],
                PointerTargets = [group.All.Object.Child("TakeAll")!],
                HighlightObjects = [Instrument(machine), group.All.Object],
                Description = "TWIST.TUTORIAL.COLLECT",
                TellsReward = true,
            })
            .With(Click(TutorialType.Rewind, rewindButton, "TWIST.TUTORIAL.REWIND"));
        AddChoices(group, menu);

        ClickTutorial Click(TutorialType type, SceneObject button, string description) =>
            new() { TutorialType = type, ButtonToClick = button, HighlightObjects = [Instrument(machine), button.FindAbove<CollectButton>()?.Object ?? button], Description = description };
    }

    /// <summary>The reel and the rings without what stands around them, the rewind button above all.</summary>
    public static SceneObject Instrument(TwistMachine machine) => machine.Twister.Object.Parent!;

    private static void AddChoices(TwistGameControlGroup group, TwistMenu menu)
    {
        var boards = (BoardSelector)group.SelectionController.BoardSelector!;
        var risks = (RiskSelector)group.SelectionController.RiskSelector!;
        group.Object.Add(new ClassicBoardSelectionTutorial
        {
            Selector = boards,
            Machine = menu.Machine,
            Description = "TWIST.TUTORIAL.BOARD",
            Anim = () => CrossFade.Compare(boards, index => Card(index, menu.SelectedRiskIndex)).At(0, 50),
        });
        group.Object.Add(new BaseRiskSelectionTutorial
        {
            Selector = risks,
            Machine = menu.Machine,
            Description = "TWIST.TUTORIAL.RISK",
            Anim = () => CrossFade.Compare(risks, index => Card(menu.SelectedBoardIndex, index)).At(0, 50),
        });

        SceneObject Card(int board, int risk)
        {
            TwistRiskModel model = menu.GetRisk(board, risk);
            return new SceneObject("Card") { Size = new Vector2(620, 690), Cached = true }.With(
                Orrery.BuildSample(model, 620).At(0, 36),
                Make.Text(Text("TWIST.TUTORIAL.CARD", menu.NameOfRisk(risk), model.Rings[0].Steps.Count), 48, weight: 800).Bottom(30));
        }
    }
}

/// <summary>The rings show what he would take. He may as well spin on.</summary>
internal sealed class TakeTutorial(TwistGameControlGroup group) : MultiButtonsClickTutorial
{
    public override void StopTutorial()
    {
        group.TaughtPayout = null;
        base.StopTutorial();
    }

    protected override IEnumerable<ITutorialAction> Build()
    {
        group.TaughtPayout = PayoutType.All;
        return base.Build();
    }
}

/// <summary>Says what the element on the reel does.</summary>
internal sealed class TwistElementTutorial(TwistMachine twistMachine) : BaseTutorial
{
    public static readonly Dictionary<TutorialType, ElementType> Elements = new()
    {
        [TutorialType.EarthTwistElement] = ElementType.Blue,
        [TutorialType.SaturnTwistElement] = ElementType.Green,
        [TutorialType.MarsTwistElement] = ElementType.Red,
        [TutorialType.RocketTwistElement] = ElementType.Gray,
        [TutorialType.BlackHoleTwistElement] = ElementType.Black,
    };

    private static readonly string[] s_descriptions = ["TWIST.TUTORIAL.ROCKET", "TWIST.TUTORIAL.BLACK_HOLE", "TWIST.TUTORIAL.EARTH", "TWIST.TUTORIAL.SATURN", "TWIST.TUTORIAL.MARS"];

    protected override IEnumerable<ITutorialAction> Build()
    {
        ApplyHighlight(RivarTutorials.Instrument(twistMachine), clickable: false);
        SetDescription(TextUtils.WithTapHint(Text(s_descriptions[(int)Elements[TutorialType]])));
        yield return new WaitForTapAnywhereAction();
    }
}

/// <summary>Lights the ring that has just paid, where the element tells which one that is.</summary>
internal sealed class InstantRewardTutorial(TwistMachine twistMachine) : BaseTutorial
{
    protected override IEnumerable<ITutorialAction> Build()
    {
        ApplyHighlight(twistMachine.Rings.Where(ring => ring.ElementType == twistMachine.LastElementType).SelectMany(static ring => new[] { ring.Back, ring.Front }), clickable: false);
        SetDescription(TextUtils.WithTapHint(Text("TWIST.TUTORIAL.INSTANT_REWARD")));
        yield return new WaitForTapAnywhereAction();
    }
}
