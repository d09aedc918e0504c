// What is played with, from the far side of the table to the near one: the peacock, the cards, the two sides and the ranges.
using Orvel.Ui;
using Orvel.Ui.Widgets;
using static Orvel.Games.Table.AndarBahar.TerraceArt;

namespace Orvel.Games.Table.AndarBahar;

internal static class TerraceBoard
{
    private const float Width = 1080, Height = 1140, RimY = 440, CardsY = 636, SidesY = 768, RangesY = 948, RangeGap = 14;

    public static SceneObject Build()
    {
        SceneObject peacock = Peacock.Build(), counter = Counter(out Label count);
        SceneObject mat = CardMat.Build(Peacock.PackPlace + new Vector2(0, CardsY - RimY), Peacock.PackHeight, count);
        // He draws himself up for the deal.
        peacock.Add(new RectStater { States = [OnRim(new SceneObject("Betting"), 0), OnRim(new SceneObject("Dealing"), 0, 10)] });
        return new SceneObject("Board") { Size = new Vector2(Width, Height), Components = { new FreeCorners { Size = new Vector2(340, 380) } } }.With(
                OnRim(peacock, 0),
                Part("table").Top(RimY - 24),
                OnRim(Lamp(), -456, -36),
                OnRim(Lamp(), 456, -36),
                Plaque.Build().Top(RimY - 22),
                mat.Pin(0.5f, 1, 0, -CardsY),
                counter.Top(SidesY + 22),
                Make.Text(LocalizationUtils.GetLocalizedString("ANDAR_BAHAR.RANGES"), 28, Brass, 800).Named("RangesCaption").Top(RangesY - 24),
                Spot.BuildSide(0).Top(SidesY, -CardMat.SideX),
                Spot.BuildSide(1).Top(SidesY, CardMat.SideX))
            .With([.. Enumerable.Range(0, AndarBaharRules.MostRanges).Select(static range => Spot.BuildRange(range).Top(RangesY, (range - 2.5f) * (Spot.RangeWidth + RangeGap)))])
            .With(new AndarBaharMachine(mat.Require<CardMat>(), peacock.Require<Peacock>()));
    }

    private static SceneObject OnRim(SceneObject one, float x, float up = 0) => one.Pin(0.5f, 1, x, up - RimY);

    private static SceneObject Counter(out Label count) => Make.Box(Inlay(Brass, 36), 200, 108, "Counter").With(
        Make.Text("0", 64, Ivory, 800).Named("Count").At(0, 14).Out(out count),
        Make.Text(LocalizationUtils.GetLocalizedString("ANDAR_BAHAR.CARDS"), 26, Brass, 800).At(0, -30));
}
