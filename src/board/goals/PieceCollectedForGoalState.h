// Marks pieces with hit points that have counted for a goal. Views let them fly to the goal instead
// of showing their usual effect.
#pragma once
#include "board/definitions/RuntimeState.h"

struct PieceCollectedForGoalState final : StateBase<PieceCollectedForGoalState> {};
