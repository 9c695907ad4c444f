// Runs the boosters that the player uses on the board. A system offers it.
#pragma once
#include "board/model/Coord.h"
#include "foundation/events/event.h"

#include <string>
#include <string_view>

struct IBoosterSystem {
    virtual ~IBoosterSystem() = default;
    virtual void TriggerBooster(std::string_view boosterId, Coord target) = 0;

    Event<const std::string&, Coord> OnBoosterStarted;  // the booster's id, and where
};
