// Five stars to tap or to draw a finger over, and the button that sends them.
using Orvel.App.NativeTools;
using Orvel.Ui;
using Orvel.Ui.Animations;

namespace Orvel.Meta.Rating;

public sealed class RateUsComponent : OrvelBehaviour
{
    private const int Stars = 5;
    private const float StarWidth = 150;

    private readonly SceneObject[] _highlights = new SceneObject[Stars];
    private readonly Slider _slider = new();
    private SceneObject _hint = null!, _hand = null!;
    private Sequence? _handAnimation;
    private int _rating;

    /// <summary>The player has sent his stars since the question came.</summary>
    public bool IsRated { get; private set; }

    public static SceneObject Build()
    {
        var rating = new RateUsComponent();
        SceneObject row = new SceneObject("Stars") { Size = new Vector2(Stars * StarWidth, 170), Components = { rating._slider }, CatchesInput = true }.Top(250);
        for (int i = 0; i < Stars; i++)
        {
            rating._highlights[i] = Make.Icon("star", 140).At(0, 0).Named("On");
            row.Add(Make.Icon("star-empty", 140).Left(i * StarWidth + 5).Named($"Star{i + 1}").With(rating._highlights[i]));
        }
        return new SceneObject("Rating") { Components = { rating } }.With(
            row,
            rating._hint = Make.Text(LocalizationUtils.GetLocalizedString("RATING.HINT"), 42, Look.Bright).Top(446).Named("Hint"),
            rating._hand = Make.Icon("hand", 130).At(0, 0).Named("Hand"),
            Make.Button(LocalizationUtils.GetLocalizedString("RATING.RATE"), Look.Green, rating.OnRateBtnClicked, 560, 124).Bottom(64).Named("Rate"));
    }

    public void OnRateBtnClicked()
    {
        if (_rating <= 0)
        {
            ShowHint();
            return;
        }
        if (_rating >= Configs.Rating.MinRating)
            NativeUtilsFactory.InstanceUtil.OpenReview(RemoteConfigManager.GetConfig(RemoteConfigKeys.RateUs, ""));
        IsRated = true;
        MenuManager.ReturnPreviousMenu();
    }

    protected override void OnActivated()
    {
        IsRated = false;
        _hint.Active = _hand.Active = false;
        _slider.ValueChanged = SetRating;
        _slider.SetQuietly(0);
        SetRating(0);
    }

    protected override void OnDeactivated()
    {
        _slider.ValueChanged = null;
        _handAnimation?.Kill();
    }

    private void SetRating(float part)
    {
        int stars = (int)MathF.Ceiling(Stars * part - 0.001f);
        if (stars != _rating)
            EndHint();
        _rating = stars;
        for (int i = 0; i < Stars; i++)
        {
            if (i < stars && !_highlights[i].Active)
                _highlights[i].PunchScale(0.2f, 0.25f);
            _highlights[i].Active = i < stars;
        }
    }

    private void ShowHint()
    {
        if (_handAnimation != null)
            return;
        _hint.Active = true;
        _hint.Scale = Vector2.Zero;
        _hint.ScaleTo(1, 0.2f).Ease(Ease.OutBack);
        Vector2 last = _highlights[^1].WorldPosition;
        _handAnimation = HandAnimationUtils.Animate(HandAnimationUtils.AnimType.Click, _hand, last, last, 4, 0, true);
        _handAnimation.Done(EndHint);
    }

    private void EndHint()
    {
        _handAnimation?.Kill();
        _handAnimation = null;
        _hint.Active = _hand.Active = false;
    }
}
