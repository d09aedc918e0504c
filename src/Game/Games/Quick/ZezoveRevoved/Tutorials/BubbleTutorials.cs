// Tutorials of Zezove Revoved: tapping the first bubble, and choosing another board or a higher risk.
using Orvel.Tutorial;
using Orvel.Ui.Controls;
using Orvel.Ui.Selection;

namespace Orvel.Games.Quick.ZezoveRevoved;

internal static class BubbleTutorials
{
    public static void Add(GameControlGroup group, ZezoveRevovedMenu menu) => group.Object
        .With(new ZezoveRevovedPlayTutorial(menu.Machine)
        {
            HighlightObjects = [group.BetController.Root],
            Description = "ZEZOVE_REVOVED.TUTORIAL.PLAY",
        })
        .With(new ZezoveRevovedBoardSelectionTutorial
        {
            Slider = (SteppedBoardSelector)group.SelectionController.BoardSelector!,
            Machine = menu.Machine,
            Description = "ZEZOVE_REVOVED.TUTORIAL.BOARD",
            Anim = () => CrossFade.Build(Present(menu), Card(menu.GetKinds(menu.SelectedRiskIndex, menu.SelectedBoardIndex + 1))),
        })
        .With(new BaseRiskSelectionTutorial
        {
            Selector = (RiskSelector)group.SelectionController.RiskSelector!,
            Machine = menu.Machine,
            Anim = () => CrossFade.Build(Present(menu), Card(menu.GetKinds(menu.SelectedRiskIndex + 1, 0)), followsTap: true),
        });

    private static SceneObject Present(ZezoveRevovedMenu menu) => Card(menu.GetKinds(menu.SelectedRiskIndex, menu.SelectedBoardIndex));

    // Preview of a board: its three bubbles with the highest multipliers.
    private static SceneObject Card(List<BubbleKind> kinds)
    {
        BubbleKind[] best = [.. kinds.OrderBy(static kind => kind.Model.Multiplier).TakeLast(3)];
        var card = new SceneObject("Card") { Size = new Vector2(780, 290) };
        foreach ((int index, BubbleKind kind) in best.Index())
            card.Add(ReefArt.Sample(kind.Name, kind.Color, Math.Min(kind.Scale, 1.3f)).At(255 * (index - (best.Length - 1) / 2f), 0));
        return card;
    }
}

/// <summary>Pauses the bubbles and highlights one for the player to tap.</summary>
internal sealed class ZezoveRevovedPlayTutorial(BubbleMachine machine) : ClickTutorial
{
    private SceneObject? _bubbleGlow;

    public override void StopTutorial()
    {
        machine.SetActiveBubblesState(BubbleState.Active);
        machine.SetEnabled(true);
        _bubbleGlow?.Destroy();
        _bubbleGlow = null;
        base.StopTutorial();
    }

    protected override IEnumerable<ITutorialAction> Build()
    {
        machine.SetEnabled(false);
        yield return new WaitForConditionAction(() => machine.IsReadyToUse);
        ApplyHighlight(machine.Object, clickable: false);
        yield return new WaitForSecondsAction(1);
        Bubble? bubble;
        // Wait until a bubble is in full view, then stop all bubbles before it drifts away.
        while ((bubble = machine.GetFirstBubbleForTutorial()) == null)
            yield return new WaitForSecondsAction(0.1f);
        machine.SetActiveBubblesState(BubbleState.Paused);
        ClearAllHighlights();
        _bubbleGlow = bubble.Object.Add(ReefArt.Halo(2.6f * Bubble.Diameter));
        _bubbleGlow.MoveToBack();
        machine.SetEnabled(true);
        Introduce();
        yield return new WaitForClickAction(bubble.Object, pointerArgs: PointerArgs);
    }
}

/// <summary>Explains the choice of another board. Meanwhile, the bubbles stand still and ignore taps.</summary>
internal sealed class ZezoveRevovedBoardSelectionTutorial : SlidingBoardSelectionTutorial
{
    private BubbleMachine BubbleMachine => (BubbleMachine)Machine;

    public override void StopTutorial()
    {
        Freeze(false);
        base.StopTutorial();
    }

    protected override IEnumerable<ITutorialAction> Build()
    {
        Freeze(true);
        return base.Build();
    }

    private void Freeze(bool isFrozen)
    {
        BubbleMachine.SetActiveBubblesState(isFrozen ? BubbleState.Paused : BubbleState.Active);
        BubbleMachine.SetEnabled(!isFrozen);
    }
}

/// <summary>Points the idle hint at a bubble, since this game has no play button.</summary>
internal sealed class BubbleClickAssist(BubbleMachine machine) : BaseClickAssist(8000)
{
    public override SceneObject? GetHintTarget() => machine.GetFirstBubbleForTutorial()?.Object;
}
