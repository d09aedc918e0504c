/*
 * Creates the game's tutorials and attaches them to its screen. Add is the entry point: it makes
 * one tutorial per reel element, then those for the instant reward and the buttons, and finally
 * the two that compare boards and risks. Every tutorial built in Add carries a TutorialType, which
 * TwistMenu.GetConditionFor maps to the moment when it may appear. The classes at the end prepare
 * the highlight and text in Build, and TakeTutorial also shares TutorialPayout with the control
 * group to light the matching prize while it runs.
 */
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui.Selection;

namespace Orvel.Games.Quick.Rivar;

internal static class RivarTutorials
{
    /// <summary>
    /// Call this after TwistGameControlGroup.BuildRow, which sets group.All and group.Partial, and
    /// after the selectors exist. Buttons are looked up by the object names "Play", "TakePart" and
    /// "TakeAll", so renaming one there breaks the lookup here.
    /// </summary>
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
                HighlightObjects = [GetInstrument(machine), group.All.Object],
                Description = "TWIST.TUTORIAL.COLLECT",
                ShowsCurrentWin = true,
            })
            .With(Click(TutorialType.Rewind, rewindButton, "TWIST.TUTORIAL.REWIND"));
        AddChoices(group, menu);

        // A button inside a CollectButton is highlighted with that whole control, amounts
        // included; another, such as the spin button, has no such ancestor and is highlighted by
        // itself.
        ClickTutorial Click(TutorialType type, SceneObject button, string description) => new()
        {
            TutorialType = type,
            ButtonToClick = button,
            HighlightObjects = [GetInstrument(machine), button.FindAbove<CollectButton>()?.Object ?? button],
            Description = description,
        };
    }

    /// <summary>The astronomical instrument that tutorials highlight: the reel and the rings, without the buttons around them.</summary>
    public static SceneObject GetInstrument(TwistMachine machine) => machine.Twister.Object.Parent!;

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

        // The board tutorial varies the board and keeps the selected risk, and the risk tutorial
        // does the reverse. GetRisk limits the risk index, so a board with fewer risks still gets
        // a card. The step count in the text is that of the first ring.
        SceneObject Card(int board, int risk)
        {
            TwistRiskModel model = menu.GetRisk(board, risk);
            return new SceneObject("Card") { Size = new Vector2(620, 690), Cached = true }.With(
                Orrery.BuildSample(model, 620).At(0, 36),
                Make.Text(Text("TWIST.TUTORIAL.CARD", menu.NameOfRisk(risk), model.Rings[0].Steps.Count), 48, weight: 800).Bottom(30));
        }
    }
}

/// <summary>Explains the button that collects the whole win. The player may also click the spin button and play on.</summary>
internal sealed class TakeTutorial(TwistGameControlGroup group) : MultiButtonsClickTutorial
{
    public override void StopTutorial()
    {
        // Without this reset, FindPayoutToHighlight would keep returning the tutorial's payout
        // whenever no button has the pointer.
        group.TutorialPayout = null;
        base.StopTutorial();
    }

    protected override IEnumerable<ITutorialAction> Build()
    {
        // This method has no yield, so the payout is set as soon as Build is called, not when the
        // actions are first enumerated.
        group.TutorialPayout = PayoutType.All;
        return base.Build();
    }
}

/// <summary>Explains an element when the reel first stops on it.</summary>
internal sealed class TwistElementTutorial(TwistMachine twistMachine) : BaseTutorial
{
    /// <summary>
    /// TwistMenu also reads this map: an element's tutorial may appear when its value equals the
    /// machine's LastElementType.
    /// </summary>
    public static readonly Dictionary<TutorialType, ElementType> Elements = new()
    {
        [TutorialType.EarthTwistElement] = ElementType.Blue,
        [TutorialType.SaturnTwistElement] = ElementType.Green,
        [TutorialType.MarsTwistElement] = ElementType.Red,
        [TutorialType.RocketTwistElement] = ElementType.Gray,
        [TutorialType.BlackHoleTwistElement] = ElementType.Black,
    };

    /// <summary>
    /// Indexed by the numeric value of ElementType, not by the order of Elements: EarthTwistElement
    /// maps to Blue = 2, which picks the third text.
    /// </summary>
    private static readonly string[] s_descriptions =
    [
        "TWIST.TUTORIAL.ROCKET",
        "TWIST.TUTORIAL.BLACK_HOLE",
        "TWIST.TUTORIAL.EARTH",
        "TWIST.TUTORIAL.SATURN",
        "TWIST.TUTORIAL.MARS",
    ];

    protected override IEnumerable<ITutorialAction> Build()
    {
        ApplyHighlight(RivarTutorials.GetInstrument(twistMachine), clickable: false);
        SetDescription(TextUtils.WithTapHint(Text(s_descriptions[(int)Elements[TutorialType]])));
        yield return new WaitForTapAnywhereAction();
    }
}

/// <summary>Explains a win that was paid without collecting it.</summary>
internal sealed class InstantRewardTutorial(TwistMachine twistMachine) : BaseTutorial
{
    protected override IEnumerable<ITutorialAction> Build()
    {
        // Finds the paid rings through the element that the reel last stopped on, so this must run
        // before another spin changes it. Each ring adds two objects, its back and its front.
        IEnumerable<Ring> paidRings = twistMachine.Rings.Where(ring => ring.ElementType == twistMachine.LastElementType);
        ApplyHighlight(paidRings.SelectMany(static ring => new[] { ring.Back, ring.Front }), clickable: false);
        SetDescription(TextUtils.WithTapHint(Text("TWIST.TUTORIAL.INSTANT_REWARD")));
        yield return new WaitForTapAnywhereAction();
    }
}
