// Marks the mirrors of a level.
#pragma once
#include "board/model/RuntimeState.h"

struct MirrorState final : StateOf<MirrorState> {};
