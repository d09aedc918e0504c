// The common popup on the kinds of boosters that Plinko doesn't have.
using Orvel.Meta.Boosters;
using Orvel.Services.Ads;
using Orvel.Ui;

namespace Orvel.Game.Tests.Meta;

public sealed class BoosterPopupTests() : RestartableGame(OrvelApp.Plinko)
{
    [Theory]
    [InlineData(7, 0, "D")]
    [InlineData(1, 2, "B")]
    [InlineData(null, 2, "C")]
    [InlineData(null, -1, "A")]
    public void ThePopupShowsOneCharacterAndLeavesWithANo(int? asked, int configured, string shown)
    {
        Start(1);
        SceneObject[] characters = [new("A"), new("B"), new("C"), new("D")];
        MenuTemplates.Add(MenuType.Freeze, () => BoosterPopup.Build(new Menu(characters), "SHIELD.TITLE", AdPlaces.freeze_rewarded, SKColors.Teal, characters));
        GameConfigs.Instance.Character = configured;
        MenuManager.Navigate(MenuType.Freeze, asked is { } index ? new CharacterBoosterMenu.Args(index) : null);
        Run.Step(0.5);
        Assert.Equal(shown, Assert.Single(characters, static one => one.ActiveInTree).Name);
        Run.Tap("Freeze/Reject");
        Run.Step(0.5);
        Assert.Equal(MenuType.Main, CurrentMenu);
    }

    private sealed class Menu(SceneObject[] characters) : CharacterBoosterMenu(characters)
    {
        public override MenuType MenuType => MenuType.Freeze;
        protected override string DescriptionKey => "";
    }
}
