// The first guesses that the player chooses himself. The machine lets all of them pass, so they begin in a round that opens with a middle card.
using Orvel.Tutorial;

namespace Orvel.Games.Cards.HiLo;

internal sealed class HiloFirstStepTutorial(HiloMainMenu menu, HiloGameControlGroup group, IReadOnlyList<SceneObject> table) : BaseStepTutorial
{
    private int _cardMoveCount;

    public override void StopTutorial()
    {
        menu.Machine.FavouredCardIds = [];
        Unsubscribe<HiloGuess>(OnGuess);
        Unsubscribe<CardMovedNextEvent>(OnCardMovedNext);
        Unsubscribe<UnableToMoveNextEvent>(OnUnableToMoveNext);
        base.StopTutorial();
    }

    protected override IEnumerable<TutorialStepArgs> BuildSteps()
    {
        _cardMoveCount = 1;
        FavourMiddleCards();
        Subscribe<HiloGuess>(OnGuess);
        Subscribe<CardMovedNextEvent>(OnCardMovedNext);
        Subscribe<UnableToMoveNextEvent>(OnUnableToMoveNext);
        ApplyHighlight(table);
        SceneObject[] buttons = [group.High.Object, group.Low.Object];
        foreach (int step in Enumerable.Range(0, menu.Model.FirstStepTutorialCount))
        {
            yield return new TutorialStepArgs(step == 0 ? "HILO.TUTORIAL.FIRST_STEP" : "HILO.TUTORIAL.NEXT_STEP", buttons)
            {
                Highlights = buttons,
                Pointer = PointerArgs.Hand,
                DescriptionArguments = () => [menu.Machine.CurrentCardRank],
                DescriptionOffset = new Vector2(0, 200),
                PreCondition = () => _cardMoveCount > step,
                ClearPointerAfterStep = true,
            };
        }
    }

    // A sure win is given once: whoever quits with it isn't taught again.
    private void OnGuess(HiloGuess guess)
    {
        TutorialUtils.SetCompleted(TutorialType);
        Account.SaveData(false);
    }

    private void OnCardMovedNext(CardMovedNextEvent moved)
    {
        _cardMoveCount++;
        FavourMiddleCards();
    }

    // The last sure guess may bring any card.
    private void FavourMiddleCards() => menu.Machine.FavouredCardIds = _cardMoveCount < menu.Model.FirstStepTutorialCount ? HiloRules.MiddleCardIds : [];

    // Also a won round, on a board with fewer guesses than steps, leaves nothing to press.
    private void OnUnableToMoveNext(UnableToMoveNextEvent end) => Service.StopTutorial(this);
}
