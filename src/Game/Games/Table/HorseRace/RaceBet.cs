// Bet button of a horse: a large card before the race, a small badge during it.
using Orvel.Ui.Controls;

namespace Orvel.Games.Table.HorseRace;

/// <summary>
/// Holds a card and a badge for the same horse under one button and shows one of them at a time.
/// Build creates both; UpdateData refreshes the stake on each and calls Arrange when betting opens
/// or closes. Arrange moves and scales the whole button, while Press scales only the face inside
/// it, so the two animations don't disturb each other.
/// </summary>
public sealed class RaceBet : BaseBetButton
{
    public const int Columns = 3;

    private const float FirstRow = 190;
    private const float Column = 352;
    private const float Row = 432;
    private const float BadgeColumn = 171;
    private const float BadgeRow = 1470;
    private const float ArriveSeconds = 0.38f;

    private static readonly Vector2 s_badgeSize = new(166, 150);

    private readonly Label _myBetText = Make.Text("", 34, weight: 800).Require<Label>();
    private readonly Label _badgeText = Make.Text("", 38, weight: 800).Require<Label>();
    private SceneObject _card = null!;
    private SceneObject _badge = null!;
    private SceneObject _face = null!;
    private HorsePortrait _portrait = null!;
    private bool _isBadge;

    public required RiderProfileView ProfileView { get; init; }
    public required ChipStack Chips { get; init; }

    protected override string DisabledMessageKey => "ANDAR_BAHAR.BET.IN_GAME_WARNING";

    public static SceneObject Build(HorseData horse)
    {
        var button = new Button();
        Color dark = horse.PlateColor.Mix(SKColors.Black, 0.4f);
        SKRect area = CardArt.Area;
        SceneObject card = new SceneObject("Portrait") { Size = new Vector2(area.Width, area.Height) }.With(
            new SceneObject("Frame").With(new Image(horse.Card.Frame)).Stretch(),
            HorsePortrait.Build(horse).At(0, 78).Out(out HorsePortrait portrait),
            new SceneObject("Plate").With(new Image(horse.Card.Plate)).Stretch(),
            Make.Text($"{horse.Number}", 38, SKColors.White, weight: 800).At(-122, 154),
            Make.Text(horse.Name, 38, weight: 700, outline: 4, outlineColor: dark).At(-54, -86),
            Make.Text("", 64, Look.Bright, weight: 800, outline: 6, outlineColor: dark).Named("Odds").At(-54, -142).Out(out Label odds),
            ChipStack.Build(96).Out(out ChipStack chips).At(102, -118));
        odds.Object.Size = new Vector2(184, 70);
        odds.AutoShrink = true;
        SurfaceLook glowLook = Look.Gold.Surface with { Radius = 46, Depth = 0, Rim = SKColors.White, RimWidth = 5 };
        SceneObject glow = Make.Box(glowLook, s_badgeSize.X + 22, s_badgeSize.Y + 22, "Glow").At(0, 0);
        SceneObject rosette = Make.Drawing(CourseArt.Rosette, 0.9f).At(62, 66);
        SceneObject badge = new SceneObject("Badge") { Size = s_badgeSize };
        SceneObject face = new SceneObject("Face").With(card, badge).Stretch();
        // Created after the card and badge it refers to, but before its stake labels are placed,
        // because those belong to the bet itself.
        var bet = new RaceBet
        {
            OddText = odds,
            HighlightStater = new() { { UIActivity.Enable, glow, rosette } },
            ProfileView = RiderProfileView.Build(horse).At(0, 22).Require<RiderProfileView>(),
            Chips = chips,
            _card = card,
            _badge = badge,
            _face = face,
            _portrait = portrait,
        };
        card.Add(Make.Box(Look.Pill, 150, 50, "MyBet").At(-84, -34).With(bet._myBetText.Object.Stretch(10, 0, 10, 0)));
        badge.With(
            glow,
            Make.Box(Look.Accent(horse.Silk).Surface with { Radius = 34 }, s_badgeSize.X, s_badgeSize.Y, "Box"),
            bet.ProfileView.Object,
            Make.Box(Look.Pill, 146, 46, "Stake").At(0, -46).With(bet._badgeText.Object.Stretch(8, 0, 8, 0)),
            rosette);
        bet._myBetText.AutoShrink = true;
        bet._badgeText.AutoShrink = true;
        // Both marks start hidden and are listed in HighlightStater, which switches them on with
        // the highlight.
        glow.Active = false;
        rosette.Active = false;
        button.StateChanged += () => bet.Press(button.IsPressed);
        // Pinned to the middle of the top edge, which is why Arrange counts x from the center and
        // uses negative y for downwards.
        return new SceneObject($"Bet{horse.Number}") { Size = card.Size }.Pin(0.5f, 1).With(button).With(bet).With(face);
    }

