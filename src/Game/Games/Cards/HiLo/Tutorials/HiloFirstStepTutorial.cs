// Tutorial for the first guesses that the player chooses freely. They are certain to win, so the tutorial starts only on a card of middle
// rank, where no guess pays much.
using Orvel.Tutorial;

namespace Orvel.Games.Cards.HiLo;

internal sealed class HiloFirstStepTutorial(HiloMainMenu menu, HiloGameControlGroup group, IReadOnlyList<SceneObject> table) : BaseStepTutorial
{
    private int _cardMoveCount;

    public override void StopTutorial()
    {
        menu.Machine.PreferredCardIds = [];
        Unsubscribe<HiloGuess>(OnGuess);
        Unsubscribe<CardMovedNextEvent>(OnCardMovedNext);
        Unsubscribe<UnableToMoveNextEvent>(OnUnableToMoveNext);
        base.StopTutorial();
    }

    protected override IEnumerable<TutorialStepArgs> BuildSteps()
    {
        _cardMoveCount = 1;
        PreferMiddleCards();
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

    // Complete the tutorial at its first guess, or players could quit and restart it for certain wins again and again.
    private void OnGuess(HiloGuess guess)
    {
        TutorialUtils.SetCompleted(TutorialType);
        Account.SaveData(isSync: false);
    }

    private void OnCardMovedNext(CardMovedNextEvent moved)
    {
        _cardMoveCount++;
        PreferMiddleCards();
    }

    // Prefer cards of middle rank, on which no guess pays much, because the tutorial's guesses are certain to win. After the last of them,
    // any card may come.
    private void PreferMiddleCards() =>
        menu.Machine.PreferredCardIds = _cardMoveCount < menu.Model.FirstStepTutorialCount ? HiloRules.MiddleCardIds : [];

    // Stops the tutorial if the round ends before the tutorial's last step, because the guess buttons are hidden then.
    private void OnUnableToMoveNext(UnableToMoveNextEvent end) => Service.StopTutorial(this);
}
