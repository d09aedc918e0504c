// Developers can control the simulated phone and cloud services through a file.
using Orvel.Engine.Hosting;
using Orvel.Engine.Storage;
using Orvel.Platform;

namespace Orvel.Game.Tests.Services;

/// <summary>
/// Writes the file that steers the simulated services and checks that they follow it, then covers
/// the log file on disk and the reporting of exceptions. Edit writes the file and steps the host
/// long enough for a change to be noticed, so values can be checked right after it. StandIns.Follow
/// has to be called once before edits have an effect.
/// </summary>
public sealed class StandInTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private int _edits;

    public void Dispose() => _host.Dispose();

    [Fact]
    public void TheFileCountsFromTheStartAndWhatLeavesItIsAsBefore()
    {
        Edit("""
            { "network": { "isReachable": false }, "ads": { "loadTime": 4, "viewer": "Skips" }, "signIn": { "failingRequests": 2 },
              "gameServices": { "answer": "Canceled" }, "store": { "isDown": true }, "reports": { "isAvailable": false },
              "attribution": { "answer": { "campaign": "c", "network": "n", "adGroup": "g" } }, "phone": { "notifications": "Denied" } }
            """);
        // The file is already there, so its values must hold as soon as this returns, without a
        // step.
        StandIns.Follow();
        Assert.Equal((false, "n"), (Connectivity.IsReachable, Attribution.Current.Answer!.Network));
        Assert.Equal((4, AdViewer.Skips), (AdNetwork.Current.LoadTime, AdNetwork.Current.Viewer));
        Assert.Equal(Permission.Denied, Phone.Current.Notifications);

        // Only one setting is left. What the file no longer names returns to its default, such as
        // a load time of 0.5 seconds.
        Edit("""{ "ads": { "loadError": 204 } }""");
        Assert.Equal((true, "organic"), (Connectivity.IsReachable, Attribution.Current.Answer!.Network));
        Assert.Equal((0.5, 204), (AdNetwork.Current.LoadTime, AdNetwork.Current.LoadError));
    }

    /// <summary>
    /// In turn: an unknown setting, a value of the wrong type, a number in place of a section, an
    /// unknown section, and text that isn't JSON.
    /// </summary>
    [Theory]
    [InlineData("""{ "ads": { "loadTme": 4 } }""")]
    [InlineData("""{ "ads": { "loadTime": "long" } }""")]
    [InlineData("""{ "ads": 5 }""")]
    [InlineData("""{ "adds": {} }""")]
    [InlineData("{")]
    public void AMistakeInTheFileIsToldAndCanBeMended(string text)
    {
        List<LogLevel> logged = [];
        Log.Written += entry => logged.Add(entry.Level);
        StandIns.Follow();
        Edit(text);
        Edit("""{ "ads": { "loadTime": 4 } }""");
        // Exactly one entry, from the mistake: neither starting to follow nor the mended file logs
        // anything, and the mended value holds.
        Assert.Equal((LogLevel.Warning, 4), (Assert.Single(logged), AdNetwork.Current.LoadTime));
    }

    [Fact]
    public void ALogReachesTheDiskByItselfAndStaysWithinItsLimit()
    {
        string path = Path.Combine(DataFolder.Path, "test.log");
        // Leaves room for only 100 bytes, so the lines added below must push the log past its
        // limit.
        File.WriteAllText(path, new string('x', LogFile.MaxBytes - 100));
        using (var file = new LogFile(path))
        {
            file.Add("first");
            // The file is still open here, so the line got to the disk without Dispose. The wait
            // runs in real time, as no host is stepped.
            Assert.True(SpinWait.SpinUntil(() => new FileInfo(path).Length > LogFile.MaxBytes - 100, 20_000));
            for (int i = 0; i < 5000; i++)
                file.Add(new string('y', 1000));
        }
        // The old text began with x, so a y at the start shows that a new file was begun. The
        // pattern below also takes in files whose names continue after "test.log".
        Assert.StartsWith("y", File.ReadAllText(path));
        Assert.All(Directory.GetFiles(DataFolder.Path, "test.log*"), static log => Assert.InRange(new FileInfo(log).Length, 1, LogFile.MaxBytes));
    }

    [Fact]
    public void AnExceptionIsReportedOnceHoweverOftenItRepeats()
    {
        EventLog log = EventLog.Current;
        for (int i = 0; i < 3; i++)
            Guard.Run(static () => throw new InvalidOperationException("broken"), "a frame");
        // Single fails if the second or third throw adds a line of its own.
        Assert.StartsWith("exception a frame: broken", Assert.Single(log.Lines));
    }

    private void Edit(string text)
    {
        string path = Path.Combine(DataFolder.Path, "stand-ins.json");
        File.WriteAllText(path, text);
        // Date each edit a day later, or two quick ones might look like one.
        File.SetLastWriteTimeUtc(path, DateTime.UnixEpoch.AddDays(++_edits));
        _host.Step(1.1);
    }
}
