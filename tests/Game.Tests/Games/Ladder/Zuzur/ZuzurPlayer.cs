/*
 * Plays Zuzur with the shared cell game player, which needs only the app.
 */
using Orvel.Game.Tests.Games.Common.Cells;
using Orvel.Games.Ladder.Zuzur;

namespace Orvel.Game.Tests.Games.Ladder.Zuzur;

public sealed class ZuzurPlayer : CellGamePlayer<MineMenu, MineModel, MineSegmentModel>
{
    public override OrvelApp App => OrvelApp.Zuzur;
}
