// Marks the carpets of a level.
#pragma once
#include "board/definitions/RuntimeState.h"

struct CarpetState final : StateOf<CarpetState> {};
