// Several images that change their pictures together, when the group's State changes.
namespace Orvel.Ui.Widgets;

public sealed class UIImageGroup(params UIImageGroup.Element[] elements)
{
    private int _state = -1;

    /// <summary>An image of the group, with one picture for each value of the group's State.</summary>
    public sealed record Element(Image Image, params Picture[] Graphic);

    public int State
    {
        get => _state;
        set
        {
            if (value == _state)
                return;
            if (value < 0)
                throw new ArgumentOutOfRangeException(nameof(value), $"State can not smaller then zero ! value : {value}");
            foreach (Element element in elements)
                element.Image.Override = element.Graphic[value];
            _state = value;
        }
    }
}
