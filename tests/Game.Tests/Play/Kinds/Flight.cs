// A test game with a rising multiplier: the player cashes out before it crashes.
using Orvel.Play.Flight;
using Orvel.Play.Popups;
using Orvel.Ui;
using Orvel.Ui.Kit;

namespace Orvel.Game.Tests.Play.Kinds;

/// <summary>
/// Raises a multiplier until the player cashes out or it reaches a crash point drawn in advance.
/// BeginAsync goes to TakeOff directly or through an insurance offer, and _number then reports new
/// values to Climb. _shown holds the current multiplier and is null while nothing is flying, so
/// Play uses it to tell a cash-out from a new round.
/// </summary>
public sealed class Flight : KindMenu
{
    /// <summary>
    /// The climb averages (12.6 - 0.6) / 6 = 2 per second, so MayLagBy allows 0.3 seconds of it
    /// plus one gem: 31 gems for a bet of 50.
    /// </summary>
    private const float Start = 0.6f, End = 12.6f, Seconds = 6;

    private readonly MultiplierController _number = new() { Text = new Digits(100) };
    private float _crashPoint;
    private float? _shown;

    protected override long Worth => _shown is { } shown ? Gems.Win(Bet, shown) : Stake;

    // The displayed win is saved only a few times a second.
    public override bool MayLagBy(long gems) => _shown != null && gems > 0 && gems <= 1 + Bet * 0.3 * (End - Start) / Seconds;

    public override bool Play(bool isRewarded)
    {
        if (_shown is { } shown)
            Finish(Gems.Win(RoundBet, shown));
        else if (!isRewarded && !IsGameRunning && Book.Chance(0.15))
            MenuManager.Navigate(MenuType.KestivaFreePlay, new CrashFreePlayMenu.Args(FreeBet, () => base.Play(false)));
        else
            return base.Play(isRewarded);
        return false;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Object.Add(new SceneObject("Number").With(_number.Text).With(_number));
        _number.OnMultiplierUpdated += Climb;
    }

    protected override async Task BeginAsync()
    {
        await ShowAsync(0.3);
        if (Book.Chance(0.3))
            MenuManager.Navigate(MenuType.KestivaInsurance, new CrashFlightInsuranceMenu.Args(1.5f, () => TakeOff(0), () => TakeOff(1.5f)));
        else
            TakeOff(0);
    }

    protected override void Clear()
    {
        _shown = null;
        _number.ResetMultiplier();
    }

    private void TakeOff(float insurance)
    {
        Assert.True(_shown == null && OpenWagers.Count == 1, "An answer came twice, or for a round that is over.");
        // Insurance of 1.5 moves the crash from 0.6-4 to 2.1-5.5. This and _shown are set before
        // Evaluate, since Climb reads both.
        _crashPoint = Rng.Range(Start, 4) + insurance;
        _shown = Start;
        _number.Evaluate(_crashPoint, End, 0, Seconds, 0, new Curve(new Key(0, 0, 1, 1), new Key(1, 1, 1, 1)), Start);
        KeepPromising(() => Gems.Win(RoundBet, _shown.Value));
    }

    private void Climb(float multiplier)
    {
        // Finish clears _shown, so later updates can't end the round twice.
        if (_shown == null)
            return;
        _shown = multiplier < _crashPoint ? multiplier : 0;
        if (_shown == 0)
            Finish(0);
    }
}
