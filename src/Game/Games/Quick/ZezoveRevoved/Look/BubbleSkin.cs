// A bubble's look, which wobbles after a failed tap and bursts after a successful one.
namespace Orvel.Games.Quick.ZezoveRevoved;

/// <summary>
/// Shows one bubble as a glass picture with its multiplier, and replaces it with a painted splash
/// when it pops. Build puts the parts together, Appear resets them for a new bubble and Show sets
/// the text and the colour, which the splash also uses. The animator then calls Shape or PosePop
/// with the share of the state that has passed, while OnUpdate advances the age and the press that
/// Shape reads. A pop leaves the body hidden, so Appear must run before the skin is used again.
/// </summary>
public sealed class BubbleSkin : Component
{
    private const string IdleState = "Bubble_Idle", PopState = "Bubble_Pop", WobbleState = "Bubble_Wobble";

    /// <summary>Share of the pop animation, from its start, in which the bubble still swells.</summary>
    private const float SwellShare = 0.16f;

    private const float Radius = Bubble.Diameter / 2, AppearSeconds = 0.3f;
    private const int Drops = 12;

    private readonly PoseAnimator _animator;
    private readonly SceneObject _body = new("Body"), _splash;
    private readonly Image _glass = new();
    private Label _multiplierText = null!;
    private Color _color;
    private float _age, _offset, _press, _burst;

    private BubbleSkin()
    {
        // The farthest drops reach 1.1 + 0.99 = 2.09 radii and have shrunk to nothing there, so
        // 2.2 leaves room. Raise it if drops are to fly farther.
        _splash = new SceneObject("Splash") { Active = false, Components = { new Painter(PaintSplash) { MaxOverflow = 2.2f * Radius } } };
        // The wobble's sine makes three and a half swings, and its squared factor brings them to
        // zero at the end, so the idle state takes over without a jump.
        _animator = new PoseAnimator
        {
            States =
            [
                new(IdleState, 1, _ => Shape(0)) { Loops = true },
                new(WobbleState, 0.7f, t => Shape(0.26f * MathF.Sin(7 * MathF.PI * t) * (1 - t) * (1 - t))) { Next = static () => IdleState },
                new(PopState, 0.42f, PosePop) { Events = [(1, () => PopEnded?.Invoke())] },
            ],
        };
    }

    /// <summary>Called when the pop animation has ended, to remove the bubble.</summary>
    public Action? PopEnded { get; set; }

    public bool IsPressed { get; set; }

    public static SceneObject Build()
    {
        var skin = new BubbleSkin();
        var fx = new GrowingBubbleFx();
        skin._body.With(
            new SceneObject("Glass") { Size = new Vector2(Bubble.Diameter), Components = { skin._glass } },
            ReefArt.Number().Out(out skin._multiplierText),
            fx.Above);
        return new SceneObject("Skin") { Components = { skin, skin._animator, fx } }.With(fx.Behind, skin._body, skin._splash);
    }

    public void Appear()
    {
        _age = 0;
        // Shifts the idle sway and turns the ring of drops, so that bubbles neither move in step
        // nor burst alike.
        _offset = Rng.Range(0, MathF.Tau);
        _press = 0;
        _body.Active = true;
        _splash.Active = false;
        _animator.Play(IdleState);
    }

    public void Show(BubbleKind kind)
    {
        _color = kind.Color;
        _glass.Picture = ReefArt.Glass(kind.Color);
        ReefArt.Write(_multiplierText, kind.Name, kind.Color);
    }

    public void Wobble() => _animator.Play(WobbleState);

    public void Pop() => _animator.Play(PopState);

    protected override void OnUpdate()
    {
        _age += Time.Delta;
        // Covers half of the remaining way per frame at 60 frames a second; the cap stops a long
        // frame from overshooting.
        _press = float.Lerp(_press, IsPressed ? 1 : 0, Math.Min(1, 30 * Time.Delta));
    }

    // Positive values make the bubble wider and flatter, negative ones narrower and taller.
    private void Shape(float squash)
    {
        squash += 0.025f * MathF.Sin(2.6f * _age + _offset) + 0.05f * _press;
        // Starts at a quarter of the easing, so the bubble is fully grown after 0.75 * 0.3 = 0.225
        // seconds.
        float size = Ease.OutBack.At(Math.Min(1, 0.25f + _age / AppearSeconds)) - 0.06f * _press;
        _body.Scale = size * new Vector2(1 + squash, 1 - squash);
    }

    private void PosePop(float t)
    {
        _body.Active = t < SwellShare;
        _splash.Active = !_body.Active;
        _body.Scale = new Vector2(1 + 0.22f * Math.Min(1, t / SwellShare));
        // Negative while the bubble swells, which does no harm because the splash is hidden until
        // this reaches zero.
        _burst = (t - SwellShare) / (1 - SwellShare);
        _splash.Invalidate();
    }

    // Paints the burst: a flash, arcs of torn skin, and drops that fly ahead of them.
    private void PaintSplash(SKCanvas canvas, float width, float height)
    {
        float left = 1 - _burst;
        // Fast at first, then slowing: halfway through the burst the drops have flown 1 - 0.125 =
        // 0.875 of their way.
        float flown = 1 - left * left * left;
        float ring = Radius * (1.15f + 0.4f * flown);
        canvas.Disc(0, 0, ring, SKColors.White.Fade(0.7f * MathF.Pow(left, 6)));
        for (int i = 0; i < Drops; i++)
        {
            float degrees = 360f * i / Drops + 57 * _offset;
            float distance = Radius * (1.1f + (0.55f + 0.22f * (i % 3)) * flown);
            float size = (15 - 3 * (i % 3)) * MathF.Sqrt(left);
            (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(degrees));
            // Each arc shrinks towards its middle, 15 degrees past its drop and so halfway to the
            // next one.
            canvas.Arc(
                new SKRect(-ring, -ring, ring, ring), degrees + 15 - 13 * left * left, 26 * left * left,
                _color.Mix(SKColors.White, 0.55f), 15 * left * left + 0.1f);
            canvas.Disc(distance * cos, distance * sin, size, _color);
            canvas.Disc(distance * cos - 0.3f * size, distance * sin - 0.3f * size, 0.35f * size, SKColors.White);
        }
    }
}
