// Runs the boosters that the player uses on the board. A system offers it.
#pragma once
#include "IBoardBooster.h"
#include "foundation/events/event.h"

#include <string>

struct IBoosterSystem {
    virtual ~IBoosterSystem() = default;
    virtual const IBoardBooster* TryGetBooster(std::string_view boosterId) const = 0;  // or null
    // Asks neither whether it can run there nor whether it's allowed. Unknown ones do nothing.
    virtual void TriggerBooster(std::string_view boosterId, Coord target) = 0;
    virtual bool IsAnyBoosterLogicRunning() const = 0;

    // On this board. Each change raises BoosterAvailabilityChanged.
    virtual void SetExclusiveBooster(std::string boosterId) = 0;  // empty: all may be used again
    virtual bool IsBoosterAllowed(std::string_view boosterId) const = 0;
    virtual void MakeBoosterFree(const std::string& boosterId, bool isFree) = 0;  // for one use
    virtual bool IsBoosterFree(std::string_view boosterId) const = 0;
    Event<> BoosterAvailabilityChanged;

    // In the order in which they come.
    Event<> BoosterFlowStarted;                                 // the player chose one
    Event<const IBoardBooster*> OnBoosterPlacementFlowStarted;  // it has been found, or null
    // It has begun: the first step of its routine has been made.
    Event<const IBoardBooster&, Coord, const std::shared_ptr<const BoosterRunState>&>
        OnBoosterStarted;
};
