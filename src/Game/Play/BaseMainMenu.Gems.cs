// Spends each stake once, and pays each win once: in a popup or directly. Games never change the balance themselves.
using Orvel.App.Models;
using Orvel.Play.Popups;
using Orvel.Services.Notifications;

namespace Orvel.Play;

public abstract partial class BaseMainMenu<TMachineModel, TControlGroup, TMachine>
{
    private RewardArgs? _result;

    public sealed override long RoundBet => Round?.Bet ?? 0;

    public sealed override bool IsPlayedWithRewardedAds => Round is { IsRewarded: true };

    /// <summary>Wagers of unfinished rounds, oldest first.</summary>
    protected IReadOnlyList<Wager> OpenWagers => Book.Open;

    private WagerBook Book => field ??= new WagerBook(AllowsParallelPlays);

    private Wager? Round => Book.Current;

    /// <summary>Saves what the player gets if the round is interrupted. Call it when a result is decided, before showing it.</summary>
    /// <param name="win">The gems that the player could collect now, without further luck; 0 for a loss.</param>
    protected void Promise(long win) => Round?.Promise(win);

    /// <summary>Like <see cref="Promise"/>, for a win that changes constantly: saves it several times a second, until the next promise or the finish.</summary>
    protected void KeepPromising(Func<long> worth) => Round?.KeepPromisingAsync(worth, RoundToken).Forget("the worth of a round");

    /// <summary>Returns a wager for each chip or arrow of a single bet. Promise and finish each of them separately.</summary>
    protected Wager[] SplitRound(int count)
    {
        Wager round = Round is { IsOpen: true } open ? open : throw new InvalidOperationException("No round is open.");
        return [round, .. Enumerable.Range(1, count - 1).Select(_ => AddWager(round.Bet, round.IsRewarded))];
    }

    /// <summary>Adds a wager for an extra chip, which costs no gems.</summary>
    /// <param name="isRewarded">True for a free chip; false if one bet pays for several chips.</param>
    protected Wager AddWager(long bet, bool isRewarded) => Book.Add(bet, isRewarded);

    /// <summary>Spends the selected bet and counts a play; false if the balance is too low. <see cref="Play"/> already calls it.</summary>
    protected bool SpendCurrency()
    {
        PrepareNow();
        long bet = CurrentBet;
        if (Account.SoftCurrencyBalance < bet)
            return false;
        Spend(Book.GetOrOpen(), bet);
        new PlayEvent(bet, SelectedRiskIndex).Raise();
        return true;
    }

    /// <summary>Pays for a chip, or opens the store if the balance is too low.</summary>
    protected bool SpendForChip()
    {
        if (SpendCurrency())
            return true;
        InGameNotification.AddWithLocalizationUnique("INSUFFICIENT_BALANCE.BET_WARNING");
        TryToNavigate(MenuType.Store);
        return false;
    }

    /// <summary>Raises the stake of the open round, but not what was promised; false if the balance is too low.</summary>
    protected bool TrySpendExtraBet(long amount)
    {
        if (Round is not { IsOpen: true } round || amount < 0 || Account.SoftCurrencyBalance < amount)
            return false;
        Spend(round, amount);
        return true;
    }

    /// <summary>Settles part of the round's bets early: a side bet, or a chip taken back.</summary>
    /// <param name="payout">Gems to pay now. The last promise mustn't include them, or an interrupted round would pay them twice.</param>
    protected void SettleStake(long stake, long payout, EconomyPlace place = EconomyPlace.None)
    {
        // Don't reject free rounds: their side bets can win although they have no stake.
        if (Round is not { IsOpen: true } round || stake > round.Stake && !round.IsRewarded)
        {
            Log.Warning($"{this}: {stake} gems are not at stake.");
            return;
        }
        round.ChangeStake(-Math.Min(stake, round.Stake));
        Credit(payout, place);
    }

    /// <summary>Pays part of the win while the round continues; from then on, the stake is no longer refundable.</summary>
    /// <param name="stillOwed">The new promise: what an interrupted round pays in addition to `win`.</param>
    /// <param name="multiplier">Reports the payment like a finished round, for example to achievements; null for no report.</param>
    protected void PayPart(long win, long stillOwed, float? multiplier = null)
    {
        if (Round is not { IsInPlay: true } round)
        {
            Log.Warning($"{this}: no round is open, so no part of it can be paid.");
            return;
        }
        round.Promise(stillOwed);
        if (win > 0 && multiplier is { } collected)
            ReportFinish(round, win, collected, scores: null);
        round.ChangeStake(-round.Stake);
        if (win > 0)
            PayReward(win, multiplier ?? 0, isWin: true);
    }

    /// <summary>Ends the round, and pays its win if `isWin` is true. A second call for the same round pays nothing.</summary>
    /// <param name="reward">After a win, the gems to pay, including the bet. After a loss, only a number to show. 0 stands for the bet.</param>
    /// <param name="multiplier">For analytics. After a win, popups and achievements use <see cref="GetPaidMultiplier"/>.</param>
    protected void FinishAndGiveReward(long reward, float multiplier, bool isWin, IReadOnlyList<int>? scores = null) =>
        FinishAndGiveReward(Round, reward, multiplier, isWin, scores);

