// The cards on the table: the centre card, and a tray for each side's cards.
using Orvel.Games.Common.Cards;
using static Orvel.Games.Table.AndarBahar.TerraceArt;

namespace Orvel.Games.Table.AndarBahar;

/// <summary>The object's origin is the middle of the centre card.</summary>
public sealed class CardMat : Component
{
    public const float SideX = 338, TrayHeight = 288;

    /// <summary>
    /// Number of cards per side that stay visible; DealSideAsync fades out older ones.
    /// </summary>
    private const int FanCards = 4;
    private const float FanStep = 56, GatherSeconds = 0.3f;

    private static readonly Vector2 s_sideCard = new(172, 258), s_centreCard = new(208, 312);

    /// <summary>
    /// Cards of each side, oldest first, indexed by side (0 is Andar, 1 is Bahar). They are also in
    /// Dealer.DealtCards, so whatever resets the dealer must clear these piles too.
    /// </summary>
    private readonly List<PlayingCard>[] _piles = [[], []];
    private readonly SceneObject _cards = new("Cards");
    private readonly SceneObject _start = new("Start") { TurnY = 180 };
    private readonly SceneObject _centre = new("Centre") { Size = s_centreCard };
    /// <summary>
    /// Shared target for the cards of both sides; DealSideAsync moves it before each card.
    /// </summary>
    private readonly SceneObject _landing = new("Landing") { Size = s_sideCard };
    private readonly SceneObject _centreGlow = Glow(s_centreCard.X + 16, s_centreCard.Y + 16, 26);
    private readonly SceneObject _matchGlow = Glow(s_sideCard.X + 16, s_sideCard.Y + 16, 22);
    private readonly SceneObject[] _hints = [Hint(0, "ANDAR_BAHAR.FIRST_CARD"), Hint(1, "ANDAR_BAHAR.SECOND_CARD")];
    private readonly SceneObject _shade = new("Shade") { Active = false };
    private readonly SceneObject _rays = Make.Rays(330, new(0x70FFE080), 12, 24);
    private readonly Burst _petals = new()
    {
        Picture = Drawing("petal"), Colors = [], Count = 16, Area = 0.4f * s_sideCard,
        Speed = (700, 1400), Spread = 110, Gravity = -1000, Drag = 2.4f,
        Life = (0.9f, 1.5f), Size = (28, 54), Spin = 260,
    };
    /// <summary>
    /// Set by Build, like Dealer, so a mat has to be created there.
    /// </summary>
    private Label _count = null!;

    public Dealer Dealer { get; private set; } = null!;

    /// <param name="pack">Position of the pack, where all cards come from.</param>
    /// <param name="count">Shows the number of dealt cards.</param>
    public static SceneObject Build(Vector2 pack, float packHeight, Label count)
    {
        var mat = new CardMat { _count = count };
        mat._start.Position = pack;
        mat._start.Size = new Vector2(packHeight / 1.5f, packHeight);
        mat.Dealer = new Dealer(static () => PlayingCard.Build(), mat._cards, mat._start);
        mat._rays.Active = false;
        return new SceneObject("Mat") { Size = new Vector2(1040, s_centreCard.Y), BlocksInput = false, Components = { mat.Dealer, mat } }.With(
            Part("lotus", 1.08f),
            Tray(0).With(mat._hints[0]),
            Tray(1).With(mat._hints[1]),
            mat._cards.With(mat._start, mat._centre, mat._landing, mat._shade.With(Shade(-SideX), Shade(SideX)), mat._rays, mat._centreGlow, mat._matchGlow),
            new SceneObject("Petals") { Components = { mat._petals } });
    }

    /// <summary>
    /// Must be the first card dealt after a reset: ShowMatch takes DealtCards[0] for the centre
    /// card, and CollectSideCards spares it.
    /// </summary>
    public Task DealCentreAsync(int id) => Dealer.Deal(_centre, id);

    /// <summary>Deals a card to one side, where the last four cards stay visible as a fan.</summary>
    public Task DealSideAsync(int side, int id)
    {
        List<PlayingCard> pile = _piles[side];
        // From the second card on, hide the hint text, which the first card no longer covers.
        _hints[side].Active = pile.Count == 0;
        // Counts the new card too, which isn't in the pile yet. The fan grows to four cards and
        // then keeps its width.
        int shown = Math.Min(pile.Count + 1, FanCards);
        // Moves the visible cards one place along before the new card joins the pile, so pile[^1]
        // is still the previous card. With four cards there, ages 1 to 3 go to places 1 to 3. Age
        // 4 also ends at place 3, then vanishes. Cards older than that are already hidden.
        for (int age = 1; age <= Math.Min(pile.Count, FanCards); age++)
        {
            SceneObject older = pile[^age].Object;
            older.MoveTo(PlaceOf(Math.Min(age, FanCards - 1)), 0.22f).Ease(Ease.OutCubic);
            // Wait for the 0.22 s move to end, when the next card has reached the same place, so
            // no gap shows in the fan.
            if (age == FanCards)
                older.FadeTo(0, 0.01f).Delay(0.22f);
        }
        _landing.Position = PlaceOf(0);
        PlayingCard card = Dealer.DrawCard(id);
        pile.Add(card);
        return card.Swipe.Bring(_landing);

        // Centres the fan on the side's tray, at x -338 for side 0 and 338 for side 1. With four
        // cards shown, ages 0 to 3 get offsets of 84, 28, -28 and -84, so the newest card is on
        // the right.
        Vector2 PlaceOf(int age) => new((2 * side - 1) * SideX + FanStep * ((shown - 1) / 2f - age), 0);
    }

