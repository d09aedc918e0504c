// A row of boards whose golden piece can also be dragged. Let go on a locked board, it stops at the next one to unlock and asks for the video.
using Orvel.Services.Ads;

namespace Orvel.Ui.Selection;

public sealed class SteppedBoardSelector : BoardSelector, IDragHandler
{
    public static new SceneObject Build(float width = 590) => Build(width, "Boards", AdPlaces.board_selection_rewarded,
        static (choice, video) => new SteppedBoardSelector { Choice = choice, RewardedButton = video });

    void IDragHandler.OnDragStarted(Pointer pointer) { }

    void IDragHandler.OnDragged(Pointer pointer)
    {
        int index = GetIndexAt(pointer.Position);
        if (index == Choice.Chosen)
            return;
        Choice.Choose(index);
        FeedbackManager.Provider.Feed(Feedback.ButtonClickLight);
    }

    void IDragHandler.OnDragEnded(Pointer pointer)
    {
        if (Choice.Chosen <= LastUnlockedIndex)
        {
            Announce(Choice.Chosen);
            return;
        }
        Choice.Choose(LastUnlockedIndex + 1);
        UpdateInteractable(false);
        RequestVideo();
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        OnRewardedVideoShowComplete(false);
    }

    protected override void OnRewardedVideoShowComplete(bool isSuccess)
    {
        UpdateInteractable(true);
        if (!isSuccess)
            Choice.Choose(SelectedIndex);
    }

    // Without an offer for those beyond, the piece goes no further than the next one to unlock.
    private int GetIndexAt(Vector2 position)
    {
        float part = Object.ToLocal(position).X / Object.Width + Object.Pivot.X;
        int last = GameConfigs.Instance.IsRewardedLockClickable ? ItemCount - 1 : Math.Min(LastUnlockedIndex + 1, ItemCount - 1);
        return Math.Clamp((int)MathF.Floor(part * ItemCount), 0, last);
    }
}
