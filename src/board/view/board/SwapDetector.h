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

    // In each frame in which the board takes input. A press that was held while it didn't is
    // forgotten.
    std::optional<SwapInputInfo> Detect();

private:
    Routine Follow();

    VisualBoard& visualBoard_;
    std::optional<SwapInputInfo> detected_;
    bool pressed_ = false;
    std::int64_t lastFrame_ = -1;
    Fiber fiber_{FiberBucket::Manual};
};
