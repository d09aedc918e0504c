// Blackjack's three tutorials: betting and dealing, side bets, and swapping a card.
using Orvel.App.Models;
using Orvel.Tutorial;
using Orvel.Ui.Selection;

namespace Orvel.Games.Cards.Blackjack;

internal static class BlackjackTutorials
{
    public static void Add(SceneObject controls, BlackjackGameControlGroup group, BlackjackBoard board)
    {
        controls.Add(new BlackjackPlayTutorial((SnappingSliderBetController)group.BetController)
        {
            ButtonToClick = group.PlayButton,
            HighlightObjects = [board.BetSelection.Object],
        });
        controls.Add(new BlackjackSideBetTutorial(board.BetSelection, board.Horizon)
        {
            TutorialType = TutorialType.SideBet,
            Description = "BLACKJACK_TUTORIAL.SIDE_BET",
            PointerArgs = new PointerArgs(RadiusOffset: 10, ArrowPointerColor: ArrowPointerColor.Yellow),
        });
        controls.Add(new BlackjackSwapTutorial(group, board.Horizon)
        {
            TutorialType = TutorialType.CardSwap,
            Description = "BLACKJACK_TUTORIAL.SWAP",
            ButtonToClick = group.SwapButton.Object,
            HighlightObjects = [board.Machine.LocalSeat.Object, board.Machine.Table.DealerSeat.Object],
        });
    }

    /// <summary>Lets the tutorial's host character say `text`, at `offset` from the table's far edge.</summary>
    public static ShowDialogueAction SayOverTheTable(string text, SceneObject farEdge, Vector2 offset) => new(
        [new DialogueEntry(text)],
        bubblePlacement: DialoguePlacement.RelativeTo(farEdge, offset with { Y = 270 }),
        avatarPlacement: DialoguePlacement.RelativeTo(farEdge, offset),
        TutorialHost.PointingDown,
        waitForCompletion: false);
}

internal sealed class BlackjackPlayTutorial(SnappingSliderBetController betController) : ClickTutorial
{
    private const float SliderHintDuration = 0.9f, SliderHintHoldDuration = 0.35f;

    private Tween? _sliderHint;
    private int? _hintStartIndex;
    private bool _isDealButtonHidden, _wasPressed;

    private SnappingSlider Slider => betController.SnappingSlider;

    public override void StopTutorial()
    {
        EndBetStep();
        base.StopTutorial();
    }

    protected override IEnumerable<ITutorialAction> Build()
    {
        ApplyHighlight(HighlightObjects, clickable: false);
        Spotlight(betController.Root);
        ShowPointer(Slider.Slider.Handle!, new PointerArgs(Angle: 180, RadiusOffset: 30, ArrowPointerColor: ArrowPointerColor.Yellow));
        StartSliderHint();
        Sounds.Play(BlackjackSounds.BetVoiceOver);
        yield return Say("BLACKJACK_TUTORIAL.BET_SELECTION", TutorialHost.PointingRight);
        ButtonToClick!.Active = false;
        _isDealButtonHidden = true;
        _wasPressed = false;
        Input.AnyPressed += OnPressed;
        yield return new WaitForConditionAction(() => _wasPressed && !Input.Pointer.IsDown || !betController.Root.ActiveInTree);

        EndBetStep();
        ClearHighlight(betController.Root);
        TutorialContext.CloseDialogue();
        Sounds.Play(BlackjackSounds.DealVoiceOver);
        yield return Say("BLACKJACK_TUTORIAL.DEAL_ROUND", TutorialHost.PointingDown);
        yield return new WaitForClickAction(ButtonToClick, pointerArgs: PointerArgs);
    }

    private ShowDialogueAction Say(string key, int hostPose) => new(
        [new DialogueEntry(Text(key))],
        bubblePlacement: DialoguePlacement.RelativeTo(ButtonToClick!, new Vector2(-200, 1090)),
        avatarPlacement: DialoguePlacement.RelativeTo(ButtonToClick!, new Vector2(-330, 600)),
        hostPose,
        waitForCompletion: false);

    // Any press on the screen ends this tutorial step.
    private void OnPressed(Pointer pointer)
    {
        _wasPressed = true;
        // Remove the arrow now, because presses that miss its target shake the tutorial's close button.
        ClearPointer();
    }

    private void EndBetStep()
    {
        Input.AnyPressed -= OnPressed;
        StopSliderHint();
        // Show the deal button again, unless a free round has hidden all bet controls.
        if (_isDealButtonHidden)
            ButtonToClick!.Active = betController.Root.Active;
        _isDealButtonHidden = false;
    }

    // Demonstrates the bet slider by moving its handle to the other end and back.
    private void StartSliderHint()
    {
        int from = betController.SelectedBetIndex;
        int to = from == Slider.MaxIndex ? 0 : Slider.MaxIndex;
        if (from == to)
            return;
        _hintStartIndex = from;
        Slider.DragStarted += OnSliderTaken;
        _sliderHint = new Sequence()
            .Append(Slide(from, to))
            .Interval(SliderHintHoldDuration)
            .Append(Slide(to, from))
            .For(Object)
            .Done(StopSliderHint);

        Tween Slide(float start, float end) => Tween.Value(start, end, SliderHintDuration, Slider.SimulateDrag).Ease(Ease.InOutSine);
    }

    private void OnSliderTaken()
    {
        _hintStartIndex = null;
        StopSliderHint();
    }

    private void StopSliderHint()
    {
        _sliderHint?.Kill();
        Slider.DragStarted -= OnSliderTaken;
        if (_hintStartIndex is { } start)
            Slider.SimulateDrag(start);
        _hintStartIndex = null;
    }
}

internal sealed class BlackjackSideBetTutorial(BetSelectionGroup bets, SceneObject farEdge) : ClickTutorial
{
    // Stops the tutorial if a free round starts, because that hides the bet spots.
    protected override void OnLateUpdate()
    {
        if (IsRunning && !bets.Object.Active)
            Service.StopTutorial(this);
    }

    protected override IEnumerable<ITutorialAction> Build()
    {
        SceneObject[] targets = [.. bets.SideBetItems.Select(static item => item.Object).Where(static spot => spot.ActiveInTree)];
        ShowPointers(targets, PointerArgs);
        yield return BlackjackTutorials.SayOverTheTable(Text(Description!), farEdge, new Vector2(0, -220));
        yield return new WaitForAnyTargetClickAction(targets);
    }
}

internal sealed class BlackjackSwapTutorial(BlackjackGameControlGroup group, SceneObject farEdge) : ClickTutorial
{
    protected override IEnumerable<ITutorialAction> Build()
    {
        ApplyHighlight(HighlightObjects);
        // Put the tutorial's host character between the dealer's score and the player's cards, so that neither is covered.
        yield return BlackjackTutorials.SayOverTheTable(Text(Description!), farEdge, new Vector2(-350, -150));
        ShowPointer(ButtonToClick!, PointerArgs);
        // Any other action ends the tutorial too, because a swap requires a video.
        yield return new WaitForAnyTargetClickAction(group.ActionButtons);
    }
}
