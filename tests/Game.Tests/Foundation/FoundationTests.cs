// The basis of the whole game: the event bus, services, stored values and timers.
using System.Runtime.CompilerServices;

namespace Orvel.Game.Tests.Foundation;

/// <summary>
/// xUnit makes a new instance for each test, so each one begins with a game that the constructor
/// has just launched. Tests about what outlasts a session call Launch again in the middle and then
/// read the values back.
/// </summary>
public sealed class FoundationTests : RestartableGame
{
    public FoundationTests() => Launch();

    /// <summary>
    /// Looked up anew on each use instead of being kept, so a test speaks to the binding of the
    /// current Observer.
    /// </summary>
    private static IEventBinding<BoardIndexChangedEvent> Boards => Observer.Instance.Get<BoardIndexChangedEvent>();

    [Fact]
    public void HandlersRunInOrderAndThoseThatLeaveComeOrFailDisturbNobody()
    {
        var heard = new List<string>();
        Action<BoardIndexChangedEvent> late = _ => heard.Add("late");
        Action<BoardIndexChangedEvent> gone = _ => heard.Add("gone");
        Action<BoardIndexChangedEvent> last = _ => heard.Add("last");
        // This handler changes the list while the event is under way. "gone" is removed before its
        // turn and stays unheard, and "late" joins only from the next raise on.
        Boards.Subscribe(_ => { heard.Add("first"); Boards.Unsubscribe(gone); Boards.Subscribe(late); });
        Boards.Subscribe(gone);
        Boards.Subscribe(_ => throw new InvalidOperationException("a handler that fails"));
        Boards.Subscribe(last);
        // The same delegate is subscribed twice but heard once per raise, so a duplicate
        // subscription has no effect.
        Boards.Subscribe(last);
        // Primary handlers run before the ordinary ones, the newest first, although these two are
        // subscribed last.
        Boards.SubscribePrimary(_ => heard.Add("primary"));
        Boards.SubscribePrimary(_ => heard.Add("newest primary"));
        new BoardIndexChangedEvent(1).Raise();
        Assert.Equal(["newest primary", "primary", "first", "last"], heard);
        heard.Clear();
        new BoardIndexChangedEvent(1).Raise();
        // By now the first handler has subscribed "late" a second time, and it's still heard only
        // once.
        Assert.Equal(["newest primary", "primary", "first", "last", "late"], heard);
        Assert.Throws<KeyNotFoundException>(() => Observer.Instance.Get<EconomyEvent>());
    }

    [Fact]
    public void AServiceThatLeavesTakesItsSuccessorNotAlong()
    {
        List<int> old = [], successor = [];
        ServiceManager.Register<IList<int>>(old);
        ServiceManager.Register<IList<int>>(successor);
        // By now the successor holds the place, so taking away the old list must change nothing.
        // Without an argument, as below, whatever is registered goes.
        ServiceManager.Unregister<IList<int>>(old);
        // Both lists are empty and would count as equal, so only a check of identity tells them
        // apart.
        Assert.Same(successor, ServiceManager.Get<IList<int>>());
        ServiceManager.Unregister<IList<int>>();
        Assert.StartsWith("Service of type System.Collections.Generic.IList", Assert.Throws<InvalidOperationException>(ServiceManager.Get<IList<int>>).Message);
    }

    [Fact]
    public void ValuesSurviveARestartAndOlderFormsAreRead()
    {
        var date = new DateTime(2030, 1, 2, 3, 4, 5, 6, DateTimeKind.Utc);
        // A detour through a floating-point number would change the largest long, and the date
        // below has milliseconds that a coarser format would drop.
        PrefsUtils.SetValue("long", long.MaxValue);
        PrefsUtils.SetValue("date", date);
        PrefsUtils.SetValue("list", new List<int> { 1, 2 });
        // This text looks like the store's own wrapping of a value under "d", and must still come
        // back as plain text.
        PrefsUtils.SetValue("text", "{\"d\":5}");
        // Written straight to the store in the older forms: a flag as the number 1, and a list as
        // text with commas. The "x" is no number and is skipped, which leaves 3 and 4.
        PrefsUtils.Store.SetInt("old flag", 1);
        PrefsUtils.Store.SetText("old list", "3,x,4");
        Launch();
        Assert.Equal((long.MaxValue, date), (PrefsUtils.GetValue("long", 0L), PrefsUtils.GetValue("date", default(DateTime))));
        Assert.Equal(("{\"d\":5}", true), (PrefsUtils.GetValue("text", ""), PrefsUtils.GetValue("old flag", false)));
        Assert.Equal([1, 2, 3, 4], PrefsUtils.GetValue("list", new List<int>()).Concat(PrefsUtils.GetValue("old list", new List<int>())));
        // The flag was read once since the last launch, so this second restart checks that reading
        // an old form doesn't lose it.
        Launch();
        Assert.True(PrefsUtils.GetValue("old flag", false));
        PrefsUtils.DeleteKey("long");
        Assert.Equal(7, PrefsUtils.GetValue("long", 7L));
    }

