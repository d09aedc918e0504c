// The popup that celebrates newly gained levels, one by one, and pays their rewards.
using Orvel.App.Cities;
using Orvel.App.Models;
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Effects;

namespace Orvel.Play.Popups;

/// <param name="Progression">A longer-term goal that each level brings closer, such as the next city; null for none.</param>
public sealed record LevelUpArgs(ILevelUpProgression? Progression);

/// <summary>The level-up popup. It saves the reward as it opens, so that closing it early loses nothing.</summary>
public sealed class LevelUp : BaseMenu
{
    private const float ProgressionHeight = 390, AmountHeight = 210, StarHeight = 340;

    private readonly SceneObject _panel, _star, _well, _regularButton, _rewardedButton, _noRewardButton, _skipOverlay, _multiplier;
    private readonly Label _levelText, _regularRewardAmount, _offer, _multiplierText;
    private readonly LevelUpProgressionView _progressionView;
    private readonly BaseRewardedVideoBtn _adComp;
    /// <summary>
    /// One model per gained level, lowest first; entry i belongs to the step from level _startLevel
    /// + i to the next.
    /// </summary>
    private List<UserLevelModel> _pendingRewards = [];
    private ILevelUpProgression? _progression;
    /// <summary>
    /// Null when no level with a configured reward is pending; the buttons, the counting and the
    /// payout all depend on that.
    /// </summary>
    private RewardArgs? _reward;
    private Sequence? _sequence;
    private int _startLevel;

    private LevelUp()
    {
        _panel = RoundPopup.Panel(out SceneObject offer);
        _offer = offer.Require<Label>();
        _progressionView = LevelUpProgressionView.Build().Top(70).Require<LevelUpProgressionView>();
        _well = RoundPopup.Amount(AmountHeight).Out(out _regularRewardAmount);
        _rewardedButton = RoundPopup.VideoButton(AdPlaces.level_up_rewarded).Out(out _adComp);
        _multiplier = Make.Badge("x2").Pin(1, 1, -24, -6).Named("Multiplier");
        _multiplier.Scale = new Vector2(1.4f);
        _multiplierText = _multiplier.Find<Label>()!;
        _rewardedButton.Add(_multiplier);
        _regularButton = RoundPopup.LowerButton("COLLECT.PLAIN", Look.Green).Named("Collect");
        _noRewardButton = RoundPopup.LowerButton("PLAIN.CONTINUE", Look.Violet).Named("Continue");
        _regularButton.Require<Button>().Clicked = () => OnCollectButtonClick(false);
        _noRewardButton.Require<Button>().Clicked = ReturnPreviousMenu;
        _skipOverlay = new SceneObject("Skip") { Components = { new Button { Clicked = OnSkipButtonClick } } }.Stretch();
        _levelText = Make.Text("", 170, weight: 800, outline: 9, outlineColor: new(0xFF9A4A00)).Named("Level").Stretch(110, 130, 110, 100).Require<Label>();
        _levelText.AutoShrink = true;
        _star = Make.Icon("star", 440).Named("Star").Top(-490).With(_levelText.Object);
    }

    public override MenuType MenuType => MenuType.LevelUp;

    /// <summary>
    /// False without a progression, so OnAdComplete may dereference the field once this is true.
    /// </summary>
    private bool CanApplyRewardedProgression => _progression?.CanApplyRewarded == true;

    public static SceneObject Build()
    {
        var menu = new LevelUp();
        SceneObject ribbon = Make.Ribbon(Text("LEVEL_UP.TITLE")).Top(-122);
        menu._panel.With(
            menu._star, ribbon, menu._progressionView.Object, menu._well, menu._offer.Object,
            menu._rewardedButton, menu._regularButton, menu._noRewardButton,
            Make.Cheer().At(0, 420));
        // The overlay is added after the popup so that it lies over it and catches a press
        // anywhere while the rewards are counted.
        return MenuFrame.Popup(menu, RoundPopup.Rays(), menu._panel).With(menu._skipOverlay);
    }

    public void OnSkipButtonClick() => _sequence?.Complete();

    public void OnCollectButtonClick(bool isRewarded)
    {
        Collect(isRewarded);
        RoundPopup.Leave(this, 0.2);
    }

