// A button that pays out the win, or a part of it, and shows the amount and the multiplier.
using System.Globalization;
using Orvel.Ui.Controls;

namespace Orvel.Games.Quick.Rivar;

public sealed class CollectButton(string wordKey) : Component
{
    /// <summary>Height added for the multiplier counter above the button, so that tutorials highlight both.</summary>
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

    /// <summary>True while the mouse or a finger is on the button.</summary>
    public bool HasPointer => _button.Object.Contains(Input.Pointer.Position) && Input.HitTest(Input.Pointer.Position) == _button.Object;

    /// <summary>True if the button can be clicked. Otherwise it is dimmed, or grey if there is nothing to collect.</summary>
    public bool IsInteractable
    {
        set
        {
            _button.Interactable = value;
            _button.Object.DimUnlessUsable(value || !_face.KeepsColorWhenDisabled);
        }
    }

    public static SceneObject Build(string name, string wordKey, float width, Action clicked)
    {
        var self = new CollectButton(wordKey);
        SceneObject button = Make.Control(new Button { Clicked = clicked }, Look.Gold, width, 136, name).Out(out self._button).Out(out self._face);
        self._face.Face.With(
            Make.Text("", 34, weight: 800).Out(out self._word),
            Make.Text("", 54, Look.Brown, weight: 800).At(0, -29).Out(out self._amount));
        self._glow = new Burst { Count = 12, Speed = (120, 300), Gravity = 0, Drag = 3, Life = (0.3f, 0.5f), Area = new Vector2(60, 10) };
        SurfaceLook counter = Look.Pill with { Top = RivarArt.NearBlack, Bottom = RivarArt.NearBlack, Rim = RivarArt.Brass, RimWidth = 4, Radius = 25 };
        self._counter = Make.Box(counter, 156, 50, "Counter").At(0, 82).With(
            new SceneObject("Glow") { Components = { self._glow } },
            Make.Text("", 38, weight: 800).Out(out self._multiplier));
        return new SceneObject(name + "Place") { Size = new Vector2(width, 136 + 2 * CounterRoom), Components = { self } }.With(button, self._counter);
    }

    public void Show(long amount, float multiplier, bool isCollectible)
    {
        bool hasAmount = amount > 0;
        string word = Text(wordKey);
        _face.KeepsColorWhenDisabled = hasAmount;
        _word.Text = hasAmount ? word : LocalizationUtils.Gem + word;
        _word.Color = hasAmount ? Look.Brown : Look.Disabled.Text;
        _word.Object.Position = new Vector2(0, hasAmount ? 23 : -2);
        _amount.Text = hasAmount ? LocalizationUtils.Gem + NumberUtils.ToAbbreviatedValue(amount, AbbreviatedFrom) : "";
        MultiplierText = multiplier > 0 ? string.Create(CultureInfo.InvariantCulture, $"X{multiplier:0.##}") : "X0";
        // Make the X smaller than the number, like the labels on the rings.
        _multiplier.Text = $"<size=60%>X</size>{MultiplierText[1..]}";
        _multiplier.Color = multiplier > 0 ? Look.Bright : Look.Unchosen;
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
