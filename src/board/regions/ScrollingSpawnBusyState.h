// A new piece of a scrolling board, until enough of it can be seen to match it.
#pragma once
#include "board/model/PieceBusyness.h"

struct ScrollingSpawnBusyState final : IBusyState, IMatchClusterBlockingBusyState {};
