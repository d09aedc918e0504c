// Plays Plinko like a hasty player, so that 50 chips are always falling.
using Orvel.Games.Plinko;

namespace Orvel.Benchmarks;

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

    /// <summary>Plays another chip if fewer than 50 are falling.</summary>
    /// <returns>True if at least 45 are visibly falling.</returns>
    public bool Refill()
    {
        // Must allocate nothing while all 50 chips are falling, as benchmarks count allocated memory.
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
