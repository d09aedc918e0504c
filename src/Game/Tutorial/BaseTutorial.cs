// Base class of all tutorials, which run their actions one by one.
using System.Collections;
using Orvel.App.Models;
using Orvel.Services.Ads;
using Orvel.Ui;

namespace Orvel.Tutorial;

public abstract class BaseTutorial : OrvelBehaviour, ITutorial
{
    /// <summary>Puts a tutorial's text just above the play button.</summary>
    protected static readonly Vector2 DefaultDescriptionOffset = new(0, 350);

    private readonly List<BaseTutorialPointer> _pointers = [];
    private readonly HashSet<SceneObject> _activityObjects = [];
    private readonly Dictionary<SceneObject, SceneObject> _props = [];
    private Routine? _routine;

    public TutorialType TutorialType { get; init; }

    /// <summary>Moves the close button to the top left, away from a target at the top right.</summary>
    public bool IsCloseAtLeft { get; init; }

    /// <summary>State of the latest run; null before the first one.</summary>
    public TutorialContext TutorialContext { get; private set; } = null!;

    public bool IsPlayedInSession { get; set; }
    public bool IsRewardedRequested { get; private set; }
    public bool IsCompleted { get; private set; }
    public int CurrentBuildStep { get; private set; }

    /// <summary>True if the tutorial can't finish, because its screen is gone or its routine has failed.</summary>
    internal bool IsAbandoned => IsScreenGone || _routine is { IsRunning: false };

    /// <summary>True while a menu covers the screen on which the tutorial runs.</summary>
    internal bool IsCovered => ServiceManager.TryGet(out IMenuService? menus) && !CanPlayIn(menus.CurrentMenu);

    internal IReadOnlyList<BaseTutorialPointer> Pointers => _pointers;

    /// <summary>Objects that stay highlighted and clickable during the whole tutorial, whatever else a step highlights.</summary>
    protected virtual IReadOnlyList<SceneObject> AlwaysHighlighted => [];

    protected virtual bool IsScreenGone => !IsActive;

    protected TutorialController Service => TutorialContext.Service;

    protected bool IsRunning => TutorialContext is { IsCancelled: false };

    /// <summary>Removes everything the tutorial has shown; override it to undo other changes to the game, and call the base method.</summary>
    public virtual void StopTutorial()
    {
        if (!IsRunning)
            return;
        Unsubscribe<RewardedVideoRequestedEvent>(OnRewardedVideoRequested);
        _routine?.Stop();
        _routine = null;
        ClearPointer();
        ClearAllHighlights();
        CloseActivityObjects();
        HideDescription();
        TutorialContext.CloseDialogue();
        TutorialContext.IsCancelled = true;
    }

    #region Highlights

    /// <summary>Draws an object above the tutorial's dark overlay, and lets players tap it if <paramref name="clickable"/>.</summary>
    public void ApplyHighlight(SceneObject root, bool clickable = true, int sortingOrder = TutorialOrder.Highlight)
    {
        if (IsRunning)
            Service.Highlights.Apply(root, new Lift(Layer.Tutorial, sortingOrder, clickable));
    }

    public void ApplyHighlight(IEnumerable<SceneObject> roots, bool clickable = true, int sortingOrder = TutorialOrder.Highlight)
    {
        foreach (SceneObject root in roots)
            ApplyHighlight(root, clickable, sortingOrder);
    }

    /// <summary>Highlights a dark control, with a bright plate behind it so that it stands out.</summary>
    public void Spotlight(SceneObject control)
    {
        ApplyHighlight(control, sortingOrder: TutorialOrder.Focus);
        ShowProp(control, Plate.Build(control), TutorialOrder.Plate);
    }

    /// <summary>Shows a preview, such as of another board, in front of a highlighted object until its highlight is removed.</summary>
    public void ShowPreview(SceneObject preview, SceneObject over) => ShowProp(over, preview.With(new FollowCenter(over)), TutorialOrder.Preview);

    public void ClearHighlight(SceneObject root)
    {
        if (IsRunning)
            Service.Highlights.Clear(root);
        RemoveProp(root);
    }

    public void ClearAllHighlights()
    {
        if (IsRunning)
            Service.Highlights.ClearAll();
        foreach (SceneObject root in _props.Keys.ToArray())
            RemoveProp(root);
    }

    /// <summary>Shows or hides an object; shown ones are hidden again when the tutorial stops.</summary>
    public void SetActive(SceneObject target, bool isActive)
    {
        target.Active = isActive;
        if (isActive)
            _activityObjects.Add(target);
        else
            _activityObjects.Remove(target);
    }

    public void CloseActivityObjects()
    {
        foreach (SceneObject target in _activityObjects.ToArray())
            SetActive(target, false);
    }

    #endregion

