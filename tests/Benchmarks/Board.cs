// The board of Plinko with as many chips in the air as a player can wish for.
using Orvel.App;
using Orvel.Games.Plinko;
using Orvel.Play;

namespace Orvel.Benchmarks;

/// <summary>Plinko in the running game, opened by its own start; chips are dropped here without a bet.</summary>
internal sealed class Board
{
    private const int Chips = 50;

    private BasePlinkoMachine? _machine;
    private int _frame;

    public static void Build() => GameStart.Build(OrvelApp.Plinko);

    /// <summary>To be called before each frame: true while the air is full.</summary>
    public bool KeepFull()
    {
        _machine ??= Scene.Find<BasePlinkoMachine>();
        if (_machine is not { IsReadyToUse: true })
            return false;
        int falling = 0;
        foreach (SceneObject chip in _machine.ChipSpawner.Object.Children)
            if (chip.Active)
                falling++;
        if (falling < Chips && ++_frame % 2 == 0)
            _machine.Drop(1, 10);
        return falling >= Chips - 5;
    }
}
