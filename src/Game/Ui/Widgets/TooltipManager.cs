// Shows tooltips, and never the same message twice at a time.
using Orvel.Ui.Pooling;

namespace Orvel.Ui.Widgets;

public sealed class TooltipManager : SingletonBehaviour<TooltipManager>
{
    private readonly HashSet<string> _activeMessages = new(StringComparer.Ordinal);
    private ObjectPool<Tooltip>? _pool;

    public void ShowTooltip(Tooltip.Args args)
    {
        if (!_activeMessages.Add(args.Message))
            return;
        _pool ??= new ObjectPool<Tooltip>(Tooltip.Build, Object, 1, 20);
        _pool.GetObject()!.Setup(args, () => _activeMessages.Remove(args.Message)).Forget($"the tooltip \"{args.Message}\"");
    }

    protected override void OnActivated()
    {
        Observer.Instance.Get<MenuChangedEvent>().Subscribe(OnMenuChanged);
        Observer.Instance.Get<TutorialStartedEvent>().Subscribe(OnTutorialStarted);
    }

    protected override void OnDeactivated()
    {
        Observer.Instance.Get<MenuChangedEvent>().Unsubscribe(OnMenuChanged);
        Observer.Instance.Get<TutorialStartedEvent>().Unsubscribe(OnTutorialStarted);
    }

    // Hides all tooltips, because they would distract from the tutorial.
    private void OnTutorialStarted(TutorialStartedEvent started) => _pool?.GetActiveObjects().ForEach(static tooltip => tooltip.Leave());

    // Hides tooltips that belong to another menu than the one just opened, because they would cover it.
    private void OnMenuChanged(MenuChangedEvent change)
    {
        foreach (Tooltip tooltip in _pool?.GetActiveObjects() ?? [])
            if (tooltip.Object.FindAbove<BaseMenu>() is { } menu && menu.MenuType != change.To)
                tooltip.Leave();
    }
}
