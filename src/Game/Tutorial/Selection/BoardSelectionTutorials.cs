// Tutorials that teach the player to choose another board.
using System.Collections;
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Ui.Selection;

namespace Orvel.Tutorial;

public abstract class BaseAnimatedBoardSelectionTutorial : BaseSelectionTutorial
{
    protected BaseAnimatedBoardSelectionTutorial()
    {
        TutorialType = TutorialType.BoardSelection;
        Description = "BOARD_SELECTION.TUTORIAL";
    }
}

/// <summary>Teaches the player to switch boards in a selector that shows them side by side.</summary>
public sealed class ClassicBoardSelectionTutorial : BaseAnimatedBoardSelectionTutorial
{
    private static readonly MoveAndClickArgs s_pointer = new(Angle: 90, MoveFromOffset: new Vector2(100, -100), MoveDuration: 1, StayDuration: 1);

    public required BoardSelector Selector { get; init; }

    protected override IEnumerable<ITutorialAction> Build() => Choose(Selector, s_pointer);
}

/// <summary>Teaches the player to choose a board by dragging the handle of a slider.</summary>
public class SlidingBoardSelectionTutorial : BaseAnimatedBoardSelectionTutorial
{
    public required SteppedBoardSelector Slider { get; init; }

    /// <summary>Shows a hand that drags the slider's handle to the next board, or back from the last one.</summary>
    internal static void ShowSwipe(BaseTutorial tutorial, SteppedBoardSelector selector)
    {
        SceneObject handle = selector.Slider.Handle!;
        bool isVertical = selector.Slider.Direction is SliderDirection.BottomToTop or SliderDirection.TopToBottom;
        float boardSize = isVertical ? handle.WorldRect.Height : handle.WorldRect.Width;
        float distance = boardSize * (selector.SelectedIndex < selector.ItemCount - 1 ? 1 : -1);
        tutorial.ShowPointer(handle, new SwipeArgs(isVertical ? 90 : 0, distance, new Vector2(-10, -10)));
    }

    protected override IEnumerable<ITutorialAction> Build()
    {
        yield return WaitForMachine();
        int chosen = Slider.SelectedIndex;
        bool isNextLocked = chosen + 1 < Slider.ItemCount && NeedsVideo(Slider.Items[chosen + 1]);
        Introduce(Slider.Root, isNextLocked ? Text("TUTORIAL.UNLOCK_OPTION", Slider.DescriptionOf(chosen + 1)) : null);
        ShowSwipe(this, Slider);
        yield return WaitForChoice(Slider);
    }
}

/// <summary>Teaches the player to choose a board with a slider.</summary>
public sealed class SlidingBoardSelectionStep : BaseTutorialStep
{
    public required SteppedBoardSelector Slider { get; init; }
    public required BaseMachine Machine { get; init; }

    /// <inheritdoc cref="BaseSelectionTutorial.Anim"/>
    public Func<SceneObject>? Anim { get; init; }

    protected override bool CanStart() => Machine.IsReadyToUse && base.CanStart();

    protected override IEnumerator Execute(TutorialContext context)
    {
        int chosen = Slider.SelectedIndex;
        context.Tutorial.ApplyHighlight(Machine.Object, clickable: false);
        context.Tutorial.Spotlight(Slider.Root);
        if (Anim != null)
            context.Tutorial.ShowPreview(Anim(), Machine.Object);
        SlidingBoardSelectionTutorial.ShowSwipe(context.Tutorial, Slider);
        yield return Wait.Until(() =>
            Slider.SelectedIndex != chosen && Slider.SelectedIndex <= Slider.LastUnlockedIndex && Slider.Slider.Interactable);
    }

    protected override void Cleanup(TutorialContext context)
    {
        context.Tutorial.ClearPointer();
        context.Tutorial.ClearHighlight(Slider.Root);
        context.Tutorial.ClearHighlight(Machine.Object);
    }
}
