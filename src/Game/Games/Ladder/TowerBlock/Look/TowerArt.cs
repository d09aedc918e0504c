// Drawings and colours of Tower Block, shared by the game, its tutorials and the list of games.
namespace Orvel.Games.Ladder.TowerBlock;

internal static class TowerArt
{
    public static readonly Color Pale = new(0xFFA8D8FF), Navy = new(0xFF0F2A5C), Steel = new(0xFF2A2E44);

    public static Picture Named(string name) => Picture.Named($"TowerBlock/{name}");

    public static Picture Floor(int pattern) => Named($"floor-{pattern + 1}");

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Named(name), scale, name);

    public static void DrawStanding(this SKCanvas canvas, string name, float x, float y, float scale = 1) => canvas.DrawStanding(Named(name), x, y, scale);
}
