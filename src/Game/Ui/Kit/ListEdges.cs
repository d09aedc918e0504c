// A list that goes on beyond an edge sinks into the panel's shade there.
namespace Orvel.Ui.Kit;

/// <summary>
/// Lays a 56 high shade over the top and bottom edges of a scroll view, and each frame sets how
/// strongly each one shows from the length of content hidden past that edge.
/// </summary>
internal sealed class ListEdges(ScrollView view) : Component
{
    private const float Height = 56;

    private readonly SceneObject _upper = Edge(1, Look.Panel.Top), _lower = Edge(0, Look.Panel.Bottom);

    protected override void OnCreated() => Object.With(_upper, _lower);

    protected override void OnLateUpdate()
    {
        // Position 1 is the top. With 400 beyond the view and a position of 0.93, 28 are hidden
        // above, so the upper shade is at half strength. Content that fits makes this negative,
        // and the clamp hides both.
        float beyond = view.Content.Height - Object.Height, at = view.VerticalPosition;
        _upper.Alpha = Math.Clamp((1 - at) * beyond / Height, 0, 1);
        _lower.Alpha = Math.Clamp(at * beyond / Height, 0, 1);
    }

    private static SceneObject Edge(float y, Color shade) => new("Edge")
    {
        AnchorMin = new Vector2(0, y),
        AnchorMax = new Vector2(1, y),
        Pivot = new Vector2(0.5f, y),
        Size = new Vector2(0, Height),
        Components = { new Surface(new SurfaceLook { Top = shade.WithAlpha((byte)(y == 1 ? 240 : 0)), Bottom = shade.WithAlpha((byte)(y == 1 ? 0 : 240)), Radius = 0 }) },
    };
}
