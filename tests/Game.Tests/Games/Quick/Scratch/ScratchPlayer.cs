// Plays scratch cards stroke by stroke.
using Orvel.App;
using Orvel.Games.Quick.Scratch;

namespace Orvel.Game.Tests.Games.Quick.Scratch;

public sealed class ScratchPlayer : GamePlayer<ScratchMenu>
{
    private int _strokes;

    public override OrvelApp App => OrvelApp.Scratch;

    // Null: a card discarded unplayed has already used up a result from the shuffle bag.
    public override int? BagSize => null;

    public override Move? Begin() => Menu.Machine.IsReadyToUse ? Tap("Play") ?? Stroke() : null;

    public override Move? Continue() => Menu.Machine is { IsRunning: true, CurrentCard.Hand.IsScratching: false } ? Stroke() : null;

    protected override void Watch() => Hear<ScratchCardBoughtEvent>(_ =>
    {
        int risk = Menu.SelectedRiskIndex;
        int board = Menu.SelectedBoardIndex;
        ScratchCardModel kind = ((ScratchModel)GameConfigs.Instance.MachineModel!).Segments[0].Risks[risk].Cards[board];
        long win = Menu.RoundBet * (long)kind.Items[LastResult($"scratch_s0_r{risk}_b{board}")].Multiplier;
        RecordRound(win);
        Book.ExtraForVideo = win;
    });

    // Moves the pointer once across the card; five such strokes clear it.
    private Move? Stroke()
    {
        if (Menu.Machine.CurrentCard is not { IsFinalizing: false } card || Move.Tap(card.Object) == null)
            return null;
        float y = 172 - 86 * (_strokes++ % 5);
        return new Move(card.ScratchMask.Object.ToWorld(new Vector2(-380, y)), card.ScratchMask.Object.ToWorld(new Vector2(380, y)));
    }
}
