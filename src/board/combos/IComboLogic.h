// One combo of two power pieces, from its start to its end.
#pragma once
#include "board/model/Coord.h"

#include <functional>
#include <memory>

class Piece;
class Routine;
struct ActiveRocketState;

struct ComboLogicInput {
    Piece* pieceA = nullptr;  // the one that was moved
    Piece* pieceB = nullptr;  // the one that it was moved onto
    Coord origin;             // of pieceB, where the combo takes place
    Coord swappedFrom;
};

// Prepared once, run once. Views choose their picture by its class.
struct IComboLogic {
    virtual ~IComboLogic() = default;
    virtual void Prepare(const ComboLogicInput& input) = 0;
    virtual Routine Run() = 0;  // the logic lives until it ends
};

// Combos that fly rocket heads.
struct IComboLogicWithRocketState {
    virtual ~IComboLogicWithRocketState() = default;
    virtual const std::shared_ptr<ActiveRocketState>& State() const = 0;
};

// Made once for each pair; makes a logic for each combo.
using ComboLogicMaker = std::function<std::unique_ptr<IComboLogic>()>;

struct ComboEventInfo {
    IComboLogic& logic;
    const ComboLogicInput& input;
};
