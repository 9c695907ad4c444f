/*
 * Keeps one adjuster for each id, in the order of registration, and sums up the moves of those
 * that apply to a level.
 */
#include "MovesAdjustment.h"

#include <algorithm>

void MovesAdjustment::Register(std::shared_ptr<const IMovesAdjuster> movesAdjuster) {
    const auto hasItsId = [&](const auto& known) { return known->Id() == movesAdjuster->Id(); };
    if (std::ranges::none_of(movesAdjusters_, hasItsId))
        movesAdjusters_.push_back(std::move(movesAdjuster));
}

MovesAdjustmentResult MovesAdjustment::CalculateAdjustment(const ILevelProxy& levelProxy) const {
    MovesAdjustmentResult result;
    for (const auto& adjuster : movesAdjusters_) {
        if (!adjuster->HasValidAdjustment(levelProxy)) continue;
        result.movesByIds.push_back(adjuster->GetAdjustment(levelProxy));
        // The total always matches the list: adjustments of 5 and -2 add 3, and both stay listed
        // by id.
        result.totalMovesAdjustment += result.movesByIds.back().moves;
    }
    return result;
}
