// The three pilots with their rockets and planes, also as pictures for buttons and popups.
using Orvel.Ui.Animations;

namespace Orvel.Games.Nerve.Crash;

/// <summary>
/// Builds pilots and their craft from named pictures, selected by a skin index, a craft and a mood.
/// Assemble makes a scene object whose parts can be moved and tinted, while Paint draws a similar
/// figure straight onto a canvas for the poster and the portraits. Scene positions count y upwards
/// and the canvas counts it downwards, so a change to a seat or exhaust has to suit both. The mood
/// names are also part of the names of the face pictures.
/// </summary>
public enum Mood { Calm, Blink, Eager, Scared, Cheer, Sooty }

/// <summary>A rocket or plane. Seat and Exhaust are positions relative to its centre; Forward is its direction of flight.</summary>
internal sealed record Craft(string Name, float Scale, Vector2 Seat, Vector2 Exhaust, Vector2 Forward)
{
    public static readonly Craft Rocket = new("rocket", 1.14f, new(0, 18), new(0, -184), Vector2.UnitY);
    public static readonly Craft Plane = new("plane", 1.04f, new(26, 66), new(-208, -19), Vector2.UnitX);
}

internal static class Crew
{
    public static readonly Color Ink = new(0xFF0C1040);

    private const float PilotScale = 0.86f;

    /// <summary>
    /// The index is the skin, and each entry needs pilot and hull pictures with that number. Static
    /// fields are initialized from top to bottom, so this has to stay above Characters.
    /// </summary>
    public static readonly Color[] Paints = [new(0xFFF5384E), new(0xFFFFBE22), new(0xFF9A4CF5)];

    public static readonly BaseCharacterData[] Characters =
    [
        .. Paints.Select(static (_, skin) => new BaseCharacterData(skin)
        {
            Template = () => KestivaCharacter.Build(skin),
            FinishTemplate = () => CrashResultMenuIcon.Won(skin),
            ButtonIcon = Portrait(skin),
            ProgressIcon = Portrait(skin),
        }),
    ];

    /// <summary>
    /// Face uses the mood's number as an index here, so the values of Mood must run from 0 without
    /// gaps. Mood.Calm becomes "Crash/face-calm".
    /// </summary>
    private static readonly string[] s_faces = [.. Enum.GetNames<Mood>().Select(static mood => "Crash/face-" + mood.ToLowerInvariant())];

    public static Picture Art(string name) => Picture.Named("Crash/" + name);

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Art(name), scale, name);

    public static Picture Face(Mood mood) => Picture.Named(s_faces[(int)mood]);

    /// <summary>The configuration can put all pilots into planes or rockets, instead of their own craft.</summary>
    public static Craft CraftOf(int skin) => RemoteConfigManager.GetConfig(RemoteConfigKeys.RocketFlightType, 0) switch
    {
        0 => Craft.Plane,
        1 => Craft.Rocket,
        _ => skin == 1 ? Craft.Plane : Craft.Rocket,
    };

    public static SceneObject Assemble(Craft craft, int skin, Mood mood)
    {
        SceneObject flame = Part("flame", craft == Craft.Rocket ? 0.9f : 0.62f).Named("Jet");
        // With the pivot at its top edge, the flame stays attached to the exhaust when it turns to
        // point left behind a plane.
        flame.Pivot = new Vector2(0.5f, 1);
        flame.Rotation = craft == Craft.Rocket ? 0 : -90;
        // Later parts cover earlier ones, so the hull hides the lower part of the pilot. Tint
        // depends on two names set here: the craft's name for the mask and "Hull" for the child.
        return new SceneObject(craft.Name) { Scale = new Vector2(craft.Scale) }.With(
            flame.At(craft.Exhaust.X, craft.Exhaust.Y),
            craft == Craft.Rocket ? Part("cabin").At(0, 14) : null,
            Pilot(skin, mood).At(craft.Seat.X, craft.Seat.Y),
            Part($"{craft.Name}-{skin}").Named("Hull"));
    }

    /// <summary>Adds an overlay whose colour tints the white areas of a craft's hull.</summary>
    public static Image Tint(SceneObject assembled, float strength) =>
        ColorUtils.CreateMaskTintMaterial(Art(assembled.Name + "-mask"), excludeMaskTexture: null, strength, assembled.Child("Hull")!.Require<Image>());

    public static SceneObject Parachute(int skin) => Part("chute").With(Pilot(skin, Mood.Sooty).At(0, -48));

    /// <summary>Paints a flying craft, centred on the origin.</summary>
    public static void Paint(SKCanvas canvas, Craft craft, int skin)
    {
        // Doesn't apply craft.Scale, unlike Assemble, so callers set the size on the canvas.
        canvas.Save();
        canvas.Translate(craft.Exhaust.X, -craft.Exhaust.Y);
        canvas.RotateDegrees(craft == Craft.Rocket ? 0 : 90);
        canvas.DrawStanding(Art("flame"), 0, 220, 0.8f);
        canvas.Restore();
        if (craft == Craft.Rocket)
            canvas.DrawStanding(Art("cabin"), 0, 56);
        // DrawStanding takes the foot of a picture and Seat uses upward y, so the seat is negated
        // and lowered by 80 * 0.86 = 68.8. This gives y 50.8 in the rocket and 2.8 in the plane.
        PaintPilot(canvas, skin, Mood.Eager, craft.Seat.X, 80 * PilotScale - craft.Seat.Y, PilotScale);
        Picture hull = Art($"{craft.Name}-{skin}");
        // Standing the hull half its height below the origin centres it there.
        canvas.DrawStanding(hull, 0, hull.Size.Y / 2);
    }

    private static SceneObject Pilot(int skin, Mood mood) =>
        Part($"pilot-{skin}", PilotScale).Named("Pilot").With(Make.Drawing(Face(mood), PilotScale, "Face"));

    private static void PaintPilot(SKCanvas canvas, int skin, Mood mood, float x, float y, float scale)
    {
        canvas.DrawStanding(Art($"pilot-{skin}"), x, y, scale);
        canvas.DrawStanding(Face(mood), x, y, scale);
    }

    // Portrait of a pilot in front of their rocket or plane, for buttons.
    private static Picture Portrait(int skin) => Picture.From(200, 200, (canvas, width, height) =>
    {
        Craft craft = CraftOf(skin);
        // Lets the numbers below assume 200 by 200, whatever size is painted.
        canvas.Scale(width / 200, height / 200);
        canvas.Save();
        canvas.Translate(craft == Craft.Rocket ? 126 : 108, craft == Craft.Rocket ? 84 : 62);
        canvas.RotateDegrees(craft == Craft.Rocket ? 28 : -14);
        canvas.Scale(0.37f);
        Paint(canvas, craft, skin);
        // Ends the craft's tilt and scale, so the pilot in front stands upright.
        canvas.Restore();
        PaintPilot(canvas, skin, Mood.Calm, 72, 204, 0.9f);
    }, $"crash-pilot-{skin}");
}
