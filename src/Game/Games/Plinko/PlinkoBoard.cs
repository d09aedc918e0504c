// Builds the board of Plinko: pegs, chips, slots and the last wins, in the looks of the apps that have it.
using Orvel.Engine.Physics;
using Orvel.Ui.Widgets;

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
        SceneObject pegs = new SceneObject("Pegs") { Size = PegBoardUtils.BoardSize }.At(0, PegsY);
        SceneObject zones = new SceneObject("Zones") { Size = PegBoardUtils.BoardSize }.At(0, PegsY);
        var spawner = new DeterministicChipSpawner { Chip = BuildChip };
        var slots = new SlotController();
        var standard = new StandardPlinkoMachine
        {
            BoardContainer = pegs, PegTemplate = BuildPeg, ChipSpawner = spawner, SlotController = slots, EffectZones = new EffectZoneController(),
        };
        machine = standard;
        var board = new SceneObject("Board")
        {
            Size = Size, Components = { standard },
            Children =
            {
                new SceneObject("Opening") { Size = PlinkoArt.Opening.Size, Components = { new Image(PlinkoArt.Opening) } }.At(0, top + PegBoardUtils.StartHeight),
                new SceneObject("BallGlow") { Size = new Vector2(260, 150), Alpha = 0, Components = { new Image(PlinkoArt.ChipLight) { KeepAspect = false } } }.At(0, top + PegBoardUtils.StartHeight),
                zones.With(standard.EffectZones),
                pegs,
                PegLights.Build(standard),
                extras,
                ChipLights.Build(spawner).At(0, top + PegBoardUtils.StartHeight),
                new SceneObject("Chips") { Size = new Vector2(100, 10), Components = { spawner } }.At(0, top + PegBoardUtils.StartHeight),
                BigWinShow.Build(),
                new SceneObject("Slots") { Size = new Vector2(900, SlotHeight), Components = { slots } }.At(0, bottom - PegBoardUtils.EndDepth + 1),
                new SceneObject("WinHistory") { Size = new Vector2(104, 360), Components = { new WinHistory() } }.At(474, 240),
            },
        };
        board.Add(new ShakeController(board));
        return board;
    }

    private static SceneObject BuildPeg() => new("Peg") { Tag = Peg.TagName, Components = { new Image(PlinkoArt.Peg), new Collider(), new Peg() } };

    private static SceneObject BuildChip() => new("Chip") { Tag = PlinkoChip.TagName, Components = { new Collider(), new DeterministicPlinkoChip() } };
}
