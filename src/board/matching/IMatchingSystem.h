// Events about matches.
#pragma once
#include "board/model/Coord.h"
#include "foundation/events/event.h"

struct IMatchingSystem {
    virtual ~IMatchingSystem() = default;

    Event<RecycledList<Coord>&> WillClearCluster;  // listeners may remove cells
    Event<const RecycledList<Coord>&> MergingIntoPowerPiece;
    Event<const std::string&> MergingIntoPowerPieceOfType;  // the id of the new piece
};
