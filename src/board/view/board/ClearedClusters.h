// Counts the clusters that are cleared. The rules announce those that merge into a power piece in
// the same way first, so only the frame after the tick knows.
#pragma once
#include "foundation/events/event.h"

#include <utility>

class GameBoard;

class ClearedClusters {
public:
    void Follow(GameBoard& gameBoard);
    int Take() { return std::exchange(count_, 0); }  // since the last time

private:
    int count_ = 0;
    Connection clearing_, merging_;
};
