// The board of Roulette: the wheel, the croupier, the placard, and the table with its bet spots.
using Orvel.Ui;
using Orvel.Ui.Widgets;

namespace Orvel.Games.Table.Roulette;

internal static class RouletteBoard
{
    private const float Width = 1080, Height = 1130, ClothTop = 604;

    /// <param name="layouts">Positions of the croupier's sign: while betting, and during a spin, away from the wheel.</param>
    public static SceneObject Build(out RouletteMachine machine, out WinBadge badge, out RectStater layouts)
    {
        var wheel = new RouletteWheelView();
        var ball = new RouletteBallView();
        SceneObject croupier = Croupier.Build();
        SceneObject placard = Placard.Build();
        SceneObject table = BetTable.Build(placard.Require<Placard>());
        var corners = new FreeCorners { Size = new Vector2(640, 270) };
        SceneObject board = new SceneObject("Board") { Size = new Vector2(Width, Height), Components = { corners } }.With(
            croupier,
            // Place the table by its top edge: its lower part continues behind the control panel.
            RouletteArt.Part("table").Top(110),
            table,
            RouletteStage.Build(wheel, ball).Out(out RouletteStage stage),
            placard,
            WinBadge.Build().Top(640).Out(out badge));
        layouts = AddLayouts(placard, 0.2f, Ease.OutCubic, (902, 506), (500, 80));
        machine = board.Add(new RouletteMachine
        {
            Wheel = wheel,
            Ball = ball,
            Stage = stage,
            Table = table.Require<BetTable>(),
            Croupier = croupier.Require<Croupier>(),
            Placard = placard.Require<Placard>(),
            TableRectState = AddLayouts(table, 0.6f, Ease.InOutCubic, Cloth(0), Cloth(500), Cloth(190), Cloth(0)),
            BackgroundRectState = AddLayouts(croupier, 0.6f, Ease.InOutCubic, (890, 410), (920, 400), (890, 410), (890, 410)),
        });
        return board;

        static (float X, float Y) Cloth(float lower) => (Width / 2, ClothTop + lower + BetLayout.Height / 2);
    }

    // Lets an object move between these positions, measured from the board's top left corner.
    private static RectStater AddLayouts(SceneObject item, float seconds, Ease ease, params (float X, float Y)[] positions)
    {
        item.Pin(0, 1, positions[0].X, -positions[0].Y);
        return item.Add(new RectStater
        {
            States = [.. positions.Select(position => new SceneObject("Layout") { Size = item.Size }.Pin(0, 1, position.X, -position.Y))],
            AnimationDuration = seconds,
            AnimationEase = ease,
        });
    }
}
