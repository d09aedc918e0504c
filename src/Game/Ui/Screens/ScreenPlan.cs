// Where the board and the things around it stand: the board as large as it can be while nothing covers it.
namespace Orvel.Ui.Screens;

/// <summary>A button or a panel that wants a place at the left (-1) or at the right (1).</summary>
public readonly record struct Thing(Vector2 Size, int Side);

/// <summary>All is measured from the middle of the header's lower edge, y up.</summary>
public sealed record ScreenPlan(Rect Board, IReadOnlyList<Rect> Things);

/// <param name="Size">As wide as the window, from the header down to the banner.</param>
/// <param name="Controls">The height that the control panel takes of it.</param>
/// <param name="Board">The board's own size; zero for one that fills its room.</param>
/// <param name="Corners">See <see cref="FreeCorners"/>.</param>
public readonly record struct ScreenRoom(Vector2 Size, float Controls, Vector2 Board, Vector2 Corners)
{
    private const float Half = Units.CanvasWidth / 2, Margin = 19, Gap = 8, RowGap = 24, BesideStage = 16, LargestScale = 1.25f;

    // A wide window is a low one: what stands beside the stage is shown larger there, as far as there is room.
    private const float LargestZoom = 1.3f;

    // The board gives way in such steps. A row is worth three of them: it is tidier than columns that are as good.
    private const float Step = 6;

    private bool IsWide => Size.X / 2 >= Half + 150;

    public ScreenPlan Plan(IReadOnlyList<Thing> things)
    {
        float widest = things.Select(static thing => thing.Size.X).DefaultIfEmpty(1).Max();
        float zoom = Math.Clamp((Size.X / 2 - Margin - Half - BesideStage) / widest, 1, LargestZoom);
        Thing[] zoomed = [.. things.Select(thing => thing with { Size = thing.Size * zoom })];
        ScreenPlan? row = Row(things), columns = null;
        for (float lowered = 0; columns == null; lowered += Step)
            columns = Columns(zoomed, BoardBelow(lowered));
        return !IsWide && row != null && row.Board.Height >= columns.Board.Height - 3 * Step ? row : columns;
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

    // Under the header, from both ends to the middle.
    private ScreenPlan? Row(IReadOnlyList<Thing> things)
    {
        float spare = 2 * (Half - Margin) - things.Sum(static thing => thing.Size.X);
        if (things.Count == 0 || spare < 0)
            return null;
        float gap = Math.Min(RowGap, spare / Math.Max(1, things.Count - 1)), left = 0, right = 0;
        List<Rect> places = [];
        foreach (Thing thing in things)
        {
            ref float taken = ref thing.Side < 0 ? ref left : ref right;
            places.Add(PlaceOf(thing, Half - Margin - taken, 0));
            taken += thing.Size.X + gap;
        }
        return new(BoardBelow(things.Max(static thing => thing.Size.Y) + 2 * Gap), places);
    }

    // Each takes the first free place of its side: down the outer column, then down the next. Null when one finds none.
    private ScreenPlan? Columns(IReadOnlyList<Thing> things, Rect board)
    {
        List<Rect> places = [];
        foreach (Thing thing in things)
        {
            float widest = things.Max(other => other.Side == thing.Side ? other.Size.X : 0);
            float edge = Math.Min(Size.X / 2 - Margin, Half + BesideStage + widest);
            // A column with all the room that it wants is centred; one that is pressed keeps to the window's edge.
            float outer = edge < Half + BesideStage + widest ? edge : edge - (widest - thing.Size.X) / 2;
            if (FirstFreePlace(thing, outer, places, board) is not { } place)
                return board.Height > 0 ? null : throw new InvalidOperationException("The screen has no room for all that stands around its board.");
            places.Add(place);
        }
        return new(board, places);
    }

    private Rect? FirstFreePlace(Thing thing, float edge, List<Rect> taken, Rect board)
    {
        var controls = new Rect(-Half, -Size.Y, 2 * Half, Controls);
        float[] tops = [.. taken.Where(one => one.Center.X * thing.Side > 0).Select(static one => one.Y - Gap).Append(0).OrderDescending()];
        foreach (float outer in taken.Select(one => (thing.Side < 0 ? -one.Right : one.X) - Gap).Append(edge).Where(one => one > 0 && one <= edge).OrderDescending())
        {
            foreach (float top in tops)
            {
                Rect place = PlaceOf(thing, outer, top);
                if (place.Y >= -Size.Y && !place.Overlaps(controls) && !Covers(place, board) && !taken.Exists(place.Inflate(Gap / 2).Overlaps))
                    return place;
            }
        }
        return null;
    }

    private static Rect PlaceOf(Thing thing, float outer, float top) =>
        new(thing.Side < 0 ? -outer : outer - thing.Size.X, top - thing.Size.Y, thing.Size.X, thing.Size.Y);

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
}
