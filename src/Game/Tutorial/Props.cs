// What a tutorial puts beside the lit things. They follow them, whatever the window does.
namespace Orvel.Tutorial;

/// <summary>The lit ground behind a control, large enough for its caption and its buttons too.</summary>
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
        // A caption is a mere point in the middle of its line.
        foreach (SceneObject part in control.Children)
            if (part.Active && (part.Get<Label>() != null || part.Get<Button>() != null))
                area = area.Union(part.WorldRect with { Height = part.WorldRect.Height + (part.Get<Label>()?.Size / 3 ?? 0) });
        Object.Size = Vector2.Round(area.Inflate(Margin).Size);
        Object.WorldPosition = area.Center;
    }
}

/// <summary>Keeps its object over the middle of another; its position at the start is the way from there.</summary>
internal sealed class Hovering(SceneObject over) : Component
{
    private Vector2 _offset;

    protected override void OnCreated()
    {
        _offset = Object.Position;
        OnLateUpdate();
    }

    protected override void OnLateUpdate() => Object.WorldPosition = over.ToWorld(over.Rect.Center + _offset);
}
