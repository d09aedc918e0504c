// The actions of a Blackjack round as commands that change a hand and animate its cards.
using Orvel.Games.Common.Cards;

namespace Orvel.Games.Cards.Blackjack;

/// <param name="CardDrawn">Called before the card is shown, to save the payout before the player can quit.</param>
public sealed record BlackjackCommandContext(
    Dealer CardDealer, BlackjackTable Table, Func<BlackjackSeat, IBlackjackCardSelector> SelectorResolver, Action<BlackjackSeat> CardDrawn);

/// <param name="launchStagger">Seconds until the next card may be dealt; a negative value waits until this card has landed.</param>
public sealed class DealCardCommand(
    BlackjackCommandContext context, BlackjackSeat seat, int handIndex, bool faceUp = true, float launchStagger = -1) : GameCommandBase
{
    /// <summary>
    /// Set when the card is drawn and cleared by the undo, so a second undo fails instead of
    /// removing the card twice.
    /// </summary>
    private PlayingCard? _dealtCard;

    /// <summary>
    /// The card's animation, which can outlast the command when a stagger is given. Await it to
    /// know that the card has landed; before the command runs it is a completed task, so awaiting
    /// it then returns at once.
    /// </summary>
    public Task Presentation { get; private set; } = Task.CompletedTask;

    protected override async Task<GameCommandResult> OnExecuteAsync(CancellationToken cancellationToken)
    {
        BlackjackHand hand = seat.GetHand(handIndex);
        _dealtCard = context.CardDealer.DrawCard(context.SelectorResolver(seat).SelectCard(context.CardDealer.Deck, hand, seat.IsDealer));
        hand.AddCard(_dealtCard.Id);
        // The hand must already hold the card here, because the machine's handler checks whether
        // the player's hands are complete and may fix the payout.
        context.CardDrawn(seat);
        Presentation = PresentAsync(_dealtCard, seat.GetPile(handIndex), cancellationToken);
        // With a stagger, the animation goes on after the command has ended, and an exception in
        // it surfaces only where `Presentation` is awaited.
        await (launchStagger < 0 ? Presentation : Frame.Delay(launchStagger, cancellationToken));
        return GameCommandResult.Ok();
    }

    protected override async Task<GameCommandResult> OnUndoAsync(CancellationToken cancellationToken)
    {
        if (_dealtCard is not { } card)
            return GameCommandResult.Fail("No card was dealt.");
        // The animation must end before its card is taken off the pile. If it failed or was
        // cancelled, this await throws and the hand keeps the card.
        await Presentation;
        seat.GetHand(handIndex).RemoveCard(card.Id);
        _dealtCard = null;
        await seat.GetPile(handIndex).ReturnAsync(card, context.CardDealer, returnToDeck: true, cancellationToken);
        return GameCommandResult.Ok();
    }

    private async Task PresentAsync(PlayingCard card, CardPile pile, CancellationToken token)
    {
        // The slot is prepared before the first wait, so overlapping deals take their slots in the
        // order they were launched.
        await CardDealAnimation.PlayAsync(card, pile.PrepareNextSlot(), token);
        // Attaching starts in both cases, but a face-up card is waited for until it has turned, a
        // face-down one until it is attached.
        Task attached = pile.AttachAsync(card, token);
        await (faceUp ? pile.TurnUpAsync(card, token) : attached);
    }
}

/// <summary>Deals two cards to each seat, the dealer's second one face down.</summary>
public sealed class DealRoundCommand : GameCommandBase
{
    public const int CardsPerHand = 2;
    public const float LaunchStagger = 0.3f;

    private readonly DealCardCommand[] _dealCommands;
    private readonly CompositeGameCommand _composite;

    public DealRoundCommand(BlackjackCommandContext context)
    {
        // The pass is the outer loop, so each seat gets a first card before any gets a second. If
        // the seats are P and dealer D, the order is P, D, P, D, and only the last card fails both
        // tests (it is the dealer's, and 2 < 2 is false). The array fixes the command objects, so
        // the composite and the wait for their animations use the same ones.
        _dealCommands =
        [
            .. from pass in Enumerable.Range(1, CardsPerHand)
               from seat in context.Table.SeatsInOrder
                  select new DealCardCommand(context, seat, handIndex: 0, faceUp: !seat.IsDealer || pass < CardsPerHand, LaunchStagger),
        ];
        _composite = new CompositeGameCommand(_dealCommands);
    }

    protected override async Task<GameCommandResult> OnExecuteAsync(CancellationToken cancellationToken)
    {
        GameCommandResult result = await _composite.ExecuteAsync(cancellationToken);
        // The composite ends one stagger after the last launch, while cards may still be moving.
        // Commands that never ran hold a completed task, so a failed deal doesn't block here.
        foreach (DealCardCommand deal in _dealCommands)
            await deal.Presentation;
        return result;
    }

    protected override Task<GameCommandResult> OnUndoAsync(CancellationToken cancellationToken) => _composite.UndoAsync(cancellationToken);
}

public sealed class HitCommand(BlackjackCommandContext context, BlackjackSeat seat, int handIndex) : GameCommandBase
{
    /// <summary>
    /// Kept in a field because the undo needs the same command, which remembers the drawn card.
    /// </summary>
    private readonly DealCardCommand _dealCard = new(context, seat, handIndex);

    public override bool CanExecute => seat.GetHand(handIndex).CanHit;

    protected override Task<GameCommandResult> OnExecuteAsync(CancellationToken cancellationToken) => _dealCard.ExecuteAsync(cancellationToken);

