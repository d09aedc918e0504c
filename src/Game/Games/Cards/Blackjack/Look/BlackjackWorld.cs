// The background of the Blackjack table: a roof terrace in front of the selected city.
using Orvel.Games.Common.Guests;
using Orvel.Meta.Cities;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Cards.Blackjack;

/// <param name="city">The city's mirrored copies left and right, then the city itself.</param>
internal sealed class BlackjackWorld(SceneObject horizon, Image[] city, SceneObject terrace) : Component
{
    private const float CityAspect = 4.6f;
    private const float Overlap = 4;

    /// <summary>Position of the waterline in the city's picture, as a fraction of its height from the top.</summary>
    private const float Shore = 0.76f;

    /// <summary>Height of the waterline above the table's far edge.</summary>
    private const float ShoreOverTable = 96;

    /// <summary>The landmark's offset right of centre, divided by the picture's height, which also determines its width.</summary>
    private const float LandmarkAside = 0.33f;

    /// <summary>X position of the city's landmark on the screen, in the gap beside the dealer.</summary>
    private const float LandmarkX = 195;

    /// <summary>Distance from the table's far edge up to the terrace picture's top.</summary>
    private const float Above = 440;

    /// <summary>Distance from the terrace picture's top down to the terrace floor.</summary>
    private const float Floor = Above + 96;

    private const float WallHeight = 80;

    private static readonly Picture s_terrace = Picture.From(1080, 1920, PaintTerrace, "blackjack-terrace");

    private Picture? _mirrored;

    public static SceneObject Build(SceneObject horizon)
    {
        var image = new Image(CityPictures.DefaultBackground) { KeepAspect = false };
        SceneObject middle = Panorama("City", image)
            .With(new SwapImage(image, SwapImageAssetType.Background) { ResetToDefaultOnFail = true });
        SceneObject[] city = [Panorama("Left", new(null) { KeepAspect = false }), Panorama("Right", new(null) { KeepAspect = false }), middle];
        var terrace = new SceneObject("Terrace") { Pivot = new Vector2(0.5f, 1), Components = { new Image(s_terrace) { KeepAspect = false } } }
            .With(Guest.Beside(static () => Saxophonist.Build().Pin(0.5f, 1, -1150, -Floor - 980), 1420));
        var world = new BlackjackWorld(horizon, [.. city.Select(static panorama => panorama.Require<Image>())], terrace);
        return new SceneObject("Roof") { Components = { world } }.With(city).With(terrace);

        static SceneObject Panorama(string name, Image picture) =>
            new(name) { Pivot = new Vector2(0.5f, 1 - Shore), Components = { picture } };
    }

    public static void PaintTerrace(SKCanvas canvas, float width, float height)
    {
        float middle = width / 2;
        canvas.Save();
        // A low wall, painted as a colour gradient, hides the gap between the city's water and the terrace floor.
        canvas.Translate(0, Floor - WallHeight);
        Landscape.Sky(canvas, width, WallHeight + 2, [0, 1], new(0xFF3A1A4E), new(0xFF5A2044));
        canvas.Translate(0, WallHeight);
        PaintFloor(canvas, width, height - Floor);
        canvas.Restore();
        for (float x = middle % 240 - 240; x < width + 240; x += 240)
            canvas.DrawStanding("balustrade", x, Floor + 12);
        foreach (int side in (int[])[-1, 1])
        {
            for (float x = 840; x < middle + 720; x += 720)
            {
                Landscape.Bulbs(canvas, (middle + side * x, Floor - 400), (middle + side * (x + 720), Floor - 400), new(0xFFFFD98A), 9);
                Landscape.Glow(canvas, middle + side * x, Floor - 420, 110, new(0x99FFC85A));
                canvas.DrawStanding("lamp", middle + side * x, Floor + 30);
            }
            canvas.DrawStanding("palm", middle + side * 1090, Floor + 260, side * 1.25f);
            canvas.DrawStanding("sofa", middle + side * 1640, Floor + 380, 1.35f);
            canvas.DrawStanding("palm", middle + side * 1700, Floor + 1120, -side * 1.9f);
        }
        // There are no drinks on the left, because the saxophonist stands there.
        canvas.DrawStanding("drinks", middle + 1130, Floor + 900, 1.5f);
    }

    protected override void OnLateUpdate()
    {
        float edge = MathF.Round(Object.ToLocal(horizon.WorldPosition).Y);
        float shore = edge + ShoreOverTable;
        // Round the height up, or the large pictures would be redrawn in every frame while the layout moves the table.
        float height = RoundUp((Object.Height / 2 - shore) / Shore);
        float width = MathF.Round(CityAspect * height);
        if (city[^1].Picture is { } shown && shown != _mirrored)
            city[0].Picture = city[1].Picture = Mirror(_mirrored = shown);
        // Fill a wide window with mirrored copies: enlarging the city would hide its landmark.
        for (int i = 0; i < city.Length; i++)
        {
            float x = MathF.Round(LandmarkX - LandmarkAside * height) + (width - Overlap) * (i switch { 0 => -1, 1 => 1, _ => 0 });
            city[i].Object.Size = new Vector2(width, height);
            city[i].Object.Position = new Vector2(x, shore);
            city[i].Object.Active = Math.Abs(x) - width / 2 < Object.Width / 2;
        }
        terrace.Size = new Vector2(Object.Width, RoundUp(edge + Above + Object.Height / 2));
        terrace.Position = new Vector2(0, edge + Above);

        static float RoundUp(float length) => 80 * MathF.Ceiling(length / 80);
    }

    // Paints a mirrored copy once, because flipping the picture while drawing would resample it every frame.
    private static Picture Mirror(Picture picture) => Picture.From(picture.Size.X, picture.Size.Y, (canvas, width, height) =>
    {
        canvas.Save();
        canvas.Scale(-1, 1, width / 2, 0);
        picture.Paint(canvas, width, height);
        canvas.Restore();
    }, picture.Name + " mirrored");

    private static void PaintFloor(SKCanvas canvas, float width, float height)
    {
        const float BoardWidth = 96, Depth = 900;
        Landscape.Sky(canvas, width, height, [0, 0.35f, 1], new(0xFF7C3A50), new(0xFF562440), new(0xFF260E28));
        for (int board = -(int)(width / BoardWidth / 2) - 1; board * BoardWidth < width / 2; board++)
        {
            float tone = Math.Abs(board * 0.618034f % 1);
            canvas.Polygon(new Color(0xFFFFB070).Fade(0.02f + 0.13f * tone), At(board, 0), At(board + 1, 0), At(board + 1, height), At(board, height));
            Color gap = new(0x661A0618);
            canvas.Polygon(gap, At(board, 0), At(board + 0.05f, 0), At(board + 0.05f, height), At(board, height));
            for (float y = 30 + 260 * tone; y < height; y += 240 + 0.5f * y)
                canvas.Polygon(gap, At(board, y), At(board + 1, y), At(board + 1, y + 4 + y / 200), At(board, y + 4 + y / 200));
        }

        (float X, float Y) At(float board, float y) => (width / 2 + board * BoardWidth * (1 + y / Depth), y);
    }
}
