// Deals a centre card, then left and right, and picks the cards so that the one of the drawn number is the first to match.
using Orvel.Games.Common.Cards;
using Orvel.Play;
using Orvel.Play.Chance;

namespace Orvel.Games.Table.AndarBahar;

public enum AndarBaharMachineState { Idle = 0, Ready = 1, Dealing = 2, Paused = 3, Completed = 4 }

public sealed class AndarBaharMachine(CardMat mat, Peacock peacock) : BaseMachine
{
    /// <summary>A video that never comes must not hold a round for ever.</summary>
    private const float MostSecondsHeld = 8;

    private CancellationTokenSource? _dealCts;
    private float _dealWaitTime;

    public event Action<AndarBaharMachineState>? OnStateChanged;

    /// <summary>The centre card or a side card lies.</summary>
    public event Action? OnCardDealt;

    /// <summary>While it holds, the next card waits.</summary>
    public Func<bool> IsHeld { get; set; } = static () => false;

    public AndarBaharMachineState CurrentState { get; private set; }
    public int MiddleCardId { get; private set; }

    /// <summary>The number of the side card that matches; 0 while none is drawn.</summary>
    public int TargetDealCount { get; private set; }

    /// <summary>The side cards that have left the pack.</summary>
    public int DealtCardCount { get; private set; }

    /// <summary>The side of the last side card; -1 before the first.</summary>
    public int TurnIndex => AndarBaharRules.SideOf(DealtCardCount);

    /// <summary>The most side cards that the player has seen on the way to this target, also before a shuffle.</summary>
    public int SeenCardCount { get; private set; }

    /// <summary>Cards are being dealt, and the match is still in the pack.</summary>
    public bool IsUndecided => CurrentState == AndarBaharMachineState.Dealing && DealtCardCount < TargetDealCount;

    public Peacock Peacock => peacock;
    public CardMat Mat => mat;

    private Dealer Dealer => mat.Dealer;

    public void Setup(int dealWaitTimeMs, bool isImmediate)
    {
        _dealWaitTime = dealWaitTimeMs / 1000f;
        Restart(isImmediate, static _ => true);
    }

    /// <summary>A stopped deal ends with it: its cards might match the new one.</summary>
    public void SwapCenterCard()
    {
        int old = MiddleCardId;
        Sounds.Play(AndarBaharSounds.Shuffle);
        Restart(isImmediate: false, id => !CardUtils.IsSameRank(id, old));
    }

    public void Deal(int targetDealCount)
    {
        TargetDealCount = targetDealCount;
        DealCardsAsync(SetState(AndarBaharMachineState.Dealing)).Forget("the deal");
    }

    /// <summary>The cards and the target stay for the next <see cref="Deal"/>.</summary>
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
        float held = 0;
        while (DealtCardCount < TargetDealCount)
        {
            await Frame.Delay(_dealWaitTime, token);
            for (; IsHeld() && held < MostSecondsHeld; held += Time.Delta)
                await Frame.Next(token);
            await Frame.Until(static () => !IsPlayerAway, token);
            SeenCardCount = Math.Max(SeenCardCount, ++DealtCardCount);
            int side = TurnIndex;
            peacock.Act(side == 0 ? Peacock.DealLeft : Peacock.DealRight);
            await mat.DealSideAsync(side, PickCard(id => CardUtils.IsSameRank(id, MiddleCardId) == (DealtCardCount == TargetDealCount)));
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

    // Each state ends what the last one was doing. The token ends what this one does.
    private CancellationToken SetState(AndarBaharMachineState state)
    {
        CancellationTokenSource? last = _dealCts;
        CancellationToken token = (_dealCts = CancellationTokenSource.CreateLinkedTokenSource(Lifetime)).Token;
        last?.Cancel();
        last?.Dispose();
        CurrentState = state;
        IsReadyToUse = state is AndarBaharMachineState.Ready or AndarBaharMachineState.Paused;
        OnStateChanged?.Invoke(state);
        return token;
    }
}
