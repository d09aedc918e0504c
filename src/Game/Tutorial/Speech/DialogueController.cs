// A dialogue of several texts in the host character's speech bubble, which the player taps through.
namespace Orvel.Tutorial;

public sealed class DialogueController : Component
{
    public const int NoAvatar = -1;

    private const float CharsPerSecond = 40;
    private const float Margin = 16;
    private const int LongTextThreshold = 90;

    private static readonly Vector2 s_standardSize = new(520, 220);
    private static readonly Vector2 s_longSize = new(640, 340);

    private SpeechBubble _bubble = null!;
    private TutorialHost _host = null!;
    private DialoguePlacement _bubblePlacement;
    private DialoguePlacement _avatarPlacement;
    private IReadOnlyList<DialogueEntry>? _entries;
    private int _index;
    private int _sequenceAvatarIndex;

    /// <summary>Raised when the player taps after the last text.</summary>
    public event Action? SequenceCompleted;

    /// <summary>The side of the screen on which the speech bubble is shown.</summary>
    public DialogueBubbleSide CurrentSide { get; private set; }

    public DialogueBubbleType CurrentType { get; private set; }

    /// <summary>True if a tap after the last text closes the dialogue; otherwise, the tutorial closes it.</summary>
    public bool ClosesOnTap { get; set; }

    /// <summary>True if a tap would complete the text, show the next one or close the dialogue.</summary>
    public bool CanTap => _bubble.IsTyping || _index + 1 < _entries!.Count || ClosesOnTap;

    public static SceneObject Build()
    {
        var dialogue = new DialogueController();
        SceneObject bubble = SpeechBubble.Build().Out(out dialogue._bubble).With(new Button { Clicked = dialogue.OnTapped });
        return new SceneObject("Dialogue") { Lift = new Lift(Layer.Tutorial, TutorialOrder.Dialogue), Components = { dialogue } }.Stretch()
            .With(TutorialHost.Build(dialogue._bubble).Out(out dialogue._host), bubble);
    }

    /// <param name="avatarIndex">A pose of the host character, from <see cref="TutorialHost"/>. Null hides him.</param>
    public void PlaySequence(
        IReadOnlyList<DialogueEntry> entries,
        DialoguePlacement bubblePlacement = default, DialoguePlacement avatarPlacement = default, int? avatarIndex = null)
    {
        _entries = entries;
        _index = -1;
        _bubblePlacement = bubblePlacement;
        _avatarPlacement = avatarPlacement;
        _sequenceAvatarIndex = avatarIndex ?? NoAvatar;
        NextEntry();
    }

    /// <summary>Completes a text that is still being typed out; otherwise, shows the next text.</summary>
    public void SkipTypingOrAdvance()
    {
        if (_bubble.IsTyping)
            _bubble.Complete();
        else if (_entries != null)
            NextEntry();
    }

    /// <summary>Clears and hides the dialogue, so that another tutorial can reuse it.</summary>
    public void Reset()
    {
        _entries = null;
        SequenceCompleted = null;
        ClosesOnTap = false;
        _host.Object.Active = false;
        _bubble.Object.Active = false;
    }

    protected override void OnLateUpdate() => Place();

    private void OnTapped()
    {
        if (CanTap)
            SkipTypingOrAdvance();
    }

    private void NextEntry()
    {
        if (++_index >= _entries!.Count)
        {
            SequenceCompleted?.Invoke();
            return;
        }
        DialogueEntry entry = _entries[_index];
        ShowAvatar(entry.AvatarIndex < 0 ? _sequenceAvatarIndex : entry.AvatarIndex);
        bool isLong = entry.Text.Length > LongTextThreshold;
        CurrentType = isLong ? DialogueBubbleType.Long : DialogueBubbleType.Standard;
        _bubble.Object.Active = true;
        _bubble.Object.Size = isLong ? s_longSize : s_standardSize;
        _bubble.Say(entry.Text, CharsPerSecond);
        Place();
    }

    private void ShowAvatar(int index)
    {
        SceneObject host = _host.Object;
        bool wasVisible = host.Active;
        host.Active = index is TutorialHost.PointingRight or TutorialHost.PointingDown;
        _host.Aim = index == TutorialHost.PointingDown ? -58 : 0;
        if (!wasVisible)
            host.PopFrom(0.5f, 0.25f).Real();
    }

    private void Place()
    {
        Rect screen = Object.WorldRect;
        Vector2 size = _bubble.Object.Size;
        Vector2 center = _bubblePlacement.CenterIn(screen, size) ?? ScreenAnchorPreset.MiddleLeft.CenterIn(screen, size, default);
        Vector2 bubble = KeepInWindow(center, size);
        _bubble.Object.WorldPosition = bubble;
        CurrentSide = ((bubble.X - screen.X) / screen.Width) switch
        {
            < 1 / 3f => DialogueBubbleSide.Left,
            > 2 / 3f => DialogueBubbleSide.Right,
            _ => DialogueBubbleSide.Mid,
        };
        float tail = 0.3f * ((int)CurrentSide - 1);
        _bubble.SetTail(new Vector2(0.5f + tail, 0));
        Vector2 below = bubble + new Vector2(tail * size.X, -(size.Y + TutorialHost.Size.Y) / 2 - 50);
        _host.Object.WorldPosition = KeepInWindow(_avatarPlacement.CenterIn(screen, TutorialHost.Size) ?? below, TutorialHost.Size);
    }

    private static Vector2 KeepInWindow(Vector2 center, Vector2 size)
    {
        Vector2 reach = (Scene.Root.Size - size) / 2 - new Vector2(Margin);
        return Vector2.Clamp(center, -reach, reach);
    }
}
