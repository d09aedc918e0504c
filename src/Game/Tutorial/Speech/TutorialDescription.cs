// The host with the one sentence of a step. He looks for the place where he covers the least of what is lit, so no game has to.
namespace Orvel.Tutorial;

internal sealed class TutorialDescription : Component
{
    private const float CharsPerSecond = 75, HostScale = 0.64f, SmallScale = 0.46f, Margin = 12, Step = 10;

    // From the middle of the screen: the host, and the edge of the bubble that is next to him.
    private const float HostX = 385, BubbleX = 215, BubbleWidth = 730;

    // Costs of a place: a lit thing counts by the share of it that is covered, a target and its pointer many times more.
    private const float TargetCost = 20, PointerCost = 2, CostOfAWay = 0.0001f, CostOfTheRightSide = 0.02f, CostOfShrinking = 0.05f, WorthMoving = 0.1f;

    private readonly List<(Rect Area, float Cost)> _keptClear = [];
    private TutorialHost _host = null!;
    private SpeechBubble _bubble = null!;
    private BaseTutorial? _tutorial;
    private ScreenAnchorPreset _preset;
    private Vector2 _offset;
    private Place _place;
    private bool _isPlaced;
    private float _shown;

    // How far from the middle he can stand and be seen whole.
    private float Reach => (Object.Parent!.Height - HostScale * TutorialHost.Size.Y) / 2 - Margin;

    public static SceneObject Build()
    {
        var description = new TutorialDescription();
        SceneObject bubble = SpeechBubble.Build().Out(out description._bubble);
        SceneObject host = TutorialHost.Build(description._bubble).Out(out description._host);
        host.Pivot = new Vector2(0.5f, 0);
        return new SceneObject("Description")
        {
            Active = false,
            Lift = new Lift(Layer.Tutorial, TutorialOrder.Description, Clickable: false),
            Components = { description },
            Children = { host, bubble },
        };
    }

    public void Show(BaseTutorial tutorial, string text, ScreenAnchorPreset preset, Vector2 offset)
    {
        if (text.Length == 0)
        {
            Hide();
            return;
        }
        _tutorial = tutorial;
        _preset = preset;
        _offset = offset;
        _isPlaced = false;
        Object.Active = true;
        _bubble.Object.Size = Vector2.Max(_bubble.Measure(text, BubbleWidth), new Vector2(300, 150));
        _bubble.Say(text, CharsPerSecond);
        Arrange();
    }

    /// <summary>He leaves, unless the next step has something for him to say at once.</summary>
    public void Hide() => _tutorial = null;

    protected override void OnLateUpdate()
    {
        if (_tutorial != null)
            Follow(_tutorial);
        _shown = Math.Clamp(_shown + Time.RealDelta / (_tutorial != null ? 0.3f : -0.15f), 0, 1);
        Arrange();
        Object.Active = _tutorial != null || _shown > 0;
    }

    private static float Covered(Rect thing, Vector2 center, Vector2 size)
    {
        Vector2 common = Vector2.Max(Vector2.Zero, Vector2.Min(thing.Max, center + size / 2) - Vector2.Max(thing.Min, center - size / 2));
        return common.X * common.Y / Math.Max(1, thing.Width * thing.Height);
    }

    private void Follow(BaseTutorial tutorial)
    {
        FindWhatToKeepClear(tutorial);
        Place best = BestPlace();
        if (!_isPlaced || Math.Abs(_place.Y) > Reach || CostOf(best) < CostOf(_place) - WorthMoving)
        {
            // Up and down he glides; at the other side, or in another size, he turns up anew.
            _shown = best with { Y = _place.Y } == _place ? _shown : 0;
            (_place, _isPlaced) = (best, true);
        }
        Object.Position = new Vector2(0, _shown == 0 ? _place.Y : float.Lerp(Object.Position.Y, _place.Y, Math.Min(1, 12 * Time.RealDelta)));
        _host.Aim = tutorial.Pointers is [{ Target: { } target }, ..] ? Math.Clamp((target.WorldRect.Center.Y - _place.Y + 30) / 6, -35, 25) : 0;
    }

    private void Arrange()
    {
        int side = _place.Side;
        _host.Object.Position = new Vector2(side * HostX, -_place.HostSize.Y / 2);
        _host.Object.Scale = new Vector2(-side, 1) * _place.Scale * Ease.OutBack.At(_shown);
        _bubble.Object.Pivot = new Vector2(side < 0 ? 0 : 1, 0.5f);
        _bubble.Object.Position = _place.BubbleEdge(_bubble.Object.Size.Y);
        _bubble.SetTail(_bubble.Object.Pivot);
        Object.Alpha = Math.Min(1, 2 * _shown);
    }

    private void FindWhatToKeepClear(BaseTutorial tutorial)
    {
        TutorialController service = tutorial.TutorialContext.Service;
        _keptClear.Clear();
        _keptClear.Add((service.CloseButton.WorldRect.Inflate(Margin), TargetCost));
        for (int i = 0; i < service.Highlights.Count; i++)
            if (service.Highlights[i] is { ActiveInTree: true } lit)
                _keptClear.Add((lit.WorldRect.Inflate(Margin), 1));
        for (int i = 0; i < tutorial.Pointers.Count; i++)
        {
            if (tutorial.Pointers[i] is not { Target: { } target } pointer)
                continue;
            _keptClear.Add((target.WorldRect, TargetCost));
            _keptClear.Add((pointer.Area, PointerCost));
        }
    }

    private Place BestPlace()
    {
        (Place place, float cost) best = (default, float.MaxValue);
        for (float y = -Reach; y <= Reach; y += Step)
        {
            for (int kind = 0; kind < 4; kind++)
            {
                var place = new Place(y, kind % 2 == 1, kind >= 2);
                if (CostOf(place) is var cost && cost < best.cost)
                    best = (place, cost);
            }
        }
        return best.place;
    }

    private float CostOf(Place place)
    {
        Vector2 words = _bubble.Object.Size;
        Vector2 host = new(place.Side * HostX, place.Y);
        Vector2 bubble = place.BubbleEdge(words.Y) + new Vector2(-place.Side * words.X / 2, place.Y);
        float cost = CostOfAWay * Math.Abs(place.Y - _preset.CenterIn(Object.Parent!.Rect, place.HostSize, _offset).Y)
            + (place.IsRight ? CostOfTheRightSide : 0) + (place.IsSmall ? CostOfShrinking : 0);
        foreach ((Rect area, float worth) in _keptClear)
            cost += worth * (Covered(area, host, place.HostSize) + Covered(area, bubble, words));
        return cost;
    }

    private readonly record struct Place(float Y, bool IsRight, bool IsSmall)
    {
        public int Side => IsRight ? 1 : -1;
        public float Scale => IsSmall ? SmallScale : HostScale;
        public Vector2 HostSize => Scale * TutorialHost.Size;

        // The bubble hangs from the height of his hat.
        public Vector2 BubbleEdge(float height) => new(Side * (IsSmall ? BubbleX + 40 : BubbleX), (HostSize.Y - height) / 2 - Margin);
    }
}
