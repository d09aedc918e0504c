// Saved settings and progress: whole numbers, floats and texts by key, in one JSON file.
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Orvel.Engine.Storage;

/// <summary>Saves changes on another thread, within a second.</summary>
public sealed class PreferenceFile : IDisposable
{
    private const double SecondsBetweenSaves = 1;
    private const int MaxFailedLocks = 3;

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

    // For a file shared with other processes: our entries as last saved, to write only our changes.
    private Dictionary<string, object>? _saved;

    // All entries of the shared file as we last saved them, in case both the file and its backup are lost.
    private Dictionary<string, object>? _lastShared;

    // Number of saves in a row that couldn't lock the shared file.
    private int _failedLocks;

    public PreferenceFile() : this(Path.Combine(DataFolder.Path, "preferences.json"))
    {
    }

    /// <param name="isShared">True if other processes save to this file too, so that only changed entries are written.</param>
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
            // Don't stop the game: this file only holds settings that several games share.
            Log.Warning($"can't open \"{path}\", so changes won't be saved: {error.Message}");
            _entries = [];
            _savedVersion = long.MaxValue;
            IsUnavailable = true;
        }
        _saved = isShared ? new(_entries) : null;
        // Read the backup now, because the next saves will overwrite it.
        _backup = SafeFile.ReadBackup(path, Parse) ?? [];
        if (wasDamaged)
            _damageFound.SetResult();
        RepairEntries();
        Runtime.Current.Loop.Ended += SaveWhenDue;
    }

    /// <summary>Raised before each save, so that all listeners store their current values together.</summary>
    public event Action? Saving;

    /// <summary>True if the file couldn't be opened: changes are lost when the game ends.</summary>
    public bool IsUnavailable { get; }

    public bool HasSaveFailed => _hasWriteFailed || _hasCollectingFailed;

    /// <summary>Completes when the file, or one of its entries, is found to be damaged.</summary>
    public Task DamageFound => _damageFound.Task;

    private bool IsChanged => _version > Volatile.Read(ref _savedVersion);

    public bool Has(string key) => _entries.ContainsKey(key);

    /// <summary>Returns the whole number stored under a key, or a default value if there's none.</summary>
    public int GetInt(string key, int missing = 0) => _entries.GetValueOrDefault(key) is long number ? (int)number : missing;

    public float GetFloat(string key, float missing = 0) => _entries.GetValueOrDefault(key) is double number ? (float)number : missing;

    public string GetText(string key, string missing = "") => _entries.GetValueOrDefault(key) as string ?? missing;

    /// <summary>Returns an older text from the backup, to repair a damaged entry.</summary>
    public string GetBackupText(string key) => _backup.GetValueOrDefault(key) as string ?? "";

    /// <summary>Reports an entry as damaged, and copies it to another key, where no later save overwrites it.</summary>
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

    /// <summary>Saves changes at the end of this frame, instead of up to a second later.</summary>
    public void SaveSoon() => _urgent = true;

    /// <summary>Saves now and waits for the disk, and returns false if that fails.</summary>
    public bool Flush()
    {
        Collect();
        return (!IsChanged || Save([.. _entries], _version)) && !_hasCollectingFailed;
    }

    /// <summary>Saves twice, so that the backup contains the latest changes too.</summary>
    public void Dispose()
    {
        if (Flush() && _version > 0)
            Save([.. _entries], ++_version);
    }

    // Restores damaged entries from the backup, or deletes them.
    private void RepairEntries()
    {
        foreach (string key in _entries.Where(static entry => entry.Value is JToken).Select(static entry => entry.Key).ToList())
        {
            SetAside(key, "it's neither a number nor a text");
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
                Log.Exception(error, "collecting the values to save");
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

    // May run on a worker thread, so it gets a copy of the entries.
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

    // Locks the file, or changes that another process saves between our reading and writing would be lost.
    private bool SaveShared(KeyValuePair<string, object>[] entries, Dictionary<string, object> saved, bool canWait)
    {
        using IDisposable? fileLock = SafeFile.TryLock(_path, waits: _failedLocks == 0);
        _failedLocks = fileLock == null ? _failedLocks + 1 : 0;
        // After three failed locks, save anyway: the other process probably hangs.
        if (canWait && _failedLocks is > 0 and < MaxFailedLocks)
            return false;
        // If the file couldn't be locked, another process may have the usual temporary file open: use a unique name.
        string newEnding = fileLock == null ? $".new-{Environment.ProcessId}" : ".new";
        Dictionary<string, object> merged = MergeWithFile(entries, saved);
        // Save twice, so that the backup is as new as the file: if the file gets damaged, no game's changes are lost.
        for (int i = 0; i < 2; i++)
            SafeFile.Write(_path, writer => Write(writer, merged), newEnding);
        _lastShared = merged;
        _saved = new(entries);
        return true;
    }

    private Dictionary<string, object> MergeWithFile(KeyValuePair<string, object>[] entries, Dictionary<string, object> saved)
    {
        Dictionary<string, object> merged = SafeFile.Read(_path, Parse, out _) ?? new(_lastShared ?? saved);
        foreach (string key in saved.Keys.Except(entries.Select(static entry => entry.Key)))
            merged.Remove(key);
        foreach ((string key, object value) in entries)
            if (!value.Equals(saved.GetValueOrDefault(key)))
                merged[key] = value;
        return merged;
    }

    // Escapes non-ASCII characters, because a text may contain half an emoji, which can't be written as UTF-8.
    private static void Write(TextWriter to, IEnumerable<KeyValuePair<string, object>> entries)
    {
        using var json = new JsonTextWriter(to)
        {
            Formatting = Formatting.Indented,
            StringEscapeHandling = StringEscapeHandling.EscapeNonAscii,
            CloseOutput = false,
        };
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
            throw new JsonReaderException("Expected a JSON object.");
        while (json.Read() && json.TokenType == JsonToken.PropertyName)
        {
            var key = (string)json.Value!;
            json.Read();
            entries[key] = json.Value is long or double or string ? json.Value : JToken.Load(json);
        }
        return json.TokenType == JsonToken.EndObject ? entries : throw new JsonReaderException("The file is cut off.");
    }
}
