// Animations of a single card: its flight from the shoe to the table, and turning it over.
using Orvel.Games.Common.Cards;

namespace Orvel.Games.Cards.Blackjack;

/// <summary>An object's place relative to any other object, not only to its parent.</summary>
internal readonly record struct Placement(Vector2 Position, float Rotation, float Scale) : IPose
{
    public static Placement Of(SceneObject node, SceneObject relativeTo)
    {
        const float Length = 100;
        // Measure the scale along the card's height: its width shrinks on screen while the card turns over.
        Vector2 origin = relativeTo.ToLocal(node.ToWorld(Vector2.Zero));
        Vector2 up = relativeTo.ToLocal(node.ToWorld(new Vector2(0, Length))) - origin;
        return new(origin, float.RadiansToDegrees(MathF.Atan2(-up.X, up.Y)), up.Length() / Length);
    }

    /// <summary>Changes an object's parent and brings it to the front, without moving it on screen.</summary>
    public static void Reparent(SceneObject node, SceneObject parent)
    {
        Placement placement = Of(node, parent);
        node.SetParent(parent, keepWorld: false);
        node.MoveToFront();
        placement.ApplyTo(node);
    }

    public void ApplyTo(SceneObject node)
    {
        node.Position = Position;
        node.Rotation = Rotation;
        node.Scale = new Vector2(Scale);
    }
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

    // Sideways curve of the flight, as a fraction of its length.
    private const float Bend = 0.1f;

    public static async Task PlayAsync(PlayingCard card, SceneObject targetSlot, CancellationToken token)
    {
        SceneObject node = card.Object;
        Vector2 scale = node.Scale;
        CardFlipAnimator.SetFace(card, faceUp: false);
        node.Rotation += Rng.Range(-MaxStartTiltDegrees, MaxStartTiltDegrees);
        node.Scale = scale * StartScaleFactor;
        node.Alpha = 0;
        await new Sequence()
            .Join(node.MoveYTo(node.Position.Y + LiftHeight, LiftDuration).Ease(Ease.OutQuad))
            .Join(node.ScaleTo(scale, LiftDuration).Ease(Ease.OutQuad))
            .Join(node.FadeTo(1, LiftDuration))
            .Play(token);

        FeedbackManager.Provider.Feed(Feedback.Shuffle);
        Placement start = Placement.Of(node, node.Parent!);
        Vector2 path = Placement.Of(targetSlot, node.Parent!).Position - start.Position;
        card.Fly(FlightDuration, Bend * new Vector2(path.Y, -path.X));
        await Tween.Value(0f, 1f, FlightDuration, MoveTowardsSlot).Ease(Ease.InOutCubic).For(node).Play(token);
        await node.ScaleTo(node.Scale * (1 + SettlePunchScale), SettleDuration / 2).Ease(Ease.OutQuad).Loops(2, LoopMode.Yoyo).Play(token);

        // Looks up the slot's position in each frame, because the slot moves while its pile makes room.
        void MoveTowardsSlot(float progress) => start.Towards(Placement.Of(targetSlot, node.Parent!), progress).ApplyTo(node);
    }

    /// <summary>Throws if the round was cancelled: the next one may already use the cards.</summary>
    internal static async Task Play(this Tween tween, CancellationToken token)
    {
        await tween.Wait(token);
        token.ThrowIfCancellationRequested();
    }
}

public static class CardFlipAnimator
{
    public const float FaceUpAngle = 0, FaceDownAngle = 180;

    public static bool IsFaceUp(PlayingCard card) => card.FaceSwapper.IsFrontFacingCamera;

    public static void SetFace(PlayingCard card, bool faceUp)
    {
        Tween.Kill(card.FaceSwapper);
        card.Object.TurnY = faceUp ? FaceUpAngle : FaceDownAngle;
    }

    /// <summary>Turns a card over, even while its pile moves it.</summary>
    public static async Task FlipAsync(PlayingCard card, bool faceUp, float duration, CancellationToken token)
    {
        if (IsFaceUp(card) == faceUp)
            return;
        FeedbackManager.Provider.Feed(Feedback.BallKick);
        await Tween.Value(card.Object.TurnY, faceUp ? FaceUpAngle : FaceDownAngle, duration, angle => card.Object.TurnY = angle)
            .Ease(Ease.InOutSine)
            .For(card.FaceSwapper)
            .Play(token);
    }
}
