// How a single card flies from the shoe into its place, and how it is turned.
using Orvel.Games.Common.Cards;

namespace Orvel.Games.Cards.Blackjack;

/// <summary>Where something lies as seen from another object, however both are moved, turned and scaled.</summary>
internal readonly record struct Placement(Vector2 Position, float Rotation, float Scale) : IPose
{
    public static Placement Of(SceneObject one, SceneObject seenFrom)
    {
        const float Length = 100;
        // Along the vertical axis, which turning a card over leaves alone.
        Vector2 origin = seenFrom.ToLocal(one.ToWorld(Vector2.Zero));
        Vector2 up = seenFrom.ToLocal(one.ToWorld(new Vector2(0, Length))) - origin;
        return new(origin, float.RadiansToDegrees(MathF.Atan2(-up.X, up.Y)), up.Length() / Length);
    }

    /// <summary>Gives an object another parent, on top of its children, without a change on the screen.</summary>
    public static void Move(SceneObject one, SceneObject parent)
    {
        Placement place = Of(one, parent);
        one.SetParent(parent, keepWorld: false);
        one.MoveToFront();
        place.ApplyTo(one);
    }

    public void ApplyTo(SceneObject one) => (one.Position, one.Rotation, one.Scale) = (Position, Rotation, new Vector2(Scale));
}

public static class CardDealAnimation
{
    public const float LiftDuration = 0.1f;
    public const float LiftHeight = 25;
    public const float FlightDuration = 0.3f;
    public const float SettleDuration = 0.1f;
    public const float SettlePunchScale = 0.02f;
    public const float StartScaleFactor = 0.95f;
    public const float MaxStartTiltDegrees = 5;

    private const float Bend = 0.1f;

    public static async Task PlayAsync(PlayingCard card, SceneObject targetSlot, CancellationToken token)
    {
        SceneObject one = card.Object;
        Vector2 scale = one.Scale;
        CardFlipAnimator.SetFace(card, faceUp: false);
        one.Rotation += Rng.Range(-MaxStartTiltDegrees, MaxStartTiltDegrees);
        one.Scale = scale * StartScaleFactor;
        one.Alpha = 0;
        await new Sequence()
            .Join(one.MoveYTo(one.Position.Y + LiftHeight, LiftDuration).Ease(Ease.OutQuad))
            .Join(one.ScaleTo(scale, LiftDuration).Ease(Ease.OutQuad))
            .Join(one.FadeTo(1, LiftDuration))
            .Play(token);

        FeedbackManager.Provider.Feed(Feedback.Shuffle);
        Placement start = Placement.Of(one, one.Parent!);
        Vector2 way = Placement.Of(targetSlot, one.Parent!).Position - start.Position;
        card.Fly(FlightDuration, Bend * new Vector2(way.Y, -way.X));
        // The slot moves on while its pile makes room.
        await Tween.Value(0f, 1f, FlightDuration, part => start.Towards(Placement.Of(targetSlot, one.Parent!), part).ApplyTo(one)).Ease(Ease.InOutCubic).For(one).Play(token);
        await one.ScaleTo(one.Scale * (1 + SettlePunchScale), SettleDuration / 2).Ease(Ease.OutQuad).Loops(2, LoopMode.Yoyo).Play(token);
    }

    /// <summary>Waits for a tween, and never goes on in a round that was broken off: its cards may be another's by now.</summary>
    internal static async Task Play(this Tween tween, CancellationToken token)
    {
        await tween.Wait(token);
        token.ThrowIfCancellationRequested();
    }
}

/// <summary>A card rises by itself while it stands on its edge.</summary>
public static class CardFlipAnimator
{
    public const float FaceUpAngle = 0, FaceDownAngle = 180;

    public static bool IsFaceUp(PlayingCard card) => card.FaceSwapper.IsFrontFacingCamera;

    public static void SetFace(PlayingCard card, bool faceUp)
    {
        Tween.Kill(card.FaceSwapper);
        card.Object.TurnY = faceUp ? FaceUpAngle : FaceDownAngle;
    }

    /// <summary>The turn is a motion of its own, which goes on while the pile moves the card.</summary>
    public static async Task FlipAsync(PlayingCard card, bool faceUp, float duration, CancellationToken token)
    {
        if (IsFaceUp(card) == faceUp)
            return;
        FeedbackManager.Provider.Feed(Feedback.BallKick);
        await Tween.Value(card.Object.TurnY, faceUp ? FaceUpAngle : FaceDownAngle, duration, turn => card.Object.TurnY = turn).Ease(Ease.InOutSine).For(card.FaceSwapper).Play(token);
    }
}
