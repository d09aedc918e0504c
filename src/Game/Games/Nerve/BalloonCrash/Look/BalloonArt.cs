// Drawings of Balloon Crash, and the balloon as shown in popups and on the poster.
namespace Orvel.Games.Nerve.BalloonCrash;

/// <summary>
/// PaintBalloon draws the still balloons for the icon, the win popup and the poster;
/// BalloonCrashCharacter builds the live one from the same art.
/// </summary>
internal static class BalloonArt
{
    /// <summary>Distance of the face's centre above the balloon's centre.</summary>
    public const float FaceY = 10;

    public static readonly Color Ink = new(0xFF43203F);
    /// <summary>
    /// Tint of the still balloons only. The live one gets its colour through SetCharacterColor.
    /// </summary>
    public static readonly Color Pink = new(0xFFFF8CC8);

    /// <summary>A dotted and a striped balloon.</summary>
    public static readonly BaseCharacterData[] Characters =
    [
        .. Enumerable.Range(0, 2).Select(static pattern => new BaseCharacterData(pattern)
        {
            Template = () => BalloonCrashCharacter.Build(pattern),
            FinishTemplate = () => WonView(pattern),
            ProgressIcon = Picture.From(76, 84, (canvas, width, height) =>
                PaintBalloon(canvas, pattern, "face-calm", width / 2, height, width / 380), $"balloon-icon-{pattern}"),
        }),
    ];

    public static readonly Func<SceneObject> LostView = static () =>
    {
        SceneObject eweWithUmbrella = new SceneObject("Sway").With(
            Part("umbrella", 1.2f).At(60, 0),
            Part("ewe-body", 1.2f).At(-44, -150),
            Part("ewe-arm").At(24, -122),
            Part("ewe-shocked", 1.2f).At(-52, -78));
        return new SceneObject("Lost").With(eweWithUmbrella.Swinging(new(0.5f), 4, 1.1f));
    };

    public static Picture Poster { get; } = Picture.From(800, 1000, static (canvas, width, height) =>
    {
        // Everything below uses an 800 by 1000 grid, whatever size the picture is drawn at.
        canvas.Scale(width / 800, height / 1000);
        canvas.ClipRect(new SKRect(0, 0, 800, 1000));
        Landscape.Sky(canvas, 800, 700, [0, 0.6f, 0.85f], new(0xFF14A0AC), new(0xFFA8F2D4), new(0xFFFFF8B0));
        canvas.DrawStanding(Art("cloud"), 90, 250, 0.8f);
        canvas.DrawStanding(Art("cloud"), 730, 470, 0.7f);
        canvas.DrawStanding(Art("far-1"), 90, 500);
        canvas.Save();
        // The fields paint from their own top left corner, so they're moved down to cover 500 to
        // 1100; the clip cuts them off at 1000.
        canvas.Translate(0, 500);
        Patchwork.Paint(canvas, 800, 600);
        canvas.Restore();
        canvas.DrawStanding(Art("rigging"), 400, 770);
        PaintBalloon(canvas, 0, "face-calm", 400, 600, 1.34f);
        canvas.DrawStanding(Art("ewe-body"), 380, 810);
        canvas.DrawStanding(Art("ewe-glad"), 378, 750);
        // The basket comes last, so it covers whatever part of the ewe reaches into it.
        canvas.DrawStanding(Art("basket"), 400, 874);
    }, "balloon-poster");

    public static Picture Art(string name) => Picture.Named("BalloonCrash/" + name);

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Art(name), scale, name);

    private static SceneObject WonView(int pattern)
    {
        // The pattern is part of the name, so the two balloons don't share one picture name.
        Picture balloon = Picture.From(380, 420, (canvas, width, height) =>
            PaintBalloon(canvas, pattern, "face-glad", width / 2, height, width / 380), $"balloon-won-{pattern}");
        return new SceneObject("Won").With(
            Make.Drawing(balloon, 0.7f).Swinging(new(0.5f, 0), 5, 0.9f).At(80, -170),
            Part("ewe-body", 1.2f).At(-140, -160),
            Part("ewe-glad", 1.2f).At(-142, -84));
    }

    /// <summary>
    /// Takes the bottom centre of the balloon as x and y. The face sits 120 units higher, times the
    /// scale: on the poster, at 600 - 120 * 1.34 = 439.
    /// </summary>
    private static void PaintBalloon(SKCanvas canvas, int pattern, string face, float x, float y, float scale)
    {
        // Modulate multiplies the rubber's colours by pink, which keeps its shading. The tint
        // belongs to a layer that is closed before the gloss and face are drawn, so these keep
        // their own colours.
        using var tint = SKColorFilter.CreateBlendMode(Pink, SKBlendMode.Modulate);
        using var layer = new SKPaint { ColorFilter = tint };
        canvas.SaveLayer(layer);
        canvas.DrawStanding(Art("rubber"), x, y, scale);
        canvas.Restore();
        canvas.DrawStanding(Art($"gloss-{pattern}"), x, y, scale);
        canvas.DrawStanding(Art(face), x, y - (110 + FaceY) * scale, scale);
    }
}
