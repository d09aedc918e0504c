// Plays Rivar, and calculates what each spin adds to the win or takes away.
using Orvel.Engine.Interface;
using Orvel.Games.Quick.Rivar;
using Orvel.Services.Ads;

namespace Orvel.Game.Tests.Games.Quick.Rivar;

public sealed class RivarPlayer : GamePlayer<TwistMenu>
{
    private long _lostToBlackHole;

    public override OrvelApp App => OrvelApp.Rivar;

    // The order of the results matters, so a full shuffle bag has no fixed return.
    public override int? BagSize => null;

    public override Move? Begin() => Press("Play");

    // Takes the win every few spins: sometimes a part of it, sometimes all.
    public override Move? Continue()
    {
        // Rivar's tutorials open in the middle of a run.
        if (Visitor.IsInTutorial && Visitor.IsInRound)
            return Press("TakePart") ?? Press("TakeAll") ?? Press("Rewind") ?? Move.Tap(Scene.Root.Child("TutorialDim"));
        bool canSpin = GameManager.Instance.Account.SoftCurrencyBalance >= Menu.CurrentBet;
        Move? take = null;
        if (Book.Rounds % 5 == 0 || !canSpin)
            take = Press("TakeAll");
        else if (Book.Rounds % 10 == 3)
            take = Press("TakePart");
        return take ?? (Menu.Machine.HasProgress ? Press("Play") : null);
    }

    protected override void Watch()
    {
        Hear<TwistDrawnEvent>(Count);
        // The video in the result popup doubles the amount taken.
        Hear<FinishEvent>(finish => Book.ExtraForVideo = finish.WinAmount > 0 ? finish.WinAmount : Book.ExtraForVideo);
        Hear<RewardedVideoCompleteEvent>(video =>
        {
            if (video.Args is not { IsSuccess: true, Place: nameof(AdPlaces.twist_rewind_rewarded) })
                return;
            Book.Expected += _lostToBlackHole;
            _lostToBlackHole = 0;
        });
    }

    private Move? Press(string button) => Menu.Object.Child(button)!.Require<Button>().Interactable ? Tap(button) : null;

    private void Count(TwistDrawnEvent spin)
    {
        int result = LastResult($"t_s0_b{Menu.SelectedBoardIndex}_r{Menu.SelectedRiskIndex}");
        decimal gain = 0, instant = 0;
        foreach ((int i, RingModel ring) in Menu.Machine.Risk.Rings.Index())
        {
            decimal[] values = [0, .. ring.Steps.Select(static step => (decimal)step.Value)];
            int from = spin.Positions[i];
            int last = ring.Steps.Count;
            int steps = 0;
            if (result == i + 2)
                steps = spin.ProgressMultiplier;
            else if (result == 1)
                steps = -1;
            int to = Math.Clamp(from + steps, 0, last);
            if (to == last)
            {
                instant = values[last];
                to = last - 3;
            }
            gain += values[to] - values[from];
        }
        _lostToBlackHole = result == 1 ? (long)(-gain * Menu.RoundBet) : 0;
        if (instant > 0)
            Book.ExtraForVideo = (long)(instant * Menu.RoundBet);
        RecordRound((long)((gain + instant) * Menu.RoundBet));
    }
}