    public override void UpdateData(long myBet, bool isActive)
    {
        // Compared before the base method receives the new amount. The jockey cheers only for a
        // raised bet, not for an unchanged, lowered or cleared one.
        if (myBet > MyBet)
            _portrait.Cheer();
        base.UpdateData(myBet, isActive);
        string stake = $"{LocalizationUtils.Gem} {NumberUtils.ToAbbreviatedValue(myBet)}";
        // Switches the parent, so that the pill behind the text goes away too when there is no
        // bet.
        _myBetText.Object.Parent!.Active = myBet > 0;
        _myBetText.Text = stake;
        // White stakes stand out, so the player finds their own horses during the race.
        _badgeText.Text = myBet > 0 ? stake : OddText!.Text;
        _badgeText.Color = myBet > 0 ? SKColors.White : Look.Quiet;
        // Active bets need the card and inactive ones the badge, so equal flags mean that the
        // wrong one is showing. Without this check each update of a stake would restart the
        // arrival animation.
        if (_isBadge == isActive)
            Arrange(!isActive);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Arrange(isBadge: false);
        // Finishes the move that Arrange has just started, so that the cards are in place at once
        // when the screen opens.
        Tween.Kill(Object, complete: true);
    }

    // Shows a small badge in the row below the race, or a large card in the betting grid.
    private void Arrange(bool isBadge)
    {
        _isBadge = isBadge;
        _card.Active = !isBadge;
        _badge.Active = isBadge;
        // The place among the siblings decides the position, so the buttons must stand in order
        // under their parent, with no other object before them.
        int horse = Object.SiblingIndex;
        // Set before the position, because the card's y is worked out from this height.
        Object.Size = isBadge ? s_badgeSize : _card.Size;
        // Badges form one row centered for six horses: index 0 lies at -427.5 and index 5 at
        // 427.5. Cards wrap after three: index 4 has remainder 1 and quotient 1, so it lands in
        // the middle column at x 0, one row of 432 down.
        Vector2 position = isBadge
            ? new((horse - 2.5f) * BadgeColumn, -BadgeRow)
            : new((horse % Columns - 1) * Column, -FirstRow - Object.Size.Y / 2 - horse / Columns * Row);
        Tween.Kill(Object);
        // A badge starts too large and shrinks into place, while a card starts small and grows.
        Object.Scale = new Vector2(isBadge ? 1.7f : 0.6f);
        Object.ScaleTo(1, ArriveSeconds).Ease(Ease.OutBack);
        Object.MoveTo(position, ArriveSeconds).Ease(Ease.OutCubic);
    }

    private void Press(bool isDown)
    {
        // Stops the spring back from an earlier press, which would otherwise pull against the new
        // scale after quick taps.
        Tween.Kill(_face);
        if (isDown)
        {
            _face.Scale = new Vector2(0.95f);
            FeedbackManager.Provider.Feed(Feedback.ButtonClickLight);
        }
        else
        {
            _face.ScaleTo(1, 0.16f).Ease(Ease.OutBack, 3);
        }
    }
}
