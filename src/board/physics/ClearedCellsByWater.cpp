#include "ClearedCellsByWater.h"

#include "PhysicsSettings.h"
#include "PhysicsSystem.h"
#include "board/matching/IMatchingSystem.h"
#include "board/model/PieceLocks.h"
#include "board/power/RocketHeadUtility.h"

#include <algorithm>

ClearedCellsByWater::ClearedCellsByWater(PhysicsSystem& physicsSystem)
    : physicsSystem_(physicsSystem) {
    if (physicsSystem.PhysicsThemeSetup().neighbourMatchBlockGravityDuration <= 0) return;
    IGameBoard& board = physicsSystem.GameBoard();
    if (auto* const matching = board.GetSystem<IMatchingSystem>())
        connections_.push_back(matching->WillClearCluster.Connect(
            [this](const RecycledList<Coord>& coords) { OnWillClearCluster(coords); }));
    if (auto* const rockets = board.GetSystem<RocketHeadUtility>())
        connections_.push_back(rockets->OnAquireRocketLocks.Connect(
            [this](const PieceLocks& locks) { OnPowerLocksAquired(locks); }));
    connections_.push_back(board.Pieces().PieceRemoved.Connect(
        [this](const Piece& piece) { PiecesOnPieceRemoved(piece); }));
}

// Ignores the cell above if it's solid. It may still be marked as occupied by water, because a pipe
// is waiting to fill it.
bool ClearedCellsByWater::TouchesWater(Coord at) const {
    const WaterCells& water = physicsSystem_.WaterSimulation()->Grid();
    const Coord above = at + Coord::Up;
    return water.HasNeighbourWater(at) ||
           (water.IsCellOccupied(above) && !physicsSystem_.PhysicsCells()->CellIsOccupied(above));
}

// Cells above the highest one that touches water aren't blocked.
void ClearedCellsByWater::OnWillClearCluster(std::span<const Coord> coordsToClear) {
    int highest = -1;
    for (const Coord at : coordsToClear)
        if (TouchesWater(at)) highest = std::max(highest, at.y);
    for (const Coord at : coordsToClear)
        if (at.y <= highest) Block(at);
}

void ClearedCellsByWater::OnPowerLocksAquired(const PieceLocks& locks) {
    RecycledList<Coord> coords;
    for (const Piece* const piece : locks.IterateLockedPieces())
        if (piece->Cell()) coords.push_back(piece->Cell()->coord);
    OnWillClearCluster(coords);
}

void ClearedCellsByWater::PiecesOnPieceRemoved(const Piece& piece) {
    if (piece.Cell() && TouchesWater(piece.Cell()->coord)) Block(piece.Cell()->coord);
}

void ClearedCellsByWater::Block(Coord at) {
    if (auto* const gravity = physicsSystem_.GameBoard().GetSystem<IGravitySystem>())
        gravity->BlockCellForSeconds(
            at, physicsSystem_.PhysicsThemeSetup().neighbourMatchBlockGravityDuration);
}
