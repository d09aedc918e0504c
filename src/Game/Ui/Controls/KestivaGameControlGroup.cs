// The panel of the crash games: the one big button starts the flight, takes the win, waits, and tells that it is too late.
namespace Orvel.Ui.Controls;

public enum KestivaButtonState { Ready = 0, Payout = 1, Hold = 2, FlyAway = 3 }

public class KestivaGameControlGroup : GameControlGroup
{
    private const float FadeSeconds = 0.1f;

    private Button _playButton = null!;

    /// <summary>Where the game writes the multiplier at which the win is taken.</summary>
    public Label HoldText { get; private set; } = null!;

    /// <summary>What lies over the button in each state; the later ones cover the earlier ones.</summary>
    public IReadOnlyList<SceneObject> ButtonStateImages { get; private set; } = [];

    /// <summary>Layouts of the board, for a <see cref="Widgets.RectStater"/>.</summary>
    public IReadOnlyList<SceneObject> MachineRectReferences { get; init; } = [];

    public void UpdatePlayButton(KestivaButtonState state)
    {
        _playButton.Interactable = state is KestivaButtonState.Ready or KestivaButtonState.Payout;
        foreach (SceneObject image in ButtonStateImages)
        {
            Tween.Kill(image);
            if (state == KestivaButtonState.Ready)
                image.FadeTo(0, FadeSeconds);
        }
        if (state != KestivaButtonState.Ready)
            ButtonStateImages[(int)state].FadeTo(1, FadeSeconds).Ease(Ease.InCubic);
    }

    protected internal override void Dress(SceneObject panel, SceneObject playButton)
    {
        _playButton = playButton.Require<Button>();
        SceneObject ready = new SceneObject("Ready").Stretch();
        ready.Alpha = 0;
        ButtonStateImages =
        [
            ready,
            Cover("Payout", "KESTIVA.TAKE", Look.Gold, out _),
            Cover("Hold", "KESTIVA.HOLD", Look.Violet, out Label hold),
            Cover("FlyAway", "KESTIVA.FLY_AWAY", Look.Danger, out _),
        ];
        HoldText = hold;
        playButton.Require<ButtonFace>().Face.Children.Add(ButtonStateImages);
    }

    private static SceneObject Cover(string name, string key, ButtonLook look, out Label text)
    {
        SceneObject cover = Make.Box(look.Surface.Face() with { Radius = 46 }, 0, 0, name).Stretch();
        cover.Alpha = 0;
        return cover.With(Make.Text(LocalizationUtils.GetLocalizedString(key), 76, look.Text, 800, outline: look.Outline == default ? 0 : 6, outlineColor: look.Outline).Stretch().Out(out text));
    }
}
