// Plays a game in its window and records the sound, first with music, then without.
using System.Runtime.InteropServices;
using Orvel.Engine.Hosting;
using Orvel.Engine.Sound;
using Orvel.Foundation;
using Orvel.Play;
using Orvel.Ui;

namespace Orvel.Loudness;

/// <summary>The end of a round. Share is the payout divided by the stake.</summary>
internal readonly record struct Finish(int Block, double Share)
{
    public bool IsWin => Share is > 1 and < 10;
    public bool IsLoss => Share == 0;
    public bool IsBack => Share is > 0 and <= 1;
}

internal sealed class Recording(OrvelApp app, string file)
{
    /// <summary>Sample rate of SDL's default format, which has two channels of 16 bits.</summary>
    private const int Rate = 44100;

    private const double Seconds = 60, MostSeconds = 150;

    // Seconds for the player to read and hear a result.
    private const double Rest = 1.5;

    private double _restUntil;

    public Ear Ear { get; private set; } = null!;

    /// <summary>The ends of all rounds played without music, whose sounds can be measured alone.</summary>
    public List<Finish> Finishes { get; } = [];

    public int Start { get; private set; }
    public int MusicEnd { get; private set; }

    /// <summary>Start of the button sound, recorded without other sounds, in blocks of 10 ms.</summary>
    public int ButtonStart { get; private set; }

    private int Now => (int)(new FileInfo(file).Length / 2 / sizeof(short) * Meter.BlocksPerSecond / Rate);

    public Meter Play()
    {
        IEnumerator<bool> script = Script().GetEnumerator();
        GameStart.Run(app, _ => script.MoveNext());
        return new Meter(MemoryMarshal.Cast<byte, short>(File.ReadAllBytes(file)), Rate);
    }

    // Records the game with music, then without music, then a single button sound.
    private IEnumerable<bool> Script()
    {
        // Each yield waits for the next frame.
        while (!GameManager.Instance.IsDataLoaded || !Mixer.Current.HasDevice || !Sounds.BackgroundMusic.Prepare().IsCompleted)
            yield return true;
        Visitor.SkipTutorials();
        Visitor.GetRich();
        Observer.Instance.Get<FinishEvent>().SubscribePrimary(Note);
        Ear = Ear.Listen(() => Now);
        var visitor = new Visitor(app) { Pause = 0.6 };
        Start = Now;
        for (double start = Time.Real; Time.Real < start + Seconds;)
            yield return Move(visitor, int.MaxValue);

        Ear.StopMusic();
        MusicEnd = Now;
        Task sounds = Task.WhenAll(Sounds.All.Select(static clip => clip.Prepare()));
        while (!sounds.IsCompleted)
            yield return true;
        Finishes.Clear();
        for (double start = Time.Real; Time.Real < start + Seconds || Time.Real < start + MostSeconds && !HasWonAndLost;)
            yield return Move(visitor, int.MaxValue);

        // Waits for silence to record a single click, as most clicks overlap with other sounds.
        for (double end = Time.Real + Seconds; Time.Real < end && !visitor.IsAtRest;)
            yield return Move(visitor, 0);
        for (double end = Time.Real + 2; Time.Real < end;)
            yield return true;
        ButtonStart = Now;
        Sounds.Play(Sounds.ButtonClickLight);
        for (double end = Time.Real + 1; Time.Real < end;)
            yield return true;
        Host.Exit();
    }

    private bool HasWonAndLost => Finishes.Exists(static finish => finish.IsWin) && Finishes.Exists(static finish => finish.IsLoss);

    private bool Move(Visitor visitor, int rounds)
    {
        if (Time.Real >= _restUntil)
            visitor.NextMove(rounds)?.Make();
        return true;
    }

    private void Note(FinishEvent finish)
    {
        _restUntil = Time.Real + Rest;
        var menu = (BaseMainMenuWithoutType)MenuManager.Service.GetMenu(MenuType.Main)!;
        Finishes.Add(new Finish(Now, finish.WinAmount / (double)menu.RoundBet));
    }
}
