// Counts the events that are logged, whatever becomes of their records.
#pragma once
#include <string>

struct IEventCountLogger {
    virtual ~IEventCountLogger() = default;
    // Seconds since the start of 1970 by UTC.
    virtual void LogEvent(const std::string& schemaHash, const std::string& eventName,
                          double unixTimestamp) = 0;
};
