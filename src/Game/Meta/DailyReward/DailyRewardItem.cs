// One day in the calendar of daily rewards: already claimed, claimable today, or still locked.
using Orvel.App.Models;
using Orvel.Play.Popups;
using Orvel.Ui.Stating;

namespace Orvel.Meta.DailyReward;

/// <summary>
/// Shows one day of the reward calendar as a card and lets the player claim it. Build creates the
/// card's scene once, and Setup then fills it for a day and clears what an earlier day or animation
/// left behind. ScheduleAppearAnimation must follow Setup, because it reads the day and state
/// stored there. For today's card, the intro ends by opening the lock and calling ShowAsClaimable,
/// which reveals the button. A click raises DailyRewardClaimedEvent, which the menu turns into
/// stored progress, and then opens the popup for the reward.
/// </summary>
public readonly record struct DailyRewardClaimedEvent(DailyRewardItem Item) : IEvent
{
    public string EventName => EventNames.DailyRewardClaimed;
}

public sealed class DailyRewardItem : OrvelBehaviour
{
    private const float HeadHeight = 68, WaitingScale = 0.88f, WaitingAlpha = 0.3f;

    /// <summary>
    /// Small cards use the picture at their day's index, and days past the end repeat the last one:
    /// day index 6 gets entry 5. A wide card keeps the picture given in Build.
    /// </summary>
    private static readonly string[] s_pictures = ["gems-2", "Store/pack-1", "Store/pack-2", "Store/pack-3", "Store/pack-4", "Store/pack-5"];
    private static readonly ButtonLook s_today = new(Look.Gold.Surface with { Base = new(0xFFE06A00) }, SKColors.White, new(0xFF8F3F00));
    private static readonly ButtonLook s_claimed = Look.Accent(new(0xFF1FA888));
    private static readonly ButtonLook s_later = Look.Accent(new(0xFF6A52D8));
    private static readonly ButtonLook s_last = Look.Accent(new(0xFFD8409C));

    private readonly Surface _face = new(), _head = new();
    private readonly Button _claimButton = new();
    private Image _picture = null!;
    private Label _dayText = null!, _valueText = null!;
    private SceneObject _body = null!, _lock = null!, _collect = null!;
    private StateBy<DailyRewardState> _itemStates = null!;
    private DailyRewardDayModel _dayModel = null!;
    /// <summary>
    /// Set by the first accepted click and cleared by Setup, so that further clicks can't claim the
    /// same day again.
    /// </summary>
    private bool _rewardCollected;

    public int DayIndex { get; private set; }
    public DailyRewardState State { get; private set; }

    /// <summary>On a wide card, the hint hand points at the button, not the amount.</summary>
    public SceneObject ClickAssistTarget => IsWide ? _collect.Parent! : Object;

    /// <summary>
    /// Tells the card shapes apart by their proportions: 902 by 290 is wide because 902 &gt; 580,
    /// but 286 by 330 isn't. The size comes from Object, so Build asks only after the card has
    /// received the item as a component.
    /// </summary>
    private bool IsWide => Object.Size.X > 2 * Object.Size.Y;

    public static SceneObject Build(float width, float height)
    {
        var item = new DailyRewardItem();
        SceneObject card = new SceneObject("Day") { Size = new Vector2(width, height), Components = { item, item._claimButton } };
        bool isWide = item.IsWide;
        float pictureX = isWide ? -220 : 0, textX = isWide ? 170 : 0;
        SceneObject done = Make.Icon("Store/tick", 100).At(pictureX + 76, -30).Named("Done");
        SceneObject head = new SceneObject("Head") { Size = new Vector2(width, HeadHeight), Components = { item._head } }.Top(0).With(
            Make.Text("", 44, weight: 800, outline: 4).Out(out item._dayText).At(isWide ? textX : 0, 0),
            Make.Icon("DailyReward/ring", 24, 44).Pin(0, 1, 44, -6),
            Make.Icon("DailyReward/ring", 24, 44).Pin(1, 1, -44, -6));
        item._body = new SceneObject("Leaf") { Components = { item._face } }.Stretch().With(
            Make.Drawing(GiftArt.Shine, isWide ? 1.05f : 0.95f).At(pictureX, isWide ? 0 : -10),
            head,
            Make.Large("Store/pack-6", isWide ? 1.2f : 0.74f).Out(out item._picture).At(pictureX, isWide ? 14 : 10),
            Make.Text("", isWide ? 104 : 56, weight: 800, outline: 6).Out(out item._valueText).At(textX, 0),
            new SceneObject("Collect") { Size = new Vector2(isWide ? 380 : 254, 84) }.Bottom(20, textX).With(
                item._collect = Make.Button(Text("COLLECT.PLAIN"), Look.Green, item.OnClaimButtonClick, isWide ? 380 : 254, 84).Named("Claim")),
            item._lock = Make.Icon("lock", 76).Named("Lock"),
            done);
        item._itemStates = new StateBy<DailyRewardState> { { DailyRewardState.Unlocked, done } };
        // The whole card is clickable as well as the green button inside it, and both lead to the
        // same method.
        item._claimButton.Clicked = item.OnClaimButtonClick;
        return card.With(item._body);
    }

