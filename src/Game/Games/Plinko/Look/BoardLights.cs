// Draws lit pegs and lit slots in batches, which is fast.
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
