// A betting spot on the counter, with its winning dice, odds, chips and payout.
using Orvel.Services.Ads;
using Orvel.Ui.Controls;
using static Orvel.Games.Table.SicBo.SicBoArt;
using static Orvel.Games.Table.SicBo.SicBoBetType;

namespace Orvel.Games.Table.SicBo;

/// <summary>
/// Instances come from Build, which creates the parts and hands over those that change with a
/// result. ShowResult and HideResult then only switch and animate these parts.
/// </summary>
public sealed class BetSpot(AndarBaharBet bet, SceneObject shade, SceneObject tag, Burst sparks) : Component
{
    /// <summary>
    /// Shared by the spot, its glow, its shade and its lock, so that the covers fit the corners.
    /// </summary>
    private const float Radius = 28, Margin = 18;

    private static readonly SurfaceLook s_lit = new()
    {
        Top = new(0xFFFFEE9A), Bottom = new(0xFFF79A0C), Radius = Radius, Rim = SKColors.White, RimWidth = 5,
        Gloss = Gloss.Strip, Glow = new(0xFFFFD84D), GlowSize = 14,
    };

    public AndarBaharBet Bet => bet;

    /// <summary>
    /// Relies on the order of SicBoBetType: the single numbers come first, up to Six, and their
    /// values must start at 1 because they index Faces. Numbers show a die, while other bets get a
    /// title and a hint.
    /// </summary>
    public static SceneObject Build(SicBoBetType type, float width, float height)
    {
        SceneObject spot = Make.Control(new Button(), SpotLook(type), width, height, type.ToString());
        SceneObject face = spot.Require<ButtonFace>().Face;
        SceneObject glow = new SceneObject("Glow") { Components = { new Surface(s_lit) } }.Stretch();
        SceneObject odds = Words("", 34, Gold).Out(out Label oddText);
        Label? name = null;
        (float chip, Vector2 seat) = type <= Six ? (64f, new Vector2(width / 2 - 37, 16)) : (78f, new Vector2(width / 2 - 52, -20));
        face.With(glow, Part("seat", chip / 80).At(seat.X, seat.Y));
        if (type <= Six)
        {
            face.With(Make.Drawing(Faces[(int)type - 1], 0.76f).Left(11, 16), odds.Pin(0, 0, Margin + 19, 28));
        }
        else
        {
            SceneObject title = Words("", type <= AnyTriple ? 38 : 42, SKColors.White).Pin(0, 1, Margin, -32).Out<Label>(out name);
            face.With(title, BuildHint(type), odds.Pin(0, 0, Margin, 26));
        }

        var dark = new Surface(SurfaceLook.Plain(new(0xA804201C), Radius));
        SceneObject shade = new SceneObject("Shade") { Active = false, Components = { dark } }.Stretch(0, 0, 0, -8);
        // Stays null for bets that can't be locked, and so does their unlock button below.
        SceneObject? veil = SicBoRules.CanBeLocked(type) ? BuildLock(seat) : null;
        SceneObject tag = Make.Box(Look.Pill with { Rim = Gold, RimWidth = 4 }, 150, 56, "Paid").Pin(0, 0, 78, 22)
            .With(Make.Text("", 38, Look.Good, weight: 800).Stretch(12, 0, 12, 0).Out(out Label paid));
        tag.Active = false;
        // The text has 150 - 2 * 12 = 126 units of width, so long amounts shrink from size 38 down
        // to 20 at the least.
        paid.AutoShrink = true;
        paid.SmallestSize = 20;
        var sparks = new Burst { Count = 18, Area = new Vector2(width / 2, height / 3), Speed = (120, 380), Gravity = -400, Size = (14, 30) };
        // The order matters: the shade dims chips and lock, while the tag and the sparks stay
        // bright above it.
        spot.With(ChipStack.Build(chip).At(seat.X, seat.Y).Out(out ChipStack chips), veil, shade, tag, new SceneObject("Sparks").With(sparks));
        AndarBaharBet bet = spot.Add(new AndarBaharBet
        {
            Chips = chips,
            NameText = name,
            OddText = oddText,
            HighlightStater = new() { { UIActivity.Enable, glow } },
            UnlockRewardedVideoBtn = veil?.Require<BaseRewardedVideoBtn>(),
        });
        return spot.With(new BetSpot(bet, shade, tag, sparks));
    }

