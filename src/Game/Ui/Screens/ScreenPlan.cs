// Where the board and the things around it stand: the board as large as it can be while nothing covers it.
namespace Orvel.Ui.Screens;

/// <summary>A button or a panel that wants a place at the left (-1) or at the right (1).</summary>
public readonly record struct Thing(Vector2 Size, int Side, bool IsPanel = false);

/// <summary>All is measured from the middle of the header's lower edge, y up.</summary>
public sealed record ScreenPlan(Rect Board, Rect[] Things);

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

    // So many more it gives for buttons that stand in one column.
    private const int StepsForOrder = 8;

    private bool IsWide => Size.X / 2 >= Half + 150;

    // Plain loops throughout: this runs at every start, where each query over these structs would have to be compiled first.
    public ScreenPlan Plan(Thing[] things)
    {
        float widest = Math.Max(1, Math.Max(Widest(things, -1), Widest(things, 1)));
        float zoom = Math.Clamp((Size.X / 2 - Margin - Half - BesideStage) / widest, 1, LargestZoom);
        var zoomed = new Thing[things.Length];
        for (int at = 0; at < things.Length; at++)
            zoomed[at] = things[at] with { Size = things[at].Size * zoom };
        ScreenPlan columns = Columns(zoomed);
        return !IsWide && Row(things) is { } row && row.Board.Height >= columns.Board.Height - 3 * Step ? row : columns;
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
    private ScreenPlan? Row(Thing[] things)
    {
        float spare = 2 * (Half - Margin), height = 0;
        foreach (Thing thing in things)
            (spare, height) = (spare - thing.Size.X, Math.Max(height, thing.Size.Y));
        if (things.Length == 0 || spare < 0)
            return null;
        float gap = Math.Min(RowGap, spare / Math.Max(1, things.Length - 1)), left = 0, right = 0;
        var places = new Rect[things.Length];
        for (int at = 0; at < things.Length; at++)
        {
            ref float taken = ref things[at].Side < 0 ? ref left : ref right;
            places[at] = PlaceOf(things[at], Half - Margin - taken, 0);
            taken += things[at].Size.X + gap;
        }
        return new(BoardBelow(height + 2 * Gap), places);
    }

    // Beside the largest board that leaves them room, or a slightly smaller one where that makes them tidier.
    private ScreenPlan Columns(Thing[] things)
    {
        ScreenPlan? best = null;
        float last = Size.Y - Controls + Step;
        for (float lowered = 0, leastWinding = 3; lowered <= last && leastWinding > 0; lowered += Step)
        {
            var plan = new ScreenPlan(BoardBelow(lowered), new Rect[things.Length]);
            if (!FillSide(plan, things, -1) || !FillSide(plan, things, 1))
                continue;
            last = Math.Min(last, lowered + StepsForOrder * Step);
            int winding = (IsOneColumn(plan, things, -1) ? 0 : 1) + (IsOneColumn(plan, things, 1) ? 0 : 1);
            if (winding < leastWinding)
                (best, leastWinding) = (plan, winding);
        }
        return best ?? throw new InvalidOperationException("The screen has no room for all that stands around its board.");
    }

    // A panel stands first, unless the buttons wind around it and would stand in one column if it came last.
    private bool FillSide(ScreenPlan plan, Thing[] things, int side) =>
        Fill(plan, things, side, isPanelLast: false) && IsOneColumn(plan, things, side)
        || Fill(plan, things, side, isPanelLast: true) && IsOneColumn(plan, things, side)
        || Fill(plan, things, side, isPanelLast: false);

    // Each takes the first free place of its side: down the outer column, then down the next. False when one finds none.
    private bool Fill(ScreenPlan plan, Thing[] things, int side, bool isPanelLast)
    {
        float widest = Widest(things, side), edge = Math.Min(Size.X / 2 - Margin, Half + BesideStage + widest);
        for (int at = 0; at < things.Length; at++)
            if (things[at].Side == side)
                plan.Things[at] = default;
        foreach (bool isPanel in (bool[])[!isPanelLast, isPanelLast])
        {
            for (int at = 0; at < things.Length; at++)
            {
                if (things[at].Side != side || things[at].IsPanel != isPanel)
                    continue;
                // A column with all the room that it wants is centred; one that is pressed keeps to the window's edge.
                float outer = edge < Half + BesideStage + widest ? edge : edge - (widest - things[at].Size.X) / 2;
                if (FirstFreePlace(plan, things[at], outer) is not { } place)
                    return false;
                plan.Things[at] = place;
            }
        }
        return true;
    }

    // At the edge or beside another, at the top or below another.
    private Rect? FirstFreePlace(ScreenPlan plan, Thing thing, float edge)
    {
        (Rect best, float bestOuter) = (default, 0);
        for (int beside = -1; beside < plan.Things.Length; beside++)
        {
            float outer = beside < 0 ? edge : (thing.Side < 0 ? -plan.Things[beside].Right : plan.Things[beside].X) - Gap;
            for (int below = -1; below < plan.Things.Length && outer > 0 && outer <= edge && outer >= bestOuter; below++)
            {
                if (below >= 0 && plan.Things[below].Center.X * thing.Side <= 0)
                    continue;
                Rect place = PlaceOf(thing, outer, below < 0 ? 0 : plan.Things[below].Y - Gap);
                if ((outer > bestOuter || place.Y > best.Y) && IsFree(plan, place))
                    (best, bestOuter) = (place, outer);
            }
        }
        return bestOuter > 0 ? best : null;
    }

    private bool IsFree(ScreenPlan plan, Rect place)
    {
        foreach (Rect taken in plan.Things)
            if (taken.Width > 0 && place.Inflate(Gap / 2).Overlaps(taken))
                return false;
        return place.Y >= -Size.Y && !place.Overlaps(new Rect(-Half, -Size.Y, 2 * Half, Controls)) && !Covers(place, plan.Board);
    }

    private static bool IsOneColumn(ScreenPlan plan, Thing[] things, int side)
    {
        float? column = null;
        for (int at = 0; at < things.Length; at++)
            if (things[at].Side == side && !things[at].IsPanel && plan.Things[at].X != (column ??= plan.Things[at].X))
                return false;
        return true;
    }

    private static float Widest(Thing[] things, int side)
    {
        float widest = 0;
        foreach (Thing thing in things)
            widest = Math.Max(widest, thing.Side == side ? thing.Size.X : 0);
        return widest;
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
