// One kind of booster, as the board runs it. One object serves all boards. (For the inventory and
// the looks of boosters, see IBoosterDefinition in level/start.)
#pragma once
#include "board/model/Coord.h"
#include "foundation/fibers/routine.h"

#include <limits>
#include <memory>
#include <string_view>

class IGameBoard;

// The target to pass for boosters that need none.
inline constexpr Coord noBoosterTarget{std::numeric_limits<int>::max(),
                                       std::numeric_limits<int>::min()};

// The data that a view needs about one use of a booster. The rules keep updating it, and never wait
// for the view.
struct BoosterRunState {
    virtual ~BoosterRunState() = default;
};

struct BoosterRun {
    Routine logic;  // run by the board; empty if the booster has already finished
    std::shared_ptr<const BoosterRunState> state;  // null if views need no data
};

struct IBoardBooster {
    virtual ~IBoardBooster() = default;
    virtual std::string_view Id() const = 0;    // usually also its key in the inventory
    virtual std::string_view Name() const = 0;  // for developers
    virtual bool CanRunAt(IGameBoard& board, Coord at) const = 0;
    virtual BoosterRun RunAt(IGameBoard& board, Coord at) const = 0;
    virtual bool RequiresPosition() const = 0;  // the player must tap a cell
    virtual float CoolDownDelay() const = 0;    // seconds until the next booster may be chosen
};
