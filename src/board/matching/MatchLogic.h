// Clears the pieces of a matched cluster, or merges them into a power piece.
#pragma once
#include "board/model/Coord.h"
#include "foundation/fibers/routine.h"

#include <string>

class Pieces;
struct FormationSettings;
struct IAttackSystem;
struct IGravitySystem;

// The parts of the board that both routines need.
struct MatchContext {
    Pieces& pieces;
    const FormationSettings& settings;
    IAttackSystem& attacking;
    IGravitySystem& gravity;
};

enum class Shrink { No, First };

namespace MergingThreeLogic {
Routine Run(MatchContext board, RecycledList<Coord> cluster, Shrink shrink);
}

namespace MergeToPowerPiece {
Routine Run(MatchContext board, RecycledList<Coord> cluster, Coord destination,
            std::string rewardedPieceId);
}
