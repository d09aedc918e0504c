// The button beside the board that shows the player's character and opens the character selection.
using Orvel.Play.Popups;
using Orvel.Ui;
using Orvel.Ui.Widgets;

namespace Orvel.Play;

/// <summary>
/// Opens the character selection on a click, and shows the icon of the manager's active character.
/// `Build` creates the button and connects its click and its icon to this component. While active,
/// the component follows `CharacterChangeEvent` to update the icon and `MenuChangedEvent` to decide
/// on the tooltip.
/// </summary>
public sealed class CharacterSelectionButton(CharacterManager characterManager, Image characterImage) : OrvelBehaviour
{
    private const float TooltipSeconds = 4;

    public static SceneObject Build(CharacterManager characterManager)
    {
        SceneObject button = SideButton.Build("player", Look.Violet).Named("Character");
        // Relies on `SideButton` supplying a child named "Icon" with an `Image`, whose picture
        // `Show` replaces.
        var selection = new CharacterSelectionButton(characterManager, button.Child("Icon")!.Require<Image>());
        button.Require<Button>().Clicked += selection.OnChangeCharacterButtonClick;
        return button.With(selection);
    }

    public void OnChangeCharacterButtonClick() =>
        MenuManager.Navigate(MenuType.CharacterSelection, new CharacterSelectionMenu.Args(characterManager.Characters));

    protected override void OnActivated()
    {
        ListenWhileActive<CharacterChangeEvent>(changed => Show(changed.BaseCharacterData));
        ListenWhileActive<MenuChangedEvent>(OnMenuChanged);
        // Catches up with a selection made while this button wasn't listening. Before the first
        // selection the index is -1, and reading `ActiveCharacterData` would throw.
        if (characterManager.CurrentCharacterIndex >= 0)
            Show(characterManager.ActiveCharacterData);
    }

    private void Show(BaseCharacterData character) => (characterImage.Override, characterImage.Color) = (character.ButtonIcon, SKColors.White);

    // If the player closes the selection without choosing, a tooltip shows where to find it again.
    private void OnMenuChanged(MenuChangedEvent change)
    {
        if (change.From == MenuType.CharacterSelection && !Account.IsCharacterSelected)
            TooltipManager.Instance.ShowTooltip(
                new(Text("DUVARAD_ADIR.CHARACTER_SELECTION_TOOLTIP"), Object, Tooltip.Placement.Bottom, TooltipSeconds));
    }
}
