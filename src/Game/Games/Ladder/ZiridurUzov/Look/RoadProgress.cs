// The progress bar of the road: the character's face moves along it to the finish flag.
namespace Orvel.Games.Ladder.ZiridurUzov;

/// <summary>
/// Shows progress along the road as a filling bar with an icon on it. `Build` assembles the bar,
/// its dashes and the flag, and hands bar and icon to the component, whose `MoveTo` then animates
/// both from one value so that they can't drift apart.
/// </summary>
public sealed class RoadProgress(ProgressBar bar, Image icon) : Component
{
    private const float Width = 580;

    public Picture? Icon { set => icon.Picture = value; }

    public static SceneObject Build()
    {
        SceneObject icon = new SceneObject("RunnerIcon") { Size = new Vector2(112), Components = { new Image() } }
            .Pin(0, 0.5f, 0, 10);
        SceneObject road = Make.Progress(0, Width, 56).Named("RoadProgress").Out(out ProgressBar bar);
        road.Require<Surface>().Look = Look.Well with
        {
            Top = new(0xFF454F8C),
            Bottom = new(0xFF6674B0),
            Radius = 28,
            Rim = new(0xFFFFF6DC),
            RimWidth = 6,
        };
        // Stops before the end: dashes stand at 58, 116 and so on up to 522, and none at 580.
        for (float x = 58; x < Width; x += 58)
            road.Add(Make.Box(SurfaceLook.Plain(new(0xC0FFF6DC), 3), 28, 8, "Dash").Pin(0, 0.5f, x)).MoveToBack();
        return road
            .With(RoadArt.Part("flag", 0.5f).Pin(1, 0.5f, 22, 26), RoadArt.Part("flagpole", 0.25f).Pin(1, 0.5f, -20, 16), icon)
            .With(new RoadProgress(bar, icon.Require<Image>()));
    }

    /// <param name="share">Progress along the road: 0 at the start, 1 at the finish.</param>
    public void MoveTo(float share)
    {
        // Ends a tween that is still running, which would otherwise keep writing the same bar and
        // icon.
        Tween.Kill(this);
        Tween.Value(bar.Value, share, 0.3f, value =>
        {
            bar.Value = value;
            // The icon is pinned to the bar's left edge, so a share of 0.5 puts it at 290.
            icon.Object.Position = icon.Object.Position with { X = value * Width };
        }).Ease(Ease.OutCubic).For(this);
    }
}
