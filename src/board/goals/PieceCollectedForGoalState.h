// On pieces that have counted for a goal. Views let them fly there instead of showing their own
// effect.
#pragma once
#include "board/definitions/RuntimeState.h"

struct PieceCollectedForGoalState final : StateOf<PieceCollectedForGoalState> {};
