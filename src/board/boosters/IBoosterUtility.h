// The boosters of a running board, for panels that offer them.
#pragma once
#include "board/model/Coord.h"
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <string>
#include <string_view>
#include <vector>

struct IBoardBooster;

struct IBoosterResultHandler {
    virtual ~IBoosterResultHandler() = default;
    virtual void BoosterTriggered() = 0;  // it's being used: take it from the inventory now
    virtual void BoosterCancelled() = 0;
};

struct IBoosterUtility {
    virtual ~IBoosterUtility() = default;
    // Uses a booster, after the player has tapped a target if it needs one. The board accepts no
    // moves meanwhile. To cancel the booster, stop the routine. If there is no such booster, the
    // routine ends without calling the handler.
    virtual Routine TryPlaceAndRunBooster(std::string boosterId,
                                          IBoosterResultHandler& handler) = 0;
    virtual const IBoardBooster* TryGetBooster(std::string_view boosterId) const = 0;  // or null
    virtual std::vector<Coord> GetBoosterTargetCoords() const = 0;  // all cells, even disabled ones
    // The ids of all boosters, and their names in the same order.
    virtual const std::vector<std::string>& AllBoosterTypes() const = 0;
    virtual const std::vector<std::string>& AllBoosterNames() const = 0;
    virtual bool IsBoardReadyForBoosters() const = 0;  // the board is stable
    virtual bool IsBoosterAllowed(std::string_view boosterId) const = 0;
    virtual bool IsBoosterFree(std::string_view boosterId) const = 0;
    virtual void TriggerBoosterFlowStarted() = 0;  // call it when the player chooses a booster

    Event<> BoosterAvailabilityChanged;              // also raised after each use
    Event<const std::string&, Coord> OnBoosterUsed;  // the booster's id and target
};

// The boosters of the current level, for developers. utility is null outside of levels.
struct CurrentLevelBoosters {
    static inline IBoosterUtility* utility = nullptr;
    static inline Event<> Left;  // raised when the player leaves the board, whatever was going on
};
