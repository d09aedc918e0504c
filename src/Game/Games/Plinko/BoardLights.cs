// The lights of pegs that were hit, and the chips with what they trail behind them: each kind is drawn in one go.
using Orvel.App.Models;

namespace Orvel.Games.Plinko;

internal sealed class PegLights(BasePlinkoMachine machine, Sprites lights) : Component
{
    private const float Width = 2.4f;

    public static SceneObject Build(BasePlinkoMachine machine)
    {
        var lights = new Sprites(PlinkoArt.PegLight) { Snaps = true };
        return new SceneObject("PegLights") { Size = PegBoardUtils.BoardSize, Components = { lights, new PegLights(machine, lights) } }.At(0, PlinkoBoard.PegsY);
    }

    protected override void OnLateUpdate()
    {
        lights.Clear();
        foreach (Peg peg in machine.Pegs)
            if (peg.Light is var (size, strength))
            {
                lights.SharpSize = Width * peg.Object.Size.X;
                lights.Add(peg.Object.Position, lights.SharpSize * size, strength);
            }
    }
}

/// <summary>A chip draws copies of itself behind it; the better the slot below, the more of them, and over the best it burns.</summary>
internal sealed class ChipLights(DeterministicChipSpawner spawner, Sprites hot, Sprites glow, Sprites balls) : Component
{
    private const float SecondsBetweenCopies = 0.032f;

    public static SceneObject Build(DeterministicChipSpawner spawner, bool hasBalls = true)
    {
        Sprites hot = new(PlinkoArt.HotLight) { Snaps = true }, glow = new(PlinkoArt.ChipLight) { Snaps = true }, balls = new(PlinkoArt.Ball);
        hot.Beyond = glow.Beyond = balls.Beyond = 900;
        return new SceneObject("ChipLights")
        {
            // A chip that is a figure draws itself.
            Components = { new ChipLights(spawner, hot, glow, balls) },
            Children = { new SceneObject("Hot") { Components = { hot } }, new SceneObject("Glow") { Components = { glow } }, new SceneObject("Balls") { Active = hasBalls, Components = { balls } } },
        };
    }

    protected override void OnLateUpdate()
    {
        hot.Clear();
        glow.Clear();
        balls.Clear();
        foreach (DeterministicPlinkoChip chip in spawner.Falling)
        {
            if (chip.IsCollected)
                continue;
            float size = chip.Object.Size.X;
            (hot.SharpSize, glow.SharpSize, balls.SharpSize) = (2.7f * size, 2.2f * size, size);
            glow.Add(chip.Object.Position, glow.SharpSize);
            if (chip.Zone == EffectType.SlotBigWin)
                hot.Add(chip.Object.Position, hot.SharpSize);
            for (int copy = Math.Clamp((int)chip.Zone + 1, 1, 3); copy > 0; copy--)
                balls.Add(chip.Before(SecondsBetweenCopies * copy), size * (0.95f - 0.16f * copy), 0.6f / copy);
        }
        // Above all copies.
        foreach (DeterministicPlinkoChip chip in spawner.Falling)
            if (!chip.IsCollected)
                balls.Add(chip.Object.Position, chip.Object.Size.X);
    }
}
