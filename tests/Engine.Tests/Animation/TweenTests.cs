/*
 * Checks tweens, sequences, curves, paths and posed figures by running a real Runtime in small
 * fixed steps. Each test starts animations on _box or with callbacks, moves time on with Step, and
 * then compares the box's state and the notes in _calls, whose order shows the order of the
 * callbacks. xUnit makes a new instance for each test, so each begins with its own runtime, an
 * unmoved box and no notes.
 */
namespace Orvel.Engine.Tests.Animation;

public sealed class TweenTests : IDisposable
{
    /// <summary>
    /// Field initializers run in order and before the constructor's body, so the runtime has
    /// started by the time the box is made and added to the scene.
    /// </summary>
    private readonly Runtime _runtime = Runtime.Start(new RuntimeSettings { Seed = 1 });
    private readonly List<string> _calls = [];
    private readonly SceneObject _box = new("Box");

    public TweenTests() => Scene.Root.Add(_box);

    public void Dispose() => _runtime.Dispose();

    /// <summary>
    /// Runs whole steps of 0.05 s, so 0.07 would take two. The tolerance keeps a rounding
    /// remainder, as after 0.3 - 6 * 0.05, from causing an extra step.
    /// </summary>
    private void Step(double seconds)
    {
        for (; seconds > 1e-6; seconds -= 0.05)
            _runtime.Step(0.05);
    }

    private Action Note(string text) => () => _calls.Add(text);

    [Fact]
    public void EasesBeginAt0EndAt1AndMeetInTheMiddle()
    {
        foreach (Ease ease in Enum.GetValues<Ease>())
        {
            Assert.Equal(0, ease.At(0));
            Assert.Equal(1, ease.At(1));
            // Just inside the ends, a curve must already be close to them; exact values at 0 and 1
            // alone could hide a jump.
            Assert.Equal(0, ease.At(0.0005f), 0.05f);
            Assert.Equal(1, ease.At(0.9995f), 0.05f);
            if (ease.ToString().StartsWith("InOut"))
                Assert.Equal(0.5f, ease.At(0.5f), 0.001f);
        }
        Assert.True(Ease.OutBack.At(0.5f) > 1);
        Assert.True(Ease.OutElastic.At(0.25f, 1.5f, 0.4f) > 1.2f);
        Assert.Equal(0.75f, Ease.OutQuad.At(0.5f), 0.0001f);
    }

    [Fact]
    public void ACurveRunsThroughItsKeysWithTheirSlopes()
    {
        var curve = new Curve(new Key(0, 0, 0, 2), new Key(1, 1, 0, 0));
        Assert.Equal((0, 1), (curve.At(-1), curve.At(3)));
        Assert.Equal(0.02f, curve.At(0.01f), 0.001f);
        // The first key leaves with a slope of 2, which adds 0.125 * 2 = 0.25 to half of the rise
        // from 0 to 1.
        Assert.Equal(0.75f, curve.At(0.5f), 0.0001f);
        Assert.Equal(0.4f, Curve.Through(new(0, 0), new(0.5f, 0.8f), new(1, 1)).At(0.25f), 0.0001f);
    }

    [Fact]
    public void ASequenceRunsWhatIsAppendedJoinedAndInsertedInItsOrder()
    {
        // The move runs from 0 to 0.2 s with the fade beside it, the call follows at 0.2, the
        // pause lasts until 0.3 and the way back until 0.4. "moved" and "call" fall on the same
        // moment and keep the order in which they were added.
        var sequence = new Sequence()
            .Append(_box.MoveXTo(100, 0.2f).Ease(Ease.Linear).Started(Note("move")).Done(Note("moved")))
            .Join(_box.FadeTo(0, 0.1f).Done(Note("faded")))
            .Call(Note("call"))
            .Interval(0.1)
            .Append(_box.MoveXTo(0, 0.1f).Started(Note("back")))
            .Insert(0.15, Note("inserted"))
            .Done(Note("done"));
        Assert.Equal(0.4, sequence.Duration, 4);
        Step(0.1);
        Assert.Equal(50, _box.Position.X, 0.01f);
        Assert.Equal(0, _box.Alpha);
        Step(0.3);
        Assert.Equal(["move", "faded", "inserted", "moved", "call", "back", "done"], _calls);
        Assert.Equal(0, _box.Position.X);
        Assert.True(sequence.IsOver);
    }

