// The piece has counted for a goal: the goal panel shows that, and not its own hit effect.
#pragma once
#include "board/definitions/RuntimeState.h"

struct PieceCollectedForGoalState final : StateOf<PieceCollectedForGoalState> {};
