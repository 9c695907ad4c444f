// Marks a piece that another one replaces in the same step. Its death effect then leaves out its
// picture.
#pragma once
#include "board/definitions/RuntimeState.h"

struct ReplacedState final : StateOf<ReplacedState> {};
