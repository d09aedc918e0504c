// A die in the bowl, which tumbles smoothly to its predetermined face.
namespace Orvel.Games.Table.SicBo;

/// <summary>The object's origin is on the floor of the bowl, directly below the die, even while it hops.</summary>
public sealed class TumblingDie : Component
{
    /// <summary>
    /// These triggers are also the names of the animator's states, which IsRolling relies on.
    /// </summary>
    public const string RollTrigger = "roll", ExitTrigger = "exit";
    public const float Scale = 0.33f;

    private const string Lying = "lying";

    /// <summary>Angle of view in radians, steep enough for the top face to look largest.</summary>
    private const float Pitch = 0.98f;

    private const float HopHeight = 128, HopsPerSecond = 3.1f;
    private const float TurnsPerSecond = 1.5f, TeeterSeconds = 0.34f, TeeterAngle = 0.6f;

    private static readonly Picture s_shadow = Art.Light("sicbo-shadow", [0, 0.65f, 1], 0xC0032A22, 0x90032A22, 0x00032A22);

    private readonly DieCube _cube = CreateCube();
    private readonly Burst _sparks = new()
    {
        Count = 12, Speed = (160, 340), Gravity = -300, Life = (0.25f, 0.45f), Size = (10, 22), Area = new Vector2(50, 20),
    };
    private SceneObject _body = null!, _shadow = null!;
    private PoseAnimator _animator = null!;
    private Vector2 _home;
    /// <summary>
    /// Rotation at the start of the throw, rotation at rest after it, and the rotation drawn last.
    /// </summary>
    private Quaternion _from, _to, _turn;
    /// <summary>
    /// Axis of the tumbling and the final rocking. It's level, and unset until the first Throw.
    /// </summary>
    private Vector3 _axis;
    private float _seconds, _direction;

    /// <summary>Number on the die's top face, already final during a roll.</summary>
    public int Number { get; private set; }

    public bool IsRolling => _animator.State == RollTrigger;

    /// <summary>Number on the face that currently points upwards the most.</summary>
    public int ShownNumber => Enumerable.Range(1, SicBoOutcomeSampler.DieFaceCount).MaxBy(number => Vector3.Transform(DieCube.FacingOf(number), _turn).Y);

    public static SceneObject Build(Vector2 home, int number, float yaw)
    {
        var die = new TumblingDie { _home = home, Number = number, _to = GetRestingTurn(number, yaw) };
        die._shadow = new SceneObject("Shadow") { Size = new Vector2(196, 160), Components = { new Image(s_shadow) { KeepAspect = false } } }.At(8, -8);
        die._body = new SceneObject("Cube") { Scale = new Vector2(Scale), Components = { die._cube } };
        // Lying calls Rock with 1, which places the die at rest without needing the axis. The roll
        // has length 1, so that Throw can set its real duration through the animator's speed.
        die._animator = new PoseAnimator
        {
            States = [new(Lying, 0, _ => die.Rock(1)), new(RollTrigger, 1, die.Tumble), new(ExitTrigger, 0.3f, die.Rock)],
        };
        return new SceneObject("Die") { Components = { die._animator, die } }.With(die._shadow, new SceneObject("Sparks").With(die._sparks), die._body);
    }

    /// <summary>Paints a die at rest, which touches the ground at the canvas's origin.</summary>
    public static void PaintLying(SKCanvas canvas, int number, float yaw)
    {
        DieCube cube = CreateCube();
        cube.Rotation = GetRestingTurn(number, yaw);
        canvas.Scale(Scale);
        // The centre's height looks shorter from the tilted view, by the cosine of Pitch. Lifting
        // the cube by that much puts its base on the origin.
        canvas.Translate(0, -cube.CenterHeight * MathF.Cos(Pitch));
        cube.PaintAtOrigin(canvas);
    }

    public void Throw(int number, float seconds)
    {
        _direction = Rng.Value < 0.5f ? -1 : 1;
        Number = number;
        // Keeps the divisions by _seconds here and in Tumble valid when the time is zero or
        // negative.
        _seconds = Math.Max(seconds, 0.01f);
        // Starting from the rotation drawn last avoids a jump, even if the die is still moving.
        _from = _turn;
        // The yaw turns the die about the vertical axis, so it varies the look but not the number
        // on top.
        _to = GetRestingTurn(number, Rng.Range(0, 4) * MathF.PI / 2 + _direction * Rng.Range(0.12f, 0.36f));
        // The Z part is at least 0.5 in size, so the vector can't be zero and Normalize gives a
        // valid axis.
        _axis = Vector3.Normalize(new Vector3(Rng.Range(-1f, 1f), 0, _direction * Rng.Range(0.5f, 1f)));
        // A throw of 2.5 seconds plays the roll at speed 0.4.
        _animator.Speed = 1 / _seconds;
        _animator.SetTrigger(RollTrigger);
    }

