// An element on the reel, with the animation it plays when the reel stops on it.
namespace Orvel.Games.Quick.Rivar;

/// <summary>
/// Combines a face, which holds the element and its mood, with an animator that moves the figure.
/// Set ElementType before AnimateResult, because both the sound and the motion are chosen by it.
/// </summary>
public sealed class TwistItem : OrvelBehaviour
{
    private const string Idle = "idle", Appear = "appear";

    private readonly ElementFace _face = new();
    private readonly SceneObject _figure = Make.Icon(RivarArt.PictureOf(ElementType.Gray), 386);
    private readonly PoseAnimator _animator;

    private TwistItem() => _animator = new PoseAnimator
    {
        States = [new(Idle, 0, _ => Pose(0, 0, 1)), new(Appear, 0.9f, PoseResult)],
    };

    public ElementType ElementType { get => _face.ElementType; set => _face.ElementType = value; }

    public static SceneObject Build()
    {
        var item = new TwistItem();
        return new SceneObject("Item").With(item).With(item._animator).With(item._figure.With(item._face));
    }

    public void AnimateResult()
    {
        _animator.SetTrigger(Appear);
        _face.SetMood(Mood.Glad, 1.6f);
        Sounds.Play(RivarSounds.Elements[(int)ElementType]);
    }

    /// <summary>
    /// Returns the figure to its neutral pose, even in the middle of the result animation.
    /// </summary>
    public void Rest() => _animator.Play(Idle);

    // Animates the result: the rocket flies off, the black hole swells, and a planet wobbles.
    private void PoseResult(float t)
    {
        // One and a half swings that die away to 0. Each motion below begins and ends in the idle
        // pose, so there is no jump on returning to it.
        float swing = MathF.Sin(3 * MathF.PI * t) * (1 - t) * (1 - t);
        // Runs from 0 to 1 in the first half, then from -1 to 0 in the second.
        float away = t < 0.5f ? 2 * t : 2 * t - 2;
        // The rocket first backs up by almost 50, since the factor 3 * away - 2 is negative until
        // away reaches 2/3, then shoots out to 370. At half time it jumps to -370 on the opposite
        // side and glides back to the middle.
        if (ElementType == ElementType.Gray)
            Pose(t < 0.5f ? 370 * away * away * (3 * away - 2) : 370 * away * away * away, 0, 1);
        else if (ElementType == ElementType.Black)
            Pose(0, 7 * MathF.Sin(40 * t) * (1 - t), 1 + 0.3f * MathF.Sin(MathF.PI * t));
        else
            Pose(0, 12 * swing, 1 + 0.26f * swing);
    }

    private void Pose(float offset, float rotation, float scale)
    {
        _figure.Position = new Vector2(offset);
        _figure.Rotation = rotation;
        _figure.Scale = new Vector2(scale);
    }
}
