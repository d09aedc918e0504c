// Opens over the screen beside a locked bet and offers it for a video. What it belongs to stays lit and usable.
using Orvel.Services.Ads;
using Orvel.Ui.Controls;

namespace Orvel.Ui.Selection;

public sealed class RewardedBetPopover : OrvelBehaviour
{
    private const float Width = 760, Height = 330;

    private readonly SceneObject _panel;
    private readonly Label _text;
    private SceneObject? _lit;
    private Action? _onVideoCompleted, _onRejected;

    private RewardedBetPopover(SceneObject panel, Label text) => (_panel, _text) = (panel, text);

    /// <summary>Hidden at first. It stands above the object to which it is added.</summary>
    public static SceneObject Build()
    {
        SceneObject sentence = Make.Paragraph("", Width - 130, 100, 44, SKColors.White).Top(34).Out(out Label text);
        SceneObject loading = Make.Spinner(72).Right(30);
        loading.Active = false;
        var watch = new BaseRewardedVideoBtn { AdPlace = AdPlaces.bet_unlock_rewarded, LoadingObj = loading };
        SceneObject panel = Make.Panel(Width, Height, "Offer").Pin(0.5f, 1, 0, Height / 2 + 46);
        var popover = new RewardedBetPopover(panel, text);
        panel.With(
            new SceneObject("Tip") { Size = new Vector2(70, 36), Components = { new Image(s_tip) } }.Bottom(-33),
            sentence,
            Make.Button(LocalizationUtils.GetLocalizedString("REWARDED.WATCH"), Look.Green, null, 520, 116, "video").Named("Watch").Bottom(40).With(watch).With(loading),
            Make.IconButton("close", Look.Violet, popover.Reject, 84, 84).Pin(1, 1, -10, -8).Named("Close"));
        watch.VideoCompleted = _ => popover.Accept();
        return new SceneObject("BetPopover")
        {
            Active = false,
            Lift = new Lift(Layer.Popover, 4),
            Components = { popover },
            Children = { new SceneObject("Shade") { Size = new Vector2(8000), CatchesInput = true, Components = { new Shade() } }, panel },
        }.Stretch();
    }

    /// <param name="lit">Stands above the darkened screen while the offer is open.</param>
    public void Show(SceneObject lit, string localizationKey, long reward, Action onVideoCompleted, Action onRejected)
    {
        _text.Text = LocalizationUtils.GetLocalizedString(localizationKey, reward);
        (_onVideoCompleted, _onRejected) = (onVideoCompleted, onRejected);
        if (Object.Active)
            return;
        _lit = lit;
        lit.Lift = new Lift(Layer.Popover, 5);
        Object.Active = true;
        BackKey.Add(Reject);
        Tween.Kill(_panel);
        (_panel.Scale, _panel.Alpha) = (new Vector2(0.8f), 0);
        _panel.ScaleTo(1, 0.25f).Ease(Ease.OutBack).Real();
        _panel.FadeTo(1, 0.12f).Real();
    }

    public void Hide() => Object.Active = false;

    protected override void OnDeactivated()
    {
        BackKey.Remove(Reject);
        if (_lit != null)
            _lit.Lift = null;
        _lit = null;
    }

    private void Accept()
    {
        Hide();
        _onVideoCompleted?.Invoke();
    }

    private void Reject()
    {
        Hide();
        _onRejected?.Invoke();
    }

    private static readonly Picture s_tip = Picture.From(70, 36, static (canvas, width, height) =>
    {
        using var path = new SKPathBuilder();
        path.MoveTo(0, 0);
        path.LineTo(width, 0);
        path.LineTo(width / 2, height);
        path.Close();
        using SKPath shape = path.Detach();
        using var paint = new SKPaint { IsAntialias = true, Color = Look.Panel.Bottom };
        canvas.DrawPath(shape, paint);
    }, "popover tip");
}
