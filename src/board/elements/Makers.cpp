/*
 * Adds one component type to the registry under its own name.
 */
#include "Makers.h"

#include "IncreaseOtherPieceGoalCounter.h"

void RegisterBoardElements() {
    PieceComponentRegistry::Add<IncreaseOtherPieceGoalCounter>("IncreaseOtherPieceGoalCounter");
}
