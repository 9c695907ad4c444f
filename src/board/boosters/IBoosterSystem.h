// Runs the boosters that the player uses on the board. A system offers it.
#pragma once
#include "IBoosterDefinition.h"
#include "board/model/Coord.h"
#include "foundation/events/event.h"

#include <string>

struct IBoosterSystem {
    virtual ~IBoosterSystem() = default;
    virtual const IBoosterDefinition* TryGetBooster(std::string_view boosterId) const = 0;
    virtual void TriggerBooster(std::string_view boosterId, Coord target) = 0;
    virtual bool IsAnyBoosterLogicRunning() const = 0;

    // On this board.
    virtual void SetExclusiveBooster(std::string boosterId) = 0;  // empty: all may be used again
    virtual void MakeBoosterFree(const std::string& boosterId, bool isFree) = 0;

    // In the order in which they come.
    Event<> BoosterFlowStarted;                                      // the player chose one
    Event<const IBoosterDefinition*> OnBoosterPlacementFlowStarted;  // it has been found, or null
    Event<const std::string&, Coord> OnBoosterStarted;               // the booster's id, and where
};
