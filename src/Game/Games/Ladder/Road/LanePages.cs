// Lanes to be stepped on: a tap lands on the lane, safely and deadly in turns.
using Orvel.Ui;

namespace Orvel.Games.Ladder.Road;

/// <summary>
/// Shows four lanes side by side in the gallery, two of them from FolwickLane, and lets each be
/// stepped on repeatedly; Start sets them up, both on opening and from the Again button.
/// </summary>
internal static class LanePages
{
    [GalleryPage("lanes")]
    public static SceneObject Build()
    {
        SceneObject[] lanes = [Lane.Build(), Lane.Build(), FolwickLane.Build(), FolwickLane.Build()];
        SceneObject row = new SceneObject("Road") { Size = new Vector2(1000, 1100) }.Top(160);
        for (int i = 0; i < lanes.Length; i++)
            row.Add(lanes[i].Left(250 * i).Named($"Lane{i + 1}"));
        return new SceneObject("Page").Stretch().With(Make.Backdrop(), row, Make.Button("Again", Look.Violet, Start, 400, 96).Top(1330)).With(new Opening(Start));

        void Start()
        {
            for (int i = 0; i < lanes.Length; i++)
            {
                Lane lane = lanes[i].Require<Lane>();
                // Each lane counts its own taps from its index, and odd counts are deadly: lanes 0
                // and 2 begin with a safe step, lanes 1 and 3 with a deadly one. Start makes new
                // counters, so Again restores this order.
                int steps = i;
                lane.Clear(true);
                lane.Setup(new LaneModel { Multiplier = 1.2f + 0.35f * i, GoldenHayProbability = i == 1 ? 1 : 0 }, _ => Step(lane, steps++ % 2 == 1), false, i + 1, new(i % 2 == 0 ? 0xFF352A66 : 0xFF2B2352), i);
                lane.PrepareAsNextLane();
            }
        }
    }

    private static void Step(Lane lane, bool isDeadly)
    {
        lane.Land().HandleCarMove(isDeadly, isRespawn: false);
        if (!isDeadly)
            lane.Pass();
    }

    private sealed class Opening(Action start) : Component
    {
        protected override void OnStart() => start();
    }
}
