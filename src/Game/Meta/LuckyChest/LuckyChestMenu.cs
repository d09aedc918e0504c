// Popup with a treasure chest, which the player opens by watching a video.
using Orvel.App.Models;
using Orvel.Play.Popups;
using Orvel.Services.Ads;
using Orvel.Services.Analytics;
using Orvel.Ui;
using Orvel.Ui.Stating;

namespace Orvel.Meta.LuckyChest;

public enum ChestState { Closed = 0, Open = 1 }

public sealed class LuckyChestMenu : BaseMenu
{
    private const float DropHeight = 1000;

    private static readonly Vector2 s_rest = new(0, -150);

    private readonly SceneObject _ray, _chestContainer, _reward, _offer, _videoButton, _leaveButton, _collectButton;
    private readonly Burst _dust, _gems;
    private readonly StateBy<ChestState> _chestStates;
    private Sequence? _currentChestAnimation;
    private RewardArgs? _currentReward;

    // The configured rewards when the popup opened. If the configuration changes meanwhile, it applies to the next chest.
    private LuckyChestModel _model = new();
    private bool _isClaimed;

    private LuckyChestMenu()
    {
        SceneObject closed = ChestArt.Closed(), open = ChestArt.Open();
        _dust = ChestArt.Dust();
        _gems = ChestArt.Gems();
        _ray = ChestArt.Light().At(0, 90);
        _chestContainer = new SceneObject("Chest") { Position = s_rest }.With(closed, open);
        _reward = Make.Text("", 140, weight: 800, outline: 9).Named("Amount").At(0, -305);
        _offer = Make.Paragraph(Text("LUCKY_CHEST.TEXT"), 800, 130, 46, SKColors.White).At(0, -300);
        _videoButton = RoundPopup.VideoButton(AdPlaces.lucky_chest_rewarded).At(0, -470);
        _videoButton.Require<ButtonFace>().Text = Text("LUCKY_CHEST.OPEN");
        _leaveButton = RoundPopup.LowerButton("LUCKY_CHEST.LEAVE", Look.Violet).Named("Reject").At(0, -620);
        _leaveButton.Require<Button>().Clicked = ReturnPreviousMenu;
        _collectButton = Make.Button(Text("COLLECT.PLAIN"), Look.Green, Collect, 740, 130).Named("Collect").At(0, -470);
        _chestStates = new() { { ChestState.Closed, closed }, { ChestState.Open, open, _collectButton } };
    }

    public override MenuType MenuType => MenuType.LuckyChest;

    public static void Register() => MenuTemplates.Add(MenuType.LuckyChest, Build);

    public void Collect()
    {
        if (_currentReward is not { } reward || !Pay())
            return;
        reward.Fly(_reward);
        ReturnPreviousMenu();
    }

    public override void ReturnPreviousMenu()
    {
        if (_currentReward != null)
        {
            Collect();
            return;
        }
        AnalyticFactory.Instance.LuckyChestRewardClaimed(_isClaimed);
        base.ReturnPreviousMenu();
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        Subscribe<RewardedVideoCompleteEvent>(OnRewardedVideoComplete);
        _model = Configs.LuckyChest;
        ResetState();
        _currentChestAnimation = Drop().For(Object);
    }

    protected override void OnBeforeHide()
    {
        base.OnBeforeHide();
        Unsubscribe<RewardedVideoCompleteEvent>(OnRewardedVideoComplete);
        _currentChestAnimation?.Kill();
        Pay();
    }

    protected override void OnQuitting() => Pay();

    private static SceneObject Build()
    {
        var menu = new LuckyChestMenu();
        // Place the reject button higher than the screen's play button, which the player may still be tapping.
        SceneObject popup = MenuFrame.Popup(menu, new SceneObject("Content").At(0, 80).With(
            menu._ray,
            ChestArt.Plinth().At(0, s_rest.Y - 4),
            menu._chestContainer,
            new SceneObject("Dust").At(0, s_rest.Y).With(menu._dust),
            new SceneObject("Gems").At(0, 90).With(menu._gems),
            Make.Ribbon(Text("LUCKY_CHEST.TITLE"), look: Look.Gold).At(0, 508),
            menu._offer, menu._reward, menu._videoButton, menu._leaveButton, menu._collectButton));
        // The texts have no panel behind them, so darken the screen more than usual.
        popup.Find<Shade>()!.Color = Look.Scrim.WithAlpha(0xF0);
        return popup;
    }

