// A list that goes on beyond an edge sinks into the panel's shade there.
namespace Orvel.Ui.Kit;

public sealed class FadedVerticalScrollView(ScrollView view) : Component
{
    private const float Height = 56;

    /// <summary>So near to an end, as a share of the whole way, its shade is gone. The lower one counts twice.</summary>
    public float TopFadeOffset { get; init; } = 0.01f;

    /// <inheritdoc cref="TopFadeOffset"/>
    public float BottomFadeOffset { get; init; } = 0.01f;

    public SceneObject FadeTop { get; } = Edge(1, Look.Panel.Top);
    public SceneObject FadeBottom { get; } = Edge(0, Look.Panel.Bottom);

    /// <summary>For a list that lies on no panel.</summary>
    public void SetShade(Color shade) => (FadeTop.Require<Surface>().Look, FadeBottom.Require<Surface>().Look) = (LookOf(1, shade), LookOf(0, shade));

    // Right over the rows: what is pinned to the list stays clear.
    protected override void OnCreated()
    {
        Object.With(FadeTop, FadeBottom);
        FadeTop.SiblingIndex = FadeBottom.SiblingIndex = 1;
    }

    protected override void OnActivated()
    {
        view.ValueChanged += Refresh;
        Refresh(view.NormalizedPosition);
    }

    protected override void OnDeactivated() => view.ValueChanged -= Refresh;

    private void Refresh(Vector2 position)
    {
        float beyond = view.Content.Height - Object.Height;
        Show(FadeTop, (1 - TopFadeOffset - position.Y) * beyond);
        Show(FadeBottom, (position.Y - 2 * BottomFadeOffset) * beyond);

        void Show(SceneObject fade, float hidden) => (fade.Active, fade.Alpha) = (beyond > 0 && hidden > 0, Math.Clamp(hidden / Height, 0, 1));
    }

    private static SceneObject Edge(float y, Color shade) => new("Edge")
    {
        AnchorMin = new Vector2(0, y),
        AnchorMax = new Vector2(1, y),
        Pivot = new Vector2(0.5f, y),
        Size = new Vector2(0, Height),
        Components = { new Surface(LookOf(y, shade)) },
    };

    private static SurfaceLook LookOf(float y, Color shade) => new() { Top = shade.WithAlpha((byte)(y == 1 ? 240 : 0)), Bottom = shade.WithAlpha((byte)(y == 1 ? 0 : 240)), Radius = 0 };
}
