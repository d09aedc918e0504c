// Calculates the places of a game's board and of the buttons and panels around it.
using Orvel.Ui.Widgets;

namespace Orvel.Ui.Screens;

/// <summary>Items beside the board: panels, this game's buttons, and the bonus offers that all games have.</summary>
public enum SideItemKind { Panel, Own, Offer }

/// <summary>A button or panel to the left (-1) or right (1) of the board.</summary>
/// <param name="IsWaiting">True while the button can't be used yet.</param>
public readonly record struct SideItem(Vector2 Size, int Side, SideItemKind Kind = SideItemKind.Own, bool IsWaiting = false, bool IsInHeader = false);

/// <summary>All coordinates are relative to the middle of the header's bottom edge, y up.</summary>
public sealed record ScreenPlan(Rect Board, Rect[] Items)
{
    /// <summary>Buttons that only fit into the gift chest, as indices in <see cref="Items"/>.</summary>
    public IReadOnlyList<int> Gathered { get; init; } = [];

    public Rect Tray { get; init; }
}

/// <param name="Size">The area between header and banner.</param>
/// <param name="Controls">Height of the control panel.</param>
/// <param name="Board">The board's size, or zero if it fills the available space.</param>
/// <param name="Corners">Size of the board's upper corners, which its picture leaves empty for buttons.</param>
public readonly record struct ScreenRoom(Vector2 Size, float Controls, Vector2 Board, Vector2 Corners)
{
    private const float Half = Units.CanvasWidth / 2, Margin = 19, Gap = 8, BesideStage = 16, LargestScale = 1.25f;

    // In a wide window, the items beside the board grow, up to this scale.
    private const float LargestZoom = 1.3f;

    // The board shrinks by this many units at a time until all panels fit.
    private const float Step = 6;

    private const float TrayZoom = 1.3f, TrayEdge = 32, TrayGap = 24;
    private const int TrayColumns = 4;

    private bool IsWide => Size.X / 2 >= Half + 150;

    public ScreenPlan Plan(SideItem[] items)
    {
        for (float lowered = 0; lowered < Size.Y - Controls; lowered += Step)
            if (PlaceInColumns(items, BoardBelow(lowered)) is { } plan)
                return plan;
        throw new InvalidOperationException("The screen has no room for the panels beside its board.");
    }

    private Rect BoardBelow(float lowered)
    {
        var room = new Rect(-Half, Controls - Size.Y, 2 * Half, Math.Max(0, Size.Y - Controls - lowered));
        if (Board == Vector2.Zero)
            return room;
        // Enlarge the board if there is room, but never make it wider than the control panel.
        float largest = Math.Clamp((room.Width - 48) / Board.X, 1, LargestScale);
        Vector2 size = Board * Math.Min(largest, Math.Min(room.Width / Board.X, room.Height / Board.Y));
        return Rect.FromMinMax(room.Center - size / 2, room.Center + size / 2);
    }

    // Returns null if a panel doesn't fit beside the board.
    private ScreenPlan? PlaceInColumns(SideItem[] items, Rect board)
    {
        var places = new Rect[items.Length];
        List<int> unplaced = [];
        float left = Widest(items, -1);
        float right = Widest(items, 1);
        float zoom = Math.Clamp((Size.X / 2 - Margin - Half - BesideStage) / Math.Max(left, right), 1, LargestZoom);
        var controls = new Rect(-Half, -Size.Y, 2 * Half, Controls);
        (float Width, float Top) leftColumn = (zoom * left, 0);
        (float Width, float Top) rightColumn = (zoom * right, 0);
        for (int i = 0; i < items.Length; i++)
        {
            SideItem item = items[i];
            ref (float Width, float Top) column = ref item.Side < 0 ? ref leftColumn : ref rightColumn;
            Rect place = PlaceIn(column.Width, column.Top, zoom * item.Size, item.Side);
            bool fits = (IsWide || item.Kind != SideItemKind.Offer)
                && place.Y >= -Size.Y
                && !place.Overlaps(controls)
                && !Covers(place, board);
            if (fits)
            {
                places[i] = place;
                column.Top = place.Y - Gap;
            }
            else if (item.Kind != SideItemKind.Panel)
            {
                unplaced.Add(i);
            }
            else
            {
                return null;
            }
        }
        return PlaceInHeader(new ScreenPlan(board, places), items, unplaced);
    }

    private static float Widest(SideItem[] items, int side)
    {
        float widest = 1;
        foreach (SideItem item in items)
            widest = Math.Max(widest, item.Side == side ? item.Size.X : 0);
        return widest;
    }

    // Centres an item in its column, but keeps it inside the window.
    private Rect PlaceIn(float column, float top, Vector2 size, int side)
    {
        float edge = Size.X / 2 - Margin;
        float wanted = Half + BesideStage + column;
        float outer = edge < wanted ? edge : wanted - (column - size.X) / 2;
        return new Rect(side < 0 ? -outer : outer - size.X, top - size.Y, size.X, size.Y);
    }

    private bool Covers(Rect place, Rect board)
    {
        place = place.Inflate(Gap / 2);
        if (!place.Overlaps(board))
            return false;
        if (Corners.X <= 0 || Corners.Y <= 0 || Board == Vector2.Zero)
            return true;
        // The board's picture leaves a triangle empty in each upper corner, into which buttons may reach.
        var reach = new Vector2(Math.Min(place.Right - board.X, board.Right - place.X), board.Top - place.Y);
        Vector2 share = reach / (Corners * board.Width / Board.X);
        return share.X + share.Y > 1;
    }

    // Puts buttons into the header, preferring those that can be used now.
    private static ScreenPlan PlaceInHeader(ScreenPlan plan, SideItem[] items, List<int> unplaced)
    {
        int inHeader = unplaced.Count <= Header.Slots.Length ? unplaced.Count : Header.Slots.Length - 1;
        int onTray = unplaced.Count - inHeader;
        if (onTray > 0)
            unplaced.Sort((first, second) => Rank(first).CompareTo(Rank(second)));
        for (int i = 0; i < inHeader; i++)
            plan.Items[unplaced[i]] = Header.Slots[i];
        if (onTray == 0)
            return plan;

        Vector2 cell = TrayZoom * SideButton.FullSize;
        Vector2 pitch = cell + new Vector2(TrayGap);
        int columns = Math.Min(onTray, TrayColumns);
        int rows = (onTray + columns - 1) / columns;
        Vector2 size = new Vector2(columns, rows) * pitch + new Vector2(2 * TrayEdge - TrayGap);
        var tray = new Rect(Math.Min(Header.Slots[^1].Center.X - size.X / 2, Half - Margin - size.X), -Gap - size.Y, size.X, size.Y);
        for (int i = 0; i < onTray; i++)
        {
            float x = tray.X + TrayEdge + i % columns * pitch.X;
            float y = tray.Top - TrayEdge - i / columns * pitch.Y - cell.Y;
            plan.Items[unplaced[inHeader + i]] = new Rect(x, y, cell.X, cell.Y);
        }
        return plan with { Tray = tray, Gathered = unplaced[inHeader..] };

        // Lowest first: buttons that can be used now, then the game's own. Offers in the header stay there, so that they don't keep swapping.
        int Rank(int index)
        {
            SideItem item = items[index];
            return index + (item.Kind == SideItemKind.Offer ? 100 : 0) + (item.IsWaiting ? 1000 : 0) - (item.IsInHeader ? 50 : 0);
        }
    }
}
