// The popup that celebrates the levels gained since the last time, one by one, and pays what they bring.
using System.Globalization;
using Orvel.App.Account;
using Orvel.App.Cities;
using Orvel.App.Models;
using Orvel.Engine.Animation;
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Kit;

namespace Orvel.Play.Popups;

/// <param name="Progression">A longer goal that the levels bring nearer, or null.</param>
public sealed record LevelUpArgs(ILevelUpProgression? Progression);

/// <summary>The levels are counted as shown when it opens. From then on their reward waits to be collected, and however the popup is closed, it is.</summary>
public sealed class LevelUp : BaseMenu
{
    private const float ProgressionHeight = 330;

    private readonly SceneObject _panel, _well, _regularButton, _rewardedButton, _noRewardButton, _skipOverlay, _multiplier;
    private readonly Label _levelText, _regularRewardAmount, _offer, _multiplierText;
    private readonly LevelUpProgressionView _progressionView;
    private readonly BaseRewardedVideoBtn _adComp;
    private List<UserLevelModel> _pendingRewards = [];
    private ILevelUpProgression? _progression;
    private RewardArgs? _reward;
    private Sequence? _sequence;
    private int _startLevel;
    private bool _isLeaving;

    private LevelUp()
    {
        _panel = RoundPopup.Panel(out SceneObject offer);
        _offer = offer.Require<Label>();
        _progressionView = LevelUpProgressionView.Build().Top(130).Require<LevelUpProgressionView>();
        _well = RoundPopup.Amount().Out(out _regularRewardAmount);
        _rewardedButton = RoundPopup.VideoButton(AdPlaces.level_up_rewarded).Out(out _adComp);
        _multiplier = Make.Badge("x2").Pin(1, 1, -20, -10).Named("Multiplier");
        _multiplierText = _multiplier.Find<Label>()!;
        _rewardedButton.Add(_multiplier);
        _regularButton = RoundPopup.LowerButton("COLLECT.PLAIN", Look.Green).Named("Collect");
        _noRewardButton = RoundPopup.LowerButton("PLAIN.CONTINUE", Look.Violet).Named("Continue");
        _regularButton.Require<Button>().Clicked = () => OnCollectButtonClick(false);
        _noRewardButton.Require<Button>().Clicked = ReturnPreviousMenu;
        _skipOverlay = new SceneObject("Skip") { Components = { new Button { Clicked = OnSkipButtonClick } } }.Stretch();
        _levelText = Make.Text("", 132, new(0xFF7A3300), 800).Named("Level").At(0, -10).Require<Label>();
    }

    public override MenuType MenuType => MenuType.LevelUp;

    private bool CanApplyRewardedProgression => _progression?.CanApplyRewarded == true;

    public static SceneObject Build()
    {
        var menu = new LevelUp();
        SceneObject ribbon = Make.Ribbon(LocalizationUtils.GetLocalizedString("LEVEL_UP.TITLE")).Top(-122);
        SceneObject star = Make.Icon("star", 440).Named("Star").Top(-510).With(menu._levelText.Object);
        SceneObject frame = RoundPopup.Frame(menu, menu._panel, star, ribbon, menu._progressionView.Object, menu._well, menu._offer.Object, menu._rewardedButton, menu._regularButton, menu._noRewardButton, Make.Cheer().At(0, 420));
        return frame.With(menu._skipOverlay);
    }

    public void OnSkipButtonClick() => _sequence?.Complete();

    public void OnCollectButtonClick(bool isRewarded)
    {
        if (_isLeaving)
            return;
        _reward?.Collect(isRewarded);
        SetButtonInteractable(false);
        ReturnSoonAsync().Forget("the way back from the new level");
    }

    /// <summary>Goes on to the map when a city waits to be opened.</summary>
    public override void ReturnPreviousMenu()
    {
        if (_isLeaving)
            return;
        _isLeaving = true;
        _reward?.Collect(false);
        if (ServiceManager.TryGet(out ICityService? cities) && cities.HasPendingUnlock && MenuTemplates.Has(MenuType.ExploreWorld))
            MenuManager.Navigate(MenuType.ExploreWorld, null, true);
        else
            base.ReturnPreviousMenu();
    }

