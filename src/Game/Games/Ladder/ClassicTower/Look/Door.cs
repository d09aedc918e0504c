// A door of the keep: barred until its floor is reached, then it glows, rattles under a knock, and swings open on a gem or a dragon.
using Orvel.Games.Common.Cells;
using static Orvel.Games.Ladder.ClassicTower.KeepArt;

namespace Orvel.Games.Ladder.ClassicTower;

internal sealed class Door : BaseCellAnimator
{
    private const float Width = 150, Height = 180, Hinge = 55, GateSeconds = 0.18f;

    /// <summary>What the player didn't pick stands back behind what he did.</summary>
    private const float UnpickedAlpha = 0.6f, UnpickedScale = 0.72f;

    private static readonly Picture s_glow = Art.Light("tower-door-glow", [0, 0.55f, 1], 0xFFFFF0A0, 0xD0FFD860, 0x00FFC040);

    private readonly SceneObject _root = new("Root") { Size = new Vector2(Width, Height) };
    private readonly SceneObject _shaken = Layer("Shaken");
    private readonly SceneObject _room = Layer("Room");
    private readonly SceneObject _guest = Layer("Guest");
    private readonly SceneObject _left = Leaf(-1), _right = Leaf(1), _gate = Part("gate"), _glow = Make.Drawing(s_glow, 2.7f, "Glow");

    private Image Gate => _gate.Require<Image>();

    public static SceneObject Build()
    {
        var door = new Door();
        SceneObject gemRoom = Part("room-gem"), dragonRoom = Part("room-dragon"), calmRoom = Part("room-shield");
        SceneObject gem = Make.Icon("gem", 104).At(0, -14);
        SceneObject dragon = Part("dragon", 0.92f).Bottom(0);
        SceneObject sleeper = BuildSleeper(160).Bottom(0);
        (door.Gate.Fill, door.Gate.FillReversed) = (ImageFill.Vertical, true);
        door._root.Bottom(0).With(door._glow, door._shaken.With(
            Part("arch"), door._room.With(gemRoom, dragonRoom, calmRoom), door._left, door._right, door._gate, door._guest.With(gem, dragon, sleeper)));

        var button = new Button();
        button.StateChanged = () => door._shaken.Scale = new Vector2(button.IsPressed && door._glow.Active ? 0.94f : 1);
        return new SceneObject("Door").Stretch().With(door._root).With(button).With(door).With(new CellGameCharacter
        {
            Button = button,
            Animator = door,
            GemIcon = gem,
            ResultState = new() { { Cell.Result.Gem, gemRoom }, { Cell.Result.Bomb, dragonRoom, dragon }, { Cell.Result.ShieldedBomb, calmRoom, sleeper } },
            CellState = new() { { Cell.State.Hidden, door._glow }, { Cell.State.Inactive, door._gate }, { Cell.State.Revealed, door._guest } },
            PositiveResultSound = Sounds.GemReveal,
            NegativeResultSound = ClassicTowerSounds.Roar,
        });
    }

    /// <summary>What the second chance promises.</summary>
    public static SceneObject BuildSleepingDragon() => BuildSleeper(380);

    /// <summary>A door is never larger than it is drawn, and shrinks where many share a floor.</summary>
    public static float ScaleIn(float room) => Math.Min(1, room / Width);

    public override async Task PlayAnimation(Cell cell, Action<Cell> playSound)
    {
        Tween.Kill(this);
        await (cell.CurrentState switch
        {
            Cell.State.Revealed => cell.IsRevealedByUser ? Pick(cell, playSound) : Unmask(),
            Cell.State.Inactive => Bar(),
            _ => Unbar(),
        }).For(this);
    }

    public override void ResetAnimator()
    {
        Tween.Kill(this);
        Swing(0);
        _room.Active = false;
        _shaken.Rotation = 0;
        _shaken.Scale = Vector2.One;
        _glow.Alpha = 1;
        Gate.FillAmount = 1;
    }

    protected override void OnRectChanged() => _root.Scale = new Vector2(ScaleIn(Object.Width));

    private static SceneObject Layer(string name) => new SceneObject(name).Stretch();

    private static SceneObject BuildSleeper(float size) =>
        Make.Icon("ClassicTower/dragon-asleep", size).With(Make.Icon("shield", 0.4f * size).Pin(0.8f, 0.2f));

    // One drawing for both: the right one is its mirror image.
    private static SceneObject Leaf(int side)
    {
        SceneObject leaf = Part("leaf");
        leaf.Pivot = Vector2.Zero;
        return leaf.Pin(0.5f, 0, side * Hinge, 0);
    }

    private void Swing(float open) => (_left.Scale, _right.Scale) = (new Vector2(1 - 0.8f * open, 1), new Vector2(0.8f * open - 1, 1));

    private Sequence Bar()
    {
        (_gate.Active, Gate.FillAmount) = (true, 0);
        return new Sequence().Append(Gate.FillTo(1, GateSeconds).Ease(Ease.InQuad)).Join(_glow.FadeTo(0, GateSeconds));
    }

    private Sequence Unbar()
    {
        (_glow.Active, _glow.Alpha) = (true, 0);
        return new Sequence().Append(Gate.FillTo(0, GateSeconds)).Join(_glow.FadeTo(1, GateSeconds));
    }

    private Sequence Pick(Cell cell, Action<Cell> playSound)
    {
        Keep keep = Object.FindAbove<Keep>()!;
        keep.Knock();
        return new Sequence()
            .Append(_shaken.PunchRotation(4, 0.13f, vibrato: 2))
            .Append(_shaken.PunchRotation(-4, 0.13f, vibrato: 2))
            .Interval(0.12f)
            .Call(() =>
            {
                _room.Active = true;
                playSound(cell);
                keep.Answer(cell);
            })
            .Append(Open(1, 1));
    }

    private Sequence Unmask() => new Sequence()
        .Append(Gate.FillTo(0, GateSeconds))
        .Join(_glow.FadeTo(0, GateSeconds))
        .Append(Open(UnpickedScale, UnpickedAlpha));

    private Sequence Open(float scale, float alpha)
    {
        _guest.Active = true;
        _guest.Scale = Vector2.Zero;
        _guest.Alpha = alpha;
        return new Sequence()
            .Append(Tween.Value(0f, 1f, 0.14f, Swing).Ease(Ease.OutCubic))
            .Insert(0.04f, _guest.ScaleTo(scale, 0.3f).Ease(Ease.OutBack, 3));
    }
}
