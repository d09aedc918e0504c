// Zezove Revoved's picture in the list of games: the octopus under its bubbles.
namespace Orvel.Games.Quick.ZezoveRevoved;

internal static class ReefPoster
{
    private const float Width = 800, Height = 1000;

    public static Picture Picture { get; } = Picture.From(Width, Height, static (canvas, width, height) =>
    {
        canvas.ClipRect(new SKRect(0, 0, width, height));
        // Fits a scene of 1000 by 1250 units into the picture: 0.8 × 1000 is 800, and 0.8 × 1250
        // is 1000. The coordinates below are in scene units.
        canvas.Scale(0.8f * width / Width, 0.8f * height / Height);
        Reef.Paint(canvas, 1000, 1250, 1010);
        (float X, float Y, float Radius, Color Color)[] bubbles =
        [
            (690, 290, 170, ReefArt.Pink), (290, 330, 130, ReefArt.Mint), (470, 110, 70, ReefArt.Coral),
            (130, 130, 56, ReefArt.Lilac), (880, 530, 66, ReefArt.Lilac), (110, 520, 50, BubbleModel.DefaultGrowingBubbleColor),
        ];
        foreach ((float x, float y, float radius, Color color) in bubbles)
            ReefArt.PaintGlass(canvas, x, y, radius, color);
        // Dividing by the picture's own width makes the gem 190 units wide, whatever size the
        // picture has.
        canvas.DrawStanding(Picture.Named("gem"), 690, 385, 190 / Picture.Named("gem").Size.X);
        canvas.DrawStanding("rock", 500, 1230, 1.7f);
        // The portrait comes last because this move and scale aren't undone, and would shift
        // anything drawn after them.
        canvas.Translate(500, 980);
        canvas.Scale(1.35f);
        Octopus.PaintPortrait(canvas);
    }, "reef-poster");
}
