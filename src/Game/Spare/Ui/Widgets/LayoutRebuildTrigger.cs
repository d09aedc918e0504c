// Rebuilds layouts a few frames after Trigger, when other changes have finished.
namespace Orvel.Ui.Widgets;

/// <summary>
/// Trigger starts a routine that waits DelayFrames frames, then rebuilds those objects that are
/// still alive and active; while this component is inactive, it does nothing.
/// </summary>
public sealed class LayoutRebuildTrigger(params SceneObject[] rects) : Component
{
    private Routine? _rebuild;

    public int DelayFrames { get; init; } = 1;

    public void Trigger()
    {
        if (!IsActive)
            return;
        // Restarts the wait, so several calls in quick succession cause one rebuild.
        _rebuild?.Stop();
        _rebuild = StartRoutine(Rebuild());
    }

    private System.Collections.IEnumerator Rebuild()
    {
        for (int i = 0; i < DelayFrames; i++)
            yield return null;
        foreach (SceneObject rect in rects)
            if (rect is { IsAlive: true, ActiveInTree: true })
                rect.Get<Engine.Interface.Layout>()?.Rebuild();
    }
}
