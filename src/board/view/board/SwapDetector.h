// Turns presses on the board into moves: a tap, or a swipe into the next cell.
#pragma once
#include "board/matching/IBoardInput.h"
#include "foundation/fibers/fiber.h"

#include <optional>

class VisualBoard;

class SwapDetector {
public:
    explicit SwapDetector(VisualBoard& visualBoard) : visualBoard_(visualBoard) {}

    void Press() { pressed_ = true; }

    // In each frame: the first one while the board takes input, else the other one. A press that
    // begins or ends then is nothing.
    std::optional<SwapInputInfo> Detect();
    void Ignore();

private:
    Routine Follow();

    VisualBoard& visualBoard_;
    std::optional<SwapInputInfo> detected_;
    bool pressed_ = false;
    Fiber fiber_{FiberBucket::Manual};
};
