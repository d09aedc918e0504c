// What the player sees while the game starts: its name in the lights.
using Orvel.Services.Analytics;
using Orvel.Ui.Kit;

namespace Orvel.Ui.Shell;

public sealed class Boot : BaseMenu
{
    private const float FadeOut = 0.25f;

    public override MenuType MenuType => MenuType.Boot;

    public static SceneObject Build()
    {
        GameDefinition? game = GameConfigs.Instance.Game;
        var fade = new Animations.FadeAnimation { FromOpacity = 1, ToOpacity = 0, Duration = FadeOut };
        SceneObject emblem = Make.Icon(game?.Emblem ?? "gem", 420).At(0, 190).Named("Emblem");
        SceneObject name = Make.Text(game?.Title.ToString() ?? "", 170, null, 800, outline: 16).Named("Name").At(0, -190);
        SceneObject screen = MenuFrame.Screen(new Boot { IsRoot = true, OutAnimation = fade },
            Make.Backdrop(),
            Make.Rays().At(0, 190), Make.Sparkles(900, 900).At(0, 190), emblem, name, new SceneObject("Waiting") { Size = new Vector2(240, 48), Components = { new WaitingDots() } }.Bottom(260));
        screen.Add(fade);
        return screen;
    }

    public override void OnBackPressed()
    {
    }

    // Leaves by fading away over the main menu.
    protected override void OnBeforeHide() => Object.MoveToFront();

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        AnalyticFactory.Instance.BootScreenOpened();
    }
}

/// <summary>Three dots that rise one after the other as long as something is awaited.</summary>
public sealed class WaitingDots : Graphic
{
    private static readonly SKPaint s_paint = new() { IsAntialias = true };

    private float _phase;

    public WaitingDots() => Color = Look.Quiet;

    protected override void OnUpdate()
    {
        _phase = (_phase + Time.RealDelta / 1.1f) % 1;
        Changed();
    }

    protected override void Paint(SKCanvas canvas, float width, float height)
    {
        for (int i = 0; i < 3; i++)
        {
            float rise = MathF.Max(0, MathF.Sin(MathF.Tau * (_phase - i * 0.14f)));
            s_paint.Color = Color.Fade(0.45f + 0.55f * rise);
            canvas.DrawCircle(width / 2 + (i - 1) * 62, height / 2 - 18 * rise, 13 + 4 * rise, s_paint);
        }
    }
}
