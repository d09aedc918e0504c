// The card of one achievement: bright once it's earned, dimmed until then.
namespace Orvel.Services.Achievements;

internal static class MedalCard
{
    public const float Width = 296, Height = 400;

    /// <summary>
    /// The index is the tier, and the names are parts of the picture names. The colors below need
    /// an entry for each metal, and AchievementsPanel must build a tally for each.
    /// </summary>
    private static readonly string[] s_metals = ["bronze", "silver", "gold"];

    private static readonly Color[] s_colors = [new(0xFF14B39A), new(0xFF2F8BF0), new(0xFFEE3F7C)];

    public static int Tiers => s_metals.Length;

    /// <summary>
    /// Limits a configured tier to the known metals: -1 becomes 0 and 5 becomes 2. MedalOf and
    /// CupOf index the array unchecked, so pass them a tier from here.
    /// </summary>
    public static int TierOf(AchievementModel achievement) => Math.Clamp(achievement.Tier, 0, Tiers - 1);

    public static string MedalOf(int tier) => $"Achievements/{s_metals[tier]}";

    public static string CupOf(int tier) => $"Achievements/cup-{s_metals[tier]}";

    /// <summary>
    /// Takes the percentage from the caller instead of the model's own progress, so the card agrees
    /// with the loaded list that AchievementsPanel counts and sorts.
    /// </summary>
    public static SceneObject Build(AchievementModel achievement, double percent)
    {
        bool isEarned = percent >= 100;
        int tier = TierOf(achievement);
        Color color = isEarned ? s_colors[tier] : s_colors[tier].Mix(new(0xFF33227F), 0.62f);
        // Derived from the color after dimming, so the card's base and the title's outline dim
        // with it.
        Color dark = color.Mix(Look.Night, 0.62f);
        SurfaceLook look = Look.Card with
        {
            Top = color.Mix(SKColors.White, isEarned ? 0.2f : 0.04f),
            Bottom = color.Mix(Look.Night, 0.3f),
            Base = dark,
            Rim = isEarned ? Look.Bright : Look.Card.Rim,
            RimWidth = isEarned ? 6 : 3,
        };
        SceneObject medal = Make.Icon(MedalOf(tier), 184).Named("Medal").Top(8).Out(out Image metal).With(Make.Icon(achievement.Icon, 84).At(0, 9));
        if (!isEarned)
            metal.Color = new(0xFFC4C0D4);
        SceneObject title = Make.Text(Text(achievement.Name), 38, weight: 800, outline: 4, outlineColor: dark).Named("Title")
            .Stretch(12, 184, 12, 166).Out(out Label titleText);
        titleText.AutoShrink = true;
        titleText.SmallestSize = 26;
        return Make.Box(look, Width, Height, achievement.Id).With(
            isEarned ? Make.Drawing(GiftArt.Shine, 0.9f).Top(-14) : null, medal, title,
            Make.Paragraph(Text($"{achievement.Name}.TEXT"), Width - 36, 104, 30, isEarned ? SKColors.White : new Color(0xFFE0D8FF)).Named("Task").Top(230),
            isEarned ? Earned() : Bar(achievement, percent),
            isEarned ? Make.Sparkles(230, 180, 2).Top(14) : Make.Icon("lock", 60).Pin(1, 1, -42, -44));
    }

    private static SceneObject Earned() => Make.Box(Look.Gold.Surface with { Radius = 23, Depth = 4, Shadow = 0 }, 220, 46, "Earned").Bottom(20).With(
        Make.Text(Text("ACHIEVEMENTS.DONE"), 30, Look.Brown, weight: 800).Stretch());

    // Builds the progress bar, which has a single step for achievements of type Unlock.
    private static SceneObject Bar(AchievementModel achievement, double percent)
    {
        long target = achievement.ProgressType == AchievementProgressType.Unlock ? 1 : achievement.Target;
        // 84 % of 50 gives 42. The added 0.001 keeps a result such as 41.9999999 from being cut to
        // 41. The limit of target - 1 stops an unfinished achievement from showing all its steps,
        // so Unlock always shows 0 of 1.
        long done = Math.Min(target - 1, (long)(percent * target / 100 + 0.001));
        // Targets above 10,000 show a percentage, since the step counts would get long. The cast
        // cuts off decimals, so 99.9 shows as 99%.
        string steps = target > 10_000 ? $"{(int)percent}%" : $"{StringUtils.ToDotNumber(done)} / {StringUtils.ToDotNumber(target)}";
        return Make.Progress((float)percent / 100, Width - 36, 46, Look.Green).Bottom(18)
            .With(Make.Text(steps, 30, weight: 800, outline: 4).Named("Steps").Stretch());
    }
}
