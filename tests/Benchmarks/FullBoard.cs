// Keeps 50 of Plinko's chips in the air, as a player does: with taps on the play button, and Escape for whatever comes in between.
using Orvel.Games.Plinko;

namespace Orvel.Benchmarks;

/// <summary>It makes no garbage while the board is full, so that a frame's is the game's own.</summary>
internal sealed class FullBoard
{
    private const int Chips = 50;

    private readonly Visitor _visitor = new(OrvelApp.Plinko) { IsHasty = true, Pause = 0 };
    private BasePlinkoMachine? _machine;

    /// <summary>Chips in the air.</summary>
    public int Falling => _machine?.ChipSpawner.Falling.Count ?? 0;

    public static void Build()
    {
        GameStart.Build(OrvelApp.Plinko);
        Visitor.SkipTutorials();
    }

    /// <summary>To be called before each frame: true while the air is full and nothing covers the board.</summary>
    public bool Keep()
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
