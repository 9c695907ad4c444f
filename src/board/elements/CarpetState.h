// Marks the carpets of a level.
#pragma once
#include "board/model/RuntimeState.h"

struct CarpetState final : StateOf<CarpetState> {};
