/*
 * Builds two gallery pages for looking over the cards: a still grid with both front designs, and a
 * table where a Dealer deals the court cards round after round. The second page starts an endless
 * task that runs beside it and stops once the page is no longer alive.
 */
using Orvel.Ui;

namespace Orvel.Games.Common.Cards;

internal static class CardPages
{
    [GalleryPage("cards")]
    private static SceneObject WholeDeck()
    {
        SceneObject page = Make.Backdrop();
        // Fills eight rows of seven: 52 normal cards, rank by rank through the four suits, then
        // four Hi-Lo cards. Index 5 gives rank 2 of diamonds, id 14; the last four get ids 1, 17,
        // 33 and 49, one from each suit.
        for (int i = 0; i < 56; i++)
        {
            bool isPaper = i < CardUtils.TotalCardCount;
            CardFace face = isPaper ? CardFace.Sprite : CardFace.Layered;
            SceneObject card = page.Add(PlayingCard.Build(face).At(150 * (i % 7 - 3), 790 - 226 * (i / 7)));
            card.Size *= 1.16f;
            card.Require<PlayingCard>().Setup(isPaper ? Cards.Of(i / 4 + 1, (CardSuite)(i % 4)) : (i - CardUtils.TotalCardCount) * 16 + 1);
        }
        return page;
    }

    [GalleryPage("cards-dealt")]
    private static SceneObject Dealing()
    {
        SceneObject page = Make.Backdrop();
        SceneObject pack = page.Add(CardArt.Pack(300).At(380, 700));
        SceneObject start = page.Add(new SceneObject("Start") { Size = pack.Size, Position = pack.Position, TurnY = 180 });
        SceneObject[] places =
        [
            .. Enumerable.Range(0, 6).Select(i =>
                page.Add(new SceneObject("Place") { Size = new(320, 480), TurnY = 180 }.At(345 * (i % 3 - 1), 150 - 540 * (i / 3)))),
        ];
        var dealer = new Dealer(static () => PlayingCard.Build(), page, start);
        DealAsync(page.With(dealer), dealer, places).Forget("dealing");
        return page;
    }

    private static async Task DealAsync(SceneObject page, Dealer dealer, SceneObject[] places)
    {
        for (int suit = 0; page.IsAlive; suit++)
        {
            await Frame.Next(dealer.Lifetime);
            dealer.ResetDealer();
            foreach ((int i, SceneObject place) in places.Index())
            {
                // Deals jack, queen and king of one suit, then of the suit three further on,
                // modulo 4: hearts and spades in the first round, diamonds and hearts in the
                // second. The two suits always differ, so no card is needed twice in a round.
                int id = Cards.Of(Cards.JackRank + i % 3, (CardSuite)((suit + 3 * (i / 3)) % 4));
                PlayingCard card = await dealer.DealAsync(place, id);
                await card.FaceSwapper.Flip(0.3f, Ease.InOutSine);
            }
            await Frame.Delay(2, dealer.Lifetime);
        }
    }
}
