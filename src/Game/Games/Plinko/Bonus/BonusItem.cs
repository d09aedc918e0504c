// A gem between the pegs, collected by the first chip that touches it.
using Orvel.Engine.Physics;
using Orvel.Ui.Effects;

namespace Orvel.Games.Plinko;

/// <summary>
/// A reusable gem that lives from Setup until a chip touches it or its time runs out. Setup resets
/// whatever an earlier use left behind, plays the reveal and starts the timer. A touch hides the
/// gem at once and raises BonusCollectEvent, which BonusBar counts; the timer calls Hide instead,
/// which plays a leaving animation and raises nothing. Both ways end with the object inactive.
/// </summary>
public sealed class BonusItem : OrvelBehaviour
{
    private const float RevealSeconds = 0.6f, LeaveSeconds = 0.7f, JumpHeight = 40, FloatHeight = 8, FloatSeconds = 1.2f;

    /// <summary>
    /// Animations move, scale and turn this child, so the object's own position and its collider's
    /// box stay where Setup put them.
    /// </summary>
    private readonly SceneObject _icon;
    private readonly Collider _collider;
    private Timer _life = null!;
    private SceneObject? _attractor;
    private bool _isLeaving;

    private BonusItem(SceneObject icon, Collider collider)
    {
        _icon = icon;
        _collider = collider;
        collider.Entered += OnTouched;
    }

    /// <summary>Milliseconds until the gem starts to disappear; 0 from then on.</summary>
    public long RemainingLifeSpan => _isLeaving ? 0 : (long)_life.CurrentTime;

    public static SceneObject Build()
    {
        SceneObject icon = new SceneObject("Gem").Stretch().With(
            new SceneObject("Light") { Components = { new Image(PlinkoArt.GemLight) } }.Stretch(-30, -30, -30, -30),
            Make.Icon("gem", 1).Stretch());
        var collider = new Collider();
        return new SceneObject("BonusItem") { Components = { collider, new BonusItem(icon, collider) }, Children = { icon } };
    }

    public void Setup(Vector2 position, float size, SceneObject attractor, long lifeSpan)
    {
        // Has to come first: a leaving animation still in progress would otherwise deactivate the
        // gem after it has been placed again.
        StopAnimations();
        _attractor = attractor;
        _isLeaving = false;
        Object.Position = position;
        Object.Size = new Vector2(size);
        _collider.Box = new Vector2(size * 1.05f);
        _collider.Enabled = true;
        _collider.ResetSweep();
        _icon.Scale = Vector2.Zero;
        _icon.Position = Vector2.Zero;
        _icon.Rotation = 0;
        _icon.Alpha = 1;
        // The spin takes 0.3 seconds and outlasts the growth of 0.18; the bounce back to normal
        // size takes another 0.3, which adds up to RevealSeconds.
        new Sequence()
            .Append(_icon.ScaleTo(1.6f, 0.3f * RevealSeconds).Ease(Ease.OutQuad))
            .Join(_icon.RotateTo(360, 0.5f * RevealSeconds).Ease(Ease.OutQuint))
            .Append(_icon.ScaleTo(1, 0.5f * RevealSeconds).Ease(Ease.OutBounce))
            .Call(Idle).For(_icon);
        FeedbackManager.Provider.Feed(Feedback.BonusReveal);
        // A reused item's timer may still be running.
        _life.Stop();
        _life.Start(lifeSpan);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Setup and RemainingLifeSpan use this timer, so neither may be called before the object
        // is created.
        _life = new Timer(0, 0, onTimeOver: _ => Hide(), timeMode: TimeMode.GameTime);
    }

    protected override void OnDeactivated()
    {
        // Keep the gem if another screen only hides the board.
        if (Object.Active)
            return;
        _life.Stop();
        StopAnimations();
    }

    protected override void OnDestroyed() => _life?.Dispose();

    private void StopAnimations() => Tween.Kill(_icon);

    private void Idle()
    {
        _icon.MoveYTo(FloatHeight, FloatSeconds / 2).Ease(Ease.InOutSine).Loops(-1, LoopMode.Yoyo);
        _icon.ScaleTo(1.08f, 0.4f).Ease(Ease.InOutSine).Loops(-1, LoopMode.Yoyo);
    }

    private void OnTouched(Contact contact)
    {
        // A gem that has begun to leave can't be collected any more, nor can one that was never
        // set up.
        if (contact.Tag != PlinkoChip.TagName || _isLeaving || _attractor == null)
            return;
        WinShow.Spawn<GemVFX>()?
            .SetupAttract(Picture.Named("gem"), _attractor, Object.WorldPosition, onComplete: new Arrival(_attractor, Sounds.GemLand).Play)
            .Play();
        FeedbackManager.Provider.Feed(Feedback.BonusCollect, volume: 1);
        // Hide this gem at once: the effect above shows another one that flies to the bonus bar.
        Object.Active = false;
        // Raised even if no effect could be spawned, so the gem counts regardless of what is
        // shown.
        new BonusCollectEvent().Raise();
    }

    public void Hide()
    {
        if (_isLeaving)
            return;
        // From here on RemainingLifeSpan is 0, so BonusItemController doesn't place this gem again
        // when the board changes.
        _isLeaving = true;
        _collider.Enabled = false;
        StopAnimations();
        // The longest parts of the three stages take 0.2, 0.4 and 0.25 of LeaveSeconds, so the gem
        // is gone after about 0.6 seconds.
        new Sequence()
            .Append(_icon.ScaleTo(1.2f, 0.15f * LeaveSeconds))
            .Join(_icon.MoveYTo(JumpHeight, 0.2f * LeaveSeconds))
            .Append(_icon.MoveYTo(0, 0.15f * LeaveSeconds).Ease(Ease.InQuad))
            .Join(_icon.ShakeRotation(14, 0.25f * LeaveSeconds))
            .Join(_icon.FadeTo(0.7f, 0.4f * LeaveSeconds))
            .Append(_icon.ScaleTo(0, 0.25f * LeaveSeconds).Ease(Ease.InBack))
            .Call(() => Object.Active = false).For(_icon);
    }
}
