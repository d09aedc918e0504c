// Colours and pictures of the reward chain's popup.
using Orvel.App.Models;

namespace Orvel.Meta.EndlessChain;

/// <summary>
/// Supplies the colours and ready-made scene parts for the reward chain's popup. The methods build
/// new objects and keep no state, so callers own and place the results. Links is the elaborate one:
/// it turns the card positions computed by ChainPath into the picture that ChainTrack puts behind
/// its cards.
/// </summary>
internal static class ChainArt
{
    public static readonly ButtonLook Accent = Look.Accent(new(0xFFE8409C));

    public static readonly SurfaceLook Highlight = new() { Top = new(0xFFFFF6C2), Bottom = new(0xFFFFB81F), Radius = 44 };

    private const float LinkStep = 92;

    /// <summary>
    /// Any type other than a free or video step gets the same pink as Accent.
    /// </summary>
    public static ButtonLook Card(ClaimType type) => Look.Accent(type switch
    {
        ClaimType.Free => new(0xFF10B5A4),
        ClaimType.RewardedVideo => new(0xFF7A52F5),
        _ => new(0xFFE8409C),
    });

    /// <summary>A pile of gems around an open chest, with the origin at the bottom.</summary>
    public static SceneObject Treasure() => new SceneObject("Treasure").With(
        Make.Icon("gems-3", 260).At(-240, 80),
        Make.Icon("gems-4", 260).At(240, 80),
        Make.Icon("chest-open", 330).At(0, 140),
        Make.Sparkles(760, 300, 6).At(0, 110));

    /// <summary>
    /// The label starts empty and goes to the caller, who must fill in the time. Unlike in
    /// ClockHint, the hand has an animation.
    /// </summary>
    public static SceneObject Clock(out Label countdown) => Make.Box(Look.Pill, 340, 80, "Countdown").With(
        Make.Icon("EndlessChain/dial", 92).Left(-14).With(Make.Icon("EndlessChain/hand", 92).With(new ClockAnimation())),
        Make.Text("", 52, weight: 800, align: Align.Left).Named("Time").Stretch(104, 0, 0, 0).Out(out countdown));

    /// <summary>Tells the player that the offer's time starts with the first reward claimed.</summary>
    public static SceneObject ClockHint() => Make.Box(Look.Pill, 700, 80, "ClockHint").With(
        Make.Icon("EndlessChain/dial", 92).Left(-14).With(Make.Icon("EndlessChain/hand", 92)),
        Make.Paragraph(Text("ENDLESS_CHAIN.FRESH"), 0, 0, 36).Stretch(90, 0, 24, 0));

    /// <summary>Draws chain links along a path, whose points are relative to the picture's centre.</summary>
    public static Picture Links(List<Vector2> path, Vector2 size) => Picture.From(size.X, size.Y, (canvas, width, height) =>
    {
        canvas.Scale(width / size.X);
        canvas.Translate(size.X / 2, size.Y / 2);
        foreach ((Vector2 from, Vector2 to) in path.Zip(path.Skip(1)))
        {
            // Rounding gives whole links, which are then stretched apart to fill the distance: 300
            // / 92 gives 3 links, 100 apart.
            int count = (int)MathF.Round(Vector2.Distance(from, to) / LinkStep);
            canvas.Save();
            // The path's Y points up but the canvas's points down, hence the negated Y here and
            // the swapped difference in the angle.
            canvas.Translate(from.X, -from.Y);
            canvas.RotateRadians(MathF.Atan2(from.Y - to.Y, to.X - from.X));
            foreach ((string name, float shift) in ((string, float)[])[("link", 0.5f), ("link-edge", 0)])
            {
                Picture link = Picture.Named($"EndlessChain/{name}");
                // For 3 links 100 apart, "link" is drawn at 50, 150 and 250, and "link-edge" at
                // the joints 0, 100, 200 and 300.
                for (int i = 0; i + shift <= count; i++)
                    canvas.DrawStanding(link, (i + shift) * Vector2.Distance(from, to) / Math.Max(1, count), link.Size.Y / 2);
            }
            canvas.Restore();
        }
    }, "ChainLinks");
}
