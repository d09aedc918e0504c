// The board of Ice Fishing: the fisher, the fish and the multiplier.
using Orvel.Ui;
using Orvel.Ui.Effects;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Nerve.IceFishing;

/// <summary>Fisher, line and fish share one origin: the ice's front edge at water level.</summary>
internal static class FishingSpot
{
    public static readonly Color Ink = new(0xFF08203C);
    /// <summary>
    /// Where Land ends the fish's last jump. Build places the tub's picture relative to it, so both
    /// move together.
    /// </summary>
    public static readonly Vector2 Tub = new(438, 110);

    private const float EdgeY = -76, NumberX = 30, NumberY = 424, StampX = 80, RunningScale = 1.05f;

    private static readonly Picture s_lamplight = Art.Light("ice-lamplight", [0, 0.3f, 1], new(0xB0FFE08A), new(0x50FFC860), new(0x00FFC860));

    public static SceneObject Build()
    {
        SceneObject caught = Make.Text("", 170, weight: 800, outline: 9, outlineColor: Ink).Named("CaughtNumber").Out(out Label caughtText);
        caught.Active = false;
        // The controller takes the label for the caught number, so that label has to exist before
        // the number is built.
        SceneObject number = ClimbingNumber.Build(Ink, "ICE_FISHING.GOT_AWAY", (digits, stamp) => new IceFishingMultiplierController(caughtText)
        {
            Text = digits,
            CrashMark = stamp.At(StampX, stamp.Position.Y),
        }).Out(out IceFishingMultiplierController multiplier);

        // Built in order of need: the fish needs the fisher, and the line needs fisher, fish and
        // hole. The objects are put into the scene further down, in a different order.
        SceneObject opening = IceHole.Build().Out(out IceHole hole);
        SceneObject figure = FisherCharacter.Build().Out(out FisherCharacter fisher);
        SceneObject swimmer = Fish.Build(fisher).Out(out Fish fish);
        SceneObject idle = new SceneObject("IdlePlace").At(0, EdgeY);
        // Has the same position as the idle place but 1.05 times its scale. The panel's RectStater
        // takes the two as its states, with half a second for the change.
        SceneObject running = new SceneObject("RunningPlace") { Scale = new Vector2(RunningScale) }.At(0, EdgeY);
        // Listed from back to front. The line comes after the fisher and the tub, the fish after
        // the line, and the spray last so that drops fall in front of the fish.
        SceneObject panel = new SceneObject("Spot").At(0, EdgeY).With(new RectStater { States = [idle, running], AnimationDuration = 0.5f }).With(
            opening,
            Make.Drawing(s_lamplight, 3.4f).At(-452, 80),
            Part("lantern", 0.85f).At(-452, 76),
            figure,
            Part("tub", 0.85f).At(Tub.X, Tub.Y - 30),
            FishingLine.Build(fisher, fish, hole).Out(out FishingLine line),
            swimmer,
            hole.Spray);

        return new SceneObject("Board") { Size = new Vector2(1080, 1060), Components = { new FreeCorners { Size = new Vector2(180, 400) } } }
            .With(
                new SceneObject(WinShow.LightPlace),
                idle,
                running,
                FishingSigns.Build(multiplier).At(NumberX, NumberY),
                panel,
                new SceneObject("Numbers").At(NumberX, NumberY).With(number, caught))
            .With(new FishingMachine
            {
                MultiplierController = multiplier,
                Phases = number.Require<PlanePhaseController>(),
                Character = fisher, Fish = fish, Line = line, Hole = hole,
                ResetDelay = 1.25f,
            });
    }

    public static Picture Drawn(string name) => Picture.Named("IceFishing/" + name);

    /// <summary>
    /// The object takes the picture's name, so a renamed picture also renames its object.
    /// </summary>
    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Drawn(name), scale, name);

    /// <summary>
    /// Positive degrees turn counterclockwise, as Y points up: (1, 0) turned by 90 becomes (0, 1).
    /// </summary>
    public static Vector2 Turned(this Vector2 point, float degrees) => Vector2.Transform(point, Matrix3x2.CreateRotation(float.DegreesToRadians(degrees)));
}

/// <summary>The hole in the ice, with its origin at water level.</summary>
public sealed class IceHole : Component
{
    /// <summary>
    /// Shared with the line and the fish, whose paths are measured from it, so they follow when the
    /// hole is moved.
    /// </summary>
    public const float X = 100;

    private static readonly Picture s_beam = Picture.From(640, 460, static (canvas, width, height) =>
    {
        using SKShader light = SKShader.CreateLinearGradient(default, new SKPoint(0, height), [new(0x30A8F8FF), new(0x00A8F8FF)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = light };
        // Lays three nested beams over each other, so the light is strongest in the middle. At a
        // width of 640, the widest runs from 200 across to 640, the narrowest from 70 to 224. The
        // gradient fades them out with depth.
        foreach (float share in (float[])[1, 0.7f, 0.35f])
        {
            canvas.DrawPolygon(paint,
                (width / 2 - 100 * share, 0), (width / 2 + 100 * share, 0),
                (width / 2 * (1 + share), height), (width / 2 * (1 - share), height));
        }
    }, "ice-beam");

    private readonly SceneObject _shaft = new SceneObject("Shaft").With(FishingSpot.Part("shaft").At(0, -50), Make.Drawing(s_beam).At(0, -232));
    private readonly Burst _splash = Drops(30, (420, 1050), (16, 40)), _drip = Drops(4, (220, 440), (10, 20));

    /// <summary>
    /// Spray adds X itself because it isn't a child of the hole's object, which has that offset
    /// already.
    /// </summary>
    private IceHole() =>
        Spray = new SceneObject("Spray").At(X, 6).With(new SceneObject("Splash").With(_splash), new SceneObject("Drip").With(_drip));

    /// <summary>Water splashes, kept outside the hole's object because they are in front of the fish.</summary>
    public SceneObject Spray { get; }

    public static SceneObject Build()
    {
        var hole = new IceHole();
        return new SceneObject("Hole").At(X, 0).With(hole).With(FishingSpot.Part("hole").At(0, 30), hole._shaft);
    }

    public void Splash() => _splash.Play();

    public void Drip() => _drip.Play();

    // Keep the hole's depth when the scene is enlarged, because the ice behind it isn't.
    protected override void OnLateUpdate()
    {
        // Measures how tall one local unit is in the world, parents included. At a scale of 1.05
        // the shaft gets 1/1.05, about 0.95, which cancels the enlargement in height but not in
        // width. The lower bound of 0.1 prevents a division by zero while the scene is scaled to
        // nothing.
        float worldScale = Object.ToWorld(Vector2.UnitY).Y - Object.WorldPosition.Y;
        _shaft.Scale = new Vector2(1, 1 / Math.Max(0.1f, worldScale));
    }

    /// <summary>
    /// Shared recipe for splash and drip, which differ in count, speed and size. Gravity is
    /// negative to pull the drops back down, whereas the fish's bubbles have a positive one and
    /// rise.
    /// </summary>
    private static Burst Drops(int count, (float, float) speed, (float, float) size) => new()
    {
        Picture = FishingSpot.Drawn("drop"),
        Colors = [SKColors.White],
        Count = count,
        Speed = speed,
        Size = size,
        Spread = 32,
        Gravity = -2200,
        Life = (0.35f, 0.7f),
        Area = new Vector2(50, 0),
    };
}