    public void Setup(DailyRewardDayModel model, int dayIndex, DailyRewardState state)
    {
        // Stop the old tweens before resetting the values below, or they would go on changing a
        // card that now shows another day.
        StopAppearing();
        _dayModel = model;
        DayIndex = dayIndex;
        State = state;
        _rewardCollected = false;
        _body.Scale = Vector2.One;
        _body.Alpha = 1;
        _lock.Scale = Vector2.One;
        _lock.Rotation = 0;
        // Today's card starts with a lock too, and only its intro opens it. The position is set
        // again because the card may be reused.
        _lock.Pin(1, 1, -40, -104).Active = state != DailyRewardState.Unlocked;
        _dayText.Text = Text("DAILY_REWARD.DAY", dayIndex + 1);
        _valueText.Text = NumberUtils.ToAbbreviatedValue(BaseRewardedFeatureMenu.GetRewardValue(model.Rewards));
        if (!IsWide)
            _picture.Picture = Picture.Named(s_pictures[Math.Min(dayIndex, s_pictures.Length - 1)]);
        _picture.Object.Alpha = state == DailyRewardState.Unlocked ? 0.6f : 1;
        _claimButton.Interactable = state == DailyRewardState.Current;
        _itemStates.State = state;
        ApplyLook(isOpen: false);
    }

    /// <summary>Plays the card's intro animation when its turn comes, and dims the card until then.</summary>
    public void ScheduleAppearAnimation(DailyRewardAppearContext context)
    {
        if (context.SecondsBetweenDayIntros < 0)
            return;
        // The delay counts from a start shared by all cards, not from this call. With the start at
        // 10.1, a delay of 0.18 and the time now 10.0, the card waits 0.28 seconds. A row scrolled
        // into view later gets a negative wait, so it isn't dimmed and its sequence starts at
        // once.
        double wait = context.StaggerStartUnscaledTime + context.DelayOf(DayIndex) - Time.Real;
        if (wait > 0)
        {
            _body.Scale = new Vector2(WaitingScale);
            _body.Alpha = WaitingAlpha;
        }
        new Sequence()
            .Interval(Math.Max(0, wait))
            .Append(_body.ScaleTo(1, 0.3f).Ease(Ease.OutBack))
            .Join(_body.FadeTo(1, 0.12f))
            .Real()
            .For(_body)
            .Done(() =>
            {
                if (State == DailyRewardState.Current)
                    LockAnimation.Open(_lock, ShowAsClaimable);
            });
    }

    /// <summary>
    /// Ends the tweens of the three animated objects, including the button's pulse, which has no
    /// end of its own. Setup calls this before reusing the card, and the menu before hiding.
    /// </summary>
    public void StopAppearing()
    {
        Tween.Kill(_body);
        Tween.Kill(_lock);
        Tween.Kill(_collect);
    }

    public void OnClaimButtonClick()
    {
        if (State != DailyRewardState.Current || _rewardCollected)
            return;
        // Set this before raising the event, so that a click arriving during the steps below
        // returns early.
        _rewardCollected = true;
        var args = new RewardArgs(_dayModel.Rewards, Gems.Multiply(_dayModel.Rewards, Configs.DailyRewardModel.RewardedMultiplier), EconomyPlace.DailyReward);
        // Claim and pay in one frame: a crash could otherwise repeat the reward.
        new DailyRewardClaimedEvent(this).Raise();
        args.Open(MenuType.RewardCollect, args, closeCurrentMenu: true);
    }

    /// <summary>
    /// ApplyLook comes first because it activates the button, which then grows from nothing. The
    /// pulse starts only when the growth is done, so that two tweens don't fight over the same
    /// scale.
    /// </summary>
    private void ShowAsClaimable()
    {
        ApplyLook(isOpen: true);
        Sounds.Play(Sounds.BonusReveal);
        _body.PunchScale(0.06f, 0.3f);
        _collect.Scale = Vector2.Zero;
        _collect.ScaleTo(1, 0.25f).Ease(Ease.OutBack).Done(PulseButton);

        void PulseButton() => _collect.ScaleTo(1.05f, 0.6f).Ease(Ease.InOutSine).Loops(-1, LoopMode.Yoyo);
    }

    private void ApplyLook(bool isOpen)
    {
        // The open case must stay first, because an open card still has the state Current. Until
        // it opens, today's card falls through to the last case and looks like a locked day.
        ButtonLook look = State switch
        {
            _ when isOpen => s_today,
            DailyRewardState.Unlocked => s_claimed,
            _ => IsWide ? s_last : s_later,
        };
        _face.Look = look.Surface with
        {
            Radius = 32,
            Gloss = Gloss.None,
            Shadow = 0,
            Depth = 8,
            Rim = isOpen ? new(0xFFFFF6C2) : look.Surface.Rim,
            RimWidth = isOpen ? 6 : 3,
        };
        _head.Look = new SurfaceLook { Top = look.Surface.Bottom.Mix(look.Surface.Base, 0.4f), Bottom = look.Surface.Base, Radius = 30 };
        _dayText.OutlineColor = _valueText.OutlineColor = look.Outline;
        _valueText.Color = isOpen || State == DailyRewardState.Unlocked ? SKColors.White : new(0xFFE6DEFF);
        _collect.Active = isOpen;
        float openY = IsWide ? 16 : -28;
        float lockedY = IsWide ? -32 : -112;
        // Opening moves the amount up to make room for the button: from -112 to -28 on a small
        // card. Small cards also shrink and raise their picture, whereas a wide card has its
        // picture at the side and leaves it alone.
        _valueText.Object.Position = _valueText.Object.Position with { Y = isOpen ? openY : lockedY };
        if (!IsWide)
            _picture.Object.At(0, isOpen ? 54 : 6).Scale = new Vector2(isOpen ? 0.62f : 1);
    }
}
