// Compares a game's calculated return with the return of simulated rounds, both with the shipped configuration.
using Orvel.Engine.Hosting;

namespace Orvel.Players;

public static class Returns
{
    private const double Least = 0.91, Most = 0.97, Rounding = 1e-6;

    /// <summary>The share of bets paid back on average, calculated from the game's odds.</summary>
    public static ILookup<(int Board, int Risk), GameReturn> Of(OrvelApp app)
    {
        using var host = new HeadlessHost(() => GameStart.Build(app)) { FailOnErrors = true };
        host.StepUntil(static () => GameManager.Instance.IsDataLoaded);
        return GameStart.Find(app)!.Returns(GameConfigs.Instance.MachineModel!).ToLookup(static way => (way.Board, way.Risk));
    }

    public static bool IsInRange(GameReturn calculated)
    {
        double most = calculated.IsFixedByRules ? 1 : Most;
        return calculated.Share >= Least - Rounding && calculated.Share <= most + Rounding;
    }

    /// <summary>Plays at the lowest bet, because bonuses of a fixed size raise the return most there.</summary>
    /// <param name="rounds">Rounded down to whole shuffle bags, but at least one.</param>
    public static PlayedReturn Play(OrvelApp app, int board, int risk, int rounds = 0)
    {
        using var host = new HeadlessHost(() => GameStart.Build(app)) { FailOnErrors = true };
        Visitor.SkipTutorials();
        var visitor = new Visitor(app) { Pause = 0, IsHasty = true };
        visitor.Play(host, 0);
        new BoardIndexChangedEvent(board).Raise();
        visitor.Play(host, 0);
        new RiskFactorChangedEvent(risk).Raise();
        visitor.Play(host, 0);
        // Add the gems only after choosing board and risk, or the choice could raise the bet.
        Visitor.GetRich();

        long staked = 0, paid = 0, gifts = 0;
        double squares = 0;
        Observer.Instance.Get<GemSpentEvent>().Subscribe(spent => staked += Visitor.GemsOf(spent.Items));
        Observer.Instance.Get<GemPurchasedEvent>().Subscribe(credit =>
        {
            long gems = Visitor.GemsOf(credit.Items);
            if (!Visitor.IsGift(credit))
                paid += gems;
            else if (credit.Place != EconomyPlace.LevelUp)
                gifts += gems;
        });
        Observer.Instance.Get<FinishEvent>().Subscribe(finish => squares += Math.Pow(finish.WinAmount, 2));
        int bagSize = visitor.Player.BagSize ?? 1000;
        rounds = bagSize * Math.Max(1, rounds / bagSize);
        Rush(host, visitor, rounds);
        if (paid - staked != visitor.Expected)
            throw new InvalidOperationException($"{paid - staked} gems were won, but {visitor.Expected} were drawn.");

        // Where luck changes the average payout, allow a difference of four standard errors.
        double luck = visitor.Player.BagSize == null ? 4 * Math.Sqrt(squares - Math.Pow(paid, 2) / rounds) / staked : 0;
        // 0.005 allows for wins rounded to whole gems.
        return new PlayedReturn(rounds, paid / (double)staked, gifts / (double)staked, 0.005 + luck);
    }

    // Plays fast: with long frames, and waiting for other threads only every 60 frames.
    private static void Rush(HeadlessHost host, Visitor visitor, int rounds)
    {
        host.StepUntil(() =>
        {
            for (int frame = 0; frame < 60; frame++)
            {
                visitor.NextMove(rounds)?.Make();
                Runtime.Current.Step(Clock.LongestFrame);
            }
            return visitor.Rounds >= rounds && visitor.IsAtRest;
        }, rounds / 4.0);
    }
}

/// <param name="Gifts">Gems from bonuses, as a share of all bets. Excludes rewards for new levels.</param>
/// <param name="Slack">How much the measured and the calculated return may differ.</param>
public readonly record struct PlayedReturn(int Rounds, double Share, double Gifts, double Slack)
{
    /// <summary>True if the measured return lies in the range of the calculated returns.</summary>
    public bool Agrees(IEnumerable<GameReturn> calculated)
    {
        double least = calculated.Min(static way => way.Share);
        double most = calculated.Max(static way => way.Share);
        return Share >= least - Slack && Share <= most + Slack;
    }

    /// <summary>True unless players gain gems in the long run, including the game's bonuses.</summary>
    public bool CostsGems(IEnumerable<GameReturn> calculated) => Math.Min(Share, calculated.Max(static way => way.Share)) + Gifts <= 1;
}
