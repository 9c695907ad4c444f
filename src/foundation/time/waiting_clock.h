// Seconds for whoever waits for somebody outside. Nobody sets this clock, and it goes on while the
// machine sleeps. Where frames have a told length it is theirs, so that runs repeat.
#pragma once

struct WaitingClock {
    static double Seconds();

    static inline bool goesByFrames = false;  // written by the frame loop
};
