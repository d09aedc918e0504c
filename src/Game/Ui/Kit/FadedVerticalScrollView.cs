// Fades a list into the panel's colour at an edge where more rows are hidden.
namespace Orvel.Ui.Kit;

public sealed class FadedVerticalScrollView(ScrollView view) : Component
{
    private const float Height = 56;

    /// <summary>Fraction of the scroll range after which the top fade appears.</summary>
    public float TopFadeOffset { get; init; } = 0.01f;

    /// <summary>The bottom fade disappears at twice this fraction from the end of the scroll range.</summary>
    public float BottomFadeOffset { get; init; } = 0.01f;

    public SceneObject FadeTop { get; } = BuildFade(1, Look.Panel.Top);
    public SceneObject FadeBottom { get; } = BuildFade(0, Look.Panel.Bottom);

    /// <summary>Sets the colour to fade into, for a list that isn't on a panel.</summary>
    public void SetShade(Color shade)
    {
        FadeTop.Require<Surface>().Look = FadeLook(1, shade);
        FadeBottom.Require<Surface>().Look = FadeLook(0, shade);
    }

    // Draws the fades over the rows, but behind anything pinned to the list's edges, which mustn't fade.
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
        float scrollRange = view.Content.Height - Object.Height;
        Show(FadeTop, (1 - TopFadeOffset - position.Y) * scrollRange);
        Show(FadeBottom, (position.Y - 2 * BottomFadeOffset) * scrollRange);

        void Show(SceneObject fade, float hiddenHeight)
        {
            fade.Active = scrollRange > 0 && hiddenHeight > 0;
            fade.Alpha = Math.Clamp(hiddenHeight / Height, 0, 1);
        }
    }

    private static SceneObject BuildFade(float y, Color shade) => new("Fade")
    {
        AnchorMin = new Vector2(0, y),
        AnchorMax = new Vector2(1, y),
        Pivot = new Vector2(0.5f, y),
        Size = new Vector2(0, Height),
        Components = { new Surface(FadeLook(y, shade)) },
    };

    private static SurfaceLook FadeLook(float y, Color shade)
    {
        bool isTop = y == 1;
        return new SurfaceLook
        {
            Top = shade.WithAlpha((byte)(isTop ? 240 : 0)),
            Bottom = shade.WithAlpha((byte)(isTop ? 0 : 240)),
            Radius = 0,
        };
    }
}
