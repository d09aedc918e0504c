/*
 * Checks on real files in the data folder that PreferenceFile and SafeFile keep saved values
 * through broken-off saves, damaged content and stores that share a file. A test puts files in
 * place with Leave or lets a store write them, then changes a store and reads the outcome through
 * a fresh PreferenceFile, so that the disk counts and not the writer's memory. Besides the saved
 * file itself, the same path ending in .old holds the backup, .new the file being written and
 * .lock the turn of whoever saves. The headless host supplies the steps on which timed saves run
 * and collects the errors that the tests count.
 */
using Orvel.Engine.Hosting;
using Orvel.Engine.Storage;

namespace Orvel.Engine.Tests.Storage;

public sealed class StorageTests : IDisposable
{
    /// <summary>
    /// Torn is Third without its closing brace, so it cannot be parsed, yet its number would be
    /// seen if anyone read it half way.
    /// </summary>
    private const string First = """{"gems":1}""", Second = """{"gems":2}""", Third = """{"gems":3}""", Torn = """{"gems":3""";

    private readonly HeadlessHost _host = new();
    private readonly string _path = Path.Combine(DataFolder.Path, "saved.json");

    /// <summary>
    /// The threshold lies above the highest level used here, which keeps expected errors out of the
    /// log. It is static and outlives the test, so Dispose sets it to Warning again.
    /// </summary>
    public StorageTests() => Log.MinimumLevel = LogLevel.Exception + 1;

    public void Dispose()
    {
        _host.Dispose();
        Log.MinimumLevel = LogLevel.Warning;
    }

    // Each row: the files on disk when the program ends during a save.
    [Theory]
    [InlineData("the new file is begun", Second, First, "", 2)]
    [InlineData("the new file is half written", Second, First, Torn, 2)]
    [InlineData("the new file is whole", Second, First, Third, 2)]
    [InlineData("the backup has made room", Second, null, Third, 2)]
    [InlineData("the old file is the backup too", Second, Second, Third, 2)]
    [InlineData("the old file has moved away", null, Second, Third, 2)]
    [InlineData("the new file is in its place", Third, Second, null, 3)]
    [InlineData("the first save is half written", null, null, Torn, 0)]
    public void AProgramThatEndsDuringASaveLosesNothingThatWasSavedBefore(string step, string? file, string? backup, string? made, int gems)
    {
        // A null leaves that file absent, while an empty text creates a file of no length; the
        // rows need both.
        Leave("", file);
        Leave(".old", backup);
        Leave(".new", made);
        // A whole .new doesn't count until it is in its place: with no main file, Second in .old
        // and Third in .new, the store reads 2. With nothing but a torn first save it reads 0.
        var store = new PreferenceFile(_path);
        Assert.True(gems == store.GetInt("gems"), step);

        // The leftovers are still there, so this also shows that the next save gets past them.
        store.SetInt("gems", 7);
        Assert.True(store.Flush());
        Assert.Equal(7, SavedGems());
        Assert.Empty(_host.Errors);
    }

    [Fact]
    public void TheOldFileStaysWholeWhileTheNewOneIsWrittenAndThenIsTheBackup()
    {
        SafeFile.Write(_path, First);
        // The callback runs in the middle of the write, which lets it look at the old file at that
        // moment and then fail as a full disk would.
        Assert.Throws<IOException>(() => SafeFile.Write(_path, writer =>
        {
            writer.Write(Torn);
            writer.Flush();
            // Writing straight into the saved path would show the torn text here.
            Assert.Equal(First, File.ReadAllText(_path));
            throw new IOException("The disk is full.");
        }));
        Assert.Equal(1, SavedGems());
        SafeFile.Write(_path, Second);
        Assert.Equal((Second, First), (File.ReadAllText(_path), File.ReadAllText(_path + ".old")));
    }

    /// <summary>
    /// The last row is valid JSON but a list instead of an object, which counts as damage too.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("\0\0\0\0")]
    [InlineData(Torn)]
    [InlineData("[2]")]
    public void ADamagedFileIsSetAsideAndItsBackupTakesOver(string damaged)
    {
        Leave("", damaged);
        Leave(".old", First);
        var store = new PreferenceFile(_path);
        Assert.Equal(1, store.GetInt("gems"));
        Assert.Contains("set aside", Assert.Single(_host.Errors));
        // Two saves move the backup on twice. The damaged text must outlast that in a file of its
        // own, not merely as the .old of the first save.
        foreach (int gems in (int[])[5, 6])
        {
            store.SetInt("gems", gems);
            store.Flush();
        }
        Assert.Equal(damaged, File.ReadAllText(Assert.Single(Directory.GetFiles(DataFolder.Path, "*.damaged-*"))));
    }

