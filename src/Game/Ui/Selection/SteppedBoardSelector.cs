// Lets the player select a board by dragging, and unlock more with videos.
using Orvel.Ui.Animations;
using static Orvel.Ui.Selection.BaseSelectionItem;

namespace Orvel.Ui.Selection;

/// <summary>
/// Lays a slider with one step per board over the row of boards. Each step of a drag only previews
/// a board; OnHandleRelease then calls Select on the item. For a locked board it also disables the
/// slider, until OnRewardedVideoShowComplete enables it again and, after a failure, returns to
/// SelectedIndex.
/// </summary>
public sealed class SteppedBoardSelector : BoardSelector
{
    private SteppedBoardSelector()
    {
        Slider.ValueChanged = OnSliderValueChanged;
        Slider.Released = OnHandleRelease;
    }

    /// <summary>Disabled while a video to unlock a board is requested.</summary>
    public Slider Slider { get; } = new() { WholeNumbers = true, Handle = new SceneObject("Handle") };

    public static new SceneObject Build(float width = 590)
    {
        var selector = new SteppedBoardSelector();
        SceneObject area = new SceneObject("Area").With(selector.Slider.Handle);
        SceneObject row = selector.BuildRow(width, NewItem);
        var press = new SimpleButtonAnimation(selector.Slider, selector.Highlight.Piece) { TargetScale = 0.95f };
        return row.With(new SceneObject("Slider") { Components = { selector.Slider, press }, Children = { area } }.Stretch());
    }

    public override void Setup(int itemCount, IReadOnlyList<string> descriptions, int selectedIndex, int lastUnlockedIndex)
    {
        Slider.Max = Math.Max(0, itemCount - 1);
        base.Setup(itemCount, descriptions, selectedIndex, lastUnlockedIndex);
        // Comes after the base call because the cell width depends on ItemCount.
        AdjustSliderAreaByItems();
    }

    protected override void OnRectChanged() => AdjustSliderAreaByItems();

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        // Treats a request that is still open as failed, so that the slider isn't left disabled or
        // on a board that was only previewed.
        OnRewardedVideoShowComplete(false);
    }

    protected override void UpdateSelection(int index)
    {
        base.UpdateSelection(index);
        Slider.SetSilently(index);
    }

    protected override void OnRewardedVideoShowComplete(bool isSuccess)
    {
        Slider.Interactable = true;
        if (!isSuccess)
            UpdateSelection(SelectedIndex);
    }

    // Makes the handle stop exactly on the first and last boards.
    private void AdjustSliderAreaByItems()
    {
        // In a container 600 wide, 5 boards get cells of 120, and the edge is 60 plus the padding,
        // since the handle's centre stops half a cell from the end. Without items, the divisor is
        // 1.
        float cell = ItemContainer.Width / Math.Max(1, ItemCount);
        float edge = SlidingPiece.Padding + cell / 2;
        Slider.Handle!.Size = new Vector2(cell, RowHeight);
        Slider.Handle.Parent!.Stretch(edge, 0, edge, 0);
    }

    private void OnSliderValueChanged(float value)
    {
        FeedbackManager.Provider.Feed(Feedback.ButtonClickLight);
        Preview((int)value);
        // If locks can't be clicked, dragging onto a locked board counts as letting go at once.
        if (value > LastUnlockedIndex && !Configs.IsRewardedLockClickable)
            OnHandleRelease();
    }

    private void OnHandleRelease()
    {
        // The real release may follow one that OnSliderValueChanged has already triggered; the
        // disabled slider keeps it from selecting twice.
        if (!Slider.Interactable || ItemCount == 0)
            return;
        // Only the first locked board can be requested: if 3 is the last unlocked index, a drag to
        // 7 ends at 4, and Preview moves the handle back there.
        int index = Math.Min((int)Slider.Value, Math.Clamp(LastUnlockedIndex, 0, ItemCount) + 1);
        if (index > LastUnlockedIndex)
        {
            Slider.Interactable = false;
            Preview(index);
        }
        Items[index].Select();
    }

    // Shows a board as selected while the handle is dragged, without selecting it.
    private void Preview(int index)
    {
        Slider.SetSilently(index);
        Highlight.MoveUnder(index, ItemCount);
        foreach (BoardSelectionItem item in Items)
        {
            // The board that is still selected must look unselected while another is previewed;
            // the others keep the look of their own state.
            SelectionType otherwise = item.IsSelected ? SelectionType.NotSelected : (SelectionType)item.CurrentState;
            item.ShowAs(item.Index == index ? SelectionType.Selected : otherwise);
        }
    }
}
