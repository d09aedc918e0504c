// What lies over the game while a tutorial runs: the dark, the host, the pointers and the way out.
using System.Collections;
using Orvel.Ui;
using Orvel.Ui.Pooling;

namespace Orvel.Tutorial;

/// <summary>What is drawn over what, within <see cref="Layer.Tutorial"/>.</summary>
public static class TutorialOrder
{
    public const int Dim = -10, Plate = -5, Highlight = 0, Focus = 1, Preview = 5, Description = 10, Pointer = 20, Dialogue = 30, Close = 40;
}

public sealed partial class TutorialController
{
    private const float FadeSeconds = 0.25f;
    private const int FirstInPool = 3, MostInPool = 10;

    // The world stays in sight as a shadow of itself, also at the darkest.
    private static readonly Color s_dark = Look.Scrim.WithAlpha(0xE0);

    private readonly Shade _dim = new() { Color = s_dark.WithAlpha(0) };
    private readonly Dictionary<TutorialPointerType, ObjectPool<BaseTutorialPointer>> _pointers = [];
    private readonly SceneObject _overlay;
    private ObjectPool<DialogueController>? _dialogues;
    private TutorialDescription? _description;

    // It outlasts the running one by the time that the dark takes to leave.
    private BaseTutorial? _shown;

    private TutorialController()
    {
        BackgroundClickRelay.Clicked += OnBackgroundClicked;
        _clickAssist = new ClickAssist(this);
        var dim = new SceneObject("TutorialDim") { Active = false, Lift = new Lift(Layer.Tutorial, TutorialOrder.Dim), Components = { _dim, BackgroundClickRelay } };
        CloseButton = Make.IconButton("close", Look.Violet, OnCloseButtonClicked).Named("CloseTutorial");
        (CloseButton.Active, CloseButton.Lift) = (false, new Lift(Layer.Tutorial, TutorialOrder.Close));
        UIRoot = MenuFrame.Column(CloseButton);
        _overlay = new SceneObject("Overlay").Stretch().With(dim.Stretch(), UIRoot);
    }

    /// <summary>The column in which all stands that a tutorial adds to the screen.</summary>
    public SceneObject UIRoot { get; }

    /// <summary>Takes every tap that nothing lit takes.</summary>
    public TutorialBackgroundClickRelay BackgroundClickRelay { get; } = new();

    internal SceneObject CloseButton { get; }
    internal Highlights Highlights { get; } = new();

    // Most players have been taught: the host is built for those who meet him.
    internal TutorialDescription Description => _description ??= UIRoot.Add(TutorialDescription.Build()).Require<TutorialDescription>();

    public static SceneObject Build()
    {
        var controller = new TutorialController();
        return new SceneObject("Tutorials") { Components = { controller, controller._clickAssist, controller._clickAssist.TouchGuard }, Children = { controller._overlay } }.Stretch();
    }

    /// <param name="value">How dark it gets, from 0 to 255.</param>
    public void BackgroundFadeIn(int value = 180, float duration = FadeSeconds, bool immediate = false)
    {
        Tween.Kill(_dim);
        _dim.Object.Active = true;
        Tween fade = _dim.ColorTo(s_dark.WithAlpha((byte)(s_dark.Alpha * Math.Clamp(value, 0, 255) / 255)), duration).Ease(Ease.OutCubic).Real();
        if (immediate)
            fade.Complete();
    }

    public void BackgroundFadeOut(float duration = FadeSeconds, bool immediate = false)
    {
        Tween.Kill(_dim);
        Tween fade = _dim.ColorTo(s_dark.WithAlpha(0), duration).Ease(Ease.InCubic).Real().Done(() => _dim.Object.Active = false);
        if (immediate)
            fade.Complete();
    }

    /// <summary>A pointer to be shown at something; null for <see cref="TutorialPointerType.None"/>.</summary>
    public BaseTutorialPointer? AcquirePointer(TutorialPointerType type)
    {
        if (!_pointers.ContainsKey(type) && BaseTutorialPointer.TemplateOf(type) is { } template)
            _pointers[type] = new ObjectPool<BaseTutorialPointer>(template, UIRoot, FirstInPool, MostInPool);
        return _pointers.GetValueOrDefault(type)?.GetObject(concrete: false);
    }

