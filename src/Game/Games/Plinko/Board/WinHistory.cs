// Shows the multipliers of the latest wins beside the board.
using System.Globalization;
using Orvel.Ui.Pooling;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Plinko;

public sealed class WinHistory : OrvelBehaviour
{
    private const int MaxItems = 20, VisibleItems = 3;

    // Space below the lowest item, so that it doesn't touch the badges on the buttons below.
    private const float BottomMargin = 24;

    private static readonly SurfaceLook s_emptyItem = new() { Top = new(0x14B9A4FF), Bottom = new(0x1EB9A4FF), Radius = 18 };

    private readonly List<WinHistoryItem> _shown = [];
    private ObjectPool<WinHistoryItem> _pool = null!;

    /// <summary>Builds the history with faint empty items, which wait for the first wins.</summary>
    public static SceneObject Build()
    {
        var size = new Vector2(SideButton.FullSize.X, VisibleItems * WinHistoryItem.Height + BottomMargin);
        return new SceneObject("WinHistory") { Size = size, Components = { new WinHistory() } }
            .With([.. Enumerable.Range(0, VisibleItems).Select(BuildEmptyItem)]);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _pool = new ObjectPool<WinHistoryItem>(WinHistoryItem.Build, Object, 1, MaxItems);
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        ListenWhileActive<SlotCollectedChipEvent>(OnCollected);
    }

    private static SceneObject BuildEmptyItem(int index) =>
        Make.Box(s_emptyItem, 100, 54, "Hollow").Pin(0.5f, 1, 0, -WinHistoryItem.Height * (index + 0.5f));

    private void OnCollected(SlotCollectedChipEvent collected)
    {
        WinHistoryItem item = _pool.GetObject()!;
        _shown.Remove(item);
        _shown.Insert(0, item);
        item.Setup(collected.Slot.Look, collected.Slot.Multiplier);
        // The newest win is on top: move the others down and remove the oldest.
        for (int i = 1; i < _shown.Count; i++)
            _shown[i].MoveTo(i);
        if (_shown.Count <= VisibleItems)
            return;
        _shown[^1].Object.Active = false;
        _shown.RemoveAt(_shown.Count - 1);
    }
}

public sealed class WinHistoryItem(Tile tile) : OrvelBehaviour
{
    public const float Height = 66;

    public static SceneObject Build() => Make.Tile("", 0).Named("Win").Pin(0.5f, 1).Out(out Tile tile).With(new WinHistoryItem(tile));

    public void Setup(ButtonLook look, float multiplier)
    {
        tile.Show(multiplier.ToString("0.##", CultureInfo.InvariantCulture) + "x", look);
        Tween.Kill(Object);
        Object.Position = new Vector2(-50, -Height / 2);
        Object.Alpha = 0;
        Object.FadeTo(1, 0.3f).Ease(Ease.OutSine);
        Object.MoveXTo(0, 0.5f).Ease(Ease.OutBack);
    }

    public void MoveTo(int index)
    {
        // Stop this item's own fade-in, which is still running if the next chip lands soon after.
        Tween.Kill(Object);
        Object.Alpha = 1;
        Object.MoveTo(new Vector2(0, -Height * (index + 0.5f)), 0.15f);
    }
}
