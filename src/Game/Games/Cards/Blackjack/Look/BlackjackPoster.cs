// Blackjack's picture in the list of games.
using Orvel.Games.Common.Cards;
using Orvel.Meta.Cities;

namespace Orvel.Games.Cards.Blackjack;

/// <summary>
/// Composes the list picture from back to front: city backdrop, then cat dealer, table, chips and
/// two cards in coordinates centred on the table's edge. The drawing order decides what covers
/// what.
/// </summary>
internal static class BlackjackPoster
{
    private const float Width = 800, Height = 1000, TableY = 470, Zoom = 1.15f;

    public static Picture Picture { get; } = Art.Poster("blackjack-poster", Width, Height, static canvas =>
    {
        canvas.DrawStanding(CityPictures.DefaultBackground, 470, 560, 0.56f);
        canvas.Translate(Width / 2, TableY);
        canvas.Scale(Zoom);
        TableFigure.PaintPortrait(canvas, FigureLook.Cat, () => canvas.DrawStanding("table", 0, 1226));
        // Chips 0 to 4 form the left pile and 5 to 8 the right; chip % 5 restarts the height, so
        // both begin at 250.
        for (int chip = 0; chip < 9; chip++)
            canvas.DrawStanding($"chip-{chip / 2}", chip < 5 ? -262 : 262, 250 - 13 * (chip % 5), 1.15f);
        PaintCard(canvas, 39, -62, -12);
        PaintCard(canvas, 12, 66, 11);
    });

    private static void PaintCard(SKCanvas canvas, int id, float x, float degrees)
    {
        canvas.Save();
        canvas.Translate(x, 180);
        canvas.RotateDegrees(degrees);
        canvas.DrawStanding(CardArt.Faces[id], 0, 120, 1.4f);
        canvas.Restore();
    }
}
