// How many frames come, and how many of them are drawn. Who manages that writes it; the host begins
// each run with the values that stand here.
#pragma once
#include <algorithm>

struct FrameRate {
    int target = 60;      // frames a second
    int drawEvery = 1;    // of so many frames one is drawn
    bool smooth = false;  // … with all ornaments
    // Nobody has been there for long: ten frames a second are enough, until something happens.
    bool dozes = false;

    double SecondsPerFrame() const { return dozes ? 0.1 : 1.0 / std::max(target, 1); }
};

inline FrameRate frameRate;
