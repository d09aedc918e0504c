// The fortune wheel that the player can spin for free, with a cooldown after each spin.
using Orvel.App.Models;
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using Orvel.Services.Analytics;
using Orvel.Ui.Controls;

namespace Orvel.Meta.Wheels;

public sealed class FortuneWheel : BaseWheel
{
    private const float ClaimWidth = 490, ClaimHeight = 136, ClaimX = 258;

    private readonly SceneObject _claim, _video, _wait;
    private readonly Button _claimButton;
    private readonly BaseRewardedVideoBtn _videoRequest;
    private readonly Label _countdownText, _moreRewardText;

    private FortuneWheel() : base(WheelTheme.Free, Look.Green)
    {
        SpinButton.Require<ButtonFace>().Text = Text("FORTUNE_WHEEL.SPIN");
        _claim = Make.Button("", Look.Green, OnClaimClicked, ClaimWidth, ClaimHeight).Named("Claim").Out(out _claimButton);
        _video = RoundPopup.VideoButton(AdPlaces.fortune_wheel_rewarded).Out(out _videoRequest);
        _video.Size = new Vector2(ClaimWidth, ClaimHeight);
        _video.At(ClaimX, 0).With(WheelArt.MultiplierBadge(out _moreRewardText).Pin(1, 1, -50, 22));
        _videoRequest.VideoCompleted = _ => Claim(true);
        _wait = Make.Box(Look.Pill with { Radius = 48 }, 620, 150, "Wait").With(
            Make.Icon("clock", 104).Left(40, 2),
            Make.Text(Text("FORTUNE_WHEEL.NEXT"), 36, Look.Quiet, weight: 600, Align.Left).At(-120, 40),
            Make.Text("", 80, weight: 800, align: Align.Left).Named("Countdown").At(-120, -22).Out(out _countdownText));
        SpinButtonStates.Add(SpinButtonState.WaitTime, _wait);
        UiStates.Add(SpinState.Complete, _claim, _video);
    }

    /// <summary>Raised when the player claims the win with a button, so that the popup can open the next wheel.</summary>
    public event Action? Claimed;

    /// <summary>Milliseconds until the player can spin the free wheel again.</summary>
    public static long RemainingMs
    {
        get
        {
            // If the system clock was set back, restart the cooldown, so that it doesn't last too long.
            if (Account.FortuneWheelRemainingTimeMs > Configs.FortuneWheel.IntervalMs)
                StartCooldown();
            return Account.FortuneWheelRemainingTimeMs;
        }
    }

    public override WheelModel Model => Configs.FortuneWheel;
    public override WheelType TWheel => WheelType.Free;

    protected override bool HasSpin => RemainingMs <= 0;

    public static SceneObject Build()
    {
        var wheel = new FortuneWheel();
        return wheel.BuildPage(wheel._wait, wheel._claim, wheel._video).With(new EverySecond(wheel.CheckCooldown));
    }

    public override void ClaimReward(bool isRewarded)
    {
        if (Response is not var (item, reward))
            return;
        Response = null;
        reward.Collect(isRewarded);
        StartCooldown();
        new FortuneWheelEvent(isRewarded, isRewarded ? item.RewardedVideoReward : item.Reward!).Raise();
        AnalyticFactory.Instance.FortuneWheelRewardClaimed("free", isRewarded);
        reward.Fly(View.Prize);
    }

    // Start the cooldown with the spin, so that a crash before the claim doesn't grant another spin.
    protected override RewardArgs UseSpin(FortuneWheelItemModel item)
    {
        StartCooldown();
        return new RewardArgs([item.Reward!], [item.RewardedVideoReward], EconomyPlace.FortuneWheel);
    }

    protected override void OnSpinCompleted()
    {
        if (Response is not var (item, reward))
            return;
        _claim.Require<ButtonFace>().Text = RoundPopup.Collect(reward.Amount, reward.Type);
        _video.Require<ButtonFace>().Text = RoundPopup.Short(reward.AdAmount, reward.Type);
        _moreRewardText.Text = $"X{item.RewardedVideoMultiplier}";
        _video.Active = reward.AdAmount > reward.Amount;
        _claim.At(_video.Active ? -ClaimX : 0, 0);
        _claim.ScaleTo(1, 0.3f).From(Vector2.Zero).Ease(Ease.OutBack);
        _video.ScaleTo(1, 0.4f).From(Vector2.Zero).Ease(Ease.OutBack);
    }

    protected override void UpdateOffer()
    {
        long remaining = RemainingMs;
        _countdownText.Text = DateUtils.ToCountdown(remaining);
        UpdateSpinButton(remaining > 0 ? SpinButtonState.WaitTime : SpinButtonState.Spin);
    }

    // Disables the normal claim button while the video that increases the win is loading or playing.
    protected override void OnUpdate() => _claimButton.Interactable = !_videoRequest.AdRequestInProgress;

    private static void StartCooldown() =>
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.NextFortuneWheelRunTime, (double)(Time.UtcMilliseconds + Configs.FortuneWheel.IntervalMs)).Raise();

    private void CheckCooldown()
    {
        if (SpinButtonStates.State == SpinButtonState.WaitTime)
            UpdateOffer();
    }

    private void OnClaimClicked() => Claim(false);

    private void Claim(bool isRewarded)
    {
        if (UiStates.State != SpinState.Complete || Response == null)
            return;
        ClaimReward(isRewarded);
        Initialize();
        Claimed?.Invoke();
    }
}
