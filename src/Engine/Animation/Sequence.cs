// A timeline of tweens, pauses and callbacks.
namespace Orvel.Engine.Animation;

/// <summary>
/// Plays tweens, pauses and callbacks along one timeline. Adding a tween or callback stores a Step
/// at its start time and, where needed, stretches Seconds, the length of one loop. Tween.GoTo calls
/// Show, which finishes the loops passed and moves _time with AdvanceTo, or with RewindTo when
/// going back; these drive the nested tweens, which the runner leaves alone. Set a tween's delay
/// and loops before adding it, because its length is read then.
/// </summary>
public sealed class Sequence : Tween
{
    private readonly List<Step> _steps = [];
    private double _lastStart;
    private double _time;
    private int _cycle;

    public Sequence() => EaseKind = Animation.Ease.Linear;

    /// <summary>Adds a tween that starts when everything added before has ended.</summary>
    public Sequence Append(Tween tween) => Insert(Seconds, tween);

    /// <summary>Adds a tween that starts together with the last item added.</summary>
    public Sequence Join(Tween tween) => Insert(_lastStart, tween);

    public Sequence Insert(double at, Tween tween)
    {
        tween.MarkAsNested();
        return Insert(new Step(at) { Tween = tween }, tween.DurationWithDelay);
    }

    public Sequence Insert(double at, Action action) => Insert(new Step(at) { Action = action }, 0);

    public Sequence Interval(double seconds)
    {
        // A Join after a pause starts with the pause, not after it: Append 1 s, Interval 0.5, and
        // Join starts at 1.
        _lastStart = Seconds;
        Seconds += seconds;
        return this;
    }

    /// <summary>Adds a callback for when everything added before has ended; it's skipped when the sequence plays backwards.</summary>
    public Sequence Call(Action action) => Insert(Seconds, action);

    private Sequence Insert(Step step, double length)
    {
        // Keeps the list sorted by start, which PlayTo relies on. An equal start goes behind the
        // older ones, so callbacks at one time run in the order added.
        int index = _steps.Count;
        while (index > 0 && _steps[index - 1].At > step.At)
            index--;
        _steps.Insert(index, step);
        _lastStart = step.At;
        Seconds = Math.Max(Seconds, step.At + length);
        return this;
    }

    internal override void ResetForLoop(int loop)
    {
        base.ResetForLoop(loop);
        _time = 0;
        _cycle = 0;
        foreach (Step step in _steps)
        {
            step.IsPassed = false;
            step.Tween?.ResetForLoop(loop);
        }
    }

    internal override void KillFor(object target, bool complete)
    {
        base.KillFor(target, complete);
        for (int i = 0; i < _steps.Count && !IsOver; i++)
            if (_steps[i].Tween is { IsOver: false } tween)
                tween.KillFor(target, complete);
    }

    private protected override void Begin() { }

    private protected override void OnStopped()
    {
        // At a normal end the nested tweens must survive, because a killed tween can't be rewound
        // or played again.
        if (IsKilled)
            foreach (Step step in _steps)
                step.Tween?.Kill();
    }

    private protected override void Show(int cycle, float progress, bool invokeCallbacks)
    {
        if (cycle < _cycle)
        {
            RewindTo(0);
            _cycle = cycle;
        }
        // Finishes each loop passed before entering the next. In a 2 s Yoyo sequence, a frame from
        // 1.9 to 2.1 first plays up to 2, then goes back to 1.9, as progress arrives already
        // mirrored.
        while (_cycle < cycle && !IsKilled)
        {
            AdvanceTo(LoopMode == LoopMode.Yoyo && _cycle % 2 == 1 ? 0 : Seconds, invokeCallbacks);
            _cycle++;
            if (LoopMode == LoopMode.Restart)
                RewindTo(0);
            else if (LoopMode == LoopMode.Incremental)
                ResetSteps();
        }
        // An ease such as OutBack can exceed 1; the timeline still stops at its ends.
        AdvanceTo(Math.Clamp(progress, 0, 1) * Seconds, invokeCallbacks);
    }

    private void ResetSteps()
    {
        _time = 0;
        foreach (Step step in _steps)
        {
            step.IsPassed = false;
            step.Tween?.ResetForLoop(_cycle);
        }
    }

    private void AdvanceTo(double time, bool invokeCallbacks)
    {
        if (time < _time)
        {
            RewindTo(time);
            return;
        }
        // A long frame can pass several tweens: start and end them in order.
        while (!IsKilled)
        {
            double next = FindNextBoundary(time);
            PlayTo(next, invokeCallbacks);
            _time = next;
            if (next >= time)
                return;
        }
    }

    private double FindNextBoundary(double limit)
    {
        double next = limit;
        foreach (Step step in _steps)
        {
            // The tolerance keeps a boundary already reached from being found again. Going from
            // 0.9 to 1.2, with one tween ending and another starting at 1, the first stop is 1.
            if (step.At > _time + Clock.Tolerance)
            {
                next = Math.Min(next, step.At);
            }
            else if (step.Tween != null)
            {
                double end = step.At + step.Tween.DurationWithDelay;
                if (end > _time + Clock.Tolerance)
                    next = Math.Min(next, end);
            }
        }
        return next;
    }

    private void PlayTo(double time, bool invokeCallbacks)
    {
        for (int i = 0; i < _steps.Count && _steps[i].At <= time + Clock.Tolerance && !IsKilled; i++)
        {
            Step step = _steps[i];
            if (step.Tween != null)
            {
                // The runner doesn't advance nested tweens, so a destroyed target has to be
                // noticed here.
                if (step.Tween.TargetIsGone)
                    step.Tween.Kill();
                if (!step.Tween.IsOver)
                    step.Tween.GoTo(time - step.At, invokeCallbacks);
            }
            else if (!step.IsPassed)
            {
                // Marked even when callbacks are off, so one that Seek jumps over isn't called
                // later.
                step.IsPassed = true;
                if (invokeCallbacks)
                    InvokeSafely(step.Action);
            }
        }
    }

    private void RewindTo(double time)
    {
        // Runs backwards so that, where several tweens write the same property, the earliest has
        // the last word.
        for (int i = _steps.Count - 1; i >= 0; i--)
        {
            Step step = _steps[i];
            if (step.At >= time)
                step.IsPassed = false;
            // Skips tweens that haven't begun, and finished ones that end by the new time. For a
            // tween that starts later the position is negative, which GoTo turns into 0, its
            // start.
            if (step.Tween is { HasBegun: true, IsKilled: false, TargetIsGone: false } tween
                && (!tween.IsAtEnd || time - step.At < tween.DurationWithDelay))
            {
                tween.GoTo(time - step.At, invokeCallbacks: false);
            }
        }
        _time = time;
    }

    private sealed class Step(double at)
    {
        public double At { get; } = at;
        public Tween? Tween { get; init; }
        public Action? Action { get; init; }
        public bool IsPassed { get; set; }
    }
}
