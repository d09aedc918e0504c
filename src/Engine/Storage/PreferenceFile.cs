// Small values that outlive a run, by key: whole numbers, floats and texts, kept in one JSON file.
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Orvel.Engine.Storage;

/// <summary>
/// Reads and writes touch memory only. Changes reach the disk on another thread, once a second or at the end of the frame that
/// asked for it; <see cref="Flush"/> waits for the disk.
/// </summary>
public sealed class PreferenceFile : IDisposable
{
    private const double SecondsBetweenSaves = 1;
    private const int MostMissedTurns = 3;

    private readonly string _path;
    private readonly Dictionary<string, object> _entries, _backup;
    private readonly HashSet<string> _keysSetAside = [];
    private readonly TaskCompletionSource _damageFound = new();
    private readonly Lock _disk = new();
    private long _version;
    private long _savedVersion;
    private double _savedAt;
    private bool _saving;
    private bool _urgent;
    private bool _hasWriteFailed, _hasCollectingFailed;

    // Of a shared file: the entries that were last read or saved here, and how many saves in a row couldn't have its lock.
    private Dictionary<string, object>? _saved;
    private int _missedTurns;

    public PreferenceFile() : this(Path.Combine(DataFolder.Path, "preferences.json"))
    {
    }

    /// <param name="isShared">
    /// Other processes save to the file too: only what has changed here is laid over it. When it can't be opened, it counts as
    /// empty and is left as it is, where another file throws.
    /// </param>
    public PreferenceFile(string path, bool isShared = false)
    {
        _path = path;
        bool wasDamaged = false;
        try
        {
            _entries = SafeFile.Read(path, Parse, out wasDamaged) ?? [];
        }
        catch (Exception error) when (isShared && error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"\"{path}\" can't be opened, and nothing is saved to it: {error.Message}");
            _entries = [];
            _savedVersion = long.MaxValue;
            IsClosed = true;
        }
        _saved = isShared ? new(_entries) : null;
        // Read now: the second save from here replaces it.
        _backup = SafeFile.ReadBackup(path, Parse) ?? [];
        if (wasDamaged)
            _damageFound.SetResult();
        ReplaceOddEntries();
        Runtime.Current.Loop.Ended += SaveWhenDue;
    }

    /// <summary>Raised before each save: who keeps values of its own puts them in now, so that all of a save is from one moment.</summary>
    public event Action? Saving;

    /// <summary>The file couldn't be opened: what is set holds for this run only.</summary>
    public bool IsClosed { get; }

    /// <summary>The last save failed, for whatever reason.</summary>
    public bool IsRefused => _hasWriteFailed || _hasCollectingFailed;

    /// <summary>Ends when the file, or an entry of it, was set aside as damaged.</summary>
    public Task DamageFound => _damageFound.Task;

    private bool IsChanged => _version > Volatile.Read(ref _savedVersion);

    public bool Has(string key) => _entries.ContainsKey(key);

    /// <summary>The whole number under a key; an entry of another kind counts as missing.</summary>
    public int GetInt(string key, int missing = 0) => _entries.GetValueOrDefault(key) is long number ? (int)number : missing;

    public float GetFloat(string key, float missing = 0) => _entries.GetValueOrDefault(key) is double number ? (float)number : missing;

    public string GetText(string key, string missing = "") => _entries.GetValueOrDefault(key) as string ?? missing;

    /// <summary>The text that the backup held when this run began; empty when it had none.</summary>
    public string GetBackupText(string key) => _backup.GetValueOrDefault(key) as string ?? "";

    /// <summary>Logs that an entry is damaged, and keeps a copy of it under a key of its own, where no later save destroys it.</summary>
    public void SetAside(string key, string reason)
    {
        if (_keysSetAside.Add(key) && _entries.TryGetValue(key, out object? damaged))
            Set($"{key}_damaged_{Time.UtcMilliseconds}", damaged is JToken odd ? odd.ToString(Formatting.None) : damaged);
        Log.Error($"the saved \"{key}\" is damaged and was set aside: {reason}");
        _damageFound.TrySetResult();
    }

    public void SetInt(string key, int value) => Set(key, (long)value);

    public void SetFloat(string key, float value) => Set(key, (double)value);

    public void SetText(string key, string value) => Set(key, value);

    public void Delete(string key)
    {
        if (_entries.Remove(key))
            _version++;
    }

    /// <summary>Saves at the end of this frame instead of within a second.</summary>
    public void SaveSoon() => _urgent = true;

    /// <summary>Saves before it returns. False when that failed: the changes stay due.</summary>
    public bool Flush()
    {
        Collect();
        return (!IsChanged || Save([.. _entries], _version)) && !_hasCollectingFailed;
    }

    /// <summary>Saves twice, so that until the next run the backup lacks nothing.</summary>
    public void Dispose()
    {
        if (Flush() && _version > 0)
            Save([.. _entries], ++_version);
    }

    // An entry is a number or a text.
    private void ReplaceOddEntries()
    {
        foreach (string key in _entries.Where(static entry => entry.Value is JToken).Select(static entry => entry.Key).ToList())
        {
            SetAside(key, "it is no number and no text");
            if (_backup.GetValueOrDefault(key) is { } earlier and not JToken)
                Set(key, earlier);
            else
                Delete(key);
        }
    }

    private void Set(string key, object value)
    {
        if (_entries.TryGetValue(key, out object? old) && old.Equals(value))
            return;
        _entries[key] = value;
        _version++;
    }

    private void SaveWhenDue()
    {
        if (_saving || !_urgent && (!IsChanged || Time.Real < _savedAt + SecondsBetweenSaves))
            return;
        _urgent = false;
        Collect();
        if (!IsChanged)
            return;
        _saving = true;
        _savedAt = Time.Real;
        SaveOnWorker([.. _entries], _version).Forget("saving the preferences");
    }

    private void Collect()
    {
        _hasCollectingFailed = false;
        foreach (Action collect in Delegate.EnumerateInvocationList(Saving))
        {
            try
            {
                collect();
            }
            catch (Exception error)
            {
                Log.Exception(error, "collecting what is to be saved");
                _hasCollectingFailed = true;
            }
        }
    }

    private async Task SaveOnWorker(KeyValuePair<string, object>[] entries, long version)
    {
        try
        {
            await Frame.Run(() => Save(entries, version, canWait: true));
        }
        finally
        {
            _saving = false;
        }
    }

    // Entries never change in place, so another thread may write a copy of the list. A newer save may have come first.
    private bool Save(KeyValuePair<string, object>[] entries, long version, bool canWait = false)
    {
        lock (_disk)
        {
            if (version <= _savedVersion)
                return true;
            try
            {
                if (_saved == null)
                    SafeFile.Write(_path, writer => Write(writer, entries));
                else if (!SaveShared(entries, _saved, canWait))
                    return false;
                Volatile.Write(ref _savedVersion, version);
                _hasWriteFailed = false;
                return true;
            }
            catch (Exception error)
            {
                Log.Exception(error, "the preferences could not be saved");
                _hasWriteFailed = true;
                return false;
            }
        }
    }

    // Without the lock, what another process saves between the reading and the writing is lost. So a save that can wait is tried
    // again a second later, until it is clear that nobody will give the lock back.
    private bool SaveShared(KeyValuePair<string, object>[] entries, Dictionary<string, object> saved, bool canWait)
    {
        using IDisposable? turn = SafeFile.TakeTurn(_path, waits: _missedTurns == 0);
        _missedTurns = turn == null ? _missedTurns + 1 : 0;
        if (canWait && _missedTurns is > 0 and < MostMissedTurns)
            return false;
        // Whoever hangs with the lock may hang in the middle of its new file.
        SafeFile.Write(_path, writer => Write(writer, LayOverFile(entries, saved)), turn == null ? $".new-{Environment.ProcessId}" : ".new");
        _saved = new(entries);
        return true;
    }

    private IEnumerable<KeyValuePair<string, object>> LayOverFile(KeyValuePair<string, object>[] entries, Dictionary<string, object> saved)
    {
        if (SafeFile.Read(_path, Parse, out _) is not { } all)
            return entries;
        foreach (string key in saved.Keys.Except(entries.Select(static entry => entry.Key)))
            all.Remove(key);
        // The file was missing or damaged: its backup lacks the last save, so all entries are laid over it.
        if (!File.Exists(_path))
            saved = [];
        foreach ((string key, object value) in entries)
            if (!value.Equals(saved.GetValueOrDefault(key)))
                all[key] = value;
        return all;
    }

    // Escaped, because half of a surrogate pair can't be written as UTF-8.
    private static void Write(TextWriter to, IEnumerable<KeyValuePair<string, object>> entries)
    {
        using var json = new JsonTextWriter(to) { Formatting = Formatting.Indented, StringEscapeHandling = StringEscapeHandling.EscapeNonAscii, CloseOutput = false };
        json.WriteStartObject();
        foreach ((string key, object value) in entries)
        {
            json.WritePropertyName(key);
            json.WriteValue(value);
        }
        json.WriteEndObject();
    }

    private static Dictionary<string, object> Parse(string text)
    {
        using var json = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        var entries = new Dictionary<string, object>();
        if (!json.Read() || json.TokenType != JsonToken.StartObject)
            throw new JsonReaderException("An object was expected.");
        while (json.Read() && json.TokenType == JsonToken.PropertyName)
        {
            var key = (string)json.Value!;
            json.Read();
            entries[key] = json.Value is long or double or string ? json.Value : JToken.Load(json);
        }
        return json.TokenType == JsonToken.EndObject ? entries : throw new JsonReaderException("The end is missing.");
    }
}
