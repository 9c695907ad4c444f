// The single entry for what the player does.
#pragma once
#include "SwappedState.h"
#include "foundation/events/event.h"

class BoardInput {
public:
    Event<const SwapInputInfo&> MadeMove;  // for each swap or tap that counts as a move
};
