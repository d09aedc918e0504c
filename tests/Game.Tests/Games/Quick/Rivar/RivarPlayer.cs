// How Rivar is played, and what each card of its deck adds to the rings or takes from them.
using Orvel.Engine.Interface;
using Orvel.Games.Quick.Rivar;
using Orvel.Services.Ads;

namespace Orvel.Game.Tests.Games.Quick.Rivar;

public sealed class RivarPlayer : GamePlayer<TwistMenu>
{
    private long _swallowed;

    public override OrvelApp App => OrvelApp.Rivar;

    // The order of the cards matters too.
    public override int? DeckSize => null;

    public override Move? Begin() => Press("Play");

    // He takes every few spins, now a part and now all.
    public override Move? Continue()
    {
        // Its lessons come in the middle of a run.
        if (Visitor.IsTaught && Visitor.IsInRound)
            return Press("TakePart") ?? Press("TakeAll") ?? Press("Rewind") ?? Move.Tap(Scene.Root.Child("TutorialDim"));
        bool canSpin = GameManager.Instance.Account.SoftCurrencyBalance >= Menu.CurrentBet;
        Move? take = Book.Rounds % 5 == 0 || !canSpin ? Press("TakeAll") : Book.Rounds % 10 == 3 ? Press("TakePart") : null;
        return take ?? (Menu.Machine.HasProgress ? Press("Play") : null);
    }

    protected override void Watch()
    {
        Hear<TwistDrawnEvent>(Count);
        // The popup's video doubles what is taken.
        Hear<FinishEvent>(finish => Book.VideoBrings = finish.WinAmount > 0 ? finish.WinAmount : Book.VideoBrings);
        Hear<RewardedVideoCompleteEvent>(video =>
        {
            if (video.Args is { IsSuccess: true, Place: nameof(AdPlaces.twist_rewind_rewarded) })
                (Book.Expected, _swallowed) = (Book.Expected + _swallowed, 0);
        });
    }

    private Move? Press(string button) => Menu.Object.Child(button)!.Require<Button>().Interactable ? Tap(button) : null;

    private void Count(TwistDrawnEvent spin)
    {
        int card = LastCard($"t_s0_b{Menu.SelectedBoardIndex}_r{Menu.SelectedRiskIndex}");
        decimal gain = 0, instant = 0;
        foreach ((int i, RingModel ring) in Menu.Machine.Risk.Rings.Index())
        {
            decimal[] values = [0, .. ring.Steps.Select(static step => (decimal)step.Value)];
            int from = spin.Positions[i], last = ring.Steps.Count;
            int to = Math.Clamp(from + (card == i + 2 ? spin.ProgressMultiplier : card == 1 ? -1 : 0), 0, last);
            if (to == last)
                (instant, to) = (values[last], last - 3);
            gain += values[to] - values[from];
        }
        _swallowed = card == 1 ? (long)(-gain * Menu.RoundBet) : 0;
        if (instant > 0)
            Book.VideoBrings = (long)(instant * Menu.RoundBet);
        Drawn((long)((gain + instant) * Menu.RoundBet));
    }
}
