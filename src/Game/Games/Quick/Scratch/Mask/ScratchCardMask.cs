// A cover that can be scratched away, and how much of it is gone.
namespace Orvel.Games.Quick.Scratch;

public abstract class ScratchCardMask : Component
{
    private const float RevealedAt = 0.97f;

    /// <summary>The uncovered share, and whether that is as good as all.</summary>
    public event Action<float, bool>? RevealProgressChanged;

    public bool IsRevealed => GetRevealProgress() >= RevealedAt;

    public abstract float GetRevealProgress();

    protected void OnRevealProgressChanged()
    {
        float progress = GetRevealProgress();
        RevealProgressChanged?.Invoke(progress, progress >= RevealedAt);
    }
}
