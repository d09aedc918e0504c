// The outermost objects of a menu: what fills the window, and the centred column in which its content stands.
namespace Orvel.Ui;

public static class MenuFrame
{
    /// <summary>A menu over the whole window. The backdrop fills it, the content keeps to the column.</summary>
    public static SceneObject Screen(BaseMenu menu, SceneObject backdrop, params SceneObject[] content) => new SceneObject(menu.MenuType.ToString())
    {
        CatchesInput = true,
        Components = { menu },
        Children = { backdrop.Stretch(), Column(content) },
    }.Stretch();

    /// <summary>A popup over the darkened screen. It grows in with a small overshoot and leaves faster.</summary>
    public static SceneObject Popup(BaseMenu menu, params SceneObject[] content) => Popup(menu, PopupAnimation.DeafSeconds, PopupAnimation.LeaveSeconds, content);

    /// <summary>The same for one beneath which the next press would cost something: it can be given more time to come and to go.</summary>
    /// <param name="deafSeconds">It answers no tap before.</param>
    /// <param name="leaveSeconds">What lies beneath answers no tap before.</param>
    public static SceneObject Popup(BaseMenu menu, float deafSeconds, float leaveSeconds, params SceneObject[] content)
    {
        SceneObject shade = new SceneObject("Shade") { Components = { new Shade() } }.Stretch();
        SceneObject column = Column(content);
        PopupAnimation opening = PopupAnimation.Opening(shade, column, deafSeconds);
        PopupAnimation closing = PopupAnimation.Closing(shade, column, leaveSeconds);
        menu.InAnimation = opening;
        menu.OutAnimation = closing;
        return new SceneObject(menu.MenuType.ToString())
        {
            CatchesInput = true,
            Components = { menu, opening, closing },
            Children = { shade, column },
        }.Stretch();
    }

    /// <summary>As wide as the design canvas and as high as the window, in its middle.</summary>
    public static SceneObject Column(params SceneObject[] content) => new("Column")
    {
        AnchorMin = new Vector2(0.5f, 0),
        AnchorMax = new Vector2(0.5f, 1),
        Size = new Vector2(Units.CanvasWidth, 0),
        Children = { content },
    };
}

/// <summary>Darkens what lies behind a popup.</summary>
public sealed class Shade : Graphic
{
    public Shade() => Color = new Color(0x0A, 0x05, 0x26, 0xC8);

    public override float Overflow => 0;
    protected override bool FadesItself => true;

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        using var paint = new SKPaint { Color = Color.WithAlpha((byte)(Color.Alpha * Opacity)) };
        canvas.DrawRect(0, 0, width, height, paint);
    }
}

internal sealed class PopupAnimation(SceneObject shade, SceneObject panel, float deafSeconds = 0) : BaseAnimation
{
    /// <summary>The second tap of a double click on the button that opened the popup must not answer its question.</summary>
    public const float DeafSeconds = 0.2f;

    public const float LeaveSeconds = 0.15f;

    private const float SmallScale = 0.8f;

    // The dark answers at once and the panel follows, so that no one frame both builds it and makes its images.
    private const float FirstFrameSeconds = 0.02f;

    private bool IsClosing { get; init; }

    public static PopupAnimation Opening(SceneObject shade, SceneObject panel, float deafSeconds = DeafSeconds) => new(shade, panel, deafSeconds) { Duration = 0.25f };

    public static PopupAnimation Closing(SceneObject shade, SceneObject panel, float seconds = LeaveSeconds) => new(shade, panel) { Duration = seconds, IsClosing = true };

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
            .Insert(deafSeconds, () => panel.Interactable = true)
            .Real();
    }
}
