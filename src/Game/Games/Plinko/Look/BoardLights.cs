// Draws lit pegs, lit slots and chips in batches, which is fast.
using Orvel.App.Models;

namespace Orvel.Games.Plinko;

internal sealed class PegLights(BasePlinkoMachine machine, Sprites lights) : Component
{
    private const float Width = 2.4f;

    public static SceneObject Build(BasePlinkoMachine machine)
    {
        var lights = new Sprites(PlinkoArt.PegLight) { SnapsToPixels = true };
        return new SceneObject("PegLights") { Size = PegBoardUtils.BoardSize, Components = { lights, new PegLights(machine, lights) } }
            .At(0, PlinkoBoard.PegsY);
    }

    protected override void OnLateUpdate()
    {
        lights.Clear();
        for (int i = 0; i < machine.Pegs.Count; i++)
            if (machine.Pegs[i] is { Light: var (size, strength) } peg)
            {
                lights.SharpSize = Width * peg.Object.Size.X;
                lights.Add(peg.Object.Position, lights.SharpSize * size, strength);
            }
    }
}

/// <summary>Draws the falling chips. Their trails are longer above slots that pay more.</summary>
internal sealed class ChipLights(DeterministicChipSpawner spawner, Sprites hot, Sprites glow, Sprites balls, Sprites added) : Component
{
    private const float SecondsBetweenCopies = 0.032f;

    public static SceneObject Build(DeterministicChipSpawner spawner, bool hasBalls = true)
    {
        Sprites hot = new(PlinkoArt.HotLight) { SnapsToPixels = true };
        Sprites glow = new(PlinkoArt.ChipLight) { SnapsToPixels = true };
        Sprites balls = new(PlinkoArt.Ball);
        Sprites added = new(PlinkoArt.AddedBall);
        hot.MaxOverflow = glow.MaxOverflow = balls.MaxOverflow = added.MaxOverflow = 900;
        return new SceneObject("ChipLights")
        {
            Components = { new ChipLights(spawner, hot, glow, balls, added) },
            Children =
            {
                new SceneObject("Hot") { Components = { hot } },
                new SceneObject("Glow") { Components = { glow } },
                new SceneObject("Added") { Components = { added } },
                // Hidden in the Wendrix theme, where birds fall instead of balls and draw themselves.
                new SceneObject("Balls") { Active = hasBalls, Components = { balls } },
            },
        };
    }

    protected override void OnLateUpdate()
    {
        hot.Clear();
        glow.Clear();
        balls.Clear();
        added.Clear();
        for (int i = 0; i < spawner.Falling.Count; i++)
        {
            PlinkoChip chip = spawner.Falling[i];
            if (!chip.IsFalling)
                continue;
            float size = chip.Object.Size.X;
            hot.SharpSize = 2.7f * size;
            glow.SharpSize = 2.2f * size;
            balls.SharpSize = size;
            added.SharpSize = size;
            glow.Add(chip.Object.Position, glow.SharpSize);
            if (chip.Zone == EffectType.SlotBigWin)
                hot.Add(chip.Object.Position, hot.SharpSize);
            // Chips that a multiply gate has added (PhysicalPlinkoChip) get no trails, because there are so many of them.
            int copies = chip is PhysicalPlinkoChip ? 0 : Math.Clamp((int)chip.Zone + 1, 1, 3);
            for (int copy = copies; copy > 0; copy--)
                balls.Add(chip.GetPositionBefore(SecondsBetweenCopies * copy), size * (0.95f - 0.16f * copy), 0.6f / copy);
        }
        // Add the chips after all trails, so that they are drawn on top.
        for (int i = 0; i < spawner.Falling.Count; i++)
            if (spawner.Falling[i] is { IsFalling: true } chip)
                (chip is PhysicalPlinkoChip ? added : balls).Add(chip.Object.Position, chip.Object.Size.X);
    }
}

/// <summary>Lights up slots with good wins while any chip is near, even if it will land elsewhere.</summary>
internal sealed class SlotLights(BasePlinkoMachine machine, Sprites lights) : Component
{
    private const float ReachInSlots = 3.4f;

    private float[] _strengths = [];

    /// <summary>Builds the lights of all slots, to be placed exactly over the row of slots.</summary>
    public static SceneObject Build(BasePlinkoMachine machine)
    {
        var lights = new Sprites(PlinkoArt.HotLight) { SnapsToPixels = true, SharpSize = 300, MaxOverflow = 700 };
        return new SceneObject("SlotLights") { Components = { lights, new SlotLights(machine, lights) } };
    }

    protected override void OnLateUpdate()
    {
        IReadOnlyList<Slot> slots = machine.SlotController.SpawnedSlots;
        if (_strengths.Length != slots.Count)
            _strengths = new float[slots.Count];
        lights.Clear();
        for (int i = 0; i < slots.Count; i++)
        {
            float target = slots[i].EffectType >= EffectType.SlotMediumWin ? GetNearness(slots[i]) : 0;
            _strengths[i] += (target - _strengths[i]) * Math.Min(1, 8 * Time.Delta);
            if (_strengths[i] <= 0.02f)
                continue;
            float pulse = 0.8f + 0.2f * (float)Math.Sin(11 * Time.Game);
            lights.Add(slots[i].Object.Position + new Vector2(0, 24), lights.SharpSize, _strengths[i] * pulse);
        }
    }

    // Nearness of the closest falling chip, from 0 (far away) to 1 (at the slot).
    private float GetNearness(Slot slot)
    {
        IReadOnlyList<PlinkoChip> chips = machine.ChipSpawner.Falling;
        Vector2 position = machine.ChipSpawner.Object.ToLocal(slot.Object.WorldPosition);
        float reach = ReachInSlots * slot.Object.Width;
        float nearest = reach;
        for (int i = 0; i < chips.Count; i++)
            nearest = Math.Min(nearest, Vector2.Distance(chips[i].Object.Position, position));
        return Math.Min(1, 2 * (1 - nearest / reach));
    }
}
