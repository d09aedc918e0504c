// Pictures of the store, which looks like a market stall with wooden shelves.
namespace Orvel.Meta.Store;

internal static class StoreArt
{
    public static readonly SurfaceLook Plank = new() { Top = new(0xFFE9A45A), Bottom = new(0xFFB96C2E), Radius = 0, Depth = 8, Base = new(0xFF6B3413) };

    private static readonly SurfaceLook s_frame = new()
    {
        Top = new(0xFFC97C3A),
        Bottom = new(0xFF9A5322),
        Radius = 36,
        Rim = new(0xFF5A2A0E),
        RimWidth = 7,
        RimInset = 0,
    };

    private static readonly SurfaceLook s_counter = Plank with
    {
        Radius = 22,
        Depth = 12,
        Rim = new(0xFF5A2A0E),
        RimWidth = 5,
        RimInset = 0,
    };

    /// <summary>Builds the market stall around the products.</summary>
    /// <param name="goods">The shelves with the products, 960 x 1200.</param>
    public static SceneObject Stall(SceneObject goods) => new SceneObject("Stall") { Size = new Vector2(1080, 1920) }.With(
        Make.Large("Store/hoard").Top(150),
        Dragon.Build(wearsShades: false, 0.95f).Top(0, 60),
        Board(s_frame, 1032, 1330, "Frame").Top(420),
        Board(new SurfaceLook { Top = new(0xFF140A40), Bottom = new(0xFF35208A), Radius = 8 }, 964, 1240, "Wall").Top(440),
        // Treasure that is visible wherever the lowest shelf has no products.
        Make.Large("Store/hoard", 0.76f).Top(1524),
        goods.Top(476),
        Make.Large("Store/awning").Top(306),
        Make.Large("Store/sign").Top(268).With(Make.Text(Text("STORE.TITLE"), 104, new(0xFFFFE680), weight: 800, outline: 7).Named("Title").At(0, 0)),
        Make.Box(s_counter, 1064, 84, "Counter").Top(1672).With(Note(Look.Brown).At(0, 0)),
        Make.Sparkles(960, 200, 5).Top(140));

    // Drawing such a large board takes longer than a frame, so render it in the background.
    private static SceneObject Board(SurfaceLook look, float width, float height, string name) =>
        new(name) { Size = new Vector2(width, height), Components = { new Surface(look) { RendersInBackground = true } } };

    public static SceneObject Note(Color color) => Make.Text(Text("STORE.NOTE"), 36, color).Named("Note");

    /// <summary>Picture for the offer to remove ads: the dragon on a beach.</summary>
    public static SceneObject Holiday() => Make.Large("Store/beach").With(
        Dragon.Build(wearsShades: true, 0.92f).At(-90, -14), Make.Icon("no-ads", 230).At(270, 40), Make.Sparkles(760, 300, 4));
}
