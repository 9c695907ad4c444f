// Marks the blockers of a level that heal unless the next move hits them again.
#pragma once
#include "board/definitions/RuntimeState.h"

struct ConsecutiveBlockerState final : StateOf<ConsecutiveBlockerState> {};
