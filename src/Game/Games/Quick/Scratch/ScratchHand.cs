// The animated hand that scratches a card, as a hint or for the player.
namespace Orvel.Games.Quick.Scratch;

/// <summary>The object's origin is the fingertip, which sweeps over the parent's area.</summary>
public sealed class ScratchHand : Component
{
    // Share of the foil's height that the hint uses, so that the hand doesn't hide the rules below.
    private const float HintHeight = 0.6f;

    private Sequence? _sequence;

    public bool IsScratching { get; private set; }

    public void Hint(int points, int loopCount) => BuildHandSequence(points, 0.25f, 0.5f, HintHeight).Interval(1).Loops(loopCount).Done(Stop);

    /// <summary>Stops the hand unless it's scratching the card for the player.</summary>
    public void StopHint()
    {
        if (!IsScratching)
            Stop();
    }

    public async Task ScratchAsync(int points, ScratchCardMaskUI mask)
    {
        Sequence sweep = BuildHandSequence(points, 0.1f, 0.3f, 1);
        Vector2 last = mask.Object.ToLocal(Object.WorldPosition);
        IsScratching = true;
        await sweep.Updated(() => mask.Scratch(last, last = mask.Object.ToLocal(Object.WorldPosition))).Done(Stop);
    }

    public void Stop()
    {
        _sequence?.Kill();
        Object.Active = IsScratching = false;
    }

    private Sequence BuildHandSequence(int points, float scaleDuration, float moveDuration, float height)
    {
        Stop();
        Object.Active = true;
        Object.Position = EdgePosition(0);
        Object.Scale = Vector2.Zero;
        _sequence = new Sequence().Append(Object.ScaleTo(1, scaleDuration).Ease(Ease.OutBack));
        for (int i = 0; i < points; i++)
            _sequence.Append(Object.MoveTo(EdgePosition(i), moveDuration).Ease(Ease.InOutSine));
        _sequence.Append(Object.ScaleTo(0, scaleDuration).Ease(Ease.InBack)).For(this);
        return _sequence;

        Vector2 EdgePosition(int index) => Object.Parent!.Rect.Size * new Vector2(index % 2 - 0.5f, 0.5f - height * index / (points - 1));
    }
}
