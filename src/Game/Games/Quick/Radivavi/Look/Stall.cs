// Builds Radivavi's board: the camel's stall, the row of cups and the payout sign.
using Orvel.Ui.Widgets;
using static Orvel.Games.Quick.Radivavi.RadivaviArt;

namespace Orvel.Games.Quick.Radivavi;

internal static class Stall
{
    private const float TableTop = 660, RowHeight = 440, RowTop = 446;

    /// <summary>Distance by which the cups move down, towards the player, during a round.</summary>
    private const float InGameOffset = 14;

    public static SceneObject Build(out Label info)
    {
        SceneObject keeper = Camel.Build().Put(520, TableTop + 20).Out(out Camel camel);
        SceneObject betting = Row("Betting", 0);
        SceneObject inGame = Row("InGame", InGameOffset);
        var grid = new GridLayout();
        var effects = new StallEffects { Camel = camel };
        SceneObject plaque = Part("plaque").Top(954).With(
            Part("ball", 0.56f).At(-186, 2),
            Make.Text("", 58, Look.Bright, weight: 800, outline: 4, outlineColor: Indigo).Named("Info").At(34, 2).Out(out info));
        var board = new SceneObject("Board") { Size = new Vector2(1040, 1090) };
        return board.With(new ThimbleMachine { GridLayoutGroup = grid, Effects = effects }).With(effects).With(
            Part("posts").Put(0, 60),
            Lantern(150, 2.1f),
            Lantern(890, 2.5f),
            Part("awning").Put(0, 0),
            keeper,
            Table().Put(0, TableTop),
            plaque,
            betting,
            inGame,
            Row("Row", 0).With(grid).With(new RectStater { States = [betting, inGame] }),
            effects.Build().Put(520, RowTop + RowHeight + InGameOffset - 40));
    }

    // Builds the table with its carpet. Nothing on it moves, so it is drawn only once, into an image.
    private static SceneObject Table()
    {
        const float width = 964, edge = 58 / width;
        var carpet = new PerspectiveImage(Named("carpet")) { KeepAspect = false, TopLeft = new(edge, 1), TopRight = new(1 - edge, 1) };
        SceneObject table = Part("table").With(new SceneObject("Carpet") { Size = new Vector2(width, 248) }.Put(38, 11).With(carpet));
        table.Cached = true;
        return table;
    }

    private static SceneObject Row(string name, float offset) => new SceneObject(name) { Size = new Vector2(940, RowHeight) }.Top(RowTop + offset);

    private static SceneObject Lantern(float x, float seconds) =>
        new SceneObject("Lantern").Put(x, 110).With(Part("lantern").Swinging(new(0.5f, 1), 4, seconds));
}
