// Objects that come down the road towards the player and grow as they approach: scenery and boulders.
namespace Orvel.Games.Ladder.Zanthel;

/// <param name="Ease">Easing of both position and scale; with two different ones, props would seem to float above the ground.</param>
public sealed record PropPath(
    Vector2 StartPosition, Vector2 EndPosition,
    float StartScale = 1, float EndScale = 1,
    float MoveSpeed = 300, Func<float, float>? Ease = null)
{
    public float Seconds => MoveSpeed > 0 ? Vector2.Distance(StartPosition, EndPosition) / MoveSpeed : 0;
}

public abstract class BaseProp : Component
{
    private const float FadeShare = 0.08f;

    private PropPath? _path;

    /// <summary>Elapsed share of the movement's time, 0 to 1.</summary>
    public float Progress { get; private set; }

    public bool IsPaused { get; protected set; }

    public void PlayMovement(PropPath path, float startProgress = 0)
    {
        _path = path;
        IsPaused = false;
        Object.Active = true;
        // Draw new props behind the others, which are already nearer to the player.
        Object.MoveToBack();
        MoveTo(path.Seconds > 0 ? Math.Clamp(startProgress, 0, 1) : 1);
    }

    public void PauseMovement() => IsPaused = true;

    public void ResumeMovement() => IsPaused = false;

    /// <summary>Ends the movement and deactivates the prop, so that its pool can reuse it.</summary>
    public void CompleteMovement()
    {
        _path = null;
        Object.Active = false;
    }

    protected override void OnUpdate()
    {
        if (_path != null && !IsPaused)
            MoveTo(Progress + Time.Delta / _path.Seconds);
    }

    protected virtual void MoveTo(float progress)
    {
        Progress = progress;
        if (progress >= 1)
        {
            CompleteMovement();
            return;
        }
        float eased = _path!.Ease?.Invoke(progress) ?? progress;
        Object.Position = Vector2.Lerp(_path.StartPosition, _path.EndPosition, eased);
        Object.Scale = new Vector2(float.Lerp(_path.StartScale, _path.EndScale, eased));
        Object.Alpha = Math.Min(1, Math.Min(progress, 4 * (1 - progress)) / FadeShare);
    }
}

public sealed class SpriteProp(Image image) : BaseProp
{
    public static SceneObject Build() => new SceneObject("Prop") { Pivot = new Vector2(0.5f, 0.05f), Components = { new Image() } }
        .Out(out Image image)
        .With(new SpriteProp(image));

    public void Play(Picture sprite, PropPath path, float startProgress)
    {
        image.Picture = sprite;
        image.SetNativeSize();
        PlayMovement(path, startProgress);
    }
}

/// <summary>A rolling boulder, whose hit is decided before it starts, not by collision detection.</summary>
public sealed class RollingObstacleProp : BaseProp
{
    private const float SecondsAfterHit = 1;

    private Action? _onHit;
    private float _hitAt;
    private float _secondsLeft;

    public void Play(PropPath path, float hitAt, Action? onHit)
    {
        _hitAt = hitAt;
        _onHit = onHit;
        _secondsLeft = SecondsAfterHit;
        PlayMovement(path);
        Sounds.Loop(ZanthelSounds.Rumble, volume: 0.25f);
    }

    protected override void OnDeactivated() => Sounds.Stop(ZanthelSounds.Rumble);

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (IsPaused && (_secondsLeft -= Time.Delta) <= 0)
            CompleteMovement();
        else if (IsPaused)
            Object.Alpha = Math.Min(1, 6 * _secondsLeft);
    }

    protected override void MoveTo(float progress)
    {
        IsPaused = _onHit != null && progress >= _hitAt;
        base.MoveTo(IsPaused ? _hitAt : progress);
        if (IsPaused)
            _onHit!();
    }
}
