// Builds the board of Andar Bahar: the peacock, the cards and the bet spots.
using Orvel.Ui;
using Orvel.Ui.Widgets;
using static Orvel.Games.Table.AndarBahar.TerraceArt;

namespace Orvel.Games.Table.AndarBahar;

/// <summary>
/// Lays out the whole board and hands its moving parts to the AndarBaharMachine. Build adds
/// children from back to front, so the peacock's seat comes before the table that stands in front
/// of it. The constants ending in Y measure downwards from the board's top edge, while offsets
/// given to Pin count upwards, which is why they are negated there.
/// </summary>
internal static class TerraceBoard
{
    private const float Width = 1080;
    private const float Height = 1140;
    private const float RimY = 300;
    private const float CardsY = 522;
    private const float SidesY = 680;
    private const float RangesY = 872;
    /// <summary>
    /// A row takes 3 * 336 + 2 * 16 = 1040 of the board's width of 1080, leaving 20 at each side.
    /// </summary>
    private const float RangeGap = 16;
    private const float PeacockScale = 0.7f;
    private const int RangesInARow = 3;

    public static SceneObject Build()
    {
        SceneObject peacock = Peacock.Build();
        // Has to precede the mat, which receives the label that shows the count.
        SceneObject counter = Counter(out Label count);
        // PackPlace is relative to the unscaled peacock. It is scaled like the peacock below, then
        // raised by 522 - 300 = 222, because the mat is pinned that much lower than the rim.
        SceneObject mat = CardMat.Build(PeacockScale * Peacock.PackPlace + new Vector2(0, CardsY - RimY), PeacockScale * Peacock.PackHeight, count);
        // The peacock's two positions: it sits slightly higher while it deals.
        var layouts = new RectStater { States = [OnRim(new SceneObject("Betting"), 0), OnRim(new SceneObject("Dealing"), 0, 8)] };
        SceneObject seat = new SceneObject("Seat").With(peacock).With(layouts);
        peacock.Scale = new Vector2(PeacockScale);
        return new SceneObject("Board") { Size = new Vector2(Width, Height), Components = { new FreeCorners { Size = new Vector2(440, 280) } } }.With(
                OnRim(seat, 0),
                Part("table").Top(RimY - 24),
                OnRim(Lamp(0.8f), -456, -36),
                OnRim(Lamp(0.8f), 456, -36),
                Plaque.Build().Top(RimY - 22),
                mat.Pin(0.5f, 1, 0, -CardsY),
                counter.Top(SidesY + 20),
                Make.Text(Text("ANDAR_BAHAR.RANGES"), 36, Brass, weight: 800).Named("RangesCaption").Top(RangesY - 28),
                Spot.BuildSide(0).Top(SidesY, -CardMat.SideX),
                Spot.BuildSide(1).Top(SidesY, CardMat.SideX))
            .With([.. Enumerable.Range(0, AndarBaharRules.MaxRanges).Select(Range)])
            .With(new AndarBaharMachine(mat.Require<CardMat>(), peacock.Require<Peacock>()));
    }

    /// <summary>
    /// Fills rows from left to right. Range 4, for example, is in row 1 and column 1, so it lands
    /// at 872 + 132 = 1004 from the top and x = 0; range 3 is at x = -352.
    /// </summary>
    private static SceneObject Range(int range)
    {
        int row = range / RangesInARow;
        int column = range % RangesInARow;
        return Spot.BuildRange(range).Top(RangesY + row * (Spot.RangeHeight + RangeGap), (column - 1) * (Spot.RangeWidth + RangeGap));
    }

    /// <summary>
    /// A positive up raises the item above the rim; the lamps' -36 puts them 336 below the top
    /// edge.
    /// </summary>
    private static SceneObject OnRim(SceneObject item, float x, float up = 0) => item.Pin(0.5f, 1, x, up - RimY);

    private static SceneObject Counter(out Label count) => Make.Box(Inlay(Brass, 36), 220, 112, "Counter").With(
        Make.Text("", 64, Ivory, weight: 800).Named("Count").At(0, 17).Out(out count),
        Make.Text(Text("ANDAR_BAHAR.CARDS"), 32, Brass, weight: 800).At(0, -29));
}
