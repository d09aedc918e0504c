// A gold button that takes gems off the rings: its word, its amount, and on its upper edge the counter of its multiplier.
using System.Globalization;
using Orvel.Ui.Controls;

namespace Orvel.Games.Quick.Rivar;

public sealed class CollectButton(string wordKey) : Component
{
    /// <summary>Its rect reaches so far beyond the button, so that a lesson leaves the counter in sight.</summary>
    private const float CounterRoom = 40;

    private const long AbbreviatedFrom = 100_000;

    private Button _button = null!;
    private ButtonFace _face = null!;
    private Label _word = null!, _amount = null!, _multiplier = null!;
    private SceneObject _counter = null!;
    private Burst _glow = null!;
    private float _lastMultiplier;

    public string AmountText => _amount.Text;
    public string MultiplierText { get; private set; } = "";

    /// <summary>The mouse is over it, or a finger on it.</summary>
    public bool HasPointer => _button.Object.Contains(Input.Pointer.Position) && Input.HitTest(Input.Pointer.Position) == _button.Object;

    /// <summary>Grey says enough by itself; gold that has to wait is dimmed.</summary>
    public bool IsInteractable
    {
        set
        {
            _button.Interactable = value;
            _button.Object.FadeAsUsable(value || !_face.KeepsColorDisabled);
        }
    }

    public static SceneObject Build(string name, string wordKey, float width, Action clicked)
    {
        var self = new CollectButton(wordKey);
        SceneObject button = Make.Control(new Button { Clicked = clicked }, Look.Gold, width, 136, name).Out(out self._button).Out(out self._face);
        self._face.Face.With(Make.Text("", 34, weight: 800).Out(out self._word), Make.Text("", 54, Look.Brown, weight: 800).At(0, -29).Out(out self._amount));
        self._glow = new Burst { Count = 12, Speed = (120, 300), Gravity = 0, Drag = 3, Life = (0.3f, 0.5f), Area = new Vector2(60, 10) };
        self._counter = Make.Box(Look.Pill with { Top = RivarArt.Deep, Bottom = RivarArt.Deep, Rim = RivarArt.Brass, RimWidth = 4, Radius = 25 }, 156, 50, "Counter").At(0, 82)
            .With(new SceneObject("Glow") { Components = { self._glow } }, Make.Text("", 38, weight: 800).Out(out self._multiplier));
        return new SceneObject(name + "Place") { Size = new Vector2(width, 136 + 2 * CounterRoom), Components = { self } }.With(button, self._counter);
    }

    public void Show(long amount, float multiplier, bool isCollectible)
    {
        bool hasAmount = amount > 0;
        string word = Text(hasAmount && !isCollectible ? "TWIST.AFTER_SPIN" : wordKey);
        _face.KeepsColorDisabled = hasAmount;
        (_word.Text, _word.Color) = hasAmount ? (word, Look.Brown) : (LocalizationUtils.Gem + word, Look.Disabled.Text);
        _word.Object.Position = new Vector2(0, hasAmount ? 23 : -2);
        _amount.Text = hasAmount ? LocalizationUtils.Gem + NumberUtils.ToAbbreviatedValue(amount, AbbreviatedFrom) : "";
        MultiplierText = multiplier > 0 ? string.Create(CultureInfo.InvariantCulture, $"X{multiplier:0.##}") : "X0";
        // As small an X as on the rings.
        (_multiplier.Text, _multiplier.Color) = ($"<size=60%>X</size>{MultiplierText[1..]}", multiplier > 0 ? Look.Bright : Look.Unchosen);
        if (isCollectible && hasAmount && multiplier != _lastMultiplier)
            Glow();
        _lastMultiplier = multiplier;
    }

    private void Glow()
    {
        _glow.Play();
        _counter.PopFrom(1.35f, 0.35f);
    }
}
