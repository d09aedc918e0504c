/*
 * Provides gallery pages that put Plinko's boosters into states worth looking at. The offer pages
 * open a popup directly, while most board pages go through OnTheBoard, which waits for a ready
 * machine and then raises the same event as a granted reward, so the real controllers do the work.
 * Two pages instead write last usage times with Store and then raise MachineConfigChangedEvent.
 */
using Orvel.Ui;

namespace Orvel.Games.Plinko;

internal static class BoosterPages
{
    [GalleryPage("plinko-shield-offer")]
    public static void ShieldOffer() => MenuManager.Navigate(MenuType.Shield);

    [GalleryPage("plinko-gate-offer")]
    public static void GateOffer() => MenuManager.Navigate(MenuType.MultiplyGate);

    [GalleryPage("plinko-jackpot-offer")]
    public static void JackpotOffer() => MenuManager.Navigate(MenuType.Jackpot);

    [GalleryPage("plinko-free-balls-offer")]
    public static void FreeBallsOffer() => MenuManager.Navigate(MenuType.FreeBalls);

    [GalleryPage("plinko-shield")]
    public static void Shield() => OnTheBoard(static () => new ShieldEarnedEvent().Raise());

    [GalleryPage("plinko-gate")]
    public static void Gate() => OnTheBoard(static () => new MultiplyGateEarnedEvent().Raise());

    [GalleryPage("plinko-jackpot")]
    public static void Jackpot() => OnTheBoard(static () => new JackpotEarnedEvent().Raise());

    /// <summary>
    /// The count comes from the settings, as in FreeBallsMenu, so the page drops as many balls as a
    /// real grant.
    /// </summary>
    [GalleryPage("plinko-free-balls")]
    public static void FreeBalls() => OnTheBoard(static () => new FreeBallsEarnedEvent(GameConfigs.Instance.FreeBallsModel.BallCount).Raise());

    /// <summary>Shows the three boosters that last a while; the fourth, free balls, ends at once.</summary>
    [GalleryPage("plinko-boosters")]
    public static void All() => OnTheBoard(static () =>
    {
        Store(PlayerDataKeys.LastShieldUsageTime, Time.UtcMilliseconds);
        Store(PlayerDataKeys.LastMultiplyGateUsageTime, Time.UtcMilliseconds);
        Store(PlayerDataKeys.LastJackpotUsageTime, Time.UtcMilliseconds);
        // Raised after the three times are stored, so that listeners find them in place.
        new MachineConfigChangedEvent().Raise();
        Store(PlayerDataKeys.LastUnlockedRiskIndexByBoard, new List<int> { 2, 2, 2 });
        Store(PlayerDataKeys.LastUnlockedBoardIndex, 2);
    });

    [GalleryPage("plinko-booster-buttons")]
    public static void Buttons()
    {
        // One millisecond after the epoch is so long ago that any ordinary interval has passed.
        Store(PlayerDataKeys.LastShieldUsageTime, 1L);
        // A third of the interval has gone by: with 90,000 ms, the last use was 30,000 ms ago and
        // 60,000 ms remain. The page thus shows a waiting button between two whose wait is over.
        Store(PlayerDataKeys.LastMultiplyGateUsageTime, Time.UtcMilliseconds - GameConfigs.Instance.MultiplyGateModel.IntervalMs / 3);
        Store(PlayerDataKeys.LastJackpotUsageTime, 1L);
        new MachineConfigChangedEvent().Raise();
    }

    private static void Store(string key, object value) => new PlayerDataUpdateRequestEvent(key, value).Raise();

    private static void OnTheBoard(Action startBooster)
    {
        // The page needs a Plinko machine in the scene; without one, the wait below fails on null.
        BasePlinkoMachine machine = Scene.Find<BasePlinkoMachine>()!;
        StartAsync().Forget("a page of the gallery");

        async Task StartAsync()
        {
            // Waiting a frame first keeps the booster from starting inside the page's own call,
            // even if the machine is ready already.
            await Frame.Delay(1, machine.Lifetime);
            await Frame.Until(() => machine.IsReadyToUse, machine.Lifetime);
            startBooster();
        }
    }
}
