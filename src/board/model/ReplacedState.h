// On a piece in whose place another one is put in the same step. Views then leave that place free.
#pragma once
#include "board/definitions/RuntimeState.h"

struct ReplacedState final : StateOf<ReplacedState> {};