    [Fact]
    public void AnEntryOfNoKnownKindCostsOnlyItselfAndTheBackupStandsInForIt()
    {
        // Only gems needs the backup: its object is no known kind, so 1 comes from .old. The level
        // stays at the newer 9 although the backup offers 8.
        Leave("", """{"gems":{"a":1},"lost":null,"level":9}""");
        Leave(".old", """{"gems":1,"level":8}""");
        var store = new PreferenceFile(_path);
        Assert.Equal((1, false, 9, true), (store.GetInt("gems"), store.Has("lost"), store.GetInt("level"), store.DamageFound.IsCompleted));
        store.Dispose();
        // The entry that could not be read is kept under a new key with a number at its end, so
        // repairing gems doesn't throw its content away.
        Assert.Matches("""gems_damaged_\d+": .*a.*:1""", File.ReadAllText(_path));
        // The backup has the repaired content as well, so a later fall back on it doesn't meet the
        // old state.
        Assert.Equal(File.ReadAllText(_path), File.ReadAllText(_path + ".old"));
        Assert.False(new PreferenceFile(_path).DamageFound.IsCompleted);
    }

    [Fact]
    public void HalfOfAnEmojiStopsNoSaveAndASaveThatFailsInAnyWayCountsAsRefused()
    {
        var store = new PreferenceFile(_path);
        // The text ends in the first half of a surrogate pair, which has no UTF-8 form. What
        // becomes of that half is left open, hence StartsWith below.
        store.SetText("name", "Zoë 😀\ud83d");
        store.SetInt("gems", 500);
        Assert.True(store.Flush());
        Assert.Equal(500, SavedGems());
        Assert.StartsWith("Zoë 😀", new PreferenceFile(_path).GetText("name"));

        // This is no IOException, yet Flush must return false instead of throwing. The tuple is
        // evaluated from left to right, so HasSaveFailed is read after the Flush.
        store.Saving += static () => throw new InvalidOperationException();
        Assert.Equal((false, true), (store.Flush(), store.HasSaveFailed));
    }

    [Fact]
    public void EntriesComeBackAsTheyWereAndOnlyAsTheirOwnKind()
    {
        var store = new PreferenceFile(_path);
        store.SetInt("number", int.MinValue);
        // A whole float must stay a float on disk; read as an int it gives the caller's default of
        // -1, not 3.
        store.SetFloat("whole", 3);
        store.SetFloat("part", 0.1f);
        // A text that looks like a date must come back letter for letter, not parsed and written
        // in another form.
        store.SetText("date", "2026-01-01T12:00:00Z");
        store.SetText("gone", "soon");
        store.Delete("gone");
        store.Dispose();

        var read = new PreferenceFile(_path);
        Assert.Equal((int.MinValue, 3f, 0.1f), (read.GetInt("number"), read.GetFloat("whole"), read.GetFloat("part")));
        Assert.Equal(("2026-01-01T12:00:00Z", false), (read.GetText("date"), read.Has("gone")));
        Assert.Equal(("none", -1), (read.GetText("number", "none"), read.GetInt("whole", -1)));
    }

    [Fact]
    public void ChangesAreSavedWithinASecondUrgentOnesInTheirFrameAndRefusedOnesLater()
    {
        var store = new PreferenceFile(_path);
        store.SetInt("gems", 1);
        _host.Step(1.1);
        Assert.Equal(1, SavedGems());

        store.SetInt("gems", 2);
        // One plain step is less than the second that an ordinary change may wait, so the disk
        // still has 1. SaveSoon then makes the next step write.
        _host.Step();
        Assert.Equal(1, SavedGems());
        store.SaveSoon();
        _host.Step();
        Assert.Equal(2, SavedGems());

        // A directory of this name makes it impossible to create the new file, so the save is
        // refused.
        Directory.CreateDirectory(_path + ".new");
        store.SetInt("gems", 3);
        Assert.False(store.Flush());
        Assert.Equal(2, SavedGems());
        Assert.Single(_host.Errors);
        Directory.Delete(_path + ".new");
        // Nothing was set since the refusal; the store has to try again by itself.
        _host.Step(1.1);
        Assert.Equal(3, SavedGems());
    }

    [Fact]
    public void EachOfTwoThatShareAFileSavesOnlyWhatWasChangedInIt()
    {
        Leave("", """{"sound":1,"name":"Ann","gone":1}""");
        PreferenceFile one = new(_path, isShared: true), other = new(_path, isShared: true);
        one.SetInt("sound", 0);
        one.Delete("gone");
        one.Flush();
        // This store loaded sound 1 and gone before the other one saved. Writing all it holds, not
        // just the name, would bring both back.
        other.SetText("name", "Bea");
        other.Flush();
        other.SetInt("sound", 2);
        other.Flush();
        // Here one still has its own sound of 0 in memory, and must not put it over the later 2.
        one.SetInt("taught", 1);
        one.Dispose();
        other.Dispose();

        var read = new PreferenceFile(_path);
        Assert.Equal((2, "Bea", 1, false), (read.GetInt("sound"), read.GetText("name"), read.GetInt("taught"), read.Has("gone")));
    }

