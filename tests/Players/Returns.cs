// What a game pays back with its shipped configuration: as its definition counts it, and as rounds really played do.
using Orvel.Engine.Hosting;

namespace Orvel.Players;

public static class Returns
{
    private const double Least = 0.91, Most = 0.97, Rounding = 1e-6;

    /// <summary>The definition's returns, by board and risk.</summary>
    public static ILookup<(int Board, int Risk), GameReturn> Of(OrvelApp app)
    {
        using var host = new HeadlessHost(() => GameStart.Build(app)) { FailOnErrors = true };
        host.StepUntil(static () => GameManager.Instance.IsDataLoaded);
        return GameStart.Find(app)!.Returns(GameConfigs.Instance.MachineModel!).ToLookup(static one => (one.Board, one.Risk));
    }

    public static bool IsInRange(GameReturn one) => one.Share >= Least - Rounding && one.Share <= (one.IsFixedByRules ? 1 : Most) + Rounding;

    /// <summary>
    /// Plays whole decks with taps on the lowest bet, without videos, and counts the gems that really leave and reach the balance.
    /// A game's gifts weigh most there.
    /// </summary>
    /// <param name="rounds">At least one deck is played.</param>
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
        // Not before: where the bets follow the balance, a choice would bring higher ones.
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
        int deck = visitor.Player.DeckSize ?? 1000;
        rounds = deck * Math.Max(1, rounds / deck);
        Rush(host, visitor, rounds);
        if (paid - staked != visitor.Expected)
            throw new InvalidOperationException($"{paid - staked} gems were won, but {visitor.Expected} were drawn.");

        // A whole deck leaves nothing to chance, but for wins being cut to whole gems. Without one, four standard errors are allowed.
        double luck = visitor.Player.DeckSize == null ? 4 * Math.Sqrt(squares - Math.Pow(paid, 2) / rounds) / staked : 0;
        return new PlayedReturn(rounds, paid / (double)staked, gifts / (double)staked, 0.005 + luck);
    }

    // In the longest frames there are, and mostly without waiting for the disk.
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

/// <param name="Gifts">What the rounds brought besides their wins, as a part of the stakes: all but new levels.</param>
/// <param name="Slack">How far the share may lie from what was counted.</param>
public readonly record struct PlayedReturn(int Rounds, double Share, double Gifts, double Slack)
{
    /// <summary>Where a board has several ways of playing, the share lies between theirs.</summary>
    public bool Agrees(IEnumerable<GameReturn> counted) => Share >= counted.Min(static one => one.Share) - Slack && Share <= counted.Max(static one => one.Share) + Slack;

    /// <summary>The gifts don't make up for what the rounds take, luck with the wins left aside.</summary>
    public bool CostsGems(IEnumerable<GameReturn> counted) => Math.Min(Share, counted.Max(static one => one.Share)) + Gifts <= 1;
}
