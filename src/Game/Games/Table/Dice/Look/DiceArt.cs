// Colours and pictures shared by the drawings of Dice.
namespace Orvel.Games.Table.Dice;

internal static class DiceArt
{
    /// <summary>Colour of text on parchment and bone.</summary>
    public static readonly Color Ink = new(0xFF4D2A10);

    public static readonly Color Navy = new(0xFF081630);

    public static Picture LampLight { get; } = Art.Light("dice-lamp-light", [0, 0.35f, 1], 0x99FFC85A, 0x38FFA83A, 0x00FF9A1F);

    /// <summary>Colour of "under" or "over" on the button, the number line and the die.</summary>
    public static Color Side(bool isUnder) => isUnder ? new(0xFF12A0F5) : new(0xFFFF7E14);

    public static Color Result(bool isWin) => isWin ? new(0xFF2FD04E) : new(0xFFF0304A);

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Picture.Named("Dice/" + name), scale, name);

    /// <summary>Paints a drawing with the middle of its bottom edge at this point, mirrored if the scale is negative.</summary>
    public static void DrawStanding(this SKCanvas canvas, string name, float x, float y, float scale = 1) => canvas.DrawStanding(Picture.Named("Dice/" + name), x, y, scale);
}
