// Stands before the game's sounds: notes which clip plays when, and can keep the music out.
using System.Reflection;
using Orvel.Engine.Sound;
using Orvel.Foundation;

namespace Orvel.Loudness;

/// <summary>A clip that was played, in blocks of the recording; a loop ends when it is stopped.</summary>
public sealed record Play(Clip Clip, float Volume, bool Loops, int Start)
{
    public int End { get; set; } = Loops ? int.MaxValue : Start + (int)(Clip.Length * Meter.BlocksPerSecond);

    /// <summary>Its clip wasn't rendered in time, so it was never heard.</summary>
    public bool IsMissing { get; set; }
}

public class Ear : DispatchProxy
{
    private IFeedbackProvider _sounds = null!;
    private Func<int> _now = null!;
    private Clip? _ownMusic;
    private bool _hasNoMusic;

    public List<Play> Plays { get; } = [];

    /// <summary>Listens to the running game from now on.</summary>
    /// <param name="now">The time in blocks.</param>
    public static Ear Listen(Func<int> now)
    {
        IFeedbackProvider listening = Create<IFeedbackProvider, Ear>();
        var ear = (Ear)listening;
        (ear._sounds, ear._now) = (FeedbackManager.Provider, now);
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
        CompositeFeedback? named = Sounds.Feedbacks.FirstOrDefault(one => one.Feedback.Equals(arguments[0]));
        if ((arguments[0] as Clip ?? named?.Audio) is not { } clip)
            return;
        if (arguments is [_, float, float volume, bool loops])
        {
            Plays.Add(new Play(clip, volume > 0 ? volume : named?.Volume ?? 1, loops, _now()));
            WatchAsync(Plays[^1], clip.Prepare()).Forget("the watch over a sound");
        }
        else
        {
            Plays.FindLast(play => play.Clip == clip && play.Loops)?.End = _now();
        }
    }

    // The mixer leaves out a sound that isn't ready by then.
    private static async Task WatchAsync(Play play, Task rendering)
    {
        await Frame.DelayReal(MathF.Max(0.1f, play.Clip.Length / 5));
        play.IsMissing = !play.Loops && !rendering.IsCompleted;
    }
}
