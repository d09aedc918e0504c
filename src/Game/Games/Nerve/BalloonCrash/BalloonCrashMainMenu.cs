// The main screen of Balloon Crash, where the player cashes out before the balloon pops.
using Orvel.Play.Flight;
using Orvel.Play.Popups;

namespace Orvel.Games.Nerve.BalloonCrash;

public sealed class BalloonCrashMainMenu(BalloonCrashMachine machine, EarningPanel earningPanel) : FlightMenu<BalloonCrashMachine>(machine, "bc")
{
    // The balloon is ready again as soon as the round ends, but the controls stay locked for the usual pause.
    protected override bool IsGameFinishedOnMachineReady => false;

    // The configuration selects the character, because the player can't choose one in this game.
    protected override int CharacterIndex => Math.Min(Configs.Character, BalloonArt.Characters.Length - 1);

    protected override bool IsConfigChanged => base.IsConfigChanged || CharacterIndex != CharacterManager!.CurrentCharacterIndex;

    protected override void OnCreated()
    {
        base.OnCreated();
        Machine.OnCollected += OnCollected;
    }

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        Machine.Setup(CurrentModel, Model.VisualPhases, (BalloonCrashCharacter)CharacterManager!.ActiveCharacter!);
    }

    protected override async Task PlayRoundAsync()
    {
        await Machine.PrimeAsync(CurrentModel.StartMultiplier, RoundToken);
        Machine.StartFlight(DrawFlight());
        FlightEnd end = await FollowFlightAsync();
        await (end.IsWin ? Machine.CollectAsync(RoundToken) : Machine.PopAsync(RoundToken));
        Finish(end);
        Machine.ResetRound();
        earningPanel.Hide();
    }

    protected override void OnBrokenOff()
    {
        base.OnBrokenOff();
        earningPanel.Hide();
    }

    private void OnCollected(float multiplier)
    {
        ControlGroup.HoldText.Text = MultiplierController.MultiplierText(multiplier);
        earningPanel.Show(CurrentReward);
    }

    protected override ResultMenuArgs CreateResultMenuArgs(List<ProductItem> rewards, float multiplier, bool isWin)
    {
        ResultMenuArgs args = base.CreateResultMenuArgs(rewards, multiplier, isWin);
        return isWin ? args : new(args.RewardArgs, multiplier, onRejected: null, isWin: false, OnResultMenuClosed, BalloonArt.LostView);
    }
}