    /// <summary>Closes the popup, or opens the map of cities if a new one can be unlocked.</summary>
    public override void ReturnPreviousMenu()
    {
        // The map opens only if the city service exists, a city waits to be unlocked and the map's
        // menu has a template; otherwise the popup closes as usual.
        if (ServiceManager.TryGet(out ICityService? cities) && cities.HasPendingUnlock && MenuTemplates.Has(MenuType.ExploreWorld))
            MenuManager.Navigate(MenuType.ExploreWorld, closeCurrentMenu: true);
        else
            base.ReturnPreviousMenu();
    }

    protected override void OnBeforeShow(object? param)
    {
        base.OnBeforeShow(param);
        _progression = (param as LevelUpArgs)?.Progression;
        int gained = Account.PendingLevelUpCount;
        // The account already includes the gained levels. At level 7 with 2 pending, the start is
        // 5, so the next line skips 4 entries and takes those at indexes 4 and 5.
        _startLevel = Account.Level - gained;
        _pendingRewards = gained > 0 ? [.. Configs.Levels.Skip(_startLevel - 1).Take(gained)] : [];
        // Hides the goal first, so that a failure in Prepare leaves no goal on show instead of the
        // previous showing's.
        _progressionView.Show(null);
        // Prepare can save progress, as the one for skins does, so it must run once per showing
        // and only for levels really gained.
        if (gained > 0)
            Guard.Run(() => _progressionView.Show(_progression?.Prepare(gained)), "the goal of a level-up");

        _reward = null;
        if (_pendingRewards.Count > 0)
        {
            List<ProductItem> rewards = Sum(static level => level.Reward);
            // Levels without a positive multiplier add nothing here; if none has one, the total is
            // 0 and OnAfterShow hides the video button.
            List<ProductItem> adRewards = Sum(static level => level is { Reward: not null, AdMultiplier: > 0 } ? level.AdReward : null);
            _reward = new RewardArgs(rewards, adRewards, EconomyPlace.LevelUp);
            // Comes before the pending count is cleared: that count is what the reward was worked
            // out from, so clearing it first could lose the reward if the game stopped in between.
            _reward.Hold();
        }
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.PendingLevelUpCount, 0).Raise();
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        Sounds.Play(Sounds.LevelUp);
        // Paired with the removal in OnBeforeHide; without it, a second showing would handle each
        // video twice.
        _adComp.VideoCompleted += OnAdComplete;
        bool hasReward = _reward != null, hasVideo = _reward?.AdAmount > 0;
        // Each visible part adds its height, and the amount moves below the goal: with both shown,
        // the content takes 390 + 210 = 600.
        float progression = _progressionView.IsShown ? ProgressionHeight : 0;
        RoundPopup.FitPanel(_panel, hasVideo, progression + (hasReward ? AmountHeight : 0), StarHeight);
        _well.Top(RoundPopup.ContentTop + progression).Active = hasReward;
        _multiplierText.Text = $"x{_pendingRewards.FirstOrDefault()?.AdMultiplier}";
        // With a reward, the number starts at the old level and is counted up; without one no
        // counting runs, so the current level is shown at once.
        _levelText.Text = (hasReward ? _startLevel : Account.Level).ToString();
        _regularRewardAmount.Text = _rewardedButton.Require<ButtonFace>().Text = RoundPopup.Short(0);
        _offer.Text = Text(CanApplyRewardedProgression ? "LEVEL_UP.REWARDED_PROGRESSION" : "REWARD_COLLECT.OFFER");
        _regularButton.Active = hasReward;
        // Names the full plain amount from the start, while the amount above it counts up from
        // zero.
        _regularButton.Require<ButtonFace>().Text = RoundPopup.Collect(_reward?.Amount ?? 0);
        _rewardedButton.Active = hasVideo;
        _noRewardButton.Active = !hasReward;
        _skipOverlay.Active = hasReward;
        // With a reward, the buttons stay locked until the counting is done or skipped; without
        // one, nothing would unlock them later.
        SetButtonInteractable(!hasReward);
    }

    protected override void OnAfterInAnimation(object? param)
    {
        base.OnAfterInAnimation(param);
        if (_reward is { IsCollected: false })
            PlayLevelUpAnimation();
        _progressionView.Play(null);
    }

    protected override void OnBeforeHide()
    {
        // Covers each way of closing, so a reward not yet collected is paid without the video's
        // bonus. After a button press this is a repeated call, and gems fly only if the reward
        // reports success.
        Collect(false);
        base.OnBeforeHide();
        _adComp.VideoCompleted -= OnAdComplete;
    }

    /// <summary>
    /// Goes straight to the reward, since gems and animations have no use while quitting.
    /// </summary>
    protected override void OnQuitting() => _reward?.Collect(false);

    private void Collect(bool isRewarded)
    {
        if (_reward?.Collect(isRewarded) == true)
            WinShow.FlyGems(_well);
        _sequence?.Complete();
        // Must follow Complete, because the sequence's last step unlocks the buttons.
        SetButtonInteractable(false);
    }

    /// <summary>
    /// Adds up the gems that the getter picks from each pending level, skipping nulls: 50, null and
    /// 70 give one item of 120. Other product types are logged and left out, and no gems at all
    /// still give an item of 0.
    /// </summary>
    private List<ProductItem> Sum(Func<UserLevelModel, ProductItem?> get)
    {
        long gems = 0;
        foreach (ProductItem reward in _pendingRewards.Select(get).OfType<ProductItem>())
        {
            if (reward.ProductType == ProductType.Gem)
                gems += reward.Value;
            else
                Log.Error($"Product type {reward.ProductType} is not supported in level up rewards.");
        }
        return [new(ProductType.Gem, gems)];
    }

    // Counts up the gained levels one by one, together with their rewards.
    private void PlayLevelUpAnimation()
    {
        _sequence = new Sequence().For(this);
        long plain = 0, rewarded = 0;
        for (int i = 0; i < _pendingRewards.Count; i++)
        {
            UserLevelModel model = _pendingRewards[i];
            int level = _startLevel + i + 1;
            // Both sums run across the levels, so each step shows the total so far: rewards of 50
            // and 70 show 50, then 120.
            plain += model.Reward?.Value ?? 0;
            rewarded += model is { Reward: not null, AdMultiplier: > 0 } ? model.AdReward.Value : 0;
            // The callbacks run later, when the sums have reached their final values; copies made
            // in each pass keep every step's own totals.
            long plainNow = plain;
            long rewardedNow = rewarded;
            _sequence.Call(() =>
            {
                _levelText.Text = level.ToString();
                _regularRewardAmount.Text = RoundPopup.Short(plainNow);
                _rewardedButton.Require<ButtonFace>().Text = RoundPopup.Short(rewardedNow);
                // Shows the ratio of the totals so far, as levels can have different multipliers:
                // 400 against 150 is 2.67, rounded to 2.7. The lower bound of 1 avoids dividing by
                // zero.
                _multiplierText.Text = NumberUtils.ToMultiplier(MathF.Round((float)rewardedNow / Math.Max(1, plainNow), 1));
                FeedbackManager.Provider.Feed(Feedback.ButtonClickLight);
            });
            // Append starts this level's bounce after the previous level's, and the joined ones
            // run alongside it, which spaces out the counting.
            _sequence.Append(_levelText.Object.PunchScale(0.1f, 0.2f));
            _sequence.Join(_star.PunchScale(0.12f, 0.2f, 2));
            _sequence.Join(_regularRewardAmount.Object.PunchScale(0.1f, 0.2f));
            _sequence.Join(_rewardedButton.PunchScale(0.1f, 0.2f));
        }
        _sequence.Done(() =>
        {
            _skipOverlay.Active = false;
            SetButtonInteractable(true);
        });
    }

    private void SetButtonInteractable(bool isInteractable)
    {
        foreach (SceneObject button in (SceneObject[])[_regularButton, _rewardedButton, _noRewardButton])
            button.Require<Button>().Interactable = isInteractable;
    }

    // Pays the video's reward first, because the player may leave before the progress animation has ended.
    private void OnAdComplete(RewardedVideoShowCompleteArgs result)
    {
        Collect(true);
        // Adds the gained levels to the goal a second time and saves that; a null result means
        // there is nothing to animate, so the popup leaves at once.
        if (CanApplyRewardedProgression && _progression!.ApplyRewarded() is { } data)
        {
            _progressionView.Show(data);
            // Leaves only after the extra progress has been seen. The reward is already paid by
            // then, so the callback's own Collect is a repeat.
            _progressionView.Play(() => OnCollectButtonClick(true));
        }
        else
        {
            OnCollectButtonClick(true);
        }
    }
}
