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
    virtual void BoosterTriggered() = 0;  // it acts: take it from the inventory now
    virtual void BoosterCancelled() = 0;
};

struct IBoosterUtility {
    virtual ~IBoosterUtility() = default;
    // Waits until the player has tapped a target, if the booster needs one. Ends without a word to
    // the handler if there is no such booster. The board takes no moves meanwhile; stop the routine
    // to put the booster down again.
    virtual Routine TryPlaceAndRunBooster(std::string boosterId,
                                          IBoosterResultHandler& handler) = 0;
    virtual const IBoardBooster* TryGetBooster(std::string_view boosterId) const = 0;  // or null
    virtual std::vector<Coord> GetBoosterTargetCoords() const = 0;  // all cells, also disabled ones
    virtual const std::vector<std::string>& AllBoosterTypes() const = 0;  // their ids …
    virtual const std::vector<std::string>& AllBoosterNames() const = 0;  // … in the same order
    virtual bool IsBoardReadyForBoosters() const = 0;                     // it's stable
    virtual bool IsBoosterAllowed(std::string_view boosterId) const = 0;
    virtual bool IsBoosterFree(std::string_view boosterId) const = 0;
    virtual void TriggerBoosterFlowStarted() = 0;  // the player has chosen one

    Event<> BoosterAvailabilityChanged;              // also after each use
    Event<const std::string&, Coord> OnBoosterUsed;  // its id, and where
};

// Those of the board that is played, for developers. None outside of levels.
struct PlayedBoosters {
    static inline IBoosterUtility* utility = nullptr;
    static inline Event<> Left;  // the board, whatever was going on
};
