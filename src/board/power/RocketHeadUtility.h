// Moves the heads of rockets, which hit all cells in their line until something stops them. Used by
// rockets and by combos with a rocket.
#pragma once
#include "ActiveRocketState.h"
#include "board/systems/ISystem.h"

class AttackScope;
class PieceLocks;

class RocketHeadUtility final : public ISystem {
public:
    explicit RocketHeadUtility(IGameBoard& gameBoard) : gameBoard_(gameBoard) {}

    // At a speed of 0 or less, everything is hit at once.
    Routine RunRocketHeads(std::shared_ptr<ActiveRocketState> state, float unitsPerSec);

    // Raised once for each flight, when it has locked everything in its way.
    Event<PieceLocks&> OnAquireRocketLocks;

private:
    IGameBoard& gameBoard_;
};
