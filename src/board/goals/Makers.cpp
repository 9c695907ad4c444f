/*
 * Supplies the board's goals system, one that tracks nothing.
 */
#include "Makers.h"

#include "DisabledGoalsTracker.h"

std::unique_ptr<ISystem> MakeGoalsTracker(BoardParts&) {
    return std::make_unique<DisabledGoalsTracker>();
}
