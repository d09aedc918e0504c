// The sign beside the wheel, with the croupier's call, a payout or the winning number.
using static Orvel.Games.Table.Roulette.RouletteArt;

namespace Orvel.Games.Table.Roulette;

/// <summary>
/// Holds three layouts on one sign: a call, a bet's name with its odds, or a medal with the
/// number's kind. Say, ShowBet and ShowNumber call Clear before they fill in their own parts, so
/// the layouts never overlap.
/// </summary>
public sealed class Placard(Label call, Label name, Label odds, NumberMedal medal, Label kind) : Component
{
    public static SceneObject Build()
    {
        SceneObject sign = Make.Box(Plate(new(0xFF4A160E), 30), 296, 156, "Placard").With(
            Make.Paragraph("", 250, 130, 44, Cream).Named("Call").At(0, 0).Out(out Label call),
            Make.Paragraph("", 264, 50, 36, Cream).Named("Name").At(0, 40).Out(out Label name),
            Make.Text("", 76, Look.Bright, weight: 800).Named("Odds").At(0, -22).Out(out Label odds),
            NumberMedal.Build(124).Left(16, 3).Out(out NumberMedal medal),
            Make.Text("", 38, Cream, weight: 800).Named("Kind").At(64, 0).Out(out Label kind));
        call.Weight = name.Weight = 800;
        call.LineHeight = kind.LineHeight = 1.1f;
        return sign.With(new Placard(call, name, odds, medal, kind));
    }

    public void Say(string key)
    {
        Clear();
        call.Text = Text(key);
    }

    public void ShowBet(RouletteBetSlot slot)
    {
        Clear();
        // The numbers of a red or black bet share one colour, so whichever comes first can name
        // it. Types without a case of their own show how many numbers they cover.
        name.Text = slot.Type switch
        {
            RouletteBetType.Straight => Text("ROULETTE.NUMBER", slot.Label),
            RouletteBetType.Red or RouletteBetType.Black => ColorName(slot.Numbers.First()),
            _ => Text("ROULETTE.NUMBERS", slot.Numbers.Count),
        };
        odds.Text = NumberUtils.ToMultiplier(RouletteWheelUtils.GetDefaultMultiplier(slot.Type));
    }

    public void ShowNumber(int number)
    {
        Clear();
        medal.Object.Active = true;
        medal.Show(number);
        // Zero would count as even here, so the next line leaves the parity out for it, while 17
        // gets its colour with ODD below. LabelOf ignores the anchor for these two types.
        string parity = RouletteBetSlot.LabelOf(number % 2 == 0 ? RouletteBetType.Even : RouletteBetType.Odd, anchor: 0);
        kind.Text = RouletteWheelUtils.IsZero(number) ? ColorName(number) : $"{ColorName(number)}\n{parity}";
    }

    private static string ColorName(int number)
    {
        // Zero has to be tested first, because the line below calls every number that isn't red
        // black.
        if (RouletteWheelUtils.IsZero(number))
            return Text("ROULETTE.ZERO");
        return Text(RouletteWheelUtils.IsRed(number) ? "ROULETTE.RED" : "ROULETTE.BLACK");
    }

    private void Clear()
    {
        // The medal is an object with its own plate, so it is switched off, whereas emptying the
        // text is enough for the labels.
        call.Text = name.Text = odds.Text = kind.Text = "";
        medal.Object.Active = false;
    }
}
