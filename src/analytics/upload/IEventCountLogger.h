// Counts logged events, even if their records never arrive.
#pragma once
#include <string>

struct IEventCountLogger {
    virtual ~IEventCountLogger() = default;
    // The time is in seconds since the start of 1970, UTC.
    virtual void LogEvent(const std::string& schemaHash, const std::string& eventName,
                          double unixTimestamp) = 0;
};
