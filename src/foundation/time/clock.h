// What a frame is. The frame loop writes it, tests do too; everybody else reads it.
#pragma once
#include <cstdint>

struct FrameClock {
    double time = 0;  // seconds of game time; stands still while the scale is 0
    float step = 0;   // game time of this frame, inside a fixed step the length of that step
    double unscaledTime = 0;  // seconds since the start
    float unscaledStep = 0;
    float scale = 1;
    std::int64_t frame = 0;   // number of this frame
    float fixedStep = 0.02f;  // length of the fixed steps; replays bring their own
    float betweenSteps = 0;   // where this frame lies between the last two of them, from 0 to 1
    bool pointerWentDown = false, pointerIsHeld = false;
    int pointerPresses = 0;  // so far, for those who don't look in every frame
};

inline FrameClock frameClock;

// Seconds of real time, also in the middle of a frame: for limits and measurements, never for game
// work.
double RealTime();

// While it lives, a frame is as long as one fixed step. Whoever ticks a board outside the frame
// loop holds one for each tick.
class FixedStepBracket {
public:
    explicit FixedStepBracket(float length) : outer_(frameClock.step) { frameClock.step = length; }
    ~FixedStepBracket() { frameClock.step = outer_; }
    FixedStepBracket(const FixedStepBracket&) = delete;

private:
    float outer_;
};
