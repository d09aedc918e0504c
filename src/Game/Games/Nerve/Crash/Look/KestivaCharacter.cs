// The pilot in a rocket or plane, who bails out at the crash.
using static Orvel.Engine.Animation.Posing;

namespace Orvel.Games.Nerve.Crash;

/// <summary>
/// Animates the craft as a set of pose functions, one per animator state. Each takes the state's
/// progress t, and all but BailOut set the whole picture through Pose, then override single parts.
/// </summary>
public sealed class KestivaCharacter : CrashCharacter
{
    private const float ScaredFrom = 0.07f;

    private readonly SceneObject _body = new("Body"), _parachute;
    private readonly PlaneVisualController _visual = new();
    private readonly int _skin;
    /// <summary>
    /// Null until the first UpdateCraft, so that call finds a difference and assembles the parts.
    /// </summary>
    private Craft? _craft;
    private SceneObject _pilot = null!;
    private Image _face = null!;
    private float _heat;

    private KestivaCharacter(int skin)
    {
        _skin = skin;
        _parachute = Crew.Parachute(skin);
    }

    public bool IsRocket => _craft == Craft.Rocket;
    public Color Paint => Crew.Paints[_skin];

    public static SceneObject Build(int skin)
    {
        var character = new KestivaCharacter(skin) { FlySound = CrashSounds.Engine, ExplosionSound = CrashSounds.Bang };
        // Has to run before any pose plays, because it fills in the pilot, face and jet that the
        // poses use.
        character.UpdateCraft();
        // SetState triggers states by enum name, so Idle, Fly, Win and Explode must keep these
        // names. Wait and Climb are reached through Next, and Ignite through its own method.
        character.Animator.States.AddRange(
        [
            new("Idle", 0.5f, character.Arrive) { Next = static () => "Wait" },
            new("Wait", 3.6f, character.Wait) { Loops = true },
            new("Ignite", 0.5f, character.Crouch),
            new("Fly", 1, character.Leap) { Next = static () => "Climb" },
            new("Climb", 2, character.Climb) { Loops = true },
            new("Win", 0.9f, character.Escape),
            new("Explode", 1.7f, character.BailOut),
        ]);
        return new SceneObject("Craft").With(character).With(character.Animator).With(character._visual.Glow, character._body, character._parachute);
    }

    /// <summary>Switches to the configured rocket or plane; false if nothing changes.</summary>
    public bool UpdateCraft()
    {
        Craft craft = Crew.CraftOf(_skin);
        if (craft == _craft)
            return false;
        _craft = craft;
        _body.Children.FirstOrDefault()?.Destroy();
        SceneObject parts = _body.Add(Crew.Assemble(craft, _skin, Mood.Calm));
        // These references point into the parts just built, so they're looked up again after each
        // change of craft.
        _pilot = parts.Child("Pilot")!;
        _face = parts.Child("Face")!.Require<Image>();
        _visual.Setup(parts);
        return true;
    }

    public void Ignite() => Animator.Play("Ignite");

    /// <summary>
    /// Measured from the root object, not the body, so the trembling and stretching of a pose don't
    /// move this point.
    /// </summary>
    public Vector2 ExhaustIn(SceneObject space) => space.ToLocal(Object.ToWorld(_craft!.Exhaust * _craft.Scale));

    /// <param name="progress">The multiplier changes colour as it climbs: 0 is the start, 1 the final colour.</param>
    public void SetCharacterColor(Color color, float progress)
    {
        // Only stored here; Climb reads it on its next pose to set fear, shaking, flame and glow.
        _heat = progress;
        _visual.SetColor(color);
    }

    /// <param name="stretch">Stretches the craft in its direction of flight; negative squashes it.</param>
    private void Pose(Mood mood, float jet, Vector2 position, float stretch = 0, float glow = 0)
    {
        // Undoes what other poses leave behind, such as BailOut's hidden body or Wait's turned
        // pilot. A caller's own changes to these values must therefore come after Pose.
        _body.Alpha = 1;
        _parachute.Alpha = 0;
        _visual.Glow.Alpha = glow;
        _body.Scale = Vector2.One + stretch * (IsRocket ? new Vector2(-0.7f, 1) : new Vector2(1, -0.7f));
        // Keeps the point 250 units below the centre (158 for a plane) in place while the height
        // changes. A rocket at Y scale 0.91 moves down 22.5, and 227.5 + 22.5 is 250 again.
        _body.Position = position + new Vector2(0, (IsRocket ? 250 : 158) * (_body.Scale.Y - 1));
        _visual.SetJet(jet);
        _face.Picture = Crew.Face(mood);
        _pilot.Rotation = 0;
    }