    public void ReleasePointer(BaseTutorialPointer pointer) => pointer.Hide();

    public DialogueController AcquireDialogue()
    {
        DialogueController dialogue = (_dialogues ??= new ObjectPool<DialogueController>(DialogueController.Build, UIRoot, 1, MostInPool)).GetObject()!;
        dialogue.Reset();
        return dialogue;
    }

    public void ReleaseDialogue(DialogueController dialogue)
    {
        dialogue.Reset();
        dialogue.Object.Active = false;
    }

    internal void HideDescription() => _description?.Hide();

    protected override void OnStart() => StartRoutine(GetReady());

    // Bit by bit, for a player who is still to be taught: all at once it would hold up the frame in which the host comes in.
    private IEnumerator GetReady()
    {
        yield return Wait.Until(() => _tutorials.Count > 0 && GameManager.Instance.IsDataLoaded);
        if (_tutorials.Keys.All(TutorialUtils.IsCompleted))
            yield break;
        foreach (string name in TutorialHost.Pictures.Append("Tutorial/hand").Append("Tutorial/bubble-tail"))
        {
            yield return null;
            Picture.Named(name);
        }
        yield return null;
        _ = Description;
        yield return null;
        ReleasePointer(AcquirePointer(TutorialPointerType.Hand)!);
    }

    private void OnBackgroundClicked()
    {
        if (CurrentTutorial?.TutorialContext.CurrentDialogue is { CanTap: true } dialogue)
            dialogue.SkipTypingOrAdvance();
        else if (CurrentTutorial is { Pointers.Count: > 0 })
            ShowTheWayOut();
    }

    // Who taps beside what the hand points at may want to get on with his game.
    private void ShowTheWayOut()
    {
        Tween.Kill(CloseButton, complete: true);
        CloseButton.PunchScale(0.3f, 0.4f).Real();
    }

    private void OpenOverlay(BaseTutorial tutorial, TutorialSettings settings, bool canClose)
    {
        _shown = tutorial;
        // It takes the place of the folding menu, so that it covers nothing else of the header.
        CloseButton.Pin(tutorial.IsCloseAtLeft ? 0 : 1, 1, tutorial.IsCloseAtLeft ? 68 : -68, -76).Active = canClose;
        if (settings.UseFadeBg)
            BackgroundFadeIn(settings.FadeBgValue);
        SetCovered(tutorial.IsCovered);
    }

    private void CloseOverlay()
    {
        CloseButton.Active = false;
        BackKey.Remove(OnCloseButtonClicked);
        Highlights.ClearAll();
        HideDescription();
        BackgroundFadeOut();
    }

    private void UpdateOverlay()
    {
        if (_shown == null)
            return;
        if (CurrentTutorial == null && !_dim.Object.Active)
            _shown = null;
        bool isCovered = _shown is { IsCovered: true };
        if (isCovered == _overlay.BlocksInput)
            SetCovered(isCovered);
        // What was lit stays so while the dark leaves, or it would flash dark first.
        if (CurrentTutorial != null || _shown == null)
            Highlights.DropCleared();
    }

    // A popup that opens over the lesson has the screen and Escape for itself; the lesson goes on when it has closed.
    private void SetCovered(bool isCovered)
    {
        _overlay.Alpha = isCovered ? 0 : 1;
        _overlay.BlocksInput = !isCovered;
        Highlights.IsLowered = isCovered;
        if (isCovered || CurrentTutorial == null)
            BackKey.Remove(OnCloseButtonClicked);
        else
            BackKey.Add(OnCloseButtonClicked);
    }
}

/// <summary>Reports the taps on the dark.</summary>
public sealed class TutorialBackgroundClickRelay : Component, IClickHandler
{
    public event Action? Clicked;

    void IClickHandler.OnClicked(Pointer pointer) => Guard.Raise(Clicked, "a tap on the tutorial");
}
