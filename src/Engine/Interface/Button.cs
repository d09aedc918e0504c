namespace Orvel.Engine.Interface;

public class Button : Control, IClickHandler
{
    private long _clickedFrame = -1;

    public Action? Clicked { get; set; }

    void IClickHandler.OnClicked(Pointer pointer) => Click();

    /// <summary>Acts like a tap, but at most once a frame.</summary>
    public void Click()
    {
        if (!Interactable || !IsActive || _clickedFrame == Time.Frame)
            return;
        _clickedFrame = Time.Frame;
        OnClicked();
    }

    protected virtual void OnClicked() => Raise(Clicked, "a click");
}
