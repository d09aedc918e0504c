// Picture of Durid Ezoroz for the list of games: the bull and a rising chart.
using static Orvel.Games.Nerve.DuridEzoroz.TraderArt;

namespace Orvel.Games.Nerve.DuridEzoroz;

internal static class TraderPoster
{
    private const float Width = 800, Height = 1000;

    public static Picture Picture { get; } = Art.Poster("trader-poster", Width, Height, static canvas =>
    {
        RainyCity.Paint(canvas, Width, 1.3f * Height);
        canvas.DrawStanding(Named("rally"), 400, 740);
        canvas.Save();
        canvas.Translate(590, 745);
        canvas.Scale(1.3f);
        Broker.PaintPortrait(canvas);
        canvas.Restore();
        canvas.DrawStanding(Named("desk-legs"), 400, 1075);
        canvas.DrawStanding(Named("desk"), 400, 1075);
        canvas.DrawStanding(Named("things"), 330, 815);
    });
}