    #region Pointers

    public void ShowPointer(SceneObject target, PointerArgs? args) => ShowPointers([target], args);

    /// <summary>Replaces the current pointers with one for each target.</summary>
    public void ShowPointers(IReadOnlyCollection<SceneObject> targets, PointerArgs? args)
    {
        if (args is null or { PointerType: TutorialPointerType.None } || targets.Count == 0)
            return;
        ClearPointer();
        foreach (SceneObject target in targets)
            AddPointer(target, args);
    }

    /// <summary>Adds a pointer without removing the current ones.</summary>
    public BaseTutorialPointer? AddPointer(SceneObject target, PointerArgs? args)
    {
        if (!IsRunning || args == null || Service.AcquirePointer(args.PointerType) is not { } pointer)
            return null;
        pointer.ReadableObjects = [.. AlwaysHighlighted, .. _props.Keys];
        pointer.Show(target, args);
        _pointers.Add(pointer);
        return pointer;
    }

    public void ReleasePointer(BaseTutorialPointer? pointer)
    {
        if (pointer != null && _pointers.Remove(pointer))
            Service.ReleasePointer(pointer);
    }

    public void ClearPointer()
    {
        while (_pointers.Count > 0)
            ReleasePointer(_pointers[^1]);
    }

    #endregion

    #region Texts

    /// <summary>Shows the host character with a text, normally above the play button.</summary>
    public void SetDescription(string text) => SetDescriptionWithPosition(text, ScreenAnchorPreset.LowerCenter, DefaultDescriptionOffset);

    /// <summary>Shows the host character with a text near the given position, where he covers the fewest highlights.</summary>
    public void SetDescriptionWithPosition(string text, ScreenAnchorPreset preset, Vector2 offset)
    {
        if (IsRunning)
            Service.Description.Show(this, text, preset, offset);
    }

    public void HideDescription()
    {
        if (IsRunning)
            Service.HideDescription();
    }

    /// <summary>Shows a dialogue with the host character, whose last text stays until the dialogue is closed.</summary>
    public DialogueController ShowDialogue(
        IReadOnlyList<DialogueEntry> entries,
        DialoguePlacement bubblePlacement, DialoguePlacement avatarPlacement = default, int? avatarIndex = null)
    {
        DialogueController dialogue = TutorialContext.OpenDialogue();
        dialogue.PlaySequence(entries, bubblePlacement, avatarPlacement, avatarIndex);
        return dialogue;
    }

    #endregion

    internal void StartTutorial(TutorialContext context)
    {
        TutorialContext = context;
        IsRewardedRequested = false;
        IsCompleted = false;
        CurrentBuildStep = 0;
        Subscribe<RewardedVideoRequestedEvent>(OnRewardedVideoRequested);
        ApplyHighlight(AlwaysHighlighted);
        // Run the routine on the tutorial service, because this object's routines stop when its screen closes.
        Routine routine = Service.StartRoutine(TutorialRoutine(context));
        if (context.IsCancelled)
            routine.Stop();
        else
            _routine = routine;
    }

    /// <summary>Returns the tutorial's actions one by one, each requested after the previous one has finished.</summary>
    protected abstract IEnumerable<ITutorialAction> Build();

    protected virtual bool CanPlayIn(MenuType menu) => Object.FindAbove<BaseMenu>() is not { } own || own.MenuType == menu;

    protected override void OnActivated()
    {
        if (ServiceManager.TryGet(out TutorialController? service))
            service.RegisterTutorial(this);
    }

    protected override void OnDeactivated()
    {
        if (ServiceManager.TryGet(out TutorialController? service))
            service.UnregisterTutorial(this);
    }

    private IEnumerator TutorialRoutine(TutorialContext context)
    {
        foreach (ITutorialAction action in Build())
        {
            if (context.IsCancelled)
                yield break;
            CurrentBuildStep++;
            yield return action.Run(context);
        }
        if (context.IsCancelled)
            yield break;
        IsCompleted = true;
        new TutorialCompletedEvent(this).Raise();
    }

    private void OnRewardedVideoRequested(RewardedVideoRequestedEvent request) => IsRewardedRequested = true;

    private void ShowProp(SceneObject owner, SceneObject prop, int order)
    {
        RemoveProp(owner);
        _props[owner] = TutorialContext.UIRoot.Add(prop);
        ApplyHighlight(prop, clickable: false, order);
        prop.Alpha = 0;
        prop.FadeTo(1, 0.25f).Real();
    }

    private void RemoveProp(SceneObject owner)
    {
        if (!_props.Remove(owner, out SceneObject? prop))
            return;
        Service.Highlights.Clear(prop);
        Tween.Kill(prop);
        prop.FadeTo(0, 0.15f).Real().Done(prop.Destroy);
    }
}
