// The ring of a bet on the felt, and a stack of chips that is as high and of such a colour as its amount asks.
namespace Orvel.Games.Cards.Blackjack;

public sealed class BetSpot(SceneObject light, ChipStack chips, Label caption) : Component
{
    public ChipStack Chips => chips;
    public bool IsSelected { set => light.Active = value; }
    public string Caption { set => caption.Text = value; }

    public static SceneObject Build(BetSlot slot)
    {
        float scale = slot == BetSlot.Main ? 1 : 0.66f;
        SceneObject light = BlackjackArt.Part("spot-lit", scale), stack = ChipStack.Build(slot == BetSlot.Main ? 1.6f : 1.05f);
        SceneObject name = Make.Text(BlackjackArt.NameOf(slot), 30, BlackjackArt.Print, 800, outline: 3, outlineColor: BlackjackArt.DeepFelt).Named("Name").Out(out Label caption);
        (name.Size, caption.AutoShrink, light.Active) = (new Vector2(210, 44), true, false);
        return new SceneObject("Spot") { Size = new Vector2(290 * scale), Components = { new BetSpot(light, stack.Require<ChipStack>(), caption) } }
            .With(BlackjackArt.Part("spot", scale), light, stack, name.At(0, -145 * scale - 22));
    }
}

public sealed class ChipStack(SceneObject[] chips, Surface plate, Label amount, float scale) : Component
{
    private const int Colors = 5;
    private const float Thickness = 11;

    private long _shown;

    public static SceneObject Chip(int color, float scale) => BlackjackArt.Part($"chip-{color % Colors}", scale);

    public static SceneObject Build(float scale)
    {
        SceneObject[] chips = [.. Enumerable.Range(0, 7).Select(_ => Chip(0, scale))];
        SceneObject plate = BlackjackArt.Pill(BlackjackArt.Dark, 120, 22 + 28 * scale, 12 + 24 * scale, out Label amount).At(0, -56 * scale);
        return new SceneObject("Chips") { Components = { new ChipStack(chips, plate.Require<Surface>(), amount, scale) } }.With(chips).With(plate);
    }

    /// <summary>One chip more for each doubling, and the next colour with every second.</summary>
    public void Show(long bet)
    {
        if (bet == _shown)
            return;
        _shown = bet;
        int steps = (int)Math.Log2(Math.Max(1, bet / 10.0));
        plate.Show(amount, BlackjackArt.Amount(bet), BlackjackArt.Dark, 110);
        foreach ((int i, SceneObject chip) in chips.Index())
        {
            bool isNew = !chip.Active;
            var place = scale * new Vector2(2.5f * MathF.Sin(2.4f * i), Thickness * i - 6);
            chip.Active = i <= steps + 1;
            chip.Require<Image>().Picture = Picture.Named($"Blackjack/chip-{(Math.Max(0, steps + 2 - chips.Length) + i) / 2 % Colors}");
            Tween.Kill(chip);
            chip.Position = place + new Vector2(0, isNew ? 50 : 0);
            if (isNew)
                chip.MoveTo(place, 0.25f).Ease(Ease.OutBounce);
        }
    }
}
