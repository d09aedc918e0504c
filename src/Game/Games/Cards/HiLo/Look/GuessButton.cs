// A button with a guess, the ranks that win and the multiplier.
using Orvel.Games.Common.Cards;
using static Orvel.Games.Cards.HiLo.HiloMachine;

namespace Orvel.Games.Cards.HiLo;

/// <summary>
/// Offer fills in the guess, IsOpen allows clicks, and Hold, Release and ShowVerdict set a look
/// that overrides the normal one. All looks are applied in Refresh.
/// </summary>
public sealed class GuessButton : Component
{
    private static readonly ButtonLook s_resting = new(
        Look.Green.Surface with
        {
            Top = new(0xFF74402C),
            Middle = new(0xFF552A1E),
            Bottom = new(0xFF421C16),
            Base = new(0xFF240C0A),
            Rim = new(0xFFE0A63E),
            RimWidth = 5,
            GlossAlpha = 0.08f,
        },
        HiloArt.Cream, new(0xFF2A0E0A));

    private static readonly SurfaceLook s_well = new() { Top = new(0x8C000000), Bottom = new(0x59000000), Radius = 28 };

    private Button _button = null!;
    private ButtonFace _face = null!;
    private Image _sign = null!;
    private Label _word = null!, _ranks = null!, _multiplier = null!;
    /// <summary>
    /// Null means that the look follows from whether the button can be pressed.
    /// </summary>
    private ButtonLook? _heldLook;

    public BetType BetType { get; private set; }

    /// <summary>
    /// Opening drops a held look from the last guess. Closing keeps it, so the button can stay
    /// green or red while clicks are blocked.
    /// </summary>
    public bool IsOpen
    {
        set
        {
            _button.Interactable = value;
            if (value)
                _heldLook = null;
            Refresh();
        }
    }

    /// <summary>
    /// `name` picks both the first icon and the text key, so each name needs both to exist. The
    /// button starts closed, and Offer should come before opening it, because a click reports
    /// whatever BetType holds at that moment.
    /// </summary>
    public static SceneObject Build(string name, Action<BetType> onGuess)
    {
        var self = new GuessButton();
        self._button = new Button { Clicked = () => onGuess(self.BetType), Interactable = false };
        SceneObject button = Make.Control(self._button, s_resting, 280, 262, name).Out(out self._face).With(self);
        // Refresh chooses the closed look itself, so the button shouldn't fade on top of that.
        self._face.KeepsColorWhenDisabled = true;
        self._face.Face.With(
            Make.Icon("HiLo/" + name.ToLowerInvariant(), 82).At(0, 80).Out(out self._sign),
            Make.Text(Text("HILO." + name.ToUpperInvariant()), 54, weight: 800, outline: 5).At(0, 13).Out(out self._word),
            Make.Text("", 36, weight: 800, outline: 3).At(0, -30).Out(out self._ranks),
            Make.Box(s_well, 220, 62).At(0, -86).With(HiloArt.ShrinkingText(56, Look.Bright).Stretch(10, 0, 10, 0).Out(out self._multiplier)));
        return button;
    }

    public void Offer(BetType betType, HiloBetModel bets)
    {
        (int from, int to) = betType switch
        {
            BetType.LowerOrSame => (CardUtils.MinRank, bets.Rank),
            BetType.Lower => (CardUtils.MinRank, bets.Rank - 1),
            BetType.HigherOrSame => (bets.Rank, CardUtils.MaxRank),
            BetType.Higher => (bets.Rank + 1, CardUtils.MaxRank),
            _ => (bets.Rank, bets.Rank),
        };
        BetType = betType;
        _sign.Picture = HiloArt.SignOf(betType);
        _word.Text = Text("HILO." + HiloArt.NameOf(betType).ToUpperInvariant());
        // A range of a single rank gets its own text. On rank 5, LowerOrSame runs from MinRank to
        // 5 and HigherOrSame from 5 to MaxRank, so both include the 5.
        _ranks.Text = Text(from == to ? "HILO.ONE_RANK" : "HILO.RANKS", from, to);
        _multiplier.Text = HiloArt.FormatMultiplier(bets.Multipliers[betType]);
        _multiplier.Object.Pop(0.7f);
    }

    /// <summary>Keeps the pressed button green while the next card is in the air.</summary>
    public void Hold() => SetHeldLook(Look.Green);

    public void Release() => SetHeldLook(null);

    public void ShowVerdict(bool isRight)
    {
        SetHeldLook(isRight ? Look.Green : Look.Danger);
        // Completes a running punch, so the next starts from the button's normal scale and angle.
        Tween.Kill(Object, complete: true);
        if (isRight)
            Object.PunchScale(0.12f, 0.35f, 4);
        else
            Object.PunchRotation(5, 0.4f, 8);
    }

    private void SetHeldLook(ButtonLook? look)
    {
        _heldLook = look;
        Refresh();
    }

    private void Refresh()
    {
        // A held look wins over the open look, and that over the resting one. The labels are
        // recoloured here too, as their colours are set separately from the face's.
        ButtonLook look = _face.Look = _heldLook ?? (_button.Interactable ? Look.Green : s_resting);
        _word.Color = look.Text;
        _word.OutlineColor = look.Outline;
        _ranks.Color = look.Text;
        _ranks.OutlineColor = look.Outline;
    }
}
