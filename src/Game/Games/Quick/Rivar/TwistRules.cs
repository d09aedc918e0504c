// Rules of Rivar: how far the planets move, and the average payout of a spin.
using Orvel.Play.Chance;

namespace Orvel.Games.Quick.Rivar;

public static class TwistRules
{
    public static readonly ElementType[] Elements = Enum.GetValues<ElementType>();

    /// <summary>The planet on each ring, named by its colour, from the innermost ring outwards.</summary>
    public static readonly ElementType[] Planets = [ElementType.Blue, ElementType.Green, ElementType.Red];

    /// <summary>The ring's step at this position; position 0 is the start and returns an empty step.</summary>
    public static RingStep StepAt(this RingModel ring, int position)
    {
        int index = Math.Min(position, ring.Steps.Count);
        return index <= 0 ? new RingStep() : new RingStep(ring.Steps[index - 1].Type, ring.Steps[index - 1].Value, index);
    }

    /// <summary>Steps at which the planet stops: this one, and after an instant reward, one further back.</summary>
    public static List<RingStep> GetVisitedSteps(this RingModel ring, int position)
    {
        List<RingStep> visited = [ring.StepAt(position)];
        while (visited[^1].IsInstant)
            visited.Add(ring.StepAt(visited[^1].StepIndex - ring.RewindStepCount));
        return visited;
    }

    /// <summary>Number of steps that a planet moves when the reel stops on the drawn element, negative for backwards.</summary>
    public static int GetMove(ElementType drawn, ElementType planet, int progressMultiplier)
    {
        if (drawn == planet)
            return progressMultiplier;
        return drawn == ElementType.Black ? -1 : 0;
    }

    public static long GetInstantReward(IEnumerable<List<RingStep>> visitedSteps, long bet) =>
        visitedSteps.SelectMany(static steps => steps).Where(static step => step.IsInstant).Sum(step => Gems.Win(bet, step.Value));

    /// <summary>Expected payouts of a spin when the planets are at their worst and their best positions.</summary>
    public static IEnumerable<GameReturn> GetReturns(TwistModel model)
    {
        foreach (TwistSegmentModel segment in model.Segments)
            foreach ((int board, TwistBoardModel boardModel) in segment.Boards.Index())
                foreach ((int risk, TwistRiskModel riskModel) in boardModel.Risks.Index())
                {
                    int[] odds = DistributorCreation.CountResults([.. riskModel.WinPercentages], model.DistributionSampleCount);
                    double[][] gains = [.. riskModel.Rings.Select((ring, i) => GetGains(ring, Planets[i], odds).ToArray())];
                    string name = $"{riskModel.Rings[0].Steps.Count} steps, risk {risk}";
                    yield return new GameReturn($"{name}, worst spin", gains.Sum(static ring => ring.Min()), board, risk);
                    yield return new GameReturn($"{name}, best spin", gains.Sum(static ring => ring.Max()), board, risk);
                }
    }

    // Average gain of a spin for each starting step of this ring's planet.
    private static IEnumerable<double> GetGains(RingModel ring, ElementType planet, int[] odds) =>
        from position in Enumerable.Range(0, ring.Steps.Count + 1)
        where !ring.StepAt(position).IsInstant
        let value = Elements.Sum(drawn => odds[(int)drawn] * ring.GetVisitedSteps(position + GetMove(drawn, planet, 1)).Sum(static step => (double)step.Value))
        select value / odds.Sum() - ring.StepAt(position).Value;
}
