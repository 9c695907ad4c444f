// Marks a piece that is replaced by another one in the same step. Its death effect then doesn't
// show its picture.
#pragma once
#include "board/definitions/RuntimeState.h"

struct ReplacedState final : StateBase<ReplacedState> {};
