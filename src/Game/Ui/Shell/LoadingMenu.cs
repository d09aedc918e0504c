// Keeps the player from doing anything while something is awaited.
using System.Collections;
using Orvel.Ui.Kit;

namespace Orvel.Ui.Shell;

public sealed class LoadingMenu : BaseMenu
{
    /// <summary>Without these the overlay stays until someone closes it.</summary>
    public sealed record Args(float CloseAutomaticallySecond);

    public override MenuType MenuType => MenuType.Loading;

    public static SceneObject Build() => MenuFrame.Popup(new LoadingMenu(), Make.Box(Look.Toast, 360, 170, "Waiting").With(
        new SceneObject("Dots") { Size = new Vector2(240, 48), Components = { new WaitingDots { Color = Look.Bright } } }.At(0, -6)));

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
        ReturnPreviousMenu();
    }
}
