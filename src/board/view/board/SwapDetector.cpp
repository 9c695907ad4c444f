#include "SwapDetector.h"

#include "VisualBoard.h"
#include "engine/input/input.h"

#include <cstdlib>

std::optional<SwapInputInfo> SwapDetector::Detect() {
    if (std::exchange(pressed_, false)) fiber_.Start(Follow());
    fiber_.Step();
    return std::exchange(detected_, {});
}

void SwapDetector::Ignore() {
    pressed_ = false;
    if (!input[PointerButton::Left].held) fiber_.Terminate();
}

// There is no threshold besides the cells. What leaps over one, or goes aslant, is nothing.
Routine SwapDetector::Follow() {
    const Coord start = visualBoard_.InputToCoord();
    Coord now = start;
    while (now == start && input[PointerButton::Left].held) {
        co_yield NextStep;
        now = visualBoard_.InputToCoord();
    }
    if (input[PointerButton::Left].lost) co_return;
    if (!input[PointerButton::Left].held) now = start;  // a tap, wherever it ended
    if (std::abs(now.x - start.x) + std::abs(now.y - start.y) <= 1)
        detected_ = SwapInputInfo{start, now};
}
