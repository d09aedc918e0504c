// Animations of a roll: all dice start together and stop one after the other, in random order.
using System.Collections;
using Orvel.Play.Chance;

namespace Orvel.Games.Table.SicBo;

public abstract class BaseDiceRoll : OrvelBehaviour
{
    public event Action? OnRollCompleted;

    protected float RollTime { get; private set; }
    protected float GapBetweenDices { get; private set; }

    public void SetAnimationTime(float totalRollTime, float gapTimeBetweenDices)
    {
        RollTime = totalRollTime;
        GapBetweenDices = gapTimeBetweenDices;
    }

    public abstract void Roll(IReadOnlyList<int> diceResults);

    /// <summary>Ends the roll without raising <see cref="OnRollCompleted"/>.</summary>
    public abstract void Stop();

    protected void Complete() => OnRollCompleted?.Invoke();
}

/// <summary>Handles the timing and the sound of a roll, while derived classes animate the dice.</summary>
public class BasicRoll : BaseDiceRoll
{
    private readonly List<Routine> _routines = [];

    /// <summary>Images that show the results, one for each die.</summary>
    public required IReadOnlyList<Image> DiceImages { get; init; }

    /// <summary>The six faces of a die, starting with one pip.</summary>
    public required IReadOnlyList<Picture> DiceSprites { get; init; }

    public override void Roll(IReadOnlyList<int> diceResults)
    {
        Stop();
        foreach (Image image in DiceImages)
            image.Override = null;
        Sounds.Loop(SicBoSounds.Roll);
        List<int> order = [.. Enumerable.Range(0, DiceImages.Count)];
        EnumerableUtils.Shuffle<int>(list: order);
        for (int rank = 0; rank < order.Count; rank++)
        {
            int index = order[rank];
            _routines.Add(StartRoutine(RollDice(index, diceResults[index], RollTime - GapBetweenDices * rank)));
        }
        _routines.Add(StartRoutine(AwaitLastDie()));
    }

    public override void Stop()
    {
        if (_routines.Count > 0)
            Sounds.Stop(SicBoSounds.Roll);
        _routines.ForEach(static routine => routine.Stop());
        _routines.Clear();
    }

    protected virtual IEnumerator RollDice(int index, int result, float time)
    {
        yield break;
    }

    protected void SetResult(int diceIndex, int result) => DiceImages[diceIndex].Override = DiceSprites[result - 1];

    private IEnumerator AwaitLastDie()
    {
        yield return Wait.Seconds(RollTime);
        Sounds.Stop(SicBoSounds.Roll);
        _routines.Clear();
        Complete();
    }
}

/// <summary>Lets the dice tumble in the bowl and shows each result on the sign.</summary>
public sealed class AnimationRoll : BasicRoll
{
    public required IReadOnlyList<TumblingDie> Dice { get; init; }

    // An interrupted roll still pays its predetermined result, so show the faces of that result.
    public override void Stop()
    {
        base.Stop();
        foreach ((int index, TumblingDie die) in Dice.Index())
        {
            if (!die.IsRolling)
                continue;
            die.Settle();
            SetResult(index, die.Number);
        }
    }

    protected override IEnumerator RollDice(int index, int result, float time)
    {
        Dice[index].Throw(result, time);
        yield return Wait.Seconds(time);
        Dice[index].Settle();
        SetResult(index, result);
        Sounds.Play(SicBoSounds.Settle, Sounds.Step(Dice.Count(static die => !die.IsRolling) - 1));
        DiceImages[index].Object.Slam(1.45f);
    }
}
