// A minimal game for tests: a coin is flipped, and heads wins.
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Play.Chance;
using Orvel.Ui;
using Orvel.Ui.Controls;
using Orvel.Ui.Kit;
using Orvel.Ui.Widgets;

namespace Orvel.Game.Tests.Play;

/// <summary>
/// Provides a small but complete game for tests that need real rounds. CoinGame.Build registers it
/// in the place of Dice, and BuildScreen joins a control group, a menu and its machine on one
/// screen. In a round the menu draws a multiplier from a stored bag, promises the win, lets the
/// machine flip for a second and then finishes. Tests can pass their own menu class to change how a
/// round goes.
/// </summary>
public sealed class CoinModel : JsonModel
{
    public List<long> Bets { get; set; } = [10, 50, 250];
    public float[] Multipliers { get; set; } = [0, 1.9f];
    /// <summary>
    /// Weights by position: the index drawn from here picks the entry in Multipliers, so both
    /// arrays need the same length. Equal weights make heads and tails come up equally often.
    /// </summary>
    public float[] Odds { get; set; } = [1, 1];
}

public sealed class CoinMachine : BaseMachine
{
    /// <summary>
    /// Runs for one second of game time and shows the side only at the end: 0 degrees for a win,
    /// 180 for a loss. Cancelling the token ends the wait with an exception, so the coin then isn't
    /// turned.
    /// </summary>
    public async Task FlipAsync(float multiplier, CancellationToken token)
    {
        IsRunning = true;
        await Frame.Delay(1, token);
        Object.Rotation = multiplier > 0 ? 0 : 180;
        IsRunning = false;
    }
}

public class CoinMenu : BaseMainMenu<CoinModel, GameControlGroup, CoinMachine>
{
    /// <summary>
    /// Set by UpdateBoard, which has to run before the first Draw.
    /// </summary>
    private CachedRandomDistribution _bag = null!;

    public override CoinMachine Machine { get; } = new();

    protected override List<long> LoadBets() => MachineModel!.Bets;

    protected override void UpdateBoard()
    {
        base.UpdateBoard();
        _bag = DistributorCreation.CreateCachedRandomDistribution(MachineModel!.Odds, 100, "coin", 1);
        // Comes after the bag is made, because a ready machine may be played at once and Draw
        // needs the bag.
        Machine.IsReadyToUse = true;
    }

    protected override async Task PlayRoundAsync()
    {
        float multiplier = Draw();
        long win = Gems.Win(RoundBet, multiplier);
        // Promised before the flip, so a round interrupted while the coin turns still pays its
        // result. A bet of 10 at 1.9 promises 19.
        Promise(win);
        await Machine.FlipAsync(multiplier, RoundToken);
        FinishAndGiveReward(win, multiplier, win > 0);
    }

    /// <summary>
    /// Virtual so that a derived menu can fix the result instead of drawing it.
    /// </summary>
    protected virtual float Draw() => MachineModel!.Multipliers[_bag.GetValue()];
}

public static class CoinGame
{
    /// <summary>Builds the coin game into the running program, in place of Dice.</summary>
    public static void Build<TMenu>(Func<GameControlGroup, TMenu> make) where TMenu : CoinMenu => GameStart.Build(OrvelApp.Dice, new GameDefinition
    {
        App = OrvelApp.Dice,
        Title = new("PLAIN.READY"),
        Emblem = "gem",
        Poster = static () => Picture.Named("gem"),
        Returns = static _ => [],
        Model = GameModel.Of<CoinModel>("coin_model"),
        Build = () => MenuTemplates.Add(MenuType.Main, () => BuildScreen(make)),
    });

    private static SceneObject BuildScreen<TMenu>(Func<GameControlGroup, TMenu> make) where TMenu : CoinMenu
    {
        // The menu is made from the group, and the control panel below uses the same one; with two
        // groups the buttons wouldn't reach the menu.
        var group = new GameControlGroup();
        TMenu menu = make(group);
        var coin = new SceneObject("Coin") { Components = { menu.Machine } };
        SceneObject content = new SceneObject("Content")
            .Stretch(bottom: AdBannerSafeAreaAdjuster.BannerSize)
            .With(ControlPanel.Build(group, risks: null, boards: null));
        return MenuFrame.Screen(menu, Make.Backdrop(), coin, content);
    }
}