    protected override Task<GameCommandResult> OnUndoAsync(CancellationToken cancellationToken) => _dealCard.UndoAsync(cancellationToken);
}

public sealed class StandCommand(BlackjackSeat seat, int handIndex) : GameCommandBase
{
    public override bool CanExecute => !seat.GetHand(handIndex).IsResolved;

    protected override Task<GameCommandResult> OnExecuteAsync(CancellationToken cancellationToken)
    {
        seat.GetHand(handIndex).Stand();
        return Task.FromResult(GameCommandResult.Ok());
    }

    protected override Task<GameCommandResult> OnUndoAsync(CancellationToken cancellationToken)
    {
        seat.GetHand(handIndex).Unstand();
        return Task.FromResult(GameCommandResult.Ok());
    }
}

public sealed class DoubleDownCommand(
    BlackjackCommandContext context, BlackjackSeat seat, int handIndex, Func<bool> trySpendExtraBet, Action refundExtraBet) : GameCommandBase
{
    private readonly DealCardCommand _dealCard = new(context, seat, handIndex);
    /// <summary>
    /// Set only at the end, so a double that was refused or threw can't be undone.
    /// </summary>
    private bool _isExecuted;

    public override bool CanExecute => Hand.CanDoubleDown;
    public override bool CanUndo => _isExecuted;

    private BlackjackHand Hand => seat.GetHand(handIndex);

    protected override async Task<GameCommandResult> OnExecuteAsync(CancellationToken cancellationToken)
    {
        // Charge before touching the hand, so that a refusal leaves nothing to restore.
        if (!trySpendExtraBet())
            return GameCommandResult.Fail("Insufficient balance for double down.");
        // Mark the hand before the draw: drawing may decide the payout, which has to be worked out
        // from a doubled hand.
        Hand.MarkDoubled();
        seat.RefreshBets();
        // Don't undo the double if dealing the card fails: an empty shoe throws, and the whole round is refunded.
        await _dealCard.ExecuteAsync(cancellationToken);
        // A doubled hand gets exactly one card, so standing ends its turn.
        Hand.Stand();
        _isExecuted = true;
        return GameCommandResult.Ok();
    }

    protected override async Task<GameCommandResult> OnUndoAsync(CancellationToken cancellationToken)
    {
        // Undo the steps in reverse and refund last, after the card has been taken back.
        Hand.Unstand();
        await _dealCard.UndoAsync(cancellationToken);
        Hand.UnmarkDoubled();
        seat.RefreshBets();
        refundExtraBet();
        _isExecuted = false;
        return GameCommandResult.Ok();
    }
}

public sealed class SplitCommand(
    BlackjackCommandContext context, BlackjackSeat seat, int handIndex, Func<bool> trySpendExtraBet, Action refundExtraBet) : GameCommandBase
{
    /// <summary>
    /// Null until the split has been made, which is also what tells `CanUndo` that there is
    /// something to undo.
    /// </summary>
    private CompositeGameCommand? _deals;

    public override bool CanExecute => seat.CanSplit(handIndex);
    public override bool CanUndo => _deals != null;

    protected override async Task<GameCommandResult> OnExecuteAsync(CancellationToken cancellationToken)
    {
        if (!trySpendExtraBet())
            return GameCommandResult.Fail("Insufficient balance for split.");
        // Split before building the deals, because the new hand's index is read from the grown
        // list. Splitting hand 0 of one hand gives a count of 2, so the cards go to hands 0 and 1;
        // splitting hand 0 of two gives 3, so they go to 0 and 2.
        await seat.SplitAsync(handIndex, cancellationToken);
        _deals = new CompositeGameCommand(
        [
            new DealCardCommand(context, seat, handIndex),
            new DealCardCommand(context, seat, seat.Hands.Count - 1),
        ]);
        return await _deals.ExecuteAsync(cancellationToken);
    }

    protected override async Task<GameCommandResult> OnUndoAsync(CancellationToken cancellationToken)
    {
        // Take back both dealt cards before the hands are joined again, while their indexes still
        // point to the right hands.
        await _deals!.UndoAsync(cancellationToken);
        await seat.UndoSplitAsync(handIndex, cancellationToken);
        _deals = null;
        refundExtraBet();
        return GameCommandResult.Ok();
    }
}

/// <summary>Replaces the hand's last card with a new one from the deck.</summary>
public sealed class SwapCardCommand(BlackjackCommandContext context, BlackjackSeat seat, int handIndex) : GameCommandBase
{
    public override bool CanExecute => seat.GetHand(handIndex).CanSwap;
    public override bool CanUndo => false;

    protected override async Task<GameCommandResult> OnExecuteAsync(CancellationToken cancellationToken)
    {
        CardPile pile = seat.GetPile(handIndex);
        if (pile.Cards is not [.., var card])
            return GameCommandResult.Fail("Pile is empty.");
        // The old card leaves the hand before the new one is drawn, so the selector and the payout
        // check see the hand without it.
        seat.GetHand(handIndex).RemoveLastCard();
        await pile.ReturnAsync(card, context.CardDealer, returnToDeck: false, cancellationToken);
        return await new DealCardCommand(context, seat, handIndex).ExecuteAsync(cancellationToken);
    }

    protected override Task<GameCommandResult> OnUndoAsync(CancellationToken cancellationToken) =>
        Task.FromResult(GameCommandResult.Fail("Swap cannot be undone."));
}
