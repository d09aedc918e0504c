// The host with the one sentence of a step. He looks for the place where he covers the least of what is lit, so no game has to.
namespace Orvel.Tutorial;

internal sealed class TutorialDescription : Component
{
    private const float CharsPerSecond = 75, HostScale = 0.62f, BubbleLeft = 300, Margin = 12, Step = 10;

    // Costs of a place: a lit thing counts by the share of it that is covered, a target and its pointer many times more.
    private const float TargetCost = 20, PointerCost = 2, CostOfAWay = 0.0001f, WorthMoving = 0.1f;

    private static readonly Vector2 s_size = new(1032, HostScale * TutorialHost.Size.Y);

    private TutorialHost _host = null!;
    private SpeechBubble _bubble = null!;
    private BaseTutorial? _tutorial;
    private ScreenAnchorPreset _preset;
    private Vector2 _offset;
    private float? _place;
    private float _shown;

    private Rect Screen => Object.Parent!.WorldRect;

    public static SceneObject Build()
    {
        var description = new TutorialDescription();
        SceneObject bubble = SpeechBubble.Build().Out(out description._bubble), host = TutorialHost.Build(description._bubble).Out(out description._host);
        (host.Pivot, bubble.Pivot) = (new Vector2(0.5f, 0), new Vector2(0, 0.5f));
        description._bubble.SetTail(new Vector2(0, 0.5f));
        return new SceneObject("Description")
        {
            Active = false,
            Size = s_size,
            Lift = new Lift(Layer.Tutorial, TutorialOrder.Description, Clickable: false),
            Components = { description },
            Children = { host.Pin(0, 0, HostScale * TutorialHost.Size.X / 2), bubble.Pin(0, 0.5f, BubbleLeft, 20) },
        };
    }

    public void Show(BaseTutorial tutorial, string text, ScreenAnchorPreset preset, Vector2 offset)
    {
        if (text.Length == 0)
        {
            Hide();
            return;
        }
        (_tutorial, _preset, _offset, _place, Object.Active) = (tutorial, preset, offset, null, true);
        _bubble.Object.Size = Vector2.Max(_bubble.Measure(text, s_size.X - BubbleLeft), new Vector2(300, 170));
        _bubble.Say(text, CharsPerSecond);
        Animate();
    }

    /// <summary>He leaves, unless the next step has something for him to say at once.</summary>
    public void Hide() => _tutorial = null;

    protected override void OnLateUpdate()
    {
        if (_tutorial != null)
        {
            float best = BestPlace(_tutorial);
            if (_place is not { } place || Math.Abs(place) > Reach || CostOf(best, _tutorial) < CostOf(place, _tutorial) - WorthMoving)
                _place = best;
            Object.Position = new Vector2(0, _shown == 0 ? _place.Value : float.Lerp(Object.Position.Y, _place.Value, Math.Min(1, 12 * Time.RealDelta)));
            _host.Aim = _tutorial.Pointers is [{ Target: { } target }, ..] ? Math.Clamp((target.WorldRect.Center.Y - Object.WorldPosition.Y) / 5, -50, 40) : 25;
        }
        _shown = Math.Clamp(_shown + Time.RealDelta / (_tutorial != null ? 0.3f : -0.15f), 0, 1);
        Animate();
        Object.Active = _tutorial != null || _shown > 0;
    }

    // How far from the middle he can stand and be seen whole.
    private float Reach => (Screen.Height - s_size.Y) / 2 - Margin;

    private void Animate()
    {
        _host.Object.Scale = new Vector2(HostScale * Ease.OutBack.At(_shown));
        Object.Alpha = Math.Min(1, 2 * _shown);
    }

    private float BestPlace(BaseTutorial tutorial)
    {
        (float place, float cost) best = (0, float.MaxValue);
        for (float y = -Reach; y <= Reach; y += Step)
            if (CostOf(y, tutorial) is var cost && cost < best.cost)
                best = (y, cost);
        return best.place;
    }

    private float CostOf(float y, BaseTutorial tutorial)
    {
        Rect own = new Rect(-s_size.X / 2, y - s_size.Y / 2, s_size.X, s_size.Y).Inflate(Margin);
        float cost = CostOfAWay * Math.Abs(y - _preset.CenterIn(Screen, s_size, _offset).Y);
        Highlights lit = tutorial.TutorialContext.Service.Highlights;
        for (int i = 0; i < lit.Count; i++)
            cost += lit[i].ActiveInTree ? Covered(lit[i].WorldRect, own) : 0;
        for (int i = 0; i < tutorial.Pointers.Count; i++)
            if (tutorial.Pointers[i] is { Target: { } target } pointer)
                cost += TargetCost * Covered(target.WorldRect, own) + PointerCost * Covered(pointer.Area, own);
        return cost;
    }

    private static float Covered(Rect thing, Rect by)
    {
        Vector2 common = Vector2.Max(Vector2.Zero, Vector2.Min(thing.Max, by.Max) - Vector2.Max(thing.Min, by.Min));
        return common.X * common.Y / Math.Max(1, thing.Width * thing.Height);
    }
}
