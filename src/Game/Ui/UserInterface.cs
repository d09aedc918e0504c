// Base class of every screen, popup, tab page and tooltip.
namespace Orvel.Ui;

public abstract class UserInterface : BaseAnimatable
{
    private int _hidesInProgress;
    private CancellationTokenSource? _opening;

    /// <summary>The argument with which this screen was last opened.</summary>
    public object? LatestParams { get; private set; }

    /// <summary>True even while a parent is hidden.</summary>
    public bool IsShowing => Object.Active;

    /// <summary>Doesn't wait for the opening animation. Returns false if the screen was already shown, or failed to open.</summary>
    public virtual Task<bool> Show(object? param = null, CancellationToken token = default)
    {
        if (token.IsCancellationRequested || IsShowing)
            return Task.FromResult(false);
        try
        {
            LatestParams = param;
            OnBeforeShow(param);
            Object.Active = true;
            OnAfterShow(param);
            AnimateInAsync(param, token).Forget($"the opening of {this}");
            return Task.FromResult(true);
        }
        catch (Exception error)
        {
            Log.Exception(error, $"showing {this}");
            return Task.FromResult(false);
        }
    }

    /// <summary>Completes after the closing animation. Returns false if the screen was already hidden, or failed to close.</summary>
    public virtual async Task<bool> Hide(bool immediate = false, CancellationToken token = default)
    {
        if (token.IsCancellationRequested || !IsShowing)
            return false;
        // A closing screen ignores taps, so that a quick second tap can't trigger the same button again.
        if (_hidesInProgress++ == 0)
            Object.Interactable = false;
        try
        {
            // Cancel the opening animation, so that it doesn't call OnAfterInAnimation after the screen has closed.
            _opening?.Cancel();
            OnBeforeHide();
            if (!immediate)
                await PlayOutAnimationAsync(token);
            Object.Active = false;
            OnAfterHide();
            return true;
        }
        catch (Exception error)
        {
            Log.Exception(error, $"hiding {this}");
            return false;
        }
        finally
        {
            if (--_hidesInProgress == 0)
                Object.Interactable = true;
        }
    }

    /// <summary>Click handler for the close button of a tab or tooltip; menus use <c>ReturnPreviousMenu</c> instead.</summary>
    public void HideButtonClicked() => Hide().Forget();

    /// <summary>Called before the screen's object is activated.</summary>
    protected virtual void OnBeforeShow(object? param) { }

    protected virtual void OnAfterShow(object? param) { }

    protected virtual void OnAfterInAnimation(object? param) { }

    protected virtual void OnBeforeHide() { }

    protected virtual void OnAfterHide() { }

    private async Task AnimateInAsync(object? param, CancellationToken token)
    {
        using CancellationTokenSource opening = _opening = CancellationTokenSource.CreateLinkedTokenSource(token);
        try
        {
            await PlayInAnimationAsync(opening.Token);
        }
        finally
        {
            if (_opening == opening)
                _opening = null;
        }
        OnAfterInAnimation(param);
    }
}

public class BaseTab : UserInterface;
