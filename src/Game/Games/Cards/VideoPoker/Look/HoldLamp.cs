// The button of the machine under each card: it holds the card too, and burns while that is held.
using static Orvel.Games.Cards.VideoPoker.DinerArt;

namespace Orvel.Games.Cards.VideoPoker;

internal sealed class HoldLamp(Action press) : Component, IPressHandler
{
    private static readonly Color s_steel = new(0xFF2C4058);

    private Surface _surface = null!;
    private Label _label = null!;

    public static SceneObject Build(Action press)
    {
        var lamp = new HoldLamp(press);
        SceneObject one = Make.Box(LampOff, 172, 46, "HoldLamp").Out(out lamp._surface).With(Make.Text("", 34, weight: 800).At(0, 1).Out(out lamp._label));
        lamp.Show(isHeld: false);
        return one.With(lamp);
    }

    public void Show(bool isHeld)
    {
        _surface.Look = isHeld ? LampOn : LampOff;
        (_label.Text, _label.Color) = (Text(isHeld ? "VIDEO_POKER.HELD" : "VIDEO_POKER.HOLD"), isHeld ? Look.Brown : s_steel);
    }

    void IPressHandler.OnPressed(Pointer pointer) => press();

    void IPressHandler.OnReleased(Pointer pointer) { }
}
