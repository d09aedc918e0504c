// Despite its name, also the bet spot of Roulette and Sic Bo.
using Orvel.Services.Ads;
using Orvel.Ui.Controls;

namespace Orvel.Games.Table;

public sealed class AndarBaharBet : BaseBetButton
{
    private Action<int>? _onUnlockRequested;
    private Func<long, IReadOnlyList<Picture>> _chipResolver = static _ => [];

    public required ChipStack Chips { get; init; }
    public Label? NameText { get; init; }

    /// <summary>Covers a locked spot. Null if the spot can't be locked.</summary>
    public BaseRewardedVideoBtn? UnlockRewardedVideoBtn { get; init; }

    public bool IsLocked => UnlockRewardedVideoBtn is { Object.Active: true };

    protected override string DisabledMessageKey => "ANDAR_BAHAR.BET.IN_GAME_WARNING";

    /// <summary>Builds a dark cover with a padlock; add it last, so that it covers the rest of the spot.</summary>
    public static SceneObject BuildLock(AdPlaces place, float radius = 26)
    {
        SceneObject loading = Make.Spinner(60).At(0, 0);
        loading.Active = false;
        return new SceneObject("Unlock") { Components = { new Surface(SurfaceLook.Plain(Look.Scrim.WithAlpha(130), radius)), new Button() } }.Stretch()
            .With(Make.Icon("lock", 48).Pin(1, 1, -28, -26), Make.Icon("video-badge", 52).Pin(0, 1, 34, -26), loading)
            .With(new BaseRewardedVideoBtn { AdPlace = place, LoadingObj = loading });
    }

    /// <param name="chipResolver">Returns the pictures of the chips for an amount, from bottom to top.</param>
    public void Initialize(
        BetsWithOption option,
        int betIndex,
        Action<int> onBetClicked,
        Action<int>? onUnlockRequested,
        Func<long, IReadOnlyList<Picture>> chipResolver)
    {
        _onUnlockRequested = onUnlockRequested;
        _chipResolver = chipResolver;
        Chips.Show(0, []);
        if (NameText != null && !string.IsNullOrEmpty(option.Detail.Name))
            NameText.Text = option.Detail.Name;
        Initialize(option.TotalBet, betIndex, option.Multiplier, onBetClicked);
    }

    public void SetLocked(bool locked)
    {
        if (UnlockRewardedVideoBtn != null)
            UnlockRewardedVideoBtn.Object.Active = locked;
    }

    public override void UpdateData(long myBet, bool isActive)
    {
        if (myBet != MyBet)
            Chips.Show(myBet, _chipResolver(myBet));
        base.UpdateData(myBet, isActive);
        if (UnlockRewardedVideoBtn != null)
            UnlockRewardedVideoBtn.Object.BlocksInput = isActive;
    }

    // On a locked spot, a tap beside the padlock starts the rewarded video, too.
    public override void OnBetClicked()
    {
        if (IsLocked && CurrentState < State.NotPlayedDisabled)
            UnlockRewardedVideoBtn!.RewardedVideoButton.Click();
        else
            base.OnBetClicked();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (UnlockRewardedVideoBtn != null)
            UnlockRewardedVideoBtn.VideoCompleted += _ => _onUnlockRequested?.Invoke(BetOptionIndex);
    }
}
