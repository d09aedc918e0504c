// Keeps a scratch card on the counter, and replaces it after each round.
using Orvel.App.Models;
using Orvel.Play;
using Orvel.Ui.Pooling;

namespace Orvel.Games.Quick.Scratch;

public sealed class ScratchMachine(Func<SceneObject> scratchCardTemplate) : BaseMachine
{
    private const int InactivityMs = 10_000, OnboardingLoops = 3, InactivityLoops = 100;

    private ObjectPool<OrvelScratchCard> _cardPool = null!;
    private Timer _inactivityTimer = null!;
    private ScratchModel _model = null!;
    private SegmentedScratchCardModel _segment = null!;
    private int _betIndex, _cardIndex, _riskIndex;

    public event Action<bool>? ScratchStateChangedEvent;

    public OrvelScratchCard? CurrentCard { get; private set; }
    public bool IsScratching => CurrentCard is { IsScratching: true };
    public SceneObject? TutorialHandObject => CurrentCard?.TutorialHandObject;

    private static bool IsScratchOnboarded
    {
        get => PrefsUtils.GetValue(PrefsKeys.ScratchOnboarding, false);
        set => PrefsUtils.SetValue(PrefsKeys.ScratchOnboarding, value);
    }

    public void Setup(ScratchModel model, SegmentedScratchCardModel segment, int selectedBetIndex, int selectedCardIndex, int selectedRiskIndex)
    {
        _model = model;
        _segment = segment;
        _betIndex = selectedBetIndex;
        _cardIndex = selectedCardIndex;
        _riskIndex = selectedRiskIndex;
        if (CurrentCard == null)
            CreateCard();
        else
            DropCard();
    }

    public void ConfigureScratchInput(bool running)
    {
        IsRunning = CurrentCard!.ScratchMask.InputEnabled = running;
        IsReadyToUse = !running;
    }

    public void ChangeCardIndex(int index)
    {
        _cardIndex = index;
        DropCard();
    }

    /// <summary>Decides a card's result at random, and fills the card with amounts that match it.</summary>
    public ScratchTicket Generate(int riskIndex, int cardIndex)
    {
        ScratchCardModel kind = _segment.Risks[riskIndex].Cards[cardIndex];
        kind.Setup($"scratch_s{_segment.MinPlayCount}_r{riskIndex}_b{cardIndex}");
        return ScratchRules.Print(kind, kind.GetItem());
    }

    public void PlayScratchTutorial(int loopCount) => CurrentCard?.PlayHint(loopCount);

    /// <summary>Ends the scratching hint, but only for this card.</summary>
    public void CompleteScratchTutorial()
    {
        _inactivityTimer.Stop();
        CurrentCard?.StopHint();
    }

    /// <summary>Remembers that the player knows how to scratch, so the hand no longer shows it.</summary>
    public void EndOnboarding()
    {
        CompleteScratchTutorial();
        if (!IsScratchOnboarded)
            IsScratchOnboarded = true;
    }

    /// <summary>Replaces the card of an interrupted round. It may be partly scratched, so it mustn't be sold again.</summary>
    public override void BreakOff()
    {
        RemoveCard();
        CreateCard();
        Object.Unfreeze();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _cardPool = new ObjectPool<OrvelScratchCard>(scratchCardTemplate, Object, 1, 3);
        _inactivityTimer = new Timer(onTimeOver: _ => PlayScratchTutorial(InactivityLoops));
    }

    protected override void OnActivated()
    {
        ListenWhileActive<ScratchCardCompletedEvent>(OnCardCompleted, first: true);
        ListenWhileActive<BetIndexChangedEvent>(OnBetIndexChanged);
        ListenWhileActive<ScratchRequestEvent>(OnScratchRequested);
        ListenWhileActive<ScratchStartEvent>(_ => EndOnboarding());
        ListenWhileActive<ScratchSegmentChangeEvent>(change => _segment = change.Segment);
        ListenWhileActive<TutorialStartedEvent>(OnTutorialStarted);
    }

    // An inactive machine wouldn't notice that the card has left, so remove it now.
    protected override void OnDeactivated()
    {
        base.OnDeactivated();
        RemoveCard();
        IsReadyToUse = false;
    }

    protected override void OnDestroyed()
    {
        _inactivityTimer.Dispose();
        base.OnDestroyed();
    }

    // Hide the hand that shows how to scratch, because other tutorials bring their own hand.
    private void OnTutorialStarted(TutorialStartedEvent started)
    {
        if (started.Tutorial.TutorialType != TutorialType.Play)
            CompleteScratchTutorial();
    }

    private void CreateCard()
    {
        OrvelScratchCard card = CurrentCard = _cardPool.GetObject()!;
        card.Setup(Generate(_riskIndex, _cardIndex), _model.BetAmounts[_betIndex]).Bring();
        card.ScratchStateChangedEvent += OnScratchStateChanged;
        if (!IsScratchOnboarded)
            PlayScratchTutorial(OnboardingLoops);
        _inactivityTimer.Start(InactivityMs);
        ConfigureScratchInput(false);
    }

    // Replaces the card after a new choice of bet, risk or kind of card. Until the next one is there, none can be bought.
    private void DropCard()
    {
        if (IsRunning || CurrentCard == null)
            return;
        IsReadyToUse = false;
        CurrentCard.Discard();
    }

    private void RemoveCard()
    {
        _inactivityTimer.Stop();
        CurrentCard?.Halt();
        CurrentCard?.Object.Active = false;
        CurrentCard?.ScratchStateChangedEvent -= OnScratchStateChanged;
        CurrentCard = null;
    }

    private void OnCardCompleted(ScratchCardCompletedEvent completed)
    {
        RemoveCard();
        CreateCard();
    }

    private void OnBetIndexChanged(BetIndexChangedEvent change)
    {
        _betIndex = change.Index;
        DropCard();
    }

    private void OnScratchRequested(ScratchRequestEvent request)
    {
        EndOnboarding();
        CurrentCard?.ScratchAsync().Forget("the hand that scratches");
    }

    private void OnScratchStateChanged(bool isScratching) => ScratchStateChangedEvent?.Invoke(isScratching);
}
