/*
 * Gives the shared player of cell games the menu and model types of Classic Tower.
 */
using Orvel.Game.Tests.Games.Common.Cells;
using Orvel.Games.Ladder.ClassicTower;

namespace Orvel.Game.Tests.Games.Ladder.ClassicTower;

public sealed class ClassicTowerPlayer : CellGamePlayer<ClassicTowerMenu, ClassicTowerModel, ClassicTowerSegmentModel>
{
    public override OrvelApp App => OrvelApp.ClassicTower;
}
