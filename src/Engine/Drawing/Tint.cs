// Mixes, fades and parses colours, and tints pictures.
namespace Orvel.Engine.Drawing;

public static class Colors
{
    /// <summary>Interpolates between two colours: an amount of 0 returns the first, 1 the second.</summary>
    public static Color Mix(this Color from, Color to, float amount)
    {
        amount = Math.Clamp(amount, 0, 1);
        return new Color(Blend(from.Red, to.Red), Blend(from.Green, to.Green), Blend(from.Blue, to.Blue), Blend(from.Alpha, to.Alpha));

        byte Blend(byte a, byte b) => (byte)MathF.Round(a + (b - a) * amount);
    }

    /// <summary>Multiplies the colour's alpha by an opacity from 0 to 1.</summary>
    public static Color Fade(this Color color, float opacity) => color.WithAlpha((byte)MathF.Round(color.Alpha * Math.Clamp(opacity, 0, 1)));

    /// <summary>Understands "#RRGGBB", "#AARRGGBB" and common colour names.</summary>
    public static bool TryParse(string text, out Color color)
    {
        if (Color.TryParse(text, out color))
            return true;
        color = text.ToLowerInvariant() switch
        {
            "white" => SKColors.White,
            "black" => SKColors.Black,
            "red" => new Color(0xFFFF5D6C),
            "green" => new Color(0xFF5FE36A),
            "blue" => new Color(0xFF4BC8FF),
            "yellow" => new Color(0xFFFFD84D),
            "orange" => new Color(0xFFFF9A1F),
            "purple" => new Color(0xFFA35BFF),
            _ => default,
        };
        return color != default;
    }
}

/// <summary>Applies a tint and an opacity to an SKPaint, without allocating a filter each frame.</summary>
internal struct Tint
{
    private SKColorFilter? _filter;
    private uint _filterColor;

    public void Apply(SKPaint paint, Color color, float opacity)
    {
        paint.Color = SKColors.White.WithAlpha((byte)MathF.Round(color.Alpha * opacity));
        uint opaque = (uint)color | 0xFF000000;
        if (opaque == 0xFFFFFFFF)
        {
            paint.ColorFilter = null;
            return;
        }
        if (_filter == null || _filterColor != opaque)
        {
            _filter?.Dispose();
            _filter = SKColorFilter.CreateBlendMode(new Color(opaque), SKBlendMode.Modulate);
            _filterColor = opaque;
        }
        paint.ColorFilter = _filter;
    }

    public readonly void Dispose() => _filter?.Dispose();
}
