// Popup in which the player collects a win or a gift.
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Controls;

namespace Orvel.Play.Popups;

/// <summary>Pays the reward exactly once, whether the player taps a button or just closes the popup.</summary>
public class RewardCollect : BaseMenu
{
    /// <summary>
    /// ShowAsWindow moves the panel down by half of this, 125, so that the pile and panel together
    /// stay centred.
    /// </summary>
    private const float PileHeight = 250;

    private readonly SceneObject _pile, _ribbon, _collectButton, _rays;
    private readonly Label _title;
    private readonly ResultPanel _panel;
    private readonly BaseRewardedVideoBtn _video;
    private readonly RisingSound _ticks = new(Sounds.GemTick, 0.07f);
    /// <summary>
    /// Killed before a new one starts, and when the popup hides or is deactivated, so that it
    /// doesn't keep changing parts of a closed popup.
    /// </summary>
    private Sequence? _animation;

    public RewardCollect()
    {
        _rays = RoundPopup.Rays();
        _pile = Make.Icon("gems-4", 440).Named("Pile").Top(-440);
        _ribbon = Make.Ribbon("").At(0, 0).Out(out _title);
        _collectButton = RoundPopup.LowerButton("COLLECT.PLAIN", Look.Green).Named("Collect");
        _panel = new ResultPanel(this, AdPlaces.reward_collect_rewarded, [_ribbon], _collectButton);
        // The cheer effect and the panel's face come first, so index 2 puts the pile in front of
        // them but behind the amount, buttons and ribbon.
        _panel.Panel.Add(_pile).SiblingIndex = 2;
        _panel.Offer.Text = Text("REWARD_COLLECT.OFFER");
        _video = _panel.Video.Require<BaseRewardedVideoBtn>();
        _collectButton.Require<Button>().Clicked = () => OnCollectButtonClick(false);
        // Both buttons stay disabled from the tap until the video fails or its loading fails; a
        // successful load keeps them disabled.
        _panel.Video.Require<Button>().Clicked += () => UpdateButtonsInteractable(false);
        _video.VideoFailed += _ => UpdateButtonsInteractable(true);
        _video.VideoLoadCompleted += load => UpdateButtonsInteractable(!load.IsSuccess);
    }

    public override MenuType MenuType => MenuType.RewardCollect;

    protected RewardArgs? CurrentArgs { get; private set; }
    protected Label RewardText => _panel.AmountText;

    public static SceneObject Build() => new RewardCollect().BuildFrame();

    /// <summary>
    /// Pays at once, but the popup closes only when it is on top. The plain collection in
    /// OnBeforeHide then has no effect, because RewardArgs pays once.
    /// </summary>
    public void OnCollectButtonClick(bool isRewarded)
    {
        Collect(isRewarded);
        RoundPopup.Leave(this);
    }

