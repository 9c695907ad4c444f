// Remembers the latest lines of the log, for reports and for the command "Log.Latest".
#pragma once
#include "foundation/log/logger.h"

#include <deque>

class LogMemory : public ITransport {
public:
    static constexpr std::size_t size = 25;

    void Log(LogLevel level, std::string_view category, std::string_view message) override;
    std::vector<std::string> Lines() const;  // the oldest first

private:
    mutable std::mutex mutex_;
    std::deque<std::string> lines_;
};
