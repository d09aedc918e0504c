// Builds the board of Plinko: pegs, chips, slots and the last wins, in the looks of the apps that have it.
using Orvel.Engine.Physics;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Plinko;

/// <summary>
/// Assembles the scene objects of the Plinko board in one of three looks. Build creates the
/// containers, the chip spawner and the slot controller, hands them to the machine that suits the
/// theme, and then places the same instances in the board's tree, so the machine works on what the
/// player sees. The private builders are passed on as functions, so pegs and chips are made later,
/// on demand. The caller gets the machine back, which still has to load its paths and run Setup
/// before chips can drop.
/// </summary>
public enum PlinkoTheme
{
    Standard,

    /// <summary>The pegs stand on a ground of their own.</summary>
    Glavon,

    /// <summary>Small figures tumble down between pegs of wood.</summary>
    Wendrix,
}

public static class PlinkoBoard
{
    /// <summary>The middle of the pegs, from the middle of the board.</summary>
    public const float PegsY = 10;

    public static readonly Vector2 Size = new(1080, 1020);

    private const float SlotHeight = 74;

    private static readonly SurfaceLook s_wood = new()
    {
        Top = new(0xFF9A5B34),
        Bottom = new(0xFF6B3820),
        Radius = 48,
        Rim = new(0x80FFD9A0),
        RimWidth = 5,
        Depth = 12,
        Base = new(0xFF3F1E10),
        Shadow = 0.35f,
        ShadowDrop = 12,
    };

    /// <summary>The whole board, for the room between header and control panel.</summary>
    /// <param name="extras">What lies between the pegs and below the chips, such as bonus items.</param>
    public static SceneObject Build(out BasePlinkoMachine machine, params SceneObject[] extras) => Build(PlinkoTheme.Standard, out machine, extras);

    public static SceneObject Build(PlinkoTheme theme, out BasePlinkoMachine machine, params SceneObject[] extras)
    {
        bool hasFigures = theme == PlinkoTheme.Wendrix;
        // Y grows upwards. Chips start at top + StartHeight, and the machine's straight fallback
        // path takes them down by BoardSize.Y + StartHeight + EndDepth, so they end at bottom -
        // EndDepth, 1 below the position of the slots. Move "Chips" or "Slots" alone and the two
        // no longer meet.
        float top = PegsY + PegBoardUtils.BoardSize.Y / 2, bottom = PegsY - PegBoardUtils.BoardSize.Y / 2;
        SceneObject pegs = new SceneObject("Pegs") { Size = PegBoardUtils.BoardSize }.At(0, PegsY);
        SceneObject zones = new SceneObject("Zones") { Size = PegBoardUtils.BoardSize }.At(0, PegsY);
        // The width of 200 is only a start: once new pegs stand, the themed machines resize the
        // ground to 60 + spacing * (rows + 2), so 12 rows at a spacing of 60 give 900. The height
        // stays, 40 more than the peg area at either end.
        SceneObject ground = Make.Box(hasFigures ? s_wood : Look.Panel with { Shadow = 0.3f }, 200, PegBoardUtils.BoardSize.Y + 80, "Ground").At(0, PegsY);
        // StandardPlinkoMachine takes no ground, so nothing would widen it there.
        ground.Active = theme != PlinkoTheme.Standard;
        var spawner = new DeterministicChipSpawner { Chip = hasFigures ? BuildFigure : BuildChip };
        var slots = new SlotController();
        // The themed machines derive from AdjustablePlinkoMachine, which requires a ground; the
        // default arm takes Standard and any undefined value.
        BasePlinkoMachine made = machine = theme switch
        {
            PlinkoTheme.Glavon => new GlavonPlinkoMachine { BoardContainer = pegs, PegTemplate = BuildPeg, ChipSpawner = spawner, SlotController = slots, EffectZones = new EffectZoneController(), BoardBackground = ground, BoardBackgroundPadding = 60 },
            PlinkoTheme.Wendrix => new WendrixPlinkoMachine { BoardContainer = pegs, PegTemplate = BuildWoodenPeg, ChipSpawner = spawner, SlotController = slots, EffectZones = new EffectZoneController(), BoardBackground = ground, BoardBackgroundPadding = 60 },
            _ => new StandardPlinkoMachine { BoardContainer = pegs, PegTemplate = BuildPeg, ChipSpawner = spawner, SlotController = slots, EffectZones = new EffectZoneController() },
        };
        // The order of the children matters: extras must stay after the pegs and before the chips.
        // PlinkoGame finds "BallGlow" by its name; it starts at alpha 0 and the menu flashes it at
        // each drop.
        var board = new SceneObject("Board")
        {
            Size = Size,
            Components = { made },
            Children =
            {
                ground,
                new SceneObject("Opening") { Size = PlinkoArt.Opening.Size, Components = { new Image(PlinkoArt.Opening) } }.At(0, top + PegBoardUtils.StartHeight),
                new SceneObject("BallGlow") { Size = new Vector2(260, 150), Alpha = 0, Components = { new Image(PlinkoArt.ChipLight) { KeepAspect = false } } }.At(0, top + PegBoardUtils.StartHeight),
                zones.With(made.EffectZones),
                pegs,
                PegLights.Build(made),
                extras,
                ChipLights.Build(spawner, hasBalls: !hasFigures).At(0, top + PegBoardUtils.StartHeight),
                new SceneObject("Chips") { Size = new Vector2(100, 10), Components = { spawner } }.At(0, top + PegBoardUtils.StartHeight),
                BigWinShow.Build(),
                new SceneObject("Slots") { Size = new Vector2(900, SlotHeight), Components = { slots } }.At(0, bottom - PegBoardUtils.EndDepth + 1),
                new SceneObject("WinHistory") { Size = new Vector2(104, 360), Components = { new WinHistory() } }.At(474, 240),
            },
        };
        // Added afterwards, because an initializer can't refer to the variable it is still
        // creating.
        board.Add(new ShakeController(board));
        return board;
    }

