// One kind of booster, as the board runs it. The same object serves every board. (What the player
// owns of it, and its looks, is the IBoosterDefinition of level/start.)
#pragma once
#include "board/model/Coord.h"
#include "foundation/fibers/routine.h"

#include <limits>
#include <memory>
#include <string_view>

class IGameBoard;

// The target of boosters that need none.
inline constexpr Coord noBoosterTarget{std::numeric_limits<int>::max(),
                                       std::numeric_limits<int>::min()};

// What a view has to know of one run. The rules go on writing to it; they never wait for a view.
struct BoosterRunState {
    virtual ~BoosterRunState() = default;
};

struct BoosterRun {
    Routine logic;  // for the board to run; none: it was done at once
    std::shared_ptr<const BoosterRunState> state;  // null: there is nothing to be known
};

struct IBoardBooster {
    virtual ~IBoardBooster() = default;
    virtual std::string_view Id() const = 0;    // most are keys of the inventory as well
    virtual std::string_view Name() const = 0;  // for developers
    virtual bool CanRunAt(IGameBoard& board, Coord at) const = 0;
    virtual BoosterRun RunAt(IGameBoard& board, Coord at) const = 0;
    virtual bool RequiresPosition() const = 0;  // the player taps a cell for it
    virtual float CoolDownDelay() const = 0;    // seconds until the next one may be chosen
};
