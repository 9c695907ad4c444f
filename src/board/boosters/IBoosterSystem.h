// Runs the boosters that the player uses on the board. Implemented by one of the board's systems.
#pragma once
#include "IBoardBooster.h"
#include "foundation/events/event.h"

#include <string>

struct IBoosterSystem {
    virtual ~IBoosterSystem() = default;
    virtual const IBoardBooster* TryGetBooster(std::string_view boosterId) const = 0;  // or null
    // Doesn't check whether the booster can run there or is allowed. Ignores unknown ids.
    virtual void TriggerBooster(std::string_view boosterId, Coord target) = 0;
    virtual bool IsAnyBoosterLogicRunning() const = 0;

    // These apply to this board only. Each change raises BoosterAvailabilityChanged.
    virtual void SetExclusiveBooster(std::string boosterId) = 0;  // empty: all may be used again
    virtual bool IsBoosterAllowed(std::string_view boosterId) const = 0;
    virtual void MakeBoosterFree(const std::string& boosterId, bool isFree) = 0;  // for one use
    virtual bool IsBoosterFree(std::string_view boosterId) const = 0;
    Event<> BoosterAvailabilityChanged;

    // In the order in which they're raised.
    Event<> BoosterFlowStarted;                                 // the player chose a booster
    Event<const IBoardBooster*> OnBoosterPlacementFlowStarted;  // the booster is about to be placed
    // Raised after the first step of the booster's routine.
    Event<const IBoardBooster&, Coord, const std::shared_ptr<const BoosterRunState>&>
        OnBoosterStarted;
};
