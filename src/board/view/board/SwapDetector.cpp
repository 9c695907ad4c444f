#include "SwapDetector.h"

#include "VisualBoard.h"
#include "engine/input/input.h"

#include <cstdlib>

std::optional<SwapInputInfo> SwapDetector::Detect() {
    if (std::exchange(pressed_, false)) fiber_.Start(DetectSwap());
    fiber_.Step();
    return std::exchange(detected_, {});
}

void SwapDetector::IgnoreInput() {
    pressed_ = false;
    if (!input[PointerButton::Left].held) fiber_.Terminate();
}

// A swipe only has to reach the next cell. It is ignored if it skips a cell or goes diagonally.
// Only the movement of the finger counts, because the board may scroll away below it.
Routine SwapDetector::DetectSwap() {
    const Vector2 pressedAt = input.pointer, place = visualBoard_.InputToBoardPos();
    const Coord passedBefore = visualBoard_.ScrolledDistance();
    const Coord pressed = VisualBoard::ToCoord(place);
    Coord now = pressed;
    while (now == pressed && input[PointerButton::Left].held) {
        co_yield NextStep;
        const Vector2 way =
            visualBoard_.InputToBoardPos() - visualBoard_.ScreenPosToBoardPos(pressedAt);
        now = VisualBoard::ToCoord(place + way);
    }
    const Coord passed = visualBoard_.ScrolledDistance() - passedBefore, start = pressed + passed;
    now = now + passed;
    if (input[PointerButton::Left].lost) co_return;
    if (!input[PointerButton::Left].held) now = start;  // a tap, wherever it ended
    if (std::abs(now.x - start.x) + std::abs(now.y - start.y) <= 1)
        detected_ = SwapInputInfo{start, now};
}
