// Tweens, pauses and calls on one timeline.
namespace Orvel.Engine.Animation;

public sealed class Sequence : Tween
{
    private readonly List<Step> _steps = [];
    private double _lastStart;
    private double _at;
    private int _cycle;

    public Sequence() => EaseKind = Animation.Ease.Linear;

    /// <summary>Behind all that is there.</summary>
    public Sequence Append(Tween tween) => Insert(Seconds, tween);

    /// <summary>At the same time as the last one added.</summary>
    public Sequence Join(Tween tween) => Insert(_lastStart, tween);

    public Sequence Insert(double at, Tween tween)
    {
        tween.Nest();
        return Insert(new Step(at) { Tween = tween }, tween.Length);
    }

    public Sequence Insert(double at, Action action) => Insert(new Step(at) { Action = action }, 0);

    public Sequence Interval(double seconds)
    {
        _lastStart = Seconds;
        Seconds += seconds;
        return this;
    }

    /// <summary>Calls behind all that is there; only on the way forward.</summary>
    public Sequence Call(Action action) => Insert(Seconds, action);

    private Sequence Insert(Step step, double length)
    {
        int place = _steps.Count;
        while (place > 0 && _steps[place - 1].At > step.At)
            place--;
        _steps.Insert(place, step);
        _lastStart = step.At;
        Seconds = Math.Max(Seconds, step.At + length);
        return this;
    }

    internal override void ResetForRound(int rounds)
    {
        base.ResetForRound(rounds);
        (_at, _cycle) = (0, 0);
        foreach (Step step in _steps)
        {
            step.IsPassed = false;
            step.Tween?.ResetForRound(rounds);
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

    private protected override void Stopped()
    {
        if (IsKilled)
            foreach (Step step in _steps)
                step.Tween?.Kill();
    }

    private protected override void Show(int cycle, float progress, bool call)
    {
        if (cycle < _cycle)
        {
            Back(0);
            _cycle = cycle;
        }
        while (_cycle < cycle && !IsKilled)
        {
            AdvanceTo(LoopMode == LoopMode.Yoyo && _cycle % 2 == 1 ? 0 : Seconds, call);
            _cycle++;
            if (LoopMode == LoopMode.Restart)
                Back(0);
            else if (LoopMode == LoopMode.Incremental)
                StepAllOn();
        }
        AdvanceTo(Math.Clamp(progress, 0, 1) * Seconds, call);
    }

    private void StepAllOn()
    {
        _at = 0;
        foreach (Step step in _steps)
        {
            step.IsPassed = false;
            step.Tween?.ResetForRound(_cycle);
        }
    }

    private void AdvanceTo(double to, bool call)
    {
        if (to < _at)
        {
            Back(to);
            return;
        }
        // A long step goes from mark to mark, so that everything starts and ends in its order.
        while (!IsKilled)
        {
            double mark = NextMark(to);
            Forward(mark, call);
            _at = mark;
            if (mark >= to)
                return;
        }
    }

    private double NextMark(double to)
    {
        double mark = to;
        foreach (Step step in _steps)
        {
            if (step.At > _at + Clock.Tolerance)
                mark = Math.Min(mark, step.At);
            else if (step.Tween != null && step.At + step.Tween.Length is var end && end > _at + Clock.Tolerance)
                mark = Math.Min(mark, end);
        }
        return mark;
    }

    private void Forward(double to, bool call)
    {
        for (int i = 0; i < _steps.Count && _steps[i].At <= to + Clock.Tolerance && !IsKilled; i++)
        {
            Step step = _steps[i];
            if (step.Tween != null)
            {
                if (step.Tween.TargetIsGone)
                    step.Tween.Kill();
                if (!step.Tween.IsOver)
                    step.Tween.GoTo(to - step.At, call);
            }
            else if (!step.IsPassed)
            {
                step.IsPassed = true;
                if (call)
                    InvokeSafely(step.Action);
            }
        }
    }

    private void Back(double to)
    {
        for (int i = _steps.Count - 1; i >= 0; i--)
        {
            Step step = _steps[i];
            if (step.At >= to)
                step.IsPassed = false;
            if (step.Tween is { HasBegun: true, IsKilled: false, TargetIsGone: false } tween && (!tween.IsAtEnd || to - step.At < tween.Length))
                tween.GoTo(to - step.At, call: false);
        }
        _at = to;
    }

    private sealed class Step(double at)
    {
        public double At { get; } = at;
        public Tween? Tween { get; init; }
        public Action? Action { get; init; }
        public bool IsPassed { get; set; }
    }
}
