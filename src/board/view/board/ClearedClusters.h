// Counts cleared clusters, except those that merge into a power piece. The rules first announce
// these as cleared too, so the number is only right after the tick.
#pragma once
#include "foundation/events/event.h"

#include <utility>

class GameBoard;

class ClearedClusters {
public:
    void StartCounting(GameBoard& gameBoard);
    int TakeCount() { return std::exchange(count_, 0); }  // since the last call

private:
    int count_ = 0;
    Connection clearing_, merging_;
};
