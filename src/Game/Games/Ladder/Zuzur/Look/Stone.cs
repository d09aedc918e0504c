// A stone of the wall, with a socket under it that holds a gem or a mine.
using Orvel.Games.Common.Cells;

namespace Orvel.Games.Ladder.Zuzur;

/// <summary>
/// Builds the scene objects of a cell and connects them to the shared cell logic. The hidden side
/// lies in front of the revealed side within one root, and both are made at once. CellGameCharacter
/// receives tables that assign objects to each state and result, while MineCellAnimator moves the
/// same objects. The button sits on the outer object, outside the root's margin, so taps in the gap
/// still count.
/// </summary>
internal static class Stone
{
    /// <summary>Visible thickness of a stone that isn't pressed.</summary>
    public const float Depth = 11;

    // Half of the gap between two stones, where a tap still counts.
    private const float HalfGap = 5;

    /// <summary>
    /// The pictures are numbered from stone-0, so a new face also needs a higher count.
    /// </summary>
    private const int FaceCount = 3;

    public static SceneObject Build()
    {
        // The margin of Depth on one side leaves the base visible below and puts the face's middle
        // Depth / 2 above the centre.
        SceneObject face = Fill($"stone-{Rng.Range(0, FaceCount)}").Stretch(0, 0, 0, Depth);
        SceneObject hidden = new SceneObject("Hidden").Stretch().With(Fill("stone-base").Stretch(0, Depth), face);
        SceneObject gemLight = Fill("socket-gem");
        SceneObject mineLight = Fill("socket-mine");
        SceneObject shieldLight = Fill("socket-shield");
        SceneObject mineSocket = Fill("socket-dark");
        // Holds the lights of all results, so the animator can grow or hide the glow as a whole
        // while the result table picks the light. The dark mine socket stays outside, so it also
        // shows for mines that weren't picked.
        SceneObject light = new SceneObject("Light").Stretch().With(gemLight, mineLight, shieldLight);
        SceneObject gem = Within(Picture.Named("gem"), 0.17f);
        SceneObject mine = Within(ZuzurArt.Named("mine"), 0.08f);
        SceneObject shield = Shield();
        SceneObject revealed = new SceneObject("Revealed").Stretch().With(Fill("socket"), mineSocket, light, gem, mine, shield);
        SceneObject root = new SceneObject("Root").Stretch(HalfGap, HalfGap, HalfGap, HalfGap).With(revealed, hidden);

        var button = new Button();
        // Pressing lowers the face by 5.5, half its depth. The opening animation then pushes it
        // down further, to -5.5.
        button.StateChanged = () => face.Position = face.Position with { Y = button.IsPressed ? 0 : Depth / 2 };
        var animator = new MineCellAnimator
        {
            Root = root,
            HiddenRoot = hidden,
            HiddenOverlay = face,
            RevealedRoot = revealed,
            PickGlow = light,
            GemIcon = gem,
            BombIcon = mine,
        };
        // The mine belongs to both bomb results, and a shielded one adds the shield in front of
        // it.
        return new SceneObject("Stone").Stretch().With(root).With(button).With(animator).With(new CellGameCharacter
        {
            Button = button,
            Animator = animator,
            GemIcon = gem,
            ResultState = new()
            {
                { Cell.Result.Gem, gemLight },
                { Cell.Result.Bomb, mineSocket, mineLight, mine },
                { Cell.Result.ShieldedBomb, shieldLight, mine, shield },
            },
            CellState = new()
            {
                { Cell.State.Preview, revealed },
                { Cell.State.Hidden, hidden },
                { Cell.State.Revealed, revealed },
                { Cell.State.Inactive, hidden },
            },
            PositiveResultSound = Sounds.GemReveal,
            NegativeResultSound = Sounds.BombExplosion,
        });
    }

    /// <summary>Builds the picture for the second-chance offer: a mine behind a shield.</summary>
    public static SceneObject BuildShieldedMine() => new SceneObject("ShieldedMine") { Size = new Vector2(360) }
        .With(Within(ZuzurArt.Named("mine"), 0.1f), Shield());

    /// <summary>
    /// The badge is first built to fill its parent, then its anchors are narrowed to the lower
    /// right corner, 46 percent wide and high.
    /// </summary>
    private static SceneObject Shield()
    {
        SceneObject badge = Within(Picture.Named("shield"), 0);
        badge.AnchorMin = new Vector2(0.54f, 0);
        badge.AnchorMax = new Vector2(1, 0.46f);
        return new SceneObject("Shield").Stretch().With(Within(ZuzurArt.Named("bubble"), 0.03f), badge);
    }

    /// <summary>
    /// The picture may be distorted here, as these layers must cover the cell whatever its
    /// proportions. Icons go through Within instead, which leaves the aspect setting alone.
    /// </summary>
    private static SceneObject Fill(string name) =>
        new SceneObject(name) { Components = { new Image(ZuzurArt.Named(name)) { KeepAspect = false } } }.Stretch();

    // Builds a picture that fills its parent except for a margin, given as a fraction of the parent's size.
    private static SceneObject Within(Picture picture, float margin) =>
        new("Icon") { AnchorMin = new Vector2(margin), AnchorMax = new Vector2(1 - margin), Size = Vector2.Zero, Components = { new Image(picture) } };
}
