// Fades out the last scraps of foil, so the player needn't hunt for them.
namespace Orvel.Games.Quick.Scratch;

public sealed class ScratchCardMaskUIDissolve(ScratchCardMaskUI mask, Foil foil) : Component
{
    private const float Duration = 0.5f;

    private bool _wasRevealed;

    protected override void OnActivated() => mask.RevealProgressChanged += OnRevealProgressChanged;

    // Cards are reused from a pool, so make the foil visible again for the next round.
    protected override void OnDeactivated()
    {
        mask.RevealProgressChanged -= OnRevealProgressChanged;
        Tween.Kill(this);
        _wasRevealed = false;
        foil.Color = SKColors.White;
    }

    private void OnRevealProgressChanged(float progress, bool isRevealed)
    {
        if (!isRevealed || _wasRevealed)
            return;
        _wasRevealed = true;
        foil.ColorTo(SKColors.Transparent, Duration).For(this).Done(mask.Uncover);
    }
}
