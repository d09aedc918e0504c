// Deals the centre card, then cards to Andar and Bahar in turn, until one has the centre card's rank.
using Orvel.Games.Common.Cards;
using Orvel.Play;
using Orvel.Play.Chance;

namespace Orvel.Games.Table.AndarBahar;

public enum AndarBaharMachineState { Idle = 0, Ready = 1, Dealing = 2, Paused = 3, Completed = 4 }

public sealed class AndarBaharMachine(CardMat mat, Peacock peacock) : BaseMachine
{
    /// <summary>Maximum seconds a deal waits for rewarded videos, so that a stuck video doesn't block the round.</summary>
    private const float MaxHoldSeconds = 8;

    private CancellationTokenSource? _dealCts;
    private float _dealWaitTime;

    public event Action<AndarBaharMachineState>? OnStateChanged;

    /// <summary>Raised each time a card has landed, the centre card included.</summary>
    public event Action? OnCardDealt;

    /// <summary>Returns true while the next card must wait, for example while a rewarded video loads.</summary>
    public Func<bool> IsHeld { get; set; } = static () => false;

    public AndarBaharMachineState CurrentState { get; private set; }
    public int MiddleCardId { get; private set; }

    /// <summary>Number of cards to deal to Andar and Bahar together. The last one matches the centre card.</summary>
    public int TargetDealCount { get; private set; }

    /// <summary>Number of cards dealt to Andar and Bahar so far, including one still in flight.</summary>
    public int DealtCardCount { get; private set; }

    /// <summary>Side that the latest card went to: 0 for Andar, 1 for Bahar, -1 before the first card.</summary>
    public int TurnIndex => AndarBaharRules.SideOf(DealtCardCount);

    /// <summary>Highest <see cref="DealtCardCount"/> in this round, used to recalculate odds. A rewarded video can restart the count.</summary>
    public int SeenCardCount { get; private set; }

    /// <summary>True while a deal is running and the matching card hasn't been dealt yet.</summary>
    public bool IsUndecided => CurrentState == AndarBaharMachineState.Dealing && DealtCardCount < TargetDealCount;

    public Peacock Peacock => peacock;
    public CardMat Mat => mat;

    private Dealer Dealer => mat.Dealer;

    public void Setup(int dealWaitTimeMs, bool isImmediate)
    {
        _dealWaitTime = dealWaitTimeMs / 1000f;
        Restart(isImmediate, static _ => true);
    }

    /// <summary>Takes back all cards on the table, and deals a centre card of another rank.</summary>
    public void SwapCenterCard()
    {
        int oldId = MiddleCardId;
        Sounds.Play(AndarBaharSounds.Shuffle);
        Restart(isImmediate: false, id => !CardUtils.IsSameRank(id, oldId));
    }

    public void Deal(int targetDealCount)
    {
        TargetDealCount = targetDealCount;
        DealCardsAsync(SetState(AndarBaharMachineState.Dealing)).Forget("the deal");
    }

    /// <summary>Stops dealing. The next call of <see cref="Deal"/> continues with the cards already on the table.</summary>
    public void Pause()
    {
        mat.ShowCount(DealtCardCount);
        SetState(AndarBaharMachineState.Paused);
    }

    public void CollectAndRestartDealing()
    {
        Sounds.Play(AndarBaharSounds.Shuffle);
        mat.CollectSideCards();
        DealtCardCount = 0;
        Deal(TargetDealCount);
    }

    private void Restart(bool isImmediate, Func<int, bool> mayBeCentre)
    {
        TargetDealCount = DealtCardCount = SeenCardCount = 0;
        StartDealAsync(isImmediate, mayBeCentre, SetState(AndarBaharMachineState.Idle)).Forget("the centre card");
    }

    private async Task StartDealAsync(bool isImmediate, Func<int, bool> mayBeCentre, CancellationToken token)
    {
        peacock.Act(Peacock.Idle);
        await mat.ClearAsync(isImmediate, token);
        MiddleCardId = PickCard(mayBeCentre);
        await mat.DealCentreAsync(MiddleCardId);
        token.ThrowIfCancellationRequested();
        SetState(AndarBaharMachineState.Ready);
        OnCardDealt?.Invoke();
    }

    private async Task DealCardsAsync(CancellationToken token)
    {
        float heldSeconds = 0;
        while (DealtCardCount < TargetDealCount)
        {
            await Frame.Delay(_dealWaitTime, token);
            for (; IsHeld() && heldSeconds < MaxHoldSeconds; heldSeconds += Time.Delta)
                await Frame.Next(token);
            await Frame.Until(static () => !IsPlayerAway, token);
            SeenCardCount = Math.Max(SeenCardCount, ++DealtCardCount);
            int side = TurnIndex;
            bool isMatch = DealtCardCount == TargetDealCount;
            peacock.Act(side == 0 ? Peacock.DealLeft : Peacock.DealRight);
            await mat.DealSideAsync(side, PickCard(id => CardUtils.IsSameRank(id, MiddleCardId) == isMatch));
            token.ThrowIfCancellationRequested();
            Sounds.Play(side == 0 ? AndarBaharSounds.LeftCard : AndarBaharSounds.RightCard, Sounds.Step(Math.Min(DealtCardCount / 4, 7)));
            mat.ShowCount(DealtCardCount);
            OnCardDealt?.Invoke();
        }
        Sounds.Play(AndarBaharSounds.Match);
        mat.ShowMatch();
        SetState(AndarBaharMachineState.Completed);
    }

    private int PickCard(Func<int, bool> fits) => EnumerableUtils.PickRandom(Dealer.Deck.Cards.Where(fits));

    // Cancels the previous state's task, and returns a token for the new state's task.
    private CancellationToken SetState(AndarBaharMachineState state)
    {
        CancellationTokenSource? previous = _dealCts;
        CancellationToken token = (_dealCts = CancellationTokenSource.CreateLinkedTokenSource(Lifetime)).Token;
        previous?.Cancel();
        previous?.Dispose();
        CurrentState = state;
        IsReadyToUse = state is AndarBaharMachineState.Ready or AndarBaharMachineState.Paused;
        OnStateChanged?.Invoke(state);
        return token;
    }
}
