// Flies the heads of rockets, which hit what lies in their line: for a rocket and for the combos
// with one.
#pragma once
#include "ActiveRocketState.h"
#include "board/systems/ISystem.h"

class AttackScope;
class PieceLocks;

class RocketHeadUtility final : public ISystem {
public:
    explicit RocketHeadUtility(IGameBoard& gameBoard) : gameBoard_(gameBoard) {}

    // At a speed of 0 or less everything is hit at once.
    Routine RunRocketHeads(std::shared_ptr<ActiveRocketState> state, float unitsPerSec);

    // Told once for each flight, when it holds all that lies ahead.
    Event<PieceLocks&> OnAquireRocketLocks;

private:
    IGameBoard& gameBoard_;
};
