// A heap that is being played. The scene steps it, and commands can still use it after the scene
// has been destroyed.
#pragma once
#include "minigames/frame/view/Physics2DUpdater.h"
#include "minigames/heap/TripleMatchGameBoard.h"

namespace heap {
struct PlayedHeap final : ISteppedWorld {
    PlayedHeap(const TripleMatchLevel& level, int seed) : board(level, seed) {}
    void Step() override {
        board.Step();
        seconds += TripleMatchGameBoard::stepSeconds;
    }
    // True once the column has fallen over, and the player has something to choose from.
    bool HasCollapsed() const { return seconds > 2.5f; }

    TripleMatchGameBoard board;
    float seconds = 0;  // since it was tipped out
};
}  // namespace heap
