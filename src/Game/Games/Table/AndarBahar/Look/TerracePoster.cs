// Picture of Andar Bahar for the list of games: the peacock behind a matching pair.
using Orvel.Games.Common.Cards;

namespace Orvel.Games.Table.AndarBahar;

/// <summary>
/// Paints the poster once from back to front, reusing the terrace, the peacock's portrait and the
/// board's drawings. After the translation, coordinates are relative to the middle of the table's
/// rim, with y growing downwards.
/// </summary>
internal static class TerracePoster
{
    private const float Width = 800, Height = 1000, Rim = 560;

    public static Picture Picture { get; } = Art.Poster("andar-bahar-poster", Width, Height, static canvas =>
    {
        TerraceWorld.Paint(canvas, Width, Height, 960);
        canvas.Translate(Width / 2, Rim);
        Peacock.PaintPortrait(canvas);
        Picture table = TerraceArt.Drawing("table");
        // Puts the table's top edge 24 above the rim, as on the board.
        canvas.DrawStanding(table, 0, table.Size.Y - 24);
        Landscape.Glow(canvas, 0, 90, 330, new(0xE0FFD060));
        foreach ((int side, CardSuite suit) in (ReadOnlySpan<(int, CardSuite)>)[(-1, CardSuite.Spades), (1, CardSuite.Hearts)])
        {
            canvas.DrawStanding(TerraceArt.Drawing("lamp"), side * 300, 130, 1.2f);
            canvas.DrawStanding(TerraceArt.Drawing("flame"), side * 300, 70, 1.2f);
            canvas.Save();
            // Tilts the card around a point far below it, so the pair fans out; Restore keeps the
            // tilt from the next side.
            canvas.RotateDegrees(9 * side, 0, 500);
            Picture card = CardArt.Faces[Common.Cards.Cards.Queen(suit)];
            canvas.DrawStanding(card, side * 26, 230, 270 / card.Size.Y);
            canvas.Restore();
        }
    });
}
