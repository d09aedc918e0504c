// Wraps the game's sound service: records which clip plays when, and can turn off the music.
using System.Reflection;
using Orvel.Engine.Sound;
using Orvel.Foundation;

namespace Orvel.Loudness;

/// <summary>One playback of a clip. Start and End are in blocks of 10 ms.</summary>
public sealed record Play(Clip Clip, float Volume, bool Loops, int Start)
{
    public int End { get; set; } = Loops ? int.MaxValue : Start + (int)(Clip.Length * Meter.BlocksPerSecond);

    /// <summary>True if the clip wasn't rendered in time, so it was never heard.</summary>
    public bool IsMissing { get; set; }
}

public class Ear : DispatchProxy
{
    private IFeedbackProvider _sounds = null!;
    private Func<int> _now = null!;
    private Clip? _ownMusic;
    private bool _hasNoMusic;

    public List<Play> Plays { get; } = [];

    /// <summary>Starts listening to the running game.</summary>
    /// <param name="now">The current time, in blocks of 10 ms.</param>
    public static Ear Listen(Func<int> now)
    {
        IFeedbackProvider listening = Create<IFeedbackProvider, Ear>();
        var ear = (Ear)listening;
        ear._sounds = FeedbackManager.Provider;
        ear._now = now;
        ServiceManager.Register(listening);
        return ear;
    }

    public void StopMusic()
    {
        _hasNoMusic = true;
        _sounds.Stop(Feedback.BackgroundMusic);
        if (_ownMusic != null)
            _sounds.Stop(_ownMusic);
    }

    protected override object? Invoke(MethodInfo? method, object?[]? arguments)
    {
        if (method!.Name == nameof(IFeedbackProvider.ReplaceMusic))
            _ownMusic = (Clip?)arguments![0];
        if (_hasNoMusic && method.Name is nameof(IFeedbackProvider.ReplaceMusic) or nameof(IFeedbackProvider.FeedBackgroundMusic))
            return this;
        if (arguments is [Clip or Feedback, ..])
            Note(arguments);
        object? answer = method.Invoke(_sounds, arguments);
        return answer == _sounds ? this : answer;
    }

    private void Note(object?[] arguments)
    {
        CompositeFeedback? named = Sounds.Feedbacks.FirstOrDefault(feedback => feedback.Feedback.Equals(arguments[0]));
        if ((arguments[0] as Clip ?? named?.Audio) is not { } clip)
            return;
        if (arguments is [_, float, float volume, bool loops])
        {
            Plays.Add(new Play(clip, volume > 0 ? volume : named?.Volume ?? 1, loops, _now()));
            CheckRenderingAsync(Plays[^1], clip.Prepare()).Forget("the check of a sound's rendering");
        }
        else
        {
            Plays.FindLast(play => play.Clip == clip && play.Loops)?.End = _now();
        }
    }

    private static async Task CheckRenderingAsync(Play play, Task rendering)
    {
        // The game skips a sound that takes longer than this to render.
        await Frame.DelayReal(MathF.Max(0.1f, play.Clip.Length / 5));
        play.IsMissing = !play.Loops && !rendering.IsCompleted;
    }
}