    [Fact]
    public void CompletingJumpsToTheEndAndCallsEverythingInTheSameOrder()
    {
        Tween sequence = new Sequence()
            .Append(_box.MoveXTo(100, 1).Done(Note("moved")))
            .Append(_box.MoveXTo(30, 1).Relative())
            .Insert(0.5, Note("half"))
            .Append(new Sequence().Call(Note("inner")).Interval(1))
            .Delay(5)
            .Done(Note("done"));
        sequence.Complete();
        // A second call must change nothing: "done" is noted once, and the relative move still
        // ends at 100 + 30 = 130.
        sequence.Complete();
        Assert.Equal(["half", "moved", "inner", "done"], _calls);
        Assert.Equal(130, _box.Position.X);
    }

    [Fact]
    public void ASequenceThatOneOfItsOwnCallsCompletesEndsOnce()
    {
        var sequence = new Sequence();
        // Complete is called from inside the sequence's own step, at 0.07 s. It runs the rest at
        // once, and the interrupted step must not run it again. Without it, the move would be
        // unfinished after 0.5 s.
        sequence.Interval(0.07).Call(sequence.Complete).Append(_box.MoveXTo(100, 1)).Call(Note("last")).Done(Note("done"));
        Step(0.5);
        Assert.Equal(["last", "done"], _calls);
        Assert.Equal(100, _box.Position.X);
    }

    [Fact]
    public void LoopsStartAgainTurnBackOrGoOn()
    {
        // Two loops end after 0.2 s, so the fifth step brings no further update.
        Tween forth = _box.MoveXTo(10, 0.1f).Ease(Ease.Linear).Loops(2, LoopMode.Yoyo).Updated(() => _calls.Add($"{_box.Position.X:0}"));
        Step(0.25);
        Assert.Equal(["5", "10", "5", "0"], _calls);
        Assert.True(forth.IsOver);

        _box.MoveXTo(10, 0.1f).Loops(3, LoopMode.Incremental);
        Step(0.3);
        Assert.Equal(30, _box.Position.X, 0.001f);

        // Each of the three loops moves the box from 0 to 20 again.
        _calls.Clear();
        new Sequence().Append(_box.MoveYTo(10, 0.1f)).Append(_box.MoveYTo(20, 0.1f)).Call(() => _calls.Add($"{_box.Position.Y}")).Loops(3);
        Step(0.25);
        // Each loop takes 0.2 s, so this is 0.05 s into the second one, on its way from 0 to 10.
        Assert.InRange(_box.Position.Y, 1, 9);
        Step(0.35);
        Assert.Equal(["20", "20", "20"], _calls);

        // Starts at 30, where the earlier loops left the box, and each loop adds 10 more.
        new Sequence().Append(_box.MoveXTo(40, 0.1f)).Interval(0.1).Loops(3, LoopMode.Incremental);
        Step(0.6);
        Assert.Equal(60, _box.Position.X, 0.001f);
    }

    [Fact]
    public void AKilledTweenEndsItsAwaitAndACancelledWaitKillsItsTween()
    {
        // Runs up to its await as soon as it is called, so the waiting has begun before the next
        // step.
        async Task Waiting(Tween tween, string name)
        {
            await tween;
            _calls.Add(name);
        }
        Tween move = _box.MoveXTo(100, 1).Done(Note("never"));
        Tween nested = _box.FadeTo(0, 1);
        Sequence sequence = new Sequence().Append(nested).Interval(1);
        Waiting(move, "move").Forget();
        Waiting(nested, "nested").Forget();
        Step(0.1);
        Tween.Kill(_box);
        // No step has run since Kill, so the waiting code must go on within that call. "never" is
        // missing because a killed tween isn't done.
        Assert.Equal(["move", "nested"], _calls);
        // The sequence outlives its killed child, as it doesn't belong to the box itself.
        Assert.True(sequence.IsPlaying);
        Waiting(move, "at once").Forget();
        Assert.Equal("at once", _calls[^1]);

        using var cancel = new CancellationTokenSource();
        Tween again = _box.MoveXTo(100, 1);
        Task wait = again.Wait(cancel.Token);
        cancel.Cancel();
        Assert.True(wait.IsCanceled && again.IsOver);

        Waiting(_box.MoveXTo(100, 1), "destroyed").Forget();
        _box.Destroy();
        Step(0.05);
        Assert.Equal("destroyed", _calls[^1]);
    }

    [Fact]
    public void TheStartIsReadAfterTheDelayAndRealTimeGoesOnWhileTheGameIsFrozen()
    {
        // Of 0, 50 and 80, the move must start from 80, the position when its delay ends. After
        // the freeze it gets 0.05 s of its 0.1 s, halfway from 80 to 100.
        _box.MoveXTo(100, 0.1f).Ease(Ease.Linear).Delay(0.1);
        _box.Position = new Vector2(50, 0);
        Step(0.05);
        _box.Position = new Vector2(80, 0);
        Time.Frozen = true;
        Tween real = _box.MoveYTo(100, 0.1f).Real();
        Step(0.1);
        Assert.Equal(new Vector2(80, 100), _box.Position);
        Assert.True(real.IsOver);
        Time.Frozen = false;
        Step(0.1);
        Assert.Equal(90, _box.Position.X, 0.01f);
    }

