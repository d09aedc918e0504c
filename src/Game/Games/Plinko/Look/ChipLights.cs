// Draws the falling chips in batches, which is fast. Their trails are longer above slots that pay more.
using Orvel.App.Models;

namespace Orvel.Games.Plinko;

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
