// Where the board and the things around it stand. The board is as large as if it stood alone: what finds no room beside it goes into the header.
using Orvel.Ui.Widgets;

namespace Orvel.Ui.Screens;

/// <summary>A panel can only stand beside the board, and a narrow window keeps the offers in its header.</summary>
public enum ThingKind { Panel, Own, Offer }

/// <summary>A button or a panel that wants a place at the left (-1) or at the right (1).</summary>
/// <param name="IsWaiting">It counts down until it has something to give; the others stand in the header before it.</param>
/// <param name="IsInHeader">It has a place there, which it keeps while it has something to give.</param>
public readonly record struct Thing(Vector2 Size, int Side, ThingKind Kind = ThingKind.Own, bool IsWaiting = false, bool IsInHeader = false);

/// <summary>All is measured from the middle of the header's lower edge, y up.</summary>
public sealed record ScreenPlan(Rect Board, Rect[] Things)
{
    /// <summary>Those for which the header has no room: they stand on the unfolded <see cref="Tray"/>.</summary>
    public IReadOnlyList<int> Gathered { get; init; } = [];

    public Rect Tray { get; init; }
}

/// <param name="Size">As wide as the window, from the header down to the banner.</param>
/// <param name="Controls">The height that the control panel takes of it.</param>
/// <param name="Board">The board's own size; zero for one that fills its room.</param>
/// <param name="Corners">See <see cref="FreeCorners"/>.</param>
public readonly record struct ScreenRoom(Vector2 Size, float Controls, Vector2 Board, Vector2 Corners)
{
    private const float Half = Units.CanvasWidth / 2, Margin = 19, Gap = 8, BesideStage = 16, LargestScale = 1.25f;

    // A wide window is a low one: what stands beside the stage is shown larger there, as far as there is room.
    private const float LargestZoom = 1.3f;

    // The board gives way in such steps to a panel that finds no room.
    private const float Step = 6;

    private const float TrayZoom = 1.3f, TrayEdge = 32, TrayGap = 24;
    private const int TrayColumns = 4;

    private bool IsWide => Size.X / 2 >= Half + 150;

    public ScreenPlan Plan(Thing[] things)
    {
        for (float lowered = 0; lowered < Size.Y - Controls; lowered += Step)
            if (Columns(things, BoardBelow(lowered)) is { } plan)
                return plan;
        throw new InvalidOperationException("The screen has no room for the panels beside its board.");
    }

    private Rect BoardBelow(float lowered)
    {
        var room = new Rect(-Half, Controls - Size.Y, 2 * Half, Math.Max(0, Size.Y - Controls - lowered));
        if (Board == Vector2.Zero)
            return room;
        // One that is enlarged grows no wider than the controls.
        float largest = Math.Clamp((room.Width - 48) / Board.X, 1, LargestScale);
        Vector2 size = Board * Math.Min(largest, Math.Min(room.Width / Board.X, room.Height / Board.Y));
        return Rect.FromMinMax(room.Center - size / 2, room.Center + size / 2);
    }

    // One down each side. Null when a panel has no room there.
    private ScreenPlan? Columns(Thing[] things, Rect board)
    {
        var places = new Rect[things.Length];
        List<int> homeless = [];
        (float left, float right) = (Widest(things, -1), Widest(things, 1));
        float zoom = Math.Clamp((Size.X / 2 - Margin - Half - BesideStage) / Math.Max(left, right), 1, LargestZoom);
        (float Width, float Top) atLeft = (zoom * left, 0), atRight = (zoom * right, 0);
        for (int at = 0; at < things.Length; at++)
        {
            Thing thing = things[at];
            ref (float Width, float Top) column = ref thing.Side < 0 ? ref atLeft : ref atRight;
            Rect place = PlaceIn(column.Width, column.Top, zoom * thing.Size, thing.Side);
            if ((IsWide || thing.Kind != ThingKind.Offer) && place.Y >= -Size.Y && !place.Overlaps(new Rect(-Half, -Size.Y, 2 * Half, Controls)) && !Covers(place, board))
                (places[at], column.Top) = (place, place.Y - Gap);
            else if (thing.Kind != ThingKind.Panel)
                homeless.Add(at);
            else
                return null;
        }
        return InHeader(new ScreenPlan(board, places), things, homeless);
    }

    private static float Widest(Thing[] things, int side)
    {
        float widest = 1;
        foreach (Thing thing in things)
            widest = Math.Max(widest, thing.Side == side ? thing.Size.X : 0);
        return widest;
    }

    // A column with all the room that it wants is centred; one that is pressed keeps to the window's edge.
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
        // How far its inner lower corner reaches in from the board's upper corner.
        var reach = new Vector2(Math.Min(place.Right - board.X, board.Right - place.X), board.Top - place.Y);
        Vector2 share = reach / (Corners * board.Width / Board.X);
        return share.X + share.Y > 1;
    }

    // What has something to give comes before what waits, and the game's own before the common offers.
    private static ScreenPlan InHeader(ScreenPlan plan, Thing[] things, List<int> homeless)
    {
        int open = homeless.Count <= Header.Slots.Length ? homeless.Count : Header.Slots.Length - 1;
        int gathered = homeless.Count - open;
        if (gathered > 0)
            homeless.Sort((one, other) => Rank(one).CompareTo(Rank(other)));
        for (int i = 0; i < open; i++)
            plan.Things[homeless[i]] = Header.Slots[i];
        if (gathered == 0)
            return plan;

        Vector2 cell = TrayZoom * SideButton.Room, pitch = cell + new Vector2(TrayGap);
        int columns = Math.Min(gathered, TrayColumns), rows = (gathered + columns - 1) / columns;
        Vector2 size = new Vector2(columns, rows) * pitch + new Vector2(2 * TrayEdge - TrayGap);
        var tray = new Rect(Math.Min(Header.Slots[^1].Center.X - size.X / 2, Half - Margin - size.X), -Gap - size.Y, size.X, size.Y);
        for (int i = 0; i < gathered; i++)
            plan.Things[homeless[open + i]] = new Rect(tray.X + TrayEdge + i % columns * pitch.X, tray.Top - TrayEdge - i / columns * pitch.Y - cell.Y, cell.X, cell.Y);
        return plan with { Tray = tray, Gathered = homeless[open..] };

        int Rank(int at) => at + (things[at].Kind == ThingKind.Offer ? 100 : 0) + (things[at].IsWaiting ? 1000 : 0) - (things[at].IsInHeader ? 50 : 0);
    }
}
