// Steps through a short list of pages or options.
namespace Orvel.Ui.Selection;

/// <summary>
/// Keeps the index of the current page and tells the listeners of OnPageChanged when it moves.
/// Setup comes first, since the page count is zero until then. Next and Previous both go through
/// Step, which either stops at the ends or wraps around.
/// </summary>
public sealed class PagingController : OrvelBehaviour
{
    private TransitionType _transitionType;
    /// <summary>
    /// Holds the page count, so the last valid index is one less.
    /// </summary>
    private int _maxIndex;

    public enum TransitionType
    {
        /// <summary>After the last page comes the first.</summary>
        Looped = 0,

        Limited = 1,
    }

    public event Action<int>? OnPageChanged;

    public int CurrentIndex { get; private set; }

    public void Setup(int count, TransitionType transitionType, int currentIndex, bool notify)
    {
        _transitionType = transitionType;
        _maxIndex = count;
        CurrentIndex = Math.Min(currentIndex, count - 1);
        if (notify)
            Notify();
    }

    public void Next() => Step(1, isAtEnd: CurrentIndex >= _maxIndex - 1);

    public void Previous() => Step(-1, isAtEnd: CurrentIndex <= 0);

    public void SetIndex(int index)
    {
        CurrentIndex = Math.Clamp(index, 0, Math.Max(_maxIndex - 1, 0));
        Notify();
    }

    public void Notify() => OnPageChanged?.Invoke(CurrentIndex);

    private void Step(int direction, bool isAtEnd)
    {
        if (_transitionType == TransitionType.Limited && isAtEnd)
            return;
        CurrentIndex += direction;
        // Adding the count first keeps the remainder from being negative: with 3 pages, -1 becomes
        // 2, and 3 becomes 0.
        if (_transitionType == TransitionType.Looped && _maxIndex > 0)
            CurrentIndex = (CurrentIndex + _maxIndex) % _maxIndex;
        Notify();
    }
}
