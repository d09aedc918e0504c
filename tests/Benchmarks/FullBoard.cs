// Plays Plinko like a hasty player, so that 50 chips are always falling.
using Orvel.Games.Plinko;

namespace Orvel.Benchmarks;

/// <summary>Must not allocate while the board is full, because benchmarks count allocations.</summary>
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

    /// <summary>Plays a chip if one is missing. True if the board is full and uncovered.</summary>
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
