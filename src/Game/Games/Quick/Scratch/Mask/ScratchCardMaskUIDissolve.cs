// Lets the last shreds of the foil melt away, so that nobody has to hunt for them on a card with many fields.
namespace Orvel.Games.Quick.Scratch;

public sealed class ScratchCardMaskUIDissolve(ScratchCardMaskUI mask, Foil foil) : Component
{
    private const float Duration = 0.5f;

    private bool _wasRevealed;

    protected override void OnActivated() => mask.RevealProgressChanged += OnRevealProgressChanged;

    // A card that comes back from the pool has whole foil.
    protected override void OnDeactivated()
    {
        mask.RevealProgressChanged -= OnRevealProgressChanged;
        Tween.Kill(this);
        (_wasRevealed, foil.Color) = (false, SKColors.White);
    }

    private void OnRevealProgressChanged(float progress, bool isRevealed)
    {
        if (!isRevealed || _wasRevealed)
            return;
        _wasRevealed = true;
        foil.ColorTo(SKColors.Transparent, Duration).For(this).Done(mask.Uncover);
    }
}
