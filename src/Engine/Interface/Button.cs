// Something to tap.
namespace Orvel.Engine.Interface;

public class Button : Control, IClickHandler
{
    private long _clickedFrame = -1;

    public Action? Clicked { get; set; }

    void IClickHandler.OnClicked(Pointer pointer) => Click();

    /// <summary>Does what a tap does. A second click in the same frame counts as the same tap.</summary>
    public void Click()
    {
        if (!Interactable || !IsActive || _clickedFrame == Time.Frame)
            return;
        _clickedFrame = Time.Frame;
        OnClicked();
    }

    protected virtual void OnClicked() => Raise(Clicked, "a click");
}
