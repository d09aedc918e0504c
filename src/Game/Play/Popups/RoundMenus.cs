// Registers the popups that all games have; a game can then register its own version of any of them.
using Orvel.Services.Ads;
using Orvel.Ui;
using Orvel.Ui.Selection;

namespace Orvel.Play.Popups;

public static class RoundMenus
{
    public static void Register()
    {
        MenuTemplates.Add(MenuType.RewardCollect, RewardCollect.Build);
        MenuTemplates.Add(MenuType.Result, ResultMenu.Build);
        MenuTemplates.Add(MenuType.LevelUp, LevelUp.Build);
        MenuTemplates.Add(MenuType.Finish, static () => FinishMenu.Build(AdPlaces.duvarad_adir_respawn));
        MenuTemplates.Add(MenuType.KestivaInsurance, CrashFlightInsuranceMenu.Build);
        MenuTemplates.Add(MenuType.KestivaFreePlay, CrashFreePlayMenu.Build);
        MenuTemplates.Add(MenuType.CharacterSelection, CharacterSelectionMenu.Build);
        ScreenButtons.Add(Offer.FreeGems, FreeGemsButton.Build);
        ScreenButtons.Add(Offer.FreePlay, RewardedPlayButton.Build);
    }
}
