// The last wins, down the side of the board.
using System.Globalization;
using Orvel.Ui.Pooling;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Plinko;

public sealed class WinHistory : OrvelBehaviour
{
    private const int MostItems = 20, Shown = 3;

    // The buttons below it have badges that reach up.
    private const float Air = 24;

    private static readonly SurfaceLook s_hollow = new() { Top = new(0x14B9A4FF), Bottom = new(0x1EB9A4FF), Radius = 18 };

    private readonly List<WinHistoryItem> _shown = [];
    private ObjectPool<WinHistoryItem> _pool = null!;

    /// <summary>Faint hollows wait for the first wins.</summary>
    public static SceneObject Build() => new SceneObject("WinHistory") { Size = new Vector2(SideButton.Room.X, Shown * WinHistoryItem.Height + Air), Components = { new WinHistory() } }
        .With([.. Enumerable.Range(0, Shown).Select(static place => Make.Box(s_hollow, 100, 54, "Hollow").Pin(0.5f, 1, 0, -WinHistoryItem.Height * (place + 0.5f)))]);

    protected override void OnCreated()
    {
        base.OnCreated();
        _pool = new ObjectPool<WinHistoryItem>(WinHistoryItem.Build, Object, 1, MostItems);
    }

    protected override void OnActivated()
    {
        base.OnActivated();
        ListenWhileActive<SlotCollectedChipEvent>(OnCollected);
    }

    private void OnCollected(SlotCollectedChipEvent collected)
    {
        WinHistoryItem item = _pool.GetObject()!;
        _shown.Remove(item);
        _shown.Insert(0, item);
        item.Setup(collected.Slot.Look, collected.Slot.Multiplier);
        // The newest on top; the others make room, the oldest leaves.
        for (int i = 1; i < _shown.Count; i++)
            _shown[i].MoveTo(i);
        if (_shown.Count <= Shown)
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

    public void MoveTo(int place)
    {
        // With chips landing fast it is still on its way in, and would be gone before it was seen.
        Tween.Kill(Object);
        Object.Alpha = 1;
        Object.MoveTo(new Vector2(0, -Height * (place + 0.5f)), 0.15f);
    }
}