    /// <summary>
    /// Size and place are left out, because GenerateBoard passes both to Peg.Setup whenever it
    /// takes a peg from the pool.
    /// </summary>
    private static SceneObject BuildPeg() => new("Peg") { Tag = Peg.TagName, Components = { new Image(PlinkoArt.Peg), new Collider(), new Peg() } };

    /// <summary>
    /// Head and shadow are children, so that WoodenPeg holds each as an object of its own; the
    /// shadow comes first to lie beneath the head.
    /// </summary>
    private static SceneObject BuildWoodenPeg()
    {
        SceneObject shadow = new SceneObject("Shadow") { Components = { new Image(PlinkoArt.Shadow) } }.Stretch(), head = new SceneObject("Head") { Components = { new Image(PlinkoArt.WoodenPeg) } }.Stretch();
        return new SceneObject("Peg") { Tag = Peg.TagName, Components = { new Collider(), new WoodenPeg { Head = head, Shadow = shadow } }, Children = { shadow, head } };
    }

    private static SceneObject BuildFigure()
    {
        SceneObject shadow = new SceneObject("Shadow") { Components = { new Image(PlinkoArt.Shadow) } }.Stretch(-4, 2, -8, -10), figure = new SceneObject("Figure") { Components = { new Image(PlinkoArt.Figure) } }.Stretch(-5, -5, -5, -5);
        return new SceneObject("Chip")
        {
            Tag = PlinkoChip.TagName,
            Components = { new Collider(), new DeterministicPlinkoWendrix { Animator = new WendrixCollisionAnimator(figure, shadow) } },
            Children = { shadow, figure },
        };
    }

    /// <summary>
    /// Has no image of its own, unlike BuildFigure; for these chips Build passes hasBalls: true to
    /// ChipLights.
    /// </summary>
    private static SceneObject BuildChip() => new("Chip") { Tag = PlinkoChip.TagName, Components = { new Collider(), new DeterministicPlinkoChip() } };
}
