// Progress towards the next city or skin in the level-up popup, shown by its picture filling up.
using System.Globalization;
using Orvel.Ui.Stating;
using Orvel.Ui.Widgets;

namespace Orvel.Play.Popups;

/// <summary>
/// Draws the goal as two copies of one picture, a dark one behind and a bright one that is revealed
/// as progress grows. Show must come first: it stores the data, picks picture and caption, and sets
/// the starting value. Play then animates from that stored data to the end value. LevelUp calls the
/// pair when the popup opens and again after a video that adds progress.
/// </summary>
public sealed class LevelUpProgressionView : Component
{
    private const float FillDuration = 0.5f;
    private const float PictureSize = 270, CaptionHeight = 64;

    // Shown if the picture of the next city or skin is missing.
    private const string StandIn = "globe";

    // Tint of the picture's part that isn't filled yet: dark, but the city or skin must stay recognisable.
    private static readonly Color s_dark = new(0xFF5A4CA0);

    private readonly Image _shadowImage = new(null) { Color = s_dark }, _fillImage = new(Picture.Named(StandIn)) { Fill = ImageFill.Vertical };
    private readonly SwapImage _fillSwap;
    private readonly SceneObject _iconRoot;
    private readonly Label _percentText, _caption;
    /// <summary>
    /// Only the Progression state has an object, so switching to GemReward leaves nothing of this
    /// view visible.
    /// </summary>
    private readonly StateBy<BodyState> _bodyState = [];
    private LevelUpProgressionData? _data;
    private Sequence? _sequence;

    private LevelUpProgressionView()
    {
        _fillSwap = new SwapImage(_fillImage, SwapImageAssetType.Landmark) { ResetToDefaultOnFail = true };
        // The dark copy is added first so that the bright one covers it as far as it is filled.
        _iconRoot = new SceneObject("Goal") { Size = new Vector2(PictureSize) }.With(
            new SceneObject("Dark") { Components = { _shadowImage } }.Stretch(),
            new SceneObject("Bright") { Components = { _fillImage, _fillSwap } }.Stretch());
        _percentText = Make.Text("", 56, weight: 800, outline: 5).Named("Percent").Bottom(CaptionHeight - 4).Require<Label>();
        _caption = Make.Text("", 42, Look.Quiet, weight: 600).Named("Caption").Bottom(0).Require<Label>();
    }

    /// <summary>The level-up popup's content: only gems, or also progress towards the next city or skin.</summary>
    public enum BodyState { GemReward = 0, Progression = 1 }

    public bool IsShown => _bodyState.State == BodyState.Progression;

    public static SceneObject Build()
    {
        var view = new LevelUpProgressionView();
        var body = new SceneObject("Progression")
        {
            Size = new Vector2(PictureSize, PictureSize + CaptionHeight),
            Components = { view },
            Children = { view._iconRoot.Top(0), view._percentText.Object, view._caption.Object },
        };
        view._bodyState.Add(BodyState.Progression, body);
        return body;
    }

    /// <summary>Shows the old progress, from which <see cref="Play"/> then animates; null hides this view.</summary>
    public void Show(LevelUpProgressionData? data)
    {
        // Stops a running animation before the data changes, or it would go on writing the old
        // progress over the new.
        KillAnimation();
        _data = data;
        _bodyState.State = data == null ? BodyState.GemReward : BodyState.Progression;
        if (data == null)
            return;
        // A key means a city, whose picture is loaded by that key; without one, the skin's ready
        // picture is used.
        if (string.IsNullOrEmpty(data.RemoteAssetKey))
            _fillImage.Picture = data.Icon;
        else
            _fillSwap.Load(data.RemoteAssetKey);
        // City data carries no shadow, so the dark copy takes the picture that the bright one
        // holds.
        _shadowImage.Picture = data.Shadow ?? _fillImage.Picture;
        _percentText.Object.Active = data.ShowPercent;
        _caption.Text = Text((string.IsNullOrEmpty(data.RemoteAssetKey), data.IsCompleted) switch
        {
            (true, false) => "LEVEL_UP.SKIN_COMING",
            (true, true) => "LEVEL_UP.SKIN_REACHED",
            (false, false) => "LEVEL_UP.CITY_COMING",
            _ => "LEVEL_UP.CITY_REACHED",
        });
        SetProgress(data.From);
    }

    public void Play(Action? onComplete)
    {
        // With no goal to animate, the callback still runs, at once, so a caller waiting for it
        // isn't left hanging.
        if (_data == null)
        {
            onComplete?.Invoke();
            return;
        }
        KillAnimation();
        _sequence = new Sequence().Append(Tween.Value(_data.From, _data.To, FillDuration, SetProgress).Ease(Ease.Linear));
        // A reached goal bounces once, after the filling has ended.
        if (_data.IsCompleted)
            _sequence.Append(_iconRoot.PunchScale(0.15f, 0.3f, 1, 0));
        // Holds the final state for a moment before the callback, which in LevelUp closes the
        // popup.
        _sequence.Interval(0.5);
        if (onComplete != null)
            _sequence.Done(onComplete);
    }

    /// <summary>
    /// Keeps a hidden view from animating on and from calling back into a popup that has gone.
    /// </summary>
    protected override void OnDeactivated() => KillAnimation();

    private void SetProgress(float value)
    {
        _fillImage.FillAmount = value;
        // Rounds to whole percent, with the sign in front in every language: 0.375 becomes %38.
        _percentText.Text = string.Create(CultureInfo.InvariantCulture, $"%{Math.Round(value * 100d)}");
    }

    private void KillAnimation()
    {
        _sequence?.Kill();
        // A bounce cut short would leave the picture at an odd size, so the scale is reset by
        // hand.
        _iconRoot.Scale = Vector2.One;
    }
}
