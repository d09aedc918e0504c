// Shows messages that point at something; the same message never twice at a time.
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
}
