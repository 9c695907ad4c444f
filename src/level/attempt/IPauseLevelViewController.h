// The pause in a level, and what a player sees who gives it up. Either ends when the view has an
// answer, and giving up is written into the play state.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>

class LevelPlayState;
struct IVisualGameboardFacade;

struct IPauseLevelViewController {
    virtual ~IPauseLevelViewController() = default;
    virtual Routine Run(LevelPlayState& playState, IVisualGameboardFacade& visualGameboard) = 0;
};

struct IPauseLevelViewControllerFactory {
    virtual ~IPauseLevelViewControllerFactory() = default;
    virtual std::unique_ptr<IPauseLevelViewController> Create() = 0;
};