    [Fact]
    public void PunchesLeaveNoTraceEvenOnTopOfEachOtherAndOfAMove()
    {
        _box.PunchScale(0.3f, 0.3f);
        Step(0.05);
        Assert.NotEqual(Vector2.One, _box.Scale);
        _box.PunchScale(0.3f, 0.3f);
        Step(0.1);
        Tween.Kill(_box);
        Assert.Equal(Vector2.One, _box.Scale);

        // The shake outlasts the move by 0.1 s. If it ended by putting back the position it began
        // with, it would undo the move.
        _box.ShakePosition(20, 0.3f);
        _box.MoveTo(new Vector2(100, 50), 0.2f);
        Step(0.3);
        Assert.Equal(new Vector2(100, 50), _box.Position);
    }

    [Fact]
    public void ACallbackThatThrowsIsLoggedAndTheRestGoesOn()
    {
        // Keeps the exceptions thrown on purpose out of the log; the level is set back after the
        // steps.
        Log.MinimumLevel = LogLevel.Exception + 1;
        new Sequence().Call(() => throw new InvalidOperationException()).Call(Note("next"));
        Tween.Value(0f, 1f, 1, _ => throw new InvalidOperationException());
        _box.MoveXTo(10, 0.1f).Done(Note("moved"));
        Step(0.1);
        Log.MinimumLevel = LogLevel.Warning;
        Assert.Equal(["next", "moved"], _calls);
    }

    [Fact]
    public void RunningMakesNoGarbage()
    {
        new Sequence().Append(_box.MoveXTo(100, 1)).Join(_box.PunchScale(1, 1)).Join(_box.FadeTo(0, 1)).Loops(-1);
        // Gets two restarts of the endless loop over with before counting. The 1.6 s measured then
        // contain two more, at 3 and 4 s.
        Step(2.5);
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
            _runtime.Step(0.016);
        // Allows an average of 100 bytes a step.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100 * 100);
    }

    [Fact]
    public void APathRunsEvenlyAndTellsItsPoints()
    {
        // The path is 30 + 10 = 40 long, so half the time leads to 20 along the first stretch, not
        // to the corner. The second callback gets the index of each point, the start included.
        Tween.Path([new(0, 0), new(30, 0), new(30, 10)], 0.4f, point => _box.Position = point, point => _calls.Add($"{point}")).Ease(Ease.Linear);
        Step(0.2);
        Assert.Equal(new Vector2(20, 0), _box.Position);
        Step(0.2);
        Assert.Equal(new Vector2(30, 10), _box.Position);
        Assert.Equal(["0", "1", "2"], _calls);
    }

    [Fact]
    public void PosedFiguresFollowTheirStatesAndSkipNoEvent()
    {
        var figure = new PoseAnimator
        {
            States =
            {
                new PoseState("Idle", 1, _ => { }) { Loops = true },
                new PoseState("Throw", 0.06f, t => _box.Rotation = t * 90) { Events = [(0.1f, Note("thrown")), (1, Note("caught"))], Next = () => "Idle" },
                new PoseState("Run", 1, _ => { }) { Loops = true },
            },
        };
        _box.Add(figure.Switch("isRunning", "Run", "Idle"));
        Assert.Equal("Idle", figure.State);
        figure.SetTrigger("Throw");
        // Throw lasts 0.06 s: the first step jumps past its event at 0.1 of that time, the second
        // past its end. Both events must still come, and the last pose, 90, must be applied before
        // Idle takes over.
        Step(0.1);
        Assert.Equal(["thrown", "caught"], _calls);
        Assert.Equal(("Idle", 90), (figure.State, _box.Rotation));
        figure.SetBool("isRunning", true);
        Assert.Equal("Run", figure.State);
        figure.Scrub("Throw", 0.5f);
        // A scrubbed pose stays put; had Throw been running, it would be over by now.
        Step(0.1);
        Assert.Equal(45, _box.Rotation);
    }

    /// <summary>
    /// A quarter of the way from a lean of 10 to -10 is 5. Records compare exactly, so no number
    /// may be left out.
    /// </summary>
    [Fact]
    public void APoseEasesWithAllItsNumbers() =>
        Assert.Equal(new Stance(new(2, -6), 5, -1), new Stance(new(0, -8), 10, -1).Towards(new(new(8, 0), -10, -1), 0.25f));

    private readonly record struct Stance(Vector2 Hand, float Lean, float Nod) : IPose;
}
