// A bubble that rises, bounces off the sides, and reports when it's tapped or escapes.
namespace Orvel.Games.Quick.ZezoveRevoved;

public enum BubbleType { Normal = 0, Growing = 1 }

public enum BubbleState { Active = 0, Popped = 1, Escaped = 2, Paused = 3, Inactive = 4 }

/// <summary>Must be a child of the field's object, because the field's edges limit its movement.</summary>
public sealed class Bubble : OrvelBehaviour
{
    public const float Diameter = 196;

    private const float LifeTimeSeconds = 120, FadeSeconds = 0.5f, GrowthTweenDuration = 0.2f;

    /// <summary>Distance from the top at which a growing bubble sparkles faster: it will soon float away.</summary>
    private const float UrgentDistance = 220;

    private readonly Button _button = new();
    private readonly BubbleSkin _skin;
    private readonly GrowingBubbleFx _growingFx;
    private Action? _onPopCompleted;
    private Tween? _scaleTween;
    private float _lifeLeft;

    private Bubble(BubbleSkin skin, GrowingBubbleFx growingFx)
    {
        _skin = skin;
        _growingFx = growingFx;
        _button.Clicked = () => Clicked?.Invoke(this);
        _button.StateChanged = () => skin.IsPressed = _button.IsPressed;
        skin.PopEnded = CompletePopAnimation;
    }

    public event Action<Bubble>? Clicked, Escaped;

    /// <summary>The bubble's multiplier, size and colour, which change when it grows. Null while the bubble isn't in use.</summary>
    public BubbleKind? Kind { get; private set; }

    public BubbleType Type { get; private set; }
    public BubbleState State { get; private set; } = BubbleState.Inactive;
    public int StageIndex { get; private set; }
    public int GrowthClickCount { get; private set; }

    /// <summary>Canvas units per second.</summary>
    public Vector2 Velocity { get; set; }

    public float Radius => Diameter / 2 * Object.Scale.X;

    // A growing bubble, earned with a video, mustn't float away while a menu covers the game.
    private bool IsWaiting => Type == BubbleType.Growing && IsPlayerAway;

    public static SceneObject Build()
    {
        SceneObject skin = BubbleSkin.Build().Out(out BubbleSkin look).Out(out GrowingBubbleFx fx);
        var bubble = new Bubble(look, fx);
        return new SceneObject("Bubble")
        {
            Size = new Vector2(Diameter),
            HasOvalHitArea = true,
            Components = { bubble._button, bubble },
        }.With(skin);
    }

    public void Setup(BubbleKind kind, Vector2 position)
    {
        Type = kind.Model is GrowingBubbleModel ? BubbleType.Growing : BubbleType.Normal;
        Object.Position = position;
        _lifeLeft = LifeTimeSeconds;
        _skin.Appear();
        ApplyModel(kind, animateScale: false);
        if (Type == BubbleType.Growing)
            _growingFx.Play(kind.Color);
        SetInteractionEnabled(true);
        SetState(BubbleState.Active);
        Fade(Object.Parent!.Rect);
    }

    /// <summary>Gives a growing bubble the size and multiplier of this stage.</summary>
    public void ReSetup(BubbleKind stage, int stageIndex)
    {
        StageIndex = stageIndex;
        GrowthClickCount = 0;
        ApplyModel(stage, animateScale: true);
    }

    public void AddGrowthClick() => GrowthClickCount++;

    /// <summary>Pushes the bubble away from a neighbour, but never into a wall.</summary>
    public void Nudge(Vector2 offset)
    {
        if (IsWaiting)
            return;
        Vector2 position = Object.Position;
        float maxX = Math.Max(Math.Abs(position.X), Object.Parent!.Rect.Right - Radius);
        Object.Position = new Vector2(Math.Clamp(position.X + offset.X, -maxX, maxX), position.Y + offset.Y);
        if (Math.Abs(offset.X) > Math.Abs(offset.Y))
            Velocity = Velocity with { X = MathF.CopySign(Velocity.X, offset.X) };
    }

    public void SetState(BubbleState state)
    {
        State = state;
        if (state is BubbleState.Active or BubbleState.Paused)
            return;
        Velocity = Vector2.Zero;
        SetInteractionEnabled(false);
    }

    public void SetInteractionEnabled(bool isEnabled) => Object.BlocksInput = _button.Interactable = isEnabled;

    public void PopAndRelease(Action onReleased)
    {
        SetState(BubbleState.Popped);
        _growingFx.FadeOut();
        _onPopCompleted = onReleased;
        _skin.Pop();
    }

    public void PlayWobble() => _skin.Wobble();

    public void EscapeAndRelease()
    {
        SetState(BubbleState.Escaped);
        ReleaseToPool();
    }

    public void Clear()
    {
        Clicked = null;
        Escaped = null;
        _onPopCompleted = null;
        Kind = null;
        Type = BubbleType.Normal;
        StageIndex = 0;
        GrowthClickCount = 0;
        _scaleTween?.Kill();
        _growingFx.Stop();
        SetState(BubbleState.Inactive);
    }

    // Moves in every frame, because fixed time steps would make a large, slow bubble stutter.
    protected override void OnUpdate()
    {
        if (State != BubbleState.Active || IsWaiting)
            return;
        Rect field = Object.Parent!.Rect;
        _lifeLeft -= Time.Delta;
        Move(field);
        Fade(field);
        if (Object.Position.Y > field.Top - UrgentDistance)
            _growingFx.SetUrgent();
        if (_lifeLeft <= 0 || Object.Position.Y - Radius > field.Top)
            Escaped?.Invoke(this);
    }

    private void Move(Rect field)
    {
        Vector2 position = Object.Position;
        if (Math.Abs(position.X) + Radius > field.Right)
            Velocity = Velocity with { X = -MathF.CopySign(Velocity.X, position.X) };
        // Rise at full speed until visible, because a bubble that moves sideways could stay hidden for long.
        bool isEmerging = position.Y < field.Y + Radius / 2;
        Object.Position = position + Time.Delta * (isEmerging ? Velocity with { Y = Kind!.Model.MaxBubbleSpeed } : Velocity);
    }

    private void Fade(Rect field)
    {
        float y = Object.Position.Y;
        float visibleShare = Math.Min(field.Top - y, y - field.Y) / Radius + 1;
        Object.Alpha = Math.Clamp(Math.Min(visibleShare, _lifeLeft / FadeSeconds), 0, 1);
        // Each tap costs a bet, so a faint bubble ignores taps.
        Object.BlocksInput = _button.Interactable && Object.Alpha > 0.5f;
    }

    private void ApplyModel(BubbleKind kind, bool animateScale)
    {
        Kind = kind;
        _scaleTween?.Kill();
        if (animateScale)
            _scaleTween = Object.ScaleTo(kind.Scale, GrowthTweenDuration).Ease(Ease.InOutSine);
        else
            Object.Scale = new Vector2(kind.Scale);
        _skin.Show(kind);
        (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(Rng.Range(5f, 175f)));
        Velocity = new Vector2(cos, sin) * Rng.Range(kind.Model.MinBubbleSpeed, kind.Model.MaxBubbleSpeed);
    }

    private void CompletePopAnimation()
    {
        Action? onReleased = _onPopCompleted;
        ReleaseToPool();
        onReleased?.Invoke();
    }

    private void ReleaseToPool()
    {
        Clear();
        Object.Active = false;
    }
}
