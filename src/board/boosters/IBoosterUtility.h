// The boosters of a running board, for panels that offer them.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>
#include <string_view>
#include <vector>

struct IBoosterResultHandler {
    virtual ~IBoosterResultHandler() = default;
    virtual void BoosterTriggered() = 0;
    virtual void BoosterCancelled() = 0;
};

struct IBoosterUtility {
    virtual ~IBoosterUtility() = default;
    // Waits until the player has tapped a target, if the booster needs one.
    virtual Routine TryPlaceAndRunBooster(std::string boosterId,
                                          IBoosterResultHandler& handler) = 0;
    virtual const std::vector<std::string>& AllBoosterTypes() const = 0;  // their ids …
    virtual const std::vector<std::string>& AllBoosterNames() const = 0;  // … in the same order
    virtual bool IsBoosterAllowed(std::string_view boosterId) const = 0;
    virtual bool IsBoosterFree(std::string_view boosterId) const = 0;
    virtual void TriggerBoosterFlowStarted() = 0;  // the player has chosen one
};

// Those of the board that is played, for developers. None outside of levels.
struct PlayedBoosters {
    static inline IBoosterUtility* utility = nullptr;
};
