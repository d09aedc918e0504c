// Picture of a planet, the rocket or the black hole. A planet has a face that shows its mood.
namespace Orvel.Games.Quick.Rivar;

public enum Mood { Calm, Blink, Glad, Scared }

/// <summary>Sets the object's <see cref="Image"/> to the element's picture; planets also get a facial expression.</summary>
public sealed class ElementFace : Component
{
    private const double BlinkEvery = 3.7, BlinkSeconds = 0.14;

    private Mood _mood;
    private float _moodSecondsLeft;

    public ElementType ElementType { get; set { field = value; Show(_mood); } }

    public void SetMood(Mood mood, float seconds)
    {
        _moodSecondsLeft = seconds;
        Show(mood);
    }

    protected override void OnUpdate()
    {
        _moodSecondsLeft -= Time.Delta;
        if (_moodSecondsLeft <= 0)
            Show((Time.Game + 1.3 * (int)ElementType) % BlinkEvery < BlinkSeconds ? Mood.Blink : Mood.Calm);
    }

    private void Show(Mood mood)
    {
        _mood = mood;
        if (Object?.Get<Image>() is { } image)
            image.Picture = RivarArt.DrawingOf(ElementType, mood);
    }
}
