// The base class of every component that draws something in its object's rect.
namespace Orvel.Engine.Drawing;

public abstract class Graphic : Component
{
    private Color _color = SKColors.White;

    /// <summary>Tint of a picture, or the colour of text and shapes.</summary>
    public Color Color
    {
        get => _color;
        set
        {
            if (_color == value)
                return;
            _color = value;
            Invalidate();
        }
    }

    /// <summary>Margin around the rect for shadows and glows, in canvas units.</summary>
    public virtual float Overflow => 24;

    /// <summary>True if Paint applies <see cref="Opacity"/> itself, which avoids a slow offscreen layer while the object fades.</summary>
    protected internal virtual bool AppliesOpacity => false;

    /// <summary>The opacity for Paint to apply, or 1 if the renderer fades the object instead.</summary>
    protected internal float Opacity { get; internal set; } = 1;

    /// <summary>Draws in canvas units, from the rect's top left corner with y pointing down.</summary>
    protected internal abstract void Paint(SKCanvas canvas, float width, float height);

    /// <summary>Call this whenever Paint would draw something different.</summary>
    public void Invalidate() => Object?.Invalidate();

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Invalidate();
    }
}
