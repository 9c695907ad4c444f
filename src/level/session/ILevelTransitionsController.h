// Switches the screen between the main screen and levels, and from one level to the next.
#pragma once
#include "LevelPlayingContext.h"
#include "foundation/fibers/routine.h"

#include <memory>

struct IFullScreenOwner;

struct ILevelTransitionsController {
    virtual ~ILevelTransitionsController() = default;
    // Called by each new level flow.
    virtual void Reset(std::weak_ptr<IFullScreenOwner> fullScreenOwner) = 0;
    virtual Routine TransitionOutAtPreAttempt() = 0;
    virtual Routine TransitionInToLevel(LevelPlayingContext context) = 0;
    virtual Routine TransitionOutOfLevel() = 0;
    virtual Routine TransitionBetweenTwoLevels(LevelPlayingContext current,
                                               LevelPlayingContext next) = 0;
    virtual Routine RemoveAnyOngoingTransition() = 0;
    virtual Routine EnsureGameScreen() = 0;
    virtual Routine RemoveGameScreen() = 0;
    virtual void DontRemoveNextExitTransition() = 0;  // the caller must remove it
};

struct ILevelTransitionsConfig {
    virtual ~ILevelTransitionsConfig() = default;
    virtual bool TransitionIntoLevels() const = 0;
    virtual bool TransitionOutOfLevels() const = 0;
    virtual bool EnableBoardPieceReveals() const = 0;
};
