// Base class of the pointers that draw the player's attention to a control.
namespace Orvel.Tutorial;

public abstract class BaseTutorialPointer : Component
{
    protected const float MoveDistance = 16;
    protected const float TapDownDuration = 0.15f;
    protected const float ReleaseDuration = 0.25f;

    private Rect _picture;

    /// <summary>The object that the pointer points at, or null while the pointer is hidden.</summary>
    public SceneObject? Target { get; private set; }

    /// <summary>Objects besides the target whose texts the pointer must not cover.</summary>
    public IReadOnlyList<SceneObject> ReadableObjects { get; set; } = [];

    /// <summary>The area that the pointer covers at rest, in scene coordinates.</summary>
    public virtual Rect Area => _picture with { X = _picture.X + Object.WorldPosition.X, Y = _picture.Y + Object.WorldPosition.Y };

    protected PointerArgs Args { get; private set; } = new();

    /// <summary>The animated part, whose upper end points at the target.</summary>
    protected SceneObject Figure { get; } = new("Figure");

    protected Image Image { get; } = new();

    protected Vector2 TargetCenter => Target!.WorldRect.Center;
    protected float TargetRadius => Math.Max(Target!.WorldRect.Width, Target.WorldRect.Height) / 2;

    /// <summary>The position to which the pointer returns after each movement, in scene coordinates.</summary>
    protected virtual Vector2 RestPosition => TargetCenter + Math.Max(0, TargetRadius + Args.RadiusOffset) * Direction(90 - Args.Angle) + Args.Offset;

    /// <summary>Direction in which the pointer points: from its rest position to the target's centre.</summary>
    protected Vector2 Towards
    {
        get
        {
            Vector2 distance = TargetCenter - RestPosition;
            return distance.Length() > 0.01f ? Vector2.Normalize(distance) : -Vector2.UnitY;
        }
    }

    /// <summary>Returns the function that builds a type of pointer, or null for <see cref="TutorialPointerType.None"/>.</summary>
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
        ReadableObjects = [];
        Object.Active = false;
    }

    /// <param name="degrees">Counter-clockwise from the right.</param>
    protected static Vector2 Direction(float degrees) => new(float.CosPi(degrees / 180), float.SinPi(degrees / 180));

    protected abstract void ConfigureVisual();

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
