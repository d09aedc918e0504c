// Blackjack's colours and pictures, and the pill-shaped labels used on the table.
namespace Orvel.Games.Cards.Blackjack;

internal static class BlackjackArt
{
    public const long AbbreviatedFrom = 100_000;

    public static readonly Color DeepFelt = new(0xFF06402C), Print = new(0xFFFFE9A8);

    /// <summary>
    /// Keeps the violet look's remaining surface settings, such as its gloss; Dark below turns the
    /// gloss off.
    /// </summary>
    public static readonly ButtonLook Ivory = new(
        Look.Violet.Surface with { Top = SKColors.White, Bottom = new(0xFFEADFC8), Base = new(0xFF9C8A66) },
        new(0xFF22203A));

    /// <summary>
    /// Colours are written as alpha, red, green, blue, so the rim's B3 makes it about 70 percent
    /// opaque.
    /// </summary>
    public static readonly ButtonLook Dark = new(
        Look.Violet.Surface with
        {
            Top = new(0xFF12382F),
            Bottom = new(0xFF08231E),
            Base = new(0xFF031410),
            Rim = new(0xB3E8B94A),
            Gloss = Gloss.None,
        },
        SKColors.White);

    /// <summary>
    /// Lose and any result without its own case get the danger look. The result popup asks only for
    /// results other than Win and Lose, for which it has its own ribbons.
    /// </summary>
    public static ButtonLook ResultLook(BlackjackHandResult result) => result switch
    {
        BlackjackHandResult.Blackjack => Look.Gold,
        BlackjackHandResult.Win => Look.Green,
        BlackjackHandResult.Push => Look.Accent(new(0xFF1C9BF0)),
        _ => Look.Danger,
    };

    public static string NameOf(BetSlot slot) => Text($"BLACKJACK.SLOT.{slot.ToString().ToUpperInvariant()}");

    /// <summary>
    /// The sign is separate text placed between the gem symbol and the number, so callers pass the
    /// amount itself without a sign.
    /// </summary>
    public static string Amount(long gems, string sign = "") => $"{LocalizationUtils.Gem} {sign}{NumberUtils.ToAbbreviatedValue(gems, AbbreviatedFrom)}";

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Picture.Named("Blackjack/" + name), scale, name);

    public static void DrawStanding(this SKCanvas canvas, string name, float x, float y, float scale = 1) =>
        canvas.DrawStanding(Picture.Named("Blackjack/" + name), x, y, scale);

    /// <summary>
    /// The text starts empty, and the width holds only until Show fits it to a text.
    /// </summary>
    public static SceneObject Pill(ButtonLook look, float width, float height, float textSize, out Label text) =>
        Make.Box(PillSurface(look), width, height, "Plate")
            .With(Make.Text("", textSize, look.Text, weight: 800).Named("Text").Out(out text));

    /// <summary>Sets a pill's text and colours, and fits its width to the text.</summary>
    public static void Show(this Surface pill, Label label, string text, ButtonLook look, float minWidth)
    {
        // The text and outline must be set before PreferredSize is read below, or the pill would
        // be fitted to the previous text.
        label.Text = text;
        label.Color = look.Text;
        label.Outline = look.Outline == default ? 0 : 3;
        label.OutlineColor = look.Outline;
        pill.Look = PillSurface(look);
        // The padding grows with the height: a pill 62 high adds 37.2, so a text 300 wide needs
        // 338. The height itself never changes here.
        float fittingWidth = MathF.Ceiling(label.PreferredSize.X + 0.6f * pill.Object.Size.Y);
        pill.Object.Size = pill.Object.Size with { X = Math.Max(minWidth, fittingWidth) };
    }

    /// <summary>Springs from the given scale back to the normal size.</summary>
    public static void Pop(this SceneObject node, float fromScale) => node.PopFrom(fromScale, 0.25f);

    /// <summary>
    /// The radius is more than half the height of a pill such as the 62-high status plaque, so the
    /// ends come out round.
    /// </summary>
    private static SurfaceLook PillSurface(ButtonLook look) =>
        look.Surface with { Radius = 100, Depth = 5, RimWidth = 2.5f, ShadowDrop = 5, ShadowBlur = 6 };
}
