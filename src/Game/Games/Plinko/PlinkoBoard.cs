// Builds the board of Plinko: pegs, chips, slots and the last wins, in the looks of the apps that have it.
using Orvel.App.Models;
using Orvel.Engine.Physics;

namespace Orvel.Games.Plinko;

public static class PlinkoBoard
{
    /// <summary>The middle of the pegs, from the middle of the board.</summary>
    public const float PegsY = 10;

    public static readonly Vector2 Size = new(1080, 1020);

    private const float SlotHeight = 74;

    /// <summary>The whole board, for the room between header and control panel.</summary>
    /// <param name="extras">What lies between the pegs and below the chips, such as bonus items.</param>
    public static SceneObject Build(out BasePlinkoMachine machine, params SceneObject[] extras)
    {
        float top = PegsY + PegBoardUtils.BoardSize.Y / 2, bottom = PegsY - PegBoardUtils.BoardSize.Y / 2;
        SceneObject lights = new SceneObject("PegLights") { Size = PegBoardUtils.BoardSize }.At(0, PegsY);
        SceneObject pegs = new SceneObject("Pegs") { Size = PegBoardUtils.BoardSize }.At(0, PegsY);
        SceneObject zones = new SceneObject("Zones") { Size = PegBoardUtils.BoardSize }.At(0, PegsY);
        var spawner = new DeterministicChipSpawner { Chip = BuildChip };
        var slots = new SlotController();
        var standard = new StandardPlinkoMachine
        {
            BoardContainer = pegs, PegTemplate = () => BuildPeg(lights), ChipSpawner = spawner, SlotController = slots, EffectZones = new EffectZoneController(),
        };
        machine = standard;
        return new SceneObject("Board")
        {
            Size = Size, Components = { standard },
            Children =
            {
                new SceneObject("Opening") { Size = PlinkoArt.Opening.Size, Components = { new Image(PlinkoArt.Opening) } }.At(0, top + PegBoardUtils.StartHeight),
                zones.With(standard.EffectZones),
                pegs,
                lights,
                extras,
                new SceneObject("Chips") { Size = new Vector2(100, 10), Components = { spawner } }.At(0, top + PegBoardUtils.StartHeight),
                BigWinShow.Build(),
                new SceneObject("Slots") { Size = new Vector2(900, SlotHeight), Components = { slots } }.At(0, bottom - PegBoardUtils.EndDepth + 1),
                new SceneObject("WinHistory") { Size = new Vector2(104, 360), Components = { new WinHistory() } }.At(474, 240),
            },
        };
    }

    private static SceneObject BuildPeg(SceneObject lights)
    {
        SceneObject knob = new SceneObject("Light") { Active = false, Components = { new Image(PlinkoArt.PegLight) } };
        lights.Add(knob);
        return new SceneObject("Peg") { Tag = Peg.TagName, Components = { new Image(PlinkoArt.Peg), new Collider(), new Peg { EffectKnob = knob } } };
    }

    private static SceneObject BuildChip()
    {
        SceneObject near = Ghost(0.75f, 0.5f), middle = Ghost(0.55f, 0.34f), far = Ghost(0.4f, 0.22f);
        SceneObject glow = Light(PlinkoArt.ChipLight, 2.6f), hot = Light(PlinkoArt.HotLight, 3.2f);
        var chip = new DeterministicPlinkoChip
        {
            ZoneEffects =
            [
                new EffectsByZone(EffectType.SlotSmallWin, middle),
                new EffectsByZone(EffectType.SlotMediumWin, far),
                new EffectsByZone(EffectType.SlotBigWin, hot),
            ],
        };
        return new SceneObject("Chip")
        {
            Tag = PlinkoChip.TagName, Components = { new Collider(), chip, new ChipTrail(chip, near, middle, far) },
            Children = { far, middle, near, hot, glow, new SceneObject("Ball") { Components = { new Image(PlinkoArt.Ball) } }.Stretch() },
        };
    }

    private static SceneObject Ghost(float scale, float alpha) => new SceneObject("Ghost") { Scale = new Vector2(scale), Alpha = alpha, Components = { new Image(PlinkoArt.Ball) } }.Stretch();

    private static SceneObject Light(Picture picture, float scale) => new SceneObject("Light") { Scale = new Vector2(scale), Components = { new Image(picture) } }.Stretch();

    /// <summary>Leaves fading copies of the chip where it was.</summary>
    private sealed class ChipTrail(DeterministicPlinkoChip chip, params SceneObject[] ghosts) : Component
    {
        protected override void OnLateUpdate()
        {
            for (int i = 0; i < ghosts.Length; i++)
                if (ghosts[i].Active)
                    ghosts[i].Position = chip.Behind(0.032f * (i + 1));
        }
    }
}
