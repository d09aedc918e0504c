// The player's choice of a character counts only once it's confirmed.
using Orvel.Play;
using Orvel.Play.Popups;
using Orvel.Ui;
using Orvel.Ui.Widgets;

namespace Orvel.Game.Tests.Play;

/// <summary>
/// Opens the character popup from its button and checks that tapping a character only marks it,
/// while Confirm stores it in Account. The constructor starts the game and adds a button with four
/// characters, numbered 0 to 3; the tests then tap by name and compare the mark in the popup with
/// the stored index.
/// </summary>
public sealed class CharacterSelectionTests : RestartableGame
{
    public CharacterSelectionTests() : base(OrvelApp.Dice)
    {
        Start();
        IEnumerable<BaseCharacterData> all = Enumerable.Range(0, 4).Select(static id => new BaseCharacterData(id) { ButtonIcon = Picture.Named("crown") });
        var characters = new CharacterManager([.. all]);
        Scene.Root.Add(CharacterSelectionButton.Build(characters));
    }

    private static SceneObject Popup => MenuManager.Service.GetMenu(MenuType.CharacterSelection)!.Object;
    /// <summary>
    /// Gives -1 while no character is marked, as for a newcomer.
    /// </summary>
    private static int Marked => Popup.FindAll<CharacterSelectionItem>().ToList().FindIndex(static item => item.IsSelected);
    private static bool CanConfirm => Popup.Child("Confirm")!.Require<Button>().Interactable;

    [Fact]
    public void ANewcomerIsShownEachCharacterAndToldWhereToChooseLater()
    {
        Tap("Character");
        Assert.Equal((-1, false), (Marked, CanConfirm));
        // The hand must visit the items in list order, with up to 8 seconds for each. The scale
        // above 0.9 counts it only when it is nearly at full size.
        foreach (CharacterSelectionItem item in Popup.FindAll<CharacterSelectionItem>().ToList())
            Run.StepUntil(() => Popup.Child("Hand") is { Active: true, Scale.X: > 0.9f } hand && item.Object.Contains(hand.WorldPosition), 8);
        Tap("Character2");
        // Choosing makes the hand needless, so it disappears at once.
        Assert.Equal((2, true, false), (Marked, CanConfirm, Popup.Child("Hand")!.Active));
        Run.PressKey("Escape");
        Run.Step(1);
        // Leaving by Escape discards the mark; a tooltip appears instead.
        Assert.False(Account.IsCharacterSelected);
        Assert.Contains(Scene.FindAll<Tooltip>(), static tooltip => tooltip.Object.ActiveInTree);
    }

    [Fact]
    public void AConfirmedChoiceStaysUntilAnotherIsConfirmed()
    {
        Tap("Character", "Character3", "Confirm");
        Assert.Equal((MenuType.Main, 3), (CurrentMenu, Account.SelectedCharacterIndex));
        // Marks 1 without confirming it. Opening the popup again must show 3, the confirmed one,
        // and not the mark left behind.
        Tap("Character", "Character1");
        Run.PressKey("Escape");
        Run.Step(1);
        Tap("Character");
        Assert.Equal((3, 3, true), (Account.SelectedCharacterIndex, Marked, CanConfirm));
    }

    private void Tap(params string[] names)
    {
        foreach (string name in names)
        {
            Run.Tap(name);
            // Gives a popup time to open or close before the next name is looked up.
            Run.Step(0.6);
        }
    }
}
