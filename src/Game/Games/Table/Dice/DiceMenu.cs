// Runs a round of Dice: takes the player's choice, then decides, shows and pays the roll.
using Orvel.Play;
using Orvel.Ui.Effects;

namespace Orvel.Games.Table.Dice;

/// <summary>Raised when a roll is decided, before anything is shown.</summary>
/// <param name="IsUnder">Whether the player chose "under"; says nothing about the roll.</param>
public readonly record struct DiceRolledEvent(bool IsUnder) : IEvent;

public sealed class DiceMenu(DiceMachine machine) : BaseMainMenu<DiceModel, DiceGameControlGroup, DiceMachine>
{
    private const int WinEffectCount = 8;
    private const float WinEffectInterval = 0.04f;

    private bool _isUnder;

    public DiceBoardModel CurrentBoard { get; private set; } = null!;
    public int SelectedNumber => NumberAt(ControlGroup.NumberPicker.SelectedIndex);

    public override DiceMachine Machine => machine;
    public override int BoardOptionCount => MachineModel!.Boards.Count;
    public override IReadOnlyList<string> BoardOptionDescriptions => [.. MachineModel!.Boards.Select(static board => $"{board.Min}-{board.Max}")];

    protected override MenuType ClaimMenuType => MenuType.None;
    protected override float RewardedClaimMultiplier => MachineModel!.RewardedMultiplier;

    // The round only ends when the won gems have reached the player's balance.
    protected override bool IsGameFinishedOnMachineReady => false;

    public void OnUnderClick() => PlaySide(isUnder: true);

    public void OnOverClick() => PlaySide(isUnder: false);

    protected override void OnCreated()
    {
        base.OnCreated();
        ControlGroup.NumberPicker.OnPassed += ShowChoice;
        ControlGroup.NumberPicker.OnSelectedIndexChanged += ShowChoice;
        machine.Line.Picked += Choose;
    }

    protected override List<long> LoadBets() => MachineModel!.BetAmounts;

    protected override void ChangeRiskIndex() { }

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        DiceBoardModel board = MachineModel!.Boards[SelectedBoardIndex];
        // Keep the chosen number when the player returns from another screen.
        int? chosen = board == CurrentBoard ? ControlGroup.NumberPicker.SelectedIndex : null;
        CurrentBoard = board;
        machine.Setup(CurrentBoard);
        ControlGroup.NumberPicker.Setup([.. DiceRules.GetChoices(CurrentBoard).Select(static number => $"{number}")], chosen);
        ShowChoice(ControlGroup.NumberPicker.SelectedIndex);
        ControlGroup.SetSideButtonStatesIdle();
    }

    protected override async Task PlayRoundAsync()
    {
        bool isUnder = _isUnder;
        ControlGroup.NumberPicker.StopAndSnap();
        ControlGroup.SetSideButtonStatesPlaying(isUnder);

        // Decide the roll and record its payout before showing anything, so that quitting can't change the result.
        int roll = CurrentBoard.Roll(SelectedBoardIndex, RoundBet);
        float multiplier = GetMultiplier(SelectedNumber, isUnder);
        bool isWin = DiceRules.IsWin(roll, SelectedNumber, isUnder);
        long reward = isWin ? DiceRules.GetWin(RoundBet, multiplier) : 0;
        Promise(reward);
        new DiceRolledEvent(isUnder).Raise();

        await machine.RollAndAnimateAsync(roll, isUnder, RoundToken);
        bool isGain = reward > RoundBet;
        machine.ShowRollResult(isWin, reward, isGain);
        if (isGain)
            WinShow.Play(WinShow.EffectFor(multiplier), reward, machine.Chest.WorldPosition, gems: 0);
        if (isWin)
            await WinShow.FlyGemsAsync(machine.WinEffectPosition, WinEffectCount, WinEffectInterval, GemAttractMode.Reactive).WaitAsync(RoundToken);
        FinishAndGiveReward(reward, multiplier, isWin);
        ControlGroup.SetSideButtonStatesIdle();
        // Let the player roll again at once, without the base class's pause.
        UpdateGameState(false);
    }

    protected override void OnBrokenOff() => ControlGroup.SetSideButtonStatesIdle();

    private void PlaySide(bool isUnder)
    {
        _isUnder = isUnder;
        OnPlayButtonClick(false);
    }

    private void Choose(int number)
    {
        if (ControlGroup.NumberPicker.Object.Interactable)
            ControlGroup.NumberPicker.ApplySelection(number - NumberAt(0));
    }

    private int NumberAt(int index) => CurrentBoard.Min + 1 + index;

    private float GetMultiplier(int selected, bool isUnder) => MachineModel!.GetMultiplier(CurrentBoard, selected, isUnder);

    private void ShowChoice(int index)
    {
        int number = NumberAt(index);
        machine.SetSelectedNumber(number);
        ControlGroup.SetMultipliers(GetMultiplier(number, isUnder: true), GetMultiplier(number, isUnder: false));
        ControlGroup.Under.ShowWinners(CurrentBoard.Min, number - 1);
        ControlGroup.Over.ShowWinners(number + 1, CurrentBoard.Max);
    }
}
