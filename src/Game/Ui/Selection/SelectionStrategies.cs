// Strategies that save unlocked boards and risks: separately, risks by board, or boards by risk.
namespace Orvel.Ui.Selection;

/// <summary>
/// Decides where unlocked boards and risks are read and saved. SelectionController creates the
/// strategy for its relationship, asks it for the last unlocked index, and hands it new unlocks.
/// The base class uses a single index for boards and another for risks; a dependent strategy
/// replaces one of them with a list that has an entry for each option of the other kind. Reads come
/// from the account, while an unlock only raises a PlayerDataUpdateRequestEvent with the new value.
/// </summary>
public enum SelectionRelationship
{
    Independent = 0,

    /// <summary>Risks are unlocked for each board separately.</summary>
    BoardDependentRisk = 1,

    /// <summary>Boards are unlocked for each risk separately.</summary>
    RiskDependentBoard = 2,
}

public interface ISelectionStrategy
{
    SelectionRelationship Relationship { get; }
    string BoardUnlockKey { get; }
    string RiskUnlockKey { get; }
    /// <summary>
    /// The risk index matters only where boards depend on risks; the base strategy ignores it.
    /// </summary>
    int GetLastUnlockedBoardIndex(int riskIndex);
    int GetLastUnlockedRiskIndex(int boardIndex);
    void HandleBoardUnlock(int riskIndex, int unlockedBoardIndex);
    void HandleRiskUnlock(int boardIndex, int unlockedRiskIndex);
}

public abstract class BaseSelectionStrategy : ISelectionStrategy
{
    public abstract SelectionRelationship Relationship { get; }
    public virtual string BoardUnlockKey => PlayerDataKeys.LastUnlockedBoardIndex;
    public virtual string RiskUnlockKey => PlayerDataKeys.LastUnlockedRiskIndex;

    protected static AccountViewModel Account => GameManager.Instance.Account;

    public virtual int GetLastUnlockedBoardIndex(int riskIndex) => Account.UnlockedBoardIndex;

    public virtual int GetLastUnlockedRiskIndex(int boardIndex) => Account.UnlockedRiskIndex;

    public virtual void HandleBoardUnlock(int riskIndex, int unlockedBoardIndex) =>
        new PlayerDataUpdateRequestEvent(BoardUnlockKey, unlockedBoardIndex).Raise();

    public virtual void HandleRiskUnlock(int boardIndex, int unlockedRiskIndex) =>
        new PlayerDataUpdateRequestEvent(RiskUnlockKey, unlockedRiskIndex).Raise();

    /// <param name="list">Last unlocked risk for each board, or last unlocked board for each risk.</param>
    protected static int GetLastUnlockedIndexFor(List<int> list, int index) => index >= 0 && index < list.Count ? list[index] : 0;

    /// <summary>
    /// Fills the list with 0, the first option, up to the index needed. Unlocking 1 at index 3 of
    /// the list [2] gives [2, 0, 0, 1].
    /// </summary>
    protected static void HandleUnlockFor(List<int> list, string key, int dependentIndex, int unlockedIndex)
    {
        // Change a copy, so that the account's own list stays as it is and the new state travels
        // only in the event.
        List<int> changed = [.. list];
        while (changed.Count <= dependentIndex)
            changed.Add(0);
        changed[dependentIndex] = unlockedIndex;
        new PlayerDataUpdateRequestEvent(key, changed).Raise();
    }
}

public sealed class IndependentSelectionStrategy : BaseSelectionStrategy
{
    public override SelectionRelationship Relationship => SelectionRelationship.Independent;
}

public sealed class BoardDependentRiskStrategy : BaseSelectionStrategy
{
    public override SelectionRelationship Relationship => SelectionRelationship.BoardDependentRisk;
    /// <summary>
    /// This needs a key of its own, because its value is a list, while the base key stores a single
    /// index.
    /// </summary>
    public override string RiskUnlockKey => PlayerDataKeys.LastUnlockedRiskIndexByBoard;

    /// <summary>
    /// A board without an entry in the list yet has only risk 0 unlocked.
    /// </summary>
    public override int GetLastUnlockedRiskIndex(int boardIndex) => GetLastUnlockedIndexFor(Account.UnlockedRiskFactorByBoard, boardIndex);

    public override void HandleRiskUnlock(int boardIndex, int unlockedRiskIndex) =>
        HandleUnlockFor(Account.UnlockedRiskFactorByBoard, RiskUnlockKey, boardIndex, unlockedRiskIndex);
}

public sealed class RiskDependentBoardStrategy : BaseSelectionStrategy
{
    public override SelectionRelationship Relationship => SelectionRelationship.RiskDependentBoard;
    public override string BoardUnlockKey => PlayerDataKeys.LastUnlockedBoardIndexByRisk;

    public override int GetLastUnlockedBoardIndex(int riskIndex) => GetLastUnlockedIndexFor(Account.UnlockedBoardIndexByRisk, riskIndex);

    /// <summary>
    /// Saves the whole list, not just the changed entry, so the unlocks of the other risks are
    /// kept.
    /// </summary>
    public override void HandleBoardUnlock(int riskIndex, int unlockedBoardIndex) =>
        HandleUnlockFor(Account.UnlockedBoardIndexByRisk, BoardUnlockKey, riskIndex, unlockedBoardIndex);
}
