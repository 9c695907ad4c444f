// Brings what the streak gives to the board before the first move.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>
#include <string>

struct IGameboardFacade;
struct IGameViewController;
struct ILevelInfo;

struct IWinStreakFlow {
    virtual ~IWinStreakFlow() = default;
    virtual Routine RunFrom(std::string elementId) = 0;  // the element of the game's view
};

struct IWinStreakFlowFactory {
    virtual ~IWinStreakFlowFactory() = default;
    // In levels that no streak counts, it does nothing.
    virtual std::unique_ptr<IWinStreakFlow> CreateRewardFlow(
        const ILevelInfo& flowInfo, IGameViewController& gameViewController,
        IGameboardFacade& gameboard) = 0;
};