    private void Arrive(float t)
    {
        // The factor 1 - t fades the wobble to nothing, so Wait takes over at normal size.
        Pose(Mood.Calm, 0, default, -0.1f * (1 - t) * Wave(t, 1.5f));
        _body.Alpha = Math.Min(1, 4 * t);
    }

    private void Wait(float t)
    {
        Pose(t is > 0.6f and < 0.64f ? Mood.Blink : Mood.Calm, 0, default);
        _pilot.Rotation = 7 * Wave(t, 1);
    }

    /// <summary>
    /// The squash grows to -0.09, exactly where Leap starts, so the craft doesn't jump between the
    /// two states.
    /// </summary>
    private void Crouch(float t) => Pose(Mood.Blink, 0.32f * t + 0.06f * Wave(t, 7), new Vector2(4 * t * Wave(t, 9), 0), -0.09f * t);

    private void Leap(float t)
    {
        float jet = 0.35f + 0.55f * t * t + 0.06f * Wave(t, 13);
        // The cosine swings twice while the cube damps it: -0.09 at t = 0, but only about -0.011
        // at t = 0.5.
        Pose(Mood.Eager, jet, default, -0.09f * MathF.Pow(1 - t, 3) * MathF.Cos(2 * t * MathF.Tau));
    }

    private void Climb(float t)
    {
        // The root makes early progress count more: a heat of 0.25 already gives a strain of 0.5.
        // Heat must not be negative.
        float strain = MathF.Sqrt(_heat);
        var tremble = new Vector2(Wave(t, 23), Wave(t, 31)) * (0.5f + 7 * strain);
        float jet = 0.8f + 0.7f * strain + 0.08f * Wave(t, 19) + 0.05f * Wave(t, 29);
        // The glow appears once strain passes 1/6 (heat about 0.03) and reaches its limit of 0.85
        // at strain 0.45 (heat about 0.2).
        Pose(_heat > ScaredFrom ? Mood.Scared : Mood.Eager, jet, tremble, glow: Math.Clamp(3 * strain - 0.5f, 0, 0.85f));
    }

    // After a win, the craft pulls back a little, then shoots off the screen.
    private void Escape(float t)
    {
        // The distance is negative until t is about 0.29, with the furthest pull back about 29
        // units at t = 0.16, and ends at 2940.
        Pose(Mood.Cheer, 1 + t, _craft!.Forward * (3200 * t * t * t - 260 * t), 0.25f * t - 0.05f);
        _body.Alpha = Math.Min(1, 5 * (1 - t));
    }

    private void BailOut(float t)
    {
        // Eases out over the first third: 0.875 at t = 1/6, and 1 from t = 1/3 on.
        float thrown = 1 - MathF.Pow(1 - Math.Min(1, 3 * t), 3);
        _body.Alpha = 0;
        _visual.Glow.Alpha = 0;
        _parachute.Alpha = 1;
        _parachute.Scale = new Vector2(0.2f + 0.9f * thrown);
        _parachute.Position = new Vector2(30 * Wave(t, 0.9f), 50 * thrown - 130 * t);
        // Unwinds one full turn as the pilot is thrown, then sways. Subtracting the parent's
        // rotation keeps the parachute upright when the flight path tilts the craft.
        _parachute.Rotation = 360 * (1 - thrown) + 10 * Wave(t, 1.1f) - Object.Parent!.Rotation;
    }
}

/// <summary>The tint, glow and flame of a rocket or plane.</summary>
internal sealed class PlaneVisualController
{
    private static readonly Picture s_glow = Art.Light("crash-glow", [0, 0.45f, 1], SKColors.White, new(0x66FFFFFF), new(0x00FFFFFF));

    private readonly Image _glow = new(s_glow);
    private SceneObject _jet = null!;
    private Image _tint = null!;

    public SceneObject Glow => field ??= new SceneObject("Glow") { Size = new Vector2(500), Components = { _glow } };

    /// <summary>
    /// Must run before SetColor or SetJet, and again for each new craft, since both write to the
    /// parts found here.
    /// </summary>
    public void Setup(SceneObject assembled)
    {
        _jet = assembled.Child("Jet")!;
        _tint = Crew.Tint(assembled, 0.5f);
    }

    public void SetColor(Color color) => _tint.Color = _glow.Color = color;

    /// <param name="length">Length of the flame: 0 hides it, 1 is its normal size.</param>
    public void SetJet(float length)
    {
        _jet.Alpha = length > 0 ? 1 : 0;
        // Width and length are limited separately: at 1.4 the flame is 1.4 long but only 1.15
        // wide, and at 0.2 it's still half as wide as normal.
        _jet.Scale = new Vector2(Math.Clamp(length, 0.5f, 1.15f), Math.Max(0.1f, length));
    }
}
