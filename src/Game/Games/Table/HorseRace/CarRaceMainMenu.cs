// Despite its name, this is the screen of Horse Race.
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Services.Notifications;

namespace Orvel.Games.Table.HorseRace;

/// <summary>Raised when a race starts, before anything is shown.</summary>
public readonly record struct HorseRaceStartedEvent(HorseRace Race) : IEvent;

/// <summary>
/// A round goes through the states InBet, Start, Run and Result, and OpenBets leads back to InBet.
/// A horse's number is its index in Bets, BetButtons and HorseData.All alike, so these must keep
/// the same order. OpenBets replaces Race and Bets together, since the bets are made from that
/// race's odds.
/// </summary>
public sealed class CarRaceMainMenu(HorseRaceManager manager) : BaseMainMenu<HorseRaceModel, HorseRaceGameControlGroup, HorseRaceManager>
{
    // Delay before the win popup, which would cover the winner.
    private const float SecondsBeforePopup = 1;

    /// <summary>
    /// Also serves as the id by which MakeBet removes the warning.
    /// </summary>
    private const string BetWarningKey = "CAR_RACE.PLAY_BET_WARNING";

    public required IReadOnlyList<RaceBet> BetButtons { get; init; }
    public required WinnerPanel ResultPanel { get; init; }

    /// <summary>
    /// Null until OpenBets first runs.
    /// </summary>
    public HorseRace Race { get; private set; } = null!;
    public IReadOnlyList<BetsWithOption> Bets { get; private set; } = [];
    public MultiBetMenuStates CurrentState { get; private set; } = MultiBetMenuStates.None;

    public bool CanMakeBet => CurrentState == MultiBetMenuStates.InBet;
    public long TotalBet => Bets.Sum(static option => option.TotalBet);

    public override HorseRaceManager Machine => manager;

    protected override bool IsMultiBetGame => true;
    protected override bool IsGameFinishedOnMachineReady => false;

    public void MakeBet(int horseNumber)
    {
        if (!CanMakeBet)
            return;
        // Pay first: if the chip can't be paid for, no bet is placed.
        if (!SpendForChip())
            return;
        Bets[horseNumber].PlaceBet(CurrentBet);
        InGameNotification.RemoveNotificationByUniqeId(BetWarningKey);
        UpdateGameState(true);
        if (ControlGroup.Carousel.SelectedChip is { } chip)
            BetButtons[horseNumber].Chips.FlyIn(chip);
        UpdateBetButtons();
        Sounds.Play(TableSounds.Bet, 0.9f, 0.3f);
    }

    /// <summary>
    /// Warns if betting is open but no chip lies on any horse. The base class starts the round only
    /// if the play button is ready.
    /// </summary>
    public override bool Play(bool isRewarded)
    {
        if (CanMakeBet && TotalBet == 0)
            InGameNotification.AddWithLocalizationUnique(BetWarningKey);
        return ControlGroup.IsPlayButtonReady && base.Play(isRewarded);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        manager.OnRaceStateChanged += OnRaceStateChanged;
        manager.OnWinnerChanged += HighlightLeader;
    }

    protected override void OnAfterShow(object? param)
    {
        base.OnAfterShow(param);
        ListenWhileShown<TutorialCompletedEvent>(OnTutorialCompleted);
    }

    protected override List<long> LoadBets() => MachineModel!.BetAmounts;

    protected override void ChangeBoardIndex() { }

    protected override void ChangeRiskIndex() { }

    protected override void UpdateConfig()
    {
        // OpenBets reads MachineModel, so the model must be loaded by now.
        base.UpdateConfig();
        OpenBets();
    }

    protected override Func<bool> GetConditionFor(TutorialType type) =>
        type == TutorialType.Play ? () => ControlGroup.IsPlayButtonReady : base.GetConditionFor(type);

    // Count the game as running from the first chip, so that no popup interrupts the betting.
    protected override void UpdateGameState(bool isRunning)
    {
        // While chips are on the table, passing false doesn't end the game. OpenBets can end it
        // because it has replaced the bets before.
        base.UpdateGameState(isRunning || TotalBet > 0);
        UpdateGameplayAvoidedItems(!CanMakeBet);
    }

