// What is written at a pile: its count, its stake or what it paid, and the word for how it ended.
namespace Orvel.Games.Cards.Blackjack;

/// <summary>On the lower edge of the cards, side by side: the count, and the stake with its chips.</summary>
public sealed class PileFoot(ScoreBadge score, PileBetDisplay stake, float size) : Component
{
    private const float Gap = 10, Beyond = 36;

    /// <summary>Undoes the scale of the pile.</summary>
    public float Zoom { get; set; } = 1;

    public static SceneObject Build(float size, out ScoreBadge score, out PileBetDisplay stake)
    {
        SceneObject left = ScoreBadge.Build().Out(out score), right = PileBetDisplay.Build().Out(out stake);
        return new SceneObject("Foot") { Components = { new PileFoot(score, stake, size) } }.With(right, left);
    }

    // In a narrow pile both get smaller.
    protected override void OnLateUpdate()
    {
        float left = score.Width, right = stake.Width, all = left + right + (left * right > 0 ? Gap : 0);
        (score.Object.Position, stake.Object.Position) = (new Vector2((left - all) / 2, 0), new Vector2((all - right) / 2, -4));
        Object.Scale = new Vector2(Zoom * Math.Min(size, (Object.Parent!.Width / Zoom + Beyond) / Math.Max(1, all)));
    }
}

public sealed class ScoreBadge(Surface plate, Label valueText) : Component
{
    public string Text => Object.Active ? valueText.Text : "";
    public float Width => Object.Active ? plate.Object.Width : 0;

    public static SceneObject Build()
    {
        SceneObject plate = BlackjackArt.Pill(BlackjackArt.Ivory, 104, 78, 64, out Label text);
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
        plate.Show(valueText, text, best > BlackjackHandUtils.BlackjackValue ? Look.Danger : best == BlackjackHandUtils.BlackjackValue ? Look.Gold : BlackjackArt.Ivory, 104);
        plate.Object.Pop(before.Length == 0 ? 0.3f : 1.35f);
    }
}

public sealed class PileBetDisplay(ChipStack chips) : Component
{
    private const float PunchScale = 0.2f, PunchDuration = 0.25f;

    private long _amount = -1;

    public ChipStack Chips => chips;
    public float Width => Object.Active ? chips.Width : 0;

    public static SceneObject Build()
    {
        SceneObject stack = ChipStack.Build(0.92f, isOnItsPlate: true);
        return new SceneObject("Stake") { Active = false, Components = { new PileBetDisplay(stack.Require<ChipStack>()) } }.With(stack);
    }

    public void Show(long amount)
    {
        if (amount != _amount)
            Write(amount, isPayout: false, isPunched: _amount >= 0);
        _amount = amount;
    }

    /// <summary>A lost hand keeps showing its stake.</summary>
    public void ShowPayout(long payout) => Write(payout, isPayout: true, isPunched: true);

    public void Hide() => (Object.Active, _amount) = (false, -1);

    private void Write(long amount, bool isPayout, bool isPunched)
    {
        Object.Active = true;
        chips.Show(amount, isPayout ? "+" : "", isPayout && amount > _amount ? Look.Gold : BlackjackArt.Dark);
        Tween.Kill(chips.Object, complete: true);
        if (isPunched)
            chips.Object.PunchScale(PunchScale, PunchDuration, 4);
        else
            chips.Object.Pop(0.3f);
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
        plate.Show(word, Text(key), look, 110);
        plate.Object.Pop(1.7f);
    }
}
