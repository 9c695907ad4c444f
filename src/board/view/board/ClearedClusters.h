// Counts cleared clusters, except those that merge into a power piece. The rules announce those as
// cleared first, so the number is only correct once the tick has ended.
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
