// Reads the countdowns that older versions of the game have stored.
#pragma once
#include <vector>

struct TimerData;

// Also removes the timers from their old place. Timers that can't be read are left out.
std::vector<TimerData> TakeLegacyTimers();
