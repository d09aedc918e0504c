// The popover that offers to unlock a bet for a rewarded video.
using Orvel.Services.Ads;
using Orvel.Ui.Controls;

namespace Orvel.Ui.Selection;

/// <param name="Reward">Text of the bet amount that the player unlocks by watching the video.</param>
public sealed record RewardedBetPopoverArgs(
    Action? OnVideoCompleted, Action? OnRejected,
    string LocalizationKey, string Reward,
    IReadOnlyList<SceneObject> SortingTargets, Layer SortingLayer, int SortingOrder)
    : PopoverShowArgs(SortingTargets, SortingLayer, SortingOrder);

public sealed class RewardedBetPopover : BaseOfPopover
{
    private const float Width = 760, Height = 320;

    private readonly BaseRewardedVideoBtn _rewardedVideoBtn;
    private readonly Label _text;
    private RewardedBetPopoverArgs? _args;
    private bool _hidesAfterVideo;

    private RewardedBetPopover(BaseRewardedVideoBtn video, Label text)
    {
        _rewardedVideoBtn = video;
        _text = text;
        video.Offer = () => IsOnScreen;
        video.VideoCompleted = OnVideoCompleted;
        video.VideoFailed = OnVideoFailed;
        OnPopoverShowEvent += (_, _) => BackKey.Add(Reject);
        OnPopoverHideEvent += (_, _) => BackKey.Remove(Reject);
    }

    /// <summary>Builds the hidden popover, which opens above the object it's added to.</summary>
    public static SceneObject Build()
    {
        SceneObject sentence = Make.Paragraph("", Width - 130, 100, 48, SKColors.White).Top(32).Out(out Label text);
        SceneObject loading = Make.Spinner(72).Right(30);
        loading.Active = false;
        var watch = new BaseRewardedVideoBtn { AdPlace = AdPlaces.bet_unlock_rewarded, LoadingObj = loading };
        SceneObject shade = new("Shade") { Size = new Vector2(16_000), CatchesInput = true, Components = { new Shade() } };
        SceneObject panel = Make.Panel(Width, Height, "Offer");
        // The opening animation scales from the bottom centre, where the arrow is.
        panel.Pivot = new Vector2(0.5f, 0);
        var popover = new RewardedBetPopover(watch, text) { Background = shade, Panel = panel };
        panel.Pin(0.5f, 1, 0, 46).With(
            new SceneObject("Tip") { Size = new Vector2(76, 42), Components = { new Image(s_tip) } }.Bottom(-36),
            sentence,
            Make.Button(Text("REWARDED.WATCH"), Look.Green, width: 520, height: 116, icon: "video").Named("Watch").Bottom(48)
                .With(watch).With(loading),
            Make.IconButton("close", Look.Violet, popover.Reject, 84, 84).Pin(1, 1, -10, -8).Named("Close"));
        return new SceneObject("BetPopover")
        {
            Active = false,
            Lift = new Lift(Layer.Popover, 4),
            Components = { popover },
            Children = { shade, panel },
        }.Stretch();
    }

    /// <summary>Opens the popover, or updates it if it's already open.</summary>
    public void Setup(RewardedBetPopoverArgs args)
    {
        _args = args;
        _hidesAfterVideo = false;
        _text.Text = Text(args.LocalizationKey, args.Reward);
        Show(args);
    }

    /// <summary>While the video plays, hiding would lose its reward: wait for its end.</summary>
    public override void Hide()
    {
        _hidesAfterVideo = IsActive && _rewardedVideoBtn.IsShowing;
        if (!_hidesAfterVideo)
            base.Hide();
    }

    public void OnRejectButtonClicked(bool invokeOnRejected)
    {
        Hide();
        if (invokeOnRejected)
            _args?.OnRejected?.Invoke();
    }

    protected override void OnActivated()
    {
        ListenWhileActive<MenuChangedEvent>(OnMenuChanged);
        ListenWhileActive<TutorialStartedEvent>(OnTutorialStarted);
    }

    // Decline the offer while input is blocked: it can't be answered then, and doesn't stop the locked bet from being played.
    protected override void OnUpdate()
    {
        if (!Object.InteractableInTree)
            RejectUnlessWatching();
    }

    // Decline the offer when a menu opens, because the popover would cover it.
    private void OnMenuChanged(MenuChangedEvent change) => RejectUnlessWatching();

    // Decline the offer when a tutorial starts, because its overlay would cover the popover.
    private void OnTutorialStarted(TutorialStartedEvent started)
    {
        RejectUnlessWatching();
        // Skip the closing animation, whose end would remove the tutorial's highlight from the bets.
        Object.Active = IsOnScreen;
    }

    private void RejectUnlessWatching()
    {
        if (IsOnScreen && !_rewardedVideoBtn.AdRequestInProgress)
            Reject();
    }

    private void Reject() => OnRejectButtonClicked(invokeOnRejected: true);

    private void OnVideoCompleted(RewardedVideoShowCompleteArgs result)
    {
        Hide();
        _args?.OnVideoCompleted?.Invoke();
    }

    private void OnVideoFailed(RewardedVideoShowCompleteArgs result)
    {
        if (_hidesAfterVideo)
            Hide();
    }

    // The panel's arrow. Its base hides the panel's border, so that both look like one shape.
    private static readonly Picture s_tip = Picture.From(76, 42, static (canvas, width, height) =>
    {
        canvas.Scale(width / 76, height / 42);
        using var path = new SKPathBuilder();
        path.MoveTo(3, 3);
        path.LineTo(38, 38);
        path.LineTo(73, 3);
        using SKPath shape = path.Detach();
        using var paint = new SKPaint { IsAntialias = true, Color = Look.Panel.Bottom };
        canvas.DrawRect(4, 0, 68, 6, paint);
        canvas.DrawPath(shape, paint);
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = Look.Panel.RimWidth;
        paint.StrokeJoin = SKStrokeJoin.Round;
        paint.Color = Look.Panel.Rim;
        canvas.DrawPath(shape, paint);
    }, "popover tip");
}
