// If pieces next to water are removed, the water flows in before other pieces fall into their
// cells.
#pragma once
#include "board/model/Coord.h"
#include "foundation/events/event.h"

#include <span>
#include <vector>

class PhysicsSystem;
class Piece;
class PieceLocks;

class ClearedCellsByWater {
public:
    explicit ClearedCellsByWater(PhysicsSystem& physicsSystem);

private:
    bool TouchesWater(Coord at) const;
    void OnWillClearCluster(std::span<const Coord> coordsToClear);
    void OnPowerLocksAquired(const PieceLocks& locks);
    void PiecesOnPieceRemoved(const Piece& piece);
    void Block(Coord at);

    PhysicsSystem& physicsSystem_;
    std::vector<Connection> connections_;
};