    protected SceneObject BuildFrame() => _panel.BuildFrame(behind: _rays);

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        CurrentArgs = param as RewardArgs ?? throw new ArgumentException("Argument must be of type RewardArgs", nameof(param));
        // RewardArgs.Open has usually held the reward already; a repeated call returns early, so
        // the gems aren't owed twice.
        CurrentArgs.Hold();
        // Paired with the removal in OnBeforeHide, so that showing the popup again doesn't add a
        // second handler.
        _video.VideoCompleted += OnRewardedVideoCompleted;
        UpdateButtonsInteractable(true);
        // Must run before Animate, which reads the panel height set here to let a gift's window
        // grow.
        Dress(CurrentArgs);
        Animate(CurrentArgs);
    }

    protected override void OnBeforeHide()
    {
        _animation?.Kill();
        // Covers closing without a button: pays the plain reward unless a button or video has
        // already collected it.
        Collect(false);
        base.OnBeforeHide();
        _video.VideoCompleted -= OnRewardedVideoCompleted;
    }

    /// <summary>
    /// Pays without the flying gems, as the game is closing.
    /// </summary>
    protected override void OnQuitting() => CurrentArgs?.Collect(false);

    protected override void OnDeactivated() => _animation?.Kill();

    protected virtual void SetRewardText(long amount) => RewardText.Text = $"{LocalizationUtils.Sign(CurrentArgs!.Type)} {amount}";

    // Enables or disables both buttons: COLLECT mustn't work while the video loads.
    private void UpdateButtonsInteractable(bool interactable) =>
        _video.Interactable = _collectButton.Require<Button>().Interactable = interactable;

    private void Collect(bool isRewarded)
    {
        // Gems fly only if this call collected the reward; without arguments, or on a second call,
        // nothing happens.
        if (CurrentArgs?.Collect(isRewarded) == true)
            CurrentArgs.Fly(_panel.Amount);
    }

    private void Dress(RewardArgs args)
    {
        // A round's reward covers the game's controls and is celebrated by its multiplier; any
        // other place gets a centred window with rays and a pile.
        bool isRound = args.Place == EconomyPlace.Play;
        _rays.Active = _pile.Active = !isRound;
        if (isRound)
        {
            _panel.CoverControls(args.AdAmount > 0);
            _panel.Celebrate(args, args.Multiplier);
            _title.Text = ResultPanel.TitleOf(args, args.Multiplier);
            ResultPanel.PlayJingle(args, args.Multiplier);
        }
        else
        {
            _panel.ShowAsWindow(args.AdAmount > 0, PileHeight);
            _title.Text = Text("REWARD_COLLECT.GIFT");
            _panel.Note.Text = "";
            _pile.Require<Image>().Picture = Picture.Named(args.Type == ProductType.Gem ? "gems-4" : args.Type.PictureName());
            Sounds.Play(Sounds.BonusCollect);
        }
        _collectButton.Require<ButtonFace>().Text = RoundPopup.Collect(args.Amount, args.Type);
        _panel.Video.Require<ButtonFace>().Text = RoundPopup.Short(args.AdAmount, args.Type);
    }

    private void Animate(RewardArgs args)
    {
        bool hasVideo = args.AdAmount > 0;
        SetRewardText(0);
        _animation?.Kill();
        SceneObject offer = _panel.Offer.Object;
        // Without a video, no later step enlarges the offer and video button, so they stay at
        // scale zero.
        foreach (SceneObject part in (SceneObject[])[_pile, _ribbon, RewardText.Object, offer, _panel.Video, _collectButton])
            part.Scale = Vector2.Zero;
        _animation = new Sequence()
            .Join(_ribbon.ScaleTo(1, 0.5f).Ease(Ease.OutBack))
            .Join(_pile.ScaleTo(1, 0.6f).Ease(Ease.OutBack))
            .Join(RewardText.Object.ScaleTo(1.15f, 1).Ease(Ease.OutBack))
            .Join(Tween.Value(0, args.Amount, 1, Count).Ease(Ease.OutQuad))
            .Append(RewardText.Object.ScaleTo(1, 0.2f).Ease(Ease.OutBack))
            // Play the animation in real time, because the celebration of a big win slows down game time.
            .Real();
        // The amount counts up during the first second. The video then appears at second 1 and
        // COLLECT at second 2, or at second 1 if there is no video.
        if (hasVideo)
            _animation.Insert(1, offer.ScaleTo(1, 0.3f).Ease(Ease.OutBack)).Insert(1, _panel.Video.ScaleTo(1, 0.5f).Ease(Ease.OutBack));
        // Overshoot only a little, so that the wide button doesn't extend beyond the panel.
        _animation.Insert(hasVideo ? 2 : 1, _collectButton.ScaleTo(1, 0.5f).Ease(Ease.OutBack, 1));
        if (args.Place != EconomyPlace.Play)
            GrowWindow(hasVideo);
    }

    // Lets the popup grow as its parts appear, so that it never has an empty area.
    private void GrowWindow(bool hasVideo)
    {
        // Heights of empty background below each part: 184 - 44 = 140 under the video button.
        // Under the amount it is 378 with a video and 152 without.
        float underVideo = RoundPopup.VideoBottom - RoundPopup.BottomPadding;
        float underAmount = _panel.Panel.Size.Y - RoundPopup.ContentTop - ResultPanel.WindowRowHeight - RoundPopup.BottomPadding;
        RoundPopup.Shorten(_panel.Panel, underAmount);
        if (hasVideo)
            _animation!.Insert(1, Grow(underAmount, underVideo));
        // With a video the empty area shrinks from 378 to 140 and then to 0, in step with the
        // buttons; without one, from 152 straight to 0.
        _animation!.Insert(hasVideo ? 2 : 1, Grow(hasVideo ? underVideo : underAmount, 0));
    }

    /// <summary>
    /// Changes only the background's lower edge; the panel keeps its size, so its parts don't move.
    /// </summary>
    private Tween Grow(float from, float to) =>
        Tween.Value(from, to, 0.25f, empty => RoundPopup.Shorten(_panel.Panel, empty)).Ease(Ease.OutCubic);

    private void Count(long amount)
    {
        SetRewardText(amount);
        _ticks.Play();
    }

    /// <summary>
    /// Pays the video's reward in place of the plain one.
    /// </summary>
    private void OnRewardedVideoCompleted(RewardedVideoShowCompleteArgs result) => OnCollectButtonClick(true);
}