    [Fact]
    public void AnOlderFormIsStoredAnewWhenItIsReadUnlessItIsTheDefaultOrUnreadable()
    {
        // 2 to the power of 40 doesn't fit into an int, so the older form must keep all 64 bits.
        PrefsUtilsLegacy.SetValue("long", 1L << 40);
        PrefsUtilsLegacy.SetValue("date", new DateTime(2030, 1, 2, 15, 4, 5));
        PrefsUtilsLegacy.SetValue("list", new List<int> { 3, 5 });
        PrefsUtilsLegacy.SetValue("off", false);
        PrefsUtilsLegacy.SetValue("word", "twelve");
        PrefsUtilsLegacy.SetValue("count", 4);
        Launch();
        Assert.Equal((1L << 40, false, 7L), (PrefsUtils.GetValue("long", 0L), PrefsUtils.GetValue("off", false), PrefsUtils.GetValue("word", 7L)));
        // The hour 15 went in and 3 is expected back, so the half of the day is lost on the way
        // through the older form.
        Assert.Equal(new DateTime(2030, 1, 2, 3, 4, 5), PrefsUtils.GetValue("date", default(DateTime)).ToUniversalTime());
        Assert.Equal([3, 5], PrefsUtils.GetValue("list", new List<int>()));
        Assert.Null(PrefsUtils.GetValue<ProductItem?>("word", null));
        Assert.Null(PrefsUtils.GetValue<string?>("count", null));
        PrefsUtils.Store.SetText("emptied", """{"d":null}""");
        Assert.Equal("default", PrefsUtils.GetValue("emptied", "default"));
        // The list was read and now stands in the new wrapping. "off" equals the default it was
        // read with, so it's still the number 0; -1 would mean that no number is there.
        Assert.Equal(("""{"d":[3,5]}""", 0), (PrefsUtils.Store.GetText("list"), PrefsUtils.Store.GetInt("off", -1)));
        // Reading these two as the wrong type gave the default and left what was stored as it was.
        Assert.Equal(("twelve", 4), (PrefsUtils.Store.GetText("word"), PrefsUtils.Store.GetInt("count")));
    }

