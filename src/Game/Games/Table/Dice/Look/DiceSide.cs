// The "under" or "over" button, which starts a roll.
namespace Orvel.Games.Table.Dice;

/// <summary>
/// Shows one side of the bet as a large button with its word, payout multiplier and range of
/// winning numbers. Build creates the control and fills in the component's references, after which
/// the owner sets State, Multiplier and the winners. Both property setters end in Refresh, which
/// derives the colours, the ring and whether the button can be clicked from the two values
/// together.
/// </summary>
public sealed class DiceSide : Component
{
    private Button _button = null!;
    private ButtonFace _face = null!;
    private Label _word = null!, _multiplier = null!, _winners = null!;
    private SceneObject _ring = null!;

    /// <summary>
    /// The initial value goes straight to the backing field without running the setter, so Refresh
    /// isn't called before Build has created the labels.
    /// </summary>
    public SideButtonState State
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    } = SideButtonState.Active;

    /// <summary>Payout multiplier of this button's bet. It's 0 if the bet can't win, such as "under" the lowest number.</summary>
    public float Multiplier
    {
        get;
        set
        {
            field = value;
            _multiplier.Text = value > 0 ? NumberUtils.ToMultiplier(value) : "-";
            Refresh();
        }
    }

    /// <summary>
    /// Doesn't call Refresh itself, so the look matches the state once State or Multiplier has been
    /// set.
    /// </summary>
    public static SceneObject Build(bool isUnder, Vector2 size, Action clicked)
    {
        var side = new DiceSide { _button = new Button { Clicked = clicked } };
        ButtonLook look = Look.Accent(DiceArt.Side(isUnder));
        // On such a large button, the usual gloss would wash out the colour.
        look = look with { Surface = look.Surface with { Top = DiceArt.Side(isUnder).Mix(SKColors.White, 0.12f), GlossAlpha = 0.14f } };
        SceneObject button = Make.Control(side._button, look, size.X, size.Y, isUnder ? "Under" : "Over").With(side).Out(out side._face);
        side._face.Face.With(
            side._ring = Make.Box(new SurfaceLook { Top = default, Bottom = default, Radius = 46, Rim = SKColors.White, RimWidth = 9 }, 0, 0, "Ring").Stretch(),
            Make.Text(Text(isUnder ? "DICE.UNDER" : "DICE.OVER"), 62, weight: 800, outline: 5).At(0, 78).Out(out side._word),
            Make.Text("", 88, weight: 800, outline: 6).Named("Multiplier").At(0, -2).Out(out side._multiplier),
            Make.Box(SurfaceLook.Plain(new(0x59081630), 28), size.X - 90, 56, "Winners").At(0, -85)
                .With(Make.Text("", 40, weight: 800).Stretch(16, 0, 16, 0).Out(out side._winners)));
        side._multiplier.Object.Size = new Vector2(size.X - 32, 100);
        side._multiplier.AutoShrink = side._winners.AutoShrink = true;
        return button;
    }

    /// <summary>
    /// Both ends are included: 1 and 49 give "1-49", 7 and 7 give "7", and a range whose end lies
    /// before its start gives an empty text.
    /// </summary>
    public void ShowWinners(int from, int to) => _winners.Text = (to - from) switch
    {
        < 0 => "",
        0 => $"{from}",
        _ => $"{from}-{to}",
    };

    private void Refresh()
    {
        // A multiplier of 0 greys the button out in any state. A selected button can't be clicked
        // but stays lit, which is why it has to keep its colour when disabled.
        bool isLit = State != SideButtonState.Inactive && Multiplier > 0;
        _face.KeepsColorWhenDisabled = isLit;
        _button.Interactable = isLit && State == SideButtonState.Active;
        _ring.Active = State == SideButtonState.Selected;
        _word.Color = _multiplier.Color = _winners.Color = isLit ? SKColors.White : Look.Disabled.Text;
        _word.OutlineColor = _multiplier.OutlineColor = isLit ? _face.Look.Outline : Look.Disabled.Surface.Base;
    }
}
