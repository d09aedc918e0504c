// Drawings of Classic Tower, shared by the game, its tutorials and the list of games.
namespace Orvel.Games.Ladder.ClassicTower;

/// <summary>
/// Finds the game's pictures by name and also paints whole towers on a canvas, without scene
/// objects. Poster and Miniature set up the scale and origin, then PaintTower stacks the floors and
/// PaintDoor fills in each door. Sizes come from Keep and Door, so a change there alters these
/// pictures too.
/// </summary>
internal static class KeepArt
{
    public static Picture Poster { get; } = Picture.From(800, 1000, static (canvas, width, height) =>
    {
        // All positions below are for a canvas of 1040 by 1300, which has the same proportions as
        // 800 by 1000.
        canvas.Scale(width / 1040, height / 1300);
        Dawn.Paint(canvas, 1040, 1300);
        // Moves the origin to the foot of the tower, right of the middle to make room for the
        // knight.
        canvas.Translate(560, 1130);
        canvas.DrawStanding(Named("crag"), 0, 420);
        PaintTower(canvas, ["cgc", "cgd", "ccc"]);
        canvas.DrawStanding(Named("cloud"), 330, 190, 1.3f);
        // The knight is put together from parts at double size; later ones cover earlier ones, so
        // the face must follow the head.
        canvas.DrawStanding(Named("knight-body"), -330, 110, 2);
        canvas.DrawStanding(Named("knight-plume"), -372, -340, 2);
        canvas.DrawStanding(Named("knight-head"), -330, -80, 2);
        canvas.DrawStanding(Named("knight-glad"), -330, -80, 2);
        canvas.DrawStanding(Named("knight-sword"), -462, -10, 2);
        canvas.DrawStanding(Named("knight-shield"), -220, 80, 2);
    }, "classic-tower-poster");

    /// <summary>
    /// Only for pictures in the game's own folder; shared ones such as the gem are looked up
    /// without the prefix.
    /// </summary>
    public static Picture Named(string name) => Picture.Named("ClassicTower/" + name);

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Named(name), scale, name);

    /// <param name="rows">Floors, bottom first, with one letter per door: c = closed, g = gem, d = dragon.</param>
    public static Picture Miniature(string[] rows, float width, float height) => Picture.From(width, height, (canvas, shownWidth, shownHeight) =>
    {
        canvas.Translate(shownWidth / 2, shownHeight);
        // The height alone sets the scale: three floors need 3 * 210 + 430 + 30 = 1090 units, so a
        // height of 545 halves them.
        canvas.Scale(shownHeight / (rows.Length * Keep.FloorHeight + Keep.RoofHeight + 30));
        PaintTower(canvas, rows);
    });

    // Paints the tower upwards from the origin, which is the middle of its foot.
    private static void PaintTower(SKCanvas canvas, string[] rows)
    {
        foreach ((int row, string doors) in rows.Index())
        {
            // Up is negative on the canvas, so each floor stands 210 further below zero.
            float foot = -row * Keep.FloorHeight;
            // Three doors get 212 each and stay at full size, with centres at -212, 0 and 212;
            // eight get 79.5 and shrink to 0.53.
            float doorSpace = Keep.DoorsWidth / doors.Length;
            canvas.DrawStanding(Named($"floor-{row % 2}"), 0, foot);
            foreach ((int column, char door) in doors.Index())
                PaintDoor(canvas, door, doorSpace * (column + 0.5f) - Keep.DoorsWidth / 2, foot - Keep.Ledge, Door.ScaleIn(doorSpace));
        }
        float top = -rows.Length * Keep.FloorHeight;
        // Adding the overlap lowers the roof onto the top floor.
        canvas.DrawStanding(Named("roof"), 0, top + Keep.RoofOverlap);
        // Makes the chest 270 wide whatever the picture's own size, as on the board.
        canvas.DrawStanding(Picture.Named("chest-open"), 0, top - 40, 270 / Picture.Named("chest-open").Size.X);
    }

    private static void PaintDoor(SKCanvas canvas, char door, float x, float y, float scale)
    {
        canvas.DrawStanding(Named("arch"), x, y, scale);
        switch (door)
        {
            case 'c':
                canvas.DrawStanding(Named("leaf"), x - 27 * scale, y, scale);
                // The negative scale mirrors the left leaf's picture for the right side.
                canvas.DrawStanding(Named("leaf"), x + 27 * scale, y, -scale);
                break;
            case 'g':
                PaintRoom("room-gem", Picture.Named("gem"), contentWidth: 104, raisedBy: 22);
                break;
            // Any letter other than c and g ends up as a dragon, including a typing error.
            default:
                PaintRoom("room-dragon", Named("dragon"), contentWidth: 160, raisedBy: 0);
                break;
        }

        void PaintRoom(string room, Picture content, float contentWidth, float raisedBy)
        {
            canvas.DrawStanding(Named(room), x, y, scale);
            // Dividing by the picture's width gives the content a fixed width, which then shrinks
            // with the door, as does its height above the floor.
            canvas.DrawStanding(content, x, y - raisedBy * scale, scale * contentWidth / content.Size.X);
        }
    }
}
