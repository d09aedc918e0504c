// Adds the boosters to Plinko: popups, buttons and a layer on the board.
using Orvel.App.Models;
using Orvel.Meta.Boosters;
using Orvel.Play;
using Orvel.Services.Ads;
using Orvel.Ui;

namespace Orvel.Games.Plinko;

internal static class PlinkoBoosters
{
    /// <summary>
    /// Every booster is registered twice, as a popup and as a timed offer. Both calls, and the menu
    /// class's own MenuType, must name the same type, or the offer would open another popup or
    /// none.
    /// </summary>
    public static void Register()
    {
        // The lambda puts off building the popup and its picture until the template is used, so
        // registering creates no scene objects.
        MenuTemplates.Add(MenuType.Shield, static () => BoosterPopup.Build(
            new ShieldMenu(), "SHIELD.TITLE", AdPlaces.shield, BoosterArt.ShieldColor, BoosterScenes.Shield()));
        // The type argument names the settings that time the offer, and the function reads the
        // player's last use. It must be the same entry that the popup's LastUsageTimeDataKey
        // names.
        TimedOffers.Add<ShieldModel>(AutoLBReason.Shield, MenuType.Shield, static player => player.LastShieldUsageTime);

        MenuTemplates.Add(MenuType.MultiplyGate, static () => BoosterPopup.Build(
            new MultiplyGateMenu(), "MULTIPLY_GATE.TITLE", AdPlaces.multiply_gates_rewarded, BoosterArt.GateColor, BoosterScenes.Gate()));
        TimedOffers.Add<MultiplyGateModel>(AutoLBReason.MultiplyGate, MenuType.MultiplyGate, static player => player.LastMultiplyGateUsageTime);

        MenuTemplates.Add(MenuType.Jackpot, static () => BoosterPopup.Build(
            new JackpotMenu(), "PLINKO.JACKPOT.TITLE", AdPlaces.jackpot_rewarded, BoosterArt.JackpotColor, BoosterScenes.Jackpot()));
        // JackpotModel is also a ShieldModel, so writing ShieldModel here would compile and time
        // the jackpot by the shield's settings.
        TimedOffers.Add<JackpotModel>(AutoLBReason.Jackpot, MenuType.Jackpot, static player => player.LastJackpotUsageTime);

        MenuTemplates.Add(MenuType.FreeBalls, static () => BoosterPopup.Build(
            new FreeBallsMenu(), "FREE_BALLS.TITLE", AdPlaces.free_balls_rewarded, BoosterArt.FreeBallsColor, BoosterScenes.FreeBalls()));
        // Free balls depend on this offer more than the others do, since no button opens their
        // popup.
        TimedOffers.Add<FreeBallsModel>(AutoLBReason.FreeBalls, MenuType.FreeBalls, static player => player.LastFreeBallsUsageTime);
    }

    /// <summary>
    /// Only three buttons, because the free balls' popup opens by itself. Each call builds new
    /// ones, whose pictures and colours match those used for the booster elsewhere.
    /// </summary>
    public static SceneObject[] BuildButtons() =>
    [
        BoosterButton.Build(new ShieldButton(), "Plinko/shield", BoosterArt.ShieldColor),
        BoosterButton.Build(new MultiplyGateButton(), "Plinko/gate", BoosterArt.GateColor),
        BoosterButton.Build(new JackpotButton(), "crown", BoosterArt.JackpotColor),
    ];

    /// <summary>The boosters' layer on the board, above the pegs and chips.</summary>
    public static SceneObject BuildLayer() => new SceneObject("Boosters").With(
        new SceneObject("Gates") { Components = { new MultiplyGateController() } },
        new SceneObject("Jackpot") { Components = { new JackpotController() } },
        ShieldController.Build(),
        FreeBallsEffects.Build());
}
