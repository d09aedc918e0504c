// Builds Rezi Zu's board: the fountain with its coins, a lion and pigeons.
using Orvel.Play.Popups;
using Orvel.Ui.Widgets;
using static Orvel.Games.Quick.ReziZu.Square;

namespace Orvel.Games.Quick.ReziZu;

/// <summary>
/// Assembles the board of the coin game and shows how a round is going. Build creates the animals,
/// the plaque, the coin row and the machine, and stacks them in drawing order. The Show methods
/// then give the lion and the pigeons one common mood and put matching words on the plaque. The
/// nested Jets reads the machine's coins anew for each painting, so the water follows them without
/// being told.
/// </summary>
public enum Mood { Calm, Tense, Glad, Sad }

public sealed class Fountain(Lion lion, IReadOnlyList<Pigeon> pigeons, Label plaque) : Component
{
    /// <summary>Y positions, relative to the board's centre.</summary>
    private const float Ledge = 14, Water = -392, CoinRow = -160;

    private static readonly string[] s_rules = ["REZI_ZU.RULE_ONE", "REZI_ZU.RULE_TWO", "REZI_ZU.RULE_THREE"];
    private static readonly SurfaceLook s_bronze = new()
    {
        Top = new(0xFF3F5A2E), Bottom = new(0xFF22351F), Radius = 34,
        Rim = new(0xFFE6C65C), RimWidth = 5, Shadow = 0.3f, ShadowDrop = 6,
    };

    public static SceneObject Build()
    {
        SceneObject ready = new SceneObject("Ready").At(0, CoinRow);
        SceneObject playing = new SceneObject("Playing").At(0, CoinRow + 14);
        // The two markers above are empty objects that only supply positions: the stater moves the
        // coins between them, 14 units higher in play. They become siblings of the coins below, so
        // their positions mean the same.
        SceneObject coins = new SceneObject("Coins").At(0, CoinRow).With(new RectStater { States = [ready, playing] });
        SceneObject lion = Lion.Build(out SceneObject paws).At(0, Ledge);
        SceneObject[] pigeons =
        [
            Pigeon.Build(1.05f, 0).At(-450, Ledge + 4),
            Pigeon.Build(-1.05f, 1.7f).At(450, Ledge + 4),
            Pigeon.Build(0.85f, 3.1f).At(-440, -442),
        ];
        SceneObject plaque = Make.Box(s_bronze, 640, 88, "Plaque").At(0, -436).With(Make.Text("", 48, weight: 800).At(0, 2).Out(out Label words));
        SceneObject progress = SteppedDynamicProgressBar.Build(850, 34, look: Look.Green, heads: "ReziZu/heads", tails: "ReziZu/tails")
            .At(-30, 22)
            .Out(out SteppedDynamicProgressBar bar);
        SceneObject steps = Make.Box(s_bronze, 1000, 146, "Steps").Top(0).With(new StaysAsPlayed()).With(progress);

        var fountain = new Fountain(lion.Require<Lion>(), [.. pigeons.Select(static pigeon => pigeon.Require<Pigeon>())], words);
        var machine = new ReziZuMachine { CoinParent = coins, ProgressBar = bar, Fountain = fountain };
        // Later children cover earlier ones. The paws come separately from the lion so that they
        // can lie over the fountain's rim while its body stays behind it.
        return new SceneObject("Board") { Size = new Vector2(1080, 1040) }.With(fountain).With(machine).With(
            Part("arch").At(0, Ledge + 223),
            lion,
            Part("fountain").At(0, Ledge - 281),
            paws.At(0, Ledge),
            new SceneObject("Jets").At(0, Water).With(new Jets(machine)),
            steps).With(pigeons).With(ready, playing, coins, plaque);
    }

    /// <summary>
    /// Takes 1 to 3 coins, as s_rules has one text for each count.
    /// </summary>
    public void ShowRule(int coinCount, float multiplier) =>
        Show(Mood.Calm, Text(s_rules[coinCount - 1], NumberUtils.ToMultiplier(multiplier)));

    public void ShowToss(bool isHead) => Show(Mood.Tense, Text("REZI_ZU.CALLED", CoinView.NameOf(isHead)));

    public void ShowResult(SpinGame game, float multiplier)
    {
        // The win is matched first, so the number of coins matters only for the wording of a loss.
        string key = game switch
        {
            { IsDead: false } => "REZI_ZU.PASSED",
            { Coins.Count: 1 } => "REZI_ZU.LOST_ONE",
            _ => "REZI_ZU.LOST_MANY",
        };
        // Names the called side after a win and the opposite one after a loss: heads called and
        // lost gives true != true, so tails.
        string side = CoinView.NameOf(game.UserPickedHead != game.IsDead);
        Show(game.IsDead ? Mood.Sad : Mood.Glad, Text(key, side, NumberUtils.ToMultiplier(multiplier)));
        Tween.Kill(plaque.Object, complete: true);
        plaque.Object.ScaleTo(1, 0.35f).From(new Vector2(1.5f)).Ease(Ease.OutBack);
    }

