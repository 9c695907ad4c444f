// How many frames a second the game has, and how many of them are drawn. Other code may change
// these values; the host resets them at the start of each run.
#pragma once
#include <algorithm>

struct FrameRate {
    int target = 60;      // frames a second
    int drawEvery = 1;    // one in this many frames is drawn
    bool smooth = false;  // ornaments move in each drawn frame
    // The player has been away for a long time. Ten frames a second are enough until something
    // happens.
    bool isPlayerAway = false;

    // Must not be above longestFrame in frame_pace.cpp, or game time would slow down.
    double SecondsPerFrame() const { return isPlayerAway ? 0.1 : 1.0 / std::max(target, 1); }
};

inline FrameRate frameRate;
