// What is written at a pile: its count, its stake or what it paid, and the word for how it ended.
namespace Orvel.Games.Cards.Blackjack;

/// <summary>Stands on its object's origin.</summary>
public sealed class ScoreBadge(Surface plate, Label valueText) : Component
{
    public string Text => Object.Active ? valueText.Text : "";

    public static SceneObject Build()
    {
        SceneObject plate = BlackjackArt.Pill(BlackjackArt.Ivory, 84, 62, 50, out Label text).At(0, 26);
        return new SceneObject("Score") { Active = false, Components = { new ScoreBadge(plate.Require<Surface>(), text) } }.With(plate);
    }

    /// <summary>A soft hand shows both of its counts.</summary>
    public void Show(IReadOnlyList<int> cardIds)
    {
        int sum = BlackjackHandUtils.CalculateSum(cardIds), best = BlackjackHandUtils.CalculateBestValue(cardIds);
        string before = Text, text = best == sum ? $"{best}" : $"{sum}/{best}";
        Object.Active = cardIds.Count > 0;
        if (!Object.Active || text == before)
            return;
        plate.Show(valueText, text, best > BlackjackHandUtils.BlackjackValue ? Look.Danger : best == BlackjackHandUtils.BlackjackValue ? Look.Gold : BlackjackArt.Ivory, 84);
        plate.Object.Pop(before.Length == 0 ? 0.3f : 1.25f);
    }
}

/// <summary>Hangs from its object's origin.</summary>
public sealed class PileBetDisplay(Surface plate, Label amountText) : Component
{
    private const float PunchScale = 0.2f, PunchDuration = 0.25f;

    private long _amount = -1;

    public static SceneObject Build()
    {
        SceneObject plate = BlackjackArt.Pill(BlackjackArt.Dark, 120, 50, 36, out Label text).At(0, -24);
        return new SceneObject("Stake") { Active = false, Components = { new PileBetDisplay(plate.Require<Surface>(), text) } }.With(plate);
    }

    public void Show(long amount)
    {
        if (amount != _amount)
            Write(BlackjackArt.Amount(amount), BlackjackArt.Dark, isPunched: _amount >= 0);
        _amount = amount;
    }

    /// <summary>A lost hand keeps showing its stake.</summary>
    public void ShowPayout(long payout)
    {
        if (payout > 0)
            Write(BlackjackArt.Amount(payout, "+"), payout > _amount ? Look.Gold : BlackjackArt.Dark, isPunched: true);
    }

    public void Hide() => (Object.Active, _amount) = (false, -1);

    private void Write(string text, ButtonLook look, bool isPunched)
    {
        Object.Active = true;
        plate.Show(amountText, text, look, 110);
        Tween.Kill(plate.Object, complete: true);
        if (isPunched)
            plate.Object.PunchScale(PunchScale, PunchDuration, 4);
        else
            plate.Object.Pop(0.3f);
    }
}

public sealed class VerdictTag(Surface plate, Label word) : Component
{
    public string Text => Object.Active ? word.Text : "";

    public static SceneObject Build()
    {
        SceneObject plate = BlackjackArt.Pill(Look.Gold, 120, 50, 36, out Label text);
        return new SceneObject("Verdict") { Active = false, Components = { new VerdictTag(plate.Require<Surface>(), text) } }.With(plate);
    }

    public void ShowBust() => Stamp("BLACKJACK.BUST", Look.Danger);

    public void Show(BlackjackHandResult result) => Stamp($"BLACKJACK.HAND.{result.ToString().ToUpperInvariant()}", BlackjackArt.LookOf(result));

    public void Hide() => Object.Active = false;

    private void Stamp(string key, ButtonLook look)
    {
        Object.Active = true;
        plate.Show(word, LocalizationUtils.GetLocalizedString(key), look, 110);
        plate.Object.Pop(1.7f);
    }
}
