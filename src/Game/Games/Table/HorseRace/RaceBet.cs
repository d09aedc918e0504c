// The button at the head of a lane: the jockey, the odds and the player's stake. While bets are open, the whole lane takes the tap.
using Orvel.Ui.Controls;

namespace Orvel.Games.Table.HorseRace;

public sealed class RaceBet : BaseBetButton
{
    public const float Width = 292, Height = 100;

    private Label _myBetText = null!;
    private SceneObject _lane = null!;

    public required RiderProfileView ProfileView { get; init; }
    public required ChipStack Chips { get; init; }

    protected override string DisabledMessageKey => "ANDAR_BAHAR.BET.IN_GAME_WARNING";

    public static SceneObject Build(HorseData horse)
    {
        ButtonLook look = Look.Accent(horse.Silk);
        SceneObject glow = Make.Box(Look.Gold.Surface with { Radius = 44, Depth = 0, Rim = SKColors.White, RimWidth = 4 }, Width + 26, Height + 32, "Glow").At(0, -4);
        SceneObject card = Make.Control(new Button(), look, Width, Height, "Card");
        SceneObject odds = Make.Text("", 50, null, 800, outline: 5, outlineColor: look.Outline).Named("Odds").At(52, 1).Out(out Label oddText);
        (odds.Size, oddText.AutoShrink) = (new Vector2(172, 60), true);
        SceneObject myBet = Make.Well(168, 40, 20, "MyBet").At(52, -24).With(Make.Text("", 32, null, 800).Stretch(8, 0, 8, 0).Out(out Label myBetText));
        myBetText.AutoShrink = true;
        SceneObject lane = new SceneObject("Lane") { Size = new Vector2(760, Course.LaneHeight), CatchesInput = true }.Left(Width, -4).With(
            // Head and jockey reach into the lane above.
            new SceneObject("Head") { Size = new Vector2(170, 84), CatchesInput = true }.Left(HorseRaceManager.ParadeX(horse.Number - 1) + 64, 100),
            Make.Text(horse.Name, 42, SKColors.White, 800, outline: 6, outlineColor: new(0xFF1F6E30)).Right(184, 0),
            Make.Drawing(CourseArt.BetSpot).Right(6, 0).With(ChipStack.Build(88).Out(out ChipStack chips)));
        card.Require<ButtonFace>().Face.With(RiderProfileView.Build(horse).Left(2, 4).Out(out RiderProfileView profile), odds, myBet);
        SceneObject rosette = Make.Drawing(CourseArt.Rosette, 0.86f).Right(-48, -6);
        card.Add(lane);
        card.Add(new RaceBet
        {
            OddText = oddText,
            HighlightStater = new() { { UIActivity.Enable, glow, rosette } },
            ProfileView = profile,
            Chips = chips,
            _myBetText = myBetText,
            _lane = lane,
        });
        glow.Active = rosette.Active = false;
        return new SceneObject($"Bet{horse.Number}") { Size = card.Size }.With(glow, card, rosette);
    }

    public override void UpdateData(long myBet, bool isActive)
    {
        base.UpdateData(myBet, isActive);
        _myBetText.Object.Parent!.Active = myBet > 0;
        _myBetText.Text = $"{LocalizationUtils.Gem} {NumberUtils.ToAbbreviatedValue(myBet)}";
        OddText!.Object.Position = OddText.Object.Position with { Y = myBet > 0 ? 22 : 1 };
        OddText.Size = myBet > 0 ? 44 : 50;
        // Through the race the player finds his own horses at a glance.
        OddText.Object.Alpha = isActive || myBet > 0 ? 1 : 0.72f;
        if (_lane.BlocksInput == isActive)
            return;
        _lane.BlocksInput = isActive;
        Tween.Kill(_lane);
        _lane.FadeTo(isActive ? 1 : 0, 0.25f).Delay(isActive ? 0.55f : 0);
    }
}
