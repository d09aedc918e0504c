// Button for a bet: on Andar, on Bahar, or on how many cards will be dealt.
using Orvel.Services.Ads;
using Orvel.Ui.Controls;
using static Orvel.Games.Table.AndarBahar.TerraceArt;

namespace Orvel.Games.Table.AndarBahar;

/// <summary>
/// Builds the spots of the board and shows on them how a round ended. BuildSide and BuildRange
/// choose colours, sizes and label places, and Build assembles the parts, adding an AndarBaharBet
/// for the bet logic and a Spot for the display to the same object. ShowResult starts tweens tied
/// to this component; Open ends them and brings back chips, label and scale, so it has to run
/// before the spot serves another round.
/// </summary>
public sealed class Spot(AndarBaharBet bet, Label pay) : Component
{
    public const float SideWidth = 364, RangeWidth = 336, RangeHeight = 116;

    /// <summary>
    /// Longer payouts shrink to this width through AutoShrink, so the label stays around the chips
    /// it is centred on.
    /// </summary>
    private const float PayWidth = 190;

    public AndarBaharBet Bet => bet;

    public static SceneObject BuildSide(int side)
    {
        // Labels go towards the outer edge and chips towards the middle of the board: side 0 has
        // its labels at x = -52 and its chips at x = 112.
        float outwards = side == 0 ? -1 : 1;
        Color ink = ColorOf(side).Mix(Plum, 0.7f);
        return Build(side == 0 ? "Andar" : "Bahar", ColorOf(side), SideWidth, 124, chipsAt: new(-outwards * 112, -4), chipSize: 92, padlock: null,
            Make.Text("", 58, weight: 800, outline: 5, outlineColor: ink).At(outwards * 52, 22),
            Make.Text("", 42, new(0xFFFFF0A0), weight: 800, outline: 4, outlineColor: ink).At(outwards * 52, -30));
    }

    public static SceneObject BuildRange(int range) => Build($"Range{range}", Violet, RangeWidth, RangeHeight, chipsAt: new(108, -4), chipSize: 84,
        AndarBaharBet.BuildLock(AdPlaces.range_bet_unlock_rewarded, 36),
        Make.Text("", 50, weight: 800, outline: 4, outlineColor: Plum).At(-22, 20),
        Make.Text("", 40, new(0xFFFFE070), weight: 800, outline: 4, outlineColor: Plum).At(-22, -26));

    public void Open(bool canWin)
    {
        // Comes first, because a fade or a delayed pop-up that is still running would overwrite
        // the values set below.
        Tween.Kill(this);
        Object.Require<Button>().Interactable = canWin;
        Object.Scale = Vector2.One;
        pay.Object.Active = false;
        bet.Chips.Object.Alpha = 1;
        bet.NameText!.Object.Alpha = canWin ? 1 : 0.4f;
        bet.OddText!.Object.Active = canWin;
    }

    public void ShowResult(bool hasWon, long reward)
    {
        bet.IsHighlighted = hasWon;
        if (!hasWon)
        {
            bet.Chips.Object.FadeTo(0.3f, 0.4f).For(this);
            return;
        }
        Object.PunchScale(new Vector2(0.08f), 0.5f, 4).For(this);
        // A winning spot with reward 0 still lights up and bounces, but shows no amount.
        pay.Object.Active = reward > 0;
        pay.Text = $"+{StringUtils.ToDotNumber(reward)}";
        // Starts at zero, or the payout would be visible at its old size during the delay of 0.25
        // seconds.
        pay.Object.Scale = Vector2.Zero;
        pay.Object.ScaleTo(1, 0.35f).Ease(Ease.OutBack, 3).Delay(0.25f).For(this);
    }

    private static ButtonLook SpotLook(Color color)
    {
        ButtonLook look = Look.Accent(color);
        return look with
        {
            Surface = look.Surface with
            {
                Top = color.Mix(Ivory, 0.12f),
                Middle = null,
                Bottom = color.Mix(Plum, 0.22f),
                GlossAlpha = 0.14f,
                Rim = Brass,
                RimWidth = 4,
                RimInset = 0,
            },
        };
    }

    private static SceneObject Build(
        string name, Color color, float width, float height, Vector2 chipsAt, float chipSize,
        SceneObject? padlock, SceneObject title, SceneObject odds)
    {
        // With the shift by -4, the glow sticks out 7 at the top and at each side, but 15 at the
        // bottom.
        SceneObject glow = Glow(width + 14, height + 22, 44).At(0, -4);
        SceneObject spot = Make.Control(new Button(), SpotLook(color), width, height, name);
        SceneObject ring = Part("chip-place", chipSize / 100).At(chipsAt.X, chipsAt.Y);
        SceneObject chips = ChipStack.Build(chipSize).At(chipsAt.X, chipsAt.Y);
        SceneObject win = Make.Text("", 60, Look.Bright, weight: 800, outline: 8, outlineColor: Plum).Named("Pay").At(chipsAt.X, chipsAt.Y + 50);
        win.Active = false;
        win.Size = new Vector2(PayWidth, 90);
        win.Require<Label>().AutoShrink = true;
        // Later children cover earlier ones: the lock lies over labels and chips, and the payout
        // over everything.
        spot.Require<ButtonFace>().Face.With(ring, title.Named("Name"), odds.Named("Odds"), chips, padlock, win);
        var bet = spot.Add(new AndarBaharBet
        {
            Chips = chips.Require<ChipStack>(),
            NameText = title.Require<Label>(),
            OddText = odds.Require<Label>(),
            HighlightStater = new() { { UIActivity.Enable, glow } },
            UnlockRewardedVideoBtn = padlock?.Require<BaseRewardedVideoBtn>(),
        });
        // The glow is a sibling placed before the spot, so it shines from behind and the bounce in
        // ShowResult doesn't scale it.
        return new SceneObject(name + "Place") { Size = spot.Size }.With(glow, spot.With(new Spot(bet, win.Require<Label>())));
    }
}
