// The main screen of Crash, where the player cashes out before the craft explodes.
using Orvel.Play.Popups;
using Orvel.Ui;

namespace Orvel.Games.Nerve.Crash;

public sealed class CrashMainMenu(FlightMachine machine, CrashSigns signs) : FlightMenu<FlightMachine>(machine, "cr")
{
    // After a cash-out, time to watch the craft fly away before the result popup opens.
    private const float WinSeconds = 0.9f;

    private long _lastInsurancePlayCount, _lastRewardedPlayCount;

    // Prevents a second free-flight offer after the player has closed the first.
    private bool _wasFreeFlightOffered;

    public override bool Play(bool isRewarded)
    {
        if (isRewarded || IsGameRunning || _wasFreeFlightOffered || !IsOfferDue(Model.FreeFlight, ref _lastRewardedPlayCount))
            return base.Play(isRewarded);
        _wasFreeFlightOffered = true;
        MenuManager.Navigate(MenuType.KestivaFreePlay, new CrashFreePlayMenu.Args(Model.FreeFlight.BetAmount, () => base.Play(false)));
        return false;
    }

    protected override void OnAfterShow(object? param)
    {
        _lastInsurancePlayCount = _lastRewardedPlayCount = Account.TotalPlayCount;
        base.OnAfterShow(param);
    }

    protected override bool ShowCharacterSelection() =>
        TryToNavigate(MenuType.CharacterSelection, new CharacterSelectionMenu.Args(CharacterManager!.Characters));

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        Machine.Setup((KestivaCharacter)CharacterManager!.ActiveCharacter!, Model.VisualPhases);
        // Accept negative values of this remote setting, too: they hide the meteors, like 0.
        Machine.World.Meteors.Object.Active = RemoteConfigManager.GetConfig(RemoteConfigKeys.KestivaBackground, 0, static _ => { }) > 0;
        signs.AnimateMultiplierRange(CurrentModel, isShown: BoardOptionCount > 1);
    }

    protected override void UpdateGameState(bool isRunning)
    {
        signs.ShowRunning(isRunning);
        base.UpdateGameState(isRunning);
    }

    protected override async Task PlayRoundAsync()
    {
        _wasFreeFlightOffered = false;
        float insurance = IsOfferDue(Model.Insurance, ref _lastInsurancePlayCount) ? await OfferInsuranceAsync() : 0;
        signs.ShowInsurance(insurance);
        await Machine.IgniteAsync(CurrentModel.StartMultiplier, RoundToken);
        Machine.Fly(DrawFlight(insurance));
        FlightEnd end = await FollowFlightAsync();
        signs.ShowEnd(end, Math.Min(Machine.Config.TargetMultiplier, Machine.Config.EndMultiplier));
        Machine.StopFlight(end.IsWin);
        if (end.IsWin)
            await Frame.Delay(WinSeconds, RoundToken);
        Finish(end);
        // Let the debris fall before the scene is reset.
        if (!end.IsWin)
            await Frame.Delay(Math.Max(Machine.Config.FlyAwayDuration, Machine.Config.CompletionDelay), RoundToken);
        // Show a still picture of this flight's end until the player collects the result.
        KeepInSight(Machine.World.Object);
        KeepInSight(Machine.Object);
        signs.Clear();
        Machine.CompleteFlight();
    }

    protected override void OnBrokenOff()
    {
        base.OnBrokenOff();
        signs.Clear();
    }

    protected override ResultMenuArgs CreateResultMenuArgs(List<ProductItem> rewards, float multiplier, bool isWin)
    {
        ResultMenuArgs args = base.CreateResultMenuArgs(rewards, multiplier, isWin);
        if (isWin)
            return args;
        Func<SceneObject> lostIcon = CrashResultMenuIcon.Lost[CurrentCharacterData!.Id];
        return new(args.RewardArgs, multiplier, onRejected: null, isWin: false, OnResultMenuClosed, lostIcon);
    }

    private static bool IsOfferDue(BasePlayCountRelatedModel offer, ref long lastPlayCount)
    {
        if (offer.PlayCountInterval < 0 || Account.TotalPlayCount - lastPlayCount < offer.PlayCountInterval)
            return false;
        lastPlayCount = Account.TotalPlayCount;
        return true;
    }

    private async Task<float> OfferInsuranceAsync()
    {
        float offered = Model.Insurance.InsuranceMultiplier;
        float? answer = null;
        MenuManager.Navigate(MenuType.KestivaInsurance, new CrashFlightInsuranceMenu.Args(offered, () => answer = 0, () => answer = offered));
        // Wait until other popups are closed too, so that the flight doesn't start under them.
        await Frame.Until(() => answer != null && MenuManager.Service.CurrentMenu == MenuType.Main, RoundToken);
        return answer!.Value;
    }
}
