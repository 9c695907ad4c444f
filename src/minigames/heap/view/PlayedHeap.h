// A heap in play: the scene steps it, and commands can ask for it when that has gone.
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
    // The column has fallen over: from now on the player has something to look at.
    bool IsHeap() const { return seconds > 2.5f; }

    TripleMatchGameBoard board;
    float seconds = 0;  // since it was tipped out
};
}  // namespace heap
