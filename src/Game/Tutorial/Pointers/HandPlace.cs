// Finds the hand a place on its target where it hides nothing of what that says and stays within the window.
namespace Orvel.Tutorial;

/// <param name="Tip">Where the fingertip rests, in the scene.</param>
/// <param name="Angle">Where the finger points, in degrees counter-clockwise from above.</param>
/// <param name="Side">1 for the right hand, -1 for the left one.</param>
internal readonly record struct HandPlace(Vector2 Tip, float Angle, int Side)
{
    /// <summary>What is kept free around words and within the window, for its moves.</summary>
    private const float Gap = 12, Edge = 16;

    /// <summary>So far above or below a target that is full of words the finger still points at it. At its sides are other options.</summary>
    private const float Beside = 24;

    /// <summary>No word further away is hidden.</summary>
    private const float Length = 200;

    private const int Columns = 30, Rows = 24, AngleStep = 15, FirstAngle = 5, LastAngle = 155;
    private const float CostOfATurn = 2, CostOfTheOtherHand = 60, CostOfHiding = 1000;

    // The right glove from its fingertip, pointing up.
    private static readonly Vector2[] s_outline = [new(-10, 11), new(10, 11), new(88, -61), new(88, -94), new(79, -174), new(-15, -174), new(-50, -100), new(-56, -88)];

    private static readonly List<Rect> s_words = [];

    /// <summary>What the hand covers, in the scene.</summary>
    public Rect Area
    {
        get
        {
            (float sin, float cos) = float.SinCos(float.DegreesToRadians(Angle));
            Vector2 min = new(float.MaxValue), max = new(float.MinValue);
            foreach (Vector2 point in s_outline)
            {
                Vector2 turned = new(Side * point.X * cos - point.Y * sin, Side * point.X * sin + point.Y * cos);
                (min, max) = (Vector2.Min(min, turned), Vector2.Max(max, turned));
            }
            return Rect.FromMinMax(Tip + min, Tip + max);
        }
    }

    /// <summary>A word of the target lies under a hand that covers this area.</summary>
    public static bool HidesWords(Rect area, SceneObject target)
    {
        FindWords(target);
        return CostOfHidden(area.Inflate(-1), area) > 0;
    }

    /// <summary>The nearest one to this place that is free.</summary>
    /// <param name="lit">What is to be read besides the target.</param>
    public HandPlace FindFree(SceneObject target, IReadOnlyList<SceneObject> lit)
    {
        Rect window = Scene.Root.WorldRect.Inflate(-Edge);
        Rect lies = target.WorldRect;
        Rect room = lies with { Y = lies.Y - Beside, Height = lies.Height + 2 * Beside };
        FindWords(target);
        foreach (SceneObject one in lit)
            AddWords(one);
        s_words.RemoveAll(word => !word.Overlaps(room.Inflate(Length)));
        HandPlace best = this;
        float least = CostOfHidden(Area, window);
        for (int turn = FirstAngle; turn <= LastAngle && least > 0; turn += AngleStep)
        {
            for (int side = -1; side <= 1; side += 2)
            {
                var hand = new HandPlace(default, side * turn, side);
                float posture = CostOfATurn * Math.Abs(turn - Math.Abs(Angle)) + (side == Side ? 0 : CostOfTheOtherHand);
                Rect glove = hand.Area;
                for (int i = 0; i < Columns * Rows; i++)
                {
                    Vector2 tip = room.Min + room.Size * new Vector2((i % Columns + 0.5f) / Columns, (i / Columns + 0.5f) / Rows);
                    float cost = posture + Vector2.Distance(tip, Tip);
                    if (cost < least && (cost += CostOfHidden(glove with { X = glove.X + tip.X, Y = glove.Y + tip.Y }, window)) < least)
                        (best, least) = (hand with { Tip = tip }, cost);
                }
            }
        }
        return best;
    }

    private static void FindWords(SceneObject target)
    {
        s_words.Clear();
        AddWords(target);
        // What says nothing is known by its middle.
        Rect area = target.WorldRect;
        if (s_words.Count == 0)
            s_words.Add(area.Inflate(-Math.Min(area.Width, area.Height) / 8));
    }

    private static void AddWords(SceneObject one)
    {
        if (!one.Active || one.Alpha < 0.1f)
            return;
        if (one.Get<Label>() is { Text.Length: > 0 } label)
            s_words.Add(one.ToWorld(label.LettersRect).Inflate(Gap));
        foreach (SceneObject child in one.Children)
            AddWords(child);
    }

    private static float CostOfHidden(Rect area, Rect window)
    {
        Vector2 beyond = Vector2.Max(Vector2.Zero, window.Min - area.Min) + Vector2.Max(Vector2.Zero, area.Max - window.Max);
        float cost = beyond == Vector2.Zero ? 0 : CostOfHiding + 100 * (beyond.X + beyond.Y);
        foreach (Rect word in s_words)
        {
            Vector2 common = Vector2.Min(area.Max, word.Max) - Vector2.Max(area.Min, word.Min);
            if (common.X > 0 && common.Y > 0)
                cost += CostOfHiding + common.X * common.Y;
        }
        return cost;
    }
}
