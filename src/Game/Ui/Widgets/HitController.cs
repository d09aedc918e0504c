// A row of multipliers, one for each hit, such as a gem found among mines.
namespace Orvel.Ui.Widgets;

/// <summary>
/// Items are stored under their zero-based index in Multipliers, while the number shown on a box is
/// one higher, so TryNext(0, ...) lights the box that shows 1.
/// </summary>
public sealed class HitController : BaseGameHistoryController<HitController.Args, HitItem, HitItem.Args, HitItem.AchievementArgs>
{
    /// <param name="Multipliers">Multipliers in the order in which they're reached; 0 isn't shown.</param>
    public sealed record Args(IReadOnlyList<float> Multipliers);

    public static SceneObject Build(float width)
    {
        var view = new ScrollView { Horizontal = true, Vertical = false };
        // Anchored and pivoted at the left edge and stretched over the height, so the content
        // grows to the right as boxes are added. The layout's spacing leaves the gap in which each
        // box's arrow lies.
        view.Content = new SceneObject("Content")
        {
            AnchorMax = new Vector2(0, 1),
            AnchorMin = Vector2.Zero,
            Pivot = new Vector2(0, 0.5f),
            Components = { new LinearLayout { Spacing = HitItem.ArrowRoom, Align = new Vector2(0, 0.5f) }, new FitContent { Height = false } },
        };
        return new SceneObject("Ladder")
        {
            Size = new Vector2(width, HitItem.Height + 12),
            Clip = true,
            Components = { view },
            Children = { view.Content },
        }.With(new HitController { HitItemScrollRect = view });
    }

    public override void CreateItems(Args args)
    {
        // Must come first: it creates the pool that Spawn takes items from, and clears the
        // previous round's entries.
        base.CreateItems(args);
        // A skipped 0 still uses up its index. For 0, 1.5, 2 the boxes get the keys 1 and 2 and
        // show the hits 2 and 3; the last has no arrow, and TryNext(0, ...) would find no item.
        for (int i = 0; i < args.Multipliers.Count; i++)
            if (args.Multipliers[i] > 0)
                Spawn(i, new HitItem.Args(i + 1, args.Multipliers[i], IsNextExist: i < args.Multipliers.Count - 1));
        // Forgets the last achieved item of the previous round, which the next TryNext would
        // otherwise mark as skipped, and scrolls back to the start.
        ResetItems();
    }

    protected override SceneObject BuildItem() => HitItem.Build();
}

public sealed class HitItem : BaseGameHistoryItem<HitItem.Args, HitItem.AchievementArgs>
{
    internal const float Height = 92, ArrowRoom = 44;

    private const float FadeSeconds = 0.25f;
    private static readonly Color s_notActive = new(0x66FFFFFF);

    /// <param name="Hit">Number of gems found, shown above the multiplier.</param>
    /// <param name="IsNextExist">Shows an arrow to the next multiplier.</param>
    public readonly record struct Args(int Hit, float Multiplier, bool IsNextExist);

    /// <summary>
    /// Empty because a box needs no details to light up, but the base class requires a type for
    /// them.
    /// </summary>
    public readonly record struct AchievementArgs;

    public float Multiplier { get; private set; }

    public SceneObject ArrowRoot { get; private init; } = null!;

    private Label HitCountText { get; init; } = null!;
    private Label MultiplierText { get; init; } = null!;

    /// <summary>Golden background, shown once the player's hits (gems found) reach the number on this box.</summary>
    private SceneObject Highlight { get; init; } = null!;

    public static SceneObject Build()
    {
        // Half of ArrowRoom past the right edge, 22 of 44, puts the arrow in the middle of the gap
        // between two boxes.
        SceneObject arrow = Make.Icon("arrow-right", 34).Pin(1, 0.5f, ArrowRoom / 2, 0).Named("Arrow");
        SceneObject highlight = Make.Box(Look.Gold.Surface with { Radius = 24, Depth = 6 }, 0, 0, "Lit").Stretch();
        highlight.Alpha = 0;
        SceneObject hit = Make.Text("", 28, weight: 700).At(0, 20).Out(out Label hitCount);
        SceneObject multiplier = Make.Text("", 38, weight: 800).At(0, -16).Out(out Label multiplierText);
        return Make.Box(Look.Well with { Radius = 24 }, 144, Height, "Hit").With(highlight, hit, multiplier, arrow)
            .With(new HitItem { ArrowRoot = arrow, Highlight = highlight, HitCountText = hitCount, MultiplierText = multiplierText });
    }

    public override void Setup(Args args)
    {
        Multiplier = args.Multiplier;
        SetTexts(args.Hit, args.Multiplier);
        ArrowRoot.Active = args.IsNextExist;
        // The pool can hand out a box that was lit in an earlier round, so its highlight and
        // colors must be reset as well as its texts.
        ResetItem();
    }

    public void SetTexts(int hit, float multiplier)
    {
        HitCountText.Text = Text("MINE.HIT_ITEM.HIT_COUNT", hit);
        MultiplierText.Text = NumberUtils.ToMultiplier(multiplier);
    }

    public override void MarkAchieved(AchievementArgs achievementArgs) => Show(isLit: true);

    /// <summary>
    /// Changes only the arrow, so passed boxes stay golden. The arrow turns white when a later step
    /// is reached, not when its own box is.
    /// </summary>
    public override void MarkSkipped() => ArrowRoot.Require<Image>().ColorTo(SKColors.White, FadeSeconds);

    public override void ResetItem()
    {
        Show(isLit: false);
        ArrowRoot.Require<Image>().ColorTo(s_notActive, FadeSeconds);
    }

    private void Show(bool isLit)
    {
        // Ends the highlight's earlier fade, so that a reset followed quickly by an achievement
        // doesn't leave two fades setting the same alpha.
        Tween.Kill(Highlight);
        Highlight.FadeTo(isLit ? 1 : 0, FadeSeconds);
        HitCountText.ColorTo(isLit ? Look.Brown : Look.Quiet, FadeSeconds);
        MultiplierText.ColorTo(isLit ? Look.Brown : Look.Unchosen, FadeSeconds);
    }
}