    protected override async Task PlayRoundAsync()
    {
        CancellationToken token = RoundToken;
        // The winner and the reward are fixed before the race, which merely plays out the result.
        int winner = Race.WinnerHorseId;
        long win = Bets[winner].GetReward(winner);
        // The model's times are in milliseconds: 1500 gives 1.5 seconds.
        float pause = MachineModel!.RaceTimeOffset / 1000f;
        Promise(win);
        new HorseRaceStartedEvent(Race).Raise();

        SetState(MultiBetMenuStates.Start);
        manager.LineUp(pause);
        await manager.Sign.CountDownAsync(pause, token);
        SetState(MultiBetMenuStates.Run);
        await manager.StartRace(token);

        SetState(MultiBetMenuStates.Result);
        // With bets on several horses, a win can be smaller than the stake: 100 on each of three
        // horses with a multiplier of 2 returns 200 of 300, which is no gain.
        ResultPanel.Show(HorseData.All[winner], Bets[winner], win, isGain: win > TotalBet);
        Sounds.Play(HorseRaceSounds.Fanfare, 1, 0.2f);
        // A win that doesn't exceed the total bet gets neither sound, just the fanfare.
        if (win == 0 || win > TotalBet)
            Sounds.Play(win > 0 ? HorseRaceSounds.Win : HorseRaceSounds.Lose);
        if (win > 0)
            await Frame.Delay(SecondsBeforePopup, token);
        // After a loss, the first argument is the lost stake instead of a reward, and the last one
        // tells the two apart.
        FinishAndGiveReward(win > 0 ? win : TotalBet, Bets[winner].Multiplier, win > 0);
        // Leaves the result on view for a while, because OpenBets hides the panel and resets the
        // buttons.
        await Frame.Delay(pause, token);
        OpenBets();
    }

    protected override void OnBrokenOff()
    {
        // The gallop is a loop that otherwise ends at the photo finish, which a broken-off race
        // may not reach.
        Sounds.Stop(HorseRaceSounds.Gallop);
        OpenBets();
    }

    private void OpenBets()
    {
        Race = MachineModel!.GetRace();
        Bets = HorseRaceRules.CreateBets(Race.HorseOdds);
        foreach ((int horse, RaceBet button) in BetButtons.Index())
        {
            // There can be more buttons than horses in this race; the spare ones are hidden.
            button.Object.Active = horse < Bets.Count;
            button.ProfileView.ResetAnimation();
            if (horse < Bets.Count)
                button.Initialize(myBet: 0, horse, Bets[horse].Multiplier, MakeBet);
        }
        ResultPanel.Hide();
        manager.LoadRace(Race.RunPaths, Race.WinnerHorseId, MachineModel.RaceTime / 1000f, HorseData.All);
        // Needs the new Bets, because it shows their totals on the buttons and uses TotalBet.
        SetState(MultiBetMenuStates.InBet);
        RefundRound();
        // Comes after the bets were replaced, or the old chips would keep the game counted as
        // running.
        UpdateGameState(false);
    }

    private void SetState(MultiBetMenuStates state)
    {
        // Set before the updates, which read it through CanMakeBet.
        CurrentState = state;
        UpdateBetButtons();
        UpdateGameplayAvoidedItems(!CanMakeBet);
    }

    private void UpdateBetButtons()
    {
        // Zip stops at the shorter list, so buttons without a horse are skipped.
        foreach ((RaceBet button, BetsWithOption option) in BetButtons.Zip(Bets))
        {
            button.UpdateData(option.TotalBet, CanMakeBet);
            button.Chips.Show(option.TotalBet, ControlGroup.Carousel.GetChipSprites(option.TotalBet));
        }
        ControlGroup.Show(TotalBet, CanMakeBet);
    }

    private void OnRaceStateChanged(RaceState state)
    {
        // The gallop loops from RUN until PHOTO_FINISH; other states change nothing here.
        if (state == RaceState.RUN)
            Sounds.Loop(HorseRaceSounds.Gallop, volume: 0.3f);
        if (state != RaceState.PHOTO_FINISH)
            return;
        Sounds.Stop(HorseRaceSounds.Gallop);
        Sounds.Play(HorseRaceSounds.PhotoFinish, volume: 0.5f);
        foreach ((int horse, RaceBet button) in BetButtons.Index())
            button.ProfileView.PlayResult(horse == Race.WinnerHorseId);
    }

    private void HighlightLeader(int leader)
    {
        // Visits all buttons, so the previous leader loses its highlight. A number that matches no
        // button clears them all.
        for (int horse = 0; horse < BetButtons.Count; horse++)
            BetButtons[horse].IsHighlighted = horse == leader;
    }

    private void OnTutorialCompleted(TutorialCompletedEvent completed)
    {
        // The end of this tutorial makes room for another, so the screen tries again to show one.
        if (completed.Tutorial.TutorialType == TutorialType.HabriseBet)
            TryShowTutorial();
    }
}
