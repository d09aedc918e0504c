// The main screen of Ice Fishing, where one button casts the line and catches the fish.
using Orvel.Ui.Effects;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Nerve.IceFishing;

public sealed class FishingMainMenu(FishingMachine machine, FishingSigns signs, RectStater machinePanel)
    : FlightMenu<FishingMachine>(machine, "if")
{
    private const int MaxGems = 10;
    private const float GemInterval = 0.1f, ThrowVolume = 0.35f, ReelVolume = 0.3f;

    protected override MenuType ClaimMenuType => MenuType.None;

    protected override void OnCreated()
    {
        base.OnCreated();
        // The loop starts at the bite and goes on after a catch until the crash point. Both stops
        // below are needed: breaking off a flight resets the machine without the event for the end
        // of reeling.
        Machine.OnCatchAvailable += static () => Sounds.Loop(Sounds.FishingRodReeling, volume: ReelVolume);
        Machine.OnForwardReelingEnded += StopReeling;
        Machine.OnFishingReset += StopReeling;
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        ListenWhileShown<FlyAwayEvent>(static _ => FeedbackManager.Provider.Feed(Feedback.FishingWaterSplash));
    }

    protected override void OnDeactivated()
    {
        StopReeling();
        base.OnDeactivated();
    }

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        Machine.UpdateConfig(Model.VisualPhases, SelectedRiskIndex);
        // Must follow UpdateConfig, which sets the fish's species from the selected risk; before
        // it, the signs would get the previous species.
        signs.Setup(Machine.Fish.Species);
    }

    protected override void UpdateGameState(bool isRunning)
    {
        if (isRunning != IsGameRunning)
        {
            machinePanel.SetState(isRunning ? 1 : 0);
            signs.ShowRunning(isRunning);
        }
        base.UpdateGameState(isRunning);
    }

    protected override async Task PlayRoundAsync()
    {
        FeedbackManager.Provider.Feed(Feedback.FishingThrowRod, volume: ThrowVolume);
        await Machine.StartFishingAsync(DrawFlight(), RoundToken);
        FlightEnd end = await FollowFlightAsync();
        if (end.IsWin)
            ShowCatch(end);
        // The cash-out has decided the win, so pay the player before the fisher lands the fish.
        Finish(end);
    }

    private static void StopReeling() => Sounds.Stop(Sounds.FishingRodReeling);

    /// <summary>
    /// Only for a cash-out: Catch marks the number as caught, and at the crash point the machine
    /// reads that mark to land the fish instead of snapping the line.
    /// </summary>
    private void ShowCatch(FlightEnd end)
    {
        Machine.Catch(end.Multiplier);
        WinShow.Play(WinShow.EffectFor(end.Multiplier), end.Reward, Machine.WinPlace, gems: 0);
        Vector2 start = ControlGroup.HoldText.Object.WorldPosition;
        // One gem per unit of reward, up to MaxGems: a reward of 3 sends 3 gems, one of 5000 sends
        // 10. Taking the minimum before the cast keeps a large long from overflowing the int.
        WinShow.FlyGemsAsync(start, (int)Math.Min(end.Reward, MaxGems), GemInterval).Forget("the gems of a catch");
    }
}
