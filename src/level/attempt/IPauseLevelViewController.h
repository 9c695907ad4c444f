// The pause view of a level, in which the player can also give up. Run ends when the view is
// closed. If the player gave up, the play state is then Abandoned.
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
