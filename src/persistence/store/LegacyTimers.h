// Countdowns as older versions of the game have stored them.
#pragma once
#include <vector>

struct TimerData;

// Afterwards they are gone from their old place. Those that can't be read are left out.
std::vector<TimerData> TakeLegacyTimers();
