// How many frames come, and how many of them are drawn. Who manages that writes it; the host begins
// each run with the values that stand here.
#pragma once

struct FrameRate {
    int target = 60;      // frames a second
    int drawEvery = 1;    // of so many frames one is drawn
    bool smooth = false;  // … with all ornaments
};

inline FrameRate frameRate;
