// The guest beside the table is glad when the player wins, and sorry otherwise.
using Orvel.Games.Common.Guests;

namespace Orvel.Game.Tests.Games.Common;

public sealed class GuestTests
{
    [Theory]
    [InlineData(OrvelApp.Blackjack)]
    [InlineData(OrvelApp.Roulette)]
    [InlineData(OrvelApp.HiLo)]
    public void TheGuestComesWhereThereIsRoomAndSharesThePlayersLuck(OrvelApp app)
    {
        // Every case starts its own game, since the window size and the guest's mood carry over
        // from one check to the next.
        using var game = new RestartableGame(app);
        game.Start();
        game.Run.Resize(540, 960);
        game.Run.Step(0.1);
        Assert.Null(Scene.Find<Guest>());
        game.Run.Resize(1600, 900);
        game.Run.Step(0.1);
        Guest guest = Scene.Find<Guest>()!;
        Assert.True(guest.Object.ActiveInTree);

        // At a stake of 10, a win of 30 is a gain, 0 is a loss, and 10 only returns the stake.
        Assert.Equal((GuestMood.Glad, GuestMood.Sorry, GuestMood.Calm), (After(30), After(0), After(10)));
        // Makes the guest glad again, so that the calm after 4 seconds shows that the mood wears
        // off.
        Assert.Equal(GuestMood.Glad, After(30));
        game.Run.Step(4);
        Assert.Equal(GuestMood.Calm, guest.Mood);
        game.Run.Resize(1024, 768);
        game.Run.Step(0.1);
        Assert.False(guest.Object.ActiveInTree);

        GuestMood After(long win)
        {
            new FinishEvent(win, 0, win / 10f, Scores: null) { Stake = 10 }.Raise();
            return guest.Mood;
        }
    }
}
