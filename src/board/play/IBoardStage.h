// Shows a board that was started outside the game's levels, such as by a command.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>

struct IGameboardFacade;
struct TutorialDefinition;

struct IBoardStage {
    virtual ~IBoardStage() = default;
    // Ends when the board waits for the player, even if that's for the first step of the tutorial.
    // The board stays open until the player leaves it. tutorial may be null.
    virtual Routine Show(std::shared_ptr<IGameboardFacade> board,
                         const TutorialDefinition* tutorial) = 0;
};
