// The trophy cabinet that holds the medals, with the elephant that keeps it dusted.
namespace Orvel.Services.Achievements;

/// <summary>
/// Build makes this object a component of the panel it returns, and OnUpdate then animates the
/// parts held in the fields. Those parts belong to one panel, so use a new instance for each Build.
/// </summary>
internal sealed class Cabinet : OrvelBehaviour
{
    /// <summary>
    /// Top and Foot bound the space for the content: with margins of 50 at the sides, it is 960
    /// wide and 1790 - 484 - 106 = 1200 high. The width equals that of the shelves in
    /// AchievementsPanel, so change them together.
    /// </summary>
    private const float Width = 1060, Height = 1790, Ledge = 314, Top = 484, Foot = 106;

    private static readonly SurfaceLook s_velvet = new() { Top = new(0xFF3B1466), Bottom = new(0xFF1D0B45), Radius = 8, Shadow = 0.4f };

    private static readonly SurfaceLook s_plinth = new()
    {
        Top = new(0xFFC9552F), Bottom = new(0xFF8A2A18), Base = new(0xFF43100C), Depth = 12, Radius = 20,
        Rim = new(0xFF43100C), RimWidth = 5, RimInset = 0,
        Gloss = Gloss.Strip, GlossAlpha = 0.14f,
    };

    /// <summary>
    /// The pivot at 0.95 lies near one edge of the picture, so the ear swings from there instead of
    /// spinning around its center.
    /// </summary>
    private readonly SceneObject _left = Part("keeper-ear", 0.95f, 0.5f).At(-88, -4);
    private readonly SceneObject _right = Part("keeper-ear", 0.95f, 0.5f).At(88, -4);
    private readonly SceneObject _trunk = Part("keeper-trunk", 0.15f, 0.4f).At(0, -26);
    private readonly SceneObject _lids = Part("keeper-lids");
    private readonly SceneObject _worry = Part("keeper-worry");

    /// <summary>If true, the elephant that dusts the medals stops and looks worried, because they couldn't be loaded.</summary>
    public bool IsWorried { get; set; }

    /// <param name="inside">The medals, or a message while they load, to show inside the trophy cabinet.</param>
    public SceneObject Build(string title, string note, SceneObject inside, Action close)
    {
        // Both ears use the same picture, so the right one is mirrored.
        _right.Scale = new Vector2(-1, 1);
        SceneObject name = Make.Text(title, 88, Look.Bright, weight: 800, outline: 6, outlineColor: new(0xFF083B4D)).Named("Title")
            .Stretch(200, 50, 200, 38).Out(out Label nameText);
        nameText.AutoShrink = true;
        return new SceneObject("Panel") { Size = new Vector2(Width, Height), CatchesInput = true, Components = { this } }.With(
            Make.Box(s_velvet, 0, 0, "Velvet").Stretch(30, Top - 10, 30, Foot - 10),
            inside.Stretch(50, Top, 50, Foot),
            Part("column").Top(Top, -494), Part("column").Top(Top, 494),
            Make.Box(s_plinth, Width, Foot, "Plinth").Bottom(4).With(Make.Text(note, 32, new(0xFFFFE2B8)).At(0, 2)),
            Part("keeper-body").Top(Ledge - 130, -30),
            Cup(0, 0.62f, -452), Cup(1, 0.78f, -336), Cup(2, 1.04f, 308),
            Part("pediment").Top(Ledge - 16).With(name),
            new SceneObject("Keeper").Pin(0.5f, 1, -30, -158).With(_left, _right, Part("keeper-head").With(_lids, _worry), _trunk),
            Make.Sparkles(960, 220, 7).Top(70),
            Make.IconButton("close", Look.Violet, close, 96, 96).Pin(1, 1, -56, -66).Named("Close"));
    }

    protected override void OnUpdate()
    {
        // A worried elephant holds its ears still at 22. Otherwise they sway by up to 6 either
        // way, once in about three seconds.
        _left.Rotation = IsWorried ? 22 : 6 * (float)Math.Sin(Time.Real * 2.1);
        _right.Rotation = -_left.Rotation;
        // The elephant dusts with a few quick strokes, then pauses.
        bool dusts = !IsWorried && Time.Real % 3 < 1;
        // Squaring the sine gives three strokes in the dusting second, all to the same side. The
        // trunk is at 0 when that second begins and ends, so it doesn't jump.
        _trunk.Rotation = dusts ? -9 * (float)Math.Pow(Math.Sin(Time.Real * 3 * Math.PI), 2) : 0;
        _lids.Active = dusts;
        _worry.Active = IsWorried;
    }

    /// <summary>
    /// Subtracting 240 times the scale makes cups of different sizes stand on the same line, at
    /// 318: a scale of 0.62 starts at 169.2 and one of 1.04 at 68.4.
    /// </summary>
    private static SceneObject Cup(int tier, float scale, float x) => Make.Large(MedalCard.CupOf(tier), scale).Top(Ledge + 4 - 240 * scale, x);

    private static SceneObject Part(string name, float pivotX = 0.5f, float pivotY = 0.5f) => Make.Large($"Achievements/{name}", 1, pivotX, pivotY);
}
