// Takes the place of the main menu for an app whose game isn't there.
using Orvel.Ui.Kit;

namespace Orvel.Ui.Shell;

public sealed class EmptyMain : BaseMenu
{
    private GemAmount _balance = null!;

    public override MenuType MenuType => MenuType.Main;

    public static SceneObject Build()
    {
        var menu = new EmptyMain { IsRoot = true };
        return MenuFrame.Screen(menu, Make.Backdrop(),
            Make.Balance(0).Out(out menu._balance).Top(36, -330),
            Make.IconButton("menu", Look.Violet, () => MenuManager.Navigate(MenuType.Settings)).Top(40, 470).Named("Settings"));
    }

    protected override void OnBeforeShow(object? param)
    {
        base.OnBeforeShow(param);
        _balance.Amount = Account.SoftCurrencyBalance;
    }
}
