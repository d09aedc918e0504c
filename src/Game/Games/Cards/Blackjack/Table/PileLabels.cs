// The labels at a card pile: its score, its bet or payout, and its result.
namespace Orvel.Games.Cards.Blackjack;

/// <summary>Places the score and bet labels side by side, and shrinks them for a narrow pile.</summary>
public sealed class PileFoot(ScoreBadge score, PileBetDisplay stake, float maxScale) : Component
{
    /// <summary>
    /// Overhang is how far the row may exceed the pile's width, measured after the pile's own scale
    /// is applied.
    /// </summary>
    private const float Gap = 10, Overhang = 36;

    /// <summary>Inverse of the pile's scale, so that the labels keep their size on screen.</summary>
    public float Zoom { get; set; } = 1;

    public static SceneObject Build(float maxScale, out ScoreBadge score, out PileBetDisplay stake)
    {
        SceneObject scoreObject = ScoreBadge.Build().Out(out score);
        SceneObject stakeObject = PileBetDisplay.Build().Out(out stake);
        return new SceneObject("Foot") { Components = { new PileFoot(score, stake, maxScale) } }.With(stakeObject, scoreObject);
    }

    /// <summary>
    /// Recomputed in each update, so a changed label width, pile width or Zoom needs no
    /// notification.
    /// </summary>
    protected override void OnLateUpdate()
    {
        float scoreWidth = score.Width;
        float stakeWidth = stake.Width;
        bool hasBoth = scoreWidth > 0 && stakeWidth > 0;
        float total = scoreWidth + stakeWidth + (hasBoth ? Gap : 0);
        // Positions are label centres in a row centred on 0. Widths 104 and 150 give a total of
        // 264 and centres at -80 and 57, which leaves the gap of 10 between them. A label shown
        // alone has its centre at 0.
        score.Object.Position = new Vector2((scoreWidth - total) / 2, 0);
        stake.Object.Position = new Vector2((total - stakeWidth) / 2, -4);
        float available = Object.Parent!.Width / Zoom + Overhang;
        // The row shrinks only when it is wider than the space: 236 available for a total of 264
        // gives 0.89, if maxScale is not smaller. Math.Max avoids a division by zero while both
        // labels are hidden.
        Object.Scale = new Vector2(Zoom * Math.Min(maxScale, available / Math.Max(1, total)));
    }
}

public sealed class ScoreBadge(Surface plate, Label valueText) : Component
{
    public string Text => Object.Active ? valueText.Text : "";
    /// <summary>
    /// A hidden badge counts as zero wide, so PileFoot gives its space to the bet.
    /// </summary>
    public float Width => Object.Active ? plate.Object.Width : 0;

    public static SceneObject Build()
    {
        SceneObject plate = BlackjackArt.Pill(BlackjackArt.Ivory, 104, 78, 64, out Label text);
        return new SceneObject("Score") { Active = false, Components = { new ScoreBadge(plate.Require<Surface>(), text) } }.With(plate);
    }

    /// <summary>Shows the hand's score; for a soft hand, both possible values, such as 7/17.</summary>
    public void Show(IReadOnlyList<int> cardIds)
    {
        int sum = BlackjackHandUtils.CalculateSum(cardIds);
        int best = BlackjackHandUtils.CalculateBestValue(cardIds);
        // Read this before Active changes below, because Text is empty while the badge is hidden.
        // A score that reappears then counts as new, even if it is the same as before.
        string previous = Text;
        string text = best == sum ? $"{best}" : $"{sum}/{best}";
        Object.Active = cardIds.Count > 0;
        // CardPile refreshes the score even when a face-down card arrives; unchanged text must not
        // pop again.
        if (!Object.Active || text == previous)
            return;
        // The colour follows the better value, so a soft 11/21 is already gold.
        ButtonLook look = best switch
        {
            > BlackjackHandUtils.BlackjackValue => Look.Danger,
            BlackjackHandUtils.BlackjackValue => Look.Gold,
            _ => BlackjackArt.Ivory,
        };
        plate.Show(valueText, text, look, minWidth: 104);
        plate.Object.Pop(previous.Length == 0 ? 0.3f : 1.35f);
    }
}

public sealed class PileBetDisplay(ChipStack chips) : Component
{
    private const float PunchScale = 0.2f, PunchDuration = 0.25f;

    /// <summary>
    /// The last bet shown, or -1 for none, so that a bet of 0 still counts as a change.
    /// </summary>
    private long _amount = -1;

    public ChipStack Chips => chips;
    public float Width => Object.Active ? chips.Width : 0;

    public static SceneObject Build()
    {
        SceneObject stack = ChipStack.Build(0.92f, isCenteredOnLabel: true);
        return new SceneObject("Stake") { Active = false, Components = { new PileBetDisplay(stack.Require<ChipStack>()) } }.With(stack);
    }

    public void Show(long amount)
    {
        if (amount != _amount)
            Write(amount, isPayout: false, isPunched: _amount >= 0);
        _amount = amount;
    }

    /// <summary>
    /// Leaves _amount at the bet, which Write compares with the payout: after a bet of 100, 250
    /// turns gold but a returned 100 stays dark.
    /// </summary>
    public void ShowPayout(long payout) => Write(payout, isPayout: true, isPunched: true);

    public void Hide()
    {
        Object.Active = false;
        // Forgetting the amount lets the same bet appear again next time, with a pop instead of a
        // punch.
        _amount = -1;
    }

    private void Write(long amount, bool isPayout, bool isPunched)
    {
        Object.Active = true;
        chips.Show(amount, isPayout ? "+" : "", isPayout && amount > _amount ? Look.Gold : BlackjackArt.Dark);
        // Finish the running animation first, or the next one would start from a half-changed
        // scale.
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

    /// <summary>
    /// The text key contains the enum member's name, so renaming a member also changes its key.
    /// Invariant casing keeps keys independent of the player's language.
    /// </summary>
    public void Show(BlackjackHandResult result) =>
        Stamp($"BLACKJACK.HAND.{result.ToString().ToUpperInvariant()}", BlackjackArt.ResultLook(result));

    public void Hide() => Object.Active = false;

    private void Stamp(string key, ButtonLook look)
    {
        Object.Active = true;
        plate.Show(word, Text(key), look, 110);
        plate.Object.Pop(1.7f);
    }
}