    public void ShowCount(int count)
    {
        _count.Text = count > 0 ? $"{count}" : "";
        // The box would look broken without a number.
        _count.Object.Parent!.Active = count > 0;
        _count.Object.PopFrom(1.3f, 0.2f);
    }

    /// <summary>Highlights the centre card and the match, and darkens all other cards.</summary>
    public void ShowMatch()
    {
        // Relies on the deal's order: the centre card came first and the match last. Call this
        // only once the matching card has been dealt, and before any other.
        SceneObject centre = Dealer.DealtCards[0].Object, match = Dealer.DealtCards[^1].Object;
        _rays.Position = _matchGlow.Position = match.Position;
        _shade.Active = _rays.Active = _matchGlow.Active = _centreGlow.Active = true;
        // The last highlight left the shade at full opacity, so reset it before fading in.
        _shade.Alpha = 0;
        _shade.FadeTo(1, 0.2f);
        // The order matters, because each call puts its layer above the previous ones. The shade
        // ends up over all other cards, and the match on top of everything here.
        foreach (SceneObject layer in (ReadOnlySpan<SceneObject>)[_shade, _rays, _centreGlow, centre, _matchGlow, match])
            layer.MoveToFront();
        ReadOnlySpan<(SceneObject, float)> scales = [(match, 1.12f), (_matchGlow, 1.12f), (centre, 1), (_centreGlow, 1), (_rays, 1)];
        foreach ((SceneObject layer, float scale) in scales)
        {
            // Start at 80% of the final scale: the match grows from 0.896 to 1.12.
            layer.Scale = new Vector2(0.8f * scale);
            layer.ScaleTo(scale, 0.4f).Ease(Ease.OutBack, 4);
        }
        _petals.Play(match.Position);
        _petals.Play(centre.Position);
    }

    public void CollectSideCards()
    {
        // Skips the centre card, which stays on the table, and returns the others newest first.
        // The list is copied before the reset starts, and nothing waits for the reset to finish.
        Dealer.ResetDealtCards([.. Dealer.DealtCards.Skip(1).Reverse()], animation: false, returnToDeck: true).Forget("collecting the cards");
        ForgetSideCards();
    }

    /// <summary>Returns all cards to the pack, the centre card included.</summary>
    public async Task ClearAsync(bool isImmediate, CancellationToken token)
    {
        // Remove the highlight first, or the glows and rays would stay behind while their cards
        // fly off.
        _shade.Active = _rays.Active = _matchGlow.Active = _centreGlow.Active = false;
        ForgetSideCards();
        if (!isImmediate)
        {
            // Cards that have faded out of a fan have an alpha of 0, so they don't fly back
            // visibly. ResetDealer below handles them with the rest.
            foreach (PlayingCard card in Dealer.DealtCards.Where(static card => card.Object.Alpha > 0))
            {
                // Stop a deal or fan movement that is still running, so it doesn't compete with
                // the flight back.
                Tween.Kill(card.Object);
                card.ReturnTo(_start).Forget("gathering a card");
            }
            // Gives the cards time to fly, since their returns aren't awaited. An immediate clear
            // skips both the flight and this pause.
            await Frame.Delay(GatherSeconds, token);
        }
        Dealer.ResetDealer();
    }

    /// <summary>
    /// Resets only the mat's own record: piles, hints and the count. Callers must return the cards
    /// through the dealer themselves.
    /// </summary>
    private void ForgetSideCards()
    {
        Array.ForEach(_piles, static pile => pile.Clear());
        Array.ForEach(_hints, static hint => hint.Active = true);
        ShowCount(0);
    }

    /// <summary>
    /// One side's half of the shade, 5 units inside the tray's edge all round. Both halves are
    /// children of _shade, so they fade together.
    /// </summary>
    private static SceneObject Shade(float x) => Make.Box(SurfaceLook.Plain(Plum.WithAlpha(150), 30), Spot.SideWidth - 10, TrayHeight - 10).At(x, 0);

    private static SceneObject Tray(int side) =>
        Make.Box(Inlay(ColorOf(side), 34), Spot.SideWidth, TrayHeight, "Tray").At((2 * side - 1) * SideX, 0).With(Part(side == 0 ? "tray-sun" : "tray-moon"));

    private static SceneObject Hint(int side, string key)
    {
        SceneObject hint = Make.Text(Text(key), 40, ColorOf(side).Mix(Ivory, 0.55f), weight: 700).Named("Hint").At(0, -62);
        hint.Require<Label>().LineHeight = 1.1f;
        return hint;
    }
}