    private void ResetState()
    {
        _isClaimed = false;
        _currentChestAnimation?.Kill();
        _ray.Scale = _reward.Scale = Vector2.Zero;
        _chestStates.State = ChestState.Closed;
        ShowOffer(true);
        ResetPose();
    }

    private void ResetPose()
    {
        _chestContainer.Position = s_rest;
        _chestContainer.Scale = Vector2.One;
        _chestContainer.Rotation = 0;
    }

    private void ShowOffer(bool isShown) => _offer.Active = _videoButton.Active = _leaveButton.Active = isShown;

    private void OnRewardedVideoComplete(RewardedVideoCompleteEvent video)
    {
        if (video.Args is { IsSuccess: true, Place: nameof(AdPlaces.lucky_chest_rewarded) } && _currentReward == null)
            OpenChest();
    }

    private void OpenChest()
    {
        _currentReward = new RewardArgs([_model.GetReward()], adRewards: null, EconomyPlace.LuckyChest);
        _currentReward.Hold();
        _reward.Require<Label>().Text = RoundPopup.Short(_currentReward.Amount, _currentReward.Type);
        _currentChestAnimation?.Kill();
        _ray.Scale = Vector2.One;
        ShowOffer(false);
        ResetPose();
        _currentChestAnimation = Open().For(Object);
    }

    // Pays the reward of an opened chest exactly once, however the popup ends.
    private bool Pay()
    {
        if (_currentReward is not { } reward)
            return false;
        _currentReward = null;
        _isClaimed = true;
        reward.Collect(false);
        new PlayerDataUpdateRequestEvent(PlayerDataKeys.LastLuckyChestIndex, _model.GetNextIndex()).Raise();
        new LuckyChestEvent(reward.Rewards[0]).Raise();
        return true;
    }

    private Sequence Drop()
    {
        SceneObject chest = _chestContainer;
        chest.Position = s_rest + new Vector2(0, DropHeight);
        chest.Scale = new Vector2(0.8f);
        return new Sequence()
            .Insert(0, chest.MoveTo(s_rest, 1.2f).Ease(Ease.OutBounce))
            .Insert(0, chest.ScaleTo(new Vector2(0.9f, 1.2f), 0.6f).Ease(Ease.InSine))
            .Insert(0, chest.RotateTo(-15, 0.5f).Ease(Ease.InOutSine).Loops(2, LoopMode.Yoyo))
            .Insert(0.44, Thud)
            .Insert(0.6, chest.ScaleTo(new Vector2(1.2f, 0.8f), 0.2f).Ease(Ease.OutSine))
            .Insert(0.8, chest.ScaleTo(1, 0.4f).Ease(Ease.OutElastic))
            .Insert(0.87, Thud)
            .Insert(1.2, _ray.ScaleTo(1, 0.35f).Ease(Ease.OutCirc));
    }

    private Sequence Open()
    {
        SceneObject chest = _chestContainer;
        var sequence = new Sequence()
            .Insert(0.5, chest.ScaleTo(new Vector2(1, 0.85f), 0.2f).Ease(Ease.InSine))
            .Insert(0.7, chest.MoveYTo(s_rest.Y + 30, 0.3f).Ease(Ease.OutSine))
            .Insert(0.7, chest.ScaleTo(1.2f, 0.3f).Ease(Ease.OutBack))
            .Insert(0.9, Reveal)
            .Insert(0.9, _reward.ScaleTo(1, 0.5f).Ease(Ease.OutBack))
            .Insert(0.9, _collectButton.ScaleTo(1, 0.3f).From(Vector2.Zero).Ease(Ease.OutBack))
            .Insert(1.4, chest.MoveYTo(s_rest.Y, 0.25f).Ease(Ease.InSine))
            .Insert(1.65, chest.ScaleTo(1, 0.5f).Ease(Ease.OutElastic, 1.2f, 0.5f))
            .Insert(2.15, chest.ScaleTo(1.05f, 0.15f).Ease(Ease.InOutSine).Loops(4, LoopMode.Yoyo));
        foreach ((int step, float degrees) in ((float[])[10, -10, 5, 0]).Index())
            sequence.Insert(0.7 + 0.1 * step, chest.RotateTo(degrees, 0.1f).Ease(Ease.InOutSine));
        return sequence;
    }

    private void Thud()
    {
        _dust.Play();
        Sounds.Play(Sounds.Land);
    }

    private void Reveal()
    {
        _chestStates.State = ChestState.Open;
        _gems.Play();
        Sounds.Play(Sounds.Success);
    }
}
