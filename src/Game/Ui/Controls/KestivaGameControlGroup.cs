// The panel of the crash games: the one big button starts the flight, takes the win, waits, and tells that it is too late.
namespace Orvel.Ui.Controls;

public enum KestivaButtonState { Ready = 0, Payout = 1, Hold = 2, FlyAway = 3 }

public class KestivaGameControlGroup : GameControlGroup
{
    private const float FadeSeconds = 0.1f, TextSize = 76, GemSize = 88, Gap = 18;

    private readonly Digits _amount = new(TextSize) { Color = Look.Gold.Text };
    private SceneObject _offer = null!;
    private Label _takeText = null!;
    private Button _playButton = null!;
    private ButtonFace _face = null!;
    private ButtonLook[] _looks = [];

    /// <summary>The keys of the game's own words on the button.</summary>
    public string PlayKey { get; init; } = "CONTROLS.PLAY";

    public string TakeKey { get; init; } = "KESTIVA.TAKE";
    public string FlyAwayKey { get; init; } = "KESTIVA.FLY_AWAY";

    public KestivaButtonState State { get; private set; }

    /// <summary>Where the game writes the multiplier at which the win is taken.</summary>
    public Label HoldText { get; private set; } = null!;

    /// <summary>What lies over the button in each state; the later ones cover the earlier ones.</summary>
    public IReadOnlyList<SceneObject> ButtonStateImages { get; private set; } = [];

    /// <summary>What a press would pay now; it may change in every frame.</summary>
    public void ShowPayout(long amount)
    {
        _amount.Show(amount);
        float word = _takeText.PreferredSize.X, left = -(word + GemSize + 1.5f * Gap + _amount.Width) / 2;
        _offer.Position = new Vector2(left + word + Gap + GemSize / 2, 0);
        _takeText.Object.Position = new Vector2(-(word + GemSize) / 2 - Gap, 0);
        _amount.Object.Position = new Vector2((GemSize + Gap + _amount.Width) / 2, 0);
    }

    public void UpdatePlayButton(KestivaButtonState state)
    {
        // Coming out from under a later state it is there at once, or the word of the bare button would show through both.
        if (state != KestivaButtonState.Ready && state < State)
            ButtonStateImages[(int)state].Alpha = 1;
        (KestivaButtonState before, State) = (State, state);
        _playButton.Interactable = state is KestivaButtonState.Ready or KestivaButtonState.Payout;
        _face.Look = _looks[(int)state];
        foreach ((int index, SceneObject image) in ButtonStateImages.Index())
        {
            Tween.Kill(image);
            // Those of later states would hide the new one, and only the one that was seen may fade.
            if (index > (int)state && index != (int)before)
                image.Alpha = 0;
            else if (index > (int)state)
                image.FadeTo(0, FadeSeconds);
        }
        if (state != KestivaButtonState.Ready)
            ButtonStateImages[(int)state].FadeTo(1, FadeSeconds).Ease(Ease.InCubic);
    }

    protected internal override void Dress(SceneObject panel, SceneObject playButton)
    {
        playButton.Out(out _playButton).Out(out _face);
        _face.KeepsColorDisabled = true;
        _face.Text = Text(PlayKey);
        // The number climbs on between press and release, so the press takes it.
        _playButton.Pressed += () =>
        {
            if (State == KestivaButtonState.Payout)
                _playButton.Click();
        };
        _looks = [_face.Look, Look.Gold, Look.Violet, Look.Danger];
        SceneObject ready = new SceneObject("Ready").Stretch();
        ready.Alpha = 0;
        _offer = Make.Icon("gem", GemSize).With(
            Make.Text(Text(TakeKey), TextSize, Look.Gold.Text, weight: 800).Out(out _takeText),
            new SceneObject("Amount").With(_amount));
        ShowPayout(0);
        ButtonStateImages =
        [
            ready,
            Cover(KestivaButtonState.Payout).With(_offer),
            Cover(KestivaButtonState.Hold, "KESTIVA.HOLD", out Label hold),
            Cover(KestivaButtonState.FlyAway, FlyAwayKey, out _),
        ];
        HoldText = hold;
        _face.Face.Children.Add(ButtonStateImages);
    }

    private SceneObject Cover(KestivaButtonState state)
    {
        SceneObject cover = Make.Box(_looks[(int)state].Surface.Face() with { Radius = 46 }, 0, 0, state.ToString()).Stretch();
        cover.Alpha = 0;
        return cover;
    }

    private SceneObject Cover(KestivaButtonState state, string key, out Label text)
    {
        ButtonLook look = _looks[(int)state];
        return Cover(state).With(Make.Text(Text(key), TextSize, look.Text, weight: 800, outline: look.Outline == default ? 0 : 6, outlineColor: look.Outline).Stretch().Out(out text));
    }
}
