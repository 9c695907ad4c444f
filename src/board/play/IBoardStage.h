// Where a board is shown that somebody started outside of the game's levels.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>

struct IGameboardFacade;

struct IBoardStage {
    virtual ~IBoardStage() = default;
    // Ends when the board can be played. It stays until the player leaves it.
    virtual Routine Show(std::shared_ptr<IGameboardFacade> board) = 0;
};
