// Who has seen enough taps: what a popup only shows, as an amount that counts or a button that grows in, is then at its end at once.
namespace Orvel.Ui;

public sealed class Hurry(SceneObject content) : Component
{
    // A double click neither ends what its first tap has begun, nor presses what its first tap has brought.
    public const double DoubleClickSeconds = 0.3;

    private readonly List<Tween> _running = [];
    private double _lastPress;
    private bool _wasShowing;

    /// <summary>From now on a tap anywhere in the popup completes it, with all that it calls. It ends with the popup.</summary>
    public T Add<T>(T shown) where T : Tween
    {
        _running.RemoveAll(static tween => tween.IsOver);
        _running.Add(shown);
        return shown;
    }

    protected override void OnActivated() => Input.AnyPressed += OnPressed;

    protected override void OnDeactivated()
    {
        Input.AnyPressed -= OnPressed;
        _running.ForEach(static tween => tween.Kill());
    }

    private void OnPressed(Pointer pointer)
    {
        bool isShowing = _running.Exists(static tween => !tween.IsOver), hasJustEnded = _wasShowing && !isShowing && Time.Real - _lastPress < DoubleClickSeconds;
        (_lastPress, _wasShowing) = (Time.Real, isShowing);
        if (!content.InteractableInTree || pointer.Hit is not { } hit || hit.FindAbove<Hurry>() != this)
            return;
        // What came by itself meanwhile wasn't there for the first tap.
        if (hasJustEnded)
            Rest();
        List<Tween> hurried = _running.FindAll(static tween => tween is { IsOver: false, Elapsed: >= DoubleClickSeconds });
        if (hurried.Count == 0)
            return;
        // Who presses a button that stands already means it.
        SceneObject? button = hit.FindAbove<Button>() is { Interactable: true, Object: { Scale.X: >= 1 } standing } ? standing : null;
        hurried.ForEach(static tween => tween.Complete());
        if (button is { ActiveInTree: true })
            return;
        Rest();
    }

    private void Rest()
    {
        content.Interactable = false;
        new Sequence().Interval(DoubleClickSeconds).Real().For(content).Done(() => content.Interactable = true);
    }
}