    [Fact]
    public void WhoSharesAFileSavesInTurn()
    {
        // The four stores save at the same time, each with a key of its own. Without taking turns,
        // one could read the file before another's save and then overwrite it.
        PreferenceFile[] files = [.. Enumerable.Range(0, 4).Select(_ => new PreferenceFile(_path, isShared: true))];
        bool[] saved = [.. files.AsParallel().WithDegreeOfParallelism(4).Select(static (file, i) =>
        {
            file.SetInt($"{i}", 1);
            return file.Flush();
        })];
        var read = new PreferenceFile(_path);
        Assert.DoesNotContain(false, saved);
        Assert.All(Enumerable.Range(0, 4), i => Assert.Equal(1, read.GetInt($"{i}")));
    }

    [Theory]
    [InlineData("it belongs to another user")]
    [InlineData("another game hangs in its save")]
    public void ALockThatNobodyGivesBackKeepsNothingFromBeingSaved(string why)
    {
        // A directory in place of the lock file means no lock can be had, and turn is null. In the
        // other row the lock is really held and .new is open, as in a game stuck while writing.
        if (why == "it belongs to another user")
            Directory.CreateDirectory(_path + ".lock");
        using IDisposable? turn = SafeFile.TryLock(_path);
        using FileStream? begun = turn == null ? null : File.Open(_path + ".new", FileMode.Create);
        var store = new PreferenceFile(_path, isShared: true);
        store.SetInt("gems", 1);
        _host.Step(5);
        Assert.Equal(1, SavedGems());
        store.SetInt("gems", 2);
        // Dispose has no later step to wait for, and must save although the lock is still held.
        store.Dispose();
        Assert.Equal(2, SavedGems());
        Assert.Empty(_host.Errors);
    }

    [Fact]
    public void WhileAGameRunsItsSaveWaitsForASlowOneOfAnother()
    {
        var store = new PreferenceFile(_path, isShared: true);
        using (SafeFile.TryLock(_path))
        {
            // The lock is held for little more than a second here, so the store waits; compare the
            // five seconds after which it saves without a turn.
            store.SetInt("gems", 1);
            _host.Step(1.1);
            Assert.False(File.Exists(_path));
        }
        _host.Step(1.1);
        Assert.Equal(1, SavedGems());
    }

    [Theory]
    [InlineData(Torn)]
    [InlineData(null)]
    public void ASharedFileThatIsDamagedWhileTheGameRunsCostsNoneOfItsSettings(string? damaged)
    {
        Leave("", """{"sound":1,"music":1,"gone":1}""");
        PreferenceFile one = new(_path, isShared: true), other = new(_path, isShared: true);
        one.SetInt("sound", 0);
        one.Flush();
        other.SetInt("sound", 2);
        other.SetInt("music", 2);
        other.Delete("gone");
        other.Flush();
        // The damage comes twice, so the first recovery must leave something behind from which the
        // second can recover.
        foreach (string taught in (string[])["first", "second"])
        {
            // Leave writes nothing for null, so the deletion is what makes the row of a missing
            // file.
            File.Delete(_path);
            Leave("", damaged);
            one.SetInt(taught, 1);
            one.Flush();
        }

        var read = new PreferenceFile(_path);
        Assert.Equal((2, 2, false), (read.GetInt("sound"), read.GetInt("music"), read.Has("gone")));
        Assert.Equal((1, 1), (read.GetInt("first"), read.GetInt("second")));
    }

    [Fact]
    public void ASharedFileThatIsLostWithItsBackupIsMadeAnewWithTheSettingsOfBothGames()
    {
        PreferenceFile one = new(_path, isShared: true), other = new(_path, isShared: true);
        other.SetText("name", "Bea");
        other.Flush();
        one.SetInt("sound", 0);
        one.Flush();
        // Both copies are now torn. The name was never set in one, which only saved after other
        // had written it, and still it must be in the new file.
        Leave("", Torn);
        Leave(".old", Torn);
        one.SetInt("taught", 1);
        one.Flush();

        var read = new PreferenceFile(_path);
        Assert.Equal(("Bea", 0, 1), (read.GetText("name"), read.GetInt("sound", -1), read.GetInt("taught")));
    }

    /// <summary>
    /// A new store each time reads the disk, so changes that are only in a tested store's memory
    /// don't show. Without a saved value the result is 0.
    /// </summary>
    private int SavedGems() => new PreferenceFile(_path).GetInt("gems");

    private void Leave(string ending, string? text)
    {
        if (text != null)
            File.WriteAllText(_path + ending, text);
    }
}
