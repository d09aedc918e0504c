// The host character's speech bubble, whose text is typed letter by letter.
namespace Orvel.Tutorial;

internal sealed class SpeechBubble : Component
{
    public const float Padding = 40;

    // The pause between two voice sounds while the text is typed.
    private const float BlipSeconds = 0.09f;

    private static readonly SurfaceLook s_look = new()
    {
        Top = new(0xFFFFFDF8),
        Bottom = new(0xFFFFFDF8),
        Radius = 48,
        Rim = new(0xFFF7B52C),
        RimWidth = 6,
        RimInset = -3,
        Shadow = 0.5f,
    };

    private readonly Label _text = new()
    {
        Size = 48,
        Weight = 700,
        Color = Look.Ink,
        Align = Align.Center,
        Wrap = true,
        AutoShrink = true,
        SmallestSize = 30,
    };

    private readonly SceneObject _tail = Make.Icon("Tutorial/bubble-tail", 72, 60);
    private Routine? _typing;
    private double _nextBlip;

    public bool IsTyping => _typing is { IsRunning: true };

    public static SceneObject Build()
    {
        var bubble = new SpeechBubble();
        // Let 12 of the tail's 60 units overlap the bubble, so that their borders join.
        bubble._tail.Pivot = new Vector2(0.5f, 0.8f);
        return Make.Box(s_look, 0, 0, "Bubble").With(bubble)
            .With(bubble._tail, new SceneObject("Words") { Components = { bubble._text } }.Stretch(Padding, Padding / 2, Padding, Padding / 2));
    }

    /// <summary>Returns the bubble's size for a text that wraps at this width.</summary>
    public Vector2 Measure(string text, float width)
    {
        _text.Text = text;
        Object.Size = new Vector2(width, 0);
        return _text.PreferredSize + new Vector2(2 * Padding + 4, 1.2f * Padding);
    }

    /// <param name="anchor">Where the tail joins the bubble: a point on its left, right or lower edge, 0 to 1.</param>
    public void SetTail(Vector2 anchor)
    {
        _tail.Anchor = anchor;
        _tail.Rotation = anchor.X switch { 0 => -90, 1 => 90, _ => 0 };
        _tail.Scale = new Vector2(anchor.X is 0 or (> 0.5f and < 1) ? -1 : 1, 1);
    }

    public void Say(string text, float charsPerSecond)
    {
        _typing?.Stop();
        _typing = StartRoutine(TextUtils.TextWithTypeRoutine(_text, text, charsPerSecond));
        Object.PopFrom(0.8f, 0.25f).Real();
    }

    public void Complete()
    {
        _typing?.Stop();
        TextUtils.ShowAllTextInstantly(_text, _text.Text);
    }

    protected override void OnUpdate()
    {
        if (!IsTyping || Time.Real < _nextBlip)
            return;
        _nextBlip = Time.Real + BlipSeconds;
        Sounds.Play(Sounds.Talk, Sounds.Step(_text.VisibleCharacters * 7 % 4));
    }
}
