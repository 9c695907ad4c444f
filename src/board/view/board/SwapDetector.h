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

    // Call one of these in each frame: Detect while the board takes input, otherwise IgnoreInput. A
    // press that begins or ends during IgnoreInput has no effect.
    std::optional<SwapInputInfo> Detect();
    void IgnoreInput();

private:
    Routine DetectSwap();

    VisualBoard& visualBoard_;
    std::optional<SwapInputInfo> detected_;
    bool pressed_ = false;
    Fiber fiber_{FiberBucket::Manual};
};
