// The row of past sales on the desk's edge, each with its profit or loss.
using Orvel.Ui.Widgets;

namespace Orvel.Games.Nerve.DuridEzoroz;

/// <summary>
/// Keeps a scrolling row of boxes and fills the next one with the percentage of each sale. Build
/// makes the view, and OnCreated adds the first empty boxes. Callers use TryNext with only the
/// result: it picks the index, starts over when the limit is reached, and passes on to the indexed
/// overload, which adds boxes before they run out. Each item shows its result on a coloured plate,
/// hidden while the box is empty.
/// </summary>
public sealed class StockTraderHistoryController
    : BaseGameHistoryController<StockTraderHistoryController.Args, StockTraderHistoryItem, StockTraderHistoryItem.Args, StockTraderHistoryItem.AchievementArgs>
{
    // Boxes for past sales: at first, added when the row is full, and at most.
    private const int InitialCount = 10, AddedCount = 5, MaxCount = 200;

    /// <summary>
    /// _idx is the box for the next sale, and _count the number of boxes spawned, which is also the
    /// index of the next new one.
    /// </summary>
    private int _idx, _count;

    public static SceneObject Build(float width)
    {
        var view = new ScrollView { Horizontal = true, Vertical = false };
        view.Content = new SceneObject("Content")
        {
            AnchorMin = Vector2.Zero,
            AnchorMax = new Vector2(0, 1),
            Pivot = new Vector2(0, 0.5f),
            Components = { new LinearLayout { Spacing = 10, Align = new Vector2(0, 0.5f) }, new FitContent { Height = false } },
        };
        return new SceneObject("History")
        {
            Size = new Vector2(width, 68),
            Clip = true,
            CatchesInput = true,
            Components = { view },
            Children = { view.Content },
        }.With(new StockTraderHistoryController { HitItemScrollRect = view });
    }

    /// <summary>
    /// The count restarts at 0 so that the new boxes are numbered from the beginning.
    /// </summary>
    public override void CreateItems(Args args)
    {
        base.CreateItems(args);
        _count = 0;
        AddItems(args.ItemCount);
    }

    /// <summary>
    /// After sales 0 to 199, the next one empties the row and goes into box 0.
    /// </summary>
    public void TryNext(StockTraderHistoryItem.AchievementArgs args)
    {
        if (_idx >= MaxCount)
            ResetItems();
        TryNext(_idx++, args);
    }

    public override void TryNext(int hitCount, StockTraderHistoryItem.AchievementArgs achievementArgs)
    {
        // Adds boxes when the last one is about to be filled: with 10 boxes, index 9 brings the
        // row to 15, and index 14 to 20. Only one batch is added per call, so indexes should
        // advance one by one.
        if (hitCount + 1 >= _count)
            AddItems(AddedCount);
        base.TryNext(hitCount, achievementArgs);
    }

    /// <summary>
    /// Only the position goes back to the start; _count stays, so later growth continues from the
    /// boxes already spawned.
    /// </summary>
    public override void ResetItems()
    {
        _idx = 0;
        base.ResetItems();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        CreateItems(new Args(InitialCount));
    }

    protected override SceneObject BuildItem() => StockTraderHistoryItem.Build();

    private void AddItems(int count)
    {
        for (int i = 0; i < count; i++)
            Spawn(_count++, default);
    }

    public readonly record struct Args(int ItemCount);
}

/// <summary>
/// An empty box shows a short dash. The plate is stretched over it, so activating the plate covers
/// the dash and hiding it brings the dash back.
/// </summary>
public sealed class StockTraderHistoryItem(Surface achievedRoot, Label multiplierText)
    : BaseGameHistoryItem<StockTraderHistoryItem.Args, StockTraderHistoryItem.AchievementArgs>
{
    private static readonly SurfaceLook s_empty = SurfaceLook.Plain(new(0xFF141B2B), 16) with { Rim = new(0x305FD8FF) };

    public static SceneObject Build()
    {
        SceneObject achieved = Make.Box(s_empty, 0, 0, "Achieved").Stretch().Out(out Surface plate)
            .With(Make.Text("", 36, TraderArt.Ink, weight: 800).Stretch().Out(out Label text));
        return Make.Box(s_empty, 132, 58, "Sale")
            .With(Make.Box(SurfaceLook.Plain(new(0xFF2C3A55), 3), 30, 6), achieved)
            .With(new StockTraderHistoryItem(plate, text));
    }

    public override void Setup(Args args) => ResetItem();

    public override void MarkAchieved(AchievementArgs achievementArgs)
    {
        // Drops the fraction towards zero before choosing the colour, so the text and the plate
        // agree: -0.5 gives "0%" on a neutral plate, and 20 gives "20%" on a positive one.
        int percent = (int)achievementArgs.Multiplier;
        multiplierText.Text = $"{percent}%";
        achievedRoot.Look = TraderArt.Plate(TraderArt.SignOf(percent), 16);
        achievedRoot.Object.Active = true;
        // Start small so that the plate pops up to full size.
        achievedRoot.Object.Scale = new Vector2(0.4f);
        achievedRoot.Object.ScaleTo(1, 0.25f).Ease(Ease.OutBack);
    }

    public override void MarkSkipped() { }

    public override void ResetItem()
    {
        achievedRoot.Object.Active = false;
        multiplierText.Text = "";
    }

    public readonly record struct Args;

    /// <param name="Multiplier">A percentage, despite its name: 20 for a price 20 % above the round's start.</param>
    public readonly record struct AchievementArgs(float Multiplier);
}
