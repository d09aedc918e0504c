// An odd configuration, or a change of it during a round, never stops Plinko.
using Newtonsoft.Json.Linq;
using Orvel.App.RemoteConfig;
using Orvel.Games.Plinko;

namespace Orvel.Game.Tests.Games.Plinko;

/// <summary>
/// Starts the game with an unusual remote configuration, or replaces the configuration while chips
/// fall, and checks that the balance is exact and another round can still be played. The
/// configuration reaches the game as a file, which WriteFile puts in place before Start or during a
/// round.
/// </summary>
public sealed class PlinkoConfigurationTests() : RestartableGame(OrvelApp.Plinko)
{
    private static PlinkoMainMenu Menu => Scene.Find<PlinkoMainMenu>()!;

    /// <summary>
    /// The models are missing, then present with zeros and no rewards, and last complete, where a
    /// single collected bonus must pay 7.
    /// </summary>
    [Theory]
    [InlineData("""{"enabled":true}""", 0)]
    [InlineData("""{"enabled":true,"spawn_model":[{"max_chip_count":1,"spawn_count":0}],"bar_model":[{"required_collect_count":0,"rewards":[]}]}""", 0)]
    [InlineData(
        """{"enabled":true,"spawn_model":[{"max_chip_count":5,"spawn_count":5}],"bar_model":"""
        + """[{"required_collect_count":1,"rewards":[{"product_type":0,"value":7}]}]}""",
        7)]
    public void AnOddBonusConfigurationNeverStopsTheGame(string bonus, long reward)
    {
        WriteFile("remote-config.json", $$"""{"bonus_model_v2":{{bonus}}}""");
        Start(3);
        long before = Account.SoftCurrencyBalance;
        new BonusCollectEvent().Raise();
        Run.Step(4);
        Assert.Equal(before + reward, Account.SoftCurrencyBalance);
        PlayRound();
    }

    [Fact]
    public void BoardsThatChangeWhileChipsFallWaitUntilTheyHaveLanded()
    {
        Start(3);
        long won = 0;
        // The bet is taken off in advance, as the balance is read before the tap that spends it.
        long before = Account.SoftCurrencyBalance - Menu.CurrentBet;
        Observer.Instance.Get<FinishEvent>().Subscribe(finish => won += finish.WinAmount);
        // A copy, so that the edits don't reach the defaults.
        JToken model = RemoteConfigSettings.ReadDefaults(OrvelApp.Plinko)[RemoteConfigKeys.PlinkoModel].DeepClone();
        // Keeps only the third board, whose 16 rows the wait below looks for along with the square
        // shape.
        model["boards"] = new JArray(model["boards"]![2]!);
        model["shape"] = 1;
        Run.Tap("Play");
        WriteFile("remote-config.json", new JObject { [RemoteConfigKeys.PlinkoModel] = model }.ToString());
        Run.StepUntil(() => Menu.Machine is { RowCount: 16, IsSquareBoard: true, IsReadyToUse: true });
        // The old round must have paid before the new board was ready.
        Assert.True(won > 0);
        Assert.Equal(before + won, Account.SoftCurrencyBalance);
        PlayRound();
    }
}
