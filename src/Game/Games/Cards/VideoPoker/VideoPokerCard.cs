// A Video Poker card, which the player taps to hold it.
using Orvel.Games.Common.Cards;

namespace Orvel.Games.Cards.VideoPoker;

public sealed class VideoPokerCard : PlayingCard, IPressHandler
{
    public const float HoldMoveDistance = 40;

    private const float HoldAnimDuration = 0.25f, FlightSeconds = 0.28f, TurnSeconds = 0.16f;

    private SceneObject _heldBadge = null!, _glow = null!, _veil = null!, _place = null!;
    private bool _isInCombo;

    public event Action<VideoPokerCard, bool>? OnHoldChanged;

    /// <summary>Size of a card before its hand scales it to fit; larger than in the other card games.</summary>
    public static Vector2 FullSize { get; } = Size * 1.5f;

    public bool CanHold { get; set; }

    /// <summary>True if the card itself shows a HELD badge; false if a lamp below the card does.</summary>
    public bool HasHeldBadge { get; set; }

    public bool IsHeld { get; private set; }

    public Tween? FlightToHand { get; private set; }

    public static SceneObject Build()
    {
        var card = new VideoPokerCard();
        SceneObject view = Build(card, CardFace.Sprite);
        card._glow = card.Body.Add(Make.Drawing(DinerArt.CardGlow, name: "Glow"));
        card._glow.MoveToBack();
        card._veil = card.Body.Add(Make.Box(SurfaceLook.Plain(new(0x5906303E), 16), FullSize.X, FullSize.Y, "Veil"));

        card._heldBadge = card.Body.Add(Make.Box(DinerArt.LampOn, 150, 50, "Held").Pin(0.5f, 0, 0, 8).With(
            Make.Text(Text("VIDEO_POKER.HELD"), 38, Look.Brown, weight: 800).At(0, 1)));
        card._glow.BlocksInput = card._heldBadge.Active = card._glow.Active = card._veil.Active = false;
        return view;
    }

    public void FlyTo(SceneObject place, float delay)
    {
        _place = place;
        Object.Alpha = 0;
        FlightToHand = new Sequence().Interval(delay).Call(() => Fly(FlightSeconds))
            .Append(Object.MoveTo(place.Position, FlightSeconds).Ease(Ease.OutCubic))
            .Join(Object.ScaleTo(place.Scale.X, FlightSeconds).Ease(Ease.OutCubic))
            .Join(Object.RotateTo(place.Rotation, FlightSeconds).Ease(Ease.OutBack))
            .Join(Object.FadeTo(1, 0.03f))
            .For(Object);
    }

    public Task Flip(float duration) => FaceSwapper.Flip(duration, Ease.InSine);

    public void TurnFaceDown(float delay)
    {
        Tween.Kill(Object);
        Mark(false);
        new Sequence().Interval(delay).Append(Tween.Value(0f, 180f, TurnSeconds, turn => Object.TurnY = turn)).For(Object);
    }

    /// <summary>Drops the card and fades it out, after the time that it needs to turn face down.</summary>
    public void Discard(float delay) => new Sequence().Interval(delay + TurnSeconds)
        .Append(Object.MoveYTo(_place.Position.Y - 70, 0.2f).Ease(Ease.InBack))
        .Join(Object.FadeTo(0, 0.2f).Ease(Ease.InQuad))
        .For(Object);

    /// <summary>Makes the card glow if it's part of the hand's combination.</summary>
    public void Mark(bool isInCombo)
    {
        _isInCombo = isInCombo;
        ShowGlow(DinerArt.HintGlow);
    }

    /// <summary>At the end of the round, winning cards jump and the others go dark.</summary>
    public void ShowResult(float delay)
    {
        ShowGlow(DinerArt.WinGlow);
        _veil.Active = !_isInCombo;
        _veil.Alpha = 0;
        _veil.FadeTo(1, 0.2f);
        if (_isInCombo)
            new Sequence().Interval(delay).Call(() => Fly(0.34f, new Vector2(0, 30))).For(Object);
    }

    public void ToggleHold()
    {
        if (CanHold)
            SetHeld(!IsHeld, notify: true);
    }

    public Tween SetHeld(bool held, bool notify)
    {
        IsHeld = held;
        _heldBadge.Active = held && HasHeldBadge;
        ShowGlow(DinerArt.HintGlow);
        if (notify)
            OnHoldChanged?.Invoke(this, held);
        Tween.Kill(Object);
        _heldBadge.ScaleTo(1, HoldAnimDuration).From(0.5f).Ease(Ease.OutBack);
        return Object.MoveYTo(_place.Position.Y + (held ? HoldMoveDistance : 0), HoldAnimDuration).Ease(held ? Ease.OutBack : Ease.OutCubic);
    }

    // Toggle on the press, because a fast player has moved to the next card before the release.
    void IPressHandler.OnPressed(Pointer pointer) => ToggleHold();

    void IPressHandler.OnReleased(Pointer pointer) { }

    private void ShowGlow(Color color)
    {
        _glow.Active = _isInCombo || IsHeld;
        _glow.Require<Image>().Color = IsHeld ? DinerArt.WinGlow : color;
    }

    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        IsHeld = CanHold = _isInCombo = _heldBadge.Active = _glow.Active = _veil.Active = false;
    }
}
