// Shared colours and drawings of Durid Ezoroz, the stock trading game.
namespace Orvel.Games.Nerve.DuridEzoroz;

/// <summary>Colours of the chart: <see cref="Positive"/> while the price is above its start, <see cref="Negative"/> while it's below.</summary>
public sealed record ChartVisual(Color Line, Color Fill, Color FillBottom, SurfaceLook Label)
{
    /// <summary>
    /// Creating these reads TraderArt's colours, so TraderArt's own static initialisers mustn't
    /// read ChartVisual, or one class could see the other's fields unset.
    /// </summary>
    public static readonly ChartVisual Positive = Of(Sign.Positive), Negative = Of(Sign.Negative);

    private static ChartVisual Of(Sign sign)
    {
        Color neon = TraderArt.Neon(sign);
        return new(neon, neon.Fade(0.62f), neon.Fade(0.2f), new SurfaceLook
        {
            Top = TraderArt.Ink.Mix(neon, 0.3f),
            Bottom = TraderArt.Ink.Mix(neon, 0.1f),
            Radius = 60,
            Rim = neon,
            RimWidth = 6,
            Glow = neon.Fade(0.55f),
        });
    }
}

internal static class TraderArt
{
    /// <summary>
    /// Static members are initialised from top to bottom, so keep the colours above the pictures
    /// that draw with them.
    /// </summary>
    public static readonly Color Ink = new(0xFF0A101E), Cyan = new(0xFF4FE0FF), Pink = new(0xFFFF4FC3), Amber = new(0xFFFFC45A);

    public static Picture Glow { get; } = Art.Light("trader-glow", [0, 0.3f, 1], 0xE0FFFFFF, 0x60FFFFFF, 0x00FFFFFF);

    /// <summary>Backdrop of the price chart: past prices as faint candlesticks, with trading volumes as bars below them.</summary>
    public static Picture Past { get; } = Picture.From(ChartWindow.Width, ChartWindow.Height, static (canvas, width, height) =>
    {
        const int days = 24;
        // The fixed seed gives the same chart each time.
        var random = new Random(4);
        using var paint = new SKPaint { IsAntialias = true, StrokeWidth = 4 };
        float step = width / days;
        float price = 0.66f * height;
        for (int day = 0; day < days; day++)
        {
            // Y grows downwards, so a smaller value is a higher price. Each day moves by between
            // +0.055 and -0.085 of the height, on average -0.015, so the prices tend to climb. The
            // clamp keeps them between 20 and 80 % of the height.
            float next = Math.Clamp(price - height * (0.14f * random.NextSingle() - 0.055f), 0.2f * height, 0.8f * height);
            float x = (day + 0.5f) * step;
            Color neon = Neon(next < price ? Sign.Positive : Sign.Negative);
            // The margin of 4 on both sides keeps a candle at least 8 high, even on a day without
            // change.
            float top = Math.Min(price, next) - 4;
            float bottom = Math.Max(price, next) + 4;
            float wick = height * (0.02f + 0.05f * random.NextSingle());
            paint.Color = neon.Fade(0.3f);
            canvas.DrawLine(x, top - wick, x, bottom + wick, paint);
            canvas.DrawRoundRect(x - 0.32f * step, top, 0.64f * step, bottom - top, 5, 5, paint);
            float volume = height * (0.04f + 0.1f * random.NextSingle());
            // The bar reaches 8 below the picture, so its rounded lower corners are cut off and it
            // seems to stand on the edge.
            canvas.Box(x - 0.38f * step, height - volume, 0.76f * step, volume + 8, Cyan.Fade(0.16f), 6);
            price = next;
        }
    }, "trader-past");

    /// <summary>
    /// Math.Sign gives -1, 0 or 1, which becomes 0, 1 or 2. The cast therefore depends on the order
    /// of Sign's members: negative, zero, positive.
    /// </summary>
    public static Sign SignOf(int percent) => (Sign)(Math.Sign(percent) + 1);

    /// <summary>
    /// Any sign other than the two named gets the pale neutral colour, as for a result of 0%.
    /// </summary>
    public static Color Neon(Sign sign) => new(sign switch { Sign.Positive => 0xFF35F59A, Sign.Negative => 0xFFFF5872, _ => 0xFFDCEBFF });

    /// <summary>Style of a bright box with dark text on it.</summary>
    public static SurfaceLook Plate(Sign sign, float radius) =>
        new() { Top = Neon(sign).Mix(SKColors.White, 0.35f), Bottom = Neon(sign), Radius = radius, Rim = new(0xB0FFFFFF), Gloss = Look.Gold.Surface.Gloss };

    public static Picture Named(string name) => Picture.Named("DuridEzoroz/" + name);

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Named(name), scale, name);
}
