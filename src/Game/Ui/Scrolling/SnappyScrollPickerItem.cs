// One text of a picker: large in the middle, smaller and darker towards the edges.
namespace Orvel.Ui.Scrolling;

public sealed class SnappyScrollPickerItem : InfinityBaseItem
{
    private readonly Label _label;
    private readonly ButtonLook _look;

    private SnappyScrollPickerItem(Label label, ButtonLook look) => (_label, _look) = (label, look);

    public string Value => _label.Text;

    public static SceneObject Build(float width, float height, ButtonLook look)
    {
        SceneObject text = Make.Text("", 0.8f * height, weight: 800).Named("Text").Stretch(44, 0, 44, 0).Out(out Label label);
        label.AutoShrink = true;
        return new SceneObject { Size = new Vector2(width, height), Components = { new SnappyScrollPickerItem(label, look) }, Children = { text } };
    }

    public void SetValue(string text) => _label.Text = text;

    /// <summary>Makes the text smaller and darker the farther it is from the picker's middle.</summary>
    /// <param name="rows">Distance of the text from the picker's middle, in rows.</param>
    /// <param name="edge">The same distance at the picker's edge, where the text is smallest.</param>
    internal void SetDistance(float rows, float edge)
    {
        float away = Math.Min(1, rows / (edge + 0.2f));
        float chosen = Math.Clamp(1 - rows, 0, 1);
        float size = 0.7f - 0.14f * away + 0.3f * chosen * chosen * (3 - 2 * chosen);
        _label.Object.Scale = new Vector2(size, size * (1 - 0.4f * away * away));
        // The text changes its colour at the edge of the picker's bright band.
        _label.Color = SKColors.White.Mix(Look.Quiet, away).Mix(_look.Text, Math.Clamp((0.6f - rows) / 0.2f, 0, 1)).Fade(1 - 0.85f * away * away);
    }
}
