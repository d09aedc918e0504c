// The game's log, where settings choose which tags are printed or sent with crash reports.
using Newtonsoft.Json;

namespace Orvel.Foundation;

public static class Logger
{
    public const string DefaultTag = "DEFAULT";

    /// <summary>Raised for every message whose tag is in LoggerConfigs, even if the message isn't printed.</summary>
    public static event Action<string, TagArgs>? OnMessageHandled
    {
        add => Runtime.Get<Hook>().Handled += value;
        remove => Runtime.Get<Hook>().Handled -= value;
    }

    /// <summary>Applies the configured log level.</summary>
    public static void Init() => Log.MinimumLevel = LoggerConfigs.Instance.LogLevel;

    public static void LogInfo(object message, string tag = DefaultTag) => Write(message, LogLevel.Info, tag);

    public static void LogWarning(object message, string tag = DefaultTag) => Write(message, LogLevel.Warning, tag);

    public static void LogError(object message, string tag = DefaultTag) => Write(message, LogLevel.Error, tag);

    private static void Write(object message, LogLevel level, string tag)
    {
        if (LoggerConfigs.Instance.GetTagArg(tag) is not { } settings)
        {
            Log.Warning($"TAG \"{tag}\" is not found in LoggerConfig");
            return;
        }
        string text = message.ToString() ?? "";
        if (settings.IsActive)
            Log.Write(new LogEntry(level, text, Error: null));
        Runtime.Get<Hook>().Tell(text, settings);
    }

    private sealed class Hook
    {
        public event Action<string, TagArgs>? Handled;

        public void Tell(string message, TagArgs tag) => Handled?.Invoke(message, tag);
    }
}

[ScriptablePath("Resources", ResourcesFileName)]
public sealed class LoggerConfigs : ScriptableSingletonRuntime<LoggerConfigs>
{
    public const string ResourcesFileName = "LoggerConfigs";

    [JsonProperty("logLevel")]
    public LogLevel LogLevel { get; set; } = LogLevel.Info;

    [JsonProperty("tags")]
    public List<TagArgs> Tags { get; } = [];

    /// <summary>Call <see cref="Logger.Init"/> afterwards, or the new log level has no effect.</summary>
    [JsonIgnore]
    public bool IsDebug
    {
        set
        {
            LogLevel = value ? LogLevel.Info : LogLevel.Error;
            Tags.ForEach(tag => tag.IsActive = value);
        }
    }

    public TagArgs? GetTagArg(string tag) => Tags.Find(entry => entry.Tag == tag);
}

/// <summary>Log settings for messages with one tag.</summary>
public sealed class TagArgs(string tag)
{
    public TagArgs() : this("") { }

    [JsonProperty("tag")]
    public string Tag { get; set; } = tag;

    [JsonProperty("isActive")]
    public bool IsActive { get; set; } = true;

    [JsonProperty("tagColor"), JsonConverter(typeof(ChannelColorConverter))]
    public Color? TagColor { get; set; } = SKColors.Black;

    [JsonProperty("sendCrashlytics")]
    public bool SendCrashlytics { get; set; } = true;
}
