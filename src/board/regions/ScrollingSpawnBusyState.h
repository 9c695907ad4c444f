// Marks a new piece of a scrolling board until enough of it is visible. Until then, it can't match.
#pragma once
#include "board/model/PieceBusyness.h"

struct ScrollingSpawnBusyState final : IBusyState, IMatchClusterBlockingBusyState {};
