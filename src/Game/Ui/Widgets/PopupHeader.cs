// Components for a popup's title and its close button.
namespace Orvel.Ui.Widgets;

/// <summary>Belongs to a popup's ribbon and changes its title; despite its name, it isn't an event.</summary>
public sealed class HeaderLocalizedEvent(Label label) : Component
{
    public void SetTitle(LocalizedString title) => label.Text = title.ToString();
}

/// <summary>Add it to a popup or its ribbon, to set the title on that ribbon.</summary>
public sealed class HeaderTitleSetter(LocalizedString title) : Component
{
    protected override void OnCreated() => Object.Find<HeaderLocalizedEvent>()?.SetTitle(title);
}

/// <summary>Makes the button on the same object close the menu on top.</summary>
public sealed class PopupCloseButton : Component
{
    public void ReturnPreviousMenu() => MenuManager.ReturnPreviousMenu();

    protected override void OnCreated() => Object.Require<Button>().Clicked += ReturnPreviousMenu;
}
