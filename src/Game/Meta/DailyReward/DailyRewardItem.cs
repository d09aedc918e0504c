// One day of the calendar: claimed, to be claimed now, or still locked.
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Play.Popups;
using Orvel.Ui;
using Orvel.Ui.Stating;

namespace Orvel.Meta.DailyReward;

/// <summary>The player takes the reward of a day.</summary>
public readonly record struct DailyRewardClaimedEvent(DailyRewardItem Item) : IEvent
{
    public string EventName => EventNames.DailyRewardClaimed;
}

public sealed class DailyRewardItem : OrvelBehaviour
{
    private static readonly string[] s_pictures = ["gems-1", "gems-2", "gems-2", "gems-3", "gems-3", "gems-4"];

    private readonly Surface _face = new();
    private readonly Button _claimButton = new();
    private Image _picture = null!;
    private Label _dayText = null!, _valueText = null!;
    private SceneObject _lock = null!;
    private StateBy<DailyRewardState> _itemStates = null!;
    private DailyRewardDayModel _dayModel = null!;
    private bool _rewardCollected;

    public int DayIndex { get; private set; }
    public DailyRewardState State { get; private set; }

    public static SceneObject Build(float width, float height)
    {
        var item = new DailyRewardItem();
        SceneObject done = Make.Icon("check", 96).Pin(1, 1, -40, -40).Named("Done");
        SceneObject glow = Make.Rays(Math.Max(width, height) * 0.62f, Look.Bright.WithAlpha(0x50), 12).At(0, 0);
        SceneObject card = new SceneObject("Day") { Size = new Vector2(width, height), Components = { item, item._claimButton, item._face } }.With(
            new SceneObject("Glow") { Clip = true, Children = { glow } }.Stretch(6, 6, 6, 12),
            Make.Text("", 40, Look.Quiet, 700).Out(out item._dayText).Top(42),
            Make.Icon("gems-1", Math.Min(width, height) * 0.58f).Out(out item._picture).At(0, 12),
            Make.Text("", 52, null, 800, outline: 6).Out(out item._valueText).Bottom(52),
            item._lock = Make.Icon("lock", 96).Pin(1, 1, -42, -42).Named("Lock"),
            done);
        item._itemStates = new StateBy<DailyRewardState>
        {
            { DailyRewardState.Unlocked, done },
            { DailyRewardState.Current, card.Child("Glow")! },
            { DailyRewardState.Locked },
        };
        item._claimButton.Clicked = item.OnClaimButtonClick;
        return card;
    }

    public void Setup(DailyRewardDayModel model, int dayIndex, DailyRewardState state)
    {
        Tween.Kill(_lock);
        _dayModel = model;
        DayIndex = dayIndex;
        State = state;
        _rewardCollected = false;
        _valueText.Text = NumberUtils.ToAbbreviatedValue(BaseRewardedFeatureMenu.GetRewardValue(model.Rewards));
        _picture.Picture = Picture.Named(s_pictures[Math.Min(dayIndex, s_pictures.Length - 1)]);
        _claimButton.Interactable = state == DailyRewardState.Current;
        _itemStates.State = state;
        ShowLock(state != DailyRewardState.Unlocked);
    }

    /// <summary>Comes up; the day of today then breaks its lock open.</summary>
    public void Appear(float delay)
    {
        Tween.Kill(Object);
        Object.Scale = Vector2.Zero;
        Object.ScaleTo(1, 0.3f).Ease(Ease.OutBack).Delay(delay).Done(() =>
        {
            if (State == DailyRewardState.Current)
                LockAnimation.Open(_lock, Invite);
        });
    }

    public void OnClaimButtonClick()
    {
        if (State != DailyRewardState.Current || _rewardCollected)
            return;
        _rewardCollected = true;
        var args = new RewardArgs(_dayModel.Rewards, Gems.Multiply(_dayModel.Rewards, Configs.DailyRewardModel.RewardedMultiplier), EconomyPlace.DailyReward);
        // Claimed and owed in the same moment: whatever happens now, the player has it once.
        new DailyRewardClaimedEvent(this).Raise();
        args.Open(MenuType.RewardCollect, args, true);
    }

    // Open now: it turns golden and breathes until it is tapped.
    private void Invite()
    {
        ShowLock(false);
        Object.ScaleTo(1.05f, 0.6f).Ease(Ease.InOutSine).Loops(-1, LoopMode.Yoyo);
    }

    private void ShowLock(bool isLocked)
    {
        _lock.Active = isLocked;
        _lock.Scale = Vector2.One;
        bool isOpenNow = State == DailyRewardState.Current && !isLocked;
        _face.Look = State != DailyRewardState.Current ? Look.Card with { Radius = 40 } : (isOpenNow ? Look.Gold : Look.Violet).Surface with { Radius = 40 };
        _dayText.Text = isOpenNow ? LocalizationUtils.GetLocalizedString("COLLECT.PLAIN") : LocalizationUtils.GetLocalizedString("DAILY_REWARD.DAY", DayIndex + 1);
        _dayText.Color = isOpenNow ? Look.Brown : Look.Quiet;
        Object.Alpha = State == DailyRewardState.Unlocked ? 0.55f : 1;
        _valueText.Color = isLocked ? Look.Quiet : SKColors.White;
    }
}
