// What becomes of a matched cluster: its pieces are cleared, or they merge into a power piece.
#pragma once
#include "board/model/Coord.h"
#include "foundation/fibers/routine.h"

#include <string>

class Pieces;
struct FormationSettings;
struct IAttackSystem;
struct IGravitySystem;

// What both work on.
struct MatchSurroundings {
    Pieces& pieces;
    const FormationSettings& settings;
    IAttackSystem& attacking;
    IGravitySystem& gravity;
};

enum class Shrink { No, First };

namespace MergingThreeLogic {
Routine Run(MatchSurroundings board, RecycledList<Coord> cluster, Shrink shrink);
}

namespace MergeToPowerPiece {
Routine Run(MatchSurroundings board, RecycledList<Coord> cluster, Coord destination,
            std::string rewardedPieceId);
}
