// Draws the sample ads: a full-screen ad with a countdown, and a banner.
using Orvel.Engine.Sound;
using Orvel.Platform;

namespace Orvel.Services.Ads;

public sealed class SampleAdScreen : IAdScreen
{
    /// <summary>Height of the space that screens keep free for the banner.</summary>
    public const float BannerHeight = 150;

    private const float VideoTime = 3, InterstitialTime = 1;

    // Features of this game that the sample ads promote, with a picture and a text key.
    private static readonly (string Picture, string Key)[] s_spots = [("gems-5", "GEMS"), ("chest-open", "CHEST"), ("wheel", "WHEEL"), ("medal-1", "TROPHY")];

    private SceneObject? _banner;

    public void ShowFullScreen(SampleAd ad, Action rewarded, Action closed)
    {
        bool isVideo = ad.Kind == AdKind.Rewarded;
        (string picture, string key) = s_spots[Rng.Range(0, s_spots.Length)];
        var screen = new FullScreenAd(isVideo ? VideoTime : InterstitialTime) { Closed = closed };
        SceneObject art = Make.Icon(picture, 660).Named("Art");
        art.Add(new Bobbing());
        SceneObject footer = Make.Panel(968, 300, "Footer").Bottom(90).With(
            new SceneObject("Ring") { Size = new Vector2(190), Components = { screen.Ring } }.Put(48, 54).With(
                Make.Text("", 84, weight: 800).Named("Seconds").Stretch().Out(out screen.Seconds),
                screen.Check = Make.Icon("check", 110).Named("Check")),
            Make.Paragraph(Text(isVideo ? "SAMPLE_AD.REWARD_SOON" : "SAMPLE_AD.SOON"), 650, 80, 44, SKColors.White).Put(270, 32).Out(out screen.Message),
            Make.Button(Text(isVideo ? "SAMPLE_AD.GET_REWARD" : "SAMPLE_AD.CONTINUE"), Look.Green, screen.Close, 640, 124).Put(274, 126)
                .Named("Continue").Out(out screen.Continue));
        screen.Continue.Interactable = false;
        screen.Finished = isVideo ? rewarded : null;
        screen.FinishedText = Text(isVideo ? "SAMPLE_AD.REWARD_EARNED" : "SAMPLE_AD.THANKS");

        SceneObject page = new SceneObject("SampleAd")
        {
            CatchesInput = true,
            Lift = new Lift(Layer.System, 10),
            Components = { screen, new GameFreeze() },
        }.Stretch();
        page.With(Make.Backdrop(), MenuColumn().With(
            Make.Rays().At(0, 190),
            art.At(0, 210),
            Make.Sparkles(1000, 900).At(0, 210),
            Tag(270, 76, 34).Put(40, 48),
            Make.Text(Text($"SAMPLE_AD.{key}.TITLE"), 100, weight: 800, outline: 8).Top(330),
            Make.Paragraph(Text($"SAMPLE_AD.{key}.TEXT"), 860, 130, 50, SKColors.White).At(0, -250),
            footer));
        // The player may close a rewarded video early, but then gets no reward.
        if (isVideo)
            page.Child("Column")!.Add(Make.IconButton("close", Look.Violet, screen.Close, 92, 88).Pin(1, 1, -86, -86).Named("CloseAd"));
        Scene.Root.Add(page);
        // Fade the parts in one by one, so that the first frame doesn't have to render all images.
        art.FadeTo(1, 0.15f).From(0).Delay(0.04f).Real();
        footer.FadeTo(1, 0.15f).From(0).Delay(0.08f).Real();
    }

    public void ShowBanner(SampleAd ad, Action clicked)
    {
        HideBanner();
        // Make the banner as wide as the game's controls, so that the background stays visible beside it.
        _banner = Make.Box(Look.Pill with { Radius = 40 }, 1032, BannerHeight - 12, "AdBanner").With(new Button { Clicked = clicked }).Bottom(12).With(
            Make.Box(Look.Violet.Surface with { Radius = 28, Depth = 0, Shadow = 0 }, 106, 106, "Tile").Left(16).With(Make.Icon("gems-3", 92).At(0, 0)),
            Make.Text(Text("SAMPLE_AD.BANNER"), 40, Look.Quiet, weight: 700, Align.Left).Left(148, 2),
            Tag(220, 64, 28).Right(32));
        Scene.Root.Add(_banner);
        _banner.MoveYTo(_banner.Position.Y, 0.3f).From(-BannerHeight).Ease(Ease.OutQuad);
    }

