// The background of the list of games: a lit stage between red curtains.
namespace Orvel.Meta.MoreApps;

internal static class Foyer
{
    private static readonly Picture s_stage = Picture.From(1080, 1920, static (canvas, width, height) =>
    {
        float middle = width / 2, floor = 0.8f * height;
        Landscape.Sky(canvas, width, height, [0, 0.45f, 0.8f], new Color(0xFF1C0D5A), new(0xFF4420A0), new(0xFF8A35B5));
        Landscape.Stars(canvas, width, floor, (int)(width / 14));
        Landscape.Glow(canvas, middle, 0.45f * height, 1000, new(0x99FF7AD1));
        PaintBeams(canvas, middle, floor);
        canvas.Save();
        canvas.Translate(0, floor);
        Landscape.Sky(canvas, width, height - floor, [0, 0.03f, 0.04f, 1], new Color(0xFFB06BE0), new(0xFF8A45C8), new(0xFF3A1D8F), Look.Night);
        canvas.Translate(middle, 0.4f * (height - floor));
        canvas.Scale(1, 0.15f);
        Landscape.Glow(canvas, 0, 0, 900, new(0xB3FFB35C));
        canvas.Restore();
        // Draw curtains only if the window is wide enough for them beside the posters.
        float curtain = Math.Min(560, middle - 900);
        for (int side = 0; side < 2 && curtain > 120; side++)
        {
            PaintCurtain(canvas, curtain, height);
            canvas.Scale(-1, 1, middle, 0);
        }
        PaintValance(canvas, width);
    }, "foyer");

    /// <param name="isRoomy">True to decorate the empty space around the list of games, if it has only one.</param>
    public static SceneObject Build(bool isRoomy) =>
        new SceneObject("Foyer") { Components = { new Image(s_stage) { KeepAspect = false, RendersInBackground = true } } }
            .Stretch()
        .With(isRoomy ? Treasures() : null, Make.Sparkles(0, 0, 18).Stretch(40, 40, 40, 40));

    private static SceneObject Treasures() => new SceneObject("Treasures").Pin(0.5f, 0.2f).With(
        Make.Icon("chest-open", 380).At(-1150, 20),
        Make.Icon("gems-2", 220).At(-890, -40),
        Make.Icon("gift", 200).At(880, -30),
        Make.Icon("gems-4", 380).At(1150, 20));

    private static void PaintBeams(SKCanvas canvas, float middle, float floor)
    {
        using SKShader light = SKShader.CreateLinearGradient(
            new SKPoint(0, floor), default, [new Color(0x59FFD9A0), new(0x00FFD9A0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = light };
        foreach (float side in (float[])[-1, 1])
            foreach ((float foot, float head) in ((float, float)[])[(440, 820), (900, 420), (1250, 1500)])
            {
                float bottomX = middle + side * foot;
                float topX = middle + side * head;
                canvas.DrawPolygon(paint, (bottomX - 24, floor), (topX - 190, 0), (topX + 190, 0), (bottomX + 24, floor));
            }
    }

    // Draped cloth along the top edge, with a golden hem.
    private static void PaintValance(SKCanvas canvas, float width)
    {
        const float Swag = 360;
        foreach ((float down, uint color) in ((float, uint)[])[(126, 0x500A0526), (112, 0xFFF7B52C), (100, 0xFF8F1244), (68, 0xFFB01A50), (34, 0xFF8F1244)])
        {
            for (float x = width / 2 % Swag - Swag; x < width + Swag; x += Swag)
                canvas.Oval(x, down - 130, 0.62f * Swag, 130, new(color));
        }
    }

    private static void PaintCurtain(SKCanvas canvas, float width, float height)
    {
        const int Folds = 5;
        float waist = 0.62f * height;
        using var paint = new SKPaint { IsAntialias = true };
        using var crease = new SKPaint { IsAntialias = true, IsStroke = true, StrokeWidth = 44, Color = new(0x404A0830) };
        for (int fold = Folds; fold > 0; fold--)
        {
            float top = width * fold / Folds, tied = 0.3f * top;
            using var builder = new SKPathBuilder();
            builder.MoveTo(-10, 0);
            builder.LineTo(top, 0);
            builder.CubicTo(top, 0.55f * waist, 0.7f * top, 0.85f * waist, tied, waist);
            builder.CubicTo(0.5f * top, 1.15f * waist, 0.55f * top, 0.85f * height, 0.55f * top, height);
            builder.LineTo(-10, height);
            using SKPath cloth = builder.Detach();
            Color[] colors = fold % 2 == 1
                ? [new(0xFFC81E58), new(0xFFF0446E), new(0xFF7A1040)]
                : [new(0xFF9A1448), new(0xFFC82658), new(0xFF5C0C3C)];
            using (paint.Shader = SKShader.CreateLinearGradient(default, new SKPoint(0, height), colors, SKShaderTileMode.Clamp))
                canvas.DrawPath(cloth, paint);
            canvas.Save();
            canvas.ClipPath(cloth, antialias: true);
            canvas.DrawPath(cloth, crease);
            canvas.Restore();
        }
        canvas.Box(-30, waist - 12, 0.3f * width + 44, 40, Look.Gold.Surface.Base, 20);
        canvas.Box(-30, waist - 20, 0.3f * width + 44, 36, Look.Bright, 18);
    }
}
