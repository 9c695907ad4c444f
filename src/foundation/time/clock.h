// The current frame: its time and its touches. The frame loop updates it. Developer commands and
// replays may change the scale and the length of the fixed steps.
#pragma once
#include <cstdint>

struct FrameClock {
    double time = 0;  // seconds of game time; stops while the scale is 0
    float step = 0;   // game time of this frame; during a fixed step, the length of that step
    double unscaledTime = 0;  // seconds since the start, without the time when the game was hidden
    float unscaledStep = 0;
    float scale = 1;
    std::int64_t frame = 0;   // number of this frame
    float fixedStep = 0.02f;  // length of the fixed steps; replays set their own
    float stepFraction = 0;   // how far this frame is between the last two fixed steps, from 0 to 1
    bool pointerWentDown = false, pointerIsHeld = false;
    int pointerPresses = 0;  // total so far, for code that doesn't run every frame
};

inline FrameClock frameClock;

// Seconds of real time, which also passes during a frame. For limits and measurements, never for
// the game itself.
double RealTime();

// While this exists, a frame is as long as one fixed step. Code that ticks a board outside the
// frame loop needs one for each tick.
class FixedStepScope {
public:
    explicit FixedStepScope(float length) : previous_(frameClock.step) { frameClock.step = length; }
    ~FixedStepScope() { frameClock.step = previous_; }
    FixedStepScope(const FixedStepScope&) = delete;

private:
    float previous_;
};
