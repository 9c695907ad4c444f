// Brings what the streak gives to the board before the first move.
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
    virtual Routine RunFrom(std::string elementId) = 0;  // the element of the game's view
};

// The bar that shows what a win has done to the streak, in an element of a view.
struct IWinStreakProgressFlow {
    virtual ~IWinStreakProgressFlow() = default;
    virtual Routine AnimateIn(IViewElementsAnimator& animator, IViewElementsAttacher& attacher,
                              std::string elementId) = 0;
    virtual Routine AnimateOut(IViewElementsAnimator& animator, std::string elementId,
                               float delay) = 0;
};

struct IWinStreakFlowFactory {
    virtual ~IWinStreakFlowFactory() = default;
    // In levels that no streak counts, it does nothing.
    virtual std::unique_ptr<IWinStreakFlow> CreateRewardFlow(
        const ILevelInfo& flowInfo, IGameViewController& gameViewController,
        IGameboardFacade& gameboard) = 0;
    virtual std::unique_ptr<IWinStreakProgressFlow> CreateProgressFlow() = 0;
};
