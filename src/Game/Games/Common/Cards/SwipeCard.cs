// A card or panel that the player can fling off the screen.
using Orvel.Ui.Layout;

namespace Orvel.Games.Common.Cards;

public class SwipeCard : Component, IDragHandler
{
    private Vector2 _startPos;
    private float? _canvasWidth;

    /// <summary>Raised when the card has left the screen; true means to the right.</summary>
    public event Action<SwipeCard, bool>? OnSwiped;

    public bool EnableInput { get; set; } = true;

    /// <summary>Tilt of a card dragged by a whole canvas width, in degrees.</summary>
    public float RotationMultiplier { get; init; } = 6;

    /// <summary>A card released at least this far from the centre, in canvas widths, leaves the screen.</summary>
    public float SwipeThreshold { get; init; } = 0.35f;

    public float DismissDuration { get; init; } = 0.25f;

    /// <summary>The ancestor that is as wide as the screen: 1 is the parent, 2 the grandparent.</summary>
    public int AncestorLevel { get; init; } = 1;

    public float CanvasWidth =>
        _canvasWidth ??= Enumerable.Range(0, AncestorLevel).Aggregate(Object, static (node, _) => node.Parent!).Width;

    public virtual void OnDragStarted(Pointer pointer)
    {
        if (!EnableInput)
            return;
        _startPos = Object.Position;
        Object.BlocksInput = false;
    }

    public virtual void OnDragged(Pointer pointer)
    {
        if (!EnableInput)
            return;
        Object.Position += pointer.Delta;
        Object.Rotation = -Object.Position.X / CanvasWidth * RotationMultiplier;
    }

    public virtual void OnDragEnded(Pointer pointer)
    {
        Object.BlocksInput = true;
        if (!EnableInput)
            return;
        float share = Object.Position.X / CanvasWidth;
        if (MathF.Abs(share) >= SwipeThreshold)
        {
            Discard(toRight: share > 0);
            return;
        }
        Object.MoveTo(_startPos, 0.2f).Ease(Ease.OutQuad);
        Object.RotateTo(0, 0.2f);
    }

    /// <summary>Shows the card by growing it in place; the parameters are only for overrides that also move the card.</summary>
    public virtual async Task Bring(SceneObject? targetPosition = null, float targetAlpha = 1, float? initialAlpha = null, Ease ease = Ease.OutSine)
    {
        Tween.Kill(Object, complete: true);
        Object.Scale = new Vector2(0.75f);
        await Object.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
    }

    public void Discard(bool toRight) => DiscardAsync(toRight).Forget("discarding a card");

    public virtual async Task DiscardAsync(bool toRight) =>
        await Object.MoveXTo((toRight ? 1.2f : -1.2f) * CanvasWidth, DismissDuration).Ease(Ease.InQuad).Done(() =>
        {
            RaiseSwiped(toRight);
            Object.Active = false;
        });

    public virtual void PlaySwipeFeedback() => FeedbackManager.Provider.Feed(Feedback.Shuffle);

    protected void RaiseSwiped(bool toRight) => OnSwiped?.Invoke(this, toRight);
}

public sealed class PlayingSwipeCard(PlayingCard card) : SwipeCard
{
    private const float FadeSeconds = 0.2f, TravelSeconds = 0.3f;

    // Cards fly in an arc. Its height is this fraction of the distance flown.
    private const float Bend = 0.12f;

    /// <summary>Flies the card in an arc to a sibling object's place.</summary>
    public override async Task Bring(SceneObject? targetPosition = null, float targetAlpha = 1, float? initialAlpha = null, Ease ease = Ease.OutSine)
    {
        SceneObject target = targetPosition ?? Object;
        Object.Alpha = initialAlpha ?? (targetAlpha > 0 ? 0 : Object.Alpha);
        Vector2 way = target.LocalPosition - Object.LocalPosition;
        card.Fly(TravelSeconds, new Vector2(-way.Y, way.X) * (way.X < 0 ? -Bend : Bend));
        PlaySwipeFeedback();
        Sequence travel = Object.PasteValuesFrom(target, TravelSeconds, Ease.OutCubic);
        await travel
            .Join(Tween.Value(Object.TurnY, target.TurnY, TravelSeconds, turn => Object.TurnY = turn).Ease(Ease.InOutSine))
            .Join(Object.FadeTo(targetAlpha, FadeSeconds))
            .Ease(ease);
    }

    /// <summary>Raises <see cref="OnSwiped"/> without moving the card, because the game animates the discarded card itself.</summary>
    public override async Task DiscardAsync(bool toRight)
    {
        await Frame.Next(Lifetime);
        RaiseSwiped(toRight);
    }
}
