// An overlay that blocks input while something is loading.
using System.Collections;

namespace Orvel.Ui.Shell;

public sealed class LoadingMenu : BaseMenu
{
    /// <summary>Closes the overlay after this many seconds; without Args, it stays until code closes it.</summary>
    public sealed record Args(float CloseAutomaticallySecond);

    public override MenuType MenuType => MenuType.Loading;

    public static SceneObject Build() => MenuFrame.Popup(new LoadingMenu(), Make.Box(Look.PopupPanel, 520, 280, "Panel").With(
        WaitingDots.Build().At(0, 44),
        Make.Text(Text("LOADING.WAIT"), 48).At(0, -56)));

    public override void OnBackPressed()
    {
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        if (param is Args args)
            StartRoutine(CloseAfter(args.CloseAutomaticallySecond));
    }

    private IEnumerator CloseAfter(float seconds)
    {
        yield return Wait.Seconds(seconds);
        // Wait until this overlay is the top menu, so that no other menu is closed instead.
        yield return Wait.Until(() => MenuManager.Service is { IsNavigating: false, CurrentMenu: MenuType.Loading });
        ReturnPreviousMenu();
    }
}
