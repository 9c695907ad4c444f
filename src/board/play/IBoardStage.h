// Where a board is shown that somebody started outside of the game's levels.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>

struct IGameboardFacade;
struct TutorialDefinition;

struct IBoardStage {
    virtual ~IBoardStage() = default;
    // Ends when the board can be played. It stays until the player leaves it. The tutorial is that
    // of the board's level, if it shall be played first.
    virtual Routine Show(std::shared_ptr<IGameboardFacade> board,
                         const TutorialDefinition* tutorial) = 0;
};
