// Leads the player from a game to another menu, and then through that menu's steps.
using Orvel.App.Models;
using Orvel.Ui;

namespace Orvel.Tutorial;

public sealed class MenuTutorial : BaseTutorial
{
    private bool _hasArrived;

    public required MenuType TargetMenu { get; init; }

    public TutorialClickStep ClickStep { get; init; } = new();

    // The game's screen is hidden while the target menu opens, but the tutorial must go on.
    protected override bool IsScreenGone
    {
        get
        {
            if (_hasArrived)
                return Menus.GetMenu(TargetMenu) is not { IsShowing: true };
            return !IsActive && !Menus.IsNavigating && Menus.CurrentMenu != TargetMenu;
        }
    }

    private static IMenuService Menus => MenuManager.Service;

    protected override bool CanPlayIn(MenuType menu) => menu == TargetMenu || !_hasArrived && base.CanPlayIn(menu);

    protected override IEnumerable<ITutorialAction> Build()
    {
        _hasArrived = false;
        if (!Menus.IsNavigating && Menus.CurrentMenu != TargetMenu)
            yield return ClickStep;
        yield return new WaitForConditionAction(() => Menus.CurrentMenu == TargetMenu);
        _hasArrived = true;
        foreach (ITutorialAction step in Service.GetSteps(TutorialType))
            yield return step;
    }
}

/// <summary>Add this to a menu to give it its own tutorial steps, which run while the menu is open.</summary>
public sealed class TutorialStepSequence : Component
{
    public required TutorialType TutorialType { get; init; }
    public required IReadOnlyList<ITutorialAction> Steps { get; init; }

    // Start the menu's tutorial here, in case the player opened the menu without being led to it.
    protected override void OnActivated()
    {
        if (!ServiceManager.TryGet(out TutorialController? service))
            return;
        service.RegisterStepSequence(this);
        TutorialUtils.TryShowTutorial(service, TutorialType);
    }

    protected override void OnDeactivated()
    {
        if (ServiceManager.TryGet(out TutorialController? service))
            service.UnregisterStepSequence(this);
    }
}
