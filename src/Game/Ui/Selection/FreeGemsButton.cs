// The button beside the board that gives free gems for a rewarded video.
using Orvel.Services.Ads;
using Orvel.Ui.Controls;
using Orvel.Ui.Widgets;

namespace Orvel.Ui.Selection;

/// <summary>
/// Switches a side button between offering gems for a video and counting down until the next one.
/// Refresh decides which, from the remaining cooldown. It runs on activation, after a completed
/// video, on OnInit and when the countdown ends. Deactivation removes the handlers and stops the
/// timer.
/// </summary>
public sealed class FreeGemsButton : OrvelBehaviour
{
    private readonly BaseRewardedVideoBtn _video;
    private readonly RewardVideoRewardAnim _offer;
    private readonly SideButton _side;
    private readonly Timer _wait;

    private FreeGemsButton(BaseRewardedVideoBtn video, RewardVideoRewardAnim offer, SideButton side)
    {
        _video = video;
        _offer = offer;
        _side = side;
        video.Offer = static () => Configs.MainMenuRewardedVideoReward;
        // The end of the countdown isn't taken as proof that the offer is ready: Refresh reads the
        // cooldown again and restarts the timer if some is left.
        _wait = new Timer(timer => side.Caption.Text = DateUtils.ToCountdown(timer.CurrentTime), _ => Refresh());
    }

    public static SceneObject Build()
    {
        SceneObject button = SideButton.Build("gift", AdPlaces.main_lobby_rewarded_video).Named("FreeGems")
            .Out(out SideButton side).Out(out BaseRewardedVideoBtn video);
        var offer = new RewardVideoRewardAnim(side.Caption);
        return button.With(offer).With(new FreeGemsButton(video, offer, side));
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

    // Only shows the cooldown: the main menu credits the gems.
    private void OnVideoCompleted(RewardedVideoShowCompleteArgs video) => Refresh();

    private void Refresh()
    {
        long cooldown = ReVedudu.Instance.GetRemainingCooldown(nameof(AdPlaces.main_lobby_rewarded_video));
        // The offer was given the same caption that the countdown writes to, so only one of them
        // is on at a time.
        _offer.Enabled = cooldown <= 0;
        _side.SetWaiting(cooldown > 0);
        // Ends the previous countdown first, as Refresh can be called while one is running.
        _wait.Stop();
        if (cooldown > 0)
            _wait.Start(cooldown);
    }
}
