// Builds the frame of a full-screen menu or a popup around its content.
namespace Orvel.Ui;

public static class MenuFrame
{
    /// <summary>A full-screen menu, with the content in a column as wide as the canvas.</summary>
    public static SceneObject Screen(BaseMenu menu, SceneObject backdrop, params SceneObject[] content) => new SceneObject(menu.MenuType.ToString())
    {
        CatchesInput = true,
        Components = { menu },
        Children = { backdrop.Stretch(), Column(content) },
    }.Stretch();

    /// <summary>A popup over the darkened screen.</summary>
    public static SceneObject Popup(BaseMenu menu, params SceneObject[] content) =>
        Popup(menu, PopupAnimation.IgnoreTapsSeconds, PopupAnimation.CloseSeconds, content);

    /// <param name="ignoreTapsSeconds">How long the new popup ignores taps: longer if an accidental one would cost gems.</param>
    /// <param name="closeSeconds">Duration of the closing animation, during which the menu below can't be tapped.</param>
    public static SceneObject Popup(BaseMenu menu, float ignoreTapsSeconds, float closeSeconds, params SceneObject[] content)
    {
        SceneObject shade = new SceneObject("Shade") { Components = { new Shade() } }.Stretch();
        SceneObject column = Column(content);
        PopupAnimation opening = PopupAnimation.Opening(shade, column, ignoreTapsSeconds);
        PopupAnimation closing = PopupAnimation.Closing(shade, column, closeSeconds);
        menu.InAnimation = opening;
        menu.OutAnimation = closing;
        return new SceneObject(menu.MenuType.ToString())
        {
            CatchesInput = true,
            Components = { menu, opening, closing },
            Children = { shade, column },
        }.Stretch();
    }

    /// <summary>A centred column, as wide as the design canvas and as high as the window.</summary>
    public static SceneObject Column(params SceneObject[] content) => new("Column")
    {
        AnchorMin = new Vector2(0.5f, 0),
        AnchorMax = new Vector2(0.5f, 1),
        Size = new Vector2(Units.CanvasWidth, 0),
        Children = { content },
    };
}

/// <summary>Darkens the screen behind a popup.</summary>
public sealed class Shade : Graphic
{
    public Shade() => Color = new Color(0x0A, 0x05, 0x26, 0xC8);

    public override float Overflow => 0;
    protected override bool AppliesOpacity => true;

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        using var paint = new SKPaint { Color = Color.WithAlpha((byte)(Color.Alpha * Opacity)) };
        canvas.DrawRect(0, 0, width, height, paint);
    }
}

internal sealed class PopupAnimation(SceneObject shade, SceneObject panel, float ignoreTapsSeconds = 0) : BaseAnimation
{
    /// <summary>Seconds for which a new popup ignores taps, so that a double click doesn't press its buttons.</summary>
    public const float IgnoreTapsSeconds = 0.2f;

    public const float CloseSeconds = 0.15f;

    private const float SmallScale = 0.8f;

    // Show the shade one frame before the panel, to spread the work of building the popup.
    private const float FirstFrameSeconds = 0.02f;

    private bool IsClosing { get; init; }

    public static PopupAnimation Opening(SceneObject shade, SceneObject panel, float ignoreTapsSeconds = IgnoreTapsSeconds) =>
        new(shade, panel, ignoreTapsSeconds) { Duration = 0.25f };

    public static PopupAnimation Closing(SceneObject shade, SceneObject panel, float seconds = CloseSeconds) =>
        new(shade, panel) { Duration = seconds, IsClosing = true };

    protected override Sequence CreateSequence()
    {
        Tween.Kill(shade);
        Tween.Kill(panel);
        Sounds.Play(IsClosing ? Sounds.Close : Sounds.Open);
        if (IsClosing)
        {
            panel.Interactable = true;
            return new Sequence()
                .Join(shade.FadeTo(0, Duration))
                .Join(panel.FadeTo(0, Duration))
                .Join(panel.ScaleTo(SmallScale, Duration).Ease(Ease.InQuad))
                .Real();
        }
        shade.Alpha = panel.Alpha = 0;
        panel.Scale = new Vector2(SmallScale);
        panel.Interactable = false;
        return new Sequence()
            .Join(shade.FadeTo(1, 0.2f))
            .Join(panel.FadeTo(1, 0.1f).Delay(FirstFrameSeconds))
            .Join(panel.ScaleTo(1, Duration).Ease(Ease.OutBack))
            .Insert(ignoreTapsSeconds, () => panel.Interactable = true)
            .Real();
    }
}
