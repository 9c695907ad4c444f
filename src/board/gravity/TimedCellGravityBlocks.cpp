/*
 * Keeps a countdown per cell: a block of 2 seconds stays 2 after a call with 0.5, and becomes 3
 * with 3.
 */
#include "TimedCellGravityBlocks.h"

#include "board/systems/BoardTime.h"

#include <algorithm>

void TimedCellGravityBlocks::BlockCellForSeconds(Coord at, float seconds) {
    if (cells_.GetAll(at)) gravityBlockTime_.Set(at, std::max(gravityBlockTime_.Get(at), seconds));
}

void TimedCellGravityBlocks::Tick() {
    const float deltaTime = BoardTime::DeltaTime();
    for (float& left : gravityBlockTime_) left = std::max(left - deltaTime, 0.f);
}
