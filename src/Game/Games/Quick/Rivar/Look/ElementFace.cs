// The face of an element: a planet blinks at rest, beams when it is drawn and fears the black hole. Rocket and black hole have but one.
namespace Orvel.Games.Quick.Rivar;

public enum Mood { Calm, Blink, Glad, Scared }

/// <summary>Shows the element in its object's image.</summary>
public sealed class ElementFace : Component
{
    private const double BlinkEvery = 3.7, BlinkSeconds = 0.14;

    private Mood _mood;
    private float _left;

    public ElementType ElementType { get; set { field = value; Show(_mood); } }

    public void Feel(Mood mood, float seconds)
    {
        _left = seconds;
        Show(mood);
    }

    protected override void OnUpdate()
    {
        _left -= Time.Delta;
        if (_left <= 0)
            Show((Time.Game + 1.3 * (int)ElementType) % BlinkEvery < BlinkSeconds ? Mood.Blink : Mood.Calm);
    }

    private void Show(Mood mood)
    {
        _mood = mood;
        if (Object?.Get<Image>() is { } image)
            image.Picture = RivarArt.DrawingOf(ElementType, mood);
    }
}
