// A card in the list of cities, with a lock that breaks when the city is unlocked.
using Orvel.App.Models;
using Orvel.Ui.Widgets;

namespace Orvel.Meta.Cities;

/// <summary>
/// Cards are reused: Setup clears what an earlier animation left behind and fills in a city, and
/// PlayUnlockAsync then turns a locked card into an unlocked one. Call Setup first, because the
/// animation starts from the locked state that it applies.
/// </summary>
public sealed class CityCardView : Component
{
    private const float Width = 980, Height = 440, Radius = 44;
    private const float OverlayAlpha = 0.72f;
    private const float ShakeDuration = 0.55f;
    /// <summary>
    /// Equals ShakeDuration, so the lock bursts just as its shaking ends. Change both together.
    /// </summary>
    private const float BreakTime = 0.55f;
    private const float ShineTime = 0.7f;
    private const float RewardTime = 0.8f;
    private const float ShineDuration = 0.55f;
    private const float RevealDuration = 0.6f;

    private static readonly SurfaceLook s_frame = Look.PopupPanel with { Radius = Radius + 10 };
    private static readonly SurfaceLook s_foot = new() { Top = Look.Night.WithAlpha(0), Bottom = Look.Night.WithAlpha(0xF0) };

    private readonly SceneObject _cardBody, _overlay, _lockIcon, _number, _shine, _playButton;
    private readonly Label _cityNameText, _cityIndexText, _unlockLevelText, _minBetText, _maxBetText;
    private readonly SwapImage _visualSwap;
    private Action? _onPlay;

    private CityCardView()
    {
        var picture = new Image(CityPictures.DefaultVisual) { RendersInBackground = true };
        // The card starts with the default picture, and Setup loads the city's own picture into
        // the same image.
        _visualSwap = new SwapImage(picture, SwapImageAssetType.Visual) { ResetToDefaultOnFail = true };
        _overlay = Make.Box(new SurfaceLook { Top = Look.Night, Bottom = Look.Night }, Width, Height, "Veil");
        _shine = new SceneObject("Shine") { Size = new Vector2(420, Height), Components = { new Image(Shine.Band) { KeepAspect = false } } };
        _lockIcon = Make.Icon("lock", 170).At(0, 50);
        _number = Make.Box(Look.Gold.Surface with { Radius = 42, Depth = 6 }, 84, 84, "Number")
            .Put(24, 22)
            .With(Make.Text("", 54, Look.Brown, weight: 800).At(0, 2).Out(out _cityIndexText));
        // Reads _onPlay at the time of the click, so Setup can give a reused card another action
        // without rebuilding the button.
        _playButton = Make.Button(Text("CONTROLS.PLAY"), Look.Green, () => _onPlay?.Invoke(), 260, 104).Named("Play").Pin(1, 0, -158, 88);
        var window = new SceneObject("Window")
        {
            Size = new Vector2(Width, Height),
            Clip = true,
            ClipRadius = Radius,
            Components = { picture, _visualSwap },
        };
        // The veil, foot and shine lie inside the clipped window, so the shine is cut off at the
        // picture's edge. The lock, number and button come after the window and are therefore not
        // darkened by the veil.
        _cardBody = Make.Box(s_frame, Width + 20, Height + 20, "Body").With(
            window.With(_overlay, Make.Box(s_foot, Width, 230, "Foot").Bottom(0), _shine),
            _number,
            Make.Well(220, 64, 32).Pin(1, 1, -138, -58).With(Make.Text("", 38, Look.Bright, weight: 800).At(0, 0).Out(out _unlockLevelText)),
            Make.Text("", 68, weight: 800, align: Align.Left, outline: 5).Pin(0, 0, 42, 150).Out(out _cityNameText),
            Bet("EXPLORE_WORLD.MIN_BET", 42, out _minBetText), Bet("EXPLORE_WORLD.MAX_BET", 290, out _maxBetText),
            _playButton, _lockIcon);
    }

    /// <summary>
    /// Taken from the lock icon, so it turns true at RewardTime, while the unlock animation is
    /// still running.
    /// </summary>
    public bool IsUnlocked => !_lockIcon.Active;

    /// <summary>
    /// The component sits on an outer object of 1000 x 460, and the animation scales only the body
    /// inside it, so the size seen by the list stays the same.
    /// </summary>
    public static SceneObject Build()
    {
        var card = new CityCardView();
        return new SceneObject("City") { Size = card._cardBody.Size }.With(card).With(card._cardBody);
    }

