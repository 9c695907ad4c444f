#include "frame_pace.h"

#include "foundation/time/clock.h"

#include <algorithm>
#include <chrono>
#include <thread>
#include <utility>

// In seconds. After a long wait, the game continues where it was instead of catching up with
// hundreds of steps. Must not be below FrameRate::SecondsPerFrame, or game time would slow down.
constexpr double longestFrame = 0.1;

FramePace::FramePace(std::optional<double> step) : fixedStep_(step), lastStart_(RealTime()) {}

void FramePace::Skip() { lastStart_ = RealTime(); }

double FramePace::WaitForFrame(int targetFrameRate) {
    if (fixedStep_) return *fixedStep_;
    // If the last frame has waited for the display, nearly all of the time has already passed.
    const double wanted = 1.0 / std::max(targetFrameRate, 1), passed = RealTime() - lastStart_;
    if (passed < 0.9 * wanted)
        std::this_thread::sleep_for(std::chrono::duration<double>(wanted - passed));
    const double now = RealTime();
    return now - std::exchange(lastStart_, now);
}

void FramePace::NextFrame(int targetFrameRate) {
    const double length = WaitForFrame(targetFrameRate);
    ++frameClock.frame;
    frameClock.unscaledStep = float(length);
    frameClock.unscaledTime += length;
    frameClock.step =
        float(fixedStep_ ? length : std::min(length, longestFrame)) * frameClock.scale;
    frameClock.time += double(frameClock.step);
}

void FramePace::RunFixedSteps(const std::function<void()>& call) {
    for (due_ += double(frameClock.step);
         frameClock.fixedStep > 0 && due_ >= double(frameClock.fixedStep);
         due_ -= double(frameClock.fixedStep)) {
        const FixedStepScope bracket(frameClock.fixedStep);
        call();
    }
    frameClock.stepFraction =
        frameClock.fixedStep > 0 ? float(due_ / double(frameClock.fixedStep)) : 0;
}
