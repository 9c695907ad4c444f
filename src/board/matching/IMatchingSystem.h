// What others hear of matches.
#pragma once
#include "board/model/Coord.h"
#include "foundation/events/event.h"

#include <vector>

struct IMatchingSystem {
    virtual ~IMatchingSystem() = default;

    Event<std::vector<Coord>&> WillClearCluster;  // who listens may take cells out
    Event<const std::vector<Coord>&> MergingIntoPowerPiece;
    Event<const std::string&> MergingIntoPowerPieceOfType;  // the id of the new piece
};
