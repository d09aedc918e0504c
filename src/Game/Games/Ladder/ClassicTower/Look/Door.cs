// A door of the tower, which opens to a gem or a dragon.
using Orvel.Games.Common.Cells;
using static Orvel.Games.Ladder.ClassicTower.KeepArt;

namespace Orvel.Games.Ladder.ClassicTower;

/// <summary>
/// Builds the objects of one door and animates its changes of state. CellGameCharacter gets tables
/// of the objects that belong to each result and state, and calls on this animator for the motion.
/// A picked door reports to the Keep above it, first for the knock and then for the result, so that
/// the knight and the effects follow the door's timing. Doors that the player didn't pick open
/// without telling the Keep.
/// </summary>
internal sealed class Door : BaseCellAnimator
{
    private const float Width = 150, Height = 180, Hinge = 55, GateSeconds = 0.18f;

    /// <summary>Opacity and scale of the gems and dragons behind doors that the player didn't pick.</summary>
    private const float UnpickedAlpha = 0.6f, UnpickedScale = 0.72f;

    private static readonly Picture s_glow = Art.Light("tower-door-glow", [0, 0.55f, 1], 0xFFFFF0A0, 0xD0FFD860, 0x00FFC040);

    /// <summary>
    /// Keeps the door's design size; only its scale adapts to the width of the grid cell.
    /// </summary>
    private readonly SceneObject _root = new("Root") { Size = new Vector2(Width, Height) };
    private readonly SceneObject _shakenPart = Layer("Shaken");
    private readonly SceneObject _room = Layer("Room");
    private readonly SceneObject _contents = Layer("Guest");
    private readonly SceneObject _leftLeaf = Leaf(-1), _rightLeaf = Leaf(1);
    private readonly SceneObject _gate = Part("gate");
    private readonly SceneObject _glow = Make.Drawing(s_glow, 2.7f, "Glow");

    private Image Gate => _gate.Require<Image>();

    public static SceneObject Build()
    {
        var door = new Door();
        SceneObject gemRoom = Part("room-gem"), dragonRoom = Part("room-dragon"), calmRoom = Part("room-shield");
        SceneObject gem = Make.Icon("gem", 104).At(0, -14);
        SceneObject dragon = Part("dragon", 0.92f).Bottom(0);
        SceneObject sleeper = BuildSleeper(160).Bottom(0);
        // A fill of 1 shows the whole gate and 0 none of it, so the gate moves by changing the
        // fill instead of its position.
        door.Gate.Fill = ImageFill.Vertical;
        door.Gate.FillReversed = true;
        door._contents.With(gem, dragon, sleeper);
        // Later children cover earlier ones: the leaves hide the room, while the gem or dragon
        // appears in front of the leaves and the gate.
        door._shakenPart.With(
            Part("arch"), door._room.With(gemRoom, dragonRoom, calmRoom), door._leftLeaf, door._rightLeaf, door._gate, door._contents);
        // The glow lies outside the shaken part, so it holds still while the door rattles or is
        // pressed.
        door._root.Bottom(0).With(door._glow, door._shakenPart);

        var button = new Button();
        // Only a door with an active glow, which belongs to the hidden state, shrinks when
        // pressed.
        button.StateChanged = () => door._shakenPart.Scale = new Vector2(button.IsPressed && door._glow.Active ? 0.94f : 1);
        return new SceneObject("Door").Stretch().With(door._root).With(button).With(door).With(new CellGameCharacter
        {
            Button = button,
            Animator = door,
            GemIcon = gem,
            ResultState = new()
            {
                { Cell.Result.Gem, gemRoom },
                { Cell.Result.Bomb, dragonRoom, dragon },
                { Cell.Result.ShieldedBomb, calmRoom, sleeper },
            },
            CellState = new()
            {
                { Cell.State.Hidden, door._glow },
                { Cell.State.Inactive, door._gate },
                { Cell.State.Revealed, door._contents },
            },
            PositiveResultSound = Sounds.GemReveal,
            NegativeResultSound = ClassicTowerSounds.Roar,
        });
    }

    /// <summary>Icon for the second-chance offer: a sleeping dragon with a shield.</summary>
    public static SceneObject BuildSleepingDragon() => BuildSleeper(380);

    /// <summary>Scale at which a door fits into the given width, at most 1.</summary>
    public static float ScaleIn(float availableWidth) => Math.Min(1, availableWidth / Width);

    public override async Task PlayAnimation(Cell cell, Action<Cell> playSound)
    {
        // A new state can arrive during an animation, and two tweens would then fight over the
        // same parts. For(this) below marks the new one so that this call can find it.
        Tween.Kill(this);
        await (cell.CurrentState switch
        {
            Cell.State.Revealed => cell.IsRevealedByUser ? OpenPicked(cell, playSound) : OpenUnpicked(),
            Cell.State.Inactive => CloseGate(),
            _ => OpenGate(),
        }).For(this);
    }