    protected override void OnBeforeShow(object? param)
    {
        base.OnBeforeShow(param);
        _isLeaving = false;
        _progression = (param as LevelUpArgs)?.Progression;
        int gained = Account.PendingLevelUpCount;
        _startLevel = Account.Level - gained;
        _pendingRewards = gained > 0 ? [.. Configs.Levels.Skip(_startLevel - 1).Take(gained)] : [];
        _progressionView.Show(gained > 0 ? _progression?.Prepare(gained) : null);

        _reward = null;
        if (_pendingRewards.Count > 0)
        {
            _reward = new RewardArgs(Sum(static level => level.Reward), Sum(static level => level is { Reward: not null, AdMultiplier: > 0 } ? level.AdReward : null), EconomyPlace.LevelUp);
            _reward.Hold();
        }
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.PendingLevelUpCount, 0).Raise();
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        Sounds.Play(Sounds.LevelUp);
        _adComp.VideoCompleted += OnAdComplete;
        bool hasReward = _reward != null, hasVideo = _reward?.AdAmount > 0;
        float progression = _progressionView.IsShown ? ProgressionHeight : 0;
        RoundPopup.FitPanel(_panel, hasVideo, progression);
        _well.Top(120 + progression);
        _levelText.Text = (hasReward ? _startLevel : Account.Level).ToString();
        _regularRewardAmount.Text = _rewardedButton.Require<ButtonFace>().Text = RoundPopup.Short(0);
        _offer.Text = LocalizationUtils.GetLocalizedString(CanApplyRewardedProgression ? "LEVEL_UP.REWARDED_PROGRESSION" : "REWARD_COLLECT.OFFER");
        _regularButton.Active = hasReward;
        _rewardedButton.Active = hasVideo;
        _noRewardButton.Active = !hasReward;
        _skipOverlay.Active = hasReward;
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
        _reward?.Collect(false);
        base.OnBeforeHide();
        _adComp.VideoCompleted -= OnAdComplete;
    }

    protected override void OnQuitting()
    {
        if (IsShowing)
            _reward?.Collect(false);
    }

    protected override void OnDeactivated() => _sequence?.Kill();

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

    // Each level is a step of its own: the number jumps, the sums grow.
    private void PlayLevelUpAnimation()
    {
        _sequence?.Kill();
        _sequence = new Sequence();
        long plain = 0, rewarded = 0;
        for (int i = 0; i < _pendingRewards.Count; i++)
        {
            UserLevelModel model = _pendingRewards[i];
            int level = _startLevel + i + 1;
            plain += model.Reward?.Value ?? 0;
            rewarded += model is { Reward: not null, AdMultiplier: > 0 } ? model.AdReward.Value : 0;
            (long plainNow, long rewardedNow) = (plain, rewarded);
            _sequence.Call(() =>
            {
                _levelText.Text = level.ToString();
                _regularRewardAmount.Text = RoundPopup.Short(plainNow);
                _rewardedButton.Require<ButtonFace>().Text = RoundPopup.Short(rewardedNow);
                _multiplierText.Text = string.Create(CultureInfo.InvariantCulture, $"x{(double)rewardedNow / Math.Max(1, plainNow):0.#}");
                FeedbackManager.Provider.Feed(Feedback.ButtonClickLight);
            });
            _sequence.Append(_levelText.Object.PunchScale(0.1f, 0.2f));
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

    private async Task ReturnSoonAsync()
    {
        await Frame.Delay(0.2, Lifetime);
        if (IsShowing)
            ReturnPreviousMenu();
    }

    // The reward is the video's from here on, also when the player leaves before the goal has moved.
    private void OnAdComplete(RewardedVideoShowCompleteArgs result)
    {
        _reward?.Collect(true);
        SetButtonInteractable(false);
        if (CanApplyRewardedProgression && _progression!.ApplyRewarded() is { } data)
        {
            _progressionView.Show(data);
            _progressionView.Play(() => OnCollectButtonClick(true));
        }
        else
        {
            OnCollectButtonClick(true);
        }
    }
}
