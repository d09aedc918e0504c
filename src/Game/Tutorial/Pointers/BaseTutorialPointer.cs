// The base of what draws the eye to a control. It keeps beside its target wherever that goes, and takes no taps.
namespace Orvel.Tutorial;

public abstract class BaseTutorialPointer : Component
{
    protected const float MoveDistance = 16, TapDownDuration = 0.15f, ReleaseDuration = 0.25f;

    private Rect _picture;

    /// <summary>What it points at, while it is shown.</summary>
    public SceneObject? Target { get; private set; }

    /// <summary>What the player must be able to read besides its target.</summary>
    public IReadOnlyList<SceneObject> Lit { get; set; } = [];

    /// <summary>What it covers at rest, in the scene.</summary>
    public virtual Rect Area => _picture with { X = _picture.X + Object.WorldPosition.X, Y = _picture.Y + Object.WorldPosition.Y };

    protected PointerArgs Args { get; private set; } = new();

    /// <summary>What the loop moves, around the place of rest. Its up is where it points.</summary>
    protected SceneObject Figure { get; } = new("Figure");

    protected Image Image { get; } = new();

    protected Vector2 TargetCenter => Target!.WorldRect.Center;
    protected float TargetRadius => Math.Max(Target!.WorldRect.Width, Target.WorldRect.Height) / 2;

    /// <summary>Its place of rest, in the scene.</summary>
    protected virtual Vector2 RestPosition => TargetCenter + Math.Max(0, TargetRadius + Args.RadiusOffset) * Direction(90 - Args.Angle) + Args.Offset;

    /// <summary>From its place towards the target's middle; down when it stands on that.</summary>
    protected Vector2 Towards => TargetCenter - RestPosition is var way && way.Length() > 0.01f ? Vector2.Normalize(way) : -Vector2.UnitY;

    /// <summary>What builds a kind of pointer; null for none.</summary>
    public static Func<SceneObject>? TemplateOf(TutorialPointerType type) => type switch
    {
        TutorialPointerType.Arrow => static () => new TutorialArrowPointer().Build(),
        TutorialPointerType.Hand => static () => new TutorialHandPointer().Build(),
        TutorialPointerType.Swipe => static () => new TutorialSwipePointer().Build(),
        TutorialPointerType.MoveAndClick => static () => new TutorialMoveAndClickPointer().Build(),
        _ => null,
    };

    public virtual void Show(SceneObject target, PointerArgs args)
    {
        Tween.Kill(this);
        Target = target;
        Args = args;
        Object.Active = true;
        Object.Scale = Vector2.One;
        Figure.Position = Vector2.Zero;
        Figure.Scale = Vector2.One;
        Figure.Alpha = 1;
        Figure.Rotation = args.FaceCenter ? float.RadiansToDegrees(MathF.Atan2(-Towards.X, Towards.Y)) : 0;
        ConfigureVisual();
        Object.WorldPosition = Vector2.Zero;
        _picture = Image.Object.WorldRect;
        OnLateUpdate();
        CreateAnimationSequence().Loops(-1).Real().For(this);
        Object.Scale = Vector2.Zero;
        Object.ScaleTo(1, 0.25f).Ease(Ease.OutBack).Real().For(this);
    }

    public void Hide()
    {
        Tween.Kill(this);
        Target = null;
        Lit = [];
        Object.Active = false;
    }

    /// <param name="degrees">Counter-clockwise from the right.</param>
    protected static Vector2 Direction(float degrees) => new(float.CosPi(degrees / 180), float.SinPi(degrees / 180));

    protected abstract void ConfigureVisual();

    /// <summary>One round of its loop.</summary>
    protected abstract Sequence CreateAnimationSequence();

    protected override void OnLateUpdate()
    {
        Figure.Active = Target is { ActiveInTree: true };
        if (Figure.Active)
            Object.WorldPosition = RestPosition;
    }

    private SceneObject Build() => new("Pointer")
    {
        Lift = new Lift(Layer.Tutorial, TutorialOrder.Pointer, Clickable: false),
        Components = { this },
        Children = { Figure.With(new SceneObject("Picture") { Components = { Image } }) },
    };
}
