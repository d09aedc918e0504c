// The drawings of Classic Tower: as parts of a scene, and put together into a whole tower for the poster and the lessons.
namespace Orvel.Games.Ladder.ClassicTower;

internal static class KeepArt
{
    public static Picture Poster { get; } = Picture.From(800, 1000, static (canvas, width, height) =>
    {
        canvas.Scale(width / 1040, height / 1300);
        Dawn.Paint(canvas, 1040, 1300);
        canvas.Translate(560, 1130);
        canvas.Stand(Named("crag"), 0, 420);
        PaintTower(canvas, ["cgc", "cgd", "ccc"]);
        canvas.Stand(Named("cloud"), 330, 190, 1.3f);
        canvas.Stand(Named("knight-body"), -330, 110, 2);
        canvas.Stand(Named("knight-plume"), -372, -340, 2);
        canvas.Stand(Named("knight-head"), -330, -80, 2);
        canvas.Stand(Named("knight-glad"), -330, -80, 2);
        canvas.Stand(Named("knight-sword"), -462, -10, 2);
        canvas.Stand(Named("knight-shield"), -220, 80, 2);
    }, "classic-tower-poster");

    public static Picture Named(string name) => Picture.Named("ClassicTower/" + name);

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Named(name), scale, name);

    /// <summary>A whole tower, as high as the picture.</summary>
    /// <param name="rows">From the lowest, a letter for each door: closed, gem or dragon.</param>
    public static Picture Miniature(string[] rows, float width, float height) => Picture.From(width, height, (canvas, shownWidth, shownHeight) =>
    {
        canvas.Translate(shownWidth / 2, shownHeight);
        canvas.Scale(shownHeight / (rows.Length * Keep.FloorHeight + Keep.RoofHeight + 30));
        PaintTower(canvas, rows);
    });

    // It stands on the origin.
    private static void PaintTower(SKCanvas canvas, string[] rows)
    {
        foreach ((int row, string doors) in rows.Index())
        {
            float foot = -row * Keep.FloorHeight, step = Keep.DoorsWidth / doors.Length;
            canvas.Stand(Named($"floor-{row % 2}"), 0, foot);
            foreach ((int column, char door) in doors.Index())
                PaintDoor(canvas, door, step * (column + 0.5f) - Keep.DoorsWidth / 2, foot - Keep.Ledge, Door.ScaleIn(step));
        }
        float top = -rows.Length * Keep.FloorHeight;
        canvas.Stand(Named("roof"), 0, top + Keep.RoofOverlap);
        canvas.Stand(Picture.Named("chest-open"), 0, top - 40, 270 / Picture.Named("chest-open").Size.X);
    }

    private static void PaintDoor(SKCanvas canvas, char door, float x, float y, float scale)
    {
        canvas.Stand(Named("arch"), x, y, scale);
        if (door == 'c')
        {
            canvas.Stand(Named("leaf"), x - 27 * scale, y, scale);
            canvas.Stand(Named("leaf"), x + 27 * scale, y, -scale);
            return;
        }
        (string room, Picture guest, float size, float up) = door == 'g' ? ("room-gem", Picture.Named("gem"), 104, 22) : ("room-dragon", Named("dragon"), 160, 0);
        canvas.Stand(Named(room), x, y, scale);
        canvas.Stand(guest, x, y - up * scale, scale * size / guest.Size.X);
    }
}
