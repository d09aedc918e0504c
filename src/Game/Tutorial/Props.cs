// Objects that a tutorial adds to a control, such as a bright plate behind it.
namespace Orvel.Tutorial;

/// <summary>A bright plate behind a highlighted control, large enough to include its caption and buttons.</summary>
internal sealed class Plate(SceneObject control) : Component
{
    private const float Margin = 24;

    private static readonly SurfaceLook s_look = new()
    {
        Top = new(0xFF6247D8),
        Bottom = new(0xFF4A34A8),
        Radius = 44,
        Rim = Look.Bright,
        RimWidth = 5,
        RimInset = 0,
        Glow = Look.Bright.WithAlpha(0x80),
        GlowSize = 20,
    };

    public static SceneObject Build(SceneObject control) => Make.Box(s_look, 0, 0, "Plate").With(new Plate(control));

    protected override void OnActivated() => OnLateUpdate();

    protected override void OnLateUpdate()
    {
        Rect area = control.WorldRect;
        // A caption's rect is just a point in its middle, so add room for the letters.
        foreach (SceneObject part in control.Children)
            if (part.Active && (part.Get<Label>() != null || part.Get<Button>() != null))
                area = area.Union(part.WorldRect with { Height = part.WorldRect.Height + (part.Get<Label>()?.Size / 3 ?? 0) });
        Object.Size = Vector2.Round(area.Inflate(Margin).Size);
        Object.WorldPosition = area.Center;
    }
}

/// <summary>Moves its object along with the target, at a constant offset from the target's centre.</summary>
internal sealed class FollowCenter(SceneObject target) : Component
{
    private Vector2 _offset;

    protected override void OnCreated()
    {
        _offset = Object.Position;
        OnLateUpdate();
    }

    protected override void OnLateUpdate() => Object.WorldPosition = target.ToWorld(target.Rect.Center + _offset);
}
