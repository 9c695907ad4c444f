#include "SwapDetector.h"

#include "VisualBoard.h"
#include "engine/input/input.h"
#include "foundation/time/clock.h"

#include <cstdlib>

std::optional<SwapInputInfo> SwapDetector::Detect() {
    if (lastFrame_ + 1 != frameClock.frame) fiber_.Terminate();
    lastFrame_ = frameClock.frame;
    if (std::exchange(pressed_, false)) fiber_.Start(Follow());
    fiber_.Step();
    return std::exchange(detected_, {});
}

// There is no threshold besides the cells. What leaps over one, or goes aslant, is nothing.
Routine SwapDetector::Follow() {
    const Coord start = visualBoard_.InputToCoord();
    Coord now = start;
    while (now == start && input[PointerButton::Left].held) {
        co_yield NextStep;
        now = visualBoard_.InputToCoord();
    }
    if (!input[PointerButton::Left].held) now = start;  // a tap, wherever it ended
    if (std::abs(now.x - start.x) + std::abs(now.y - start.y) <= 1)
        detected_ = SwapInputInfo{start, now};
}