    public void Settle()
    {
        // Undoes the speed set by Throw, so that the rocking takes its own 0.3 seconds.
        _animator.Speed = 1;
        _animator.SetTrigger(ExitTrigger);
        _sparks.Play();
    }

    private static DieCube CreateCube() => new(Pitch, static (number, _) => SicBoArt.IsRed(number));

    private static Quaternion GetRestingTurn(int number, float yaw)
    {
        // A face that points up needs no turn and one that points down needs half a turn. A
        // sideways face takes a quarter turn about the axis perpendicular to it and to the
        // vertical: +X turns about +Z and ends on top. The yaw is applied after that.
        Vector3 facing = DieCube.FacingOf(number);
        Quaternion up = About(Vector3.UnitX, facing.Y > 0 ? 0 : MathF.PI);
        if (facing.Y == 0)
            up = About(Vector3.Cross(facing, Vector3.UnitY), MathF.PI / 2);
        return About(Vector3.UnitY, yaw) * up;
    }

    private static Quaternion About(Vector3 axis, float angle) => Quaternion.CreateFromAxisAngle(axis, angle);

    // The die hops ever lower, balances on an edge for a moment, and tips over.
    private void Tumble(float progress)
    {
        // Share of the roll spent balancing, at most 0.4. For 1.7 seconds it's 0.2: flight reaches
        // 1 at progress 0.8, and tip then grows from 0 to 1.
        float teeter = Math.Min(TeeterSeconds / _seconds, 0.4f);
        float flight = Math.Min(progress / (1 - teeter), 1);
        float tip = Math.Max(1 - (1 - progress) / teeter, 0);
        float done = 1 - MathF.Pow(1 - flight, 1.6f);
        float turns = MathF.Max(1, MathF.Round(TurnsPerSecond * _seconds));
        // The flight ends 0.6 radians short of whole turns, which is the balancing on an edge; tip
        // adds the rest, slowly at first. As turns is a whole number, the die ends exactly in _to.
        float angle = done * (MathF.Tau * turns - TeeterAngle) + TeeterAngle * tip * tip * tip;
        Quaternion turn = About(Vector3.UnitY, _direction * MathF.Tau * done) * About(_axis, angle) * Quaternion.Slerp(_from, _to, done);

        // The number of hops is whole, so the last one ends on the floor when flight reaches 1.
        // For 1.7 seconds it's 3.1 * 1.7 * 0.8 = 4.2, rounded to 4. The last factor makes later
        // hops shorter in time.
        float hop = MathF.Max(1, MathF.Round(HopsPerSecond * _seconds * (1 - teeter))) * flight * (0.7f + 0.3f * flight) % 1;
        // Each hop is a parabola with its peak at hop 0.5, lowered as the flight goes on.
        float height = flight < 1 ? HopHeight * 4 * hop * (1 - hop) * (1 - flight * flight) : 0;
        (float across, float along) = MathF.SinCos(_direction * MathF.Tau * turns * done + _axis.X * 3);
        // The glass narrows towards its top, so move the die inwards as it rises.
        Vector2 inwards = new(0.0014f * height * _home.X, 0);
        // The sine is zero at both ends of the flight, so the die circles away from its home and
        // comes back to it.
        Place(turn, height, MathF.Sin(MathF.PI * done) * new Vector2(20 * across, 22 * along) - inwards);
    }

    private void Rock(float progress)
    {
        // Two swings that fade to nothing, starting from angle zero so that they join the end of
        // the roll.
        float angle = 0.16f * MathF.Sin(2 * MathF.Tau * progress) * (1 - progress) * (1 - progress);
        Place(progress < 1 ? About(_axis, angle) * _to : _to, 0, Vector2.Zero);
    }

    private void Place(Quaternion turn, float height, Vector2 offset)
    {
        _cube.Rotation = _turn = turn;
        Object.Position = _home + offset;
        // Only the cube rises; the shadow stays on the floor and fades to 0.4 at the full hop
        // height.
        _body.Position = new Vector2(0, Scale * _cube.CenterHeight * MathF.Cos(Pitch) + height);
        _shadow.Alpha = 1 - 0.6f * height / HopHeight;
    }
}