    public void HideBanner()
    {
        _banner?.Destroy();
        _banner = null;
    }

    private static SceneObject Tag(float width, float height, float letters) =>
        Make.Box(Look.Pill, width, height, "Tag").With(Make.Text(Text("SAMPLE_AD.TAG"), letters, Look.Quiet).At(0, 2));

    private static SceneObject MenuColumn() => new("Column")
    {
        AnchorMin = new Vector2(0.5f, 0),
        AnchorMax = new Vector2(0.5f, 1),
        Size = new Vector2(Units.CanvasWidth, 0),
    };
}

/// <summary>Added to a full-screen ad, to freeze the game time and pause all sound until the ad closes.</summary>
internal sealed class GameFreeze : Component
{
    protected override void OnActivated() => Time.Frozen = Mixer.Current.Paused = true;

    protected override void OnDeactivated() => Time.Frozen = Mixer.Current.Paused = false;
}

/// <summary>Counts down a full-screen ad, which the player closes with a button or the Escape key.</summary>
internal sealed class FullScreenAd(float seconds) : Component
{
    public SceneObject Check = null!;
    public Label Seconds = null!, Message = null!;
    public Button Continue = null!;

    private float _passed;
    private bool _isFinished, _isClosed;

    public required Action Closed { get; init; }
    public Action? Finished { get; set; }
    public string FinishedText { get; set; } = "";
    public Ring Ring { get; } = new() { Color = Look.Bright };

    // On quit, run first: a watched video's reward must be known when the round is paid out.
    protected override int QuitOrder => int.MinValue;

    public void Close()
    {
        if (_isClosed)
            return;
        _isClosed = true;
        Object.Interactable = false;
        Object.Remove(Object.Require<GameFreeze>());
        // Block input a little longer, so that the second click of a double click doesn't start a round.
        new Sequence().Append(Object.FadeTo(0, 0.15f)).Interval(0.2f).Real().Done(Object.Destroy);
        Closed();
    }

    protected override void OnCreated()
    {
        Check.Active = false;
        Object.Alpha = 0;
        Object.FadeTo(1, 0.2f).Real();
        Ui.BackKey.Add(Back);
    }

    protected override void OnUpdate()
    {
        if (_isFinished)
            return;
        _passed += Time.RealDelta;
        Ring.Value = _passed / seconds;
        Seconds.Text = MathF.Ceiling(Math.Max(0, seconds - _passed)).ToString("0");
        if (_passed >= seconds)
            Finish();
    }

    protected override void OnDestroyed() => Ui.BackKey.Remove(Back);

    // Close the ad on quit, so that the player still gets the reward of a watched video.
    protected override void OnQuitting() => Close();

    // Closes the ad with the Escape key, except an interstitial that is still counting down.
    private void Back()
    {
        if (_isFinished || Finished != null)
            Close();
    }

    private void Finish()
    {
        _isFinished = true;
        Seconds.Object.Active = false;
        Check.Active = true;
        Check.Scale = new Vector2(0.4f);
        Check.ScaleTo(1, 0.3f).Ease(Ease.OutBack, 2.5f).Real();
        Message.Text = FinishedText;
        Continue.Interactable = true;
        Continue.Object.PunchScale(new Vector2(0.06f), 0.4f).Real();
        Finished?.Invoke();
    }
}

/// <summary>Floats gently up and down, even while the game time is frozen.</summary>
internal sealed class Bobbing : Component
{
    protected override void OnActivated()
    {
        Object.MoveYTo(24, 1.4f).Relative().Ease(Ease.InOutSine).Loops(-1, LoopMode.Yoyo).Real();
        Object.RotateTo(3, 2.1f).From(-3f).Ease(Ease.InOutSine).Loops(-1, LoopMode.Yoyo).Real();
    }
}