    /// <summary>
    /// Stops the running animation first, as it would overwrite these values. Gate, glow and
    /// contents are not switched on or off here; they are listed in the cell's state table.
    /// </summary>
    public override void ResetAnimator()
    {
        Tween.Kill(this);
        Swing(0);
        _room.Active = false;
        _shakenPart.Rotation = 0;
        _shakenPart.Scale = Vector2.One;
        _glow.Alpha = 1;
        Gate.FillAmount = 1;
    }

    /// <summary>
    /// The root is scaled rather than this object, whose size belongs to the layout.
    /// </summary>
    protected override void OnRectChanged() => _root.Scale = new Vector2(ScaleIn(Object.Width));

    private static SceneObject Layer(string name) => new SceneObject(name).Stretch();

    private static SceneObject BuildSleeper(float size) =>
        Make.Icon("ClassicTower/dragon-asleep", size).With(Make.Icon("shield", 0.4f * size).Pin(0.8f, 0.2f));

    // Builds one leaf of the double door: `side` is -1 for left, 1 for right.
    private static SceneObject Leaf(int side)
    {
        // The pivot is the leaf's lower corner at the hinge, so that scaling the width keeps the
        // hinge edge in place.
        SceneObject leaf = Part("leaf");
        leaf.Pivot = Vector2.Zero;
        return leaf.Pin(0.5f, 0, side * Hinge, 0);
    }

    /// <summary>
    /// Turns the leaves by narrowing them: 0 is closed and 1 leaves a fifth of the width. The right
    /// leaf has a negative scale, from -1 to -0.2, because it is the same picture mirrored.
    /// </summary>
    private void Swing(float open)
    {
        _leftLeaf.Scale = new Vector2(1 - 0.8f * open, 1);
        _rightLeaf.Scale = new Vector2(0.8f * open - 1, 1);
    }

    /// <summary>
    /// Starts from an open gate whatever the fill was before, since resetting leaves it at 1.
    /// </summary>
    private Sequence CloseGate()
    {
        _gate.Active = true;
        Gate.FillAmount = 0;
        return new Sequence().Append(Gate.FillTo(1, GateSeconds).Ease(Ease.InQuad)).Join(_glow.FadeTo(0, GateSeconds));
    }

    private Sequence OpenGate()
    {
        // The glow is switched on here and starts invisible, so that it can fade in while the gate
        // opens.
        _glow.Active = true;
        _glow.Alpha = 0;
        return new Sequence().Append(Gate.FillTo(0, GateSeconds)).Join(_glow.FadeTo(1, GateSeconds));
    }

    private Sequence OpenPicked(Cell cell, Action<Cell> playSound)
    {
        // The door must be below a Keep in the scene; without one, the knock fails here.
        Keep keep = Object.FindAbove<Keep>()!;
        keep.Knock();
        return new Sequence()
            .Append(_shakenPart.PunchRotation(4, 0.13f, vibrato: 2))
            .Append(_shakenPart.PunchRotation(-4, 0.13f, vibrato: 2))
            .Interval(0.12f)
            .Call(() =>
            {
                // Runs after 0.13 + 0.13 + 0.12 = 0.38 seconds, just before the leaves move. The
                // room must be visible by then, and sound and effects start together with the
                // opening.
                _room.Active = true;
                playSound(cell);
                keep.ShowResult(cell);
            })
            .Append(OpenLeaves(1, 1));
    }

    /// <summary>
    /// The room stays off and no sound is played, which keeps attention on the picked door. The
    /// gate goes first because the door may be closed off by it.
    /// </summary>
    private Sequence OpenUnpicked() => new Sequence()
        .Append(Gate.FillTo(0, GateSeconds))
        .Join(_glow.FadeTo(0, GateSeconds))
        .Append(OpenLeaves(UnpickedScale, UnpickedAlpha));

    private Sequence OpenLeaves(float contentScale, float contentAlpha)
    {
        // These lines run while the sequence is being built, not when the leaves open. The zero
        // scale therefore keeps the contents out of sight during the knocking.
        _contents.Active = true;
        _contents.Scale = Vector2.Zero;
        _contents.Alpha = contentAlpha;
        return new Sequence()
            .Append(Tween.Value(0f, 1f, 0.14f, Swing).Ease(Ease.OutCubic))
            .Insert(0.04f, _contents.ScaleTo(contentScale, 0.3f).Ease(Ease.OutBack, 3));
    }
}
