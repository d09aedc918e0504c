// Colours, pictures and text styles shared by Hi-Lo's drawings.
using System.Globalization;
using static Orvel.Games.Cards.HiLo.HiloMachine;

namespace Orvel.Games.Cards.HiLo;

internal static class HiloArt
{
    public static readonly Color Wine = new(0xFF4A0C20), Cream = new(0xFFFFE9B8);

    public static readonly SurfaceLook Inlay = new()
    {
        Top = new(0xFF240610), Bottom = new(0xFF420E1E), Radius = 30, Rim = new(0xFFE0A63E), RimWidth = 4, RimInset = 0, Depth = 7, Base = new(0xFF7A4410),
    };

    public static Picture Drawing(string name) => Picture.Named("HiLo/" + name);

    public static SceneObject Part(string name, float scale = 1) => Make.Drawing(Drawing(name), scale, name);

    /// <summary>
    /// These names serve as drawing names and, in capitals, as the ends of GuessButton's text keys,
    /// so a change here must be matched in both.
    /// </summary>
    public static string NameOf(BetType betType) => betType switch
    {
        BetType.LowerOrSame or BetType.Lower => "lower",
        BetType.HigherOrSame or BetType.Higher => "higher",
        _ => "same",
    };

    public static Picture SignOf(BetType betType) => Drawing(NameOf(betType));

    /// <summary>
    /// The invariant culture keeps a decimal point in each language: 1.5 becomes "x1.50".
    /// </summary>
    public static string FormatMultiplier(float multiplier) => string.Create(CultureInfo.InvariantCulture, $"x{multiplier:0.00}");

    /// <summary>
    /// Starts empty; the caller sets the text through the label, which shrinks long multipliers to
    /// fit the space it is given.
    /// </summary>
    public static SceneObject ShrinkingText(float size, Color color)
    {
        SceneObject text = Make.Text("", size, color, weight: 800).Out(out Label label);
        label.AutoShrink = true;
        return text;
    }

    /// <summary>
    /// A scale above 1 makes the target shrink into place, as the verdict does from 2; one below 1
    /// makes it grow, as the multiplier does from 0.7.
    /// </summary>
    public static void Pop(this SceneObject target, float fromScale) => target.PopFrom(fromScale, 0.28f, 2.2f);
}
