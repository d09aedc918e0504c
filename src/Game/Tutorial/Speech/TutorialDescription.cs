// Shows the host character with a text, in the place where he covers the fewest highlights.
namespace Orvel.Tutorial;

internal sealed class TutorialDescription : Component
{
    private const float CharsPerSecond = 75;
    private const float NormalScale = 0.64f;
    private const float SmallScale = 0.46f;
    private const float Margin = 12;
    private const float Step = 10;

    // Horizontal distances from the screen's centre to the host character and to his speech bubble.
    private const float HostX = 385;
    private const float BubbleX = 215;
    private const float BubbleWidth = 730;

    // The host character takes the place with the lowest sum of these costs.
    private const float CostOfCoveringTarget = 20;
    private const float CostOfCoveringHand = 2;
    private const float CostOfDistanceFromPreferredHeight = 0.0001f;
    private const float CostOfRightSide = 0.02f;
    private const float CostOfSmallSize = 0.05f;

    // The host character moves only if that lowers the cost of covering things by this much.
    private const float MinImprovement = 0.1f;

    private readonly List<(Rect Area, float Cost)> _areasToAvoid = [];
    private TutorialHost _host = null!;
    private SpeechBubble _bubble = null!;
    private BaseTutorial? _tutorial;
    private ScreenAnchorPreset _preset;
    private Vector2 _offset;
    private Place _place;
    private bool _isPlaced;

    // Progress of the host character's fade-in, from 0 to 1.
    private float _visibility;

    // The host character's maximum distance above or below the centre, so that he isn't cut off.
    private float MaxY => (Object.Parent!.Height - NormalScale * TutorialHost.Size.Y) / 2 - Margin;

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

    /// <summary>Fades out the text and its speaker, unless a new text follows in this frame.</summary>
    public void Hide() => _tutorial = null;

    protected override void OnLateUpdate()
    {
        if (_tutorial != null)
            Follow(_tutorial);
        _visibility = Math.Clamp(_visibility + Time.RealDelta / (_tutorial != null ? 0.3f : -0.15f), 0, 1);
        Arrange();
        Object.Active = _tutorial != null || _visibility > 0;
    }

    // Returns the share of a highlight that an object of this position and size would cover.
    private static float CoveredShare(Rect highlight, Vector2 center, Vector2 size)
    {
        Vector2 min = Vector2.Max(highlight.Min, center - size / 2);
        Vector2 max = Vector2.Min(highlight.Max, center + size / 2);
        Vector2 overlap = Vector2.Max(Vector2.Zero, max - min);
        return overlap.X * overlap.Y / Math.Max(1, highlight.Width * highlight.Height);
    }

    private void Follow(BaseTutorial tutorial)
    {
        FindAreasToAvoid(tutorial);
        Place best = BestPlace();
        if (!_isPlaced || Math.Abs(_place.Y) > MaxY || CostOf(best) < CostOf(_place) - MinImprovement)
        {
            // The host character glides up or down, but fades in anew if he changes sides or size.
            bool isOnlyVertical = best with { Y = _place.Y } == _place;
            if (!isOnlyVertical)
                _visibility = 0;
            _place = best;
            _isPlaced = true;
        }
        float y = _visibility == 0 ? _place.Y : float.Lerp(Object.Position.Y, _place.Y, Math.Min(1, 12 * Time.RealDelta));
        Object.Position = new Vector2(0, y);
        _host.Aim = tutorial.Pointers is [{ Target: { } target }, ..]
            ? Math.Clamp((target.WorldRect.Center.Y - _place.Y + 30) / 6, -35, 25)
            : 0;
    }

    private void Arrange()
    {
        int side = _place.Side;
        _host.Object.Position = new Vector2(side * HostX, -_place.HostSize.Y / 2);
        _host.Object.Scale = new Vector2(-side, 1) * _place.Scale * Ease.OutBack.At(_visibility);
        _bubble.Object.Pivot = new Vector2(side < 0 ? 0 : 1, 0.5f);
        _bubble.Object.Position = _place.BubbleEdge(_bubble.Object.Size.Y);
        _bubble.SetTail(_bubble.Object.Pivot);
        Object.Alpha = Math.Min(1, 2 * _visibility);
    }

    private void FindAreasToAvoid(BaseTutorial tutorial)
    {
        TutorialController service = tutorial.TutorialContext.Service;
        _areasToAvoid.Clear();
        _areasToAvoid.Add((service.CloseButton.WorldRect.Inflate(Margin), CostOfCoveringTarget));
        for (int i = 0; i < service.Highlights.Count; i++)
            if (service.Highlights[i] is { ActiveInTree: true } highlight)
                _areasToAvoid.Add((highlight.WorldRect.Inflate(Margin), 1));
        for (int i = 0; i < tutorial.Pointers.Count; i++)
        {
            if (tutorial.Pointers[i] is not { Target: { } target } pointer)
                continue;
            _areasToAvoid.Add((target.WorldRect, CostOfCoveringTarget));
            _areasToAvoid.Add((pointer.Area, CostOfCoveringHand));
        }
    }

    private Place BestPlace()
    {
        Place best = default;
        float lowestCost = float.MaxValue;
        for (float y = -MaxY; y <= MaxY; y += Step)
        {
            for (int variant = 0; variant < 4; variant++)
            {
                var place = new Place(y, IsRight: variant % 2 == 1, IsSmall: variant >= 2);
                float cost = CostOf(place);
                if (cost >= lowestCost)
                    continue;
                best = place;
                lowestCost = cost;
            }
        }
        return best;
    }

    private float CostOf(Place place)
    {
        Vector2 bubbleSize = _bubble.Object.Size;
        Vector2 host = new(place.Side * HostX, place.Y);
        Vector2 bubble = place.BubbleEdge(bubbleSize.Y) + new Vector2(-place.Side * bubbleSize.X / 2, place.Y);
        float preferredY = _preset.CenterIn(Object.Parent!.Rect, place.HostSize, _offset).Y;
        float cost = CostOfDistanceFromPreferredHeight * Math.Abs(place.Y - preferredY)
            + (place.IsRight ? CostOfRightSide : 0)
            + (place.IsSmall ? CostOfSmallSize : 0);
        foreach ((Rect area, float weight) in _areasToAvoid)
            cost += weight * (CoveredShare(area, host, place.HostSize) + CoveredShare(area, bubble, bubbleSize));
        return cost;
    }

    private readonly record struct Place(float Y, bool IsRight, bool IsSmall)
    {
        public int Side => IsRight ? 1 : -1;
        public float Scale => IsSmall ? SmallScale : NormalScale;
        public Vector2 HostSize => Scale * TutorialHost.Size;

        // Middle of the bubble's edge that faces the host character.
        public Vector2 BubbleEdge(float height) => new(Side * (IsSmall ? BubbleX + 40 : BubbleX), (HostSize.Y - height) / 2 - Margin);
    }
}
