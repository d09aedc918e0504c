// Five stars to tap or to swipe over, and the button that submits the rating.
using Orvel.App.NativeTools;
using Orvel.Ui;
using Orvel.Ui.Animations;

namespace Orvel.Meta.Rating;

/// <summary>
/// Turns the position of a slider laid over five stars into a rating from 0 to 5, and submits it
/// when the button is tapped. SetRating is the one place that changes the rating, and it updates
/// the figure, the verdict and the lit stars together. Tapping the button without a rating shows a
/// hint with a hand instead, which ends by itself, on a new rating or on deactivation. The owner
/// reads IsRated to learn how the popup ended.
/// </summary>
public sealed class RateUsComponent : OrvelBehaviour
{
    private const int Stars = 5;
    private const float StarWidth = 160;

    private static readonly string[] s_verdicts = ["RATING.STARS_1", "RATING.STARS_2", "RATING.STARS_3", "RATING.STARS_4", "RATING.STARS_5"];

    private readonly SceneObject[] _highlights = new SceneObject[Stars];
    private readonly Slider _slider = new();
    private readonly StarFigure _figure = new();
    private Label _verdict = null!;
    private SceneObject _hint = null!, _hand = null!;
    private Sequence? _handAnimation;
    private int _rating;

    /// <summary>True once the player has submitted a rating since the popup opened.</summary>
    public bool IsRated { get; private set; }

    public static SceneObject Build()
    {
        var rating = new RateUsComponent();
        SceneObject row = new SceneObject("Stars")
        {
            Size = new Vector2(Stars * StarWidth, 170),
            Components = { rating._slider },
            CatchesInput = true,
        }.Top(616);
        for (int i = 0; i < Stars; i++)
        {
            rating._highlights[i] = Make.Icon("Rating/star", 156).At(0, 0).Named("On").With(Make.Icon($"Rating/face-{i + 1}", 156));
            // Each star is 156 wide in a cell of 160, so an offset of 2 centers it and the cells
            // match equal fifths of the slider.
            row.Add(Make.Icon("Rating/star-off", 156).Left(i * StarWidth + 2).Named($"Star{i + 1}").With(rating._highlights[i]));
        }
        return new SceneObject("Rating") { Components = { rating } }.With(
            rating._figure.Build().Top(70),
            Make.Well(Stars * StarWidth + 40, 190, 60).Top(608),
            row,
            Make.Text("", 54, Look.Bright, weight: 800).Top(854).Named("Verdict").Out(out rating._verdict),
            rating._hint = Make.Text(Text("RATING.HINT"), 48, Look.Bright).Top(854).Named("Hint"),
            rating._hand = Make.Icon("hand", 130).At(0, 0).Named("Hand"),
            Make.Button(Text("RATING.RATE"), Look.Green, rating.OnRateBtnClicked, 560, 124).Bottom(56).Named("Rate"));
    }

    public void OnRateBtnClicked()
    {
        if (_rating <= 0)
        {
            ShowHint();
            return;
        }
        // A lower rating skips the review but still counts as rated and closes the popup.
        if (_rating >= Configs.Rating.MinRating)
            NativeUtilsFactory.OpenReview(RemoteConfigManager.GetConfig(RemoteConfigKeys.RateUs, ""));
        // Must be set before the menu closes, because RatingMenu reports it once hidden.
        IsRated = true;
        MenuManager.ReturnPreviousMenu();
    }

    protected override void OnActivated()
    {
        IsRated = false;
        _hint.Active = _hand.Active = false;
        _slider.ValueChanged = SetRating;
        _slider.SetSilently(0);
        // The slider was reset silently, so the rating, the verdict and the stars of an earlier
        // showing are cleared by this call.
        SetRating(0);
    }

    protected override void OnDeactivated()
    {
        _slider.ValueChanged = null;
        EndHint();
    }

    private void SetRating(float sliderValue)
    {
        // Any part of a star counts as the whole star: 0.21 gives 1.049 and so 2 stars. The small
        // subtraction keeps a rounding error at a border, such as 0.2, from adding a star, and 0
        // stays 0.
        int stars = (int)MathF.Ceiling(Stars * sliderValue - 0.001f);
        if (stars != _rating)
            EndHint();
        _rating = stars;
        _figure.Show(stars);
        _verdict.Text = stars > 0 ? Text(s_verdicts[stars - 1]) : "";
        for (int i = 0; i < Stars; i++)
        {
            // Compares with the state before this call, so only newly lit stars pop up and sliding
            // within a star doesn't restart them.
            if (i < stars && !_highlights[i].Active)
            {
                _highlights[i].Scale = new Vector2(0.4f);
                _highlights[i].ScaleTo(1, 0.2f + 0.04f * i).Ease(Ease.OutBack);
            }
            _highlights[i].Active = i < stars;
        }
    }

    private void ShowHint()
    {
        // Further taps leave a running hint alone; EndHint clears the field, which allows the next
        // one.
        if (_handAnimation != null)
            return;
        // The hint shares its place with the verdict, which is empty as long as the rating is 0.
        _hint.Active = true;
        _hint.Scale = Vector2.Zero;
        _hint.ScaleTo(1, 0.2f).Ease(Ease.OutBack);
        Vector2 last = _highlights[^1].WorldPosition;
        _handAnimation = HandAnimationUtils.Animate(HandAnimationUtils.AnimType.Click, _hand, last, last, 4, 0, willBeClosed: true);
        _handAnimation.Done(EndHint);
    }

    private void EndHint()
    {
        _handAnimation?.Kill();
        _handAnimation = null;
        _hint.Active = _hand.Active = false;
    }
}
