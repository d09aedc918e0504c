// A popup's title and its way out.
namespace Orvel.Ui.Widgets;

/// <summary>Stands on every ribbon, for popups whose title changes.</summary>
public sealed class HeaderLocalizedEvent(Label label) : Component
{
    public void SetTitle(LocalizedString title) => label.Text = title.ToString();
}

/// <summary>Gives the ribbon on or below its object a title.</summary>
public sealed class HeaderTitleSetter(LocalizedString title) : Component
{
    protected override void OnCreated() => Object.Find<HeaderLocalizedEvent>()?.SetTitle(title);
}

/// <summary>The button on its object closes the menu on top.</summary>
public sealed class PopupCloseButton : Component
{
    public void ReturnPreviousMenu() => MenuManager.ReturnPreviousMenu();

    protected override void OnCreated() => Object.Require<Button>().Clicked += ReturnPreviousMenu;
}