    /// <param name="hits">How often the bet wins: a number wins once per matching die.</param>
    public void ShowResult(int hits, long reward)
    {
        // The highlight follows the dice and the tag follows the payout. A winning spot without a
        // reward therefore lights up but shows no tag and no sparks.
        bet.IsHighlighted = hits > 0;
        shade.Active = hits == 0;
        tag.Active = reward > 0;
        if (hits == 0)
        {
            // A previous result leaves the shade opaque, so the fade has to start from 0 again.
            shade.Alpha = 0;
            shade.FadeTo(1, 0.2f);
        }
        if (reward <= 0)
            return;
        // With several hits the tag shows the share of each: 2 hits and a reward of 400 give "2 ×
        // 200". The division drops any remainder.
        tag.Find<Label>()!.Text = hits > 1 ? $"{hits} × {StringUtils.ToDotNumber(reward / hits)}" : $"+{StringUtils.ToDotNumber(reward)}";
        // A scale of 0 keeps the active tag invisible during the delay.
        tag.Scale = Vector2.Zero;
        tag.ScaleTo(1, 0.3f).Ease(Ease.OutBack, 3).Delay(0.15f);
        Celebrate();
    }

    public void HideResult()
    {
        bet.IsHighlighted = false;
        shade.Active = false;
        tag.Active = false;
    }

    public void Celebrate() => sparks.Play();

    private static ButtonLook SpotLook(SicBoBetType type)
    {
        // The first matching arm wins, so the numbers must be tested before the wider range up to
        // AnyTriple.
        Color color = type switch
        {
            <= Six => new(0xFF128A70),
            <= AnyTriple => new(0xFF7A1C34),
            Small or Big => Lacquer,
            _ => new(0xFF1A7C9C),
        };
        ButtonLook look = Look.Accent(color);
        return look with
        {
            Surface = look.Surface with
            {
                Radius = Radius,
                Top = color.Mix(SKColors.White, 0.14f),
                Middle = null,
                Bottom = color.Mix(SKColors.Black, 0.16f),
                Rim = Gold,
                RimWidth = 4,
                RimInset = 0,
                GlossAlpha = 0.1f,
            },
        };
    }

    private static SceneObject Words(string text, float size, Color color) => Make.Text(text, size, color, weight: 800, Align.Left, 4, Ink);

    /// <summary>
    /// Only called for bets above Six, so the last arm serves the one that wins on even sums. Sums
    /// of 3 and 18 are missing from the ranges, as only three ones or three sixes make them.
    /// </summary>
    private static SceneObject BuildHint(SicBoBetType type) => (type switch
    {
        AllDifferent => Example(2, 4, 5),
        AnyDouble => Example(3, 3, 6),
        AnyTriple => Example(4, 4, 4),
        Small => Words("4 - 10", 30, Ivory),
        Big => Words("11 - 17", 30, Ivory),
        Odd => Words("5, 7, 9...", 30, Ivory),
        _ => Words("4, 6, 8...", 30, Ivory),
    }).Pin(0, 0.5f, Margin, -3);

    /// <summary>
    /// Puts the dice in a row with their centres at 21, 67 and 113.
    /// </summary>
    private static SceneObject Example(params int[] dice) =>
        new SceneObject("Example").With([.. dice.Select(static (number, i) => Make.Drawing(Faces[number - 1], 0.42f).At(21 + 46 * i, 0))]);

    // Builds the cover of a locked bet, with padlock and video badge in the chips' place.
    private static SceneObject BuildLock(Vector2 seat)
    {
        // The cover must contain children with the two names below, or building the spot fails.
        SceneObject veil = AndarBaharBet.BuildLock(AdPlaces.bet_unlock_rewarded, Radius);
        veil.Child("lock")!.At(seat.X, seat.Y + 20);
        veil.Child("video-badge")!.At(seat.X, seat.Y - 18);
        return veil;
    }
}
