// The lamp button below a card, which holds or releases the card.
using static Orvel.Games.Cards.VideoPoker.DinerArt;

namespace Orvel.Games.Cards.VideoPoker;

/// <summary>
/// Shows whether a card is held and passes presses on to onPress; a press doesn't change the lamp
/// itself, so the owner must call Show with the new state.
/// </summary>
internal sealed class HoldLamp(Action onPress) : Component, IPressHandler
{
    private static readonly Color s_steel = new(0xFF2C4058);

    private Surface _surface = null!;
    private Label _label = null!;

    public static SceneObject Build(Action onPress)
    {
        var lamp = new HoldLamp(onPress);
        SceneObject button = Make.Box(LampOff, 172, 46, "HoldLamp").Out(out lamp._surface)
            .With(Make.Text("", 34, weight: 800).At(0, 1).Out(out lamp._label));
        // Gives the label its first text and colour, as it is created empty.
        lamp.Show(isHeld: false);
        return button.With(lamp);
    }

    public void Show(bool isHeld)
    {
        _surface.Look = isHeld ? LampOn : LampOff;
        _label.Text = Text(isHeld ? "VIDEO_POKER.HELD" : "VIDEO_POKER.HOLD");
        _label.Color = isHeld ? Look.Brown : s_steel;
    }

    /// <summary>
    /// Acts as soon as the pointer goes down, so the release has nothing to do.
    /// </summary>
    void IPressHandler.OnPressed(Pointer pointer) => onPress();

    void IPressHandler.OnReleased(Pointer pointer) { }
}