    /// <param name="reveal">Visibility of the city: 0 is fully covered by the dark overlay, 1 not at all.</param>
    public void Setup(CityModel city, int index, bool unlocked, float reveal, Action onPlay)
    {
        _onPlay = onPlay;
        // Must come before ApplyState: a sequence that was still running could overwrite the new
        // state.
        ResetAnimationState();
        _visualSwap.Load(city.RemoteAssetKey);
        Object.Name = $"City{index}";
        _cityNameText.Text = city.Name;
        _cityIndexText.Text = $"{index + 1}";
        _unlockLevelText.Text = Text("PLAIN.LEVEL", city.UnlockLevel);
        // Sorts first, so the city's bets may come in any order: 500, 100, 2000 gives 100 here and
        // 2000 below. A city without bets shows a dash in both places.
        _minBetText.Text = Amount(city.Bets.Order().Take(1));
        _maxBetText.Text = Amount(city.Bets.Order().TakeLast(1));
        ApplyState(unlocked, unlocked ? 1 : reveal);
    }

    /// <summary>
    /// Plays the sequence and then applies the same end state as Setup does for an unlocked city.
    /// </summary>
    public async Task PlayUnlockAsync(CancellationToken token)
    {
        await CreateUnlockSequence().For(this).Wait(token);
        ApplyState(unlocked: true, reveal: 1);
    }

    // Text for the lowest or highest bet that a city allows; a dash for none.
    private static string Amount(IEnumerable<long> bet) =>
        bet.Select(static gems => $"{LocalizationUtils.Gem} {StringUtils.ToDotNumber(gems)}").FirstOrDefault("-");

    private static SceneObject Bet(string captionKey, float left, out Label amount) => new SceneObject("Bet").Pin(0, 0, left, 50).With(
        Make.Text(Text(captionKey), 26, Look.Quiet, weight: 700, Align.Left).At(0, 42),
        Make.Text("", 44, weight: 800, align: Align.Left).At(0, 0).Out(out amount));

    /// <summary>
    /// Sets everything that depends on the lock. With a reveal of 0.25 the veil's alpha is 0.72 *
    /// 0.75 = 0.54; values outside 0 to 1 are clamped.
    /// </summary>
    private void ApplyState(bool unlocked, float reveal)
    {
        _playButton.Require<Button>().Interactable = _number.Active = unlocked;
        _lockIcon.Active = !unlocked;
        _overlay.Alpha = OverlayAlpha * (1 - Math.Clamp(reveal, 0, 1));
    }

    private void ResetAnimationState()
    {
        // Finds the unlock sequence because PlayUnlockAsync binds it to this component. Kill it
        // before resetting the values that it animates.
        Tween.Kill(this);
        _lockIcon.Scale = _number.Scale = _playButton.Scale = _cardBody.Scale = Vector2.One;
        _lockIcon.Rotation = 0;
        _shine.Active = false;
    }

    private Sequence CreateUnlockSequence()
    {
        // 490 + 420 = 910: at this distance the centred shine lies wholly beyond the window's
        // edge, so it enters and leaves unseen.
        float outside = Width / 2 + _shine.Size.X;
        _shine.Position = new Vector2(-outside, 0);
        // The number is still inactive here; it is switched on at RewardTime and grows from zero.
        _number.Scale = Vector2.Zero;
        // Times count from the start of the sequence, so steps overlap. The lock shakes until 0.55
        // s, then bursts while the veil fades; the shine crosses from 0.7 s to 1.25 s, the number
        // appears at 0.8 s, and the button works from 0.9 s.
        return new Sequence()
            .Insert(0, _lockIcon.ShakeRotation(18, ShakeDuration, 18, fade: false))
            .Insert(0, _lockIcon.ScaleTo(1.2f, ShakeDuration).Ease(Ease.InQuad))
            .Insert(BreakTime, static () => Sounds.Play(Sounds.Success))
            .Insert(BreakTime, _lockIcon.ScaleTo(1.6f, 0.1f).Ease(Ease.OutQuad))
            .Insert(BreakTime, _overlay.FadeTo(0, RevealDuration).Ease(Ease.OutCubic))
            .Insert(0.6, _cardBody.PunchScale(0.06f, 0.45f, 6, 0.6f))
            .Insert(BreakTime + 0.1, _lockIcon.ScaleTo(0, 0.2f).Ease(Ease.InBack))
            .Insert(BreakTime + 0.1, _lockIcon.RotateTo(120, 0.2f))
            .Insert(ShineTime, () => _shine.Active = true)
            .Insert(ShineTime, _shine.MoveXTo(outside, ShineDuration).Ease(Ease.InOutSine))
            .Insert(ShineTime + ShineDuration, () => _shine.Active = false)
            .Insert(RewardTime, () => (_lockIcon.Active, _number.Active) = (false, true))
            .Insert(RewardTime, _number.ScaleTo(1, 0.35f).Ease(Ease.OutBack, 2.5f))
            .Insert(RewardTime + 0.1, () => _playButton.Require<Button>().Interactable = true)
            .Insert(RewardTime + 0.1, _playButton.PunchScale(0.15f, 0.4f, 5, 0.5f));
    }
}
