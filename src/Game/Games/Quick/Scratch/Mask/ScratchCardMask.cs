// Base class of a cover that can be scratched off.
namespace Orvel.Games.Quick.Scratch;

public abstract class ScratchCardMask : Component
{
    private const float RevealedAt = 0.97f;

    /// <summary>Raised with the uncovered share, 0 to 1, and whether that counts as fully uncovered.</summary>
    public event Action<float, bool>? RevealProgressChanged;

    public bool IsRevealed => GetRevealProgress() >= RevealedAt;

    public abstract float GetRevealProgress();

    protected void OnRevealProgressChanged()
    {
        float progress = GetRevealProgress();
        RevealProgressChanged?.Invoke(progress, progress >= RevealedAt);
    }
}
