// Shows a board that was started outside the game's levels, such as by a command.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>

struct IGameboardFacade;
struct TutorialDefinition;

struct IBoardStage {
    virtual ~IBoardStage() = default;
    // Ends when the board is ready to be played. The board stays open until the player leaves it.
    // If a tutorial is given, it is played first.
    virtual Routine Show(std::shared_ptr<IGameboardFacade> board,
                         const TutorialDefinition* tutorial) = 0;
};
