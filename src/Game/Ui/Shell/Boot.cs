// The screen shown while the game starts, with the game's name and emblem.
using Orvel.Engine.Hosting;
using Orvel.Services.Analytics;

namespace Orvel.Ui.Shell;

public sealed class Boot : BaseMenu
{
    private const float EmblemY = 300;

    private SceneObject _emblem = null!, _waiting = null!, _notice = null!;
    private Label _noticeText = null!;
    private float _age;

    public override MenuType MenuType => MenuType.Boot;

    public static SceneObject Build(GameDefinition? game)
    {
        var fade = new FadeOut();
        var boot = new Boot { IsRoot = true, OutAnimation = fade };
        SceneObject name = Make.Text(game?.Title.ToString() ?? "", 220, weight: 800, outline: 16).Out(out Label title).Named("Name").At(0, -130);
        name.Size = new Vector2(980, 300);
        title.AutoShrink = true;
        title.Gradient = (Look.Gold.Surface.Top, Look.Gold.Surface.Bottom);
        title.Shadow = 14;
        return MenuFrame.Screen(boot,
            Make.Backdrop(),
            Make.Rays(560, count: 12).At(0, EmblemY),
            boot._emblem = Make.Icon(game?.Emblem ?? "gem", 480).At(0, EmblemY).Named("Emblem"),
            Make.Sparkles(860, 760, 12).At(0, EmblemY),
            name,
            boot._waiting = WaitingDots.Build().At(0, -480),
            boot._notice = Make.Box(Look.Toast, 940, 340, "Notice").At(0, -520).With(
                Make.Paragraph("", 860, 280, 44, SKColors.White).Out(out boot._noticeText))).With(fade);
    }

    /// <summary>Replaces the loading dots with a notice, for example that the game is already open in another window.</summary>
    public void ShowNotice(string text)
    {
        _noticeText.Text = text;
        _notice.Active = true;
        _waiting.Active = false;
    }

    public override void OnBackPressed()
    {
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _notice.Active = false;
    }

    protected override void OnUpdate()
    {
        // Count the time since this screen opened, so that the emblem doesn't jump when it starts to bob.
        _age += Time.RealDelta;
        _emblem.Position = new Vector2(0, EmblemY + 14 * MathF.Sin(2.6f * _age));
    }

    // While the boot screen fades out, keep it in front of the main menu.
    protected override void OnBeforeHide()
    {
        Object.MoveToFront();
        Memory.CollectEarly();
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        AnalyticFactory.Instance.BootScreenOpened();
    }

    // Lasts long enough that the double click that started the game can't press a menu button.
    private sealed class FadeOut : BaseAnimation
    {
        private const float Seconds = 0.15f, ShortestStay = 0.3f;

        protected override Sequence CreateSequence() => Single(Object.FadeTo(0, Math.Max(Seconds, ShortestStay - (float)Time.Real)).From(1f));
    }
}

/// <summary>Three dots that bounce one after another while something is loading.</summary>
public sealed class WaitingDots : Graphic
{
    private float _phase;

    public static SceneObject Build() => new("Waiting") { Size = new Vector2(300, 90), Components = { new WaitingDots { Color = Look.Bright } } };

    protected override void OnUpdate()
    {
        _phase = (_phase + Time.RealDelta / 1.1f) % 1;
        Invalidate();
    }

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        for (int i = 0; i < 3; i++)
        {
            float rise = MathF.Max(0, MathF.Sin(MathF.Tau * (_phase - i * 0.14f)));
            canvas.Disc(width / 2 + (i - 1) * 76, height / 2 + 10 - 24 * rise, 18 + 5 * rise, Color.Fade(0.45f + 0.55f * rise));
        }
    }
}
