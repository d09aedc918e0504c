// A bubble with several things to say, one for each tap, and the host in full size beside it.
namespace Orvel.Tutorial;

public sealed class DialogueController : Component
{
    public const int NoAvatar = -1;

    private const float CharsPerSecond = 40, Margin = 16;
    private const int LongTextThreshold = 90;

    private static readonly Vector2 s_standard = new(520, 220), s_long = new(640, 340);

    private SpeechBubble _bubble = null!;
    private TutorialHost _host = null!;
    private DialoguePlacement _bubblePlacement, _avatarPlacement;
    private IReadOnlyList<DialogueEntry>? _entries;
    private int _index, _sequenceAvatarIndex;

    /// <summary>It was advanced past its last entry.</summary>
    public event Action? SequenceCompleted;

    /// <summary>Where the tail is: towards the side of the screen on which the bubble stands.</summary>
    public DialogueBubbleSide CurrentSide { get; private set; }

    public DialogueBubbleType CurrentType { get; private set; }

    /// <summary>The player can tap the last entry away. Otherwise it waits for a button, and stray taps do no harm.</summary>
    public bool ClosesOnTap { get; set; }

    /// <summary>It has something left for a tap to do.</summary>
    public bool CanTap => _bubble.IsTyping || _index + 1 < _entries!.Count || ClosesOnTap;

    public static SceneObject Build()
    {
        var dialogue = new DialogueController();
        SceneObject bubble = SpeechBubble.Build().Out(out dialogue._bubble).With(new Button { Clicked = dialogue.OnTapped });
        return new SceneObject("Dialogue") { Lift = new Lift(Layer.Tutorial, TutorialOrder.Dialogue), Components = { dialogue } }.Stretch()
            .With(TutorialHost.Build(dialogue._bubble).Out(out dialogue._host), bubble);
    }

    /// <param name="avatarIndex">A look of the <see cref="TutorialHost"/>; without one he isn't seen.</param>
    public void PlaySequence(IReadOnlyList<DialogueEntry> entries, DialoguePlacement bubblePlacement = default, DialoguePlacement avatarPlacement = default, int? avatarIndex = null)
    {
        _entries = entries;
        _index = -1;
        _bubblePlacement = bubblePlacement;
        _avatarPlacement = avatarPlacement;
        _sequenceAvatarIndex = avatarIndex ?? NoAvatar;
        NextEntry();
    }

    /// <summary>Shows the whole text first, and then the next.</summary>
    public void SkipTypingOrAdvance()
    {
        if (_bubble.IsTyping)
            _bubble.Complete();
        else if (_entries != null)
            NextEntry();
    }

    /// <summary>Says nothing and tells nobody any more.</summary>
    public void Reset()
    {
        _entries = null;
        SequenceCompleted = null;
        ClosesOnTap = false;
        _bubble.Object.Active = _host.Object.Active = false;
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
        CurrentType = entry.Text.Length > LongTextThreshold ? DialogueBubbleType.Long : DialogueBubbleType.Standard;
        (_bubble.Object.Active, _bubble.Object.Size) = (true, CurrentType == DialogueBubbleType.Long ? s_long : s_standard);
        _bubble.Say(entry.Text, CharsPerSecond);
        Place();
    }

    private void ShowAvatar(int index)
    {
        SceneObject host = _host.Object;
        bool wasSeen = host.Active;
        host.Active = index is TutorialHost.PointingRight or TutorialHost.PointingDown;
        _host.Aim = index == TutorialHost.PointingDown ? -58 : 0;
        if (wasSeen)
            return;
        host.PopFrom(0.5f, 0.25f).Real();
    }

    private void Place()
    {
        Rect screen = Object.WorldRect;
        Vector2 size = _bubble.Object.Size;
        Vector2 bubble = _bubble.Object.WorldPosition = Inside(_bubblePlacement.CenterIn(screen, size) ?? ScreenAnchorPreset.MiddleLeft.CenterIn(screen, size, default), size);
        CurrentSide = ((bubble.X - screen.X) / screen.Width) switch { < 1 / 3f => DialogueBubbleSide.Left, > 2 / 3f => DialogueBubbleSide.Right, _ => DialogueBubbleSide.Mid };
        float tail = 0.3f * ((int)CurrentSide - 1);
        _bubble.SetTail(new Vector2(0.5f + tail, 0));
        Vector2 below = bubble + new Vector2(tail * size.X, -(size.Y + TutorialHost.Size.Y) / 2 - 50);
        _host.Object.WorldPosition = Inside(_avatarPlacement.CenterIn(screen, TutorialHost.Size) ?? below, TutorialHost.Size);
    }

    // No window is too narrow to show all of it.
    private static Vector2 Inside(Vector2 center, Vector2 size)
    {
        Vector2 reach = (Scene.Root.Size - size) / 2 - new Vector2(Margin);
        return Vector2.Clamp(center, -reach, reach);
    }
}
