// Builds the Plinko board with its pegs, chips and slots, in one of three themes.
using Orvel.Engine.Physics;
using Orvel.Ui;
using Orvel.Ui.Effects;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Plinko;

public enum PlinkoTheme
{
    /// <summary>
    /// The overload of Build without a theme uses this one. It alone gets the cabinet as its
    /// backdrop; the other two show the ground box.
    /// </summary>
    Standard,

    /// <summary>Theme with a plain panel behind the pegs, instead of the standard theme's fairground booth.</summary>
    Glavon,

    /// <summary>Theme with wooden pegs, and small round birds instead of balls.</summary>
    Wendrix,
}

public static class PlinkoBoard
{
    /// <summary>Vertical offset of the pegs' centre from the board's centre.</summary>
    public const float PegsY = 10;

    public static readonly Vector2 Size = new(1080, 1020);

    /// <summary>
    /// SlotController.Setup changes only the width of its row and gives each slot the row's height,
    /// so this value also sets how tall the slots are.
    /// </summary>
    private const float SlotHeight = 74;

    private static readonly SurfaceLook s_wood = new()
    {
        Top = new(0xFF6E3A22),
        Bottom = new(0xFF45200F),
        Radius = 48,
        Rim = new(0xFFC98442),
        RimWidth = 12,
        Depth = 12,
        Base = new(0xFF2A1208),
        Shadow = 0.35f,
        ShadowDrop = 12,
    };

    /// <summary>
    /// Whatever isn't listed, such as the radius, rim width and shadow, comes from s_wood, so a
    /// change there shows in both looks. Keep this field below s_wood: static fields are
    /// initialised in textual order, and the copy would otherwise start from an unset value.
    /// </summary>
    private static readonly SurfaceLook s_slate = s_wood with
    {
        Top = new(0xFF123F66),
        Bottom = new(0xFF0A1E44),
        Rim = new(0xFF3FC8E8),
        Base = new(0xFF06122C),
    };

    /// <param name="extras">Layers above the pegs and chips, such as boosters.</param>
    public static SceneObject Build(out BasePlinkoMachine machine, params SceneObject[] extras) =>
        Build(PlinkoTheme.Standard, out machine, extras);

    public static SceneObject Build(PlinkoTheme theme, out BasePlinkoMachine machine, params SceneObject[] extras)
    {
        bool hasFigures = theme == PlinkoTheme.Wendrix;
        float startY = PegsY + PegBoardUtils.BoardSize.Y / 2 + PegBoardUtils.StartHeight;
        // Y grows upwards, so this is EndDepth less 1 below the lower edge of the peg area. The
        // slots and their lights share it to stay aligned.
        float slotsY = PegsY - PegBoardUtils.BoardSize.Y / 2 - PegBoardUtils.EndDepth + 1;
        SceneObject pegs = new SceneObject("Pegs") { Size = PegBoardUtils.BoardSize }.At(0, PegsY);
        // Has the same size and centre as the pegs, so a position means the same in both, but is a
        // separate object so that the zones can lie behind the pegs.
        SceneObject zones = new SceneObject("Zones") { Size = PegBoardUtils.BoardSize }.At(0, PegsY);
        // The box is 250 taller than the peg area and its centre 28 lower, so it reaches 125 - 28
        // = 97 above the area and 125 + 28 = 153 below it.
        SceneObject ground = Make.Box(hasFigures ? s_wood : s_slate, 200, PegBoardUtils.BoardSize.Y + 250, "Ground").At(0, PegsY - 28);
        // One spawner serves the machine, the chip lights and the "Chips" object, so all three
        // deal with the same chips.
        DeterministicChipSpawner spawner = hasFigures
            ? new DeterministicWendrixSpawner { ChipTemplate = BuildFigure }
            : new DeterministicChipSpawner { ChipTemplate = BuildChip };
        var slots = new SlotController();
        // Must be assigned before the board is built, because the cabinet, zones and lights below
        // take the machine as an argument.
        machine = theme switch
        {
            PlinkoTheme.Glavon => new GlavonPlinkoMachine
            {
                BoardContainer = pegs, PegTemplate = BuildPeg, ChipSpawner = spawner, SlotController = slots,
                BoardBackground = ground, BoardBackgroundPadding = 60,
            },
            PlinkoTheme.Wendrix => new WendrixPlinkoMachine
            {
                BoardContainer = pegs, PegTemplate = BuildWoodenPeg, ChipSpawner = spawner, SlotController = slots,
                BoardBackground = ground, BoardBackgroundPadding = 60,
            },
            _ => new StandardPlinkoMachine
            {
                BoardContainer = pegs, PegTemplate = BuildPeg, ChipSpawner = spawner, SlotController = slots,
            },
        };
        var corners = new FreeCorners();
        // Later children are drawn over earlier ones. The sign therefore follows the chips, to
        // hide them at their start, and the slots come last, so that a slot enlarged by a big win
        // covers its surroundings.
        var board = new SceneObject("Board")
        {
            Size = Size,
            Components = { machine, corners },
            Children =
            {
                theme == PlinkoTheme.Standard ? Cabinet.Build(machine, corners) : ground,
                zones.With(machine.EffectZones),
                SlotLights.Build(machine).At(0, slotsY),
                pegs,
                PegLights.Build(machine),
                new SceneObject("BallGlow") { Size = new Vector2(340), Alpha = 0, Components = { new Image(PlinkoArt.ChipLight) } }.At(0, startY),
                ChipLights.Build(spawner, hasBalls: !hasFigures).At(0, startY),
                new SceneObject("Chips") { Size = new Vector2(100, 10), Components = { spawner } }.At(0, startY),
                extras,
                BuildSign().At(0, startY + 30),
                new SceneObject(WinShow.LightPlace),
                new SceneObject("Slots") { Size = new Vector2(900, SlotHeight), Components = { slots } }.At(0, slotsY),
            },
        };
        // Takes the board itself, so it can't be listed in the initialiser above, where the
        // variable has no value yet.
        board.Add(new ShakeController(board));
        return board;
    }

