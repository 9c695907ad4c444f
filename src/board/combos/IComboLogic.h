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
    Coord origin;             // pieceB's cell, where the combo takes place
    Coord swappedFrom;
};

// Prepare and Run are called once each. Views choose their effect by the class of the logic.
struct IComboLogic {
    virtual ~IComboLogic() = default;
    virtual void Prepare(const ComboLogicInput& input) = 0;
    virtual Routine Run() = 0;  // the logic exists until this ends
};

// Combos that launch rocket heads.
struct IComboLogicWithRocketState {
    virtual ~IComboLogicWithRocketState() = default;
    virtual const std::shared_ptr<ActiveRocketState>& State() const = 0;
};

// Created once for each pair. Makes a new logic for each combo.
using ComboLogicFactory = std::function<std::unique_ptr<IComboLogic>()>;

struct ComboEventInfo {
    IComboLogic& logic;
    const ComboLogicInput& input;
};
