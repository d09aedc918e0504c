// Everything that covers the game during a tutorial, such as the dark overlay and the pointers.
using System.Collections;
using Orvel.Ui;
using Orvel.Ui.Pooling;

namespace Orvel.Tutorial;

/// <summary>The sorting order of a tutorial's objects within <see cref="Layer.Tutorial"/>, from back to front.</summary>
public static class TutorialOrder
{
    public const int Dim = -10;
    public const int Plate = -5;
    public const int Highlight = 0;
    public const int Focus = 1;
    public const int Preview = 5;
    public const int Description = 10;
    public const int Pointer = 20;
    public const int Dialogue = 30;
    public const int Close = 40;
}

public sealed partial class TutorialController
{
    private const float FadeSeconds = 0.25f;
    private const int InitialPoolSize = 3;
    private const int MaxPoolSize = 10;

    // The overlay's colour, slightly transparent so that the game stays faintly visible.
    private static readonly Color s_dark = Look.Scrim.WithAlpha(0xE0);

    private readonly Shade _dim = new() { Color = s_dark.WithAlpha(0) };
    private readonly Dictionary<TutorialPointerType, ObjectPool<BaseTutorialPointer>> _pointers = [];
    private readonly SceneObject _overlay;
    private ObjectPool<DialogueController>? _dialogues;
    private TutorialDescription? _description;

    // The tutorial whose overlay is on screen, even while it fades out.
    private BaseTutorial? _shown;

    private TutorialController()
    {
        BackgroundClickRelay.Clicked += OnBackgroundClicked;
        _clickAssist = new ClickAssist(this);
        var dim = new SceneObject("TutorialDim")
        {
            Active = false,
            Lift = new Lift(Layer.Tutorial, TutorialOrder.Dim),
            Components = { _dim, BackgroundClickRelay },
        };
        CloseButton = Make.IconButton("close", Look.Violet, OnCloseButtonClicked).Named("CloseTutorial");
        CloseButton.Active = false;
        CloseButton.Lift = new Lift(Layer.Tutorial, TutorialOrder.Close);
        UIRoot = MenuFrame.Column(CloseButton);
        _overlay = new SceneObject("Overlay").Stretch().With(dim.Stretch(), UIRoot);
    }

    /// <summary>The parent of all objects that a tutorial adds to the screen.</summary>
    public SceneObject UIRoot { get; }

    /// <summary>Receives every tap that no highlighted object handles.</summary>
    public TutorialBackgroundClickRelay BackgroundClickRelay { get; } = new();

    internal SceneObject CloseButton { get; }
    internal Highlights Highlights { get; } = new();

    // Created only when needed: most players have completed their tutorials.
    internal TutorialDescription Description => _description ??= UIRoot.Add(TutorialDescription.Build()).Require<TutorialDescription>();

    public static SceneObject Build()
    {
        var controller = new TutorialController();
        return new SceneObject("Tutorials")
        {
            Components = { controller, controller._clickAssist, controller._clickAssist.TouchGuard },
            Children = { controller._overlay },
        }.Stretch();
    }

    /// <param name="value">The overlay's opacity, from 0 to 255.</param>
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

    /// <summary>Takes a pointer from the pool, or returns null for <see cref="TutorialPointerType.None"/>.</summary>
    public BaseTutorialPointer? AcquirePointer(TutorialPointerType type)
    {
        if (!_pointers.ContainsKey(type) && BaseTutorialPointer.TemplateOf(type) is { } template)
            _pointers[type] = new ObjectPool<BaseTutorialPointer>(template, UIRoot, InitialPoolSize, MaxPoolSize);
        return _pointers.GetValueOrDefault(type)?.GetObject(concrete: false);
    }

    public void ReleasePointer(BaseTutorialPointer pointer) => pointer.Hide();

    public DialogueController AcquireDialogue()
    {
        _dialogues ??= new ObjectPool<DialogueController>(DialogueController.Build, UIRoot, 1, MaxPoolSize);
        DialogueController dialogue = _dialogues.GetObject()!;
        dialogue.Reset();
        return dialogue;
    }

    public void ReleaseDialogue(DialogueController dialogue)
    {
        dialogue.Reset();
        dialogue.Object.Active = false;
    }

    internal void HideDescription() => _description?.Hide();

    protected override void OnStart() => StartRoutine(PreloadHost());

    // Preloads one picture per frame, so that the host character's first appearance doesn't drop frames.
    private IEnumerator PreloadHost()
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
            DrawAttentionToCloseButton();
    }

    // Shakes the close button, for players who tap elsewhere because they want to leave the tutorial.
    private void DrawAttentionToCloseButton()
    {
        Tween.Kill(CloseButton, complete: true);
        CloseButton.PunchScale(0.3f, 0.4f).Real();
    }

    private void OpenOverlay(BaseTutorial tutorial, TutorialSettings settings, bool canClose)
    {
        _shown = tutorial;
        // Place the close button over the header's menu button, so that the rest of the header stays visible.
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
        // After a tutorial, remove highlights only once the overlay has faded, or objects would flash dark.
        if (CurrentTutorial != null || _shown == null)
            Highlights.DropCleared();
    }

    // While a popup covers the tutorial, hide the overlay and leave Escape to the popup.
    private void SetCovered(bool isCovered)
    {
        _overlay.Alpha = isCovered ? 0 : 1;
        _overlay.BlocksInput = !isCovered;
        Highlights.IsSuspended = isCovered;
        if (isCovered || CurrentTutorial == null)
            BackKey.Remove(OnCloseButtonClicked);
        else
            BackKey.Add(OnCloseButtonClicked);
    }
}

public sealed class TutorialBackgroundClickRelay : Component, IClickHandler
{
    public event Action? Clicked;

    void IClickHandler.OnClicked(Pointer pointer) => Guard.Raise(Clicked, "handling a tap on the tutorial's overlay");
}
