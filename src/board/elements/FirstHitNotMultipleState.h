// Marks the pieces of a level whose first hit counts once.
#pragma once
#include "board/definitions/RuntimeState.h"

struct FirstHitNotMultipleState final : StateOf<FirstHitNotMultipleState> {};
