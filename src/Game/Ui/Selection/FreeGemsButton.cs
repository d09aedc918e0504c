// Gems for a video, beside the board. Between two of them the player waits, longer each time.
using Orvel.Services.Ads;
using Orvel.Ui.Controls;
using Orvel.Ui.Widgets;

namespace Orvel.Ui.Selection;

public sealed class FreeGemsButton : OrvelBehaviour
{
    private readonly BaseRewardedVideoBtn _video;
    private readonly RewardVideoRewardAnim _offer;
    private readonly Label _caption;
    private readonly Timer _wait;

    private FreeGemsButton(BaseRewardedVideoBtn video, RewardVideoRewardAnim offer, Label caption)
    {
        (_video, _offer, _caption) = (video, offer, caption);
        _wait = new Timer(timer => caption.Text = timer.ToStringDDMM(), _ => Refresh());
    }

    public static SceneObject Build()
    {
        SceneObject button = Make.IconButton("gift", Look.Gold, null, 116, 116).Named("FreeGems"), loading = Make.Spinner(90).At(0, 0);
        loading.Active = false;
        SceneObject caption = Make.Text("", 32, null, 800, outline: 5).Named("Caption").Bottom(-22).Out(out Label text);
        var video = new BaseRewardedVideoBtn { AdPlace = AdPlaces.main_lobby_rewarded_video, LoadingObj = loading };
        var offer = new RewardVideoRewardAnim(text);
        return button.With(Make.Icon("video-badge", 54).Pin(1, 1, -8, -8), loading, caption).With(video).With(offer).With(new FreeGemsButton(video, offer, text));
    }

    protected override void OnActivated()
    {
        _video.VideoCompleted += OnVideoCompleted;
        ReVedudu.Instance.OnInit += Refresh;
        Refresh();
    }

    protected override void OnDeactivated()
    {
        _video.VideoCompleted -= OnVideoCompleted;
        ReVedudu.Instance.OnInit -= Refresh;
        _wait.Stop();
    }

    // The main menu gives the gems.
    private void OnVideoCompleted(RewardedVideoShowCompleteArgs video) => Refresh();

    private void Refresh()
    {
        long rest = ReVedudu.Instance.GetRemainingCooldown(nameof(AdPlaces.main_lobby_rewarded_video));
        _offer.Enabled = rest <= 0;
        _video.Interactable = rest <= 0 && !_video.AdRequestInProgress;
        _wait.Stop();
        if (rest > 0)
            _wait.Start(rest);
        else
            _caption.Text = LocalizationUtils.GetLocalizedString("MAIN.REWARDED.FREE");
    }
}
