// Small values that outlive a run, by key: whole numbers, floats and texts, kept in one JSON file.
using Newtonsoft.Json;

namespace Orvel.Engine.Storage;

/// <summary>
/// Reads and writes touch memory only. Changes reach the disk on another thread, once a second or at the end of the frame that
/// asked for it; <see cref="Flush"/> waits for the disk.
/// </summary>
public sealed class PreferenceFile : IDisposable
{
    private const double SecondsBetweenSaves = 1;

    private readonly string _path;
    private readonly Dictionary<string, object> _entries;
    private readonly Lock _disk = new();
    private long _version;
    private long _savedVersion;
    private double _savedAt;
    private bool _saving;
    private bool _urgent;

    public PreferenceFile() : this(Path.Combine(DataFolder.Path, "preferences.json"))
    {
    }

    public PreferenceFile(string path)
    {
        _path = path;
        _entries = SafeFile.Read(path, Parse) ?? [];
        Runtime.Current.Loop.Ticked += SaveWhenDue;
    }

    /// <summary>Raised before each save: who keeps values of its own puts them in now, so that all of a save is from one moment.</summary>
    public event Action? Saving;

    /// <summary>The disk refused the last save.</summary>
    public bool IsRefused { get; private set; }

    private bool IsChanged => _version > Volatile.Read(ref _savedVersion);

    public bool Has(string key) => _entries.ContainsKey(key);

    /// <summary>The whole number under a key; an entry of another kind counts as missing.</summary>
    public int GetInt(string key, int missing = 0) => _entries.GetValueOrDefault(key) is long number ? (int)number : missing;

    public float GetFloat(string key, float missing = 0) => _entries.GetValueOrDefault(key) is double number ? (float)number : missing;

    public string GetText(string key, string missing = "") => _entries.GetValueOrDefault(key) as string ?? missing;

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

    /// <summary>Saves before it returns. False when the disk refused: the changes stay due.</summary>
    public bool Flush()
    {
        Collect();
        return !IsChanged || Save([.. _entries], _version);
    }

    public void Dispose() => Flush();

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

    private void Collect() => Guard.Raise(Saving, "collecting what is to be saved");

    private async Task SaveOnWorker(KeyValuePair<string, object>[] entries, long version)
    {
        try
        {
            await Frame.Run(() => Save(entries, version));
        }
        finally
        {
            _saving = false;
        }
    }

    // Entries never change in place, so another thread may write a copy of the list. A newer save may have come first.
    private bool Save(KeyValuePair<string, object>[] entries, long version)
    {
        lock (_disk)
        {
            if (version <= _savedVersion)
                return true;
            try
            {
                SafeFile.Write(_path, writer => Write(writer, entries));
                Volatile.Write(ref _savedVersion, version);
                IsRefused = false;
                return true;
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                Log.Exception(error, "the preferences could not be saved");
                IsRefused = true;
                return false;
            }
        }
    }

    private static void Write(TextWriter to, KeyValuePair<string, object>[] entries)
    {
        using var json = new JsonTextWriter(to) { Formatting = Formatting.Indented, CloseOutput = false };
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
            entries[key] = json.Value is long or double or string ? json.Value : throw new JsonReaderException($"\"{key}\" is no number and no text.");
        }
        return json.TokenType == JsonToken.EndObject ? entries : throw new JsonReaderException("The end is missing.");
    }
}
