// Commands that start and stop the stress test.
#pragma once
#include "Monkey.h"
#include "StressTest.h"

#include <optional>

class Commands;
struct ILevelSessionData;
struct ILevelSessionEvents;

// Must stay at its address while its commands can be called, because they capture this.
class StressTestConsoleCommands {
public:
    StressTestConsoleCommands(Commands& commands, StressTest& stressTest,
                              ILevelSessionEvents& sessionEvents);

private:
    Routine Run(std::optional<int> levels);
    Routine PlayLevels(int count);

    Commands& commands_;
    StressTest& stressTest_;
    ILevelSessionEvents& sessionEvents_;
    // Empty until StressTest.Monkey is first used; each further use replaces it.
    std::optional<Monkey> monkey_;
    Connection hangDetected_;
};
