// Commands that show the logged events, and log new ones.
#pragma once
#include "foundation/fibers/routine.h"

#include <string_view>

class Commands;
class KorvaneAnalytics;

class AnalyticsCommands {
public:
    AnalyticsCommands(Commands& commands, KorvaneAnalytics& analytics);

private:
    Routine ShowPools() const;
    void LogEventByName(std::string_view line);

    Commands& commands_;
    KorvaneAnalytics& analytics_;
};