    [Fact]
    public void NoTwoEventsShareAName()
    {
        // The events are made without running a constructor, since many need arguments. EventName
        // must therefore not depend on anything that a constructor sets.
        string[] names = [.. typeof(IEvent).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(IEvent)))
            .Select(type => ((IEvent)RuntimeHelpers.GetUninitializedObject(type)).EventName)];
        Assert.Distinct(names);
    }

    [Fact]
    public void ActionsOfOtherThreadsRunInOrderAndMayWaitForSuchAThread()
    {
        var ran = new List<int>();
        SkyraMainThreadDispatcher.Instance.Touch();
        FromAnotherThread(() => ran.Add(1));
        FromAnotherThread(() => throw new InvalidOperationException("an action that fails"));
        // This action runs inside Step and waits for a thread that enqueues another one. If the
        // dispatcher held its lock while running actions, that thread would be stuck until Join
        // gives up.
        FromAnotherThread(() => FromAnotherThread(() => ran.Add(3)));
        FromAnotherThread(() => ran.Add(2));
        Assert.Empty(ran);
        // The 3 is enqueued only while the first actions run, so it comes after the 2. A second
        // step leaves room for it.
        Runtime.Current.Step(0.02);
        Runtime.Current.Step(0.02);
        Assert.Equal([1, 2, 3], ran);

        static void FromAnotherThread(Action action)
        {
            var thread = new Thread(() => SkyraMainThreadDispatcher.Enqueue(action));
            thread.Start();
            // Waiting for each thread fixes the order of the queue. The limit of five seconds
            // turns a deadlock into a failed test instead of a hanging one.
            thread.Join(5000);
        }
    }

    [Fact]
    public void ListenersOfACallbackAreGuardedOneByOneOrAllTogether()
    {
        int heard = 0;
        var logged = new List<LogEntry>();
        Log.Written += logged.Add;
        EventHandler callback = (_, _) => throw new ObjectDisposedException("gone");
        callback += (_, _) => throw new InvalidOperationException("a listener that fails");
        callback += (_, _) => heard++;
        // Guarded one by one: each of these two calls reaches the last listener in spite of the
        // failures before it. Together they write two log entries, though four exceptions are
        // thrown.
        callback.FireEventInTryCatch(null, EventArgs.Empty);
        callback.FireEventInTryCatchWithParam(null, EventArgs.Empty);
        Assert.Equal((2, 2), (heard, logged.Count));
        // Guarded all together: the first exception ends the call, so the counter stays at 2 and
        // one more entry is logged.
        callback.FireEventWithoutReflection(null, EventArgs.Empty);
        Assert.Equal((2, 3), (heard, logged.Count));
    }

    [Fact]
    public void ATagThatIsSwitchedOffStillReachesTheReportsAndAnUnknownOneDoesNot()
    {
        List<string> printed = [], reported = [];
        Log.Written += entry => printed.Add(entry.Text);
        Logger.OnMessageHandled += (text, _) => reported.Add(text);
        LoggerConfigs.Instance.GetTagArg("ADS")!.IsActive = false;
        Logger.LogInfo("plain");
        Logger.LogInfo("quiet", "ADS");
        Logger.LogInfo("lost", "XYZ");
        // The text with the unknown tag is replaced by a complaint about the tag, and neither of
        // them reaches the reports.
        Assert.Equal(["plain", "TAG \"XYZ\" is not found in LoggerConfig"], printed);
        Assert.Equal(["plain", "quiet"], reported);
    }

    [Fact]
    public void ADamagedFileIsSetAsideAndTheLastGoodOneIsRead()
    {
        string file = PathOf("preferences.json");
        PrefsUtils.SetValue("gems", 1);
        Assert.True(PrefsUtils.Store.Flush());
        PrefsUtils.SetValue("gems", 2);
        Assert.True(PrefsUtils.Store.Flush());
        // The game has to be closed before the file is damaged, or its own last save could write
        // over the damage.
        Runtime.Current.Dispose();
        File.WriteAllText(file, "{\"gems\":");
        Launch();
        // 2 is the newest value, so the good copy must be as recent as the last save and not one
        // save behind.
        Assert.Equal(2, PrefsUtils.GetValue("gems", 0));
        Assert.Equal("{\"gems\":", File.ReadAllText(Assert.Single(Directory.GetFiles(Folder, "*damaged*"))));
    }

    [Fact]
    public void NoSingletonIsMadeOnceTheGameQuits()
    {
        SkyraMainThreadDispatcher made = SkyraMainThreadDispatcher.Instance;
        Runtime.Current.Quit();
        // Starting a timer would normally need the TimerManager. After Quit it must not come into
        // being, neither as the singleton nor in the scene, while a singleton made earlier stays
        // available until Dispose.
        using (var timer = new Timer(1000, 0))
            timer.Start();
        Assert.Same(made, SkyraMainThreadDispatcher.Instance);
        Assert.Null(TimerManager.InstanceOrNone);
        Assert.Null(Scene.Find<TimerManager>());
        Runtime.Current.Dispose();
        Assert.Null(SkyraMainThreadDispatcher.InstanceOrNone);
        Launch();
    }

    [Fact]
    public void ASaveThatTheDiskRefusesStaysDue()
    {
        // A directory under the name of the file that a save writes first makes the save fail.
        string blocked = PathOf("preferences.json.new");
        Directory.CreateDirectory(blocked);
        PrefsUtils.SetValue("gems", 5);
        Assert.False(PrefsUtils.Store.Flush());
        Directory.Delete(blocked);
        // No value is set again: within these 80 frames, 1.6 seconds of game time, the store must
        // repeat the failed save by itself.
        for (int frame = 0; frame < 80; frame++)
        {
            Runtime.Current.Step(0.02);
            Runtime.Current.Loop.FinishWork();
        }
        Assert.Contains("gems", File.ReadAllText(PathOf("preferences.json")));
    }

    [Fact]
    public void ATimerTicksEverySecondAndEndsOnce()
    {
        var ticks = new List<int>();
        int ends = 0;
        using var timer = new Timer(running => ticks.Add((int)Math.Round(running.CurrentTime)), _ => ends++);
        timer.Start(2500);
        // 200 frames are 4 seconds, well past the end at 2.5, so a tick or an end too many would
        // show.
        for (int frame = 0; frame < 200; frame++)
            Runtime.Current.Step(0.02);
        // The remaining milliseconds, with the full time heard twice. The last tick comes half a
        // second after the one at 500, because the timer stops at 0 and doesn't run below it.
        Assert.Equal([2500, 2500, 1500, 500, 0], ticks);
        Assert.Equal((1, "00:00:00", false), (ends, timer.ToStringHHDDMM(), timer.IsRunning));
    }
}
