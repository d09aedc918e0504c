// The controls of the crash games ("Kestiva"), where one button starts the round and takes the win.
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

    /// <summary>Localization key of the play button's text.</summary>
    public string PlayKey { get; init; } = "CONTROLS.PLAY";

    public string TakeKey { get; init; } = "KESTIVA.TAKE";
    public string FlyAwayKey { get; init; } = "KESTIVA.FLY_AWAY";

    public KestivaButtonState State { get; private set; }

    /// <summary>The button's text in the Hold state: "WAIT...", or the multiplier at which the win was taken.</summary>
    public Label HoldText { get; private set; } = null!;

    /// <summary>Images over the play button, one for each <see cref="KestivaButtonState"/>.</summary>
    public IReadOnlyList<SceneObject> ButtonStateImages { get; private set; } = [];

    /// <summary>Shows the current win on the play button, which takes it. Fast enough for every frame.</summary>
    public void ShowPayout(long amount)
    {
        _amount.Show(amount);
        float textWidth = _takeText.PreferredSize.X;
        float left = -(textWidth + GemSize + 1.5f * Gap + _amount.Width) / 2;
        _offer.Position = new Vector2(left + textWidth + Gap + GemSize / 2, 0);
        _takeText.Object.Position = new Vector2(-(textWidth + GemSize) / 2 - Gap, 0);
        _amount.Object.Position = new Vector2((GemSize + Gap + _amount.Width) / 2, 0);
    }

    public void UpdatePlayButton(KestivaButtonState state)
    {
        // The new image lies below the one fading out: make it opaque at once.
        if (state != KestivaButtonState.Ready && state < State)
            ButtonStateImages[(int)state].Alpha = 1;
        KestivaButtonState previous = State;
        State = state;
        _playButton.Interactable = state is KestivaButtonState.Ready or KestivaButtonState.Payout;
        _face.Look = _looks[(int)state];
        foreach ((int index, SceneObject image) in ButtonStateImages.Index())
        {
            Tween.Kill(image);
            // Images of later states would cover the new one: hide them, but fade out the previous.
            if (index > (int)state && index != (int)previous)
                image.Alpha = 0;
            else if (index > (int)state)
                image.FadeTo(0, FadeSeconds);
        }
        if (state != KestivaButtonState.Ready)
            ButtonStateImages[(int)state].FadeTo(1, FadeSeconds).Ease(Ease.InCubic);
    }

    protected internal override void Customize(SceneObject panel, SceneObject playButton)
    {
        playButton.Out(out _playButton).Out(out _face);
        _face.KeepsColorWhenDisabled = true;
        _face.Text = Text(PlayKey);
        // Take the win on press, not on release: the multiplier keeps rising in between.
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
            BuildCover(KestivaButtonState.Payout).With(_offer),
            BuildCover(KestivaButtonState.Hold, "KESTIVA.HOLD", out Label hold),
            BuildCover(KestivaButtonState.FlyAway, FlyAwayKey, out _),
        ];
        HoldText = hold;
        _face.Face.Children.Add(ButtonStateImages);
    }

    private SceneObject BuildCover(KestivaButtonState state)
    {
        SceneObject cover = Make.Box(_looks[(int)state].Surface.Face() with { Radius = 46 }, 0, 0, state.ToString()).Stretch();
        cover.Alpha = 0;
        return cover;
    }

    private SceneObject BuildCover(KestivaButtonState state, string key, out Label text)
    {
        ButtonLook look = _looks[(int)state];
        float outline = look.Outline == default ? 0 : 6;
        return BuildCover(state).With(
            Make.Text(Text(key), TextSize, look.Text, weight: 800, outline: outline, outlineColor: look.Outline).Stretch().Out(out text));
    }
}
