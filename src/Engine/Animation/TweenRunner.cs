// Advances all tweens once a frame.
namespace Orvel.Engine.Animation;

/// <summary>
/// Holds tweens in the order they were added and advances each once per loop tick. Kill only
/// signals the tweens; Tick alone takes entries out.
/// </summary>
internal sealed class TweenRunner
{
    private readonly Clock _clock = Runtime.Current.Clock;
    private readonly List<Tween> _tweens = [];

    public TweenRunner() => Runtime.Current.Loop.Ticked += Tick;

    /// <summary>Punch and shake animations in progress.</summary>
    public List<ISwing> Swings { get; } = [];

    public void Add(Tween tween)
    {
        if (tween.IsListed)
            return;
        // The flag keeps a tween from being listed twice and so advanced twice per tick.
        tween.IsListed = true;
        _tweens.Add(tween);
    }

    public void Kill(object target, bool complete)
    {
        for (int i = 0, count = _tweens.Count; i < count; i++)
            if (!_tweens[i].IsNested)
                _tweens[i].KillFor(target, complete);
    }

    private void Tick()
    {
        // Survivors move to the front in order. With three tweens, one finished and one added
        // meanwhile, kept is 2 and RemoveRange(2, 1) leaves the newcomer third, to start next
        // tick.
        int count = _tweens.Count;
        int kept = 0;
        for (int i = 0; i < count; i++)
        {
            Tween tween = _tweens[i];
            if (Advance(tween))
                _tweens[kept++] = tween;
            else
                tween.IsListed = false;
        }
        _tweens.RemoveRange(kept, count - kept);
    }

    private bool Advance(Tween tween)
    {
        try
        {
            return tween.Advance(_clock);
        }
        catch (Exception error)
        {
            Log.Exception(error, "a tween of " + tween.Target);
            tween.Kill();
            return false;
        }
    }
}