    /// <summary>Ends one wager and pays its win, while other wagers may still be open.</summary>
    protected void FinishAndGiveReward(Wager? wager, long reward, float multiplier, bool isWin, IReadOnlyList<int>? scores = null)
    {
        if (wager is not { IsInPlay: true })
        {
            Log.Warning($"{this}: no round is open, so none can finish.");
            return;
        }
        Book.Close(wager);
        wager.IsExperienceDue = true;
        ReportFinish(wager, isWin ? reward : 0, multiplier, scores);
        ShowResultMenu(reward == 0 ? wager.Bet : reward, multiplier, isWin);
    }

    /// <summary>Keeps showing a part as it looks now until the player collects the result. Call it just before you reset the part.</summary>
    protected void KeepInSight(SceneObject part)
    {
        if (_result != null)
            StaysAsPlayed.HoldPart(part, _result);
    }

    protected virtual ResultMenuArgs CreateResultMenuArgs(List<ProductItem> rewards, float multiplier, bool isWin)
    {
        List<ProductItem>? adRewards = isWin ? CalculateRewardedRewards(rewards) : CalculateReclaimRewards(rewards);
        var rewardArgs = new RewardArgs(rewards, adRewards, EconomyPlace.Play)
        {
            Stake = Round?.Stake ?? 0,
            Bet = RoundBet,
        };
        return new ResultMenuArgs(rewardArgs, multiplier, onRejected: null, isWin, OnResultMenuClosed, FinishTemplate);
    }

    /// <summary>
    /// The win as a multiple of the whole bet, shown beside it and counted for achievements.
    /// Override this if the game reports something else, such as how high a ball flew.
    /// </summary>
    protected virtual float GetPaidMultiplier(long win, float reported) =>
        // Recalculate it only if a bonus has changed the win: rounding to whole gems also makes a small difference.
        Math.Abs(reported * RoundBet - win) > Math.Max(1, win / 1000) ? (float)win / RoundBet : reported;

    protected virtual List<ProductItem>? CalculateRewardedRewards(List<ProductItem> rewards) => Gems.Multiply(rewards, RewardedClaimMultiplier);

    protected List<ProductItem>? CalculateReclaimRewards(List<ProductItem> rewards) => Gems.Multiply(rewards, ReclaimMultiplier);

    private void ReportFinish(Wager wager, long win, float multiplier, IReadOnlyList<int>? scores)
    {
        float earned = multiplier;
        // Inside `Report`, `RoundBet` is this wager's bet, even if another round has begun.
        Book.Report(wager, () =>
        {
            if (win > 0)
                earned = GetPaidMultiplier(win, multiplier);
            SendGameFinishEvent(win, multiplier);
        });
        new FinishEvent(win, SelectedRiskIndex, earned, scores) { Stake = wager.Stake }.Raise();
    }

    private void ShowResultMenu(long reward, float multiplier, bool isWin)
    {
        _isResultMenuRequested |= PayReward(reward, multiplier, isWin);
        PrepareLater();
    }

    // Opens the result's popup and returns true, or pays a win at once.
    private bool PayReward(long reward, float multiplier, bool isWin)
    {
        bool hasPopup = false;
        Guard.Run(() => hasPopup = TryToOpenReward([new(ProductType.Gem, reward)], multiplier, isWin), "the popup of a round");
        if (isWin && !hasPopup)
            Credit(reward);
        return hasPopup;
    }

    private static void Spend(Wager wager, long amount)
    {
        wager.ChangeStake(amount);
        new GemSpentEvent(amount, EconomyPlace.Play).Raise();
    }

    private static void Credit(long amount, EconomyPlace place = EconomyPlace.None)
    {
        if (amount > 0)
            new GemPurchasedEvent(amount, place).Raise();
    }

    private bool TryToOpenReward(List<ProductItem> rewards, float multiplier, bool isWin)
    {
        if (isWin)
            multiplier = GetPaidMultiplier(rewards[0].Value, multiplier);
        if (ClaimMenuType == MenuType.RewardCollect && isWin)
        {
            // A win above this stake is celebrated. If each turn costs a bet, compare with one bet, not with the sum of all turns.
            long stake = IsBetSpendPerTurn && !IsPlayedWithRewardedAds ? RoundBet : Round?.Stake ?? 0;
            var args = new RewardArgs(rewards, CalculateRewardedRewards(rewards), EconomyPlace.Play) { Stake = stake, Multiplier = multiplier };
            args.Open(MenuType.RewardCollect, args);
            _result = args;
        }
        else if (ClaimMenuType == MenuType.Result && (isWin || CanShowResultAtLose))
        {
            ResultMenuArgs args = CreateResultMenuArgs(rewards, multiplier, isWin);
            args.RewardArgs.Open(MenuType.Result, args);
            _result = args.RewardArgs;
        }
        else
        {
            return false;
        }
        StaysAsPlayed.Hold(Object, _result);
        return true;
    }
}
