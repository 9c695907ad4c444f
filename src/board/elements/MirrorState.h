// Marks the mirrors of a level.
#pragma once
#include "board/definitions/RuntimeState.h"

struct MirrorState final : StateOf<MirrorState> {};
