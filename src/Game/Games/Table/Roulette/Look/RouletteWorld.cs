// The background of Roulette: an evening salon with arched windows, chandeliers, palms and a marble floor.
using Orvel.Games.Common.Guests;
using static Orvel.Games.Table.Roulette.RouletteArt;

namespace Orvel.Games.Table.Roulette;

internal static class RouletteWorld
{
    /// <summary>Top edge of the floor, as a fraction of the game window's height from the bottom.</summary>
    private const float FloorLine = 0.56f;

    // Width of one section of the wall: a window between two pillars.
    private const float Bay = 540;

    private static readonly Picture s_salon = Picture.From(
        Units.CanvasWidth,
        Units.CanvasHeight,
        static (canvas, width, height) => Paint(canvas, width, height, (1 - FloorLine) * height),
        "roulette-salon");

    public static SceneObject Build() => new SceneObject("Salon").With(
        Make.Backdrop(s_salon),
        Chandelier(60, 0.6f),
        Chandelier(-2 * Bay, 1.25f),
        Chandelier(2 * Bay, 1.25f),
        Guest.Beside(static () => Gentleman.Build().Pin(0.5f, FloorLine, 1230, -780), 1510));

    /// <param name="floor">Y of the floor's far edge, measured from the top.</param>
    public static void Paint(SKCanvas canvas, float width, float height, float floor)
    {
        Landscape.Sky(canvas, width, height, [0, floor / height, floor / height, 1], new(0xFF3A120C), new(0xFF5E2012), new(0xFFB8814A), new(0xFF6A3A20));
        canvas.Save();
        canvas.Translate(width / 2, floor);
        PaintFloor(canvas, width / 2, height - floor);
        int bays = (int)(width / Bay / 2) + 1;
        for (int i = -bays; i <= bays; i++)
            canvas.DrawStanding(Drawing(Math.Abs(i) % 3 == 0 && i != 0 ? "bay-picture" : "bay-window"), i * Bay, 0);
        for (int i = -bays; i < bays; i++)
            canvas.DrawStanding(Drawing("pillar"), (i + 0.5f) * Bay, 14);
        if (width > Units.CanvasWidth + 100)
            PaintFurniture(canvas);
        // Dim the room except for its lamps, so that the table stands out.
        canvas.DrawColor(new Color(0x4A200818), SKBlendMode.SrcATop);
        for (int i = -bays; i < bays; i++)
            Landscape.Glow(canvas, (i + 0.5f) * Bay, -330, 90, new(0xB0FFE9A0));
        canvas.Restore();
    }

    private static SceneObject Chandelier(float x, float scale) => new SceneObject("Chandelier").Pin(0.5f, FloorLine, x, 590).With(
        Part("chandelier", scale).At(0, 130 * scale),
        Make.Sparkles(280 * scale, 130 * scale, 3).At(0, -40 * scale));

    // Paints the marble tiles as diamonds in perspective.
    private static void PaintFloor(SKCanvas canvas, float half, float depth)
    {
        const float Tile = 90, Far = 900, Step = 0.034f;
        using var paint = new SKPaint { IsAntialias = true, Color = new(0xB04A160E) };
        for (int row = 0; At(0, row - 1).Y < depth && row < 26; row += 2)
            for (float x = -2 * Tile * MathF.Ceiling(half / Tile / 2); x <= half + Tile; x += 2 * Tile)
                canvas.DrawPolygon(paint, At(x - Tile, row), At(x, row - 1), At(x + Tile, row), At(x, row + 1));
        Color[] shades = [new(0xB0200806), new(0x10200806), new(0x90200806)];
        using SKShader shade = SKShader.CreateLinearGradient(default, new SKPoint(0, depth), shades, [0, 0.2f, 1], SKShaderTileMode.Clamp);
        paint.Color = SKColors.White;
        paint.Shader = shade;
        canvas.DrawRect(-half, 0, 2 * half, depth, paint);

        static (float X, float Y) At(float x, int row) => (x / (1 - Step * row), Far / (1 - Step * row) - Far);
    }

    // Paints the furniture at the sides, which is only visible in wide game windows.
    private static void PaintFurniture(SKCanvas canvas)
    {
        foreach (int side in (int[])[-1, 1])
        {
            canvas.DrawStanding(Drawing("sofa"), side * 2.3f * Bay, 190, side);
            canvas.DrawStanding(Drawing("feathers"), side * 1.55f * Bay, 170, 0.95f * side);
            canvas.DrawStanding(Drawing("palm"), side * 3.4f * Bay, 260, -1.2f * side);
        }
        // Furniture at the front: more on the left, because a guest's armchair needs the room on the right.
        canvas.DrawStanding(Drawing("stool"), -860, 640, -1);
        canvas.DrawStanding(Drawing("stool"), -930, 1020, -1.2f);
        canvas.DrawStanding(Drawing("palm"), -1560, 1060, 1.6f);
        canvas.DrawStanding(Drawing("feathers"), 1790, 1060, 1.45f);
    }
}
