// Components for a popup's title and its close button.
namespace Orvel.Ui.Widgets;

/// <summary>Changes the title on a popup's ribbon.</summary>
public sealed class HeaderLocalizedEvent(Label label) : Component
{
    public void SetTitle(LocalizedString title) => label.Text = title.ToString();
}

/// <summary>Sets the title of the popup's ribbon, which is on the same object or one of its descendants.</summary>
public sealed class HeaderTitleSetter(LocalizedString title) : Component
{
    protected override void OnCreated() => Object.Find<HeaderLocalizedEvent>()?.SetTitle(title);
}

/// <summary>Makes the button on the same object close the menu that contains it.</summary>
public sealed class PopupCloseButton : Component
{
    public void ReturnPreviousMenu() => MenuManager.ReturnPreviousMenu();

    protected override void OnCreated() => Object.Require<Button>().Clicked += ReturnPreviousMenu;
}
