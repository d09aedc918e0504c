// The base of every tutorial: a component of a screen that yields its actions one by one, and whose stop takes back all that it showed.
using System.Collections;
using Orvel.App.Models;
using Orvel.Services.Ads;
using Orvel.Ui;

namespace Orvel.Tutorial;

public abstract class BaseTutorial : OrvelBehaviour, ITutorial
{
    /// <summary>Where the host stands unless he would cover something: over the control panel, above the play button.</summary>
    protected static readonly Vector2 DefaultDescriptionOffset = new(0, 350);

    private readonly List<BaseTutorialPointer> _pointers = [];
    private readonly HashSet<SceneObject> _activityObjects = [];
    private readonly Dictionary<SceneObject, SceneObject> _props = [];
    private Routine? _routine;

    public TutorialType TutorialType { get; init; }

    /// <summary>For one that points at the upper right corner, where the cross stands otherwise.</summary>
    public bool IsCloseAtLeft { get; init; }

    /// <summary>Of the latest run.</summary>
    public TutorialContext TutorialContext { get; private set; } = null!;

    public bool IsPlayedInSession { get; set; }
    public bool IsRewardedRequested { get; private set; }
    public bool IsCompleted { get; private set; }
    public int CurrentBuildStep { get; private set; }

    /// <summary>It can't come to its end any more: its screen has gone, or its routine has failed.</summary>
    internal bool IsAbandoned => HasLostItsScreen || _routine is { IsRunning: false };

    /// <summary>A menu in which it doesn't play is on top.</summary>
    internal bool IsCovered => ServiceManager.TryGet(out IMenuService? menus) && !PlaysIn(menus.CurrentMenu);

    internal IReadOnlyList<BaseTutorialPointer> Pointers => _pointers;

    /// <summary>Lit and open from the first step to the last, whatever else a step lights.</summary>
    protected virtual IReadOnlyList<SceneObject> AlwaysOpen => [];

    protected virtual bool HasLostItsScreen => !IsActive;

    protected TutorialController Service => TutorialContext.Service;

    protected bool IsRunning => TutorialContext is { IsCancelled: false };

    /// <summary>Takes back all that the run showed. A tutorial that changes its game undoes that here, and calls the base.</summary>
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

    #region Light

    /// <summary>Lifts an object above the dark. One that isn't clickable is only seen.</summary>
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

    /// <summary>Lifts a control that is dark itself, such as a selector in its well, and puts a lit plate behind it.</summary>
    public void Spotlight(SceneObject control)
    {
        ApplyHighlight(control, sortingOrder: TutorialOrder.Focus);
        ShowProp(control, Plate.Build(control), TutorialOrder.Plate);
    }

    /// <summary>Shows a picture of what is taught over something lit, for as long as that is lit.</summary>
    public void ShowPreview(SceneObject preview, SceneObject over) => ShowProp(over, preview.With(new Hovering(over)), TutorialOrder.Preview);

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

    /// <summary>What is switched on this way is switched off again by the stop.</summary>
    public void SetActive(SceneObject one, bool isActive)
    {
        one.Active = isActive;
        if (isActive)
            _activityObjects.Add(one);
        else
            _activityObjects.Remove(one);
    }

    public void CloseActivityObjects()
    {
        foreach (SceneObject one in _activityObjects.ToArray())
            SetActive(one, false);
    }

    #endregion

    #region Pointers

    public void ShowPointer(SceneObject target, PointerArgs? args) => ShowPointers([target], args);

    /// <summary>One pointer at each target, in the place of those before. Without a kind or a target those stay.</summary>
    public void ShowPointers(IReadOnlyCollection<SceneObject> targets, PointerArgs? args)
    {
        if (args is null or { PointerType: TutorialPointerType.None } || targets.Count == 0)
            return;
        ClearPointer();
        foreach (SceneObject target in targets)
            AddPointer(target, args);
    }

    /// <summary>One more pointer beside those that are shown.</summary>
    public BaseTutorialPointer? AddPointer(SceneObject target, PointerArgs? args)
    {
        if (!IsRunning || args == null || Service.AcquirePointer(args.PointerType) is not { } pointer)
            return null;
        pointer.Lit = [.. AlwaysOpen, .. _props.Keys];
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

    #region Words

    /// <summary>The host says a text, from where he covers nothing that is lit.</summary>
    public void SetDescription(string text) => SetDescriptionWithPosition(text, ScreenAnchorPreset.LowerCenter, DefaultDescriptionOffset);

    /// <summary>The place is a wish: he takes the nearest one that is free.</summary>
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

    /// <summary>Its last entry stays until an action closes it or the tutorial stops.</summary>
    public DialogueController ShowDialogue(IReadOnlyList<DialogueEntry> entries, DialoguePlacement bubblePlacement, DialoguePlacement avatarPlacement = default, int? avatarIndex = null)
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
        ApplyHighlight(AlwaysOpen);
        // On the service, so that it can outlive its screen.
        Routine routine = Service.StartRoutine(TutorialRoutine(context));
        if (context.IsCancelled)
            routine.Stop();
        else
            _routine = routine;
    }

    /// <summary>The actions of one run. What stands between two of them happens when the first has ended.</summary>
    protected abstract IEnumerable<ITutorialAction> Build();

    protected virtual bool PlaysIn(MenuType menu) => Object.FindAbove<BaseMenu>() is not { } own || own.MenuType == menu;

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