    // The sign with the game's name, from behind which the chips drop.
    private static SceneObject BuildSign()
    {
        // Invariant capitals don't depend on the device's culture; a Turkish one would turn "i"
        // into a dotted capital.
        SceneObject name = Make.Text(Text("GAME.PLINKO").ToUpperInvariant(), 58, Look.Bright, weight: 800, outline: 5, outlineColor: new(0xFF7A1248))
            .Out(out Label label);
        label.Spacing = 4;
        SurfaceLook look = Look.Danger.Surface with
        {
            Top = new(0xFFFF5D8F),
            Bottom = new(0xFFC21E66),
            Base = new(0xFF6A0F44),
            Radius = 30,
            Rim = new(0xFFFFD84D),
            RimWidth = 5,
            RimInset = 0,
            Depth = 8,
        };
        return Make.Box(look, 300, 72, "Sign").With(name.Stretch());
    }

    /// <summary>
    /// PlinkoChip compares this tag on contact and calls OnPegHit only if it matches, so a peg
    /// without it would get no hit reaction.
    /// </summary>
    private static SceneObject BuildPeg() => new("Peg") { Tag = Peg.TagName, Components = { new Image(PlinkoArt.Peg), new Collider(), new Peg() } };

    /// <summary>
    /// The collider belongs to the parent and the pictures are children, so moving the head or
    /// shadow doesn't shift the place where chips bounce.
    /// </summary>
    private static SceneObject BuildWoodenPeg()
    {
        SceneObject shadow = new SceneObject("Shadow") { Components = { new Image(PlinkoArt.Shadow) } }.Stretch();
        SceneObject head = new SceneObject("Head") { Components = { new Image(PlinkoArt.WoodenPeg) } }.Stretch();
        return new SceneObject("Peg")
        {
            Tag = Peg.TagName,
            Components = { new Collider(), new WoodenPeg { Head = head, Shadow = shadow } },
            Children = { shadow, head },
        };
    }

    private static SceneObject BuildFigure()
    {
        SceneObject shadow = new SceneObject("Shadow") { Components = { new Image(PlinkoArt.Shadow) } }.Stretch(-4, 2, -8, -10);
        // Negative margins enlarge the picture by 5 on each side: a chip set up with size 40 shows
        // a figure 50 wide.
        SceneObject figure = new SceneObject("Figure") { Components = { new Image(PlinkoArt.Figure) } }.Stretch(-5, -5, -5, -5);
        return new SceneObject("Chip")
        {
            Tag = PlinkoChip.TagName,
            Components = { new Collider(), new DeterministicPlinkoWendrix(new WendrixCollisionAnimator(figure)) },
            Children = { shadow, figure },
        };
    }

    /// <summary>
    /// Has no image, because ChipLights draws the balls. The collider is required: PlinkoChip
    /// fetches it from its own object.
    /// </summary>
    private static SceneObject BuildChip() => new("Chip") { Tag = PlinkoChip.TagName, Components = { new Collider(), new DeterministicPlinkoChip() } };
}
