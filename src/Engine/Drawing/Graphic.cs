// The base of all that is seen: it paints its object's rect.
namespace Orvel.Engine.Drawing;

public abstract class Graphic : Component
{
    private Color _color = SKColors.White;

    /// <summary>A tint for pictures, the colour itself for text and shapes; its alpha always counts.</summary>
    public Color Color
    {
        get => _color;
        set
        {
            if (_color == value)
                return;
            _color = value;
            Changed();
        }
    }

    /// <summary>How far it paints beyond its rect (shadows, glows), in canvas units.</summary>
    public virtual float Overflow => 24;

    /// <summary>True when Paint itself honours <see cref="Opacity"/>, which spares a layer for single fading objects.</summary>
    protected internal virtual bool FadesItself => false;

    /// <summary>The fading of the object, for graphics that fade themselves; 1 otherwise.</summary>
    protected internal float Opacity { get; internal set; } = 1;

    /// <summary>Paints the rect: the origin is its top left corner, y points down, units are those of the canvas.</summary>
    protected internal abstract void Paint(SKCanvas canvas, float width, float height);

    /// <summary>To be called when the next picture differs from the last.</summary>
    public void Changed() => Object?.Invalidate();

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Changed();
    }
}