    public void ShowTaken(long win) =>
        Show(Mood.Glad, Text("REZI_ZU.TAKEN", LocalizationUtils.Gem + NumberUtils.ToAbbreviatedValue(win, 100_000)));

    private void Show(Mood mood, string words)
    {
        lion.Mood = mood;
        plaque.Text = words;
        foreach (Pigeon pigeon in pigeons)
            pigeon.Mood = mood;
    }

    /// <summary>Paints the water under each coin: a jet, falling drops, and ripples where the jet rises.</summary>
    private sealed class Jets(ReziZuMachine machine) : Graphic
    {
        private static readonly SKPaint s_ring = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 4 };
        private static readonly SKPath s_column = SKPath.ParseSvgPathData("M-1.5 0C-.4-.1-.4-.6-1.3-1H1.3C.4-.6 .4-.1 1.5 0Q0 .06-1.5 0Z");
        private static readonly Color s_water = new(0xFF8FE6EA);

        /// <summary>
        /// Half the board's width: this object gets no size of its own, so the jets are painted
        /// outside its bounds.
        /// </summary>
        public override float Overflow => 540;

        protected override void OnUpdate() => Invalidate();

        protected override void Paint(SKCanvas canvas, float width, float height)
        {
            // Wrapping keeps the float small enough for smooth motion. Rings and drops don't jump
            // at the wrap, because 0.7 × 1000 and 1.3 × 1000 are whole cycles.
            float time = (float)(Time.Game % 1000);
            // From here on, y = 0 is the water's surface and negative y is up.
            canvas.Translate(width / 2, height / 2);
            for (int i = 0; i < machine.Coins.Count; i++)
            {
                CoinView coin = machine.Coins[i];
                // Converts the coin's foot to board coordinates and measures it from the water: a
                // resting coin at scale 1 gives -160 - 206 + 392 = 26. Below scale 0.6 the jet
                // shrinks with the coin, down to nothing at 0.
                float jetHeight = Math.Max(10, machine.CoinParent.Position.Y + coin.Foot.Y - Water) * Math.Min(1, coin.Object.Scale.X / 0.6f);
                PaintJet(canvas, coin.Foot.X, jetHeight, time + 0.37f * i);
            }
        }

        private static void PaintJet(SKCanvas canvas, float x, float jetHeight, float time)
        {
            for (int i = 0; i < 2; i++)
            {
                // The two rings run half a cycle apart, and each has faded out by the time it
                // starts again.
                float spread = (0.7f * time + i / 2f) % 1;
                s_ring.Color = SKColors.White.Fade(0.8f * (1 - spread));
                canvas.DrawOval(x, 0, 40 + 90 * spread, 7 + 15 * spread, s_ring);
            }
            for (int i = 0; i < 2; i++)
            {
                canvas.Save();
                canvas.Translate(x - 4 * i, 0);
                // The path is one unit high, so the scale is the jet's height; the extra 8 tucks
                // its top under the foam. The second pass is a narrow highlight.
                canvas.Scale((i == 0 ? 30 : 11) + 2 * MathF.Sin(17 * time), jetHeight + 8);
                canvas.Fill(s_column, i == 0 ? s_water : SKColors.White.Fade(0.8f));
                canvas.Restore();
            }
            for (int i = 0; i < 14; i++)
            {
                // Steps of 0.618 scatter the drops over the cycle, so that they don't fall in
                // visible groups.
                float fall = (1.3f * time + i * 0.618f) % 1;
                float side = (i % 2 == 0 ? 1 : -1) * (60 + 9 * (i * 3 % 7));
                // Starts at the jet's top and ends at the water, speeding up on the way: with a
                // height of 100, a drop is at -92.5 halfway through its cycle.
                float y = -jetHeight * (1 - fall * fall) - 70 * fall * (1 - fall);
                canvas.Disc(x + side * (0.3f + 0.9f * fall), y, 9 - 5 * fall, i % 3 == 0 ? SKColors.White : s_water);
            }
            // Foam, painted last to hide where jet and coin meet; the outer discs sit 8 higher
            // than the middle one, following the coin's round edge.
            for (int i = -2; i <= 2; i++)
                canvas.Disc(x + 18 * i, -jetHeight + 2 - 2 * i * i, 15 + 3 * MathF.Sin(13 * time + 2 * i), SKColors.White);
        }
    }
}
