// A tutorial in which players choose freely, and every guess wins.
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

    private void OnGuess(HiloGuess guess)
    {
        // Complete the tutorial at once, or players could restart it and win again.
        TutorialUtils.SetCompleted(TutorialType);
        Account.SaveData(isSync: false);
    }

    private void OnCardMovedNext(CardMovedNextEvent moved)
    {
        _cardMoveCount++;
        PreferMiddleCards();
    }

    // Every guess wins here, so avoid cards with high payouts.
    private void PreferMiddleCards() =>
        menu.Machine.PreferredCardIds = _cardMoveCount < menu.Model.FirstStepTutorialCount ? HiloRules.MiddleCardIds : [];

    // Stops the tutorial if the round ends early, because the guess buttons are disabled then.
    private void OnUnableToMoveNext(UnableToMoveNextEvent end) => Service.StopTutorial(this);
}
