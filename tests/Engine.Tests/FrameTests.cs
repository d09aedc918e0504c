/*
 * Checks what can wait across frames: awaits on Frame, and routines run by a component. Each test
 * starts the work, advances the runtime by hand with Step and compares the entries in _calls,
 * whose order shows when each part went on. No real time passes between steps, so the frame
 * numbers are exact.
 */
using System.Collections;

namespace Orvel.Engine.Tests;

public sealed class FrameTests : IDisposable
{
    /// <summary>
    /// Must exist before a test uses Scene, Frame or Time, which work on the running runtime. The
    /// fixed start keeps its clock independent of the machine's.
    /// </summary>
    private readonly Runtime _runtime = Runtime.Start(new RuntimeSettings { UtcStart = new DateTime(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc) });
    private readonly List<string> _calls = [];

    public void Dispose() => _runtime.Dispose();

    /// <summary>
    /// An empty component that lends the tests its Lifetime and StartRoutine.
    /// </summary>
    private sealed class Host : Component;

    [Fact]
    public void AwaitsGoOnInTheSameCallWhenNothingIsToWaitForAndInTheirFrameOtherwise()
    {
        async Task Steps()
        {
            // Neither of these waits may give up control, so "at once" is noted before the call to
            // Steps returns.
            await Frame.Delay(0);
            await Frame.Until(() => true);
            _calls.Add("at once");
            await Frame.Next();
            _calls.Add("next " + Time.Frame);
            await Frame.Delay(0.04);
            _calls.Add("game " + Time.Frame);
            await Frame.DelayReal(0.02);
            _calls.Add("real " + Time.Frame);
            int answer = await Frame.Run(() => 42);
            _calls.Add("worker " + answer);
        }
        Steps().Forget();
        Assert.Equal(["at once"], _calls);
        // Each step of 0.02 now adds 0.01 seconds of game time. The delay of 0.04 begins in frame
        // 1 and ends four frames later, in frame 5; the real delay of 0.02 takes one frame more.
        Time.Scale = 0.5f;
        for (int i = 0; i < 8; i++)
            _runtime.Step(0.02);
        // The worker runs on its own time, so its result may not have arrived within the eight
        // steps. This call brings it in before the check.
        _runtime.Loop.FinishWork();
        Assert.Equal(["at once", "next 1", "game 5", "real 6", "worker 42"], _calls);
    }

    [Fact]
    public void CancellingEndsTheWaitAtOnceAndFailuresAreLogged()
    {
        List<string> errors = [];
        Log.Written += entry => errors.Add(entry.Text);
        Log.MinimumLevel = LogLevel.Exception + 1;
        var host = new Host();
        Scene.Root.Add(new SceneObject { Components = { host } });
        Task wait = Frame.Delay(10, host.Lifetime);
        host.Object.Destroy();
        // No step lies between destroying and checking, so the cancellation has to reach the task
        // within Destroy.
        Assert.True(wait.IsCanceled);
        // The task has already failed, so the error is logged without a step, with the given name
        // in front.
        Task.FromException(new InvalidOperationException("broken")).Forget("the loading");
        Assert.Equal("the loading: broken", Assert.Single(errors));
        // Dispose does not touch the static level, so the test puts it back itself.
        Log.MinimumLevel = LogLevel.Warning;
    }

    [Fact]
    public void RoutinesRunTheirFirstStepAtOnceAndCleanUpFromTheInsideOut()
    {
        IEnumerator Inner()
        {
            try
            {
                // Takes three frames of 0.02 seconds. With one for the null before it, the six
                // steps below get past this wait and into the endless one.
                yield return Wait.Seconds(0.05);
                _calls.Add("waited");
                yield return Wait.Until(() => false);
            }
            finally { _calls.Add("inner ends"); }
        }
        IEnumerator Outer()
        {
            try
            {
                _calls.Add("first");
                yield return null;
                yield return Inner();
            }
            finally { _calls.Add("outer ends"); }
        }
        var host = new Host();
        Scene.Root.Add(new SceneObject { Components = { host } });
        Routine routine = host.StartRoutine(Outer());
        Assert.Equal(["first"], _calls);
        for (int i = 0; i < 6; i++)
            _runtime.Step(0.02);
        Assert.Equal(["first", "waited"], _calls);
        // Deactivating the object ends the routine within this assignment. The finally blocks run
        // although neither wait is over, the inner one first.
        host.Object.Active = false;
        Assert.Equal(["first", "waited", "inner ends", "outer ends"], _calls);
        Assert.False(routine.IsRunning);
    }

    [Fact]
    public void ARoutineTakesOneStepAFrameAndNeverOutlivesItsComponent()
    {
        IEnumerator Count()
        {
            // The entry is made after the yield, so starting the routine notes nothing and each
            // later resumption notes one frame.
            for (; ; _calls.Add($"frame {Time.Frame}"))
                yield return null;
        }
        var host = new Host();
        Scene.Root.Add(new SceneObject { Active = false, Components = { host } });
        // The routine starts during frame 1 and must not be resumed in that same frame, so the
        // first entry is "frame 2". Starting it on an inactive object is allowed.
        Frame.Post(() => host.StartRoutine(Count()));
        _runtime.Step(0.02);
        _runtime.Step(0.02);
        host.Object.Destroy();
        // On a destroyed component, neither the old routine nor this new one may add an entry in
        // the third step.
        host.StartRoutine(Count());
        _runtime.Step(0.02);
        Assert.Equal(["frame 2"], _calls);
    }

    [Fact]
    public void ARoutineEndsWithTheErrorOfATaskThatItWaitsFor()
    {
        IEnumerator Load()
        {
            yield return Task.FromException(new InvalidOperationException("broken"));
            _calls.Add("loaded");
        }
        Log.Written += entry => _calls.Add(entry.Text);
        Log.MinimumLevel = LogLevel.Exception + 1;
        Scene.Root.Add(new Host()).StartRoutine(Load());
        Log.MinimumLevel = LogLevel.Warning;
        // The first step runs within StartRoutine and meets a failed task, so no frame is needed.
        // "loaded" is missing because the routine ends there, and the text names the component's
        // type and its object.
        Assert.Equal(["a routine of Host of \"Root\": broken"], _calls);
    }
}
