// Finds a place for the pointing hand where it covers no text of its target.
namespace Orvel.Tutorial;

/// <param name="Tip">Fingertip, in scene coordinates.</param>
/// <param name="Angle">Degrees counter-clockwise from up.</param>
/// <param name="Side">1 for the right hand, -1 for the left.</param>
internal readonly record struct HandPlace(Vector2 Tip, float Angle, int Side)
{
    // Space that the hand keeps free around texts, and to the edge of the game window.
    private const float TextMargin = 12;
    private const float WindowMargin = 16;

    /// <summary>How far above or below its target the fingertip may rest, to avoid covering text. To the sides, it could point at other options.</summary>
    private const float MaxDistance = 24;

    /// <summary>Length of the hand, which mustn't cover text: any text farther from its target is safe.</summary>
    private const float Length = 200;

    // Positions and angles to try until the hand covers no text.
    private const int Columns = 30;
    private const int Rows = 24;
    private const int AngleStep = 15;
    private const int FirstAngle = 5;
    private const int LastAngle = 155;

    // The hand takes the place with the lowest sum of these costs.
    private const float CostPerDegree = 2;
    private const float CostOfOtherHand = 60;
    private const float CostOfCovering = 1000;

    // Outline of a right hand pointing up, with the fingertip at (0, 0).
    private static readonly Vector2[] s_outline =
    [
        new(-10, 11), new(10, 11), new(88, -61), new(88, -94),
        new(79, -174), new(-15, -174), new(-50, -100), new(-56, -88),
    ];

    private static readonly List<Rect> s_texts = [];

    /// <summary>The area that the hand covers, in scene coordinates.</summary>
    public Rect Area
    {
        get
        {
            (float sin, float cos) = float.SinCos(float.DegreesToRadians(Angle));
            Vector2 min = new(float.MaxValue);
            Vector2 max = new(float.MinValue);
            foreach (Vector2 point in s_outline)
            {
                Vector2 turned = new(Side * point.X * cos - point.Y * sin, Side * point.X * sin + point.Y * cos);
                min = Vector2.Min(min, turned);
                max = Vector2.Max(max, turned);
            }
            return Rect.FromMinMax(Tip + min, Tip + max);
        }
    }

    /// <summary>Returns whether a hand in this area would cover a text of the target.</summary>
    public static bool CoversText(Rect area, SceneObject target)
    {
        FindTexts(target);
        return CostOfCovered(area.Inflate(-1), area) > 0;
    }

    /// <summary>Returns a nearby place for the hand where it covers no text.</summary>
    /// <param name="readable">More objects whose text the hand mustn't cover.</param>
    public HandPlace FindFree(SceneObject target, IReadOnlyList<SceneObject> readable)
    {
        Rect window = Scene.Root.WorldRect.Inflate(-WindowMargin);
        Rect targetRect = target.WorldRect;
        Rect tipArea = targetRect with { Y = targetRect.Y - MaxDistance, Height = targetRect.Height + 2 * MaxDistance };
        FindTexts(target);
        foreach (SceneObject node in readable)
            AddTexts(node);
        s_texts.RemoveAll(text => !text.Overlaps(tipArea.Inflate(Length)));
        HandPlace best = this;
        float lowestCost = CostOfCovered(Area, window);
        for (int angle = FirstAngle; angle <= LastAngle && lowestCost > 0; angle += AngleStep)
        {
            for (int side = -1; side <= 1; side += 2)
            {
                var hand = new HandPlace(default, side * angle, side);
                float postureCost = CostPerDegree * Math.Abs(angle - Math.Abs(Angle)) + (side == Side ? 0 : CostOfOtherHand);
                Rect handArea = hand.Area;
                for (int i = 0; i < Columns * Rows; i++)
                {
                    Vector2 tip = tipArea.Min + tipArea.Size * new Vector2((i % Columns + 0.5f) / Columns, (i / Columns + 0.5f) / Rows);
                    float cost = postureCost + Vector2.Distance(tip, Tip);
                    if (cost >= lowestCost)
                        continue;
                    cost += CostOfCovered(handArea with { X = handArea.X + tip.X, Y = handArea.Y + tip.Y }, window);
                    if (cost >= lowestCost)
                        continue;
                    best = hand with { Tip = tip };
                    lowestCost = cost;
                }
            }
        }
        return best;
    }

    private static void FindTexts(SceneObject target)
    {
        s_texts.Clear();
        AddTexts(target);
        // If the target has no text that must stay readable, keep the hand off the target's middle instead.
        Rect area = target.WorldRect;
        if (s_texts.Count == 0)
            s_texts.Add(area.Inflate(-Math.Min(area.Width, area.Height) / 8));
    }

    private static void AddTexts(SceneObject node)
    {
        if (!node.Active || node.Alpha < 0.1f)
            return;
        if (node.Get<Label>() is { Text.Length: > 0 } label)
            s_texts.Add(node.ToWorld(label.TextBounds).Inflate(TextMargin));
        foreach (SceneObject child in node.Children)
            AddTexts(child);
    }

    private static float CostOfCovered(Rect area, Rect window)
    {
        Vector2 outside = Vector2.Max(Vector2.Zero, window.Min - area.Min) + Vector2.Max(Vector2.Zero, area.Max - window.Max);
        float cost = outside == Vector2.Zero ? 0 : CostOfCovering + 100 * (outside.X + outside.Y);
        foreach (Rect text in s_texts)
        {
            Vector2 overlap = Vector2.Min(area.Max, text.Max) - Vector2.Max(area.Min, text.Min);
            if (overlap.X > 0 && overlap.Y > 0)
                cost += CostOfCovering + overlap.X * overlap.Y;
        }
        return cost;
    }
}
