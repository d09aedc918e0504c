// The panel of the crash games: the one big button starts the flight, takes the win, waits, and tells that it is too late.
namespace Orvel.Ui.Controls;

public enum KestivaButtonState { Ready = 0, Payout = 1, Hold = 2, FlyAway = 3 }

public class KestivaGameControlGroup : GameControlGroup
{
    private const float FadeSeconds = 0.1f;

    private Button _playButton = null!;
    private ButtonFace _face = null!;
    private ButtonLook[] _looks = [];

    /// <summary>Where the game writes the multiplier at which the win is taken.</summary>
    public Label HoldText { get; private set; } = null!;

    /// <summary>What lies over the button in each state; the later ones cover the earlier ones.</summary>
    public IReadOnlyList<SceneObject> ButtonStateImages { get; private set; } = [];

    public void UpdatePlayButton(KestivaButtonState state)
    {
        _playButton.Interactable = state is KestivaButtonState.Ready or KestivaButtonState.Payout;
        _face.Look = _looks[(int)state];
        foreach ((int index, SceneObject image) in ButtonStateImages.Index())
        {
            Tween.Kill(image);
            // Those of later states would hide the new one.
            if (index > (int)state)
                image.FadeTo(0, FadeSeconds);
        }
        if (state != KestivaButtonState.Ready)
            ButtonStateImages[(int)state].FadeTo(1, FadeSeconds).Ease(Ease.InCubic);
    }

    protected internal override void Dress(SceneObject panel, SceneObject playButton)
    {
        playButton.Out(out _playButton).Out(out _face);
        _face.KeepsColorDisabled = true;
        _looks = [_face.Look, Look.Gold, Look.Violet, Look.Danger];
        SceneObject ready = new SceneObject("Ready").Stretch();
        ready.Alpha = 0;
        ButtonStateImages =
        [
            ready,
            Cover(KestivaButtonState.Payout, "KESTIVA.TAKE", out _),
            Cover(KestivaButtonState.Hold, "KESTIVA.HOLD", out Label hold),
            Cover(KestivaButtonState.FlyAway, "KESTIVA.FLY_AWAY", out _),
        ];
        HoldText = hold;
        _face.Face.Children.Add(ButtonStateImages);
    }

    private SceneObject Cover(KestivaButtonState state, string key, out Label text)
    {
        ButtonLook look = _looks[(int)state];
        SceneObject cover = Make.Box(look.Surface.Face() with { Radius = 46 }, 0, 0, state.ToString()).Stretch();
        cover.Alpha = 0;
        return cover.With(Make.Text(LocalizationUtils.GetLocalizedString(key), 76, look.Text, 800, outline: look.Outline == default ? 0 : 6, outlineColor: look.Outline).Stretch().Out(out text));
    }
}
