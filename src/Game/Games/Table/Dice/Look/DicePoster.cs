// Picture of Dice for the list of games: the captain with the die.
namespace Orvel.Games.Table.Dice;

/// <summary>
/// Paints the poster once into a picture by reusing the painters of the game's background, captain
/// and die. The canvas's origin is moved step by step and the moves add up, so the order of the
/// calls matters.
/// </summary>
internal static class DicePoster
{
    private const float Width = 800, Height = 1000, Rail = 520;

    public static Picture Picture { get; } = Art.Poster("dice-poster", Width, Height, static canvas =>
    {
        // The scenery is 1050 wide but starts at -250, which puts its middle at 275 and the moon
        // at 275 + 392 = 667, inside the poster's 800.
        canvas.Translate(-250, 0);
        DiceWorld.PaintSea(canvas, 1050, Rail + 1);
        canvas.Translate(0, Rail);
        DiceWorld.PaintDeck(canvas, 1050, Height - Rail);
        canvas.Translate(250, -Rail);
        canvas.DrawStanding("galleon", 720, Rail - 150, 0.6f);
        canvas.DrawStanding("mainmast", 400, Rail + 185, 0.76f);
        Landscape.Glow(canvas, 280, 190, 170, new(0x99FFC85A));
        canvas.DrawStanding("lantern", 280, 246, 0.66f);
        canvas.DrawStanding("barrel", 160, 880);
        canvas.DrawStanding("tub", 520, 890, 0.95f);
        canvas.Translate(10, 176);
        Captain.PaintPortrait(canvas);
        // Adds up to (520, 502), above the tub at x = 520.
        canvas.Translate(510, 326);
        canvas.Scale(0.95f);
        PaintDie(canvas);
    });

    private static void PaintDie(SKCanvas canvas)
    {
        DieCube cube = GreatDieArt.CreateCube();
        cube.PaintAtOrigin(canvas);
        (Vector3 right, Vector3 facing) = cube.OnePipFace;
        Vector3 up = Vector3.Cross(facing, right);
        // Maps the face's plane onto the canvas: the columns are its right side, its up side and
        // its middle. The second row is negated because y points down on the canvas.
        canvas.Concat(new SKMatrix(right.X, -up.X, DieCube.Half * facing.X, -right.Y, up.Y, -DieCube.Half * facing.Y, 0, 0, 1));
        canvas.Translate(-152, -152);
        GreatDieArt.Won.Paint(canvas, 304, 304);

        // A seven, outlined like the numbers in the game.
        foreach ((Color color, float thickness) in new[] { (DiceArt.Navy, 54f), (SKColors.White, 36) })
        {
            canvas.Line(112, 100, 194, 100, color, thickness);
            canvas.Line(194, 100, 138, 212, color, thickness);
        }
    }
}
