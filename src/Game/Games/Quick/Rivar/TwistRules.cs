// How a ring moves, and what a spin pays back. A ring's position is the number of its steps that are reached.
using Orvel.Play.Chance;

namespace Orvel.Games.Quick.Rivar;

public static class TwistRules
{
    public static readonly ElementType[] Elements = Enum.GetValues<ElementType>();

    /// <summary>The element of each ring, from the inner one outwards.</summary>
    public static readonly ElementType[] Planets = [ElementType.Blue, ElementType.Green, ElementType.Red];

    /// <summary>The step on which a ring stands at a position; an empty one before the first.</summary>
    public static RingStep StepAt(this RingModel ring, int position)
    {
        int at = Math.Min(position, ring.Steps.Count);
        return at <= 0 ? new RingStep() : new RingStep(ring.Steps[at - 1].Type, ring.Steps[at - 1].Value, at);
    }

    /// <summary>The steps on which a ring settles when it is sent to a position: that one, and those it falls back to from instant rewards.</summary>
    public static List<RingStep> Visit(this RingModel ring, int position)
    {
        List<RingStep> visited = [ring.StepAt(position)];
        while (visited[^1].IsInstant)
            visited.Add(ring.StepAt(visited[^1].StepIndex - ring.RewindStepCount));
        return visited;
    }

    /// <summary>How many steps a drawn element moves the ring of a planet.</summary>
    public static int GetMove(ElementType drawn, ElementType planet, int progressMultiplier) => drawn == planet ? progressMultiplier : drawn == ElementType.Black ? -1 : 0;

    public static long GetInstantReward(IEnumerable<List<RingStep>> visitedSteps, long bet) =>
        visitedSteps.SelectMany(static steps => steps).Where(static step => step.IsInstant).Sum(step => Gems.Win(bet, step.Value));

    /// <summary>
    /// A collect only turns what stands on the rings into gems, so all is won by the spins: each by what it adds to the rings and pays at
    /// once. That depends a little on where they stand, and any way of playing lies between the worst place and the best.
    /// </summary>
    public static IEnumerable<GameReturn> GetReturns(TwistModel model)
    {
        foreach (TwistSegmentModel segment in model.Segments)
            foreach ((int board, TwistBoardModel boardModel) in segment.Boards.Index())
                foreach ((int risk, TwistRiskModel riskModel) in boardModel.Risks.Index())
                {
                    int[] cards = DistributorCreation.CountCards([.. riskModel.WinPercentages], model.DistributionSampleCount);
                    double[][] gains = [.. riskModel.Rings.Select((ring, i) => GetGains(ring, Planets[i], cards).ToArray())];
                    string name = $"{riskModel.Rings[0].Steps.Count} steps, risk {risk}";
                    yield return new GameReturn($"{name}, worst spin", gains.Sum(static ring => ring.Min()), board, risk);
                    yield return new GameReturn($"{name}, best spin", gains.Sum(static ring => ring.Max()), board, risk);
                }
    }

    // What a spin brings one ring on average, for each position at which it can rest.
    private static IEnumerable<double> GetGains(RingModel ring, ElementType planet, int[] cards) =>
        from position in Enumerable.Range(0, ring.Steps.Count + 1)
        where !ring.StepAt(position).IsInstant
        let worth = Elements.Sum(drawn => cards[(int)drawn] * ring.Visit(position + GetMove(drawn, planet, 1)).Sum(static step => (double)step.Value))
        select worth / cards.Sum() - ring.StepAt(position).Value;
}
