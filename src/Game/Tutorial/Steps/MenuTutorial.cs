// Leads the player from a game into another menu, and there through the steps that this menu offers.
using Orvel.App.Models;
using Orvel.Ui;

namespace Orvel.Tutorial;

public sealed class MenuTutorial : BaseTutorial
{
    private bool _hasArrived;

    public required MenuType TargetMenu { get; init; }

    /// <summary>Points at the control that opens the menu.</summary>
    public TutorialClickStep ClickStep { get; init; } = new();

    // On its way it outlives the game's screen; behind it, it ends with the menu.
    protected override bool HasLostItsScreen => _hasArrived ? Menus.GetMenu(TargetMenu) is not { IsShowing: true } : !IsActive && !Menus.IsNavigating && Menus.CurrentMenu != TargetMenu;

    private static IMenuService Menus => MenuManager.Service;

    protected override bool PlaysIn(MenuType menu) => menu == TargetMenu || !_hasArrived && base.PlaysIn(menu);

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

/// <summary>The steps that a menu offers to a <see cref="MenuTutorial"/> while it is open.</summary>
public sealed class TutorialStepSequence : Component
{
    public required TutorialType TutorialType { get; init; }
    public required IReadOnlyList<ITutorialAction> Steps { get; init; }

    // A player who finds the way by himself is taught too.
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
