// A roof terrace with the chosen city behind it. Both lie by the table's far edge, wherever the screen puts the table.
using Orvel.Meta.Cities;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Cards.Blackjack;

internal sealed class BlackjackWorld(SceneObject horizon, SceneObject city, SceneObject terrace) : Component
{
    private const float CityAspect = 4.6f, Shore = 0.76f, ShoreOverTable = 96;

    /// <summary>The landmark stands so many of its picture's heights right of the middle, and is moved into the gap beside the dealer.</summary>
    private const float LandmarkAside = 0.33f, Gap = 195;

    /// <summary>How far the terrace's picture begins above the table's edge, and where its floor does.</summary>
    private const float Above = 440, Floor = Above + 96;

    private static readonly Picture s_terrace = Picture.From(1080, 1920, PaintTerrace, "blackjack-terrace");

    public static SceneObject Build(SceneObject horizon)
    {
        var image = new Image(CityPictures.DefaultBackground) { KeepAspect = false };
        var city = new SceneObject("City") { Pivot = new Vector2(0.5f, 1 - Shore), Components = { image, new SwapImage(image, SwapImageAssetType.Background) { ResetToDefaultOnFail = true } } };
        var terrace = new SceneObject("Terrace") { Pivot = new Vector2(0.5f, 1), Components = { new Image(s_terrace) { KeepAspect = false } } };
        return new SceneObject("Roof") { Components = { new BlackjackWorld(horizon, city, terrace) } }.With(city, terrace);
    }

    public static void PaintTerrace(SKCanvas canvas, float width, float height)
    {
        float middle = width / 2;
        canvas.Save();
        canvas.Translate(0, Floor);
        PaintFloor(canvas, width, height - Floor);
        canvas.Restore();
        for (float x = middle % 240 - 240; x < width + 240; x += 240)
            canvas.Stand("balustrade", x, Floor + 12);
        foreach (int side in (int[])[-1, 1])
        {
            for (float x = 840; x < middle + 720; x += 720)
            {
                Landscape.Bulbs(canvas, (middle + side * x, Floor - 400), (middle + side * (x + 720), Floor - 400), new(0xFFFFD98A), 9);
                Landscape.Glow(canvas, middle + side * x, Floor - 420, 110, new(0x99FFC85A));
                canvas.Stand("lamp", middle + side * x, Floor + 30);
            }
            canvas.Stand("palm", middle + side * 1090, Floor + 260, side * 1.25f);
            canvas.Stand("drinks", middle + side * 1130, Floor + 900, side * 1.5f);
            canvas.Stand("sofa", middle + side * 1640, Floor + 380, 1.35f);
            canvas.Stand("palm", middle + side * 1700, Floor + 1120, -side * 1.9f);
        }
    }

    // The sizes go in steps, so that the pictures aren't painted anew while the table glides.
    protected override void OnLateUpdate()
    {
        float edge = MathF.Round(Object.ToLocal(horizon.WorldPosition).Y), shore = edge + ShoreOverTable;
        float height = Step(Math.Max((Object.Height / 2 - shore) / Shore, (Object.Width - 2 * Gap) / (CityAspect - 2 * LandmarkAside)));
        (city.Size, city.Position) = (new Vector2(CityAspect * height, height), new Vector2(MathF.Round(Gap - LandmarkAside * height), shore));
        (terrace.Size, terrace.Position) = (new Vector2(Object.Width, Step(edge + Above + Object.Height / 2)), new Vector2(0, edge + Above));

        static float Step(float length) => 80 * MathF.Ceiling(length / 80);
    }

    private static void PaintFloor(SKCanvas canvas, float width, float height)
    {
        const float Tile = 150, Depth = 900;
        Landscape.Sky(canvas, width, height, [0, 0.35f, 1], new(0xFF6A2448), new(0xFF4A1638), new(0xFF220A24));
        using var paint = new SKPaint { IsAntialias = true, Color = new(0x1CFFB070) };
        // A chequered floor that runs towards the viewer.
        (int row, float far, float middle) = (0, 0, width / 2);
        for (float near = 46; far < height; row++, (far, near) = (near, near + (near - far) * 1.2f))
        {
            (float back, float front) = (Tile * (1 + far / Depth), Tile * (1 + near / Depth));
            for (int column = -2 * (int)(middle / Tile / 2 + 1) + row % 2; column * back < middle; column += 2)
                canvas.DrawPolygon(paint, (middle + column * back, far), (middle + (column + 1) * back, far), (middle + (column + 1) * front, near), (middle + column * front, near));
        }
    }
}
