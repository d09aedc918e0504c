// Colours: mixing and fading them, and the filter that tints a picture.
namespace Orvel.Engine.Drawing;

public static class Colors
{
    /// <summary>From this colour (0) to another (1).</summary>
    public static Color Mix(this Color from, Color to, float part)
    {
        part = Math.Clamp(part, 0, 1);
        return new Color(Blend(from.Red, to.Red), Blend(from.Green, to.Green), Blend(from.Blue, to.Blue), Blend(from.Alpha, to.Alpha));

        byte Blend(byte a, byte b) => (byte)MathF.Round(a + (b - a) * part);
    }

    /// <summary>The same colour with its opacity times this.</summary>
    public static Color Fade(this Color color, float opacity) => color.WithAlpha((byte)MathF.Round(color.Alpha * Math.Clamp(opacity, 0, 1)));

    /// <summary>"#RRGGBB", "#AARRGGBB" or a common name.</summary>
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

/// <summary>Keeps the filter of a colour, so that a tinted picture makes nothing new each frame.</summary>
internal struct Tint
{
    private SKColorFilter? _filter;
    private uint _of;

    public void Apply(SKPaint paint, Color color, float opacity)
    {
        paint.Color = SKColors.White.WithAlpha((byte)MathF.Round(color.Alpha * opacity));
        uint opaque = (uint)color | 0xFF000000;
        if (opaque == 0xFFFFFFFF)
        {
            paint.ColorFilter = null;
            return;
        }
        if (_filter == null || _of != opaque)
        {
            _filter?.Dispose();
            _filter = SKColorFilter.CreateBlendMode(new Color(opaque), SKBlendMode.Modulate);
            _of = opaque;
        }
        paint.ColorFilter = _filter;
    }

    public readonly void Dispose() => _filter?.Dispose();
}
