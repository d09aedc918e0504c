// The popup behind a won round and every other gift of gems: the amount counts up and is collected, or made larger by a video.
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Play.Popups;

/// <summary>However it is closed, the reward is paid once: closing it without a button pays the plain one.</summary>
public class RewardCollect : BaseMenu
{
    private const float AmountHeight = 230, PileHeight = 250, AutoCloseSeconds = 2.5f;

    private readonly SceneObject _panel, _pile, _header, _reward, _offer, _collectButton, _videoButton, _rays, _cheer;
    private readonly Label _title;
    private readonly BaseRewardedVideoBtn _video;
    private readonly AutoClose _autoClose;
    private readonly RoundWord _word;
    private readonly Climb _ticks = new(Sounds.GemTick, 0.07f);

    public RewardCollect()
    {
        _panel = RoundPopup.Panel(out _offer);
        (_rays, _cheer) = (RoundPopup.Rays(), Make.Cheer().At(0, 300));
        _pile = Make.Icon("gems-4", 440).Named("Pile").Top(-440);
        _header = Make.Ribbon("").Top(-122).Out(out _title);
        _reward = RoundPopup.Amount(AmountHeight).Top(RoundPopup.ContentTop).Out(out Label text);
        RewardText = text;
        _videoButton = RoundPopup.VideoButton(AdPlaces.reward_collect_rewarded).Out(out _video);
        _collectButton = RoundPopup.LowerButton("COLLECT.PLAIN", Look.Green).Named("Collect");
        _collectButton.Require<Button>().Clicked = () => OnCollectButtonClick(false);
        _videoButton.Require<Button>().Clicked += OnRewardedCollectButtonClick;
        _video.VideoFailed += _ => UpdateButtonsInteractable(true);
        _video.VideoLoadCompleted += load => UpdateButtonsInteractable(!load.IsSuccess);
        _offer.Require<Label>().Text = Text("REWARD_COLLECT.OFFER");
        RoundWord.Build(this, _panel, _videoButton).Out(out _word);
        _autoClose = new AutoClose(this, () => OnCollectButtonClick(false), _videoButton);
    }

    public override MenuType MenuType => MenuType.RewardCollect;

    // But not while its video is on the way.
    public override bool GivesWay => base.GivesWay && !_video.AdRequestInProgress;

    protected RewardArgs? CurrentArgs { get; private set; }
    protected Label RewardText { get; }

    public static SceneObject Build() => new RewardCollect().BuildFrame();

    public void OnCollectButtonClick(bool isRewarded)
    {
        Collect(isRewarded);
        RoundPopup.Leave(this);
    }

    protected SceneObject BuildFrame() =>
        MenuFrame.Popup(this, _rays, _panel.With(_pile, _header, _reward, _offer, _videoButton, _collectButton, _cheer), _word.Object).With(_autoClose);

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        CurrentArgs = param as RewardArgs ?? throw new ArgumentException("Argument must be of type RewardArgs", nameof(param));
        CurrentArgs.Hold();
        _video.VideoCompleted += OnRewardedVideoCompleted;
        UpdateButtonsInteractable(true);
        Show(CurrentArgs);
    }

    protected override void OnBeforeHide()
    {
        _autoClose.Stop();
        Collect(false);
        base.OnBeforeHide();
        _video.VideoCompleted -= OnRewardedVideoCompleted;
    }

    protected override void OnQuitting() => CurrentArgs?.Collect(false);

    protected virtual void SetRewardText(long amount) => RewardText.Text = $"{LocalizationUtils.Sign(CurrentArgs!.Type)} {StringUtils.ToDotNumber(amount)}";

    // The plain reward waits while the video is on its way, and from then on for the player.
    private void OnRewardedCollectButtonClick()
    {
        _autoClose.Stop();
        UpdateButtonsInteractable(false);
    }

    private void UpdateButtonsInteractable(bool interactable) => _video.Interactable = _collectButton.Require<Button>().Interactable = interactable;

    private void Collect(bool isRewarded)
    {
        if (CurrentArgs?.Collect(isRewarded) == true)
            CurrentArgs.Fly(_word.Object.Active ? _word.Object : _reward);
    }

    private void Show(RewardArgs args)
    {
        bool isRound = args.Place == EconomyPlace.Play;
        _title.Text = isRound ? RoundPopup.Title(args) : Text("REWARD_COLLECT.GIFT");
        _collectButton.Require<ButtonFace>().Text = RoundPopup.Collect(args.Amount, args.Type);
        _videoButton.Require<ButtonFace>().Text = RoundPopup.Short(args.AdAmount, args.Type);
        if (isRound)
            RoundPopup.PlayJingle(args);
        else
            Sounds.Play(Sounds.BonusCollect);
        if (isRound && args.IsSmallWin)
            Say(args);
        else
            OpenWindow(args);
    }

    private void Say(RewardArgs args)
    {
        _rays.Active = false;
        _videoButton.Scale = Vector2.One;
        _word.SayWin(_title.Text, args.Multiplier, args);
        _autoClose.Start(AutoCloseSeconds);
        if (args.AdAmount == 0)
            Collect(false);
    }

    private void OpenWindow(RewardArgs args)
    {
        bool hasVideo = args.AdAmount > 0;
        _word.LeaveItToTheWindow();
        _rays.Active = _cheer.Active = !args.IsOnlyBack;
        RoundPopup.FitPanel(_panel, hasVideo, AmountHeight, PileHeight);
        SetRewardText(0);
        _pile.Require<Image>().Picture = Picture.Named(args.Type == ProductType.Gem ? "gems-4" : args.Type.PictureName());

        foreach (SceneObject part in (SceneObject[])[_pile, _header, RewardText.Object, _offer, _videoButton, _collectButton])
            part.Scale = Vector2.Zero;
        Sequence coming = Object.Require<Hurry>().Add(new Sequence())
            .Join(_header.ScaleTo(1, 0.5f).Ease(Ease.OutBack))
            .Join(_pile.ScaleTo(1, 0.6f).Ease(Ease.OutBack))
            .Join(RewardText.Object.ScaleTo(1.15f, 1).Ease(Ease.OutBack))
            .Join(Tween.Value(0, args.Amount, 1, Count).Ease(Ease.OutQuad))
            .Append(RewardText.Object.ScaleTo(1, 0.2f).Ease(Ease.OutBack));
        float underAmount = _panel.Height - RoundPopup.ContentTop - AmountHeight - RoundPopup.Edge, underVideo = RoundPopup.VideoBottom - RoundPopup.Edge;
        RoundPopup.Shorten(_panel, underAmount);
        if (hasVideo)
            coming.Insert(1, _offer.ScaleTo(1, 0.3f).Ease(Ease.OutBack)).Join(_videoButton.ScaleTo(1, 0.5f).Ease(Ease.OutBack)).Join(Grow(underAmount, underVideo));
        coming.Insert(hasVideo ? 2 : 1, _collectButton.ScaleTo(1, 0.5f).Ease(Ease.OutBack)).Join(Grow(hasVideo ? underVideo : underAmount, 0));
    }

    // The window is never larger than what stands in it.
    private Tween Grow(float from, float to) => Tween.Value(from, to, 0.25f, empty => RoundPopup.Shorten(_panel, empty)).Ease(Ease.OutCubic);

    private void Count(long amount)
    {
        SetRewardText(amount);
        _ticks.Play();
    }

    private void OnRewardedVideoCompleted(RewardedVideoShowCompleteArgs result) => OnCollectButtonClick(true);
}
