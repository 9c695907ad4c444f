// Puts the boosters that the streak brings on the board when a level starts.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>
#include <string>

struct IGameboardFacade;
struct IGameViewController;
struct ILevelInfo;
struct IViewElementsAnimator;
struct IViewElementsAttacher;

struct IWinStreakFlow {
    virtual ~IWinStreakFlow() = default;
    virtual Routine RunFrom(std::string elementId) = 0;  // the id of an element in GameView
};

// Shows in an element of a view what a win has done to the streak.
struct IWinStreakProgressFlow {
    virtual ~IWinStreakProgressFlow() = default;
    virtual Routine AnimateIn(IViewElementsAnimator& animator, IViewElementsAttacher& attacher,
                              std::string elementId) = 0;
    virtual Routine AnimateOut(IViewElementsAnimator& animator, std::string elementId,
                               float delay) = 0;
};

struct IWinStreakFlowFactory {
    virtual ~IWinStreakFlowFactory() = default;
    // For levels that don't count for the streak, the flow does nothing.
    virtual std::unique_ptr<IWinStreakFlow> CreateRewardFlow(
        const ILevelInfo& flowInfo, IGameViewController& gameViewController,
        IGameboardFacade& gameboard) = 0;
    virtual std::unique_ptr<IWinStreakProgressFlow> CreateProgressFlow() = 0;
};
