// Keeps 50 of Plinko's chips in the air, as a player would: taps the play button, and presses Escape when a popup covers the board.
using Orvel.Games.Plinko;

namespace Orvel.Benchmarks;

/// <summary>Allocates nothing while the board is full, so the measured garbage is the game's.</summary>
internal sealed class FullBoard
{
    private const int Chips = 50;

    private readonly Visitor _visitor = new(OrvelApp.Plinko) { IsHasty = true, Pause = 0 };
    private BasePlinkoMachine? _machine;

    /// <summary>The number of chips in the air.</summary>
    public int Falling => _machine?.ChipSpawner.Falling.Count ?? 0;

    public static void Build()
    {
        GameStart.Build(OrvelApp.Plinko);
        Visitor.SkipTutorials();
    }

    /// <summary>Plays the next chip if any are missing. Call before each frame. True while the board is full and nothing covers it.</summary>
    public bool Refill()
    {
        if (_machine == null && Visitor.SeesTheGame)
        {
            _machine = Scene.Find<BasePlinkoMachine>();
            Visitor.GetRich();
        }
        if (Falling < Chips)
            _visitor.NextMove(int.MaxValue)?.Make();
        return Falling >= Chips - 5 && Visitor.SeesTheGame;
    }
}
