// A bet spot printed on the table, and the stack of chips that grows with the bet.
namespace Orvel.Games.Cards.Blackjack;

/// <summary>
/// Holds just the parts that change after Build: the light for a selected spot, the chips and the
/// caption.
/// </summary>
public sealed class BetSpot(SceneObject light, ChipStack chips, Label caption) : Component
{
    public ChipStack Chips => chips;
    public bool IsSelected { set => light.Active = value; }
    public string Caption { set => caption.Text = value; }

    public static SceneObject Build(BetSlot slot)
    {
        bool isMain = slot == BetSlot.Main;
        // Side spots are 0.66 times as large as the main one. The name lies 22 below the spot's
        // edge at either size: at -145 - 22 = -167 for the main bet and at -95.7 - 22 = -117.7 for
        // a side bet.
        float scale = isMain ? 1 : 0.66f;
        SceneObject light = BlackjackArt.Part("spot-lit", scale);
        SceneObject stack = isMain ? ChipStack.Build(1.6f, maxChips: 6) : ChipStack.Build(1.05f);
        SceneObject name = Make.Text(BlackjackArt.NameOf(slot), 30, BlackjackArt.Print, weight: 800, outline: 3, outlineColor: BlackjackArt.DeepFelt)
            .Named("Name")
            .Out(out Label caption);
        name.Size = new Vector2(210, 44);
        // The name has a fixed box, so a long translation gets smaller letters.
        caption.AutoShrink = true;
        light.Active = false;
        return new SceneObject("Spot")
        {
            Size = new Vector2(290 * scale),
            Components = { new BetSpot(light, stack.Require<ChipStack>(), caption) },
        }.With(BlackjackArt.Part("spot", scale), light, stack, name.At(0, -145 * scale - 22));
    }
}

/// <summary>
/// Build creates the largest possible stack once; Show then only switches chips on and off, so
/// nothing is created when the bet changes.
/// </summary>
public sealed class ChipStack(SceneObject[] chips, Surface plate, Label amount, float scale) : Component
{
    private const int Colors = 5, MinChips = 4;
    private const float Thickness = 12, MinLabelWidth = 110;

    /// <summary>
    /// The amount text shown last, which lets Show skip repeated calls. It is empty when the next
    /// call must redraw.
    /// </summary>
    private string _shown = "";

    /// <summary>Width of the amount label below the chips.</summary>
    public float Width => plate.Object.Width;

    public static SceneObject Chip(int color, float scale) => BlackjackArt.Part($"chip-{color % Colors}", scale);

    /// <param name="maxChips">The most chips in the stack.</param>
    /// <param name="isCenteredOnLabel">Puts the origin at the amount label, not the lowest chip.</param>
    public static SceneObject Build(float scale, int maxChips = 9, bool isCenteredOnLabel = false)
    {
        const float LabelDrop = 56;
        SceneObject[] chips = [.. Enumerable.Range(0, maxChips).Select(_ => Chip(0, scale))];
        SceneObject plate = BlackjackArt.Pill(BlackjackArt.Dark, MinLabelWidth, 22 + 28 * scale, 20 + 20 * scale, out Label amount)
            .At(0, -LabelDrop * scale);
        // The plate hangs 56 * scale below the lowest chip. Lifting everything by the same
        // distance brings the plate to the origin.
        SceneObject lift = new SceneObject("Lift").At(0, isCenteredOnLabel ? LabelDrop * scale : 0).With(chips).With(plate);
        return new SceneObject("Chips") { Components = { new ChipStack(chips, plate.Require<Surface>(), amount, scale) } }.With(lift);
    }

    public void Show(long bet) => Show(bet, "", BlackjackArt.Dark);

    /// <summary>Shows a bet as a stack of chips. A bet twice as large has one more chip.</summary>
    public void Show(long bet, string sign, ButtonLook look)
    {
        string text = BlackjackArt.Amount(bet, sign);
        if (text == _shown)
            return;
        _shown = text;
        // Each doubling above 10 adds a chip, and fractions are cut off: 10 gives 4 chips, 20 and
        // 30 give 5, and 80 gives 7. Bets under 10, including 0, count as 10. The result may
        // exceed the number of chip objects.
        int count = MinChips + (int)Math.Log2(Math.Max(1, bet / 10.0));
        plate.Show(amount, text, look, MinLabelWidth);
        foreach ((int i, SceneObject chip) in chips.Index())
        {
            // Read before Active changes below, because only chips that were hidden drop in; the
            // others stay where they lie.
            bool isNew = !chip.Active;
            var place = scale * new Vector2(3 * MathF.Sin(2.4f * i), Thickness * i - 6);
            chip.Active = i < count;
            // Two neighbouring chips share a colour. Once the count exceeds the stack's height,
            // the colours move on instead: with a count of 12 and 6 chips, the lowest has colour
            // (6 + 0) / 2 = 3, so a higher bet still looks different.
            chip.Require<Image>().Picture = Picture.Named($"Blackjack/chip-{(Math.Max(0, count - chips.Length) + i) / 2 % Colors}");
            // Stops a drop or a slide to the dealer that is still running. The slide changes both
            // height and alpha, so both are set again below.
            Tween.Kill(chip);
            chip.Position = place + new Vector2(0, isNew ? 50 + 14 * i : 0);
            chip.Alpha = 1;
            if (isNew)
                chip.MoveTo(place, 0.25f).Ease(Ease.OutBounce);
        }
    }

    public void SlideToDealer()
    {
        // Forgets the amount, so that placing the same bet again draws the chips anew.
        _shown = "";
        foreach ((int i, SceneObject chip) in chips.Index())
        {
            // The top chip leaves first: in a stack of 9 it waits 0.02 seconds and the lowest
            // waits 0.18.
            new Sequence()
                .Interval(0.02 * (chips.Length - i))
                .Append(chip.MoveYTo(chip.Position.Y + 150, 0.3f).Ease(Ease.InCubic))
                .Join(chip.FadeTo(0, 0.3f).Ease(Ease.InCubic))
                .For(chip)
                .Done(() => chip.Active = false);
        }
    }
}
