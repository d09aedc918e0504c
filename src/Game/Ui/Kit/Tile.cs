// A small coloured box with a text; both colour and text can change when a list reuses it.
namespace Orvel.Ui.Kit;

public sealed class Tile(Surface ground, Label label) : Component
{
    /// <param name="look">One of <see cref="Look.Tiles"/> or any other style; only its colours are used.</param>
    public void Show(string text, ButtonLook look)
    {
        ground.Look = look.Surface with { Radius = 18, Depth = 0, Gloss = Gloss.None };
        label.Color = look.Text;
        label.Text = text;
    }
}
